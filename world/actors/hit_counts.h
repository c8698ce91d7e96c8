// How the damage of an attack with several hits is divided among them.
#pragma once

enum HitType : int;  // world/actors/actor_records.h

// Returns the number of hits. It is 1 if the type has only one hit, or if `hits` is out of range.
int GetHitCount(HitType type, int hits);
// Returns the damage of a single hit. This is 0 only if the whole damage is 0, because 0 would look like a
// miss.
int GetDamagePerHit(int damage, int hits);
// Returns the damage of the first `landed` hits together.
int GetDamageSoFar(int damage, int hits, int landed);
