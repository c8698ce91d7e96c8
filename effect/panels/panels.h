// Functions that show panels, walls, wedges and stripes of light. The effects in `rows.cpp` beside this file
// call them.
#pragma once

#include "effect/effect_helpers.h"

// --- lens_flashes.cpp

void ShowLensBurst(CVexEffect& fx, int frame, bool isBlue = false);
// Two streaks that cross on the screen.
struct Streaks {
    int width = 20, height = 30;  // The smallest size, in pixels.
    int heightSpread = 10;
    float growth = 2.5f;
};
void ShowCrossedStreaks(CVexEffect& fx, const char* wave, const Streaks& streaks);
// Blades of light that burst from the owner in all directions. Each blade is `length` times as long as it is
// wide.
struct LensFlecks {
    int count = 20;
    RgbColor color{};
    float speed = 3, width = 0.7f, length = 24;
    int delay = 10, delaySpread = 25;  // In ticks.
    bool isOnTop = false;
};
void ShowLensFlecks(CVexEffect& fx, const char* texture, const LensFlecks& flecks);

// --- wedge_bursts.cpp

void ShowBashBurst(CVexEffect& fx);  // A disc and wedges appear at the same time.
// Light closes in from the edges of the screen to the owner. Then a ring spreads on the ground.
void ShowClosingBashBurst(CVexEffect& fx);
void ShowSignumBurst(CVexEffect& fx);
void ShowAdrenalineRush(CVexEffect& fx);
void ShowSmokeBurst(CVexEffect& fx);
void ShowThunderFlash(CVexEffect& fx);
void ShowScreenRing(CVexEffect& fx);  // The ring spreads on the screen.
void ShowIceFan(CVexEffect& fx);

// --- flying_panels.cpp

// `size` is half of the panel's side.
CEffectPrim& LaunchFlatPanel(CVexEffect& fx, const AnimatedValue& size);
// A cloud that spreads over the ground.
struct CloudSheet {
    const char* wave = nullptr;
    RgbColor color{};
    bool isBrief = false;
};
void ShowSpreadingCloud(CVexEffect& fx, const CloudSheet& sheet);
// A panel that rises at the owner. Several textures form an animation.
void ShowRisingPanel(CVexEffect& fx, const char* wave, std::initializer_list<const char*> textures);
void ShowFlyingThunder(CVexEffect& fx);  // To the effect's target.
struct ThunderBall {
    const char* flash;
    std::initializer_list<const char*> ball;
};
void ShowThunderBalls(CVexEffect& fx, const ThunderBall& thunder);

// --- standing_walls.cpp

// Four walls around the owner, turned in the direction in which the owner looks. The walls get higher and
// lower, again and again.
struct WallsOfLight {
    const char* texture;
    float far, side;  // Half of the box's depth, and half of its width.
    float height;
    int fadeOut = 35;
    bool fadesIn = true;
};
void ShowStandingWalls(CVexEffect& fx, const WallsOfLight& walls);
// A box whose walls rise, then pulse. From the tick `BreathingWalls::end` on, they fade.
struct BoxLook {
    RgbColor color{};
    QuadBlend blend = kCover;
    bool isCrossed = false;  // Two more walls cross the box from corner to corner.
};
inline constexpr BoxLook kBoxLight{.blend = kAddLight}, kBoxPale{{235, 255, 235}},
    kBoxDark{.color = {80, 80, 80}, .isCrossed = true};
struct BreathingWalls {
    BoxLook look;
    float height, half;
    int alpha, end;
};
void ShowBreathingBox(CVexEffect& fx, const char* texture, const BreathingWalls& walls);
// Two boxes of light, one inside the other. `half` is half of the inner box's side. Brighter pieces of light
// run along the walls, and `runner` is their length. The walls of the inner box sink from the tick `end` on,
// those of the outer box from `outerEnd` on.
struct PrisonWalls {
    float half, runner;
    int end, outerEnd;
    bool isBlue = false;
    bool endsWithMove = false;
};
void ShowPrison(CVexEffect& fx, const char* texture, const PrisonWalls& walls);
// Walls that start at the owner or cross there.
enum CurtainLayout { kCurtainsFromMiddle, kCurtainsThrough, kCurtainCross };
struct CurtainLook {
    CurtainLayout layout;
    int alpha;
    RgbColor color{};
    QuadBlend blend = kAddLight;
    // The walls get higher and lower in cycles of 360 degrees. This is the speed, in degrees per tick.
    int phaseSpeed = 2;
};
void ShowCurtains(CVexEffect& fx, const char* texture, const CurtainLook& look);

