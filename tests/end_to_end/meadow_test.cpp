// A new player fights on the meadow, enters the house, and returns to the same position after selecting the
// character again.
#include <gtest/gtest.h>

#include "gamemode/game_mode.h"
#include "sample/game/gates.h"
#include "session/session.h"
#include "tests/end_to_end/hunting.h"
#include "tests/end_to_end/player.h"
#include "ui/mode_messages.h"
#include "ui/window_mgr.h"
#include "world/actors/player.h"
#include "world/map/world.h"
#include "world/space/cells.h"

namespace {

bool IsOnMap(const char* map) {
    return GetGameMode() != nullptr && GetGameMode()->IsOnMap() && g_session.m_mapName == map;
}
Cell GetPlayerCell() {
    const CPlayer& me = *GetWorld()->GetPlayer();
    return ConvertToCell(me.m_pos.x, me.m_pos.z);
}

PlayTask FightAndEnterHouse(Player& player) {
    co_await LogIn(player, "newcomer");
    // Fights until a hare has dropped an item.
    co_await player.WaitUntil([] {
        if (!GetWorld()->GetItems().empty()) return true;
        Hunt(kHare);
        return false;
    });
    player.TakeScreenshot("40-fight");

    const GatePosition& door = kGates[0].from;
    GetWorld()->GetPlayer()->EndAction();
    co_await player.WaitUntil([&] {
        if (IsOnMap("meadow") && GetWorld()->GetPlayer()->m_state == kStateStand) {
            // After hunting, the stream or the fence may be between the player and the door. So the player
            // first walks to a cell from which the door can be reached.
            constexpr Cell kPath{50, 50};
            const Cell at = GetPlayerCell();
            const Cell way = at.x > kPath.x || at.y < kPath.y ? kPath : Cell{door.x, door.y};
            Ask(kModeWalk, way.x, way.y);
        }
        return IsOnMap("room");
    });
    player.TakeScreenshot("41-room");
    co_await player.WaitForActions();

    const Cell left = GetPlayerCell();
    Ask(kModeRestart, kRestartAtCharacters);
    co_await player.WaitForWindow(kSelectCharWnd);
    player.PressKey(platform::kKeyEnter);
    co_await player.WaitUntil([] { return IsOnMap("room"); });
    EXPECT_EQ(GetPlayerCell(), left);
}

}  // namespace

TEST(Meadow, LetsPlayerFightAndEnterHouse) { Player().Play(FightAndEnterHouse); }
