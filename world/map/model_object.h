// A model that stands on the map: a house, a tree, a trap.
#pragma once

#include <memory>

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

// Objects can be created on any thread. All other functions are for the main thread only. The light on a
// model is computed when the object is created.
class C3dModelObject {
public:
    // `placement` contains the position and the motion of the model, and whether it is an obstacle. The light
    // maps of `ground`, which may be null, brighten the model. Returns null if there is no such model or it
    // has no nodes.
    static std::unique_ptr<C3dModelObject> Create(const RswModel& placement, const MapLight& light,
                                                  const C3dGround15* ground);
    ~C3dModelObject();
    C3dModelObject(const C3dModelObject&) = delete;
    C3dModelObject& operator=(const C3dModelObject&) = delete;

    // Advances the animation. `steps` is the number of ticks since the last frame.
    void Animate(int steps);
    void SetMotion(ModelMotion motion) { m_motion = motion; }
    void SetAnimTime(int time);
    void Render(const Matrix& view);
    // Returns false if the model was already marked in this frame. A model can be in several leaves of the
    // quadtree, but must be drawn only once.
    bool MarkDrawn(unsigned frame);

    const OrientedBox& GetOrientedBox() const { return m_orientedBox; }
    const AxisBox& GetBox() const { return m_box; }
    // Returns the space that the model occupies, or null if it is no obstacle.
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
    // The state for which the light was last computed.
    bool m_isLitByGround = true;
    bool m_isLightmapOn = true;

    std::unique_ptr<C3dNode> m_rootNode;
    Matrix m_matrix;  // From the model to the world.
    bool m_isMirrored;
    OrientedBox m_orientedBox;
    AxisBox m_box;
    bool m_isSolid;
    ModelVolumes m_volumes;

    ModelMotion m_motion;
    int m_animTime = 0;    // The animation time of the next tick.
    int m_shownTime = 0;   // The animation time of the last tick.
    float m_animStep = 0;  // The time by which the last tick advanced the animation.
    int m_animLength;
    float m_animSpeed;           // The animation time that passes per tick, divided by 100.
    unsigned m_drawStamp = ~0u;  // The frame in which the model was last drawn.
};
