/*
 * Checks the math of the renderer against values that can be worked out by hand: matrices,
 * quaternions, key tracks, sines of whole degrees and ray intersections. The matrix tests depend
 * on the order of their lines, because one `Matrix` collects several calls or is handed from one
 * key track to the next. Comparisons are exact where a stored or mirrored value must come back,
 * and have a tolerance where rounding is expected.
 */
#include "render/math3d.h"

#include <gtest/gtest.h>

#include <numbers>

#include "core/key_tracks.h"

namespace {

constexpr float kQuarter = static_cast<float>(std::numbers::pi / 2);

// Limits the distance between the two points, so the errors of the three components count
// together.
void ExpectNear(const Vec3& a, const Vec3& b, float tolerance = 0.0001f) {
    EXPECT_LE((a - b).Length(), tolerance)
        << a.x << ' ' << a.y << ' ' << a.z << " instead of " << b.x << ' ' << b.y << ' ' << b.z;
}

Vec3 ApplyMatrix(const Vec3& v, const Matrix& m) {
    Vec3 result;
    result.Transform(v, m);
    return result;
}

}  // namespace

TEST(Math3d, TurnsAndMovesInTheOrderOfTheCalls) {
    Matrix m;
    m.RotateX(kQuarter);
    ExpectNear(ApplyMatrix({0, 1, 0}, m), {0, 0, 1});
    // The rotations add to what the matrix already holds, so each check starts from a fresh one.
    m = {};
    m.RotateY(kQuarter);
    ExpectNear(ApplyMatrix({1, 0, 0}, m), {0, 0, -1});
    m = {};
    m.RotateZ(kQuarter);
    ExpectNear(ApplyMatrix({1, 0, 0}, m), {0, 1, 0});
    m.Translate({5, 6, 7});
    m.Scale(1, 2, 3);
    // The order shows in the result: the turn gives (0, 1, 0), the move (5, 7, 7) and the scaling,
    // which also stretches the move, (5, 14, 21).
    ExpectNear(ApplyMatrix({1, 0, 0}, m), {5, 14, 21});

    Matrix back, both;
    back.SetInverse(m);
    both.SetProduct(m, back);
    // The product contains rounding errors, so `IsIdentity` needs a tolerance. The next check
    // shows that it is below 0.00002.
    EXPECT_TRUE(both.IsIdentity());
    both.tx = 0.00002f;
    EXPECT_FALSE(both.IsIdentity());

    Matrix axis;
    axis.MakeAxisRotation({0, 1, 0}, kQuarter);
    ExpectNear(ApplyMatrix({1, 0, 0}, axis), {0, 0, -1});
    Matrix view;
    view.MakeLookAt({10, 0, 0}, {0, 0, 0}, {0, 1, 0});
    // The camera looks along -x. The point is 10 in front of it, 2 above it and 3 to its right, as
    // world z points to the right here.
    ExpectNear(ApplyMatrix({0, 2, 3}, view), {3, 2, 10});
}

TEST(Math3d, InterpolatesRotations) {
    const Quaternion none;
    const auto turned = Quaternion::FromAxis({0, 0, 1}, kQuarter);
    Quaternion half;
    half.Slerp(0.5f, none, turned);
    const auto expected = Quaternion::FromAxis({0, 0, 1}, kQuarter / 2);
    EXPECT_NEAR(half.z, expected.z, 0.00001);
    EXPECT_NEAR(half.w, expected.w, 0.00001);

    // If all signs of a quaternion are reversed, it is still the same rotation.
    half.Slerp(0.3f, turned, {-turned.x, -turned.y, -turned.z, -turned.w});
    // Mixing the components directly would give 0.7 - 0.3 = 0.4 times each value.
    EXPECT_NEAR(half.z, turned.z, 0.00001);
    EXPECT_NEAR(half.w, turned.w, 0.00001);
}

