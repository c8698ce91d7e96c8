#include "world/map/ground.h"

#include <gtest/gtest.h>

#include "core/res_mgr.h"
#include "render/renderer.h"
#include "tests/support/small_map.h"
#include "world/map/ground_surfaces.h"

namespace {

constexpr MapLight kNoon{{0, 1, 0}, {0.5f, 0.5f, 0.25f}, {0.25f, 0.25f, 0.25f}};

class GroundTest : public testing::Test {
protected:
    const CGndRes& LoadSource() {
        map.Write(folder);
        attr = GetResMgr()->LoadUncached<C3dAttr>("small.gat");
        source = GetResMgr()->LoadUncached<CGndRes>("small.gnd");
        return *source;
    }
    std::unique_ptr<C3dGround15> MakeGround() {
        const CGndRes& file = LoadSource();
        return std::make_unique<C3dGround15>(file, kNoon, *attr);
    }
    std::vector<GroundSurface> MakeSurfaces() {
        const CGndRes& file = LoadSource();
        return MakeGroundSurfaces(file, kNoon, GroundLightmaps(file));
    }

    TempClientFolder folder;
    SmallMap map{3, 2};
    std::unique_ptr<C3dAttr> attr;
    std::unique_ptr<CGndRes> source;
};

TEST_F(GroundTest, IsLitByTheSunOfTheMap) {
    map.ground.surfaces[0].color = 0xff80c0ff;
    const auto surfaces = MakeSurfaces();
    ASSERT_EQ(surfaces.size(), 6u);
    // The ground is three squares wide, so the centre of the map is in the middle of a square.
    EXPECT_EQ(surfaces[0].position[0], (Vec3{-15, 0, -10}));
    EXPECT_EQ(surfaces[5].position[3], (Vec3{15, 0, 10}));
    EXPECT_EQ(surfaces[0].color[0], 0xff60907f);  // 3/4 of the red and green, and 1/2 of the blue.
    EXPECT_EQ(surfaces[0].color[3], 0xff60907f);
    EXPECT_EQ(surfaces[2].color[0], 0xff60907f);
    // There is no ground beyond the edge of the map, so this corner is black.
    EXPECT_EQ(surfaces[2].color[1], 0xff000000);
}

// Between two columns of squares, the height of the ground changes, so there is a wall.
TEST_F(GroundTest, HasWallsBetweenDifferentHeights) {
    map.ground.cubes[1] = {{-10, -10, -10, -10}, 0, -1, -1};
    map.ground.cubes[0].side = 0;
    const auto surfaces = MakeSurfaces();
    ASSERT_EQ(surfaces.size(), 7u);
    const GroundSurface& wall = surfaces[1];
    const Vec3 corners[] = {{-5, 0, 0}, {-5, 0, -10}, {-5, -10, 0}, {-5, -10, -10}};
    for (int i = 0; i < 4; ++i) EXPECT_EQ(wall.position[i], corners[i]) << i;
    // The light comes from above, so the wall has only the ambient light.
    EXPECT_EQ(wall.color[0], 0xff3f3f3f);
}

TEST_F(GroundTest, FindsCellsHeightsAndCorners) {
    map.Cube(1, 1) = {{-4, -8, -2, 6}, 0, -1, -1};
    map.Cube(2, 1).top = 7;  // There is no surface with this index.
    map.Cell(2, 2) = {{1, 2, 3, 4}, 0};
    const auto ground = MakeGround();
    int column, row;
    ground->WorldToCell(-4.9f, 0.1f, column, row);
    EXPECT_EQ(std::pair(column, row), std::pair(1, 1));
    float lowest, highest;
    EXPECT_TRUE(ground->GetRectHeightRange({1, 1, 1, 1}, lowest, highest));
    EXPECT_EQ(std::pair(lowest, highest), std::pair(-8.0f, 6.0f));
    EXPECT_FALSE(ground->GetRectHeightRange({2, 1, 9, 9}, lowest, highest));

    std::array<Vec3, 4> corners;
    ASSERT_TRUE(ground->GetCellCorners(2, 2, corners));
    EXPECT_EQ(corners[0], (Vec3{-5, 1, 0}));
    EXPECT_EQ(corners[3], (Vec3{0, 4, 5}));
    EXPECT_FALSE(ground->GetCellCorners(4, 2, corners));
    EXPECT_FALSE(ground->GetCellCorners(-1, 0, corners));
}

TEST_F(GroundTest, ReturnsTheLightmapColourOfAPosition) {
    CGndRes::Lightmap dark{};
    for (int i = 0; i < 64; ++i) dark[i] = 51;
    for (int i = 64; i < 256; i += 3) dark[i] = 100;  // The red values of the light.
    map.ground.lightmaps = {dark, dark};
    map.ground.surfaces.push_back(map.ground.surfaces[0]);
    // There is no lightmap with this index, so the light doesn't change.
    map.ground.surfaces[1].lightmap = 9;
    map.Cube(2, 0).top = 1;
    map.Cell(2, 1) = {{-5, -5, -5, -5}, 0};  // A bridge above the ground.
    const auto ground = MakeGround();

    EXPECT_EQ(ground->GetLightmapColorAt(-10, -5).red, 200);
    EXPECT_EQ(ground->GetLightmapColorAt(-10, -5).blue, 0);
    EXPECT_EQ(ground->GetLightmapColorAt(10, -5).red, 0);
    EXPECT_EQ(ground->GetLightmapColorAt(99, -5).red, 255);

    const Vec3 factor = ground->GetCellColorFactor(1, 1);
    EXPECT_FLOAT_EQ(factor.x, 0.2f + 100 / 128.0f);
    EXPECT_FLOAT_EQ(factor.y, 0.2f);
    EXPECT_EQ(ground->GetCellColorFactor(2, 1), (Vec3{1, 1, 1}));
    EXPECT_EQ(ground->GetCellColorFactor(-1, 0), (Vec3{1, 1, 1}));
    g_lightmapOption = false;
    EXPECT_EQ(ground->GetCellColorFactor(1, 1), (Vec3{1, 1, 1}));
    g_lightmapOption = true;
}

}  // namespace
