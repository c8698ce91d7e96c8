/*
 * Places, tints and queues squares that face the camera, and runs a ready-made burst of four
 * sparkles. LaunchSparkles fills the parts of a new prim once; afterwards UpdateSparkles ages,
 * moves and fades them, and the shared draw template hands them to AddBillboard. The look comes
 * from a table, chosen by the first square of the prim. TurnTowards and UpdateSwing stand apart
 * and change only the angle or swing they are given.
 */
#include "effect/billboards.h"

#include <algorithm>
#include <iterator>

#include "effect/effect_helpers.h"
#include "render/math3d.h"

// ---- Movement

bool TurnTowards(int& heading, const Vec3& from, const Vec3& place, int by, int near) {
    // Takes the shorter way around the circle: headings 350 and 10 differ by 340, and min(340, 20)
    // gives 20.
    const int off = std::abs(heading - GetHeading(from, place)) % 360;
    // A step larger than 2 * near + 1 degrees can jump over the accepted range, so keep `by` small
    // compared with `near`.
    if (std::min(off, 360 - off) <= near) return true;
    Turn(heading, by);
    return false;
}

void UpdateSwing(Swing& swing, float rise, float fall) {
    constexpr float kMost = 359;
    auto& [angle, target] = swing;
    // Below 1 the angle would truncate to 0, so Random is not asked for a number out of nothing.
    const auto random = [&] { return static_cast<float>(angle >= 1 ? Random(static_cast<int>(angle)) : 0); };
    if (angle < target) {
        angle = std::min(angle + rise, kMost);
        // Landing exactly on the target picks no new one here. The next tick then takes the
        // falling branch, which does.
        if (angle > target) target = random();
    } else {
        angle = std::max(angle - fall, 0.0f);
        if (angle <= target) target = kMost - random();
    }
}

// ---- Drawing

namespace {

struct SquareLook {
    // The search key: Billboard::colors in kLooks, but Billboard::rainbow in kRainbow.
    int colors;
    RgbColor color;
    QuadBlend blend = kAddLight;
    bool isMirrored = true;
};

// clang-format off
constexpr SquareLook kLooks[] = {
    {kSquareWhite,         {255, 255, 255}, kCover, false},
    {kSquarePaleBlueLight, {150, 150, 250}, kAddLight, false},
    {kSquareBlueLight,     {130, 130, 250}},
    {kSquareYellowLight,   {200, 200, 100}},
    {kSquareWhiteMirrored, {255, 255, 255}, kCover},
    {kSquareWhiteLight,    {255, 255, 255}},
    {kSquareGreen,         {135, 255, 135}, kCover},
    {kSquareGoldLight,     {250, 250, 150}},
    {kSquareMintLight,     {220, 250, 220}},
    {kSquareSkin,          {252, 171, 143}, kCover},
    {kSquareRedLight,      {250, 100, 100}},
    {kSquareDarkRed,       {94, 0, 0},      kCover},
    {kSquarePink,          {255, 200, 255}, kCover, false},
    {kSquareBlack,         {0, 0, 0},       kCover},
    {kSquareRose,          {255, 180, 180}, kCover},
    {kSquareDimLight,      {255, 255, 255}},
    {kSquareFlickering,    {255, 255, 255}},
};
constexpr SquareLook kRainbow[] = {
    {1, {255, 135, 135}, kCover},
    {2, {255, 205, 135}, kCover},
    {3, {255, 255, 135}, kCover},
    {4, {255, 255, 255}, kCover},
    {5, {135, 135, 255}, kCover},
    {6, {255, 255, 255}},
};
// clang-format on

const SquareLook* FindLook(const Billboard& first) {
    const auto find = [](const auto& looks, int colors) {
        const auto* look = std::ranges::find(looks, colors, &SquareLook::colors);
        return look != std::end(looks) ? look : nullptr;
    };
    return first.colors == kSquareRainbow ? find(kRainbow, first.rainbow) : find(kLooks, first.colors);
}

}  // namespace

