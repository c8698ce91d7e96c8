/*
 * Checks the overlap of an upright box with turned boxes and with rays of limited length, using
 * tables of cases against one fixed box. Touching counts as meeting in both tests.
 */
#include "world/map/boxes.h"

#include <gtest/gtest.h>

namespace {

constexpr AxisBox kBox{{0, 0, 0}, {10, 10, 10}};

// The rows of the rotation matrix become the box's axes, and `half` is measured along these turned
// axes, not along those of the world.
OrientedBox MakeTurnedBox(const Vec3& centre, const Vec3& half, float degrees) {
    Matrix turn;
    turn.MakeRotateY(degrees * kPi / 180);
    return {{half.x, half.y, half.z},
            centre,
            {{turn.m00, turn.m01, turn.m02}, {turn.m10, turn.m11, turn.m12}, {turn.m20, turn.m21, turn.m22}}};
}

TEST(Boxes, OverlapInAnyPosition) {
    const struct {
        OrientedBox box;
        bool meets;
        const char* what;
    } kCases[] = {
        {MakeTurnedBox({12, 5, 5}, {2, 1, 1}, 0), true, "touching"},
        {MakeTurnedBox({12.01f, 5, 5}, {2, 1, 1}, 0), false, "a little apart"},
        {MakeTurnedBox({5, 5, 5}, {100, 1, 1}, 30), true, "through the middle"},
        {MakeTurnedBox({13, 5, 13}, {4, 1, 4}, 0), true, "a corner inside the other box"},
        {MakeTurnedBox({13, 5, 13}, {4, 1, 4}, 45), false, "a side that doesn't reach the corner"},
        {MakeTurnedBox({5, -3, 5}, {4, 2, 4}, 45), false, "above"},
    };
    // The corner {10, 10} is 4.24 units from the centre {13, 13}. The box turned by 45 degrees has
    // its side 4 units from that centre and misses the corner, while the unturned one reaches to
    // 9.
    for (const auto& [box, meets, what] : kCases) EXPECT_EQ(IntersectBoxBox(kBox, box), meets) << what;
}

TEST(Boxes, IntersectRaysWithinTheirLength) {
    const struct {
        Ray ray;
        bool meets;
        const char* what;
    } kCases[] = {
        {{{-5, 5, 5}, {1, 0, 0}, 5}, true, "the ray is just long enough"},
        {{{-5, 5, 5}, {1, 0, 0}, 4.9f}, false, "the ray is too short"},
        {{{5, 5, 5}, {1, 0, 0}, 5}, true, "from inside, up to the opposite side"},
        {{{5, 5, 5}, {1, 0, 0}, 4}, false, "from inside, ending before the opposite side"},
        {{{15, 5, 5}, {1, 0, 0}, 99}, false, "the box is behind the ray"},
        {{{9.5f, -5, 5}, {0, 1, 0}, 99}, true, "along a side, just inside"},
        {{{10.5f, -5, 5}, {0, 1, 0}, 99}, false, "along a side, outside"},
        {{{-5, 5, 5}, {0.6f, 0.8f, 0}, 99}, false, "passing above the box"},
    };
    // A ray from inside meets the box only if it gets to a side: from 5, a length of 5 reaches 10,
    // but 4 doesn't. The slanted ray is already at a height of 11.7 when it reaches x = 0.
    for (const auto& [ray, meets, what] : kCases) EXPECT_EQ(IntersectRayBox(ray, kBox), meets) << what;
}

}  // namespace
