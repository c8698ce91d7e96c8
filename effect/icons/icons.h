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
    kCard{.radius = 8,
          .height = 30,
          .lights = 0,
          .shape = kHighPlate,
          .fade = kEmblemFadesInAndOut,
          .alpha = 220,
          .angle = 120,
          .side = kPlateAsDrawn},
    kClock{.radius = 6,
           .height = 30,
           .lights = 0,
           .fade = kEmblemFadesInAndOut,
           .alpha = 220,
           .angle = 135,
           .side = kPlateAsDrawn},
    kResult{.radius = 8,
            .height = 30,
            .lights = 0,
            .shape = kWidePlate,
            .fade = kEmblemFadesInAndOut,
            .alpha = 220,
            .angle = 155,
            .side = kPlateAside},
    kFrost{.radius = 10, .height = 10, .lights = 6, .fade = kEmblemFlaresUp, .alpha = 0, .angle = 135},
    kStatusSign{.radius = 4, .height = 30, .lights = 0, .fade = kEmblemFadesIn, .alpha = 220, .angle = 135},
    kMagicSeal{.radius = 8, .height = 30, .turn = 1},
    kTargetSign{.radius = 24, .height = 10, .lights = 5, .angle = 90},
    kThunderCentre{
        .radius = 5, .height = 10, .lights = 6, .fade = kEmblemFadesInSlowly, .alpha = 255, .angle = 135},
    kOrb{.radius = 30, .scale = 1, .lights = 5, .alpha = 50, .turn = 1},
    kDimOrb{.radius = 30, .scale = 1, .turn = 1},
    kOrbCore{.radius = 70, .scale = 0.7f, .lights = 3, .alpha = 150, .turn = 1},
    kOrbCoreBack{.radius = 70, .scale = 0.7f, .lights = 3, .alpha = 150, .turn = -1},
    kOrbShell{.radius = 120, .scale = 1.2f, .lights = 2, .alpha = 150, .turn = -1},
    kOrbHalo{.radius = 300, .scale = 3, .lights = 2, .turn = 1},
    kBodyGlow{.radius = 9.5f, .scale = 0.9f, .lights = 4, .alpha = 100, .turn = -1},
    kSmallBodyGlow{.radius = 8.075f, .scale = 0.765f, .lights = 4, .alpha = 100, .turn = -1},
    kBodyCore{.radius = 9, .scale = 0.9f, .lights = 4, .alpha = 100};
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
inline constexpr FallingLook kFallingCross{.radius = 12, .height = 115, .isHeavy = true},
    kFallingSpear{.radius = 14, .height = 115, .spread = 56, .landsOnPoint = true, .isHeavy = true};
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
