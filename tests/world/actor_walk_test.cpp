/*
 * Sends walk records, stops, hits and state changes to actors in a small scene and checks where
 * they end up and what they show. A walk starts with a tick of the server's clock, and the actor's
 * place along its path follows from the time since then. AdvanceTime moves the test clock and runs
 * the world, so each expectation depends on all the time advanced before it. Setting
 * TestClock::now directly and calling Process once imitates a single late frame instead.
 */
#include "session/map/server_clock.h"
#include "session/skills/status_ids.h"
#include "tests/support/actor_scene.h"
#include "world/paths/walk_targets.h"

namespace {

class ActorWalkTest : public ActorScene {
protected:
    // The comparison is exact, so this holds for an actor that rests on the middle of the cell but
    // not for one that is still passing through. Height is ignored.
    static bool IsOn(const CGameActor& actor, const Cell& cell) {
        const GroundPoint middle = ConvertToWorld(cell);
        return actor.m_pos.x == middle.x && actor.m_pos.z == middle.z;
    }
};

TEST_F(ActorWalkTest, WalksByTheServersClock) {
    TestActor* actor = AddActor(7, kMonster, {5, 5});
    actor->Walk(WalkRecord{g_session.m_serverClock.Now(), {5, 5}, {9, 5}});
    EXPECT_EQ(actor->m_state, kStateWalk);
    EXPECT_FALSE(g_actorCells.IsOccupied({5, 5}));

    AdvanceTime(208);  // About half of the walk, which takes 400 ms.
    // At 100 ms a cell, 208 ms is 2.08 cells. Cells are 5 units wide, so the actor is 0.4 units
    // past the middle of {7, 5}, within the tolerance of 0.6.
    EXPECT_NEAR(actor->m_pos.x, ConvertToWorld({7, 5}).x, 0.6f);
    EXPECT_NEAR(actor->m_rotation, 90, 0.1f) << "the actor looks east";
    EXPECT_NE(actor->m_curMotion, 0) << "the walking animation is played";
    const float halfWay = actor->m_pos.x;
    TestClock::now += 100;  // The next frame is late. The actor must be where the server's clock says.
    world.Process();
    // 100 ms is one cell, so this one frame must cover 5 units.
    EXPECT_NEAR(actor->m_pos.x - halfWay, 5, 1.0f);

    screen.requests.clear();
    // 208 + 100 + 160 = 468 ms, which is more than the 400 ms of the walk. The cell is occupied
    // again once the actor stands.
    AdvanceTime(160);
    EXPECT_TRUE(IsOn(*actor, {9, 5}));
    EXPECT_EQ(actor->m_state, kStateStand);
    EXPECT_TRUE(g_actorCells.IsOccupied({9, 5}));
}

TEST_F(ActorWalkTest, CartFollowsItsActor) {
    TestActor* actor = AddActor(7, 0, {5, 5});
    actor->SetEffectState(kBodyWell, kOptionCart, 0, false);
    actor->Walk(WalkRecord{g_session.m_serverClock.Now(), {5, 5}, {12, 5}});
    AdvanceTime(800);
    ASSERT_TRUE(actor->Marks().Has(kSlotCart));
    const CMsgEffect* cart = actor->Marks().GetAll().front();
    EXPECT_NEAR(cart->m_pos.x, actor->m_pos.x - 5, 0.5f);
    EXPECT_NEAR(cart->m_rotation, 90, 10) << "the cart points east";
}

TEST_F(ActorWalkTest, CatchesUpWithALateWalk) {
    TestActor* actor = AddActor(7, kMonster, {5, 5});
    // By the server's clock this walk ended long ago. The actor still needs more than 160 ms for
    // it, but less than 320 ms instead of the usual 400.
    actor->Walk(WalkRecord{g_session.m_serverClock.Now() - 5000, {5, 5}, {9, 5}});
    AdvanceTime(160);
    EXPECT_EQ(actor->m_state, kStateWalk) << "the actor walks faster instead of jumping";
    AdvanceTime(160);
    EXPECT_TRUE(IsOn(*actor, {9, 5}));

    // A walk to the cell where the actor already is has no path, so it must not leave the actor in
    // the walking state.
    actor->Walk(WalkRecord{g_session.m_serverClock.Now(), {9, 5}, {9, 5}});
    EXPECT_EQ(actor->m_state, kStateStand);
}

TEST_F(ActorWalkTest, LateWalkReachesItsEndDespiteOtherActions) {
    constexpr Cell kKnockedTo{9, 8}, kStop{7, 5};
    const HitRecord plainHit{.damage = 5}, knock{.damage = 5, .knockBack = kKnockedTo};
    const struct {
        const char* what;
        std::function<void(TestActor&)> does;
        // The destination of the walk is the default, so a case names a cell only if its action
        // moves the actor elsewhere.
        Cell end{9, 5};
    } kCases[] = {
        {"the actor sits down", [](TestActor& actor) { actor.SetState(kStateSit); }},
        {"the actor falls asleep", [](TestActor& actor) { actor.Sleep(true); }},
        {"the actor dies", [](TestActor& actor) { actor.SetState(kStateDead); }},
        {"the actor is hit", [&](TestActor& actor) { actor.QueueHit(plainHit); }},
        {"the actor is knocked back", [&](TestActor& actor) { actor.QueueHit(knock); }, kKnockedTo},
        {"the server stops the actor", [&](TestActor& actor) { actor.JumpOrSlideTo(kStop); }, kStop},
    };
    for (int id = 7; const auto& [what, does, end] : kCases) {
        TestActor* actor = AddActor(id++, 0, {5, 5});
        actor->Walk(WalkRecord{g_session.m_serverClock.Now() - 5000, {5, 5}, {9, 5}});
        // After 32 ms the actor is still catching up, so the action interrupts an unfinished walk.
        AdvanceTime(32);
        does(*actor);
        AdvanceTime(640);
        EXPECT_TRUE(IsOn(*actor, end)) << what;
    }
}

TEST_F(ActorWalkTest, StopsOnTheCellOfTheServer) {
    constexpr Cell kOnHisWay{7, 5}, kBeside{7, 6}, kWithoutAWay{2, 15};
    // This type blocks the cell, so no path leads there and the actor has to be put on it
    // directly.
    world.GetAttr()->GetCell(kWithoutAWay.x, kWithoutAWay.y)->type = 1;
    TestActor* actor = AddActor(7);
    for (const Cell& cell : {kOnHisWay, kBeside, kWithoutAWay}) {
        actor->PlaceOn({5, 5});
        actor->Walk(WalkRecord{g_session.m_serverClock.Now(), {5, 5}, {15, 5}});
        AdvanceTime(160);
        actor->JumpOrSlideTo(cell);
        AdvanceTime(48);
        EXPECT_TRUE(IsOn(*actor, cell)) << cell.x << " " << cell.y;
        EXPECT_EQ(actor->m_destCell, cell);
        EXPECT_EQ(actor->m_state, kStateStand);
    }
    actor->Walk(WalkRecord{g_session.m_serverClock.Now(), {5, 5}, {15, 5}});
    // The status is set during the walk and before the server's stop, so the stop reaches an actor
    // that already plays dead.
    actor->ShowStatus(kPlaysDeadStatus, true, 0);
    actor->JumpOrSlideTo(kOnHisWay);
    AdvanceTime(160);
    EXPECT_TRUE(IsOn(*actor, kOnHisWay)) << "an actor that plays dead doesn't continue its walk";
}

TEST_F(ActorWalkTest, AppearsStandingOrWalking) {
    ActorRecord record{.id = 9, .job = kMonster, .cell = {3, 4}, .direction = 2, .speed = 150};
    TestActor* standing = AddActor(-1);
    standing->AppearStanding(record, kAppearFadingIn);
    EXPECT_TRUE(IsOn(*standing, {3, 4}));
    // Direction 2 is west, opposite to the 90 degrees of an actor that walks east.
    EXPECT_EQ(standing->m_rotation, 270);
    EXPECT_EQ(standing->m_color, 0x44ffffffu);
    EXPECT_EQ(world.GetGameActorById(9), standing);

    record.startTick = g_session.m_serverClock.Now();
    record.from = {3, 4, 0, 15};
    record.to = {6, 4};
    record.objectType = kTypePet;
    TestActor* walking = AddActor(-1);
    walking->UpdateWalking(record, true);
    EXPECT_EQ(walking->m_state, kStateWalk);
    const GroundPoint middle = ConvertToWorld({3, 4});
    // The last two numbers of `from` are sixteenths of a cell, with 8 as the middle. For 0 the
    // offset is (0 - 8) * 5 / 16 = -2.5, and for 15 it is (15 - 8) * 5 / 16 = 2.1875.
    EXPECT_FLOAT_EQ(walking->m_pos.x, middle.x - 2.5f);
    EXPECT_FLOAT_EQ(walking->m_pos.z, middle.z + 5 * 7 / 16.0f);
    EXPECT_TRUE(walking->IsPet());
}

TEST_F(ActorWalkTest, PlaysTheMotionsOfItsStates) {
    TestActor* actor = AddActor(7);
    actor->SetState(ActorState{16});  // The animation of this state runs forward and back.
    std::string shown;
    // The samples are 160 ms apart. The frames turn round at 3 and at 1 without showing either of
    // them twice in a row.
    for (int i = 0; i < 9; ++i) {
        AdvanceTime(16);
        shown += static_cast<char>('0' + actor->m_curMotion);
        AdvanceTime(144);
    }
    EXPECT_EQ(shown, "123212321");

    actor->SetState(ActorState{28});  // The animation of this state has five frames and takes a second.
    AdvanceTime(900);
    // Each frame lasts 200 ms, so after 900 ms the last one, with index 4, is shown. The next 200
    // ms pass the end of the animation.
    EXPECT_EQ(actor->m_curMotion, 4);
    AdvanceTime(200);
    EXPECT_EQ(actor->m_state, kStateStand);
    EXPECT_FALSE(actor->HasSpecialMotion());

    actor->SetState(kStateAttack);
    EXPECT_EQ(actor->m_attackFrame, 2) << "the frame in which the weapon hits";
    AdvanceTime(4 * 96 + 32);
    EXPECT_EQ(actor->m_state, kStateStand);
}

}  // namespace
