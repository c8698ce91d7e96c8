// The first windows of the login, used as a player does: the choice of a server, account name and password.
#include <algorithm>

#include "core/res_mgr.h"
#include "platform/window.h"
#include "render/sound_mgr.h"
#include "render/texts/text_ids.h"
#include "shell/login_messages.h"
#include "tests/windows/login_fixture.h"
#include "ui/controls/edit_ctrl.h"
#include "windows/login/ask_to_quit.h"
#include "windows/login/login_wnd.h"
#include "windows/login/select_server_wnd.h"

using namespace platform;

namespace {

class AccountWindows : public LoginWindows {
protected:
    AccountWindows() {
        screen.onPost = [this](RequestCall& call) {
            call.Answer(kLoginPassword, [this](const std::string& text) { password = text; });
            call.Answer(kLoginAccountName, [this](const std::string& text) { account = text; });
        };
    }
    UISelectServerWnd* OpenServers(std::initializer_list<const char*> names,
                                   Request<void, int> chosen = kLoginCharServer,
                                   const char* valueName = "NUMSERVER") {
        auto* window = static_cast<UISelectServerWnd*>(g_windowMgr.MakeWindow(kSelectServerWnd));
        window->SetAnswer(chosen, valueName);
        for (const char* name : names) window->AddServer(name, "");
        window->ChooseLast();
        screen.Frame();
        return window;
    }

    std::string account, password;
};

}  // namespace

TEST_F(AccountWindows, LogInWithTheKeyboardAlone) {
    g_windowMgr.MakeWindow(kLoginWnd);
    screen.Type("player");
    screen.Key(kKeyTab);
    screen.Type("secret");
    screen.Save("login");
    screen.Key(kKeyEnter);
    EXPECT_EQ(account, "player");
    EXPECT_EQ(password, "secret");
    EXPECT_TRUE(screen.Posted(kLoginConnect));
    EXPECT_EQ(g_windowMgr.GetWindow(kLoginWnd), nullptr);
    // Nothing is remembered unasked, and the password never.
    for (const std::string& name : UserSettings().Names(g_clientInfo.registryKey)) {
        const std::string text = UserSettings().Text(g_clientInfo.registryKey, name).value_or("");
        EXPECT_TRUE(text != "player" && text != "secret") << name;
    }
}

TEST_F(AccountWindows, TooShortAnEntryIsToldAndSendsNothing) {
    g_windowMgr.MakeWindow(kLoginWnd);
    screen.Type("player");
    screen.Key(kKeyTab);
    screen.Type("abc");
    screen.Key(kKeyEnter);
    EXPECT_EQ(screen.Boxes(), std::vector<std::string>{MsgStr(kTextLoginTooShort)});
    EXPECT_FALSE(screen.Posted(kLoginConnect));
    // The player types on where the box interrupted.
    screen.Type("d");
    Click(kLoginWnd, UILoginWnd::kIdConnect);
    EXPECT_EQ(password, "abcd");
}

TEST_F(AccountWindows, TheAccountNameIsRememberedWhileThePlayerWantsIt) {
    const auto savedName = [] { return UserSettings().Text(g_clientInfo.registryKey, "ID").value_or(""); };
    const std::string name(50, 'n');
    g_windowMgr.MakeWindow(kLoginWnd);
    screen.Type(name + "too long");
    Click(kLoginWnd, kIdCheckBox);
    EXPECT_EQ(savedName(), name);
    g_windowMgr.DeleteWindow(kLoginWnd);
    screen.Frame();

    g_windowMgr.MakeWindow(kLoginWnd);
    screen.Type("secret");  // the name is there: the focus is on the password
    screen.Key(kKeyEnter);
    EXPECT_EQ(account, name);
    EXPECT_EQ(password, "secret");

    g_windowMgr.MakeWindow(kLoginWnd);
    Click(kLoginWnd, kIdCheckBox);
    EXPECT_EQ(savedName(), "");
}

TEST_F(AccountWindows, LeavingTheLogin) {
    auto* const window = g_windowMgr.MakeWindow<UILoginWnd>(kLoginWnd);
    EXPECT_EQ(Control(kLoginWnd, kIdCancel), nullptr);
    screen.answers = {kIdNo};
    Click(kLoginWnd, kIdExit);
    EXPECT_FALSE(screen.Posted(kModeQuit));
    EXPECT_EQ(g_windowMgr.GetWindow(kLoginWnd), window);

    // Where there is a choice of servers before it, cancel takes the place of the exit.
    window->OfferCancel();
    EXPECT_EQ(Control(kLoginWnd, kIdExit), nullptr);
    Click(kLoginWnd, kIdCancel);
    EXPECT_TRUE(screen.Posted(kLoginAccountServers));
}

