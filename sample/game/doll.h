// A figure that is modelled from coloured balls. It can be rendered from any direction, which gives the
// images of a sprite.
#pragma once

#include <vector>

#include "core/vector.h"
#include "sample/writers/sprite_writer.h"

// What a figure is made of. A palette has a row of shades for each material, from dark to light. So another
// palette can give the hair or the clothes a different colour.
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
inline constexpr int kDirections = 8;  // A sprite shows its figure from this many directions.

// Fills the material's row with shades of a colour (0xRRGGBB).
void SetShades(Colors& colors, Material material, std::uint32_t color);
// Returns a palette for all materials. Use `SetShades` to give a person their own hair and clothes.
Colors MakePeopleColors();

// A figure. Its x axis points to its left hand, y up, and z to where it looks. The origin lies between its
// feet. An adult is 74 units high, which is 85 pixels in the sprite.
class Doll {
public:
    // How a part is shaded. All parts consist of balls, but cloth is shaded like a smooth surface. `kHangs`
    // is for cloth on an upright figure, `kLies` for cloth on a figure that `LieDown` has laid on its back.
    // `kFirm` is for everything else.
    enum Cloth { kFirm, kHangs, kLies };

    void AddBall(Vec3 center, Vec3 radii, Material material);
    void AddLimb(Vec3 a, Vec3 b, float radiusA, float radiusB, Material material);
    // The size of a hanging piece of cloth at one of its ends: half its width and half its depth.
    struct CrossSection {
        float width, depth;
    };
    void AddCloth(Vec3 a, Vec3 b, CrossSection foldA, CrossSection foldB, Material material);

    // Lays the whole figure on its back, with its middle over the origin.
    void LieDown();
    static Vec3 LieDown(Vec3 point);

    bool IsEmpty() const { return m_parts.empty(); }

    struct View {
        SpriteSheet::Image image;
        int x = 0, y = 0;  // The centre of the image, relative to the figure's origin. In pixels.
    };
    // Draws the figure. In direction 0, the figure looks at the viewer. Each step of 1 turns it by 45
    // degrees, clockwise as seen from above.
    View Render(float direction) const;

    // Adds a figure that belongs to another layer of the sprite. It isn't drawn, but hides what lies behind
    // it.
    void AddOccluder(const Doll& other);

    // Converts a point of the figure to its position in the sprite, for a figure that is seen from
    // `direction`.
    static CAttachPoint Project(Vec3 point, float direction);

private:
    struct Part {
        Vec3 center, radii;
        Material material;
        Cloth cloth = kFirm;
        bool isHidden = false;  // The part isn't drawn. It only hides what lies behind it.
    };
    std::vector<Part> m_parts;
};
