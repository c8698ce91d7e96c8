// Records a stay in the game into a file, and plays such a file back. There is one, `GetReplayMgr()`: the
// game mode drives it, windows and actors ask it. A file comes from anybody: it is read whole, and nothing in
// it is trusted.
#pragma once

#include <array>
#include <cstdint>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "platform/clock.h"
#include "platform/files.h"

// What a recording holds; while it plays, only those windows are shown.
enum ReplayOption : int {
    kReplayBasicInfo = 0,
    kReplayEquip = 1,
    kReplayItem = 2,
    kReplaySkill = 3,
    kReplayGuild = 4,
    kReplayParty = 5,
    kReplayChat = 6,
    kReplayShortcut = 7,
    kReplayAll = 8,
};
using ReplayOptions = std::array<std::uint8_t, 30>;  // 0 or 1 each; the last 21 stay 1

enum class ReplayMode {
    kNormal,
    kRecording,
    kRecordingMove,  // while the map changes
    kStandsStill,    // a replay is loaded: not started yet, paused or at its end
    kPlaying,
    kPlayingMove,
};

// What a file tells of its recording.
struct ReplayInfo {
    int serviceType = 0;
    int serverType = 0;
    int playerSex = 0;
    std::string charName;
    std::string mapName;  // without extension
    int mapType = 0;
    int x = 0, y = 0, direction = 0;  // where the player stood
    std::uint32_t length = 0;         // milliseconds
    std::uint32_t packetCount = 0;
    platform::LocalTime recordedAt;
};

class CReplayMgr {
public:
    ~CReplayMgr() { Close(); }

    // ---- Mode and options
    void SetMode(ReplayMode mode) { m_mode = mode; }
    ReplayMode GetMode() const { return m_mode; }
    bool IsPlaying() const { return m_mode >= ReplayMode::kStandsStill; }
    bool IsRecording() const { return m_mode == ReplayMode::kRecording; }
    bool IsStopped() const { return m_mode == ReplayMode::kStandsStill; }
    // The player's choice for his recordings. What the file that plays holds is apart.
    void SetRecordOptions(std::span<const std::uint8_t> options);
    const ReplayOptions& GetRecordOptions() const { return m_recordOptions; }
    bool HasOption(int option) const;  // of the playback, else of the recording

    // ---- The clock (replay_clock.cpp)
    void ResetClock();
    // Once a frame, after its packets. False once: the end was reached, and the playback stands still.
    bool UpdateClock();
    void ResetPlayback();
    std::uint32_t GetPlayTime() const { return static_cast<std::uint32_t>(m_playTime); }  // milliseconds
    // When it is for the game: packets that come while a map loads are handled after their time.
    std::uint32_t GetGameTime() const;
    // The packet that is handled tells what was there when the recording began: it is no news.
    bool TellsFormerState() const { return IsPlaying() && m_isInPacket && m_packetTime == 0; }
    std::uint32_t GetRecordTime() const;  // milliseconds
    void SpeedUp();
    void SlowDown();
    void ResetSpeed() { m_speed = 1; }
    int GetSpeedIndex() const;  // 1 to 5 for 1/4 to 4
    // For the time that a motion's picture is shown; 1 outside of a playback.
    float GetMotionScale() const;

    // ---- The file (replay_file.cpp)
    // What it tells of itself begins the file; false when it can't be made.
    bool CreateFile(std::string_view name, const ReplayInfo& info);
    bool OpenFile(std::string_view name);  // to play it; false when it is no whole recording
    // Only what it tells of itself, for `GetInfo`: a file may be large.
    bool ReadInfo(std::string_view name);
    // Writes the open file anew up to its last whole packet: its recorder may have had no time to end it.
    bool SaveWhatIsWhole(std::string_view name);
    // Ends a recording: false when it didn't reach the disk.
    bool Close();
    // Nothing more is recorded. What was until then is whole.
    bool IsDiskFull() const { return m_isDiskFull; }
    const ReplayInfo& GetInfo() const { return m_info; }
    bool IsForThisServer() const;  // other kinds of servers have other maps and numbers
    bool IsOpen() const { return m_output.IsOpen() || !m_bytes.empty(); }
    // A state of the game, kept under a number from 2 to 22. Empty ones are not stored.
    bool WriteChunkBytes(int type, std::vector<std::uint8_t> bytes);
    std::vector<std::uint8_t> ReadChunk(int type) const;
    bool MarkPacketStart();  // behind all chunks; false when the disk has no room for them

