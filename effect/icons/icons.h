// Pictures that tell something: what a status is, what was thrown or fell, how it went. What the family's
// rows are put together from. All of it begins with the effect and stays with its owner, unless it says
// otherwise.
#pragma once

#include "effect/billboards.h"
#include "effect/effect_helpers.h"
#include "effect/ground_squares.h"

void ProcessStatusIcons(CVexEffect& fx);

// --- emblems.cpp: one picture that faces the camera

enum PlateSide : int {
    kPlateMirrored,
    kPlateAsDrawn,
    kPlateAside,  // the same beside his head
};
struct PlateShape {
    int corners[4];  // degrees back from its angle
};
inline constexpr PlateShape kSquarePlate{{0, 90, 180, 270}}, kHighPlate{{0, 60, 180, 240}},
    kWidePlate{{0, 130, 180, 310}};
enum EmblemFade : int {
    kEmblemStays,          // at its alpha
    kEmblemFadesIn,        // up to its alpha
    kEmblemFadesInAndOut,  // the same, then goes
    kEmblemFadesInSlowly,  // very slowly
    kEmblemFlaresUp,       // waits, flares up and grows
};
struct EmblemLook {
    float radius = 30;
    float scale = 0;  // of the effect's first parameter, if it has one; 0: it always has that radius
    float height = 0;
    int lights = 1;  // over each other, up to 6; 0: the picture in its own colours
    PlateShape shape = kSquarePlate;
    EmblemFade fade = kEmblemStays;
    int alpha = 250;
    int angle = -1;  // degrees; -1: any
    int turn = 0;    // degrees in two ticks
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
    const char* pictures;  // "%02d" is the number
    int count;
    int ticks = 6;  // of a picture
    int alpha = 130;
};
void ShowFlameColumn(CVexEffect& fx,
                     const FlameAnimation& film);  // its radius is the effect's first parameter

// --- signs_over_head.cpp: a sign that bobs and leaves echoes

struct HeadSignLook {
    float radius = 3;
    SquareColors colors = kSquareBlueLight;
    int rainbow = 0;  // which of `kSquareRainbow`
    bool isAside = false;
    bool hasEchoes = false;
};
void ShowSignOverHead(CVexEffect& fx, const char* texture, const HeadSignLook& look = {});
void ShowSafetyGlints(CVexEffect& fx);
void ShowTwinkle(CVexEffect& fx);

// --- thrown_items.cpp: they fly to the effect's target

struct ThrownLook {
    float radius = 3;
    SquareColors colors = kSquareGreen;
    int rainbow = 0;
    float speed = 0;  // 0: it takes 25 ticks
    float leap = 30;
    int angle = 0, turn = 10;
};
inline constexpr ThrownLook kThrownStone{.radius = 2, .colors = kSquareWhite, .speed = 2, .leap = 10},
    kThrownBlade{.radius = 4, .colors = kSquarePink, .speed = 3, .leap = 1, .angle = 330, .turn = 45},
    kThrownFlask{.colors = kSquareRainbow, .rainbow = 4};
void ShowThrownItem(CVexEffect& fx, const char* texture, const ThrownLook& look, int frame = 0);
void ShowThrownPotion(CVexEffect& fx, const char* texture);  // the effect's level colours it
void ShowBoomerang(CVexEffect& fx, const char* texture);
void ShowBoomerangVolley(CVexEffect& fx, const char* texture);

// --- falling_icons.cpp

struct FallingLook {
    float radius = 8;
    int height = 80, spread = 0;
    int rainbow = 0;  // 0: it shines
    bool landsOnPoint = false;
    bool isHeavy = false;  // shakes the camera
};
inline constexpr FallingLook kFallingCross{12, 115, 0, 0, false, true},
    kFallingSpear{14, 115, 56, 0, true, true};
void ShowFallingIcon(CVexEffect& fx, const char* texture, const FallingLook& look);  // stays where it lands
struct ImpactLook {
    GroundColor color{};
    int flares = 2;  // what its alpha gains a tick
};
void ShowImpactBurst(CVexEffect& fx, const char* texture, const ImpactLook& look, int delay = 0);
void ShowThunderBalls(CVexEffect& fx, const char* texture, int delay);
void ShowThunderColumn(CVexEffect& fx);
void ShowIconShower(CVexEffect& fx, std::initializer_list<const char*> textures);  // round the player

// --- item_icons.cpp: a picture of ten layers, which come and go one after the other

void ShowBigIcon(CVexEffect& fx, const char* texture);
void LaunchSkillIcon(CVexEffect& fx, int skillId);
struct LayeredIcon {
    float radius, step;     // of the picture, and how much larger each copy is
    float height;           // above the owner
    float shrinks;          // a tick, at first
    float comes, haloGoes;  // alpha a tick
    int stays;              // ticks; then the picture goes, too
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
    enum { kPulses, kPasses, kComes } fade;
    int alpha;  // at first
    float radius;
    RgbColor inner, outer;
    QuadBlend blend = kAddLight;
};
inline constexpr TetherLook  //
    kBrightTether{"effect\\cloud11.tga", TetherLook::kPulses, 45, 0.4f, {255, 255, 0}, {0, 0, 255}},
    kDarkTether{"effect\\cloud11.tga", TetherLook::kPulses, 45, 0.4f, {50, 50, 50}, {50, 50, 50}, kCover},
    kSoulTether{"effect\\alpha_center.tga", TetherLook::kPasses, 0, 0.2f, {0, 100, 150}, {255, 50, 0}},
    kWideSoulTether{"effect\\alpha_center.tga", TetherLook::kComes, 0, 0.7f, {255, 89, 182}, {255, 89, 182}};
void ShowTether(CVexEffect& fx,
                const TetherLook& look);  // to the effect's target actor, as long as he is there
void ShowVine(CVexEffect& fx, bool leavesMarks = false);
void ShowShockMark(CVexEffect& fx);  // at the effect's target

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