TEST_F(AccountWindows, AccountsAreAskedForWhereTheServiceGivesThem) {
    for (const int service : {0, 2, 3, 10, 12, 14}) {
        g_serviceType = service;
        g_windowMgr.MakeWindow(kLoginWnd);
        EXPECT_EQ(Control(kLoginWnd, UILoginWnd::kIdRequest) != nullptr, service != 2 && service != 12)
            << service;
        g_windowMgr.DeleteWindow(kLoginWnd);
        screen.Frame();
    }
}

TEST_F(AccountWindows, TheOpeningMovieIsOfferedWhereItLies) {
    g_windowMgr.MakeWindow(kLoginWnd);
    EXPECT_EQ(Control(kLoginWnd, UILoginWnd::kIdIntro), nullptr);
    platform::WriteWholeFile("openning.bik", "damaged");
    for (const int service : {2, 0}) {
        g_serviceType = service;
        g_windowMgr.DeleteWindow(kLoginWnd);
        g_windowMgr.MakeWindow(kLoginWnd);
        EXPECT_EQ(Control(kLoginWnd, UILoginWnd::kIdIntro) != nullptr, service == 0);
    }
    testing::internal::CaptureStderr();
    Click(kLoginWnd, UILoginWnd::kIdIntro);
    EXPECT_NE(testing::internal::GetCapturedStderr(), "");
    EXPECT_NE(g_windowMgr.GetWindow(kLoginWnd), nullptr);
}

TEST_F(AccountWindows, AServerIsChosenByKeyboardOrMouseAndRemembered) {
    g_serviceType = kChineseService;
    OpenServers({"Alpha", "Beta", "Gamma", "Delta", "Epsilon"});
    screen.Key(kKeyUp);  // from the fourth, which belongs to the service
    screen.Save("servers");
    screen.Key(kKeyEnter);
    EXPECT_EQ(screen.TakePosts(), Asked(kLoginCharServer, 2));
    EXPECT_EQ(UserSettings().Number(g_clientInfo.registryKey, "NUMSERVER"), 2u);
    EXPECT_EQ(g_windowMgr.GetWindow(kSelectServerWnd), nullptr);

    // A shorter list has no third server any more: its last one is chosen.
    UIWindow* window = OpenServers({"Alpha", "Beta"});
    screen.Key(kKeyEnter);
    EXPECT_EQ(screen.TakePosts(), Asked(kLoginCharServer, 1));

    window = OpenServers({"Alpha", "Beta"});
    screen.DoubleClick(window, 40, 30);
    EXPECT_EQ(screen.TakePosts(), Asked(kLoginCharServer, 0));
}

TEST_F(AccountWindows, AnEmptyListOfServersCanOnlyBeLeft) {
    OpenServers({});
    screen.Key(kKeyEnter);
    EXPECT_TRUE(screen.posts.empty());
    Click(kSelectServerWnd, kIdCancel);
    EXPECT_TRUE(screen.Posted(kLoginBack));
    EXPECT_EQ(g_windowMgr.GetWindow(kSelectServerWnd), nullptr);
}

TEST_F(AccountWindows, TheFirstChoiceLeadsOutOfTheProgram) {
    OpenServers({"Alpha"}, kLoginAccountServer, "NUMACCOUNT")->OfferExit();
    EXPECT_EQ(Control(kSelectServerWnd, kIdCancel), nullptr);
    screen.answers = {kIdYes};
    Click(kSelectServerWnd, kIdExit);
    EXPECT_EQ(screen.Boxes(), std::vector<std::string>{MsgStr(kTextAskQuit)});
    EXPECT_TRUE(screen.Posted(kModeQuit));
    EXPECT_EQ(g_windowMgr.GetWindow(kSelectServerWnd), nullptr);
}

TEST_F(AccountWindows, ChoicesAreHeard) {
    g_soundMode = kSound2D;  // without a sound file: asking for it leaves a line in the errors
    const auto isHeard = [] {
        GetResMgr()->Clear();  // it tells of each missing file once
        const auto errors = std::exchange(ClientFolder::Errors(), {});
        return std::ranges::any_of(errors, [](const auto& e) { return e.ends_with("버튼소리.wav\n"); });
    };
    OpenServers({"Alpha", "Beta"});
    screen.Key(kKeyDown);
    EXPECT_FALSE(isHeard());
    screen.Key(kKeyEnter);
    EXPECT_TRUE(isHeard());
    g_windowMgr.MakeWindow(kLoginWnd);
    screen.Key(kKeyEnter);
    EXPECT_TRUE(isHeard());
    g_soundMode = kSoundOff;
}
