// The clips (animations) of skills, which consist of a few glowing images. Also the traps, letters and marks
// that skills leave on the ground.
#include <cmath>
#include <initializer_list>
#include <string>

#include "sample/game/game_files.h"
#include "sample/game/glows.h"
#include "sample/game/meadow/model_builder.h"
#include "sample/game/parts.h"
#include "sample/game/shading.h"
#include "sample/writers/effect_writer.h"

namespace {

// Opaque black, the colour a picture takes where its glow is 0. When it is added to the scene, it
// changes nothing.
constexpr Color kBlack = 0xff000000;

// ---- Images. Black is invisible, because clips add the images to the colours behind them

struct GlowPicture {
    const char* file;
    Glow glow;
};
// These numbers are indices into kPictures, so both lists must keep the same order: kFlame is 4,
// and kPictures[4] is the flame. A new image has to be inserted at the same place in both.
enum GlowNumber { kBall, kStar, kHoop, kCross, kFlame, kPuff, kBlade, kBolt };
constexpr GlowPicture kPictures[] = {
    {"meadow_ball.bmp", BallGlow},   {"meadow_star.bmp", StarGlow},   {"meadow_hoop.bmp", HoopGlow},
    {"meadow_cross.bmp", CrossGlow}, {"meadow_flame.bmp", FlameGlow}, {"meadow_puff.bmp", PuffGlow},
    {"meadow_blade.bmp", BladeGlow}, {"meadow_bolt.bmp", BoltGlow},
};

// Draws each glow by asking its function for the brightness at 64 x 64 points. The images are only
// grey, because the colour comes later from the layer that shows them. That way, one image serves
// clips of many colours.
void AddPictures(GameFiles& files) {
    constexpr int kSize = 64;
    for (const GlowPicture& picture : kPictures) {
        Picture drawn{kSize, kSize};
        for (int i = 0; i < kSize * kSize; ++i) {
            // Adding 0.5 takes the middle of the pixel, which keeps the image symmetrical: the
            // first column is at -0.984 and the last one at 0.984. Without it, the range would be
            // -1 to 0.969.
            const float x = (static_cast<float>(i % kSize) + 0.5f) * 2 / kSize - 1;
            const float y = (static_cast<float>(i / kSize) + 0.5f) * 2 / kSize - 1;
            drawn.pixels.push_back(Mix(kBlack, kWhite, picture.glow(x, y)));
        }
        // MakeLayer names the image by picture.file alone, without this folder, so a file that is
        // renamed in kPictures stays in step with the clips.
        files.Add(std::string("texture\\effect\\") + picture.file, WriteBmp(drawn));
    }
}

// ---- Clips

// An image that moves through the clip. Positions are in pixels from the middle of the actor's body, with y
// pointing down.
struct Spark {
    // A GlowNumber, used by MakeLayer as an index into kPictures without a check.
    int picture;
    // Written as 0xRRGGBB. MakeLayer reads only these 24 bits and sets the alpha itself.
    Color color;
    // The end has to be later than the start, because MakeLayer divides by the difference.
    int start, end;  // In logic ticks, of which there are 60 per second.
    Vec2 from, to;
    float size = 16, growth = 0;  // Half the width, and by how much it grows.
    float flatness = 1;           // Less than 1 if the image lies on the ground.
    float turn = 0;               // 1 is a full turn.
};

// Turns a spark into a layer with one image and three keys. The first key holds the values at the
// start, the second one has the same frame and holds the change per tick, and the third one makes
// the image vanish at the end. Positions, size, angle and alpha between the keys therefore follow
// from the first two.
EffectLayer MakeLayer(const Spark& spark) {
    // Sparks count from the middle of the body, but layers count from a corner, where that middle
    // is at (320, 240). A spark at {0, 42} therefore gets the position (320, 282). Angles have
    // 1024 steps for a full turn.
    constexpr float kMiddleX = 320, kMiddleY = 240, kFullTurn = 1024;
    // With these two factors, the image is multiplied by its alpha and then added to the colours
    // behind it. This is why black stays invisible, and why a falling alpha fades the image.
    constexpr int kSourceAlpha = 5, kOne = 2;
    StrKeyFrame begin{.frame = spark.start, .type = 0, .values = {}};
    // This is a reference, so the corners that the loop below writes still reach the first key.
    StrValues& now = begin.values;
    now.x = kMiddleX + spark.from.x;
    now.y = kMiddleY + spark.from.y;
    now.uExtent = now.vExtent = 1;
    now.red = static_cast<float>(spark.color >> 16 & 0xff);
    now.green = static_cast<float>(spark.color >> 8 & 0xff);
    now.blue = static_cast<float>(spark.color & 0xff);
    now.alpha = 255;
    now.sourceBlend = kSourceAlpha;
    now.destBlend = kOne;
    StrKeyFrame move{.frame = spark.start, .type = 1, .values = {}};
    // The copy is made before the loop fills in the corners, so the corners of the last key stay
    // 0. As its alpha is 0 too, its position, which is that of the start, doesn't matter.
    StrKeyFrame end{.frame = spark.end, .type = 0, .values = now};
    end.values.alpha = 0;
    // The changes below are per tick, so each total is divided by this length. A length of 0 would
    // give infinite or undefined values.
    const float ticks = static_cast<float>(spark.end - spark.start);
    move.values.x = (spark.to.x - spark.from.x) / ticks;
    move.values.y = (spark.to.y - spark.from.y) / ticks;
    // The alpha falls from 255 to 5 and so doesn't drop below 0 before the last key sets it to 0.
    // With 14 ticks, it loses about 17.9 per tick.
    move.values.alpha = -250 / ticks;
    move.values.angle = spark.turn * kFullTurn / ticks;
    // The corners go around the image: upper left, upper right, lower right, lower left, as y
    // points down. With size 14 and flatness 0.5, they are 14 from the middle sideways, but only 7
    // up and down. The growth is flattened likewise, so the image keeps its proportions.
    for (int i = 0; i < 4; ++i) {
        const float x = i == 1 || i == 2 ? 1 : -1, y = i >= 2 ? spark.flatness : -spark.flatness;
        now.cornerX[i] = x * spark.size;
        now.cornerY[i] = y * spark.size;
        move.values.cornerX[i] = x * spark.growth / ticks;
        move.values.cornerY[i] = y * spark.growth / ticks;
    }
    return {.textures = {kPictures[spark.picture].file}, .keys = {begin, move, end}};
}

using Sparks = std::vector<Spark>;

// Spreads `count` points evenly around a circle with the radius `far`. Angle 0 is at positive y,
// which is down in a clip. The 0.3 turns the whole circle a little, so that no point lies exactly
// on that axis. An index of `count` or more just goes around again, which AddAimMark relies on.
Vec2 GetPointOnCircle(int i, int count, float far) {
    const float angle = 2 * kPi * (static_cast<float>(i) + 0.3f) / static_cast<float>(count);
    return {far * std::sin(angle), far * std::cos(angle)};
}
// Gives the same value for the same index, so the files come out the same in each run. i * 37 % 23
// is between 0 and 22, and it takes 23 indices until the values repeat. For 2, it is 74 % 23 = 5,
// which gives 5 / 11 - 1 = -0.55. The index must not be negative.
float GetPseudoRandom(int i) { return static_cast<float>(i * 37 % 23) / 11 - 1; }  // From -1 to 1.

// A ball swells from 14 to 60 behind a short white flash, while nine images fly outwards and
// shrink from 15 to 6. The clip ends after 30 ticks.
Sparks MakeBurst(int picture, Color color) {  // For hits.
    Sparks sparks{{kBall, color, 0, 14, {}, {}, 14, 46}, {kStar, 0xffffff, 0, 10, {}, {}, 34, 14, 1, 0.1f}};
    for (int i = 0; i < 9; ++i) {
        // The distances vary between 42 and 62, so the images don't form a perfect ring. Each one
        // starts at a fifth of its way, outside the middle of the flash.
        const Vec2 far = GetPointOnCircle(i, 9, 52 + 10 * GetPseudoRandom(i));
        sparks.push_back(
            {picture, color, i % 3, 24 + i % 3 * 3, {far.x * 0.2f, far.y * 0.2f}, far, 15, -9, 1, 0.3f});
    }
    return sparks;
}

// Images start one after the other at the feet, at y = 46, and rise above the head. A new one
// starts every 3 ticks, so the last of the 14 runs from tick 39 to tick 77. The hoop is flattened
// to lie around the feet.
Sparks MakeRise(int picture, Color color) {  // For healing, strength and successes.
    Sparks sparks{{kHoop, color, 0, 46, {0, 42}, {0, 30}, 14, 38, 0.34f},
                  {kBall, color, 0, 56, {0, 4}, {0, -12}, 42, 10}};
    for (int i = 0; i < 14; ++i) {
        // The height below uses i + 5 instead of i, so that it doesn't depend on x in a way that
        // would show: with the same index, images further to the right would always end lower.
        const float x = 36 * GetPseudoRandom(i);
        sparks.push_back({picture,
                          color,
                          i * 3,
                          i * 3 + 38,
                          {x, 46},
                          {x * 0.8f, -58 + 10 * GetPseudoRandom(i + 5)},
                          11,
                          -3,
                          1,
                          0.15f});
    }
    return sparks;
}

// The reverse of MakeRise: the images start close together above the head and spread out as they
// fall, from 40% of their x to all of it. The hoop at the feet appears at tick 30, shortly before
// the first image lands at tick 44.
Sparks MakeFall(int picture, Color color) {  // For blessings.
    Sparks sparks{{kBall, 0xffffff, 0, 70, {0, -58}, {0, -50}, 30, 16},
                  {kHoop, color, 30, 76, {0, 42}, {0, 42}, 20, 34, 0.34f}};
    for (int i = 0; i < 14; ++i) {
        const float x = 40 * GetPseudoRandom(i);
        sparks.push_back({picture, color, i * 3, i * 3 + 44, {x * 0.4f, -84}, {x, 40}, 12, 2, 1, 0.4f});
    }
    return sparks;
}

// Each of the 18 images lives for 22 ticks, and a new one starts every 2 ticks, so up to 11
// overlap and look like one body of fire or smoke. They move inwards to 60% of their x, which
// gives the blaze a narrower top.
Sparks MakeBlaze(int picture, Color color) {  // For what burns, or pours out of the ground.
    Sparks sparks;
    for (int i = 0; i < 18; ++i) {
        const float x = 30 * GetPseudoRandom(i);
        sparks.push_back({picture,
                          color,
                          i * 2,
                          i * 2 + 22,
                          {x, 34},
                          {x * 0.6f, -12 + 16 * GetPseudoRandom(i + 3)},
                          20,
                          8});
    }
    return sparks;
}

// Two hoops grow from 10 to 70, the second one 14 ticks later, like waves. The other images move
// outwards between them.
Sparks MakeSpread(int picture, Color color) {  // Spreads over the ground.
    Sparks sparks{{kHoop, color, 0, 40, {0, 38}, {0, 38}, 10, 60, 0.4f},
                  {kHoop, color, 14, 56, {0, 38}, {0, 38}, 10, 60, 0.4f}};
    for (int i = 0; i < 10; ++i) {
        // The circle is seen at a slant, so y is flattened to 0.4, like the hoops. The start at
        // 30% of the way therefore needs 0.3 * 0.4 = 0.12 for y.
        const Vec2 far = GetPointOnCircle(i, 10, 56);
        sparks.push_back({picture,
                          color,
                          4,
                          54,
                          {far.x * 0.3f, 36 + far.y * 0.12f},
                          {far.x, 30 + far.y * 0.4f},
                          18,
                          10,
                          0.8f});
    }
    return sparks;
}

// Four strikes, 9 ticks apart. The image is so large that it reaches from the sky to the ground:
// with its middle at y = -50 and a half height of 92, its lower edge is at 42. The flat ball at y
// = 38 lights up the ground and stays 4 ticks longer.
Sparks MakeStrike(int picture, Color color) {  // Comes from the sky.
    Sparks sparks;
    for (int i = 0; i < 4; ++i) {
        const float x = 22 * GetPseudoRandom(i + 2);
        sparks.push_back({picture, color, i * 9, i * 9 + 12, {x, -50}, {x, -46}, 92, 4});
        sparks.push_back({kBall, color, i * 9, i * 9 + 16, {x, 38}, {x, 38}, 14, 26, 0.5f});
    }
    return sparks;
}

// 28 images come down, one every 9 ticks. The last one starts at tick 243, and its puff ends at
// tick 283, which is 4.7 seconds. Each falls at a slant from 34 pixels to the left and 130 above
// the place where it lands.
Sparks MakeStorm(int picture, Color color) {  // Lasts for almost five seconds.
    Sparks sparks;
    for (int i = 0; i < 28; ++i) {
        const int start = i * 9;
        const float x = 80 * GetPseudoRandom(i), y = 52 + 30 * GetPseudoRandom(i + 7);
        sparks.push_back({picture, color, start, start + 24, {x - 34, y - 130}, {x, y}, 26, 8});
        // The puff starts 8 ticks before the image has landed, because by then the image has
        // already lost about two thirds of its alpha.
        sparks.push_back({kPuff, color, start + 16, start + 40, {x, y}, {x, y}, 12, 20, 0.5f});
    }
    return sparks;
}

// Three cuts, 7 ticks apart, that come from the left, the right and the left again. `side` mirrors
// the path and also the direction of the turn. A white star flashes 4 ticks after each cut begins,
// near the place where the cut ends.
Sparks MakeSlash(int picture, Color color) {  // For weapons.
    Sparks sparks;
    for (int i = 0; i < 3; ++i) {
        const float side = i % 2 == 0 ? 1 : -1;
        sparks.push_back(
            {picture, color, i * 7, i * 7 + 16, {side * -26, -16}, {side * 22, 12}, 34, 18, 1, side * 0.35f});
        sparks.push_back({kStar, 0xffffff, i * 7 + 4, i * 7 + 18, {side * 14, 6}, {side * 20, 10}, 14, 10});
    }
    return sparks;
}

// One look, and the names of the clips that share it.
struct Clips {
    Sparks (*make)(int picture, Color color);
    int picture;
    Color color;
    // The list only points to its strings. Their array lives as long as kClips, because kClips is
    // initialized with braces at namespace scope. A Clips object that is copied from a temporary
    // one would be left with a dangling list.
    std::initializer_list<const char*> names;
};

// clang-format off
const Clips kClips[] = {
    {MakeBurst,  kFlame, 0xff8030, {"FireHit1", "FireHit2", "FireHit3", "BlastMine", "Claymore", "FirePillarBomb", "suicide", "tinder"}},
    {MakeBurst,  kPuff,  0xb0e8d0, {"WindHit1", "WindHit2", "WindHit3", "Pong1", "Pong2", "Pong3", "GasPush"}},
    {MakeBurst,  kStar,  0xffe890, {"HolyHit", "ShockWaveHit", "EarthHit", "steal_coin", "defense", "eraser_cutter"}},
    {MakeBurst,  kStar,  0xa060ff, {"MentalBreak", "magical", "spell", "디스펠", "devil", "loud", "연환"}},
    {MakeBurst,  kPuff,  0x90a0b0, {"TamingFailed", "bs_RefineFailed", "p_failed", "SandMan", "StoneCurse", "slowp"}},
    {MakeBurst,  kBall,  0xff5050, {"Provoke", "mid_frenzy"}},
    {MakeRise,   kStar,  0xffe070, {"LevelUP", "Mvp", "JobChange", "bs_RefineSuccess", "p_success", "TamingSuccess", "Concentration"}},
    {MakeRise,   kStar,  0x80c8ff, {"JobLvUP", "MaximizePower", "maximize_min", "WeaponPerfection", "WeaponPerfection_min", "EnergyCoat"}},
    {MakeRise,   kCross, 0xff6060, {"빨간포션", "fruit"}},
    {MakeRise,   kCross, 0xffa040, {"주홍포션"}},
    {MakeRise,   kCross, 0xffe050, {"노란포션"}},
    {MakeRise,   kCross, 0xf0f0ff, {"하얀포션", "Recovery", "Cure", "cure_min"}},
    {MakeRise,   kCross, 0x6090ff, {"파란포션", "fruit_"}},
    {MakeRise,   kCross, 0x70e080, {"초록포션"}},
    {MakeRise,   kBall,  0x80d0ff, {"Bubble1", "Bubble2", "Bubble3", "Bubble4", "sleep"}},
    {MakeRise,   kBlade, 0xffd060, {"TwoHand", "AutoCounter", "Deffender", "Keeping", "cart", "melt", "RepairWeapon"}},
    {MakeFall,   kStar,  0xffffc0, {"Angelus", "jong_mini", "Gloria", "gloria_min", "Magnificat", "magnificat_min", "Benedictio", "angel", "devotion"}},
    {MakeFall,   kCross, 0xc0e0ff, {"Resurrection", "resurrection_min", "Suffragium", "suffragium_min", "Impositio", "Kyrie", "kyrie_min", "asum", "holy_cross"}},
    {MakeFall,   kHoop,  0xe0b0ff, {"LexAeterna", "lexaeterna_min", "LexDivina", "silence", "stun", "소울번", "사람효과"}},
    {MakeBlaze,  kFlame, 0xff7020, {"Firewall1", "Firewall2", "lava_slide", "enc_fire"}},
    {MakeBlaze,  kStar,  0x90d8ff, {"enc_ice", "Freezing", "Freeze", "Freezed", "IceCrash"}},
    {MakeBlaze,  kPuff,  0x90e0a0, {"enc_wind", "Pneuma1", "Pneuma2", "Pneuma3"}},
    {MakeBlaze,  kBall,  0xc0905a, {"enc_earth", "CrashEarth", "Quagmire", "powerswing"}},
    {MakeSpread, kPuff,  0x9050c0, {"VenomDust", "PoisonReact", "PoisonReact_1st", "VenomSplasher", "Invenom", "poison", "poison_mist"}},
    {MakeRise,   kCross, 0xfff0a0, {"Sanctuary", "Magnus"}},
    {MakeSpread, kStar,  0x80b0ff, {"ShockWave", "hunter_shockwave_blue", "SkidTrap", "Spring"}},
    {MakeStrike, kBolt,  0xa0c0ff, {"ThunderStorm", "Lightning"}},
    {MakeStrike, kFlame, 0xff8040, {"Meteor1", "Meteor2", "Meteor3", "vash00"}},
    {MakeSlash,  kBlade, 0xe0f0ff, {"Brandish", "Brandish2", "SonicBlow", "Pierce", "Bowling", "SpearStab", "SpearBoomerang", "ArrowShot", "sword", "shield_charge", "sonic_claw", "homing"}},
    {MakeSlash,  kBlade, 0xff9090, {"strip_weapon", "strip_shield", "strip_armor", "strip_helm"}},
    {MakeBurst,  kHoop,  0xffc0e0, {"yunta_1", "yunta_2", "yunta_3", "yunta_4", "yunta_5"}},
    {MakeBurst,  kFlame, 0xff5020, {"fire dragon", "sui_explosion", "crimson_r", "이그니션브레이크", "hell_in", "dragon_h", "dfear"}},
    {MakeBurst,  kPuff,  0x908078, {"cook_fail", "CartRevolution"}},
    {MakeBurst,  kStar,  0xffc8f0, {"찹쌀떡", "mapae", "itempokjuk", "pokjuk_jap", "mobile_ef01", "mobile_ef02", "mobile_ef03"}},
    {MakeRise,   kStar,  0xffd880, {"h_levelup", "cook_suc", "집중", "각성"}},
    {MakeRise,   kFlame, 0xff6040, {"버서크", "FirePillar"}},
    {MakeRise,   kBall,  0xffb890, {"food_str", "food_int", "food_vit", "food_agi", "food_dex", "food_luk"}},
    {MakeFall,   kStar,  0xe8e0ff, {"moonlight_1", "moonlight_2", "moonlight_3", "ramadan", "flower_leaf"}},
    {MakeFall,   kCross, 0xfff0c0, {"Aspersio", "providence", "laulamus", "lauagnus", "Cross", "ado"}},
    {MakeFall,   kHoop,  0x90c0ff, {"Maemor", "memor_min", "매직로드", "mil_shield"}},
    {MakeBlaze,  kHoop,  0xffa0d0, {"SafetyWall"}},
    {MakeBlaze,  kFlame, 0xff7020, {"Firewall_per"}},
    {MakeBlaze,  kStar,  0xb0e0ff, {"icy"}},
    {MakeStorm,  kStar,  0xb0e0ff, {"StormGust", "storm_min"}},
    {MakeStorm,  kFlame, 0xff8040, {"Lord"}},
    {MakeSpread, kPuff,  0x807098, {"enervation", "groomy", "ignorance", "laziness", "unlucky", "weakness"}},
    {MakeStrike, kBolt,  0xc0d0ff, {"chainlight"}},
    {MakeSlash,  kBlade, 0xfff0c0, {"aimed", "arrowstorm", "트랙킹", "불스아이"}},
    {MakeSlash,  kBlade, 0xff7070, {"cwound", "wideb"}},
};
// clang-format on

void AddClips(GameFiles& files) {
    // Each look is built and written once, and the same bytes are then stored under each of its
    // names.
    for (const Clips& look : kClips) {
        std::vector<EffectLayer> layers(1);  // Clips never show their first layer, so it stays empty.
        for (const Spark& spark : look.make(look.picture, look.color)) layers.push_back(MakeLayer(spark));
        const std::string bytes = WriteEffect(layers);
        for (const char* name : look.names)
            files.Add("texture\\effect\\" + std::string(name) + ".str", bytes);
    }
}

// ---- On the ground

void AddTraps(GameFiles& files) {
    // A round wooden plate with a mound on it and ten stone teeth along its edge.
    meadow::ModelBuilder trap("trap");
    trap.SetTexture("meadow\\bark.jpg");
    trap.AddTube({0, 0, 0}, {0, 0.9f, 0}, 4.4f, 4, 10);
    trap.AddMound({0, 1, 0}, 3.9f);
    trap.SetTexture("meadow\\rock.jpg");
    for (int i = 0; i < 10; ++i) {
        // The circle lies flat, so its y becomes the third coordinate of the model. The teeth lean
        // inwards, from 3.7 to 2.96 away from the middle, and end almost in a point.
        const Vec2 edge = GetPointOnCircle(i, 10, 3.7f);
        trap.AddTube({edge.x, 0.6f, edge.y}, {edge.x * 0.8f, 3.1f, edge.y * 0.8f}, 0.55f, 0.05f, 4);
    }
    // The traps all look alike, so one model is stored under the names in both lists.
    const std::string model = WriteModel(trap.GetResult());
    for (const char* name : {"트랩01", "트랩02", "트랩03", "트랩03_2", "트랩03_3", "트랩03_4", "트랩03_5",
                             "트랩03_6", "트랩04", "트랩05"})
        files.Add("model\\외부소품\\" + std::string(name) + ".rsm", model);
    for (const char* name :
         {"변화01", "변수01", "변지01", "변풍01", "화01", "수01", "풍01", "지01", "가시01"})
        files.Add("model\\event\\3차트랩_" + std::string(name) + ".rsm", model);
}

// Adds the letters that a skill writes on the ground, eight in a row: capital letters, small letters, "!",
// "?" and digits.
void AddLetters(GameFiles& files) {
    // The place in this string decides the cell, so the order must stay as it is. There are 64
    // characters, which fill the 8 x 8 cells of 32 pixels exactly. "a" has the index 26, so it is
    // in row 3 and column 2, with its middle at x = 80.
    constexpr std::string_view kLetters = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz!?0123456789";
    constexpr int kCell = 32, kInRow = 8;
    Painter painter(256, 256);
    for (int i = 0; i < static_cast<int>(kLetters.size()); ++i) {
        const char letter = kLetters[i];
        const bool isNarrow = letter == '!' || letter == '?';  // These two are half as wide.
        // The middle of the cell, or for the narrow ones the middle of its left half.
        const float x = static_cast<float>(i % kInRow * kCell + (isNarrow ? 8 : 16));
        const float y = static_cast<float>(i / kInRow * kCell + 6);
        painter.DrawText(x, y, {&letter, 1}, isNarrow ? 22 : 27, 0xffe8e0f8, Align::Center, true);
    }
    files.Add("texture\\effect\\alpabet.bmp", WriteBmp(painter.GetColorKeyedPicture()));
}

// Draws two rings with a six-pointed star inside the smaller one.
void AddAimMark(GameFiles& files) {
    constexpr float kMiddle = 64;
    Painter painter(128, 128);
    painter.Fill(Ring(Ellipse(kMiddle, kMiddle, 62, 62), 4), kWhite);
    painter.Fill(Ring(Ellipse(kMiddle, kMiddle, 48, 48), 2), kWhite);
    for (int i = 0; i < 6; ++i) {
        // Each line joins a point to the next but one, which makes two triangles: 0-2-4 and 1-3-5.
        // For the last two lines, i + 2 is 6 and 7, which are the points 0 and 1 again.
        const Vec2 a = GetPointOnCircle(i, 6, 48), b = GetPointOnCircle(i + 2, 6, 48);
        painter.Fill(Line({kMiddle + a.x, kMiddle + a.y}, {kMiddle + b.x, kMiddle + b.y}, 2.4f), kWhite);
    }
    files.Add("texture\\effect\\magic_target.tga", WriteTga(painter.GetPicture()));
}

}  // namespace

// The clips only name their images, so they need AddPictures to have something to show.
void AddSpells(GameFiles& files) {
    AddPictures(files);
    AddClips(files);
    AddTraps(files);
    AddLetters(files);
    AddAimMark(files);
}
