// Tests NPCs, monsters, pets and companions.
#include "world/actors/npc.h"

#include "render/renderer.h"
#include "sample/writers/figure_model.h"
#include "sample/writers/model_writer.h"
#include "sample/writers/sprite_writer.h"
#include "session/companions/companions.h"
#include "session/map/server_clock.h"
#include "session/session_tables.h"
#include "session/skills/status_ids.h"
#include "tests/support/actor_scene.h"
#include "ui/actor_windows.h"
#include "world/actors/granny_actor.h"
#include "world/effects/vex_effect.h"
#include "world/higher_layers.h"
#include "world/paths/walk_targets.h"

// Adds NPCs that are ready to be tested: they stand on {10, 10} with a known sprite, whatever
// their job is.
class NpcTest : public ActorScene {
protected:
    // All NPCs of this test have the same sprite, which `ActorScene` creates.
    CGameActor* AddNpc(int id, int job, ActorRecord record = {}) {
        // The id, job and cell of the given record are overwritten, so callers use it for other
        // fields such as the object type.
        record.id = id;
        record.job = job;
        record.cell = {10, 10};
        record.speed = record.speed != 0 ? record.speed : 100;
        CGameActor* npc = world.AddActor(MakeNpc(job));
        npc->AppearStanding(record);
        npc->LoadSprite("몬스터\\figure");
        // The state is set after the sprite is loaded, so the standing action is chosen with this
        // sprite in place.
        npc->SetState(kStateStand);
        return npc;
    }
};

TEST_F(NpcTest, MonsterWalksFightsAndDies) {
    CGameActor* monster = AddNpc(1, kMonster);
    monster->Walk(WalkRecord{g_session.m_serverClock.Now(), {10, 10, 8, 8}, {13, 10}});
    EXPECT_EQ(monster->m_state, kStateWalk);
    // Base actions are multiples of 8. For monsters, 0 is standing, 8 walking, 16 attacking, 24
    // flinching and 32 dying.
    EXPECT_EQ(monster->m_baseAction, 8);
    EXPECT_FALSE(g_actorCells.IsOccupied({10, 10}));
    AdvanceTime(600);
    EXPECT_EQ(monster->m_state, kStateStand);
    EXPECT_EQ(ConvertToCell(monster->m_pos.x, monster->m_pos.z), (Cell{13, 10}));

    CGameActor* other = AddNpc(2, kMonster);
    monster->ProcessAttack(AttackRecord{.damage = 5, .targetId = 2});
    EXPECT_EQ(monster->m_baseAction, 16);
    // The hit arrives some time after the attack begins. The loop waits up to 40 * 16 = 640 ms and
    // ends as soon as the target flinches, because that state passes again.
    for (int i = 0; i < 40 && other->m_state != kStateHit; ++i) AdvanceTime(16);
    EXPECT_EQ(other->m_baseAction, 24);  // The target flinches.
    AdvanceTime(1000);
    EXPECT_EQ(other->m_state, kStateStand);

    // An actor that is busy doesn't flinch, and a dead one stays dead.
    other->SetAction(48, kMotionOnce);
    other->UpdateDirAction();
    other->SetState(kStateHit);
    EXPECT_EQ(other->m_baseAction, 48);
    // Unlike a flinch, death replaces the action that is still playing.
    other->OnDied();
    EXPECT_EQ(other->m_baseAction, 32);
    other->SetState(kStateHit);
    EXPECT_EQ(other->m_state, kStateDead);
    // The dead monster leaves the world by itself within this time.
    AdvanceTime(500);
    EXPECT_FALSE(IsInWorld(other));
}

TEST_F(NpcTest, LullabyStopsTheMotionOfMonsters) {
    constexpr int kMotion = 96;
    CGameActor* monster = AddNpc(1, kMonster);
    monster->ShowStatus(kLullabyStatus, true, 0);
    // This is the length of one frame plus 16 ms, so a monster that isn't held would have moved on
    // to frame 1.
    AdvanceTime(kMotion + 16);
    EXPECT_EQ(monster->m_curMotion, 0);
    monster->ShowStatus(kLullabyStatus, false, 0);
    AdvanceTime(kMotion + 16);
    EXPECT_EQ(monster->m_curMotion, 1);
    // A flinch after the lullaby must run to its end, which shows that the motion isn't held any
    // longer.
    monster->SetState(kStateHit);
    AdvanceTime(1000);
    EXPECT_EQ(monster->m_state, kStateStand);
}

TEST_F(NpcTest, MonsterStopsWhenItUsesASkill) {
    for (const ActorState state : {kStateUseSkill, kStateCast, kStateGesture, kStateSpecial}) {
        CGameActor* monster = AddNpc(1, kMonster);
        monster->Walk(WalkRecord{g_session.m_serverClock.Now(), {10, 10, 8, 8}, {13, 10}});
        // Three cells take about 300 ms, so the monster is in the middle of its walk when the
        // state changes, and its base action has to go from 8 back to 0.
        AdvanceTime(100);
        monster->SetState(state);
        EXPECT_EQ(monster->m_baseAction, 0) << state;
        // The next pass uses the same id again.
        world.RemoveObject(monster);
    }
}

