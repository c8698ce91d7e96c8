#include "world/objects/able_to_make_effect.h"

#include <algorithm>
#include <memory>

#include "render/math3d.h"
#include "session/options.h"
#include "session/session.h"
#include "world/effects/vex_effect.h"
#include "world/map/world.h"
#include "world/objects/actor_messages.h"

namespace {

constexpr int kLastEffect = 60000;
constexpr int kAfterImage = 166;  // copies players' characters

bool MayStart(int effectId) {
    const EffectRow* row = FindEffectRow(effectId);
    if (row != nullptr && row->isAlwaysShown) return true;
    return g_session.m_options.isEffectOn && effectId >= 0 && effectId <= kLastEffect;
}

// Turned counterclockwise about the upright.
Vec3 Turn(const Vec3& offset, int degrees) {
    const float sine = SinDeg(degrees), cosine = CosDeg(degrees);
    return {offset.x * cosine - offset.z * sine, offset.y, offset.x * sine + offset.z * cosine};
}

}  // namespace

CAbleToMakeEffect::~CAbleToMakeEffect() { ReleaseAllEffects(); }

CVexEffect* CAbleToMakeEffect::LaunchEffect(int effectId, const Vec3& offset, float angle) {
    CWorld* world = GetWorld();
    if (world == nullptr || !MayStart(effectId)) return nullptr;
    if (effectId == kAfterImage && !m_isPc) return nullptr;
    auto effect = std::make_unique<CVexEffect>();
    effect->Init(this, effectId, Turn(offset, static_cast<int>(angle)));
    m_effectList.push_back(effect.get());
    return world->AddObject(std::move(effect));
}

CVexEffect* CAbleToMakeEffect::FindEffect(int effectId) const {
    const auto found = std::ranges::find(m_effectList, effectId, &CVexEffect::GetEffectId);
    return found != m_effectList.end() ? *found : nullptr;
}

bool CAbleToMakeEffect::HoldsEffect(const CVexEffect* effect) const {
    return std::ranges::find(m_effectList, effect) != m_effectList.end();
}

void CAbleToMakeEffect::ReleaseAllEffects() {
    m_castEffect = m_castEffect2 = nullptr;
    for (CVexEffect* effect : std::exchange(m_effectList, {})) effect->SendEffectMsg(this, kEffectOwnerGone);
}

bool CAbleToMakeEffect::StopEffect(int effectId) {
    CVexEffect* effect = FindEffect(effectId);
    if (effect != nullptr) EndEffect(effect);
    return effect != nullptr;
}

void CAbleToMakeEffect::ClearEffect(int effectId) {
    while (StopEffect(effectId)) {
    }
}

// The effect stays the world's until its next tick; this object has nothing more to do with it.
void CAbleToMakeEffect::EndEffect(CVexEffect* effect) {
    if (!HoldsEffect(effect)) return;
    ForgetEffect(effect);
    effect->SendEffectMsg(this, kEffectOwnerGone);
}

void CAbleToMakeEffect::ForgetEffect(const CGameObject* effect) {
    std::erase_if(m_effectList, [=](const CVexEffect* held) { return held == effect; });
    if (m_castEffect == effect) m_castEffect = nullptr;
    if (m_castEffect2 == effect) m_castEffect2 = nullptr;
}

void CAbleToMakeEffect::StartCastEffect(int effectId, int ticks) {
    if (effectId > 0) StopEffect(effectId);
    if (effectId > 0 || m_castEffect == nullptr) m_castEffect = LaunchEffect(effectId);
    if (m_castEffect != nullptr) m_castEffect->SendEffectMsg(this, kEffectDuration, ticks);
}

void CAbleToMakeEffect::SendMsg(CGameObject* sender, int message, std::intptr_t p1, std::intptr_t p2,
                                std::intptr_t, std::intptr_t) {
    const int effectId = static_cast<int>(p1);
    switch (message) {
        case kActorEffectEnded: ForgetEffect(sender); break;
        case kActorCastEffectOn: StartCastEffect(effectId, static_cast<int>(p2)); break;
        case kActorCastEffectOff: EndEffect(m_castEffect); break;
        case kActorTargetEffectOn:
            if (m_castEffect2 == nullptr) m_castEffect2 = LaunchEffect(effectId);
            if (m_castEffect2 != nullptr) m_castEffect2->SendEffectMsg(this, kEffectDuration, p2);
            break;
        case kActorTargetEffectOff: EndEffect(m_castEffect2); break;
        case kActorStopEffect: StopEffect(effectId); break;
        case kActorAskEffect:
            if (int& asked = *ArgPtr<int>(p1); HasEffect(asked)) asked = -1;
            break;
        case kActorAimEffects:
            for (CVexEffect* effect : m_effectList)
                if (effect->GetEffectId() == effectId)
                    effect->SendEffectMsg(this, kEffectAimLastPart, p1, p2);
            break;
        default: break;
    }
}
