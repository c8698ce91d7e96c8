// The heads: a face, and 27 hairstyles for each sex. A hairstyle consists of a fringe, sides and a back.
#include <future>

#include "sample/game/game_files.h"
#include "sample/game/head.h"
#include "sample/game/parts.h"
#include "sample/game/people.h"

namespace {

// The switches over `Fringe`, `Sides` and `Back` have no default case. A new value without a case
// of its own would add no hair for that part.
enum class Fringe { Straight, Parted, Swept, Spiky, Short, Heavy };
enum class Sides { Short, Tufts, Long, Curls };
enum class Back { Short, Bob, Long, Ponytail, Twintails, Bun, Buns, Braid, Spikes, Curls, Tail };

struct Style {
    Fringe fringe;
    Sides sides;
    Back back;
    std::uint32_t color;  // 0xRRGGBB. Used until the player chooses another colour.
};

constexpr std::uint32_t kBrown = 0x8a5632, kChestnut = 0xa9552e, kBlond = 0xedc765, kBlack = 0x4a4458,
                        kRed = 0xc2452f, kAsh = 0x9c8f84, kSilver = 0xd5d9e4, kBlue = 0x5a7fc4,
                        kPink = 0xe695ac, kOlive = 0x7d7a42;

// The hairstyles, in the order of their numbers, which begin with 1.
// clang-format off
constexpr Style kMen[] = {
    {Fringe::Spiky,    Sides::Tufts, Back::Spikes,   kChestnut},
    {Fringe::Parted,   Sides::Short, Back::Short,    kBrown},
    {Fringe::Swept,    Sides::Short, Back::Short,    kBlond},
    {Fringe::Straight, Sides::Long,  Back::Long,     kSilver},
    {Fringe::Short,    Sides::Short, Back::Short,    kBlack},
    {Fringe::Heavy,    Sides::Tufts, Back::Bob,      kRed},
    {Fringe::Swept,    Sides::Tufts, Back::Tail,     kBrown},
    {Fringe::Parted,   Sides::Long,  Back::Bob,      kBlue},
    {Fringe::Spiky,    Sides::Short, Back::Short,    kBlond},
    {Fringe::Straight, Sides::Short, Back::Bob,      kBlack},
    {Fringe::Parted,   Sides::Curls, Back::Curls,    kChestnut},
    {Fringe::Swept,    Sides::Long,  Back::Ponytail, kRed},
    {Fringe::Heavy,    Sides::Short, Back::Short,    kAsh},
    {Fringe::Spiky,    Sides::Tufts, Back::Tail,     kOlive},
    {Fringe::Short,    Sides::Short, Back::Tail,     kBrown},
    {Fringe::Swept,    Sides::Tufts, Back::Spikes,   kBlack},
    {Fringe::Parted,   Sides::Tufts, Back::Long,     kBlond},
    {Fringe::Straight, Sides::Tufts, Back::Spikes,   kBlue},
    {Fringe::Heavy,    Sides::Long,  Back::Long,     kBlack},
    {Fringe::Short,    Sides::Curls, Back::Curls,    kBlack},
    {Fringe::Spiky,    Sides::Long,  Back::Long,     kRed},
    {Fringe::Swept,    Sides::Short, Back::Bob,      kPink},
    {Fringe::Parted,   Sides::Short, Back::Ponytail, kSilver},
    {Fringe::Heavy,    Sides::Curls, Back::Curls,    kBlond},
    {Fringe::Straight, Sides::Long,  Back::Braid,    kChestnut},
    {Fringe::Short,    Sides::Tufts, Back::Spikes,   kSilver},
    {Fringe::Swept,    Sides::Long,  Back::Long,     kOlive},
};
// Style number n is at index n - 1, and the number becomes part of the file names. Moving a row
// therefore changes which hairstyle a number shows.
constexpr Style kWomen[] = {
    {Fringe::Straight, Sides::Long,  Back::Bob,       kChestnut},
    {Fringe::Parted,   Sides::Long,  Back::Long,      kBrown},
    {Fringe::Straight, Sides::Tufts, Back::Twintails, kBlond},
    {Fringe::Swept,    Sides::Long,  Back::Ponytail,  kRed},
    {Fringe::Heavy,    Sides::Short, Back::Bob,       kBlack},
    {Fringe::Parted,   Sides::Tufts, Back::Bun,       kAsh},
    {Fringe::Swept,    Sides::Tufts, Back::Short,     kBlue},
    {Fringe::Straight, Sides::Long,  Back::Long,      kSilver},
    {Fringe::Parted,   Sides::Curls, Back::Curls,     kBlond},
    {Fringe::Heavy,    Sides::Long,  Back::Braid,     kBrown},
    {Fringe::Straight, Sides::Tufts, Back::Buns,      kPink},
    {Fringe::Swept,    Sides::Long,  Back::Long,      kBlack},
    {Fringe::Parted,   Sides::Short, Back::Ponytail,  kChestnut},
    {Fringe::Spiky,    Sides::Tufts, Back::Bob,       kRed},
    {Fringe::Heavy,    Sides::Tufts, Back::Twintails, kBlue},
    {Fringe::Swept,    Sides::Curls, Back::Curls,     kRed},
    {Fringe::Parted,   Sides::Long,  Back::Braid,     kBlond},
    {Fringe::Straight, Sides::Short, Back::Bun,       kBlack},
    {Fringe::Spiky,    Sides::Short, Back::Short,     kOlive},
    {Fringe::Heavy,    Sides::Long,  Back::Long,      kPink},
    {Fringe::Parted,   Sides::Tufts, Back::Twintails, kSilver},
    {Fringe::Swept,    Sides::Tufts, Back::Buns,      kBrown},
    {Fringe::Straight, Sides::Curls, Back::Curls,     kAsh},
    {Fringe::Heavy,    Sides::Short, Back::Ponytail,  kBlond},
    {Fringe::Swept,    Sides::Short, Back::Bob,       kSilver},
    {Fringe::Parted,   Sides::Tufts, Back::Braid,     kRed},
    {Fringe::Short,    Sides::Tufts, Back::Tail,      kBlack},
};

// The hair colours that players can choose. Their numbers begin with 1.
constexpr std::uint32_t kHairColors[] = {kBlond, 0x8f63b8, kBrown, 0x5f9a58, kBlue, kSilver, kBlack, kRed};
// clang-format on
static_assert(std::size(kMen) == 27 && std::size(kWomen) == 27);

// Everything but the head itself is a small ball partly sunk into the skin, so only its outer part
// shows. `isMale` changes nothing but the height of the eyes.
void AddFace(Doll& doll, const HeadShape& head, bool isMale) {
    doll.AddBall(head.center, head.radii, Material::Skin);
    for (const float side : {-1.0f, 1.0f}) {
        doll.AddBall(head.center + Vec3{side * head.radii.x, -1.5f, 0}, {1.8f, 3, 2.2f}, Material::Skin);
        const float tall = isMale ? 3 : 3.5f;
        doll.AddBall(head.At(side * 24, -5, -0.7f), {2.1f, tall, 2}, Material::Eye);
        doll.AddBall(head.At(side * 24, -10, -0.2f), {1.4f, tall * 0.5f, 2}, Material::Iris);
        // The highlight is moved by -4 on both sides and not mirrored: it is at 20 and -28. Both
        // eyes thus seem to catch the same light.
        doll.AddBall(head.At(side * 24 - 4, 3, 0.3f), {1, 1.1f, 1.4f}, Material::White);
        doll.AddBall(head.At(side * 43, -24, -0.4f), {2.3f, 1.1f, 1}, Material::Blush);
    }
    doll.AddBall(head.At(0, -29, -0.2f), {1.3f, 0.7f, 0.8f}, Material::Red);
}

// A point on the head where a strand of the fringe begins or ends. `HeadShape::At` explains the angles. The
// strands begin near the crown and end on the forehead.
struct StrandEnd {
    float azimuth, elevation;
};

void AddFringe(Doll& doll, const HeadShape& head, Fringe fringe) {
    // Adds a fan of strands from one root. Each strand is thicker at the root than at the tip. The
    // tips are listed from the right of the face to the left.
    const auto strands = [&](StrandEnd from, std::initializer_list<StrandEnd> tips, float root, float tip,
                             float lift = 1) {
        for (const StrandEnd& end : tips)
            head.AddStrand(doll, from.azimuth, from.elevation, end.azimuth, end.elevation, root, tip, lift);
    };
    switch (fringe) {
        case Fringe::Straight:
            strands({0, 78}, {{-52, 16}, {-31, 20}, {-10, 21}, {11, 20}, {32, 20}, {53, 16}}, 4.2f, 2);
            break;
        case Fringe::Parted:
            // The root at azimuth 14 puts the parting a little to the left. One fan falls to each
            // side, and the gap between the tips at -20 and 34 leaves the forehead open.
            strands({14, 80}, {{-58, 8}, {-42, 18}, {-20, 28}}, 4.2f, 2);
            strands({14, 80}, {{34, 27}, {50, 14}, {62, 6}}, 4, 2);
            break;
        case Fringe::Swept:
            // Six strands cross the forehead from a root on the left. The seventh falls on the
            // root's own side, which the others would leave bare.
            strands({42, 62}, {{-60, 8}, {-47, 14}, {-32, 18}, {-15, 21}, {4, 25}, {22, 29}}, 4.4f, 2);
            strands({42, 62}, {{60, 12}}, 4, 2);
            break;
        case Fringe::Spiky:
            strands({0, 62}, {{-48, 20}, {-26, 14}, {-3, 21}, {22, 13}, {46, 21}}, 4, 1);
            // Nine spikes stand around the top, from azimuth -100 to 100. Each begins 2.5 below
            // the surface, so that no gap shows at its foot, and leans 34 degrees the same way.
            // Longer and shorter ones alternate.
            for (int i = 0; i < 9; ++i) {
                const float around = -100 + 25 * static_cast<float>(i), lift = i % 2 == 0 ? 5.5f : 3.5f;
                doll.AddLimb(head.At(around, 56, -2.5f), head.At(around + 34, 63, lift), 5, 0.9f,
                             Material::Hair);
            }
            break;
        case Fringe::Short:
            strands({0, 70}, {{-50, 30}, {-25, 35}, {0, 37}, {25, 35}, {50, 30}}, 3.6f, 2.4f);
            break;
        case Fringe::Heavy:
            strands({-8, 80}, {{-60, 4}, {-43, 9}, {-26, 14}, {-9, 13}, {10, 16}, {29, 12}, {46, 8}, {62, 4}},
                    4.6f, 2.4f, 1.8f);
            break;
    }
}

// `side` is -1 for the right and 1 for the left. It multiplies the azimuths, which mirrors the
// strands.
void AddSides(Doll& doll, const HeadShape& head, Sides sides) {
    for (const float side : {-1.0f, 1.0f}) {
        // Covers the skin between the fringe and the sides.
        head.AddStrand(doll, side * 60, 34, side * 63, 13, 3, 2.8f, 0.3f);
        switch (sides) {
            case Sides::Short: head.AddStrand(doll, side * 80, 40, side * 76, -2, 4, 2.2f, 0.6f); break;
            case Sides::Tufts:
                head.AddStrand(doll, side * 72, 40, side * 68, -18, 4, 1.4f, 1.6f);
                head.AddStrand(doll, side * 90, 30, side * 96, -26, 4.4f, 1.2f, 2.4f);
                break;
            case Sides::Long: {
                head.AddStrand(doll, side * 70, 45, side * 72, -12, 4.2f, 3.2f, 1.4f);
                // The lock hangs freely from the end of the strand. It repeats the strand's last
                // angles and radius (72, -12 and 3.2), so a change to one needs the same change to
                // the other.
                const Vec3 ear = head.At(side * 72, -12, 1.4f);
                doll.AddLimb(ear, ear + Vec3{side * -1.5f, -13, 1}, 3.2f, 1.4f, Material::Hair);
                break;
            }
            case Sides::Curls:
                for (int i = 0; i < 4; ++i) {
                    // Runs from 0 to 1, which takes the four balls from azimuth 72 and elevation
                    // 30 down to 86 and -22.
                    const float share = static_cast<float>(i) / 3;
                    doll.AddBall(head.At(side * (72 + 14 * share), 30 - 52 * share, 1.6f), {4, 4, 4},
                                 Material::Hair);
                }
                break;
        }
    }
}

// Each point is an offset from the one before it, so the copy of `root` moves along with the
// limbs. The radius changes evenly over the whole tail: three points from 4.6 to 1 give 4.6, 3.4,
// 2.2 and 1. Adjoining limbs thus meet with the same radius. An empty list adds nothing.
void AddTail(Doll& doll, Vec3 root, std::initializer_list<Vec3> points, float radius, float tip) {
    const auto last = static_cast<float>(points.size());
    float index = 0;
    for (const Vec3& point : points) {
        const float from = radius + (tip - radius) * index / last,
                    to = radius + (tip - radius) * (index + 1) / last;
        doll.AddLimb(root, root + point, from, to, Material::Hair);
        root += point;
        ++index;
    }
}

// The balls are 4.2 apart and reach 3 up and down, so they overlap. They shift by 0.8 to either
// side in turn, like a plait. Ball 5 is the red tie, and the last one is the small tuft below it.
void AddBraid(Doll& doll, const Vec3& nape) {
    for (int i = 0; i < 7; ++i) {
        const float size = i < 6 ? 3.9f - 0.2f * static_cast<float>(i) : 1.8f;
        doll.AddBall(nape + Vec3{i % 2 == 0 ? 0.8f : -0.8f, 1 - 4.2f * static_cast<float>(i), -2},
                     {size, 3, size}, i == 5 ? Material::Red : Material::Hair);
    }
}

void AddSpikes(Doll& doll, const HeadShape& head) {
    // The azimuths go from 120 to 240, so the spikes stay away from the face. The first pair gives
    // the list its type.
    for (const auto& [azimuth, elevation] :
         {std::pair{180, 40}, {140, 25}, {220, 25}, {180, 5}, {120, 50}, {240, 50}, {150, -12}, {210, -12}}) {
        const auto around = static_cast<float>(azimuth), up = static_cast<float>(elevation);
        // The tip is 30 degrees lower than the root. Its azimuth moves a little towards the middle
        // of the back: 120 becomes 123.8, and 240 becomes 236.6.
        doll.AddLimb(head.At(around, up, -2), head.At(around * 0.94f + 11, up - 30, 5.5f), 5.2f, 0.8f,
                     Material::Hair);
    }
}

void AddCurls(Doll& doll, const HeadShape& head) {
    for (int i = 0; i < 18; ++i) {
        // The remainder picks one of six columns, and the whole quotient one of three rows. Ball 8
        // is in column 2 and row 1, which gives azimuth 163 and elevation 4.
        const float around = 95 + 34 * static_cast<float>(i % 6), up = 32 - 28 * static_cast<float>(i / 6);
        doll.AddBall(head.At(around, up, 1.4f), {4.8f, 4.8f, 4.8f}, Material::Hair);
    }
}

// Adds what hangs or stands behind the head. AddHead has already covered the back of the head with
// hair, so `Short` needs nothing more.
void AddBack(Doll& doll, const HeadShape& head, Back back) {
    const Vec3 nape = head.center + Vec3{0, -8, -11};
    switch (back) {
        case Back::Short: break;
        case Back::Bob:
            doll.AddBall(head.center + Vec3{0, -6, -4.5f}, {16.4f, 9.5f, 12}, Material::Hair);
            break;
        case Back::Long:
            doll.AddBall(head.center + Vec3{0, -4, -5}, {16.2f, 10, 11.5f}, Material::Hair);
            // Five locks side by side. The outer ones are shorter, which rounds the hem: the
            // second part of a lock goes down 13 in the middle, but only 9.4 at x = 9 or -9.
            for (const float x : {-9.0f, -4.5f, 0.0f, 4.5f, 9.0f})
                AddTail(doll, nape + Vec3{x, 3, 1},
                        {{x * 0.1f, -12, -0.5f}, {0, -13 + std::abs(x) * 0.4f, 0.5f}}, 4.4f, 1.6f);
            break;
        case Back::Ponytail:
            doll.AddBall(head.center + Vec3{0, 7, -15}, {3.6f, 3.6f, 3}, Material::Red);
            // The first part goes up and back, away from the head, before the tail falls.
            AddTail(doll, head.center + Vec3{0, 7, -17}, {{0, 1, -4}, {0, -9, -3}, {0, -14, 2}}, 4.6f, 1);
            break;
        case Back::Twintails:
            for (const float side : {-1.0f, 1.0f}) {
                const Vec3 root = head.center + Vec3{side * 14, 7, -5};
                doll.AddBall(root, {3.2f, 3.2f, 3.2f}, Material::Red);
                AddTail(doll, root, {{side * 5, 1, -1}, {side * 2, -11, -1}, {side * -2, -13, 1}}, 4.6f, 1);
            }
            break;
        case Back::Bun:
            doll.AddBall(head.center + Vec3{0, 13, -10}, {6.5f, 6, 6.5f}, Material::Hair);
            doll.AddBall(head.center + Vec3{0, 9.5f, -8}, {6, 2, 6}, Material::Red);
            break;
        case Back::Buns:
            for (const float side : {-1.0f, 1.0f})
                doll.AddBall(head.center + Vec3{side * 12.5f, 12.5f, -3}, {5.6f, 5.6f, 5.6f}, Material::Hair);
            break;
        case Back::Braid: AddBraid(doll, nape); break;
        case Back::Spikes: AddSpikes(doll, head); break;
        case Back::Curls: AddCurls(doll, head); break;
        case Back::Tail: AddTail(doll, nape, {{0, -6, -2}, {0, -12, 1}}, 3, 0.8f); break;
    }
}

// The parts share one HeadShape, so they fit each other. No occluder is added here: MakeHead does
// that for sprites, and the public AddHead leaves it to its caller.
void AddHead(Doll& doll, const Joints& joints, const Style& style, bool isMale) {
    const HeadShape head(joints);
    AddFace(doll, head, isMale);
    // The hair on the top and the back of the head. It leaves the face free.
    doll.AddBall(head.center + Vec3{0, 2.6f, -3},
                 {head.radii.x + 0.9f, head.radii.y + 0.2f, head.radii.z - 0.2f}, Material::Hair);
    doll.AddBall(head.center + Vec3{0, 5, -0.8f}, {13.8f, 12.9f, 13.2f}, Material::Hair);
    AddFringe(doll, head, style.fringe);
    AddSides(doll, head, style.sides);
    AddBack(doll, head, style.back);
}

// The body hides the parts of the head that lie behind it, such as the ends of long hair seen from
// the front.
Doll MakeHead(const Joints& joints, const Style& style, bool isMale) {
    Doll doll;
    AddHead(doll, joints, style, isMale);
    doll.AddOccluder(MakePlainBody(joints));
    return doll;
}

// Changes only the hair. Both the sprites and the palette files get their colours here, so the two
// differ in nothing but the shades of the hair.
Colors MakeHairColors(std::uint32_t hair) {
    Colors colors = MakePeopleColors();
    SetShades(colors, Material::Hair, hair);
    return colors;
}

// Returns the head of players who are cursed with the face of an orc.
Doll MakeOrcHead(const Joints& joints) {
    // There is no hair on the top of this head. The face is the male one, with long ears, tusks
    // and brows added.
    const HeadShape head(joints);
    Doll doll;
    AddFace(doll, head, true);
    for (const float side : {-1.0f, 1.0f}) {
        const Vec3 ear = head.At(side * 88, 4, -1);
        doll.AddLimb(ear, ear + Vec3{side * 10, 5, -1}, 4, 0.9f, Material::Skin);
        doll.AddLimb(head.At(side * 13, -40, 0.2f), head.At(side * 17, -18, 2), 2.1f, 0.7f, Material::White);
        doll.AddLimb(head.At(side * 8, 9, 0), head.At(side * 40, 17, 0.4f), 1.5f, 1.9f, Material::Hair);
    }
    doll.AddOccluder(MakePlainBody(joints));
    return doll;
}

}  // namespace

