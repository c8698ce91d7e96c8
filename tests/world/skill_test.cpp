// Tests the units that skills leave on the ground: areas, traps and graffiti.
#include "world/objects/skill.h"

#include <list>
#include <set>

#include "render/frame_timer.h"
#include "render/renderer.h"
#include "tests/support/actor_scene.h"
#include "tests/support/test_clock.h"
#include "world/effects/vex_effect.h"
#include "world/objects/ground_scope.h"
#include "world/skills/show_skill.h"
#include "world/view/view.h"

// Puts ground units into the scene and registers plain effects with a chosen duration, so that the
// tests can count exact ticks of 16 ms.
class SkillTest : public ActorScene {
protected:
    // Replaces the id, job and cell of the given record, so callers set only other fields, such as
    // the owner.
    CSkill* AddSkillUnit(int job, SkillUnitRecord record = {}) {
        static int id = 0;
        record.objectId = ++id;
        record.job = job;
        record.cell = {10, 10};
        CSkill* skill = world.AddSkill(std::make_unique<CSkill>(record.objectId));
        skill->InitFromRecord(record);
        return skill;
    }
    static void Register(int effect, int duration) {
        // A list, because it never moves its elements when it grows. Pointers to rows that were
        // registered earlier stay valid.
        static std::list<EffectRow> rows;
        rows.push_back({.id = effect, .duration = duration, .tick = [](CVexEffect&) {}});
        RegisterEffectRows(&rows.back(), 1);
    }
};

TEST_F(SkillTest, EffectLastsAsLongAsTheUnit) {
    Register(319, 10);
    CSkill* area = AddSkillUnit(131);
    // The effect lasts 10 ticks, so after 100 ticks it can only run because the unit has started
    // it again.
    AdvanceTime(16 * 100);
    EXPECT_TRUE(area->HasEffect(319));
    // If the area's effect is stopped, it starts again by itself.
    area->StopEffect(319);
    EXPECT_FALSE(area->HasEffect(319));
    AdvanceTime(32);
    EXPECT_TRUE(area->HasEffect(319));
    // The effect of the old job must stop at once, without waiting for a tick.
    area->ChangeJob(140);
    EXPECT_FALSE(area->HasEffect(319));
}

TEST_F(SkillTest, EffectRestartsShortlyBeforeItsEnd) {
    Register(316, 30);
    CSkill* area = AddSkillUnit(129);
    // Counts the running copies by stopping them, so none is left after a call.
    const auto count = [area] {
        int running = 0;
        while (area->StopEffect(316)) ++running;
        return running;
    };
    AdvanceTime(16);
    EXPECT_EQ(count(), 1);
    // The effect started in tick 1. Nothing runs in tick 22, and the next copy comes in tick 23.
    // That is 22 ticks after the first start and 8 before the 30 ticks of the effect would be
    // over.
    AdvanceTime(16 * 21);
    EXPECT_EQ(count(), 0);
    AdvanceTime(16);
    EXPECT_EQ(count(), 1);
    // The job stays the same, but the effect starts anew in the next tick instead of after the
    // usual wait.
    area->ChangeJob(129);
    AdvanceTime(16);
    EXPECT_EQ(count(), 1);
}

TEST_F(SkillTest, CloudEffectsOverlap) {
    static int begun;
    // A static variable keeps its value if the test is repeated in the same process.
    begun = 0;
    constexpr int kCloud = 959, kDuration = 30, kOverlap = 20;
    static constexpr EffectRow kRow{.id = kCloud, .duration = kDuration, .tick = [](CVexEffect& fx) {
                                        if (fx.GetFrame() == 0) ++begun;
                                    }};
    RegisterEffectRows(&kRow, 1);
    AddSkillUnit(245);
    // After 10 of 30 ticks there is still one cloud. The second begins within two more ticks, long
    // before the first ends.
    AdvanceTime(16 * (kDuration - kOverlap));
    EXPECT_EQ(begun, 1);
    AdvanceTime(32);
    EXPECT_EQ(begun, 2);
}

