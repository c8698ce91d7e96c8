/*
 * Ties effect numbers to the functions that give them their sounds and shapes, and hands that
 * table over through RegisterMissiles. A row either names a look as it stands or wraps it in a
 * lambda that fixes its colours, textures or counts. The small functions before the table pair a
 * look with sounds, a glow or a tint, so that rows can share them. They keep no state between
 * calls: what happens when is settled by the effect's frame, which is why the sounds and looks are
 * given frame numbers and can be asked for again on later calls.
 */
#include <algorithm>

#include "effect/catalogue.h"
#include "effect/missiles/missiles.h"
#include "render/sound_mgr.h"

namespace {

void StreakAcross(CVexEffect& fx, const char* wave, const GroundStreakLook& look) {
    fx.OwnerSound(30, wave);
    GroundStreaks(fx, look);
}

void CloudStreaks(CVexEffect& fx) {
    GroundStreaks(fx, kCloudStreaks);
    // With the call below, hit2 is set for frames 10 and 30 and hit4 for 20 in between. The frame
    // decides the order heard, not the order of the calls.
    for (const int frame : {10, 30}) EffectSound(fx, frame, "effect\\EF_hit2.wav");
    EffectSound(fx, 20, "effect\\EF_hit4.wav");
}

void CloudDash(CVexEffect& fx) {
    GroundStreaks(fx, kCloudDash);
    EffectSound(fx, 10, "effect\\EF_hit2.wav");
    EffectSound(fx, 20, "effect\\EF_hit4.wav");
}

void BackStab(CVexEffect& fx) {
    fx.OwnerSound(20, "effect\\rog_back stap.wav");
    ThunderSparks(fx, 20);
}

// The number of textures matters beyond the picture: SonicWave scatters a wave with one texture up
// to 15 degrees aside, one with several up to 5. The array behind `textures` lasts until the
// caller's full expression ends, so the list may be passed down but not stored.
void PushWave(CVexEffect& fx, const RgbColor& color, std::initializer_list<const char*> textures) {
    fx.OwnerSound(20, "effect\\기공포.wav");
    GlowOwner(fx, 0, 10, color);
    SonicWave(fx, textures);
}

void PushFilm(CVexEffect& fx, const RgbColor& color) {
    PushWave(fx, color,
             {"effect\\sonic_wave1.tga", "effect\\sonic_wave2.tga", "effect\\sonic_wave3.tga",
              "effect\\sonic_wave4.tga"});
}

void RedSparks(CVexEffect& fx) {
    BouncingSparks(fx, kSparksRed);
    // The sparks are called before this test because they need frames outside the window too, both
    // to launch and to follow their owner.
    if (!IsWithin(fx, 10, 20)) return;
    Raise(fx, kVisualAura);
    TintOwner(fx, {255, 120, 50});
}

void SlashAround(CVexEffect& fx) {
    fx.OwnerSound(0, "effect\\메테오 어썰트.wav");
    GlowOwner(fx, 0, 10, {255, 0, 255});
    // Eight slashes, from 0 to 315 degrees. 360 is left out since it would double the one at 0.
    for (int angle = 0; angle < 360; angle += 45) PurpleSlash(fx, angle);
}

// `look` is called whatever the frame is, so it has to choose its own frame to launch in; `frame`
// is for the sound alone. Being a plain function pointer, it takes functions and lambdas without
// captures.
void WithSound(CVexEffect& fx, int frame, const char* wave, void (*look)(CVexEffect&)) {
    fx.OwnerSound(frame, wave);
    look(fx);
}

// Whoever hears them, hears them from ever higher.
void Kick(CVexEffect& fx, void (*look)(CVexEffect&)) {
    constexpr int kHighest = -50;
    // Up is negative. 5 - frame gives 0, -15, -30, -45 and, for 65, -60, which std::max holds at
    // -50.
    for (const int frame : {5, 20, 35, 50, 65})
        if (IsAt(fx, frame))
            PlayWave("effect\\T_날라차기.wav", 0, static_cast<float>(std::max(5 - frame, kHighest)), 0);
    look(fx);
}

void Blizzard(CVexEffect& fx) {
    FlashOwner(fx, 6, 40, {0, 0, 255}, true);
    SnowBreath(fx);
}

void ElectricShock(CVexEffect& fx) {
    fx.OwnerSound(25, "effect\\T_전기.wav");
    ElectricArcs(fx, 20);
}

void MagneticField(CVexEffect& fx) {
    // Named so that the bare `true` can be understood at the call. ElectricShock and row 888 leave
    // this argument to its default.
    constexpr bool kFlickering = true;
    fx.OwnerSound(5, "effect\\MAGNETICFIELD.wav");
    ElectricArcs(fx, 0, kFlickering);
}

// Fields left out take the defaults of ThrownStreaks, and those written must keep the order in
// which it declares them. `isWhite` is tested before `areDrawnOut`, so kDrawnStreaks has to switch
// white off to become blue; kFewStreaks, with neither, is golden.
constexpr ThrownStreaks kFewStreaks{.first = 0,
                                    .last = 1,
                                    .delay = 0,
                                    .delaySpread = 26,
                                    .alphaSpread = 51,
                                    .height = 0.6f,
                                    .trail = 5,
                                    .isWhite = false},
    kLateStreaks{.first = 6, .last = 9, .delay = 0, .delaySpread = 31, .width = 0.05f},
    kFleeingStreaks{.first = 0,
                    .last = 2,
                    .delay = 25,
                    .delaySpread = 21,
                    .width = 0.06f,
                    .radiusSpread = 7,
                    .trail = 3,
                    .fleeTarget = true},
    kManyStreaks{.first = 0, .last = 4, .delay = 30, .delaySpread = 41, .width = 0.07f, .height = 0.6f},
    kDrawnStreaks{.first = 0,
                  .last = 1,
                  .delay = 0,
                  .delaySpread = 11,
                  .alphaSpread = 51,
                  .radius = 5,
                  .radiusSpread = 5,
                  .height = 0.6f,
                  .trail = 3,
                  .isWhite = false,
                  .areDrawnOut = true};

constexpr bool kOfLight = true;

// clang-format off
constexpr EffectRow kMissileEffects[] = {
    {15,  100, {}, [](CVexEffect& fx) { SoulStrike(fx, "이팩트\\particle1"); }},
    {24,  100, {}, FireBalls},
    {26,  160, {}, IceArrows},
    {31,  160, {}, FireArrows},
    {80,  250, {}, Spears},
    {117, 100, {}, WaterBall},
    {216, 200, {}, [](CVexEffect& fx) { Streams(fx, {250, 100, 100}); }},
    {217, 200, {}, [](CVexEffect& fx) { Streams(fx, {100, 100, 250}); }},
    {264, 300, {}, [](CVexEffect& fx) { ThunderSparks(fx, 5); }},
    {275, 300, {}, BackStab},
    {329, 100, {}, CloudStreaks},
    {330, 200, {}, [](CVexEffect& fx) { BouncingSparks(fx, kSparksGold); }},
    {361, 300, {}, [](CVexEffect& fx) { PushWave(fx, {255, 0, 255}, {"effect\\purpleslash.tga"}); }},
    {376, 200, {}, RedSparks},
    {388, 200, {}, [](CVexEffect& fx) { StreakAcross(fx, "effect\\샤프슈팅.wav", kArrowStreaks); }},
    {393, 200, {}, [](CVexEffect& fx) { StreakAcross(fx, "effect\\애로우 발칸.wav", kArrowRain); }},
    {409, 300, {}, SlashAround},
    {428, 200, {}, [](CVexEffect& fx) { Streaks(fx, kFewStreaks); }},
    {429, 200, {}, [](CVexEffect& fx) { Streaks(fx, kLateStreaks); }},
    {430, 200, {}, [](CVexEffect& fx) { Streaks(fx, kFleeingStreaks); }},
    {431, 200, {}, [](CVexEffect& fx) { Streaks(fx, kManyStreaks); }},
    {432, 300, {}, ElectricShock},
    {433, 300, {}, AimedLightning},
    {434, 50,  {}, [](CVexEffect& fx) { Streaks(fx, kDrawnStreaks); }},
    {451, 100, {}, [](CVexEffect& fx) { SoulStrike(fx, "이팩트\\particle5", 1); }},
    {547, 200, {}, [](CVexEffect& fx) { WithSound(fx, 10, "effect\\T_바람마법.wav", WindBlade); }},
    {551, 100, {}, EnergyRings},
    {552, 100, {}, TargetRings},
    {553, 200, {}, [](CVexEffect& fx) { Kick(fx, KickWind); }},
    {555, 200, {}, [](CVexEffect& fx) { WithSound(fx, 0, "effect\\T_에너지방출.wav", EnergySparks); }},
    {621, 200, {}, [](CVexEffect& fx) { WithSound(fx, 0, "effect\\풍인.wav", WindSeals); }},
    {624, 200, {}, [](CVexEffect& fx) { WithSound(fx, 1, "effect\\t_바람방출.wav", WindVolley); }},
    {720, 300, {}, [](CVexEffect& fx) { PushFilm(fx, {205, 205, 0}); }},
    {733, 300, {}, [](CVexEffect& fx) { PushFilm(fx, {155, 155, 255}); }},
    {751, 100, {}, [](CVexEffect& fx) { FireBallSalvoes(fx, {{155, 155, 255}, {155, 255, 155}, {255, 155, 155}}); }},
    {769, 200, {}, [](CVexEffect& fx) { Kick(fx, KickSword); }},
    {781, 300, {}, MagneticField},
    {787, 200, {}, FlameBreath},
    {791, 200, {}, [](CVexEffect& fx) { PlainSound(fx, 0, "ice_titan_attack.wav"); Blizzard(fx); }},
    {794, 300, {}, [](CVexEffect& fx) { PlainSound(fx, 0, "effect\\INFRAREDSCAN.wav"); SweepingArcs(fx); }},
    {887, 200, {}, [](CVexEffect& fx) { BouncingSparks(fx, kSparksBlue); }},
    {888, 150, {}, [](CVexEffect& fx) { ElectricArcs(fx, 11); }},
    {891, 100, {}, [](CVexEffect& fx) { FireBallSalvoes(fx, {{55, 55, 255}, {30, 30, 255}, {5, 5, 255}}, kOfLight); }},
    {892, 100, {}, CloudDash},
    {913, 100, {}, [](CVexEffect& fx) { FireBallSalvoes(fx, {{155, 155, 255}, {130, 130, 255}, {105, 105, 255}}, kOfLight); }},
    {928, 200, {}, Blizzard},
};
// clang-format on

}  // namespace

// The table has static storage, so pointers to its rows stay valid for the whole run.
void RegisterMissiles() { RegisterRows(kMissileEffects); }
