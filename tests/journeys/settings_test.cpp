// A player sets volumes, details and a key, ends the game, and finds all as he left it.
#include <gtest/gtest.h>

#include "render/texture.h"
#include "session/options.h"
#include "session/session.h"
#include "tests/journeys/player.h"
#include "ui/window_mgr.h"
#include "windows/system/esc_option_wnd.h"

namespace {

// The key just before F12.
constexpr int kNewKey = platform::kKeyF12 - 1;
// Play takes a plain function, which can't carry anything along. So this tells the journey whether
// it is in its first run or its second.
bool g_isRestarted = false;

bool IsClosed(int window) { return g_windowMgr.GetWindow(window) == nullptr; }

// The same journey is played twice. The first run changes the settings, and both end with the same
// checks, so the values must hold before and after the restart.
Journey Enter(Player& player) {
    co_await LogIn(player, "newcomer");
    if (!g_isRestarted) {
        g_windowMgr.MakeWindow(kOptionWnd);
        player.Click(kOptionWnd, kIdCheckBox);
        player.Click(kOptionWnd, 90, 27);  // left of the music's thumb
        player.Photograph("60-sounds");
        co_await player.IsDone();
        player.Click(kOptionWnd, kIdClose);
        co_await player.Until([] { return IsClosed(kOptionWnd); });

        g_windowMgr.MakeWindow(kDetailLevelWnd);
        // This choice is what makes the divisor 2 in the checks below.
        player.Click(kDetailLevelWnd, 100, 76);  // textures of middle detail
        player.Photograph("61-details");
        co_await player.IsDone();
        player.Click(kDetailLevelWnd, kIdClose);
        co_await player.Until([] { return IsClosed(kDetailLevelWnd); });

        player.Key(platform::kKeyEscape);
        co_await player.Sees(kEscOptionWnd);
        player.Click(kEscOptionWnd, UIEscOptionWnd::kKeys);
        co_await player.Sees(kHotKeyWnd);
        player.Click(kHotKeyWnd, 110, 30);  // the windows' tab
        // The click chooses a row, and the next key pressed becomes its key.
        player.Click(kHotKeyWnd, 30, 90);
        player.Key(kNewKey);
        player.Photograph("62-keys");
        co_await player.IsDone();
        player.Click(kHotKeyWnd, kIdOk);
        co_await player.Until([] { return IsClosed(kHotKeyWnd); });
    }
    // In the second run nothing was set before this point, so the values can only be those that
    // were kept.
    EXPECT_FALSE(g_session.m_options.isBgmOn);
    EXPECT_LT(g_session.m_options.musicVolume, 100);
    EXPECT_EQ(g_textureDetailDivisor, 2);
    // The binding is tried out and not just read: the new key must open the bag.
    player.Key(kNewKey);
    co_await player.Sees(kItemWnd);
    g_isRestarted = true;
}

}  // namespace

// One Player serves both runs, and with him his temporary folder, where the second start finds
// what the first one left. A second Player would bring a new folder.
TEST(Settings, AreThereAfterARestart) {
    Player player;
    player.Play(Enter);
    player.Play(Enter);
}
