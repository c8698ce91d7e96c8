// What the server tells of the map: who may fight whom there, its music, its clock and its scores.
#include "core/attr_res.h"
#include "core/service.h"
#include "gamemode/game_mode.h"
#include "gamemode/subjects.h"
#include "platform/clock.h"
#include "render/msg_strings.h"
#include "render/overlays.h"
#include "render/sound_mgr.h"
#include "session/map_rules.h"
#include "session/map_state.h"
#include "session/map_tables.h"
#include "session/options.h"
#include "session/session.h"
#include "shell/packet_writer.h"
#include "ui/chat.h"
#include "ui/mode_messages.h"
#include "world/map/world.h"

namespace {

// Where everybody may fight, effects are simple, whatever the player chose.
void SetBattle(bool isBattle) {
    // The FreeFight rule wins over a caller that passes false. Callers that change the map's type
    // or rules must do so before they call this.
    g_session.m_map.isBattle = isBattle || g_session.m_mapRules.Has(MapRule::FreeFight);
    // The player's own choice is kept in a separate field, so it takes effect again as soon as a
    // map without battle is set.
    g_session.m_options.isMinEffect = g_session.m_map.isBattle || g_session.m_options.isMinEffectByUser;
}

// The world's flags are only switched on here, never off. SetBattle runs for unknown values too,
// so those end a battle unless the FreeFight rule holds.
void OnMapProperty(CGameMode&, ByteReader& in) {
    enum Property { kDuel = 1, kPartyFight = 2, kGuildWar = 3, kOwnRules = 4, kOtherDuel = 5 };
    constexpr int kTellsOwnRules = 855;
    CWorld& world = *GetWorld();
    bool isBattle = false;
    switch (in.I16()) {
        case kDuel:
        case kOtherDuel: world.m_isDuel = true; break;
        case kPartyFight: world.m_isPartyFight = true; break;
        // The only property that counts as a battle by itself. Duels and party fights set their
        // flag and leave `isBattle` false.
        case kGuildWar: world.m_isGuildWar = isBattle = true; break;
        case kOwnRules: GetChat().AddLine(MsgStr(kTellsOwnRules), 0x9b9bff); break;
        default: break;
    }
    SetBattle(isBattle);
    // This comes after SetBattle, which therefore still decides by the rules that were in the
    // table. A service type of 0 keeps its table.
    if (g_serviceType != 0) g_session.m_mapRules.table = {};
}

// Sorts the type into duel, calm, war or team fight. Calm types set no flag of the world, but
// SetBattle still runs for them.
void OnMapType(CGameMode&, ByteReader& in) {
    enum Type {
        kDuel = 5,
        kOtherDuel = 6,
        kWar = 8,
        kCalm = 11,
        kOtherCalm = 12,
        kOtherWar = 18,
        kTeamFight = 19
    };
    CWorld& world = *GetWorld();
    // Stored before the first use of Has, because the rules are kept per type.
    const int type = g_session.m_mapRules.type = in.I16();
    bool isBattle = false;
    if (type == kDuel || type == kOtherDuel) {
        world.m_isDuel = true;
    } else if (type != kCalm && type != kOtherCalm) {
        // A type is a war either by its number (8 or 18) or by its GuildWar rule. Type 19 is a
        // team fight only if that rule is absent.
        isBattle = g_session.m_mapRules.Has(MapRule::GuildWar) || type == kWar || type == kOtherWar;
        if (isBattle)
            world.m_isGuildWar = true;
        else if (type == kTeamFight)
            world.m_isDuel = world.m_isTeamFight = true;
    }
    SetBattle(isBattle);
}

// The rules of a map type take the place of those that the data files tell. Those of a type that doesn't
// exist are dropped, and so are rules beyond the last.
void OnMapRules(CGameMode&, ByteReader& in) {
    // Two bytes precede the type and aren't used here.
    in.Skip(2);
    const int type = in.I16();
    // The type becomes an index into the table. A negative one would turn into a huge number in
    // the cast below, so both ends are checked.
    if (type >= 0 && type < MapRules::kTypes) {
        for (int& rule : g_session.m_mapRules.table[static_cast<std::size_t>(type)]) {
            // A packet with fewer rules than the table has leaves the remaining ones at their
            // former values.
            if (in.AtEnd()) break;
            rule = in.I8();
        }
        // Set before SetBattle and the Has calls below, so that they look at the rules just read.
        g_session.m_mapRules.type = type;
        // With false, only the FreeFight rule can make this a battle. The GuildWar rule sets just
        // the world's flag below.
        SetBattle(false);
        g_session.m_map.showsRank = g_session.m_mapRules.Has(MapRule::ShowsRank);
        if (g_session.m_mapRules.Has(MapRule::GuildWar)) GetWorld()->m_isGuildWar = true;
        if (g_session.m_mapRules.Has(MapRule::TeamsFight)) GetWorld()->m_isTeamFight = true;
        if (g_session.m_mapRules.Has(MapRule::TellsRestriction)) GetChat().AddLine(MsgStr(1772), 0xffff64);
    }
    // Sent even if the type was out of range and nothing was stored.
    PacketWriter(kAskMapRulesTaken).Send();
}

// Once; then the map's own goes on.
void OnMusic(CGameMode& mode, ByteReader& in) {
    // With music off the packet has no effect at all, and `playsBgmAgain` stays as it was.
    if (!g_session.m_options.isBgmOn) return;
    // The packet carries a bare name in 24 bytes: "01" becomes "bgm\01.mp3".
    g_soundMgr.PlayBgm("bgm\\" + in.FixedText(24) + ".mp3", 1);
    mode.m_map.playsBgmAgain = true;
}

// Runs after the option has changed: the command's handler toggles `isBgmOn` first and then sends
// `kModeMusicSwitched`. So this reads the new state and only carries it out.
void SwitchMusic(CGameMode& mode) {
    if (g_session.m_options.isBgmOn)
        g_soundMgr.PlayBgm(GetMapBgmName(mode.GetMapName()), 0);
    else
        g_soundMgr.StopBgm();
}

// Turns the seconds of the packet into what each kind of clock counts by. With 90 seconds at tick
// 200000, `kUntil` stores 290000 and `kSince` stores 110000.
void OnClock(CGameMode& mode, ByteReader& in) {
    enum { kFixed = 0, kUntil = 1, kSince = 2, kFrames = 3 };
    const int kind = in.U8();
    const std::uint32_t seconds = in.U32(), time = seconds * 1000, now = timeGetTime();
    CountdownClock& clock = g_session.m_map.countdown;
    switch (kind) {
        case kFixed: clock = {true, CountdownClock::kFixed, time}; break;
        case kUntil: clock = {true, CountdownClock::kUntil, now + time}; break;
        case kSince: clock = {true, CountdownClock::kSince, now - time}; break;
        // This is the highest number that still gives the same seconds when divided by 30: 2
        // seconds become 89, and 89 / 30 is 2.
        case kFrames: clock = {true, CountdownClock::kFrames, seconds * 30 + 29}; break;
        // An unknown kind leaves the running clock untouched, including its `isShown`.
        default: return;
    }
    mode.m_clock.isShown = false;  // a new one begins
}

void OnTeamScores(CGameMode&, ByteReader& in) {
    g_teamScoreA = in.I16();
    g_teamScoreB = in.I16();
}

// Changes one cell of the loaded map. Nothing happens if the world has no attributes or GetCell
// finds no cell there.
void OnCellType(CGameMode&, ByteReader& in) {
    // The variables are initialized from left to right, so the reads follow the order of the
    // fields in the packet.
    const int x = in.I16(), y = in.I16(), type = in.I16();
    C3dAttr* attr = GetWorld()->GetAttr();
    if (AttrCell* cell = attr == nullptr ? nullptr : attr->GetCell(x, y)) cell->type = type;
}

// The player may walk again.
void OnContactEnded(CGameMode& mode, ByteReader&) { mode.m_input.npcContactPending = false; }

std::string GetMapName(CGameMode& mode) { return mode.GetMapName(); }

// clang-format off
constexpr GamePacket kPackets[] = {
    {kTellMapProperty,  4,  OnMapProperty},
    {kTellMapType,      4,  OnMapType},
    {kTellMapRules,     6,  OnMapRules},
    {kTellMusic,        26, OnMusic},
    {kTellCountdown,    7,  OnClock},
    {kTellTeamScores,   6,  OnTeamScores},
    {kTellContactEnded, 2,  OnContactEnded},
    {kTellCellType,     24, OnCellType},
};
// Requests from other parts of the program. GetMapName returns a value to the sender, SwitchMusic
// doesn't.
constexpr GameMessage kMessages[] = {
    On<kModeGetMapName, GetMapName>,
    On<kModeMusicSwitched, SwitchMusic>,
};
// clang-format on

}  // namespace

constinit const GameSubject kMapPropertiesSubject{kPackets, kMessages, {}};
