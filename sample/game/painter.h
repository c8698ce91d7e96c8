// Draws the sample's pictures: shapes with soft edges, shadings and texts over a see-through ground.
#pragma once

#include <cstdint>
#include <functional>
#include <string_view>
#include <vector>

#include "sample/writers/picture_writer.h"

using Color = std::uint32_t;  // 0xAARRGGBB
inline constexpr Color kWhite = 0xffffffff;

Color Mix(Color a, Color b, float share);  // share of b: 0 to 1
Color WithAlpha(Color color, float alpha);

struct Vec2 {
    float x = 0, y = 0;
};
float DistanceToLine(Vec2 p, Vec2 a, Vec2 b);  // which ends in a and b

// How far each point lies from the shape's edge, in pixels; below 0 inside.
struct Shape {
    std::function<float(Vec2)> distance;
    Vec2 from, to;  // no point of it lies outside
};
Shape Box(float x, float y, float width, float height, float radius = 0);
Shape Ellipse(float x, float y, float radiusX, float radiusY);
Shape Line(Vec2 a, Vec2 b, float width);
Shape Polygon(std::vector<Vec2> corners);
Shape Ring(Shape shape, float width);  // along the inside of its edge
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
    // `size` is that of the letters; y is the top of capital letters.
    void DrawText(float x, float y, std::string_view text, float size, Color color, Align align = Align::Left,
                  bool bold = false, const char* face = "DejaVu Sans");
    // As the game's windows write: letters of one pixel's grain; y is the top of a line of 12.
    void DrawWindowText(int x, int y, std::string_view text, Color color);
    void Blend(int x, int y, Color color);

    const Picture& GetPicture() const { return m_picture; }
    // With magenta where nothing was drawn, and no trace of it in the edges.
    Picture GetColorKeyedPicture() const;

private:
    Picture m_picture;
};