TEST(Math3d, EvaluatesKeyTracks) {
    PosKeyTrack positions;
    positions.AddKey(0, 10, 0, 0);
    positions.AddKey(10, 20, 0, 0);
    Matrix out;
    positions.GetMatrix(5, out);
    EXPECT_EQ(out.tx, 15);
    positions.GetMatrix(-5, out);
    EXPECT_EQ(out.tx, 5) << "before the first key, the movement is extrapolated";
    // `out` still holds the 5 of the call before. If the track wrote its last key, this would be
    // 20.
    positions.GetMatrix(10, out);
    EXPECT_EQ(out.tx, 5) << "from the last key on, the matrix isn't changed";

    RotKeyTrack rotations;
    rotations.AddKey(0, 0, 0, 1, 0);
    rotations.AddKey(10, 0, 0, 1, kQuarter);
    rotations.GetMatrix(5, out);
    EXPECT_NEAR(out.m01, std::sin(kQuarter / 2), 0.0001);

    ScaleKeyTrack scales;
    scales.AddKey(0, 2, 3, 4, 0, 0, 1, 0);
    scales.GetMatrix(0, out);
    EXPECT_EQ(out.m11, 3);
    scales.AddKey(10, 5, 5, 5, 0, 0, 1, 0);
    // Interpolation would give 4 here, halfway between 3 and 5.
    scales.GetMatrix(5, out);
    EXPECT_EQ(out.m11, 3) << "with two keys, the matrix isn't changed";
}

TEST(Math3d, SineAndCosineOfWholeDegrees) {
    EXPECT_EQ(SinDeg(90), 1);
    EXPECT_EQ(CosDeg(360), 1);
    EXPECT_NEAR(SinDeg(360), -0.0000013, 0.0000001);  // The tables are calculated with an inexact pi.
    // This is twice 3.141592. The missing digits are also why the sine above is slightly below
    // zero.
    EXPECT_EQ(DegToRad(360), 6.283184f);
    for (const int degrees : {30, 200, 359}) {
        EXPECT_EQ(SinDeg(-degrees), -SinDeg(degrees));
        EXPECT_EQ(CosDeg(-degrees), CosDeg(degrees));
        EXPECT_EQ(DegToRad(-degrees), -DegToRad(degrees));
        EXPECT_EQ(SinDeg(degrees + 720), SinDeg(degrees));
        EXPECT_EQ(SinDeg(-degrees - 720), SinDeg(-degrees));
    }
}

TEST(Math3d, IntersectsRaysWithTrianglesAndBoxes) {
    // The legs of the triangle are 4 long, so u is x / 4 and v is y / 4. The point (3, 3) is
    // outside because u + v is 1.5.
    const auto meet = [](const Vec3& origin) {
        return IntersectRayTriangle({origin, {0, 0, 1}}, {0, 0, 5}, {4, 0, 5}, {0, 4, 5});
    };
    const auto hit = meet({1, 2, 0});
    ASSERT_TRUE(hit);
    EXPECT_NEAR(hit->u, 0.25, 0.0001);
    EXPECT_NEAR(hit->v, 0.5, 0.0001);
    EXPECT_NEAR(hit->distance, 5, 0.0001);
    // A caller that wants only hits ahead of the origin must check the sign of the distance.
    EXPECT_NEAR(meet({1, 2, 9})->distance, -4, 0.0001) << "the ray meets the plane behind its origin";
    EXPECT_FALSE(meet({3, 3, 0}));

    // The box is turned by 45 degrees around the y axis. Its corners are at 1.414 on the x and z axes.
    const float h = std::numbers::sqrt2_v<float> / 2;
    // Along z, the box reaches from 8.586 to 11.414. So a ray from the origin needs a length
    // between 8 and 9, and one from the centre a length between 1.3 and 1.5. Its half height is 2,
    // which the ray at 2.1 misses.
    const OrientedBox box{{1, 2, 1}, {0, 0, 10}, {{h, 0, h}, {0, 1, 0}, {-h, 0, h}}};
    const struct {
        Vec3 origin, dir;
        float length;
        bool hits;
    } rays[] = {
        {{0, 0, 0}, {0, 0, 1}, 9, true},      {{0, 0, 0}, {0, 0, 1}, 8, false},
        {{1.4f, 0, 0}, {0, 0, 1}, 20, true},  {{1.45f, 0, 0}, {0, 0, 1}, 20, false},
        {{0, 2.1f, 0}, {0, 0, 1}, 20, false},  // Passes beside the box.
        {{0, 0, 20}, {0, 0, 1}, 99, false},    // Begins behind the box.
        {{0, 0, 10}, {0, 0, 1}, 1.5f, true},   // Begins inside the box and hits it from there.
        {{0, 0, 10}, {0, 0, 1}, 1.3f, false},
    };
    // The loop must use a reference, since the index in the message is calculated from the address
    // of the element.
    for (const auto& ray : rays)
        EXPECT_EQ(IntersectRayBox({ray.origin, ray.dir, ray.length}, box), ray.hits) << &ray - rays;
}
