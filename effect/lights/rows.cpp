/*
 * Combines sounds, showers, sparkles, spheres, skies and melodies into finished effects and lists
 * them by number in kLightEffects. Each row ends with a function that gets the effect, and
 * RegisterLightEffects passes the whole table to RegisterRows. The functions keep no state of
 * their own: they are meant to run again on each frame, and the frame number decides which sounds
 * play and which pieces are launched. Small helpers such as ShowItemShower and PlayHitSounds are
 * shared by several effects, and rows that differ just in their arguments use lambdas.
 */
#include "effect/catalogue.h"
#include "effect/lights/lights.h"

namespace {

// ---- Showers

void ShowIntimidate(CVexEffect& fx, const ShowerLook& look) {
    // The number passed with a sound is the frame at which it plays. The shower is launched at
    // frame 0, but both rows that use this function give it a `least` of 70, so its pieces first
    // wait for 70 to 99 ticks.
    fx.PlaySoundAtOwner(0, "effect\\EF_Bash.wav");
    PlaySoundAtEffect(fx, 35, "effect\\rog_intimidate.wav");
    ShowImageShower(fx, "effect\\white01.bmp", look);
}

void ShowTriangle(CVexEffect& fx) {
    PlaySoundAtEffect(fx, 25, "effect\\triangle.wav");
    // The pieces begin with ages from -30 to -49, so they don't all burst out on the same tick.
    // kShowerMixed gives each piece one of three colours.
    ShowImageShower(fx, "effect\\white03.bmp",
                    {.count = 10, .least = 30, .ticks = 20, .size = 3, .colors = kShowerMixed});
}

void ShowStolenCoins(CVexEffect& fx) {
    fx.PlaySoundAtOwner(0, "effect\\rog_steal coin.wav");
    // `count` is the number of primitives, not of coins: each primitive carries its own set of
    // pieces.
    ShowImageShower(fx, "effect\\coin_a.bmp",
                    {.count = 30, .least = 18, .ticks = 30, .size = 3.5f, .colors = kShowerGold});
}

void ShowItemShower(CVexEffect& fx, std::initializer_list<const char*> pictures, float size = 5,
                    ShowerColors colors = kShowerThings) {
    // Launches a separate shower for each picture, because a shower has one texture. The pieces
    // start 12 units from the target and, at speed 1, move one unit further on each tick once
    // their wait of 18 to 47 ticks is over.
    for (const char* picture : pictures)
        ShowImageShower(fx, picture, {.least = 18, .ticks = 30, .size = size, .colors = colors, .speed = 1});
}

void PlayHitSounds(CVexEffect& fx) {
    // Plays the sound four times, at frames 1, 11, 21 and 31. Passing the current frame makes the
    // call match the moment at which it is made.
    if (fx.GetFrame() <= 31 && fx.GetFrame() % 10 == 1)
        fx.PlaySoundAtOwner(fx.GetFrame(), "effect\\복호격.wav");
}

void ShowShieldsAndSwords(CVexEffect& fx, ShowerColors colors) {
    // Repeating the launch makes the shower four times as dense. This runs on each frame, but
    // ShowImageShower does nothing after frame 0, so the pieces don't pile up.
    for (int i = 0; i < 4; ++i) {
        ShowItemShower(fx, {"effect\\shield.bmp"}, 5, colors);
        ShowItemShower(fx, {"effect\\sword.bmp"}, 9, colors);
    }
}

void ShowDisarm(CVexEffect& fx) {
    PlayHitSounds(fx);
    // The colours also choose the way of drawing: with kShowerThings, DrawShower uses glints.
    // ShowPinpointAttack passes another value and gets squares that turn about an upright axis.
    ShowShieldsAndSwords(fx, kShowerThings);
}

void ShowDroppedGuns(CVexEffect& fx) {
    fx.PlaySoundAtOwner(21, "effect\\디스암.wav");
    // Four pictures make four showers of the default size and colours.
    ShowItemShower(fx, {"유저인터페이스\\item\\골드룩스.bmp", "유저인터페이스\\item\\더개리슨.bmp",
                        "유저인터페이스\\item\\더블샷건.bmp", "유저인터페이스\\item\\더스크.bmp"});
}

void ShowDroppedWeapons(CVexEffect& fx) {
    PlayHitSounds(fx);
    ShowItemShower(fx, {"유저인터페이스\\item\\루드라의활.bmp", "유저인터페이스\\item\\아트로스의흉기.bmp",
                        "유저인터페이스\\item\\모닝스타.bmp", "유저인터페이스\\item\\바스타드소드.bmp",
                        "유저인터페이스\\item\\글레이브.bmp", "유저인터페이스\\item\\블레이드휩.bmp",
                        "유저인터페이스\\item\\드래곤슬레이어.bmp", "유저인터페이스\\item\\배틀액스.bmp"});
}

void ShowDroppedTrinkets(CVexEffect& fx) {
    PlayHitSounds(fx);
    // kShowerThingsOnTop has two effects in DrawShower: the pieces are marked to be on top, and
    // they are drawn as turning squares instead of glints.
    ShowItemShower(fx,
                   {"유저인터페이스\\item\\갈색반지.bmp", "유저인터페이스\\item\\금반지.bmp",
                    "유저인터페이스\\item\\금방울.bmp", "유저인터페이스\\item\\꽃반지.bmp",
                    "유저인터페이스\\item\\낡은펜던트.bmp", "유저인터페이스\\item\\눈구슬반지.bmp",
                    "유저인터페이스\\item\\수제초콜렛.bmp"},
                   5, kShowerThingsOnTop);
    // A separate call, because the size applies to all the pictures of one call and this one is
    // smaller.
    ShowItemShower(fx, {"유저인터페이스\\item\\상자.bmp"}, 4, kShowerThingsOnTop);
}

void ShowNoteShower(CVexEffect& fx) {
    PlayHitSounds(fx);
    // Two rounds of two pictures launch four showers, which doubles the number of notes.
    for (int i = 0; i < 2; ++i)
        ShowItemShower(fx, {"effect\\melody_a.bmp", "effect\\melody_b.bmp"}, 6, kShowerThingsOnTop);
}

void ShowPinpointAttack(CVexEffect& fx) {
    fx.PlaySoundAtOwner(26, "effect\\LG_PINPOINTATTACK.wav");
    // Makes the halo blink: it is requested in frames 0 and 1, left out in 2 and 3, and so on for
    // as long as the effect runs.
    if (fx.GetFrame() % 4 < 2) AddVisualFlag(fx, kVisualBlueHalo);
    ShowShieldsAndSwords(fx, kShowerBlueThingsOnTop);
}

void ShowStoneRain(CVexEffect& fx) {
    PlaySoundAtListener(fx, 1, "effect\\매직 크래쉬.wav");
    // Unlike the image showers, this launches a new batch on every tenth frame, so the rain lasts
    // as long as the effect does.
    ShowFallingPieces(fx, "effect\\stone_part.bmp");
}

// ---- Sparks and motes

void ShowHealingSparkles(CVexEffect& fx) {
    // Can be called on each frame, since it launches sparkles only within its first 20 frames or
    // so.
    ShowRisingSparkles(fx, kSquareMintLight);
    PlaySoundAtEffect(fx, 0, "_heal_effect.wav", -40);
}

void ShowDrainingSparkles(CVexEffect& fx) {
    ShowRisingSparkles(fx, kSquarePaleBlueLight);
    PlaySoundAtEffect(fx, 0, "effect\\흡기.wav", -80);
}

void ShowBlueVeil(CVexEffect& fx) {
    constexpr int kLast = 199, kFadeInEnd = 25, kFadeOutStart = 151, kEnds = 175;
    const int frame = fx.GetFrame();
    // The owner's flash step is written only if AddVisualFlag has succeeded. The last frame tested
    // here lies after the end of the fade, so the flag is still requested for a while when the
    // flash has already faded.
    if (frame <= kLast && AddVisualFlag(fx, kVisualBlueFlash)) {
        // The step equals the frame and so climbs to 25 at frame 25. From 26 to 150 nothing here
        // writes it, which holds the flash at that strength. From 151 it counts down from 24, and
        // kEnds - frame doesn't go below 0 within this range, so the cast can't wrap around.
        if (frame <= kFadeInEnd) fx.m_owner->m_flashStep = static_cast<std::uint8_t>(frame);
        if (IsWithinFrames(fx, kFadeOutStart, kEnds))
            fx.m_owner->m_flashStep = static_cast<std::uint8_t>(kEnds - frame);
    }
    // Stands outside the condition, so the sparkles appear even if the flash can't be shown.
    ShowSparklingAir(fx, 0, kSquarePaleBlueLight);
}

void ShowWarmAir(CVexEffect& fx) {
    fx.PlaySoundAtOwner(10, "effect\\T_따듯한마법.wav");
    ShowSparklingAir(fx, 0, kSquareRedLight);
}

void ShowDodge(CVexEffect& fx) {
    fx.PlaySoundAtOwner(15, "effect\\T_회피.wav");
    ShowMotesAtFeet(fx);
}

void ShowDodgeAndPose(CVexEffect& fx) {
    constexpr ActorState kDodges{37};
    constexpr int kMotion = 2;
    // Reuses the whole plain dodge, so a change to its sound or motes shows up in both effects.
    ShowDodge(fx);
    PoseOwner(fx, 15, 45, kDodges, kMotion);
}

void ShowOpposingWisps(CVexEffect& fx) {
    ShowCirclingWisp(fx, kOpposingRedWisp);
    ShowCirclingWisp(fx, kRedWisp);
}

// ---- Music

void ShowMelody(CVexEffect& fx, const MelodyColors& colors) {
    // Both layers get the same colours so that the notes match their staves. One row of the table
    // shows the staves alone.
    ShowMelodyStaves(fx, colors);
    ShowMelodyNotes(fx, colors);
}

// clang-format off
constexpr EffectRow kLightEffects[] = {
    {227, 999,      {}, [](CVexEffect& fx) { ShowIntimidate(fx, {.count = 20, .least = 70, .ticks = 30, .size = 3.5f, .colors = kShowerSky}); }},
    {228, kEndless, {}, [](CVexEffect& fx) { ShowSpheres(fx, kSpiritSpheres); }},
    {229, kForever, {}, [](CVexEffect& fx) { ShowSky(fx, kCloudsBelowTower, 40); }},
    {230, kForever, {}, [](CVexEffect& fx) { ShowSky(fx, kClouds, 60); }},
    {233, kForever, {}, [](CVexEffect& fx) { ShowSky(fx, kCloudsAtFeet, 40); }},
    {274, 300,      {}, ShowStolenCoins},
    {297, kForever, {}, ShowFireworks},
    {301, kForever, {}, PlayFireworkSound},
    {310, 300,      {}, ShowGroundThunder},
    {331, 300,      {}, ShowHealingSparkles},
    {332, 300,      {}, ShowDrainingSparkles},
    {347, 9999,     {}, ShowWeddingSparkles},
    {411, 300,      {}, ShowBurstingFlower},
    {462, 200,      {}, ShowDodge},
    {463, 300,      {}, ShowDodgeAndPose},
    {495, 300,      {}, ShowDisarm},
    {504, kEndless, {}, [](CVexEffect& fx) { ShowSpheres(fx, kSmallSpheres); }},
    {506, 100,      {}, [](CVexEffect& fx) { ShowWanderingLights(fx, kGlintsBlue); }},
    {515, kForever, {}, [](CVexEffect& fx) { ShowSky(fx, kFog, 80); }},
    {516, kForever, {}, [](CVexEffect& fx) { ShowSky(fx, kDrivenClouds, 80); }},
    {518, 200,      {}, ShowLightBurst},
    {543, 500,      {}, ShowBlueVeil},
    {546, 200,      {}, [](CVexEffect& fx) { ShowSparklingAir(fx, 40, kSquarePaleBlueLight); }},
    {556, 50,       {}, ShowSparklesAtTarget},
    {572, 300,      {}, ShowWarmAir},
    {592, kForever, {}, [](CVexEffect& fx) { ShowSky(fx, kDarkRedClouds, 80); }},
    {627, 300,      {}, ShowDroppedGuns},
    {629, kEndless, {}, [](CVexEffect& fx) { ShowSpheres(fx, kBrownSpheres); }},
    {697, kForever, {}, [](CVexEffect& fx) { ShowSky(fx, kBlackClouds, 80); }},
    {698, kForever, {}, [](CVexEffect& fx) { ShowSky(fx, kRoseClouds, 80); }},
    {735, kEndless, {}, [](CVexEffect& fx) { ShowSpheres(fx, kFireSphere); }},
    {736, kEndless, {}, [](CVexEffect& fx) { ShowSpheres(fx, kLightningSphere); }},
    {737, kEndless, {}, [](CVexEffect& fx) { ShowSpheres(fx, kWaterSphere); }},
    {738, kEndless, {}, [](CVexEffect& fx) { ShowSpheres(fx, kStoneSphere); }},
    {770, 300,      {}, ShowDroppedWeapons},
    {785, 300,      {}, [](CVexEffect& fx) { ShowRisingItems(fx, "유저인터페이스\\item\\스패너.bmp"); }},
    {793, 100,      {}, [](CVexEffect& fx) { ShowRisingSparkles(fx, kSquareDimLight); }},
    {798, 999,      {}, [](CVexEffect& fx) { ShowImageShower(fx, "effect\\white01.bmp", {.count = 16, .ticks = 50, .size = 2.5f, .colors = kShowerThings}); }},
    {807, 999,      {}, [](CVexEffect& fx) { ShowIntimidate(fx, {.count = 20, .least = 70, .ticks = 30, .size = 4, .colors = kShowerMixed}); }},
    {810, 999,      {}, ShowTriangle},
    {811, 200,      {}, ShowFrostSpikes},
    {820, 300,      {}, ShowDroppedTrinkets},
    {833, kEndless, {}, ShowSparkingOrbs},
    {846, kForever, {}, [](CVexEffect& fx) { ShowBubbles(fx, 40); }},
    {849, 500,      {}, [](CVexEffect& fx) { ShowCirclingWisp(fx, kBlueWisp); }},
    {850, 100,      {}, [](CVexEffect& fx) { ShowWanderingLights(fx, kGlintsDeepBlue); }},
    {854, 300,      {}, [](CVexEffect& fx) { ShowMelody(fx, kMelodyBlue); }},
    {856, 29999,    {}, [](CVexEffect& fx) { ShowMelodyHalo(fx, kMelodyWhite); }},
    {857, 1000,     {}, [](CVexEffect& fx) { ShowFallingPieces(fx, "effect\\번개1.bmp"); }},
    {858, 300,      {}, [](CVexEffect& fx) { ShowMelody(fx, kMelodyRed); }},
    {860, 29999,    {}, [](CVexEffect& fx) { ShowMelodyHalo(fx, kMelodyBlue); }},
    {863, 300,      {}, [](CVexEffect& fx) { ShowMelodyStaves(fx, kMelodyWhite); }},
    {869, 300,      {}, ShowNoteShower},
    {907, 300,      {}, ShowPinpointAttack},
    {931, 500,      {}, ShowOpposingWisps},
    {932, 100,      {}, [](CVexEffect& fx) { ShowWanderingLights(fx, kGlintsAnyRose); }},
    {944, 100,      {}, ShowStoneRain},
    {945, kForever, {}, [](CVexEffect& fx) { ShowSky(fx, kStars, 65); }},
    {969, 200,      {}, ShowMelodyBurst},
};
// clang-format on

}  // namespace

// The table and its helpers are private to this file, so an effect can be reached from outside
// only through this call. To add one, write a row with its number. The lambdas capture nothing,
// which lets the table be built at compile time.
void RegisterLightEffects() { RegisterRows(kLightEffects); }
