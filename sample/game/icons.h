// Small drawings of items on a square of 24 x 24 units. They serve as the icons of items, and as symbols on
// tabs.
#pragma once

#include <string>

#include "sample/game/painter.h"

class GameFiles;

class Icon {
public:
    // `corner` and `size` are the position and the size of the square in the image, in pixels.
    Icon(Painter& painter, Vec2 corner, float size)
        : m_painter(painter), m_corner(corner), m_scale(size / 24) {}

    void DrawPotion(Color color) const;
    void DrawApple() const;
    void DrawEgg() const;
    void DrawClover() const;
    void DrawSword() const;
    void DrawKnife() const;
    void DrawRod() const;
    void DrawArrow() const;
    void DrawShield() const;
    void DrawRibbon() const;
    void DrawStrawHat() const;
    void DrawShirt(Color color) const;
    void DrawCard() const;
    void DrawCoin() const;
    void DrawStone(Color color) const;
    void DrawBook() const;
    void DrawSign(std::string_view text, Color color) const;

private:
    Vec2 At(float x, float y) const { return {m_corner.x + x * m_scale, m_corner.y + y * m_scale}; }
    // These draw a shape with a dark outline.
    void DrawOutlined(const Shape& shape, Color upper, Color lower) const;
    void DrawBar(Vec2 a, Vec2 b, float width, Color upper, Color lower) const;
    void DrawDisc(float x, float y, float radiusX, float radiusY, Color upper, Color lower) const;
    void DrawPolygon(std::vector<Vec2> corners, Color upper, Color lower) const;
    void DrawHighlight(float x, float y, float radius) const;

    Painter& m_painter;
    Vec2 m_corner;
    float m_scale;
};

// Adds an icon of 24 x 24 pixels in two formats: as an image for windows, and as a sprite for items on the
// ground and for dragged items.
void AddItemIcon(GameFiles& files, const std::string& name, const Painter& painter);
