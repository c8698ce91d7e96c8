// Up to four squares that face the camera: sparks, glints, orbs with a trail. What a block means for them:
//   alpha, radius     half the diagonal
//   vecA              where it is; `vecC.y` a height that it moves about
//   arc               how it is turned on the screen
//   point[8]          the phase of its pulse; point[9] 10: it is drawn 4 units to the east
//   pointDone[0]      its picture
//   pointDone[2] of block 0   a `SquareColors` for all; [3] a variant of some
//   counter           its ticks; many begin below 0, which delays them
//   startAngle        where it heads on the ground, as `VectorToAngle` counts
//   point[1], [2]     its speeds there and upwards
#pragma once

#include "effect/element.h"
#include "effect/quads.h"

enum SquareColors : int {
    kSquareWhite = 0,
    kSquarePaleBlueLight = 1,
    kSquareBlueLight = 2,
    kSquareYellowLight = 3,
    kSquareWhiteMirrored = 4,
    kSquareWhiteLight = 7,
    kSquareGreen = 8,
    kSquareRainbow = 9,  // 1 red, 2 orange, 3 yellow, 4 white, 5 blue, 6 white light
    kSquareGoldLight = 10,
    kSquareMintLight = 11,
    kSquareSkin = 12,
    kSquareRedLight = 13,
    kSquareDarkRed = 14,
    kSquarePink = 15,
    kSquareBlack = 16,
    kSquareRose = 17,
    kSquareDimLight = 18,
    kSquareFlickering = 23,  // white light; some types go through six pictures
};

// Sparks that burst in all directions. `pointDone[1]` 1: one after the other flashes, with the second
// picture.
extern const PrimType kBurstSquares;

struct SparkleLook {
    float size = 2, mostSize = 2.9f;     // half the diagonal
    float rise = 0.4f, mostRise = 0.8f;  // a tick
    float spread = 6;                    // to all sides
    SquareColors colors = kSquareMintLight;
    bool isFlashing = true;
};
// Four of them around that place, as long as the effect lasts.
CEffectPrim& LaunchSparkles(CVexEffect& fx, std::initializer_list<const char*> textures, const Vec3& place,
                            const SparkleLook& look);

void DrawBlockQuads(CEffectPrim& prim, const Matrix& view);

// --- Steps of a block
// Its ticks. True once it has begun.
inline bool CountBlock(PrimShapeBlock& block) { return ++block.counter > 0; }
void MoveAlongHeading(PrimShapeBlock& block);  // on the ground only
void HeadFor(PrimShapeBlock& block, const Vec3& from, const Vec3& to);
// Turns by so much, unless it heads there already, give or take `near` degrees. Then it is true.
bool TurnTowards(PrimShapeBlock& block, const Vec3& place, int by, int near);
// One of two values that swing between random turning points: `point[i]` towards `point[i + 1]`.
void Wander(PrimShapeBlock& block, int i, float rise = 1, float fall = 1);
// The blocks behind the first show where it was, ever paler, the second one by so much.
void LeaveTrail(CEffectPrim& prim, int paler = 150);
// Adds to an angle and keeps it within 0 to 359.
template <typename Angle>
void Turn(Angle& angle, Angle by) {
    angle += by;
    if (angle >= 360) angle -= 360;
    if (angle < 0) angle += 360;
}
