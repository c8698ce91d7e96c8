// Blades, arrows and bands that lie around the owner like the spokes of a wheel.
#include <algorithm>

#include "effect/auras/auras.h"
#include "render/math3d.h"

namespace {

// Draws spokes around an effect's owner as flat quads slightly above the ground point they start
// from. The Show functions are written to be called in every frame: each of the first few calls
// launches a primitive with four directions, and together these fill the circle evenly. A
// primitive keeps its directions for good, while its update step, if it has one, moves arrows or a
// texture, and its draw step rebuilds the quads from that state.
constexpr float kReach = 100;

Vec3 GetVectorAtAngle(int angle, float distance) {
    return {CosDeg(angle) * distance, 0, SinDeg(angle) * distance};
}

// The quad is taken by value because its corners are changed. The y axis points down, so
// subtracting raises them.
void AddFlatQuad(const CEffectPrim& prim, PrimQuad quad, const Matrix& view) {
    constexpr float kHeight = 5;
    for (Vec3& corner : quad.corner) corner.y -= kHeight;
    AddQuad(prim, quad, view);
}

struct Spokes {
    int directions[4]{};
};

// In each of the first `frames` frames, launches four spokes and returns their data: a `Spokes`, or a struct
// derived from it. Returns null in all later frames.
template <typename Record = Spokes>
Record* LaunchSpokes(CVexEffect& fx, int frames, const PrimType& type, const char* texture) {
    // This has to come before the early return, so that it also runs in the frames after the last
    // launch.
    FollowOwner(fx);
    if (fx.GetFrame() >= frames) return nullptr;
    auto& record = LaunchGlowingPrim(fx, type, {texture}).GetState<Record>();
    // With 3 frames, `turn` is 120 and `step` is 30: frame 0 gets 0, 30, 60 and 90 degrees, frame
    // 1 starts at 120 and frame 2 at 240. The divisions drop remainders, so the gaps are even only
    // if 4 * `frames` divides 360.
    const int turn = 360 / frames, step = turn / 4;
    for (int i = 0; i < 4; ++i) record.directions[i] = step * i + turn * fx.GetFrame();
    return &record;
}

// ---- Blades

void DrawBlades(CEffectPrim& prim, const Matrix& view) {
    constexpr int kHalfAngle = 5;
    // Only the two far corners are given. The other two stay at zero, so the quad narrows to a
    // point at the centre and is about 17 wide at its far end.
    for (const int direction : prim.GetState<Spokes>().directions)
        AddFlatQuad(prim,
                    {.corner = {GetVectorAtAngle(direction - kHalfAngle, kReach),
                                GetVectorAtAngle(direction + kHalfAngle, kReach)},
                     .color = {0, 0, 255},
                     .isOnTop = true},
                    view);
}
void DrawKites(CEffectPrim& prim, const Matrix& view) {
    constexpr int kHalfAngle = 7;
    constexpr float kHalfWidth = 7, kLength = 50;
    for (const int direction : prim.GetState<Spokes>().directions)
        AddFlatQuad(prim,
                    {.corner = {GetVectorAtAngle(direction - 90, kHalfWidth),
                                GetVectorAtAngle(direction - kHalfAngle, kLength),
                                GetVectorAtAngle(direction + kHalfAngle, kLength),
                                GetVectorAtAngle(direction + 90, kHalfWidth)},
                     .color = {105, 105, 255}},
                    view);
}
constexpr PrimType kBlades{nullptr, DrawBlades, true};
constexpr PrimType kKites{nullptr, DrawKites, true};

// ---- Rows of arrows that move towards the owner

constexpr float kArrow = 15;  // Half of an arrow's length, and the distance from one arrow to the next.

void MoveArrowRow(float& first, float speed) {
    first -= speed;
    // Adding the spacing puts the first arrow where the second one has just been, so the row makes
    // no jump. One addition is enough because the speeds are far below the spacing.
    if (first < 0) first += kArrow;
}

void AddArrow(const CEffectPrim& prim, const Vec3& place, int heading, int halfAngle, int alpha,
              const RgbColor& color, const Matrix& view) {
    PrimQuad quad{.alpha = alpha, .color = color};
    // The corners form a rectangle around `place`, in the order back, front, front, back. With a
    // half angle of 20 it is about 28 long and 10 wide.
    const int angles[] = {halfAngle - 180, -halfAngle, halfAngle, 180 - halfAngle};
    for (int i = 0; i < 4; ++i) quad.corner[i] = place + GetVectorAtAngle(heading + angles[i], kArrow);
    AddFlatQuad(prim, quad, view);
}

struct StraightArrows : Spokes {
    float first = kReach;  // Distance of the first arrow from the owner.
};

void UpdateStraightArrows(CEffectPrim& prim) { MoveArrowRow(prim.GetState<StraightArrows>().first, 1); }
void DrawStraightArrows(CEffectPrim& prim, const Matrix& view) {
    constexpr int kArrows = 6, kHalfAngle = 20, kBright = 255;
    const auto& arrows = prim.GetState<StraightArrows>();
    for (const int direction : arrows.directions) {
        for (int i = 0; i < kArrows; ++i) {
            const float away = arrows.first + kArrow * static_cast<float>(i);
            // The first arrow starts at 100, so the others wait outside the reach and come in one
            // at a time, 15 updates apart.
            if (away > 0 && away <= kReach)
                AddArrow(prim, GetVectorAtAngle(direction, away), direction, kHalfAngle, kBright,
                         {105, 105, 255}, view);
        }
    }
}
constexpr PrimType kStraightArrows{UpdateStraightArrows, DrawStraightArrows, true};

struct BendingArrows : Spokes {
    int alpha = 0;
    // The distance from the owner to the first arrow in the slow row, and to the first arrow in the fast row.
    float first = 0, firstOfFast = 0;
};

void UpdateBendingArrows(CEffectPrim& prim) {
    constexpr int kBright = 255;
    auto& arrows = prim.GetState<BendingArrows>();
    // Unlike the straight arrows, these fill the whole reach from the first update on, so they
    // fade in instead: 128 updates to full alpha.
    arrows.alpha = std::min(arrows.alpha + 2, kBright);
    MoveArrowRow(arrows.first, 0.66f);
    MoveArrowRow(arrows.firstOfFast, 1);
}

void AddBendingArrows(const CEffectPrim& prim, int direction, float first, int alpha, const RgbColor& color,
                      const Matrix& view) {
    // The last piece is longer than any rest that can remain: the six before it add up to 84, and
    // `away` is at most 100.
    constexpr float kPieces[] = {20, 13, 13, 13, 12, 13, kReach};
    constexpr int kBend = 5, kHalfAngle = 15;
    for (float away = first; away <= kReach; away += kArrow) {
        if (away <= 0) continue;
        Vec3 place;
        int heading = direction;
        float rest = away;
        // Walks the distance `away` along the bent path. For 50 it goes 20 straight on, 13 at 5
        // degrees, 13 at 10 and the last 4 at 15, which is also where the arrow points.
        for (const float piece : kPieces) {
            place += GetVectorAtAngle(heading, std::min(rest, piece));
            if ((rest -= piece) < 0) break;
            heading += kBend;
        }
        AddArrow(prim, place, heading, kHalfAngle, alpha, color, view);
    }
}
void DrawBendingArrows(CEffectPrim& prim, const Matrix& view) {
    const auto& arrows = prim.GetState<BendingArrows>();
    for (const int direction : arrows.directions) {
        AddBendingArrows(prim, direction, arrows.first, arrows.alpha, {65, 65, 255}, view);
        AddBendingArrows(prim, direction, arrows.firstOfFast, arrows.alpha, {35, 35, 255}, view);
    }
}
constexpr PrimType kBendingArrows{UpdateBendingArrows, DrawBendingArrows, true};

// ---- Bent bands with a texture that runs outwards

struct Stream : Spokes {
    float halfWidth = 0;
    int alpha = 0;
    RgbColor color;
    float phase = 0, speed = 0;  // How far the texture has run (0 to 1), and its speed per tick.
};

void UpdateStream(CEffectPrim& prim) {
    auto& stream = prim.GetState<Stream>();
    stream.phase += stream.speed;
    // Speeds below 1 keep the phase under 1 with a single subtraction. At 0.01 the texture needs
    // about 100 updates to run its own length.
    if (stream.phase >= 1) stream.phase -= 1;
}

// Holds either two points, or the two vectors that lead from one edge to the next.
struct BandEdge {
    Vec3 inner, outer;
};
// Adds a piece of a band as two quads. The texture moves along the band, and the quads meet where the texture
// ends and begins again. Returns the edge at which the next piece begins.
BandEdge AddBandPiece(const CEffectPrim& prim, const Stream& stream, const BandEdge& from,
                      const BandEdge& way, const Matrix& view) {
    // With a phase of 0.25, the first quad covers 0.75 of the piece with u from 0.25 to 1, and the
    // second covers the rest with u from 0 to 0.25. The next piece starts at 0.25 again, so the
    // texture runs on across the joint.
    const float phase = stream.phase, cut = 1 - phase;
    const auto add = [&](float first, float last, float uLeft, float uRight) {
        AddFlatQuad(prim,
                    {.corner = {from.inner + way.inner * first, from.inner + way.inner * last,
                                from.outer + way.outer * last, from.outer + way.outer * first},
                     .alpha = stream.alpha,
                     .color = stream.color,
                     .uLeft = uLeft,
                     .uRight = uRight},
                    view);
    };
    add(0, cut, phase, 1);
    add(cut, 1, 0, phase);
    return {from.inner + way.inner, from.outer + way.outer};
}
void DrawStream(CEffectPrim& prim, const Matrix& view) {
    struct Piece {
        int heading;
        float inner, outer;
    };
    // Headings are relative to the spoke. The band leaves at right angles to it and then bends by
    // 20 degrees per piece; the outer edge lies outside the bend and has the longer way.
    constexpr Piece kPieces[] = {{90, 24, 24}, {70, 32, 40}, {50, 32, 40}};
    const auto& stream = prim.GetState<Stream>();
    for (const int direction : stream.directions) {
        BandEdge edge{GetVectorAtAngle(direction, stream.halfWidth),
                      GetVectorAtAngle(direction, -stream.halfWidth)};
        for (const Piece& piece : kPieces) {
            const int heading = direction + piece.heading;
            edge = AddBandPiece(
                prim, stream, edge,
                {GetVectorAtAngle(heading, piece.inner), GetVectorAtAngle(heading, piece.outer)}, view);
        }
    }
}
constexpr PrimType kStream{UpdateStream, DrawStream, true};

void LaunchStream(CVexEffect& fx, const char* texture, float halfWidth, int alpha, float speed,
                  const RgbColor& color) {
    auto* stream = LaunchSpokes<Stream>(fx, 2, kStream, texture);
    if (stream == nullptr) return;
    stream->halfWidth = halfWidth;
    stream->alpha = alpha;
    stream->speed = speed;
    stream->color = color;
}

// Three launches of four make twelve spokes, 30 degrees apart.
constexpr int kFrames = 3;

}  // namespace

void ShowBladeShockwave(CVexEffect& fx, const char* texture) { LaunchSpokes(fx, kFrames, kBlades, texture); }
void ShowKiteShockwave(CVexEffect& fx, const char* texture) { LaunchSpokes(fx, kFrames, kKites, texture); }
void ShowChevronShockwave(CVexEffect& fx, const char* texture) {
    LaunchSpokes<StraightArrows>(fx, kFrames, kStraightArrows, texture);
}
void ShowBendingShockwave(CVexEffect& fx, const char* texture) {
    LaunchSpokes<BendingArrows>(fx, kFrames, kBendingArrows, texture);
}
void ShowStreamingShockwave(CVexEffect& fx, const char* texture) {
    // Both streams get the same eight directions, so a narrow and a wide band share each path, and
    // their different speeds make the textures slide across each other.
    LaunchStream(fx, texture, 6, 205, 0.01f, {155, 155, 255});
    LaunchStream(fx, texture, 10.5f, 255, 0.015f, {30, 30, 255});
}
