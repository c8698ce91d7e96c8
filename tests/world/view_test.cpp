/*
 * Checks where the camera stands, how it moves and shakes, and how a point on the screen leads
 * back to a map cell or a box. Most tests set target values in the view. Then they call
 * `OnProcess`, which goes part of the way, or `JumpToTargets`, which goes there at once. They
 * share a fixture with a renderer and a test clock, while the test of the boxes needs neither.
 */
#include "world/view/view.h"

#include <gtest/gtest.h>

#include "core/attr_res.h"
#include "render/renderer.h"
#include "session/camera_settings.h"
#include "tests/support/small_map.h"
#include "tests/support/test_clock.h"
#include "world/map/world.h"
#include "world/view/pick.h"

namespace {

class ViewTest : public testing::Test {
protected:
    ViewTest() {
        renderer.SetViewport(640, 480);
        g_renderer = &renderer;
        view.ResetCamera();
    }
    // Both globals outlive the fixture, and `g_renderer` points to one of its members.
    ~ViewTest() override {
        g_isFixedCamera = false;
        g_renderer = nullptr;
    }
    void ExpectNear(const Vec3& a, const Vec3& b, float tolerance = 0.01f) {
        EXPECT_LT((a - b).Length(), tolerance) << a.x << ", " << a.y << ", " << a.z;
    }

    TestClock clock{5000};
    CRenderer renderer;
    CWorld world;
    CView view{world};
};

}  // namespace

TEST_F(ViewTest, LooksDownToTheNorthAndTurnsClockwise) {
    view.OnProcess();
    // At a distance of 300 and a latitude of -45, the height and the way along the ground are both
    // about 212.
    const float side = 300 / std::sqrt(2.0f);
    ExpectNear(view.m_eye, {0, -side, -side});  // High in the south, because `y` grows downwards.
    view.m_targetLongitude = 90;
    view.JumpToTargets();
    ExpectNear(view.m_eye, {-side, -side, 0});  // The camera looks east now.
    ExpectNear(view.GetViewDir(), {0.7071f, 0.7071f, 0});
}

TEST_F(ViewTest, TurnsTheShorterWayToItsTarget) {
    view.m_longitude = 10;
    view.m_targetLongitude = 350;
    view.AddTargetDistance(-50);
    view.AddTargetLatitude(-10);
    view.m_targetAt = {10, 0, 20};
    view.OnProcess();
    // One call covers a tenth of the way. From 10 to 350 the shorter way is -20, so the result is
    // 8. The distance goes from 300 towards 250 and reaches 295.
    EXPECT_NEAR(view.m_longitude, 8, 0.001);
    EXPECT_NEAR(view.m_distance, 295, 0.001);
    EXPECT_NEAR(view.m_latitude, -46, 0.001);
    ExpectNear(view.m_at, {1, 0, 2});
    view.m_targetLongitude = -30;
    g_isFixedCamera = true;
    view.OnProcess();
    // Targets are brought into the range of a full turn, so -30 becomes 330. With a fixed camera,
    // the point it looks at reaches its target at once.
    EXPECT_NEAR(view.m_targetLongitude, 330, 0.001);
    ExpectNear(view.m_at, {10, 0, 20});
}

TEST_F(ViewTest, ShakesWithTheDrawnFramesUntilItsTimeIsOver) {
    for (const int length : {200, 650}) {
        SCOPED_TRACE(length);
        clock.now = 0xffffffff - 50;  // The clock wraps around during the shake.
        view.StartShake(length, {1, 0.24f, 0.2f});
        view.OnProcess();
        EXPECT_EQ(view.m_distance, 300) << "the camera only shakes when a frame is drawn";
        view.Render();
        view.OnProcess();
        EXPECT_NE(view.m_distance, 300);
        constexpr float kThrow = 50;
        const float before = view.m_distance;
        view.SetShakeParams({.distance = kThrow});
        view.Render();
        view.OnProcess();
        // The new throw is 50, so the distance must jump by more than 25.
        EXPECT_GT(std::abs(view.m_distance - before), kThrow / 2)
            << "the camera shakes more strongly after the change";
        // One millisecond before the end the camera still shakes. At the exact end, distance and
        // latitude are back at their old values.
        clock.now += static_cast<std::uint32_t>(length) - 1;
        view.Render();
        view.OnProcess();
        EXPECT_NE(view.m_distance, 300);
        clock.now += 1;
        view.OnProcess();
        EXPECT_EQ(view.m_distance, 300);
        EXPECT_EQ(view.m_latitude, -45);
        renderer.ResetLists();
    }
}

