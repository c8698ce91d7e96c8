// Sprites that don't fly straight on: they bounce, circle or wind their way.
#pragma once

#include "effect/moving_sprite.h"

// Thrown along its direction. On the ground it turns round, a third slower.
extern const PrimType kBouncingSprite;
struct Bouncing {
    float fall = 0, fallAccel = 0;  // a tick; below 0 it rises
    bool isCoin = false;            // it clinks
};

// Circles its effect.
struct Circling {
    Changing radius, yaw, y;
};
CEffectPrim& LaunchCircling(CVexEffect& fx, const char* sprite, int ticks, const Circling& way);

// Flies to a place while it circles about its way.
struct Winding {
    const char* sprite;
    int ticks;
    Vec3 start;   // from its effect
    Vec3 target;  // in the world
    int angle;    // on the circle that it begins to fly, in degrees
    float speed;
    float waver;  // how much slower it begins, and faster it ends
    float size;
    int trail;
    RgbColor color;
};
void LaunchWinding(CVexEffect& fx, const Winding& way);
