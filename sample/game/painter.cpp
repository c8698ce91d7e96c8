/*
 * Paints shapes and text with smooth edges into a picture of 32-bit colours. A shape is a function
 * that gives the signed distance to its edge, negative inside, together with a box that bounds it;
 * shapes can be wrapped to make new ones. `Fill` turns the distance at the middle of each pixel
 * into a coverage and hands it to `Blend`, and `DrawText` gets its coverage from an enlarged mask
 * instead. `DrawWindowText` skips this path and lets the canvas write to the pixels. Opacity is
 * kept until `GetColorKeyedPicture` makes a copy without it.
 */
#include "sample/game/painter.h"

#include <algorithm>
#include <cmath>
#include <map>
#include <memory>
#include <tuple>

#include "platform/canvas.h"

namespace {

// Marks transparent pixels in a colour-keyed picture, so an opaque pixel of this colour cannot be
// told from a hole there.
constexpr Color kKey = 0xffff00ff;
// Text is drawn this many times as large and then shrunk, which makes its edges smooth.
constexpr int kFinePixels = 4;

float Length(Vec2 a) { return std::hypot(a.x, a.y); }

// Each thread has its own fonts, because only the thread that made a system font may use it.
platform::Font& GetFont(const char* face, int size, int height, bool bold) {
    using Key = std::tuple<std::string_view, int, int, bool>;
    // The key holds only a view of `face`, so that text must live as long as the thread does, like
    // a string literal.
    thread_local std::map<Key, std::unique_ptr<platform::Font>> fonts;
    auto& font = fonts[{face, size, height, bold}];
    if (!font) {
        platform::Font::Style style;
        style.faces = face;
        style.size = size;
        style.height = height;
        style.bold = bold;
        style.codePage = 949;
        font = std::make_unique<platform::Font>(style);
    }
    return *font;
}

}  // namespace

Color Mix(Color a, Color b, float share) {
    Color mixed = 0;
    for (int shift = 0; shift < 32; shift += 8) {
        // All four channels are mixed, including the opacity. The share is clamped, so the result
        // stays between the two colours: 0 and 255 at a half give 128.
        const auto from = static_cast<float>(a >> shift & 255), to = static_cast<float>(b >> shift & 255);
        mixed |= static_cast<Color>(std::lround(from + (to - from) * std::clamp(share, 0.0f, 1.0f))) << shift;
    }
    return mixed;
}

Color WithAlpha(Color color, float alpha) {
    // Replaces the colour's opacity rather than scaling it. Callers that want to keep it multiply
    // it in themselves, as `Fill` does.
    return (color & 0xffffff) | static_cast<Color>(std::lround(std::clamp(alpha, 0.0f, 1.0f) * 255)) << 24;
}

// --- Shapes

float DistanceToLine(Vec2 p, Vec2 a, Vec2 b) {
    const Vec2 along{b.x - a.x, b.y - a.y}, to{p.x - a.x, p.y - a.y};
    const float square = along.x * along.x + along.y * along.y;
    // `t` is the nearest point's place on the segment, held between its ends. For the segment from
    // (0, 0) to (10, 0) and the point (13, 4) it is 1, and the distance is 5. If both ends
    // coincide, it is the distance to that point.
    const float t = square > 0 ? std::clamp((to.x * along.x + to.y * along.y) / square, 0.0f, 1.0f) : 0;
    return Length({to.x - along.x * t, to.y - along.y * t});
}

Shape Box(float x, float y, float width, float height, float radius) {
    const Vec2 middle{x + width / 2, y + height / 2};
    // The box without its rounded border. The radius should be at most half the shorter side, or
    // this turns negative.
    const Vec2 half{width / 2 - radius, height / 2 - radius};
    return {[=](Vec2 p) {
                const Vec2 out{std::abs(p.x - middle.x) - half.x, std::abs(p.y - middle.y) - half.y};
                // The first part counts outside the inner box, the second inside it. For a 10 by
                // 10 box with radius 2 and a point 2 right of its edge, `out` is (4, -3) and the
                // result is 4 + 0 - 2 = 2.
                return Length({std::max(out.x, 0.0f), std::max(out.y, 0.0f)}) +
                       std::min(std::max(out.x, out.y), 0.0f) - radius;
            },
            {x, y},
            {x + width, y + height}};
}

