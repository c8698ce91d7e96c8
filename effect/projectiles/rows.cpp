/*
 * Ties numbered effects to the functions that draw them and adds the sounds, glows and flashes
 * that go with them. The table holds plain functions that take only the effect, so a row that
 * needs more arguments wraps the call in a lambda without captures. The functions called here
 * compare the effect's frame with their own start frames, which is why the wrappers call them
 * without a test. RegisterProjectileEffects hands the finished table to RegisterRows.
 */
#include <algorithm>

#include "effect/catalogue.h"
#include "effect/projectiles/projectiles.h"
#include "render/sound_mgr.h"

namespace {

// The sound is tied to frame 30 and not to the look. The smallest delay is 45 ticks in
// kArrowStreaks and 30 in kArrowRain, so changing a delay there does not move the sound.
void ShowGroundStreaksWithSound(CVexEffect& fx, const char* wave, const GroundStreakLook& look) {
    fx.PlaySoundAtOwner(30, wave);
    ShowGroundStreaks(fx, look);
}

void ShowCloudStreaks(CVexEffect& fx) {
    ShowGroundStreaks(fx, kCloudStreaks);
    // With the line below, the sounds alternate: hit2 at frame 10, hit4 at 20 and hit2 again at
    // 30.
    for (const int frame : {10, 30}) PlaySoundAtEffect(fx, frame, "effect\\EF_hit2.wav");
    PlaySoundAtEffect(fx, 20, "effect\\EF_hit4.wav");
}

void ShowCloudDash(CVexEffect& fx) {
    ShowGroundStreaks(fx, kCloudDash);
    PlaySoundAtEffect(fx, 10, "effect\\EF_hit2.wav");
    PlaySoundAtEffect(fx, 20, "effect\\EF_hit4.wav");
}

void ShowBackStab(CVexEffect& fx) {
    fx.PlaySoundAtOwner(20, "effect\\rog_back stap.wav");
    ShowThunderSparks(fx, 20);
}

// The number of textures also changes the flight: ShowSonicWave scatters the blades by up to 15
// degrees to either side for a single texture, but by only 5 for several. The list does not own
// its strings and is valid only during the call, so it must be used up before this returns.
void ShowPushWave(CVexEffect& fx, const RgbColor& color, std::initializer_list<const char*> textures) {
    fx.PlaySoundAtOwner(20, "effect\\기공포.wav");
    GlowOwner(fx, 0, 10, color);
    ShowSonicWave(fx, textures);
}

void ShowAnimatedPushWave(CVexEffect& fx, const RgbColor& color) {
    ShowPushWave(fx, color,
                 {"effect\\sonic_wave1.tga", "effect\\sonic_wave2.tga", "effect\\sonic_wave3.tga",
                  "effect\\sonic_wave4.tga"});
}

void ShowRedSparks(CVexEffect& fx) {
    ShowBouncingSparks(fx, kSparksRed);
    // This return has to stay below ShowBouncingSparks, which launches its sparks in frames 0 to 3
    // and also follows the owner in later frames. Only the aura and the tint are limited to frames
    // 10 to 20.
    if (!IsWithinFrames(fx, 10, 20)) return;
    AddVisualFlag(fx, kVisualAura);
    TintOwner(fx, {255, 120, 50});
}

void ShowSlashAround(CVexEffect& fx) {
    fx.PlaySoundAtOwner(0, "effect\\메테오 어썰트.wav");
    GlowOwner(fx, 0, 10, {255, 0, 255});
    // Eight slashes leave at 0, 45, 90 and so on up to 315 degrees. 360 is left out because it
    // would repeat the slash at 0.
    for (int angle = 0; angle < 360; angle += 45) ShowPurpleSlash(fx, angle);
}

// The frame applies to the sound alone; the look starts by its own rules. Effect 547, for example,
// plays its sound at frame 10, while ShowWindBlade launches its blade at frame 0.
void ShowWithSound(CVexEffect& fx, int frame, const char* wave, void (*look)(CVexEffect&)) {
    fx.PlaySoundAtOwner(frame, wave);
    look(fx);
}

// Plays the same sound five times, each time from a higher position.
void ShowKick(CVexEffect& fx, void (*look)(CVexEffect&)) {
    // Up is negative, so this is a lower bound for the number. The frames give 0, -15, -30 and
    // -45, and the last one, 5 - 65 = -60, is held at -50.
    constexpr int kHighest = -50;
    for (const int frame : {5, 20, 35, 50, 65})
        if (IsAtFrame(fx, frame))
            PlayWave("effect\\T_날라차기.wav", 0, static_cast<float>(std::max(5 - frame, kHighest)), 0);
    look(fx);
}

// Shared by two rows: 928 uses it as it is, and 791 plays a sound for the listener first.
void ShowBlizzard(CVexEffect& fx) {
    FlashOwner(fx, 6, 40, {0, 0, 255}, true);
    ShowSnowBreath(fx);
}

void ShowElectricShock(CVexEffect& fx) {
    fx.PlaySoundAtOwner(25, "effect\\T_전기.wav");
    ShowElectricArcs(fx, 20);
}

void ShowMagneticField(CVexEffect& fx) {
    constexpr bool kFlickering = true;
    fx.PlaySoundAtOwner(5, "effect\\MAGNETICFIELD.wav");
    ShowElectricArcs(fx, 0, kFlickering);
}

// These presets name only what differs from the defaults in ThrownStreaks, so a changed default
// reaches the presets that leave it out. The fields must keep the order of their declaration, or
// the initializers do not compile. Four streaks start per frame, so the frames 6 to 9 of
// kLateStreaks make 16 streaks. With `isWhite` off, kFewStreaks becomes golden, while
// kDrawnStreaks becomes blue because it also sets `areDrawnOut`.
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

// Gives the bare `true` a name where rows 891 and 913 pass it to ShowFireBallSalvoes. Row 751
// leaves that argument at its default, false.
constexpr bool kOfLight = true;

// clang-format off
constexpr EffectRow kProjectileEffects[] = {
    {15,  100, {}, [](CVexEffect& fx) { ShowSoulStrike(fx, "이팩트\\particle1"); }},
    {24,  100, {}, ShowFireBalls},
    {26,  160, {}, ShowIceArrows},
    {31,  160, {}, ShowFireArrows},
    {80,  250, {}, ShowSpears},
    {117, 100, {}, ShowWaterBall},
    {216, 200, {}, [](CVexEffect& fx) { ShowStreams(fx, {250, 100, 100}); }},
    {217, 200, {}, [](CVexEffect& fx) { ShowStreams(fx, {100, 100, 250}); }},
    {264, 300, {}, [](CVexEffect& fx) { ShowThunderSparks(fx, 5); }},
    {275, 300, {}, ShowBackStab},
    {329, 100, {}, ShowCloudStreaks},
    {330, 200, {}, [](CVexEffect& fx) { ShowBouncingSparks(fx, kSparksGold); }},
    {361, 300, {}, [](CVexEffect& fx) { ShowPushWave(fx, {255, 0, 255}, {"effect\\purpleslash.tga"}); }},
    {376, 200, {}, ShowRedSparks},
    {388, 200, {}, [](CVexEffect& fx) { ShowGroundStreaksWithSound(fx, "effect\\샤프슈팅.wav", kArrowStreaks); }},
    {393, 200, {}, [](CVexEffect& fx) { ShowGroundStreaksWithSound(fx, "effect\\애로우 발칸.wav", kArrowRain); }},
    {409, 300, {}, ShowSlashAround},
    {428, 200, {}, [](CVexEffect& fx) { ShowThrownStreaks(fx, kFewStreaks); }},
    {429, 200, {}, [](CVexEffect& fx) { ShowThrownStreaks(fx, kLateStreaks); }},
    {430, 200, {}, [](CVexEffect& fx) { ShowThrownStreaks(fx, kFleeingStreaks); }},
    {431, 200, {}, [](CVexEffect& fx) { ShowThrownStreaks(fx, kManyStreaks); }},
    {432, 300, {}, ShowElectricShock},
    {433, 300, {}, ShowAimedLightning},
    {434, 50,  {}, [](CVexEffect& fx) { ShowThrownStreaks(fx, kDrawnStreaks); }},
    {451, 100, {}, [](CVexEffect& fx) { ShowSoulStrike(fx, "이팩트\\particle5", 1); }},
    {547, 200, {}, [](CVexEffect& fx) { ShowWithSound(fx, 10, "effect\\T_바람마법.wav", ShowWindBlade); }},
    {551, 100, {}, ShowEnergyRings},
    {552, 100, {}, ShowRingsAtTarget},
    {553, 200, {}, [](CVexEffect& fx) { ShowKick(fx, ShowKickWind); }},
    {555, 200, {}, [](CVexEffect& fx) { ShowWithSound(fx, 0, "effect\\T_에너지방출.wav", ShowEnergySparks); }},
    {621, 200, {}, [](CVexEffect& fx) { ShowWithSound(fx, 0, "effect\\풍인.wav", ShowWindSeals); }},
    {624, 200, {}, [](CVexEffect& fx) { ShowWithSound(fx, 1, "effect\\t_바람방출.wav", ShowWindVolley); }},
    {720, 300, {}, [](CVexEffect& fx) { ShowAnimatedPushWave(fx, {205, 205, 0}); }},
    {733, 300, {}, [](CVexEffect& fx) { ShowAnimatedPushWave(fx, {155, 155, 255}); }},
    {751, 100, {}, [](CVexEffect& fx) { ShowFireBallSalvoes(fx, {{155, 155, 255}, {155, 255, 155}, {255, 155, 155}}); }},
    {769, 200, {}, [](CVexEffect& fx) { ShowKick(fx, ShowKickSword); }},
    {781, 300, {}, ShowMagneticField},
    {787, 200, {}, ShowFlameBreath},
    {791, 200, {}, [](CVexEffect& fx) { PlaySoundAtListener(fx, 0, "ice_titan_attack.wav"); ShowBlizzard(fx); }},
    {794, 300, {}, [](CVexEffect& fx) { PlaySoundAtListener(fx, 0, "effect\\INFRAREDSCAN.wav"); ShowSweepingArcs(fx); }},
    {887, 200, {}, [](CVexEffect& fx) { ShowBouncingSparks(fx, kSparksBlue); }},
    {888, 150, {}, [](CVexEffect& fx) { ShowElectricArcs(fx, 11); }},
    {891, 100, {}, [](CVexEffect& fx) { ShowFireBallSalvoes(fx, {{55, 55, 255}, {30, 30, 255}, {5, 5, 255}}, kOfLight); }},
    {892, 100, {}, ShowCloudDash},
    {913, 100, {}, [](CVexEffect& fx) { ShowFireBallSalvoes(fx, {{155, 155, 255}, {130, 130, 255}, {105, 105, 255}}, kOfLight); }},
    {928, 200, {}, ShowBlizzard},
};
// clang-format on

}  // namespace

// Nothing else in this file refers to the table, so none of its effects is known to the catalogue
// before this call. The table has static lifetime and stays valid after the call.
void RegisterProjectileEffects() { RegisterRows(kProjectileEffects); }
