/*
 * Computes the brightness of single points from formulas, without drawing anything itself. Most
 * shapes start from a distance to a point, line or curve, which SmoothStep turns into a soft edge;
 * with its larger bound first, it falls instead of rising. A maximum joins parts, and a product
 * cuts one part with another. The results depend only on x and y: the noise tables are constant
 * and are built at the first call that needs them.
 */
#include "sample/game/glows.h"

#include <algorithm>
#include <cmath>

#include "core/vector.h"
#include "sample/game/shading.h"

// ---- Sparks and simple shapes

float BallGlow(float x, float y) { return std::pow(std::max(1 - std::hypot(x, y), 0.0f), 1.6f); }
// The product x * y is near 0 only along the axes, which makes four rays that get thinner
// outwards: at x = 0.5 they end at y = 0.033. The ball in the middle has a radius of 1 / 2.4,
// about 0.42.
float StarGlow(float x, float y) {
    const float rays = std::max(1 - std::abs(x * y) * 60, 0.0f) * std::max(1 - std::hypot(x, y), 0.0f);
    return std::min(rays + BallGlow(x * 2.4f, y * 2.4f), 1.0f);
}
float FlareGlow(float x, float y) {
    return std::min(SmoothStep(1, 0.1f, std::hypot(x, y)) + StarGlow(x, y), 1.0f);
}
// Brightest at a distance of 0.8 and dark 1/7 to either side, so the hoop ends at 0.94, inside the
// image.
float HoopGlow(float x, float y) { return std::max(1 - std::abs(std::hypot(x, y) - 0.8f) * 7, 0.0f); }
float CrossGlow(float x, float y) {
    // Each maximum describes a long box, and the minimum joins the two. The arms end at 0.85 and
    // reach 0.85 / 3.2 = 0.27 to either side of their axis.
    const float arm =
        std::min(std::max(std::abs(x), std::abs(y) * 3.2f), std::max(std::abs(y), std::abs(x) * 3.2f));
    return SmoothStep(0.85f, 0.6f, arm);
}
float FlameGlow(float x, float y) {
    // Half the width at this height. It grows from 0 at the tip (y = -1) to 0.54 at y = 0.5, where
    // the factor is 1.9 - 0.9 = 1, so the round lower end joins without a step.
    const float wide = 0.62f * std::sqrt(std::max((y + 1) / 2, 0.0f)) * (y > 0.5f ? 1.9f - 1.8f * y : 1);
    // The width is 0 at the tip, so the check also prevents a division by zero.
    return wide > 0.01f ? std::max(1 - std::abs(x) / wide, 0.0f) * SmoothStep(1, 0.7f, std::abs(y)) : 0;
}
float PuffGlow(float x, float y) {
    static const Noise noise(7);
    // The 0.35 keeps dark spots of the noise from becoming holes.
    return SmoothStep(1, 0.3f, std::hypot(x, y)) * (0.35f + 0.65f * noise.FractalAt(x * 3 + 9, y * 3 + 9, 3));
}
float BladeGlow(float x, float y) {
    // An arc of a circle with radius 1 around (-0.5, 0). It crosses the middle of the image at x =
    // 0.5 and fades towards its ends.
    const float far = std::hypot(x + 0.5f, y);
    return std::max(1 - std::abs(far - 1) * 6, 0.0f) * SmoothStep(0.95f, 0.2f, std::abs(y));
}
float BoltGlow(float x, float y) {
    // Two waves of different length look irregular. Together they swing at most 0.42, so the bolt,
    // 1/7 wide to each side, doesn't touch the left and right edges.
    const float way = 0.28f * std::sin(y * 9) + 0.14f * std::sin(y * 23);
    return std::max(1 - std::abs(x - way) * 7, 0.0f) * SmoothStep(1, 0.85f, std::abs(y));
}
float CrystalGlow(float x, float y) {
    float shine = 0;
    // Three bars through the center, 60 degrees apart, make six arms. `along` is measured on the
    // bar and `aside` across it; the term with 0.04 makes the arms thicker towards the center.
    for (int i = 0; i < 3; ++i) {
        const float angle = kPi * static_cast<float>(i) / 3;
        const float along = std::abs(x * std::cos(angle) + y * std::sin(angle));
        const float aside = std::abs(y * std::cos(angle) - x * std::sin(angle));
        shine = std::max(
            shine, SmoothStep(0.12f, 0.05f, aside - 0.04f * (1 - along)) * SmoothStep(0.95f, 0.8f, along));
    }
    return std::max(shine, BallGlow(x * 2, y * 2));
}
float HeartGlow(float x, float y) {
    // The heart curve (a² + b² - 0.7)³ = a²b³, whose left side is the smaller one inside. `b`
    // flips y, because y points down here.
    const float a = x * 1.15f, b = -y * 1.15f + 0.15f, c = a * a + b * b - 0.7f;
    return SmoothStep(0.08f, -0.02f, c * c * c - a * a * b * b * b);
}
float RockGlow(float x, float y) {
    static const Noise noise(5);
    const float rough = noise.FractalAt(x * 2 + 5, y * 2 + 5, 3);
    // The noise is added to the distance, which makes the outline ragged, and also shades the
    // surface.
    return SmoothStep(0.95f, 0.85f, std::hypot(x, y * 1.2f) + 0.7f * rough - 0.2f) * (0.3f + 0.7f * rough);
}
float FacetsGlow(float x, float y) {
    constexpr float kShades[] = {0.7f, 0.45f, 0.6f, 0.8f, 0.5f};
    static const Noise noise(5, 8);
    // At x = 1 the product is exactly 5, one past the last shade, so it is clamped to 4.
    const int facet = std::clamp(static_cast<int>((x + 1) * 2.5f), 0, 4);
    return kShades[facet] + 0.4f * noise.FractalAt((x + 1) * 4, (y + 1) * 4, 3) - 0.2f;
}
float BubbleGlow(float x, float y) {
    const float far = std::hypot(x, y);
    // The fourth power keeps the middle dark: 0.06 at half the radius, but 0.66 at 0.9. The small
    // ball is a highlight at the upper left.
    return std::min(std::pow(far, 4.0f) * SmoothStep(1, 0.9f, far) + BallGlow((x + 0.4f) * 4, (y + 0.4f) * 4),
                    1.0f);
}
float SwirlGlow(float x, float y) {
    const float far = std::hypot(x, y), angle = std::atan2(y, x);
    // The angle jumps by a full turn at the left. Its factor must stay a whole number, or a seam
    // would show there; 3 gives three arms.
    return (0.5f + 0.5f * std::sin(3 * angle + 9 * far)) * SmoothStep(1, 0.4f, far);
}
float GustGlow(float x, float y) {
    // `turn` goes from 0 to 1 around the center. It starts and ends at the left, where the last
    // two factors make the image dark and so hide the jump.
    const float far = std::hypot(x, y), turn = std::atan2(y, x) / (2 * kPi) + 0.5f;
    const float streaks = 0.6f + 0.4f * std::sin(far * 32 + turn * 9);
    return streaks * SmoothStep(0.3f, 0.8f, far) * SmoothStep(1, 0.85f, far) * SmoothStep(0, 0.3f, turn) *
           SmoothStep(0.78f, 0.7f, turn);
}
float LeavesGlow(float x, float y) {  // Leaves on a stem that runs through the whole image.
    // `leaf` is the place within one of four cells, from -0.5 to 0.5. The sign of the sine below
    // changes from cell to cell, so the leaves alternate between the two sides of the stem.
    const float stem = 0.3f * std::sin(x * kPi), leaf = std::fmod((x + 1) * 2, 1.0f) - 0.5f;
    const float side = std::sin((x + 1) * 2 * kPi) > 0 ? 0.35f : -0.35f;
    return std::max(SmoothStep(0.1f, 0.04f, std::abs(y - stem)),
                    SmoothStep(0.5f, 0.3f, std::hypot(leaf * 1.1f, (y - stem - side) * 1.8f)));
}
float TreeGlow(float x, float y) {
    static const Noise noise(11);
    const float leaves = noise.FractalAt(x * 9 + 20, y * 9 + 20, 1);
    // One noise value both frays the edge of the crown and shades its leaves.
    const float crown = SmoothStep(0.75f, 0.55f, std::hypot(x, (y + 0.25f) * 1.1f) + 0.3f * leaves - 0.15f) *
                        (0.35f + 0.5f * SmoothStep(0.35f, 0.65f, leaves));
    const float trunk =
        SmoothStep(0.14f, 0.08f, std::abs(x)) * SmoothStep(0, 0.1f, y) * SmoothStep(0.8f, 0.6f, y);
    return std::max(crown, trunk);
}
float WingGlow(float x, float y) {
    // The wing is highest at its root on the left, from y = -0.2 to 0.9, and narrows to a tip at
    // the upper right. x must not be below -1, or the square root has no result.
    const float across = (x + 1) / 2, lower = 0.9f - across * 0.9f, upper = -0.2f - 0.7f * std::sqrt(across);
    const float feathers = 0.6f + 0.4f * std::sin(across * 26 + y * 4);
    return SmoothStep(upper, upper + 0.15f, y) * SmoothStep(lower, lower - 0.2f, y) * feathers;
}
// Maps the center to the root (-1) and both sides to the tip (1), which mirrors the wing.
float WingsGlow(float x, float y) { return WingGlow(2 * std::abs(x) - 1, y); }
float BatGlow(float x, float y) {
    return std::max(WingsGlow(x, y), SmoothStep(0.3f, 0.2f, std::hypot(x * 1.6f, y)));
}
float AngelGlow(float x, float y) {
    const float halo = SmoothStep(0.4f, 0.1f, std::abs(std::hypot(x * 3.5f, (y + 0.8f) * 10) - 1));
    const float head = SmoothStep(0.22f, 0.18f, std::hypot(x, y + 0.42f));
    // Half the width of the robe, from 0.1 at the shoulders (y = -0.3) to 0.52 at y = 0.9.
    const float hem = 0.1f + 0.35f * (y + 0.3f);
    const float robe =
        SmoothStep(hem, hem - 0.05f, std::abs(x)) * SmoothStep(-0.3f, -0.2f, y) * SmoothStep(0.95f, 0.9f, y);
    return std::max({halo, head, 0.85f * robe});
}
float PinionsGlow(float x, float y) {
    const float across = (x + 1) / 2, upper = -0.2f - 0.7f * std::sqrt(across);
    // The absolute sine gives the lower edge about five scallops.
    const float lower = 0.8f - 0.9f * across * across + 0.2f * std::abs(std::sin(across * 16));
    return SmoothStep(upper, upper + 0.1f, y) * SmoothStep(lower, lower - 0.1f, y);
}

