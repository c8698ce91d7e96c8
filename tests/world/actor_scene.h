// Actors on a small made map, with the clock in the test's hand.
#pragma once

#include "sample/writers/sprite_writer.h"
#include "session/server_clock.h"
#include "tests/support/ui_screen.h"
#include "tests/world/small_map.h"
#include "world/map/world.h"
#include "world/objects/game_actor.h"
#include "world/objects/msg_effect.h"
#include "world/paths/path_finder.h"

// As NPCs and monsters do it, without what only they have.
class Figure : public CGameActor {
public:
    Figure(int id, int job) {
        m_gid = id;
        m_job = job;
        m_moveSpeed = 100;
        LoadSprite("몬스터\\figure");
    }
    bool OnProcess() override {
        ProcessEffectTimers();
        ProcessCombatLog();
        Signs().Process();
        return ProcessState();
    }
    int CountMarks(int kind) const {
        return static_cast<int>(std::ranges::count(Marks().All(), kind, &CMsgEffect::GetMarkKind));
    }
};

// 20 by 20 cells, flat. Every action has four motions of 96 ms; the blow lands in the third of them.
class ActorScene : public testing::Test {
protected:
    static constexpr int kMonster = 1002, kMe = 2000001;

    ActorScene() {
        ActionMotion plain, blow;
        blow.event = 0;
        ActionFile actions{.actions = {104, {plain, plain, blow, plain}}, .events = {"ATK"}};
        screen.Folder().Write("sprite\\몬스터\\figure.act", WriteActions(actions));
        SmallMap(10, 10).Write(screen.Folder());
        g_session.m_accountId = kMe;
        EXPECT_TRUE(world.LoadWorld("small.rsw"));
        g_pathFinder.SetAttr(world.GetAttr());
        g_session.m_serverClock.Set(50000);
    }
    ~ActorScene() override { g_pathFinder.SetAttr(nullptr); }

    Figure* Add(int id, int job = kMonster, Cell cell = {10, 10}) {
        Figure* figure = world.AddActor(std::make_unique<Figure>(id, job));
        figure->PlaceOn(cell);
        return figure;
    }
    // Logic ticks of 16 ms.
    void Pass(int milliseconds) {
        for (; milliseconds > 0; milliseconds -= 16) {
            TestClock::now += 16;
            world.Process();
        }
    }
    bool IsThere(const CGameActor* actor) const {
        return std::ranges::find(world.GetActors(), actor) != world.GetActors().end();
    }

    UIScreen screen;
    CWorld world;
};
