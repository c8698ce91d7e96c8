// A model that stands on the map: a house, a tree, a trap.
#pragma once

#include <memory>
#include <vector>

#include "core/res.h"
#include "core/vector.h"
#include "world/map/boxes.h"
#include "world/map/light.h"
#include "world/map/model_volumes.h"

enum ModelMotion : std::int32_t;  // core/world_res.h
class C3dGround15;
class C3dModelRes;
class C3dNode;
struct RswModel;

// Built and lit once, on any thread; drawn and asked on the main one.
class C3dModelObject {
public:
    // `placement` tells where it stands, how it moves and whether it is in the way. The ground's light maps
    // brighten what stands on them; null: none. Null when there is no such model or it has no node.
    static std::unique_ptr<C3dModelObject> Create(const RswModel& placement, const MapLight& light,
                                                  const C3dGround15* ground);
    ~C3dModelObject();
    C3dModelObject(const C3dModelObject&) = delete;
    C3dModelObject& operator=(const C3dModelObject&) = delete;

    // So many steps of its animation since the last picture.
    void Animate(int steps);
    void SetMotion(ModelMotion motion) { m_motion = motion; }
    void SetAnimTime(int time);
    void Render(const Matrix& view);
    // False when it was already asked in that frame: a model is in several leaves, and drawn once.
    bool BeginFrame(unsigned frame);

    const OrientedBox& GetOrientedBox() const { return m_orientedBox; }
    const AxisBox& GetBox() const { return m_box; }
    // The space that it takes; null when one can stand in it.
    const ModelVolumes* GetVolumes() const { return m_isSolid ? &m_volumes : nullptr; }

private:
    C3dModelObject(const RswModel& placement, ResRef<C3dModelRes> model, const MapLight& light,
                   const C3dGround15* ground);
    void ComputeBounds(const RswModel& placement);
    void StepAnimation();
    void Light(bool isOnGround);

    ResRef<C3dModelRes> m_model;
    const MapLight m_light;
    const C3dGround15* m_ground;
    bool m_isLitByGround = true;

    std::unique_ptr<C3dNode> m_rootNode;
    Matrix m_matrix;  // to the world
    bool m_isMirrored;
    OrientedBox m_orientedBox;
    AxisBox m_box;
    bool m_isSolid;
    ModelVolumes m_volumes;

    ModelMotion m_motion;
    int m_animTime = 0;    // of the next step
    int m_shownTime = 0;   // of the last one
    float m_animStep = 0;  // how far that one went
    int m_animLength;
    float m_animSpeed;           // hundreds a step
    unsigned m_drawStamp = ~0u;  // the frame that it was last drawn in
};
