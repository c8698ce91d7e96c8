// Small windows that ask one question or show that something takes its time.
#include <utility>

#include "platform/files.h"
#include "platform/window.h"
#include "sample/writers/picture_writer.h"
#include "session/session.h"
#include "shell/login_messages.h"
#include "tests/windows/login_fixture.h"
#include "ui/mode_messages.h"
#include "windows/login/wait_wnd.h"

using namespace platform;

namespace {

struct Choice {
    int window, y;
    int message;  // 0: none
    int argument;
};
// clang-format off
constexpr Choice kChoices[] = {
    {kQuitWnd,    30,  kModeRestart,   1},
    {kQuitWnd,    61,  kModeLeaveGame, 0},
    {kQuitWnd,    96,  0,              0},
    {kRestartWnd, 22,  kModeRestart,   0},
    {kRestartWnd, 45,  kModeRestart,   1},
    {kRestartWnd, 68,  kModeLeaveGame, 0},
    {kRestartWnd, 96,  0,              0},
    {kRebirthWnd, 22,  kModeRevive,    0},
    {kRebirthWnd, 45,  kModeRestart,   0},
    {kRebirthWnd, 68,  kModeRestart,   1},
    {kRebirthWnd, 91,  kModeLeaveGame, 0},
    {kRebirthWnd, 119, 0,              0},
};
// clang-format on

}  // namespace

TEST(QuitWindows, EachButtonClosesTheWindowAndDoesWhatItSays) {
    LoginScreen screen(CModeMgr::kGame);
    for (const Choice& choice : kChoices) {
        SCOPED_TRACE(testing::Message() << "window " << choice.window << ", y " << choice.y);
        screen.posts.clear();
        screen.Click(g_windowMgr.MakeWindow(choice.window), 40, choice.y + 5);
        EXPECT_EQ(g_windowMgr.GetWindow(choice.window), nullptr);
        ASSERT_EQ(screen.posts.size(), choice.message == 0 ? 0u : 1u);
        if (choice.message == 0) continue;
        EXPECT_EQ(screen.posts[0].number, choice.message);
        EXPECT_EQ(screen.posts[0].p1, choice.argument);
    }
}

TEST(QuitWindows, EnterTakesTheUsualWay) {
    LoginScreen screen(CModeMgr::kGame);
    constexpr struct {
        int window, message, argument;
    } kWays[] = {
        {kQuitWnd, kModeLeaveGame, 0}, {kRestartWnd, kModeRestart, 1}, {kRebirthWnd, kModeRestart, 1}};
    for (const auto& way : kWays) {
        g_windowMgr.MakeWindow(way.window);
        screen.Key(kKeyEnter);
        ASSERT_FALSE(screen.posts.empty()) << way.window;
        EXPECT_EQ(screen.posts.back().number, way.message) << way.window;
        EXPECT_EQ(screen.posts.back().p1, way.argument) << way.window;
    }
}

TEST(EntryWindows, TheRoomGetsThePasswordThatWasTyped) {
    LoginScreen screen(CModeMgr::kGame);
    std::string password;
    screen.onPost = [&](const UIScreen::Message& message) {
        if (message.number == kModeEnterRoom) password = ArgPtr(message.p2);
        return 0;
    };
    g_windowMgr.MakeWindow(kPasswordWnd)->SendMsg(nullptr, kUISetRoomId, 77);
    screen.Type("123456789");
    screen.Save("password");
    screen.Key(kKeyEnter);
    EXPECT_EQ(password, "12345678");
    ASSERT_TRUE(screen.Posted(kModeEnterRoom));
    EXPECT_EQ(screen.posts.back().p1, 77);
    EXPECT_EQ(g_windowMgr.GetWindow(kPasswordWnd), nullptr);
}

TEST(EntryWindows, TheEmailBoxHandsOverTheTextOnlyOnOk) {
    LoginScreen screen;
    std::string text;
    screen.onPost = [&](const UIScreen::Message& message) {
        if (message.number == kLoginDeletionText) text = ArgPtr(message.p1);
        return 0;
    };
    const auto answer = [&](int key) {
        bool isTyped = false;
        screen.whileModal = [&screen, &isTyped, key] {
            if (std::exchange(isTyped, true)) return;
            screen.Type("801122");
            screen.Save("email");
            screen.Key(key);
        };
        return g_windowMgr.DoModalEmailBox();
    };
    EXPECT_EQ(answer(kKeyEscape), kIdCancel);
    EXPECT_EQ(text, "");
    EXPECT_EQ(answer(kKeyEnter), kIdOk);
    EXPECT_EQ(text, "801122");
}

TEST(NoticeConfirm, AgreesOrQuits) {
    LoginScreen screen;
    UIWindow* window = g_windowMgr.MakeWindow(kNoticeConfirmWnd);
    window->SendMsg(nullptr, kUISetAnswer, kLoginAccountServers);
    screen.Key(kKeyEnter);
    EXPECT_TRUE(screen.Posted(kLoginAccountServers));
    EXPECT_FALSE(screen.Posted(kModeQuit));
    screen.Click(window, 250, 105);
    EXPECT_TRUE(screen.Posted(kModeQuit));
}

TEST(WaitWindow, CanBeGivenUpWhereItsButtonIsShown) {
    LoginScreen screen;
    auto* window = static_cast<UIWaitWnd*>(g_windowMgr.MakeWindow(kWaitWnd));
    window->SetMessage(MsgStr(122));
    screen.Save("wait");
    screen.Click(window, 140, 60);  // the text covers the button
    screen.Key(kKeyEnter);
    screen.Key(kKeyEscape);
    EXPECT_FALSE(screen.Posted(kLoginCancelWaiting));
    window->SendMsg(nullptr, kUIShowCancel);
    screen.Frame();
    screen.Save("wait_cancel");
    screen.Click(window, 140, 105);
    EXPECT_TRUE(screen.Posted(kLoginCancelWaiting));
}

TEST(LoadingWindow, PutsThePicturesBehindItInTurn) {
    LoginScreen screen(CModeMgr::kGame);
    g_etcInfo.loadingScreens = 3;
    g_session.m_isRandomLoading = false;
    constexpr std::uint32_t kColors[] = {0xff800000, 0xff008000, 0xff000080};
    for (int i = 0; i < 3; ++i) {
        screen.Folder().Write("texture\\유저인터페이스\\loading0" + std::to_string(i) + ".jpg",
                              WriteJpg({64, 48, std::vector(64 * 48, kColors[i])}));
    }
    for (const int expected : {0, 1, 2, 0, 0}) {
        UIWindow* window = g_windowMgr.MakeWindow(kLoadingWnd);
        window->SendMsg(nullptr, kUISetPercent, 50);
        screen.Frame();
        const std::uint32_t color = screen.Pixel(320, 240);
        for (int i = 0; i < 3; ++i) {
            EXPECT_EQ((color >> (16 - 8 * i) & 0xff) > 0x60, i == expected) << std::hex << color;
        }
        screen.Save("loading");
        g_windowMgr.DeleteWindow(kLoadingWnd);
        screen.Frame();
    }
    g_etcInfo = {};
}
