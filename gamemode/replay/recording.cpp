// The player records what he sees: the state of the game when he begins, then each packet that comes.
#include "core/file.h"
#include "core/service.h"
#include "gamemode/chat/chat_rooms.h"
#include "gamemode/game_mode.h"
#include "gamemode/replay/replay.h"
#include "gamemode/requests.h"
#include "gamemode/subjects.h"
#include "platform/clock.h"
#include "platform/files.h"
#include "replay/replay_file_list.h"
#include "replay/replay_mgr.h"
#include "replay/session_state.h"
#include "session/chat_state.h"
#include "session/map_rules.h"
#include "session/server_clock.h"
#include "session/session.h"
#include "session/skill_book.h"
#include "shell/packet_writer.h"
#include "ui/chat.h"
#include "ui/mode_messages.h"
#include "ui/window_mgr.h"
#include "world/map/world.h"
#include "world/objects/player.h"
#include "world/space/cells.h"

namespace {

constexpr std::uint32_t kRecorderColor = 0x62b0ff;

ReplayInfo DescribeRecording() {
    const platform::LocalTime now = platform::Now();
    const auto word = [](int low, int third, int high) {
        return static_cast<std::uint32_t>(low | third << 16 | high << 24);
    };
    const Vec3& place = GetWorld()->GetPlayer()->m_pos;
    const Cell cell = ConvertToCell(place.x, place.z);
    ReplayInfo info;
    info.serviceType = g_serviceType;
    info.serverType = g_serverType;
    info.playerSex = g_session.GetPlayerSex();
    info.charName = g_session.GetCharName();
    info.mapName = g_session.m_mapName;
    info.mapType = g_session.m_mapRules.type;
    info.x = cell.x;
    info.y = cell.y;
    info.direction = g_session.m_playerDir;
    info.date = word(now.year, now.month, now.day);
    info.time = word(now.hour << 8, now.minute, now.second);
    return info;
}

void WriteState(CGameMode& mode) {
    CReplayMgr& replay = GetReplayMgr();
    constexpr int kEmpty = 20;
    replay.WriteChunkBytes(kCharacterChunk, WriteSessionChunk(kCharacterChunk));
    for (const int chunk : kSessionChunks) replay.WriteChunkBytes(chunk, WriteSessionChunk(chunk));
    for (const int chunk : kWorldChunks) replay.WriteChunkBytes(chunk, WriteWorldChunk(mode, chunk));
    replay.WriteChunkBytes(kWindowSettingsChunk, g_windowMgr.GetReplaySettingsChunks());
    replay.WriteChunkBytes(kWindowsChunk, g_windowMgr.GetReplayWindowChunks());
    replay.WriteChunkBytes(kEmpty, g_windowMgr.GetReplayEmptyChunks());
}

void RecordSkills(PacketId packetId, const SkillList& skills) {
    PacketWriter packet(packetId);
    for (const SkillInfo& skill : skills) {
        packet.U16(skill.id).U32(skill.type).U16(skill.level);
        packet.U16(skill.spCost).U16(skill.range);
        packet.FixedText(skill.name.substr(0, kNameBytes - 1), kNameBytes).U8(skill.isUpgradable);
    }
    GetReplayMgr().RecordPacket(packet.Get(), CReplayMgr::kUnstamped);
}

// What the map's own packets told before: who may fight whom there, and what time it is.
void RecordMap() {
    const auto record = [](PacketWriter& packet) {
        GetReplayMgr().RecordPacket(packet.Get(), CReplayMgr::kUnstamped);
    };
    const CWorld& world = *GetWorld();
    constexpr int kDuel = 1, kSafe = 2, kBattle = 3;
    if (world.m_isDuel) record(PacketWriter(kTellMapProperty).U16(kDuel));
    if (world.m_isPartyFight) record(PacketWriter(kTellMapProperty).U16(kSafe));
    if (world.m_isGuildWar) record(PacketWriter(kTellMapProperty).U16(kBattle));
    record(PacketWriter(kTellMapType).U16(g_session.m_mapRules.type));
    record(PacketWriter(kTellServerTime).U32(g_session.m_serverClock.Now()));
}

void StartRecording(CGameMode& mode) {
    CReplayMgr& replay = GetReplayMgr();
    if (replay.GetMode() != ReplayMode::kNormal) return;
    switch (GetReplayFileList().StartRecording(DescribeRecording())) {
        case CReplayFileList::Start::kNameTaken:
            g_windowMgr.ErrorMsg(IsKoreanShown() ? "동일한 파일이 존재 합니다."
                                                 : "There is a recording of this name already.");
            return;
        case CReplayFileList::Start::kFailed:
            GetChat().AddLine("The recording could not be made.", kRecorderColor);
            return;
        default: break;
    }
    GetChat().AddLine("Record Start", kRecorderColor);
    WriteState(mode);
    replay.MarkPacketStart();
    replay.ResetClock();
    replay.SetMode(ReplayMode::kRecording);
    RecordMap();
    if (g_windowMgr.GetWindow(kChatRoomWnd) != nullptr) RecordRoom(g_session.m_chat.room.info);
    RecordSkills(kTellSkills, g_session.m_skillBook.player);
    RecordSkills(kTellHomunculusSkills, g_session.m_skillBook.homunculus);
    RecordSkills(kTellMercenarySkills, g_session.m_skillBook.mercenary);
}

void StopRecording(CGameMode&) {
    if (!GetReplayMgr().IsRecording()) return;
    const bool isSaved = GetReplayFileList().EndRecording();
    const std::string folder = platform::NameFromUtf8(platform::ClientFolder());
    const std::string file = FileNameText(folder + "\\" + GetReplayFileList().GetFile());
    GetChat().AddLine(file + (isSaved ? " is Saved." : " could not be saved."), kRecorderColor);
}

constexpr GameMessage kMessages[] = {
    On<kModeStartRecording, StartRecording>,
    On<kModeStopRecording, StopRecording>,
};

}  // namespace

constinit const GameSubject kRecordingSubject{{}, kMessages, {}};
