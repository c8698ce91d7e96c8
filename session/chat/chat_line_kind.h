// What a line of the chat is about. The player chooses for each tab which kinds it shows.
#pragma once

enum ChatLineKind : int {
    kGeneralLine = 0,
    kPublicLine = 1,
    kWhisperLine = 2,
    kPartyLine = 3,
    kGuildLine = 4,
    kItemLine = 5,       // An item was gained or dropped.
    kEquipmentLine = 6,  // An item was put on or taken off.
    kStatusLine = 7,
    kPartyItemLine = 8,
    kPartyStatusLine = 9,
    kSkillFailureLine = 10,
    kPartySettingLine = 11,
    kDamagedItemLine = 12,
    kSiegeLine = 13,
    kBookingLine = 14,
    kBattleLine = 15,
    kPartyBattleLine = 16,
    kExperienceLine = 17,
    kQuestLine = 18,
    kBattlefieldLine = 19,
    kLineForAllTabs = 20,
};
