// How the damage of several blows is told.
#pragma once

enum HitType : int;  // world/actors/actor_records.h

// As many as the type has; a number out of range is one.
int CountHits(HitType type, int hits);
// Of the damage of all. However weak, none of them looks like a miss.
int GetDamagePerHit(int damage, int hits);
int GetDamageSoFar(int damage, int hits, int landed);  // once so many of them have landed
