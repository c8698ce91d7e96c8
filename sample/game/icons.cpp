/*
 * Draws the icons of items as layers of simple filled shapes. The drawing methods give coordinates
 * on a small grid whose middle is (12, 12), and `At` and `m_scale` turn these into positions and
 * lengths for the painter. Bars, discs and polygons end in DrawOutlined, which adds the dark line
 * and the shading. Details such as spots and highlights are filled directly. Later shapes cover
 * earlier ones, so the order of the calls decides what is in front.
 */
#include "sample/game/icons.h"

namespace {

// Apart from `kLine`, the colours come in pairs: a light one for the top of a shape, and its shade
// for the bottom.
constexpr Color kLine = 0xff3a3350, kSteel = 0xffeef3fa, kSteelShade = 0xff9fb0c8, kWood = 0xffc08a58,
                kWoodShade = 0xff8a5a36, kGold = 0xffffe08a, kGoldShade = 0xffd99c2e, kLeaf = 0xffa3d977,
                kLeafShade = 0xff4f9a4a, kRed = 0xffff9a86, kRedShade = 0xffc9363a;

}  // namespace

// The larger dark shape must come first, so that only its edge stays visible as the outline. The
// 0.9 is not multiplied by the scale, so the line is equally thick on small and large icons.
void Icon::DrawOutlined(const Shape& shape, Color upper, Color lower) const {
    m_painter.Fill(Grow(shape, 0.9f), kLine);
    m_painter.Fill(shape, VerticalGradient(shape.from.y, upper, shape.to.y, lower));
}

void Icon::DrawBar(Vec2 a, Vec2 b, float width, Color upper, Color lower) const {
    DrawOutlined(Line(At(a.x, a.y), At(b.x, b.y), width * m_scale), upper, lower);
}

void Icon::DrawDisc(float x, float y, float radiusX, float radiusY, Color upper, Color lower) const {
    DrawOutlined(Ellipse(At(x, y).x, At(x, y).y, radiusX * m_scale, radiusY * m_scale), upper, lower);
}

// Takes the corners by value, since it converts them in place.
void Icon::DrawPolygon(std::vector<Vec2> corners, Color upper, Color lower) const {
    for (Vec2& corner : corners) corner = At(corner.x, corner.y);
    DrawOutlined(Polygon(std::move(corners)), upper, lower);
}

void Icon::DrawHighlight(float x, float y, float radius) const {
    m_painter.Fill(Ellipse(At(x, y).x, At(x, y).y, radius * m_scale, radius * m_scale), 0xd0ffffff);
}

// The body covers the lower end of the neck, and the cork then covers the upper end.
void Icon::DrawPotion(Color color) const {
    DrawBar({12, 4}, {12, 9}, 5, kSteel, kSteelShade);
    DrawDisc(12, 15, 7, 6.4f, Mix(color, kWhite, 0.45f), color);
    DrawBar({9.6f, 3.4f}, {14.4f, 3.4f}, 2.2f, kWood, kWoodShade);
    DrawHighlight(9.4f, 13, 1.6f);
}

void Icon::DrawApple() const {
    DrawDisc(9, 14, 5.6f, 6.4f, kRed, kRedShade);
    DrawDisc(15, 14, 5.6f, 6.4f, kRed, kRedShade);
    // This box has no outline. It covers the lines of the two halves in the middle, so that they
    // become one apple. Its gradient is close to theirs, so it does not stand out.
    m_painter.Fill(Box(At(8, 9).x, At(8, 9).y, 8 * m_scale, 10 * m_scale, 3 * m_scale),
                   VerticalGradient(At(0, 9).y, kRed, At(0, 20).y, kRedShade));
    DrawBar({12, 9}, {13, 4}, 1.4f, kWood, kWoodShade);
    DrawDisc(16.4f, 5.4f, 3, 1.7f, kLeaf, kLeafShade);
    DrawHighlight(8, 12, 1.5f);
}

