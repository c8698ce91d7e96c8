/*
 * Paints a landscape in layers, from the sky at the back to the trees in front, all onto one
 * painter. Smooth shapes such as clouds, ridges and waves come from a noise function of the
 * position, while grass and trees are scattered with a random generator. Both start from the
 * mood's seed, so the same mood and size give the same picture again. The order of the layers
 * matters: the lake mirrors what has been painted by then, and the meadow and the trees cover its
 * near shore.
 */
#include "sample/game/landscape.h"

#include <algorithm>
#include <cmath>
#include <random>

#include "sample/game/shading.h"

namespace {

// The height at which the lake begins, measured from the top of the image, as a share of the image's height.
constexpr float kHorizon = 0.56f;

// Serves for a single picture, since `Paint` moves the painter out. It keeps only a reference to
// the mood, which must therefore outlive it.
class LandscapePainter {
public:
    LandscapePainter(const Mood& mood, int width, int height)
        : m_mood(mood),
          m_noise(mood.seed),
          m_random(mood.seed),
          m_painter(width, height),
          m_width(static_cast<float>(width)),
          m_height(static_cast<float>(height)),
          m_horizon(m_height * kHorizon) {}

    Painter Paint() {
        PaintSky();
        PaintMountains();
        // The castle stands on the hill that `PaintMountains` raises at the same 0.2 of the width.
        // Its measures are in units that equal one pixel in an image 768 pixels high.
        PaintCastle({m_width * 0.2f, m_horizon - m_height * 0.135f}, m_height / 768);
        // This must follow everything that is to be mirrored and come before the meadow and the
        // trees, or they would show up in the water.
        PaintLake();
        PaintMeadow();
        PaintTrees();
        return std::move(m_painter);
    }

private:
    float Random(float from, float to) { return std::uniform_real_distribution<float>(from, to)(m_random); }

    // Returns how strongly the sun shines on a point of the image, from 0 to 1. The light weakens with the
    // distance from the sun: at the distance `reach`, about a third is left. `reach` is a share of the
    // image's height.
    float Glow(Vec2 p, float reach) const {
        // Vertical distances count 1.25 times, so the glow is wider than it is high.
        const float distance =
            std::hypot(p.x - m_mood.sunAt.x * m_width, (p.y - m_mood.sunAt.y * m_height) * 1.25f);
        return std::exp(-distance / (reach * m_height));
    }

    // Layers the gradient, the stars, the sun's glow, its disc and the clouds. Clouds come last,
    // so they can hide the sun. `down` runs from 0 at the top of the image to 1 at the horizon.
    Vec3 SkyAt(Vec2 p) const {
        const float down = p.y / m_horizon;
        Vec3 sky = Blend(Blend(m_mood.skyTop, m_mood.skyMiddle, down / 0.6f), m_mood.skyLow,
                         SmoothStep(0.5f, 1, down));
        if (m_mood.stars > 0) sky += StarAt(p, down);
        sky = Blend(sky, m_mood.sun, Glow(p, 0.26f) * 0.75f);
        const float distance = std::hypot(p.x - m_mood.sunAt.x * m_width, p.y - m_mood.sunAt.y * m_height);
        const Vec3 disc = Blend(m_mood.sun, {1, 1, 1}, 0.6f);
        // The limits are in falling order, so the disc fades outwards. With a `sunSize` of 20, it
        // is full up to 18.5 pixels from the middle and gone at 21.5.
        sky = Blend(sky, disc, SmoothStep(m_mood.sunSize + 1.5f, m_mood.sunSize - 1.5f, distance));
        // Clouds are wide and flat, and bright on the side that faces the sun.
        const Vec2 at{p.x / m_height * 3.2f, p.y / m_height * (9 - 3 * down)};
        const float density = m_noise.FractalAt(at.x, at.y, 5);
        // More clouds lower both limits: with `clouds` at 0, cover starts at a density of 0.66 and
        // is full at 0.86. At 1, it starts at 0.38 and is full at 0.66.
        const float cover = SmoothStep(0.66f - 0.28f * m_mood.clouds, 0.86f - 0.2f * m_mood.clouds, density);
        if (cover <= 0) return sky;
        const Vec2 toSun{(m_mood.sunAt.x * m_width - p.x) / m_width,
                         (m_mood.sunAt.y * m_height - p.y) / m_height};
        // Compares the density here with that a little nearer to the sun and higher up. If it is
        // thinner there, this spot faces the light: 0.7 here and 0.6 there give 0.1 * 3.4 + 0.5 =
        // 0.84.
        const float lit =
            (density - m_noise.FractalAt(at.x + toSun.x * 0.35f, at.y + toSun.y * 0.35f - 0.12f, 4)) * 3.4f +
            0.5f;
        const Vec3 cloud = Blend(m_mood.cloud, Blend(m_mood.sun, {1, 1, 1}, 0.55f), lit);
        return Blend(sky, cloud, cover * 0.9f);
    }