// ---- Circles on the ground

float MagicCircleGlow(float x, float y) {
    const auto line = [](float far) { return SmoothStep(0.035f, 0.015f, std::abs(far)); };
    const float far = std::hypot(x, y);
    float shine = std::max({line(far - 0.94f), line(far - 0.84f), line(far - 0.42f)});
    for (int i = 0; i < 6; ++i) {  // The sides of two triangles.
        const float angle = kPi * static_cast<float>(i) / 3;
        const float away = x * std::cos(angle) + y * std::sin(angle) - 0.42f;
        if (far < 0.84f) shine = std::max(shine, line(away));
    }
    return shine;
}
float AimGlow(float x, float y) {
    const float far = std::hypot(x, y);
    const float arms =
        SmoothStep(0.05f, 0.03f, std::min(std::abs(x), std::abs(y))) * SmoothStep(0.45f, 0.5f, far);
    return std::max(arms * SmoothStep(1, 0.95f, far), SmoothStep(0.06f, 0.03f, std::abs(far - 0.7f)));
}

// ---- Textures for rings and walls of light, which stand on the lower edge of the image

float BandGlow(float x, float y) {
    // 0 at the lower edge and 1 at the upper one. The streaks repeat after a width of 2, so the
    // left and right edges fit together around a ring.
    const float high = (1 - y) / 2;
    const float streaks = 0.8f + 0.2f * std::sin(x * 4 * kPi) * std::sin(x * 7 * kPi);
    return std::min(std::pow(1 - high, 1.8f) * streaks + SmoothStep(0.1f, 0.02f, std::abs(high - 0.06f)),
                    1.0f) *
           SmoothStep(0, 0.04f, high);
}
float FadeUpGlow(float, float y) { return std::pow((1 + y) / 2, 1.5f) * SmoothStep(1, 0.8f, y); }
float FadeDownGlow(float, float y) { return std::pow((1 - y) / 2, 1.5f); }
float MiddleGlow(float x, float y) { return std::pow((1 - std::abs(x)) * (1 - std::abs(y)), 0.8f); }
float BeamGlow(float x, float y) {
    return SmoothStep(1, 0.6f, std::abs(x)) * SmoothStep(1, 0.6f, std::abs(y));
}

