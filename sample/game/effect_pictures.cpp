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

Picture PaintGlow(Glow glow, Color color, int size, bool hasAlpha) {
    Picture picture{size, size};
    for (int i = 0; i < size * size; ++i) {
        const float x = (static_cast<float>(i % size) + 0.5f) * 2 / static_cast<float>(size) - 1;
        const float y = (static_cast<float>(i / size) + 0.5f) * 2 / static_cast<float>(size) - 1;
        const float light = std::clamp(glow(x, y), 0.0f, 1.0f);
        picture.pixels.push_back(hasAlpha ? WithAlpha(color, light) : Mix(0xff000000, color, light));
    }
    return picture;
}

// Replaces the dark parts of a glow by magenta, which isn't drawn. So the glow can cover what is behind it,
// without a black square around it.
Picture CutOut(Picture picture) {
    constexpr Color kDim = 0x28, kMagenta = 0xffff00ff;
    for (std::uint32_t& pixel : picture.pixels)
        if ((pixel & 0xff) < kDim) pixel = kMagenta;
    return picture;
}

// Adds a texture. Only textures with alpha and those from `CutOut` can cover what is behind them. All others
// have a black background and can only be added to the colours behind them.
void AddPicture(GameFiles& files, const std::string& name, const Picture& picture) {
    files.Add("texture\\effect\\" + name, name.ends_with(".tga") ? WriteTga(picture) : WriteBmp(picture));
}

// ---- Glows

float White(float, float) { return 1; }
// Faint, because effects draw many of these over each other.
float Mist(float x, float y) { return 0.1f * Clouds(x, y); }
float Shimmer(float x, float y) { return std::min(0.5f * Flare(x, y) + Star(x, y), 1.0f); }
float SmallStar(float x, float y) { return Star(2 * x, 2 * y); }

struct GlowFiles {
    Glow glow;
    Color color;
    std::initializer_list<const char*> names;
};

constexpr Color kBlue = 0xff5a9cff, kRed = 0xffff5a4a, kYellow = 0xffffdc5a, kGreen = 0xff6af08a,
                kViolet = 0xffb060ff, kBrown = 0xffa87848, kIce = 0xffb0e4ff, kFire = 0xffff8a30;