    // Divides the sky into cells of 9 x 9 pixels, each with at most one star, in its middle. The
    // noise at the cell, not at the pixel, decides, so all pixels of a star agree. For example,
    // the point (100, 50) is in cell (11, 5), whose star would be at (103.5, 49.5). That is 3.5
    // pixels away, beyond the star's radius of 1.7, so nothing is added.
    Vec3 StarAt(Vec2 p, float down) const {
        constexpr float kRare = 0.90f;
        const Vec2 cell{std::floor(p.x / 9), std::floor(p.y / 9)};
        const float chance = m_noise.At(cell.x * 7.13f + 0.5f, cell.y * 5.37f + 0.5f);
        if (chance < kRare) return {};
        const Vec2 star{(cell.x + 0.5f) * 9, (cell.y + 0.5f) * 9};
        const float near = SmoothStep(1.7f, 0.2f, std::hypot(p.x - star.x, p.y - star.y));
        // A star is brighter the further its chance exceeds `kRare`, and it fades towards the
        // horizon.
        return Vec3{1, 1, 1} * (near * m_mood.stars * (1 - down) * (chance - kRare) * 11);
    }

    void PaintSky() {
        PaintRows(0, m_horizon + 1, [this](Vec2 p) { return SkyAt(p); });
    }

    // Paints ridges from the farthest to the nearest. Each one is darker than the ridge behind it, with mist
    // at its foot.
    void PaintMountains() {
        constexpr int kRidges = 4;
        constexpr float kHeights[kRidges] = {0.30f, 0.21f, 0.13f, 0.06f};
        for (int i = 0; i < kRidges; ++i) {
            const float nearness = static_cast<float>(i + 1) / kRidges, high = kHeights[i] * m_height;
            // The share of the mountains' own colour rises from about 0.27 for the farthest ridge
            // to 0.42, 0.66 and 1 for the nearest.
            const Vec3 rock = Blend(m_mood.haze, m_mood.mountains, 0.22f + 0.78f * nearness * nearness);
            const float detail = 2.2f + 1.5f * static_cast<float>(i);
            for (int x = 0; x < m_painter.Width(); ++x) {
                // Measured in image heights, so that a wider image shows more hills instead of
                // stretched ones.
                const float along = (static_cast<float>(x) + 0.5f) / m_height;
                // The offsets by `i` make each ridge read another part of the noise. Otherwise all
                // ridges would have similar outlines.
                const float hill = m_noise.FractalAt(along * detail + 31 * static_cast<float>(i),
                                                     3.7f * static_cast<float>(i), 6);
                // Only the nearest ridge carries the castle's hill, a bell curve with its peak at
                // 0.2 of the width. The factors turn `along` back into a share of the width. At
                // 0.085 to either side, about a third of the height is left.
                const float castleHill =
                    i == 3 ? 0.10f * std::exp(-std::pow((along / m_width * m_height - 0.2f) / 0.085f, 2.0f))
                           : 0;
                const float top = m_horizon - high * (0.25f + 1.1f * hill) - castleHill * m_height;
                PaintColumn(x, top, m_horizon + 1, [&](Vec2 p) {
                    const float slope = m_noise.FractalAt(p.x / m_height * 9 + 2 * static_cast<float>(i),
                                                          p.y / m_height * 14, 3) -
                                        0.5f;
                    const float lit = 0.5f + slope * 0.7f + 0.35f * Glow(p, 0.5f);
                    const Vec3 light = Blend(rock * 0.86f, Blend(rock, m_mood.sun, 0.22f), lit);
                    const float mist = SmoothStep(top + high * 0.35f, m_horizon + high * 0.25f, p.y);
                    return Blend(light, Blend(m_mood.haze, m_mood.sun, Glow(p, 0.3f) * 0.6f),
                                 mist * (0.85f - 0.45f * nearness));
                });
            }
        }
    }

