// Effects that are seen on their owner's own body.
#pragma once

#include "effect/effect_helpers.h"

// Raises a state and sets its counter, unless another effect of this tick has done so.
template <auto kCounter>
void SetVisualFlagWithCounter(CVexEffect& fx, VisualFlags state, int value) {
    using Counter = std::remove_reference_t<decltype(fx.m_owner->*kCounter)>;
    if (AddVisualFlag(fx, state)) fx.m_owner->*kCounter = static_cast<Counter>(value);
}
inline constexpr auto SetShrinkStep = SetVisualFlagWithCounter<&VisualEffects::m_shrinkStep>;
inline constexpr auto SetGrowStep = SetVisualFlagWithCounter<&VisualEffects::m_growStep>;
inline constexpr auto SetHaloAlpha = SetVisualFlagWithCounter<&VisualEffects::m_haloAlpha>;
inline constexpr auto SetFlashStep = SetVisualFlagWithCounter<&VisualEffects::m_flashStep>;
inline constexpr auto SetEffectCounter = SetVisualFlagWithCounter<&VisualEffects::m_effectCounter>;
inline constexpr auto SetEffectPhase = SetVisualFlagWithCounter<&VisualEffects::m_effectPhase>;

// What `RegisterOwnerEffects` calls
void RegisterBodyStates();
void RegisterTints();
void RegisterTurns();
void RegisterAfterImages();
void RegisterClipsAndSounds();
void RegisterInvisibleEffects();
