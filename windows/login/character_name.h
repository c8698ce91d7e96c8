// The rules for the name of a character that is made or renamed.
#pragma once

class UIEditCtrl;

enum class NameCheck {
    kGood,
    kRefused,   // the player was told why
    kTooLong,   // told as well, and the entry is empty again
    kReserved,  // nobody is told which names those are
};

// `isAsciiOnly`: the service has no other letters.
NameCheck CheckCharacterName(UIEditCtrl& entry, bool isAsciiOnly = false);
