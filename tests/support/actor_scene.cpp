/*
 * Builds a small world for actor tests and moves its time. The constructor writes the action file
 * and the map before it loads the world, then gives the world's cells to the global path finder.
 * AddActor places actors in that world, and AdvanceTime moves the test clock and runs them.
 */
#include "tests/support/actor_scene.h"

#include <algorithm>

#include "sample/writers/sprite_writer.h"
#include "session/map/server_clock.h"
#include "world/paths/path_finder.h"

TestActor::TestActor(int id, int job) {
    m_gid = id;
    m_job = job;
    m_moveSpeed = 100;
    LoadSprite("몬스터\\figure");
}

bool TestActor::OnProcess() {
    FadeToStatusColor();
    ProcessEffectTimers();
    ProcessCombatLog();
    Windows().Process();
    return ProcessState();
}

int TestActor::CountMarks(MarkKind kind) const {
    return static_cast<int>(std::ranges::count(Marks().GetAll(), kind, &CMsgEffect::GetMarkKind));
}

ActorScene::ActorScene() {
    ActionMotion plain, hit;
    // The event is an index into the file's event names, so 0 stands for "ATK". The third of the
    // four frames carries it in all 104 actions.
    hit.event = 0;
    ActionFile actions{.actions = {104, {plain, plain, hit, plain}}, .events = {"ATK"}};
    screen.Folder().Write("sprite\\몬스터\\figure.act", WriteActions(actions));
    SmallMap(10, 10).Write(screen.Folder());
    g_session.m_accountId = kMe;
    EXPECT_TRUE(world.LoadWorld("small.rsw"));
    g_pathFinder.SetAttr(world.GetAttr());
    g_session.m_serverClock.Set(50000);
}

// The path finder is global and outlives this world, so it mustn't keep the world's attributes.
ActorScene::~ActorScene() { g_pathFinder.SetAttr(nullptr); }

TestActor* ActorScene::AddActor(int id, int job, Cell cell) {
    TestActor* figure = world.AddActor(std::make_unique<TestActor>(id, job));
    figure->PlaceOn(cell);
    return figure;
}

void ActorScene::AdvanceTime(int milliseconds) {
    // Time moves in whole ticks and is rounded up: 20 ms runs two ticks, which is 32 ms.
    for (; milliseconds > 0; milliseconds -= 16) {
        TestClock::now += 16;
        world.Process();
    }
}

bool ActorScene::IsInWorld(const CGameActor* actor) const {
    return std::ranges::find(world.GetActors(), actor) != world.GetActors().end();
}
