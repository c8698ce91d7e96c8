/*
 * Fills in the data of a flat map whose cubes all use the same single surface, and writes it out
 * as three files.
 */
#include "tests/support/small_map.h"

#include "core/resource_types.h"

SmallMap::SmallMap(int cubesWide, int cubesHigh) {
    ground.width = cubesWide;
    ground.height = cubesHigh;
    ground.surfaces = {{{0, 1, 0, 1}, {0, 0, 1, 1}, -1, 0, 0xffffffff}};
    ground.cubes.assign(std::size_t{1} * cubesWide * cubesHigh, {{}, 0, -1, -1});
    // Each cube covers 2 x 2 cells: 4 x 4 cubes have 64 cells, in 8 rows of 8.
    cells.resize(ground.cubes.size() * 4);
    // These names must match the ones that `Write` uses.
    world.groundFile = "small.gnd";
    world.attrFile = "small.gat";
}

void SmallMap::Write(TempClientFolder& folder) const {
    RegisterResourceTypes();
    folder.Write("small.rsw", WriteWorld(world));
    folder.Write("small.gnd", WriteGround(ground));
    folder.Write("small.gat", WriteAltitude(2 * ground.width, 2 * ground.height, cells));
}
