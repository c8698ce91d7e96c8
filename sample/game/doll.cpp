/*
 * Turns a figure built from ellipsoids into a small image of palette indexes, with shading and a
 * dark outline. The Add methods collect parts in the figure's own axes; Render then turns them by
 * the direction, draws them into the depth buffer of a Scene, reduces the samples to pixels and
 * hands these to DrawOutline. SetShades and GetColorIndex share one palette layout: index 0 is the
 * background, followed by one row of kShades colours for each material. Project uses the same axes
 * and scale as Render, so its points match the images.
 */
#include "sample/game/doll.h"

#include <algorithm>
#include <array>
#include <cmath>

#include "sample/game/painter.h"

namespace {

constexpr float kPixelsPerUnit = 1.16f;
constexpr float kTilt = 0.35f;       // How far the viewer looks down, in radians.
constexpr int kSamplesPerPixel = 3;  // Both across and down, so each pixel has 9 samples.
// The distance between two neighbouring balls of a limb, as a share of their radius.
constexpr float kStep = 0.2f;
constexpr float kClothStep = 0.8f;
constexpr float kClothHeight = 2.4f;
constexpr float kClothTilt = 0.25f;

// The figure's axes as the viewer sees them. In the view, x points right, y up and z towards the viewer.
struct Axes {
    Vec3 x, y, z;

    // One step of `direction` is an eighth of a turn. At 0 the figure's z axis points to the
    // viewer, apart from the tilt, and at 2 it points to the left of the view.
    explicit Axes(float direction) {
        const float turn = direction * kPi / 4, sine = std::sin(turn), cosine = std::cos(turn);
        const float down = std::sin(kTilt), level = std::cos(kTilt);
        const auto tilted = [&](Vec3 v) {
            return Vec3{v.x, v.y * level - v.z * down, v.z * level + v.y * down};
        };
        x = tilted({cosine, 0, sine});
        y = tilted({0, 1, 0});
        z = tilted({-sine, 0, cosine});
    }
    Vec3 ToView(Vec3 v) const { return x * v.x + y * v.y + z * v.z; }
    // The inverse of ToView. Dot products are enough because the three axes are perpendicular and
    // have a length of 1.
    Vec3 ToLocalAxes(Vec3 v) const { return {x.Dot(v), y.Dot(v), z.Dot(v)}; }
};

constexpr int kNothing = -1;
constexpr int kHidden = -2;  // Something that is drawn in another layer covers the figure here.

// A greater depth is nearer to the viewer. `material` is a Material or one of the negative
// constants above, so check the sign before using it as an index.
struct Pixel {
    float depth = -1e9f;
    float light = 0;
    int material = kNothing;
};

// The light comes from the upper left, in front of the figure. A surface that faces it gets about
// 0.96, one at a right angle to it 0.46, and one turned away 0.
float GetBrightness(Vec3 normal) {
    constexpr Vec3 kLight{-0.40f, 0.70f, 0.59f};
    return std::clamp(0.46f + 0.5f * normal.Dot(kLight), 0.0f, 1.0f);
}

// A ball of the figure as the viewer sees it.
class ProjectedBall {
public:
    ProjectedBall(const Axes& axes, Vec3 center, Vec3 radii, int material, int cloth)
        : material(material), middle(axes.ToView(center)), m_axes(axes), m_radii(radii), m_cloth(cloth) {
        // Half the extent of the turned ellipsoid along one axis of the view. At direction 0,
        // reachX is simply radii.x, while reachY mixes radii.y and radii.z because of the tilt.
        const auto reach = [&](float Vec3::* axis) {
            return Vec3{axes.x.*axis * radii.x, axes.y.*axis * radii.y, axes.z.*axis * radii.z}.Length();
        };
        reachX = reach(&Vec3::x);
        reachY = reach(&Vec3::y);
        m_right = TransformToUnitSphereSpace({1, 0, 0});
        m_up = TransformToUnitSphereSpace({0, 1, 0});
        m_along = TransformToUnitSphereSpace({0, 0, 1});
        m_square = m_along.Dot(m_along);
    }

