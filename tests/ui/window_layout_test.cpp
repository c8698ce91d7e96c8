// What the settings store about the windows: their positions, the shortcut bars, and the levels of skills.
#include <gtest/gtest.h>

#include "platform/settings.h"
#include "session/skills/saved_shortcuts.h"
#include "session/skills/skill_book.h"
#include "tests/support/ui_screen.h"
#include "tests/ui/test_windows.h"
#include "ui/layouts.h"
#include "ui/shortcut_settings.h"
#include "ui/snap.h"

namespace {

// Tests refer to the first row by its index and to all of them by name. Its one entry in extras is
// what extra[0] holds in the tests below.
constexpr WndInfoRow kLayouts[] = {
    {.name = "TESTWNDINFO", .x = Centred(200), .y = Scaled(100), .w = 280, .h = 120, .extras = {".TAB"}},
    {.name = "EXACTWNDINFO", .x = {}, .y = {}, .w = 100, .h = 100, .sizeRule = WndInfoRow::kExactly},
    {.name = "PASSINGWNDINFO", .x = {}, .y = {}, .w = 50, .h = 50, .isSaved = false},
};

constexpr int kKeptWnd = 401, kRefusedWnd = 402, kLuaWnd = 403;
// The functions in kRows are stored in a constexpr table, so they can't capture anything and
// report through these globals instead. The values outlive a test: clear them before counting, and
// set g_mayOpen back to false.
bool g_mayOpen = false;
int g_closed = 0;
std::vector<bool> g_opened;
// The rows differ in where the place comes from: a stored layout, fixed rules in the row itself,
// or the Lua function GetWindowInfo.
constexpr UIWindowRow kRows[] = {
    {.id = kKeptWnd,
     .make = MakeUI<UIFrameWnd>,
     .layout = &kLayouts[0],
     .opened = [](UIWindow&, bool isNew) { g_opened.push_back(isNew); },
     .closed = [] { ++g_closed; }},
    {.id = kRefusedWnd,
     .make = MakeUI<UIFrameWnd>,
     .width = 10,
     .height = 10,
     .x = FromEnd(20),
     .y = Scaled(240),
     .mayOpen = [] { return g_mayOpen; }},
    {.id = kLuaWnd,
     .make = MakeUI<UIFrameWnd>,
     .width = 10,
     .height = 10,
     .x = {},
     .y = {},
     .isLuaPlaced = true},
};

void Register() {
    for (const WndInfoRow& row : kLayouts) g_windowMgr.Layouts().Register(row);
    g_windowMgr.RegisterWindows(kRows);
}

UIWindowRect GetRect(const UIWindow* window) {
    return {window->X(), window->Y(), window->Width(), window->Height()};
}
bool IsAt(const UIWindow* window, int x, int y, int width, int height) {
    const auto rect = GetRect(window);
    return rect.x == x && rect.y == y && rect.width == width && rect.height == height;
}

// A settings file that can be saved and loaded again, as if the program were restarted.
class SettingsFile {
public:
    explicit SettingsFile(const std::string& path) : m_path(path) { platform::UserSettings().Open(path); }
    // Opening another path lets go of the test's file, so that later tests don't read or write it.
    ~SettingsFile() { platform::UserSettings().Open(m_path + ".none"); }
    // Only the file is saved and read again. What the program holds in memory stays as it is, so
    // the caller must also reset the layouts or the session, or the test would prove nothing.
    void Restart() {
        EXPECT_TRUE(platform::UserSettings().Save());
        platform::UserSettings().Open(m_path);
    }

private:
    std::string m_path;
};

}  // namespace

