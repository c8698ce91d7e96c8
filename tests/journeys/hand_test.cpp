// A hand on the mouse: however quickly he clicks, and however late the answers come, he ends where he clicked
// last, or has what he clicked at.
#include <gtest/gtest.h>

#include <algorithm>
#include <cstdlib>

#include "platform/clock.h"
#include "sample/servers/zone/being.h"
#include "tests/journeys/hunting.h"
#include "tests/journeys/player.h"
#include "tests/support/held_items.h"
#include "ui/window_mgr.h"
#include "world/actors/player.h"
#include "world/map/world.h"
#include "world/objects/item.h"
#include "world/paths/walk_targets.h"
#include "world/view/pick.h"
#include "world/view/view.h"

namespace {

constexpr Cell kHaresHome{50, 44};
constexpr int kHomeRadius = 7;
constexpr int kClover = 940;  // what hares leave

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

int Since(std::uint32_t start) { return static_cast<int>(timeGetTime() - start); }

Journey ClickingOnTheGround(Player& player) {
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
                co_await player.Until([=] { return Since(start) >= pause; });
            }
            const std::uint32_t end = timeGetTime();
            co_await player.Until([=] { return Since(end) > 2500; });
            for (const Cell& cell : {ConvertToCell(Me().m_pos.x, Me().m_pos.z), player.OnServer().place.cell})
                EXPECT_EQ(cell, aim.cell) << "a click every " << pause << " ms, answers after " << travelTime;
        }
    }
}

// Where something can be clicked at that lies some steps away.
std::optional<Aim> AimAt(int id, const Vec3& place) {
    constexpr int kLeastWay = 4;
    const PickBox* box = g_actorPickTree.Find(id);
    const Cell cell = ConvertToCell(place.x, place.z), from = Me().GetGoal();
    if (box == nullptr || IsWithinRange(cell.x, cell.y, from.x, from.y, kLeastWay - 1)) return {};
    const float x = (box->left + box->right) / 2, y = (box->top + box->bottom) / 2;
    const Aim aim{static_cast<int>(x), static_cast<int>(y), cell};
    return g_actorPickTree.FindAt(x, y) != box || IsUnderWindow(aim) ? std::nullopt : std::optional(aim);
}

// The picture moves on below the resting cursor while he runs.
Journey ClickInHaste(Player& player, Aim aim) {
    for (int click = 0; click < 5; ++click) {
        const std::uint32_t start = timeGetTime();
        player.ClickAt(aim.x, aim.y);
        co_await player.Until([=] { return Since(start) >= 220; });
    }
}

Journey ClickingAtAHareAndAnItem(Player& player) {
    std::optional<Aim> aim;
    int id = 0;
    co_await player.Until([&] {
        return std::ranges::any_of(GetWorld()->GetActors(), [&](const CGameActor* actor) {
            id = actor->m_gid;
            aim = actor->GetJob() == kHare ? AimAt(id, actor->m_pos) : std::nullopt;
            return aim.has_value();
        });
    });
    co_await ClickInHaste(player, *aim);
    co_await player.Until([&] {  // it may have died of that
        const CGameActor* hare = GetWorld()->GetGameActorById(id);
        return hare == nullptr || hare->m_lastPlayerDamage > 0;
    });

    co_await player.Until([] {
        Hunt(kHare);
        return !GetWorld()->GetItems().empty();
    });
    Me().EndAction();
    const CItem& left = *GetWorld()->GetItems().front();
    co_await player.Until([&] {
        if (Me().MayGoOn()) Me().WalkTo({kHaresHome.x + std::rand() % 9 - 4, kHaresHome.y});
        return (aim = AimAt(left.m_objectId, left.m_pos)).has_value();
    });
    co_await ClickInHaste(player, *aim);
    co_await player.Until([] { return HeldItem(kClover).count == 1; });
    const Cell goal = Me().GetGoal();
    EXPECT_TRUE(IsWithinRange(goal.x, goal.y, aim->cell.x, aim->cell.y, 1)) << "he ran on";
}

Journey AllClicks(Player& player) {
    co_await LogIn(player, "newcomer");
    co_await ClickingOnTheGround(player);
    co_await ClickingAtAHareAndAnItem(player);
}

}  // namespace

TEST(Hand, EndsWhereItClickedLast) { Player().Play(AllClicks); }