    // ---- The packets (replay_packets.cpp)
    enum Stamp { kStamped, kUnstamped };  // an unstamped one plays right after the one before it
    bool ShouldRecord(int packetId) const;
    bool RecordPacket(std::span<const std::uint8_t> packet, Stamp stamp = kStamped);
    // A client event: u16 2222, u16 kind, u16 length, and what it tells.
    void Record(std::span<const std::uint8_t> event, bool isStamped) {
        RecordPacket(event, isStamped ? kStamped : kUnstamped);
    }
    void RewindPackets();
    // The next packet that is due, copied into the buffer; empty when there is none.
    std::span<const std::uint8_t> ReadPacket(std::span<std::uint8_t> buffer);

    // ---- Jumps forward, also in a pause, without the map changes that others follow
    void SeekToTime(std::uint32_t milliseconds);
    bool IsSeeking() const { return IsPlaying() && GetPlayTime() < m_soughtTime; }  // until it is there
    bool SkipsMoves() const { return m_packetIndex < m_movesFrom; }  // of this world nothing will be left
    // So many ticks of the world are left out from here on: all but the last before its end.
    int GetTicksLeftOut() const;

private:
    struct ChunkEntry {
        std::uint16_t type = 0;
        std::uint32_t size = 0;
        std::uint32_t offset = 0;
    };
    struct PacketRecord {
        std::uint32_t time = 0;
        std::span<const std::uint8_t> packet;  // scrambled
        std::size_t end = 0;                   // where the next one begins
    };

    void ForgetFile();
    bool ReadIndex(std::span<const std::uint8_t> start, std::size_t fileSize);
    std::vector<std::uint8_t> BuildHeaderChunk() const;
    bool ReadHeaderChunk(std::span<const std::uint8_t> bytes);
    bool WriteHeader();
    bool Append(std::vector<std::uint8_t>& bytes);
    void Scramble(std::span<std::uint8_t> bytes) const;
    bool ReadPacketRecord(std::size_t position, PacketRecord& record) const;
    bool IsSkippedMove(int packetId) const;

    ReplayMode m_mode = ReplayMode::kNormal;
    ReplayOptions m_recordOptions = AllOptions();
    ReplayOptions m_fileOptions = AllOptions();
    static constexpr ReplayOptions AllOptions() {
        ReplayOptions options{};
        options.fill(1);
        return options;
    }

    std::uint32_t m_clockOrigin = 0;  // when the recording began
    std::uint32_t m_lastTick = 0;
    std::uint32_t m_frame = 0;  // since the recording began
    double m_playTime = 0;      // with the fractions that slow speeds leave
    double m_pace = 0;          // at which it has passed since the last frame; 0: it stands still
    float m_speed = 1;
    std::uint32_t m_packetTime = 0;  // of the last one that was read
    bool m_isInPacket = false;       // it is being handled
    bool m_isLoading = false;        // a map, until the next frame
    std::uint32_t m_soughtTime = 0;  // to which it jumps, or has
    bool m_pausesThere = false;

    static constexpr int kChunkTypes = 24;
    ReplayInfo m_info;
    // `ReplayInfo::recordedAt` in the layout of the file. Chunks and packets are scrambled with these words.
    std::uint32_t m_date = 0, m_time = 0;
    std::array<ChunkEntry, kChunkTypes> m_index;
    platform::OutputFile m_output;  // while recording
    bool m_isDiskFull = false;
    std::vector<std::uint8_t> m_bytes;  // of the file that plays
    std::size_t m_position = 0;         // where the next packet is read, or anything is written
    std::uint32_t m_packetIndex = 0;
    std::uint32_t m_movesFrom = 0;  // map changes before this packet are skipped
};

CReplayMgr& GetReplayMgr();