// --- waters.cpp

void ShowPond(CVexEffect& fx);
// The effect's parameters (`CVexEffect::m_params`) set the size and the direction.
void ShowWaterTorrent(CVexEffect& fx);

// --- ground_markers.cpp

void ShowLockOnMarker(CVexEffect& fx);  // Closes in on its owner.
// The marker gets redder with the effect's level. At level 11, it is green.
void ShowLevelMarker(CVexEffect& fx);
void ShowPartyMarker(CVexEffect& fx);
void ShowCurseMarker(CVexEffect& fx);

// --- light_pillars.cpp

// Slivers of light that rise around the owner. A new one appears every two ticks.
enum SliverSize { kThickSlivers, kThinSlivers };
void ShowRisingSlivers(CVexEffect& fx, const char* wave, SliverSize size);
void ShowSinkingSparks(CVexEffect& fx);  // In several colours.
enum SparkTint { kRedSparks, kBlueSparks };
void ShowTintedSparks(CVexEffect& fx, SparkTint tint);
// Light that falls from the sky at an angle: four shafts, one inside another.
struct SkyShafts {
    float radius;  // Of the narrowest shaft.
    int alpha;
    float far = 70, height = 300;  // Where the light comes from, relative to the owner.
    bool fadesIn = false, fadesOut = false;
    bool isBlue = false;
};
void ShowShaftsOfLight(CVexEffect& fx, const SkyShafts& shafts);

// --- crosses_and_slashes.cpp

void ShowGrandCross(CVexEffect& fx, bool isDark);
void ShowRayCross(CVexEffect& fx);
void ShowSlashFan(CVexEffect& fx);  // Towards the target. Appears in frame 40 of the effect.
// Wedges of light around the owner, each inside a wider one. `ShowWedgesOfLight` shows 4 * `count` of them.
struct WedgeColor {
    RgbColor color;
    QuadBlend blend = kAddLight;
};
struct WedgeLook {
    WedgeColor inner, outer;
    int innerWidth = 2, outerWidth = 5;     // Half of the angle, in degrees.
    int fadeInStep = 20, fadeOutStep = 15;  // The alpha gained and lost per tick.
    float growth = 0;                       // Per tick. 0: the wedge grows faster and faster.
    int delay = 24;                         // In ticks.
    int turn = 22;                          // Degrees from one group of four wedges to the next.
    bool isOnTop = false;
};
inline constexpr WedgeLook  //
    kWedgeCyanInRed{{{0, 250, 250}}, {{250, 0, 0}}},
    kWedgeBlueInYellow{{{0, 0, 250}}, {{250, 250, 0}}, 1, 2, 10, 3, 3, 0},
    kWedgeWhite{{{250, 250, 250}}, {{250, 250, 250}, kCover}, 2, 5, 6, 1, 3, 0, 7},
    kWedgeBlueOnYellow{{{0, 0, 250}}, {{250, 250, 0}, kCover}},
    kWedgeGreyOnWhite{{{50, 50, 50}}, {{250, 250, 250}, kCover}},
    kWedgeBlueLight{{{0, 0, 255}}, {{50, 50, 255}}, 2, 5, 10, 3, 3, 0, 22, true};
void ShowWedgesOfLight(CVexEffect& fx, const WedgeLook& look, int count);

// --- speed_lines.cpp

// Stripes that rush towards the target, on both sides of the owner.
struct SpeedLine {
    const char* texture;
    RgbColor color{}, dimmer{};  // A stripe's colour is `color` minus 0, 1 or 2 times `dimmer`.
    int width, widthSpread;      // Half of the width, in tenths of a unit.
    int length;                  // The smallest length.
    int speed, speedSpread;      // In tenths of a unit per tick.
    bool speedsUp = true;        // These stripes also fade in faster and fade out more slowly.
    bool isLight = false;        // The stripes glow, and nothing in the world hides them.
};
void ShowSpeedLines(CVexEffect& fx, const SpeedLine& line);
