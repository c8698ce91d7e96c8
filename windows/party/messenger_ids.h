// The commands of the messenger. All but `kIdLeaveParty` have a button.
#pragma once

enum MessengerId : int {
    kIdNote = 175,
    kIdWhisper = 176,
    kIdInformation = 177,
    kIdSettings = 178,
    kIdRemove = 179,
    kIdLeaveParty = 180,
    kIdLock = 321,
};