Shape Ellipse(float x, float y, float radiusX, float radiusY) {
    return {[=](Vec2 p) {
                const Vec2 scaled{(p.x - x) / radiusX, (p.y - y) / radiusY};
                const float length = Length(scaled);
                const float slope = Length({scaled.x / radiusX, scaled.y / radiusY});
                // An estimate that is exact for circles: with radius 10 and a point 12 away, 1.2 *
                // 0.2 / 0.12 = 2. The slope is 0 only in the middle, where the division is
                // avoided. Neither radius may be 0.
                return slope > 0 ? length * (length - 1) / slope : -std::min(radiusX, radiusY);
            },
            {x - radiusX, y - radiusY},
            {x + radiusX, y + radiusY}};
}

Shape Line(Vec2 a, Vec2 b, float width) {
    const float half = width / 2;
    // Measuring from the segment gives the line round ends, so the box is larger by half the width
    // on all sides.
    return {[=](Vec2 p) { return DistanceToLine(p, a, b) - half; },
            {std::min(a.x, b.x) - half, std::min(a.y, b.y) - half},
            {std::max(a.x, b.x) + half, std::max(a.y, b.y) + half}};
}

Shape Polygon(std::vector<Vec2> corners) {
    // Needs at least one corner, because `front` of an empty vector is undefined.
    Vec2 from = corners.front(), to = corners.front();
    for (const Vec2& corner : corners) {
        from = {std::min(from.x, corner.x), std::min(from.y, corner.y)};
        to = {std::max(to.x, corner.x), std::max(to.y, corner.y)};
    }
    return {[corners = std::move(corners)](Vec2 p) {
                float distance = 1e9f;
                bool isInside = false;
                // `j` trails `i` and starts at the last corner, so the outline closes without
                // repeating the first.
                for (std::size_t i = 0, j = corners.size() - 1; i < corners.size(); j = i++) {
                    const Vec2 &a = corners[i], &b = corners[j];
                    distance = std::min(distance, DistanceToLine(p, a, b));
                    // Flips for each edge that crosses the row to the right of the point; an odd
                    // number means inside. A level edge fails the first test, so the division
                    // never meets a zero.
                    if ((a.y > p.y) != (b.y > p.y) && p.x < (b.x - a.x) * (p.y - a.y) / (b.y - a.y) + a.x)
                        isInside = !isInside;
                }
                return isInside ? -distance : distance;
            },
            from, to};
}

Shape Ring(Shape shape, float width) {
    return {[inner = std::move(shape.distance), width](Vec2 p) {
                const float distance = inner(p);
                // Keeps a band that reaches `width` inwards from the edge. With a width of 3, a
                // distance of -1 stays -1, but -5 becomes 2, which is outside.
                return std::max(distance, -distance - width);
            },
            shape.from, shape.to};
}

Shape Grow(Shape shape, float by) {
    return {[inner = std::move(shape.distance), by](Vec2 p) { return inner(p) - by; },
            {shape.from.x - by, shape.from.y - by},
            {shape.to.x + by, shape.to.y + by}};
}

Shape Without(Shape shape, Shape hole) {
    return {[inner = std::move(shape.distance), cut = std::move(hole.distance)](Vec2 p) {
                // A point counts as inside if it is in the shape and not in the hole.
                return std::max(inner(p), -cut(p));
            },
            shape.from, shape.to};
}

Paint VerticalGradient(float top, Color upper, float bottom, Color lower) {
    // Above `top` and below `bottom` the colour stays constant, because `Mix` clamps the share.
    // The two must differ.
    return [=](Vec2 p) { return Mix(upper, lower, (p.y - top) / (bottom - top)); };
}

// --- Painting

Painter::Painter(int width, int height)
    : m_picture{width, height, std::vector<Color>(static_cast<std::size_t>(width) * height)} {}

void Painter::Blend(int x, int y, Color color) {
    if (x < 0 || y < 0 || x >= m_picture.width || y >= m_picture.height) return;
    Color& pixel = m_picture.pixels[static_cast<std::size_t>(y) * m_picture.width + x];
    // What the new colour leaves of the old opacity. Half (128) over an opaque pixel gives 128 +
    // 127 = 255; over another half it gives 128 + 63 = 191.
    const std::uint32_t over = color >> 24, under = (pixel >> 24) * (255 - over) / 255, sum = over + under;
    // Both are transparent, and the division below would be by zero.
    if (sum == 0) return;
    Color mixed = sum << 24;
    for (int shift = 0; shift < 24; shift += 8) {
        const std::uint32_t channel = (color >> shift & 255) * over + (pixel >> shift & 255) * under;
        // Adding half the divisor rounds to the nearest value.
        mixed |= (channel + sum / 2) / sum << shift;
    }
    pixel = mixed;
}

