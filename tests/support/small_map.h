// A small flat map for tests. A test can change its ground, its cells and its objects before it writes the
// files. The ground consists of squares of 2 x 2 cells, which are called cubes.
#pragma once

#include <vector>

#include "sample/writers/map_writer.h"
#include "sample/writers/model_writer.h"
#include "tests/support/client_folder.h"

struct SmallMap {
    explicit SmallMap(int cubesWide = 4, int cubesHigh = 4);

    // Writes "small.rsw" and the files that it refers to.
    void Write(TempClientFolder& folder) const;

    GndCube& Cube(int column, int row) { return ground.cubes[row * ground.width + column]; }
    AttrCell& Cell(int x, int y) { return cells[y * 2 * ground.width + x]; }

    WorldFile world;
    GroundFile ground;
    std::vector<AttrCell> cells;
};

// Returns a pillar that is 10 units wide, which is the width of two cells, and reaches from y = -20 to 0. `y`
// grows downwards, so the pillar stands on the ground. Its bounding box has the same size.
inline ModelFile MakePillarModel() {
    ModelNode node{.name = "pillar", .textures = {}};
    for (const float y : {-20.0f, 0.0f}) {
        for (const float z : {-5.0f, 5.0f})
            node.vertices.insert(node.vertices.end(), {{-5, y, z}, {5, y, z}});
    }
    ModelFile file{.mainNode = "pillar", .nodes = {node}};
    file.boxes = {{{5, 10, 5}, {0, -10, 0}, {}, 1}};
    return file;
}
