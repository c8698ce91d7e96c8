// A figure of clay: balls in coloured clay, seen from any side, become the images of a sprite.
#pragma once

#include <vector>

#include "core/vector.h"
#include "sample/writers/sprite_writer.h"

// The colours of all people. Each kind of clay has a row of shades in the sheet's colours, the darkest first,
// so that a palette may give hair or clothes another colour.
enum class Clay {
    Skin,
    Hair,
    Cloth,
    Cloth2,
    Trim,
    Leather,
    Boots,
    Metal,
    Gold,
    White,
    Eye,
    Iris,
    Blush,
    Wood,
    Red,
    Green,
    Count
};
inline constexpr int kShades = 15;
inline constexpr int kDirections = 8;  // that a sprite is seen from

// A row of shades around a colour (0xRRGGBB).
void SetShades(Colors& colors, Clay clay, std::uint32_t color);
Colors PeopleColors();  // all of them; clothes and hair get theirs from their wearer

// x to the figure's left hand, y up, z to where it looks. The origin is between its feet, and somebody grown
// up is 74 high; in the sprite that is 85 pixels.
class Doll {
public:
    enum Cloth { kFirm, kHangs, kLies };  // cloth is straight: light falls on it from the side only

    void Ball(Vec3 center, Vec3 radii, Clay clay);
    // From a to b, with a radius at either end.
    void Limb(Vec3 a, Vec3 b, float radiusA, float radiusB, Clay clay);
    // Like cloth that hangs: half its width and half its depth at either end.
    struct Fold {
        float width, depth;
    };
    void Drape(Vec3 a, Vec3 b, Fold foldA, Fold foldB, Clay clay);

    // Turns the whole figure on its back, its middle over the origin.
    void LieDown();
    static Vec3 LieDown(Vec3 point);

    bool IsEmpty() const { return m_parts.empty(); }

    struct View {
        SpriteSheet::Image image;
        int x = 0, y = 0;  // its middle from the origin
    };
    // `direction`: 0 looks at the viewer, then clockwise in eighths as seen from above.
    View Render(float direction) const;

    // What stands between the viewer and this doll belongs to another layer: it hides what is behind it.
    void HideBehind(const Doll& other);

    // Where a point of the figure is seen.
    static CAttachPoint Project(Vec3 point, float direction);

private:
    struct Part {
        Vec3 center, radii;
        Clay clay;
        Cloth cloth = kFirm;
        bool isHidden = false;  // only hides others
    };
    std::vector<Part> m_parts;
};
