// Tests what skills show: the effects on their users and targets, and the poses.
#include "world/skills/tables/skill_looks.h"

#include <set>

#include "session/options.h"
#include "session/session.h"
#include "tests/support/actor_scene.h"
#include "ui/chat.h"
#include "world/actors/player.h"
#include "world/effects/spheres.h"
#include "world/effects/vex_effect.h"
#include "world/skills/poses.h"
#include "world/skills/show_skill.h"
#include "world/skills/tables/skill_poses.h"

namespace {

// Holds one user and one monster as its target for the whole test. Effects from one call can still
// run during the next, and some tests need this to reach rows that depend on a running effect.
class SkillLooks : public ActorScene {
protected:
    // Shows the hit of a skill. Returns the effects that run on the user or the target afterwards.
    std::set<int> ShowHit(int skillId) {
        return Show({.skillId = skillId, .source = user, .target = target});
    }
    // Also returns effects that were running before the call, because nothing is stopped first.
    std::set<int> Show(const SkillUse& use) {
        ShowSkill(SkillMoment::Hit, use);
        std::set<int> effects;
        for (int id = 0; id < 1000; ++id)
            if (user->HasEffect(id) || target->HasEffect(id)) effects.insert(id);
        return effects;
    }

    TestActor *user = AddActor(5), *target = AddActor(6, kMonster, {12, 10});
};

}  // namespace

TEST_F(SkillLooks, EffectsGetTheirTargetAndLevel) {
    // Here the effect gets the id of the target, and its level is the amount of the use.
    ShowSkill(SkillMoment::Hit, {.skillId = 540, .amount = 5, .source = user, .target = target});
    const CVexEffect* follows = user->FindEffect(621);
    ASSERT_NE(follows, nullptr);
    EXPECT_EQ(follows->m_targetId, 6u);
    EXPECT_EQ(follows->m_level, 5);

    ShowSkill(SkillMoment::Hit, {.skillId = 2055, .amount = 5, .source = user, .target = target});
    // This effect gets the position of the target and no id. Its level is 3 although the amount is
    // 5, so the amount isn't simply copied.
    const CVexEffect* flies = user->FindEffect(265);
    ASSERT_NE(flies, nullptr);
    EXPECT_EQ(flies->m_targetId, 0u);
    EXPECT_EQ(flies->GetTarget().x, target->m_pos.x);
    EXPECT_EQ(flies->m_level, 3);
}

TEST_F(SkillLooks, FirstMatchingRowIsUsed) {
    EXPECT_EQ(ShowHit(1), std::set<int>{});
    // While 890 runs on the user, skill 2320 starts 58 and 885, but not 886. The 890 in the result
    // is the one launched here.
    user->LaunchEffect(890);
    EXPECT_EQ(ShowHit(2320), (std::set{58, 885, 890}));
    user->StopAllInstances(890);
    EXPECT_EQ(ShowHit(2320), (std::set{58, 885, 886, 890}));

    user->ReleaseAllEffects();
    // The same skill has a smaller look when the user is its own target. Nothing is stopped before
    // the next call, so the 886 found there may still be this one.
    EXPECT_EQ(Show({.skillId = 2332, .source = user, .target = user}), std::set{886});
    EXPECT_EQ(ShowHit(2332), (std::set{549, 550, 886, 891}));
}

TEST_F(SkillLooks, SomeStepsDependOnTheEffectBefore) {
    ShowHit(2426);
    EXPECT_TRUE(screen.HasRequested(kModeShakeCamera));
    // Without this, the request from the first hit would still be found after the second.
    screen.requests.clear();
    g_session.m_options.isEffectOn = false;
    ShowHit(2426);
    EXPECT_FALSE(screen.HasRequested(kModeShakeCamera));
}

