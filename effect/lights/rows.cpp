#include "effect/catalogue.h"
#include "effect/lights/lights.h"

namespace {

// ---- Showers

void Intimidate(CVexEffect& fx, const ShowerLook& look) {
    fx.OwnerSound(0, "effect\\EF_Bash.wav");
    EffectSound(fx, 35, "effect\\rog_intimidate.wav");
    Shower(fx, "effect\\white01.bmp", look);
}

void Triangle(CVexEffect& fx) {
    EffectSound(fx, 25, "effect\\triangle.wav");
    Shower(fx, "effect\\white03.bmp",
           {.count = 10, .least = 30, .ticks = 20, .size = 3, .colors = kShowerMixed});
}

void StolenCoins(CVexEffect& fx) {
    fx.OwnerSound(0, "effect\\rog_steal coin.wav");
    Shower(fx, "effect\\coin_a.bmp",
           {.count = 30, .least = 18, .ticks = 30, .size = 3.5f, .colors = kShowerGold});
}

void Things(CVexEffect& fx, std::initializer_list<const char*> pictures, float size = 5,
            ShowerColors colors = kShowerThings) {
    for (const char* picture : pictures)
        Shower(fx, picture, {.least = 18, .ticks = 30, .size = size, .colors = colors, .grows = 1});
}

void FourBlows(CVexEffect& fx) {
    if (fx.GetFrame() <= 31 && fx.GetFrame() % 10 == 1) fx.OwnerSound(fx.GetFrame(), "effect\\복호격.wav");
}

void ShieldsAndSwords(CVexEffect& fx, ShowerColors colors) {
    for (int i = 0; i < 4; ++i) {
        Things(fx, {"effect\\shield.bmp"}, 5, colors);
        Things(fx, {"effect\\sword.bmp"}, 9, colors);
    }
}

void Disarm(CVexEffect& fx) {
    FourBlows(fx);
    ShieldsAndSwords(fx, kShowerThings);
}

void DropGuns(CVexEffect& fx) {
    fx.OwnerSound(21, "effect\\디스암.wav");
    Things(fx, {"유저인터페이스\\item\\골드룩스.bmp", "유저인터페이스\\item\\더개리슨.bmp",
                "유저인터페이스\\item\\더블샷건.bmp", "유저인터페이스\\item\\더스크.bmp"});
}

void DropWeapons(CVexEffect& fx) {
    FourBlows(fx);
    Things(fx, {"유저인터페이스\\item\\루드라의활.bmp", "유저인터페이스\\item\\아트로스의흉기.bmp",
                "유저인터페이스\\item\\모닝스타.bmp", "유저인터페이스\\item\\바스타드소드.bmp",
                "유저인터페이스\\item\\글레이브.bmp", "유저인터페이스\\item\\블레이드휩.bmp",
                "유저인터페이스\\item\\드래곤슬레이어.bmp", "유저인터페이스\\item\\배틀액스.bmp"});
}

void DropTrinkets(CVexEffect& fx) {
    FourBlows(fx);
    Things(fx,
           {"유저인터페이스\\item\\갈색반지.bmp", "유저인터페이스\\item\\금반지.bmp",
            "유저인터페이스\\item\\금방울.bmp", "유저인터페이스\\item\\꽃반지.bmp",
            "유저인터페이스\\item\\낡은펜던트.bmp", "유저인터페이스\\item\\눈구슬반지.bmp",
            "유저인터페이스\\item\\수제초콜렛.bmp"},
           5, kShowerThingsOnTop);
    Things(fx, {"유저인터페이스\\item\\상자.bmp"}, 4, kShowerThingsOnTop);
}

void ShowerOfNotes(CVexEffect& fx) {
    FourBlows(fx);
    for (int i = 0; i < 2; ++i)
        Things(fx, {"effect\\melody_a.bmp", "effect\\melody_b.bmp"}, 6, kShowerThingsOnTop);
}

void Pinpoint(CVexEffect& fx) {
    fx.OwnerSound(26, "effect\\LG_PINPOINTATTACK.wav");
    if (fx.GetFrame() % 4 < 2) Raise(fx, kVisualBlueHalo);
    ShieldsAndSwords(fx, kShowerBlueThingsOnTop);
}

void StoneRain(CVexEffect& fx) {
    PlainSound(fx, 1, "effect\\매직 크래쉬.wav");
    FallingPieces(fx, "effect\\stone_part.bmp");
}

// ---- Sparks and motes

void HealingSparkles(CVexEffect& fx) {
    RisingSparkles(fx, kSquareMintLight);
    EffectSound(fx, 0, "_heal_effect.wav", -40);
}

void DrainingSparkles(CVexEffect& fx) {
    RisingSparkles(fx, kSquarePaleBlueLight);
    EffectSound(fx, 0, "effect\\흡기.wav", -80);
}

void BlueVeil(CVexEffect& fx) {
    constexpr int kLast = 199, kComes = 25, kGoes = 151, kEnds = 175;
    const int frame = fx.GetFrame();
    if (frame <= kLast && Raise(fx, kVisualBlueFlash)) {
        if (frame <= kComes) fx.m_owner->m_flashStep = static_cast<std::uint8_t>(frame);
        if (IsWithin(fx, kGoes, kEnds)) fx.m_owner->m_flashStep = static_cast<std::uint8_t>(kEnds - frame);
    }
    SparklingAir(fx, 0, kSquarePaleBlueLight);
}

void WarmAir(CVexEffect& fx) {
    fx.OwnerSound(10, "effect\\T_따듯한마법.wav");
    SparklingAir(fx, 0, kSquareRedLight);
}

void Dodge(CVexEffect& fx) {
    fx.OwnerSound(15, "effect\\T_회피.wav");
    LightMotes(fx);
}

void DodgeAndTurn(CVexEffect& fx) {
    constexpr ActorState kDodges{37};
    constexpr int kMotion = 2;
    Dodge(fx);
    PoseOwner(fx, 15, 45, kDodges, kMotion);
}

void OpposingWisps(CVexEffect& fx) {
    CirclingWisp(fx, kOpposingRedWisp);
    CirclingWisp(fx, kRedWisp);
}

// ---- Music

void Melody(CVexEffect& fx, const MelodyColors& colors) {
    MelodyLine(fx, colors);
    MelodyNotes(fx, colors);
}

// clang-format off
constexpr EffectRow kLightEffects[] = {
    {227, 999,      {}, [](CVexEffect& fx) { Intimidate(fx, {.count = 20, .least = 70, .ticks = 30, .size = 3.5f, .colors = kShowerSky}); }},
    {228, kEndless, {}, [](CVexEffect& fx) { Spheres(fx, kSpiritSpheres); }},
    {229, kForever, {}, [](CVexEffect& fx) { Sky(fx, kCloudsBelowTower, 40); }},
    {230, kForever, {}, [](CVexEffect& fx) { Sky(fx, kClouds, 60); }},
    {233, kForever, {}, [](CVexEffect& fx) { Sky(fx, kCloudsAtFeet, 40); }},
    {274, 300,      {}, StolenCoins},
    {297, kForever, {}, Fireworks},
    {301, kForever, {}, FireworkSound},
    {310, 300,      {}, GroundThunder},
    {331, 300,      {}, HealingSparkles},
    {332, 300,      {}, DrainingSparkles},
    {347, 9999,     {}, WeddingSparkles},
    {411, 300,      {}, BurstingFlower},
    {462, 200,      {}, Dodge},
    {463, 300,      {}, DodgeAndTurn},
    {495, 300,      {}, Disarm},
    {504, kEndless, {}, [](CVexEffect& fx) { Spheres(fx, kSmallSpheres); }},
    {506, 100,      {}, [](CVexEffect& fx) { WanderingLights(fx, kGlintsBlue); }},
    {515, kForever, {}, [](CVexEffect& fx) { Sky(fx, kFog, 80); }},
    {516, kForever, {}, [](CVexEffect& fx) { Sky(fx, kDrivenClouds, 80); }},
    {518, 200,      {}, LightBurst},
    {543, 500,      {}, BlueVeil},
    {546, 200,      {}, [](CVexEffect& fx) { SparklingAir(fx, 40, kSquarePaleBlueLight); }},
    {556, 50,       {}, SparklesAtTarget},
    {572, 300,      {}, WarmAir},
    {592, kForever, {}, [](CVexEffect& fx) { Sky(fx, kDarkRedClouds, 80); }},
    {627, 300,      {}, DropGuns},
    {629, kEndless, {}, [](CVexEffect& fx) { Spheres(fx, kBrownSpheres); }},
    {697, kForever, {}, [](CVexEffect& fx) { Sky(fx, kBlackClouds, 80); }},
    {698, kForever, {}, [](CVexEffect& fx) { Sky(fx, kRoseClouds, 80); }},
    {735, kEndless, {}, [](CVexEffect& fx) { Spheres(fx, kFireSphere); }},
    {736, kEndless, {}, [](CVexEffect& fx) { Spheres(fx, kLightningSphere); }},
    {737, kEndless, {}, [](CVexEffect& fx) { Spheres(fx, kWaterSphere); }},
    {738, kEndless, {}, [](CVexEffect& fx) { Spheres(fx, kStoneSphere); }},
    {770, 300,      {}, DropWeapons},
    {785, 300,      {}, [](CVexEffect& fx) { RisingThings(fx, "유저인터페이스\\item\\스패너.bmp"); }},
    {793, 100,      {}, [](CVexEffect& fx) { RisingSparkles(fx, kSquareDimLight); }},
    {798, 999,      {}, [](CVexEffect& fx) { Shower(fx, "effect\\white01.bmp", {.count = 16, .ticks = 50, .size = 2.5f, .colors = kShowerThings}); }},
    {807, 999,      {}, [](CVexEffect& fx) { Intimidate(fx, {.count = 20, .least = 70, .ticks = 30, .size = 4, .colors = kShowerMixed}); }},
    {810, 999,      {}, Triangle},
    {811, 200,      {}, FrostSpikes},
    {820, 300,      {}, DropTrinkets},
    {833, kEndless, {}, SparkingOrbs},
    {846, kForever, {}, [](CVexEffect& fx) { Bubbles(fx, 40); }},
    {849, 500,      {}, [](CVexEffect& fx) { CirclingWisp(fx, kBlueWisp); }},
    {850, 100,      {}, [](CVexEffect& fx) { WanderingLights(fx, kGlintsDeepBlue); }},
    {854, 300,      {}, [](CVexEffect& fx) { Melody(fx, kMelodyBlue); }},
    {856, 29999,    {}, [](CVexEffect& fx) { MelodyHalo(fx, kMelodyWhite); }},
    {857, 1000,     {}, [](CVexEffect& fx) { FallingPieces(fx, "effect\\번개1.bmp"); }},
    {858, 300,      {}, [](CVexEffect& fx) { Melody(fx, kMelodyRed); }},
    {860, 29999,    {}, [](CVexEffect& fx) { MelodyHalo(fx, kMelodyBlue); }},
    {863, 300,      {}, [](CVexEffect& fx) { MelodyLine(fx, kMelodyWhite); }},
    {869, 300,      {}, ShowerOfNotes},
    {907, 300,      {}, Pinpoint},
    {931, 500,      {}, OpposingWisps},
    {932, 100,      {}, [](CVexEffect& fx) { WanderingLights(fx, kGlintsAnyRose); }},
    {944, 100,      {}, StoneRain},
    {945, kForever, {}, [](CVexEffect& fx) { Sky(fx, kStars, 65); }},
    {969, 200,      {}, MelodyBurst},
};
// clang-format on

}  // namespace

void RegisterLights() { RegisterRows(kLightEffects); }
