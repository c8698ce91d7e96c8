/*
 * Turns attacks, skills and deaths into queued hits, and checks when those hits change an actor's
 * marks, state, colour and position. A test typically hands a record to ProcessAttack or
 * ProcessSkillHit, which puts entries with a due time into the target's m_hitQueue. The queue can
 * therefore be inspected at once, while the visible results need AdvanceTime first. Both actors
 * and the test clock are shared by the whole fixture, so what an earlier step left queued or shown
 * is still there in the next step unless enough time is let pass.
 */
#include <limits>
#include <map>
#include <set>

#include "sample/writers/sprite_writer.h"
#include "session/character/jobs.h"
#include "session/higher_layers.h"
#include "session/map/server_clock.h"
#include "session/skills/effect_ids.h"
#include "session/skills/skill_ids.h"
#include "tests/support/actor_scene.h"
#include "world/actors/corpse.h"
#include "world/actors/projectiles.h"
#include "world/effects/vex_effect.h"
#include "world/skills/poses.h"

namespace {

// That is 192 ms. Tests look 16 ms before or after this moment, so that the tick in which the hit
// lands is clearly on one side.
constexpr int kTimeUntilHit = 2 * 96;  // In milliseconds, from the start of an attack to its hit.

// The target stands one cell further along x than the attacker, which gives the rotation of 90
// that the tests expect.
class ActorCombatTest : public ActorScene {
protected:
    TestActor* attacker = AddActor(1, 4002, {5, 5});
    TestActor* target = AddActor(2, kMonster, {6, 5});