namespace {

// Noise below `thinnest` is clear sky, and above `thickest` full cloud. Both callers share one
// noise, so they show the same clouds: a value of 0.3 is empty for CloudsGlow but half bright for
// ThickCloudsGlow.
float GetCloudBrightness(float thinnest, float thickest, float x, float y) {
    static const Noise noise(11, 8);
    return SmoothStep(thinnest, thickest, noise.FractalAt((x + 1) * 4, (y + 1) * 4, 3)) *
           SmoothStep(1, 0.6f, std::abs(y));
}

}  // namespace

float CloudsGlow(float x, float y) { return GetCloudBrightness(0.35f, 0.8f, x, y); }
float ThickCloudsGlow(float x, float y) { return GetCloudBrightness(0.1f, 0.5f, x, y); }
float FallsGlow(float x, float y) {  // Tileable: opposite edges fit together.
    // The sway is 0 at the top and bottom, and 6, 11 and 17 are whole numbers, so each wave fits
    // the width. Other factors must be whole too.
    const float sway = 0.5f * std::sin(kPi * y);
    const float streaks = std::sin(6 * kPi * x + sway) + std::sin(11 * kPi * x + 1 - sway) +
                          std::sin(17 * kPi * x + 2 + 2 * sway);
    return 0.2f + 0.8f * SmoothStep(-1.5f, 1.8f, streaks);
}
// The distance is taken from the lower left corner: dark up to 0.5, full from 1.9.
float ClearingGlow(float x, float y) { return SmoothStep(0.5f, 1.9f, std::hypot(x + 1, y - 1)); }
