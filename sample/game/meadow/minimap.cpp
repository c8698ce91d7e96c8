// The map as seen from above. The game shows it in the corner of the screen and on the world map.
#include <string_view>

#include "sample/game/game_files.h"
#include "sample/game/meadow/ground_paint.h"
#include "sample/game/meadow/land.h"
#include "sample/game/meadow/parts.h"
#include "sample/game/meadow/props.h"
#include "sample/game/meadow/sunlight.h"
#include "sample/game/shading.h"

namespace meadow {

namespace {

constexpr int kMapSize = 256;
constexpr float kPixel = 2 * kEdge / kMapSize;  // The size of a pixel, in world units.

struct Mark {
    std::string_view model;
    float width, depth, radius;
    Color color, light;
};
constexpr Mark kMarks[] = {
    {"tree", 26, 26, 13, 0xff2c5c28, 0xff56903c},  {"pine", 20, 20, 10, 0xff1c4634, 0xff3a7050},
    {"house", 50, 36, 0, 0xff9c3c30, 0xffe07050},  {"mill", 24, 24, 12, 0xffa04030, 0xffe88060},
    {"bridge", 36, 15, 0, 0xff7c5430, 0xffb48450},
};

Vec2 ToMinimapPixel(Vec2 place) { return {(place.x + kEdge) / kPixel, (kEdge - place.y) / kPixel}; }

Color GetGroundColorAt(const GroundPaint& paint, const Sunlight& sunlight, Vec2 pixel) {
    // The colour of a pixel is the mean of 3 x 3 samples, because a pixel covers more than a blade of grass.
    constexpr int kSamples = 3;
    Vec3 sum;
    for (int i = 0; i < kSamples * kSamples; ++i) {
        const auto shift = [](int sample) { return (static_cast<float>(sample) + 0.5f) / kSamples - 0.5f; };
        const Vec2 place{(pixel.x + shift(i % kSamples)) * kPixel - kEdge,
                         kEdge - (pixel.y + shift(i / kSamples)) * kPixel};
        const Vec3 soil = ToLight(paint.At(place)) * sunlight.At(place);
        sum += HeightAt(place) < kWaterHeight ? Vec3{0.30f, 0.58f, 0.74f} : soil;
    }
    return ToColor(sum * (1.0f / (kSamples * kSamples)));
}

}  // namespace

void AddMinimap(GameFiles& files, const GroundPaint& paint, const Sunlight& sunlight) {
    Painter map(kMapSize, kMapSize);
    map.Fill(Box(-1, -1, kMapSize + 2, kMapSize + 2),
             [&](Vec2 pixel) { return GetGroundColorAt(paint, sunlight, pixel); });
    for (const Prop& prop : GetProps()) {
        for (const Mark& mark : kMarks) {
            if (mark.model != prop.model) continue;
            const float width = mark.width * prop.size / kPixel, depth = mark.depth * prop.size / kPixel;
            const Vec2 at = ToMinimapPixel(prop.at);
            const float left = at.x - width / 2, top = at.y - depth / 2,
                        radius = mark.radius * prop.size / kPixel;
            map.Fill(Box(left, top, width, depth, radius), mark.color);
            map.Fill(Box(left + 0.8f, top + 0.6f, width * 0.7f, depth * 0.7f, radius * 0.7f), mark.light);
        }
    }
    files.Add("texture\\유저인터페이스\\map\\meadow.bmp", WriteBmp(map.GetPicture()));
}

}  // namespace meadow
