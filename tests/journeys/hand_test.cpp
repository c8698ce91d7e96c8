// A hand on the mouse: however quickly he clicks, and however late the answers come, he ends where he clicked
// last, or has what he clicked at.
#include <gtest/gtest.h>

#include <algorithm>
#include <cstdlib>
#include <ranges>

#include "platform/clock.h"
#include "sample/servers/zone/innkeeper.h"
#include "sample/servers/zone/zone.h"
#include "sample/things.h"
#include "tests/journeys/hunting.h"
#include "tests/journeys/player.h"
#include "tests/support/held_items.h"
#include "ui/window_mgr.h"
#include "windows/items/item_base_wnd.h"
#include "world/actors/player.h"
#include "world/map/world.h"
#include "world/objects/item.h"
#include "world/paths/walk_targets.h"
#include "world/view/pick.h"
#include "world/view/view.h"

namespace {

// Clicks at screen points on a timer, under several delays of the server's answers, and then
// checks where the player stands or what he holds. FindAim and AimAt look for points on the map
// that no window covers; AtButton and its kin work them out from windows. The first journey takes
// a new aim for every click, the others click on at one point while the picture changes beneath
// it. The last one runs through the table kMoments, whose functions share g_start and whose rows
// follow each other in one running game.
constexpr Cell kHaresHome{42, 32};
constexpr int kHomeRadius = 7;

CPlayer& Me() { return *GetWorld()->GetPlayer(); }

// A diagonal step counts as one, so the radius describes a square: {45, 30} is 3 away, the larger
// of 3 and 2.
int DistanceFromHome(const Cell& cell) {
    return std::max(std::abs(cell.x - kHaresHome.x), std::abs(cell.y - kHaresHome.y));
}

// The cell has a meaning only in aims from FindAim and AimAt; for buttons and the stranger it
// stays at its default.
struct Aim {
    int x = 0, y = 0;  // on the screen
    Cell cell{};
};

// The picture moves on by some frames until the button is down.
constexpr int kSlip = 8, kActorsSlip = 30;  // pixels

// The signs of shops lie on the map, too.
bool IsUnderWindow(const Aim& aim) {
    return std::ranges::any_of(g_windowMgr.Windows(), [&](const auto& window) {
        // Corners in the window's own coordinates, pushed out by 30 pixels, which GetGlobalCoor
        // turns into screen points in place. A window 100 wide at x = 200 thus rules out aims from
        // 171 to 329.
        int left = -kActorsSlip, top = -kActorsSlip;
        int right = window->Width() + kActorsSlip, bottom = window->Height() + kActorsSlip;
        window->GetGlobalCoor(left, top);
        window->GetGlobalCoor(right, bottom);
        return window->IsShown() && window->ShouldDoHitTest() && aim.x > left && aim.x < right &&
               aim.y > top && aim.y < bottom;
    });
}

bool IsOnFreeGround(const Aim& aim) {
    // These cells are only signs for the four corners around the aim. For 400, 300 the ground is
    // probed at x 392 and 408, y 292 and 308, and the actors at x 370 and 430, y 270 and 330. One
    // and the same ground cell at all four means that a small scroll before the click doesn't
    // change the goal.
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
    // If the hunt has drawn him beyond the radius, points up to his goal's present distance will
    // do, as there may be none nearer on the screen. No click then leads further out than he is
    // already going.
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

// The subtraction is unsigned, so it stays right when the millisecond clock wraps round to 0.
int Since(std::uint32_t start) { return static_cast<int>(timeGetTime() - start); }

Journey ClickingOnTheGround(Player& player) {
    for (const int travelTime : {0, 60, 250}) {
        player.SetTravelTime(travelTime);
        for (const int pause : {120, 170, 230, 300}) {
            // Each round starts from a fight, so the clicks have to break off the hunt as well.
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
                // Counted from before the click. With 120 ms from click to click and answers that
                // take 250, the next clicks are made before the first is answered.
                co_await player.Until([=] { return Since(start) >= pause; });
            }
            const std::uint32_t end = timeGetTime();
            co_await player.Until([=] { return Since(end) > 2500; });
            // His place on the client and the one on the server are both checked, as late answers
            // can drive the two apart.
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
    // Measured from his goal, not from where he is at the moment: up to 3 cells off is too near, 4
    // will do.
    if (box == nullptr || IsWithinRange(cell.x, cell.y, from.x, from.y, kLeastWay - 1)) return {};
    const float x = (box->left + box->right) / 2, y = (box->top + box->bottom) / 2;
    const Aim aim{static_cast<int>(x), static_cast<int>(y), cell};
    // Another actor's box may cover the middle of this one; the click would then go to that actor.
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
            // Both variables are written for every actor looked at, but any_of stops at the first
            // one with an aim, so in the end id and aim belong to the same hare.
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
    // Ends the hunt, so that only the walks below and the clicks move him.
    Me().EndAction();
    const CItem& left = *GetWorld()->GetItems().front();
    co_await player.Until([&] {
        // The item may lie at his feet, too near for AimAt. He strolls between x 38 and 46 until
        // it is far enough from his goal and can be clicked at.
        if (Me().MayGoOn()) Me().WalkTo({kHaresHome.x + std::rand() % 9 - 4, kHaresHome.y});
        return (aim = AimAt(left.m_objectId, left.m_pos)).has_value();
    });
    co_await ClickInHaste(player, *aim);
    co_await player.Until([] { return HeldItem(kClover).count == 1; });
    // Once the item is taken, the remaining clicks hit whatever the scrolled picture shows at that
    // point, and they must not send him off.
    const Cell goal = Me().GetGoal();
    EXPECT_TRUE(IsWithinRange(goal.x, goal.y, aim->cell.x, aim->cell.y, 1)) << "he ran on";
}

// --- What clicks in one place mean once something has come there, or gone

constexpr int kStranger = 700000;  // whom the servers don't know
// His goal cell when a moment begins. It is global because kMoments holds plain function pointers,
// which can't capture anything. It must be set before begin is called, since ShowStranger places
// the stranger by it.
Cell g_start;

UIWindow* Open(int id) { return g_windowMgr.GetWindow(id); }

Aim AtButton(int windowId, int id) {
    const auto children = std::views::reverse(Open(windowId)->Children());  // a list may have its id, too
    // The window must be open and have a child with this id, as the result is used straight away.
    const auto& button =
        *std::ranges::find(children, id, [](const std::unique_ptr<UIWindow>& child) { return child->Id(); });
    // The middle in the button's own coordinates, 20, 10 for one of 40 by 20, which the next call
    // moves to its place on the screen.
    Aim aim{button->Width() / 2, button->Height() / 2};
    button->GetGlobalCoor(aim.x, aim.y);
    return aim;
}

void ShowStranger(Player& player) {
    Being stranger;
    stranger.id = kStranger;
    stranger.place = {"meadow", {g_start.x + 4, g_start.y}};
    ShowTo(player.OnServer(), stranger);
}
Aim AtStranger() {
    const PickBox& box = *g_actorPickTree.Find(kStranger);
    return {static_cast<int>(box.left + box.right) / 2, static_cast<int>(box.top + box.bottom) / 2};
}
void HideStranger(Player& player) {
    Zone::Tell(player.OnServer(), PacketWriter(kTellVanish).U32(kStranger).U8(kHasLeftSight));
}

void Invite(Player& player) {
    Zone::Tell(player.OnServer(),
               PacketWriter(kTellPartyInvitationV2).U32(7).FixedText("Hikers", kNameBytes));
}
void InviteAndPropose(Player& player) {
    Zone::Tell(player.OnServer(),
               PacketWriter(kTellMarriageAsked).U32(8).U32(9).FixedText("Ann", kNameBytes));
    Invite(player);
}
void InviteTwice(Player& player) {
    Invite(player);
    Zone::Tell(player.OnServer(),
               PacketWriter(kTellPartyInvitationV2).U32(8).FixedText("Bakers", kNameBytes));
}
Aim AtFirstInvitation() { return AtButton(kJoinPartyAcceptWnd, kIdOk); }
Aim AtInvitation() {  // where it will be
    // Opened only to learn where its button will be; that holds as long as the window comes up in
    // the same place again.
    g_windowMgr.MakeWindow(kJoinPartyAcceptWnd);
    const Aim aim = AtButton(kJoinPartyAcceptWnd, kIdOk);
    g_windowMgr.CloseWindow(kJoinPartyAcceptWnd);
    return aim;
}
Aim AtUpperQuestion() {
    UIWindow* const upper = Open(kJoinPartyAcceptWnd);
    // With the same corner for both and the invitation on top, a click that comes after the
    // invitation has closed lands on the other question.
    Open(kCoupleAcceptWnd)->Move(upper->X(), upper->Y());
    g_windowMgr.MoveToTop(upper);
    return AtButton(kJoinPartyAcceptWnd, kIdOk);
}

Aim AtCross() { return AtButton(kItemWnd, kIdClose); }
void OpenBag(Player&) {  // with its cross above free ground
    UIWindow* const bag = g_windowMgr.MakeWindow(kItemWnd);
    // Moved off to the left first, or the bag itself would keep FindAim from the ground it covers.
    bag->Move(-500, 0);
    const Aim ground = FindAim(), cross = AtCross();
    // The cross was measured with the bag at -500, hence the extra shift. With ground at 450, 400
    // and the cross at -300, 10 the bag goes to 250, 390, which puts the cross at 450, 400.
    bag->Move(ground.x - cross.x - 500, ground.y - cross.y);
}

void OpenGear(Player&) {
    // AtRibbon reckons with this very position, so the two must be changed together.
    g_windowMgr.MakeWindow(kItemWnd)->Move(500, 100);
    static_cast<UIItemBaseWnd*>(Open(kItemWnd))->OnTab(1);
}
Aim AtRibbon() {
    const auto& items = static_cast<UIItemBaseWnd*>(Open(kItemWnd))->Items();
    // The index among the shown items serves as the column, which is right while the ribbon lies
    // in the first row. Index 2 gives a point two and a half cells from the grid's left edge.
    const auto place = std::ranges::find(items, std::to_string(kRibbon), &ItemInfo::itemName) - items.begin();
    constexpr int kCell = UIItemBaseWnd::kCell;
    return {500 + UIItemBaseWnd::kGridLeft + static_cast<int>(place) * kCell + kCell / 2,
            100 + UIItemBaseWnd::kGridTop + kCell / 2};
}

void OfferPlaces(Player& player) {
    PacketWriter packet(kTellWarpPlaces);
    packet.U16(27);
    for (const char* map : {"meadow.gat", "room.gat", "", ""}) packet.FixedText(map, 16);
    Zone::Tell(player.OnServer(), packet);
}
Aim AtPlaces() {  // where they will be
    g_windowMgr.MakeWindow(kChooseWarpWnd);
    const Aim aim = AtButton(kChooseWarpWnd, kIdOk);
    g_windowMgr.CloseWindow(kChooseWarpWnd);
    return aim;
}

// So late that clicks fall between two menus.
void OfferAnswersAtLeisure(Player& player) {
    // The longer delay stays set afterwards; as this moment is the last in the table, no other
    // runs with it.
    player.SetTravelTime(400);
    Say(player.OnServer(), kStranger, "Well?");
    OfferAnswers(player.OnServer(), kStranger, "Yes:No");
}
Aim AtAnswer() { return AtButton(kChooseWnd, kIdOk); }

void ChangeNothing(Player&) {}
bool HasSetOut() { return Me().GetGoal() != g_start; }

// The pause decides what is right in the end. At 150 ms the series that answers one question must
// not answer the one beneath it. At 700 ms the invitation is sent 350 ms after the first click,
// and the six clicks that follow must still leave it open.
constexpr struct {
    const char* what;
    int pause;               // from click to click
    void (*begin)(Player&);  // what is there first
    Aim (*aim)();
    void (*change)(Player&);  // once he has clicked
    bool (*isRight)();        // in the end
} kMoments[] = {
    {"a passer-by who leaves", 220, ShowStranger, AtStranger, HideStranger, HasSetOut},
    {"the cross of a window", 220, OpenBag, AtCross, ChangeNothing, HasSetOut},
    {"ground where a question appears", 700, ChangeNothing, AtInvitation, Invite,
     [] { return Open(kJoinPartyAcceptWnd) != nullptr; }},
    {"a question above another", 150, InviteAndPropose, AtUpperQuestion, ChangeNothing,
     [] { return Open(kJoinPartyAcceptWnd) == nullptr && Open(kCoupleAcceptWnd) != nullptr; }},
    {"a question before the next", 700, InviteTwice, AtFirstInvitation, ChangeNothing,
     [] { return Open(kJoinPartyAcceptWnd) != nullptr; }},
    {"the item before another", 150, OpenGear, AtRibbon, ChangeNothing,
     [] { return HeldItem(kRibbon).count == 0 && HeldItem(kStrawHat).count == 1; }},
    {"ground where a list appears", 150, ChangeNothing, AtPlaces, OfferPlaces,
     [] { return Open(kChooseWarpWnd) != nullptr; }},
    {"an answer, and the next one", 220, OfferAnswersAtLeisure, AtAnswer, OfferAnswersAtLeisure,
     [] { return Open(kChooseWnd) == nullptr; }},
};

Journey ClickingAtWhatChanges(Player& player) {
    player.SetTravelTime(60);
    for (const auto& moment : kMoments) {
        Me().EndAction();
        std::uint32_t start = timeGetTime();
        // A second at rest lets late answers to the moment before come in; only then can his goal
        // serve as g_start for HasSetOut.
        co_await player.Until([=] { return Me().m_state == kStateStand && Since(start) > 1000; });
        g_start = Me().GetGoal();
        moment.begin(player);
        start = timeGetTime();
        co_await player.Until([=] { return Since(start) > 1000; });
        // Worked out once, a second after begin, when its packets have arrived. All seven clicks
        // go to this point, whatever lies there by then.
        const Aim aim = moment.aim();
        for (int click = 0; click < 7; ++click) {
            start = timeGetTime();
            player.ClickAt(aim.x, aim.y);
            co_await player.Until([=] { return Since(start) >= moment.pause / 2; });
            if (click == 0) moment.change(player);
            co_await player.Until([=] { return Since(start) >= moment.pause; });
        }
        co_await player.Until([=] { return Since(start) > 500; });
        EXPECT_TRUE(moment.isRight()) << "clicks at " << moment.what;
        // A window left open could cover the next aim or make the next isRight true from the
        // start.
        for (const int id : {kJoinPartyAcceptWnd, kCoupleAcceptWnd, kItemWnd, kChooseWarpWnd, kSayDialogWnd})
            g_windowMgr.CloseWindow(id);
    }
}

Journey AllClicks(Player& player) {
    co_await LogIn(player, "newcomer");
    player.OnServer().fight.hp = player.OnServer().fight.maxHp = 10000;  // he is among beasts for minutes
    co_await ClickingOnTheGround(player);
    co_await ClickingAtAHareAndAnItem(player);
    co_await ClickingAtWhatChanges(player);
}

}  // namespace

TEST(Hand, EndsWhereItClickedLast) { Player().Play(AllClicks); }
