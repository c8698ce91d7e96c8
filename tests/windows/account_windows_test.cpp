// The first windows of the login, in which the player chooses a server and types the account name and the
// password.
#include <algorithm>

#include "core/res_mgr.h"
#include "platform/window.h"
#include "render/sound_mgr.h"
#include "render/texts/text_ids.h"
#include "shell/login_messages.h"
#include "tests/windows/window_fixture.h"
#include "ui/controls/edit_ctrl.h"
#include "windows/login/ask_to_quit.h"
#include "windows/login/login_wnd.h"
#include "windows/login/select_server_wnd.h"

using namespace platform;

namespace {

class AccountWindows : public LoginWindows {
protected:
    AccountWindows() {
        screen.onRequest = [this](RequestCall& call) {
            call.Answer(kLoginSetPassword, [this](const std::string& text) { password = text; });
            call.Answer(kLoginSetAccountName, [this](const std::string& text) { account = text; });
        };
    }
    UISelectServerWnd* OpenServers(std::initializer_list<const char*> names,
                                   Request<void, int> chosen = kLoginChooseCharServer,
                                   const char* valueName = "NUMSERVER") {
        auto* window = static_cast<UISelectServerWnd*>(g_windowMgr.MakeWindow(kSelectServerWnd));
        window->SetChoiceRequest(chosen, valueName);
        for (const char* name : names) window->AddServer(name, "");
        window->SelectRememberedServer();
        screen.RunFrame();
        return window;
    }

    std::string account, password;
};

}  // namespace

TEST_F(AccountWindows, LogInWithTheKeyboardAlone) {
    g_windowMgr.MakeWindow(kLoginWnd);
    screen.Type("player");
    screen.PressKey(kKeyTab);
    screen.Type("secret");
    screen.SaveScreenshot("login");
    screen.PressKey(kKeyEnter);
    EXPECT_EQ(account, "player");
    EXPECT_EQ(password, "secret");
    EXPECT_TRUE(screen.HasRequested(kLoginConnect));
    EXPECT_EQ(g_windowMgr.GetWindow(kLoginWnd), nullptr);
    // The account name is saved only if the player wants that, and the password never.
    for (const std::string& name : UserSettings().GetNames(g_clientInfo.registryKey)) {
        const std::string text = UserSettings().GetText(g_clientInfo.registryKey, name).value_or("");
        EXPECT_TRUE(text != "player" && text != "secret") << name;
    }
}

TEST_F(AccountWindows, TooShortPasswordIsRefused) {
    g_windowMgr.MakeWindow(kLoginWnd);
    screen.Type("player");
    screen.PressKey(kKeyTab);
    screen.Type("abc");
    screen.PressKey(kKeyEnter);
    EXPECT_EQ(screen.GetMessageBoxTexts(), std::vector<std::string>{MsgStr(kTextLoginTooShort)});
    EXPECT_FALSE(screen.HasRequested(kLoginConnect));
    // After the message box, the player can continue to type where they were interrupted.
    screen.Type("d");
    Click(kLoginWnd, UILoginWnd::kIdConnect);
    EXPECT_EQ(password, "abcd");
}

TEST_F(AccountWindows, AccountNameIsSavedOnRequest) {
    const auto savedName = [] { return UserSettings().GetText(g_clientInfo.registryKey, "ID").value_or(""); };
    const std::string name(50, 'n');
    g_windowMgr.MakeWindow(kLoginWnd);
    screen.Type(name + "too long");
    Click(kLoginWnd, kIdCheckBox);
    EXPECT_EQ(savedName(), name);
    g_windowMgr.DeleteWindow(kLoginWnd);
    screen.RunFrame();

    g_windowMgr.MakeWindow(kLoginWnd);
    screen.Type("secret");  // The account name is already filled in, so the password has the focus.
    screen.PressKey(kKeyEnter);
    EXPECT_EQ(account, name);
    EXPECT_EQ(password, "secret");

    g_windowMgr.MakeWindow(kLoginWnd);
    Click(kLoginWnd, kIdCheckBox);
    EXPECT_EQ(savedName(), "");
}

TEST_F(AccountWindows, LeavingTheLogin) {
    auto* const window = g_windowMgr.MakeWindow<UILoginWnd>(kLoginWnd);
    EXPECT_EQ(FindControl(kLoginWnd, kIdCancel), nullptr);
    screen.answers = {kIdNo};
    Click(kLoginWnd, kIdExit);
    EXPECT_FALSE(screen.HasRequested(kModeQuit));
    EXPECT_EQ(g_windowMgr.GetWindow(kLoginWnd), window);

    // If the player has chosen a server before, the button for cancelling replaces the one for leaving the
    // game.
    window->ShowCancelButton();
    EXPECT_EQ(FindControl(kLoginWnd, kIdExit), nullptr);
    Click(kLoginWnd, kIdCancel);
    EXPECT_TRUE(screen.HasRequested(kLoginContinueToServers));
}

