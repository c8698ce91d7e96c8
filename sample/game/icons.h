// Small pictures of things, in a square of 24 units: for the items, and for the tabs that sort them.
#pragma once

#include <string>

#include "sample/game/painter.h"

class GameFiles;

class Icon {
public:
    // `corner` and `size` are those of the square in the picture.
    Icon(Painter& painter, Spot corner, float size)
        : m_painter(painter), m_corner(corner), m_scale(size / 24) {}

    void Potion(Color color) const;
    void Apple() const;
    void Egg() const;
    void Clover() const;
    void Sword() const;
    void Knife() const;
    void Rod() const;
    void Arrow() const;
    void Shield() const;
    void Ribbon() const;
    void StrawHat() const;
    void Shirt(Color color) const;
    void Card() const;
    void Coin() const;
    void Stone(Color color) const;
    void Book() const;
    void Sign(std::string_view text, Color color) const;

private:
    Spot At(float x, float y) const { return {m_corner.x + x * m_scale, m_corner.y + y * m_scale}; }
    // With a dark line around it.
    void Put(const Shape& shape, Color upper, Color lower) const;
    void Bar(Spot a, Spot b, float width, Color upper, Color lower) const;
    void Disc(float x, float y, float radiusX, float radiusY, Color upper, Color lower) const;
    void Area(std::vector<Spot> corners, Color upper, Color lower) const;
    void Shine(float x, float y, float radius) const;

    Painter& m_painter;
    Spot m_corner;
    float m_scale;
};

// The picture of 24 x 24 in windows, and the same as a sprite: on the ground, and while it is dragged.
void AddItemIcon(GameFiles& files, const std::string& name, const Painter& painter);