TEST(WindowRows, MakeWindowsOnceAndPlaceThem) {
    UIScreen screen(800, 600);
    Register();
    g_opened.clear();
    g_closed = 0;
    // The screen is 160 pixels wider than 640, so the centred x is 200 + 80 = 280. The y is 100 *
    // 600 / 480 = 125.
    UIWindow* window = g_windowMgr.MakeWindow(kKeptWnd);
    EXPECT_TRUE(IsAt(window, 280, 125, 280, 120))
        << "the window is centred, and its y is scaled from 100 of 480 pixels";
    // The window is hidden and another one is put in front, so that the next MakeWindow has to
    // show and raise the same window. It reports this to opened with false, because nothing new
    // was made.
    window->SetShow(false);
    Open<FrameWnd>(0, 0, 10, 10);
    EXPECT_EQ(g_windowMgr.MakeWindow(kKeptWnd), window);
    EXPECT_TRUE(window->IsShown());
    EXPECT_EQ(g_windowMgr.Windows().back().get(), window);
    EXPECT_EQ(g_opened, (std::vector<bool>{true, false}));

    // Removing the windows for a map change isn't closing them: closed isn't called and the window
    // is remembered as open. DeleteWindow on the open window does both, it calls closed and
    // forgets.
    g_windowMgr.RemoveAllWindowsExceptChat();
    EXPECT_EQ(g_windowMgr.GetWindow(kKeptWnd), nullptr);
    EXPECT_TRUE(g_windowMgr.WasOpen(kKeptWnd)) << "the window opens again on the next map";
    EXPECT_FALSE(g_windowMgr.DeleteWindow(kKeptWnd));
    EXPECT_EQ(g_closed, 0);
    g_windowMgr.MakeWindow(kKeptWnd);
    EXPECT_TRUE(g_windowMgr.DeleteWindow(kKeptWnd));
    EXPECT_EQ(g_closed, 1);
    EXPECT_FALSE(g_windowMgr.WasOpen(kKeptWnd));

    EXPECT_EQ(g_windowMgr.MakeWindow(kRefusedWnd), nullptr);
    EXPECT_EQ(g_windowMgr.MakeWindow(499), nullptr);
    g_mayOpen = true;
    // FromEnd(20) is 800 - 20 = 780, and Scaled(240) is 240 * 600 / 480 = 300.
    EXPECT_TRUE(IsAt(g_windowMgr.MakeWindow(kRefusedWnd), 780, 300, 10, 10));
    g_mayOpen = false;

    // The x of 512 becomes half the screen width, 400. The y would put the window past the lower
    // edge, so it is limited to 600 - 100 = 500.
    screen.RunLua("function GetWindowInfo(id) return 512, 700, 200, 100 end");
    EXPECT_TRUE(IsAt(g_windowMgr.MakeWindow(kLuaWnd), 400, 500, 200, 100))
        << "the whole window is on the screen";
}

TEST(Layouts, SurviveARestart) {
    UIScreen screen;
    Register();
    SettingsFile file(platform::ClientFolder() + "/settings");
    g_windowMgr.Layouts().Load();
    UIWindow* window = g_windowMgr.MakeWindow(kKeptWnd);
    EXPECT_TRUE(IsAt(window, 200, 100, 280, 120));
    window->Resize(300, 200);
    window->Move(30, 40);
    g_windowMgr.Layouts().Find("TESTWNDINFO")->extra[0] = 2;
    g_windowMgr.Layouts().Find("PASSINGWNDINFO")->x = 77;
    // The window is still open here. Shutdown has to come before Restart, so that its last place
    // and size are known when the file is written.
    g_windowMgr.Shutdown();

    file.Restart();
    // Without the reset, the values could simply be left over in memory. The 77 of the row with
    // isSaved = false is gone after this, which shows that it never reached the file.
    g_windowMgr.Layouts().Reset();
    g_windowMgr.Layouts().Load();
    EXPECT_TRUE(IsAt(g_windowMgr.MakeWindow(kKeptWnd), 30, 40, 300, 200));
    EXPECT_EQ(g_windowMgr.Layouts().Find("TESTWNDINFO")->extra[0], 2);
    EXPECT_EQ(g_windowMgr.Layouts().Find("PASSINGWNDINFO")->x, 0);
    g_windowMgr.RemoveAllWindows();

    // The screen may have become smaller, or somebody may have edited the file. Then the window opens fully
    // visible, as near as possible to the stored position.
    struct Case {
        int x, y, w, h;
        UIWindowRect opens;
    };
    // The largest int. Adding a width to such an x would overflow, so the check of a stored
    // position has to cope without that sum.
    constexpr int kFar = 2147483647;
    // The screen is 640 by 480. In the first case x is limited to 640 - 300 = 340. A negative x
    // brings back the default position but keeps the size. A width of 279 is below the minimum and
    // becomes 280. A height of 17 brings back the default size, and y becomes 480 - 120 = 360.
    constexpr Case kCases[] = {
        {400, 20, 300, 120, {340, 20, 300, 120}},       {-5, 20, 300, 120, {200, 100, 300, 120}},
        {10, 20, 279, 120, {10, 20, 280, 120}},         {30, 470, 300, 17, {30, 360, 280, 120}},
        {kFar, kFar, kFar, kFar, {200, 100, 280, 120}},
    };
    // The whole entry is replaced, so its row has to be given again. The windows are removed after
    // each case, because MakeWindow would otherwise return the open window and not place it anew.
    for (const Case& c : kCases) {
        *g_windowMgr.Layouts().Find("TESTWNDINFO") = {
            .x = c.x, .y = c.y, .w = c.w, .h = c.h, .expandedHeight = c.h, .row = &kLayouts[0]};
        const auto& [x, y, width, height] = c.opens;
        EXPECT_TRUE(IsAt(g_windowMgr.MakeWindow(kKeptWnd), x, y, width, height)) << c.x << " " << c.w;
        g_windowMgr.RemoveAllWindows();
    }
    WndInfo* exact = g_windowMgr.Layouts().Find("EXACTWNDINFO");
    // With kExactly a larger size is refused as well, while the 300 in the first case above was
    // kept.
    exact->w = 101;
    exact->MakeValid();
    EXPECT_EQ(exact->w, 100);
}