    // Finds the depth of the ball's surface at a position relative to the ball's centre. Returns false if the
    // ball doesn't reach that far.
    bool FindDepth(float x, float y, float& depth) const {
        // In the space of the unit sphere, the line of sight is start + t * m_along, and t solves
        // a quadratic equation. The larger root is the side facing the viewer. For a sphere with
        // radius 2 at x = y = 0, `rest` is 0.25 and the result is 0.5 / 0.25 = 2 in front of the
        // centre.
        const Vec3 start = m_right * x + m_up * y;
        const float half = start.Dot(m_along), rest = half * half - m_square * (start.Dot(start) - 1);
        if (rest < 0) return false;
        depth = middle.z + (std::sqrt(rest) - half) / m_square;
        return true;
    }
    float LightAt(float x, float y, float depth) const {
        const Vec3 hit = m_right * x + m_up * y + m_along * (depth - middle.z);
        // `hit` is already divided by the radii. Dividing again gives the gradient of the
        // ellipsoid, which is perpendicular to its surface.
        Vec3 slope{hit.x / m_radii.x, hit.y / m_radii.y, hit.z / m_radii.z};
        // Each slice of cloth would otherwise be shaded as a ball of its own, and the cloth would
        // show rings. A constant slope along the cloth makes the slices look like one surface.
        // Lying cloth uses z with the opposite sign, because LieDown turns up into -z.
        if (m_cloth == Doll::kHangs) slope.y = kClothTilt / m_radii.x;
        if (m_cloth == Doll::kLies) slope.z = -kClothTilt / m_radii.x;
        Vec3 normal = m_axes.ToView(slope);
        normal.Normalize();
        return GetBrightness(normal);
    }

    int material;
    Vec3 middle;
    float reachX, reachY;

private:
    // Converts to the space in which the ball is a sphere with a radius of 1.
    Vec3 TransformToUnitSphereSpace(Vec3 v) const {
        const Vec3 own = m_axes.ToLocalAxes(v);
        return {own.x / m_radii.x, own.y / m_radii.y, own.z / m_radii.z};
    }

    // Only a reference, so the Axes must outlive the ball. In Render they are declared before the
    // Scene.
    const Axes& m_axes;
    Vec3 m_radii, m_right, m_up, m_along;
    float m_square;
    int m_cloth;
};

// The visible surface of a figure, in several samples per pixel.
class Scene {
public:
    // Takes the position and size in pixels, with y pointing down, but keeps the size in samples.
    Scene(int left, int top, int width, int height)
        : m_left(left), m_top(top), m_width(width * kSamplesPerPixel), m_height(height * kSamplesPerPixel) {
        m_samples.assign(static_cast<std::size_t>(m_width) * m_height, {});
    }

    // Tests the samples in the rectangle around the ball, cut to the image. Hidden balls take part
    // in the depth test like the others, which is how they cover the figure. At equal depth, the
    // ball added first stays.
    void Add(const ProjectedBall& ball) {
        const auto number = static_cast<int>(m_balls.size());
        m_balls.push_back(ball);
        const int fromX = std::max(0, Column(ball.middle.x - ball.reachX));
        const int toX = std::min(m_width - 1, Column(ball.middle.x + ball.reachX));
        const int fromY = std::max(0, Row(ball.middle.y + ball.reachY));
        const int toY = std::min(m_height - 1, Row(ball.middle.y - ball.reachY));
        for (int row = fromY; row <= toY; ++row) {
            Sample* samples = &m_samples[static_cast<std::size_t>(row) * m_width];
            for (int column = fromX; column <= toX; ++column) {
                float depth;
                if (!ball.FindDepth(X(column) - ball.middle.x, Y(row) - ball.middle.y, depth)) continue;
                if (depth > samples[column].depth) samples[column] = {depth, number};
            }
        }
    }