void Painter::Fill(const Shape& shape, Color color) {
    Fill(shape, [color](Vec2) { return color; });
}

void Painter::Fill(const Shape& shape, const Paint& paint) {
    // The smooth edge reaches half a pixel beyond the shape, so the box is widened by that and
    // then cut to the picture.
    const int left = std::max(0, static_cast<int>(std::floor(shape.from.x - 0.5f)));
    const int right = std::min(Width(), static_cast<int>(std::ceil(shape.to.x + 0.5f)));
    const int top = std::max(0, static_cast<int>(std::floor(shape.from.y - 0.5f)));
    const int bottom = std::min(Height(), static_cast<int>(std::ceil(shape.to.y + 0.5f)));
    for (int y = top; y < bottom; ++y) {
        for (int x = left; x < right; ++x) {
            const Vec2 middle{static_cast<float>(x) + 0.5f, static_cast<float>(y) + 0.5f};
            // A pixel whose middle lies on the edge is half covered; half a pixel further in it is
            // full, and half a pixel further out it is empty.
            const float share = std::clamp(0.5f - shape.distance(middle), 0.0f, 1.0f);
            if (share <= 0) continue;
            const Color color = paint(middle);
            Blend(x, y, WithAlpha(color, share * static_cast<float>(color >> 24) / 255));
        }
    }
}

// Draws the text several times as large and shrinks it, so that its edges become smooth.
void Painter::DrawText(float x, float y, std::string_view text, float size, Color color, Align align,
                       bool bold, const char* face) {
    const int fineSize = static_cast<int>(std::lround(size * kFinePixels));
    platform::Font& font = GetFont(face, fineSize, fineSize * 3 / 2, bold);
    const int width = font.Measure(text).width + 2 * kFinePixels, height = fineSize * 2;
    // The width is in fine pixels and includes a margin, which is taken off again so that it does
    // not shift the text.
    if (align == Align::Center) x -= static_cast<float>(width - 2 * kFinePixels) / kFinePixels / 2;
    if (align == Align::Right) x -= static_cast<float>(width - 2 * kFinePixels) / kFinePixels;
    // `y` is the top of the capital letters, but the line begins higher. The height of capital letters is
    // about 0.73 of the font size.
    const float above = 1.3f - 0.73f;
    const float top = y - above * size;
    const int left = static_cast<int>(std::floor(x)), first = static_cast<int>(std::floor(top));
    // The fraction of a pixel is kept as whole fine pixels: x = 10.6 gives the column 10 and a
    // shift of 2, so text can be placed to a quarter of a pixel.
    const int fineX = static_cast<int>((x - static_cast<float>(left)) * kFinePixels);
    const int fineY = static_cast<int>((top - static_cast<float>(first)) * kFinePixels);
    const int columns = (width + fineX) / kFinePixels + 1, rows = (height + fineY) / kFinePixels + 1;
    std::vector<std::uint32_t> mask(static_cast<std::size_t>(columns) * rows * kFinePixels * kFinePixels);
    const int pitch = columns * kFinePixels;
    platform::Canvas(mask.data(), pitch, rows * kFinePixels, pitch)
        .DrawText(font, fineX, fineY, text, kWhite);
    for (int row = 0; row < rows; ++row) {
        for (int column = 0; column < columns; ++column) {
            // Counts which of the 16 fine pixels in this pixel the text has touched. Four of them
            // give a quarter of the colour's opacity.
            int set = 0;
            for (int i = 0; i < kFinePixels * kFinePixels; ++i)
                set += mask[static_cast<std::size_t>(row * kFinePixels + i / kFinePixels) * pitch +
                            column * kFinePixels + i % kFinePixels] != 0;
            if (set == 0) continue;
            const float share = static_cast<float>(set) / (kFinePixels * kFinePixels);
            Blend(left + column, first + row,
                  WithAlpha(color, share * static_cast<float>(color >> 24) / 255));
        }
    }
}

void Painter::DrawWindowText(int x, int y, std::string_view text, Color color) {
    constexpr int kSize = 11, kLine = 15;
    platform::Canvas(m_picture.pixels.data(), Width(), Height(), Width())
        .DrawText(GetFont("DejaVu Sans", kSize, kLine, false), x, y, text, color);
}

Picture Painter::GetColorKeyedPicture() const {
    Picture keyed = m_picture;
    // Opacity becomes a yes or no: 127 turns into the key and 128 into a fully opaque pixel, so
    // smooth edges become hard.
    for (Color& pixel : keyed.pixels) pixel = pixel >> 24 < 128 ? kKey : pixel | 0xff000000;
    return keyed;
}