// clang-format off
const GlowFiles kGlows[] = {
    {Band,        kWhite,     {"ring_white.tga", "ring_jadu.tga"}},
    {Band,        kBlue,      {"ring_blue.tga"}},
    {Beam,        0xffa0c8ff, {"magic_blue.tga"}},
    {Band,        kRed,       {"ring_red.tga", "magic_red.tga"}},
    {Band,        kYellow,    {"ring_yellow.tga"}},
    {Band,        kViolet,    {"ring_purple.tga", "magic_violet.tga"}},
    {Band,        kGreen,     {"magic_green.tga"}},
    {Band,        kBrown,     {"ring_brown.tga"}},
    {Band,        0xff181020, {"ring_black.tga"}},
    {FadeUp,      kWhite,     {"alpha_down.tga"}},
    {FadeDown,    kWhite,     {"alpha_upper.tga"}},
    {Clearing,    kWhite,     {"fullb.tga"}},
    {Middle,      kWhite,     {"line3.tga", "slash01.tga"}},
    {Beam,        kWhite,     {"alpha_center.tga"}},
    {Middle,      kYellow,    {"line3y.tga"}},
    {Beam,        kIce,       {"ac_center2.tga"}},
    {White,       kWhite,     {"white02.bmp", "elec1.tga"}},
    {Ball,        kWhite,     {"white03.bmp", "whitelight.tga", "b.bmp", "peong1.tga", "peong2.tga", "peong3.tga"}},
    {Flare,       kIce,       {"thunder_center.bmp", "썬더스톰파티클.tga"}},
    {Ball,        kIce,       {"glow01.bmp", "glow11.bmp", "lens2.tga"}},
    {Ball,        kYellow,    {"glow02.bmp"}},
    {Ball,        kFire,      {"glow03.bmp", "meteo_comet_b.bmp", "meteo_comet_c.bmp"}},
    {Ball,        kViolet,    {"glow04.bmp", "glow12b .bmp"}},
    {Flare,       kWhite,     {"explosive_1_128.bmp", "safeline.bmp"}},
    {Shimmer,     kWhite,     {"pikapika2.bmp"}},
    {Star,        kWhite,     {"lens1.tga", "pok1.tga"}},
    {Star,        kYellow,    {"pok2.tga", "pokjuk_d.bmp"}},
    {Star,        kIce,       {"pok3.tga"}},
    {Star,        kViolet,    {"thunder_pang.bmp", "thunder_plazma_blast_a.bmp", "thunder_plazma_blast_b.bmp"}},
    {Bolt,        kIce,       {"번개1.bmp"}},
    {Bolt,        kViolet,    {"lord_blast_stick_a.bmp", "lord_stick_plazma_a.bmp", "lord_stick_plazma_b.bmp", "lord_stick_plazma_c.bmp"}},
    {Crystal,     kIce,       {"icearrow.tga", "freeze_a.bmp", "freeze_a_small.bmp", "얼음결정체1.tga", "e9_snow.tga"}},
    {Hoop,        kWhite,     {"cir0002.bmp", "cir0002.tga", "emp shock.tga", "guardk2.tga"}},
    {Hoop,        kYellow,    {"aaa copy.bmp"}},
    {Hoop,        kFire,      {"firering.tga"}},
    {Middle,      kIce,       {"shockwave_c.bmp"}},
    {Puff,        kWhite,     {"smoke.tga", "fashasha.tga", "mpa3.tga", "cloud1.tga", "cloud2.tga", "cloud4.tga"}},
    {Puff,        kBrown,     {"콰그마이어.tga"}},
    {Puff,        kGreen,     {"poison_f.bmp"}},
    {ThickClouds, kWhite,     {"cloud11.tga"}},
    {Clouds,      kWhite,     {"storm2.tga"}},
    {Gust,        kWhite,     {"270바람.tga"}},
    {Clouds,      kFire,      {"대폭발.tga"}},
    {Mist,        kWhite,     {"fog1.tga", "fog2.tga", "fog3.tga"}},
    {Swirl,       kWhite,     {"twirl.bmp", "twirl_soft.bmp", "endure.tga"}},
    {Swirl,       kIce,       {"구체2.bmp", "구체3.bmp"}},
    {Swirl,       kViolet,    {"구체4.bmp", "구체5.bmp"}},
    {Swirl,       kFire,      {"구체12.bmp", "구체14.bmp", "구체15.bmp"}},
    {MagicCircle, kGreen,     {"mjin.tga"}},
    {MagicCircle, kViolet,    {"mjin2.tga", "마법진2-1.bmp", "마법진2-2.bmp", "마법진2-3.bmp"}},
    {MagicCircle, kBlue,      {"freezing_circle.bmp", "w_comp_00.tga", "마법진1-1.bmp", "마법진1-2.bmp", "마법진1-3.bmp"}},
    {MagicCircle, kYellow,    {"priest_spell.bmp", "guardk.tga", "성체강복.tga"}},
    {Aim,         kRed,       {"lockon128.tga", "target3.bmp"}},
    {Aim,         kGreen,     {"party.tga"}},
    {Rock,        0xffc8b8a0, {"bbbb.bmp"}},
    {Rock,        0xff786858, {"stone_part.bmp"}},
    {Flame,       kIce,       {"freezing_stick.bmp"}},
    {Facets,      0xffc8b8a0, {"stone.bmp"}},
    {Facets,      kIce,       {"ice.tga"}},
    {Leaves,      kBlue,      {"blue_ivy.bmp"}},
    {Leaves,      kFire,      {"fire_ivy.bmp"}},
    {Tree,        kGreen,     {"ef_epitree.tga"}},
    {Blade,       kViolet,    {"purpleslash.tga"}},
    {Cross,       kWhite,     {"cross_old.bmp"}},
    {Heart,       0xffff7aa0, {"kiss.bmp", "kiss2.bmp"}},
    {Puff,        kIce,       {"ghost.bmp"}},
    {MagicCircle, kWhite,     {"spiderweb.tga", "w_comp_24.tga"}},
    {Falls,       kBlue,      {"pond_water.bmp", "waterfall11.tga", "waterfall12.tga", "waterfall13.tga"}},
    {Falls,       kFire,      {"waterfall31.tga", "waterfall32.tga", "waterfall33.tga"}},
    {Bubble,      kIce,       {"waterp1.tga"}},
    {Bubble,      kBlue,      {"water_out_a.bmp", "water_out_b.bmp", "water_out_c.bmp"}},
    {Hoop,        kWhite,     {"ring_liner.tga"}},
};
// clang-format on

