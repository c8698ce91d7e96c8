// Rules for the values of the player's character that several windows and packet handlers share.
#pragma once

#include <algorithm>
#include <cstdint>

#include "session/character/player_state.h"

// Hit points and spell points are low below a quarter of their maximum.
inline constexpr float kLowRatio = 0.25f;
constexpr bool IsLow(int points, int maximum) { return points < maximum * double{kLowRatio}; }

// Returns the weight that the player carries, in percent of the maximum.
inline std::int64_t GetLoad(const PlayerStatus& status) {
    return std::int64_t{status.weight} * 100 / std::max(status.maxWeight, 1);
}
inline constexpr int kHeavyLoad = 50;     // From here on, windows show the weight in red.
inline constexpr int kTooHeavyLoad = 90;  // From here on, the player can't attack.

// Converts the delay between two attacks, in milliseconds, into the attack speed that windows show. The
// shorter the delay, the higher the speed.
constexpr std::int64_t GetShownAttackSpeed(int attackDelay) {
    return (std::int64_t{2000} - attackDelay) / 10;
}
