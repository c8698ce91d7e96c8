// Quick clicks, with fast and slow servers. In the end, the player stands where they clicked last, or has
// reached what they clicked on.
#include <gtest/gtest.h>

#include <algorithm>
#include <cstdlib>
#include <ranges>

#include "platform/clock.h"
#include "sample/content_ids.h"
#include "sample/servers/zone/innkeeper.h"
#include "sample/servers/zone/zone.h"
#include "tests/end_to_end/hunting.h"
#include "tests/end_to_end/player.h"
#include "tests/support/inventory_item.h"
#include "ui/window_mgr.h"
#include "windows/items/item_base_wnd.h"
#include "world/actors/player.h"
#include "world/map/world.h"
#include "world/objects/item.h"
#include "world/paths/walk_targets.h"
#include "world/view/pick.h"
#include "world/view/view.h"

namespace {

constexpr Cell kHaresHome{42, 32};
constexpr int kHomeRadius = 7;

CPlayer& Me() { return *GetWorld()->GetPlayer(); }

int DistanceFromHome(const Cell& cell) {
    return std::max(std::abs(cell.x - kHaresHome.x), std::abs(cell.y - kHaresHome.y));
}

struct ClickPoint {
    int x = 0, y = 0;  // On the screen.
    Cell cell{};
};

// The minimum distances of a clicked point to the next cell, and to the next actor or window, in pixels. The
// view may still move before the button is pressed, and the click must hit its target even then.
constexpr int kClickMargin = 8, kActorMargin = 30;

// Returns whether a window covers the point or is close to it. The signs of shops are windows, too.
bool IsUnderWindow(const ClickPoint& aim) {
    return std::ranges::any_of(g_windowMgr.Windows(), [&](const auto& window) {
        int left = -kActorMargin, top = -kActorMargin;
        int right = window->Width() + kActorMargin, bottom = window->Height() + kActorMargin;
        window->GetGlobalCoor(left, top);
        window->GetGlobalCoor(right, bottom);
        return window->IsShown() && window->ShouldDoHitTest() && aim.x > left && aim.x < right &&
               aim.y > top && aim.y < bottom;
    });
}

bool IsOnFreeGround(const ClickPoint& aim) {
    for (const auto& [x, y] : {Cell{-1, -1}, Cell{1, -1}, Cell{-1, 1}, Cell{1, 1}}) {
        const auto at = [](int middle, int slip) { return static_cast<float>(middle + slip); };
        Cell cell;
        if (!GetView()->PickGroundCell(at(aim.x, x * kClickMargin), at(aim.y, y * kClickMargin), cell) ||
            cell != aim.cell)
            return false;
        if (g_actorPickTree.FindAt(at(aim.x, x * kActorMargin), at(aim.y, y * kActorMargin)) != nullptr)
            return false;
    }
    return !IsUnderWindow(aim) && IsCellReachable(aim.cell);
}

ClickPoint FindFreeGroundPoint() {
    const int farthest = std::max(kHomeRadius, DistanceFromHome(Me().GetGoal()));
    for (int i = 0; i < 20000; ++i) {
        ClickPoint aim{300 + std::rand() % 450, 250 + std::rand() % 300};
        if (GetView()->PickGroundCell(static_cast<float>(aim.x), static_cast<float>(aim.y), aim.cell) &&
            DistanceFromHome(aim.cell) <= farthest && IsOnFreeGround(aim))
            return aim;
    }
    ADD_FAILURE() << "no free ground to click on";
    return {};
}

int GetTimeSince(std::uint32_t start) { return static_cast<int>(timeGetTime() - start); }

PlayTask ClickOnGround(Player& player) {
    for (const int travelTime : {0, 60, 250}) {
        player.SetServerDelay(travelTime);
        for (const int pause : {120, 170, 230, 300}) {
            // Fights until a hare strikes back.
            co_await player.WaitUntil([] {
                Hunt(kHare);
                return !Me().m_hitQueue.empty();
            });
            ClickPoint aim;
            for (int click = 0; click < 5; ++click) {
                // Waits until the view is drawn for the player's new position.
                co_await player.WaitForActions();
                aim = FindFreeGroundPoint();
                const std::uint32_t start = timeGetTime();
                player.ClickAt(aim.x, aim.y);
                co_await player.WaitUntil([=] { return GetTimeSince(start) >= pause; });
            }
            const std::uint32_t end = timeGetTime();
            co_await player.WaitUntil([=] { return GetTimeSince(end) > 2500; });
            for (const Cell& cell :
                 {ConvertToCell(Me().m_pos.x, Me().m_pos.z), player.GetActorOnServer().position.cell})
                EXPECT_EQ(cell, aim.cell)
                    << "a click every " << pause << " ms, responses after " << travelTime;
        }
    }
}

// Returns a point where this object can be clicked, if the object is some steps away from the player.
std::optional<ClickPoint> FindPointOn(int id, const Vec3& place) {
    constexpr int kLeastWay = 4;
    const PickBox* box = g_actorPickTree.Find(id);
    const Cell cell = ConvertToCell(place.x, place.z), from = Me().GetGoal();
    if (box == nullptr || IsWithinRange(cell.x, cell.y, from.x, from.y, kLeastWay - 1)) return {};
    const float x = (box->left + box->right) / 2, y = (box->top + box->bottom) / 2;
    const ClickPoint aim{static_cast<int>(x), static_cast<int>(y), cell};
    return g_actorPickTree.FindAt(x, y) != box || IsUnderWindow(aim) ? std::nullopt : std::optional(aim);
}

// Clicks several times at the same point of the screen. While the player walks, the view moves, so another
// part of the map is below the cursor each time.
PlayTask ClickRepeatedly(Player& player, ClickPoint aim) {
    for (int click = 0; click < 5; ++click) {
        const std::uint32_t start = timeGetTime();
        player.ClickAt(aim.x, aim.y);
        co_await player.WaitUntil([=] { return GetTimeSince(start) >= 220; });
    }
}

PlayTask ClickOnHareAndItem(Player& player) {
    std::optional<ClickPoint> aim;
    int id = 0;
    co_await player.WaitUntil([&] {
        return std::ranges::any_of(GetWorld()->GetActors(), [&](const CGameActor* actor) {
            id = actor->m_gid;
            aim = actor->GetJob() == kHare ? FindPointOn(id, actor->m_pos) : std::nullopt;
            return aim.has_value();
        });
    });
    co_await ClickRepeatedly(player, *aim);
    // If the hare is gone, the player has killed it.
    co_await player.WaitUntil([&] {
        const CGameActor* hare = GetWorld()->GetGameActorById(id);
        return hare == nullptr || hare->m_lastPlayerDamage > 0;
    });

    co_await player.WaitUntil([] {
        Hunt(kHare);
        return !GetWorld()->GetItems().empty();
    });
    Me().EndAction();
    const CItem& left = *GetWorld()->GetItems().front();
    co_await player.WaitUntil([&] {
        if (Me().CanStartNextWalk()) Me().WalkTo({kHaresHome.x + std::rand() % 9 - 4, kHaresHome.y});
        return (aim = FindPointOn(left.m_objectId, left.m_pos)).has_value();
    });
    co_await ClickRepeatedly(player, *aim);
    co_await player.WaitUntil([] { return GetInventoryItem(kClover).count == 1; });
    const Cell goal = Me().GetGoal();
    EXPECT_TRUE(IsWithinRange(goal.x, goal.y, aim->cell.x, aim->cell.y, 1))
        << "the player stops beside the item";
}

// --- Clicks at a position where something appears or disappears

constexpr int kStranger = 700000;  // The servers don't know this actor.
Cell g_start;

UIWindow* GetWindow(int id) { return g_windowMgr.GetWindow(id); }

ClickPoint GetButtonPoint(int windowId, int id) {
    // Searches from the last child to the first, because a list before the button may have the same id.
    const auto children = std::views::reverse(GetWindow(windowId)->Children());
    const auto& button =
        *std::ranges::find(children, id, [](const std::unique_ptr<UIWindow>& child) { return child->Id(); });
    ClickPoint aim{button->Width() / 2, button->Height() / 2};
    button->GetGlobalCoor(aim.x, aim.y);
    return aim;
}

void ShowStranger(Player& player) {
    ZoneActor stranger;
    stranger.id = kStranger;
    stranger.position = {"meadow", {g_start.x + 4, g_start.y}};
    SendActorTo(player.GetActorOnServer(), stranger);
}
ClickPoint GetStrangerPoint() {
    const PickBox& box = *g_actorPickTree.Find(kStranger);
    return {static_cast<int>(box.left + box.right) / 2, static_cast<int>(box.top + box.bottom) / 2};
}
void HideStranger(Player& player) {
    Zone::Send(player.GetActorOnServer(), PacketWriter(kTellVanish).U32(kStranger).U8(kHasLeftSight));
}

void Invite(Player& player) {
    Zone::Send(player.GetActorOnServer(),
               PacketWriter(kTellPartyInvitationV2).U32(7).FixedText("Hikers", kNameBytes));
}
void InviteAndPropose(Player& player) {
    Zone::Send(player.GetActorOnServer(),
               PacketWriter(kTellMarriageAsked).U32(8).U32(9).FixedText("Ann", kNameBytes));
    Invite(player);
}
void InviteTwice(Player& player) {
    Invite(player);
    Zone::Send(player.GetActorOnServer(),
               PacketWriter(kTellPartyInvitationV2).U32(8).FixedText("Bakers", kNameBytes));
}
ClickPoint GetFirstInvitationPoint() { return GetButtonPoint(kJoinPartyAcceptWnd, kIdOk); }
// Returns the point where the button of the next invitation will be.
ClickPoint GetInvitationPoint() {
    g_windowMgr.MakeWindow(kJoinPartyAcceptWnd);
    const ClickPoint aim = GetButtonPoint(kJoinPartyAcceptWnd, kIdOk);
    g_windowMgr.CloseWindow(kJoinPartyAcceptWnd);
    return aim;
}
ClickPoint GetUpperQuestionPoint() {
    UIWindow* const upper = GetWindow(kJoinPartyAcceptWnd);
    GetWindow(kCoupleAcceptWnd)->Move(upper->X(), upper->Y());
    g_windowMgr.MoveToTop(upper);
    return GetButtonPoint(kJoinPartyAcceptWnd, kIdOk);
}

ClickPoint GetCloseButtonPoint() { return GetButtonPoint(kItemWnd, kIdClose); }
// Opens the inventory so that its close button is above free ground.
void OpenInventory(Player&) {
    UIWindow* const bag = g_windowMgr.MakeWindow(kItemWnd);
    bag->Move(-500, 0);
    const ClickPoint ground = FindFreeGroundPoint(), cross = GetCloseButtonPoint();
    bag->Move(ground.x - cross.x - 500, ground.y - cross.y);
}

void OpenEquipmentTab(Player&) {
    g_windowMgr.MakeWindow(kItemWnd)->Move(500, 100);
    static_cast<UIItemBaseWnd*>(GetWindow(kItemWnd))->OnTab(1);
}
ClickPoint GetRibbonPoint() {
    const auto& items = static_cast<UIItemBaseWnd*>(GetWindow(kItemWnd))->GetItems();
    const auto place = std::ranges::find(items, std::to_string(kRibbon), &ItemInfo::itemName) - items.begin();
    constexpr int kCell = UIItemBaseWnd::kCell;
    return {500 + UIItemBaseWnd::kGridLeft + static_cast<int>(place) * kCell + kCell / 2,
            100 + UIItemBaseWnd::kGridTop + kCell / 2};
}

void OfferWarpPlaces(Player& player) {
    PacketWriter packet(kTellWarpPlaces);
    packet.U16(27);
    for (const char* map : {"meadow.gat", "room.gat", "", ""}) packet.FixedText(map, 16);
    Zone::Send(player.GetActorOnServer(), packet);
}
// Returns the point where the OK button of the list of warp destinations will be.
ClickPoint GetWarpListPoint() {
    g_windowMgr.MakeWindow(kChooseWarpWnd);
    const ClickPoint aim = GetButtonPoint(kChooseWarpWnd, kIdOk);
    g_windowMgr.CloseWindow(kChooseWarpWnd);
    return aim;
}

// The NPC's menu comes so late that some clicks happen before it opens.
void OfferAnswersLate(Player& player) {
    player.SetServerDelay(400);
    SendDialogueLine(player.GetActorOnServer(), kStranger, "Well?");
    SendAnswerMenu(player.GetActorOnServer(), kStranger, "Yes:No");
}
ClickPoint GetAnswerPoint() { return GetButtonPoint(kChooseWnd, kIdOk); }

void DoNothing(Player&) {}
bool HasStartedWalking() { return Me().GetGoal() != g_start; }

constexpr struct {
    const char* what;
    // The time from click to click, in milliseconds.
    int pause;
    // Prepares the screen.
    void (*begin)(Player&);
    ClickPoint (*aim)();
    // Called after the first click.
    void (*change)(Player&);
    // Returns whether the clicks had the right effect.
    bool (*isRight)();
} kScreenChanges[] = {
    {"a character that disappears", 220, ShowStranger, GetStrangerPoint, HideStranger, HasStartedWalking},
    {"the close button of a window", 220, OpenInventory, GetCloseButtonPoint, DoNothing, HasStartedWalking},
    {"ground where a question appears", 700, DoNothing, GetInvitationPoint, Invite,
     [] { return GetWindow(kJoinPartyAcceptWnd) != nullptr; }},
    {"the upper one of two overlapping questions", 150, InviteAndPropose, GetUpperQuestionPoint, DoNothing,
     [] { return GetWindow(kJoinPartyAcceptWnd) == nullptr && GetWindow(kCoupleAcceptWnd) != nullptr; }},
    {"an invitation that is followed by another one", 700, InviteTwice, GetFirstInvitationPoint, DoNothing,
     [] { return GetWindow(kJoinPartyAcceptWnd) != nullptr; }},
    {"an item whose cell is filled by the next item", 150, OpenEquipmentTab, GetRibbonPoint, DoNothing,
     [] { return GetInventoryItem(kRibbon).count == 0 && GetInventoryItem(kStrawHat).count == 1; }},
    {"ground where a list appears", 150, DoNothing, GetWarpListPoint, OfferWarpPlaces,
     [] { return GetWindow(kChooseWarpWnd) != nullptr; }},
    {"an answer in a menu that opens late, and once more after the click", 220, OfferAnswersLate,
     GetAnswerPoint, OfferAnswersLate, [] { return GetWindow(kChooseWnd) == nullptr; }},
};

PlayTask ClickWhileScreenChanges(Player& player) {
    player.SetServerDelay(60);
    for (const auto& moment : kScreenChanges) {
        Me().EndAction();
        std::uint32_t start = timeGetTime();
        co_await player.WaitUntil([=] { return Me().m_state == kStateStand && GetTimeSince(start) > 1000; });
        g_start = Me().GetGoal();
        moment.begin(player);
        start = timeGetTime();
        co_await player.WaitUntil([=] { return GetTimeSince(start) > 1000; });
        const ClickPoint aim = moment.aim();
        for (int click = 0; click < 7; ++click) {
            start = timeGetTime();
            player.ClickAt(aim.x, aim.y);
            co_await player.WaitUntil([=] { return GetTimeSince(start) >= moment.pause / 2; });
            if (click == 0) moment.change(player);
            co_await player.WaitUntil([=] { return GetTimeSince(start) >= moment.pause; });
        }
        co_await player.WaitUntil([=] { return GetTimeSince(start) > 500; });
        EXPECT_TRUE(moment.isRight()) << "clicks at " << moment.what;
        for (const int id : {kJoinPartyAcceptWnd, kCoupleAcceptWnd, kItemWnd, kChooseWarpWnd, kSayDialogWnd})
            g_windowMgr.CloseWindow(id);
    }
}

PlayTask PlayAllClicks(Player& player) {
    co_await LogIn(player, "newcomer");
    // The player is among monsters for minutes and mustn't die.
    player.GetActorOnServer().fight.hp = player.GetActorOnServer().fight.maxHp = 10000;
    co_await ClickOnGround(player);
    co_await ClickOnHareAndItem(player);
    co_await ClickWhileScreenChanges(player);
}

}  // namespace

TEST(Clicks, HitWhatThePlayerAimedAt) { Player().Play(PlayAllClicks); }