void AddGlows(GameFiles& files) {
    constexpr int kSize = 64;
    for (const GlowFiles& row : kGlows) {
        for (const std::string name : row.names)
            AddPicture(files, name, PaintGlow(row.glow, row.color, kSize, name.ends_with(".tga")));
    }
}

// Adds glows without their dark parts. These can cover what is behind them.
void AddCutOuts(GameFiles& files) {
    constexpr int kSize = 64;
    struct CutOut {
        const char* name;
        Glow glow;
        Color color = kWhite;
    };
    for (const CutOut& row : {CutOut{"effect\\wing003.bmp", Pinions},
                              {"effect\\a01.bmp", Star},
                              {"effect\\white01.bmp", Ball},
                              {"effect\\sand1.bmp", Puff, 0xffc8a070},
                              {"pe_fur1_01.bmp", Heart, 0xffd8b890}}) {
        Painter painter(kSize, kSize);
        const Picture picture = PaintGlow(row.glow, row.color, kSize, true);
        for (int i = 0; i < kSize * kSize; ++i) painter.Blend(i % kSize, i / kSize, picture.pixels[i]);
        files.Add("texture\\" + std::string(row.name), WriteBmp(painter.GetColorKeyedPicture()));
    }
}

// ---- Numbered textures: the frames of animations, and variants from which effects choose

struct GlowSeries {
    Glow glow;
    Color color;
    const char* name;  // "%d" stands for the number.
    int first, last;
    bool isCutOut = false;
};

// clang-format off
constexpr GlowSeries kSeries[] = {
    {Flame,       0xffff8030, "torch_red%02d.bmp",     1, 13},
    {Flame,       0xff70ff60, "torch_green%02d.bmp",   1, 13},
    {Flame,       0xffb060ff, "torch_violet%02d.bmp",  1, 13},
    {Band,        0xffffa030, "ybfire_%02d.bmp",       1, 4},
    {Flame,       0xffff9040, "불화살%d.tga",          1, 6},
    {Star,        0xffff9040, "폭발%d.tga",            1, 8},
    {Flame,       0xffffffff, "super%d.bmp",           1, 5},
    {Puff,        0xffb8a890, "dust%02d.bmp",          1, 9},
    {Bubble,      0xffa0d8ff, "w_bubble%02d.tga",      1, 27},
    {Falls,       0xff70b0ff, "w_a_water_%02d.tga",    0, 29},
    {Falls,       0xff70b0ff, "w_b_water_%02d.tga",    0, 29},
    {Falls,       0xff70b0ff, "w_c_water_%02d.tga",    0, 29},
    {Swirl,       0xff90c8ff, "w_c_%02d.tga",          0, 50},
    {Hoop,        0xffa0d8ff, "w_a_top%02d.tga",       1, 29},
    {Blade,       0xffffe0a0, "hanmoon%d.tga",         1, 7},
    {Flare,       0xffa0b8ff, "thunder_ball_%04d.bmp", 1, 6},
    {Blade,       0xff90c8ff, "sonic_wave%d.tga",      1, 4},
    {SmallStar,   0xffffffff, "star%02d.bmp",          1, 6},
    {Crystal,     0xffffffff, "e9_snow%02d.tga",       1, 3},
    {Swirl,       0xffd0d8ff, "tv-%d.bmp",             1, 8, true},
    {MagicCircle, 0xffe0c0ff, "spell_%02d.bmp",        1, 8},
};
// clang-format on

void AddSeries(GameFiles& files) {
    constexpr int kSize = 32;
    for (const GlowSeries& row : kSeries) {
        for (int number = row.first; number <= row.last; ++number) {
            char name[64];
            std::snprintf(name, sizeof name, row.name, number);
            // Changes the colour from image to image, so that the animation is visible.
            const float share = static_cast<float>(number % 5) / 12;
            const Picture picture = PaintGlow(row.glow, Mix(row.color, kWhite, share), kSize,
                                              std::string(name).ends_with(".tga"));
            AddPicture(files, name, row.isCutOut ? CutOut(picture) : picture);
        }
    }
    for (const char letter : std::string("abcdef"))
        AddPicture(files, "thunder_ball_" + std::string(1, letter) + ".bmp",
                   PaintGlow(Ball, 0xffa0b8ff, kSize, false));
    for (const char letter : std::string("abcefgh"))
        AddPicture(files, "lord_stick_" + std::string(1, letter) + ".bmp",
                   PaintGlow(Bolt, 0xffc0a0ff, kSize, false));
}

