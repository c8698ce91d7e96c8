// Functions that show images: for a status, for a thrown or fallen item, or to tell whether something
// succeeded. The effects in `rows.cpp` beside this file call them. Unless a comment says otherwise, the
// images appear when the effect starts, and stay with the effect's owner.
#pragma once

#include "effect/billboards.h"
#include "effect/effect_helpers.h"
#include "effect/ground_squares.h"

// Puts the icons of all the player's statuses on the screen when the effect starts. They stay there. When the
// statuses have changed, call `Rewind` on the effect to update the icons.
void ProcessStatusIcons(CVexEffect& fx);

// --- emblems.cpp: an image that always faces the camera

enum PlateSide : int {
    kPlateMirrored,
    kPlateAsDrawn,
    kPlateAside,  // As drawn, but beside the owner's head.
};
struct PlateShape {
    // In degrees. Each number is subtracted from the emblem's angle, which gives the direction from the
    // centre to that corner.
    int corners[4];
};
inline constexpr PlateShape kSquarePlate{{0, 90, 180, 270}}, kHighPlate{{0, 60, 180, 240}},
    kWidePlate{{0, 130, 180, 310}};
enum EmblemFade : int {
    kEmblemStays,  // Always has its full alpha.
    kEmblemFadesIn,
    kEmblemFadesInAndOut,
    kEmblemFadesInSlowly,
    kEmblemFlaresUp,  // Appears after 40 ticks, grows and fades.
};
struct EmblemLook {
    float radius = 30;
    // The radius is the effect's first parameter (`CVexEffect::m_params`) times `scale`. Without a parameter,
    // or if `scale` is 0, `radius` is used.
    float scale = 0;
    float height = 0;
    // The image is drawn this many times as light (at most 6), each time in another colour. 0: the image is
    // drawn once, in its own colours, and covers what is behind it.
    int lights = 1;
    PlateShape shape = kSquarePlate;
    EmblemFade fade = kEmblemStays;
    int alpha = 250;
    int angle = -1;  // In degrees. -1: random.
    int turn = 0;    // In degrees per two ticks.
    PlateSide side = kPlateMirrored;
};
inline constexpr EmblemLook  //
    kCard{8, 0, 30, 0, kHighPlate, kEmblemFadesInAndOut, 220, 120, 0, kPlateAsDrawn},
    kClock{6, 0, 30, 0, kSquarePlate, kEmblemFadesInAndOut, 220, 135, 0, kPlateAsDrawn},
    kResult{8, 0, 30, 0, kWidePlate, kEmblemFadesInAndOut, 220, 155, 0, kPlateAside},
    kFrost{10, 0, 10, 6, kSquarePlate, kEmblemFlaresUp, 0, 135},
    kStatusSign{4, 0, 30, 0, kSquarePlate, kEmblemFadesIn, 220, 135},
    kMagicSeal{8, 0, 30, 1, kSquarePlate, kEmblemStays, 250, -1, 1},
    kTargetSign{24, 0, 10, 5, kSquarePlate, kEmblemStays, 250, 90},
    kThunderCentre{5, 0, 10, 6, kSquarePlate, kEmblemFadesInSlowly, 255, 135},
    kOrb{30, 1, 0, 5, kSquarePlate, kEmblemStays, 50, -1, 1},
    kDimOrb{30, 1, 0, 1, kSquarePlate, kEmblemStays, 250, -1, 1},
    kOrbCore{70, 0.7f, 0, 3, kSquarePlate, kEmblemStays, 150, -1, 1},
    kOrbCoreBack{70, 0.7f, 0, 3, kSquarePlate, kEmblemStays, 150, -1, -1},
    kOrbShell{120, 1.2f, 0, 2, kSquarePlate, kEmblemStays, 150, -1, -1},
    kOrbHalo{300, 3, 0, 2, kSquarePlate, kEmblemStays, 250, -1, 1},
    kBodyGlow{9.5f, 0.9f, 0, 4, kSquarePlate, kEmblemStays, 100, -1, -1},
    kSmallBodyGlow{8.075f, 0.765f, 0, 4, kSquarePlate, kEmblemStays, 100, -1, -1},
    kBodyCore{9, 0.9f, 0, 4, kSquarePlate, kEmblemStays, 100};
void ShowEmblemImage(CVexEffect& fx, const char* texture, const EmblemLook& look);

struct FlameAnimation {
    // The names of the textures. "%02d" stands for the number of the texture.
    const char* pictures;
    int count;
    int ticks = 6;  // How long each image is shown.
    int alpha = 130;
};
// The effect's first parameter (`CVexEffect::m_params`) sets the radius.
void ShowFlameColumn(CVexEffect& fx, const FlameAnimation& film);

// --- signs_over_head.cpp: signs that move up and down over the owner's head

struct HeadSignLook {
    float radius = 3;
    SquareColors colors = kSquareBlueLight;
    int rainbow = 0;  // Selects the colour if `colors` is `kSquareRainbow`.
    bool isAside = false;
    bool hasEchoes = false;
};
void ShowSignOverHead(CVexEffect& fx, const char* texture, const HeadSignLook& look = {});
void ShowSafetyGlints(CVexEffect& fx);
void ShowTwinkle(CVexEffect& fx);