// The rows of `kSkillLooks` say what each skill shows. Each effect in a row must start, and if a row has
// code, this must have a visible result.
TEST_F(SkillLooks, EachStepHasAVisibleResult) {
    // Static, because the tick functions below have no captures and could not reach a local
    // variable.
    static std::set<int> begun;
    // Static, so that the pointer given to `RegisterEffectRows` stays valid after the test.
    static const std::vector<EffectRow> rows = [] {
        std::vector<EffectRow> all;
        for (int id = 1; id < 1000; ++id)
            all.push_back({id, 5, {}, [](CVexEffect& fx) {
                               // Only frame 0 is noted. An effect that is already running when
                               // `begun` is cleared is therefore not taken for a new one.
                               if (fx.GetFrame() == 0) begun.insert(fx.GetEffectId());
                           }});
        return all;
    }();
    RegisterEffectRows(rows.data(), rows.size());
    struct : Chat {
        void AddLine(const std::string&, TextColor, ChatLineKind, const std::string&) override { ++lines; }
        int lines = 0;
    } chat;
    SetChat(&chat);
    constexpr int kShower = 47;  // This skill shoots arrows. They aren't effects, so the test can't see them.
    constexpr int kWithoutLevel = -1;
    std::set<std::pair<int, SkillMoment>> shown;  // Only the first row for a skill and moment is tested.
    for (const SkillLook& look : skillsteps::kSkillLooks) {
        // One id is enough, because the whole range shares the steps of the row.
        const int skill = look.skills.first;
        if (!shown.insert({skill, look.moment}).second) continue;
        // Removes what the row before has left behind. The `user` and `target` of the fixture go
        // too, so the loop must only use `me` and `other`.
        world.ClearObjects();
        world.CreatePlayer();
        CPlayer* me = world.GetPlayer();
        TestActor* other = AddActor(6, 4002, {12, 10});
        // Some skills raise the spheres of their user, which can only be seen if there is one.
        CVexEffect* sphere = me->LaunchEffect(kFirstSphereEffect);
        // Meets the condition of a row that needs a running effect.
        if (look.needs.shown != kNoEffect) me->LaunchEffect(look.needs.shown);
        // Takes the effects launched above past frame 0, or they would count as started by the
        // skill.
        AdvanceTime(16);
        begun.clear();
        chat.lines = 0;
        ShowSkill(look.moment, {.skillId = skill,
                                .amount = look.moment == SkillMoment::Damage ? kWithoutLevel : 5,
                                .source = me,
                                .target = other,
                                .targetId = 6,
                                .cell = {8, 8}});
        // Read before time moves on, so that a motion which ends within the next tick still
        // counts.
        const bool isMoved = me->HasSpecialMotion() || sphere->GetState<SphereState>().isRaised;
        AdvanceTime(16);
        std::set<int> named;
        bool hasCode = false;
        for (const SkillStep& step : look.steps) {
            if (step.act == SkillStep::kDo) hasCode = skill != kShower;
            if (step.act == SkillStep::kMotion) {
                EXPECT_TRUE(isMoved) << skill;
            }
            // A step that stops an effect names it too, but must not start it.
            if (step.effect == kNoEffect || step.act == SkillStep::kStop) continue;
            EXPECT_TRUE(begun.contains(step.effect)) << skill << ": " << step.effect;
            named.insert(step.effect);
        }
        const bool isToldOrMarked =
            chat.lines > 0 || !other->Marks().GetAll().empty() || me->Windows().IsCastBarShown();
        // Code has a visible result if more effects began than the steps name, for example three
        // where they name two. A chat line, a mark, a cast bar or a motion counts as well.
        EXPECT_TRUE(!hasCode || begun.size() > named.size() || isToldOrMarked || isMoved) << skill;
    }
    // `chat` is a local variable, so the pointer to it must not outlive this function.
    SetChat(nullptr);
}

// All characters keep the pose for the duration of the skill. Only the player's own character also has a bar
// for this time.
TEST_F(SkillLooks, GuardPoseLastsAsLongAsTheSkill) {
    constexpr int kGuard = 61, kLevel = 2, kTime = 800;
    world.CreatePlayer();
    // The casts give both pointers the same type, which the braced list needs.
    for (CGameActor* actor : {static_cast<CGameActor*>(world.GetPlayer()), static_cast<CGameActor*>(user)}) {
        const int standing = actor->m_baseAction;
        ShowSkill(SkillMoment::Use, {.skillId = kGuard, .amount = kLevel, .source = actor});
        EXPECT_EQ(actor->Windows().IsCastBarShown(), actor->IsPlayer());
        // Checks at 700 ms, shortly before the 800 ms are over, and then at 900 ms, shortly after.
        AdvanceTime(kTime - 100);
        EXPECT_EQ(actor->m_state, kStateStance);
        EXPECT_NE(actor->m_baseAction, standing);
        AdvanceTime(200);
        EXPECT_EQ(actor->m_state, kStateStand);
        EXPECT_FALSE(actor->Windows().IsCastBarShown());
    }
}

TEST(SkillPoses, DependOnSkillElementAndJob) {
    const struct {
        int skill, element, job, effect, state;
    } kCasts[] = {
        {9, 3, 0, 55, 8},       {9, 0, 0, 12, 8},      {9, 7, 0, 12, 8},     {271, 0, 4015, 328, 8},
        {271, 0, 4016, 510, 8}, {2419, 1, 0, 840, 16}, {99999, 1, 0, 16, 8},
    };
    // Skill 271 goes by job: 328 for 4015, but 510 for 4016. The id 99999 shows the pose of a
    // skill without a row of its own.
    for (const auto& cast : kCasts) {
        const SkillPose pose = GetCastPose(cast.skill, cast.element, cast.job);
        EXPECT_EQ(pose.effect, cast.effect) << cast.skill;
        EXPECT_EQ(pose.state, cast.state) << cast.skill;
    }
    EXPECT_EQ(GetSkillUsePose(45).effect, 43);
    EXPECT_EQ(GetSkillUsePose(45).state, 7);
    EXPECT_EQ(GetSkillUsePose(99999).effect, 16);
}

TEST(SkillTables, EachRowCanBeReached) {
    const auto check = [](const auto& table) {
        std::set<int> skills;
        // Ranges include both ends. If two of them overlap, the second insertion of the shared id
        // fails.
        for (const auto& row : table)
            for (const auto& [first, last] : row.skills)
                for (int id = first; id <= last; ++id) EXPECT_TRUE(skills.insert(id).second) << id;
    };
    check(kUsePoses);
    check(kCastPoses);

    // Skills that have a row without a condition. Any row after it would never be used.
    std::set<std::pair<int, SkillMoment>> closed;
    for (const SkillLook& look : skillsteps::kSkillLooks) {
        for (int id = look.skills.first; id <= look.skills.last; ++id) {
            // Checked before the row is added, so that a row doesn't clash with itself. Several
            // rows with conditions may follow each other, but none may follow a row without one.
            EXPECT_FALSE(closed.contains({id, look.moment})) << id;
            if (look.needs.who == SkillNeeds::kNobody) closed.insert({id, look.moment});
        }
    }
}