    // Fills in the target, so records in the tests can leave targetId out. The record is taken by
    // value, so the caller's copy stays as it was.
    void Attack(AttackRecord attack) {
        attack.targetId = target->m_gid;
        attacker->ProcessAttack(attack);
    }
    // Returns the number that is shown above the target.
    std::string ReadNumber(MarkKind kind) const {
        // Each digit is a mark of its own: m_curMotion is its value and m_xShift its place. The
        // map sorts by place, so the order in which the marks were attached doesn't matter.
        // Without a mark of this kind the result is an empty string, which the case of a miss
        // relies on.
        std::map<int, char> digits;  // From left to right.
        for (const CMsgEffect* mark : target->Marks().GetAll())
            if (mark->GetMarkKind() == kind)
                digits[mark->m_xShift] = static_cast<char>('0' + mark->m_curMotion);
        std::string number;
        for (const auto& [x, digit] : digits) number += digit;
        return number;
    }
};

TEST_F(ActorCombatTest, HitsLandWhenTheWeaponStrikes) {
    Attack({.damage = 100, .type = kHitMulti, .hits = 3});
    EXPECT_EQ(attacker->m_state, kStateAttack);
    EXPECT_NEAR(attacker->m_rotation, 90, 0.1f);
    ASSERT_EQ(target->m_hitQueue.size(), 3u);
    // Integer division shares out the damage: 100 / 3 = 33 for each hit, and the remainder is
    // dropped. The running totals are 33, 66 and 99, so the last total shown is 99 and not 100.
    for (int i = 0; i < 3; ++i) {
        EXPECT_EQ(target->m_hitQueue[i].damage, 33);
        EXPECT_EQ(target->m_hitQueue[i].total, 33 * (i + 1));
    }
    // 176 ms have passed here, and 208 ms after the next call, so the first hit must land between
    // the two. The later hits are still queued then, which is why the total is also 33.
    AdvanceTime(kTimeUntilHit - 16);
    EXPECT_TRUE(target->Marks().GetAll().empty());
    AdvanceTime(32);
    EXPECT_EQ(ReadNumber(kMarkComboDigit), "33");
    EXPECT_EQ(ReadNumber(kMarkTotalDigit), "33");
    EXPECT_EQ(target->m_state, kStateHit);
    AdvanceTime(400);
    EXPECT_TRUE(target->m_hitQueue.empty());
    EXPECT_EQ(ReadNumber(kMarkTotalDigit), "99") << "the new total replaces the old one";
}

TEST_F(ActorCombatTest, FasterAttacksHitSooner) {
    // Measures in ticks of 16 ms how long the queue takes to empty. The wait of 2000 ms lets the
    // previous attack finish, so both measurements start from rest.
    const auto getTimeUntilHit = [&](int attackMotion) {
        AdvanceTime(2000);
        Attack({.damage = 1, .attackMotion = attackMotion});
        int time = 0;
        for (; !target->m_hitQueue.empty(); time += 16) AdvanceTime(16);
        return time;
    };
    const int usual = getTimeUntilHit(432), quick = getTimeUntilHit(216);
    // Each time is rounded to whole ticks, so the comparison allows a difference of two ticks.
    EXPECT_NEAR(quick, usual / 2, 32);
}

TEST_F(ActorCombatTest, HitShowsAFlashAndARing) {
    // The tick does nothing, because the test only asks whether the effect is present.
    static constexpr EffectRow kRing{.id = kHitRingEffect, .duration = 10, .tick = [](CVexEffect&) {}};
    RegisterEffectRows(&kRing, 1);
    Attack({.damage = 1});
    EXPECT_FALSE(target->m_useFixedColor || target->HasEffect(kHitRingEffect));
    AdvanceTime(kTimeUntilHit + 16);
    EXPECT_TRUE(target->m_useFixedColor && target->HasEffect(kHitRingEffect));
    AdvanceTime(400);
    EXPECT_FALSE(target->m_useFixedColor || target->HasEffect(kHitRingEffect));
}

TEST_F(ActorCombatTest, CasterFacesAMovingTarget) {
    // The target is set by hand, as no attack is processed here. The caster has to follow the
    // target by itself while it stays in the casting state.
    attacker->m_targetId = target->m_gid;
    attacker->SetState(kStateCast);
    // From {5, 5}, a target further along x is at 90 degrees and one further along y is at 180.
    for (const auto& [cell, facing] : {std::pair{Cell{12, 5}, 90}, {Cell{5, 12}, 180}}) {
        target->PlaceOn(cell);
        AdvanceTime(1700);
        EXPECT_NEAR(attacker->m_rotation, static_cast<float>(facing), 0.1f);
    }
}

TEST_F(ActorCombatTest, WeakMultipleHitsArentMisses) {
    // Plain division would give 2 / 3 = 0 for each hit, and a hit of 0 is shown as a miss. Each
    // hit therefore counts at least 1, and the running total stops at 2 instead of reaching 3.
    Attack({.damage = 2, .type = kHitMulti, .hits = 3});
    ASSERT_EQ(target->m_hitQueue.size(), 3u);
    EXPECT_EQ(target->m_hitQueue[2].damage, 1);
    EXPECT_EQ(target->m_hitQueue[2].total, 2) << "the total isn't larger than the damage";
}

TEST_F(ActorCombatTest, SecondWeaponHitsLater) {
    Attack({.damage = 10, .secondDamage = 4});
    ASSERT_EQ(target->m_hitQueue.size(), 2u);
    EXPECT_EQ(target->m_hitQueue[1].damage, 4);
    // The second weapon has its own entry in the queue, due 350 ms after the first.
    EXPECT_EQ(target->m_hitQueue[1].due - target->m_hitQueue[0].due, 350u);
    // No time has passed, so the two earlier hits are still queued, and the single new one makes
    // three.
    Attack({.damage = 40, .type = kHitMulti, .hits = 40});
    EXPECT_EQ(target->m_hitQueue.size(), 3u) << "an impossible number of hits counts as one";
}

// Each case is one attack, checked by its number, the target's state and the signs above the
// attacker. Negative damage is a heal: its number is shown without a sign and in another kind of
// digit, and the target doesn't flinch. Numbers stop at 999999. The smallest int is among the
// cases because its positive counterpart doesn't fit into an int, so it can't simply be negated.
TEST_F(ActorCombatTest, HitShowsDamageMissOrHeal) {
    const struct {
        const char* what;
        int damage;
        HitType type;
        const char* number;
        MarkKind kind;
        ActorState state;
        int misses;  // The number of "miss" signs above the attacker.
    } kCases[] = {
        {"a hit", 7, kHitPlain, "7", kMarkDigit, kStateHit, 0},
        {"a hit without flinching", 7, kHitNoFlinch, "7", kMarkDigit, kStateStand, 0},
        {"a miss", 0, kHitPlain, "", kMarkDigit, kStateStand, 1},
        {"a heal", -50, kHitPlain, "50", kMarkHealDigit, kStateStand, 0},
        {"more damage than the number can show", 2000000, kHitPlain, "999999", kMarkDigit, kStateHit, 0},
        {"a large heal", -29999, kHitPlain, "29999", kMarkHealDigit, kStateStand, 0},
        {"a critical hit", 12, kHitCritical, "12", kMarkCriticalDigit, kStateHit, 0},
        {"the largest possible heal", std::numeric_limits<int>::min(), kHitPlain, "999999", kMarkHealDigit,
         kStateStand, 0},
    };
    for (const auto& test : kCases) {
        Attack({.damage = test.damage, .type = test.type});
        AdvanceTime(kTimeUntilHit + 16);
        EXPECT_EQ(ReadNumber(test.kind), test.number) << test.what;
        EXPECT_EQ(target->m_state, test.state) << test.what;
        EXPECT_EQ(attacker->CountMarks(kMarkMissBalloon), test.misses) << test.what;
        // The digits must be gone before the next case, or ReadNumber would mix them with the new
        // ones.
        AdvanceTime(4000);
        EXPECT_TRUE(target->Marks().GetAll().empty()) << test.what;
    }
    // This hit is put straight into the queue and is due at once, so the next tick handles it.
    // Unlike the heal of 29999 above, it makes the target flinch although its damage is negative.
    target->QueueHit({.damage = -30000, .hidesNumber = true, .due = TestClock::now});
    AdvanceTime(16);
    EXPECT_EQ(target->m_state, kStateHit);
    EXPECT_TRUE(target->Marks().GetAll().empty()) << "this hit shows no number";
}

TEST_F(ActorCombatTest, ArrowsEndAtTheRightHeight) {
    const Vec3 from{}, far{100, 0, 0};
    target->m_pos = far;
    // Runs the arrow until OnProcess returns false and gives its last height. Only the clock moves
    // here, since the arrow isn't part of the world.
    const auto land = [](CArrowEffect arrow) {
        while (arrow.OnProcess()) TestClock::now += 8;
        return arrow.m_pos.y;
    };
    // Start and goal both have a height of 0, so the difference comes from the arrow itself: it
    // ends at -10 when it follows an actor by id, and at -20 when it flies to a fixed point.
    EXPECT_NEAR(land(CArrowEffect(from, target->m_gid, 0, kMonster)), -10, 1);
    EXPECT_NEAR(land(CArrowEffect(from, far, 0)), -20, 1);
}

TEST_F(ActorCombatTest, KnockedBackTargetSlidesToItsCell) {
    const float from = target->m_pos.x, to = ConvertToWorld({9, 5}).x;
    Attack({.damage = 5, .knockBack = {9, 5}, .damageMotion = 576});
    // Part of the way through the slide, the target must be clear of both ends. This tells a slide
    // from a jump.
    AdvanceTime(kTimeUntilHit + 112);
    EXPECT_GT(target->m_pos.x, from + 3);
    EXPECT_LT(target->m_pos.x, to - 3);
    AdvanceTime(800);
    // Compared without a tolerance: the slide has to end exactly on the position of the cell, or
    // small errors would remain after it.
    EXPECT_EQ(target->m_pos.x, to);
    EXPECT_EQ(target->m_state, kStateStand);
}

// The first pass pushes the attacker in the middle of its own attack, the second one after its
// death. The goals differ, so the second pass can't succeed just because the actor is already
// there.
TEST_F(ActorCombatTest, KnockBackMovesAttackingAndDeadActors) {
    for (const Cell& goal : {Cell{2, 5}, Cell{2, 9}}) {
        attacker->ProcessAttack({.damage = 1, .targetId = target->m_gid});
        attacker->QueueHit({.damage = 5, .due = TestClock::now, .attackerId = 2, .knockBack = goal});
        if (goal.y == 9) attacker->SetState(kStateDead);
        AdvanceTime(800);
        EXPECT_EQ(ConvertToCell(attacker->m_pos.x, attacker->m_pos.z), goal);
    }
}

// The packet of an attack arrives before its hit is shown. If the target gets another packet in between, the
// hit must not undo what that packet started.
TEST_F(ActorCombatTest, HitDoesntUndoLaterPackets) {
    const Cell goal{12, 5};
    Attack({.damage = 7});
    // The walk starts before the hit lands at 192 ms. The number must appear, but the flinch must
    // not stop the walk, which has to reach its goal within 808 ms in all.
    target->Walk({g_session.m_serverClock.Now(), {6, 5}, {goal.x, goal.y}});
    AdvanceTime(kTimeUntilHit + 16);
    EXPECT_EQ(target->CountMarks(kMarkDigit), 1) << "the damage is shown";
    AdvanceTime(600);
    EXPECT_EQ(ConvertToCell(target->m_pos.x, target->m_pos.z), goal);

    Attack({.damage = 7});
    // The order of the packets decides: sitting down after the attack outlasts the hit, while the
    // attack below comes after it and makes the target flinch.
    target->ProcessAttack({.type = kHitSitDown});
    AdvanceTime(kTimeUntilHit + 16);
    EXPECT_EQ(target->m_state, kStateSit);
    Attack({.damage = 7});
    AdvanceTime(kTimeUntilHit + 16);
    EXPECT_EQ(target->m_state, kStateHit) << "this hit came after the player had sat down";
}

TEST_F(ActorCombatTest, SelfDamageAndSkillsDontMoveTheAttacker) {
    constexpr int kWalkingSkill = 364;
    attacker->m_rotation = 90;
    // An actor has no direction towards itself, so the rotation must keep the value set above.
    attacker->ProcessAttack({.damage = 1, .targetId = attacker->m_gid});
    EXPECT_EQ(attacker->m_rotation, 90) << "an actor that attacks itself doesn't turn";
    attacker->ProcessSkillHit({.skillId = kWalkingSkill, .damage = 1, .type = kHitMulti, .targetId = 2});
    AdvanceTime(200);
    EXPECT_EQ(ConvertToCell(attacker->m_pos.x, attacker->m_pos.z), (Cell{5, 5}))
        << "the walking pose doesn't move the attacker";
}

TEST_F(ActorCombatTest, TargetDiesAfterItsLastHit) {
    // Two hits are queued before OnDied, and the death waits until both have landed: at 208 ms the
    // target is still alive, at 416 ms it is dead.
    Attack({.damage = 100, .type = kHitMulti, .hits = 2});
    target->OnDied();
    EXPECT_EQ(world.GetGameActorById(2), nullptr) << "a dying actor can't be found by its id";
    AdvanceTime(kTimeUntilHit + 16);
    EXPECT_NE(target->m_state, kStateDead) << "the second hit is still to come";
    AdvanceTime(208);
    EXPECT_EQ(target->m_state, kStateDead);
    // SetState can't leave the dead state. Revive, used at the end of this test, can.
    target->SetState(kStateAttack);
    EXPECT_EQ(target->m_state, kStateDead);
    ASSERT_TRUE(IsInWorld(target));
    AdvanceTime(500);
    // The target is out of the world now, so its pointer may only be compared and no longer
    // followed.
    EXPECT_FALSE(IsInWorld(target));
    attacker->OnDied();
    AdvanceTime(1000);
    EXPECT_TRUE(IsInWorld(attacker)) << "dead characters stay until the server removes them";
    attacker->Revive();
    EXPECT_EQ(attacker->m_state, kStateStand);
}

TEST_F(ActorCombatTest, KilledTargetIsNamedInTheBattleChat) {
    struct Names : SessionGame {
        // The comma operator stores the id first and then returns the name, so the test can see
        // who was asked for.
        std::string GetActorName(int actorId) override { return askedFor = actorId, "Hare"; }
        int askedFor = 0;
    } names;
    SetSessionGame(&names);
    // The hit comes from the player and is still queued when the target dies. The name is
    // therefore asked for only once the hit lands.
    target->QueueHit(HitRecord{.damage = 5, .due = TestClock::now + 32, .attackerId = kMe});
    target->OnDied();
    AdvanceTime(48);
    EXPECT_EQ(names.askedFor, 2);
    // The session must let go of `names` before it goes out of scope.
    SetSessionGame(nullptr);
}

TEST_F(ActorCombatTest, FalconsAndWolvesGoToTheTargetAndReturn) {
    const struct {
        int job, skill;
        std::uint32_t option;
        MarkSlot slot;
        const char* sprite;
    } kCompanions[] = {{kHunter, kFalconAttackSkill, kOptionFalcon, kSlotFalcon, "이팩트\\매"},
                       {kRanger, kWolfStrikeSkill, kOptionRider, kSlotCart, "몬스터\\워그"}};
    constexpr float kNear = 30;
    // Twelve cells away, so that being near the target differs from being near the attacker.
    target->PlaceOn({17, 5});
    for (const auto& [job, skill, option, slot, sprite] : kCompanions) {
        // The companion needs an action file: 24 actions of nine empty motions each.
        screen.Folder().Write(std::string("sprite\\") + sprite + ".act",
                              WriteActions({.actions = {24, {9, ActionMotion{}}}}));
        attacker->SetJob(job);
        attacker->SetEffectState(kBodyWell, option, 0, false);
        AdvanceTime(500);
        ASSERT_TRUE(attacker->Marks().Has(slot)) << skill;
        // The mark attached last. It must stay the same object for the whole flight, as the
        // pointer is used up to the return.
        const CMsgEffect* companion = attacker->Marks().GetAll().back();
        const auto isNear = [&](const CGameActor* actor) {
            return actor->GetDistance(companion->m_pos.x, companion->m_pos.z) < kNear;
        };
        EXPECT_TRUE(isNear(attacker)) << skill;
        attacker->ProcessSkillHit({.skillId = skill, .damage = 5, .targetId = 2});
        bool hasComeToTarget = false;
        // `leap` is the greatest change of height within a tick.
        float height = companion->m_pos.y, leap = 0;
        for (int time = 0; time < 1000; time += 16) {
            AdvanceTime(16);
            if (isNear(target)) hasComeToTarget = true;
            // Arrival alone would also be seen if the companion jumped there. The small change of
            // height in each tick shows that it rises and sinks smoothly.
            leap = std::max(leap, std::abs(companion->m_pos.y - height));
            height = companion->m_pos.y;
        }
        EXPECT_TRUE(hasComeToTarget) << skill;
        EXPECT_LT(leap, 6) << skill;
        AdvanceTime(5000);
        EXPECT_TRUE(isNear(attacker)) << skill;
        // Without the option the companion has no reason to stay, and its slot is emptied by the
        // next tick.
        attacker->SetEffectState(kBodyWell, 0, 0, false);
        AdvanceTime(16);
        EXPECT_TRUE(attacker->Marks().GetAll().empty()) << skill;
    }
}

TEST_F(ActorCombatTest, SlideSkillMovesItsUser) {
    attacker->SetJob(kTaekwonBoy);
    // The goal is seven cells further along y, so the user turns to 180 before it slides.
    attacker->ProcessGroundSkill({.skillId = kSlideSkill, .cell = {5, 12}});
    EXPECT_NEAR(attacker->m_rotation, 180, 0.1f);
    AdvanceTime(300);
    EXPECT_EQ(ConvertToCell(attacker->m_pos.x, attacker->m_pos.z), (Cell{5, 12}));
}

TEST_F(ActorCombatTest, SkillHitsFollowTheirTables) {
    SkillHitRecord hit{.skillId = 136, .damage = 80, .type = kHitMulti, .targetId = 2, .level = 5, .hits = 8};
    attacker->ProcessSkillHit(hit);
    EXPECT_NEAR(attacker->m_rotation, 90, 0.1f);
    EXPECT_EQ(attacker->m_state, GetSkillUsePose(hit.skillId).state);
    ASSERT_EQ(target->m_hitQueue.size(), 8u);
    // The first motion starts at once, so only the other 8 - 1 = 7 are queued, in the attacker's
    // own queue.
    EXPECT_EQ(attacker->m_hitQueue.size(), 7u) << "the attacker repeats its motion for each hit";
    EXPECT_EQ(target->m_hitQueue[7].total, 80);
    EXPECT_TRUE(target->m_hitQueue[7].turnsTarget);
    // Each swing has its own start time, and a set keeps it once, however many ticks the swing
    // lasts. The count thus gives the number of queued repeats.
    std::set<std::uint32_t> swings;
    for (int time = 0; time < 3000; time += 16) {
        AdvanceTime(16);
        if (attacker->m_state == kStateAttack) swings.insert(attacker->m_motionStartTime);
    }
    EXPECT_EQ(swings.size(), 7u);
    EXPECT_TRUE(attacker->m_hitQueue.empty());

    // The whole record is replaced, so the level goes back to its default too.
    hit = {.skillId = 2220, .damage = 9, .type = kHitSkillMulti, .targetId = 2, .hits = 1};
    attacker->ProcessSkillHit(hit);
    ASSERT_EQ(target->m_hitQueue.size(), 1u);
    EXPECT_GE(target->m_hitQueue[0].due - TestClock::now, 1000u);
    EXPECT_EQ(target->m_hitQueue[0].total, 9);
}

}  // namespace