TEST_F(NpcTest, EachKindHasItsOwnActions) {
    // The job decides which class MakeNpc creates, while the type comes with the record.
    // Mercenaries have a different order of actions, so their numbers differ from the others'.
    constexpr struct {
        int job;
        ObjectType type;
        int attack, skill, dead;
    } kKinds[] = {{kMonster, kTypeNpc, 16, 0, 32},
                  {6052, kTypeHomunculus, 16, 40, 32},
                  {6017, kTypeMercenary, 80, 96, 64},
                  {1500, kTypeCompanion, 16, 40, 32}};
    for (const auto& kind : kKinds) {
        SCOPED_TRACE(kind.job);
        CGameActor* npc = AddNpc(5, kind.job, {.objectType = kind.type});
        npc->SetState(kStateUseSkill);
        EXPECT_EQ(npc->m_baseAction, kind.skill);
        npc->SetState(kStateAttack);
        EXPECT_EQ(npc->m_baseAction, kind.attack);
        // Death comes last, because a dead actor can refuse the states that follow, as it does
        // with a flinch.
        npc->SetState(kStateDead);
        EXPECT_EQ(npc->m_baseAction, kind.dead);
        world.RemoveObject(npc);
    }
    CGameActor* innkeeper = AddNpc(6, 60);
    innkeeper->SetState(kStateAttack);
    EXPECT_EQ(innkeeper->m_baseAction, 0);  // Unlike monsters, human NPCs can only stand.
}

TEST_F(NpcTest, PetPlaysItsTrickOnce) {
    CGameActor* pet = AddNpc(7, kMonster, {.objectType = kTypePet});
    // The trick waits in this field until the pet next stands. It is then cleared, so standing
    // again doesn't repeat it.
    pet->m_performance = 3;
    pet->SetState(kStateStand);
    EXPECT_EQ(pet->m_baseAction, 56);
    EXPECT_EQ(pet->m_performance, 0);
    AdvanceTime(500);
    EXPECT_EQ(pet->m_baseAction, 0);
}

TEST_F(NpcTest, IdlePetTalksSometimes) {
    constexpr int kTimes = 40, kAWhile = 3100;
    CGameActor* pet = AddNpc(7, kMonster, {.objectType = kTypePet});
    g_session.m_pet.actorId = 7;
    g_session.m_pet.job = kMonster;
    int talks = 0;
    for (int i = 0; i < kTimes; ++i) {
        // Leaving the standing state and returning to it makes the pet idle anew in each pass.
        pet->SetState(kStateAttack);
        pet->SetState(kStateStand);
        // Requests of earlier passes must not count, so each pass adds one talk at most.
        screen.requests.clear();
        AdvanceTime(kAWhile);
        if (screen.HasRequested(kModePetReaction)) ++talks;
    }
    // Whether the pet talks is left to chance, so the limits are wide: 5 to 19 talks in 40 passes
    // are accepted.
    EXPECT_GT(talks, kTimes / 10);
    EXPECT_LT(talks, kTimes / 2);
}

TEST_F(NpcTest, HomunculusShowsItsHpAndOrders) {
    g_session.m_homun.actorId = 8;
    g_session.m_homun.hp = 30;
    g_session.m_homun.maxHp = 40;
    CGameActor* servant = AddNpc(8, 6001);
    AdvanceTime(16);
    ASSERT_NE(servant->Windows().GetHpBar(), nullptr);
    UIWindow* gauge = servant->Windows().GetHpBar();
    // A second call must keep the existing window. Its values of 1 and 2 don't last either, since
    // the gauge takes the HP from the session when it is processed.
    servant->Windows().ShowHpBar(1, 2);
    EXPECT_EQ(servant->Windows().GetHpBar(), gauge);
    gauge->OnProcess();
    EXPECT_EQ(servant->Windows().GetHpBar()->GetHp(), 30);

    // The destination of the homunculus stays marked until it arrives there, even if other actors stop.
    g_session.m_homun.order.hasMove = true;
    AddNpc(9, kMonster)->SetState(kStateStand);
    EXPECT_TRUE(g_session.m_homun.order.hasMove);
    servant->SetState(kStateStand);
    EXPECT_FALSE(g_session.m_homun.order.hasMove);

    // The monster with id 9 was added above. Marks follow the order when the world is processed,
    // hence the short wait after each change.
    g_session.m_homun.order = {.targetId = 9, .hasTarget = true};
    AdvanceTime(16);
    CGameActor* target = world.GetGameActorById(9);
    EXPECT_TRUE(target->Marks().Has(kSlotCompanionTarget));
    // The target's id stays in the order, so it is the flag that decides whether the mark is
    // shown.
    g_session.m_homun.order.hasTarget = false;
    AdvanceTime(16);
    EXPECT_FALSE(target->Marks().Has(kSlotCompanionTarget));
}

