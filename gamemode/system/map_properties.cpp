// What the server tells of the map: who may fight whom there, its music, its clock and its scores.
#include "core/attr_res.h"
#include "core/service.h"
#include "core/text_utils.h"
#include "gamemode/game_mode.h"
#include "gamemode/subjects.h"
#include "platform/clock.h"
#include "render/msg_strings.h"
#include "render/overlays.h"
#include "render/sound_mgr.h"
#include "session/map_state.h"
#include "session/session.h"
#include "session/session_tables.h"
#include "shell/packet_writer.h"
#include "ui/chat.h"
#include "ui/mode_messages.h"
#include "world/map/world.h"

namespace {

// Where everybody may fight, effects are simple, whatever the player chose.
void SetBattle(bool isBattle) {
    g_session.m_map.isBattle = isBattle || g_session.GetMapRule15() != 0;
    g_session.m_isMinEffect = g_session.m_map.isBattle || g_session.m_isMinEffectByUser;
}

void OnMapProperty(CGameMode&, ByteReader& in) {
    CWorld& world = *GetWorld();
    bool isBattle = false;
    switch (in.I16()) {
        case 1:
        case 5: world.m_mapFlag1 = 1; break;
        case 2: world.m_mapFlag4 = 1; break;
        case 3: world.m_mapFlag2 = isBattle = true; break;
        case 4: GetChat().AddLine(MsgStr(855), 0x9b9bff); break;
        default: break;
    }
    SetBattle(isBattle);
    if (g_serviceType != 0) g_session.m_tables.m_mapRuleTable = {};
}

void OnMapType(CGameMode&, ByteReader& in) {
    CWorld& world = *GetWorld();
    const int type = g_session.m_mapType = in.I16();
    bool isBattle = false;
    if (type == 5 || type == 6) {
        world.m_mapFlag1 = 1;
    } else if (type != 11 && type != 12) {
        isBattle = g_session.GetMapRule9() != 0 || type == 8 || type == 18;
        if (isBattle)
            world.m_mapFlag2 = 1;
        else if (type == 19)
            world.m_mapFlag1 = world.m_mapFlag3 = 1;
    }
    SetBattle(isBattle);
}

// The rules of a map type take the place of those that the data files tell. Those of a type that doesn't
// exist are dropped, and so are rules beyond the last.
void OnMapRules(CGameMode&, ByteReader& in) {
    constexpr int kTellsRestriction = 20;
    in.Skip(2);
    const int type = in.I16();
    if (type >= 0 && type < kMapTypes) {
        for (int& rule : g_session.m_tables.m_mapRuleTable[static_cast<std::size_t>(type)]) {
            if (in.AtEnd()) break;
            rule = in.I8();
        }
        g_session.m_mapType = type;
        SetBattle(false);
        g_session.m_map.showsRank = g_session.GetMapRule17() != 0;
        if (g_session.GetMapRule9() != 0) GetWorld()->m_mapFlag2 = 1;
        if (g_session.GetMapRule19() != 0) GetWorld()->m_mapFlag3 = 1;
        if (g_session.GetMapRule(kTellsRestriction) != 0) GetChat().AddLine(MsgStr(1772), 0xffff64);
    }
    PacketWriter(0x447).Send();
}

// Once; then the map's own goes on.
void OnMusic(CGameMode& mode, ByteReader& in) {
    if (!g_session.m_isBgmOn) return;
    g_soundMgr.PlayBgm("bgm\\" + in.FixedText(24) + ".mp3", 1);
    mode.m_map.playsBgmAgain = true;
}

void SwitchMusic(CGameMode& mode) {
    if (g_session.m_isBgmOn)
        g_soundMgr.PlayBgm(g_session.GetMapBgmName(mode.GetMapName()), 0);
    else
        g_soundMgr.StopBgm();
}

void OnClock(CGameMode& mode, ByteReader& in) {
    enum { kFixed = 0, kUntil = 1, kSince = 2, kFrames = 3 };
    const int kind = in.U8();
    const std::uint32_t seconds = in.U32(), time = seconds * 1000, now = timeGetTime();
    CountdownClock& clock = g_session.m_map.countdown;
    switch (kind) {
        case kFixed: clock = {true, CountdownClock::kFixed, time}; break;
        case kUntil: clock = {true, CountdownClock::kUntil, now + time}; break;
        case kSince: clock = {true, CountdownClock::kSince, now - time}; break;
        case kFrames: clock = {true, CountdownClock::kFrames, seconds * 30 + 29}; break;
        default: return;
    }
    mode.m_clock.isShown = false;  // a new one begins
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

// The player may walk again.
void OnContactEnded(CGameMode& mode, ByteReader&) { mode.m_input.npcContactPending = false; }

std::string GetMapName(CGameMode& mode) { return mode.GetMapName(); }

// clang-format off
constexpr GamePacket kPackets[] = {
    {0x199, 4,  OnMapProperty},
    {0x1d6, 4,  OnMapType},
    {0x2e7, 6,  OnMapRules},
    {0x7fe, 26, OnMusic},
    {0x1b1, 7,  OnClock},
    {0x2de, 6,  OnTeamScores},
    {0x093, 2,  OnContactEnded},
    {0x192, 24, OnCellType},
};
constexpr GameMessage kMessages[] = {
    On<kModeGetMapName, GetMapName>,
    On<kModeMusicSwitched, SwitchMusic>,
};
// clang-format on

}  // namespace

constinit const GameSubject kMapPropertiesSubject{kPackets, kMessages, {}};
