// A player changes volumes, graphics and a hot key, quits the game, and finds the same settings after the
// next start.
#include <gtest/gtest.h>

#include "render/texture.h"
#include "session/options.h"
#include "session/session.h"
#include "tests/end_to_end/player.h"
#include "ui/window_mgr.h"
#include "windows/system/esc_option_wnd.h"

namespace {

constexpr int kNewKey = platform::kKeyF12 - 1;
bool g_isRestarted = false;

bool IsClosed(int window) { return g_windowMgr.GetWindow(window) == nullptr; }

PlayTask ChangeOrCheckSettings(Player& player) {
    co_await LogIn(player, "newcomer");
    if (!g_isRestarted) {
        g_windowMgr.MakeWindow(kOptionWnd);
        player.Click(kOptionWnd, kIdCheckBox);
        // Clicks left of the slider's thumb, which makes the music quieter.
        player.Click(kOptionWnd, 90, 27);
        player.TakeScreenshot("60-sounds");
        co_await player.WaitForActions();
        player.Click(kOptionWnd, kIdClose);
        co_await player.WaitUntil([] { return IsClosed(kOptionWnd); });

        g_windowMgr.MakeWindow(kDetailLevelWnd);
        player.Click(kDetailLevelWnd, 100, 76);  // Selects the medium texture quality.
        player.TakeScreenshot("61-details");
        co_await player.WaitForActions();
        player.Click(kDetailLevelWnd, kIdClose);
        co_await player.WaitUntil([] { return IsClosed(kDetailLevelWnd); });

        player.PressKey(platform::kKeyEscape);
        co_await player.WaitForWindow(kEscOptionWnd);
        player.Click(kEscOptionWnd, UIEscOptionWnd::kKeys);
        co_await player.WaitForWindow(kHotKeyWnd);
        player.Click(kHotKeyWnd, 110, 30);  // Selects the tab with the keys for windows.
        player.Click(kHotKeyWnd, 30, 90);
        player.PressKey(kNewKey);
        player.TakeScreenshot("62-keys");
        co_await player.WaitForActions();
        player.Click(kHotKeyWnd, kIdOk);
        co_await player.WaitUntil([] { return IsClosed(kHotKeyWnd); });
    }
    EXPECT_FALSE(g_session.m_options.isBgmOn);
    EXPECT_LT(g_session.m_options.musicVolume, 100);
    EXPECT_EQ(g_textureDetailDivisor, 2);
    player.PressKey(kNewKey);
    co_await player.WaitForWindow(kItemWnd);
    g_isRestarted = true;
}

}  // namespace

TEST(Settings, AreThereAfterARestart) {
    Player player;
    player.Play(ChangeOrCheckSettings);
    player.Play(ChangeOrCheckSettings);
}
