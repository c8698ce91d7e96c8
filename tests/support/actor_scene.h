// Actors on a small made map, with the clock in the test's hand.
#pragma once

#include "tests/support/small_map.h"
#include "tests/support/ui_screen.h"
#include "world/actors/game_actor.h"
#include "world/actors/msg_effect.h"
#include "world/map/world.h"
#include "world/paths/path_finder.h"

// As NPCs and monsters do it, without what only they have.
class TestActor : public CGameActor {
public:
    TestActor(int id, int job);
    bool OnProcess() override;
    int CountMarks(MarkKind kind) const;
};

// 20 by 20 cells, flat. Every action has four motions of 96 ms; the blow lands in the third of them.
class ActorScene : public testing::Test {
protected:
    static constexpr int kMonster = 1002, kMe = 2000001;

    ActorScene();
    ~ActorScene() override;

    TestActor* AddActor(int id, int job = kMonster, Cell cell = {10, 10});
    // Logic ticks of 16 ms.
    void AdvanceTime(int milliseconds);
    bool IsInWorld(const CGameActor* actor) const;

    UIScreen screen;
    CWorld world;
};
