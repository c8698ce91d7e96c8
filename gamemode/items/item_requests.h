// What the requests about items have in common.
#pragma once

#include <cstdint>

class CGameMode;

inline std::uint32_t Word(std::intptr_t value) { return static_cast<std::uint32_t>(value); }

bool MayActOnItems(const CGameMode& mode);  // the player lives, and the pause after the last act is over
// While the player trades his items stay as they are; he is told.
bool RefusesInTrade();
