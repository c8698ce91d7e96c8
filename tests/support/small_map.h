// A map of a few cubes for tests: flat ground, and whatever the test puts on it.
#pragma once

#include <string>
#include <vector>

#include "sample/writers/map_writer.h"
#include "sample/writers/model_writer.h"
#include "tests/support/client_folder.h"

struct SmallMap {
    explicit SmallMap(int cubesWide = 4, int cubesHigh = 4);

    // As "small.rsw" with what it names.
    void Write(ClientFolder& folder) const;

    GndCube& Cube(int column, int row) { return ground.cubes[row * ground.width + column]; }
    AttrCell& Cell(int x, int y) { return cells[y * 2 * ground.width + x]; }

    WorldFile world;
    GroundFile ground;
    std::vector<AttrCell> cells;
};

// A pillar 10 units wide and 20 high, its top at 0; its volume is as large.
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
