// Sprites that don't fly straight: they bounce, circle or spiral.
#pragma once

#include "effect/moving_sprite.h"

// A sprite that is thrown along its direction and bounces off the ground. Each bounce takes a third of its
// vertical speed.
extern const PrimType kBouncingSprite;
struct BouncePath {
    float fall = 0, fallAccel = 0;  // Per tick. Negative: the sprite rises.
    bool isCoin = false;            // Each bounce makes the sound of a coin.
};

// A sprite that circles around its effect.
struct CirclePath {
    AnimatedValue radius, yaw, y;
};
CEffectPrim& LaunchCirclingSprite(CVexEffect& fx, const char* sprite, int ticks, const CirclePath& way);

// A sprite that flies to a position in a spiral.
struct SpiralPath {
    const char* sprite;
    int ticks;
    Vec3 start;   // Relative to the effect.
    Vec3 target;  // In the world.
    int angle;    // Where on the circle the sprite starts, in degrees.
    float speed;
    // The sprite starts this much slower than `speed`, and ends this much faster.
    float waver;
    float size;
    int trail;
    RgbColor color;
};
void LaunchSpiralingSprite(CVexEffect& fx, const SpiralPath& way);