void Icon::DrawEgg() const {
    DrawDisc(12, 13, 7.5f, 9.5f, 0xfffff7e4, 0xffe3c79a);
    for (const Vec2& spot : {Vec2{9, 10}, Vec2{14, 14}, Vec2{10, 17}, Vec2{14.5f, 8}})
        m_painter.Fill(Ellipse(At(spot.x, spot.y).x, At(spot.x, spot.y).y, 1.4f * m_scale, 1.4f * m_scale),
                       0xffa9794d);
    DrawHighlight(9.5f, 8, 1.8f);
}

// The stem comes first, so that the leaves hide its upper end.
void Icon::DrawClover() const {
    DrawBar({12, 13}, {15, 21}, 1.4f, kLeaf, kLeafShade);
    for (const Vec2 leaf : {Vec2{8.4f, 7.6f}, Vec2{15.6f, 7.6f}, Vec2{8.4f, 14}, Vec2{15.6f, 14}})
        DrawDisc(leaf.x, leaf.y, 3.8f, 3.6f, kLeaf, kLeafShade);
}

void Icon::DrawSword() const {
    DrawPolygon({{20.5f, 2.5f}, {21.5f, 5}, {10.5f, 16.5f}, {7.5f, 13.5f}, {18, 2.6f}}, kSteel, kSteelShade);
    // The guard covers the broad end of the blade.
    DrawBar({6, 12.5f}, {11.5f, 18}, 2, kGold, kGoldShade);
    DrawBar({7.6f, 16.4f}, {4, 20}, 2.4f, kWood, kWoodShade);
}

void Icon::DrawKnife() const {
    DrawPolygon({{18.5f, 4.5f}, {19, 8}, {12, 15.5f}, {9, 12.5f}}, kSteel, kSteelShade);
    DrawBar({8.2f, 12.4f}, {11.6f, 15.8f}, 1.8f, kSteelShade, kSteelShade);
    DrawBar({8.4f, 15.6f}, {5, 19}, 2.8f, kWood, kWoodShade);
}

void Icon::DrawRod() const {
    DrawBar({4.5f, 20}, {16, 8.5f}, 2.2f, kWood, kWoodShade);
    DrawDisc(17.6f, 6.6f, 3.8f, 3.8f, 0xffc9e4ff, 0xff4a8ad8);
    DrawHighlight(16.6f, 5.4f, 1.1f);
}

void Icon::DrawArrow() const {
    DrawBar({5, 19}, {17, 7}, 1.4f, kWood, kWoodShade);
    DrawPolygon({{20.5f, 3.5f}, {19, 10}, {14, 5}}, kSteel, kSteelShade);
    DrawPolygon({{3, 17}, {7, 14}, {10, 17}, {7, 21}}, kRed, kRedShade);
}

void Icon::DrawShield() const {
    DrawDisc(12, 12, 8.6f, 8.6f, kWood, kWoodShade);
    // The metal ring lies on the edge of the wooden disc and has the same outer radius, so it
    // looks like a fitting.
    m_painter.Fill(Ring(Ellipse(At(12, 12).x, At(12, 12).y, 8.6f * m_scale, 8.6f * m_scale), 2 * m_scale),
                   kSteelShade);
    DrawDisc(12, 12, 2.8f, 2.8f, kSteel, kSteelShade);
}

void Icon::DrawRibbon() const {
    DrawPolygon({{12, 11}, {3, 6}, {3.6f, 16}}, kRed, kRedShade);
    DrawPolygon({{12, 11}, {21, 6}, {20.4f, 16}}, kRed, kRedShade);
    DrawPolygon({{11, 12}, {8, 20.5f}, {11.4f, 18.6f}}, kRed, kRedShade);
    DrawPolygon({{13, 12}, {16, 20.5f}, {12.6f, 18.6f}}, kRed, kRedShade);
    // Comes last, to hide the place where the loops and the ends meet.
    DrawDisc(12, 11.4f, 2.5f, 2.5f, kRed, kRedShade);
}

