// Billboards: squares that always face the camera, such as sparks, glints and orbs with a trail. One element
// of an effect (`CEffectPrim`) has up to four of them. Also has functions to move them.
#pragma once

#include <array>

#include "effect/effect_prim.h"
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
    // `Billboard::rainbow` selects the colour: 1 red, 2 orange, 3 yellow, 4 white, 5 blue, 6 white. Colour 6
    // brightens what is behind the square, the others cover it.
    kSquareRainbow = 9,
    kSquareGoldLight = 10,
    kSquareMintLight = 11,
    kSquareSkin = 12,
    kSquareRedLight = 13,
    kSquareDarkRed = 14,
    kSquarePink = 15,
    kSquareBlack = 16,
    kSquareRose = 17,
    kSquareDimLight = 18,
    kSquareFlickering = 23,  // White light. Only the stars use this colour.
};

// If a type of billboard needs more fields, derive a struct from this one.
struct Billboard {
    bool isOn = false;
    int alpha = 0;
    float radius = 0;      // Half of the diagonal.
    Vec3 place;            // Position in the world.
    int turn = 0;          // Rotation on the screen, in degrees.
    float pulse = 0;       // The phase of the swelling and shrinking, in degrees.
    bool isAside = false;  // If true, the square is drawn 4 units to the right of `place`.
    int texture = 0;
    int colors = kSquareWhite;  // The colours of the first square are used for all squares.
    int rainbow = 0;
};
void AddBillboard(const CEffectPrim& prim, const Billboard& square, const Billboard& first,
                  const Matrix& view);

template <typename Part>
void DrawFacingSquares(CEffectPrim& prim, const Matrix& view) {
    const auto& squares = prim.Parts<Part>();
    for (const Billboard& square : squares) AddBillboard(prim, square, squares.front(), view);
}

// Makes the other squares a trail of the first one: each takes the position that the square before it had,
// and is paler. The second square loses `paler` of its alpha. `age` is the age of the first square in ticks.
template <typename Part>
void LeaveTrail(std::array<Part, 4>& squares, int age, int paler = 150) {
    const int steps[] = {paler, 25, 25};
    for (int i = static_cast<int>(squares.size()) - 1; i > 0; --i) {
        if (age <= i) continue;
        Billboard& square = squares[i];
        const Billboard& before = squares[i - 1];
        square.radius = before.radius;
        square.pulse = before.pulse;
        square.turn = before.turn;
        square.place = before.place;
        square.texture = before.texture;
        square.alpha = std::max(before.alpha - steps[i - 1], 0);
    }
}

// --- Sparks that burst in all directions

struct Sparkle : Billboard {
    int age = 0;                // In ticks. Negative: the sparkle starts later.
    int heading = 0;            // On the ground, in degrees.
    float speed = 0, rise = 0;  // Per tick, along the ground and upwards.
    // If true, the sparkle shows its second texture for two ticks. The four sparkles do this one after the
    // other.
    bool isFlashing = false;
};
struct SparkleLook {
    float size = 2, mostSize = 2.9f;     // The limits of the half diagonal.
    float rise = 0.4f, mostRise = 0.8f;  // The limits of the speed upwards, per tick.
    float spread = 6;                    // How far from the given position the sparkles may start.
    SquareColors colors = kSquareMintLight;
    bool isFlashing = true;
};
// Launches four sparkles around `place`. They belong to one `CEffectPrim`, which lasts as long as the effect.
std::array<Sparkle, 4>& LaunchSparkles(CVexEffect& fx, std::initializer_list<const char*> textures,
                                       const Vec3& place, const SparkleLook& look);

// --- Functions that update one part of a `CEffectPrim`, such as a single square

// Adds to an angle and wraps it around, so that it stays from 0 to 359.
template <typename Angle>
void Turn(Angle& angle, Angle by) {
    angle += by;
    if (angle >= 360) angle -= 360;
    if (angle < 0) angle += 360;
}
// Call this once per tick. Returns false while the part is still waiting for its start, which is at age 1.
inline bool AdvanceAge(int& age) { return ++age > 0; }
// Returns the direction on the ground from one position to another, in degrees: 0 is east, 90 is north.
inline int GetHeading(const Vec3& from, const Vec3& to) {
    return VectorToAngle(to.x - from.x, to.z - from.z);
}
inline void MoveAlong(Vec3& place, int heading, float way) {
    place.x += CosDeg(heading) * way;
    place.z += SinDeg(heading) * way;
}
// Returns true if `heading` points from `from` to `place`, give or take `near` degrees. Otherwise turns
// `heading` by `by` degrees and returns false. The sign of `by` decides the direction of the turn.
bool TurnTowards(int& heading, const Vec3& from, const Vec3& place, int by, int near);
// An angle that rises and falls between random turning points.
struct Swing {
    float angle = 0, target = 0;
    float GetSine() const { return SinDeg(static_cast<int>(angle)); }
};
void UpdateSwing(Swing& swing, float rise = 1, float fall = 1);
