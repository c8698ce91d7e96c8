// Records a game into a file and plays such files. `GetReplayMgr()` is the only object; the game mode
// controls it, and windows and actors query it. Files may come from other players, so nothing in them is
// trusted.
#pragma once

#include <array>
#include <cstdint>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "platform/clock.h"
#include "platform/files.h"

// The parts of the game that the player can include in a recording. During the playback, the windows of all
// other parts stay hidden.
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
using ReplayOptions = std::array<std::uint8_t, 30>;  // Each is 0 or 1. The last 21 are unused and stay 1.

enum class ReplayMode {
    kNormal,
    kRecording,
    kRecordingMapChange,  // While the map changes.
    // A recording is loaded, but the playback hasn't begun yet, is paused, or has reached its end.
    kStopped,
    kPlaying,
    kPlayingMapChange,
};

// The header of a recording.
struct ReplayInfo {
    int serviceType = 0;
    int serverType = 0;
    int playerSex = 0;
    std::string charName;
    std::string mapName;  // Without extension.
    int mapType = 0;
    int x = 0, y = 0, direction = 0;  // The player's cell and direction at the beginning.
    std::uint32_t length = 0;         // In milliseconds.
    std::uint32_t packetCount = 0;
    platform::LocalTime recordedAt{};
};

class CReplayMgr {
public:
    ~CReplayMgr() { Close(); }

    // ---- Mode and options
    void SetMode(ReplayMode mode) { m_mode = mode; }
    ReplayMode GetMode() const { return m_mode; }
    bool IsInPlayback() const { return m_mode >= ReplayMode::kStopped; }
    bool IsRecording() const { return m_mode == ReplayMode::kRecording; }
    bool IsStopped() const { return m_mode == ReplayMode::kStopped; }
    // The options that the player has chosen for new recordings. A file that is played has its own options.
    void SetRecordOptions(std::span<const std::uint8_t> options);
    const ReplayOptions& GetRecordOptions() const { return m_recordOptions; }
    // Looks at the options of the file that is played, or at those for new recordings if none is played.
    bool HasOption(int option) const;

    // ---- The clock (replay_clock.cpp)
    void ResetClock();
    // Call this once per frame, after the frame's packets. Returns false once, when the playback has reached
    // its end.
    bool UpdateClock();
    void ResetPlayback();
    std::uint32_t GetPlayTime() const { return static_cast<std::uint32_t>(m_playTime); }  // In milliseconds.
    // Returns the time for the game's logic, in milliseconds. While a packet is handled, this is the time of
    // the packet. That may be earlier than the play time, because packets wait while a map loads.
    std::uint32_t GetGameTime() const;
    // Returns whether the packet that is handled now only restores the state at the beginning of the
    // recording. Don't notify the player of changes by such a packet.
    bool IsInInitialState() const { return IsInPlayback() && m_isInPacket && m_packetTime == 0; }
    std::uint32_t GetRecordTime() const;  // In milliseconds.
    void SpeedUp();
    void SlowDown();
    void ResetSpeed() { m_speed = 1; }
    int GetSpeedIndex() const;  // Returns 1 to 5 for the speeds 1/4, 1/2, 1, 2 and 4.
    // Returns the factor for the delay between two frames of a sprite's animation, or 1 if nothing is played.
    float GetMotionScale() const;

    // Begins a new recording with this header. Returns false if the file can't be created.
    bool CreateFile(std::string_view name, const ReplayInfo& info);
    // Opens a file to play it. Returns false if the file is no complete recording.
    bool OpenFile(std::string_view name);
    // Reads only the header, for `GetInfo`. This is faster, because a file may be large.
    bool ReadInfo(std::string_view name);
    // Saves a copy of the open file up to its last complete packet. Call this for a recording that a crash
    // has ended.
    bool SaveReadablePart(std::string_view name);
    // Ends the recording or closes the file that is played. Returns false if the recording couldn't be saved
    // completely.
    bool Close();
    // Returns whether the disk has become full. Nothing more is recorded then, but everything before that is
    // complete.
    bool IsDiskFull() const { return m_isDiskFull; }
    const ReplayInfo& GetInfo() const { return m_info; }
    // Returns whether the recording comes from a server of the same type. Other types have different maps and
    // ids.
    bool IsForThisServer() const;
    bool IsOpen() const { return m_output.IsOpen() || !m_bytes.empty(); }
    // Chunks contain the state of the game at the beginning of the recording. Their type is a number from 2
    // to 22. Empty chunks aren't written.
    bool WriteChunkBytes(int type, std::vector<std::uint8_t> bytes);
    std::vector<std::uint8_t> ReadChunk(int type) const;
    bool MarkPacketStart();  // Call this after all chunks are written. Returns false if the disk is full.

