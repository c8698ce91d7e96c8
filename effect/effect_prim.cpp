/*
 * Runs an element of an effect from launch to end. In each tick `OnProcess` hands it to the update
 * function of its type, which can combine the shared steps for speed, position, alpha, textures
 * and trail; in each frame `Render` lets the type draw and then queues `m_quads`. The steps work
 * together through the fields, above all `m_frame`, which advances only after the update, so all
 * steps of a tick see the same number. Some of them use `m_master` without a check and rely on
 * `OnProcess` to return before the update once the effect is gone.
 */
#include "effect/effect_prim.h"

#include <algorithm>

#include "core/act_res.h"
#include "core/argb.h"
#include "core/text_utils.h"
#include "render/math3d.h"

// The element keeps a reference to `type`, not a copy, so the type must outlive it.
CEffectPrim::CEffectPrim(const PrimType& type, CVexEffect& master, const Vec3& offset)
    : m_master(&master), m_origin(master.m_pos), m_disp(offset), m_type(type) {
    m_pos = master.m_pos;
}

CEffectPrim::~CEffectPrim() {
    if (m_master != nullptr) m_master->ForgetPart(this);
}

bool CEffectPrim::OnProcess() {
    if (m_master == nullptr) return false;
    if (m_type.isAttached) m_pos = m_master->m_pos;
    if (m_type.update != nullptr) m_type.update(*this);
    // The update sees the frames 0 to `m_duration`, both included, unless the element ends
    // earlier.
    return !m_hasEnded && ++m_frame <= m_duration;
}

void CEffectPrim::Render(const Matrix& view) {
    if (!m_visible || m_master == nullptr || m_type.draw == nullptr || m_master->IsHidden()) return;
    m_type.draw(*this, view);
    // The quads belong to the position of the tick; the difference moves them to the position
    // interpolated for this frame.
    m_quads.QueueInterpolated({}, GetInterpolatedPos() - m_pos);
}

// ---- Setup by the code that launches an element

void CEffectPrim::SetTextures(std::initializer_list<const char*> names) {
    m_textures.clear();
    for (const char* name : names) m_textures.push_back(LoadMapTexture(name));
}

void CEffectPrim::SetTextureSeries(const char* pattern, int first, int last, int step) {
    m_textures.clear();
    // Both ends count: 1 to 7 with step 3 loads the numbers 1, 4 and 7. `step` must be above 0, or
    // the loop doesn't end.
    for (int i = first; i <= last; i += step)
        m_textures.push_back(LoadMapTexture(FormatString(pattern, i).c_str()));
}

void CEffectPrim::SetSprite(const std::string& name) {
    LoadSprite(name);
    InitParticles();
}

void CEffectPrim::FadeIn(int ticks) {
    m_alpha = 0;
    // With `m_alphaMax` at 254, 20 ticks give 12.7 per tick. `ticks` must not be 0.
    m_alphaSpeed = m_alphaMax / static_cast<float>(ticks);
}

void CEffectPrim::UpdateDirectionPitchFirst() {
    m_dirMatrix.MakeRotateX(DegToRad(static_cast<int>(m_pitch)));
    m_dirMatrix.RotateY(DegToRad(static_cast<int>(m_yaw)));
}

void CEffectPrim::UpdateDirectionYawFirst() {
    m_dirMatrix.MakeRotateY(DegToRad(static_cast<int>(m_yaw)));
    m_dirMatrix.RotateX(DegToRad(static_cast<int>(m_pitch)));
}

CTexture* CEffectPrim::GetTexture(int i) const {
    return i >= 0 && i < GetTextureCount() ? m_textures[i].get() : nullptr;
}

bool CEffectPrim::HasReachedTarget() const {
    constexpr float kNear = 3;
    const Vec3 target = m_master->GetTarget();
    return GetDistance(target.x, target.z) <= kNear;
}

// ---- Movement

void CEffectPrim::StepSpeed() {
    // The new acceleration counts in the same tick: a later speed of 2 with acceleration 0.5 makes
    // 2.5 at once.
    if (m_frame == m_later.frame) {
        m_speed = m_later.speed;
        m_accel = m_later.accel;
    }
    m_speed += m_accel;
}

