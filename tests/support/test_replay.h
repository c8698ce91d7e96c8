// Records packets and plays them, in the client folder of the test.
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
    // Ends the recording and opens it for playback, from its beginning. Afterwards, a new recording may
    // begin.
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
    // Returns the last packet of the recording, and starts a new recording.
    std::vector<std::uint8_t> TakeLastEvent() {
        Play();
        GetReplayMgr().SetMode(ReplayMode::kPlaying);
        GetReplayMgr().ResetPlayback();
        platform::AdvanceClock(GetReplayMgr().GetInfo().length);
        GetReplayMgr().UpdateClock();
        // If the recording has a length of 0, `UpdateClock` has stopped the playback. So it is started again
        // here.
        GetReplayMgr().SetMode(ReplayMode::kPlaying);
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
