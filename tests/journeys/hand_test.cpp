// A hand on the mouse: however quickly he clicks, and however late the answers come, he ends where he clicked
// last.
#include <gtest/gtest.h>

#include <algorithm>
#include <cstdlib>

#include "platform/clock.h"
#include "sample/servers/zone/being.h"
#include "tests/journeys/hunting.h"
#include "tests/journeys/player.h"
#include "ui/window_mgr.h"
#include "world/actors/player.h"
#include "world/map/world.h"
#include "world/paths/walk_targets.h"
#include "world/view/pick.h"
#include "world/view/view.h"

namespace {

constexpr Cell kHaresHome{50, 44};
constexpr int kHomeRadius = 7;

CPlayer& Me() { return *GetWorld()->GetPlayer(); }

int DistanceFromHome(const Cell& cell) {
    return std::max(std::abs(cell.x - kHaresHome.x), std::abs(cell.y - kHaresHome.y));
}

struct Aim {
    int x = 0, y = 0;  // on the screen
    Cell cell{};
};

// The picture moves on by some frames until the button is down.
constexpr int kSlip = 8, kActorsSlip = 30;  // pixels

// The signs of shops lie on the map, too.
bool IsUnderWindow(const Aim& aim) {
    return std::ranges::any_of(g_windowMgr.Windows(), [&](const auto& window) {
        int left = -kActorsSlip, top = -kActorsSlip;
        int right = window->Width() + kActorsSlip, bottom = window->Height() + kActorsSlip;
        window->GetGlobalCoor(left, top);
        window->GetGlobalCoor(right, bottom);
        return window->IsShown() && window->ShouldDoHitTest() && aim.x > left && aim.x < right &&
               aim.y > top && aim.y < bottom;
    });
}

bool IsOnFreeGround(const Aim& aim) {
    for (const auto& [x, y] : {Cell{-1, -1}, Cell{1, -1}, Cell{-1, 1}, Cell{1, 1}}) {
        const auto at = [](int middle, int slip) { return static_cast<float>(middle + slip); };
        Cell cell;
        if (!GetView()->PickGroundCell(at(aim.x, x * kSlip), at(aim.y, y * kSlip), cell) || cell != aim.cell)
            return false;
        if (g_actorPickTree.FindAt(at(aim.x, x * kActorsSlip), at(aim.y, y * kActorsSlip)) != nullptr)
            return false;
    }
    return !IsUnderWindow(aim) && IsCellReachable(aim.cell);
}

Aim FindAim() {
    const int farthest = std::max(kHomeRadius, DistanceFromHome(Me().GetGoal()));
    for (int i = 0; i < 20000; ++i) {
        Aim aim{300 + std::rand() % 450, 250 + std::rand() % 300};
        if (GetView()->PickGroundCell(static_cast<float>(aim.x), static_cast<float>(aim.y), aim.cell) &&
            DistanceFromHome(aim.cell) <= farthest && IsOnFreeGround(aim))
            return aim;
    }
    ADD_FAILURE() << "no free ground to click on";
    return {};
}

Journey ClickingOnTheGround(Player& player) {
    const auto since = [](std::uint32_t start) { return static_cast<int>(timeGetTime() - start); };
    co_await LogIn(player, "newcomer");
    for (const int travelTime : {0, 60, 250}) {
        player.SetTravelTime(travelTime);
        for (const int pause : {120, 170, 230, 300}) {
            co_await player.Until([] {  // a hare strikes back
                Hunt(kHare);
                return !Me().m_hitQueue.empty();
            });
            Aim aim;
            for (int click = 0; click < 5; ++click) {
                co_await player.IsDone();  // and its picture is drawn
                aim = FindAim();
                const std::uint32_t start = timeGetTime();
                player.ClickAt(aim.x, aim.y);
                co_await player.Until([=] { return since(start) >= pause; });
            }
            const std::uint32_t end = timeGetTime();
            co_await player.Until([=] { return since(end) > 2500; });
            for (const Cell& cell : {ConvertToCell(Me().m_pos.x, Me().m_pos.z), player.OnServer().place.cell})
                EXPECT_EQ(cell, aim.cell) << "a click every " << pause << " ms, answers after " << travelTime;
        }
    }
}

}  // namespace

TEST(Hand, EndsWhereItClickedLast) { Player().Play(ClickingOnTheGround); }
