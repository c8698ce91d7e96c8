/*
 * Collects the ids below 1000 whose registered row has `isAlwaysShown` set and compares them with
 * a fixed list, so a missing id fails as well as an extra one.
 */
#include <gtest/gtest.h>

#include <set>

#include "effect/catalogue.h"
#include "world/effects/vex_effect.h"

// These effects must be visible even if the player has switched effects off.
TEST(AlwaysShown, AreTheseEffects) {
    RegisterAllEffects();
    const std::set<int> expected{35,  36,  60,  114, 137, 138, 154, 155, 159, 160, 164, 295, 296, 334,
                                 338, 357, 371, 419, 424, 426, 445, 446, 449, 475, 476, 477, 478, 479,
                                 480, 481, 482, 483, 484, 542, 544, 548, 549, 582, 655, 656, 718};
    std::set<int> shown;
    for (int id = 0; id < 1000; ++id) {
        // Null for an id without a row, which is skipped.
        const EffectRow* row = FindEffectRow(id);
        if (row != nullptr && row->isAlwaysShown) shown.insert(id);
    }
    EXPECT_EQ(shown, expected);
}
