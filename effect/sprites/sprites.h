// Functions that show sprites. The effects in `rows.cpp` beside this file call them.
#pragma once

#include "effect/effect_helpers.h"

// --- sprites_on_owner.cpp

// Like `AnimateSprite`, but after its animation, the sprite keeps showing the last image instead of
// disappearing.
void AnimateSpriteAndHold(CEffectPrim& prim);

struct OwnerSprite {
    const char* sprite;
    int ticks = 2;  // How long each image of the animation is shown.
    float y = 0;    // Relative to the owner's feet.
    bool loops = false;
    int action = 0;
    float size = 1;
    int renderFlags = kRenderBlended | kRenderOverlay;
    int frame = 0;                // The frame in which the sprite appears.
    bool facesLikeOwner = false;  // The sprite turns as the owner does.
};
// Shows a sprite that stays with the owner. The sprite plays its animation once, unless `loops` is set.
// Returns null in all frames except `picture.frame`.
CEffectPrim* ShowSpriteOnOwner(CVexEffect& fx, const OwnerSprite& picture);
// Shows the sprite in this colour instead of its own colours.
void ShowTintedSpriteOnOwner(CVexEffect& fx, const OwnerSprite& picture, const RgbColor& color, float alpha);
// Returns on which side of its target the effect is, as seen on the screen: 0 is the upper right, 1 the upper
// left, 2 the lower left and 3 the lower right. Use the result to choose one of four animations of the
// sprite, one for each side.
int GetScreenDirectionToTarget(const CVexEffect& fx);

// --- snow_and_petals.cpp

void ShowSnowfall(CVexEffect& fx);
void ShowCherryPetals(CVexEffect& fx);
void ShowMapleLeaves(CVexEffect& fx);
void ShowPetalBurst(CVexEffect& fx);

// --- ghosts_bats_angels.cpp

enum Flyer : int { kGhost, kBat, kBatInEights };
void ShowFlyers(CVexEffect& fx, Flyer kind);
struct AngelPart {
    const char* sprite;
    int fadeInStep, most;  // The alpha gained per tick, and the highest alpha.
    // The age at which the part begins to fade out, and the alpha lost per tick.
    int fadeOutStart, fadeOutStep;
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

// Phantoms of monsters on rings around the owner. One appears in each tick.
struct SummonedMonsters {
    const char* sprite;
    int count = 10;
    RgbColor aura;
    int shading = 50;  // The aura of each phantom is paler by 0, 1 or 2 times this value.
    // Each phantom plays one of `sides` animations of the sprite, chosen at random. `action` is the number of
    // the first of them.
    int action = 0, sides = 8;
    int ticks = 4, moreTicks = 1;
    // The number of rings, at most 3. Each phantom appears on the next ring, and after the last ring on the
    // first one again. `size` and `distance` have a value for each ring.
    int rings = 1;
    float size[3] = {1, 1, 1}, distance[3] = {40, 40, 40};
    float growth = 0;  // Each phantom is larger than `size` by up to ten times this value.
    bool isScattered = false;
    bool isRed = false;  // The whole monster is red, not only its aura.
};
void ShowSummonedMonsters(CVexEffect& fx, const SummonedMonsters& summons);
void ShowForestSpirits(CVexEffect& fx, bool isBright);
enum BurstColor : int { kBurstOwnColors, kBurstBlue };
void ShowBurstingSprite(CVexEffect& fx, const char* sprite, BurstColor color);

// --- signs_and_fists.cpp

// Shows the sprite at the effect's target. Which of the sprite's first four animations is played depends on
// `GetScreenDirectionToTarget`.
void ShowSpriteAtTarget(CVexEffect& fx, const OwnerSprite& picture, float alpha = 254);
// The sprite stays where the effect started.
void ShowSignSprite(CVexEffect& fx, const OwnerSprite& picture, float alpha);
void ShowRocketFists(CVexEffect& fx);
void ShowGreenRocketFists(CVexEffect& fx);

// --- sparkles.cpp

struct MoteLook {
    const char* sprite = "이팩트\\particle3";
    int speeds = 30;             // The range of the random speed, in hundredths.
    int least = 40, sizes = 50;  // The smallest size and the range of the random size, in hundredths.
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
void ShowFireBurst(CVexEffect& fx);  // Ends the circling fire.

// --- smoke_and_coins.cpp

void LaunchSmokePuff(CVexEffect& fx, const Vec3& place);
void ShowSmokePuffs(CVexEffect& fx);
void ShowDarkBreath(CVexEffect& fx);
void ShowTorch(CVexEffect& fx);
void ShowChristmasSprite(CVexEffect& fx);
void ShowSteal(CVexEffect& fx);
void ShowCoinBurst(CVexEffect& fx);
