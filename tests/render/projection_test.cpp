/*
 * Checks the way from a point in the world to the screen and back along a picking ray, and the fog
 * that depends on the same depths. The visible depths reach from 10 to 1500. `SetViewport` must
 * come first, because the projection depends on the size of the screen.
 */
#include <gtest/gtest.h>

#include "core/ray.h"
#include "render/renderer.h"

TEST(Projection, ProjectsPointsToTheScreen) {
    CRenderer renderer;
    renderer.SetViewport(1024, 768);
    EXPECT_NEAR(g_spriteScaleBase, 1.34, 0.0001);
    EXPECT_NEAR(g_spriteDepthSlope, 0.1, 0.0001);
    EXPECT_NEAR(renderer.ScaleToScreen(7), 384 / 0.131652, 0.5);

    // The depth value isn't linear. At 755, halfway through the range, it is already about 0.993.
    const struct {
        float depth, z;
    } depths[] = {{10, 0}, {1500, 1}, {755, (1 - 10.0f / 755) * 150 / 149}};
    for (const auto& d : depths) {
        TLVertex vertex;
        renderer.ProjectVertex({0, 0, d.depth}, {}, vertex);
        EXPECT_NEAR(vertex.z, d.z, 0.00001) << d.depth;
        EXPECT_NEAR(vertex.x, 512, 0.001);
        EXPECT_NEAR(vertex.y, 384, 0.001);
        EXPECT_NEAR(vertex.rhw * d.depth, 1, 0.00001);
    }
    renderer.SetViewport(801, 600);
    float x = 0, y = 0, rhw = 0;
    renderer.ProjectPoint({0, 0, 50}, {}, x, y, rhw);
    // Half of the odd width 801 is rounded down to a whole pixel.
    EXPECT_EQ(x, 400);
}

TEST(Projection, PickingRayMeetsTheProjectedPoint) {
    CRenderer renderer;
    renderer.SetViewport(1024, 768);
    Matrix view, rotation;
    view.MakeLookAt({100, -200, 300}, {0, 0, 0}, {0, 1, 0});
    // The view matrix leads from the world to the camera, so the ray needs its inverse.
    rotation.SetInverse(view);

    const Vec3 point{12, -3, 45};
    float x = 0, y = 0, rhw = 0;
    renderer.ProjectPoint(point, view, x, y, rhw);
    Ray ray;
    renderer.GetPickingRay(x, y, {100, -200, 300}, rotation, ray);
    const Vec3 away = point - ray.origin;
    // Following the ray for the distance of the point must end at the point. This also requires a
    // direction of length 1.
    EXPECT_NEAR((ray.origin + ray.dir * away.Length() - point).Length(), 0, 0.01);
}

TEST(Fog, GrowsBetweenItsTwoDepths) {
    // The result has the fog factor in its top byte, where 255 means no fog.
    const auto factor = [](float start, float end, float depth) {
        g_fogStart = start;
        g_fogEnd = end;
        return FogFactor(1 / depth) >> 24;
    };
    EXPECT_EQ(factor(0.2f, 0.6f, 300), 255u);
    // Start and end are fractions of the range from 10 to 1500. 0.2 is 10 + 0.2 * 1490 = 308 and
    // 0.6 is 904, so 606 is in the middle.
    EXPECT_NEAR(factor(0.2f, 0.6f, 606), 127, 1);
    EXPECT_EQ(factor(0.2f, 0.6f, 905), 0u);
    EXPECT_NEAR(factor(0.5f, 0.5f, 755), 127, 1) << "without a range, the fog covers the whole depth";
    EXPECT_EQ(factor(0, 0, 5), 255u) << "there is no fog in front of the visible depths";
    g_fogStart = g_fogEnd = 0;
}
