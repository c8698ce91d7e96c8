/*
 * Ties effect numbers to the functions that build the effects: emblems, signs over the head,
 * thrown and falling items, big icons, links to a target and images on the screen. Each row of the
 * table gives a number, a lifetime and a function, often a small lambda that passes a picture and
 * a ready-made look to a shared launcher. The functions run again as the effect's frame count goes
 * on, so they or the launchers they call compare the frame before they start a part. The helpers
 * above the table serve rows that need a random picture, several parts or icons spread over time.
 * RegisterIconEffects hands the whole table over.
 */
#include "effect/catalogue.h"
#include "effect/icons/icons.h"
#include "session/skills/skill_ids.h"

namespace {

// The name fits a rate of about 60 ticks a second: 999999999 / 60 is some 16.7 million seconds, or
// 193 days. The value is also less than half of the largest 32-bit int, so adding a frame count to
// it does not overflow.
constexpr int kHalfAYear = 999999999;  // In ticks.

// Takes the array by reference so that the compiler works out its length. A list can gain or lose
// pictures without a count to keep in step, but a plain pointer cannot be passed.
template <std::size_t kCount>
const char* PickRandom(const char* const (&names)[kCount]) {
    // For the three gems kCount is 3, so the index is 0, 1 or 2.
    return names[Random(kCount)];
}

// A new picture is picked on each call, but ShowSignOverHead launches its sign at frame 0 alone.
// The later picks therefore change nothing, and the gem stays the same for the life of the effect.
void ShowGemSign(CVexEffect& fx) {
    constexpr const char* kGems[] = {"effect\\레드젬스톤.bmp", "effect\\블루젬스톤.bmp",
                                     "effect\\옐로우젬스톤.bmp"};
    ShowSignOverHead(fx, PickRandom(kGems), {.colors = kSquareWhiteMirrored});
}
// The note leaves fainter, wider copies of itself behind as it bobs. Rows 286 and 291 show the
// same two pictures without these echoes.
void ShowMelodySign(CVexEffect& fx) {
    constexpr const char* kNotes[] = {"effect\\melody_a.bmp", "effect\\melody_b.bmp"};
    ShowSignOverHead(fx, PickRandom(kNotes), {.hasEchoes = true});
}
// Picks one of eight letters, with the look's default radius and colours.
void ShowSpellSign(CVexEffect& fx) {
    constexpr const char* kLetters[] = {
        "effect\\spell_01.bmp", "effect\\spell_02.bmp", "effect\\spell_03.bmp", "effect\\spell_04.bmp",
        "effect\\spell_05.bmp", "effect\\spell_06.bmp", "effect\\spell_07.bmp", "effect\\spell_08.bmp"};
    ShowSignOverHead(fx, PickRandom(kLetters));
}

// Puts one emblem together from four pictures, each with its own look. The halo's picture is fixed
// because rows 681 and 700 share it; they differ in the other three.
void ShowFourOrbs(CVexEffect& fx, const char* shell, const char* coreBack, const char* core) {
    ShowEmblemImage(fx, shell, kOrbShell);
    ShowEmblemImage(fx, "effect\\구체3.bmp", kOrbHalo);
    ShowEmblemImage(fx, coreBack, kOrbCoreBack);
    ShowEmblemImage(fx, core, kOrbCore);
}

// The first member of ImpactLook is an aggregate of its own, hence the double braces. In
// kBlueImpact the 6 after the inner braces sets the next member, which the other looks leave at
// its default. White is simply the default look.
constexpr ImpactLook kWhiteImpact{}, kRedImpact{{.color = {255, 0, 0}, .times = 2}},
    kYellowImpact{{.color = {255, 255, 0}}}, kBlueImpact{{.color = {5, 5, 255}, .isOnTop = true}, 6},
    kDarkRedImpact{{.color = {155, 5, 5}, .isOnTop = true}};

// Joins what the heavy falling effects have in common: the pressure sound at frame 3, a second
// sound chosen by the row, and a white burst. The caller launches the falling icons itself, since
// their number and look differ.
void ShowHeavyLanding(CVexEffect& fx, int frame, const char* wave) {
    fx.PlaySoundAtOwner(3, "effect\\프레셔.wav");
    // The frame belongs to the row because the sound has to fit its own picture: 25 for the shield
    // and 22 for the spears. Row 365 passes -1, which lies before frame 0, where the effects
    // begin.
    fx.PlaySoundAtOwner(frame, wave);
    // The burst gets 28 here and 16 under a falling potion. Rows 894 and 905 show a burst with
    // nothing falling and leave this argument at its default.
    ShowImpactBurst(fx, "effect\\explosive_1_128.bmp", kWhiteImpact, 28);
}

// Each row pairs a potion with an impact of the same colour: red, yellow or white. A new potion
// needs both the picture and a matching ImpactLook.
void ShowFallingPotion(CVexEffect& fx, const char* texture, int rainbow, const ImpactLook& impact) {
    ShowFallingIcon(fx, texture, {.rainbow = rainbow});
    ShowImpactBurst(fx, "effect\\bbbb.bmp", impact, 16);
}

// Shows a blue flash with a sound, followed by six pictures of thunder balls one after another.
void ShowStasis(CVexEffect& fx) {
    constexpr const char* kBalls[] = {"effect\\thunder_ball_0001.bmp", "effect\\thunder_ball_0002.bmp",
                                      "effect\\thunder_ball_0003.bmp", "effect\\thunder_ball_0004.bmp",
                                      "effect\\thunder_ball_0005.bmp", "effect\\thunder_ball_0006.bmp"};
    FlashOwner(fx, 6, 40, {0, 0, 255});
    // The sound has the same 6 as the flash above, so the two should be changed together.
    PlaySoundAtListener(fx, 6, "effect\\wl_stasis.wav");
    // The delays come out as 10, 14, 18, 22, 26 and 30, so the first balls follow shortly after
    // the flash.
    int delay = 10;
    // The order of the list is the order of the delays. A seventh picture would get a delay of 34
    // without any other change.
    for (const char* ball : kBalls) {
        ShowThunderBalls(fx, ball, delay);
        delay += 4;
    }
}

// Moves the effect to its owner. Returns true every 30 ticks, `icons` times in all.
bool IsNextIconDue(CVexEffect& fx, int icons) {
    constexpr int kEvery = 30;
    // This has to come before the test below, or the effect would catch up with its owner only on
    // the ticks when an icon is due.
    FollowOwner(fx);
    // For 10 icons this is true at frames 1, 31, 61 and so on up to 271; frame 301 also leaves 1
    // but is past the limit of 300. With a remainder of 0 instead, frames 0 and 300 would both
    // count and give 11 icons.
    return fx.GetFrame() % kEvery == 1 && fx.GetFrame() <= icons * kEvery;
}
// Half of the picks fall on skills 9 to 20 and half on 80 to 92. A skill without a picture is
// skipped by LaunchSkillIcon, and its turn passes without a replacement.
void ShowRandomSkillIcons(CVexEffect& fx) {
    // The random numbers are drawn only when an icon is due. The last one starts at frame 271,
    // which leaves it time to fade before the row's 500 ticks are over.
    if (IsNextIconDue(fx, 10)) LaunchSkillIcon(fx, Random(2) == 0 ? 9 + Random(12) : 80 + Random(13));
}
// Shows the same skill five times, at frames 1, 31, 61, 91 and 121. The icons overlap, as each is
// still visible when the next one starts.
void ShowRepeatedSkillIcon(CVexEffect& fx) {
    if (IsNextIconDue(fx, 5)) LaunchSkillIcon(fx, kReproductionSkill);
}

// clang-format off
constexpr EffectRow kIconEffects[] = {
    {164, kHalfAYear, {}, ProcessStatusIcons, true},

    // Emblems
    {523, 300,  {}, [](CVexEffect& fx) { ShowEmblemImage(fx, "effect\\Tarot01.tga", kCard); }},
    {524, 300,  {}, [](CVexEffect& fx) { ShowEmblemImage(fx, "effect\\Tarot02.tga", kCard); }},
    {525, 300,  {}, [](CVexEffect& fx) { ShowEmblemImage(fx, "effect\\Tarot03.tga", kCard); }},
    {526, 300,  {}, [](CVexEffect& fx) { ShowEmblemImage(fx, "effect\\Tarot04.tga", kCard); }},
    {527, 300,  {}, [](CVexEffect& fx) { ShowEmblemImage(fx, "effect\\Tarot05.tga", kCard); }},
    {528, 300,  {}, [](CVexEffect& fx) { ShowEmblemImage(fx, "effect\\Tarot06.tga", kCard); }},
    {529, 300,  {}, [](CVexEffect& fx) { ShowEmblemImage(fx, "effect\\Tarot07.tga", kCard); }},
    {530, 300,  {}, [](CVexEffect& fx) { ShowEmblemImage(fx, "effect\\Tarot08.tga", kCard); }},
    {531, 300,  {}, [](CVexEffect& fx) { ShowEmblemImage(fx, "effect\\Tarot09.tga", kCard); }},
    {532, 300,  {}, [](CVexEffect& fx) { ShowEmblemImage(fx, "effect\\Tarot10.tga", kCard); }},
    {533, 300,  {}, [](CVexEffect& fx) { ShowEmblemImage(fx, "effect\\Tarot11.tga", kCard); }},
    {534, 300,  {}, [](CVexEffect& fx) { ShowEmblemImage(fx, "effect\\Tarot12.tga", kCard); }},
    {535, 300,  {}, [](CVexEffect& fx) { ShowEmblemImage(fx, "effect\\Tarot13.tga", kCard); }},
    {536, 300,  {}, [](CVexEffect& fx) { ShowEmblemImage(fx, "effect\\Tarot14.tga", kCard); }},
    {902, 1000, {}, [](CVexEffect& fx) { ShowEmblemImage(fx, "pe_fur1_01.bmp", kCard); }},
    {554, 200,  {}, [](CVexEffect& fx) { ShowEmblemImage(fx, "effect\\freeze_a.bmp", kFrost); }},
    {610, 100, {}, [](CVexEffect& fx) {
         // The frame of 0 ties the sound to the start, although the lambda is called again on
         // later ticks.
         fx.PlaySoundAtOwner(0, "_heal_effect.wav");
         ShowEmblemImage(fx, "effect\\success.bmp", kResult);
     }},
    {611, 100, {}, [](CVexEffect& fx) {
         // Success and failure share the look kResult, so a change to that look affects both rows.
         // Only the sound and the picture differ.
         fx.PlaySoundAtOwner(0, "caramel_die.wav");
         ShowEmblemImage(fx, "effect\\failed.bmp", kResult);
     }},
    {676, 300, {}, [](CVexEffect& fx) {
         // The ## is an ordinary part of the file's name; inside a string literal it has no
         // meaning for the preprocessor.
         ShowEmblemImage(fx, "effect\\blast_mine##clock.bmp", kClock);
         // The sound waits until frame 10, unlike those of the two result signs, which start at
         // frame 0.
         fx.PlaySoundAtOwner(10, "effect\\EF_DecAgility.wav");
     }},
    {681, 36000,    {}, [](CVexEffect& fx) { ShowFourOrbs(fx, "effect\\구체2.bmp", "effect\\구체4.bmp", "effect\\구체5.bmp"); }},
    {700, 36000,    {}, [](CVexEffect& fx) { ShowFourOrbs(fx, "effect\\구체12.bmp", "effect\\구체14.bmp", "effect\\구체15.bmp"); }},
    {693, kForever, {}, [](CVexEffect& fx) { ShowEmblemImage(fx, "effect\\glow01.bmp", kOrb); }},
    {694, kForever, {}, [](CVexEffect& fx) { ShowEmblemImage(fx, "effect\\glow02.bmp", kOrb); }},
    {701, kForever, {}, [](CVexEffect& fx) { ShowEmblemImage(fx, "effect\\glow11.bmp", kDimOrb); }},
    {702, kForever, {}, [](CVexEffect& fx) { ShowEmblemImage(fx, "effect\\glow12b .bmp", kOrb); }},
    {755, kForever, {}, [](CVexEffect& fx) { ShowEmblemImage(fx, "effect\\마법진1-3.bmp", kMagicSeal); }},
    {788, kForever, {}, [](CVexEffect& fx) { ShowEmblemImage(fx, "effect\\베놈_상태.bmp", kStatusSign); }},
    {789, kForever, {}, [](CVexEffect& fx) { ShowEmblemImage(fx, "effect\\빙결_상태.bmp", kStatusSign); }},
    {790, kForever, {}, [](CVexEffect& fx) { ShowEmblemImage(fx, "effect\\발화_상태.bmp", kStatusSign); }},
    {940, kForever, {}, [](CVexEffect& fx) { ShowEmblemImage(fx, "effect\\얼음결정체1.tga", kStatusSign); }},

    {689, kForever, {}, [](CVexEffect& fx) { ShowFlameColumn(fx, {"effect\\dust%02d.bmp", 9, 8, 100}); }},
    {690, kForever, {}, [](CVexEffect& fx) { ShowFlameColumn(fx, {"effect\\torch_red%02d.bmp", 13}); }},
    {691, kForever, {}, [](CVexEffect& fx) { ShowFlameColumn(fx, {"effect\\torch_green%02d.bmp", 13}); }},
    {696, kForever, {}, [](CVexEffect& fx) { ShowFlameColumn(fx, {"effect\\torch_violet%02d.bmp", 13}); }},

    // Signs over the head
    {278, kStatusTicks, {}, [](CVexEffect& fx) { ShowSignOverHead(fx, "effect\\zz.bmp", {.radius = 5}); }},
    {279, kStatusTicks, {}, [](CVexEffect& fx) { ShowSignOverHead(fx, "effect\\pocket.bmp", {.colors = kSquareYellowLight}); }},
    {281, kStatusTicks, {}, ShowMelodySign},
    {282, kStatusTicks, {}, [](CVexEffect& fx) { ShowSignOverHead(fx, "effect\\twirl.bmp", {.colors = kSquareWhiteLight}); }},
    {283, kStatusTicks, {}, ShowSafetyGlints},
    {284, kStatusTicks, {}, ShowGemSign},
    {286, kStatusTicks, {}, [](CVexEffect& fx) { ShowSignOverHead(fx, "effect\\melody_b.bmp"); }},
    {288, kStatusTicks, {}, ShowSpellSign},
    {289, kStatusTicks, {}, [](CVexEffect& fx) { ShowSignOverHead(fx, "effect\\idun_apple.bmp", {8, kSquareWhiteMirrored}); }},
    {291, kStatusTicks, {}, [](CVexEffect& fx) { ShowSignOverHead(fx, "effect\\melody_a.bmp"); }},
    {293, kStatusTicks, {}, [](CVexEffect& fx) { ShowSignOverHead(fx, "effect\\kiss.bmp", {.radius = 15, .isAside = true}); }},
    {309, 299,          {}, ShowTwinkle},
    {370, 19999,        {}, [](CVexEffect& fx) { ShowSignOverHead(fx, "effect\\cross_old.bmp", {1.5f, kSquareRainbow, 6}); }},
    {674, kStatusTicks, {}, [](CVexEffect& fx) { ShowSignOverHead(fx, "effect\\curse.bmp", {8, kSquareWhiteMirrored}); }},

    // Thrown items
    {249, 499, {}, [](CVexEffect& fx) { ShowBoomerang(fx, "effect\\shield_boomerang.bmp"); }},
    {494, 499, {}, [](CVexEffect& fx) { ShowBoomerang(fx, "effect\\토마.bmp"); }},
    {774, 499, {}, [](CVexEffect& fx) { ShowBoomerang(fx, "유저인터페이스\\item\\배틀액스.bmp"); }},
    {520, 499, {}, [](CVexEffect& fx) { ShowBoomerangVolley(fx, "effect\\shield_boomerang.bmp"); }},
    {298, 300, {}, [](CVexEffect& fx) { ShowThrownItem(fx, "유저인터페이스\\item\\빈병.bmp", {}); }},
    {299, 300, {}, [](CVexEffect& fx) { ShowThrownPotion(fx, "유저인터페이스\\item\\빈포션병.bmp"); }},
    {308, 200, {}, [](CVexEffect& fx) { ShowThrownItem(fx, "유저인터페이스\\item\\돌.bmp", kThrownStone); }},
    {539, 300, {}, [](CVexEffect& fx) {
         // Both flasks use the look kThrownFlask. Besides the picture, only the last argument, 5
         // against 10, sets the two throws apart.
         ShowThrownItem(fx, "유저인터페이스\\item\\화염병.bmp", kThrownFlask, 5);
         ShowThrownItem(fx, "유저인터페이스\\item\\염산병.bmp", kThrownFlask, 10);
     }},
    {541, 300, {}, [](CVexEffect& fx) { ShowThrownPotion(fx, "유저인터페이스\\item\\버서크포션.bmp"); }},
    {600, 200, {}, [](CVexEffect& fx) { ShowThrownItem(fx, "유저인터페이스\\item\\베넘나이프.bmp", kThrownBlade); }},
    {613, 200, {}, [](CVexEffect& fx) { ShowThrownItem(fx, "유저인터페이스\\item\\수리검.bmp", kThrownBlade); }},
    {614, 200, {}, [](CVexEffect& fx) { ShowThrownItem(fx, "유저인터페이스\\item\\쿠나이_독.bmp", kThrownBlade); }},
    {615, 200, {}, [](CVexEffect& fx) { ShowThrownItem(fx, "유저인터페이스\\item\\풍마_열화.bmp", kThrownBlade); }},
    {616, 200, {}, [](CVexEffect& fx) { ShowThrownItem(fx, "effect\\coin_a.bmp", kThrownBlade); }},
    {914, 300, {}, [](CVexEffect& fx) { ShowThrownPotion(fx, "유저인터페이스\\item\\폭탄버섯포자.bmp"); }},

    // Falling icons
    {365, 300, {}, [](CVexEffect& fx) {
         // The cross and the shield of row 906 fall with the same look, so a change to
         // kFallingCross affects both.
         ShowFallingIcon(fx, "effect\\cross_old.bmp", kFallingCross);
         ShowHeavyLanding(fx, -1, "");
     }},
    {906, 300, {}, [](CVexEffect& fx) {
         ShowFallingIcon(fx, "effect\\shield.bmp", kFallingCross);
         // The frame of 25 comes shortly before the 28 that ShowHeavyLanding passes to its burst.
         ShowHeavyLanding(fx, 25, "effect\\LG_SHIELDPRESS.wav");
     }},
    {930, 300, {}, [](CVexEffect& fx) {
         // The three spears differ only in their pictures. A change to kFallingSpear applies to
         // all of them, and to no other row.
         ShowFallingIcon(fx, "유저인터페이스\\item\\스피어.bmp", kFallingSpear);
         ShowFallingIcon(fx, "유저인터페이스\\item\\파이크.bmp", kFallingSpear);
         ShowFallingIcon(fx, "유저인터페이스\\item\\궁그닐.bmp", kFallingSpear);
         // One landing serves all three spears, so the sounds and the burst are not tripled.
         ShowHeavyLanding(fx, 22, "effect\\S바레티르스피어.wav");
     }},
    {497, 250, {}, [](CVexEffect& fx) { ShowFallingPotion(fx, "유저인터페이스\\레드슬림포션.bmp", 1, kRedImpact); }},
    {498, 250, {}, [](CVexEffect& fx) { ShowFallingPotion(fx, "유저인터페이스\\옐로우슬림포션.bmp", 3, kYellowImpact); }},
    {499, 250, {}, [](CVexEffect& fx) { ShowFallingPotion(fx, "유저인터페이스\\화이트슬림포션.bmp", 4, kWhiteImpact); }},
    {799, 300, {}, ShowStasis},
    {894, 200, {}, [](CVexEffect& fx) { ShowImpactBurst(fx, "effect\\explosive_1_128.bmp", kBlueImpact); }},
    {905, 200, {}, [](CVexEffect& fx) { ShowImpactBurst(fx, "effect\\explosive_1_128.bmp", kDarkRedImpact); }},
    {665, 200, {}, ShowThunderColumn},
    {573, 300, {}, [](CVexEffect& fx) { ShowIconShower(fx, {"유저인터페이스\\item\\하얀허브.bmp"}); }},
    {574, 300, {}, [](CVexEffect& fx) { ShowIconShower(fx, {"유저인터페이스\\item\\화이트슬림포션.bmp"}); }},
    {575, 300, {}, [](CVexEffect& fx) {
         // The shower takes a list of pictures. Rows 573 and 574 pass a single one, and here three
         // kinds of bottle are mixed.
         ShowIconShower(fx, {"유저인터페이스\\item\\화염병.bmp", "유저인터페이스\\item\\염산병.bmp", "유저인터페이스\\item\\알코올.bmp"});
     }},

    // Big icons and counters
    {467, 300,      {}, [](CVexEffect& fx) { ShowBigIcon(fx, "effect\\hanmoon1.tga"); }},
    {468, 300,      {}, [](CVexEffect& fx) { ShowBigIcon(fx, "effect\\hanmoon2.tga"); }},
    {469, 300,      {}, [](CVexEffect& fx) { ShowBigIcon(fx, "effect\\hanmoon3.tga"); }},
    {470, 300,      {}, [](CVexEffect& fx) { ShowBigIcon(fx, "effect\\hanmoon4.tga"); }},
    {471, 300,      {}, [](CVexEffect& fx) { ShowBigIcon(fx, "effect\\hanmoon7.tga"); }},
    {472, 300,      {}, [](CVexEffect& fx) { ShowBigIcon(fx, "effect\\hanmoon5.tga"); }},
    {473, 300,      {}, [](CVexEffect& fx) { ShowBigIcon(fx, "effect\\hanmoon6.tga"); }},
    {803, 500,      {}, ShowRandomSkillIcons},
    {808, 500,      {}, ShowRepeatedSkillIcon},
    {758, kForever, {}, [](CVexEffect& fx) { ShowSpinCounter(fx, "effect\\회전카운터1.tga"); }},
    {759, kForever, {}, [](CVexEffect& fx) { ShowSpinCounter(fx, "effect\\회전카운터2.tga"); }},
    {760, kForever, {}, [](CVexEffect& fx) { ShowSpinCounter(fx, "effect\\회전카운터3.tga"); }},
    {761, kForever, {}, [](CVexEffect& fx) { ShowSpinCounter(fx, "effect\\회전카운터4.tga"); }},
    {762, kForever, {}, [](CVexEffect& fx) { ShowSpinCounter(fx, "effect\\회전카운터5.tga"); }},
    {763, kForever, {}, [](CVexEffect& fx) { ShowSpinCounter(fx, "effect\\회전카운터6.tga"); }},
    {764, kForever, {}, [](CVexEffect& fx) { ShowSpinCounter(fx, "effect\\회전카운터7.tga"); }},
    {765, kForever, {}, [](CVexEffect& fx) { ShowSpinCounter(fx, "effect\\회전카운터8.tga"); }},
    {766, kForever, {}, [](CVexEffect& fx) { ShowSpinCounter(fx, "effect\\회전카운터9.tga"); }},
    {767, kForever, {}, [](CVexEffect& fx) { ShowSpinCounter(fx, "effect\\회전카운터10.tga"); }},
    {859, 300,      {}, [](CVexEffect& fx) { ShowSpinCounter(fx, "effect\\priest_spell.bmp", kBlueCounter); }},
    {862, 300,      {}, [](CVexEffect& fx) { ShowSpinCounter(fx, "effect\\priest_spell.bmp", kRedCounter); }},
    {879, kForever, {}, [](CVexEffect& fx) { ShowSpinCounter(fx, "effect\\kiss2.bmp", kRedCounter); }},

    // Links between the owner and a target
    {232, 99999, {}, [](CVexEffect& fx) { ShowTether(fx, kBrightTether); }},
    {819, 99999, {}, [](CVexEffect& fx) { ShowTether(fx, kDarkTether); }},
    {384, 200, {}, [](CVexEffect& fx) {
         // The sound belongs to the row and not to ShowTether, because rows 232 and 819 show their
         // tethers without one.
         fx.PlaySoundAtOwner(0, "effect\\소울 체인지.wav");
         ShowTether(fx, kSoulTether);
     }},
    {395, kForever, {}, [](CVexEffect& fx) {
         fx.PlaySoundAtOwner(0, "effect\\소울 체인지.wav");
         // The row sets no end of its own, but the tether ends as soon as its target can no longer
         // be found.
         ShowTether(fx, kWideSoulTether);
     }},
    {265, 300, {}, [](CVexEffect& fx) {
         // The sound starts at frame 0, while the leaf waits another 15 ticks before it appears.
         fx.PlaySoundAtOwner(0, "effect\\mon_탄지신통.wav");
         // Without the second argument the leaf falls or climbs towards the target and darts aside
         // there. Row 412 passes true for a leaf that flies level and leaves marks.
         ShowVine(fx);
     }},
    {412, 300, {}, [](CVexEffect& fx) { ShowVine(fx, true); }},
    {416, 100, {}, ShowShockMark},

    // On the screen
    {11, 80,  {}, ShowEndure},
    {32, 100, {}, ShowNapalmBeat},
    {37, 100, {}, [](CVexEffect& fx) { ShowAbilitySign(fx, {"effect\\EF_IncAgility.wav", "effect\\agi_up.bmp"}); }},
    {38, 100, {}, [](CVexEffect& fx) { ShowAbilitySign(fx, {"effect\\EF_DecAgility.wav", "effect\\slow.bmp", true}); }},
    {43, 100, {}, [](CVexEffect& fx) { ShowAbilitySign(fx, {"effect\\EF_IncAgiDex.wav", "effect\\dex_agi_up.bmp"}); }},
    {46, 180, {}, ShowSandDust},
    {50, 50,  {}, ShowFireRing},
};
// clang-format on

}  // namespace

// The table is local to these rows, and this is its only way out, so a new effect needs just a new
// row. The rows are grouped by kind and not sorted, and no number occurs twice, which a new row
// should keep.
void RegisterIconEffects() { RegisterRows(kIconEffects); }
