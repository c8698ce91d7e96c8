// Small windows that ask one question or show that the game is busy.
#include <utility>

#include "platform/files.h"
#include "platform/window.h"
#include "render/texts/text_ids.h"
#include "sample/writers/picture_writer.h"
#include "session/options.h"
#include "session/session.h"
#include "shell/login_messages.h"
#include "shell/packet_values.h"
#include "tests/windows/window_fixture.h"
#include "ui/window_requests.h"
#include "windows/login/notice_confirm_wnd.h"
#include "windows/login/wait_wnd.h"

using namespace platform;

namespace {

// Presses keys and buttons in small windows and compares the requests they send to the current
// mode with expected descriptions. kChoices lists the buttons of the windows for quitting,
// restarting and reviving by their height in the window. Further tests cover boxes for a password
// and an email address, a notice, the waiting window and the loading screen. Questions that block
// are answered through callbacks, which the screen runs while the box is open.
struct Choice {
    int window, y;
    // An empty text means that the button closes the window without any request.
    std::string asked;
};
// clang-format off
const Choice kChoices[] = {
    {kQuitWnd,    30,  DescribeRequest(kModeRestart, kRestartAtCharacters)},
    {kQuitWnd,    61,  DescribeRequest(kModeLeaveGame)},
    {kQuitWnd,    96,  ""},
    {kRestartWnd, 22,  DescribeRequest(kModeRestart, kRestartAtSavePoint)},
    {kRestartWnd, 45,  DescribeRequest(kModeRestart, kRestartAtCharacters)},
    {kRestartWnd, 68,  DescribeRequest(kModeLeaveGame)},
    {kRestartWnd, 96,  ""},
    {kRebirthWnd, 22,  DescribeRequest(kModeRevive)},
    {kRebirthWnd, 45,  DescribeRequest(kModeRestart, kRestartAtSavePoint)},
    {kRebirthWnd, 68,  DescribeRequest(kModeRestart, kRestartAtCharacters)},
    {kRebirthWnd, 91,  DescribeRequest(kModeLeaveGame)},
    {kRebirthWnd, 119, ""},
};
// clang-format on

}  // namespace

TEST(QuitWindows, EachButtonClosesTheWindowAndDoesWhatItSays) {
    WindowScreen screen(CModeMgr::kGame);
    for (const Choice& choice : kChoices) {
        SCOPED_TRACE(testing::Message() << "window " << choice.window << ", y " << choice.y);
        screen.Click(g_windowMgr.MakeWindow(choice.window), 40, choice.y + 5);
        EXPECT_EQ(g_windowMgr.GetWindow(choice.window), nullptr);
        // TakeRequests also empties the record, so a request can't count for the next button.
        EXPECT_EQ(screen.TakeRequests(), choice.asked);
    }
}

TEST(QuitWindows, EnterPressesDefaultButton) {
    WindowScreen screen(CModeMgr::kGame);
    const struct {
        int window;
        std::string asked;
    } kWays[] = {{kQuitWnd, DescribeRequest(kModeLeaveGame)},
                 {kRestartWnd, DescribeRequest(kModeRestart, kRestartAtCharacters)},
                 {kRebirthWnd, DescribeRequest(kModeRestart, kRestartAtCharacters)}};
    // The default isn't the same button everywhere: Enter leaves the game in the first window but
    // goes back to the characters in the other two.
    for (const auto& way : kWays) {
        g_windowMgr.MakeWindow(way.window);
        screen.PressKey(kKeyEnter);
        EXPECT_EQ(screen.TakeRequests(), way.asked) << way.window;
    }
}

TEST(TextBoxWindows, RoomPasswordIsSent) {
    WindowScreen screen(CModeMgr::kGame);
    Ask(*g_windowMgr.MakeWindow(kPasswordWnd), kEnterRoomPassword, 77);
    // The box takes 8 characters, so the ninth digit is dropped and 12345678 is sent.
    screen.Type("123456789");
    screen.SaveScreenshot("password");
    screen.PressKey(kKeyEnter);
    EXPECT_EQ(screen.TakeRequests(), DescribeRequest(kModeEnterRoom, 77, "12345678"));
    EXPECT_EQ(g_windowMgr.GetWindow(kPasswordWnd), nullptr);
}

