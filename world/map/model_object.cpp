/*
 * Turns a placement record into a model in the world, then animates, lights and draws it. The
 * constructor poses the nodes at time 0 and measures them to get the world matrix and the bounding
 * boxes. Only then can it build the volumes and the light, which need that matrix. Later, Animate
 * poses the nodes for a time between ticks, and Render computes the light again if its conditions
 * have changed.
 */
#include "world/map/model_object.h"

#include <algorithm>
#include <cmath>

#include "core/model_res.h"
#include "core/res_mgr.h"
#include "core/world_res.h"
#include "render/frame_timer.h"
#include "render/renderer.h"
#include "world/map/model_node.h"
#include "world/weather/weather.h"

namespace {

// Returns a sensible speed, because a file may contain any number.
float ClampSpeed(float speed) {
    constexpr float kFastest = 10000;
    // Infinite and NaN speeds become 0, so the model rests. A speed of 3 becomes 1, which
    // StepAnimation multiplies by 100. Negative speeds are kept and run the time backwards.
    return std::isfinite(speed) ? std::clamp(speed, -kFastest, kFastest) / 3 : 0;
}

const RsmNode* FindRootNode(const C3dModelRes& model) {
    const auto& nodes = model.GetNodes();
    const auto root = std::ranges::find_if(nodes, [](const auto& node) { return node->parent == nullptr; });
    return root != nodes.end() ? root->get() : nullptr;
}

// Returns the matrix that scales a model and then rotates it about y, x and z.
Matrix MakeScaleAndRotation(const RswModel& placement) {
    constexpr float kToRadians = kPi / 180;
    Matrix matrix;
    matrix.MakeScale(placement.scale.x, placement.scale.y, placement.scale.z);
    matrix.RotateY(placement.rotation.y * kToRadians);
    matrix.RotateX(placement.rotation.x * kToRadians);
    matrix.RotateZ(placement.rotation.z * kToRadians);
    return matrix;
}

}  // namespace

std::unique_ptr<C3dModelObject> C3dModelObject::Create(const RswModel& placement, const MapLight& light,
                                                       const C3dGround15* ground) {
    ResRef<C3dModelRes> model = GetResMgr()->Acquire<C3dModelRes>(placement.modelFile.c_str());
    if (model == nullptr || FindRootNode(*model) == nullptr) return nullptr;
    return std::unique_ptr<C3dModelObject>(new C3dModelObject(placement, std::move(model), light, ground));
}

// `m_model` is declared before `m_rootNode`, so it is set first and outlives the parts that refer
// to its nodes. The model is mirrored if an odd number of scale factors is negative: (-1, 1, 1)
// mirrors, (-1, -1, 1) doesn't. The animation length is at least 1 because it is used as a
// divisor.
C3dModelObject::C3dModelObject(const RswModel& placement, ResRef<C3dModelRes> model, const MapLight& light,
                               const C3dGround15* ground)
    : m_model(std::move(model)),
      m_light(light),
      m_ground(ground),
      m_rootNode(std::make_unique<C3dNode>(*FindRootNode(*m_model))),
      m_isMirrored((placement.scale.x < 0) != ((placement.scale.y < 0) != (placement.scale.z < 0))),
      m_isSolid(placement.blockType == 0 && !m_model->m_boxes.empty()),
      m_motion(placement.motion),
      m_animLength(std::max(m_model->m_animLength, 1)),
      m_animSpeed(ClampSpeed(placement.animSpeed)) {
    m_rootNode->UpdateLocalMatrix(0);
    ComputeBounds(placement);
    m_volumes.Build(m_model->m_boxes, m_matrix, m_isMirrored);
    Light(m_isLitByGround);
}

C3dModelObject::~C3dModelObject() = default;