TEST(Layouts, KeepPositionOfWindowsFromLua) {
    UIScreen screen;
    Register();
    SettingsFile file(platform::ClientFolder() + "/settings");
    g_windowMgr.Layouts().Load();
    screen.RunLua("function GetWindowInfo(id) return 512, 100, 200, 100 end");
    UIWindow* window = g_windowMgr.MakeWindow(kLuaWnd);
    // A click without movement must not count as a move: the window stays at half the screen
    // width, 320.
    screen.Click(window, 20, 20);
    EXPECT_EQ(g_windowMgr.MakeWindow(kLuaWnd)->X(), 320);
    // The window is held 20 pixels from its left edge and let go at 300, so its x becomes 280.
    // After the restart this position wins over the one that Lua still returns.
    screen.Drag(window->X() + 20, window->Y() + 20, 300, 200);
    const int x = window->X(), y = window->Y();
    EXPECT_EQ(x, 280);
    g_windowMgr.Shutdown();
    file.Restart();
    g_windowMgr.Layouts().Reset();
    g_windowMgr.Layouts().Load();
    EXPECT_TRUE(IsAt(g_windowMgr.MakeWindow(kLuaWnd), x, y, 200, 100));
}

TEST(Layouts, KeepPositionAfterMoveWithLeader) {
    UIScreen screen;
    Register();
    screen.RunLua("function GetWindowInfo(id) return 512, 100, 200, 100 end");
    const UIWindow* window = g_windowMgr.MakeWindow(kLuaWnd);
    const int x = window->X() - 100, y = window->Y() + 30;
    // The leader stands directly on the upper edge of the window. The drag moves it by -100 and
    // 30, and the window has to follow by the same distance. It is never dragged itself, yet its
    // new position must be kept.
    auto* const leader = Open<FrameWnd>(window->X(), window->Y() - 50, 100, 50);
    g_snapMgr.SetLeader(leader);
    screen.Drag(leader->X() + 10, leader->Y() + 10, leader->X() - 90, leader->Y() + 40);
    g_snapMgr.SetLeader(nullptr);
    EXPECT_TRUE(IsAt(window, x, y, 200, 100));
    g_windowMgr.DeleteWindow(kLuaWnd);
    EXPECT_TRUE(IsAt(g_windowMgr.MakeWindow(kLuaWnd), x, y, 200, 100));
}

TEST(Layouts, KeepWindowsMinimised) {
    UIScreen screen;
    Register();
    auto* window = static_cast<UIFrameWnd*>(g_windowMgr.MakeWindow(kKeptWnd));
    window->Resize(300, 200);
    // Minimised, the window ends at 460 + 17 = 477 and fits on the screen, so it reopens at the
    // same y. Its full height of 200 is kept separately and returns when it is expanded.
    window->Move(30, 460);
    window->ToggleMinimized();
    g_windowMgr.DeleteWindow(kKeptWnd);
    window = static_cast<UIFrameWnd*>(g_windowMgr.MakeWindow(kKeptWnd));
    EXPECT_TRUE(IsAt(window, 30, 460, 300, 17));
    window->ToggleMinimized();
    EXPECT_EQ(window->Height(), 200);
}

TEST(SavedSlots, SurviveARestart) {
    UIScreen screen;
    SettingsFile file(platform::ClientFolder() + "/settings");
    g_session.m_serverName = "Vexholme";
    g_session.m_savedShortcuts.Set("Heal", 5, 3);
    g_session.m_savedShortcuts.Set("Apple", 0, 20);
    constexpr int kStrong = 1, kWeak = 2;
    // The weak character is saved last. If the levels weren't kept for each character, its 1 would
    // replace the 7 that is expected after loading.
    for (const auto& [character, level] : {std::pair{kStrong, 7}, {kWeak, 1}}) {
        g_session.m_charId = character;
        for (const int skill : {28, 8001, 8400, 10015}) g_session.m_skillBook.useLevels.Set(skill, level);
        SaveShortcutSettings();
    }

    file.Restart();
    ResetSession();
    // The reset clears the session, so the server and the character are set again before loading,
    // to find the settings that were saved for them.
    g_session.m_serverName = "Vexholme";
    g_session.m_charId = kStrong;
    LoadShortcutSettings();
    EXPECT_EQ(g_session.m_savedShortcuts[3], (SavedShortcut{"Heal", 5}));
    EXPECT_EQ(g_session.m_savedShortcuts[20].name, "Apple");
    for (const int skill : {28, 8001, 8400, 10015}) EXPECT_EQ(g_session.m_skillBook.useLevels[skill], 7);
}
