// Draws the images of the sample game: shapes with soft edges, gradients and text on a transparent
// background.
#pragma once

#include <cstdint>
#include <functional>
#include <string_view>
#include <vector>

#include "sample/writers/picture_writer.h"

using Color = std::uint32_t;  // 0xAARRGGBB
inline constexpr Color kWhite = 0xffffffff;

// Mixes two colours. `share` is the share of b, from 0 to 1.
Color Mix(Color a, Color b, float share);
Color WithAlpha(Color color, float alpha);

struct Vec2 {
    float x = 0, y = 0;
};
// Returns the distance from p to the line that begins at a and ends at b.
float DistanceToLine(Vec2 p, Vec2 a, Vec2 b);

// A shape is described by the distance of any point from its edge, in pixels. Inside the shape, the distance
// is negative.
struct Shape {
    std::function<float(Vec2)> distance;
    Vec2 from, to;  // The whole shape lies within this rectangle.
};
Shape Box(float x, float y, float width, float height, float radius = 0);
Shape Ellipse(float x, float y, float radiusX, float radiusY);
Shape Line(Vec2 a, Vec2 b, float width);
Shape Polygon(std::vector<Vec2> corners);
// Returns a band of this width along the inner side of the shape's edge.
Shape Ring(Shape shape, float width);
Shape Grow(Shape shape, float by);
Shape Without(Shape shape, Shape hole);

using Paint = std::function<Color(Vec2)>;
Paint VerticalGradient(float top, Color upper, float bottom, Color lower);

enum class Align { Left, Center, Right };

class Painter {
public:
    Painter(int width, int height);

    int Width() const { return m_picture.width; }
    int Height() const { return m_picture.height; }

    void Fill(const Shape& shape, Color color);
    void Fill(const Shape& shape, const Paint& paint);
    // `size` is the font size. y is the top of the capital letters.
    void DrawText(float x, float y, std::string_view text, float size, Color color, Align align = Align::Left,
                  bool bold = false, const char* face = "DejaVu Sans");
    // Draws text as the game's windows do, without smooth edges. y is the top of the line.
    void DrawWindowText(int x, int y, std::string_view text, Color color);
    void Blend(int x, int y, Color color);

    const Picture& GetPicture() const { return m_picture; }
    // Returns the image for formats without alpha. Pixels that are more than half transparent become magenta,
    // which the game doesn't draw. All others become opaque.
    Picture GetColorKeyedPicture() const;

private:
    Picture m_picture;
};