TEST(TextBoxWindows, EmailAddressIsSentOnlyOnOk) {
    WindowScreen screen;
    std::string text;
    screen.onRequest = [&](RequestCall& call) {
        call.Answer(kLoginSetDeletionText, [&](const std::string& typed) { text = typed; });
    };
    const auto answer = [&](int key) {
        bool isTyped = false;
        // The callback can run more than once while the box is open. std::exchange returns the old
        // value, so the text is typed and the key pressed in the first run only.
        screen.whileModal = [&screen, &isTyped, key] {
            if (std::exchange(isTyped, true)) return;
            screen.Type("801122");
            screen.SaveScreenshot("email");
            screen.PressKey(key);
        };
        return g_windowMgr.DoModalEmailBox();
    };
    // Escape is tried first, while text is still empty, so a text sent by mistake would show.
    EXPECT_EQ(answer(kKeyEscape), kIdCancel);
    EXPECT_EQ(text, "");
    EXPECT_EQ(answer(kKeyEnter), kIdOk);
    EXPECT_EQ(text, "801122");
}

TEST(NoticeConfirm, AgreesOrQuits) {
    WindowScreen screen;
    ShowNoticeBox(kLoginContinueToServers);
    const UIWindow* window = g_windowMgr.GetWindow(kNoticeConfirmWnd);
    screen.PressKey(kKeyEnter);
    EXPECT_TRUE(screen.HasRequested(kLoginContinueToServers));
    EXPECT_FALSE(screen.HasRequested(kModeQuit));
    // The window is still open after Enter, so the same test can click its other button.
    screen.Click(window, 250, 105);
    EXPECT_TRUE(screen.HasRequested(kModeQuit));
}

TEST(WaitWindow, CanBeCancelledOnlyWithButton) {
    WindowScreen screen(CModeMgr::kGame);
    // This dialogue lies below the waiting window and would react to Enter or Escape if the keys
    // got through.
    Ask(*g_windowMgr.MakeWindow(kSayDialogWnd), kNpcOffersToClose, 7);
    auto* window = g_windowMgr.MakeWindow<UIWaitWnd>(kWaitWnd);
    window->Show(MsgStr(kTextConnecting), false);
    screen.SaveScreenshot("wait");
    // There is no button, so the click hits the text.
    screen.Click(window, 140, 60);
    EXPECT_FALSE(screen.HasRequested(kLoginCancelWaiting));
    window->Show(MsgStr(kTextConnecting), true);
    screen.RunFrame();
    screen.SaveScreenshot("wait_cancel");
    screen.PressKey(kKeyEnter);
    screen.PressKey(kKeyEscape);
    EXPECT_EQ(screen.TakeRequests(), "") << "the dialogue below doesn't get the keys, either";
    screen.Click(window, 140, 105);
    EXPECT_TRUE(screen.HasRequested(kLoginCancelWaiting));
}

TEST(LoadingWindow, ShowsItsBackgroundsInTurn) {
    WindowScreen screen(CModeMgr::kGame);
    g_etcInfo.loadingScreens = 3;
    g_session.m_options.isLoadingRandom = false;
    // Each picture has one bright channel, in the order red, green, blue, so the channel tells the
    // number of the picture.
    constexpr std::uint32_t kColors[] = {0xff800000, 0xff008000, 0xff000080};
    for (int i = 0; i < 3; ++i) {
        screen.Folder().Write("texture\\유저인터페이스\\loading0" + std::to_string(i) + ".jpg",
                              WriteJpg({64, 48, std::vector(64 * 48, kColors[i])}));
    }
    const auto show = [&] {
        Ask(*g_windowMgr.MakeWindow(kLoadingWnd), kShowProgress, 50);
        screen.RunFrame();
        // The colour is read while the window exists. It is deleted afterwards, so that the next
        // call makes a new one, which moves on to the next picture.
        const std::uint32_t color = screen.Pixel(320, 240);
        screen.SaveScreenshot("loading");
        g_windowMgr.DeleteWindow(kLoadingWnd);
        screen.RunFrame();
        // The number of the image that is shown, from 0 to 2.
        std::string bright;
        // The shift is 16 for red, 8 for green and 0 for blue, so 0xff008000 gives "1". JPEG
        // changes colours slightly, so a channel counts from above 0x60 and needn't be exactly
        // 0x80.
        for (int i = 0; i < 3; ++i)
            if ((color >> (16 - 8 * i) & 0xff) > 0x60) bright += std::to_string(i);
        return bright;
    };
    // Earlier tests may have shown some of the images. This loop runs until the last image is shown, so that
    // the first one comes next.
    for (int i = 0; i < 4 && show() != "2"; ++i) {
    }
    // After the last picture, the first one is shown twice, so a full turn has four steps. That is
    // why four tries are enough for the loop above.
    for (const char* expected : {"0", "0", "1", "2", "0"}) EXPECT_EQ(show(), expected);
    g_etcInfo = {};
}
