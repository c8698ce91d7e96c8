// Records what the player sees: first the state of the game, then each packet that arrives.
#include "core/service.h"
#include "core/wrapping_time.h"
#include "gamemode/chat/chat_rooms.h"
#include "gamemode/game_mode.h"
#include "gamemode/handler_tables.h"
#include "gamemode/replay/replay.h"
#include "platform/clock.h"
#include "platform/files.h"
#include "render/texts/file_names.h"
#include "replay/replay_file_list.h"
#include "replay/replay_mgr.h"
#include "replay/session_state.h"
#include "session/chat/chat_state.h"
#include "session/guild/guild.h"
#include "session/higher_layers.h"
#include "session/map/map_rules.h"
#include "session/map/map_state.h"
#include "session/map/server_clock.h"
#include "session/session.h"
#include "session/skills/skill_book.h"
#include "shell/packet_values.h"
#include "shell/packet_writer.h"
#include "ui/chat.h"
#include "ui/mode_messages.h"
#include "ui/recorded_windows.h"
#include "ui/window_mgr.h"
#include "world/actors/player.h"
#include "world/map/world.h"
#include "world/space/cells.h"
#include "world/space/directions.h"

namespace {

// Starts and ends a recording when the player asks for it. A start creates the file, writes the
// current state as chunks, marks where the packets begin and only then switches the mode to
// `kRecording`. After that come unstamped packets for what the server told the client earlier,
// such as clocks, statuses and skills. Once per frame, `UpdateReplay` adds new emblems and ends
// the recording if the disk is full.
constexpr TextColor kRecorderColor = Rgb(255, 0xb0, 0x62);

// Must run while a map is loaded, because it reads the player without a check. The cell and the
// direction are those at the start of the recording. The ground is spanned by x and z, so the
// cell's y comes from `m_pos.z`.
ReplayInfo DescribeRecording() {
    const CPlayer& player = *GetWorld()->GetPlayer();
    const Cell cell = ConvertToCell(player.m_pos.x, player.m_pos.z);
    ReplayInfo info;
    info.serviceType = g_serviceType;
    info.serverType = g_serverType;
    info.playerSex = g_session.GetPlayerSex();
    info.charName = g_session.GetCharName();
    info.mapName = g_session.m_mapName;
    info.mapType = g_session.m_mapRules.type;
    info.x = cell.x;
    info.y = cell.y;
    info.direction = AngleToDir8(player.m_rotation);
    info.recordedAt = platform::Now();
    return info;
}

// The playback fetches these chunks by number in `RestoreWorldState`, so a chunk must keep its
// number on both sides.
void WriteInitialState(CGameMode& mode) {
    CReplayMgr& replay = GetReplayMgr();
    constexpr int kEmpty = 20;
    replay.WriteChunkBytes(kCharacterChunk, WriteSessionChunk(kCharacterChunk));
    for (const int chunk : kSessionChunks) replay.WriteChunkBytes(chunk, WriteSessionChunk(chunk));
    for (const int chunk : kWorldChunks) replay.WriteChunkBytes(chunk, WriteWorldChunk(mode, chunk));
    replay.WriteChunkBytes(kWindowSettingsChunk, GetReplaySettingsChunks());
    replay.WriteChunkBytes(kWindowsChunk, GetReplayWindowChunks());
    replay.WriteChunkBytes(kEmpty, GetReplayEmptyChunks());
}

// Records a packet that restores something from before the recording.
void RecordInitialPacket(PacketWriter& packet) {
    GetReplayMgr().RecordPacket(packet.Get(), CReplayMgr::kUnstamped);
}

// Puts the whole list into one packet. Each skill takes 13 bytes plus `kNameBytes`, and an empty
// list still gives a packet, without entries.
void RecordSkills(PacketId packetId, const SkillList& skills) {
    PacketWriter packet(packetId);
    for (const SkillInfo& skill : skills) {
        packet.U16(skill.id).U32(skill.type).U16(skill.level);
        packet.U16(skill.spCost).U16(skill.range);
        // The cut keeps the last byte of the field free, even for a very long name.
        packet.FixedText(skill.name.substr(0, kNameBytes - 1), kNameBytes).U8(skill.isUpgradable);
    }
    RecordInitialPacket(packet);
}

// Where guilds fight, the playback needs this to know who is an enemy.
void RecordGuildMembership() {
    const unsigned rights =
        (g_guild->mayInvite ? kGuildMayInvite : 0u) | (g_guild->mayExpel ? kGuildMayExpel : 0u);
    PacketWriter packet(kTellGuildMembership);
    RecordInitialPacket(
        packet.U32(g_guild->guildId).U32(g_guild->emblemId).U32(rights).U8(g_guild->isMaster));
}

// Records the server's time, and the clock in the upper centre of the screen.
void RecordClocks() {
    RecordInitialPacket(PacketWriter(kTellServerTime).U32(g_session.m_serverClock.Now()));
    const CountdownClock& clock = g_session.m_map.countdown;
    if (!clock.isOn) return;
    const std::uint32_t now = GetSessionGame().GetGameTime();
    const auto tell = [&](int kind, std::uint32_t seconds) {
        RecordInitialPacket(PacketWriter(kTellCountdown).U8(kind).U32(seconds));
    };
    // The meaning of `value` depends on the kind: a duration to show, the time when the clock
    // ends, or the time when it began. All are in milliseconds, but the packet takes seconds.
    switch (clock.kind) {
        case CountdownClock::kFixed: return tell(kClockStands, clock.value / 1000);
        // Rounds up, so 4200 ms left are told as 5 seconds. `kCountDownSeconds` rounds down and
        // would tell 4.
        case CountdownClock::kCountDown: return tell(kClockRunsDown, (clock.value - now + 999) / 1000);
        case CountdownClock::kCountUp: return tell(kClockRunsUp, (now - clock.value) / 1000);
        case CountdownClock::kCountDownSeconds: return tell(kClockShowsSeconds, (clock.value - now) / 1000);
    }
}

void RecordCooldowns() {
    const std::uint32_t now = GetSessionGame().GetGameTime();
    for (const auto& [skillId, end] : g_session.m_skillBook.delays) {
        // The packet holds the time left, not the end: with an end of 9000 and a time of 6500, it
        // tells 2500 ms. Cooldowns that are over must be left out, because the unsigned difference
        // would wrap: 5000 - 5200 gives 4294967096.
        if (!IsTimeReached(end, now))
            RecordInitialPacket(PacketWriter(kTellSkillDelay).U16(skillId).U32(end - now));
    }
}

// Records the picture of the NPC who is talking, unless the player has closed it.
void RecordPicture(const NpcPicture& picture) {
    constexpr int kPictureNameBytes = 64;
    if (picture.place == PictureLayout::None) return;
    PacketWriter packet(kTellPictureV2);
    RecordInitialPacket(
        packet.FixedText(picture.name, kPictureNameBytes).U8(static_cast<int>(picture.place)));
}

void ReportFailure() { Report("The recording could not be made.", kRecorderColor); }

// `path` is relative to the client's folder. `result` is appended as it is, so it must begin with
// a space.
void ReportFile(const std::string& path, const char* result) {
    const std::string folder = platform::NameFromUtf8(platform::ClientFolder());
    Report(FileNameToText(folder + "\\" + path) + result, kRecorderColor);
}

void StartRecording(CGameMode& mode) {
    CReplayMgr& replay = GetReplayMgr();
    // Ignores the request during a recording, a playback or a change of map within either.
    if (replay.GetMode() != ReplayMode::kNormal) return;
    for (const std::string& path : GetReplayFileList().RecoverRecordings()) ReportFile(path, " is Saved.");
    switch (GetReplayFileList().StartRecording(DescribeRecording())) {
        case CReplayFileList::Start::kNameTaken:
            g_windowMgr.ErrorMsg(CanShowKorean() ? "동일한 파일이 존재 합니다."
                                                 : "There is a recording of this name already.");
            return;
        case CReplayFileList::Start::kFailed: return ReportFailure();
        default: break;
    }
    WriteInitialState(mode);
    // The chunks must be complete here, because the packets follow them. If this fails, the mode
    // is still `kNormal`, so only the file has to be discarded.
    if (!replay.MarkPacketStart()) {
        GetReplayFileList().DiscardRecording();
        return ReportFailure();
    }
    Report("Record Start", kRecorderColor);
    replay.ResetClock();
    // Until now the mode was `kNormal`, in which `RecordEmblems` empties its set each frame. So
    // each recording gets all visible emblems anew, from the next `UpdateReplay` on.
    replay.SetMode(ReplayMode::kRecording);
    RecordClocks();
    RecordGuildMembership();
    RecordStatePackets();
    RecordPicture(mode.m_illust);
    RecordCooldowns();
    // `room.info` can be read whether or not the player is in a room, so the open window decides.
    if (g_windowMgr.GetWindow(kChatRoomWnd) != nullptr) RecordRoom(g_session.m_chat.room.info);
    RecordSkills(kTellSkills, g_session.m_skillBook.player);
    RecordSkills(kTellHomunculusSkills, g_session.m_skillBook.homunculus);
    RecordSkills(kTellMercenarySkills, g_session.m_skillBook.mercenary);
}

void StopRecording(CGameMode&) {
    if (!GetReplayMgr().IsRecording()) return;
    if (GetReplayMgr().IsDiskFull()) Report("The disk is full: the recording ends here.", kRecorderColor);
    const bool isSaved = GetReplayFileList().EndRecording();
    // The name is read after `EndRecording`, so the file list must still know it then.
    ReportFile(GetReplayFileList().GetFile(), isSaved ? " is Saved." : " could not be saved.");
}

constexpr GameMessage kRecordingMessages[] = {
    On<kModeStartRecording, StartRecording>,
    On<kModeStopRecording, StopRecording>,
};

}  // namespace

// `constinit` guarantees that the table is filled before any code runs, whatever the order in
// which other globals are initialized.
constinit const GameHandlers kRecordingHandlers{{}, kRecordingMessages, {}};

void UpdateReplay() {
    GetReplayMgr().UpdateClock();
    RecordEmblems();
    // Checked last, because `RecordEmblems` may have written to the file just now. The request
    // takes the same way as the player's own, so `StopRecording` also reports the file.
    if (GetReplayMgr().IsDiskFull()) Ask(kModeStopRecording);
}
