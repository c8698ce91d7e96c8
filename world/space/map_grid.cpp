/*
 * Gives callers the current map's attributes, or one shared empty object without them.
 */
#include "core/attr_res.h"
#include "world/map/world.h"
#include "world/space/cells.h"

const C3dAttr& MapGrid() {
    static const C3dAttr empty;
    const CWorld* world = GetWorld();
    return world && world->GetAttr() ? *world->GetAttr() : empty;
}
