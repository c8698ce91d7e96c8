// The texts that the player gets when a status begins or ends, on their own character or on a party member.
#pragma once

#include "core/table_checks.h"
#include "render/texts/text_ids.h"

// `GetNotice` takes `begins` when the status is switched on and `ends` when it is switched off.
// `kNoText` becomes an empty text, for which `ReportStatus` writes no line at all. That is how
// broken armour (32) is reported when it happens but not when the status ends. Different statuses
// may share texts, and a pair can also be reversed: 13 begins with the text with which 12 ends. A
// status without a row changes silently, unless `GetNotice` has a text of its own for it.
struct StatusNotice {
    int statusId;
    TextId begins, ends;
};

// clang-format off
inline constexpr StatusNotice kStatusNotices[] = {
    {  2, kTextAttackSpeedUp,          kTextAttackSpeedNormal},
    {  6, kTextWeaponPoisoned,         kTextWeaponPlainAgain},
    {  7, kTextPoisonReactBegins,      kTextPoisonReactEnds},
    {  8, kTextQuagmireBegins,         kTextQuagmireEnds},
    {  9, kTextAngelusBegins,          kTextAngelusEnds},
    { 10, kTextBlessingBegins,         kTextBlessingEnds},
    { 12, kTextAgilityUp,              kTextAgilityDown},
    { 13, kTextAgilityDown,            kTextAgilityUp},
    { 14, kTextSlowPoisonBegins,       kTextSlowPoisonEnds},
    { 15, kTextImpositioManusBegins,   kTextImpositioManusEnds},
    { 16, kTextSuffragiumBegins,       kTextSuffragiumEnds},
    { 17, kTextWeaponBlessed,          kTextWeaponPlainAgain},
    { 18, kTextArmourBlessed,          kTextArmourPlainAgain},
    { 19, kTextKyrieEleisonBegins,     kTextKyrieEleisonEnds},
    { 20, kTextMagnificatBegins,       kTextMagnificatEnds},
    { 21, kTextGloriaBegins,           kTextGloriaEnds},
    { 22, kTextLexAeternaBegins,       kTextLexAeternaEnds},
    { 23, kTextAdrenalineRushBegins,   kTextAdrenalineRushEnds},
    { 24, kTextWeaponPerfectionBegins, kTextWeaponPerfectionEnds},
    { 25, kTextOverTrustBegins,        kTextOverTrustEnds},
    { 26, kTextMaximizePowerBegins,    kTextMaximizePowerEnds},
    { 30, kTextLoudShoutBegins,        kTextLoudShoutEnds},
    { 31, kTextEnergyCoatBegins,       kTextEnergyCoatEnds},
    { 32, kTextArmourBroken,           kNoText},
    { 33, kTextWeaponBroken,           kNoText},
    { 37, kTextAttackSpeedUp,          kTextAttackSpeedNormal},
    { 38, kTextAttackSpeedUp,          kTextAttackSpeedNormal},
    { 39, kTextAttackSpeedUp,          kTextAttackSpeedNormal},
    { 40, kTextAttackSpeedUp,          kTextAgilityDown},
    { 41, kTextAgilityUp,              kTextAgilityDown},
    { 42, kTextAgilityUp,              kTextAgilityDown},
    { 64, kTextWeaponBlessed,          kTextWeaponPlainAgain},
    { 68, kTextAttackSpeedUp,          kTextAttackSpeedNormal},
    {147, kTextAdrenalineRushBegins,   kTextAdrenalineRushEnds},
    {161, kTextAttackSpeedUp,          kTextAttackSpeedNormal},
    {188, kTextOverTrustBegins,        kTextOverTrustEnds},
    {241, kTextStrengthUp,             kTextStrengthNormal},
    {242, kTextAgilityBonusBegins,     kTextAgilityBonusEnds},
    {243, kTextVitalityUp,             kTextVitalityNormal},
    {244, kTextDexterityUp,            kTextDexterityNormal},
    {245, kTextIntelligenceUp,         kTextIntelligenceNormal},
    {246, kTextLuckUp,                 kTextLuckNormal},
    {247, kTextFood247Begins,          kTextFood247Ends},
    {248, kTextFood248Begins,          kTextFood248Ends},
    {249, kTextFood249Begins,          kTextFood249Ends},
    {251, kTextDeathPenaltyReduced,    kNoText},
    {252, kTextMoreItemsFound,         kNoText},
    {253, kTextItemOfStatus253Works,   kNoText},
    {271, kTextStrengthUp,             kTextStrengthNormal},
    {272, kTextAgilityBonusBegins,     kTextAgilityBonusEnds},
    {273, kTextVitalityUp,             kTextVitalityNormal},
    {274, kTextDexterityUp,            kTextDexterityNormal},
    {275, kTextIntelligenceUp,         kTextIntelligenceNormal},
    {276, kTextLuckUp,                 kTextLuckNormal},
    {312, kTextJobExperienceUp,        kNoText},
};
// A new row has to go to the place of its number, or the build stops: one for status 100 belongs
// between 68 and 147. `GetNotice` searches from the front and takes the first match, so each
// status should have a single row. A second one with the same number would not be reached.
static_assert(IsSortedBy(kStatusNotices, &StatusNotice::statusId));