// Moves the model so that the centre of its bottom is at its position on the map.
void C3dModelObject::ComputeBounds(const RswModel& placement) {
    AxisBox own = kEmptyBox;
    m_rootNode->ExtendBox(own, {});
    if (own.min.x > own.max.x) own = {};  // The model has no vertices.
    const Matrix shape = MakeScaleAndRotation(placement);
    // y grows downwards, so `max.y` is the bottom. Moving the bottom centre to the origin first
    // lets the model scale and turn about that point. A box from x = 2 to 6 is shifted by -4.
    m_matrix.MakeTranslation(-(own.min.x + own.max.x) / 2, -own.max.y, -(own.min.z + own.max.z) / 2);
    m_matrix.SetProduct(m_matrix, shape);
    m_matrix.Translate(placement.position);

    m_box = kEmptyBox;
    for (int i = 0; i < 8; ++i) {
        const Vec3 corner{i & 1 ? own.max.x : own.min.x, i & 2 ? own.max.y : own.min.y,
                          i & 4 ? own.max.z : own.min.z};
        m_box.Include(TransformPoint(corner, m_matrix));
    }
    m_orientedBox.centre = TransformPoint((own.min + own.max) * 0.5f, m_matrix);
    const Vec3 size = own.max - own.min, &scale = placement.scale;
    // Rotation keeps lengths, so the scale alone gives the extents. The rows of `shape` are the
    // model's axes in the world, still scaled until they are normalised.
    m_orientedBox.halfExtent[0] = std::fabs(size.x * scale.x) / 2;
    m_orientedBox.halfExtent[1] = std::fabs(size.y * scale.y) / 2;
    m_orientedBox.halfExtent[2] = std::fabs(size.z * scale.z) / 2;
    m_orientedBox.axis[0] = {shape.m00, shape.m01, shape.m02};
    m_orientedBox.axis[1] = {shape.m10, shape.m11, shape.m12};
    m_orientedBox.axis[2] = {shape.m20, shape.m21, shape.m22};
    for (Vec3& axis : m_orientedBox.axis) axis.Normalize();
}

void C3dModelObject::Light(bool isOnGround) {
    m_isLitByGround = isOnGround;
    m_isLightmapOn = g_lightmapOption;
    const MapLight light = m_light.AdjustForLightmapOption();
    m_rootNode->Light({light, m_model->m_shade, isOnGround ? m_ground : nullptr, m_matrix, m_isMirrored},
                      m_matrix);
}

void C3dModelObject::SetAnimTime(int time) { m_rootNode->UpdateLocalMatrix(time); }

void C3dModelObject::Animate(int steps) {
    if ((m_motion != kModelMovesOnce && m_motion != kModelRepeats) || !m_rootNode->IsAnimated()) return;
    for (; steps > 0; --steps) StepAnimation();
    // Goes back from the last tick by a share of its step. With a length of 1000, a shown time of
    // 20 and a way back of 50, the remainder is -30, and adding the length gives 970.
    const int behind = static_cast<int>(m_animStep * GetFrameTiming().behind);
    const int time = (m_shownTime - behind) % m_animLength;
    SetAnimTime(time < 0 ? time + m_animLength : time);
}

void C3dModelObject::StepAnimation() {
    const bool isRepeated = m_motion == kModelRepeats;
    const float step = m_animSpeed * 100, length = static_cast<float>(m_animLength);
    // The difference must be taken before `m_shownTime` is overwritten. A repeated animation uses
    // the plain step, because the difference would jump when the time wraps.
    m_animStep = isRepeated ? step : static_cast<float>(m_animTime - m_shownTime);
    m_shownTime = m_animTime;
    const float next = static_cast<float>(m_animTime) + step;
    // With a length of 1000 and a step of 100, a repeated animation goes from 950 to 50. The floor
    // also turns -50 into 950. An animation that plays once stays at 950, since 1050 is past the
    // end.
    if (isRepeated)
        m_animTime = static_cast<int>(next - std::floor(next / length) * length);
    else if (next < length)
        m_animTime = static_cast<int>(next);
}

bool C3dModelObject::MarkDrawn(unsigned frame) {
    if (m_drawStamp == frame) return false;
    m_drawStamp = frame;
    return true;
}

void C3dModelObject::Render(const Matrix& view) {
    const bool isOnGround = g_lightmapOption && !g_playerBlind;
    // While the player is blind, `isOnGround` is false whatever the option is. The option also
    // adjusts the map light, so it needs a test of its own.
    if (isOnGround != m_isLitByGround || g_lightmapOption != m_isLightmapOn) Light(isOnGround);
    m_rootNode->Render(m_matrix, view, g_playerBlind ? g_weather.GetAmbient() : g_weather.GetSceneColor());
}
