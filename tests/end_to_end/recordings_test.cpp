// Plays recordings of long games, and compares the state of the game at their end with an expected one. This
// shows whether a change has affected packets, handlers, the world or the windows.
// Beside each recording in recordings/ is a text file with the expected state, one line for each field. If
// you have changed the state on purpose, delete the text file. The test then writes a new one, so that you
// can check the differences.
// The other end-to-end tests make new recordings:
//
//     RECORDINGS=tests/end_to_end/recordings build/.../end_to_end_tests --gtest_filter=Deals*
#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>
#include <sstream>

#include "client/client.h"
#include "core/tagged_record.h"
#include "gamemode/game_mode.h"
#include "gamemode/replay/replay.h"
#include "replay/replay_mgr.h"
#include "replay/session_state.h"
#include "shell/login_messages.h"
#include "shell/mode_mgr.h"
#include "shell/tips.h"
#include "tests/support/sample_folder.h"
#include "tests/support/temp_folder.h"
#include "tests/support/test_clock.h"
#include "ui/mode_messages.h"
#include "ui/recorded_windows.h"
#include "ui/window_mgr.h"

namespace {

void Describe(std::ostream& out, int chunk, const std::vector<std::uint8_t>& bytes) {
    ByteReader in(bytes);
    while (const auto record = ReadTaggedRecord(in)) {
        if (record->payload.empty()) continue;
        out << chunk << "." << record->tag << ": ";
        for (const std::uint8_t byte : record->payload) {
            constexpr char kDigits[] = "0123456789abcdef";
            out << kDigits[byte >> 4] << kDigits[byte & 15];
        }
        out << "\n";
    }
}

std::string DescribeGame() {
    std::ostringstream out;
    Describe(out, kCharacterChunk, WriteSessionChunk(kCharacterChunk));
    for (const int chunk : kSessionChunks) Describe(out, chunk, WriteSessionChunk(chunk));
    for (const int chunk : kWorldChunks) Describe(out, chunk, WriteWorldChunk(*GetGameMode(), chunk));
    Describe(out, 18, GetReplayWindowChunks());
    return out.str();
}

MessagePump g_clientPump = nullptr;
bool g_isStarted = false, g_jumps = false;
std::string g_endState;

// Each frame takes 16 ms of the game's clock, so that every run has the same frames.
void OnFrame() {
    TestClock::now += 16;
    g_clientPump();
    g_isWindowVisible = false;  // Nothing is drawn, because that would take most of the time.
    // Outside a playback, a box tells that the recording can't be opened.
    if (g_windowMgr.IsModalOpen() && !GetReplayMgr().IsInPlayback()) g_quitRequested = true;
    if (g_quitRequested) return;
    if (g_windowMgr.GetWindow(kNoticeConfirmWnd) != nullptr) Ask(kLoginPlayCommandLineReplay);
    const CGameMode* mode = GetGameMode();
    if (mode == nullptr || !mode->IsOnMap() || !GetReplayMgr().IsStopped()) return;
    if (g_windowMgr.GetWindow(kReplayControlWnd) == nullptr) return;
    if (g_isStarted) {
        g_endState = DescribeGame();
        g_quitRequested = true;
    }
    g_isStarted = true;
    Ask(kModePlayReplay);
    if (g_jumps) GetReplayMgr().SeekToTime(GetReplayMgr().GetInfo().length / 5 * 4);
}

std::string PlayRecording(const std::filesystem::path& recording, bool jumps) {
    TempFolder folder;
    setenv("XDG_CONFIG_HOME", folder.Path().c_str(), 1);
    CopySampleGame(folder.Path());
    std::filesystem::create_directories(folder.Path() + "/Replay");
    std::filesystem::copy_file(recording, folder.Path() + "/Replay/a.rrf");
    TestClock clock(100000);
    CClient client;
    // The command line may also contain the absolute path.
    EXPECT_TRUE(client.Start({"Replay", jumps ? folder.Path() + "/Replay/a.rrf" : "Replay\\a.rrf"}));
    SetTipsShown(false);
    g_isStarted = g_quitRequested = false;
    g_jumps = jumps;
    g_endState.clear();
    g_clientPump = SetMessagePump(OnFrame);
    client.Run();
    client.Shutdown();
    g_isWindowVisible = true;
    return g_endState;
}

}  // namespace

TEST(Recordings, EndInTheRecordedState) {
    for (const auto& entry : std::filesystem::directory_iterator(RECORDINGS)) {
        if (entry.path().extension() != ".rrf") continue;
        for (const bool jumps : {false, true}) {
            const std::string end = PlayRecording(entry.path(), jumps);
            ASSERT_FALSE(end.empty()) << entry.path();
            auto text = entry.path();
            text.replace_extension(".txt");
            if (!std::filesystem::exists(text)) std::ofstream(text) << end;
            std::ifstream expected(text);
            std::istringstream now(end);
            for (std::string before, line; std::getline(expected, before);) {
                std::getline(now, line);
                EXPECT_EQ(line, before) << entry.path().filename() << (jumps ? ", jumped" : "");
            }
        }
    }
}
