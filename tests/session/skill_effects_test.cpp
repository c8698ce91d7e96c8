/*
 * Checks which visual effects a skill starts, on which actor and in which order, and which poses
 * belong to casting and using a skill. The fixture registers itself as the skill scene and the
 * game, and shares one log with its three actors. LaunchSkillEffects calls back into them, and the
 * calls add lines of text, so a test compares plain lists. The pose tests need no fixture.
 */
#include "session/skills/skill_effects.h"

#include <gtest/gtest.h>

#include <set>

#include "session/neighbours.h"
#include "session/skills/skill_scene.h"
#include "session/tables/skill_hits.h"
#include "session/tables/skill_states.h"

namespace {

using Lines = std::vector<std::string>;

// Writes down what is started where.
class Actor final : public ActorView {
public:
    Actor(const char* name, int id, Lines& log) : m_name(name), m_id(id), m_log(log) {}
    int GetActorId() const override { return m_id; }
    int GetJob() const override { return 0; }
    // The x coordinate is the actor's id, so a position in the log tells whose it is: "at 2" is
    // the target's place.
    Vec3 GetPosition() const override { return {static_cast<float>(m_id), 0, 0}; }
    bool HasEffect(int effect) const override { return shown.contains(effect); }
    bool StartSkillEffect(int effect, const std::optional<EffectAim>& aim,
                          std::optional<int> value) override {
        std::string line = m_name + " " + std::to_string(effect);
        // An actor id of 0 means that the effect is aimed at a position.
        if (aim && aim->actorId)
            line += " to " + std::to_string(aim->actorId);
        else if (aim)
            line += " at " + std::to_string(static_cast<int>(aim->position.x));
        if (value) line += " with " + std::to_string(*value);
        // The line is written even when `starts` is false, so the log shows failed attempts too.
        m_log.push_back(line);
        return starts;
    }
    std::set<int> shown;
    bool starts = true;

private:
    std::string m_name;
    int m_id;
    Lines& m_log;
};

class SkillEffects : public testing::Test, public SkillScene, public SessionGame {
protected:
    SkillEffects() {
        SetSkillScene(this);
        SetSessionGame(this);
    }
    ~SkillEffects() override {
        // The globals point at this object, so they must be reset before it is gone, or later
        // tests could call a dead fixture.
        SetSkillScene(nullptr);
        SetSessionGame(nullptr);
    }
    ActorView* GetPlayer() override { return &m_player; }
    void LaunchArrow(const Vec3&, const Vec3&, float) override { m_log.emplace_back("arrow"); }
    void LaunchDummyEffect(const Vec3& position, int effect, int value) override {
        m_log.push_back("ground " + std::to_string(effect) + " " + std::to_string(value) + " at " +
                        std::to_string(static_cast<int>(position.x)));
    }
    void ShakeCamera() override { m_log.emplace_back("shake"); }

    Lines Hit(int skillId) {
        m_log.clear();
        LaunchSkillEffects(skillId, 5, &m_user, &m_target);
        return m_log;
    }

    // Declared before the actors, which keep a reference to it, so that it is built first and
    // destroyed last.
    Lines m_log;
    Actor m_user{"user", 1, m_log};
    Actor m_target{"target", 2, m_log};
    Actor m_player{"player", 3, m_log};
};

}  // namespace

TEST_F(SkillEffects, Hits) {
    EXPECT_EQ(Hit(540), Lines{"user 621 to 2 with 5"});
    EXPECT_EQ(Hit(2055), Lines{"user 265 at 2 with 3"});
    EXPECT_EQ(Hit(219), Lines{"player 227 at 1"});
    EXPECT_EQ(Hit(490), Lines{"ground 537 100 at 2"});
    EXPECT_EQ(Hit(2309), (Lines{"shake", "user 905"}));
    EXPECT_EQ(Hit(47).size(), 9u);
    EXPECT_EQ(Hit(1), Lines{});

    EXPECT_EQ(Hit(2320), (Lines{"user 886", "user 890", "user 58", "user 885"}));
    m_user.shown = {460, 890};
    EXPECT_EQ(Hit(2320), (Lines{"user 58", "user 885"}));
    EXPECT_EQ(Hit(2280), Lines{});

    EXPECT_EQ(Hit(2426), (Lines{"user 863 at 2", "shake", "target 466"}));
    m_user.starts = false;
    // The first effect fails to start, so the shake and the target's effect that would follow are
    // skipped.
    EXPECT_EQ(Hit(2426), Lines{"user 863 at 2"});
    LaunchSkillEffects(540, 5, nullptr, &m_target);
}

TEST(SkillStates, CastsAndUses) {
    const struct {
        int skill, element, job, effect, state;
    } kCasts[] = {
        {9, 3, 0, 55, 8},       {9, 0, 0, 12, 8},      {9, 7, 0, 12, 8},     {271, 0, 4015, 328, 8},
        {271, 0, 4016, 510, 8}, {2419, 1, 0, 840, 16}, {99999, 1, 0, 16, 8},
    };
    // Skill 9 has its own effect for element 3, but the same effect 12 for elements 0 and 7. Skill
    // 271 depends on the job instead. Skill 99999 gets the defaults, effect 16 and state 8.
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
    // Ranges include both ends, so {5, 7} stands for 5, 6 and 7. The set is made anew for each
    // table, so a skill may be in both tables, but not twice in one.
    const auto check = [](const auto& table) {
        std::set<int> skills;
        for (const auto& row : table)
            for (const auto& [first, last] : row.skills)
                for (int id = first; id <= last; ++id) EXPECT_TRUE(skills.insert(id).second) << id;
    };
    check(kSkillUseStates);
    check(kSkillCastStates);
}
