// The windows that record and play: what each button and box leads to.
#include "gamemode/subjects.h"
#include "replay/replay_file_list.h"
#include "replay/replay_mgr.h"
#include "tests/support/game_screen.h"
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
    GameScreen game;
    UIScreen& screen = game.screen;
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

// Recordings come from anybody: a number in them is never taken for a pointer.
TEST(ClientEvents, ShowTheCatchingAndNothingElse) {
    GameScreen game;
    RegisterAllWindows();
    constexpr int kActor = 8, kTaming = 10000, kButton = 900, kAct = 905;
    const auto event = [](int kind, std::initializer_list<int> values) {
        std::vector<std::uint8_t> bytes{0xae, 0x08, static_cast<std::uint8_t>(kind), 3, 0, 0};
        for (const int value : values)
            for (int shift = 0; shift < 32; shift += 8)
                bytes.push_back(static_cast<std::uint8_t>(value >> shift));
        bytes[4] = static_cast<std::uint8_t>(bytes.size());
        return bytes;
    };
    TestReplay replay;
    replay.Record();
    game.Mode().SendMsg(kModeSkillOnActor, kTaming, kActor);
    ASSERT_NE(g_windowMgr.GetWindow(kPetTamingDeceiveWnd), nullptr);
    g_windowMgr.DeleteWindow(kPetTamingDeceiveWnd);
    game.Pass(100);
    replay.Play();
    GetReplayMgr().ResetPlayback();
    GetReplayMgr().SetMode(ReplayMode::kPlaying);
    game.Pass(50);
    EXPECT_NE(g_windowMgr.GetWindow(kPetTamingDeceiveWnd), nullptr);
    g_windowMgr.DeleteWindow(kPetTamingDeceiveWnd);

    g_windowMgr.MakeWindow(kChatRoomWnd);
    DispatchPacket(game.Mode(), event(kButton, {kChatRoomWnd, kIdChatName, 0x1234, 0, 0}));
    DispatchPacket(game.Mode(), event(kAct, {kModeWhisper, 0x1234, 0, 0}));
    EXPECT_EQ(g_windowMgr.GetWindow(kPetTamingDeceiveWnd), nullptr);
}
