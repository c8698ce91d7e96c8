/*
 * Keeps the sprite, pose and place of a dead actor, holds the action's last frame, and lowers its
 * alpha on each tick until its life is over.
 */
#include "world/actors/corpse.h"

#include <algorithm>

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

int GetFadingAlpha(float timeLeft, float fadeTime) {
    return static_cast<int>(255 * std::clamp(timeLeft / fadeTime, 0.0f, 1.0f));
}

bool CCorpse::OnProcess() {
    constexpr float kLife = 255, kFadeTime = 255;  // In units of 24 ms.
    UpdateDirAction();
    if (const CActRes* act = GetActRes()) m_curMotion = act->GetMotionCount(m_curAction) - 1;
    const float time = GetMotionTime();
    // Life and fade time are equal, so fading starts at once: at time 127.5 the alpha is 127.
    SetColor(GetFadingAlpha(kLife - time, kFadeTime), -1, -1, -1);
    return time < kLife;
}
