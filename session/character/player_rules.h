// Rules for the numbers of the character sheet that several windows and packets have to agree on.
#pragma once

#include <algorithm>
#include <cstdint>

#include "session/character/player_state.h"

// Hit points and spell points are low below a quarter of their maximum.
inline constexpr float kLowRatio = 0.25f;
constexpr bool IsLow(int points, int maximum) { return points < maximum * double{kLowRatio}; }

// The weight that the player carries, in percent of what he can carry.
inline std::int64_t GetLoad(const PlayerStatus& status) {
    return std::int64_t{status.weight} * 100 / std::max(status.maxWeight, 1);
}
inline constexpr int kHeavyLoad = 50;     // from here on windows show the weight in red
inline constexpr int kTooHeavyLoad = 90;  // from here on the player can't attack

// Windows show a short delay (milliseconds) as a high speed.
constexpr std::int64_t GetShownAttackSpeed(int attackDelay) {
    return (std::int64_t{2000} - attackDelay) / 10;
}
