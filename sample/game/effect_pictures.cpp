// The textures and sprites of which the effects of skills consist. Most of them are a glow in one colour.
#include <algorithm>
#include <cstdio>
#include <initializer_list>
#include <string>

#include "sample/game/game_files.h"
#include "sample/game/glows.h"
#include "sample/game/icons.h"
#include "sample/game/parts.h"
#include "sample/game/picture_sprite.h"

namespace {

// Samples the glow at the centre of each pixel of a square picture. With `hasAlpha`, every pixel
// keeps the full colour and the light goes into its alpha. Without it, the light fades the colour
// to black, as additive blending needs.
Picture PaintGlow(Glow glow, Color color, int size, bool hasAlpha) {
    Picture picture{size, size};
    // Pixels are appended row by row from the top, so `i % size` is the column and `i / size`, an
    // integer division, the row.
    for (int i = 0; i < size * size; ++i) {
        // Maps columns to the range from -1 to 1. The added 0.5 aims at the middle of a pixel and
        // keeps the picture symmetrical: with a size of 64, the first column is at -0.984 and the
        // last at 0.984.
        const float x = (static_cast<float>(i % size) + 0.5f) * 2 / static_cast<float>(size) - 1;
        const float y = (static_cast<float>(i / size) + 0.5f) * 2 / static_cast<float>(size) - 1;
        // The clamp allows a glow function to return values outside 0 to 1 without spoiling the
        // mixed colour or the alpha.
        const float light = std::clamp(glow(x, y), 0.0f, 1.0f);
        picture.pixels.push_back(hasAlpha ? WithAlpha(color, light) : Mix(0xff000000, color, light));
    }
    return picture;
}

// Replaces the dark parts of a glow by magenta, which isn't drawn. So the glow can cover what is behind it,
// without a black square around it.
Picture CutOut(Picture picture) {
    // Brightness is judged by the lowest byte alone, which is blue. So this suits glows whose
    // colour has much blue. With a blue of 0xff, everything below a light of about 0.16 (40 of
    // 255) is cut. The picture must have been painted without alpha, because only then are its dim
    // pixels dark.
    constexpr Color kDim = 0x28, kMagenta = 0xffff00ff;
    for (std::uint32_t& pixel : picture.pixels)
        if ((pixel & 0xff) < kDim) pixel = kMagenta;
    return picture;
}

// Adds a texture. Only textures with alpha and those from `CutOut` can cover what is behind them. All others
// have a black background and are drawn with additive blending, which makes black invisible.
void AddPicture(GameFiles& files, const std::string& name, const Picture& picture) {
    // The ending of the name decides the format. Callers choose `hasAlpha` for `PaintGlow` by the
    // same ending, so both tests must change together. The comparison is case-sensitive: a name in
    // ".TGA" would be written as a bitmap.
    files.Add("texture\\effect\\" + name, name.ends_with(".tga") ? WriteTga(picture) : WriteBmp(picture));
}

// ---- Glows

float WhiteGlow(float, float) { return 1; }
// `MistGlow` is faint, because effects draw many of these images over each other.
float MistGlow(float x, float y) { return 0.1f * CloudsGlow(x, y); }
float ShimmerGlow(float x, float y) { return std::min(0.5f * FlareGlow(x, y) + StarGlow(x, y), 1.0f); }
// Doubling the coordinates halves the star: what `StarGlow` has at 1 now appears at 0.5. Near the
// edges of the picture, `StarGlow` is therefore asked for coordinates up to almost 2.
float SmallStarGlow(float x, float y) { return StarGlow(2 * x, 2 * y); }

// One look and the files that get it. A row may mix bitmaps and TGA files, as the names carry
// their own endings.
struct GlowFiles {
    Glow glow;
    Color color;
    std::initializer_list<const char*> names;
};

constexpr Color kBlue = 0xff5a9cff, kRed = 0xffff5a4a, kYellow = 0xffffdc5a, kGreen = 0xff6af08a,
                kViolet = 0xffb060ff, kBrown = 0xffa87848, kIce = 0xffb0e4ff, kFire = 0xffff8a30;

// clang-format off
const GlowFiles kGlows[] = {
    {BandGlow,        kWhite,     {"ring_white.tga", "ring_jadu.tga"}},
    {BandGlow,        kBlue,      {"ring_blue.tga"}},
    {BeamGlow,        0xffa0c8ff, {"magic_blue.tga"}},
    {BandGlow,        kRed,       {"ring_red.tga", "magic_red.tga"}},
    {BandGlow,        kYellow,    {"ring_yellow.tga"}},
    {BandGlow,        kViolet,    {"ring_purple.tga", "magic_violet.tga"}},
    {BandGlow,        kGreen,     {"magic_green.tga"}},
    {BandGlow,        kBrown,     {"ring_brown.tga"}},
    {BandGlow,        0xff181020, {"ring_black.tga"}},
    {FadeUpGlow,      kWhite,     {"alpha_down.tga"}},
    {FadeDownGlow,    kWhite,     {"alpha_upper.tga"}},
    {ClearingGlow,    kWhite,     {"fullb.tga"}},
    {MiddleGlow,      kWhite,     {"line3.tga", "slash01.tga"}},
    {BeamGlow,        kWhite,     {"alpha_center.tga"}},
    {MiddleGlow,      kYellow,    {"line3y.tga"}},
    {BeamGlow,        kIce,       {"ac_center2.tga"}},
    {WhiteGlow,       kWhite,     {"white02.bmp", "elec1.tga"}},
    {BallGlow,        kWhite,     {"white03.bmp", "whitelight.tga", "b.bmp", "peong1.tga", "peong2.tga", "peong3.tga"}},
    {FlareGlow,       kIce,       {"thunder_center.bmp", "썬더스톰파티클.tga"}},
    {BallGlow,        kIce,       {"glow01.bmp", "glow11.bmp", "lens2.tga"}},
    {BallGlow,        kYellow,    {"glow02.bmp"}},
    {BallGlow,        kFire,      {"glow03.bmp"}},
    {BallGlow,        kViolet,    {"glow04.bmp", "glow12b .bmp"}},
    {FlareGlow,       kWhite,     {"explosive_1_128.bmp", "safeline.bmp"}},
    {ShimmerGlow,     kWhite,     {"pikapika2.bmp"}},
    {StarGlow,        kWhite,     {"lens1.tga", "pok1.tga"}},
    {StarGlow,        kYellow,    {"pok2.tga", "pokjuk_d.bmp"}},
    {StarGlow,        kIce,       {"pok3.tga"}},
    {StarGlow,        kViolet,    {"thunder_pang.bmp", "thunder_plazma_blast_a.bmp", "thunder_plazma_blast_b.bmp"}},
    {BoltGlow,        kIce,       {"번개1.bmp"}},
    {CrystalGlow,     kIce,       {"icearrow.tga", "freeze_a.bmp", "freeze_a_small.bmp", "얼음결정체1.tga", "e9_snow.tga"}},
    {HoopGlow,        kWhite,     {"cir0002.bmp", "cir0002.tga", "emp shock.tga", "guardk2.tga"}},
    {HoopGlow,        kYellow,    {"aaa copy.bmp"}},
    {HoopGlow,        kFire,      {"firering.tga"}},
    {MiddleGlow,      kIce,       {"shockwave_c.bmp"}},
    {PuffGlow,        kWhite,     {"smoke.tga", "fashasha.tga", "mpa3.tga", "cloud1.tga", "cloud2.tga", "cloud4.tga"}},
    {PuffGlow,        kBrown,     {"콰그마이어.tga"}},
    {PuffGlow,        kGreen,     {"poison_f.bmp"}},
    {ThickCloudsGlow, kWhite,     {"cloud11.tga"}},
    {CloudsGlow,      kWhite,     {"storm2.tga"}},
    {GustGlow,        kWhite,     {"270바람.tga"}},
    {CloudsGlow,      kFire,      {"대폭발.tga"}},
    {MistGlow,        kWhite,     {"fog1.tga", "fog2.tga", "fog3.tga"}},
    {SwirlGlow,       kWhite,     {"twirl.bmp", "twirl_soft.bmp", "endure.tga"}},
    {SwirlGlow,       kIce,       {"구체2.bmp", "구체3.bmp"}},
    {SwirlGlow,       kViolet,    {"구체4.bmp", "구체5.bmp"}},
    {SwirlGlow,       kFire,      {"구체12.bmp", "구체14.bmp", "구체15.bmp"}},
    {MagicCircleGlow, kGreen,     {"mjin.tga"}},
    {MagicCircleGlow, kViolet,    {"mjin2.tga", "마법진2-1.bmp", "마법진2-2.bmp", "마법진2-3.bmp"}},
    {MagicCircleGlow, kBlue,      {"freezing_circle.bmp", "w_comp_00.tga", "마법진1-1.bmp", "마법진1-2.bmp", "마법진1-3.bmp"}},
    {MagicCircleGlow, kYellow,    {"priest_spell.bmp", "guardk.tga", "성체강복.tga"}},
    {AimGlow,         kRed,       {"lockon128.tga", "target3.bmp"}},
    {AimGlow,         kGreen,     {"party.tga"}},
    {RockGlow,        0xffc8b8a0, {"bbbb.bmp"}},
    {RockGlow,        0xff786858, {"stone_part.bmp"}},
    {FlameGlow,       kIce,       {"freezing_stick.bmp"}},
    {FacetsGlow,      0xffc8b8a0, {"stone.bmp"}},
    {FacetsGlow,      kIce,       {"ice.tga"}},
    {LeavesGlow,      kBlue,      {"blue_ivy.bmp"}},
    {LeavesGlow,      kFire,      {"fire_ivy.bmp"}},
    {TreeGlow,        kGreen,     {"ef_epitree.tga"}},
    {BladeGlow,       kViolet,    {"purpleslash.tga"}},
    {CrossGlow,       kWhite,     {"cross_old.bmp"}},
    {HeartGlow,       0xffff7aa0, {"kiss.bmp", "kiss2.bmp"}},
    {PuffGlow,        kIce,       {"ghost.bmp"}},
    {MagicCircleGlow, kWhite,     {"spiderweb.tga", "w_comp_24.tga"}},
    {FallsGlow,       kBlue,      {"pond_water.bmp", "waterfall11.tga", "waterfall12.tga", "waterfall13.tga"}},
    {FallsGlow,       kFire,      {"waterfall31.tga", "waterfall32.tga", "waterfall33.tga"}},
    {BubbleGlow,      kIce,       {"waterp1.tga"}},
    {BubbleGlow,      kBlue,      {"water_out_a.bmp", "water_out_b.bmp", "water_out_c.bmp"}},
    {HoopGlow,        kWhite,     {"ring_liner.tga"}},
};
// clang-format on

void AddGlows(GameFiles& files) {
    constexpr int kSize = 64;
    for (const GlowFiles& row : kGlows) {
        // The glow is painted anew for each name, because the ending decides about the alpha. In
        // the row of "white03.bmp" and "whitelight.tga", the first gets a black background and the
        // second a transparent one. The conversion to `std::string` is needed for `ends_with`.
        for (const std::string name : row.names)
            AddPicture(files, name, PaintGlow(row.glow, row.color, kSize, name.ends_with(".tga")));
    }
}

// Adds glows without their dark parts. These can cover what is behind them.
void AddCutOuts(GameFiles& files) {
    constexpr int kSize = 64;
    struct CutOut {
        // Relative to the "texture" folder, unlike the names in `kGlows`, because not all of these
        // files belong in "effect".
        const char* name;
        Glow glow;
        Color color = kWhite;
    };
    // As only the first row names its type, the others are plain braces. Rows without a colour
    // fall back to `kWhite`.
    for (const CutOut& row : {CutOut{"effect\\wing003.bmp", PinionsGlow},
                              {"effect\\a01.bmp", StarGlow},
                              {"effect\\white01.bmp", BallGlow},
                              {"effect\\sand1.bmp", PuffGlow, 0xffc8a070},
                              {"pe_fur1_01.bmp", HeartGlow, 0xffd8b890}}) {
        Painter painter(kSize, kSize);
        const Picture picture = PaintGlow(row.glow, row.color, kSize, true);
        // The glow is painted with alpha, although the file is a bitmap. Blending it into an empty
        // painter hands the transparency to the painter, which then makes the colour-keyed
        // picture. Unlike in `CutOut`, the colour of the glow doesn't matter for what is cut.
        for (int i = 0; i < kSize * kSize; ++i) painter.Blend(i % kSize, i / kSize, picture.pixels[i]);
        files.Add("texture\\" + std::string(row.name), WriteBmp(painter.GetColorKeyedPicture()));
    }
}

// ---- Numbered textures: the frames of animations, and variants from which effects choose

struct GlowSeries {
    Glow glow;
    Color color;
    // This is used as a format for `snprintf`, so it must contain exactly one conversion for an
    // `int`, and a literal percent sign would have to be doubled. "%02d" pads with zeros: the
    // first torch is "torch_red01.bmp".
    const char* name;  // "%d" stands for the number of the image, from `first` to `last`.
    int first, last;
    // Needs a name that ends in ".bmp", because `CutOut` looks for dark pixels and a picture with
    // alpha has none.
    bool isCutOut = false;
};

// clang-format off
constexpr GlowSeries kSeries[] = {
    {FlameGlow,       0xffff8030, "torch_red%02d.bmp",     1, 13},
    {FlameGlow,       0xff70ff60, "torch_green%02d.bmp",   1, 13},
    {FlameGlow,       0xffb060ff, "torch_violet%02d.bmp",  1, 13},
    {BandGlow,        0xffffa030, "ybfire_%02d.bmp",       1, 4},
    {FlameGlow,       0xffff9040, "불화살%d.tga",          1, 6},
    {StarGlow,        0xffff9040, "폭발%d.tga",            1, 8},
    {FlameGlow,       0xffffffff, "super%d.bmp",           1, 5},
    {PuffGlow,        0xffb8a890, "dust%02d.bmp",          1, 9},
    {BubbleGlow,      0xffa0d8ff, "w_bubble%02d.tga",      1, 27},
    {FallsGlow,       0xff70b0ff, "w_a_water_%02d.tga",    0, 29},
    {FallsGlow,       0xff70b0ff, "w_b_water_%02d.tga",    0, 29},
    {FallsGlow,       0xff70b0ff, "w_c_water_%02d.tga",    0, 29},
    {SwirlGlow,       0xff90c8ff, "w_c_%02d.tga",          0, 50},
    {BladeGlow,       0xffffe0a0, "hanmoon%d.tga",         1, 7},
    {FlareGlow,       0xffa0b8ff, "thunder_ball_%04d.bmp", 1, 6},
    {BladeGlow,       0xff90c8ff, "sonic_wave%d.tga",      1, 4},
    {SmallStarGlow,   0xffffffff, "star%02d.bmp",          1, 6},
    {CrystalGlow,     0xffffffff, "e9_snow%02d.tga",       1, 3},
    {SwirlGlow,       0xffd0d8ff, "tv-%d.bmp",             1, 8, true},
    {MagicCircleGlow, 0xffe0c0ff, "spell_%02d.bmp",        1, 8},
};
// clang-format on

void AddSeries(GameFiles& files) {
    constexpr int kSize = 32;
    for (const GlowSeries& row : kSeries) {
        // `last` is included, so a row from 0 to 29 makes 30 textures.
        for (int number = row.first; number <= row.last; ++number) {
            char name[64];
            // `snprintf` cuts off a name that doesn't fit instead of writing past the buffer. The
            // limit counts bytes, not letters, so Korean names use it up faster.
            std::snprintf(name, sizeof name, row.name, number);
            // Changes the colour from image to image, so that the animation is visible.
            const float share = static_cast<float>(number % 5) / 12;
            // The share of white runs through 0, 1/12, 2/12, 3/12 and 4/12 and starts again at
            // every number that is divisible by 5. Rows that are already white look the same in
            // all their images.
            const Picture picture = PaintGlow(row.glow, Mix(row.color, kWhite, share), kSize,
                                              std::string(name).ends_with(".tga"));
            AddPicture(files, name, row.isCutOut ? CutOut(picture) : picture);
        }
    }
    // A loop over the bare literal would also visit its terminating null character and add a
    // seventh texture. The `std::string` has just the six letters.
    for (const char letter : std::string("abcdef"))
        AddPicture(files, "thunder_ball_" + std::string(1, letter) + ".bmp",
                   PaintGlow(BallGlow, 0xffa0b8ff, kSize, false));
}

// ---- Words and symbols

struct Sign {
    const char* name;
    const char* text;
    Color color;
    // In pixels. The width is always 64. Words have a height of 32 or 16, because effects draw them two or
    // four times as wide as high.
    int height = 64;
};

// The height also decides the size of the letters in `AddTextPictures`: everything lower than 64
// counts as a word and gets small letters. The ending of the name again selects the format.
constexpr Sign kSigns[] = {
    {"success.bmp", "Success", 0xff80ff90, 32},
    {"failed.bmp", "Failed", 0xffff8070, 32},
    {"agi_up.bmp", "AGI", 0xff90e0ff, 32},
    {"dex_agi_up.bmp", "DEX", 0xffffe080, 32},
    {"slow.bmp", "Slow", 0xffb0a0ff, 16},
    {"curse.bmp", "†", 0xffd080ff},
    {"zz.bmp", "zZ", 0xffd0e8ff},
    {"soul_s.tga", "S", 0xffc0e0ff},
    {"soul_o.tga", "O", 0xffc0e0ff},
    {"soul_u.tga", "U", 0xffc0e0ff},
    {"soul_l.tga", "L", 0xffc0e0ff},
    {"soul_i.tga", "I", 0xffc0e0ff},
    {"soul_n.tga", "N", 0xffc0e0ff},
    {"soul_k.tga", "K", 0xffc0e0ff},
    {"melody_a.bmp", "♪", 0xffffe080},
    {"melody_b.bmp", "♬", 0xff90e0ff},
    {"베놈_상태.bmp", "~", 0xffb070ff},
    {"빙결_상태.bmp", "*", 0xffa0e0ff},
    {"발화_상태.bmp", "!", 0xffff8040},
    {"blast_mine##clock.bmp", "12", 0xffffffff},
};

void AddTextPictures(GameFiles& files) {
    constexpr int kSize = 64;
    // Shared by the signs and the two numbered series below. The default height makes a square
    // picture.
    const auto add = [&](const std::string& name, const char* text, Color color, int height = 64) {
        Painter painter(kSize, height);
        // Low pictures hold whole words, so their letters are small. In a square picture, the
        // length of the text decides. It is counted in bytes, so a symbol such as "♪" takes more
        // than one and gets 36, like "zZ", while "S" gets 44.
        const float size = height < kSize ? 15 : std::string_view(text).size() > 1 ? 36 : 44;
        // Centres the text vertically, taking the visible height of the letters as 0.7 of their
        // size. For a height of 32 and a size of 15, that is (32 - 10.5) / 2 = 10.75.
        const float top = (static_cast<float>(height) - size * 0.7f) / 2;
        // A dark copy, one pixel further right and down, serves as a shadow. It has to be drawn
        // first, or it would cover the coloured text.
        painter.DrawText(33, top + 1, text, size, 0xff101018, Align::Center, true);
        painter.DrawText(32, top, text, size, color, Align::Center, true);
        files.Add("texture\\effect\\" + name, name.ends_with(".tga")
                                                  ? WriteTga(painter.GetPicture())
                                                  : WriteBmp(painter.GetColorKeyedPicture()));
    };
    for (const Sign& sign : kSigns) add(sign.name, sign.text, sign.color, sign.height);
    // Odd numbers show "x" and even ones "+", so the sign seems to turn when the images follow
    // each other.
    for (int i = 1; i <= 16; ++i)
        add("asura" + std::to_string(i) + ".tga", i % 2 == 0 ? "+" : "x", 0xffff9060);
    // The pointer from `c_str()` is valid until the call of `add` ends, because the temporary
    // string lives as long as the whole expression. `add` must not keep it. The 10 has two
    // characters and so gets the smaller letters.
    for (int i = 1; i <= 10; ++i)
        add("회전카운터" + std::to_string(i) + ".tga", std::to_string(i).c_str(), kWhite);
    for (int i = 1; i <= 14; ++i) {
        Painter card(kSize, kSize);
        card.Fill(Box(14, 2, 36, 60, 4), 0xfff4ecd8);
        // The frame repeats the box of the card, so that it follows its edge. Change both
        // together.
        card.Fill(Ring(Box(14, 2, 36, 60, 4), 2), 0xff8060a0);
        card.DrawText(32, 24, std::to_string(i), 20, 0xff604080, Align::Center, true);
        // Numbers below 10 get a leading zero: "tarot01.tga", but "tarot10.tga".
        files.Add("texture\\effect\\tarot" + std::string(i < 10 ? "0" : "") + std::to_string(i) + ".tga",
                  WriteTga(card.GetPicture()));
    }
}

// ---- Objects

struct IconPicture {
    const char* name;
    void (*draw)(const Icon&);
};

void AddIconPictures(GameFiles& files) {
    constexpr int kSize = 64;
    // Each row has one name here, so drawings that serve two files, such as the knife and the
    // shield, appear in two rows.
    constexpr IconPicture kIconPictures[] = {
        {"sword.bmp", [](const Icon& icon) { icon.DrawSword(); }},
        {"throw.bmp", [](const Icon& icon) { icon.DrawKnife(); }},
        {"토마.bmp", [](const Icon& icon) { icon.DrawKnife(); }},
        {"shield.bmp", [](const Icon& icon) { icon.DrawShield(); }},
        {"shield_boomerang.bmp", [](const Icon& icon) { icon.DrawShield(); }},
        {"coin_a.bmp", [](const Icon& icon) { icon.DrawCoin(); }},
        {"idun_apple.bmp", [](const Icon& icon) { icon.DrawApple(); }},
        {"pocket.bmp", [](const Icon& icon) { icon.DrawRibbon(); }},
        {"레드젬스톤.bmp", [](const Icon& icon) { icon.DrawPotion(0xffff5040); }},
        {"블루젬스톤.bmp", [](const Icon& icon) { icon.DrawPotion(0xff5080ff); }},
        {"옐로우젬스톤.bmp", [](const Icon& icon) { icon.DrawPotion(0xffffd040); }},
    };
    for (const IconPicture& thing : kIconPictures) {
        Painter painter(kSize, kSize);
        // The icon starts at 2 and is 60 wide, which leaves a margin of 2 pixels on each side of
        // the 64.
        thing.draw(Icon(painter, {2, 2}, kSize - 4));
        files.Add("texture\\effect\\" + std::string(thing.name), WriteBmp(painter.GetColorKeyedPicture()));
    }
    // `side` is -1 for a left foot and 1 for a right one. The explicit `std::pair` in the first
    // entry fixes the type of the list.
    for (const auto& [name, side] :
         {std::pair{"foot_l2.tga", -1}, {"foot_r2.tga", 1}, {"foot_l_b.tga", -1}, {"foot_r_b.tga", 1}}) {
        Painter foot(32, 32);
        // Shifts the small rear ellipse against the large one, which stays at 16. It lies at 18
        // for a left foot and at 14 for a right one, so the two prints mirror each other.
        const auto aside = static_cast<float>(2 * side);
        foot.Fill(Ellipse(16, 12, 5, 8), 0xff201810);
        foot.Fill(Ellipse(16 - aside, 25, 4, 4), 0xff201810);
        files.Add("texture\\effect\\" + std::string(name), WriteTga(foot.GetPicture()));
    }
}

// ---- Sprites

struct SparkSprite {
    const char* name;
    Glow glow;
    Color color;
    // The width and height of the largest frame in pixels. The functions below derive the smaller
    // frames from it.
    int size;
};

constexpr int kSides = 8;
// Eight groups of eight directions, which makes 64 actions. The monsters' sprites get this many,
// while the other repeated sprites here have one action for each of the eight sides.
constexpr int kMonsterActions = 8 * kSides;

// Paints one frame of a glow. `size` is passed separately and `row.size` isn't read, so that
// callers can vary it from frame to frame.
void AddFrame(PictureSprite& sprite, const SparkSprite& row, int size, int height) {
    const Picture picture = PaintGlow(row.glow, row.color, size, true);
    Painter painter(size, size);
    for (int i = 0; i < size * size; ++i) painter.Blend(i % size, i / size, picture.pixels[i]);
    const float middle = static_cast<float>(size) / 2;
    // The anchor follows the size of the frame, so frames of different sizes stay centred on the
    // same point. A positive `height` puts the anchor below the middle, which raises the picture:
    // for a size of 96 and a height of 36, it is at (48, 84).
    sprite.AddFrame(painter, {middle, middle + static_cast<float>(height)});
}

// Makes a short, endlessly usable twinkle of four frames. `folder` must end with a backslash,
// because the name is appended to it directly.
void AddSprite(GameFiles& files, const std::string& folder, const SparkSprite& row, int actions) {
    constexpr int kFrames = 4;
    PictureSprite sprite;
    sprite.BeginAction(4);
    // The sizes alternate between the full size and 2 pixels less, for example 40, 38, 40, 38. An
    // even step keeps the middle of an even size on a whole pixel.
    for (int frame = 0; frame < kFrames; ++frame)
        AddFrame(sprite, row, row.size - frame % 2 * 2, 0);  // The size changes, so the sprite twinkles.
    // A glow has no front or back, so the finished action is repeated for the other directions
    // instead of being painted again.
    sprite.RepeatAction(actions);
    sprite.AddTo(files, folder + row.name);
}

// Adds a sprite that grows once to its full size. It appears in front of the actor for whom the effect is
// shown.
void AddFlash(GameFiles& files, const SparkSprite& row) {
    constexpr int kFrames = 10, kHeight = 36;
    PictureSprite sprite;
    sprite.BeginAction(4);
    // The size grows in equal steps from 4/13 to 13/13: a flash of 96 starts at 29 and reaches 96
    // in the tenth frame. The multiplication must come before the integer division, or all frames
    // but the last would have a size of 0.
    for (int frame = 0; frame < kFrames; ++frame)
        AddFrame(sprite, row, row.size * (frame + 4) / (kFrames + 3), kHeight);
    sprite.RepeatAction(kSides);
    sprite.AddTo(files, "이팩트\\" + std::string(row.name));
}

// Adds the cross of the blessing. The effect removes it after 76 frames, while it is still bright, so it
// shrinks in the last of them.
void AddBlessingCross(GameFiles& files) {
    constexpr SparkSprite kCross{"축복", CrossGlow, 0xffffffd0, 48};
    // The cross keeps its full size for 76 - 12 = 64 frames and shrinks in the other 12. If the
    // effect's duration changes, `kFrames` has to follow.
    constexpr int kFrames = 76, kSmallerFrames = 12;
    PictureSprite sprite;
    sprite.BeginAction(4);
    AddFrame(sprite, kCross, kCross.size, 0);
    // The bright part is one picture that is held, so the sprite needs only 13 pictures instead of
    // 76.
    sprite.HoldFrame(kFrames - kSmallerFrames);
    // Counts down, and divides by 13 rather than 12. So the first of these frames is already
    // smaller than the held one (48 * 12 / 13 = 44), and the last still has 3 pixels instead of
    // none.
    for (int left = kSmallerFrames; left > 0; --left)
        AddFrame(sprite, kCross, kCross.size * left / (kSmallerFrames + 1), 0);
    sprite.AddTo(files, "이팩트\\축복");
}

// These loop. Their sizes are even, which puts the anchor of every frame on a whole pixel.
constexpr SparkSprite kSprites[] = {
    {"particle1", StarGlow, 0xffb0ffd0, 40},
    {"particle2", StarGlow, 0xff90c8ff, 40},
    {"particle3", StarGlow, 0xffffe070, 40},
    {"particle4", StarGlow, 0xffff9070, 40},
    {"particle5", StarGlow, 0xffd090ff, 40},
    {"particle6", StarGlow, 0xffffffff, 40},
    {"particle7", BallGlow, 0xffff7060, 24},
    {"fireball", BallGlow, 0xffffe0b0, 56},
    {"sight", FlameGlow, 0xffffa040, 32},
    {"torch_01", FlameGlow, 0xffffa040, 40},
    {"poisonhit", BubbleGlow, 0xffa0e060, 28},
    {"darkbreath", PuffGlow, 0xff9060c0, 48},
    {"waterball", BubbleGlow, 0xff70b0ff, 40},
    {"굴뚝연기", PuffGlow, 0xffd8d8d8, 48},
    {"ef_snow", CrystalGlow, 0xffffffff, 16},
    {"sakura01", HeartGlow, 0xffffb8d0, 44},
    {"단풍", HeartGlow, 0xffff9040, 36},
    {"깃털1", WingGlow, 0xffffffff, 20},
    {"깃털2", WingGlow, 0xffe8f0ff, 20},
    {"성수뜨기", BubbleGlow, 0xffa0e0ff, 32},
    {"썬더스톰", BoltGlow, 0xffa0c8ff, 64},
    {"창", FlameGlow, 0xffe0f0ff, 48},
    {"유령", PuffGlow, 0xffc0e0ff, 48},
    {"박쥐", BatGlow, 0xff705080, 32},
    {"천사", AngelGlow, 0xfffff8e0, 56},
    {"천사날개", WingsGlow, 0xffffffff, 56},
    {"한복천사", AngelGlow, 0xffffd0e0, 56},
    {"한복천사(날개)", WingsGlow, 0xffffe8f0, 56},
    {"크리스마스", StarGlow, 0xffff6060, 48},
    {"동전", BallGlow, 0xffffd850, 16},
    {"chareffect", HoopGlow, 0xffffffff, 48},
    {"m_ef04", StarGlow, 0xffa0e0ff, 48},
    {"화염진", FlameGlow, 0xffff8040, 48},
    {"플레어스피어", FlameGlow, 0xffff7040, 48},
    {"라이트닝스피어", BoltGlow, 0xfffff080, 48},
    {"블라인드스피어", PuffGlow, 0xff8080a0, 48},
    {"포이즌스피어", BubbleGlow, 0xffa0e060, 48},
    {"프리징스피어", CrystalGlow, 0xffa0e0ff, 48},
    {"기본트랩", HoopGlow, 0xffffffff, 56},
    {"담황색트랩", HoopGlow, 0xffffe8a0, 56},
    {"암청색트랩", HoopGlow, 0xff6080c0, 56},
    {"자홍색트랩", HoopGlow, 0xffff70d0, 56},
    {"청록색트랩", HoopGlow, 0xff60e0d0, 56},
    {"데몬스트레이션", FlameGlow, 0xffff7040, 48},
    {"스톱", CrossGlow, 0xffff6060, 40},
    {"침투경_", BallGlow, 0xffffe0a0, 40},
    {"헌드레드스피어", BladeGlow, 0xffd0e8ff, 64},
    {"남_로켓트펀치", BallGlow, 0xffffd0a0, 40},
};

// These play once and start at less than a third of the given size. They go to the same folder as
// `kSprites`, so a name must not appear in both tables.
constexpr SparkSprite kFlashes[] = {
    {"vallentine", StarGlow, 0xffff90b0, 96},      {"05vallentine", StarGlow, 0xffffb0c0, 96},
    {"vo2effect", StarGlow, 0xffffe080, 96},       {"item_thunder", StarGlow, 0xffffff80, 96},
    {"m_ef01", StarGlow, 0xffff9050, 96},          {"m_ef02", StarGlow, 0xffffe0a0, 96},
    {"m_ef06", StarGlow, 0xffc0ffa0, 96},          {"m_ef07", StarGlow, 0xffffffff, 96},
    {"폭죽_러브", StarGlow, 0xffff80a0, 96},       {"폭죽_화이트데이", StarGlow, 0xffffffff, 96},
    {"폭죽_발렌타인", StarGlow, 0xffff90d0, 96},   {"폭죽_생일", StarGlow, 0xffffe070, 96},
    {"폭죽_크리스마스", StarGlow, 0xff90ff90, 96}, {"데스페라도", StarGlow, 0xffffd070, 96},
    {"래피드샤워", StarGlow, 0xffffe0a0, 96},      {"매지컬불릿", StarGlow, 0xffd0a0ff, 96},
    {"스프레드", StarGlow, 0xffffc080, 96},        {"트래킹", StarGlow, 0xffff6060, 96},
    {"트리플액션", StarGlow, 0xffffe060, 96},      {"mobile_ef04", StarGlow, 0xff90e0ff, 96},
    {"mashofa", StarGlow, 0xffc090ff, 96},         {"soule", StarGlow, 0xffa0c0ff, 96},
    {"파이로테크닉", StarGlow, 0xffffa060, 96},    {"fast", BladeGlow, 0xffd0f0ff, 96},
    {"그림자베기", BladeGlow, 0xff9080c0, 96},     {"안개베기", BladeGlow, 0xffd0e8ff, 96},
    {"일섬", BladeGlow, 0xffffffff, 96},           {"캐슬링", BladeGlow, 0xffe0e8ff, 96},
    {"히터", FlameGlow, 0xffff9050, 96},           {"magma_flow", FlameGlow, 0xffff6030, 96},
    {"블래스트", FlameGlow, 0xffffb060, 96},       {"블러드러스트", FlameGlow, 0xffff5060, 96},
    {"item_cloud", PuffGlow, 0xffe8f0ff, 96},      {"item_curse", PuffGlow, 0xffa070c0, 96},
    {"item_zzz", PuffGlow, 0xffd0e0ff, 96},        {"item_rain", PuffGlow, 0xff90c0ff, 96},
    {"다다미", PuffGlow, 0xffd0c080, 96},          {"어스퀘이크", PuffGlow, 0xffc0a070, 96},
    {"거스트", PuffGlow, 0xffd0ffe0, 96},          {"업히벌", PuffGlow, 0xffc0a060, 96},
    {"와일드스톰", PuffGlow, 0xffd0f0ff, 96},      {"커즈드소일", PuffGlow, 0xff806050, 96},
    {"페트롤로지", PuffGlow, 0xffa09080, 96},      {"트로픽", PuffGlow, 0xffa0ffb0, 96},
    {"silent_brz", PuffGlow, 0xffd0f0e0, 96},      {"아쿠아플레이", BubbleGlow, 0xff70b0ff, 96},
    {"칠리에어", CrystalGlow, 0xffc0f0ff, 96},     {"쿨러", CrystalGlow, 0xff90d0ff, 96},
    {"합격_", HoopGlow, 0xffff7070, 96},           {"m_ef03", StarGlow, 0xffffc0ff, 96},
    {"m_ef05", HeartGlow, 0xffc04870, 64},         {"cconfine", HoopGlow, 0xffa0a0c0, 96},
    {"wink", HeartGlow, 0xffff90b0, 96},           {"fvoice", StarGlow, 0xffffe0a0, 96},
};

// Sprites from the monsters' folder that appear in the effects of skills.
constexpr SparkSprite kMonsters[] = {
    {"stapo", BallGlow, 0xffb070ff, 64},          {"ancient_tree", PuffGlow, 0xffa0ff90, 64},
    {"mavka_bullet", StarGlow, 0xffb0ffb0, 40},   {"breeze", PuffGlow, 0xffe0f0ff, 40},
    {"mavka", AngelGlow, 0xffb0ffb0, 64},         {"워그", PuffGlow, 0xffc0a080, 56},
    {"violy", AngelGlow, 0xffffc0e0, 64},         {"succubus", BatGlow, 0xffff80b0, 64},
    {"mineral", CrystalGlow, 0xff90e0ff, 48},     {"ktullanux", PuffGlow, 0xffd0e8ff, 72},
    {"garm", PuffGlow, 0xffb0c8ff, 64},           {"miyabi_ningyo", AngelGlow, 0xffffd0d0, 64},
    {"garden_keeper", AngelGlow, 0xffa0d080, 56}, {"ifrit", FlameGlow, 0xffff8040, 72},
    {"ginseng_bullet", BallGlow, 0xffffd0a0, 32}, {"nepenthes2_bullet", BubbleGlow, 0xffa0e060, 32},
    {"imp", FlameGlow, 0xffff7050, 40},           {"geographer", StarGlow, 0xfff0e080, 56},
};

void AddSprites(GameFiles& files) {
    for (const SparkSprite& row : kSprites) AddSprite(files, "이팩트\\", row, kSides);
    for (const SparkSprite& row : kFlashes) AddFlash(files, row);
    AddBlessingCross(files);
    // Monsters have more actions than effects. The glow is repeated for all 64, so that it shows
    // whichever of them is requested.
    for (const SparkSprite& row : kMonsters) AddSprite(files, "몬스터\\", row, kMonsterActions);
}

}  // namespace

// The steps share nothing but `files` and constant tables, so none of them needs the result of
// another.
void AddEffectPictures(GameFiles& files) {
    // Doesn't use `AddPicture`, because that would put the file into the "effect" folder. With
    // additive blending, one image adds at most 16 of 255 to each channel, so it takes about
    // sixteen on top of each other to reach white.
    files.Add("texture\\smoke2.bmp",  // Dark, because the effect draws many of these over each other.
              WriteBmp(PaintGlow(PuffGlow, 0xff101010, 64, false)));
    AddGlows(files);
    AddCutOuts(files);
    AddSeries(files);
    AddTextPictures(files);
    AddIconPictures(files);
    AddSprites(files);
}