// Statuses that are visible on the player's own character. All others only have an icon.
struct StatusRange {
    // Both ends belong to the range. {0, 34} contains 0 as well as 34 but not 35, and a single
    // status is written with the same number twice, such as {61, 61}.
    int first, last;
};
// `IsShownStatus` goes through these ranges, and a number in none of them, such as 35, counts as
// not shown. This also decides about the texts, those on party members included. It doesn't affect
// how other actors look, nor whether the player's own status is stored. A status that gets a row
// in `kStatusNotices` or `kStatusLooks` has to be added here too, which is checked at compile
// time. The statuses in `kTimedStatuses` need to be here as well, because that list is an
// additional condition and doesn't replace this one. Numbers without a notice are fine: 250 lies
// in {238, 276} and has no row above.
inline constexpr StatusRange kShownStatuses[] = {
    {0, 34}, {37, 42}, {54, 57}, {61, 61}, {64, 64}, {68, 68}, {86, 86}, {87, 87}, {95, 95}, {97, 97},
    {98, 98}, {103, 105}, {107, 107}, {110, 110}, {112, 118}, {120, 125}, {130, 130}, {132, 135},
    {137, 137}, {139, 139}, {141, 141}, {143, 143}, {145, 145}, {147, 147}, {149, 153}, {156, 161},
    {165, 167}, {169, 171}, {181, 181}, {182, 182}, {184, 184}, {186, 186}, {188, 188}, {191, 191},
    {197, 201}, {203, 236}, {238, 276}, {282, 282}, {286, 286}, {289, 302}, {312, 314}, {316, 316},
    {318, 323}, {328, 328}, {330, 330}, {333, 333}, {334, 334}, {336, 336}, {337, 337}, {339, 339},
    {341, 355}, {357, 357}, {358, 358}, {360, 367}, {373, 375}, {377, 377}, {379, 379}, {381, 390},
    {393, 393}, {394, 394}, {396, 399}, {401, 405}, {407, 419}, {421, 423}, {425, 427}, {429, 429},
    {430, 430}, {433, 448}, {450, 454}, {461, 461}, {463, 463}, {464, 464}, {472, 472}, {473, 473},
    {476, 476}, {491, 496}, {577, 577}, {580, 580}, {581, 581}, {584, 584}, {605, 608}, {611, 611},
    {613, 613}, {618, 618}, {621, 621}, {636, 636}, {648, 648}, {649, 649}, {651, 651},
};

// The beginning of these statuses is only shown if it comes with a duration (`kTellTimedStatus`).
inline constexpr int kTimedStatuses[] = {150, 151, 297, 299, 358, 613, 618, 621, 636, 651};
// clang-format on
