/*
 * Checks how a walk is planned over a grid of cells and how its times and positions are read back.
 * The fixture turns rows of text into cell attributes and gives the finder a pointer to them, so a
 * map must be set before the first search. FindPath then fills one PathInfo, which the tests read
 * as a list of cells, as arrival times or as a position at a given moment.
 */
#include "world/paths/path_finder.h"

#include <gtest/gtest.h>

#include <string>
#include <vector>

#include "core/attr_res.h"

namespace {

class PathFinder : public testing::Test {
protected:
    // The rows go from north to south. '#' is a blocked cell.
    void SetMap(const std::vector<std::string>& rows) {
        m_attr.SetSize(static_cast<int>(rows[0].size()), static_cast<int>(rows.size()));
        for (int y = 0; y < m_attr.GetHeight(); ++y) {
            for (int x = 0; x < m_attr.GetWidth(); ++x) {
                // y grows to the north, so the last string is y = 0. With four rows, y = 1 reads
                // rows[2].
                m_attr.GetCell(x, y)->type = rows[rows.size() - 1 - y][x] == '#' ? 1 : 0;
            }
        }
        m_finder.SetAttr(&m_attr);
    }
    std::string DescribePath() const {
        std::string text;
        for (const PathCell& cell : m_path.cells) {
            text += std::to_string(cell.x) + ',' + std::to_string(cell.y) + ' ';
        }
        return text;
    }

    C3dAttr m_attr;
    CPathFinder m_finder;
    PathInfo m_path;
};

}  // namespace

TEST_F(PathFinder, DoesntCutTheCornersOfWalls) {
    SetMap({"......",  //
            ".##...",  //
            "..#...",  //
            "......"});
    ASSERT_TRUE(m_finder.FindPath(1000, {1, 1}, {3, 2}, 100, m_path));
    // The cell 2,1 is blocked, and a diagonal step from 1,1 to 2,0 or from 2,0 to 3,1 would cut
    // its corner. So the path goes round it in straight steps.
    EXPECT_EQ(DescribePath(), "1,1 1,0 2,0 3,0 3,1 3,2 ");
    EXPECT_FALSE(m_finder.IsWalkable({1, 1}, {2, 0}));
    EXPECT_TRUE(m_finder.IsWalkable({3, 0}, {4, 1}));
    EXPECT_FALSE(m_finder.IsWalkable({5, 0}, {6, 0}));
}

TEST_F(PathFinder, CalculatesTheTimeOfEachCell) {
    SetMap(std::vector<std::string>(20, std::string(20, '.')));
    ASSERT_TRUE(m_finder.FindPath(1000, {10, 10}, {11, 10}, 150, m_path));
    EXPECT_EQ(m_path.startX, 10.0f);
    EXPECT_EQ(m_path.GetEndTime(), 1150u);

    // The first step covers 1 cell in x and 1.5 in y, about 1.80 cells, which is 180 ms at 100 ms
    // a cell.
    ASSERT_TRUE(m_finder.FindPath(1000, {5, 5, 8, 0}, {7, 8}, 100, m_path));
    EXPECT_EQ(DescribePath(), "5,5 6,6 7,7 7,8 ");
    // The walk begins at the southern edge of the first cell. So the first step is half a cell longer than
    // from the centre.
    EXPECT_EQ(m_path.cells[1].time, 1000u + 180);
    EXPECT_EQ(m_path.cells[2].time, 1180u + 141);
    EXPECT_EQ(m_path.GetDuration(), 180u + 141 + 100);

    ASSERT_TRUE(m_finder.FindPath(1000, {0, 3, 4, 8}, {1, 3}, 100, m_path));
    EXPECT_EQ(m_path.startX, 0.25f);
}

TEST_F(PathFinder, KeepsTheOldPathIfThereIsNoWay) {
    SetMap({"..#.",  //
            "..#.",  //
            "..#."});
    ASSERT_TRUE(m_finder.FindPath(1, {0, 0}, {1, 1}, 100, m_path));
    // The start itself, a blocked cell, a free cell behind the wall and a cell outside the map.
    for (const Cell& goal : {Cell{0, 0}, Cell{2, 1}, Cell{3, 1}, Cell{9, 9}}) {
        EXPECT_FALSE(m_finder.FindPath(7, {0, 0}, goal, 100, m_path));
    }
    EXPECT_EQ(DescribePath(), "0,0 1,1 ");
    // A search gives up after a limited number of cells, even if there is a path.
    SetMap({std::string(200, '.'), std::string(198, '#') + "..", std::string(200, '.')});
    // The gap in the wall is at x = 198 and 199, so this way is about 400 steps long, while the
    // next search needs a handful.
    EXPECT_FALSE(m_finder.FindPath(1, {0, 0}, {0, 2}, 100, m_path));
    EXPECT_TRUE(m_finder.FindPath(1, {197, 0}, {197, 2}, 100, m_path));
}

TEST_F(PathFinder, HandlesTheWrapOfTheServersClock) {
    SetMap(std::vector<std::string>(4, "...."));
    // The second start time is so late that the server's clock wraps around to 0 during the first step.
    for (const std::uint32_t start : {5000u, 0xffffff9cu}) {
        SCOPED_TRACE(start);
        ASSERT_TRUE(m_finder.FindPath(start, {1, 1}, {3, 1}, 200, m_path));
        PathCell next;
        EXPECT_EQ(m_path.GetNextCell(start - 1, next), 0);
        EXPECT_EQ(next.x, 2);
        EXPECT_EQ(m_path.GetPosition(start - 50).x, 1);

        const PathPosition early = m_path.GetPosition(start + 50);
        EXPECT_EQ(early.x, 1.25f);
        EXPECT_EQ(early.dir, 6);
        EXPECT_EQ(m_path.GetPosition(start + 300).x, 2.5f);
        EXPECT_EQ(m_path.GetNextCell(start + 300, next), 1);
        // For the second start, 0xffffff9c + 400 wraps to 300, so times must be compared by their
        // difference.
        EXPECT_EQ(next.time, start + 400);

        EXPECT_EQ(m_path.GetPosition(start + 400).segment, -1);
        EXPECT_EQ(m_path.GetNextCell(start + 400, next), -1);
        EXPECT_EQ(next.x, 3);
    }
    PathCell untouched{7, 7};
    EXPECT_EQ(PathInfo().GetNextCell(0, untouched), -1);
    EXPECT_EQ(untouched.x, 7);
}