// `style` must be a number from 1 to 27, as in the file names, hence the - 1. The call goes to the
// other overload, because a row of the table is a Style and not a number.
void AddHead(Doll& doll, const Joints& joints, int style, bool isMale) {
    AddHead(doll, joints, (isMale ? kMen : kWomen)[style - 1], isMale);
}

// Starts a task for each of the 54 hairstyles and one for the orc, and meanwhile makes the 432
// palettes itself. Only at the end does it wait for the sprites. This thread alone uses `files`,
// so the tasks need no lock for it.
void AddHeads(GameFiles& files) {
    struct Head {
        std::string name;
        std::future<FigureSprite> sprite;
    };
    std::vector<Head> heads;
    for (const bool isMale : {false, true}) {
        const std::string sex = isMale ? "남" : "여";
        int number = 0;
        // Both tables must have the same length. Only then is the conditional expression an array,
        // which this loop can go through, and not a pointer.
        for (const Style& style : isMale ? kMen : kWomen) {
            const std::string name = std::to_string(++number) + "_" + sex;
            // `style` refers to a row of the tables, which outlive the tasks. `isMale` is copied,
            // since the loop variable can end before a task does.
            heads.push_back(
                {"인간족\\머리통\\" + sex + "\\" + name, std::async(std::launch::async, [&style, isMale] {
                     return MakeFigureSprite(
                         Layer::Head, MakeHairColors(style.color),
                         [&](const Joints& joints) { return MakeHead(joints, style, isMale); });
                 })});
            // Each hairstyle gets a palette for each colour, with colour numbers from 1. The first
            // one for women is `머리1_여_1.pal`.
            for (std::size_t color = 0; color < std::size(kHairColors); ++color) {
                files.Add("palette\\머리\\머리" + name + "_" + std::to_string(color + 1) + ".pal",
                          WritePalette(MakeHairColors(kHairColors[color])));
            }
        }
    }
    heads.push_back({"이팩트\\orcface", std::async(std::launch::async, [] {
                         // Only the brows use the hair colour on this head.
                         Colors colors = MakeHairColors(kBlack);
                         SetShades(colors, Material::Skin, 0x7fa552);
                         return MakeFigureSprite(Layer::Head, colors, MakeOrcHead);
                     })});
    for (Head& head : heads) head.sprite.get().AddTo(files, head.name);
}
