/*
 * Ties effect numbers to the functions that show them, and hands the finished table to
 * `RegisterRows`. The functions are written to be called on every tick: they, or the helpers they
 * call, compare the current frame with fixed ones and launch shapes, sounds or camera shakes when
 * it matches. Small wrappers combine several shapes, or fix the arguments of a shape that several
 * rows share. The rows that name a `.str` animation use a function that also calls
 * `StepStrDefault`, which moves that animation on.
 */
#include "effect/catalogue.h"
#include "effect/solids/solids.h"
#include "shell/mode_mgr.h"
#include "ui/mode_messages.h"
#include "world/actors/game_actor.h"

namespace {

void ShowReadyPortalDiscs(CVexEffect& fx) {
    // Passes the current frame as the frame of the sound, so the sound is due at once whenever the
    // outer test holds, as in frames 14, 28 and 42. A fixed number would limit it to one frame.
    if (IsFrameMultipleOf(fx, 14)) PlaySoundAtEffect(fx, fx.GetFrame(), "effect\\EF_ReadyPortal.wav");
    ShowPortalDisc(fx);
}

void ShowPortal(CVexEffect& fx) {
    ShowPortalCylinders(fx);
    ShowPortalDisc(fx);
}

void ShowMagnumBreak(CVexEffect& fx) {
    constexpr int kLast = 300;
    // `LaunchMagnumBreakWave` launches at each call, so without this test there would be a new
    // wave on every tick.
    if (IsAtFrame(fx, 7) || IsAtFrame(fx, 20)) LaunchMagnumBreakWave(fx);
    fx.StepStrDefault();
    // Comes after the animation step, so the last tick still moves the animation on. The effect
    // ends here, well before the 999 in its row.
    if (IsAtFrame(fx, kLast)) fx.EndAfterThisTick();
}

void ShowIceSpikeBurst(CVexEffect& fx) {
    constexpr const char* kSounds[] = {"effect\\EF_IceArrow1.wav", "effect\\EF_IceArrow2.wav",
                                       "effect\\EF_IceArrow3.wav"};
    // `ShowSpikeBurst` tests for frame 0 itself, but the sound is picked under a test of its own,
    // so that one of the three is drawn just once per effect.
    if (IsAtFrame(fx, 0)) PlaySoundAtEffect(fx, 0, kSounds[Random(3)]);
    ShowSpikeBurst(fx, kIce);
}

// Sound and ring share `frame`, so they start together: row 219 waits until frame 30, row 218
// starts at 0. The ring needs its own test because `LaunchFadingRing` doesn't wait for a frame.
void ShowConcentrationRing(CVexEffect& fx, int frame, float heightSpeed, int ticks) {
    FollowOwner(fx);
    PlaySoundAtListener(fx, frame, "effect\\ac_concentration.wav");
    if (IsAtFrame(fx, frame)) LaunchFadingRing(fx, heightSpeed, ticks);
    fx.StepStrDefault();
}

// Colors the owner's body in frame 0 and takes the color off again in frame 151. The effect must
// therefore last at least until `kLast`; ending it earlier would skip `Untint`.
void ShowConcentrateInLight(CVexEffect& fx, const RgbColor& body, const RgbColor& lights) {
    constexpr int kLast = 151, kShakes = 18;
    // Looked up again on each tick and tested before each use, because there may be no owner, and
    // one found in frame 0 may be gone by frame 151.
    CGameActor* actor = GetOwnerActor(fx);
    FollowOwner(fx);
    if (IsAtFrame(fx, 0)) {
        if (actor != nullptr) actor->Tint(body.red, body.green, body.blue);
        LaunchFadingRing(fx, 1, 50);
    }
    if (IsAtFrame(fx, kShakes)) Ask(kModeShakeCamera, kShortShake);
    // Called on every tick, since the lights rise over many frames and not from a single launch.
    ShowRisingLights(fx, lights);
    fx.StepStrDefault();
    if (!IsAtFrame(fx, kLast)) return;
    if (actor != nullptr) actor->Untint();
    fx.EndAfterThisTick();
}

void ShowRedConcentration(CVexEffect& fx) {
    // Frame 18 is also `kShakes` in `ShowConcentrateInLight`, so the sound and the shake of the
    // camera come together. Change both or neither.
    PlaySoundAtListener(fx, 18, "effect\\ac_concentration.wav");
    ShowConcentrateInLight(fx, {250, 120, 120}, {240, 0, 0});
}

// Each call launches a primitive of its own with its own random look, so `count` multiplies the
// number of threads. In frames other than 0 the calls do nothing.
void ShowThreads(CVexEffect& fx, const char* texture, ThreadKind kind, int count) {
    for (int i = 0; i < count; ++i) ShowLightThreads(fx, texture, kind);
}

void ShowStackWithThreads(CVexEffect& fx) {
    ShowBandStack(fx, "effect\\ring_white.tga");
    ShowThreads(fx, "effect\\ring_white.tga", kShortThreads, 3);
}

// Used with the colors other than `kSheetShock`, whose sheets end by themselves.
void ShowFrost(CVexEffect& fx, SheetColor color) { ShowShockSheets(fx, "effect\\freeze_a.bmp", color); }

// clang-format off
constexpr EffectRow kSolidEffects[] = {
    {0,   50,       {}, ShowHitRing},
    {2,   50,       {}, ShowTwoLensRings},
    {3,   50,       {}, ShowLensRing},
    {6,   100,      {}, ShowBlueCylinders},
    {7,   50,       {}, ShowHealCylinder},
    {8,   80,       {}, ShowPulsingRing},
    {9,   80,       {}, ShowRingWithPillars},
    {14,  50,       {}, ShowTintedHealCylinders},
    {17,  30,       {}, ShowMagnumBreakRing},
    {27,  150,      {}, [](CVexEffect& fx) { ShowIceWalk(fx); }},
    {28,  100,      {}, ShowFrostBurst},
    {34,  100,      {}, [](CVexEffect& fx) {
         // The 0 ties the sound to the first frame, although the lambda runs on every tick.
         PlaySoundAtEffect(fx, 0, "effect\\EF_Teleportation.wav");
         ShowClosingCylinder(fx);
     }},
    {35,  100,      {}, ShowReadyPortalDiscs, true},
    {36,  100,      {}, ShowPortal, true},
    {42,  150,      {}, ShowBlessing},
    {63,  250,      {}, ShowBlastDome},
    {73,  250,      {}, ShowHitPulse},
    {74,  250,      {}, [](CVexEffect& fx) { ShowSpikeWall(fx, kIce); }},
    {79,  250,      {}, [](CVexEffect& fx) {
         PlaySoundAtEffect(fx, 0, "effect\\wizard_earthspike.wav");
         ShowSpikeBurst(fx, kStone);
     }},
    {81,  250,      {}, ShowYellowHitRing},
    {89,  9999,     PlayOnce("StormGust.str"), [](CVexEffect& fx) {
         // `ShowStormShards` picks its own frames, so it can be called without a test here.
         PlaySoundAtEffect(fx, 0, "effect\\wizard_stormgust.wav");
         ShowStormShards(fx);
         fx.StepStrDefault();
     }},
    {115, 250,      {}, ShowFalconStrike},
    {122, 250,      {}, ShowRedSlash},
    {123, 250,      {}, ShowFrostTrail},
    {132, 250,      {}, ShowStoneTriad},
    {138, 8000,     {}, [](CVexEffect& fx) { ShowBandStack(fx, "effect\\magic_red.tga"); }, true},
    {140, 250,      {}, ShowYellowBands},
    {142, 250,      {}, ShowSpikeField},
    {170, 999,      PlayAndHold("CartRevolution.str"), ShowMagnumBreak},
    {180, 50,       {}, ShowDarkHitRing},
    {184, 50,       {}, ShowDarkHitRing},
    {218, 199,      PlayOnce("집중.str"), [](CVexEffect& fx) { ShowConcentrationRing(fx, 0, 2, 50); }},
    {219, 199,      PlayOnce("각성.str"), [](CVexEffect& fx) { ShowConcentrationRing(fx, 30, 1.9f, 30); }},
    {220, 199,      PlayAndHold("버서크.str"), ShowRedConcentration},
    {221, 150,      {}, [](CVexEffect& fx) { LaunchFadingRing(fx, 1, 50); }},
    {339, 100,      {}, [](CVexEffect& fx) { ShowSteppingRings(fx, "effect\\ring_yellow.tga"); }},
    {340, 3000,     {}, [](CVexEffect& fx) { ShowLateGlow(fx, "effect\\white02.bmp"); }},
    {346, kForever, {}, [](CVexEffect& fx) { ShowIvyRing(fx, "effect\\blue_ivy.bmp", kRingBlueLight); }},
    {394, 99999,    {}, [](CVexEffect& fx) { ShowIvyRing(fx, "effect\\fire_ivy.bmp", kRingPinkLight); }},
    {408, 200,      {}, [](CVexEffect& fx) {
         fx.PlaySoundAtOwner(0, "effect\\EF_Blessing.wav");
         ShowTumblingIvy(fx, "effect\\fire_ivy.bmp");
     }},
    {410, 300,      {}, [](CVexEffect& fx) { ShowRainbow(fx, "effect\\alpha_center.tga"); }},
    {517, 29999,    {}, [](CVexEffect& fx) { ShowGlowingBox(fx, "effect\\white02.bmp"); }},
    {522, 2000,     {}, ShowTremblingSpikes},
    {619, 250,      {}, ShowIceSpikeBurst},
    {718, 90,       {}, ShowStackWithThreads, true},
    {732, 100,      {}, [](CVexEffect& fx) { ShowSpikeWall(fx, kStone); }},
    {756, 199,      PlayAndHold("버서크.str"), [](CVexEffect& fx) {
         // Same course as row 220, but with other colors and without the sound that
         // `ShowRedConcentration` adds.
         ShowConcentrateInLight(fx, {250, 250, 200}, {240, 240, 120});
     }},
    {757, kForever, {}, [](CVexEffect& fx) {
         // Sheets of the kind `kSheetShock` start again whenever they have faded out, which suits
         // an effect that lasts `kForever`.
         RestartAtEnd(fx);
         ShowShockSheets(fx, "effect\\emp shock.tga", kSheetShock);
     }},
    {800, 999,      {}, [](CVexEffect& fx) { ShowThreads(fx, "effect\\ring_red.tga", kRedThreads, 3); }},
    {801, 150,      {}, [](CVexEffect& fx) { ShowIceWalk(fx, true); }},
    {861, 400,      {}, [](CVexEffect& fx) { ShowFrost(fx, kSheetGreen); }},
    {865, 400,      {}, [](CVexEffect& fx) { ShowFrost(fx, kSheetBlue); }},
    {867, 400,      {}, [](CVexEffect& fx) { ShowFrost(fx, kSheetYellow); }},
    {871, 400,      {}, [](CVexEffect& fx) { ShowFrost(fx, kSheetRed); }},
    {873, 400,      {}, [](CVexEffect& fx) { ShowFrost(fx, kSheetPink); }},
    {875, 400,      {}, [](CVexEffect& fx) { ShowFrost(fx, kSheetCyan); }},
    {877, 400,      {}, [](CVexEffect& fx) { ShowFrost(fx, kSheetWhite); }},
    {899, 999,      {}, [](CVexEffect& fx) { ShowThreads(fx, "effect\\ring_blue.tga", kBlueThreads, 6); }},
    {942, 100,      {}, ShowWaterBurst},
};
// clang-format on

}  // namespace

// The only name here that is visible to other files. The table has static storage, so its rows
// stay valid after this call.
void RegisterSolidEffects() { RegisterRows(kSolidEffects); }