void AddBillboard(const CEffectPrim& prim, const Billboard& square, const Billboard& first,
                  const Matrix& view) {
    constexpr float kAside = 4, kPulse = 0.05f;
    const SquareLook* look = FindLook(first);
    // An unlisted look ends here too, because FindLook returns null for it.
    if (look == nullptr || !square.isOn || square.alpha <= 0) return prim.m_quads.AddHiddenQuad();
    PrimQuad quad{.alpha = look->colors == kSquareDimLight ? square.alpha / 2 : square.alpha,
                  .color = look->color,
                  .blend = look->blend,
                  .texture = square.texture,
                  .isAbsolute = true};
    // With radius 2, the half diagonal swings between 1.9 (pulse 270) and 2.1 (pulse 90).
    MakeSquare(quad.corner, square.radius * (1 + kPulse * SinDeg(static_cast<int>(square.pulse))),
               square.turn);
    // Must come before the rotation: only there does x still run along the screen.
    for (Vec3& corner : quad.corner)
        if (square.isAside) corner.x += kAside;
    const CameraAngles camera = GetCameraAngles();
    RotateVectors(quad.corner, camera.yaw, camera.pitch);
    // Added last, so that the camera rotation turns the square around its own centre and not
    // around the world's origin.
    for (Vec3& corner : quad.corner) corner += square.place;
    if (look->isMirrored) {
        std::swap(quad.corner[0], quad.corner[1]);
        std::swap(quad.corner[2], quad.corner[3]);
    }
    AddQuad(prim, quad, view);
}

// ---- Sparkles

namespace {

void UpdateSparkles(CEffectPrim& prim) {
    constexpr int kFadesIn = 10;
    for (int flash = 35; Sparkle & sparkle : prim.Parts<Sparkle>()) {
        // Taken before the skip below, so a waiting sparkle still uses up its slot. The four slots
        // are 35, 28, 21 and 14.
        const int flashes = flash;
        flash -= 7;
        if (!sparkle.isOn || !AdvanceAge(sparkle.age)) continue;
        Turn(sparkle.turn, -5);
        if (sparkle.age == 1) sparkle.heading = Random(360);
        // Ten steps of 15 bring alpha from 0 to 150. Losing 3 per tick, it reaches 0 at age 60 and
        // the sparkle switches off at 61.
        if (sparkle.age <= kFadesIn) {
            sparkle.alpha += 15;
        } else {
            if (sparkle.isFlashing)
                sparkle.texture = sparkle.age == flashes || sparkle.age == flashes + 1 ? 1 : 0;
            sparkle.alpha -= 3;
            if (sparkle.alpha < 0) sparkle.alpha = 0, sparkle.isOn = false;
        }
        // Up is negative y.
        sparkle.place.y -= sparkle.rise;
        MoveAlong(sparkle.place, sparkle.heading, sparkle.speed);
    }
}

constexpr PrimType kSparkles{UpdateSparkles, DrawFacingSquares<Sparkle>, true};

}  // namespace

// Speed and age keep their defaults, so the sparkles rise straight up at once unless the caller
// changes them through the returned array. A heading set there is lost, as age 1 draws a random
// one.
std::array<Sparkle, 4>& LaunchSparkles(CVexEffect& fx, std::initializer_list<const char*> textures,
                                       const Vec3& place, const SparkleLook& look) {
    CEffectPrim& prim = LaunchGlowingPrim(fx, kSparkles);
    prim.SetTextures(textures);
    const auto aside = [&] { return RandomBetween(-look.spread, look.spread); };
    auto& sparkles = prim.Parts<Sparkle>();
    for (Sparkle& sparkle : sparkles) {
        sparkle.isOn = true;
        sparkle.radius = RandomBetween(look.size, look.mostSize);
        sparkle.place = place + Vec3{aside(), 0, aside()};
        sparkle.rise = RandomBetween(look.rise, look.mostRise);
        sparkle.isFlashing = look.isFlashing;
        sparkle.colors = look.colors;
    }
    return sparkles;
}
