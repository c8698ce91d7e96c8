// Sprites that come and go: what the family's rows are put together from.
#pragma once

#include "effect/fx.h"

// --- pictures_on_owner.cpp

// As `StepSprite`, but it stays with its last motion.
void StepLasting(CEffectPrim& prim);

struct OwnerPicture {
    const char* sprite;
    int ticks = 2;  // of a motion
    float y = 0;    // from the owner's feet
    bool loops = false;
    int action = 0;
    float size = 1;
    int renderFlags = kRenderBlended | kRenderOverlay;
    int frame = 0;              // when it begins
    bool looksAsOwner = false;  // where he does, by its action
};
// It stays with its owner and shows its motions once, unless it loops. Null in all other frames.
CEffectPrim* ShowOnOwner(CVexEffect& fx, const OwnerPicture& picture);
// In one colour instead of its own.
void ShowTinted(CVexEffect& fx, const OwnerPicture& picture, const RgbColor& color, float alpha);
// On which side of its target the effect is, as the player sees it: 0 to 3.
int QuarterFromTarget(const CVexEffect& fx);

// --- falling_petals.cpp

void Snowfall(CVexEffect& fx);
void CherryPetals(CVexEffect& fx);
void MapleLeaves(CVexEffect& fx);
void PetalBurst(CVexEffect& fx);

// --- ghosts_bats_angels.cpp

enum Flyer : int { kGhost, kBat, kBatInEights };
void Flyers(CVexEffect& fx, Flyer kind);
struct AngelPart {
    const char* sprite;
    int comes, most;   // alpha a tick, and up to where
    int goesAt, goes;  // from when on, alpha a tick
    int motionTicks, lastMotion;
    float height;
    bool isSolid = false;
    bool leavesCopies = false;
};
inline constexpr AngelPart  //
    kAngelBody{"이팩트\\천사", 5, 245, 100, 4, 3, 29, 40},
    kAngelWings{"이팩트\\천사날개", 5, 200, 75, 6, 3, 29, 40, false, true},
    kFirstFeather{"이팩트\\깃털1", 5, 150, 30, 3, 3, 29, 40},
    kSecondFeather{"이팩트\\깃털2", 5, 150, 60, 3, 3, 29, 40},
    kDressedAngel{"이팩트\\한복천사", 10, 255, 100, 6, 4, 15, 30, true},
    kDressedWings{"이팩트\\한복천사(날개)", 0, 0, 75, 6, 4, 15, 30, false, true};
void Angel(CVexEffect& fx, const AngelPart& part);

// --- summoned_monsters.cpp

// Phantoms of monsters, one a tick, on rings round the owner.
struct Summons {
    const char* sprite;
    int count = 10;
    RgbColor aura;
    int shading = 50;           // each phantom is paler by 0, 1 or 2 times that
    int action = 0, sides = 8;  // each shows one of so many actions from `action` on
    int ticks = 4, moreTicks = 1;
    int rings = 1;  // they appear on each ring in turn
    float size[3] = {1, 1, 1}, distance[3] = {40, 40, 40};
    float growth = 0;  // each phantom is larger by up to ten times that
    bool isScattered = false;
    bool isRed = false;  // all over
};
void Summon(CVexEffect& fx, const Summons& summons);
void ForestSpirits(CVexEffect& fx, bool isBright);
enum BurstColor : int { kBurstOwnColors, kBurstBlue };
void BurstPicture(CVexEffect& fx, const char* sprite, BurstColor color);

// --- signs_and_fists.cpp

// At the effect's target, seen from the side that it comes from.
void PictureAtTarget(CVexEffect& fx, const OwnerPicture& picture, float alpha = 254);
void Sign(CVexEffect& fx, const OwnerPicture& picture, float alpha);  // stays where it began
void RocketFists(CVexEffect& fx);
void GreenRocketFists(CVexEffect& fx);

// --- sparkles.cpp

struct MoteLook {
    const char* sprite = "이팩트\\particle3";
    int speeds = 30;             // hundredths that some are faster by
    int least = 40, sizes = 50;  // in hundredths, too
    float scale = 1;
};
void RisingMote(CVexEffect& fx, const MoteLook& look);
void SmallMotes(CVexEffect& fx);
void DriftingSpark(CVexEffect& fx);
void SparkFountain(CVexEffect& fx);
void SpiralSparks(CVexEffect& fx);
void RemoveTrap(CVexEffect& fx);
void Aspersio(CVexEffect& fx);
void SparkCircle(CVexEffect& fx);
void SparkArchesFromTarget(CVexEffect& fx);
void SparkArchesAround(CVexEffect& fx);

// --- circling_fire.cpp

void CirclingFire(CVexEffect& fx);
void FaintCirclingFire(CVexEffect& fx);
void CirclingSparks(CVexEffect& fx);
void FireBurst(CVexEffect& fx);  // ends the circling fire

// --- smoke_and_coins.cpp

void SmokePuff(CVexEffect& fx, const Vec3& place);
void SmokePuffs(CVexEffect& fx);
void DarkBreath(CVexEffect& fx);
void Torch(CVexEffect& fx);
void ChristmasPicture(CVexEffect& fx);
void Steal(CVexEffect& fx);
void CoinBurst(CVexEffect& fx);