Vec3 CEffectPrim::GetVectorAhead(float way) const {
    Vec3 along;
    along.Transform({0, 0, way}, m_dirMatrix);
    return along;
}

void CEffectPrim::MoveAhead(float way) {
    m_disp += GetVectorAhead(way);
    m_pos = m_origin + m_disp;
}

// ---- Alpha

std::uint32_t CEffectPrim::PackColor(float alpha) const {
    const auto part = [](int value) { return value & 0xff; };
    return Argb(part(static_cast<int>(alpha)), part(m_red), part(m_green), part(m_blue));
}

void CEffectPrim::UpdateAlpha() {
    for (const AlphaKey& key : m_alphaKeys) {
        if (key.frame != m_frame) continue;
        m_alpha = key.alpha;
        m_alphaMax = key.max;
    }
    if (m_alphaTurns && (m_alphaSpeed >= 0 ? m_alpha >= m_alphaMax : m_alpha <= 0))
        m_alphaSpeed = -m_alphaSpeed;

    const int masterLeft = m_master->GetDuration() - m_master->GetFrame();
    // If the effect ends before this element, the element fades out with it.
    if (!m_masterFading && masterLeft + 1 < m_duration - m_frame) {
        // This happens once, so the slope stays constant: alpha 200 with 10 ticks left falls by 20
        // per tick.
        m_masterFading = true;
        m_alphaTurns = false;
        if (masterLeft <= 0) m_alpha = 0;
        m_alphaSpeed = masterLeft <= 0 ? 0 : -m_alpha / static_cast<float>(masterLeft);
    }
    if (m_frame == m_fadeStart && m_duration > m_frame) {
        m_alphaTurns = false;
        m_alphaSpeed = -m_alpha / static_cast<float>(m_duration - m_frame);
    }
    m_alpha = std::clamp(m_alpha + m_alphaSpeed, 0.0f, m_alphaMax);
    m_argb = PackColor(m_alpha);
}

// ---- Textures and sprite animations

bool CEffectPrim::StepTexture() {
    const int count = std::max(GetTextureCount(), 1);
    if (m_frame % std::max(m_texFrameTicks, 1) != 0) return true;
    if (++m_curMotion < count) return true;
    // Without a loop the last texture stays. False comes only in ticks when a change is due, so
    // the caller must act on it at once.
    m_curMotion = m_loop ? 0 : count - 1;
    return m_loop;
}

bool CEffectPrim::StepActMotion() {
    if (m_frame % std::max(m_texFrameTicks, 1) != 0) return true;
    const CActRes* act = GetActRes();
    const int count = act != nullptr ? act->GetMotionCount(m_curAction) : 1;
    if (++m_curMotion < count) return true;
    m_curMotion = m_loop ? 0 : count - 1;
    return m_loop;
}

// ---- Trail

void CEffectPrim::InitParticles() {
    constexpr int kMost = 50;
    // The capped count is stored, because `StepTrail` starts the trail anew whenever count and
    // size differ.
    m_particleCount = std::min(m_particleCount, kMost);
    m_particles.assign(std::max(m_particleCount, 0), {m_pos, m_size, m_alpha, PackColor(m_alpha)});
}

PrimParticle CEffectPrim::GetDrawnParticle(std::size_t number) {
    if (m_drawnParticles.size() < m_particles.size()) m_drawnParticles.resize(m_particles.size());
    return m_drawnParticles[number].Interpolate(m_particles[number]);
}

void CEffectPrim::StepTrail() {
    if (static_cast<int>(m_particles.size()) != m_particleCount) InitParticles();
    const auto count = static_cast<float>(m_particleCount);
    // Runs from the back, so that each copy reads the position before it is overwritten. With 4
    // copies, alpha 200 and size 2, copy 2 gets alpha 100 and size 1.5.
    for (int i = m_particleCount - 1; i > 0; --i) {
        const float age = static_cast<float>(i) / count;
        const PrimParticle& before = m_particles[i - 1];
        const float alpha = m_alpha * (1 - age);
        m_particles[i] = {before.pos, m_size * (1 - age / 2), alpha, PackColor(alpha)};
    }
    if (m_particleCount > 0) m_particles[0] = {m_pos, m_size, m_alpha, PackColor(m_alpha)};
}
