// Small windows that ask one question or show that something takes its time.
#include <utility>

#include "platform/files.h"
#include "platform/window.h"
#include "render/texts/text_ids.h"
#include "sample/writers/picture_writer.h"
#include "session/options.h"
#include "session/session.h"
#include "shell/login_messages.h"
#include "shell/packet_words.h"
#include "tests/windows/login_fixture.h"
#include "ui/window_requests.h"
#include "windows/login/notice_confirm_wnd.h"
#include "windows/login/wait_wnd.h"

using namespace platform;

namespace {

// Opens small windows, clicks or types into them as a player would, and compares the requests they
// post with the expected ones. A LoginScreen stands in for the mode that would carry out these
// requests, and it also feeds keys to the modal box and answers its request. The first test runs
// through a table of buttons, in which y is the top of a button inside its window and an empty
// text means that the button closes the window without a request. The later tests cover the Enter
// key, text entry, waiting and the order of the loading pictures.
struct Choice {
    int window, y;
    std::string asked;
};
// clang-format off
const Choice kChoices[] = {
    {kQuitWnd,    30,  Asked(kModeRestart, kRestartAtCharacters)},
    {kQuitWnd,    61,  Asked(kModeLeaveGame)},
    {kQuitWnd,    96,  ""},
    {kRestartWnd, 22,  Asked(kModeRestart, kRestartAtSavePoint)},
    {kRestartWnd, 45,  Asked(kModeRestart, kRestartAtCharacters)},
    {kRestartWnd, 68,  Asked(kModeLeaveGame)},
    {kRestartWnd, 96,  ""},
    {kRebirthWnd, 22,  Asked(kModeRevive)},
    {kRebirthWnd, 45,  Asked(kModeRestart, kRestartAtSavePoint)},
    {kRebirthWnd, 68,  Asked(kModeRestart, kRestartAtCharacters)},
    {kRebirthWnd, 91,  Asked(kModeLeaveGame)},
    {kRebirthWnd, 119, ""},
};
// clang-format on

}  // namespace

// One screen serves all rows, so the posts are taken after each click. A request left over from
// one row would otherwise show up in the next.
TEST(QuitWindows, EachButtonClosesTheWindowAndDoesWhatItSays) {
    LoginScreen screen(CModeMgr::kGame);
    for (const Choice& choice : kChoices) {
        SCOPED_TRACE(testing::Message() << "window " << choice.window << ", y " << choice.y);
        // Clicks 5 pixels below the top of the button, so the row with y 30 is clicked at (40,
        // 35).
        screen.Click(g_windowMgr.MakeWindow(choice.window), 40, choice.y + 5);
        EXPECT_EQ(g_windowMgr.GetWindow(choice.window), nullptr);
        EXPECT_EQ(screen.TakePosts(), choice.asked);
    }
}

// Enter leaves the game only from kQuitWnd. The other two windows lead back to the characters,
// although they have a button for leaving as well.
TEST(QuitWindows, EnterTakesTheUsualWay) {
    LoginScreen screen(CModeMgr::kGame);
    const struct {
        int window;
        std::string asked;
    } kWays[] = {{kQuitWnd, Asked(kModeLeaveGame)},
                 {kRestartWnd, Asked(kModeRestart, kRestartAtCharacters)},
                 {kRebirthWnd, Asked(kModeRestart, kRestartAtCharacters)}};
    for (const auto& way : kWays) {
        g_windowMgr.MakeWindow(way.window);
        screen.Key(kKeyEnter);
        EXPECT_EQ(screen.TakePosts(), way.asked) << way.window;
    }
}

TEST(EntryWindows, TheRoomGetsThePasswordThatWasTyped) {
    LoginScreen screen(CModeMgr::kGame);
    // The 77 given to the window here has to come back in the request below, next to the password.
    Ask(*g_windowMgr.MakeWindow(kPasswordWnd), kEnterPasswordOf, 77);
    // Types nine characters, of which the request carries eight: the final 9 is dropped.
    screen.Type("123456789");
    screen.Save("password");
    screen.Key(kKeyEnter);
    EXPECT_EQ(screen.TakePosts(), Asked(kModeEnterRoom, 77, "12345678"));
    EXPECT_EQ(g_windowMgr.GetWindow(kPasswordWnd), nullptr);
}

