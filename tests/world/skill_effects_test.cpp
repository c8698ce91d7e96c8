/*
 * Checks which effects a skill launches on its user and its target, and which pose the use or cast
 * of a skill has. The effect tests need a scene with actors and find the effects by asking both
 * actors for one id after another. The pose tests call the lookup functions and walk through the
 * tables directly, so they need no scene.
 */
#include "world/skills/skill_effects.h"

#include <set>

#include "tests/support/actor_scene.h"
#include "world/skills/tables/skill_states.h"

namespace {

class SkillHits : public ActorScene {
protected:
    // What starts on its user (5) and its target (6).
    std::set<int> Hit(int skill) {
        Figure *user = Add(5), *target = Add(6);
        LaunchSkillEffects(skill, 1, user, target);
        std::set<int> effects;
        // Effects with ids from 1000 on would go unnoticed here.
        for (int id = 0; id < 1000; ++id)
            if (user->HasEffect(id) || target->HasEffect(id)) effects.insert(id);
        return effects;
    }
};

}  // namespace

TEST_F(SkillHits, StartEffects) {
    EXPECT_EQ(Hit(2320), (std::set{58, 885, 886, 890}));
    // The empty set also shows that effects of the call before don't carry over.
    EXPECT_EQ(Hit(1), std::set<int>{});
}

TEST(SkillStates, CastsAndUses) {
    const struct {
        int skill, element, job, effect, state;
    } kCasts[] = {
        {9, 3, 0, 55, 8},       {9, 0, 0, 12, 8},      {9, 7, 0, 12, 8},     {271, 0, 4015, 328, 8},
        {271, 0, 4016, 510, 8}, {2419, 1, 0, 840, 16}, {99999, 1, 0, 16, 8},
    };
    // Skill 9 has effect 55 for element 3, but 12 for elements 0 and 7.
    for (const auto& cast : kCasts) {
        const SkillPose pose = GetCastPose(cast.skill, cast.element, cast.job);
        EXPECT_EQ(pose.effect, cast.effect) << cast.skill;
        EXPECT_EQ(pose.state, cast.state) << cast.skill;
    }
    EXPECT_EQ(GetUsePose(45).effect, 43);
    EXPECT_EQ(GetUsePose(45).state, 7);
    EXPECT_EQ(GetUsePose(99999).effect, 16);
}

// A second row of a skill would never be reached.
TEST(SkillStates, TablesNameEachSkillOnce) {
    const auto check = [](const auto& table) {
        std::set<int> skills;
        for (const auto& row : table)
            for (const auto& [first, last] : row.skills)
                for (int id = first; id <= last; ++id) EXPECT_TRUE(skills.insert(id).second) << id;
    };
    check(kSkillUseStates);
    check(kSkillCastStates);
}