    // Returns the most frequent material among the samples of a pixel, with its mean depth and brightness.
    // The pixel stays empty if the figure covers less than half of its samples.
    Pixel GetPixel(int x, int y) const {
        std::array<int, static_cast<int>(Material::Count)> counts{};
        int filled = 0, hidden = 0;
        ForEachBall(x, y, [&](const ProjectedBall& ball, float, int, int) {
            hidden += ball.material == kHidden;
            if (ball.material < 0) return;
            ++counts[ball.material];
            ++filled;
        });
        // At least 5 of the 9 samples must show the figure, since 4 * 2 is still less than 9.
        // Hidden samples don't count as filled.
        if (filled * 2 < kSamplesPerPixel * kSamplesPerPixel)
            return {-1e9f, 0, hidden > 0 ? kHidden : kNothing};
        // On a tie, the material with the lower number wins. With 3 samples of cloth and 2 of
        // trim, the pixel is cloth, and only those 3 enter the means, so colours never mix. The
        // count can't be 0 here, because some samples are filled.
        const auto most = std::ranges::max_element(counts);
        Pixel mean{0, 0, static_cast<int>(most - counts.begin())};
        ForEachBall(x, y, [&](const ProjectedBall& ball, float depth, int column, int row) {
            if (ball.material != mean.material) return;
            mean.depth += depth / static_cast<float>(*most);
            mean.light += ball.LightAt(X(column) - ball.middle.x, Y(row) - ball.middle.y, depth) /
                          static_cast<float>(*most);
        });
        return mean;
    }

private:
    struct Sample {
        float depth = -1e9f;
        // An index into m_balls, as pointers would become invalid when that vector grows. -1 means
        // that no ball covers the sample.
        int ball = -1;
    };

    template <typename Visit>
    void ForEachBall(int x, int y, const Visit& visit) const {
        for (int row = y * kSamplesPerPixel; row < (y + 1) * kSamplesPerPixel; ++row) {
            for (int column = x * kSamplesPerPixel; column < (x + 1) * kSamplesPerPixel; ++column) {
                const Sample& sample = m_samples[static_cast<std::size_t>(row) * m_width + column];
                if (sample.ball >= 0) visit(m_balls[sample.ball], sample.depth, column, row);
            }
        }
    }
    // Rounds down, not towards zero, so that positions left of the image get negative columns. X
    // gives the middle of a sample: with m_left = -10, column 0 lies at about -9.83. Row and Y
    // also flip the sign, because rows count downwards.
    int Column(float x) const {
        return static_cast<int>(std::floor((x - static_cast<float>(m_left)) * kSamplesPerPixel));
    }
    int Row(float y) const {
        return static_cast<int>(std::floor((-y - static_cast<float>(m_top)) * kSamplesPerPixel));
    }
    float X(int column) const {
        return (static_cast<float>(column) + 0.5f) / kSamplesPerPixel + static_cast<float>(m_left);
    }
    float Y(int row) const {
        return -((static_cast<float>(row) + 0.5f) / kSamplesPerPixel + static_cast<float>(m_top));
    }

    int m_left, m_top, m_width, m_height;
    std::vector<ProjectedBall> m_balls;
    // Static, so that each image reuses the memory of the last one.
    static thread_local std::vector<Sample> m_samples;
};
// All scenes of a thread share this buffer, so only one Scene may be in use per thread at a time.
// Threads that draw in parallel each have their own.
thread_local std::vector<Scene::Sample> Scene::m_samples;

// Needs a material of 0 or more. The 1 at the front keeps index 0 free for the background.
std::uint8_t GetColorIndex(int material, float light) {
    const int shade = std::clamp(static_cast<int>(light * (kShades - 1) + 0.5f), 0, kShades - 1);
    return static_cast<std::uint8_t>(1 + material * kShades + shade);
}

// Draws the figure with a dark outline. The line also appears inside the figure, wherever a part lies well
// behind the part beside it.
SpriteSheet::Image DrawOutline(const std::vector<Pixel>& pixels, int width, int height) {
    constexpr float kStepBehind = 2.5f, kDarker = 0.30f;
    constexpr int kNeighbours[][2] = {{-1, 0}, {1, 0}, {0, -1}, {0, 1}};
    SpriteSheet::Image image{width, height, std::vector<std::uint8_t>(pixels.size())};
    for (int y = 0; y < height; ++y) {
        for (int x = 0; x < width; ++x) {
            const Pixel& own = pixels[static_cast<std::size_t>(y) * width + x];
            const Pixel* nearest = nullptr;
            for (const auto& [dx, dy] : kNeighbours) {
                if (x + dx < 0 || x + dx >= width || y + dy < 0 || y + dy >= height) continue;
                const Pixel& other = pixels[static_cast<std::size_t>(y + dy) * width + x + dx];
                // Hidden and empty neighbours are passed over, so `nearest` is always a visible
                // part of this figure.
                if (other.material >= 0 && (nearest == nullptr || other.depth > nearest->depth))
                    nearest = &other;
            }
            std::uint8_t& index = image.indexes[static_cast<std::size_t>(y) * width + x];
            // The index stays 0, without an outline, because the other layer covers this pixel.
            if (own.material == kHidden) continue;
            if (own.material == kNothing) {
                // The outer line lies outside the figure, in the darkest shade of the nearest part
                // beside it. Render leaves a margin for it.
                if (nearest != nullptr) index = GetColorIndex(nearest->material, 0);
            } else {
                const bool isBehind = nearest != nullptr && nearest->depth > own.depth + kStepBehind;
                // The lower limit comes out as shade 1, so the darkest shade 0 is used only for
                // the outer line.
                index = GetColorIndex(own.material,
                                      std::max(own.light - (isBehind ? kDarker : 0), 1.0f / kShades));
            }
        }
    }
    return image;
}

}  // namespace

