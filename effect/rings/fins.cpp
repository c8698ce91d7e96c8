// Fins of light that shoot away over the ground in all directions.
#include <algorithm>

#include "effect/quads.h"
#include "effect/rings/rings.h"
#include "render/math3d.h"

namespace {

// The fin's inner end lies at `at` and its outer end at `at` plus `length`, both measured along
// the heading.
struct Fin {
    int age = 0, alpha = 0;
    int heading = 0;  // In degrees.
    float at = 1;     // The distance between the fin's inner end and the owner.
    float length = 2;
    float height = 0;  // Of the outer end.
};

// Both ends move away, the outer one faster because the length grows too: by 3 per tick in all, or
// 2 for slow fins. A fin gains 5 alpha in each of its first 7 ticks and starts to fade in tick 10,
// so it reaches 35 and is gone in tick 27. Slow fins reach 25.
template <bool kIsSlow>
void UpdateFins(CEffectPrim& prim) {
    constexpr float kFar = 10, kHighest = kIsSlow ? 2 : 4;
    constexpr int kFadeInEnd = kIsSlow ? 5 : 7;
    for (Fin& fin : prim.Parts<Fin>()) {
        if (++fin.at > kFar) fin.alpha = std::max(fin.alpha - 2, 0);
        fin.length += kIsSlow ? 1 : 2;
        // Checked before the step, so a fin may end up higher than kHighest by less than one step.
        if (fin.height < kHighest) fin.height += kIsSlow ? 0.2f : 0.4f;
        if (++fin.age <= kFadeInEnd) fin.alpha += 5;
    }
}

// Draws one upright quad of a fin. DrawFins calls it for three sides one degree apart: a bright
// middle, and two lower neighbours with a third of its alpha that soften the edges.
void AddFin(const CEffectPrim& prim, const Fin& fin, int side, const Matrix& view) {
    const int angle = fin.heading + side;
    const float inner = fin.at, outer = inner + fin.length;
    const float outerHeight = fin.height * (side == 0 ? 1 : 0.4f);
    const float innerHeight = fin.height * (side == 0 ? 0.2f : 0.1f);
    // Lies flat on the ground; the heights are subtracted from y because negative y points up.
    const Vec3 way{CosDeg(angle), 0, SinDeg(angle)};
    // The corners go around the quad: inner and outer end on the ground, then the outer and inner
    // top.
    AddQuad(prim,
            {.corner = {way * inner, way * outer, way * outer - Vec3{0, outerHeight, 0},
                        way * inner - Vec3{0, innerHeight, 0}},
             .alpha = side == 0 ? fin.alpha : fin.alpha / 3,
             .color = {}},
            view);
}

void DrawFins(CEffectPrim& prim, const Matrix& view) {
    // The alpha test in the loop condition skips invisible fins altogether.
    for (const Fin& fin : prim.Parts<Fin>())
        for (int side = -1; side <= 1 && fin.alpha > 0; ++side) AddFin(prim, fin, side, view);
}

constexpr PrimType kFins{UpdateFins<false>, DrawFins, true};
constexpr PrimType kSlowFins{UpdateFins<true>, DrawFins, true};

// Each fin heads 90 degrees further than the one before, starting at `turn`.
void LaunchCross(CVexEffect& fx, const PrimType& type, const char* texture, float height, int turn) {
    CEffectPrim& fins = LaunchGlowingPrim(fx, type, {texture});
    for (int heading = turn; auto& fin : fins.Parts<Fin>()) {
        fin.heading = heading;
        fin.height = height;
        heading += 90;
    }
}

// The second cross, turned by 45 degrees, fills the gaps of the first.
void LaunchFins(CVexEffect& fx, const PrimType& type, const char* texture, float height) {
    for (const int turn : {0, 45}) LaunchCross(fx, type, texture, height, turn);
}

}  // namespace

void ShowGreenFins(CVexEffect& fx) {
    FollowOwner(fx);
    if (IsAtFrame(fx, 5)) LaunchFins(fx, kFins, "effect\\magic_green.tga", 2);
}

// Follows the owner only in the frame of the launch, unlike the other fins here.
void ShowBlueFins(CVexEffect& fx, int frame) {
    if (!IsAtFrame(fx, frame)) return;
    FollowOwner(fx);
    LaunchFins(fx, kFins, "effect\\magic_blue.tga", 1.5f);
}

// The fins start flat and rise by 0.2 per tick to a height of about 2.
void ShowSlowBlueFins(CVexEffect& fx) {
    FollowOwner(fx);
    if (IsAtFrame(fx, 0)) LaunchFins(fx, kSlowFins, "effect\\magic_blue.tga", 0);
}

void ShowAngelFins(CVexEffect& fx) {
    constexpr int kFirst = 65;
    FollowOwner(fx);
    // Launches the two crosses one frame apart instead of together as LaunchFins does: frame 65
    // without a turn, frame 66 turned by 45 degrees.
    if (IsWithinFrames(fx, kFirst, kFirst + 1))
        LaunchCross(fx, kFins, "effect\\ring_blue.tga", 2, IsAtFrame(fx, kFirst) ? 0 : 45);
}
