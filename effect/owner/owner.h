// Effects on their owner's own body: states, tints, turns, after-images, sounds.
#pragma once

#include "effect/effect_helpers.h"

// Sets a visual flag and its counter, unless another effect has already set the flag in this tick.
template <auto kCounter>
constexpr void SetVisualFlagWithCounter(CVexEffect& fx, VisualFlags state, int value) {
    using Counter = std::remove_reference_t<decltype(fx.m_owner->*kCounter)>;
    if (AddVisualFlag(fx, state)) fx.m_owner->*kCounter = static_cast<Counter>(value);
}
inline constexpr auto SetShrinkStep = SetVisualFlagWithCounter<&VisualEffects::m_shrinkStep>;
inline constexpr auto SetGrowStep = SetVisualFlagWithCounter<&VisualEffects::m_growStep>;
inline constexpr auto SetHaloAlpha = SetVisualFlagWithCounter<&VisualEffects::m_haloAlpha>;
inline constexpr auto SetFlashStep = SetVisualFlagWithCounter<&VisualEffects::m_flashStep>;
inline constexpr auto SetEffectCounter = SetVisualFlagWithCounter<&VisualEffects::m_effectCounter>;
inline constexpr auto SetEffectPhase = SetVisualFlagWithCounter<&VisualEffects::m_effectPhase>;

// `RegisterOwnerEffects` calls these.
void RegisterBodyStates();
void RegisterTints();
void RegisterTurns();
void RegisterAfterImages();
void RegisterClipsAndSounds();
void RegisterInvisibleEffects();
