/*
 * Checks the rules that turn item ids, jobs and options into weapon classes, sprites, body sizes
 * and attack motions. Item ids are sorted into classes by ranges, and -1 means that no class fits.
 * The motion functions accept a weapon in several forms: as a class, as an item id or as two ids
 * packed into one int, one per hand. The mounted job is the one result here that is read from a
 * session.
 */
#include "session/character/job_rules.h"

#include <gtest/gtest.h>

#include <memory>

#include "session/actor_options.h"
#include "session/character/hands.h"
#include "session/character/jobs.h"
#include "session/character/weapon_class.h"
#include "session/items/equipment.h"
#include "session/items/item_rules.h"
#include "session/session.h"

TEST(ItemRules, WeaponAndShieldClasses) {
    // Several ids lie at the edges of ranges: 1471 is still a spear and 1472 a rod; 1749 is a bow,
    // while 1750 belongs to no class. 0 means an empty hand.
    for (const auto& [id, weaponClass] : std::initializer_list<std::pair<int, int>>{{0, kBareHands},
                                                                                    {-1, -1},
                                                                                    {1201, kDaggers},
                                                                                    {1471, kTwoHandedSpears},
                                                                                    {1472, kRods},
                                                                                    {1749, kBows},
                                                                                    {1750, -1},
                                                                                    {18499, kBows},
                                                                                    {99999, -1}})
        EXPECT_EQ(GetWeaponClass(id), weaponClass) << id;
    EXPECT_EQ(GetShieldClass(2146), 1);
    EXPECT_EQ(GetShieldClass(2109), 0);

    constexpr int kDagger = 1201, kSword = 13400, kAxe = 1301, kBow = 1701;
    // A lone dagger keeps its class in either hand. A mixed pair has a class of its own in one
    // order only: dagger and sword is kDaggerAndSword, but sword and dagger counts as kSwords, the
    // class of the first. A bow in first place with a sword gives kBareHands.
    const struct {
        int first, second, pairClass;
    } kPairs[] = {
        {0, 0, kBareHands},
        {0, kDagger, kDaggers},
        {kDagger, 0, kDaggers},
        {kDagger, kDagger, kTwoDaggers},
        {kSword, kSword, kTwoSwords},
        {kAxe, kAxe, kTwoAxes},
        {kDagger, kSword, kDaggerAndSword},
        {kDagger, kAxe, kDaggerAndAxe},
        {kSword, kAxe, kSwordAndAxe},
        {kSword, kDagger, kSwords},
        {kAxe, kSword, kAxes},
        {kBow, kSword, kBareHands},
    };
    for (const auto& pair : kPairs)
        EXPECT_EQ(GetDualWeaponClass(pair.first, pair.second), pair.pairClass)
            << pair.first << ' ' << pair.second;
}

TEST(JobRules, BodiesAndMounts) {
    EXPECT_EQ(GetRidingSpriteJob(kRebornArchBishop), kRidingArchBishop);
    // A job that is already mounted is returned as it is.
    EXPECT_EQ(GetRidingSpriteJob(kMountedLordKnight), kMountedLordKnight);
    EXPECT_FLOAT_EQ(GetBodyScale(kTaekwonBoy), 1.0f);
    EXPECT_FLOAT_EQ(GetBodyScale(kBabyKnight), 0.82f);
    EXPECT_FLOAT_EQ(GetBodyScale(kLateSuperBaby), 0.75f);
    // One ordinary location in the mask is enough to make it no costume.
    EXPECT_FALSE(IsCostumeLocation(kMiddleHeadLocation | kUpperCostumeLocation));
    EXPECT_TRUE(IsCostumeLocation(kUpperCostumeLocation | kMiddleCostumeLocation | kLowerCostumeLocation));

    const auto session = std::make_unique<CSession>();
    session->m_playerJob = kRuneKnight;
    // Without a riding option the player keeps the plain job; the dragon options lead to the
    // mounted one.
    EXPECT_EQ(session->GetMountedJob(), kRuneKnight);
    session->m_playerOption = kOptionDragon | kOptionDragon2;
    EXPECT_EQ(session->GetMountedJob(), kMountedRuneKnight);
}

TEST(JobRules, WeaponsAndAttackMotions) {
    constexpr int kNoJob = 30, kDagger = 1201, kKatar = 1250, kSpear = 1401;
    EXPECT_TRUE(HasWeaponSprite(kNoJob, kDaggers));
    EXPECT_FALSE(HasWeaponSprite(kNoJob, kSwords));
    EXPECT_TRUE(HasWeaponSprite(kSeolhwa, -1));
    EXPECT_FALSE(HasWeaponSprite(kKnight, -1));
    EXPECT_TRUE(IsShieldDrawn(kKnight, 2107));
    EXPECT_FALSE(IsShieldDrawn(kAcolyte, 2107));
    EXPECT_FALSE(IsShieldDrawn(kGunslinger, 1));

    // In a packed pair the second hand takes the upper 16 bits. For kDagger << 16 | kSpear the
    // lower half, 1401, decides. An id of 40000 in the upper half reaches the sign bit, as 40000 *
    // 65536 exceeds the greatest int, yet the right hand must still be read as the spear.
    const struct {
        int job, sex, weapon;
        bool second;
    } kCases[] = {
        {kNovice, 1, kSwords, true},
        {kNovice, 0, kSwords, false},
        {kNovice, 0, kDagger, true},
        {kArcher, 0, 1701, false},
        {kArcher, 0, 99999, true},
        {kKnight, 1, kSpear, true},
        {kWizard, 1, kRods, false},
        {kWizard, 0, kRods, true},
        {kNoJob, 1, kDaggers, false},
        {kAssassin, 1, kDagger << 16 | kDagger, true},  // A dagger in each hand.
        {kKnight, 1, kDagger << 16 | kSpear, true},     // Only the right hand counts.
        {kKnight, 1, PackHands({kSpear, 40000}), true},
    };
    for (const auto& test : kCases)
        EXPECT_EQ(UsesAltAttackMotion(test.job, test.sex, test.weapon), test.second)
            << test.job << ' ' << test.weapon;
    EXPECT_FLOAT_EQ(GetAttackMotionFactor(kMerchant, 0, kBareHands, 0), 5.85f);
    // Class, item id and packed pair must give the same factor. int{kKatars} gives the list a
    // single element type, which the loop needs.
    for (const int weapon : {int{kKatars}, kKatar, kDagger << 16 | kDagger})
        EXPECT_FLOAT_EQ(GetAttackMotionFactor(kAssassin, 0, weapon, 1), 3.0f) << weapon;
    // With 0 as the last argument the factor is twice the 3.0 above.
    EXPECT_FLOAT_EQ(GetAttackMotionFactor(kAssassin, 0, kKatars, 0), 6.0f);
}
