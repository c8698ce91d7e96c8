/*
 * Starts, finds and ends the effects that play on an object. The world owns them, while
 * `m_effectList` holds plain pointers, so an effect and its object have to be separated before
 * either is deleted. `ForgetEffect` drops the pointers on this side, and `OnOwnerGone` tells the
 * effect. The cast and target effects are also in the list, and their extra pointers must be
 * cleared together with the entry.
 */
#include "world/objects/able_to_make_effect.h"

#include <algorithm>
#include <memory>

#include "render/math3d.h"
#include "replay/replay_mgr.h"
#include "session/options.h"
#include "session/session.h"
#include "session/skills/effect_ids.h"
#include "world/effects/spheres.h"
#include "world/effects/vex_effect.h"
#include "world/map/world.h"

namespace {

constexpr int kLastEffect = 60000;

// Returns how many ticks of the effect are skipped, because the player jumps to a later time in a recording.
// Permanent effects aren't shortened.
int GetSkippedTicks(const EffectRow* row) {
    return row == nullptr || row->IsPermanent() ? 0 : GetReplayMgr().GetTicksToSkip();
}

bool CanStartEffect(int effectId) {
    const EffectRow* row = FindEffectRow(effectId);
    const int leftOut = GetSkippedTicks(row);
    // The effect would end before the time to which the player jumps, so it isn't started.
    if (leftOut > 0 && (row->clip.endsEffect || row->duration <= leftOut)) return false;
    // Such effects ignore both the player's option and the range of ids.
    if (row != nullptr && row->isAlwaysShown) return true;
    return g_session.m_options.isEffectOn && effectId >= 0 && effectId <= kLastEffect;
}

// Turns the offset counterclockwise about the vertical axis.
Vec3 RotateOffset(const Vec3& offset, int degrees) {
    // For example, (1, 0, 0) turned by 90 degrees becomes (0, 0, 1).
    const float sine = SinDeg(degrees), cosine = CosDeg(degrees);
    return {offset.x * cosine - offset.z * sine, offset.y, offset.x * sine + offset.z * cosine};
}

}  // namespace

CAbleToMakeEffect::~CAbleToMakeEffect() { ReleaseAllEffects(); }

CVexEffect* CAbleToMakeEffect::LaunchEffect(IdOf<EffectId> effectId, const Vec3& offset, float angle) {
    CWorld* world = GetWorld();
    if (world == nullptr || !CanStartEffect(effectId)) return nullptr;
    if (effectId == kAfterImagesEffect && !m_isPc) return nullptr;
    auto effect = std::make_unique<CVexEffect>();
    effect->Init(this, effectId, RotateOffset(offset, static_cast<int>(angle)));
    // With 100 ticks to skip, an effect of 150 ticks plays for the remaining 50. One of 80 was
    // already refused by `CanStartEffect`.
    effect->SetDuration(effect->GetDuration() - GetSkippedTicks(FindEffectRow(effectId)));
    // The plain pointer is stored first, because the move below empties `effect`.
    m_effectList.push_back(effect.get());
    return world->AddObject(std::move(effect));
}

CVexEffect* CAbleToMakeEffect::FindEffect(IdOf<EffectId> effectId) const {
    const int id = effectId;
    const auto found = std::ranges::find(m_effectList, id, &CVexEffect::GetEffectId);
    return found != m_effectList.end() ? *found : nullptr;
}

bool CAbleToMakeEffect::HoldsEffect(const CVexEffect* effect) const {
    return std::ranges::find(m_effectList, effect) != m_effectList.end();
}

void CAbleToMakeEffect::ReleaseAllEffects() {
    m_castEffect = m_targetEffect = nullptr;
    // The list is emptied before the loop, so a call back into `ForgetEffect` can't change the
    // vector that is being iterated over.
    for (CVexEffect* effect : std::exchange(m_effectList, {})) effect->OnOwnerGone();
}

bool CAbleToMakeEffect::StopEffect(IdOf<EffectId> effectId) {
    CVexEffect* effect = FindEffect(effectId);
    if (effect != nullptr) EndEffect(effect);
    return effect != nullptr;
}

void CAbleToMakeEffect::StopAllInstances(IdOf<EffectId> effectId) {
    // Ends because `EndEffect` takes the found effect off the list in each round.
    while (StopEffect(effectId)) {
    }
}

// Separates the effect from this object. The world deletes the effect in its next tick.
void CAbleToMakeEffect::EndEffect(CVexEffect* effect) {
    // Null and already forgotten effects aren't in the list, so ending a cast that shows no effect
    // does nothing.
    if (!HoldsEffect(effect)) return;
    // May clear `m_castEffect` or `m_targetEffect`. `effect` is a copy of the pointer, so it can
    // still be used afterwards.
    ForgetEffect(effect);
    effect->OnOwnerGone();
}

void CAbleToMakeEffect::ForgetEffect(const CVexEffect* effect) {
    std::erase(m_effectList, effect);
    if (m_castEffect == effect) m_castEffect = nullptr;
    if (m_targetEffect == effect) m_targetEffect = nullptr;
}

void CAbleToMakeEffect::StartCastEffect(IdOf<EffectId> effectId, int ticks) {
    // A positive id replaces a running effect of the same id with a new one. With 0 or less, a
    // running cast effect is kept and only gets the new duration.
    if (effectId > 0) StopEffect(effectId);
    if (effectId > 0 || m_castEffect == nullptr) m_castEffect = LaunchEffect(effectId);
    if (m_castEffect != nullptr) m_castEffect->SetDuration(ticks);
}

void CAbleToMakeEffect::StartTargetEffect(IdOf<EffectId> effectId, int ticks) {
    // A running target effect is kept even if `effectId` differs, and only its duration changes.
    if (m_targetEffect == nullptr) m_targetEffect = LaunchEffect(effectId);
    if (m_targetEffect != nullptr) m_targetEffect->SetDuration(ticks);
}

void CAbleToMakeEffect::RaiseSpheres(bool areRaised) {
    for (CVexEffect* effect : m_effectList) {
        const int id = effect->GetEffectId();
        // Only effects in this range are asked for a `SphereState`, since the list also holds
        // other kinds.
        if (id >= kFirstSphereEffect && id <= kLastSphereEffect)
            effect->GetState<SphereState>().isRaised = areRaised;
    }
}
