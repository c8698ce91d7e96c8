/*
 * Checks how the altitude, ground and world files of a map are read. Each test writes small files
 * to a temporary client folder, loads them with the class under test and compares the result with
 * the values that went in. Unsupported files must make Load return false, and the messages are
 * then read from the static list behind TempClientFolder::Errors(). The ground and world tests
 * start from shared samples, which they change where a case needs it.
 */
#include <gtest/gtest.h>

#include <algorithm>
#include <array>
#include <limits>

#include "sample/writers/map_writer.h"
#include "tests/support/client_folder.h"

namespace {

constexpr Vec3 kDown{0, -1, 0};

class MapTest : public testing::Test {
protected:
    // The hook is global, so a callback set by one test would still be in place for the next one
    // if it weren't cleared here.
    ~MapTest() override { g_onSkyLight = nullptr; }

    TempClientFolder folder;
};

TEST_F(MapTest, HeightsAreInterpolatedBetweenCorners) {
    // The map has 3 x 2 cells. The middle one of the first row slopes.
    std::vector<AttrCell> cells(6);
    // The four heights belong to the corners (-2.5, -5), (2.5, -5), (-2.5, 0) and (2.5, 0), in
    // this order, as the expected values below show.
    cells[1] = {{0, 10, 20, 50}, 5};
    folder.Write("a.gat", WriteAltitude(3, 2, cells));
    C3dAttr attr;
    ASSERT_TRUE(attr.Load("a.gat"));
    EXPECT_EQ(attr.GetCell(1, 0)->type, 5);
    EXPECT_EQ(attr.GetCell(3, 0), nullptr);
    EXPECT_EQ(attr.GetCell(0, -1), nullptr);

    // The grid reaches from (-7.5, -5) to (7.5, 5).
    EXPECT_FLOAT_EQ(attr.GetHeight(-2.5f, -5), 0);
    // The middle of the cell is the mean of all four corners: (0 + 10 + 20 + 50) / 4 = 20. Two
    // flat triangles would give 15 or 25 here, depending on the diagonal.
    EXPECT_FLOAT_EQ(attr.GetHeight(0, -2.5f), 20);
    EXPECT_FLOAT_EQ(attr.GetHeight(2.4999f, -5), 9.9998f);
    EXPECT_EQ(attr.GetHeight(7.5f, 0), 0);
    EXPECT_EQ(attr.GetCellType(0, -1), 5);
    // This point is just outside the map, so it counts as part of the nearest cell.
    EXPECT_EQ(attr.GetCellType(-7.6f, 0), 0);
    EXPECT_TRUE(TempClientFolder::Errors().empty());
    // Farther outside, the type is 1 instead of that of the nearest cell, and both coordinates are
    // reported as whole numbers, so 7.5 appears as 7.
    EXPECT_EQ(attr.GetCellType(7.5f, -80), 1);
    EXPECT_EQ(TempClientFolder::Errors(), (std::vector<std::string>{"7\n", "-80\n"}));

    float min = 0, max = 0;
    attr.GetHeightRange({-5, -5, 1, 0}, min, max);
    EXPECT_EQ(std::pair(min, max), std::pair(0.0f, 50.0f));
    // This area starts inside the grid but ends beyond it. The minimum stays above the maximum,
    // which shows that no height was taken into account, as the cells there have height 0.
    attr.GetHeightRange({3, 0, 9, 9}, min, max);
    EXPECT_EQ(std::pair(min, max), std::pair(999999.0f, -999999.0f));

    // The cell covers (-2.5, -5) to (2.5, 0).
    EXPECT_FLOAT_EQ(attr.IntersectCell({{-1.5f, 100, -4}, kDown}, 1, 0), 100 - 6);
    // Rays meet flat triangles, split between corners 1 and 2, and not the interpolated surface.
    // This point lies 0.8 along both sides, in the triangle of corner 3: 50 - 0.2 * 30 - 0.2 * 40
    // = 36. Interpolation between all four corners would give 36.8.
    EXPECT_FLOAT_EQ(attr.IntersectCell({{1.5f, 100, -1}, kDown}, 1, 0), 100 - 36);
    EXPECT_EQ(attr.IntersectCell({{-3.5f, 100, -4}, kDown}, 1, 0), C3dAttr::kNoHit);
    EXPECT_EQ(attr.IntersectCell({{0, 1, 0}, {1, 0, 0}}, 0, 0), C3dAttr::kNoHit);
    // A cell that doesn't exist gives 0 and not kNoHit, so a caller can't take it for a miss.
    EXPECT_EQ(attr.IntersectCell({{0, 1, 0}, kDown}, 3, 0), 0);
}

TEST_F(MapTest, InvalidHeightsBecomeZero) {
    // 1e30 is a finite number, yet it is replaced too, so the check has to look at the size of a
    // height and not just for NaN and infinity.
    const AttrCell cell{
        {std::numeric_limits<float>::quiet_NaN(), -std::numeric_limits<float>::infinity(), 1e30f, -7}, 1};
    folder.Write("a.gat", WriteAltitude(1, 1, {cell}));
    C3dAttr attr;
    ASSERT_TRUE(attr.Load("a.gat"));
    EXPECT_TRUE(std::ranges::equal(attr.GetCell(0, 0)->h, std::array{0.0f, 0.0f, 0.0f, -7.0f}));
}

TEST_F(MapTest, AltitudeOfAnotherVersionFails) {
    C3dAttr attr;
    folder.Write("a.gat", WriteAltitude(1, 1, std::vector<AttrCell>(1), 3));
    EXPECT_FALSE(attr.Load("a.gat"));
    EXPECT_FALSE(attr.Load("no.gat"));
    folder.Write("a.gat", WriteAltitude(0, 1 << 30, {}));
    EXPECT_FALSE(attr.Load("a.gat"));
    // Three loads have failed, but they leave two messages in total. The size is asserted first
    // because the next line reads an element.
    ASSERT_EQ(TempClientFolder::Errors().size(), 2u);
    EXPECT_EQ(TempClientFolder::Errors()[0], "C3dAttr::Unsupported Version");
}

GroundFile MakeSmallGround() {
    GroundFile file{.width = 2, .height = 1, .textures = {"grass.bmp", "stone.bmp"}};
    file.surfaces = {{{0, 1, 0, 1}, {0, 0, 1, 1}, 1, 0, 0xffffffff}};
    // The second cube refers to surface 9 although there is just one surface. The loader is
    // expected to hand out this number as it stands.
    file.cubes = {{{1, 2, 3, 4}, 0, -1, -1}, {{5, 6, 7, 8}, -1, 0, 9}};
    return file;
}

TEST_F(MapTest, GroundWithWholeLightmaps) {
    GroundFile file = MakeSmallGround();
    file.lightmaps.resize(2);
    file.lightmaps[1][200] = 77;
    folder.Write("a.gnd", WriteGround(file));
    CGndRes ground;
    ASSERT_TRUE(ground.Load("a.gnd"));
    EXPECT_EQ(ground.GetCube(1, 0).height[3], 8);
    EXPECT_EQ(ground.GetCube(1, 0).side, 9);
    EXPECT_EQ(ground.GetTextureName(ground.GetSurface(0).texture), "stone.bmp");
    EXPECT_EQ(ground.GetTextureName(-1), "");
    CGndRes::Lightmap tile;
    ground.GetLightmap(1, tile);
    EXPECT_EQ(tile, file.lightmaps[1]);
    // The tile still holds lightmap 1 at this point. A number past the end must therefore clear it
    // and not merely leave it alone.
    ground.GetLightmap(2, tile);
    EXPECT_EQ(tile, CGndRes::Lightmap{});
}

TEST_F(MapTest, GroundWithLightmapBlocks) {
    // Each block has 64 values of 5 bits. In block 0, value 0 is 31, value 1 is 1 and value 8 is 2. In block
    // 1, value 63 is 3.
    std::string blocks(80, '\0');
    // The bits are read from the highest one down. 0xf8 holds the five ones of value 0, and value
    // 1 takes the last three bits of this byte and the first two of the next, where 0x40 supplies
    // its lowest bit.
    blocks[0] = static_cast<char>(0xf8);
    blocks[1] = 0x40;
    blocks[5] = 0x10;
    blocks[79] = 3;
    folder.Write("a.gnd", WriteGround(MakeSmallGround(), {{{0, 1, 0, 99}}}, blocks));
    CGndRes ground;
    ASSERT_TRUE(ground.Load("a.gnd"));
    CGndRes::Lightmap tile, expected{};
    ground.GetLightmap(0, tile);
    // A lightmap has 64 single bytes and then 64 triples. Block 0 fills the single bytes and the
    // middle of each triple, block 1 the first byte, and the missing block 99 leaves the last one
    // at 0. Five bits become eight by a shift: 31 * 8 = 248.
    expected[0] = expected[64 + 1] = 248;
    // Rows and columns are swapped: value 1 of a block goes to place 8, and value 8 to place 1.
    // Value 63 keeps its place.
    expected[8] = expected[64 + 8 * 3 + 1] = 8;
    expected[1] = expected[64 + 1 * 3 + 1] = 16;
    expected[64 + 63 * 3] = 24;
    EXPECT_EQ(tile, expected);
    EXPECT_EQ(ground.GetSurfaceCount(), 1);
}

WorldFile MakeSmallWorld(int major, int minor) {
    WorldFile file{.major = major, .minor = minor, .groundFile = "a.gnd", .attrFile = "a.gat"};
    // The numbers mostly differ from each other and from the defaults, so a field that is read
    // from the wrong place shows up.
    file.water = {3, 1, 2, 3, 4, 5};
    file.bounds = {-1, 1, -2, 2};
    file.models = {{"tree", "tree.rsm", "root", {1, 2, 3}, {0, 90, 0}, {1, 1, 1}, kModelRepeats, 1, 100}};
    file.sounds = {{"stream", "water.wav", {4, 5, 6}, 0.5f, 10, 11, 12, 13}};
    file.effects = {{"smoke", {7, 8, 9}, 44, 2, {1, 2, 3, 4}}};
    return file;
}

TEST_F(MapTest, WorldsOfEveryVersion) {
    for (const auto& [major, minor] :
         {std::pair{1, 2}, {1, 3}, {1, 4}, {1, 5}, {1, 8}, {1, 9}, {2, 0}, {2, 1}}) {
        SCOPED_TRACE(major * 10 + minor);
        // Version 1.9 becomes 19 and 2.0 becomes 20. This keeps the order as long as the minor
        // number has one digit. Fields that a version lacks must get the defaults expected below.
        const auto from = [=](int version) { return major * 10 + minor >= version; };
        WorldFile file = MakeSmallWorld(major, minor);
        // A full tree of six levels has 1 + 4 + 16 + 64 + 256 + 1024 = 1365 nodes.
        if (from(21)) file.quadTree.resize(1365, {{1, 1, 1}, {}, {}, {}});
        folder.Write("a.rsw", WriteWorld(file));
        C3dWorldRes world;
        ASSERT_TRUE(world.Load("a.rsw"));
        EXPECT_EQ(world.m_groundFile, "a.gnd");
        EXPECT_EQ(world.m_attrFile, from(14) ? "a.gat" : "");
        EXPECT_EQ(world.m_water.level, from(13) ? 3 : 0);
        EXPECT_EQ(world.m_water.wavePitch, from(18) ? 4 : 50);
        EXPECT_EQ(world.m_water.animSpeed, from(19) ? 5 : 3);
        EXPECT_EQ(world.m_bounds[0], from(16) ? -1 : -500);
        EXPECT_EQ(world.m_quadTree.size(), from(21) ? 1365u : 0u);

        ASSERT_EQ(world.m_models.size(), 1u);
        EXPECT_EQ(world.m_models[0].name, from(13) ? "tree" : "");
        EXPECT_EQ(world.m_models[0].animSpeed, from(13) ? 100 : 1);
        EXPECT_EQ(world.m_models[0].nodeName, "root");
        EXPECT_EQ(world.m_models[0].rotation.y, 90);
        ASSERT_EQ(world.m_sounds.size(), 1u);
        EXPECT_EQ(world.m_sounds[0].cycle, from(20) ? 13 : 4);
        ASSERT_EQ(world.m_effects.size(), 1u);
        EXPECT_EQ(world.m_effects[0].param[3], 4);
    }
}

TEST_F(MapTest, WorldLight) {
    // Static, so that the lambda can write to it without capturing anything. The hook must be set
    // before Load, which calls it.
    static Vec3 skyAmbient;
    g_onSkyLight = [](const Vec3& ambient, const Vec3&) { skyAmbient = ambient; };
    WorldFile file = MakeSmallWorld(2, 0);
    file.ambient = {0.8f, 0.3f, 0};
    file.lightLongitude = 90;
    file.lightLatitude = 90;
    folder.Write("a.rsw", WriteWorld(file));
    C3dWorldRes world;
    ASSERT_TRUE(world.Load("a.rsw"));
    EXPECT_EQ(world.m_ambient, file.ambient);
    EXPECT_NEAR(world.m_lightDir.x, 1, 1e-5);

    EXPECT_EQ(skyAmbient, world.m_ambient);
}

TEST_F(MapTest, UnusedObjectsAreSkipped) {
    // Adds a light source, an object of an unknown type, and a model with an impossible speed.
    WorldFile file = MakeSmallWorld(2, 0);
    file.models[0].animSpeed = 150;
    std::string bytes = WriteWorld(file);
    // The objects are the end of the file: a model, a sound and an effect of 248, 192 and 116
    // bytes, each after a type number of 4 bytes. Their count is stored just before them.
    const std::size_t objects = bytes.size() - 4 * 3 - 248 - 192 - 116;
    bytes[objects - 4] = 5;
    // The lengths are given because the texts contain zero bytes. The unknown type 9 has no data,
    // so the reader must go on right after its number to find the model.
    bytes.insert(objects, std::string("\2\0\0\0", 4) + std::string(108, '\1') + std::string("\x9\0\0\0", 4));
    folder.Write("a.rsw", bytes);
    C3dWorldRes world;
    ASSERT_TRUE(world.Load("a.rsw"));
    ASSERT_EQ(world.m_models.size(), 1u);
    EXPECT_EQ(world.m_models[0].animSpeed, 1);
    EXPECT_EQ(world.m_effects.size(), 1u);
}

TEST_F(MapTest, RefusedWorlds) {
    C3dWorldRes world;
    folder.Write("a.rsw", WriteWorld(MakeSmallWorld(2, 2)));
    EXPECT_FALSE(world.Load("a.rsw"));
    folder.Write("a.rsw", "no world");
    EXPECT_FALSE(world.Load("a.rsw"));
    EXPECT_EQ(TempClientFolder::Errors(),
              (std::vector<std::string>{"C3dWorldRes :: Unsupported Version", "Invalid Format"}));
}

}  // namespace
