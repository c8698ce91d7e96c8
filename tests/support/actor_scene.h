// Actors on a small generated map. Time stands still until the test moves it.
#pragma once

#include "tests/support/small_map.h"
#include "tests/support/ui_screen.h"
#include "world/actors/game_actor.h"
#include "world/actors/msg_effect.h"
#include "world/map/world.h"
#include "world/paths/path_finder.h"

// An actor with only the behaviour that NPCs and monsters have in common.
class TestActor : public CGameActor {
public:
    TestActor(int id, int job);
    bool OnProcess() override;
    int CountMarks(MarkKind kind) const;
};

// A flat map of 20 x 20 cells. Each animation of the actors has four frames of 96 ms. An attack hits in the
// third frame.
class ActorScene : public testing::Test {
protected:
    static constexpr int kMonster = 1002, kMe = 2000001;

    ActorScene();
    ~ActorScene() override;

    TestActor* AddActor(int id, int job = kMonster, Cell cell = {10, 10});
    // Runs a logic tick for every 16 ms.
    void AdvanceTime(int milliseconds);
    bool IsInWorld(const CGameActor* actor) const;

    UIScreen screen;
    CWorld world;
};
