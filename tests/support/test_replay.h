// A recording or a playback, in the client folder that the test has.
#pragma once

#include <array>
#include <cstdint>
#include <vector>

#include "platform/clock.h"
#include "replay/replay_mgr.h"
#include "shell/connection.h"

class TestReplay {
public:
    static constexpr char kFile[] = "test.rrf";

    ~TestReplay() {
        GetReplayMgr().SetMode(ReplayMode::kNormal);
        GetReplayMgr().Close();
        SetOptions(-1);
    }

    void Record() {
        GetReplayMgr().CreateFile(kFile, {});
        GetReplayMgr().MarkPacketStart();
        GetReplayMgr().ResetClock();
        GetReplayMgr().SetMode(ReplayMode::kRecording);
    }
    // What was recorded until now stands ready; a new recording may begin.
    void Play() {
        GetReplayMgr().Close();
        GetReplayMgr().OpenFile(kFile);
        GetReplayMgr().SetMode(ReplayMode::kStopped);
        GetReplayMgr().RewindPackets();
    }
    void PlayWithoutOption(int option) {
        SetOptions(option);
        Record();
        Play();
    }
    // The newest event; recording goes on in a new file.
    std::vector<std::uint8_t> TakeLastEvent() {
        Play();
        GetReplayMgr().SetMode(ReplayMode::kPlaying);
        GetReplayMgr().ResetPlayback();
        platform::AdvanceClock(GetReplayMgr().GetInfo().length);
        GetReplayMgr().UpdateClock();
        GetReplayMgr().SetMode(ReplayMode::kPlaying);  // also where it took no time
        std::vector<std::uint8_t> last;
        std::array<std::uint8_t, CVexConnection::kMaxPacket> buffer;
        for (auto packet = GetReplayMgr().ReadPacket(buffer); !packet.empty();
             packet = GetReplayMgr().ReadPacket(buffer))
            last.assign(packet.begin(), packet.end());
        Record();
        return last;
    }

private:
    static void SetOptions(int missing) {
        ReplayOptions options;
        options.fill(1);
        if (missing >= 0) options[missing] = 0;
        GetReplayMgr().SetRecordOptions(options);
    }
};