void Icon::DrawStrawHat() const {
    DrawDisc(12, 16, 10.4f, 3.6f, kGold, kGoldShade);
    DrawPolygon({{6, 16}, {7.4f, 8}, {10, 6}, {14, 6}, {16.6f, 8}, {18, 16}}, kGold, kGoldShade);
    DrawBar({6.6f, 14}, {17.4f, 14}, 1.8f, kRed, kRedShade);
}

void Icon::DrawShirt(Color color) const {
    // The corners go around the shirt from the left of the neck. They are mirrored at x = 12, so a
    // change to (21.5, 8), for example, needs one to (2.5, 8).
    DrawPolygon({{8, 4},
                 {16, 4},
                 {21.5f, 8},
                 {19, 12},
                 {17, 10.6f},
                 {17, 20},
                 {7, 20},
                 {7, 10.6f},
                 {5, 12},
                 {2.5f, 8}},
                Mix(color, kWhite, 0.5f), color);
    // The opening for the neck, in the colour of the outline.
    m_painter.Fill(Ellipse(At(12, 4).x, At(12, 4).y, 2.8f * m_scale, 2 * m_scale), kLine);
}

void Icon::DrawCard() const {
    DrawOutlined(Box(At(6, 3).x, At(6, 3).y, 12 * m_scale, 18 * m_scale, 1.6f * m_scale), 0xfffffaf0,
                 0xffe9dcc0);
    m_painter.Fill(Box(At(8, 5.4f).x, At(8, 5.4f).y, 8 * m_scale, 8.6f * m_scale, m_scale),
                   VerticalGradient(At(0, 5).y, 0xff9fc3f0, At(0, 14).y, 0xffffd9a0));
    m_painter.Fill(Ellipse(At(12, 10).x, At(12, 10).y, 2 * m_scale, 2 * m_scale), kWhite);
    m_painter.Fill(Line(At(8.6f, 17), At(15.4f, 17), 1.2f * m_scale), 0xffb8a888);
}

void Icon::DrawBook() const {
    DrawOutlined(Box(At(4, 3).x, At(4, 3).y, 16 * m_scale, 18 * m_scale, 2 * m_scale), kWood, kWoodShade);
    // The strip of pages ends 1 above the lower edge of the cover, so a line of the cover stays
    // visible below it.
    m_painter.Fill(Box(At(6, 18).x, At(6, 18).y, 14 * m_scale, 2 * m_scale, 0), 0xfffffaf0);
    m_painter.Fill(Line(At(7, 3.5f), At(7, 17.5f), 1.2f * m_scale), kWoodShade);
    DrawOutlined(Ellipse(At(13.4f, 10).x, At(13.4f, 10).y, 2.8f * m_scale, 2.8f * m_scale), kGold,
                 kGoldShade);
}

void Icon::DrawCoin() const {
    DrawDisc(12, 12, 7.8f, 7.8f, kGold, kGoldShade);
    m_painter.Fill(Ring(Ellipse(At(12, 12).x, At(12, 12).y, 5.6f * m_scale, 5.6f * m_scale), 1.2f * m_scale),
                   kGoldShade);
    DrawHighlight(9.4f, 8.8f, 1.5f);
}

void Icon::DrawStone(Color color) const {
    DrawPolygon({{5, 16}, {7, 9}, {13, 5}, {19, 9}, {20, 15}, {14, 19.5f}}, Mix(color, kWhite, 0.6f), color);
    // Two lighter edges meet at (12, 12) and divide the surface into facets.
    m_painter.Fill(Line(At(13, 5.6f), At(12, 12), m_scale), Mix(color, kWhite, 0.5f));
    m_painter.Fill(Line(At(12, 12), At(19, 14.6f), m_scale), Mix(color, kWhite, 0.3f));
    DrawHighlight(9.6f, 11, 1.4f);
}

// The size of the text depends on the scale too, so a sign keeps its proportion to the drawn
// icons.
void Icon::DrawSign(std::string_view text, Color color) const {
    const Vec2 middle = At(12, 5);
    m_painter.DrawText(middle.x, middle.y, text, 19 * m_scale, color, Align::Center, true);
}
