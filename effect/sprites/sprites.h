// Sprites that come and go: what the family's rows are put together from.
#pragma once

#include "effect/effect_helpers.h"

// --- sprites_on_owner.cpp

// As `AnimateSprite`, but it stays with its last motion.
void AnimateSpriteAndHold(CEffectPrim& prim);

struct OwnerSprite {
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
CEffectPrim* ShowOnOwner(CVexEffect& fx, const OwnerSprite& picture);
// In one colour instead of its own.
void ShowTintedOnOwner(CVexEffect& fx, const OwnerSprite& picture, const RgbColor& color, float alpha);
// On which side of its target the effect is, as the player sees it: 0 to 3.
int GetSideOfTarget(const CVexEffect& fx);

// --- falling_petals.cpp

void ShowSnowfall(CVexEffect& fx);
void ShowCherryPetals(CVexEffect& fx);
void ShowMapleLeaves(CVexEffect& fx);
void ShowPetalBurst(CVexEffect& fx);

// --- ghosts_bats_angels.cpp

enum Flyer : int { kGhost, kBat, kBatInEights };
void ShowFlyers(CVexEffect& fx, Flyer kind);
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
void ShowAngel(CVexEffect& fx, const AngelPart& part);

// --- summoned_monsters.cpp

// Phantoms of monsters, one a tick, on rings round the owner.
struct SummonedMonsters {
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
void ShowSummonedMonsters(CVexEffect& fx, const SummonedMonsters& summons);
void ShowForestSpirits(CVexEffect& fx, bool isBright);
enum BurstColor : int { kBurstOwnColors, kBurstBlue };
void ShowBurstingSprite(CVexEffect& fx, const char* sprite, BurstColor color);

// --- signs_and_fists.cpp

// At the effect's target, seen from the side that it comes from.
void ShowSpriteAtTarget(CVexEffect& fx, const OwnerSprite& picture, float alpha = 254);
void ShowSignSprite(CVexEffect& fx, const OwnerSprite& picture, float alpha);  // stays where it began
void ShowRocketFists(CVexEffect& fx);
void ShowGreenRocketFists(CVexEffect& fx);

// --- sparkles.cpp

struct MoteLook {
    const char* sprite = "이팩트\\particle3";
    int speeds = 30;             // hundredths that some are faster by
    int least = 40, sizes = 50;  // in hundredths, too
    float scale = 1;
};
void LaunchRisingMote(CVexEffect& fx, const MoteLook& look);
void ShowSmallMotes(CVexEffect& fx);
void ShowDriftingSpark(CVexEffect& fx);
void ShowSparkFountain(CVexEffect& fx);
void ShowSpiralSparks(CVexEffect& fx);
void ShowTrapRemoval(CVexEffect& fx);
void ShowAspersio(CVexEffect& fx);
void ShowSparkCircle(CVexEffect& fx);
void ShowSparkArchesFromTarget(CVexEffect& fx);
void ShowSparkArchesAround(CVexEffect& fx);

// --- circling_fire.cpp

void ShowCirclingFire(CVexEffect& fx);
void ShowFaintCirclingFire(CVexEffect& fx);
void ShowCirclingSparks(CVexEffect& fx);
void ShowFireBurst(CVexEffect& fx);  // ends the circling fire

// --- smoke_and_coins.cpp

void LaunchSmokePuff(CVexEffect& fx, const Vec3& place);
void ShowSmokePuffs(CVexEffect& fx);
void ShowDarkBreath(CVexEffect& fx);
void ShowTorch(CVexEffect& fx);
void ShowChristmasSprite(CVexEffect& fx);
void ShowSteal(CVexEffect& fx);
void ShowCoinBurst(CVexEffect& fx);
