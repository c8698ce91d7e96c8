// Sheets of light: what the family's rows are put together from.
#pragma once

#include "effect/effect_helpers.h"

// --- lens_flashes.cpp

void ShowLensBurst(CVexEffect& fx, int frame, bool isBlue = false);
// Two streaks that cross on the screen.
struct Streaks {
    int width = 20, height = 30;  // pixels at the least
    int heightSpread = 10;
    float growth = 2.5f;
};
void ShowCrossedStreaks(CVexEffect& fx, const char* wave, const Streaks& streaks);
// Blades of light that burst from the owner in all directions. Of each, `length` is a multiple of its width.
struct LensFlecks {
    int count = 20;
    RgbColor color{};
    float speed = 3, width = 0.7f, length = 24;
    int delay = 10, delaySpread = 25;  // ticks
    bool isOnTop = false;
};
void ShowLensFlecks(CVexEffect& fx, const char* texture, const LensFlecks& flecks);

// --- wedge_bursts.cpp

void ShowBashBurst(CVexEffect& fx);         // a disc and wedges at once
void ShowClosingBashBurst(CVexEffect& fx);  // from the screen's edges to the owner, then a ring on the ground
void ShowSignumBurst(CVexEffect& fx);
void ShowAdrenalineRush(CVexEffect& fx);
void ShowSmokeBurst(CVexEffect& fx);
void ShowThunderFlash(CVexEffect& fx);
void ShowScreenRing(CVexEffect& fx);  // spreads on the screen
void ShowIceFan(CVexEffect& fx);

// --- flying_panels.cpp

CEffectPrim& LaunchFlatPanel(CVexEffect& fx, const AnimatedValue& size);  // half of its sides
// A cloud that spreads over the ground.
struct CloudSheet {
    const char* wave = nullptr;
    RgbColor color{};
    bool isBrief = false;
};
void ShowSpreadingCloud(CVexEffect& fx, const CloudSheet& sheet);
// Rises before the owner. Further pictures make a film.
void ShowRisingPanel(CVexEffect& fx, const char* wave, std::initializer_list<const char*> textures);
void ShowFlyingThunder(CVexEffect& fx);  // to the target
struct ThunderBall {
    const char* flash;
    std::initializer_list<const char*> ball;
};
void ShowThunderBalls(CVexEffect& fx, const ThunderBall& thunder);

// --- standing_walls.cpp

// Four walls around the owner, turned as he looks. They rise and sink.
struct WallsOfLight {
    const char* texture;
    float far, side;  // half the depth of the box, and half its breadth
    float height;
    int fadeOut = 35;
    bool fadesIn = true;
};
void ShowStandingWalls(CVexEffect& fx, const WallsOfLight& walls);
// A box whose walls rise, then breathe. `end` is when they fade.
struct BoxLook {
    RgbColor color{};
    QuadBlend blend = kCover;
    bool isCrossed = false;  // by two walls more, from corner to corner
};
inline constexpr BoxLook kBoxLight{.blend = kAddLight}, kBoxPale{{235, 255, 235}},
    kBoxDark{.color = {80, 80, 80}, .isCrossed = true};
struct BreathingWalls {
    BoxLook look;
    float height, half;
    int alpha, end;
};
void ShowBreathingBox(CVexEffect& fx, const char* texture, const BreathingWalls& walls);
// A box in a larger one, with a bright piece that runs along the walls of each. `half` is that of the inner
// one; the walls sink at `end`.
struct PrisonWalls {
    float half, runner;
    int end, outerEnd;
    bool isBlue = false;
    bool endsWithMove = false;
};
void ShowPrison(CVexEffect& fx, const char* texture, const PrisonWalls& walls);
// Walls that cross at the owner.
enum CurtainLayout { kCurtainsFromMiddle, kCurtainsThrough, kCurtainCross };
struct CurtainLook {
    CurtainLayout layout;
    int alpha;
    RgbColor color{};
    QuadBlend blend = kAddLight;
    int phaseSpeed = 2;  // degrees a tick
};
void ShowCurtains(CVexEffect& fx, const char* texture, const CurtainLook& look);

// --- waters.cpp

void ShowPond(CVexEffect& fx);
void ShowWaterTorrent(CVexEffect& fx);  // its size and direction are the effect's parameters

// --- ground_markers.cpp

void ShowLockOnMarker(CVexEffect& fx);  // closes in on its owner
void ShowLevelMarker(CVexEffect& fx);   // as red as the effect's level is high
void ShowPartyMarker(CVexEffect& fx);
void ShowCurseMarker(CVexEffect& fx);

// --- light_pillars.cpp

// Slivers of light that rise around the owner, a new one every other tick.
enum SliverSize { kThickSlivers, kThinSlivers };
void ShowRisingSlivers(CVexEffect& fx, const char* wave, SliverSize size);
void ShowSinkingSparks(CVexEffect& fx);  // in colours
enum SparkTint { kRedSparks, kBlueSparks };
void ShowTintedSparks(CVexEffect& fx, SparkTint tint);
// Light that falls aslant from the sky: four shafts in one another.
struct SkyShafts {
    float radius;  // of the first; the others are wider by half of it
    int alpha;
    float far = 70, height = 300;  // from where it comes
    bool fadesIn = false, fadesOut = false;
    bool isBlue = false;
};
void ShowShaftsOfLight(CVexEffect& fx, const SkyShafts& shafts);

// --- crosses_and_slashes.cpp

void ShowGrandCross(CVexEffect& fx, bool isDark);
void ShowRayCross(CVexEffect& fx);
void ShowSlashFan(CVexEffect& fx);  // towards the target, at frame 40
// Wedges of light around the owner, each within a wider one; four times `count`.
struct WedgeColor {
    RgbColor color;
    QuadBlend blend = kAddLight;
};
struct WedgeLook {
    WedgeColor inner, outer;
    int innerWidth = 2, outerWidth = 5;  // degrees, half of it
    int comes = 20, goes = 15;           // alpha a tick
    float growth = 0;                    // 0: it shoots out, ever faster
    int delay = 24;                      // ticks
    int turn = 22;                       // degrees from one to the next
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
    RgbColor color{}, dimmer{};  // a stripe's colour is `color` less 0, 1 or 2 times `dimmer`
    int width, widthSpread;      // half of it, in tenths
    int length;                  // at the least
    int speed, speedSpread;      // in tenths a tick
    bool speedsUp = true;        // comes faster and stays longer, too
    bool isLight = false;        // and nothing hides it
};
void ShowSpeedLines(CVexEffect& fx, const SpeedLine& line);
