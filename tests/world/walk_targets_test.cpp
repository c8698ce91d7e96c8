/*
 * Checks that an actor's registered cell is occupied, and is free again once the actor is removed
 * by id.
 */
#include "world/paths/walk_targets.h"

#include "tests/support/actor_scene.h"

namespace {

class WalkTargetsTest : public ActorScene {};

}  // namespace

TEST_F(WalkTargetsTest, RemovedActorFreesItsCell) {
    AddActor(7, 1002, {5, 5})->RegisterCell();
    EXPECT_TRUE(g_actorCells.IsOccupied({5, 5}));
    world.RemoveActorById(7);
    EXPECT_FALSE(g_actorCells.IsOccupied({5, 5}));
}
