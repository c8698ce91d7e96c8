#include "effect/catalogue.h"
#include "effect/solids/solids.h"
#include "shell/mode_mgr.h"
#include "ui/mode_messages.h"
#include "world/actors/game_actor.h"

namespace {

void ReadyPortalDiscs(CVexEffect& fx) {
    if (IsEvery(fx, 14)) EffectSound(fx, fx.GetFrame(), "effect\\EF_ReadyPortal.wav");
    PortalDisc(fx);
}

void Portal(CVexEffect& fx) {
    PortalCylinders(fx);
    PortalDisc(fx);
}

void MagnumBreak(CVexEffect& fx) {
    constexpr int kLast = 300;
    if (IsAt(fx, 7) || IsAt(fx, 20)) MagnumBreakStroke(fx);
    fx.StepStrDefault();
    if (IsAt(fx, kLast)) fx.EndAfterThisTick();
}

void IceSpikeBurst(CVexEffect& fx) {
    constexpr const char* kSounds[] = {"effect\\EF_IceArrow1.wav", "effect\\EF_IceArrow2.wav",
                                       "effect\\EF_IceArrow3.wav"};
    if (IsAt(fx, 0)) EffectSound(fx, 0, kSounds[Random(3)]);
    SpikeBurst(fx, kIce);
}

void Concentrate(CVexEffect& fx, int frame, float heightSpeed, int ticks) {
    FollowOwner(fx);
    PlainSound(fx, frame, "effect\\ac_concentration.wav");
    if (IsAt(fx, frame)) FadingRing(fx, heightSpeed, ticks);
    fx.StepStrDefault();
}

void ConcentrateInLight(CVexEffect& fx, const RgbColor& body, const RgbColor& lights) {
    constexpr int kLast = 151, kShakes = 18;
    CGameActor* actor = ActorOf(fx);
    FollowOwner(fx);
    if (IsAt(fx, 0)) {
        if (actor != nullptr) actor->Tint(body.red, body.green, body.blue);
        FadingRing(fx, 1, 50);
    }
    if (IsAt(fx, kShakes)) Ask(kModeShakeCamera, kShortShake);
    RisingLights(fx, lights);
    fx.StepStrDefault();
    if (!IsAt(fx, kLast)) return;
    if (actor != nullptr) actor->Untint();
    fx.EndAfterThisTick();
}

void RedConcentration(CVexEffect& fx) {
    PlainSound(fx, 18, "effect\\ac_concentration.wav");
    ConcentrateInLight(fx, {250, 120, 120}, {240, 0, 0});
}

void Threads(CVexEffect& fx, const char* texture, ThreadKind kind, int count) {
    for (int i = 0; i < count; ++i) LightThreads(fx, texture, kind);
}

void StackWithThreads(CVexEffect& fx) {
    BandStack(fx, "effect\\ring_white.tga");
    Threads(fx, "effect\\ring_white.tga", kShortThreads, 3);
}

void Frost(CVexEffect& fx, SheetColor color) { ShockSheets(fx, "effect\\freeze_a.bmp", color); }

// clang-format off
constexpr EffectRow kSolidEffects[] = {
    {0,   50,       {}, HitRing},
    {2,   50,       {}, TwoLensRings},
    {3,   50,       {}, LensRing},
    {6,   100,      {}, BlueCylinders},
    {7,   50,       {}, HealCylinder},
    {8,   80,       {}, PulsingRing},
    {9,   80,       {}, RingWithPillars},
    {14,  50,       {}, TintedHealCylinders},
    {17,  30,       {}, MagnumBreakRing},
    {27,  150,      {}, [](CVexEffect& fx) { IceWalk(fx); }},
    {28,  100,      {}, FrostBurst},
    {34,  100,      {}, [](CVexEffect& fx) {
         EffectSound(fx, 0, "effect\\EF_Teleportation.wav");
         ClosingCylinder(fx);
     }},
    {35,  100,      {}, ReadyPortalDiscs, true},
    {36,  100,      {}, Portal, true},
    {42,  150,      {}, Blessing},
    {63,  250,      {}, BlastDome},
    {73,  250,      {}, HitPulse},
    {74,  250,      {}, [](CVexEffect& fx) { SpikeWall(fx, kIce); }},
    {79,  250,      {}, [](CVexEffect& fx) {
         EffectSound(fx, 0, "effect\\wizard_earthspike.wav");
         SpikeBurst(fx, kStone);
     }},
    {81,  250,      {}, YellowHitRing},
    {89,  9999,     Once("StormGust.str"), [](CVexEffect& fx) {
         EffectSound(fx, 0, "effect\\wizard_stormgust.wav");
         StormShards(fx);
         fx.StepStrDefault();
     }},
    {115, 250,      {}, FalconStrike},
    {122, 250,      {}, RedSlash},
    {123, 250,      {}, FrostTrail},
    {132, 250,      {}, StoneTriad},
    {138, 8000,     {}, [](CVexEffect& fx) { BandStack(fx, "effect\\magic_red.tga"); }, true},
    {140, 250,      {}, YellowBands},
    {142, 250,      {}, SpikeField},
    {170, 999,      Lasting("CartRevolution.str"), MagnumBreak},
    {180, 50,       {}, DarkHitRing},
    {184, 50,       {}, DarkHitRing},
    {218, 199,      Once("집중.str"), [](CVexEffect& fx) { Concentrate(fx, 0, 2, 50); }},
    {219, 199,      Once("각성.str"), [](CVexEffect& fx) { Concentrate(fx, 30, 1.9f, 30); }},
    {220, 199,      Lasting("버서크.str"), RedConcentration},
    {221, 150,      {}, [](CVexEffect& fx) { FadingRing(fx, 1, 50); }},
    {339, 100,      {}, [](CVexEffect& fx) { SteppingRings(fx, "effect\\ring_yellow.tga"); }},
    {340, 3000,     {}, [](CVexEffect& fx) { LateGlow(fx, "effect\\white02.bmp"); }},
    {346, kForever, {}, [](CVexEffect& fx) { IvyRing(fx, "effect\\blue_ivy.bmp", kRingBlueLight); }},
    {394, 99999,    {}, [](CVexEffect& fx) { IvyRing(fx, "effect\\fire_ivy.bmp", kRingPinkLight); }},
    {408, 200,      {}, [](CVexEffect& fx) {
         fx.OwnerSound(0, "effect\\EF_Blessing.wav");
         TumblingIvy(fx, "effect\\fire_ivy.bmp");
     }},
    {410, 300,      {}, [](CVexEffect& fx) { Rainbow(fx, "effect\\alpha_center.tga"); }},
    {517, 29999,    {}, [](CVexEffect& fx) { GlowingBox(fx, "effect\\white02.bmp"); }},
    {522, 2000,     {}, TremblingSpikes},
    {619, 250,      {}, IceSpikeBurst},
    {718, 90,       {}, StackWithThreads, true},
    {732, 100,      {}, [](CVexEffect& fx) { SpikeWall(fx, kStone); }},
    {756, 199,      Lasting("버서크.str"), [](CVexEffect& fx) {
         ConcentrateInLight(fx, {250, 250, 200}, {240, 240, 120});
     }},
    {757, kForever, {}, [](CVexEffect& fx) {
         BeginAgainAtEnd(fx);
         ShockSheets(fx, "effect\\emp shock.tga", kSheetShock);
     }},
    {800, 999,      {}, [](CVexEffect& fx) { Threads(fx, "effect\\ring_red.tga", kRedThreads, 3); }},
    {801, 150,      {}, [](CVexEffect& fx) { IceWalk(fx, true); }},
    {861, 400,      {}, [](CVexEffect& fx) { Frost(fx, kSheetGreen); }},
    {865, 400,      {}, [](CVexEffect& fx) { Frost(fx, kSheetBlue); }},
    {867, 400,      {}, [](CVexEffect& fx) { Frost(fx, kSheetYellow); }},
    {871, 400,      {}, [](CVexEffect& fx) { Frost(fx, kSheetRed); }},
    {873, 400,      {}, [](CVexEffect& fx) { Frost(fx, kSheetPink); }},
    {875, 400,      {}, [](CVexEffect& fx) { Frost(fx, kSheetCyan); }},
    {877, 400,      {}, [](CVexEffect& fx) { Frost(fx, kSheetWhite); }},
    {899, 999,      {}, [](CVexEffect& fx) { Threads(fx, "effect\\ring_blue.tga", kBlueThreads, 6); }},
    {942, 100,      {}, WaterBurst},
};
// clang-format on

}  // namespace

void RegisterSolids() { RegisterRows(kSolidEffects); }
