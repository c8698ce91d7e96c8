// Handles the cursor over actors, items and skill units (effects that skills leave on the ground, such as
// traps): the cursor's shape, the name that is shown, and what a click does.
#pragma once

#include "gamemode/input/input_state.h"

class CGameMode;
struct PickBox;

// `entry` is what lies under the cursor, or null.
MouseUse HandleMouseOver(CGameMode& mode, const MouseFrame& mouse, const PickBox* entry);

// Returns false for skill units that can't be attacked or chosen as a target. Clicks on them go to the items
// and actors behind them.
bool IsClickable(const CGameMode& mode, const PickBox& box);

// Attacks the actor, or uses the chosen skill on it. With `keepsAttacking`, the attacks continue after the
// button was released.
void AttackOrAimAt(CGameMode& mode, int actorId, bool keepsAttacking);
// Call this when the player clicks a member in the party window. If a skill needs a target, the member
// becomes its target.
void TargetFromWindow(CGameMode& mode, int actorId);

// Returns whether the player carries 90 % or more of the maximum weight. Then the player can't fight, and
// gets a message.
bool IsTooHeavyToFight();
