/*
 * Paints one repeating picture for each of the three soils and mixes them by their position in the
 * world. The constructor paints the pictures once, and `At` later reads single pixels from them.
 * `GetSoilSharesAt` alone decides where each soil lies, from the distance to the path and the
 * height of the land. `SoilAround` and `At` both ask it, so they agree on where soils meet.
 */
#include "sample/game/meadow/ground_paint.h"

#include <cmath>

#include "sample/game/meadow/land.h"
#include "sample/game/meadow/tiling_picture.h"
#include "sample/game/shading.h"

namespace meadow {

namespace {

// Must stay a power of two, because `At` repeats the pictures with the bit mask `kSize - 1`.
constexpr int kSize = 256;

Picture PaintGrass() {
    TilingPicture picture(kSize, 1);
    const Noise noise(1, 8);
    constexpr Vec3 kDark{0.33f, 0.52f, 0.20f}, kLight{0.56f, 0.74f, 0.31f};
    const auto greenAt = [&](Vec2 p) {
        // Stretches the noise around its middle for more contrast: 0.3 becomes 0.2, while 0.5
        // stays 0.5.
        return Blend(kDark, kLight, 0.5f + 1.5f * (noise.FractalAt(p.x / 32, p.y / 32, 4) - 0.5f));
    };
    picture.Fill([&](Vec2 p) { return ToColor(greenAt(p)); });
    for (int i = 0; i < 2600; ++i) {
        const Vec2 at = picture.GetRandomPoint();
        const float length = picture.Random(4, 9), lean = picture.Random(-4, 4);
        // A blade takes the colour of the ground at its foot, so the light and dark patches still
        // show through the blades.
        const Vec3 green = greenAt(at) * picture.Random(0.84f, 1.17f);
        picture.Draw(Line({0, 0}, {lean, -length}, 1.7f), at, ToColor(green, 0.8f));
    }
    return picture.GetResult().GetPicture();
}

void PutPebbles(TilingPicture& picture, int count, Vec3 dark, Vec3 light) {
    for (int i = 0; i < count; ++i) {
        const float wide = picture.Random(1.5f, 5), high = wide * picture.Random(0.6f, 0.9f);
        const Vec3 grey = Blend(dark, light, picture.Random(0, 1));
        const Vec2 at = picture.GetRandomPoint();
        // The shadow, the stone and its bright spot must be drawn in this order, because each
        // partly covers the one before.
        picture.Draw(Ellipse(0, 0, wide + 0.6f, high + 0.6f), {at.x + 0.7f, at.y + 1.2f},
                     ToColor(dark * 0.7f, 0.55f));
        picture.Draw(Ellipse(0, 0, wide, high), at, ToColor(grey));
        picture.Draw(Ellipse(0, 0, wide * 0.5f, high * 0.4f), {at.x - wide * 0.2f, at.y - high * 0.3f},
                     ToColor(grey * 1.12f, 0.7f));
    }
}

Picture PaintEarth() {
    TilingPicture picture(kSize, 2);
    const Noise noise(2, 8);
    picture.Fill([&](Vec2 p) {
        return ToColor(Blend({0.62f, 0.48f, 0.32f}, {0.86f, 0.73f, 0.52f},
                             1.5f * noise.FractalAt(p.x / 32, p.y / 32, 5) - 0.25f));
    });
    PutPebbles(picture, 130, {0.58f, 0.47f, 0.35f}, {0.88f, 0.79f, 0.64f});
    return picture.GetResult().GetPicture();
}

Picture PaintBed() {
    TilingPicture picture(kSize, 3);
    const Noise noise(4, 8);
    picture.Fill([&](Vec2 p) {
        return ToColor(Blend({0.55f, 0.50f, 0.36f}, {0.84f, 0.78f, 0.58f},
                             1.4f * noise.FractalAt(p.x / 32, p.y / 32, 5) - 0.2f));
    });
    PutPebbles(picture, 260, {0.42f, 0.43f, 0.40f}, {0.76f, 0.75f, 0.68f});
    return picture.GetResult().GetPicture();
}

}  // namespace

// The order must match the enum `Soil`, whose values are the indices of the array.
GroundPaint::GroundPaint() : m_soils{PaintGrass(), PaintEarth(), PaintBed()} {}

// The shares add up to 1: the bed takes its part first, and earth and grass divide the rest. If
// `earth` is 0.5 and `bed` is 0.2, the result is 0.4, 0.4 and 0.2.
std::array<float, kSoils> GroundPaint::GetSoilSharesAt(Vec2 place) {
    static const Noise noise(17);
    const float frayed = noise.FractalAt(place.x / 5, place.y / 5, 3) - 0.5f;
    const float earth = SmoothStep(0.7f, -0.7f, PathDistance(place) + 6 * frayed);
    // Without fraying, the bed begins at a height of -0.1 and is complete at -1.1, which is still
    // above the water at -2.
    const float bed = SmoothStep(kWaterHeight + 1.9f, kWaterHeight + 0.9f, HeightAt(place) + 2.2f * frayed);
    return {(1 - earth) * (1 - bed), earth * (1 - bed), bed};
}

// Checks 7 x 7 positions. A share must be exactly 1 to count, so a single blended position is
// enough to return `kSoils`.
Soil GroundPaint::SoilAround(Vec2 middle, float reach) {
    constexpr int kSteps = 3;  // The number of positions that are checked on each side of the centre.
    Soil only = kSoils;
    for (int i = -kSteps; i <= kSteps; ++i) {
        for (int j = -kSteps; j <= kSteps; ++j) {
            const auto shares = GetSoilSharesAt({middle.x + reach * static_cast<float>(i) / kSteps,
                                                 middle.y + reach * static_cast<float>(j) / kSteps});
            int soil = 0;
            while (soil < kSoils && shares[soil] < 1) ++soil;
            if (soil == kSoils || (only != kSoils && only != soil)) return kSoils;
            only = static_cast<Soil>(soil);
        }
    }
    return only;
}

Color GroundPaint::At(Vec2 place) const {
    constexpr float kPixels = kSize / (kTileCubes * kCubeSize);  // Pixels per world unit.
    // `floor` and the mask also wrap negative positions: -1 gives -6.4, then -7, then pixel 249.
    const auto pixel = [](float way) { return static_cast<int>(std::floor(way * kPixels)) & (kSize - 1); };
    const std::size_t index = static_cast<std::size_t>(pixel(-place.y)) * kSize + pixel(place.x);
    const auto shares = GetSoilSharesAt(place);
    Vec3 light;
    for (int soil = 0; soil < kSoils; ++soil) light += ToLight(m_soils[soil].pixels[index]) * shares[soil];
    return ToColor(light);
}

}  // namespace meadow
