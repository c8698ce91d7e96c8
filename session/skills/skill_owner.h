// Tells from the id of a skill to whom it belongs.
#pragma once

inline constexpr int kLastPlayerSkill = 3025;

constexpr bool IsPlayerSkill(int id) { return id >= 1 && id <= kLastPlayerSkill; }
constexpr bool IsHomunculusSkill(int id) { return id >= 8000 && id <= 8044; }
constexpr bool IsMercenarySkill(int id) { return (id >= 8200 && id <= 8240) || (id >= 8400 && id <= 8442); }
constexpr bool IsCompanionSkill(int id) { return IsHomunculusSkill(id) || IsMercenarySkill(id); }
constexpr bool IsGuildSkill(int id) { return id >= 10000 && id <= 10015; }
