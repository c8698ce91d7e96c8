#include "tests/support/actor_scene.h"

#include <algorithm>

#include "sample/writers/sprite_writer.h"
#include "session/map/server_clock.h"
#include "world/paths/path_finder.h"

Figure::Figure(int id, int job) {
    m_gid = id;
    m_job = job;
    m_moveSpeed = 100;
    LoadSprite("몬스터\\figure");
}

bool Figure::OnProcess() {
    FadeColors();
    ProcessEffectTimers();
    ProcessCombatLog();
    Signs().Process();
    return ProcessState();
}

int Figure::CountMarks(MarkKind kind) const {
    return static_cast<int>(std::ranges::count(Marks().All(), kind, &CMsgEffect::GetMarkKind));
}

ActorScene::ActorScene() {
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

ActorScene::~ActorScene() { g_pathFinder.SetAttr(nullptr); }

Figure* ActorScene::Add(int id, int job, Cell cell) {
    Figure* figure = world.AddActor(std::make_unique<Figure>(id, job));
    figure->PlaceOn(cell);
    return figure;
}

void ActorScene::Pass(int milliseconds) {
    for (; milliseconds > 0; milliseconds -= 16) {
        TestClock::now += 16;
        world.Process();
    }
}

bool ActorScene::IsThere(const CGameActor* actor) const {
    return std::ranges::find(world.GetActors(), actor) != world.GetActors().end();
}