TEST_F(AccountWindows, ButtonForNewAccountDependsOnService) {
    for (const int service : {0, 2, 3, 10, 12, 14}) {
        g_serviceType = service;
        g_windowMgr.MakeWindow(kLoginWnd);
        EXPECT_EQ(FindControl(kLoginWnd, UILoginWnd::kIdRequest) != nullptr, service != 2 && service != 12)
            << service;
        g_windowMgr.DeleteWindow(kLoginWnd);
        screen.RunFrame();
    }
}

TEST_F(AccountWindows, ButtonForIntroNeedsMovieFile) {
    g_windowMgr.MakeWindow(kLoginWnd);
    EXPECT_EQ(FindControl(kLoginWnd, UILoginWnd::kIdIntro), nullptr);
    platform::WriteWholeFile("openning.bik", "damaged");
    for (const int service : {2, 0}) {
        g_serviceType = service;
        g_windowMgr.DeleteWindow(kLoginWnd);
        g_windowMgr.MakeWindow(kLoginWnd);
        EXPECT_EQ(FindControl(kLoginWnd, UILoginWnd::kIdIntro) != nullptr, service == 0);
    }
    testing::internal::CaptureStderr();
    Click(kLoginWnd, UILoginWnd::kIdIntro);
    EXPECT_NE(testing::internal::GetCapturedStderr(), "");
    EXPECT_NE(g_windowMgr.GetWindow(kLoginWnd), nullptr);
}

TEST_F(AccountWindows, AServerIsChosenByKeyboardOrMouseAndRemembered) {
    g_serviceType = kChineseService;
    OpenServers({"Alpha", "Beta", "Gamma", "Delta", "Epsilon"});
    // No choice has been saved yet. In this case, the number of the regional edition (`g_serviceType`)
    // decides which server is selected: here the fourth.
    screen.PressKey(kKeyUp);
    screen.SaveScreenshot("servers");
    screen.PressKey(kKeyEnter);
    EXPECT_EQ(screen.TakeRequests(), DescribeRequest(kLoginChooseCharServer, 2));
    EXPECT_EQ(UserSettings().GetNumber(g_clientInfo.registryKey, "NUMSERVER"), 2u);
    EXPECT_EQ(g_windowMgr.GetWindow(kSelectServerWnd), nullptr);

    // The remembered server is the third one, but this list has only two. So the last one is selected.
    UIWindow* window = OpenServers({"Alpha", "Beta"});
    screen.PressKey(kKeyEnter);
    EXPECT_EQ(screen.TakeRequests(), DescribeRequest(kLoginChooseCharServer, 1));

    window = OpenServers({"Alpha", "Beta"});
    screen.DoubleClick(window, 40, 30);
    EXPECT_EQ(screen.TakeRequests(), DescribeRequest(kLoginChooseCharServer, 0));
}

TEST_F(AccountWindows, EmptyServerListCanOnlyBeClosed) {
    OpenServers({});
    screen.PressKey(kKeyEnter);
    EXPECT_TRUE(screen.requests.empty());
    Click(kSelectServerWnd, kIdCancel);
    EXPECT_TRUE(screen.HasRequested(kLoginGoBack));
    EXPECT_EQ(g_windowMgr.GetWindow(kSelectServerWnd), nullptr);
}

TEST_F(AccountWindows, FirstServerListCanQuitTheGame) {
    OpenServers({"Alpha"}, kLoginChooseAccountServer, "NUMACCOUNT")->ShowExitButton();
    EXPECT_EQ(FindControl(kSelectServerWnd, kIdCancel), nullptr);
    screen.answers = {kIdYes};
    Click(kSelectServerWnd, kIdExit);
    EXPECT_EQ(screen.GetMessageBoxTexts(), std::vector<std::string>{MsgStr(kTextAskQuit)});
    EXPECT_TRUE(screen.HasRequested(kModeQuit));
    EXPECT_EQ(g_windowMgr.GetWindow(kSelectServerWnd), nullptr);
}

TEST_F(AccountWindows, ChoicesPlaySound) {
    // There is no sound file, so each attempt to play the sound causes an error message.
    g_soundMode = kSound2D;
    const auto isHeard = [] {
        GetResMgr()->Clear();  // Otherwise a missing file would be reported only once.
        const auto errors = std::exchange(TempClientFolder::Errors(), {});
        return std::ranges::any_of(errors, [](const auto& e) { return e.ends_with("버튼소리.wav\n"); });
    };
    OpenServers({"Alpha", "Beta"});
    screen.PressKey(kKeyDown);
    EXPECT_FALSE(isHeard());
    screen.PressKey(kKeyEnter);
    EXPECT_TRUE(isHeard());
    g_windowMgr.MakeWindow(kLoginWnd);
    screen.PressKey(kKeyEnter);
    EXPECT_TRUE(isHeard());
    g_soundMode = kSoundOff;
}
