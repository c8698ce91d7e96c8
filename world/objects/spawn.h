// Creates small objects and adds them to the current world, which must exist.
#pragma once

#include <cstdint>

#include "core/id_of.h"
#include "core/vector.h"

class CMsgEffect;
class CRenderObject;
enum EffectId : int;  // session/skills/effect_ids.h

// --- Marks
// Marks are small sprites over or beside an actor, such as emotions and carts. A mark follows its actor once
// `ActorMarks::Attach` was called. `sprite` is the index of a row in tables/mark_sprites.h.
CMsgEffect* CreateSpriteEffect(int sprite, const Vec3& position, int masterId);
CMsgEffect* CreateEmotion(const Vec3& position, int emotion, int masterId);
// Shows "miss" over an actor.
CMsgEffect* CreateMessageBalloon(const Vec3& position, std::uint32_t color, int masterId);

// --- Effects without an actor
// `life` is in units of 24 ms, and 0 stands for 300 units (about 7 seconds). `facing` is in degrees.
void LaunchDummyEffect(const Vec3& position, IdOf<EffectId> effectId, int life, float facing = 0);

// --- Corpses
// Shows the last pose of `dead` until it has faded out.
void SpawnCorpse(CRenderObject& dead);
void SpawnGrannyCorpse(const Vec3& position, float rotation, const char* modelName);

// --- Projectiles
// Delays are in units of 24 ms. The job selects the sprite, and 0 is an arrow.
void SpawnArrowMissile(const Vec3& from, const Vec3& to, float delay);
void SpawnArrowEffect(const Vec3& from, int targetId, float delay, int job);
// Shows how something bursts out of the ground below the target. This is the attack of all monsters in
// `kGroundStrikeJobs`.
void SpawnMandraAttack(int targetId, float delay, int job);