TEST_F(NpcTest, HpBarIsHiddenWithItsActor) {
    CGameActor* monster = AddNpc(10, kMonster);
    for (const ActorOption option : {kOptionHidden, kOptionCloaked, kOptionInvisible}) {
        // Removes the option of the previous pass, which would otherwise still hide the bar.
        monster->SetEffectState(kBodyWell, 0, 0, false);
        monster->Windows().ShowHpBar(1, 2);
        monster->Windows().UpdatePositions();
        EXPECT_TRUE(monster->Windows().GetHpBar()->IsShown());
        monster->SetEffectState(kBodyWell, option, 0, false);
        // Changing the option doesn't have to hide the bar at once. It is checked after the
        // positions are updated, as that is done for each frame.
        monster->Windows().UpdatePositions();
        EXPECT_FALSE(monster->Windows().GetHpBar()->IsShown()) << option;
    }
}

TEST_F(NpcTest, QuestMarkFollowsTheServer) {
    // Answers for every NPC with the same mark, which the test changes while the NPC is in the
    // world. An icon of 0 means no mark.
    struct Game : WorldGame {
        NpcMark GetNpcMark(int) override { return mark; }
        NpcMark mark{1, 1};
    } game;
    SetWorldGame(&game);
    CGameActor* npc = AddNpc(10, 60);
    AdvanceTime(32);
    ASSERT_EQ(npc->Marks().GetAll().size(), 1u);
    game.mark.icon = 0;
    AdvanceTime(32);
    EXPECT_TRUE(npc->Marks().GetAll().empty());
    // `game` is a local variable, so the world must not keep a pointer to it after the test.
    SetWorldGame(nullptr);
}

TEST_F(NpcTest, NpcsWithoutASpriteOccupyNoCell) {
    // The row is registered through a pointer, so it is static and outlives the test.
    static constexpr EffectRow kRow{.id = 900, .duration = 1000, .tick = [](CVexEffect&) {}};
    RegisterEffectRows(&kRow, 1);
    // For this job, the speed is the id of the effect to play, here 900. AddNpc keeps it because
    // it isn't 0.
    CGameActor* source = AddNpc(11, 104, {.speed = 900, .xSize = 3, .ySize = 2});
    // Heights grow downwards, so this is 10 units above the ground.
    EXPECT_FLOAT_EQ(source->m_pos.y, GetMapGrid().GetHeight(source->m_pos.x, source->m_pos.z) - 10);
    EXPECT_FALSE(g_actorCells.IsOccupied({10, 10}));
    // The effect has to start between 2900 and 3100 ms after the NPC appears.
    AdvanceTime(2900);
    EXPECT_FALSE(source->HasEffect(900));
    AdvanceTime(200);
    EXPECT_TRUE(source->HasEffect(900));
}

TEST_F(NpcTest, UnreadableModelsGetTheDefaultSprite) {
    constexpr int kUsualJob = 46, kFlagJob = 722, kNewKind = 3000;
    IdTable<std::string>& names = g_session.m_tables.classNames;
    // The table needs one entry more than the highest job, so that the index 3000 exists.
    names.Reset(kNewKind + 1, "");
    names.Set(kUsualJob, "usual");
    names.Set(kFlagJob, "flag_1.gr2");
    names.Set(kNewKind, "new");
    screen.Folder().Write("model\\3dmob\\flag_1.gr2", "another format");
    screen.Folder().Write("sprite\\NPC\\usual.act", WriteActions({.actions = {8, {ActionMotion{}}}}));
    screen.Folder().Write("sprite\\NPC\\usual.spr", WriteSpriteSheet({}));
    // The flag has a model file that can't be read, and the new kind has no files at all. Both
    // must end up with the sprite of job 46.
    for (const int job : {kFlagJob, kNewKind}) {
        const auto actor = MakeNpc(job);
        actor->LoadBodyRes(job, 0);
        EXPECT_TRUE(std::string_view(actor->GetActName()).ends_with("usual.act")) << job;
    }
    // Falling back to the default sprite must not be reported as an error.
    EXPECT_EQ(screen.Folder().Errors(), std::vector<std::string>{});
}

TEST_F(NpcTest, SkeletalModelsAttackAndDie) {
    screen.Folder().Write("model\\3dmob\\figure_9.gr2", WriteGrannyFile(MakeFigure()));
    // The motions are found by the number in the model's name: figure_9.gr2 uses files that begin
    // with 9_.
    for (const auto& [motion, file] : {std::pair{kGrannyAttack, "9_attack.gr2"}, {kGrannyDead, "9_dead.gr2"}})
        screen.Folder().Write(std::string("model\\3dmob_bone\\") + file,
                              WriteGrannyFile(MakeFigureMotion(motion)));
    C3dGrannyGameActor* figure = world.AddActor(std::make_unique<C3dGrannyGameActor>("figure_9.gr2"));
    figure->AppearStanding(ActorRecord{.id = 12, .job = 1287, .cell = {10, 10}});
    figure->SetState(kStateAttack);
    AdvanceTime(100);
    EXPECT_EQ(figure->m_state, kStateAttack);
    // The attack still plays after 100 ms and must have ended by itself after 3100 ms.
    AdvanceTime(3000);
    EXPECT_EQ(figure->m_state, kStateStand);
    figure->OnDied();
    AdvanceTime(32);
    EXPECT_FALSE(IsInWorld(figure));
}
