// The numbers of the player's character (levels, stats, weight, experience, money), and the messages about
// their changes.
#include <cstdlib>
#include <utility>

#include "gamemode/companions/pet_reactions.h"
#include "gamemode/game_mode.h"
#include "gamemode/handler_tables.h"
#include "gamemode/player_state.h"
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
#include "shell/packet_values.h"
#include "ui/chat.h"
#include "ui/window_mgr.h"
#include "world/actors/player.h"
#include "world/map/world.h"

namespace {

// The value codes of the stats follow each other without gaps, and so do those of the derived
// stats. A code minus the first code of its group is therefore the index into the array, and these
// counts bound that index.
constexpr int kStatCount = 6, kDerivedStatCount = 14;

PlayerStatus& GetStatus() { return g_session.m_status; }
// Has to hold before `type - kValueFirstStat` is used as an index. With six stats it accepts the
// offsets 0 to 5.
bool IsStat(int type) { return type >= kValueFirstStat && type < kValueFirstStat + kStatCount; }
bool IsDerivedStat(int type) {
    return type >= kValueFirstDerived && type < kValueFirstDerived + kDerivedStatCount;
}

// --- Weight. The player gets a message when the load rises above or falls below 50 or 90 percent.

void ReportLoadChange(std::int64_t before) {
    // The two texts for one limit: `above` when the load rises to it, `below` when the load falls
    // under it.
    struct Limit {
        int percent;
        TextId above, below;
    };
    constexpr Limit kLimits[] = {{kHeavyLoad, kTextHalfLoad, kTextLessThanHalfLoad},
                                 {kTooHeavyLoad, kTextTooLoadedToAttack, kTextLightEnoughToAttack}};
    // The caller has already stored the new weight, so this is the load after the change, while
    // `before` was taken ahead of it.
    const std::int64_t now = GetLoad(GetStatus());
    for (const Limit& limit : kLimits) {
        // A load equal to the limit counts as above. Each limit is compared on its own, so a jump
        // from 40 to 95 percent gives two messages and a change from 60 to 80 gives none.
        const bool wasAbove = before >= limit.percent, isAbove = now >= limit.percent;
        if (wasAbove == isAbove) continue;
        Report(MsgStr(isAbove ? limit.above : limit.below), isAbove ? kRefusalColor : kCyanColor,
               kStatusLine);
    }
}

// Sets the weight or the maximum weight, which the server sends multiplied by 10. Reports nothing if the
// maximum weight has fallen.
void SetWeight(int& number, int tenths) {
    // `number` refers to the weight or the maximum weight in the same status that `GetLoad` reads,
    // so the old load and the old maximum must be taken before the assignment.
    const std::int64_t before = GetLoad(GetStatus());
    const int maxBefore = GetStatus().maxWeight;
    number = tenths / 10;
    // A former maximum of 0 means that none was known yet, so there is no earlier load to compare
    // with. When only the weight changes, the maximum is equal to the former one and the report
    // goes ahead.
    if (maxBefore != 0 && GetStatus().maxWeight >= maxBefore) ReportLoadChange(before);
}

// --- Levels

int GetLevelUpEffect(int job) {
    if (IsSuperNovice(job) || IsUndeadJob(job)) return kFeatheredAngelEffect;
    return IsTaekwonJob(job) ? kDressedAngelEffect : kAngelEffect;
}

void CelebrateLevelUp(int effect, int window) {
    GetPlayer().LaunchEffect(effect);
    // During the playback of a replay the effect is still shown, but no notification window opens.
    if (GetReplayMgr().IsInPlayback()) return;
    g_windowMgr.MakeWindow(window);
}

void OnBaseLevelChanged(CGameMode& mode, int level) {
    // The comparison needs the former level, so it comes before the assignment.
    if (level < GetStatus().baseLevel) GetPlayer().EndAura();  // The character was reborn.
    GetStatus().baseLevel = level;
    PlayWave("levelup.wav");
    CelebrateLevelUp(GetLevelUpEffect(g_session.GetMountedJob()), kNotifyLevelUpWnd);
    LetPetReact(mode, kPetSeesLevelUp);
}

void OnJobLevelChanged(int level) {
    constexpr int kHighLevel = 50;
    // Stores the new level and keeps the former one in one step. A former level of 0 means that
    // none was known, so the first value to arrive isn't celebrated. A rise from 49 to 50 gets the
    // ordinary effect, one from 50 to 51 the high one.
    const int before = std::exchange(GetStatus().jobLevel, level);
    // Servers resend the job level on every map, and it falls back to 1 with a new job, so only a real rise
    // is celebrated.
    if (before != 0 && level > before)
        CelebrateLevelUp(level > kHighLevel ? kHighJobLevelUpEffect : kJobLevelUpEffect,
                         kNotifyJobLevelUpWnd);
}

// --- Other values

void OnMannerChanged(int manner) {
    GetPlayer().Marks().UpdateHonourMark(manner);
    // A negative manner is shown without its sign, so -5 appears as 5. It is widened to 64 bits
    // before the negation because the lowest `int` has no positive counterpart.
    GetChat().AddLine(manner < 0 ? FormatMsg(kTextMannerValue, -std::int64_t{manner})
                                 : std::string(MsgStr(kTextMannerRestored)),
                      kGoldColor);
    GetStatus().manner = manner;
}

void SetHp(CGameMode& mode, int hp) {
    constexpr int kChance = 50;
    // The new HP is compared with the maximum that is already stored. While that maximum is 0, the
    // pet doesn't react.
    const bool isLow = g_session.m_maxHp > 0 && IsLow(hp, g_session.m_maxHp);
    // The pet reacts to about half of the updates with low HP, so that it doesn't respond to each
    // one.
    if (isLow && std::rand() % 100 < kChance) LetPetReact(mode, kPetSeesLowHp);
    g_session.m_hp = hp;
}

void OnPlayerValue(CGameMode& mode, ByteReader& in) {
    // The reads consume the packet, so their order is the layout: first the type, then the value.
    const int type = in.U16(), value = in.I32();
    PlayerStatus& status = GetStatus();
    switch (type) {
        case kValueSpeed: status.speed = value; break;
        case kValueStatus3: status.status3 = value; break;
        case kValueManner: OnMannerChanged(value); break;
        case kValueHp: return SetHp(mode, value);
        case kValueMaxHp: g_session.m_maxHp = value; break;
        case kValueSp: g_session.m_sp = value; break;
        case kValueMaxSp: g_session.m_maxSp = value; break;
        case kValueStatusPoints: status.statusPoints = value; break;
        case kValueBaseLevel: OnBaseLevelChanged(mode, value); break;
        case kValueSkillPoints: status.skillPoints = value; break;
        case kValueWeight: SetWeight(status.weight, value); break;
        case kValueMaxWeight: SetWeight(status.maxWeight, value); break;
        case kValueJobLevel: OnJobLevelChanged(value); break;
        // Nothing is stored for this type. The message appears from -61 downwards, not at -60.
        case kValueChatConduct:
            if (value < -60) GetChat().AddLine(MsgStr(kTextBannedFromChat), kGoldColor);
            return;
        default:
            // The codes of stats and derived stats are ranges, so they are tested here instead of
            // having cases. A type outside both ranges changes nothing.
            if (IsStat(type)) status.stats.base[type - kValueFirstStat] = value;
            if (IsDerivedStat(type)) status.derived[type - kValueFirstDerived] = value;
            break;
    }
}

// --- Experience and money

// Tells members of the staff how many more gains of this size are needed for the next level.
void ReportExpGain(std::uint32_t before, std::uint32_t now, std::uint32_t needed) {
    // Leaving when both amounts are equal also keeps `gain`, the divisor below, from being zero.
    if (now == 0 || now == before || !g_session.HasAccountRight(kExperienceRight)) return;
    // The subtraction is done in 64 bits because experience can fall: from 900 to 100 gives -800,
    // where unsigned numbers would wrap around.
    const std::int64_t gain = std::int64_t{now} - before;
    GetChat().AddLine(
        FormatText("%d : %d/%d More : %d", gain, now, needed, (std::int64_t{needed} - before) / gain),
        Rgb(0xf5, 0x1e, 0xf5));
}

void OnLargePlayerValue(CGameMode&, ByteReader& in) {
    const int type = in.U16(), value = in.I32();
    PlayerStatus& status = GetStatus();
    switch (type) {
        case kValueBaseExp:
            // The report needs the former experience, so it has to run before the new amount is
            // stored.
            ReportExpGain(status.baseExp, value, status.nextBaseExp);
            status.baseExp = value;
            break;
        case kValueJobExp: status.jobExp = value; break;
        case kValueNextBaseExp: status.nextBaseExp = value; break;
        case kValueNextJobExp: status.nextJobExp = value; break;
        // The server's amount includes the zeny that the player has set aside for a trade or a mail. So the
        // amounts that were set aside are reset.
        case kValueZeny:
            g_session.m_zeny = value;
            g_session.m_exchange.myZeny = 0;
            g_session.m_mail.enclosedZeny = 0;
            break;
        default: return;
    }
}

// --- The six stats

void OnStatRaised(CGameMode& mode, ByteReader& in) {
    // The answer ends the request whether or not the stat was raised, so this comes before the
    // early return for a refusal.
    mode.m_actions.statRaise.End();
    const int type = in.U16();
    const bool isRaised = in.U8() != 0;
    const int value = in.U8();
    if (!isRaised) return;
    if (IsStat(type)) {
        GetStatus().stats.base[type - kValueFirstStat] = value;
    } else if (IsDerivedStat(type)) {
        GetStatus().derived[type - kValueFirstDerived] = value;
    } else if (type == kValueJobLevel) {
        // The level is stored directly, without `OnJobLevelChanged`, so this path opens the window
        // but launches no effect.
        GetStatus().jobLevel = value;
        g_windowMgr.MakeWindow(kNotifyJobLevelUpWnd);
    }
}

void OnStats(CGameMode&, ByteReader& in) {
    PlayerStatus& status = GetStatus();
    status.statusPoints = in.I16();
    // The base value and the cost of raising it alternate in the packet, one byte each, in the
    // order of the stat codes.
    for (int stat = 0; stat < kStatCount; ++stat) {
        status.stats.base[stat] = in.U8();
        status.stats.raiseCost[stat] = in.U8();
    }
    // One signed 16-bit number is read for each entry, so the length of the array is part of the
    // packet's layout.
    for (int& value : status.derived) value = in.I16();
}

void OnStatCost(CGameMode&, ByteReader& in) {
    // A type below the first cost code gives a negative index, which is why the next line checks
    // both ends.
    const int stat = in.U16() - kValueFirstCost;
    if (stat >= 0 && stat < kStatCount) GetStatus().stats.raiseCost[stat] = in.U8();
}

void OnStat(CGameMode&, ByteReader& in) {
    // The type takes 32 bits here, while the other handlers read it as 16 bits.
    const int type = in.I32();
    if (!IsStat(type)) return;
    GetStatus().stats.base[type - kValueFirstStat] = in.I32();
    GetStatus().stats.bonus[type - kValueFirstStat] = in.I32();
}

// clang-format off
constexpr GamePacket kPlayerStatsPackets[] = {
    {kTellPlayerValue,     OnPlayerValue},
    {kTellLongPlayerValue, OnLargePlayerValue},
    {kTellStatRaised,      OnStatRaised},
    {kTellStats,           OnStats},
    {kTellStatCost,        OnStatCost},
    {kTellStat,            OnStat},
};
// clang-format on

}  // namespace

// `constinit` makes the compiler reject this table if it would need initialization at run time, so
// it is ready before any dynamic initializer runs.
constinit const GameHandlers kPlayerStatsHandlers{kPlayerStatsPackets, {}, {}};
