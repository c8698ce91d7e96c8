#include "world/actors/corpse.h"

#include "core/act_res.h"

CCorpse::CCorpse(CRenderObject& dead) {
    CopySprite(dead);
    m_pos = dead.m_pos;
    m_rotation = dead.m_rotation;
    m_baseAction = m_curAction = dead.m_baseAction;
    m_curMotion = dead.m_curMotion;
    m_zoom = dead.m_zoom;
    m_altDepthSlope = true;
}

bool CCorpse::OnProcess() {
    constexpr float kFadeTime = 255;  // in units of 24 ms
    UpdateDirAction();
    if (const CActRes* act = GetActRes()) m_curMotion = act->GetMotionCount(m_curAction) - 1;
    const float time = GetMotionTime();
    SetColor(std::max(static_cast<int>(kFadeTime - time), 0), -1, -1, -1);
    return time < kFadeTime;
}