void SetShades(Colors& colors, Material material, std::uint32_t color) {
    constexpr std::uint32_t kInk = 0x2a2142, kSun = 0xfffbe8;
    constexpr float kBase = 0.62f;  // At this brightness, the shade is exactly `color`.
    for (int i = 0; i < kShades; ++i) {
        const float light = static_cast<float>(i) / (kShades - 1);
        // The share of ink rises from 0 at kBase to 0.78 at brightness 0, and the share of sun
        // from 0 to 0.55 at full brightness. The power keeps the shades just below kBase closer to
        // the plain colour.
        const std::uint32_t shade = light < kBase
                                        ? Mix(color, kInk, std::pow((kBase - light) / kBase, 1.3f) * 0.78f)
                                        : Mix(color, kSun, (light - kBase) / (1 - kBase) * 0.55f);
        colors[1 + static_cast<int>(material) * kShades + i] = shade & 0xffffff;
    }
}

// Index 0 and the rows of materials that aren't listed stay 0. Callers can replace single rows
// afterwards with SetShades.
Colors MakePeopleColors() {
    constexpr std::pair<Material, std::uint32_t> kRows[] = {
        {Material::Skin, 0xf7d3b2},   {Material::Hair, 0x8a5a36},  {Material::Cloth, 0xe8d6b0},
        {Material::Cloth2, 0x8a6a48}, {Material::Trim, 0xc4553f},  {Material::Leather, 0x8b5a32},
        {Material::Boots, 0x7a4c2c},  {Material::Metal, 0xb9c4d6}, {Material::Gold, 0xeabf4e},
        {Material::White, 0xf4f4f2},  {Material::Eye, 0x3a3350},   {Material::Iris, 0x4a7ac8},
        {Material::Blush, 0xf2a892},  {Material::Wood, 0xa9754a},  {Material::Red, 0xd64a48},
        {Material::Green, 0x6fae55},
    };
    Colors colors{};
    for (const auto& [material, color] : kRows) SetShades(colors, material, color);
    return colors;
}

void Doll::AddBall(Vec3 center, Vec3 radii, Material material) {
    m_parts.push_back({center, radii, material});
}

void Doll::AddLimb(Vec3 a, Vec3 b, float radiusA, float radiusB, Material material) {
    // The 1 avoids a division by zero for a limb without length. For a length of 10 and radii of
    // 4.1 and 3.4, the step is 0.82, which gives 13 steps and 14 balls.
    const int steps = 1 + static_cast<int>((b - a).Length() / (kStep * std::max(radiusA, radiusB)));
    for (int i = 0; i <= steps; ++i) {
        const float share = static_cast<float>(i) / static_cast<float>(steps);
        const float radius = radiusA + (radiusB - radiusA) * share;
        AddBall(a + (b - a) * share, {radius, radius, radius}, material);
    }
}

