// Two ways to leave the map. The menu leads back to the character selection. If the connection is lost, the
// player returns to the login.
#include <gtest/gtest.h>

#include "gamemode/game_mode.h"
#include "sample/content_ids.h"
#include "sample/servers/zone/neighbour.h"
#include "session/session.h"
#include "shell/mode_mgr.h"
#include "tests/end_to_end/player.h"
#include "ui/window_mgr.h"
#include "windows/system/esc_option_wnd.h"
#include "world/actors/actor_windows.h"
#include "world/actors/game_actor.h"
#include "world/map/world.h"

namespace {

// The health is checked too, because the map can be ready before the character's values have
// arrived. The first check keeps GetGameMode from being used without a game mode.
bool IsOnMap() { return g_modeMgr.HasGameMode() && GetGameMode()->IsOnMap() && g_session.m_maxHp > 0; }

// The neighbour says something at each position of her walk. Her speech balloon mustn't keep clicks from the
// map.
PlayTask LetNeighbourTalk(Player& player) {
    // Moves the neighbour only in the client's world, without the server.
    for (const Cell& cell : kNeighboursWalk) {
        CGameActor& neighbour = *GetWorld()->GetGameActorById(kNeighbour);
        neighbour.PlaceOn(cell);
        neighbour.Windows().Say("Hazel : What a day!");
        // Gives the client time to process the words before the balloon is measured.
        co_await player.WaitForActions();
        const UIWindow& words = *neighbour.Windows().GetBalloon();
        // Probes the middle row of the balloon every 8 pixels. A balloon 100 pixels wide gives 13
        // points, from 0 to 96. No window may be found at them, so that a click reaches the map.
        for (int left = words.X(); left < words.X() + words.Width(); left += 8) {
            int x = left, y = words.Y() + words.Height() / 2;
            EXPECT_EQ(g_windowMgr.FindWindowAt(x, y), nullptr) << "at " << cell.x << ", " << cell.y;
        }
    }
}

PlayTask VisitCharacterSelection(Player& player) {
    co_await LogIn(player, "newcomer");
    g_windowMgr.MakeWindow(kTipOfTheDayWnd);
    player.TakeScreenshot("50-tip");
    co_await LetNeighbourTalk(player);
    // Escape closes an open window first. The test waits for that, because the next Escape has to
    // find the state it expects.
    player.PressKey(platform::kKeyEscape);
    co_await player.WaitUntil([] { return g_windowMgr.GetWindow(kTipOfTheDayWnd) == nullptr; });

    g_windowMgr.MakeWindow(kVoMapWnd);
    player.TakeScreenshot("51-world");
    player.PressKey(platform::kKeyTab);
    player.TakeScreenshot("51-monsters");
    co_await player.WaitForActions();
    player.PressKey(platform::kKeyEscape);
    co_await player.WaitUntil([] { return g_windowMgr.GetWindow(kVoMapWnd) == nullptr; });

    // Both windows are closed by now, so this Escape opens the menu instead.
    player.PressKey(platform::kKeyEscape);
    co_await player.WaitForWindow(kEscOptionWnd);
    player.TakeScreenshot("52-menu");
    co_await player.WaitForActions();
    player.Click(kEscOptionWnd, UIEscOptionWnd::kToCharacters);
    co_await player.WaitForWindow(kSelectCharWnd);
    player.PressKey(platform::kKeyEnter);
    // The selected character enters the map again without a new login.
    co_await player.WaitUntil(IsOnMap);
}

// The box must contain this word, which tells a lost connection from other messages.
PlayTask LoseConnection(Player& player) {
    co_await LogIn(player, "newcomer");
    player.StopServers();
    co_await player.WaitForMessageBox("connection");
    player.AnswerMessageBox(kIdOk);
    co_await player.WaitForWindow(kLoginWnd);
}

}  // namespace

TEST(Menu, ReturnsToCharacterSelection) { Player().Play(VisitCharacterSelection); }
TEST(Menu, LostConnectionLeadsToLogin) { Player().Play(LoseConnection); }
