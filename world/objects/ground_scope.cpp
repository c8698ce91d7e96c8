/*
 * Shows a turning, pulsing mark on the ground until its end time passes. Marks enter a shared list
 * when constructed and leave it when destroyed, which lets a caller end those of one owner. Ending
 * only moves the end time back; `OnProcess` then returns false and the object gets deleted.
 */
#include "world/objects/ground_scope.h"

#include <algorithm>
#include <cmath>
#include <vector>

#include "core/argb.h"
#include "core/wrapping_time.h"
#include "platform/clock.h"
#include "render/frame_timer.h"
#include "world/objects/ground_decal.h"
#include "world/skills/tables/skill_areas.h"

namespace {

std::vector<CGroundScope*> g_scopes;  // All marks of this kind that exist.

}  // namespace

CGroundScope::CGroundScope(const Cell& cell, int skillId, std::uint32_t endTime, int ownerId)
    : m_cell(cell),
      m_size(GetAreaSize(skillId) + 2),
      m_endTime(endTime),
      m_scopeOwner(ownerId),
      m_texture(LoadMapTexture("effect\\magic_target.tga")) {
    g_scopes.push_back(this);
}

CGroundScope::~CGroundScope() { std::erase(g_scopes, this); }

void CGroundScope::EndAllOfOwner(int ownerId) {
    for (CGroundScope* scope : g_scopes)
        if (scope->m_scopeOwner == ownerId) scope->m_endTime = timeGetTime() - 1;
}

int CGroundScope::GetAreaSize(int skillId) {
    const auto row = std::ranges::find(kSkillAreas, skillId, &SkillArea::skillId);
    return row != std::end(kSkillAreas) ? row->size : 0;
}

bool CGroundScope::OnProcess() {
    m_angle += GetAngleStep();
    return MillisecondsBetween(timeGetTime(), m_endTime) >= 0;
}

void CGroundScope::Render(const Matrix& view) {
    constexpr int kAlpha = 128;
    constexpr float kPulse = 40;
    const float angle = m_angle - GetAngleStep() * GetFrameTiming().behind;
    // Alpha swings between 88 and 168, once per full turn.
    const int alpha = kAlpha + static_cast<int>(kPulse * std::cos(angle));
    const GroundDecal decal{
        .centre = m_cell, .size = m_size, .angle = angle, .color = Argb(alpha, 255, 255, 255)};
    RenderGroundDecal(view, decal, m_texture.get());
}
