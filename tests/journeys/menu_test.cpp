// A newcomer finds the ways out of the map: the menu leads to his characters, a lost server to the login.
#include <gtest/gtest.h>

#include "gamemode/game_mode.h"
#include "sample/servers/zone/neighbour.h"
#include "sample/things.h"
#include "session/session.h"
#include "shell/mode_mgr.h"
#include "tests/journeys/player.h"
#include "ui/window_mgr.h"
#include "windows/system/esc_option_wnd.h"
#include "world/actors/actor_signs.h"
#include "world/actors/game_actor.h"
#include "world/map/world.h"

namespace {

// Leads the player off the map by two ways and checks where he comes out: through the menu to his
// characters and back, or to the login when the servers are lost. Escape does different things
// depending on what is open, so each window has to be gone before the next press. On the way the
// neighbour speaks at each cell of her walk, and her words may not be covered by a window. IsOnMap
// asks for the mode first, since the later checks need it.
bool IsOnMap() { return g_modeMgr.HasGameMode() && GetGameMode()->IsOnMap() && g_session.m_maxHp > 0; }

// What the neighbour calls to him, wherever she is just then.
Journey HearsTheNeighbour(Player& player) {
    for (const Cell& cell : kNeighboursWalk) {
        CGameActor& neighbour = *GetWorld()->GetGameActorById(kNeighbour);
        neighbour.PlaceOn(cell);
        neighbour.Signs().Say("Hazel : What a day!");
        // The balloon is looked at only after this wait, so that it has been laid out for the new
        // cell.
        co_await player.IsDone();
        const UIWindow& words = *neighbour.Signs().Balloon();
        // Probes the middle line of the balloon every 8 pixels; one 100 wide is tested at 13
        // points.
        for (int left = words.X(); left < words.X() + words.Width(); left += 8) {
            int x = left, y = words.Y() + words.Height() / 2;
            EXPECT_EQ(g_windowMgr.FindWindowAt(x, y), nullptr) << "at " << cell.x << ", " << cell.y;
        }
    }
}

Journey ThereAndBack(Player& player) {
    co_await LogIn(player, "newcomer");
    g_windowMgr.MakeWindow(kTipOfTheDayWnd);
    player.Photograph("50-tip");
    co_await HearsTheNeighbour(player);
    player.Key(platform::kKeyEscape);
    co_await player.Until([] { return g_windowMgr.GetWindow(kTipOfTheDayWnd) == nullptr; });

    g_windowMgr.MakeWindow(kVoMapWnd);
    player.Photograph("51-world");
    player.Key(platform::kKeyTab);
    player.Photograph("51-monsters");
    co_await player.IsDone();
    player.Key(platform::kKeyEscape);
    co_await player.Until([] { return g_windowMgr.GetWindow(kVoMapWnd) == nullptr; });

    // With the tip and the world map closed, Escape now brings up the menu.
    player.Key(platform::kKeyEscape);
    co_await player.Sees(kEscOptionWnd);
    player.Photograph("52-menu");
    co_await player.IsDone();
    player.Click(kEscOptionWnd, UIEscOptionWnd::kToCharacters);
    co_await player.Sees(kSelectCharWnd);
    player.Key(platform::kKeyEnter);
    co_await player.Until(IsOnMap);
}

Journey Cut(Player& player) {
    co_await LogIn(player, "newcomer");
    player.LoseServers();
    // The message has to be confirmed before the login appears.
    co_await player.IsTold("connection");
    player.AnswerBox(kIdOk);
    co_await player.Sees(kLoginWnd);
}

}  // namespace

TEST(Menu, LeadsToTheCharactersAndBack) { Player().Play(ThereAndBack); }
TEST(Menu, IsNotNeededWhereTheServerGoes) { Player().Play(Cut); }
