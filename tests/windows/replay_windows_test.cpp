// The windows that record and play: what each button and box leads to.
#include "replay/replay_file_list.h"
#include "replay/replay_mgr.h"
#include "tests/support/test_replay.h"
#include "tests/support/ui_screen.h"
#include "ui/check_box.h"
#include "ui/mode_messages.h"
#include "windows/all_windows.h"

TEST(Recorder, OptionsFollowEachOther) {
    UIScreen screen;
    RegisterAllWindows();
    TestReplay replay;
    g_windowMgr.MakeWindow(kReplayRECControlWnd);
    constexpr int kOpenOptions = 365, kCloseOptions = 366;
    screen.Click(kReplayRECControlWnd, kOpenOptions);
    screen.Save("recorder-options");
    // The boxes as the player sees them: the guild's is out of sight.
    enum { kBasic, kEquip, kItem, kSkill, kParty, kChat, kShortcut, kAll, kNames };
    const auto click = [&](int box) { screen.Click(kReplayRECControlWnd, kIdCheckBox, box); };
    const auto chosen = [] {
        std::string options;
        for (int i = 0; i <= kReplayAll; ++i)
            options +=
                static_cast<char>('0' + GetReplayMgr().GetRecordOptions()[static_cast<std::size_t>(i)]);
        return options;
    };
    click(kItem);
    EXPECT_EQ(chosen(), "110111110");
    click(kBasic);
    EXPECT_EQ(chosen(), "000000000");
    click(kEquip);
    EXPECT_EQ(chosen(), "110000000");
    click(kAll);
    EXPECT_EQ(chosen(), "111111111");
    const bool isNamed = GetReplayFileList().m_isNamedByUser;
    click(kNames);
    EXPECT_EQ(GetReplayFileList().m_isNamedByUser, !isNamed);
    GetReplayFileList().m_isNamedByUser = true;
    screen.Click(kReplayRECControlWnd, kCloseOptions);

    // Without a name, or a file, nothing begins.
    constexpr int kStart = 362, kNameAndStart = 364, kStop = 363;
    screen.Click(kReplayRECControlWnd, kStart);
    screen.Click(kReplayRECControlWnd, kNameAndStart);
    EXPECT_EQ(screen.Boxes().size(), 1u);
    EXPECT_FALSE(screen.Posted(kModeStartRecording));
    screen.Type("evening");
    screen.Click(kReplayRECControlWnd, kNameAndStart);
    EXPECT_TRUE(screen.Posted(kModeStartRecording));
    EXPECT_EQ(UIScreen::Control(kReplayRECControlWnd, kStop), nullptr) << "no file was made";
}

TEST(ReplayControl, SeeksForwardInLongRecordings) {
    UIScreen screen;
    RegisterAllWindows();
    TestReplay replay;
    constexpr std::uint32_t kLength = 600000;
    replay.Record();
    screen.Wait(kLength - 16);
    replay.Play();
    GetReplayMgr().ResetPlayback();
    ASSERT_EQ(GetReplayMgr().GetInfo().length, kLength);
    UIWindow* window = g_windowMgr.MakeWindow(kReplayControlWnd);
    screen.Frame();
    screen.Click(window, 5 + 93, 77);
    EXPECT_NEAR(GetReplayMgr().GetPlayTime(), kLength / 2, 3000);
    screen.Click(window, 5 + 20, 77);
    EXPECT_NEAR(GetReplayMgr().GetPlayTime(), kLength / 2, 3000);
    screen.Click(window, 5 + 187, 77);
    EXPECT_EQ(GetReplayMgr().GetPlayTime(), kLength / 100 * 99);
}