// Stacks flat slices from `a` to `b`. They stay level even if the line leans, and the cloth
// reaches up to kClothHeight beyond both ends.
void Doll::AddCloth(Vec3 a, Vec3 b, CrossSection foldA, CrossSection foldB, Material material) {
    const int steps = 1 + static_cast<int>((b - a).Length() / kClothStep);
    for (int i = 0; i <= steps; ++i) {
        const float share = static_cast<float>(i) / static_cast<float>(steps);
        const float width = foldA.width + (foldB.width - foldA.width) * share;
        const float depth = foldA.depth + (foldB.depth - foldA.depth) * share;
        m_parts.push_back({a + (b - a) * share, {width, kClothHeight, depth}, material, kHangs});
    }
}

// Both dolls must be in the same pose and axes. `other` must be a different doll, because the loop
// adds to m_parts while it reads the parts of `other`.
void Doll::AddOccluder(const Doll& other) {
    // `other` is drawn in another layer of the sprite, with a dark outline of this width. The outline hides
    // parts of this figure, too.
    constexpr float kLine = 0.8f;
    for (Part part : other.m_parts) {
        part.radii += {kLine, kLine, kLine};
        part.isHidden = true;
        m_parts.push_back(part);
    }
}

// Tips the figure onto its back. Height becomes -z around the middle at 36, and the front points
// up, raised by 8. For example, {0, 60, 2} becomes {0, 10, -24}.
Vec3 Doll::LieDown(Vec3 point) {
    constexpr float kMiddle = 36, kThickness = 8;
    return {point.x, point.z + kThickness, kMiddle - point.y};
}

// Changes the parts present at the time of the call, occluders included; parts added later still
// stand. The turn is a quarter, so swapping two radii is enough to turn an ellipsoid.
void Doll::LieDown() {
    for (Part& part : m_parts) {
        part.center = LieDown(part.center);
        std::swap(part.radii.y, part.radii.z);
        if (part.cloth == kHangs) part.cloth = kLies;
    }
}

// Needs at least one visible part, since the bounds come from those parts alone. Hidden parts
// don't enlarge the image and are cut off at its edge.
Doll::View Doll::Render(float direction) const {
    const Axes axes(direction);
    float left = 1e9f, right = -1e9f, top = 1e9f, bottom = -1e9f;
    for (const Part& part : m_parts) {
        if (part.isHidden) continue;
        const Vec3 middle = axes.ToView(part.center) * kPixelsPerUnit;
        // The largest radius is enough for any direction, at the price of some empty border.
        const float reach = std::max({part.radii.x, part.radii.y, part.radii.z}) * kPixelsPerUnit;
        left = std::min(left, middle.x - reach);
        right = std::max(right, middle.x + reach);
        top = std::min(top, -middle.y - reach);
        bottom = std::max(bottom, -middle.y + reach);
    }
    const int x = static_cast<int>(std::floor(left)) - 1, y = static_cast<int>(std::floor(top)) - 1;
    const int width = static_cast<int>(std::ceil(right)) + 1 - x,
              height = static_cast<int>(std::ceil(bottom)) + 1 - y;
    Scene scene(x, y, width, height);
    for (const Part& part : m_parts) {
        const int material = part.isHidden ? kHidden : static_cast<int>(part.material);
        scene.Add({axes, part.center * kPixelsPerUnit, part.radii * kPixelsPerUnit, material, part.cloth});
    }
    std::vector<Pixel> pixels;
    for (int row = 0; row < height; ++row)
        for (int column = 0; column < width; ++column) pixels.push_back(scene.GetPixel(column, row));
    // The two numbers after the image give its centre relative to the figure's origin, in pixels
    // with y pointing down.
    return {DrawOutline(pixels, width, height), x + width / 2, y + height / 2};
}

// Gives the pixel at which Render would show a point, relative to the figure's origin. At
// direction 0, {0, 50, 0} becomes {0, -54}, as the tilt shortens the height.
CAttachPoint Doll::Project(Vec3 point, float direction) {
    const Vec3 seen = Axes(direction).ToView(point) * kPixelsPerUnit;
    return {static_cast<int>(std::lround(seen.x)), static_cast<int>(std::lround(-seen.y)), 0};
}
