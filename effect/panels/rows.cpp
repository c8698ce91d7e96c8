#include "effect/catalogue.h"
#include "effect/panels/panels.h"
#include "shell/mode_mgr.h"
#include "ui/mode_messages.h"

namespace {

void Explosion(CVexEffect& fx) {
    LensBurst(fx, 0, true);
    if (IsAt(fx, 3) || IsAt(fx, 7) || IsAt(fx, 9)) Ask(kModeShakeCamera, kShortShake);
    fx.StepStrDefault();
}

void FiveBursts(CVexEffect& fx) {
    const int frame = IsWithin(fx, 20, 60) && IsEvery(fx, 10) ? fx.GetFrame() : -1;
    fx.OwnerSound(frame, "effect\\EF_NapalmBeat.wav");
    LensBurst(fx, frame);
}

void SlashToTarget(CVexEffect& fx) {
    constexpr int kHits = 44;
    SlashFan(fx);
    ShakeAt(fx, kHits);
    fx.OwnerSound(kHits, "effect\\연주붕격.wav");
    if (!IsWithin(fx, 20, 120)) return;
    Raise(fx, kVisualAura);
    TintOwner(fx, {255, 255, 150});
}

void WedgesAndGlow(CVexEffect& fx, const WedgeLook& look, int count, int first, int last,
                   const RgbColor& color) {
    WedgesOfLight(fx, look, count);
    if (!IsWithin(fx, first, last)) return;
    Raise(fx, kVisualAura);
    TintOwner(fx, color);
}

void RushToTarget(CVexEffect& fx) {
    SpeedLines(fx, {"effect\\line3y.tga", {255, 255, 225}, {0, 0, 20}, 5, 6, 40, 10, 11});
    ShakeAt(fx, 44);
    if (!IsWithin(fx, 20, 100)) return;
    Raise(fx, kVisualAura);
    TintOwner(fx, {255, 255, 150});
}

void Throw(CVexEffect& fx) {
    SpeedLines(fx, {"effect\\throw.bmp", {255, 255, 225}, {0, 0, 20}, 5, 6, 40, 10, 11});
}

void FlashAndSparks(CVexEffect& fx, const RgbColor& color, SparkTint tint) {
    FlashOwner(fx, 4, 90, color);
    TintedSparks(fx, tint);
}

void FlashAndSlivers(CVexEffect& fx, const char* wave) {
    FlashOwner(fx, 0, 60, {155, 155, 255}, true);
    RisingSlivers(fx, wave, kThinSlivers);
}

void CloudOfDarkness(CVexEffect& fx) {
    if (IsWithin(fx, 6, 60)) TintOwner(fx, IsEvery(fx, 2) ? RgbColor{0, 0, 0} : RgbColor{});
    GrowingSheet(fx, {.color = {10, 10, 10}, .isBrief = true});
}

void Weaken(CVexEffect& fx) {
    SinkingSparks(fx);
    fx.StepStrDefault();
}

// clang-format off
constexpr EffectRow kPanelEffects[] = {
    {1,   50,       {}, [](CVexEffect& fx) { LensBurst(fx, 0); }},
    {4,   50,       {}, [](CVexEffect& fx) { CrossedStreaks(fx, "effect\\EF_hit5.wav", {}); }},
    {5,   50,       {}, [](CVexEffect& fx) { CrossedStreaks(fx, "effect\\EF_hit6.wav", {10, 15, 5, 1.7f}); }},
    {13,  9999,     Lasting("SafetyWall.str"), [](CVexEffect& fx) {
         EffectSound(fx, 0, "effect\\EF_GlassWall.wav");
         StandingWalls(fx, {"effect\\ring_blue.tga", 2.6f, 3, 40, 6});
         fx.StepStrDefault();
     }},
    {16,  40,       {}, BashBurst},
    {40,  999,      Once("Cross.str"), [](CVexEffect& fx) {
         SignumBurst(fx);
         fx.StepStrDefault();
     }},
    {48,  130,      {}, Pond},
    {51,  50,       {}, IceFan},
    {60,  200,      {}, LockOn, true},
    {82,  250,      {}, ClosingBashBurst},
    {93,  250,      {}, FlyingThunder},
    {94,  250,      {}, [](CVexEffect& fx) {
         ThunderBalls(fx, {"effect\\thunder_pang.bmp",
                           {"effect\\thunder_plazma_blast_a.bmp", "effect\\thunder_plazma_blast_b.bmp",
                            "effect\\thunder_ball_d.bmp", "effect\\thunder_ball_e.bmp",
                            "effect\\thunder_ball_f.bmp"}});
     }},
    {98,  300,      {}, AdrenalineRush},
    {99,  250,      {}, ThunderFlash},
    {114, 9999,     {}, [](CVexEffect& fx) {
         StandingWalls(fx, {"effect\\magic_violet.tga", 5, 5, 15});
     }, true},
    {116, 250,      {}, [](CVexEffect& fx) {
         RisingPanel(fx, "effect\\wizard_waterball_chulung.wav",
                     {"effect\\water_out_a.bmp", "effect\\water_out_b.bmp", "effect\\water_out_c.bmp"});
     }},
    {118, 250,      {}, [](CVexEffect& fx) {
         RisingPanel(fx, "effect\\wizard_fire_ivy.wav", {"effect\\fire_ivy.bmp"});
     }},
    {119, 250,      {}, [](CVexEffect& fx) { GrowingSheet(fx, {"effect\\hunter_detecting.wav"}); }},
    {121, 40,       {}, ScreenRing},
    {128, 9999,     {}, [](CVexEffect& fx) {
         EffectSound(fx, 0, "effect\\black_overthrust.wav");
         ScreenRing(fx);
     }},
    {137, 9999,     {}, [](CVexEffect& fx) {
         StandingWalls(fx, {"effect\\magic_green.tga", 2.5f, 2.5f, 15, 35, false});
     }, true},
    {159, 9999,     {}, LevelMarker, true},
    {160, 9999,     {}, PartyMarker, true},
    {183, 9999,     Once("sui_explosion.str"), Explosion},
    {196, 150,      {}, CurseMarker},
    {215, 500,      {}, SmokeBurst},
    {226, 999,      {}, [](CVexEffect& fx) { GrandCross(fx, false); }},
    {262, 300,      {}, [](CVexEffect& fx) {
         BurstFlecks(fx, "effect\\alpha_center.tga", {.color = {225, 225, 80}});
     }},
    {266, 300,      {}, [](CVexEffect& fx) { BurstFlecks(fx, "effect\\lens1.tga", {.count = 24}); }},
    {276, 300,      {}, [](CVexEffect& fx) {
         BurstFlecks(fx, "effect\\lens2.tga", {.color = {55, 55, 255}, .speed = 2, .width = 1, .length = 16,
                                               .delay = 20, .delaySpread = 10, .isOnTop = true});
     }},
    {277, 29999,    {}, [](CVexEffect& fx) {
         Curtains(fx, "effect\\ring_blue.tga", {kCurtainsFromMiddle, 15});
     }},
    {287, 29999,    {}, [](CVexEffect& fx) {
         Curtains(fx, "effect\\ring_red.tga", {kCurtainsThrough, 50, {255, 155, 155}, kCover, 4});
     }},
    {290, 29999,    {}, [](CVexEffect& fx) {
         Curtains(fx, "effect\\ring_red.tga", {kCurtainsFromMiddle, 15});
     }},
    {292, 29999,    {}, [](CVexEffect& fx) {
         Curtains(fx, "effect\\magic_green.tga", {kCurtainsThrough, 50, {155, 255, 155}, kCover});
     }},
    {294, 29999,    {}, [](CVexEffect& fx) {
         Curtains(fx, "effect\\safeline.bmp", {kCurtainCross, 100, {255, 150, 150}});
     }},
    {300, 300,      {}, [](CVexEffect& fx) {
         fx.OwnerSound(0, "apocalips_attack.wav");
         RayCross(fx);
     }},
    {303, 300,      {}, SlashToTarget},
    {307, 36000,    {}, [](CVexEffect& fx) { ShaftsOfLight(fx, {2, 40}); }},
    {318, 9999,     {}, [](CVexEffect& fx) {
         BreathingBox(fx, "effect\\ring_red.tga", {kBoxLight, 50, 5, 30, 864});
     }},
    {319, 9999,     {}, [](CVexEffect& fx) {
         BreathingBox(fx, "effect\\alpha_down.tga", {kBoxPale, 16, 2.5f, 120, 1880});
     }},
    {322, 36000,    {}, [](CVexEffect& fx) { ShaftsOfLight(fx, {4, 40}); }},
    {323, 36000,    {}, [](CVexEffect& fx) { ShaftsOfLight(fx, {1, 30}); }},
    {324, 36000,    {}, [](CVexEffect& fx) { ShaftsOfLight(fx, {2, 25, 15, 60}); }},
    {366, 200,      {}, [](CVexEffect& fx) {
         fx.OwnerSound(22, "effect\\세크리파이스.wav");
         WedgesAndGlow(fx, kWedgeCyanInRed, 5, 20, 40, {255, 200, 200});
     }},
    {374, 29999,    {}, [](CVexEffect& fx) {
         Prison(fx, "effect\\alpha_down.tga", {12.5f, 26.6f, 2415, 2385});
     }},
    {377, 200,      {}, [](CVexEffect& fx) {
         fx.OwnerSound(5, "effect\\mon_맹룡과강.wav");
         WedgesOfLight(fx, kWedgeBlueInYellow, 8);
         if (IsWithin(fx, 5, 35)) Raise(fx, kVisualAdditive);
     }},
    {386, 250,      {}, [](CVexEffect& fx) {
         fx.OwnerSound(0, "effect\\hunter_detecting.wav");
         WedgesOfLight(fx, kWedgeWhite, 12);
     }},
    {399, 200,      {}, [](CVexEffect& fx) {
         fx.OwnerSound(0, "effect\\헤드 크러쉬.wav");
         WedgesAndGlow(fx, kWedgeBlueOnYellow, 6, 20, 50, {255, 255, 200});
     }},
    {400, 200,      {}, [](CVexEffect& fx) {
         fx.OwnerSound(22, "effect\\비트 조인트.wav");
         WedgesAndGlow(fx, kWedgeGreyOnWhite, 6, 20, 50, {});
     }},
    {401, 200,      {}, FiveBursts},
    {405, 29999,    {}, [](CVexEffect& fx) {
         BreathingBox(fx, "effect\\ring_white.tga", {kBoxDark, 32, 2.5f, 30, 29999});
     }},
    {439, 300,      {}, [](CVexEffect& fx) {
         SpeedLines(fx, {.texture = "effect\\line3.tga", .color = {225, 225, 255}, .dimmer = {20, 20, 0},
                         .width = 3, .widthSpread = 4, .length = 20, .speed = 15, .speedSpread = 21,
                         .speedsUp = false});
     }},
    {450, 999,      {}, [](CVexEffect& fx) { GrandCross(fx, true); }},
    {452, 250,      {}, [](CVexEffect& fx) {
         ThunderBalls(fx, {"effect\\pokjuk_d.bmp",
                           {"effect\\twirl_soft.bmp", "effect\\thunder_ball_b.bmp", "effect\\twirl_soft.bmp",
                            "effect\\thunder_ball_c.bmp", "effect\\twirl_soft.bmp"}});
     }},
    {456, 100,      {}, [](CVexEffect& fx) {
         RisingSlivers(fx, "effect\\EF_IncAgility.wav", kThickSlivers);
     }},
    {512, 300,      {}, [](CVexEffect& fx) {
         RushToTarget(fx);
         fx.OwnerSound(44, "effect\\연주붕격.wav");
     }},
    {581, 180,      {}, [](CVexEffect& fx) {
         ShaftsOfLight(fx, {.radius = 4, .alpha = 0, .fadesIn = true, .fadesOut = true});
     }},
    {623, 300,      {}, [](CVexEffect& fx) {
         fx.OwnerSound(28, "effect\\피어싱샷.wav");
         SpeedLines(fx, {"effect\\line3y.tga", {225, 255, 225}, {20, 0, 20}, 4, 4, 30, 15, 21});
     }},
    {628, 200,      {}, [](CVexEffect& fx) {
         fx.OwnerSound(0, "effect\\더스트샷.wav");
         WedgesOfLight(fx, kWedgeGreyOnWhite, 6);
     }},
    {715, kForever, {}, [](CVexEffect& fx) {
         Prison(fx, "effect\\ring_blue.tga", {7, 18.6f, 30000, 30000, true});
     }},
    {716, 360,      {}, [](CVexEffect& fx) {
         Prison(fx, "effect\\ring_blue.tga", {7, 18.6f, 270, 270, true});
     }},
    {719, 999,      {}, [](CVexEffect& fx) {
         ShaftsOfLight(fx, {.radius = 1, .alpha = 30, .fadesIn = true, .fadesOut = true});
     }},
    {722, 100,      Lasting("이그니션브레이크.str"), [](CVexEffect& fx) {
         GrowingSheet(fx, {.color = {250, 210, 140}});
         fx.StepStrDefault();
     }},
    {724, 100,      {}, [](CVexEffect& fx) {
         fx.OwnerSound(1, "effect\\wl_siennaexecrate.wav");
         GrowingSheet(fx, {.color = {140, 255, 140}});
     }},
    {725, 250,      {}, [](CVexEffect& fx) { GrowingSheet(fx, {"effect\\priest_benedictio.wav"}); }},
    {777, 100,      {}, [](CVexEffect& fx) { FlashAndSlivers(fx, "effect\\EF_IncAgility.wav"); }},
    {778, 250,      {}, [](CVexEffect& fx) { GrowingSheet(fx, {.isBrief = true}); }},
    {779, 100,      {}, [](CVexEffect& fx) { FlashAndSlivers(fx, "effect\\소울 체인지.wav"); }},
    {780, 250,      {}, [](CVexEffect& fx) {
         GrowingSheet(fx, {"effect\\cru_grand cross.wav", {255, 140, 140}});
     }},
    {802, 2999,     {}, [](CVexEffect& fx) {
         PlainSound(fx, 6, "effect\\wl_whiteimprison.wav");
         Prison(fx, "effect\\alpha_down.tga", {7, 18.6f, 2170, 2140, true, true});
     }},
    {812, 100,      {}, CloudOfDarkness},
    {813, 100,      Lasting("enervation.str"), Weaken},
    {814, 100,      Lasting("groomy.str"),     Weaken},
    {815, 100,      Lasting("ignorance.str"),  Weaken},
    {816, 100,      Lasting("laziness.str"),   Weaken},
    {817, 100,      Lasting("unlucky.str"),    Weaken},
    {818, 100,      Lasting("weakness.str"),   Weaken},
    {821, kForever, {}, WaterTorrent},
    {835, 300,      {}, RushToTarget},
    {836, 300,      {}, Throw},
    {847, 100,      {}, [](CVexEffect& fx) { FlashAndSparks(fx, {255, 89, 182}, kRedSparks); }},
    {848, 100,      {}, [](CVexEffect& fx) { FlashAndSparks(fx, {182, 89, 255}, kBlueSparks); }},
    {864, 100,      {}, [](CVexEffect& fx) {
         FlashAndSparks(fx, {182, 89, 255}, kBlueSparks);
         SinkingSparks(fx);
     }},
    {885, 200,      {}, [](CVexEffect& fx) {
         fx.OwnerSound(5, "effect\\mon_맹룡과강.wav");
         WedgesOfLight(fx, kWedgeBlueLight, 8);
     }},
    {889, 300,      {}, [](CVexEffect& fx) {
         fx.OwnerSound(5, "effect\\mon_맹룡과강.wav");
         BurstFlecks(fx, "effect\\alpha_center.tga", {.color = {55, 55, 255}, .isOnTop = true});
     }},
    {893, 300,      {}, [](CVexEffect& fx) {
         SpeedLines(fx, {.texture = "effect\\line3.tga", .color = {105, 105, 255}, .dimmer = {40, 40, 0},
                         .width = 3, .widthSpread = 4, .length = 20, .speed = 15, .speedSpread = 21,
                         .isLight = true});
     }},
    {904, 300,      {}, Throw},
};
// clang-format on

}  // namespace

void RegisterPanels() { RegisterRows(kPanelEffects); }
