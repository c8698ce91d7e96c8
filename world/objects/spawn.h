// Makes the small objects of a map and hands them to the current world, which must be there.
#pragma once

#include <cstdint>

#include "core/id_of.h"
#include "core/vector.h"

class CMsgEffect;
class CRenderObject;
enum EffectId : int;  // session/skills/effect_ids.h

// --- Marks. They hang on an actor once it attaches them: `ActorMarks::Attach`. Sprites are rows of
// tables/mark_sprites.h.
CMsgEffect* CreateSpriteEffect(int sprite, const Vec3& position, int masterId);
CMsgEffect* CreateEmotion(const Vec3& position, int emotion, int masterId);
// Tells of a missed blow.
CMsgEffect* CreateMessageBalloon(const Vec3& position, std::uint32_t color, int masterId);

// --- Effects without an actor. `life` in units of 24 ms, 0 for the usual one. `facing`: degrees.
void LaunchDummyEffect(const Vec3& position, IdOf<EffectId> effectId, int life, float facing = 0);

// --- What stays of the dead
void SpawnCorpse(CRenderObject& dead);  // in its last pose
void SpawnGrannyCorpse(const Vec3& position, float rotation, const char* modelName);

// --- Missiles. Delays in units of 24 ms; a job chooses the sprite, 0 is an arrow.
void SpawnArrowMissile(const Vec3& from, const Vec3& to, float delay);
void SpawnArrowEffect(const Vec3& from, int targetId, float delay, int job);
void SpawnMandraAttack(int targetId, float delay, int job);
