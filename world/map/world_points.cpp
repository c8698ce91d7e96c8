// Tests points against the ground and the models of the map. The map must be loaded.
#include "core/attr_res.h"
#include "world/map/model_object.h"
#include "world/map/quadtree.h"
#include "world/map/world.h"
#include "world/space/cells.h"

// Searches only the quadtree leaf that contains the point, and skips models without volumes.
template <typename Visit>
void CWorld::VisitVolumes(const Vec3& point, Visit&& visit) const {
    for (const C3dModelObject* model : m_quadTreeRoot->FindLeaf(point.x, point.z).GetModels()) {
        if (model->GetVolumes() != nullptr && visit(*model->GetVolumes())) return;
    }
}

PointPlace CWorld::TestPoint(const Vec3& point) const {
    constexpr int kLastType = 5;
    const Cell cell = ConvertToCell(point.x, point.z, *m_attr);
    const int type = GetCellType(cell.x, cell.y, *m_attr);
    // A cell type from 1 to 5 decides the result alone, without a look at ground or models. Type 2
    // gives 3 + 2 - 1 = 4.
    if (type < 1 || type > kLastType) return TestPointGround(point);
    return PointPlace{kPointOnCellType1 + type - 1};
}

PointPlace CWorld::TestPointGround(const Vec3& point) const {
    // The y axis points down, so a larger y lies below the surface.
    if (m_attr->GetHeight(point.x, point.z) < point.y) return kPointInGround;
    PointPlace place = kPointFree;
    VisitVolumes(point, [&](const ModelVolumes& volumes) {
        if (volumes.IsInside(point)) place = kPointInModel;
        return place == kPointInModel;
    });
    return place;
}

void CWorld::PushOutOfModels(Vec3& point) const {
    // The search gets a copy, because the visitor moves `point` itself. It stops at the first
    // volume that contains the point, so one call pushes it out of one model at most.
    VisitVolumes(Vec3(point), [&](const ModelVolumes& volumes) {
        const bool isInside = volumes.IsInside(point);
        if (isInside) volumes.PushOut(point);
        return isInside;
    });
}

float CWorld::GetHeightWithModels(const Vec3& point) const {
    float height = m_attr->GetHeight(point.x, point.z);
    // A point exactly at ground height stays on the ground, and models aren't asked.
    if (height == point.y) return height;
    VisitVolumes(point, [&](const ModelVolumes& volumes) {
        // Passes on the height found so far and returns false, so that all models of the leaf have
        // their say.
        height = volumes.GetHeight(point, height);
        return false;
    });
    return height;
}
