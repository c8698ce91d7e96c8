// Surfaces in the same plane flicker, because rounding decides which of them is visible. The rounding also
// depends on the width of the screen. So this test draws the same scene on screens of different widths, and
// compares the middle.
#include <gtest/gtest.h>

#include <algorithm>
#include <cstdlib>

#include "tests/support/meadow_scene.h"

namespace {

constexpr int kWidth = 1024, kHeight = 768, kWider = 1366;

// Returns the middle of a frame that shows this position of the meadow, with these effects on the player.
std::vector<std::uint32_t> DrawMiddle(int width, const Vec3& place, std::initializer_list<int> effects) {
    g_texMgr.Clear();  // Removes textures that other tests have left.
    MeadowScene scene(width, kHeight);
    std::srand(1);
    scene.player->PlaceAt({place.x, place.z});
    for (const int effect : effects) scene.player->LaunchEffect(effect);
    scene.view.m_targetAt = scene.player->m_pos;
    scene.view.JumpToTargets();
    for (int i = 0; i < 20; ++i) scene.Tick();
    const std::vector<std::uint32_t> picture = scene.DrawFrame();
    std::vector<std::uint32_t> middle;
    for (int y = 0; y < kHeight; ++y)
        std::copy_n(picture.begin() + y * width + (width - kWidth) / 2, kWidth, std::back_inserter(middle));
    return middle;
}

}  // namespace

TEST(CoplanarSurfaces, LookTheSameOnAWiderScreen) {
    constexpr int kTolerance = 24, kFew = 30;  // Single pixels may differ at the edges of surfaces.
    constexpr Vec3 kBeforeTheMill{136, 0, 50};
    const auto narrow = DrawMiddle(kWidth, kBeforeTheMill, {9, 62});
    const auto wide = DrawMiddle(kWider, kBeforeTheMill, {9, 62});
    int differences = 0;
    for (std::size_t i = 0; i < narrow.size(); ++i)
        differences += !AreColorsSimilar(narrow[i], wide[i], kTolerance);
    EXPECT_LT(differences, kFew);
}
