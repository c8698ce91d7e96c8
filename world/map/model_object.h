// A model that stands on the map: a house, a tree, a trap.
#pragma once

#include <memory>
#include <vector>

#include "core/res.h"
#include "core/vector.h"
#include "world/map/boxes.h"
#include "world/map/light.h"

class C3dGround15;
class C3dModelRes;
class C3dNode;
struct RswModel;

// Built and lit once, on any thread; drawn and asked on the main one.
class C3dModelObject {
public:
    // `placement` tells where it stands, how it moves and whether it is in the way. The ground's light maps
    // tint what stands on it; null: none. Null when there is no such model or it has no node.
    static std::unique_ptr<C3dModelObject> Create(const RswModel& placement, const MapLight& light,
                                                  const C3dGround15* ground);
    ~C3dModelObject();
    C3dModelObject(const C3dModelObject&) = delete;
    C3dModelObject& operator=(const C3dModelObject&) = delete;

    // One step of its animation, for frames in which the world has stepped.
    void Animate();
    void SetAnimType(int type) { m_animType = type; }  // 0 stands still, 1 plays once, 2 again and again
    void SetAnimTime(int time);
    void Render(const Matrix& view);
    // False when it was already asked in that frame: a model is in several leaves, and drawn once.
    bool BeginFrame(unsigned frame);

    const OrientedBox& GetOrientedBox() const { return m_orientedBox; }
    const AxisBox& GetBox() const { return m_box; }

    // --- The space that it takes. Models with another block type than 0 take none.
    bool IsSolid() const { return m_blockType == 0 && !m_volumes.empty(); }
    bool IsInsideVolume(const Vec3& point) const;
    void PushOutOfVolume(Vec3& point) const;
    // `height` or what is higher at that place, but at most one unit above the point.
    float GetVolumeHeight(const Vec3& point, float height) const;

private:
    struct Volume;

    C3dModelObject(const RswModel& placement, ResRef<C3dModelRes> model);
    void ComputeBounds();
    void AddVolumes();

    ResRef<C3dModelRes> m_model;
    std::unique_ptr<C3dNode> m_rootNode;
    Vec3 m_position, m_rotation, m_scale;  // rotation in degrees
    Matrix m_matrix, m_invMatrix;          // to the world and back
    int m_animType;
    int m_animTime = 0;
    int m_animLength;
    float m_animSpeed;
    int m_blockType;
    OrientedBox m_orientedBox;
    AxisBox m_box;
    std::vector<Volume> m_volumes;
    unsigned m_drawStamp = 0;
};
