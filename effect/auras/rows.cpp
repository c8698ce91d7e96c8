#include "effect/auras/auras.h"
#include "effect/catalogue.h"

namespace {

void TwoHalos(CVexEffect& fx) {
    Halo(fx, "effect\\emp shock.tga", {.color = {{105, 105, 255}}});
    Halo(fx, "effect\\cir0002.bmp", kBlueHalo);
}

void ThreeCircles(CVexEffect& fx, const char* first, const char* second, const char* third) {
    MagicCircle(fx, first, kBlueMagicCircle);
    MagicCircle(fx, second, kBackwardMagicCircle);
    MagicCircle(fx, third, kBlueMagicCircle);
}

constexpr FloorMarkLook kWebMark{.radius = 12, .breath = 1};
constexpr FloorMarkLook kMoonMark{.color = {{55, 55, 255}}, .radius = 10, .alpha = 250, .startAngle = 225};

void SwirlingCircle(CVexEffect& fx) {
    MagicCircle(fx, "effect\\mjin2.tga", kWideMagicCircle);
    MagicCircle(fx, "effect\\mjin.tga", kWideCircleShadow);
    for (int depth = 2; depth <= 20; depth += 2) SwirlMotes(fx, "effect\\mpa3.tga", depth);
}
void GreenSwirlingCircle(CVexEffect& fx) {
    MagicCircle(fx, "effect\\glow04.bmp", kGreenMagicCircle);
    for (int depth = 2; depth <= 20; depth += 2) SwirlMotes(fx, "effect\\mpa3.tga", depth, true);
}

void HardenedBody(CVexEffect& fx) {
    fx.OwnerSound(0, "effect\\mon_금강불괴.wav");
    AuraFlames(fx, 4, kBlueFlames);
}

constexpr bool kAcross = true, kNarrow = true, kOtherWater = true;

void WaterfallWithSpray(CVexEffect& fx, bool isAcross, bool isNarrow, bool isOtherWater = false) {
    Waterfall(fx, isAcross, isNarrow, isOtherWater);
    for (int i = 0; i < (isNarrow ? 20 : 40); ++i) WaterSpray(fx, isAcross, isNarrow);
}

void RainingCurtain(CVexEffect& fx) {
    StandingCurtain(fx);
    for (int i = 0; i < 2; ++i) RainingMotes(fx);
}

constexpr RisingMotes kIceMotes{.texture = "effect\\freezing_circle.bmp"};
constexpr RisingMotes kBlueMotes{.texture = "effect\\whitelight.tga", .size = 2.4f, .color = {80, 80, 255}};
constexpr RisingMotes kWhiteMotes{.texture = "effect\\whitelight.tga"};
constexpr RisingMotes kGhosts{.texture = "effect\\ghost.bmp",
                              .fours = 1,
                              .size = 3.2f,
                              .speed = 0.6f,
                              .top = 50,
                              .spread = 15,
                              .color = {155, 155, 155},
                              .isBright = false};

constexpr GuardShellLook kPaleGuard{"effect\\guardK.tga", "effect\\guardK2.tga", 7.8f};
constexpr GuardShellLook kOrangeGuard{"effect\\guardK.tga", "effect\\guardK2.tga", 7.8f, true};

void ShowGuard(CVexEffect& fx, const GuardShellLook& look) {
    EffectSound(fx, 0, "effect\\kyrie_guard.wav");
    GuardShell(fx, look);
}

void Power(CVexEffect& fx, const char* texture, const RgbColor& flash) {
    EffectSound(fx, 0, "effect\\black_maximize_power_sword_bic.wav");
    GuardShell(fx, {texture, "effect\\a01.bmp", 10, false, true});
    FlashOwner(fx, 10, 30, flash);
}

void Reflection(CVexEffect& fx) {
    fx.OwnerSound(0, "effect\\T_마법반사.wav");
    FrontClouds(fx, "effect\\cloud11.tga");
}

void SphereAndCone(CVexEffect& fx) {
    FrontSphere(fx);
    FrontCone(fx, "effect\\ring_blue.tga");
}

void RedFlash(CVexEffect& fx) {
    fx.OwnerSound(1, "effect\\wideb.wav");
    Fog(fx, kRedFlash);
    fx.StepStrDefault();
}

void Needles(CVexEffect& fx, const char* wave, const NeedleColors& colors) {
    if (wave != nullptr) fx.OwnerSound(10, wave);
    HomingNeedles(fx, "effect\\alpha_center.tga", colors);
}

// clang-format off
constexpr EffectRow kAuraEffects[] = {
    {201, kForever, {}, [](CVexEffect& fx) { Halo(fx, "effect\\pikapika2.bmp"); }},
    {202, kForever, {}, [](CVexEffect& fx) { GlowMotes(fx, kIceMotes); }},
    {203, 99999,    {}, [](CVexEffect& fx) { AuraFlames(fx, 1, kBlueFlames); }},
    {242, 29999,    {}, [](CVexEffect& fx) { FloorMark(fx, "effect\\aaa copy.bmp"); }},
    {254, kForever, {}, HardenedBody},
    {326, 340,      {}, [](CVexEffect& fx) { Footprint(fx, "effect\\foot_l_b.tga"); }},
    {327, 340,      {}, [](CVexEffect& fx) { Footprint(fx, "effect\\foot_r_b.tga"); }},
    {334, kForever, {}, [](CVexEffect& fx) { DarkVeil(fx, 0); }, true},
    {335, kForever, {}, [](CVexEffect& fx) { Fog(fx, kPoisonFog); }},
    {336, 200,      {}, [](CVexEffect& fx) { ShowGuard(fx, kPaleGuard); }},
    {345, kForever, {}, [](CVexEffect& fx) { Wings(fx, "effect\\wing003.bmp"); }},
    {349, kForever, {}, [](CVexEffect& fx) { WaterfallWithSpray(fx, !kAcross, !kNarrow); }},
    {350, kForever, {}, [](CVexEffect& fx) { WaterfallWithSpray(fx, kAcross, !kNarrow); }},
    {351, kForever, {}, [](CVexEffect& fx) { WaterfallWithSpray(fx, !kAcross, kNarrow); }},
    {352, kForever, {}, [](CVexEffect& fx) { WaterfallWithSpray(fx, kAcross, kNarrow); }},
    {353, kForever, {}, [](CVexEffect& fx) { WaterfallWithSpray(fx, !kAcross, !kNarrow, kOtherWater); }},
    {354, kForever, {}, [](CVexEffect& fx) { WaterfallWithSpray(fx, kAcross, !kNarrow, kOtherWater); }},
    {355, kForever, {}, [](CVexEffect& fx) { WaterfallWithSpray(fx, !kAcross, kNarrow, kOtherWater); }},
    {356, kForever, {}, [](CVexEffect& fx) { WaterfallWithSpray(fx, kAcross, kNarrow, kOtherWater); }},
    {362, kForever, {}, [](CVexEffect& fx) { GlowMotes(fx, kBlueMotes); }},
    {398, kForever, {}, [](CVexEffect& fx) { Halo(fx, "effect\\pikapika2.bmp"); }},
    {404, 29999,    {}, [](CVexEffect& fx) { FloorMark(fx, "effect\\spiderweb.tga", kWebMark); }},
    {418, kForever, {}, [](CVexEffect& fx) { SmallAuraFlames(fx, 2, kRedFlames); }},
    {436, 200,      {}, FrontSphere},
    {437, 3000,     {}, SphereAndCone},
    {438, 100,      {}, Reflection},
    {447, 340,      {}, [](CVexEffect& fx) { Footprint(fx, "effect\\foot_l2.tga", true); }},
    {448, 340,      {}, [](CVexEffect& fx) { Footprint(fx, "effect\\foot_r2.tga", true); }},
    {455, 1500,     {}, [](CVexEffect& fx) { AuraFlames(fx, 2, kRedFlames); }},
    {475, kForever, {}, [](CVexEffect& fx) { DarkVeil(fx, 1); }, true},
    {476, kForever, {}, [](CVexEffect& fx) { DarkVeil(fx, 2); }, true},
    {477, kForever, {}, [](CVexEffect& fx) { DarkVeil(fx, 3); }, true},
    {478, kForever, {}, [](CVexEffect& fx) { DarkVeil(fx, 4); }, true},
    {479, kForever, {}, [](CVexEffect& fx) { DarkVeil(fx, 5); }, true},
    {480, kForever, {}, [](CVexEffect& fx) { DarkVeil(fx, 6); }, true},
    {481, kForever, {}, [](CVexEffect& fx) { DarkVeil(fx, 7); }, true},
    {482, kForever, {}, [](CVexEffect& fx) { DarkVeil(fx, 8); }, true},
    {483, kForever, {}, [](CVexEffect& fx) { DarkVeil(fx, 9); }, true},
    {484, kForever, {}, [](CVexEffect& fx) { DarkVeil(fx, 10); }, true},
    {485, 99999,    {}, [](CVexEffect& fx) { SmallAuraFlames(fx, 2, kGreyFlames); }},
    {486, 99999,    {}, [](CVexEffect& fx) { SmallAuraFlames(fx, 2, kBlueFlames); }},
    {496, 200,      {}, [](CVexEffect& fx) { Power(fx, "effect\\a01.bmp", {250, 250, 250}); }},
    {513, 3000,     {}, MagicTarget},
    {557, kForever, {}, [](CVexEffect& fx) { LightCurtain(fx, !kAcross, false); }},
    {558, kForever, {}, [](CVexEffect& fx) { LightCurtain(fx, kAcross, false); }},
    {559, kForever, {}, [](CVexEffect& fx) { LightCurtain(fx, !kAcross, true); }},
    {560, kForever, {}, [](CVexEffect& fx) { LightCurtain(fx, kAcross, true); }},
    {651, kForever, {}, SwirlingCircle},
    {669, 70,       Lasting("wideb.str"), RedFlash},
    {671, 29999,    {}, [](CVexEffect& fx) { FloorMark(fx, "effect\\hanmoon1.tga", kMoonMark); }},
    {672, 29999,    {}, [](CVexEffect& fx) { FloorMark(fx, "effect\\hanmoon2.tga", kMoonMark); }},
    {673, kForever, {}, [](CVexEffect& fx) { Fog(fx, kBlueFog); }},
    {675, 200,      {}, [](CVexEffect& fx) { ShowGuard(fx, kOrangeGuard); }},
    {678, kForever, {}, [](CVexEffect& fx) { GlowMotes(fx, kWhiteMotes); }},
    {680, kForever, {}, [](CVexEffect& fx) { Halo(fx, "effect\\pikapika2.bmp", {.color = {{35, 255, 35}}}); }},
    {687, kForever, {}, [](CVexEffect& fx) { ThreeCircles(fx, "effect\\마법진1-1.bmp", "effect\\마법진1-2.bmp", "effect\\마법진1-3.bmp"); }},
    {688, kForever, {}, [](CVexEffect& fx) { ThreeCircles(fx, "effect\\마법진2-1.bmp", "effect\\마법진2-2.bmp", "effect\\마법진2-3.bmp"); }},
    {692, kForever, {}, [](CVexEffect& fx) { GlowMotes(fx, kGhosts); }},
    {695, kForever, {}, GreenSwirlingCircle},
    {711, kForever, {}, RainingCurtain},
    {713, kForever, {}, [](CVexEffect& fx) { Fireflies(fx, {250, 250, 10}); }},
    {714, kForever, {}, LoneFirefly},
    {782, 200,      {}, [](CVexEffect& fx) { Power(fx, "effect\\성체강복.tga", {250, 250, 0}); }},
    {838, kForever, {}, [](CVexEffect& fx) { PlayOnGround(fx, kWaterFilm); }},
    {839, kForever, {}, [](CVexEffect& fx) { CompassDisc(fx, "effect\\W_Comp_00.tga", "effect\\W_Comp_24.tga"); }},
    {881, kForever, {}, TwoHalos},
    {882, 500,      {}, [](CVexEffect& fx) { Needles(fx, "effect\\LG_EXEEDBREAK.wav", kRedNeedles); }},
    {895, 500,      {}, [](CVexEffect& fx) { BladeShockwave(fx, "effect\\alpha_center.tga"); }},
    {896, 500,      {}, [](CVexEffect& fx) { KiteShockwave(fx, "effect\\shockwave_c.bmp"); }},
    {897, 500,      {}, [](CVexEffect& fx) { ChevronShockwave(fx, "effect\\shockwave_c.bmp"); }},
    {898, 5000,     {}, [](CVexEffect& fx) { BendingShockwave(fx, "effect\\shockwave_c.bmp"); }},
    {900, 5000,     {}, [](CVexEffect& fx) { StreamingShockwave(fx, "effect\\shockwave_c.bmp"); }},
    {908, 500,      {}, [](CVexEffect& fx) { Needles(fx, nullptr, kGoldNeedles); }},
    {909, 500,      {}, [](CVexEffect& fx) { Needles(fx, "effect\\LG_BANDING.wav", kRoseNeedles); }},
    {910, 500,      {}, [](CVexEffect& fx) { Needles(fx, "effect\\LG_INSPIRATION.wav", kBlueNeedles); }},
    {946, kForever, {}, [](CVexEffect& fx) { Fireflies(fx, {250, 250, 250}); }},
};
// clang-format on

}  // namespace

void RegisterAuras() { RegisterRows(kAuraEffects); }
