// Messages about the player's character: its ammunition, its achievements, and a table of its stats for
// people who test the game.
#include "gamemode/game_mode.h"
#include "gamemode/handler_tables.h"
#include "platform/clock.h"
#include "render/texts/format_text.h"
#include "render/texts/msg_strings.h"
#include "session/character/job_rules.h"
#include "session/items/equipment.h"
#include "session/session.h"
#include "session/skills/skill_info.h"
#include "ui/chat.h"

namespace {

// --- Ammunition

TextId GetAmmunitionReadyText(int job) {
    // Jobs that can dual-wield are tested first, so they get the text about weapons whatever the
    // later tests say. A ninja gets `kNoText`, and then `OnAmmunition` adds no line.
    if (CanDualWield(job)) return kTextWeaponsReady;
    if (job == kGunslinger) return kTextBulletsReady;
    return job == kNinja ? kNoText : kTextAmmunitionReady;
}

void OnAmmunition(CGameMode&, ByteReader& in) {
    constexpr int kMissing = 0, kReady = 3;
    const int code = in.I16();
    // The code is added to a text id below, so a code outside 0 to 3 must not get that far.
    if (code < kMissing || code > kReady) return;
    if (code != kReady) GetChat().ShowLines();
    // Codes 0 to 2 select three texts that must follow each other from `kTextNoAmmunition` on:
    // code 2 gives the third. Only code 0 is shown in the colour of a refusal.
    const TextId text =
        code == kReady ? GetAmmunitionReadyText(g_session.GetMountedJob()) : kTextNoAmmunition + code;
    if (text != kNoText) GetChat().AddLine(MsgStr(text), code == kMissing ? kRefusalColor : kPaleCyanColor);
}

// The player may put on the next item at once, because the server has answered the last request.
void OnAmmunitionWorn(CGameMode& mode, ByteReader& in) {
    g_session.m_equipment.ammoIndex = in.I16();
    mode.m_itemActions.AllowNextAction(timeGetTime());
}

// --- Achievements, shown in the banner

std::string DescribeAchievement(int kind, int value) {
    constexpr const char* kStats[] = {"STR", "AGI", "VIT", "INT", "DEX", "LUK"};
    switch (kind) {
        case 1: return FormatMsg(kTextDeedSkill, GetSkillName(value));
        case 2: return MsgStr(kTextDeed2);
        case 3: return MsgStr(kTextDeed3);
        // Values 0 to 4 select STR to DEX. Any other value, even a negative one, becomes index 5,
        // so 3 gives INT and 9 gives LUK. This keeps the index inside the array.
        case 4: return FormatMsg(kTextDeedStat, kStats[value >= 0 && value < 5 ? value : 5]);
        // The value is an offset into a run of texts, so their order matters: 0 gives `kTextDeed5`
        // itself and 2 the second text after it.
        case 5: return MsgStr(kTextDeed5 + value);
        case 11: return MsgStr(kTextDeed11);
        case 12: return MsgStr(kTextDeed12);
        case 15: return MsgStr(kTextDeedOther);
        default: return "???";
    }
}

void OnAchievement(CGameMode& mode, ByteReader& in) {
    constexpr int kSilent = 100, kTextSize = 14;
    const int kind = in.I16(), value = in.I16();
    if (kind != kSilent)
        mode.m_notice.Show(DescribeAchievement(kind, value), Rgb(255, 0xc8, 0xc8), kTextSize);
}

// --- The table of stats, for people who test the game

void OnStatSheet(CGameMode&, ByteReader& in) {
    int own[6], standard[6], v[14];
    // The packet alternates between the two rows: own STR, standard STR, own AGI, standard AGI and
    // so on. Two separate loops would mix them up.
    for (int i = 0; i < 6; ++i) {
        own[i] = in.U8();
        standard[i] = in.U8();
    }
    for (int& value : v) value = in.I16();  // The 12th number has no meaning.
    // The lambda keeps `isOdd` from one call to the next, which is why it is `mutable`. The five
    // lines come out gold, green, gold, green, gold.
    auto say = [isOdd = false](const std::string& line) mutable {
        constexpr TextColor kLightGreen = Rgb(0x37, 255, 0);
        GetChat().AddLine(line, isOdd ? kLightGreen : kGoldColor);
        isOdd = !isOdd;
    };
    say(FormatText("             STR=%3d      AGI=%3d      VIT=%3d      INT=%3d      DEX=%3d      LUK=%d",
                   own[0], own[1], own[2], own[3], own[4], own[5]));
    say(FormatText("standard STR=%3d      AGI=%3d      VIT=%3d      INT=%3d      DEX=%3d      LUK=%2d",
                   standard[0], standard[1], standard[2], standard[3], standard[4], standard[5]));
    // The last two numbers, `v[12]` and `v[13]`, end this row and the next. `v[11]` is read only
    // to keep them in their places, and isn't shown.
    say(FormatText("    attPower=%3d    refiningPow=%3d    MAXmatPow=%3d    MINmatPower=%3d       ASPD=%3d",
                   v[0], v[1], v[2], v[3], v[12]));
    say(FormatText("itemdefPow=%3d     plusdefPow=%3d    mdefPower=%3d    plusmdefPow=%3d    plusASPD=%3d",
                   v[4], v[5], v[6], v[7], v[13]));
    say(FormatText("hitSuccessVal=%3d    avoidSuccessVal=%3d    plusAvoidSuccessValue=%3d", v[8], v[9],
                   v[10]));
}

// clang-format off
constexpr GamePacket kCharacterNoticesPackets[] = {
    {kTellAmmunition,     OnAmmunition},
    {kTellAmmunitionWorn, OnAmmunitionWorn},
    {kTellStatSheet,      OnStatSheet},
    {kTellAchievement,    OnAchievement},
};
// clang-format on

}  // namespace

constinit const GameHandlers kCharacterNoticesHandlers{kCharacterNoticesPackets, {}, {}};
