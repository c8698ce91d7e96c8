#include "session/job_rules.h"

#include <gtest/gtest.h>

#include <memory>

#include "session/equipment.h"
#include "session/item_rules.h"
#include "session/session.h"

TEST(ItemRules, WeaponAndShieldClasses) {
    for (const auto& [id, weaponClass] : std::initializer_list<std::pair<int, int>>{{0, 0},
                                                                                    {-1, -1},
                                                                                    {1201, 1},
                                                                                    {1471, 5},
                                                                                    {1472, 10},
                                                                                    {1749, 11},
                                                                                    {1750, -1},
                                                                                    {18499, 11},
                                                                                    {99999, -1}})
        EXPECT_EQ(GetWeaponClass(id), weaponClass) << id;
    EXPECT_EQ(GetShieldClass(2146), 1);
    EXPECT_EQ(GetShieldClass(2109), 0);

    constexpr int kDagger = 1201, kSword = 13400, kAxe = 1301, kBow = 1701;
    const struct {
        int first, second, pairClass;
    } kPairs[] = {
        {0, 0, 0},
        {0, kDagger, 1},
        {kDagger, 0, 1},
        {kDagger, kDagger, 25},
        {kSword, kSword, 26},
        {kAxe, kAxe, 27},
        {kDagger, kSword, 28},
        {kDagger, kAxe, 29},
        {kSword, kAxe, 30},
        {kSword, kDagger, 2},
        {kAxe, kSword, 6},
        {kBow, kSword, 0},
    };
    for (const auto& pair : kPairs)
        EXPECT_EQ(GetDualWeaponClass(pair.first, pair.second), pair.pairClass)
            << pair.first << ' ' << pair.second;
}

TEST(JobRules, BodiesAndMounts) {
    EXPECT_EQ(GetRidingSpriteJob(4063), 4129);
    EXPECT_EQ(GetRidingSpriteJob(4014), 4014);
    EXPECT_FLOAT_EQ(GetBodyScale(4046), 1.0f);
    EXPECT_FLOAT_EQ(GetBodyScale(4030), 0.82f);
    EXPECT_FLOAT_EQ(GetBodyScale(4191), 0.75f);
    EXPECT_FALSE(IsCostumeLocation(1536));
    EXPECT_TRUE(IsCostumeLocation(7168));

    const auto session = std::make_unique<CSession>();
    session->m_playerJob = 4054;
    EXPECT_EQ(session->GetMountedJob(), 4054);
    session->m_playerOption = 0x80000 | 0x800000;
    EXPECT_EQ(session->GetMountedJob(), 4080);
}

TEST(JobRules, ArmsAndMotions) {
    EXPECT_TRUE(HasWeaponSprite(30, 1));
    EXPECT_FALSE(HasWeaponSprite(30, 2));
    EXPECT_TRUE(HasWeaponSprite(4050, -1));
    EXPECT_FALSE(HasWeaponSprite(7, -1));
    EXPECT_TRUE(IsShieldDrawn(7, 2107));
    EXPECT_FALSE(IsShieldDrawn(4, 2107));
    EXPECT_FALSE(IsShieldDrawn(24, 1));

    const struct {
        int job, sex, weapon;
        bool second;
    } kCases[] = {
        {0, 1, 2, true},
        {0, 0, 2, false},
        {0, 0, 1201, true},
        {3, 0, 1701, false},
        {3, 0, 99999, true},
        {7, 1, 1401, true},
        {9, 1, 10, false},
        {9, 0, 10, true},
        {30, 1, 1, false},
        {12, 1, 1201 << 16 | 1201, true},  // a dagger in each hand
        {7, 1, 1201 << 16 | 1401, true},   // only the right hand counts
    };
    for (const auto& test : kCases)
        EXPECT_EQ(UsesAltAttackMotion(test.job, test.sex, test.weapon), test.second)
            << test.job << ' ' << test.weapon;
    EXPECT_FLOAT_EQ(GetAttackMotionFactor(5, 0, 0, 0), 5.85f);
    EXPECT_FLOAT_EQ(GetAttackMotionFactor(12, 0, 16, 1), 3.0f);
    EXPECT_FLOAT_EQ(GetAttackMotionFactor(12, 0, 16, 0), 6.0f);
}
