/*
 * Moves the camera once per tick and derives from its pose the eye, the matrices and the depth
 * variables for sprites. Input changes only the targets; each tick eases the current values
 * towards them, adds the shake and passes the pose to LookFrom. Rendering calls LookFrom again
 * with an interpolated pose, so the eye and matrices can differ from the pose of the last tick.
 */
#include "world/view/view.h"

#include <algorithm>
#include <cstdlib>

#include "core/attr_res.h"
#include "platform/clock.h"
#include "render/math3d.h"
#include "render/renderer.h"
#include "session/camera_settings.h"
#include "world/actors/player.h"
#include "world/map/world.h"
#include "world/space/directions.h"
#include "world/view/sprite_depth.h"

// Both values are what SetSpriteDepths calculates for a latitude of -45 and a distance of 300.
float g_layerDepthStep = 0.000009f;
float g_spriteDepthBias = 0.000036f;

namespace {

CView* g_view = nullptr;

// In each tick, the camera moves by this part of the distance to its targets.
constexpr float kEase = 0.1f;
// The direction of the camera's y axis. It points down, because y grows downward both in the world and on the
// screen.
constexpr Vec3 kUp{0, 1, 0};

float ToRadians(float degrees) { return degrees * kPi / 180; }

// The result is from -180 to 180, so the camera never turns the long way round: from 350 to 10
// gives 20, not -340.
float GetShorterTurn(float from, float to) { return WrapAngle(to - from + 180) - 180; }

// Returns a random number from -2 to 2, so that no two movements of a shake are the same.
float GetJitter() { return static_cast<float>(std::rand() % 5 - 2); }

void SetSpriteDepths(const CameraPose& pose) {
    if (g_renderer == nullptr) return;
    // A latitude below 0 looks down. The limits keep sine and cosine above 0, because each is a
    // divisor below.
    const int steepness = std::clamp(static_cast<int>(-pose.latitude), 1, 89);
    const float sine = SinDeg(steepness), cosine = CosDeg(steepness);
    const float unit = 0.16f / g_renderer->GetYScale();
    // The steps in 1 / w shrink as the camera moves away: at a distance of 600 they are half as
    // large as at 300.
    const float zoom = 300 / pose.distance;
    g_spriteDepthSlope = unit * sine / cosine;
    g_shadowDepthSlope = unit * cosine / sine;
    g_layerDepthStep = sine / SinDeg(45) * 0.000009f * zoom;
    g_spriteDepthBias = 0.000036f * zoom;
}

}  // namespace

CameraPose Lerp(const CameraPose& from, const CameraPose& to, float way) {
    // The longitude needs the shorter turn here too. Halfway between 350 and 10 is 0, while a
    // plain interpolation would give 180 and swing the view around.
    return {Lerp(from.at, to.at, way), from.latitude + (to.latitude - from.latitude) * way,
            WrapAngle(from.longitude + GetShorterTurn(from.longitude, to.longitude) * way),
            from.distance + (to.distance - from.distance) * way};
}

CView* GetView() { return g_view; }

int Get8DirRound(float facing, bool nearest) {
    return g_view ? GetSpriteDir(facing, g_view->m_longitude, nearest) : 0;
}

int GetCameraAngle(float facing) {
    return g_view ? static_cast<int>(WrapAngle(-g_view->m_longitude - facing)) : 0;
}

CView::CView(CWorld& world) : m_world(world) { g_view = this; }

CView::~CView() {
    // A newer view may already have registered itself, and it must stay registered when the older
    // one is destroyed.
    if (g_view == this) g_view = nullptr;
}

void CView::ResetCamera() {
    m_longitude = m_targetLongitude = 0;
    m_latitude = m_targetLatitude = -45;
    m_distance = m_targetDistance = 300;
    m_at = m_targetAt = {};
    LookFrom(GetPose());
}

void CView::OnProcess() {
    if (const CPlayer* player = m_world.GetPlayer()) m_targetAt = player->m_pos;
    // The shake comes after the easing, so it displaces the eased pose, and the next ticks pull
    // the camera back.
    MoveToTargets();
    ProcessShake();
    LookFrom(GetPose());
    ++m_steps;
}

