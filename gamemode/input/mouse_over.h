// What the cursor does over actors, items and skill units: its shape, their names, and what a click on them
// begins.
#pragma once

#include "gamemode/input/input_state.h"

class CGameMode;
struct PickBox;

// `entry`: what lies under the cursor, or null.
MouseTaker HandleMouseOver(CGameMode& mode, const MouseFrame& mouse, const PickBox* entry);

// What of skills lies on the ground, and is neither struck nor aimed at, lets presses pass. So it lies behind
// items and people.
bool IsClickable(const CGameMode& mode, const PickBox& box);

// The player attacks the actor, or aims the chosen skill at it. `keepsAttacking`: not just while the button
// is held.
void AttackOrAimAt(CGameMode& mode, int actorId, bool keepsAttacking);
// A click on a member of the party list stands for one on him.
void TargetFromWindow(CGameMode& mode, int actorId);

// At 90 % of what he can carry the player can't fight; he is told why.
bool IsTooHeavyToFight();
