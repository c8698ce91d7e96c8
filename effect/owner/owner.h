// Effects that are seen on their owner's own body.
#pragma once

#include "effect/fx.h"

// Raises a state and sets its counter, unless another effect of this tick has done so.
template <auto kCounter>
void ShowState(CVexEffect& fx, VisualFlags state, int value) {
    using Counter = std::remove_reference_t<decltype(fx.m_owner->*kCounter)>;
    if (Raise(fx, state)) fx.m_owner->*kCounter = static_cast<Counter>(value);
}
inline constexpr auto ShowShrink = ShowState<&VisualEffects::m_shrinkStep>;
inline constexpr auto ShowGrow = ShowState<&VisualEffects::m_growStep>;
inline constexpr auto ShowHalo = ShowState<&VisualEffects::m_haloAlpha>;
inline constexpr auto ShowFlash = ShowState<&VisualEffects::m_flashStep>;
inline constexpr auto ShowCounted = ShowState<&VisualEffects::m_effectCounter>;
inline constexpr auto ShowFootprints = ShowState<&VisualEffects::m_effectPhase>;

// What `RegisterOwner` calls
void RegisterBodyStates();
void RegisterTints();
void RegisterTurns();
void RegisterAfterImages();
void RegisterCues();
void RegisterSilent();
