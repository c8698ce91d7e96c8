// Up to four squares that face the camera: sparks, glints, orbs with a trail; and the steps with which parts
// fly and wander.
#pragma once

#include <array>

#include "effect/element.h"
#include "effect/quads.h"
#include "render/math3d.h"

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

// Types that know more of theirs derive from it.
struct FacingSquare {
    bool isOn = false;
    int alpha = 0;
    float radius = 0;  // half its diagonal
    Vec3 place;        // in the world
    int turn = 0;      // on the screen, degrees
    float pulse = 0;   // the phase in which it swells and shrinks
    bool isAside = false;
    int texture = 0;
    int colors = kSquareWhite;  // those of the first one are those of all
    int rainbow = 0;
};
void AddFacingSquare(const CEffectPrim& prim, const FacingSquare& square, const FacingSquare& first,
                     const Matrix& view);

template <typename Part>
void DrawFacingSquares(CEffectPrim& prim, const Matrix& view) {
    const auto& squares = prim.Parts<Part>();
    for (const FacingSquare& square : squares) AddFacingSquare(prim, square, squares.front(), view);
}

// The squares behind the first show where it was, ever paler, the second one by so much. `age`: its ticks.
template <typename Part>
void LeaveTrail(std::array<Part, 4>& squares, int age, int paler = 150) {
    const int steps[] = {paler, 25, 25};
    for (int i = static_cast<int>(squares.size()) - 1; i > 0; --i) {
        if (age <= i) continue;
        FacingSquare& square = squares[i];
        const FacingSquare& before = squares[i - 1];
        square.radius = before.radius;
        square.pulse = before.pulse;
        square.turn = before.turn;
        square.place = before.place;
        square.texture = before.texture;
        square.alpha = std::max(before.alpha - steps[i - 1], 0);
    }
}

// --- Sparks that burst in all directions

struct Sparkle : FacingSquare {
    int age = 0;                // ticks; below 0 it begins later
    int heading = 0;            // on the ground
    float speed = 0, rise = 0;  // a tick, there and upwards
    bool isFlashing = false;    // one after the other, with the second picture
};
struct SparkleLook {
    float size = 2, mostSize = 2.9f;     // half the diagonal
    float rise = 0.4f, mostRise = 0.8f;  // a tick
    float spread = 6;                    // to all sides
    SquareColors colors = kSquareMintLight;
    bool isFlashing = true;
};
// Four of them around that place, as long as the effect lasts.
std::array<Sparkle, 4>& LaunchSparkles(CVexEffect& fx, std::initializer_list<const char*> textures,
                                       const Vec3& place, const SparkleLook& look);

// --- Steps of a part

// Adds to an angle and keeps it within 0 to 359.
template <typename Angle>
void Turn(Angle& angle, Angle by) {
    angle += by;
    if (angle >= 360) angle -= 360;
    if (angle < 0) angle += 360;
}
// Counts its ticks. True once it has begun.
inline bool Count(int& age) { return ++age > 0; }
// Directions on the ground count as those of `VectorToAngle`.
inline int HeadingTo(const Vec3& from, const Vec3& to) { return VectorToAngle(to.x - from.x, to.z - from.z); }
inline void MoveAlong(Vec3& place, int heading, float way) {
    place.x += CosDeg(heading) * way;
    place.z += SinDeg(heading) * way;
}
// Turns what is at `from` by so much, unless it heads there already, give or take `near` degrees. Then it is
// true.
bool TurnTowards(int& heading, const Vec3& from, const Vec3& place, int by, int near);
// An angle that swings between random turning points.
struct Swing {
    float angle = 0, target = 0;
    float Sine() const { return SinDeg(static_cast<int>(angle)); }
};
void Wander(Swing& swing, float rise = 1, float fall = 1);
