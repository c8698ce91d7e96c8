/*
 * Sets up an actor's clocks, takes it out of the cell table when it is destroyed, and provides
 * small helpers for its head position, action changes and skill effects.
 */
#include "world/actors/game_actor.h"

#include "platform/clock.h"
#include "session/map/server_clock.h"
#include "session/session.h"
#include "ui/text_split.h"
#include "world/effects/vex_effect.h"
#include "world/paths/walk_targets.h"

CGameActor::CGameActor() {
    const std::uint32_t now = timeGetTime();
    m_lastProcessTime = now;
    m_lastServerTick = g_session.m_serverClock.Now();
    m_shadowOn = true;
    m_collectPickBox = true;
}

CGameActor::~CGameActor() { g_actorCells.Release(this); }

int CGameActor::GetHeadY() const {
    constexpr int kHeight = 81;  // In pixels of a screen with 480 rows, at the actor's scale.
    // Screen rows count downwards, so the height is subtracted: with 480 rows, scale 1 and
    // `m_screenY` 300, the result is 219.
    return m_screenY - static_cast<int>(m_screenScale * static_cast<float>(ScaleByScreenHeight(kHeight)));
}

void CGameActor::SetAction(int action, MotionType motionType) {
    CRenderObject::SetAction(action, motionType);
    m_attackFrame = -1;
    m_keepFacing = false;
    // Evaluated anew for each action, so an immobilized actor stays frozen in the new one.
    m_motionFrozen = IsImmobilized();
}

bool CGameActor::StartSkillEffect(IdOf<EffectId> effect, const std::optional<EffectTarget>& aim,
                                  std::optional<int> value) {
    CVexEffect* started = LaunchEffect(effect);
    if (started == nullptr) return false;
    if (aim) {
        started->m_targetId = static_cast<std::uint32_t>(aim->actorId);
        started->SetTarget(aim->position);
    }
    // Without a value, the effect keeps the level it started with.
    if (value) started->SetLevel(*value);
    return true;
}
