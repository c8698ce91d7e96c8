/*
 * Fills a table of effects and hands it over in one call. Each row ties a number to a length, an
 * optional STR animation and a callback that composes the picture from shared Show functions. The
 * callbacks are written to run on every tick: the frame numbers they pass decide when a sound, a
 * shake or a launch happens, while tints and visual flags are asked for again on each tick of
 * their window. They keep no state themselves; what lasts between ticks lives in the effect and
 * its primitives.
 */
#include "effect/catalogue.h"
#include "effect/panels/panels.h"
#include "shell/mode_mgr.h"
#include "ui/mode_messages.h"

namespace {

// The burst belongs to frame 0 and the camera shakes three times after it, in frames 3, 7 and 9.
// StepStrDefault stands outside the condition because row 183 also names an STR file, which has to
// advance on each tick.
void ShowExplosion(CVexEffect& fx) {
    ShowLensBurst(fx, 0, true);
    if (IsAtFrame(fx, 3) || IsAtFrame(fx, 7) || IsAtFrame(fx, 9)) Ask(kModeShakeCamera, kShortShake);
    fx.StepStrDefault();
}

void ShowFiveBursts(CVexEffect& fx) {
    // On a tick in the window whose frame is a multiple of 10, the trigger is the current frame
    // itself, so it matches at once: frame 30 gives 30. On other ticks, such as 31, it is -1,
    // which is no frame of the effect. Sound and burst share the value, so they stay together.
    const int frame = IsWithinFrames(fx, 20, 60) && IsFrameMultipleOf(fx, 10) ? fx.GetFrame() : -1;
    fx.PlaySoundAtOwner(frame, "effect\\EF_NapalmBeat.wav");
    ShowLensBurst(fx, frame);
}

void ShowSlashToTarget(CVexEffect& fx) {
    // The shake and the sound use the same frame, so a change here moves both.
    constexpr int kHits = 44;
    ShowSlashFan(fx);
    ShakeCameraAtFrame(fx, kHits);
    fx.PlaySoundAtOwner(kHits, "effect\\연주붕격.wav");
    // The early return skips just the aura and the tint. The slash, the shake and the sound must
    // stay above it, because they have their own timing and need the call on ticks outside the
    // window too.
    if (!IsWithinFrames(fx, 20, 120)) return;
    AddVisualFlag(fx, kVisualAura);
    TintOwner(fx, {255, 255, 150});
}

// The wedges get a call on each tick, but the glow is limited to the frames from `first` to
// `last`. Row 366, for example, passes 20 and 40, so its owner is tinted for that stretch while
// the wedges run on their own clock.
void ShowWedgesAndGlow(CVexEffect& fx, const WedgeLook& look, int count, int first, int last,
                       const RgbColor& color) {
    ShowWedgesOfLight(fx, look, count);
    if (!IsWithinFrames(fx, first, last)) return;
    AddVisualFlag(fx, kVisualAura);
    TintOwner(fx, color);
}

// Plays no sound, so a row that needs one adds it: row 512 plays a wave in frame 44, the frame of
// the shake here, and row 835 uses this function as it is.
void ShowRushToTarget(CVexEffect& fx) {
    // The numbers after the two colors are width, width spread, length, speed and speed spread.
    // Widths and speeds go through RandomTenths, so they count tenths: a speed of 10 means a base
    // of 1 unit per tick.
    ShowSpeedLines(fx, {"effect\\line3y.tga", {255, 255, 225}, {0, 0, 20}, 5, 6, 40, 10, 11});
    ShakeCameraAtFrame(fx, 44);
    if (!IsWithinFrames(fx, 20, 100)) return;
    AddVisualFlag(fx, kVisualAura);
    TintOwner(fx, {255, 255, 150});
}

// Has the same colors and numbers as the lines in ShowRushToTarget, with another texture and
// without the shake, the aura and the tint.
void ShowThrowLines(CVexEffect& fx) {
    ShowSpeedLines(fx, {"effect\\throw.bmp", {255, 255, 225}, {0, 0, 20}, 5, 6, 40, 10, 11});
}

// The flash takes an RgbColor but the sparks take a SparkTint, so the caller has to choose two
// that match. The rows pair {255, 89, 182} with kRedSparks and {182, 89, 255} with kBlueSparks.
void ShowFlashAndSparks(CVexEffect& fx, const RgbColor& color, SparkTint tint) {
    FlashOwner(fx, 4, 90, color);
    ShowTintedSparks(fx, tint);
}

void ShowFlashAndSlivers(CVexEffect& fx, const char* wave) {
    FlashOwner(fx, 0, 60, {155, 155, 255}, true);
    ShowRisingSlivers(fx, wave, kThinSlivers);
}

void ShowCloudOfDarkness(CVexEffect& fx) {
    // Even frames tint the owner black and odd frames use the default RgbColor, so the owner
    // flickers from tick to tick during the window.
    if (IsWithinFrames(fx, 6, 60)) TintOwner(fx, IsFrameMultipleOf(fx, 2) ? RgbColor{0, 0, 0} : RgbColor{});
    ShowSpreadingCloud(fx, {.color = {10, 10, 10}, .isBrief = true});
}

// Serves rows 813 to 818, which differ just in their STR file. The sparks come from code, and the
// STR file advances through StepStrDefault; a row without such a file has no need of that call.
void ShowWeakening(CVexEffect& fx) {
    ShowSinkingSparks(fx);
    fx.StepStrDefault();
}

// clang-format off
constexpr EffectRow kPanelEffects[] = {
    {1,   50,       {}, [](CVexEffect& fx) { ShowLensBurst(fx, 0); }},
    {4,   50,       {}, [](CVexEffect& fx) { ShowCrossedStreaks(fx, "effect\\EF_hit5.wav", {}); }},
    {5,   50,       {}, [](CVexEffect& fx) { ShowCrossedStreaks(fx, "effect\\EF_hit6.wav", {10, 15, 5, 1.7f}); }},
    {13,  9999,     PlayAndHold("SafetyWall.str"), [](CVexEffect& fx) {
         PlaySoundAtEffect(fx, 0, "effect\\EF_GlassWall.wav");
         ShowStandingWalls(fx, {"effect\\ring_blue.tga", 2.6f, 3, 40, 6});
         // A row that names an STR file needs this call in its callback; without it the callback
         // would draw the walls but not advance the animation.
         fx.StepStrDefault();
     }},
    {16,  40,       {}, ShowBashBurst},
    {40,  999,      PlayOnce("Cross.str"), [](CVexEffect& fx) {
         ShowSignumBurst(fx);
         fx.StepStrDefault();
     }},
    {48,  130,      {}, ShowPond},
    {51,  50,       {}, ShowIceFan},
    {60,  200,      {}, ShowLockOnMarker, true},
    {82,  250,      {}, ShowClosingBashBurst},
    {93,  250,      {}, ShowFlyingThunder},
    {94,  250,      {}, [](CVexEffect& fx) {
         ShowThunderBalls(fx, {"effect\\thunder_pang.bmp",
                           {"effect\\thunder_plazma_blast_a.bmp", "effect\\thunder_plazma_blast_b.bmp",
                            "effect\\thunder_ball_d.bmp", "effect\\thunder_ball_e.bmp",
                            "effect\\thunder_ball_f.bmp"}});
     }},
    {98,  300,      {}, ShowAdrenalineRush},
    {99,  250,      {}, ShowThunderFlash},
    {114, 9999,     {}, [](CVexEffect& fx) {
         ShowStandingWalls(fx, {"effect\\magic_violet.tga", 5, 5, 15});
     }, true},
    {116, 250,      {}, [](CVexEffect& fx) {
         ShowRisingPanel(fx, "effect\\wizard_waterball_chulung.wav",
                     {"effect\\water_out_a.bmp", "effect\\water_out_b.bmp", "effect\\water_out_c.bmp"});
     }},
    {118, 250,      {}, [](CVexEffect& fx) {
         // The braces hold a list of textures, so one texture is as valid here as the three in row
         // 116.
         ShowRisingPanel(fx, "effect\\wizard_fire_ivy.wav", {"effect\\fire_ivy.bmp"});
     }},
    {119, 250,      {}, [](CVexEffect& fx) { ShowSpreadingCloud(fx, {"effect\\hunter_detecting.wav"}); }},
    {121, 40,       {}, ShowScreenRing},
    {128, 9999,     {}, [](CVexEffect& fx) {
         // Apart from this sound, the row shows the same ring as row 121, but it has a much longer
         // length.
         PlaySoundAtEffect(fx, 0, "effect\\black_overthrust.wav");
         ShowScreenRing(fx);
     }},
    {137, 9999,     {}, [](CVexEffect& fx) {
         // The final `false` switches off `fadesIn`, so ShowStandingWalls skips its FadeIn call
         // and the walls start at their full alpha.
         ShowStandingWalls(fx, {"effect\\magic_green.tga", 2.5f, 2.5f, 15, 35, false});
     }, true},
    {159, 9999,     {}, ShowLevelMarker, true},
    {160, 9999,     {}, ShowPartyMarker, true},
    {183, 9999,     PlayOnce("sui_explosion.str"), ShowExplosion},
    {196, 150,      {}, ShowCurseMarker},
    {215, 500,      {}, ShowSmokeBurst},
    {226, 999,      {}, [](CVexEffect& fx) { ShowGrandCross(fx, false); }},
    {262, 300,      {}, [](CVexEffect& fx) {
         ShowLensFlecks(fx, "effect\\alpha_center.tga", {.color = {225, 225, 80}});
     }},
    {266, 300,      {}, [](CVexEffect& fx) { ShowLensFlecks(fx, "effect\\lens1.tga", {.count = 24}); }},
    {276, 300,      {}, [](CVexEffect& fx) {
         ShowLensFlecks(fx, "effect\\lens2.tga", {.color = {55, 55, 255}, .speed = 2, .width = 1, .length = 16,
                                               .delay = 20, .delaySpread = 10, .isOnTop = true});
     }},
    {277, 29999,    {}, [](CVexEffect& fx) {
         ShowCurtains(fx, "effect\\ring_blue.tga", {kCurtainsFromMiddle, 15});
     }},
    {287, 29999,    {}, [](CVexEffect& fx) {
         // kCover makes ShowCurtains choose kCoveringCurtains, which paint over the scene instead
         // of adding light to it. Row 292 does the same.
         ShowCurtains(fx, "effect\\ring_red.tga", {kCurtainsThrough, 50, {255, 155, 155}, kCover, 4});
     }},
    {290, 29999,    {}, [](CVexEffect& fx) {
         ShowCurtains(fx, "effect\\ring_red.tga", {kCurtainsFromMiddle, 15});
     }},
    {292, 29999,    {}, [](CVexEffect& fx) {
         ShowCurtains(fx, "effect\\magic_green.tga", {kCurtainsThrough, 50, {155, 255, 155}, kCover});
     }},
    {294, 29999,    {}, [](CVexEffect& fx) {
         // This layout fills two curtains with fixed ends, where the other layouts fill four with
         // random ends.
         ShowCurtains(fx, "effect\\safeline.bmp", {kCurtainCross, 100, {255, 150, 150}});
     }},
    {300, 300,      {}, [](CVexEffect& fx) {
         fx.PlaySoundAtOwner(0, "apocalips_attack.wav");
         ShowRayCross(fx);
     }},
    {303, 300,      {}, ShowSlashToTarget},
    {307, 36000,    {}, [](CVexEffect& fx) { ShowShaftsOfLight(fx, {2, 40}); }},
    {318, 9999,     {}, [](CVexEffect& fx) {
         // The last number is the age after which the box starts to fade. At 864 it lies far below
         // the 9999 of the row, so the box is gone long before the row's length has passed.
         ShowBreathingBox(fx, "effect\\ring_red.tga", {kBoxLight, 50, 5, 30, 864});
     }},
    {319, 9999,     {}, [](CVexEffect& fx) {
         ShowBreathingBox(fx, "effect\\alpha_down.tga", {kBoxPale, 16, 2.5f, 120, 1880});
     }},
    {322, 36000,    {}, [](CVexEffect& fx) { ShowShaftsOfLight(fx, {4, 40}); }},
    {323, 36000,    {}, [](CVexEffect& fx) { ShowShaftsOfLight(fx, {1, 30}); }},
    {324, 36000,    {}, [](CVexEffect& fx) { ShowShaftsOfLight(fx, {2, 25, 15, 60}); }},
    {366, 200,      {}, [](CVexEffect& fx) {
         fx.PlaySoundAtOwner(22, "effect\\세크리파이스.wav");
         ShowWedgesAndGlow(fx, kWedgeCyanInRed, 5, 20, 40, {255, 200, 200});
     }},
    {374, 29999,    {}, [](CVexEffect& fx) {
         ShowPrison(fx, "effect\\alpha_down.tga", {12.5f, 26.6f, 2415, 2385});
     }},
    {377, 200,      {}, [](CVexEffect& fx) {
         fx.PlaySoundAtOwner(5, "effect\\mon_맹룡과강.wav");
         ShowWedgesOfLight(fx, kWedgeBlueInYellow, 8);
         // The window opens in frame 5, together with the sound, and the flag is asked for on each
         // tick up to its end.
         if (IsWithinFrames(fx, 5, 35)) AddVisualFlag(fx, kVisualAdditive);
     }},
    {386, 250,      {}, [](CVexEffect& fx) {
         fx.PlaySoundAtOwner(0, "effect\\hunter_detecting.wav");
         ShowWedgesOfLight(fx, kWedgeWhite, 12);
     }},
    {399, 200,      {}, [](CVexEffect& fx) {
         fx.PlaySoundAtOwner(0, "effect\\헤드 크러쉬.wav");
         ShowWedgesAndGlow(fx, kWedgeBlueOnYellow, 6, 20, 50, {255, 255, 200});
     }},
    {400, 200,      {}, [](CVexEffect& fx) {
         fx.PlaySoundAtOwner(22, "effect\\비트 조인트.wav");
         ShowWedgesAndGlow(fx, kWedgeGreyOnWhite, 6, 20, 50, {});
     }},
    {401, 200,      {}, ShowFiveBursts},
    {405, 29999,    {}, [](CVexEffect& fx) {
         // Here the age at which fading starts equals the row's own length, so the box keeps its
         // alpha for that whole time, unlike the boxes of rows 318 and 319.
         ShowBreathingBox(fx, "effect\\ring_white.tga", {kBoxDark, 32, 2.5f, 30, 29999});
     }},
    {439, 300,      {}, [](CVexEffect& fx) {
         // With `speedsUp` off, the stripes keep their first speed and use the shorter fade. The
         // dimmer takes from red and green only: two steps turn {225, 225, 255} into {185, 185,
         // 255}, so the darker stripes look bluer.
         ShowSpeedLines(fx, {.texture = "effect\\line3.tga", .color = {225, 225, 255}, .dimmer = {20, 20, 0},
                         .width = 3, .widthSpread = 4, .length = 20, .speed = 15, .speedSpread = 21,
                         .speedsUp = false});
     }},
    {450, 999,      {}, [](CVexEffect& fx) { ShowGrandCross(fx, true); }},
    {452, 250,      {}, [](CVexEffect& fx) {
         ShowThunderBalls(fx, {"effect\\pokjuk_d.bmp",
                           {"effect\\twirl_soft.bmp", "effect\\thunder_ball_b.bmp", "effect\\twirl_soft.bmp",
                            "effect\\thunder_ball_c.bmp", "effect\\twirl_soft.bmp"}});
     }},
    {456, 100,      {}, [](CVexEffect& fx) {
         ShowRisingSlivers(fx, "effect\\EF_IncAgility.wav", kThickSlivers);
     }},
    {512, 300,      {}, [](CVexEffect& fx) {
         ShowRushToTarget(fx);
         // Frame 44 is also the frame of the camera shake in ShowRushToTarget; change both
         // together.
         fx.PlaySoundAtOwner(44, "effect\\연주붕격.wav");
     }},
    {581, 180,      {}, [](CVexEffect& fx) {
         ShowShaftsOfLight(fx, {.radius = 4, .alpha = 0, .fadesIn = true, .fadesOut = true});
     }},
    {623, 300,      {}, [](CVexEffect& fx) {
         fx.PlaySoundAtOwner(28, "effect\\피어싱샷.wav");
         ShowSpeedLines(fx, {"effect\\line3y.tga", {225, 255, 225}, {20, 0, 20}, 4, 4, 30, 15, 21});
     }},
    {628, 200,      {}, [](CVexEffect& fx) {
         fx.PlaySoundAtOwner(0, "effect\\더스트샷.wav");
         ShowWedgesOfLight(fx, kWedgeGreyOnWhite, 6);
     }},
    {715, kForever, {}, [](CVexEffect& fx) {
         // Both ages are 30000, and StepPrisonWall stops counting at 29999. Age alone therefore
         // never makes these walls sink, which suits a row that lasts for kForever.
         ShowPrison(fx, "effect\\ring_blue.tga", {7, 18.6f, 30000, 30000, true});
     }},
    {716, 360,      {}, [](CVexEffect& fx) {
         // The ages and the row's length belong together: walls that start to sink at 270 and lose
         // one degree per tick need 90 ticks, so they reach the ground at 360.
         ShowPrison(fx, "effect\\ring_blue.tga", {7, 18.6f, 270, 270, true});
     }},
    {719, 999,      {}, [](CVexEffect& fx) {
         ShowShaftsOfLight(fx, {.radius = 1, .alpha = 30, .fadesIn = true, .fadesOut = true});
     }},
    {722, 100,      PlayAndHold("이그니션브레이크.str"), [](CVexEffect& fx) {
         ShowSpreadingCloud(fx, {.color = {250, 210, 140}});
         fx.StepStrDefault();
     }},
    {724, 100,      {}, [](CVexEffect& fx) {
         fx.PlaySoundAtOwner(1, "effect\\wl_siennaexecrate.wav");
         ShowSpreadingCloud(fx, {.color = {140, 255, 140}});
     }},
    {725, 250,      {}, [](CVexEffect& fx) { ShowSpreadingCloud(fx, {"effect\\priest_benedictio.wav"}); }},
    {777, 100,      {}, [](CVexEffect& fx) { ShowFlashAndSlivers(fx, "effect\\EF_IncAgility.wav"); }},
    {778, 250,      {}, [](CVexEffect& fx) { ShowSpreadingCloud(fx, {.isBrief = true}); }},
    {779, 100,      {}, [](CVexEffect& fx) { ShowFlashAndSlivers(fx, "effect\\소울 체인지.wav"); }},
    {780, 250,      {}, [](CVexEffect& fx) {
         ShowSpreadingCloud(fx, {"effect\\cru_grand cross.wav", {255, 140, 140}});
     }},
    {802, 2999,     {}, [](CVexEffect& fx) {
         PlaySoundAtListener(fx, 6, "effect\\wl_whiteimprison.wav");
         // Both flags are set, so the prison also ends when the owner moves, and its walls sink by
         // 5 degrees per tick: 18 ticks from full height to the ground.
         ShowPrison(fx, "effect\\alpha_down.tga", {7, 18.6f, 2170, 2140, true, true});
     }},
    {812, 100,      {}, ShowCloudOfDarkness},
    {813, 100,      PlayAndHold("enervation.str"), ShowWeakening},
    {814, 100,      PlayAndHold("groomy.str"),     ShowWeakening},
    {815, 100,      PlayAndHold("ignorance.str"),  ShowWeakening},
    {816, 100,      PlayAndHold("laziness.str"),   ShowWeakening},
    {817, 100,      PlayAndHold("unlucky.str"),    ShowWeakening},
    {818, 100,      PlayAndHold("weakness.str"),   ShowWeakening},
    {821, kForever, {}, ShowWaterTorrent},
    {835, 300,      {}, ShowRushToTarget},
    {836, 300,      {}, ShowThrowLines},
    {847, 100,      {}, [](CVexEffect& fx) { ShowFlashAndSparks(fx, {255, 89, 182}, kRedSparks); }},
    {848, 100,      {}, [](CVexEffect& fx) { ShowFlashAndSparks(fx, {182, 89, 255}, kBlueSparks); }},
    {864, 100,      {}, [](CVexEffect& fx) {
         // The first call repeats row 848; the sinking sparks are what this row adds.
         ShowFlashAndSparks(fx, {182, 89, 255}, kBlueSparks);
         ShowSinkingSparks(fx);
     }},
    {885, 200,      {}, [](CVexEffect& fx) {
         fx.PlaySoundAtOwner(5, "effect\\mon_맹룡과강.wav");
         ShowWedgesOfLight(fx, kWedgeBlueLight, 8);
     }},
    {889, 300,      {}, [](CVexEffect& fx) {
         fx.PlaySoundAtOwner(5, "effect\\mon_맹룡과강.wav");
         ShowLensFlecks(fx, "effect\\alpha_center.tga", {.color = {55, 55, 255}, .isOnTop = true});
     }},
    {893, 300,      {}, [](CVexEffect& fx) {
         // `isLight` leaves the render flags of the launched primitives alone, so DrawStripes adds
         // the stripes as light and draws them on top.
         ShowSpeedLines(fx, {.texture = "effect\\line3.tga", .color = {105, 105, 255}, .dimmer = {40, 40, 0},
                         .width = 3, .widthSpread = 4, .length = 20, .speed = 15, .speedSpread = 21,
                         .isLight = true});
     }},
    {904, 300,      {}, ShowThrowLines},
};
// clang-format on

}  // namespace

// The rows stay unknown to the catalogue until this has run. The table is a constant with static
// storage, so its rows remain valid for the whole run of the program.
void RegisterPanelEffects() { RegisterRows(kPanelEffects); }