TEST_F(SkillTest, TrapsOfOthersAreHidden) {
    // A trap is visible to the account that owns it, here 77, or if its record says so.
    g_session.m_accountId = 77;
    EXPECT_FALSE(AddSkillUnit(145)->m_bodyVisible);
    EXPECT_TRUE(AddSkillUnit(145, {.ownerId = 77})->m_bodyVisible);
    EXPECT_TRUE(AddSkillUnit(145, {.isShown = true})->m_bodyVisible);
    CSkill* trap = AddSkillUnit(145);
    trap->Reveal();
    EXPECT_TRUE(trap->m_bodyVisible);
}

TEST_F(SkillTest, TrapDamageIsSplitIntoHits) {
    TestActor* target = AddActor(5);
    CSkill* trap = AddSkillUnit(145);
    trap->ProcessSkillHit(SkillHitRecord{.damage = 100, .targetId = 5, .hits = 3});
    ASSERT_EQ(target->m_hitQueue.size(), 3u);
    // 100 over 3 hits gives 33 for the last one, in whole numbers. It is due 400 ms after the
    // first.
    EXPECT_EQ(target->m_hitQueue[2].damage, 33);
    EXPECT_EQ(target->m_hitQueue[2].due - target->m_hitQueue[0].due, 400u);
    trap->ProcessSkillHit(SkillHitRecord{.damage = 100, .targetId = 6});  // There is no actor with this id.
}

TEST_F(SkillTest, GroundHitsLastForTheirDuration) {
    static int ticks;
    // Far longer than the 10 seconds of the test, so the effects can't end because of their rows.
    constexpr int kForLong = 9999;
    constexpr struct {
        int skill, life;  // `life` is in milliseconds.
    } kHits[] = {{490, 2400}, {2323, 6240}};
    static constexpr EffectRow kRows[] = {
        {.id = 537, .duration = kForLong, .tick = [](CVexEffect&) { ++ticks; }},
        {.id = 142, .duration = kForLong, .tick = [](CVexEffect&) { ++ticks; }}};
    RegisterEffectRows(kRows, std::size(kRows));
    for (const auto& hit : kHits) {
        ticks = 0;
        ShowSkill(SkillMoment::Hit, {.skillId = hit.skill, .source = AddActor(5), .target = AddActor(6)});
        AdvanceTime(10000);
        // A life of 2400 ms is 150 ticks, and 6240 ms is 390. The result may be off by two ticks.
        EXPECT_NEAR(16 * ticks, hit.life, 32) << hit.skill;
    }
}

TEST_F(SkillTest, TargetAreaTurnsInEveryFrame) {
    CView view(world);
    view.ResetCamera();
    CGroundScope scope({10, 10}, 79, TestClock::now + 1000);
    std::set<std::size_t> pictures;
    ResetFrameTimer();
    for (int picture = 0; picture < 4; ++picture) {  // All four frames are within one tick.
        // Four steps of 4 ms make up one tick of 16 ms. The pictures must differ even where
        // `OnProcess` isn't called, so the turning can't depend on ticks alone.
        TestClock::now += 4;
        if (GetFrameTicks() > 0) scope.OnProcess();
        scope.Render(view.m_viewMatrix);
        pictures.insert(g_renderer->GetSceneHash());
        // Empties the lists, so that each hash covers a single picture.
        g_renderer->ResetLists();
    }
    EXPECT_EQ(pictures.size(), 4u);
}

TEST_F(SkillTest, TargetAreaEndsWithTheCast) {
    EXPECT_EQ(CGroundScope::GetAreaSize(2213), 18);
    EXPECT_EQ(CGroundScope::GetAreaSize(1), 0);
    CGroundScope scope({10, 10}, 2213, TestClock::now + 100);
    EXPECT_TRUE(scope.OnProcess());
    TestClock::now += 101;
    EXPECT_FALSE(scope.OnProcess());
}
