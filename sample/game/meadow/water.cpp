// The textures of the water: an animation of 32 images that repeats without a jump. Each image can be tiled.
#include <cmath>

#include "sample/game/game_files.h"
#include "sample/game/meadow/parts.h"
#include "sample/game/shading.h"

namespace meadow {

namespace {

constexpr int kFrames = 32, kWaterSize = 128;

// The waves. x and y tell how often a wave repeats across the image, and `time` how often it repeats during
// the animation. Whole numbers let the image be tiled, and let the animation start again without a jump.
struct Wave {
    int x, y, time;
    float height;
};
constexpr Wave kWaves[] = {{2, 3, 1, 1},     {-3, 2, 1, 1},     {3, 3, -1, 0.8f},
                           {4, -2, 1, 0.7f}, {-2, -5, 2, 0.5f}, {5, 4, -2, 0.4f}};

float GetWaterHeight(float x, float y, float time, float turn) {
    float sum = 0;
    for (const Wave& wave : kWaves) {
        const float way = static_cast<float>(wave.x) * x + static_cast<float>(wave.y) * y +
                          static_cast<float>(wave.time) * time;
        sum += wave.height * std::sin(2 * kPi * way + turn * static_cast<float>(wave.x + 2 * wave.y));
    }
    return sum;
}

// Returns the colour of the water. Thin bright lines run where the waves cancel each other.
Color GetWaterColorAt(float x, float y, float time) {
    const float bent = 0.035f * GetWaterHeight(x, y, -time, 1);
    const float swell = GetWaterHeight(x + bent, y - bent, time, 2);
    const float line = std::exp(-std::abs(swell) * 3.6f);
    const Vec3 water = Blend({0.16f, 0.44f, 0.58f}, {0.30f, 0.62f, 0.72f}, 0.5f + 0.2f * swell);
    return ToColor(Blend(water, {0.88f, 0.98f, 1}, line * 0.45f));
}

}  // namespace

void AddWater(GameFiles& files) {
    for (int frame = 0; frame < kFrames; ++frame) {
        Picture picture{kWaterSize, kWaterSize};
        for (int i = 0; i < kWaterSize * kWaterSize; ++i)
            picture.pixels.push_back(GetWaterColorAt(static_cast<float>(i % kWaterSize) / kWaterSize,
                                                     static_cast<float>(i / kWaterSize) / kWaterSize,
                                                     static_cast<float>(frame) / kFrames));
        const std::string number = (frame < 10 ? "0" : "") + std::to_string(frame);
        files.Add("texture\\워터\\water0" + number + ".jpg", WriteJpg(picture));
    }
}

}  // namespace meadow