TEST(EntryWindows, TheEmailBoxHandsOverTheTextOnlyOnOk) {
    LoginScreen screen;
    std::string text;
    // Stands in for the receiver of the request: when the box posts kLoginDeletionText, the typed
    // text is stored in `text`.
    screen.onPost = [&](RequestCall& call) {
        call.Answer(kLoginDeletionText, [&](const std::string& typed) { text = typed; });
    };
    // Opens the box, types into it, ends it with the given key and returns the result of the box.
    // The typing has to happen in whileModal, because DoModalEmailBox doesn't return before the
    // box is closed.
    const auto answer = [&](int key) {
        bool isTyped = false;
        screen.whileModal = [&screen, &isTyped, key] {
            // The exchange returns the old value, so the first call types and later calls return
            // at once. Otherwise the text could be entered again while the box is still open.
            if (std::exchange(isTyped, true)) return;
            screen.Type("801122");
            screen.Save("email");
            screen.Key(key);
        };
        return g_windowMgr.DoModalEmailBox();
    };
    // Escape comes first, while `text` is still empty. After the run with Enter, it would hold
    // 801122 and couldn't show that cancelling hands over nothing.
    EXPECT_EQ(answer(kKeyEscape), kIdCancel);
    EXPECT_EQ(text, "");
    EXPECT_EQ(answer(kKeyEnter), kIdOk);
    EXPECT_EQ(text, "801122");
}

TEST(NoticeConfirm, AgreesOrQuits) {
    LoginScreen screen;
    ShowNoticeBox(kLoginAccountServers);
    const UIWindow* window = g_windowMgr.GetWindow(kNoticeConfirmWnd);
    screen.Key(kKeyEnter);
    EXPECT_TRUE(screen.Posted(kLoginAccountServers));
    // Checked before the click, so that the quit request found afterwards must come from the
    // button.
    EXPECT_FALSE(screen.Posted(kModeQuit));
    screen.Click(window, 250, 105);
    EXPECT_TRUE(screen.Posted(kModeQuit));
}

TEST(WaitWindow, CanBeGivenUpWhereItsButtonIsShown) {
    LoginScreen screen;
    auto* window = g_windowMgr.MakeWindow<UIWaitWnd>(kWaitWnd);
    // With false, the window offers no way out: neither a click nor Enter nor Escape may post the
    // request to cancel.
    window->Show(MsgStr(kTextConnecting), false);
    screen.Save("wait");
    screen.Click(window, 140, 60);  // the text covers the button
    screen.Key(kKeyEnter);
    screen.Key(kKeyEscape);
    EXPECT_FALSE(screen.Posted(kLoginCancelWaiting));
    // The same window is shown again, now with its button. The frame runs before the click, which
    // goes to y 105 instead of 60.
    window->Show(MsgStr(kTextConnecting), true);
    screen.Frame();
    screen.Save("wait_cancel");
    screen.Click(window, 140, 105);
    EXPECT_TRUE(screen.Posted(kLoginCancelWaiting));
}

TEST(LoadingWindow, PutsThePicturesBehindItInTurn) {
    LoginScreen screen(CModeMgr::kGame);
    g_etcInfo.loadingScreens = 3;
    g_session.m_options.isLoadingRandom = false;
    // Each colour has a single bright channel: red for picture 0, green for 1 and blue for 2. One
    // pixel therefore tells which picture is shown.
    constexpr std::uint32_t kColors[] = {0xff800000, 0xff008000, 0xff000080};
    for (int i = 0; i < 3; ++i) {
        screen.Folder().Write("texture\\유저인터페이스\\loading0" + std::to_string(i) + ".jpg",
                              WriteJpg({64, 48, std::vector(64 * 48, kColors[i])}));
    }
    // Shows the loading window once and returns the number of the picture behind it. The window is
    // deleted afterwards, so that the next call makes a new one and moves on in the round.
    const auto show = [&] {
        Ask(*g_windowMgr.MakeWindow(kLoadingWnd), kShowProgress, 50);
        screen.Frame();
        const std::uint32_t color = screen.Pixel(320, 240);
        screen.Save("loading");
        g_windowMgr.DeleteWindow(kLoadingWnd);
        screen.Frame();
        std::string bright;  // the number of the picture
        // The shift is 16, 8 or 0, which selects red, green or blue. For 0xff008000 only i = 1
        // yields 0x80, so the result is "1". The limit 0x60 leaves room for the small colour
        // errors of JPEG.
        for (int i = 0; i < 3; ++i)
            if ((color >> (16 - 8 * i) & 0xff) > 0x60) bright += std::to_string(i);
        return bright;
    };
    // Four calls are enough, since the round has four steps.
    for (int i = 0; i < 4 && show() != "2"; ++i) {  // the round goes on where the run has come to
    }
    // Picture 0 comes twice in each round: after 2 follow 0, 0, 1 and 2, and then 0 again.
    for (const char* expected : {"0", "0", "1", "2", "0"}) EXPECT_EQ(show(), expected);
    // The settings are global, so the three pictures would otherwise still be expected by later
    // tests.
    g_etcInfo = {};
}