// ---- Words and symbols

struct Sign {
    const char* name;
    const char* text;
    Color color;
    int height = 64;  // Less for words, which effects draw two or four times as wide as high.
};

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

void AddSigns(GameFiles& files) {
    constexpr int kSize = 64;
    const auto add = [&](const std::string& name, const char* text, Color color, int height = 64) {
        Painter painter(kSize, height);
        const float size = height < kSize ? 15 : std::string_view(text).size() > 1 ? 36 : 44;
        const float top = (static_cast<float>(height) - size * 0.7f) / 2;
        painter.DrawText(33, top + 1, text, size, 0xff101018, Align::Center, true);
        painter.DrawText(32, top, text, size, color, Align::Center, true);
        files.Add("texture\\effect\\" + name, name.ends_with(".tga")
                                                  ? WriteTga(painter.GetPicture())
                                                  : WriteBmp(painter.GetColorKeyedPicture()));
    };
    for (const Sign& sign : kSigns) add(sign.name, sign.text, sign.color, sign.height);
    for (int i = 1; i <= 16; ++i)
        add("asura" + std::to_string(i) + ".tga", i % 2 == 0 ? "+" : "x", 0xffff9060);
    for (int i = 1; i <= 10; ++i)
        add("회전카운터" + std::to_string(i) + ".tga", std::to_string(i).c_str(), kWhite);
    for (int i = 1; i <= 14; ++i) {
        Painter card(kSize, kSize);
        card.Fill(Box(14, 2, 36, 60, 4), 0xfff4ecd8);
        card.Fill(Ring(Box(14, 2, 36, 60, 4), 2), 0xff8060a0);
        card.DrawText(32, 24, std::to_string(i), 20, 0xff604080, Align::Center, true);
        files.Add("texture\\effect\\tarot" + std::string(i < 10 ? "0" : "") + std::to_string(i) + ".tga",
                  WriteTga(card.GetPicture()));
    }
}

// ---- Objects

struct Thing {
    const char* name;
    void (*draw)(const Icon&);
};

