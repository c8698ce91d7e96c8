// The numbers of the player's character sheet, and what he is told when they change.
#include <algorithm>
#include <cstdlib>
#include <utility>

#include "gamemode/companions/pet_words.h"
#include "gamemode/game_mode.h"
#include "gamemode/player_situation.h"
#include "gamemode/subjects.h"
#include "render/sound_mgr.h"
#include "render/texts/format_text.h"
#include "render/texts/msg_strings.h"
#include "replay/replay_mgr.h"
#include "session/account_rights.h"
#include "session/character/job_kind.h"
#include "session/character/player_rules.h"
#include "session/character/player_state.h"
#include "session/chat/chat_line_kind.h"
#include "session/post/mail.h"
#include "session/session.h"
#include "session/skills/effect_ids.h"
#include "session/trade/exchange.h"
#include "shell/packet_words.h"
#include "ui/chat.h"
#include "ui/window_mgr.h"
#include "world/actors/player.h"
#include "world/map/world.h"

namespace {

// Stores the numbers of the player's character in the session, largely in the `PlayerStatus` that
// `Status` returns. `OnNumber` and `OnLongNumber` pick the field by the type in the packet, while
// the other handlers deal with stats and their costs. Where a change has to be told or celebrated,
// a helper compares the new number with the stored one. The old number must therefore still be in
// place when the helper is called.
constexpr int kStats = 6, kDerived = 14;

PlayerStatus& Status() { return g_session.m_status; }
bool IsStat(int type) { return type >= kNumberFirstStat && type < kNumberFirstStat + kStats; }
bool IsDerived(int type) { return type >= kNumberFirstDerived && type < kNumberFirstDerived + kDerived; }

// ---- The weight: half and nine tenths of what he can carry are told both ways.

void TellLoad(std::int64_t before) {
    struct Limit {
        int percent;
        TextId above, below;
    };
    constexpr Limit kLimits[] = {{kHeavyLoad, kTextHalfLoad, kTextLessThanHalfLoad},
                                 {kTooHeavyLoad, kTextTooLoadedToAttack, kTextLightEnoughToAttack}};
    const std::int64_t now = GetLoad(Status());
    for (const Limit& limit : kLimits) {
        // Only crossing a limit is told. With a limit of 50, going from 49 to 50 gives the text
        // `above`, going from 50 to 49 gives `below`, and going from 50 to 60 gives none. A big
        // change can cross both limits and give two lines.
        const bool wasAbove = before >= limit.percent, isAbove = now >= limit.percent;
        if (wasAbove == isAbove) continue;
        Report(MsgStr(isAbove ? limit.above : limit.below), isAbove ? kRefusalColor : kCyanColor,
               kStatusLine);
    }
}

// Nothing is told when he can carry less than before.
void SetWeight(int& number, int tenths) {
    // `number` refers to the weight or the maximum in `Status()`, so the old load must be computed
    // before the assignment below.
    const std::int64_t before = GetLoad(Status());
    const int maxBefore = Status().maxWeight;
    // The server counts in tenths. The division drops the remainder, so 2459 becomes 245.
    number = tenths / 10;
    // A maximum of 0 means that none has been stored yet, so there is no earlier load to compare
    // with. When only the weight changes, the maximum stays equal and the second test passes.
    if (maxBefore != 0 && Status().maxWeight >= maxBefore) TellLoad(before);
}

// ---- Levels

int GetLevelUpEffect(int job) {
    if (IsSuperNovice(job) || IsUndeadJob(job)) return kFeatheredAngelEffect;
    return IsTaekwonJob(job) ? kDressedAngelEffect : kAngelEffect;
}

void Celebrate(int effect, int window) {
    GetPlayer().LaunchEffect(effect);
    // While a recording plays, the effect is still shown, but no window opens.
    if (GetReplayMgr().IsPlaying()) return;
    g_windowMgr.MakeWindow(window);
}

void SetBaseLevel(CGameMode& mode, int level) {
    // Needs the old level, so this must come before the assignment.
    if (level < Status().baseLevel) GetPlayer().EndAura();  // he is born again
    Status().baseLevel = level;
    PlayWave("levelup.wav");
    Celebrate(GetLevelUpEffect(g_session.GetMountedJob()), kNotifyLevelUpWnd);
    LetPetReact(mode, kPetSeesLevelUp);
}

void SetJobLevel(int level) {
    constexpr int kHighLevel = 50;
    // Stores the level and keeps the old one for the test below. From 0 to 40 nothing is
    // celebrated, as no level was known. From 49 to 50 the ordinary effect appears, and from 50 to
    // 51 the one for high levels.
    const int before = std::exchange(Status().jobLevel, level);
    // Servers tell it on each map, and a new job begins at the first.
    if (before != 0 && level > before)
        Celebrate(level > kHighLevel ? kHighJobLevelUpEffect : kJobLevelUpEffect, kNotifyJobLevelUpWnd);
}

// ---- Others with something to say

void SetManner(int manner) {
    GetPlayer().Marks().ShowHonour(manner);
    // A negative value is shown without its sign, so -5 appears as 5. It is widened to 64 bits
    // first, because the lowest 32-bit number has no positive counterpart in 32 bits.
    GetChat().AddLine(manner < 0 ? FormatMsg(kTextMannerValue, -std::int64_t{manner})
                                 : std::string(MsgStr(kTextMannerRestored)),
                      kGoldColor);
    Status().manner = manner;
}

void SetHp(CGameMode& mode, int hp) {
    constexpr int kChance = 50;
    // Uses the maximum stored so far. Until a positive one has arrived, no HP value counts as low.
    const bool isLow = g_session.m_maxHp > 0 && IsLow(hp, g_session.m_maxHp);
    // `std::rand() % 100` gives 0 to 99, so the pet reacts about half the time. The draw is
    // repeated for each packet with low HP, not only when the HP first becomes low.
    if (isLow && std::rand() % 100 < kChance) LetPetReact(mode, kPetSeesLowHp);
    g_session.m_hp = hp;
}

void OnNumber(CGameMode& mode, ByteReader& in) {
    const int type = in.U16(), value = in.I32();
    PlayerStatus& status = Status();
    switch (type) {
        case kNumberSpeed: status.speed = value; break;
        case kNumberStatus3: status.status3 = value; break;
        case kNumberManner: SetManner(value); break;
        case kNumberHp: return SetHp(mode, value);
        case kNumberMaxHp: g_session.m_maxHp = value; break;
        case kNumberSp: g_session.m_sp = value; break;
        case kNumberMaxSp: g_session.m_maxSp = value; break;
        case kNumberStatusPoints: status.statusPoints = value; break;
        case kNumberBaseLevel: SetBaseLevel(mode, value); break;
        case kNumberSkillPoints: status.skillPoints = value; break;
        case kNumberWeight: SetWeight(status.weight, value); break;
        case kNumberMaxWeight: SetWeight(status.maxWeight, value); break;
        case kNumberJobLevel: SetJobLevel(value); break;
        case kNumberChatConduct:
            // The value is used only for this message and isn't stored. -61 brings the line, -60
            // doesn't.
            if (value < -60) GetChat().AddLine(MsgStr(kTextBannedFromChat), kGoldColor);
            return;
        default:
            // The range checks keep the index inside the arrays. A type in neither range changes
            // nothing.
            if (IsStat(type)) status.stats.base[type - kNumberFirstStat] = value;
            if (IsDerived(type)) status.derived[type - kNumberFirstDerived] = value;
            break;
    }
}

// ---- Numbers that grow large

// For the staff: how many more of these the next level takes.
void TellExp(std::uint32_t before, std::uint32_t now, std::uint32_t needed) {
    // With equal values, `gain` would be 0 and the division below would fail.
    if (now == 0 || now == before || !g_session.HasAccountRight(kExperienceRight)) return;
    const std::int64_t gain = std::int64_t{now} - before;
    GetChat().AddLine(
        FormatText("%d : %d/%d More : %d", gain, now, needed, (std::int64_t{needed} - before) / gain),
        Rgb(0xf5, 0x1e, 0xf5));
}

void OnLongNumber(CGameMode&, ByteReader& in) {
    const int type = in.U16(), value = in.I32();
    PlayerStatus& status = Status();
    switch (type) {
        case kNumberBaseExp:
            // Must run before `baseExp` is overwritten, because the gain is the difference from
            // the old value.
            TellExp(status.baseExp, value, status.nextBaseExp);
            status.baseExp = value;
            break;
        case kNumberJobExp: status.jobExp = value; break;
        case kNumberNextBaseExp: status.nextBaseExp = value; break;
        case kNumberNextJobExp: status.nextJobExp = value; break;
        case kNumberZeny:  // all that the player has, whatever he had offered or enclosed
            g_session.m_zeny = value;
            g_session.m_exchange.myZeny = 0;
            g_session.m_mail.enclosedZeny = 0;
            break;
        default: return;
    }
}

// ---- The six stats

void OnRaised(CGameMode& mode, ByteReader& in) {
    // Comes before the result is read, so a refusal ends the pending request too.
    mode.m_acts.statRaise.End();
    const int type = in.U16();
    const bool isRaised = in.U8() != 0;
    const int value = in.U8();
    if (!isRaised) return;
    if (IsStat(type)) {
        Status().stats.base[type - kNumberFirstStat] = value;
    } else if (IsDerived(type)) {
        Status().derived[type - kNumberFirstDerived] = value;
    } else if (type == kNumberJobLevel) {
        // Bypasses `SetJobLevel`, so the window opens without an effect. If `OnNumber` then brings
        // the same level, `SetJobLevel` sees no rise and doesn't celebrate again.
        Status().jobLevel = value;
        g_windowMgr.MakeWindow(kNotifyJobLevelUpWnd);
    }
}

void OnStats(CGameMode&, ByteReader& in) {
    PlayerStatus& status = Status();
    status.statusPoints = in.I16();
    // Each stat's value is followed directly by the cost of raising it, one byte each. The bonuses
    // aren't in this packet and stay as they are.
    for (int stat = 0; stat < kStats; ++stat) {
        status.stats.base[stat] = in.U8();
        status.stats.raiseCost[stat] = in.U8();
    }
    for (int& value : status.derived) value = in.I16();
}

void OnCost(CGameMode&, ByteReader& in) {
    // Costs have their own range of types: `kNumberFirstCost + 2` gives index 2. A type below the
    // range gives a negative index, hence the test of both bounds.
    const int stat = in.U16() - kNumberFirstCost;
    if (stat >= 0 && stat < kStats) Status().stats.raiseCost[stat] = in.U8();
}

void OnStat(CGameMode&, ByteReader& in) {
    const int type = in.I32();
    // Only the six stats have a bonus beside the base value, so other types, derived ones
    // included, are ignored.
    if (!IsStat(type)) return;
    Status().stats.base[type - kNumberFirstStat] = in.I32();
    Status().stats.bonus[type - kNumberFirstStat] = in.I32();
}

// clang-format off
constexpr GamePacket kPlayerNumbersPackets[] = {
    {kTellNumber,     OnNumber},
    {kTellLongNumber, OnLongNumber},
    {kTellStatRaised, OnRaised},
    {kTellStats,      OnStats},
    {kTellStatCost,   OnCost},
    {kTellStat,       OnStat},
};
// clang-format on

}  // namespace

constinit const GameSubject kPlayerNumbersSubject{kPlayerNumbersPackets, {}, {}};