void CView::JumpToTargets() {
    if (const CPlayer* player = m_world.GetPlayer()) m_targetAt = player->m_pos;
    m_at = m_targetAt;
    m_longitude = m_targetLongitude = WrapAngle(m_targetLongitude);
    m_latitude = m_targetLatitude;
    m_distance = m_targetDistance;
    // Without this, the next frame could still blend from the pose before the jump.
    m_drawnPlace.Reset();
    LookFrom(GetPose());
}

void CView::MoveToTargets() {
    m_targetLongitude = WrapAngle(m_targetLongitude);
    // A tenth of the remaining way per tick: a distance of 300 with the target 400 becomes 310,
    // then 319. The movement slows down near the target.
    m_longitude = WrapAngle(m_longitude + GetShorterTurn(m_longitude, m_targetLongitude) * kEase);
    m_latitude += (m_targetLatitude - m_latitude) * kEase;
    m_distance += (m_targetDistance - m_distance) * kEase;
    m_at = g_isFixedCamera ? m_targetAt : m_at + (m_targetAt - m_at) * kEase;
}

void CView::StartShake(int milliseconds, const ShakeAmounts& amounts) {
    m_isShaking = true;
    m_shakeStartTime = timeGetTime();
    m_shake = amounts;
    m_shakeDuration = static_cast<std::uint32_t>(milliseconds);
}

void CView::ProcessShake() {
    if (!m_isShaking) return;
    // The unsigned subtraction stays correct when the millisecond clock wraps around to 0.
    if (timeGetTime() - m_shakeStartTime >= m_shakeDuration) {
        m_isShaking = false;
        // Removes what is left of the displacement at once. The longitude is missing here because
        // a shake doesn't change it.
        m_at = m_targetAt;
        m_distance = m_targetDistance;
        m_latitude = m_targetLatitude;
        return;
    }
    // Several ticks may pass between two frames. Movements with opposite signs would then largely
    // cancel out before anyone saw them.
    if (!m_isFrameDrawn) return;
    m_isFrameDrawn = false;
    const float angle = ToRadians(m_longitude);
    // Cosine and sine turn the shift with the camera, so it goes sideways: at longitude 0 it is
    // along x only. The jitter adds at most 0.2 either way.
    m_at.x += std::cos(angle) * (GetJitter() / 10 + m_shakeSigns.at * m_shake.at);
    m_at.z -= std::sin(angle) * (GetJitter() / 10 + m_shakeSigns.at * m_shake.at);
    m_distance += GetJitter() / 10 + m_shakeSigns.distance * m_shake.distance;
    m_latitude += GetJitter() / 15 + m_shakeSigns.latitude * m_shake.latitude;
    m_shakeSigns = {-m_shakeSigns.at, -m_shakeSigns.distance, -m_shakeSigns.latitude};
}

void CView::LookFrom(const CameraPose& pose) {
    Matrix rotation;
    rotation.MakeRotateX(ToRadians(pose.latitude));
    rotation.RotateY(ToRadians(pose.longitude));
    Vec3 back;
    // The eye starts behind the target on the z axis, is tilted first and then turned. In the
    // other order, the tilt would be around the wrong axis for a turned camera.
    back.Transform({0, 0, -pose.distance}, rotation);
    m_eye = pose.at + back;
    // The camera must not sink into the ground. Outside the map there is no ground, so the camera keeps its
    // height there.
    const C3dAttr* attr = m_world.GetAttr();
    if (attr != nullptr) {
        const Cell cell = ConvertToCell(m_eye.x, m_eye.z, *attr);
        // Since y grows downward, the smaller value is the higher one.
        if (attr->GetCell(cell.x, cell.y)) m_eye.y = std::min(m_eye.y, attr->GetHeight(m_eye.x, m_eye.z));
    }
    m_viewMatrix.MakeLookAt(m_eye, pose.at, kUp);
    m_invViewMatrix.SetInverse(m_viewMatrix);
    SetSpriteDepths(pose);
}

Vec3 CView::GetViewDir() const {
    Vec3 direction = m_at - m_eye;
    direction.Normalize();
    return direction;
}
