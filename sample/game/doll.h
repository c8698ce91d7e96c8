// A figure of clay: balls in coloured clay, seen from any side, become the images of a sprite.
#pragma once

#include <vector>

#include "core/vector.h"
#include "sample/writers/sprite_writer.h"

// The colours of all people. Each kind of clay has a row of shades in the sheet's colours, the darkest first,
// so that a palette may give hair or clothes another colour.
enum class Material {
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
void SetShades(Colors& colors, Material material, std::uint32_t color);
Colors MakePeopleColors();  // all of them; clothes and hair get theirs from their wearer

// x to the figure's left hand, y up, z to where it looks. The origin is between its feet, and somebody grown
// up is 74 high; in the sprite that is 85 pixels.
class Doll {
public:
    enum Cloth { kFirm, kHangs, kLies };  // cloth is straight: light falls on it from the side only

    void AddBall(Vec3 center, Vec3 radii, Material material);
    // From a to b, with a radius at either end.
    void AddLimb(Vec3 a, Vec3 b, float radiusA, float radiusB, Material material);
    // Like cloth that hangs: half its width and half its depth at either end.
    struct CrossSection {
        float width, depth;
    };
    void AddCloth(Vec3 a, Vec3 b, CrossSection foldA, CrossSection foldB, Material material);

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
    void AddOccluder(const Doll& other);

    // Where a point of the figure is seen.
    static CAttachPoint Project(Vec3 point, float direction);

private:
    struct Part {
        Vec3 center, radii;
        Material material;
        Cloth cloth = kFirm;
        bool isHidden = false;  // only hides others
    };
    std::vector<Part> m_parts;
};