    // `base` is in pixels. All other measures are in castle units, with x to the right and y
    // upwards from the base, and `at` converts them.
    void PaintCastle(Vec2 base, float scale) {
        const Vec3 wall = Blend(Blend(m_mood.haze, m_mood.mountains, 0.55f), {0.93f, 0.90f, 0.88f}, 0.42f);
        const Color lit = ToColor(Blend(wall, m_mood.sun, 0.35f)), shade = ToColor(wall * 0.74f);
        const Color roof = ToColor(Blend(m_mood.mountains, {0.42f, 0.30f, 0.50f}, 0.6f));
        const Color roofLit =
            ToColor(Blend(Blend(m_mood.mountains, {0.42f, 0.30f, 0.50f}, 0.6f), m_mood.sun, 0.35f));
        // With stars in the sky, the windows shine in full. By day, they are blended 55 percent
        // towards a dark wall colour.
        const Color window = ToColor(Blend({1, 0.86f, 0.5f}, wall * 0.5f, m_mood.stars > 0 ? 0 : 0.55f));
        const auto at = [&](float x, float y) { return Vec2{base.x + x * scale, base.y - y * scale}; };
        const auto tower = [&](float x, float width, float height, float roofHeight) {
            const Vec2 corner = at(x - width / 2, height);
            // The walls reach 14 units below the base, so that they don't end above the slope of
            // the hill.
            m_painter.Fill(Box(corner.x, corner.y, width * scale, (height + 14) * scale), shade);
            m_painter.Fill(
                Box(corner.x + width * scale * 0.4f, corner.y, width * scale * 0.6f, (height + 14) * scale),
                lit);
            m_painter.Fill(Polygon({at(x - width * 0.72f, height), at(x, height + roofHeight),
                                    at(x + width * 0.72f, height)}),
                           roof);
            m_painter.Fill(Polygon({at(x + width * 0.1f, height), at(x, height + roofHeight),
                                    at(x + width * 0.72f, height)}),
                           roofLit);
            m_painter.Fill(Line(at(x, height + roofHeight), at(x, height + roofHeight + 7), scale), roof);
            m_painter.Fill(Polygon({at(x, height + roofHeight + 7), at(x + 9, height + roofHeight + 4.6f),
                                    at(x, height + roofHeight + 2.5f)}),
                           0xffd8574a);
            m_painter.Fill(
                Box(at(x, 0).x - 1.3f * scale, at(0, height - 9).y, 2.6f * scale, 5 * scale, scale), window);
        };
        const auto hall = [&](float x, float width, float height) {
            const Vec2 corner = at(x - width / 2, height);
            m_painter.Fill(Box(corner.x, corner.y, width * scale, (height + 14) * scale),
                           VerticalGradient(corner.y, lit, base.y, shade));
            // Battlements: teeth 3 units wide, one every 5 units. A hall 40 units wide gets eight,
            // starting at -20, -15 and so on up to 15.
            for (float tooth = -width / 2; tooth < width / 2 - 1; tooth += 5)
                m_painter.Fill(Box(at(x + tooth, 0).x, corner.y - 2.6f * scale, 3 * scale, 3 * scale), lit);
        };
        // Later parts cover earlier ones. The halls hide the feet of the first two towers, and the
        // tallest tower stands in front of everything.
        tower(-8, 13, 62, 26);
        tower(14, 11, 48, 22);
        hall(0, 74, 20);
        hall(2, 40, 33);
        tower(-36, 13, 34, 20);
        tower(38, 13, 30, 19);
        tower(2, 12, 40, 0.1f);
        tower(2, 15, 78, 32);
    }

    // Paints the lake. It reflects what stands above it, distorted by waves.
    void PaintLake() {
        // A copy of the image so far. Without it, rows of water already painted could be mirrored
        // in later ones.
        const Picture above = m_painter.GetPicture();
        const auto mirrored = [&](float x, float y) {
            // Waves can push the point past the image's sides or below the horizon. The nearest
            // valid pixel is used then.
            const int column = std::clamp(static_cast<int>(x), 0, above.width - 1);
            const int row = std::clamp(static_cast<int>(y), 0, static_cast<int>(m_horizon) - 1);
            return ToLight(above.pixels[static_cast<std::size_t>(row) * above.width + column]);
        };
        PaintRows(m_horizon, m_height, [&](Vec2 p) {
            const float depth = (p.y - m_horizon) / m_height;
            // The logarithm squeezes the waves together near the horizon, as if seen from a low
            // angle. The first 0.02 of depth spans 18 units of noise, but the step from 0.42 to
            // 0.44 only about 1.2. Adding 0.02 keeps the logarithm's argument above zero at the
            // shore.
            const float wave =
                m_noise.FractalAt(p.x / m_height * (5 + 6 * depth), 26 * std::log(0.02f + depth), 3) - 0.5f;
            // Without waves, a point 10 pixels below the horizon shows what is 10 pixels above it.
            // The distortion grows with the depth.
            const Vec3 reflected =
                mirrored(p.x + wave * 60 * (0.1f + depth), 2 * m_horizon - p.y + wave * 90 * depth);
            Vec3 water =
                Blend(reflected, Blend(m_mood.skyTop, m_mood.grassShade, 0.35f), 0.16f + depth * 1.1f);
            // The sun's path on the water lies below the sun and widens towards the viewer. Only
            // the crests of waves glitter in it.
            const float path =
                std::exp(-std::pow((p.x / m_width - m_mood.sunAt.x) / (0.05f + depth * 0.35f), 2.0f));
            water = Blend(water, Blend(m_mood.sun, {1, 1, 1}, 0.4f),
                          SmoothStep(0.08f, 0.2f, wave) * path * 0.85f);
            return Blend(water, m_mood.haze, SmoothStep(0.012f, 0, depth) * 0.6f);
        });
    }

