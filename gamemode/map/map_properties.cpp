// Packets with the properties of the map: who may fight whom, its music, its clock and the scores.
#include "gamemode/map/map_properties.h"

#include <algorithm>

#include "core/attr_res.h"
#include "core/service.h"
#include "gamemode/game_mode.h"
#include "gamemode/handler_tables.h"
#include "platform/files.h"
#include "render/overlays.h"
#include "render/sound_mgr.h"
#include "render/texts/msg_strings.h"
#include "session/higher_layers.h"
#include "session/map/map_rules.h"
#include "session/map/map_state.h"
#include "session/map/map_tables.h"
#include "session/options.h"
#include "session/session.h"
#include "session/skills/effect_ids.h"
#include "shell/packet_values.h"
#include "shell/packet_writer.h"
#include "ui/chat.h"
#include "ui/mode_messages.h"
#include "world/actors/player.h"
#include "world/map/world.h"

namespace {

// The map is a battle map in a guild war, or if its rules say so. On battle maps, effects are always simple,
// whatever the player has chosen.
void UpdateBattleState(bool isGuildWar) {
    g_session.m_map.isBattle = isGuildWar || g_session.m_mapRules.Has(MapRule::FreeFight);
    g_session.m_options.isMinEffect = g_session.m_map.isBattle || g_session.m_options.isMinEffectByUser;
}

// Fights can begin and end while players are on the map, so the marks of all actors have to be updated.
void UpdateFightMarks(CGameActor& actor) {
    if (IsGuildWar())
        actor.Windows().ShowEmblem();
    else
        actor.Windows().HideEmblem();
    actor.MarkPartyMember(actor.m_gid);
    if (!AreRanksShown()) actor.StopEffect(kRankMarkerEffect);
}

void SetFightRules(CGameMode& mode, FightRulesSource source, const FightRules& rules) {
    auto& all = mode.m_mapSettings.fights;
    all[source] = rules;
    const auto has = [&all](bool FightRules::* kind) { return std::ranges::any_of(all, kind); };
    CWorld& world = *GetWorld();
    world.m_isDuel = has(&FightRules::isDuel);
    world.m_isPartyFight = has(&FightRules::isOfParties);
    world.m_isTeamFight = has(&FightRules::isOfTeams);
    world.m_isGuildWar = has(&FightRules::isOfGuilds);
    UpdateFightMarks(*world.GetPlayer());
    for (CGameActor* actor : world.GetActors()) UpdateFightMarks(*actor);
}

void OnMapProperty(CGameMode& mode, ByteReader& in) {
    enum Property { kDuel = 1, kPartyFight = 2, kGuildWar = 3, kOwnRules = 4, kOtherDuel = 5 };
    const int property = in.I16();
    if (property == kOwnRules) GetChat().AddLine(MsgStr(kTextOwnMapRules), Rgb(255, 0x9b, 0x9b));
    SetFightRules(mode, kFromMapProperty,
                  {.isDuel = property == kDuel || property == kOtherDuel,
                   .isOfParties = property == kPartyFight,
                   .isOfGuilds = property == kGuildWar});
    UpdateBattleState(property == kGuildWar);
    if (g_serviceType != kKoreanService) g_session.m_mapRules.table = {};
}

void OnMapType(CGameMode& mode, ByteReader& in) {
    enum Type {
        kDuel = 5,
        kOtherDuel = 6,
        kWar = 8,
        kCalm = 11,
        kOtherCalm = 12,
        kOtherWar = 18,
        kTeamFight = 19
    };
    const int type = g_session.m_mapRules.type = in.I16();
    FightRules fights;
    if (type == kDuel || type == kOtherDuel) {
        fights.isDuel = true;
    } else if (type != kCalm && type != kOtherCalm) {
        fights.isOfGuilds = g_session.m_mapRules.Has(MapRule::GuildWar) || type == kWar || type == kOtherWar;
        if (!fights.isOfGuilds) fights.isDuel = fights.isOfTeams = type == kTeamFight;
    }
    SetFightRules(mode, kFromMapType, fights);
    UpdateBattleState(fights.isOfGuilds);
}

// Replaces the rules of a map type, which first come from the data files. Unknown types and surplus rules are
// ignored.
void OnMapRules(CGameMode& mode, ByteReader& in) {
    const int type = in.I16();
    if (type >= 0 && type < MapRules::kTypes) {
        for (int& rule : g_session.m_mapRules.table[type]) {
            if (in.AtEnd()) break;
            rule = in.I8();
        }
        g_session.m_mapRules.type = type;
        UpdateBattleState(false);
        g_session.m_map.showsRank = g_session.m_mapRules.Has(MapRule::ShowsRank);
        SetFightRules(mode, kFromMapRules,
                      {.isOfGuilds = g_session.m_mapRules.Has(MapRule::GuildWar),
                       .isOfTeams = g_session.m_mapRules.Has(MapRule::TeamsFight)});
        if (g_session.m_mapRules.Has(MapRule::HasSpecialRules))
            GetChat().AddLine(MsgStr(kTextSpecialMapRules), Rgb(0x64, 255, 255));
    }
    PacketWriter(kAskMapRulesTaken).Send();
}

// Plays the music once. Then the music of the map continues.
void OnMusic(CGameMode& mode, ByteReader& in) {
    if (!g_session.m_options.isBgmOn) return;
    const std::string file = "bgm\\" + in.FixedText(24) + ".mp3";
    if (!platform::FileOrFolderExists(file)) return;
    g_soundMgr.PlayBgm(file, 1);
    mode.m_mapSettings.playsBgmAgain = true;
}

void ApplyMusicOption(CGameMode& mode) {
    if (g_session.m_options.isBgmOn)
        g_soundMgr.PlayBgm(GetMapBgmName(mode.GetWorldFile()), 0);
    else
        g_soundMgr.StopBgm();
}

void OnCountdown(CGameMode&, ByteReader& in) {
    // In milliseconds. Added to a countdown in seconds, so that its first number stays visible for nearly a
    // whole second.
    constexpr std::uint32_t kNearlyOneSecond = 29 * 1000 / 30;
    const int kind = in.U8();
    const std::uint32_t time = in.U32() * 1000, now = GetSessionGame().GetGameTime();
    CountdownClock& clock = g_session.m_map.countdown;
    switch (kind) {
        case kClockStands: clock = {true, CountdownClock::kFixed, time, now}; break;
        case kClockRunsDown: clock = {true, CountdownClock::kCountDown, now + time, now}; break;
        case kClockRunsUp: clock = {true, CountdownClock::kCountUp, now - time, now}; break;
        case kClockShowsSeconds:
            clock = {true, CountdownClock::kCountDownSeconds, now + time + kNearlyOneSecond, now};
            break;
        default: break;
    }
}

void OnTeamScores(CGameMode&, ByteReader& in) {
    g_teamScoreA = in.I16();
    g_teamScoreB = in.I16();
}

void OnCellType(CGameMode&, ByteReader& in) {
    const int x = in.I16(), y = in.I16(), type = in.I16();
    C3dAttr* attr = GetWorld()->GetAttr();
    if (AttrCell* cell = attr == nullptr ? nullptr : attr->GetCell(x, y)) cell->type = type;
}

// The server sends this after the player has touched an NPC or a portal. If clicks on the ground were
// blocked, they make the player walk again.
void OnContactEnded(CGameMode& mode, ByteReader&) { mode.m_input.walkBlock.End(); }

std::string GetWorldFile(CGameMode& mode) { return mode.GetWorldFile(); }

// clang-format off
constexpr GamePacket kMapPropertiesPackets[] = {
    {kTellMapProperty,  OnMapProperty},
    {kTellMapType,      OnMapType},
    {kTellMapRules,     OnMapRules},
    {kTellMusic,        OnMusic},
    {kTellCountdown,    OnCountdown},
    {kTellTeamScores,   OnTeamScores},
    {kTellContactEnded, OnContactEnded},
    {kTellCellType,     OnCellType},
};
constexpr GameMessage kMapPropertiesMessages[] = {
    On<kModeGetWorldFile, GetWorldFile>,
    On<kModeMusicSwitched, ApplyMusicOption>,
};
// clang-format on

}  // namespace

bool AreRanksShown() {
    return g_session.m_mapRules.Has(MapRule::ShowsRank) || g_session.m_map.showsRank || GetWorld()->m_isDuel;
}

void ResetMapState() {
    MapState& map = g_session.m_map;
    g_session.m_mapRules.type = 0;
    UpdateBattleState(false);
    map.showsRank = false;
    map.firstPlaceTime = 0;
    map.side = 0;
}

constinit const GameHandlers kMapPropertiesHandlers{kMapPropertiesPackets, kMapPropertiesMessages, {}};