// --- thrown_items.cpp: items that fly to the effect's target

struct ThrownLook {
    float radius = 3;
    SquareColors colors = kSquareGreen;
    int rainbow = 0;
    float speed = 0;  // Per tick. 0: the flight takes 25 ticks.
    float leap = 30;  // The height of the arc in which the item flies.
    int angle = 0, turn = 10;
};
inline constexpr ThrownLook kThrownStone{.radius = 2, .colors = kSquareWhite, .speed = 2, .leap = 10},
    kThrownBlade{.radius = 4, .colors = kSquarePink, .speed = 3, .leap = 1, .angle = 330, .turn = 45},
    kThrownFlask{.colors = kSquareRainbow, .rainbow = 4};
void ShowThrownItem(CVexEffect& fx, const char* texture, const ThrownLook& look, int frame = 0);
void ShowThrownPotion(CVexEffect& fx, const char* texture);  // The effect's level selects the colour.
void ShowBoomerang(CVexEffect& fx, const char* texture);
void ShowBoomerangVolley(CVexEffect& fx, const char* texture);

// --- falling_icons.cpp

struct FallingLook {
    float radius = 8;
    int height = 80, spread = 0;
    int rainbow = 0;  // Selects a colour of `kSquareRainbow`. 0: white light.
    bool landsOnPoint = false;
    bool isHeavy = false;  // Shakes the camera when it lands.
};
inline constexpr FallingLook kFallingCross{12, 115, 0, 0, false, true},
    kFallingSpear{14, 115, 56, 0, true, true};
// The icon stays where it lands.
void ShowFallingIcon(CVexEffect& fx, const char* texture, const FallingLook& look);
struct ImpactLook {
    GroundColor color{};
    int flares = 2;  // The alpha that the burst gains per tick when it appears.
};
void ShowImpactBurst(CVexEffect& fx, const char* texture, const ImpactLook& look, int delay = 0);
void ShowThunderBalls(CVexEffect& fx, const char* texture, int delay);
void ShowThunderColumn(CVexEffect& fx);
// Shows icons that rain around the player's character, even if the effect has another owner.
void ShowIconShower(CVexEffect& fx, std::initializer_list<const char*> textures);

// --- item_icons.cpp: icons that are drawn ten times over themselves, so that they have a halo

void ShowBigIcon(CVexEffect& fx, const char* texture);
void LaunchSkillIcon(CVexEffect& fx, int skillId);
struct LayeredIcon {
    float radius, step;  // The size of the icon, and how much larger each copy is.
    float height;        // Above the owner.
    float shrinks;       // How much the size shrinks per tick, in the first 50 ticks.
    // The alpha that the icon gains per tick when it appears, and that its halo loses per tick when it fades
    // out.
    float fadeInStep, haloFadeOutStep;
    int fadeOutStart;  // The tick in which the icon itself begins to fade out, too.
    RgbColor edge{0, 0, 0};
    QuadBlend blend = kCover;
    float aside = 0;
    bool isFlat = false;
};
inline constexpr LayeredIcon  //
    kBlueEdgedCounter{13, 1, 30, 0.2f, 10, 4, kForever, {5, 5, 255}},
    kBlueCounter{21, 3, 40, 0.2f, 10, 4, 90, {5, 5, 255}, kAddLight, 0, true},
    kRedCounter{21, 3, 40, 0.2f, 10, 4, 90, {255, 5, 5}, kAddLight, 0, true};
void ShowSpinCounter(CVexEffect& fx, const char* texture, const LayeredIcon& look = kBlueEdgedCounter);

// --- tethers.cpp

struct TetherLook {
    const char* texture;
    enum { kPulses, kFadesInAndOut, kFadesIn } fade;
    int alpha;  // At the beginning.
    float radius;
    RgbColor inner, outer;
    QuadBlend blend = kAddLight;
};
inline constexpr TetherLook  //
    kBrightTether{"effect\\cloud11.tga", TetherLook::kPulses, 45, 0.4f, {255, 255, 0}, {0, 0, 255}},
    kDarkTether{"effect\\cloud11.tga", TetherLook::kPulses, 45, 0.4f, {50, 50, 50}, {50, 50, 50}, kCover},
    kSoulTether{"effect\\alpha_center.tga", TetherLook::kFadesInAndOut, 0, 0.2f, {0, 100, 150}, {255, 50, 0}},
    kWideSoulTether{
        "effect\\alpha_center.tga", TetherLook::kFadesIn, 0, 0.7f, {255, 89, 182}, {255, 89, 182}};
// Links the owner with the effect's target actor, until that actor is gone.
void ShowTether(CVexEffect& fx, const TetherLook& look);
void ShowVine(CVexEffect& fx, bool leavesMarks = false);
void ShowShockMark(CVexEffect& fx);  // At the effect's target.

// --- screen_signs.cpp

struct AbilitySign {
    const char* wave;
    const char* texture;
    bool sinks = false;
};
void ShowAbilitySign(CVexEffect& fx, const AbilitySign& sign);
void ShowEndure(CVexEffect& fx);
void ShowNapalmBeat(CVexEffect& fx);
void ShowSandDust(CVexEffect& fx);
void ShowFireRing(CVexEffect& fx);
