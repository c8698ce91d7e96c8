#include "effect/catalogue.h"
#include "effect/icons/icons.h"
#include "session/skills/skill_ids.h"

namespace {

constexpr int kHalfAYear = 999999999;  // in ticks

template <std::size_t kCount>
const char* AnyOf(const char* const (&names)[kCount]) {
    return names[Random(kCount)];
}

void GemSign(CVexEffect& fx) {
    constexpr const char* kGems[] = {"effect\\레드젬스톤.bmp", "effect\\블루젬스톤.bmp",
                                     "effect\\옐로우젬스톤.bmp"};
    HeadSign(fx, AnyOf(kGems), {.colors = kSquareWhiteMirrored});
}
void MelodySign(CVexEffect& fx) {
    constexpr const char* kNotes[] = {"effect\\melody_a.bmp", "effect\\melody_b.bmp"};
    HeadSign(fx, AnyOf(kNotes), {.hasEchoes = true});
}
void SpellSign(CVexEffect& fx) {
    constexpr const char* kLetters[] = {
        "effect\\spell_01.bmp", "effect\\spell_02.bmp", "effect\\spell_03.bmp", "effect\\spell_04.bmp",
        "effect\\spell_05.bmp", "effect\\spell_06.bmp", "effect\\spell_07.bmp", "effect\\spell_08.bmp"};
    HeadSign(fx, AnyOf(kLetters));
}

void FourOrbs(CVexEffect& fx, const char* shell, const char* coreBack, const char* core) {
    Emblem(fx, shell, kOrbShell);
    Emblem(fx, "effect\\구체3.bmp", kOrbHalo);
    Emblem(fx, coreBack, kOrbCoreBack);
    Emblem(fx, core, kOrbCore);
}

constexpr ImpactLook kWhiteImpact{}, kRedImpact{{.color = {255, 0, 0}, .times = 2}},
    kYellowImpact{{.color = {255, 255, 0}}}, kBlueImpact{{.color = {5, 5, 255}, .isOnTop = true}, 6},
    kDarkRedImpact{{.color = {155, 5, 5}, .isOnTop = true}};

void LandHeavily(CVexEffect& fx, int frame, const char* wave) {
    fx.OwnerSound(3, "effect\\프레셔.wav");
    fx.OwnerSound(frame, wave);
    ImpactBurst(fx, "effect\\explosive_1_128.bmp", kWhiteImpact, 28);
}

void FallingPotion(CVexEffect& fx, const char* texture, int rainbow, const ImpactLook& impact) {
    FallingIcon(fx, texture, {.rainbow = rainbow});
    ImpactBurst(fx, "effect\\bbbb.bmp", impact, 16);
}

void Stasis(CVexEffect& fx) {
    constexpr const char* kBalls[] = {"effect\\thunder_ball_0001.bmp", "effect\\thunder_ball_0002.bmp",
                                      "effect\\thunder_ball_0003.bmp", "effect\\thunder_ball_0004.bmp",
                                      "effect\\thunder_ball_0005.bmp", "effect\\thunder_ball_0006.bmp"};
    FlashOwner(fx, 6, 40, {0, 0, 255});
    PlainSound(fx, 6, "effect\\wl_stasis.wav");
    int delay = 10;
    for (const char* ball : kBalls) {
        ThunderBalls(fx, ball, delay);
        delay += 4;
    }
}

// So many, one after the other.
bool HasNextIcon(CVexEffect& fx, int icons) {
    constexpr int kEvery = 30;
    FollowOwner(fx);
    return fx.GetFrame() % kEvery == 1 && fx.GetFrame() <= icons * kEvery;
}
void AnySkillIcons(CVexEffect& fx) {
    if (HasNextIcon(fx, 10)) SkillIcon(fx, Random(2) == 0 ? 9 + Random(12) : 80 + Random(13));
}
void SameSkillIcons(CVexEffect& fx) {
    if (HasNextIcon(fx, 5)) SkillIcon(fx, kReproductionSkill);
}

// clang-format off
constexpr EffectRow kIconEffects[] = {
    {164, kHalfAYear, {}, ProcessStatusIcons, true},

    // Emblems
    {523, 300,  {}, [](CVexEffect& fx) { Emblem(fx, "effect\\Tarot01.tga", kCard); }},
    {524, 300,  {}, [](CVexEffect& fx) { Emblem(fx, "effect\\Tarot02.tga", kCard); }},
    {525, 300,  {}, [](CVexEffect& fx) { Emblem(fx, "effect\\Tarot03.tga", kCard); }},
    {526, 300,  {}, [](CVexEffect& fx) { Emblem(fx, "effect\\Tarot04.tga", kCard); }},
    {527, 300,  {}, [](CVexEffect& fx) { Emblem(fx, "effect\\Tarot05.tga", kCard); }},
    {528, 300,  {}, [](CVexEffect& fx) { Emblem(fx, "effect\\Tarot06.tga", kCard); }},
    {529, 300,  {}, [](CVexEffect& fx) { Emblem(fx, "effect\\Tarot07.tga", kCard); }},
    {530, 300,  {}, [](CVexEffect& fx) { Emblem(fx, "effect\\Tarot08.tga", kCard); }},
    {531, 300,  {}, [](CVexEffect& fx) { Emblem(fx, "effect\\Tarot09.tga", kCard); }},
    {532, 300,  {}, [](CVexEffect& fx) { Emblem(fx, "effect\\Tarot10.tga", kCard); }},
    {533, 300,  {}, [](CVexEffect& fx) { Emblem(fx, "effect\\Tarot11.tga", kCard); }},
    {534, 300,  {}, [](CVexEffect& fx) { Emblem(fx, "effect\\Tarot12.tga", kCard); }},
    {535, 300,  {}, [](CVexEffect& fx) { Emblem(fx, "effect\\Tarot13.tga", kCard); }},
    {536, 300,  {}, [](CVexEffect& fx) { Emblem(fx, "effect\\Tarot14.tga", kCard); }},
    {902, 1000, {}, [](CVexEffect& fx) { Emblem(fx, "pe_fur1_01.bmp", kCard); }},
    {554, 200,  {}, [](CVexEffect& fx) { Emblem(fx, "effect\\freeze_a.bmp", kFrost); }},
    {610, 100, {}, [](CVexEffect& fx) {
         fx.OwnerSound(0, "_heal_effect.wav");
         Emblem(fx, "effect\\success.bmp", kResult);
     }},
    {611, 100, {}, [](CVexEffect& fx) {
         fx.OwnerSound(0, "caramel_die.wav");
         Emblem(fx, "effect\\failed.bmp", kResult);
     }},
    {676, 300, {}, [](CVexEffect& fx) {
         Emblem(fx, "effect\\blast_mine##clock.bmp", kClock);
         fx.OwnerSound(10, "effect\\EF_DecAgility.wav");
     }},
    {681, 36000,    {}, [](CVexEffect& fx) { FourOrbs(fx, "effect\\구체2.bmp", "effect\\구체4.bmp", "effect\\구체5.bmp"); }},
    {700, 36000,    {}, [](CVexEffect& fx) { FourOrbs(fx, "effect\\구체12.bmp", "effect\\구체14.bmp", "effect\\구체15.bmp"); }},
    {693, kForever, {}, [](CVexEffect& fx) { Emblem(fx, "effect\\glow01.bmp", kOrb); }},
    {694, kForever, {}, [](CVexEffect& fx) { Emblem(fx, "effect\\glow02.bmp", kOrb); }},
    {701, kForever, {}, [](CVexEffect& fx) { Emblem(fx, "effect\\glow11.bmp", kDimOrb); }},
    {702, kForever, {}, [](CVexEffect& fx) { Emblem(fx, "effect\\glow12b .bmp", kOrb); }},
    {755, kForever, {}, [](CVexEffect& fx) { Emblem(fx, "effect\\마법진1-3.bmp", kMagicSeal); }},
    {788, kForever, {}, [](CVexEffect& fx) { Emblem(fx, "effect\\베놈_상태.bmp", kStatusSign); }},
    {789, kForever, {}, [](CVexEffect& fx) { Emblem(fx, "effect\\빙결_상태.bmp", kStatusSign); }},
    {790, kForever, {}, [](CVexEffect& fx) { Emblem(fx, "effect\\발화_상태.bmp", kStatusSign); }},
    {940, kForever, {}, [](CVexEffect& fx) { Emblem(fx, "effect\\얼음결정체1.tga", kStatusSign); }},

    {689, kForever, {}, [](CVexEffect& fx) { FlameColumn(fx, {"effect\\dust%02d.bmp", 9, 8, 100}); }},
    {690, kForever, {}, [](CVexEffect& fx) { FlameColumn(fx, {"effect\\torch_red%02d.bmp", 13}); }},
    {691, kForever, {}, [](CVexEffect& fx) { FlameColumn(fx, {"effect\\torch_green%02d.bmp", 13}); }},
    {696, kForever, {}, [](CVexEffect& fx) { FlameColumn(fx, {"effect\\torch_violet%02d.bmp", 13}); }},

    // Signs over the head
    {278, kStatusTicks, {}, [](CVexEffect& fx) { HeadSign(fx, "effect\\zz.bmp", {.radius = 5}); }},
    {279, kStatusTicks, {}, [](CVexEffect& fx) { HeadSign(fx, "effect\\pocket.bmp", {.colors = kSquareYellowLight}); }},
    {281, kStatusTicks, {}, MelodySign},
    {282, kStatusTicks, {}, [](CVexEffect& fx) { HeadSign(fx, "effect\\twirl.bmp", {.colors = kSquareWhiteLight}); }},
    {283, kStatusTicks, {}, SafetyGlints},
    {284, kStatusTicks, {}, GemSign},
    {286, kStatusTicks, {}, [](CVexEffect& fx) { HeadSign(fx, "effect\\melody_b.bmp"); }},
    {288, kStatusTicks, {}, SpellSign},
    {289, kStatusTicks, {}, [](CVexEffect& fx) { HeadSign(fx, "effect\\idun_apple.bmp", {8, kSquareWhiteMirrored}); }},
    {291, kStatusTicks, {}, [](CVexEffect& fx) { HeadSign(fx, "effect\\melody_a.bmp"); }},
    {293, kStatusTicks, {}, [](CVexEffect& fx) { HeadSign(fx, "effect\\kiss.bmp", {.radius = 15, .isAside = true}); }},
    {309, 299,          {}, Twinkle},
    {370, 19999,        {}, [](CVexEffect& fx) { HeadSign(fx, "effect\\cross_old.bmp", {1.5f, kSquareRainbow, 6}); }},
    {674, kStatusTicks, {}, [](CVexEffect& fx) { HeadSign(fx, "effect\\curse.bmp", {8, kSquareWhiteMirrored}); }},

    // Thrown items
    {249, 499, {}, [](CVexEffect& fx) { Boomerang(fx, "effect\\shield_boomerang.bmp"); }},
    {494, 499, {}, [](CVexEffect& fx) { Boomerang(fx, "effect\\토마.bmp"); }},
    {774, 499, {}, [](CVexEffect& fx) { Boomerang(fx, "유저인터페이스\\item\\배틀액스.bmp"); }},
    {520, 499, {}, [](CVexEffect& fx) { BoomerangVolley(fx, "effect\\shield_boomerang.bmp"); }},
    {298, 300, {}, [](CVexEffect& fx) { ThrowItem(fx, "유저인터페이스\\item\\빈병.bmp", {}); }},
    {299, 300, {}, [](CVexEffect& fx) { ThrowPotion(fx, "유저인터페이스\\item\\빈포션병.bmp"); }},
    {308, 200, {}, [](CVexEffect& fx) { ThrowItem(fx, "유저인터페이스\\item\\돌.bmp", kThrownStone); }},
    {539, 300, {}, [](CVexEffect& fx) {
         ThrowItem(fx, "유저인터페이스\\item\\화염병.bmp", kThrownFlask, 5);
         ThrowItem(fx, "유저인터페이스\\item\\염산병.bmp", kThrownFlask, 10);
     }},
    {541, 300, {}, [](CVexEffect& fx) { ThrowPotion(fx, "유저인터페이스\\item\\버서크포션.bmp"); }},
    {600, 200, {}, [](CVexEffect& fx) { ThrowItem(fx, "유저인터페이스\\item\\베넘나이프.bmp", kThrownBlade); }},
    {613, 200, {}, [](CVexEffect& fx) { ThrowItem(fx, "유저인터페이스\\item\\수리검.bmp", kThrownBlade); }},
    {614, 200, {}, [](CVexEffect& fx) { ThrowItem(fx, "유저인터페이스\\item\\쿠나이_독.bmp", kThrownBlade); }},
    {615, 200, {}, [](CVexEffect& fx) { ThrowItem(fx, "유저인터페이스\\item\\풍마_열화.bmp", kThrownBlade); }},
    {616, 200, {}, [](CVexEffect& fx) { ThrowItem(fx, "effect\\coin_a.bmp", kThrownBlade); }},
    {914, 300, {}, [](CVexEffect& fx) { ThrowPotion(fx, "유저인터페이스\\item\\폭탄버섯포자.bmp"); }},

    // Falling icons
    {365, 300, {}, [](CVexEffect& fx) {
         FallingIcon(fx, "effect\\cross_old.bmp", kFallingCross);
         LandHeavily(fx, -1, "");
     }},
    {906, 300, {}, [](CVexEffect& fx) {
         FallingIcon(fx, "effect\\shield.bmp", kFallingCross);
         LandHeavily(fx, 25, "effect\\LG_SHIELDPRESS.wav");
     }},
    {930, 300, {}, [](CVexEffect& fx) {
         FallingIcon(fx, "유저인터페이스\\item\\스피어.bmp", kFallingSpear);
         FallingIcon(fx, "유저인터페이스\\item\\파이크.bmp", kFallingSpear);
         FallingIcon(fx, "유저인터페이스\\item\\궁그닐.bmp", kFallingSpear);
         LandHeavily(fx, 22, "effect\\S바레티르스피어.wav");
     }},
    {497, 250, {}, [](CVexEffect& fx) { FallingPotion(fx, "유저인터페이스\\레드슬림포션.bmp", 1, kRedImpact); }},
    {498, 250, {}, [](CVexEffect& fx) { FallingPotion(fx, "유저인터페이스\\옐로우슬림포션.bmp", 3, kYellowImpact); }},
    {499, 250, {}, [](CVexEffect& fx) { FallingPotion(fx, "유저인터페이스\\화이트슬림포션.bmp", 4, kWhiteImpact); }},
    {799, 300, {}, Stasis},
    {894, 200, {}, [](CVexEffect& fx) { ImpactBurst(fx, "effect\\explosive_1_128.bmp", kBlueImpact); }},
    {905, 200, {}, [](CVexEffect& fx) { ImpactBurst(fx, "effect\\explosive_1_128.bmp", kDarkRedImpact); }},
    {665, 200, {}, ThunderColumn},
    {573, 300, {}, [](CVexEffect& fx) { IconShower(fx, {"유저인터페이스\\item\\하얀허브.bmp"}); }},
    {574, 300, {}, [](CVexEffect& fx) { IconShower(fx, {"유저인터페이스\\item\\화이트슬림포션.bmp"}); }},
    {575, 300, {}, [](CVexEffect& fx) {
         IconShower(fx, {"유저인터페이스\\item\\화염병.bmp", "유저인터페이스\\item\\염산병.bmp", "유저인터페이스\\item\\알코올.bmp"});
     }},

    // Item icons
    {467, 300,      {}, [](CVexEffect& fx) { BigIcon(fx, "effect\\hanmoon1.tga"); }},
    {468, 300,      {}, [](CVexEffect& fx) { BigIcon(fx, "effect\\hanmoon2.tga"); }},
    {469, 300,      {}, [](CVexEffect& fx) { BigIcon(fx, "effect\\hanmoon3.tga"); }},
    {470, 300,      {}, [](CVexEffect& fx) { BigIcon(fx, "effect\\hanmoon4.tga"); }},
    {471, 300,      {}, [](CVexEffect& fx) { BigIcon(fx, "effect\\hanmoon7.tga"); }},
    {472, 300,      {}, [](CVexEffect& fx) { BigIcon(fx, "effect\\hanmoon5.tga"); }},
    {473, 300,      {}, [](CVexEffect& fx) { BigIcon(fx, "effect\\hanmoon6.tga"); }},
    {803, 500,      {}, AnySkillIcons},
    {808, 500,      {}, SameSkillIcons},
    {758, kForever, {}, [](CVexEffect& fx) { SpinCounter(fx, "effect\\회전카운터1.tga"); }},
    {759, kForever, {}, [](CVexEffect& fx) { SpinCounter(fx, "effect\\회전카운터2.tga"); }},
    {760, kForever, {}, [](CVexEffect& fx) { SpinCounter(fx, "effect\\회전카운터3.tga"); }},
    {761, kForever, {}, [](CVexEffect& fx) { SpinCounter(fx, "effect\\회전카운터4.tga"); }},
    {762, kForever, {}, [](CVexEffect& fx) { SpinCounter(fx, "effect\\회전카운터5.tga"); }},
    {763, kForever, {}, [](CVexEffect& fx) { SpinCounter(fx, "effect\\회전카운터6.tga"); }},
    {764, kForever, {}, [](CVexEffect& fx) { SpinCounter(fx, "effect\\회전카운터7.tga"); }},
    {765, kForever, {}, [](CVexEffect& fx) { SpinCounter(fx, "effect\\회전카운터8.tga"); }},
    {766, kForever, {}, [](CVexEffect& fx) { SpinCounter(fx, "effect\\회전카운터9.tga"); }},
    {767, kForever, {}, [](CVexEffect& fx) { SpinCounter(fx, "effect\\회전카운터10.tga"); }},
    {859, 300,      {}, [](CVexEffect& fx) { SpinCounter(fx, "effect\\priest_spell.bmp", kBlueCounter); }},
    {862, 300,      {}, [](CVexEffect& fx) { SpinCounter(fx, "effect\\priest_spell.bmp", kRedCounter); }},
    {879, kForever, {}, [](CVexEffect& fx) { SpinCounter(fx, "effect\\kiss2.bmp", kRedCounter); }},

    // What links the owner with somebody
    {232, 99999, {}, [](CVexEffect& fx) { Tether(fx, kBrightTether); }},
    {819, 99999, {}, [](CVexEffect& fx) { Tether(fx, kDarkTether); }},
    {384, 200, {}, [](CVexEffect& fx) {
         fx.OwnerSound(0, "effect\\소울 체인지.wav");
         Tether(fx, kSoulTether);
     }},
    {395, kForever, {}, [](CVexEffect& fx) {
         fx.OwnerSound(0, "effect\\소울 체인지.wav");
         Tether(fx, kWideSoulTether);
     }},
    {265, 300, {}, [](CVexEffect& fx) {
         fx.OwnerSound(0, "effect\\mon_탄지신통.wav");
         Vine(fx);
     }},
    {412, 300, {}, [](CVexEffect& fx) { Vine(fx, true); }},
    {416, 100, {}, ShockMark},

    // On the screen
    {11, 80,  {}, Endure},
    {32, 100, {}, NapalmBeat},
    {37, 100, {}, [](CVexEffect& fx) { ShowAbilitySign(fx, {"effect\\EF_IncAgility.wav", "effect\\agi_up.bmp"}); }},
    {38, 100, {}, [](CVexEffect& fx) { ShowAbilitySign(fx, {"effect\\EF_DecAgility.wav", "effect\\slow.bmp", true}); }},
    {43, 100, {}, [](CVexEffect& fx) { ShowAbilitySign(fx, {"effect\\EF_IncAgiDex.wav", "effect\\dex_agi_up.bmp"}); }},
    {46, 180, {}, SandDust},
    {50, 50,  {}, FireRing},
};
// clang-format on

}  // namespace

void RegisterIcons() { RegisterRows(kIconEffects); }