void AddThings(GameFiles& files) {
    constexpr int kSize = 64;
    constexpr Thing kThings[] = {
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
    for (const Thing& thing : kThings) {
        Painter painter(kSize, kSize);
        thing.draw(Icon(painter, {2, 2}, kSize - 4));
        files.Add("texture\\effect\\" + std::string(thing.name), WriteBmp(painter.GetColorKeyedPicture()));
    }
    for (const auto& [name, side] :
         {std::pair{"foot_l2.tga", -1}, {"foot_r2.tga", 1}, {"foot_l_b.tga", -1}, {"foot_r_b.tga", 1}}) {
        Painter foot(32, 32);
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
    int size;
};

constexpr int kSides = 8;
constexpr int kMonsterActions = 8 * kSides;

void AddFrame(PictureSprite& sprite, const SparkSprite& row, int size, int height) {
    const Picture picture = PaintGlow(row.glow, row.color, size, true);
    Painter painter(size, size);
    for (int i = 0; i < size * size; ++i) painter.Blend(i % size, i / size, picture.pixels[i]);
    const float middle = static_cast<float>(size) / 2;
    sprite.AddFrame(painter, {middle, middle + static_cast<float>(height)});
}

void AddSprite(GameFiles& files, const std::string& folder, const SparkSprite& row, int actions) {
    constexpr int kFrames = 4;
    PictureSprite sprite;
    sprite.BeginAction(4);
    for (int frame = 0; frame < kFrames; ++frame)
        AddFrame(sprite, row, row.size - frame % 2 * 2, 0);  // The size changes, so the sprite twinkles.
    sprite.RepeatAction(actions);
    sprite.AddTo(files, folder + row.name);
}

// Adds a sprite that grows once to its full size. It appears in front of the actor for whom the effect is
// shown.
void AddFlash(GameFiles& files, const SparkSprite& row) {
    constexpr int kFrames = 10, kHeight = 36;
    PictureSprite sprite;
    sprite.BeginAction(4);
    for (int frame = 0; frame < kFrames; ++frame)
        AddFrame(sprite, row, row.size * (frame + 4) / (kFrames + 3), kHeight);
    sprite.RepeatAction(kSides);
    sprite.AddTo(files, "이팩트\\" + std::string(row.name));
}

constexpr SparkSprite kSprites[] = {
    {"particle1", Star, 0xffb0ffd0, 40},
    {"particle2", Star, 0xff90c8ff, 40},
    {"particle3", Star, 0xffffe070, 40},
    {"particle4", Star, 0xffff9070, 40},
    {"particle5", Star, 0xffd090ff, 40},
    {"particle6", Star, 0xffffffff, 40},
    {"particle7", Ball, 0xffff7060, 24},
    {"fireball", Ball, 0xffffe0b0, 56},
    {"sight", Flame, 0xffffa040, 32},
    {"torch_01", Flame, 0xffffa040, 40},
    {"poisonhit", Bubble, 0xffa0e060, 28},
    {"darkbreath", Puff, 0xff9060c0, 48},
    {"waterball", Bubble, 0xff70b0ff, 40},
    {"굴뚝연기", Puff, 0xffd8d8d8, 48},
    {"ef_snow", Crystal, 0xffffffff, 16},
    {"sakura01", Heart, 0xffffb8d0, 44},
    {"단풍", Heart, 0xffff9040, 36},
    {"깃털1", Wing, 0xffffffff, 20},
    {"깃털2", Wing, 0xffe8f0ff, 20},
    {"깃털3", Wing, 0xfffff0d8, 20},
    {"축복", Cross, 0xffffffd0, 48},
    {"성수뜨기", Bubble, 0xffa0e0ff, 32},
    {"썬더스톰", Bolt, 0xffa0c8ff, 64},
    {"창", Flame, 0xffe0f0ff, 48},
    {"유령", Puff, 0xffc0e0ff, 48},
    {"박쥐", Bat, 0xff705080, 32},
    {"천사", Angel, 0xfffff8e0, 56},
    {"천사날개", Wings, 0xffffffff, 56},
    {"한복천사", Angel, 0xffffd0e0, 56},
    {"한복천사(날개)", Wings, 0xffffe8f0, 56},
    {"크리스마스", Star, 0xffff6060, 48},
    {"동전", Ball, 0xffffd850, 16},
    {"chareffect", Hoop, 0xffffffff, 48},
    {"m_ef04", Star, 0xffa0e0ff, 48},
    {"화염진", Flame, 0xffff8040, 48},
    {"플레어스피어", Flame, 0xffff7040, 48},
    {"라이트닝스피어", Bolt, 0xfffff080, 48},
    {"블라인드스피어", Puff, 0xff8080a0, 48},
    {"포이즌스피어", Bubble, 0xffa0e060, 48},
    {"프리징스피어", Crystal, 0xffa0e0ff, 48},
    {"기본트랩", Hoop, 0xffffffff, 56},
    {"담황색트랩", Hoop, 0xffffe8a0, 56},
    {"암청색트랩", Hoop, 0xff6080c0, 56},
    {"자홍색트랩", Hoop, 0xffff70d0, 56},
    {"청록색트랩", Hoop, 0xff60e0d0, 56},
    {"데몬스트레이션", Flame, 0xffff7040, 48},
    {"스톱", Cross, 0xffff6060, 40},
    {"침투경_", Ball, 0xffffe0a0, 40},
    {"헌드레드스피어", Blade, 0xffd0e8ff, 64},
    {"남_로켓트펀치", Ball, 0xffffd0a0, 40},
};

constexpr SparkSprite kFlashes[] = {
    {"vallentine", Star, 0xffff90b0, 96},      {"05vallentine", Star, 0xffffb0c0, 96},
    {"vo2effect", Star, 0xffffe080, 96},       {"item_thunder", Star, 0xffffff80, 96},
    {"m_ef01", Star, 0xffff9050, 96},          {"m_ef02", Star, 0xffffe0a0, 96},
    {"m_ef06", Star, 0xffc0ffa0, 96},          {"m_ef07", Star, 0xffffffff, 96},
    {"폭죽_러브", Star, 0xffff80a0, 96},       {"폭죽_화이트데이", Star, 0xffffffff, 96},
    {"폭죽_발렌타인", Star, 0xffff90d0, 96},   {"폭죽_생일", Star, 0xffffe070, 96},
    {"폭죽_크리스마스", Star, 0xff90ff90, 96}, {"데스페라도", Star, 0xffffd070, 96},
    {"래피드샤워", Star, 0xffffe0a0, 96},      {"매지컬불릿", Star, 0xffd0a0ff, 96},
    {"스프레드", Star, 0xffffc080, 96},        {"트래킹", Star, 0xffff6060, 96},
    {"트리플액션", Star, 0xffffe060, 96},      {"mobile_ef04", Star, 0xff90e0ff, 96},
    {"mashofa", Star, 0xffc090ff, 96},         {"soule", Star, 0xffa0c0ff, 96},
    {"파이로테크닉", Star, 0xffffa060, 96},    {"fast", Blade, 0xffd0f0ff, 96},
    {"그림자베기", Blade, 0xff9080c0, 96},     {"안개베기", Blade, 0xffd0e8ff, 96},
    {"일섬", Blade, 0xffffffff, 96},           {"캐슬링", Blade, 0xffe0e8ff, 96},
    {"히터", Flame, 0xffff9050, 96},           {"magma_flow", Flame, 0xffff6030, 96},
    {"블래스트", Flame, 0xffffb060, 96},       {"블러드러스트", Flame, 0xffff5060, 96},
    {"item_cloud", Puff, 0xffe8f0ff, 96},      {"item_curse", Puff, 0xffa070c0, 96},
    {"item_zzz", Puff, 0xffd0e0ff, 96},        {"item_rain", Puff, 0xff90c0ff, 96},
    {"다다미", Puff, 0xffd0c080, 96},          {"어스퀘이크", Puff, 0xffc0a070, 96},
    {"거스트", Puff, 0xffd0ffe0, 96},          {"업히벌", Puff, 0xffc0a060, 96},
    {"와일드스톰", Puff, 0xffd0f0ff, 96},      {"커즈드소일", Puff, 0xff806050, 96},
    {"페트롤로지", Puff, 0xffa09080, 96},      {"트로픽", Puff, 0xffa0ffb0, 96},
    {"silent_brz", Puff, 0xffd0f0e0, 96},      {"아쿠아플레이", Bubble, 0xff70b0ff, 96},
    {"칠리에어", Crystal, 0xffc0f0ff, 96},     {"쿨러", Crystal, 0xff90d0ff, 96},
    {"합격_", Hoop, 0xffff7070, 96},           {"m_ef03", Star, 0xffffc0ff, 96},
    {"m_ef05", Heart, 0xffc04870, 64},         {"cconfine", Hoop, 0xffa0a0c0, 96},
    {"wink", Heart, 0xffff90b0, 96},           {"fvoice", Star, 0xffffe0a0, 96},
};

// Sprites from the monsters' folder that appear in the effects of skills.
constexpr SparkSprite kMonsters[] = {
    {"stapo", Ball, 0xffb070ff, 64},          {"ancient_tree", Puff, 0xffa0ff90, 64},
    {"mavka_bullet", Star, 0xffb0ffb0, 40},   {"breeze", Puff, 0xffe0f0ff, 40},
    {"mavka", Angel, 0xffb0ffb0, 64},         {"워그", Puff, 0xffc0a080, 56},
    {"violy", Angel, 0xffffc0e0, 64},         {"succubus", Bat, 0xffff80b0, 64},
    {"mineral", Crystal, 0xff90e0ff, 48},     {"ktullanux", Puff, 0xffd0e8ff, 72},
    {"garm", Puff, 0xffb0c8ff, 64},           {"miyabi_ningyo", Angel, 0xffffd0d0, 64},
    {"garden_keeper", Angel, 0xffa0d080, 56}, {"ifrit", Flame, 0xffff8040, 72},
    {"ginseng_bullet", Ball, 0xffffd0a0, 32}, {"nepenthes2_bullet", Bubble, 0xffa0e060, 32},
    {"imp", Flame, 0xffff7050, 40},           {"geographer", Star, 0xfff0e080, 56},
};

void AddSprites(GameFiles& files) {
    for (const SparkSprite& row : kSprites) AddSprite(files, "이팩트\\", row, kSides);
    for (const SparkSprite& row : kFlashes) AddFlash(files, row);
    for (const SparkSprite& row : kMonsters) AddSprite(files, "몬스터\\", row, kMonsterActions);
}

}  // namespace

void AddEffectPictures(GameFiles& files) {
    files.Add("texture\\smoke2.bmp",  // Dark, because the effect draws many of these over each other.
              WriteBmp(PaintGlow(Puff, 0xff101010, 64, false)));
    AddGlows(files);
    AddCutOuts(files);
    AddSeries(files);
    AddSigns(files);
    AddThings(files);
    AddSprites(files);
}