    // ---- The packets (replay_packets.cpp)

    // An unstamped packet has no time of its own and is played right after the packet before it.
    enum Stamp { kStamped, kUnstamped };
    bool ShouldRecord(int packetId) const;
    bool RecordPacket(std::span<const std::uint8_t> packet, Stamp stamp = kStamped);
    // Records a client event (see replay/client_event.h).
    void Record(std::span<const std::uint8_t> event, bool isStamped) {
        RecordPacket(event, isStamped ? kStamped : kUnstamped);
    }
    void RewindPackets();
    // Copies the next packet that is due into the buffer and returns it. Returns an empty span if no packet
    // is due.
    std::span<const std::uint8_t> ReadPacket(std::span<std::uint8_t> buffer);

    // ---- Jumping forward

    // Jumps to a later time in the recording, also while the playback is paused. A map change is skipped if
    // another one follows before that time.
    void SeekToTime(std::uint32_t milliseconds);
    // Returns whether a jump hasn't reached its end yet.
    bool IsSeeking() const { return IsInPlayback() && GetPlayTime() < m_seekTarget; }
    // Returns whether the player leaves the current map before the end of the jump.
    bool IsSkippingMapChanges() const { return m_packetIndex < m_mapChangesFrom; }
    // Returns how many logic ticks can be left out from now on. The last 16 seconds before the end of a jump
    // are always played completely.
    int GetTicksToSkip() const;

private:
    struct ChunkEntry {
        std::uint16_t type = 0;
        std::uint32_t size = 0;
        std::uint32_t offset = 0;
    };
    struct PacketRecord {
        std::uint32_t time = 0;
        std::span<const std::uint8_t> packet;  // Still scrambled.
        std::size_t end = 0;                   // The position of the next packet in the file.
    };

    void ForgetFile();
    bool ReadIndex(std::span<const std::uint8_t> start, std::size_t fileSize);
    std::vector<std::uint8_t> BuildHeaderChunk() const;
    bool ReadHeaderChunk(std::span<const std::uint8_t> bytes);
    bool WriteHeader();
    bool Append(std::vector<std::uint8_t>& bytes);
    void Scramble(std::span<std::uint8_t> bytes) const;
    bool ReadPacketRecord(std::size_t position, PacketRecord& record) const;
    bool IsSkippedMapChange(int packetId) const;

    ReplayMode m_mode = ReplayMode::kNormal;
    ReplayOptions m_recordOptions = AllOptions();
    ReplayOptions m_fileOptions = AllOptions();
    static constexpr ReplayOptions AllOptions() {
        ReplayOptions options{};
        options.fill(1);
        return options;
    }

    std::uint32_t m_clockOrigin = 0;
    std::uint32_t m_lastTick = 0;
    std::uint32_t m_frame = 0;  // The number of frames since the recording or the playback began.
    double m_playTime = 0;      // In milliseconds, with fractions, because a slow playback needs them.
    double m_pace = 0;  // The speed of the playback since the last frame, or 0 while the playback is stopped.
    float m_speed = 1;
    std::uint32_t m_packetTime = 0;  // The time of the packet that was read last.
    bool m_isInPacket = false;       // Whether that packet is being handled now.
    bool m_isLoading = false;        // Whether a map was loading in the last frame.
    std::uint32_t m_seekTarget = 0;  // The end of the current or the last jump.
    bool m_pausesThere = false;

    static constexpr int kChunkTypes = 24;
    ReplayInfo m_info;
    // `ReplayInfo::recordedAt` as the file stores it. Chunks and packets are scrambled with these values.
    std::uint32_t m_date = 0, m_time = 0;
    std::array<ChunkEntry, kChunkTypes> m_index;
    platform::OutputFile m_output;  // The file that is being recorded.
    bool m_isDiskFull = false;
    std::vector<std::uint8_t> m_bytes;  // The content of the file that is played.
    std::size_t m_position = 0;         // Where the next packet is read or written.
    std::uint32_t m_packetIndex = 0;
    std::uint32_t m_mapChangesFrom = 0;  // Map changes before the packet with this index are skipped.
};

CReplayMgr& GetReplayMgr();
