// Records what happens on the map of a `GameScreen`, and plays the recording. In the client, the login mode
// starts the playback. The tests that use this file have no login, so `Play` does the same steps.
#pragma once

#include <cstdint>
#include <vector>

#include "platform/files.h"
#include "replay/replay_file_list.h"
#include "replay/replay_mgr.h"
#include "replay/session_state.h"
#include "session/options.h"
#include "session/session.h"
#include "shell/connection.h"
#include "tests/support/ui_screen.h"

class MapRecorder {
public:
    MapRecorder() { GetReplayFileList().m_isNamedByUser = false; }
    ~MapRecorder() {
        GetReplayFileList().EndRecording();
        GetReplayMgr().SetMode(ReplayMode::kNormal);
        GetReplayMgr().Close();
        GetConnection()->SetBlocked(false);
    }

    void Start() { Ask(kModeStartRecording); }
    std::vector<std::uint8_t> Stop() {
        Ask(kModeStopRecording);
        return platform::ReadWholeFile(GetReplayFileList().GetFile()).value_or(std::vector<std::uint8_t>());
    }

    // Starts the playback. It needs only these bytes, so another player may have made the recording.
    void Play(const std::vector<std::uint8_t>& recording) {
        platform::WriteWholeFile("Replay\\played.rrf", recording);
        GetReplayFileList().SetFile("Replay\\played.rrf");
        g_modeMgr.Leave();
        ASSERT_TRUE(GetReplayFileList().OpenFile());
        GetConnection()->SetBlocked(true);
        GetReplayMgr().SetMode(ReplayMode::kStopped);
        g_windowMgr.RemoveAllWindows();
        g_session.m_options.sellsWholeStacks = false;
        g_session.ResetForReplay();
        ReadSessionChunk(kCharacterChunk, GetReplayMgr().ReadChunk(kCharacterChunk));
        g_modeMgr.Enter(CModeMgr::kGame, "small.rsw");
        Ask(kModePlayReplay);
    }
    void PlayToEnd(UIScreen& screen) {
        constexpr int kStep = 100, kMostSteps = 1000;
        for (int i = 0; i < kMostSteps && !GetReplayMgr().IsStopped(); ++i) screen.Wait(kStep);
    }
};