    // Returns the row at which the meadow begins. It is lowest, at about 0.80 of the height, where
    // x is 0.46 of the width, and climbs towards both sides, more steeply on the left. Grass and
    // trees use it too, so they stay on the ground.
    float GetMeadowTop(float x) const {
        const float along = x / m_width, middle = along - 0.46f;
        return m_height * (0.80f - 0.42f * middle * middle * (middle < 0 ? 1.5f : 1) +
                           0.03f * (m_noise.FractalAt(along * 5, 9, 3) - 0.5f));
    }

    void PaintMeadow() {
        for (int x = 0; x < m_painter.Width(); ++x) {
            const float top = GetMeadowTop(static_cast<float>(x) + 0.5f);
            PaintColumn(x, top, m_height, [&](Vec2 p) {
                const float depth = (p.y - top) / (m_height - top);
                const float lumps = m_noise.FractalAt(p.x / m_height * 4, p.y / m_height * 11, 4);
                const float lit = 0.75f - 0.45f * depth + (lumps - 0.5f) * 1.1f + 0.35f * Glow(p, 0.6f);
                return Blend(m_mood.grassShade,
                             Blend(m_mood.grassLit, m_mood.sun, 0.12f + 0.3f * Glow(p, 0.35f)), lit);
            });
        }
        PaintGrass();
    }

    // Paints blades of grass and flowers. The nearer they are, the larger.
    void PaintGrass() {
        constexpr int kBlades = 5200, kFlowers = 420;
        const Vec3 petals[] = {
            {1, 0.98f, 0.93f}, {1, 0.83f, 0.42f}, {0.96f, 0.6f, 0.68f}, {0.75f, 0.68f, 0.95f}};
        for (int i = 0; i < kBlades + kFlowers; ++i) {
            const float x = Random(0, m_width), top = GetMeadowTop(x);
            // Blades are painted from the far edge to the near one, so nearer blades cover farther
            // ones. The square root puts more of them in front: a quarter of the blades fills the
            // farther half of the meadow.
            const float share = std::sqrt(static_cast<float>(i % kBlades) / kBlades),
                        y = top + (m_height - top) * share;
            const float size = (1.6f + 7 * share) * m_height / 768;
            if (i < kBlades) {
                const Vec3 green = Blend(m_mood.grassShade, m_mood.grassLit, Random(0, 1.15f));
                m_painter.Fill(Line({x, y}, {x + Random(-0.5f, 0.5f) * size, y - size}, 0.7f + 0.5f * share),
                               ToColor(green, 0.75f));
                continue;
            }
            const float radius = size * 0.24f + 0.5f;
            const Vec3 petal = Blend(petals[i % 4], m_mood.grassShade, 0.12f + 0.25f * m_mood.stars);
            // The product of two random numbers is mostly small, so flowers gather near the bottom
            // of the image. On average, they are 30 percent of the way up the meadow.
            const Vec2 at{x, m_height - (m_height - top) * Random(0, 1) * Random(0.2f, 1)};
            for (const Vec2 side : {Vec2{-1, 0}, Vec2{1, 0}, Vec2{0, -0.8f}, Vec2{0, 0.8f}})
                m_painter.Fill(
                    Ellipse(at.x + side.x * radius, at.y + side.y * radius, radius * 0.9f, radius * 0.8f),
                    ToColor(petal));
            m_painter.Fill(Ellipse(at.x, at.y, radius * 0.6f, radius * 0.5f), ToColor({0.95f, 0.75f, 0.25f}));
        }
    }

