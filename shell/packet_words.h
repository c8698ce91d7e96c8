// What numbers in packets mean that several subjects read, or the sample's servers write.
#pragma once

#include <cstddef>

// Fields for what players write.
inline constexpr std::size_t kReasonBytes = 40;                           // why somebody has left a guild
inline constexpr std::size_t kNoticeTitleBytes = 60, kNoticeBytes = 120;  // a guild's
inline constexpr std::size_t kMailTitleBytes = 40;
inline constexpr std::size_t kRoomTitleBytes = 36;  // no zero ends it

// Which of the player's numbers a packet tells. Those of homunculi have the same.
enum PlayerNumber : int {
    kNumberSpeed = 0,
    kNumberBaseExp = 1,
    kNumberJobExp = 2,
    kNumberStatus3 = 3,
    kNumberManner = 4,
    kNumberHp = 5,
    kNumberMaxHp = 6,
    kNumberSp = 7,
    kNumberMaxSp = 8,
    kNumberStatusPoints = 9,
    kNumberBaseLevel = 11,
    kNumberSkillPoints = 12,
    kNumberFirstStat = 13,  // of six
    kNumberZeny = 20,
    kNumberNextBaseExp = 22,
    kNumberNextJobExp = 23,
    kNumberWeight = 24,
    kNumberMaxWeight = 25,
    kNumberFirstCost = 32,     // of raising a stat
    kNumberFirstDerived = 41,  // of what follows from the stats
    kNumberJobLevel = 55,
    kNumberChatConduct = 60,
};

// Which part of an actor's look has changed.
enum LookPart : int {
    kLookJob = 0,
    kLookHead = 1,
    kLookWeapon = 2,  // and, in the newer packet, the shield
    kLookAccessory1 = 3,
    kLookAccessory2 = 4,
    kLookAccessory3 = 5,
    kLookHeadPalette = 6,
    kLookBodyPalette = 7,
    kLookShield = 8,  // of the older packet; the next ones of the newer
    kLookShoes = 9,
    kLookNoAccessories = 11,
    kLookRobe = 12,
};

// Why an actor isn't seen any more.
enum Vanishing : int {
    kHasLeftSight = 0,
    kHasDied = 1,
    kHasLeftGame = 2,
    kHasWarped = 3,
};
