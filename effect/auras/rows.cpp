/*
 * Ties effect numbers to the functions that show them. Each table row holds a number, a duration,
 * an optional animation file and a callback, and `RegisterAuraEffects` hands over the whole table.
 * A callback either calls one show function with a fixed look or goes through a helper that
 * combines several pictures and sounds. Callbacks keep no state of their own: what must last from
 * tick to tick lives in the effect and its prims. The swarms, halos, circles and marks launch only
 * in the first tick, so their callbacks need no check for it.
 */
#include "effect/auras/auras.h"
#include "effect/catalogue.h"

namespace {

// Each call launches a prim of its own with two squares, so four squares overlap.
void ShowTwoHalos(CVexEffect& fx) {
    ShowHalo(fx, "effect\\emp shock.tga", {.color = {{105, 105, 255}}});
    ShowHalo(fx, "effect\\cir0002.bmp", kBlueHalo);
}

// The three pictures are stacked as separate prims. The second one gets a different look from the
// other two, so the rings don't move as one disc.
void ShowThreeCircles(CVexEffect& fx, const char* first, const char* second, const char* third) {
    ShowMagicCircle(fx, first, kBlueMagicCircle);
    ShowMagicCircle(fx, second, kBackwardMagicCircle);
    ShowMagicCircle(fx, third, kBlueMagicCircle);
}

// `breath` is in degrees per tick, so the web swells and shrinks once in 360 ticks. Fields that
// are not named keep the defaults of `FloorMarkLook`.
constexpr FloorMarkLook kWebMark{.radius = 12, .breath = 1};
// Shared by rows 671 and 672, which differ only in their texture.
constexpr FloorMarkLook kMoonMark{.color = {{55, 55, 255}}, .radius = 10, .alpha = 250, .startAngle = 225};

void ShowSwirlingCircle(CVexEffect& fx) {
    ShowMagicCircle(fx, "effect\\mjin2.tga", kWideMagicCircle);
    ShowMagicCircle(fx, "effect\\mjin.tga", kWideCircleShadow);
    // Ten swarms of 16 motes form a column of 160. `ShowSwirlingMotes` doubles the depth, so the
    // layers lie 4, 8 and so on up to 40 units above the ground.
    for (int depth = 2; depth <= 20; depth += 2) ShowSwirlingMotes(fx, "effect\\mpa3.tga", depth);
}
void ShowGreenSwirlingCircle(CVexEffect& fx) {
    ShowMagicCircle(fx, "effect\\glow04.bmp", kGreenMagicCircle);
    // The last argument selects the green tint {155, 255, 155}; the layers are the same as in
    // `ShowSwirlingCircle`.
    for (int depth = 2; depth <= 20; depth += 2) ShowSwirlingMotes(fx, "effect\\mpa3.tga", depth, true);
}

void ShowHardenedBody(CVexEffect& fx) {
    fx.PlaySoundAtOwner(0, "effect\\mon_금강불괴.wav");
    ShowAuraFlames(fx, 4, kBlueFlames);
}

// Names for the boolean arguments in the table, where `!kAcross` or `!kNarrow` stands for the
// opposite. Rows 349 to 356 cover all eight combinations of the three.
constexpr bool kAcross = true, kNarrow = true, kOtherWater = true;

void ShowWaterfallWithSpray(CVexEffect& fx, bool isAcross, bool isNarrow, bool isOtherWater = false) {
    ShowWaterfall(fx, isAcross, isNarrow, isOtherWater);
    // A narrow waterfall gets half as many sprays as a wide one. The kind of water makes no
    // difference to the spray.
    for (int i = 0; i < (isNarrow ? 20 : 40); ++i) ShowWaterSpray(fx, isAcross, isNarrow);
}

void ShowRainingCurtain(CVexEffect& fx) {
    ShowStandingCurtain(fx);
    // Two independent swarms give 32 drops. Each draws its own random places, so the two don't
    // fall in step.
    for (int i = 0; i < 2; ++i) ShowRainingMotes(fx);
}

// Only the texture is given, so size, speed, height, spread and colour come from the defaults of
// `RisingMotes`. A change to those defaults also changes this effect and `kWhiteMotes`.
constexpr RisingMotes kIceMotes{.texture = "effect\\freezing_circle.bmp"};
constexpr RisingMotes kBlueMotes{.texture = "effect\\whitelight.tga", .size = 2.4f, .color = {80, 80, 255}};
constexpr RisingMotes kWhiteMotes{.texture = "effect\\whitelight.tga"};
// One group means four ghosts. Each emerges within 7 units of the owner along x and z, and climbs
// the 50 units to `top` in about 83 ticks at 0.6 per tick. Without `isBright` they are drawn once
// per frame instead of twice.
constexpr RisingMotes kGhosts{.texture = "effect\\ghost.bmp",
                              .groupCount = 1,
                              .size = 3.2f,
                              .speed = 0.6f,
                              .top = 50,
                              .spread = 15,
                              .color = {155, 155, 155},
                              .isBright = false};

constexpr GuardShellLook kPaleGuard{"effect\\guardK.tga", "effect\\guardK2.tga", 7.8f};
// Differs from `kPaleGuard` only in the last flag, so changes to the textures or the size belong
// in both.
constexpr GuardShellLook kOrangeGuard{"effect\\guardK.tga", "effect\\guardK2.tga", 7.8f, true};

void ShowGuardWithSound(CVexEffect& fx, const GuardShellLook& look) {
    PlaySoundAtEffect(fx, 0, "effect\\kyrie_guard.wav");
    ShowGuardShell(fx, look);
}

void ShowPowerShell(CVexEffect& fx, const char* texture, const RgbColor& flash) {
    PlaySoundAtEffect(fx, 0, "effect\\black_maximize_power_sword_bic.wav");
    // The look is filled by position, so the order of the fields in `GuardShellLook` matters. The
    // `false` here is the flag that `kOrangeGuard` sets, and the `true` after it is a flag that
    // both guard looks leave at its default.
    ShowGuardShell(fx, {texture, "effect\\a01.bmp", 10, false, true});
    FlashOwner(fx, 10, 30, flash);
}

void ShowReflection(CVexEffect& fx) {
    fx.PlaySoundAtOwner(0, "effect\\T_마법반사.wav");
    ShowCloudsInFront(fx, "effect\\cloud11.tga");
}

void ShowSphereAndCone(CVexEffect& fx) {
    ShowSphereInFront(fx);
    ShowConeInFront(fx, "effect\\ring_blue.tga");
}

void ShowRedFlash(CVexEffect& fx) {
    fx.PlaySoundAtOwner(1, "effect\\wideb.wav");
    ShowFog(fx, kRedFlash);
    // Row 669 is the only row that names a `.str` file, and this is the only callback that calls
    // `StepStrDefault`.
    fx.StepStrDefault();
}

// `wave` may be null for a silent effect, as in row 908. The colours are copied into each needle
// at launch, so they need not outlive the call.
void ShowHomingNeedlesWithSound(CVexEffect& fx, const char* wave, const NeedleColors& colors) {
    // The check keeps a null name from reaching the sound call.
    if (wave != nullptr) fx.PlaySoundAtOwner(10, wave);
    ShowHomingNeedles(fx, "effect\\alpha_center.tga", colors);
}

// clang-format off
constexpr EffectRow kAuraEffects[] = {
    {201, kForever, {}, [](CVexEffect& fx) { ShowHalo(fx, "effect\\pikapika2.bmp"); }},
    {202, kForever, {}, [](CVexEffect& fx) { ShowRisingMotes(fx, kIceMotes); }},
    {203, 99999,    {}, [](CVexEffect& fx) { ShowAuraFlames(fx, 1, kBlueFlames); }},
    {242, 29999,    {}, [](CVexEffect& fx) { ShowFloorMark(fx, "effect\\aaa copy.bmp"); }},
    {254, kForever, {}, ShowHardenedBody},
    {326, 340,      {}, [](CVexEffect& fx) { ShowFootprint(fx, "effect\\foot_l_b.tga"); }},
    {327, 340,      {}, [](CVexEffect& fx) { ShowFootprint(fx, "effect\\foot_r_b.tga"); }},
    {334, kForever, {}, [](CVexEffect& fx) { ShowDarkVeil(fx, 0); }, true},
    {335, kForever, {}, [](CVexEffect& fx) { ShowFog(fx, kPoisonFog); }},
    {336, 200,      {}, [](CVexEffect& fx) { ShowGuardWithSound(fx, kPaleGuard); }},
    {345, kForever, {}, [](CVexEffect& fx) { ShowWings(fx, "effect\\wing003.bmp"); }},
    {349, kForever, {}, [](CVexEffect& fx) { ShowWaterfallWithSpray(fx, !kAcross, !kNarrow); }},
    {350, kForever, {}, [](CVexEffect& fx) { ShowWaterfallWithSpray(fx, kAcross, !kNarrow); }},
    {351, kForever, {}, [](CVexEffect& fx) { ShowWaterfallWithSpray(fx, !kAcross, kNarrow); }},
    {352, kForever, {}, [](CVexEffect& fx) { ShowWaterfallWithSpray(fx, kAcross, kNarrow); }},
    {353, kForever, {}, [](CVexEffect& fx) { ShowWaterfallWithSpray(fx, !kAcross, !kNarrow, kOtherWater); }},
    {354, kForever, {}, [](CVexEffect& fx) { ShowWaterfallWithSpray(fx, kAcross, !kNarrow, kOtherWater); }},
    {355, kForever, {}, [](CVexEffect& fx) { ShowWaterfallWithSpray(fx, !kAcross, kNarrow, kOtherWater); }},
    {356, kForever, {}, [](CVexEffect& fx) { ShowWaterfallWithSpray(fx, kAcross, kNarrow, kOtherWater); }},
    {362, kForever, {}, [](CVexEffect& fx) { ShowRisingMotes(fx, kBlueMotes); }},
    {398, kForever, {}, [](CVexEffect& fx) { ShowHalo(fx, "effect\\pikapika2.bmp"); }},
    {404, 29999,    {}, [](CVexEffect& fx) { ShowFloorMark(fx, "effect\\spiderweb.tga", kWebMark); }},
    {418, kForever, {}, [](CVexEffect& fx) { ShowSmallAuraFlames(fx, 2, kRedFlames); }},
    {436, 200,      {}, ShowSphereInFront},
    {437, 3000,     {}, ShowSphereAndCone},
    {438, 100,      {}, ShowReflection},
    {447, 340,      {}, [](CVexEffect& fx) { ShowFootprint(fx, "effect\\foot_l2.tga", true); }},
    {448, 340,      {}, [](CVexEffect& fx) { ShowFootprint(fx, "effect\\foot_r2.tga", true); }},
    {455, 1500,     {}, [](CVexEffect& fx) { ShowAuraFlames(fx, 2, kRedFlames); }},
    {475, kForever, {}, [](CVexEffect& fx) { ShowDarkVeil(fx, 1); }, true},
    {476, kForever, {}, [](CVexEffect& fx) { ShowDarkVeil(fx, 2); }, true},
    {477, kForever, {}, [](CVexEffect& fx) { ShowDarkVeil(fx, 3); }, true},
    {478, kForever, {}, [](CVexEffect& fx) { ShowDarkVeil(fx, 4); }, true},
    {479, kForever, {}, [](CVexEffect& fx) { ShowDarkVeil(fx, 5); }, true},
    {480, kForever, {}, [](CVexEffect& fx) { ShowDarkVeil(fx, 6); }, true},
    {481, kForever, {}, [](CVexEffect& fx) { ShowDarkVeil(fx, 7); }, true},
    {482, kForever, {}, [](CVexEffect& fx) { ShowDarkVeil(fx, 8); }, true},
    {483, kForever, {}, [](CVexEffect& fx) { ShowDarkVeil(fx, 9); }, true},
    {484, kForever, {}, [](CVexEffect& fx) { ShowDarkVeil(fx, 10); }, true},
    {485, 99999,    {}, [](CVexEffect& fx) { ShowSmallAuraFlames(fx, 2, kGreyFlames); }},
    {486, 99999,    {}, [](CVexEffect& fx) { ShowSmallAuraFlames(fx, 2, kBlueFlames); }},
    {496, 200,      {}, [](CVexEffect& fx) { ShowPowerShell(fx, "effect\\a01.bmp", {250, 250, 250}); }},
    {513, 3000,     {}, ShowMagicTarget},
    {557, kForever, {}, [](CVexEffect& fx) { ShowLightCurtain(fx, !kAcross, false); }},
    {558, kForever, {}, [](CVexEffect& fx) { ShowLightCurtain(fx, kAcross, false); }},
    {559, kForever, {}, [](CVexEffect& fx) { ShowLightCurtain(fx, !kAcross, true); }},
    {560, kForever, {}, [](CVexEffect& fx) { ShowLightCurtain(fx, kAcross, true); }},
    {651, kForever, {}, ShowSwirlingCircle},
    {669, 70,       PlayAndHold("wideb.str"), ShowRedFlash},
    {671, 29999,    {}, [](CVexEffect& fx) { ShowFloorMark(fx, "effect\\hanmoon1.tga", kMoonMark); }},
    {672, 29999,    {}, [](CVexEffect& fx) { ShowFloorMark(fx, "effect\\hanmoon2.tga", kMoonMark); }},
    {673, kForever, {}, [](CVexEffect& fx) { ShowFog(fx, kBlueFog); }},
    {675, 200,      {}, [](CVexEffect& fx) { ShowGuardWithSound(fx, kOrangeGuard); }},
    {678, kForever, {}, [](CVexEffect& fx) { ShowRisingMotes(fx, kWhiteMotes); }},
    {680, kForever, {}, [](CVexEffect& fx) { ShowHalo(fx, "effect\\pikapika2.bmp", {.color = {{35, 255, 35}}}); }},
    {687, kForever, {}, [](CVexEffect& fx) { ShowThreeCircles(fx, "effect\\마법진1-1.bmp", "effect\\마법진1-2.bmp", "effect\\마법진1-3.bmp"); }},
    {688, kForever, {}, [](CVexEffect& fx) { ShowThreeCircles(fx, "effect\\마법진2-1.bmp", "effect\\마법진2-2.bmp", "effect\\마법진2-3.bmp"); }},
    {692, kForever, {}, [](CVexEffect& fx) { ShowRisingMotes(fx, kGhosts); }},
    {695, kForever, {}, ShowGreenSwirlingCircle},
    {711, kForever, {}, ShowRainingCurtain},
    {713, kForever, {}, [](CVexEffect& fx) { ShowFireflies(fx, {250, 250, 10}); }},
    {714, kForever, {}, ShowSingleFirefly},
    {782, 200,      {}, [](CVexEffect& fx) { ShowPowerShell(fx, "effect\\성체강복.tga", {250, 250, 0}); }},
    {838, kForever, {}, [](CVexEffect& fx) { ShowGroundAnimation(fx, kWaterAnimation); }},
    {839, kForever, {}, [](CVexEffect& fx) { ShowCompassDisc(fx, "effect\\W_Comp_00.tga", "effect\\W_Comp_24.tga"); }},
    {881, kForever, {}, ShowTwoHalos},
    {882, 500,      {}, [](CVexEffect& fx) { ShowHomingNeedlesWithSound(fx, "effect\\LG_EXEEDBREAK.wav", kRedNeedles); }},
    {895, 500,      {}, [](CVexEffect& fx) { ShowBladeShockwave(fx, "effect\\alpha_center.tga"); }},
    {896, 500,      {}, [](CVexEffect& fx) { ShowKiteShockwave(fx, "effect\\shockwave_c.bmp"); }},
    {897, 500,      {}, [](CVexEffect& fx) { ShowChevronShockwave(fx, "effect\\shockwave_c.bmp"); }},
    {898, 5000,     {}, [](CVexEffect& fx) { ShowBendingShockwave(fx, "effect\\shockwave_c.bmp"); }},
    {900, 5000,     {}, [](CVexEffect& fx) { ShowStreamingShockwave(fx, "effect\\shockwave_c.bmp"); }},
    {908, 500,      {}, [](CVexEffect& fx) { ShowHomingNeedlesWithSound(fx, nullptr, kGoldNeedles); }},
    {909, 500,      {}, [](CVexEffect& fx) { ShowHomingNeedlesWithSound(fx, "effect\\LG_BANDING.wav", kRoseNeedles); }},
    {910, 500,      {}, [](CVexEffect& fx) { ShowHomingNeedlesWithSound(fx, "effect\\LG_INSPIRATION.wav", kBlueNeedles); }},
    {946, kForever, {}, [](CVexEffect& fx) { ShowFireflies(fx, {250, 250, 250}); }},
};
// clang-format on

}  // namespace

// The table has static storage, so it stays valid for the whole run of the program. A new effect
// needs just a new row. Rows are sorted by number, which makes a duplicate easy to spot. Rows 334
// and 475 to 484 pass the veil numbers 0 to 10 and are the only ones that set the last field.
void RegisterAuraEffects() { RegisterRows(kAuraEffects); }