    void PaintTrees() {
        const float unit = m_height / 768;
        struct Tree {
            float x, size;
        };
        // Small, distant trees come before the large ones that may cover them. `x` is a share of
        // the width, and `size` is in pixels for an image 768 pixels high.
        for (const Tree& tree : {Tree{0.33f, 34},
                                 {0.70f, 30},
                                 {0.745f, 44},
                                 {0.27f, 52},
                                 {0.80f, 62},
                                 {0.175f, 84},
                                 {0.885f, 108},
                                 {0.045f, 190},
                                 {0.985f, 200}}) {
            const float x = tree.x * m_width;
            // The root lies below the meadow's edge by 12 percent of the tree's size, so larger
            // trees stand nearer to the viewer.
            PaintTree({x, GetMeadowTop(x) + tree.size * 0.12f * unit}, tree.size * unit);
        }
    }

    // Paints a tree. Its crown consists of many small clumps of leaves, with the brightest on top.
    void PaintTree(Vec2 root, float size) {
        const bool isSunLeft = m_mood.sunAt.x * m_width < root.x;
        m_painter.Fill(Ellipse(root.x, root.y, size * 0.55f, size * 0.09f),
                       ToColor(m_mood.grassShade * 0.6f, 0.45f));
        const Vec3 bark = Blend({0.47f, 0.33f, 0.25f}, m_mood.leavesShade, 0.25f);
        m_painter.Fill(Polygon({{root.x - size * 0.075f, root.y + size * 0.02f},
                                {root.x - size * 0.035f, root.y - size * 0.6f},
                                {root.x + size * 0.035f, root.y - size * 0.6f},
                                {root.x + size * 0.085f, root.y + size * 0.02f}}),
                       ToColor(bark * (1 - 0.6f * m_mood.stars)));
        const Vec2 middle{root.x, root.y - size * 0.82f};
        const int clumps = 40 + static_cast<int>(size * 1.4f);
        for (int i = 0; i < clumps; ++i) {
            const float order = static_cast<float>(i) / static_cast<float>(clumps);
            // The square root spreads the clumps evenly over the disc. Without it, they would
            // crowd in the middle.
            const float around = Random(0, 2 * kPi), away = std::sqrt(Random(0, 1));
            // `order` moves later clumps upwards, by 0.11 below the middle at first to 0.11 above
            // it at the end. They are also smaller and brighter, so light leaves lie on top of
            // dark ones.
            const float x = std::cos(around) * away,
                        y = std::sin(around) * away * 0.86f + 0.22f * (0.5f - order);
            // Grows towards the sun's side and towards the top, because y points down.
            const float toSun = (isSunLeft ? -x : x) * 0.35f - y * 0.55f;
            const float lit = std::clamp(order * 0.75f + toSun * 0.8f, 0.0f, 1.0f);
            const Vec3 leaves =
                Blend(m_mood.leavesShade, Blend(m_mood.leavesLit, m_mood.sun, 0.2f), lit * lit * 1.15f);
            const float radius = size * (0.17f - 0.08f * order) * Random(0.8f, 1.15f);
            m_painter.Fill(
                Ellipse(middle.x + x * size * 0.42f, middle.y + y * size * 0.42f, radius, radius * 0.82f),
                ToColor(leaves));
        }
    }

    template <typename Light>
    void PaintRows(float from, float to, const Light& light) {
        // Samples the light at the middle of each pixel. `from` must not be negative, because only
        // the lower end is limited to the image.
        for (int y = static_cast<int>(from);
             y < std::min(m_painter.Height(), static_cast<int>(std::ceil(to))); ++y) {
            for (int x = 0; x < m_painter.Width(); ++x)
                m_painter.Blend(
                    x, y, ToColor(light(Vec2{static_cast<float>(x) + 0.5f, static_cast<float>(y) + 0.5f})));
        }
    }
    // Paints a column of pixels. Its upper end has a soft edge.
    template <typename Light>
    void PaintColumn(int x, float top, float bottom, const Light& light) {
        for (int y = std::max(0, static_cast<int>(top));
             y < std::min(m_painter.Height(), static_cast<int>(bottom)); ++y) {
            const Vec2 p{static_cast<float>(x) + 0.5f, static_cast<float>(y) + 0.5f};
            // The first row is covered only in part: with `top` at 100.3, row 100 gets 101 - 100.3
            // = 0.7, and the rows below it get 1.
            m_painter.Blend(x, y, ToColor(light(p), std::min(1.0f, static_cast<float>(y + 1) - top)));
        }
    }

    const Mood& m_mood;
    Noise m_noise;
    std::minstd_rand m_random;
    Painter m_painter;
    // `m_horizon` is computed from `m_height`, so it must be declared after it: members are
    // initialised in the order of their declaration.
    float m_width, m_height, m_horizon;
};

}  // namespace

Painter PaintLandscape(const Mood& mood, int width, int height) {
    return LandscapePainter(mood, width, height).Paint();
}
