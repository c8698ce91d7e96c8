// How the damage of several blows is told.
#pragma once

enum HitType : int;  // world/objects/actor_records.h

// As many as the type has; a number out of range is one.
int CountHits(HitType type, int hits);
int DamageOfOne(int damage, int hits);  // of the damage of all
