// How a job is drawn: on a mount, its size and its shadow's, the weapons and shields that it shows, its
// attack motion.
#pragma once

#include "session/character/jobs.h"

int GetRidingSpriteJob(int job);
bool IsSmallBodyJob(int job);
float GetBodyScale(int job);
// Its people wear colours of their own.
constexpr bool IsRebornJob(int job) { return job >= kHighNovice && job <= kHighThief; }
bool HasTwoWeapons(int job);  // fights with one in each hand
bool HasWeaponSprite(int job, int weaponClass);
bool IsShieldDrawn(int job, int shield);
bool UsesAltAttackMotion(int job, int sex, int weapon);
float GetAttackMotionFactor(int job, int sex, int weapon, int variant);

void InitShadowScales();
float GetShadowSize(int job);