TEST_F(ViewTest, StaysAboveTheGroundAndPointsAtItsCells) {
    TempClientFolder folder;
    SmallMap map(40, 40);
    // Makes a flat plain 30 units above zero, because `y` grows downwards.
    for (AttrCell& cell : map.cells) std::ranges::fill(cell.h, -30.0f);
    map.Write(folder);
    ASSERT_TRUE(world.LoadWorld("small.rsw"));
    world.ClearObjects();  // Removes the player, because the camera would follow them.
    view.m_targetAt = {0, -30, 0};

    view.m_targetLatitude = -1;
    view.m_targetDistance = 150;
    view.JumpToTargets();
    EXPECT_LE(view.m_eye.y, -30);
    view.m_targetDistance = 400;  // Outside the map, there is no ground that the camera has to stay above.
    view.m_targetLatitude = 5;
    view.JumpToTargets();
    // 5 degrees at a distance of 400 is about 35 units below the target, so the eye is near 5.
    EXPECT_GT(view.m_eye.y, 0);

    view.m_targetLatitude = -50;
    view.m_targetLongitude = 30;
    view.m_targetDistance = 300;
    view.JumpToTargets();
    for (const Cell& cell : {Cell{40, 40}, Cell{37, 45}, Cell{42, 36}}) {
        const GroundPoint middle = ConvertToWorld(cell);
        float x, y, rhw;
        // Projects the middle of a cell to the screen. Picking at that point must lead back to the
        // same cell.
        renderer.ProjectPoint({middle.x, -30, middle.z}, view.m_viewMatrix, x, y, rhw);
        Cell picked;
        ASSERT_TRUE(view.PickGroundCell(x, y, picked));
        EXPECT_EQ(picked, cell) << picked.x << ", " << picked.y;
    }
    Cell none{7, 7};
    view.m_targetLatitude = 60;  // The camera looks up.
    view.JumpToTargets();
    EXPECT_FALSE(view.PickGroundCell(320, 240, none));
    // A failed pick must leave the caller's cell as it was.
    EXPECT_EQ(none, (Cell{7, 7}));
}

TEST(Picking, TheNearestBoxUnderTheCursorWins) {
    CActorPickNode boxes;
    boxes.Insert({10, 10, 20, 20, 100, 1});
    boxes.Insert({15, 10, 40, 20, 300, 2});
    boxes.Insert({50, 10, 60, 20, 0, 3});
    // Boxes 1 and 2 both cover this point. The fifth number decides, and the larger one wins: 300
    // against 100.
    EXPECT_EQ(boxes.FindAt(17, 15)->id, 2);
    EXPECT_EQ(boxes.FindAt(12, 15)->id, 1);
    EXPECT_EQ(boxes.FindAt(10, 15), nullptr);  // The edges don't belong to the box.
    // This point is inside box 3, but a box with the value 0 is never picked.
    EXPECT_EQ(boxes.FindAt(55, 15), nullptr);
    PickBox small{10, 10, 13, 60, 1, 4};
    small.WidenTo(34);
    // The box is 3 wide and lacks 31. Each side moves by 15, half of that rounded down, and the
    // height stays.
    EXPECT_EQ(small.left, -5);
    EXPECT_EQ(small.right, 28);
    EXPECT_EQ(small.bottom, 60);
}
