#include <gtest/gtest.h>

#include "core/attr_res.h"
#include "world/space/cells.h"
#include "world/space/directions.h"
#include "world/space/packed_cells.h"

TEST(Space, PacksAndUnpacksCells) {
    EXPECT_EQ(PackCellDir(0x3ff, 0x3ff, 7), (PackedCellDir{0xff, 0xff, 0xf7}));
    EXPECT_EQ(PackCellDir(1, 2, 0), (PackedCellDir{0x00, 0x40, 0x20}));
    EXPECT_EQ(UnpackCellDir(PackCellDir(399, 1000, 5)), (CellDir{399, 1000, 5}));
    // A direction that is out of range becomes a valid one.
    EXPECT_EQ(UnpackCellDir(PackedCellDir{0, 0, 0xff}).dir, 7);

    const CellPair walk{{1, 2, 5, 6}, {3, 4}};
    EXPECT_EQ(PackCellPair(walk.from, walk.to), (PackedCellPair{0x00, 0x40, 0x20, 0x0c, 0x04, 0x56}));
    for (const CellPair& pair :
         {walk, CellPair{{1023, 0, 15, 0}, {0, 1023}}, CellPair{{512, 341, 8, 7}, {682, 99}}}) {
        EXPECT_EQ(UnpackCellPair(PackCellPair(pair.from, pair.to)), pair);
    }
}

TEST(Space, ConvertsCellsOnMapsOfEvenAndOddWidth) {
    for (const int width : {8, 7}) {
        C3dAttr grid;
        grid.SetSize(width, 6);
        const float west = -2.5f * static_cast<float>(width);
        const GroundPoint corner = ConvertToWorldSub({0, 0, 0, 0}, grid);
        EXPECT_EQ(corner.x, west);
        EXPECT_EQ(corner.z, -15);
        for (const Cell& cell : {Cell{0, 0}, Cell{3, 2}, Cell{width - 1, 5}}) {
            const GroundPoint middle = ConvertToWorld(cell, grid);
            EXPECT_EQ(middle.x, west + 5 * static_cast<float>(cell.x) + 2.5f);
            EXPECT_EQ(ConvertToCell(middle.x, middle.z, grid), cell);
            EXPECT_EQ(ConvertToCellSub(middle.x, middle.z, grid), (SubCell{cell.x, cell.y}));
        }
        const SubCell spot{3, 1, 15, 2};
        const GroundPoint point = ConvertToWorldSub(spot, grid);
        EXPECT_EQ(ConvertToCellSub(point.x, point.z, grid), spot);
        // A position just west of the map must not be rounded to the first cell.
        EXPECT_EQ(ConvertToCell(west - 0.1f, 0, grid).x, -1);
    }
}

TEST(Space, StepsRoundBlockedCells) {
    C3dAttr grid;
    grid.SetSize(8, 8);
    EXPECT_EQ(StepCellToward({5, 1}, {3, 3}, grid), (Cell{4, 2}));
    grid.GetCell(4, 2)->type = 5;
    grid.GetCell(4, 3)->type = 1;
    EXPECT_EQ(StepCellToward({5, 1}, {3, 3}, grid), (Cell{4, 4}));
    EXPECT_TRUE(IsCellBlocked(8, 0, grid));
    EXPECT_EQ(GetCellType(-1, 0, grid), 1);

    const GroundPoint from = ConvertToWorld({1, 3}, grid);
    const GroundPoint east = ConvertToWorld({7, 3}, grid);
    EXPECT_EQ(GetCellAlongLine(east, from, 2, grid), (Cell{3, 3}));
    // The cell at this distance is blocked, so the next one is used.
    EXPECT_EQ(GetCellAlongLine(east, from, 3, grid), (Cell{5, 3}));
    EXPECT_EQ(GetCellAlongLine(from, from, 3, grid), (Cell{1, 3}));  // Both points are the same.
    for (int x = 4; x < 8; ++x)
        for (int y = 0; y < 8; ++y) grid.GetCell(x, y)->type = 5;
    // The cells from column 4 to 7 are water now, and can't be walked on. So the result is the last cell
    // before the water.
    EXPECT_EQ(GetCellAlongLine(east, from, 5, grid), (Cell{3, 3}));
}

// The directions of packets, actors, the camera and sprites must agree. North is up on the map.
TEST(Space, ConvertsBetweenAllKindsOfAngles) {
    struct Way {
        float x, z;
        float facing;
        int packet;
        float yaw;
        int sprite;  // As seen from the south, by a camera that looks north.
    };
    const Way ways[] = {
        {0, 1, 180, 0, 0, 4},  {-1, 1, 225, 1, 315, 3}, {-1, 0, 270, 2, 270, 2}, {-1, -1, 315, 3, 225, 1},
        {0, -1, 0, 4, 180, 0}, {1, -1, 45, 5, 135, 7},  {1, 0, 90, 6, 90, 6},    {1, 1, 135, 7, 45, 5},
    };
    for (const Way& way : ways) {
        SCOPED_TRACE(way.packet);
        const float facing = GetAngle(10, 20, 10 + way.x * 5, 20 + way.z * 5);
        EXPECT_NEAR(facing, way.facing, 0.001);
        EXPECT_EQ(AngleToDir8(facing), way.packet);
        EXPECT_EQ(Dir8ToAngle(way.packet), way.facing);
        EXPECT_NEAR(WrapAngle(FacingToYaw(facing) - way.yaw + 1), 1, 0.001);
        EXPECT_EQ(GetSpriteDir(facing, 0, false), way.sprite);
        EXPECT_EQ(GetSpriteDir(facing, 0, true), way.sprite);
        EXPECT_EQ(GetSpriteDir(facing, 90, false), (way.sprite + 6) % 8);
    }
    EXPECT_EQ(AngleToDir8(-180), 0);
    EXPECT_EQ(WrapAngle(495), 135);
    EXPECT_EQ(WrapAngle(-1e-6f), 0);
}
