// How a job is drawn: its mount, its size, its shadow, its weapons and shields, and how it attacks.
#pragma once

#include "session/character/jobs.h"

int GetRidingSpriteJob(int job);
bool IsSmallBodyJob(int job);
float GetBodyScale(int job);
// Returns whether this is a first job after the rebirth. It is drawn with the body palette 1 by default, all
// other jobs with 0.
constexpr bool IsRebornFirstJob(int job) { return job >= kHighNovice && job <= kHighThief; }
bool CanDualWield(int job);  // Returns whether the job can hold a weapon in each hand.
bool HasWeaponSprite(int job, int weaponClass);
bool IsShieldDrawn(int job, int shield);
bool UsesAltAttackMotion(int job, int sex, int weapon);
float GetAttackMotionFactor(int job, int sex, int weapon, int variant);

void InitShadowScales();
float GetShadowSize(int job);
