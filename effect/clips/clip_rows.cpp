// Effects that only play a clip (an animation from a `.str` file), some of them with sounds.
#include <array>
#include <iterator>

#include "effect/catalogue.h"
#include "effect/effect_helpers.h"

namespace {

// One line of kClips. RegisterClipEffects copies the id, duration, clip and flag into an
// EffectRow, but the sounds stay here and are found again through g_rowsById while the effect
// runs. The table fills the fields by position, so a new field belongs at the end with a default
// value; anywhere else it would shift the values of the existing rows.
struct ClipRow {
    // Also the index into g_rowsById, so it must lie from 0 to 999; the highest one in use is 975.
    // It must be unique as well: with a duplicate, the later row would replace the pointer of the
    // earlier one, and both effects would play the sounds of the later row.
    int id;
    // Sounds are started by the effect's own update, so their frames have to fall within its
    // lifetime. Row 96, for example, lasts 9999 ticks and starts its sound at frame 75.
    int duration;  // In ticks.
    // PlayOneOf takes a count and a file name with a %d for the number, as in row 52 with 3 and
    // WindHit%d.str.
    EffectClip clip;
    // Five is the limit, and row 87 uses all of them, at frames 0, 20, 35, 60 and 70. Entries left
    // out have a null wave, which PlayClip skips. The order doesn't matter, because each entry is
    // compared with the current frame by itself; two entries with the same frame start together.
    // The optional third value, such as -80 in row 204, is the height that PlayClip passes on with
    // the sound.
    ClipSound sounds[5]{};
    // If true, the effect is shown even while the player has effects switched off.
    bool isAlwaysShown = false;
};
// Gives the bare `true` at the end of a row a readable name. Since the flag comes after the
// sounds, a silent row has to write an empty {} first, as row 371 does.
constexpr bool kAlways = true;

// clang-format off
constexpr ClipRow kClips[] = {
    {23,  999,  PlayOnce("StoneCurse.str")},
    {25,  40,   PlayOneOf(2, "Firewall%d.str")},
    {29,  200,  PlayOnce("Lightning.str")},
    {30,  104,  PlayOnce("ThunderStorm.str"),         {{0, "effect\\magician_thunderstorm.wav"}}},
    {41,  999,  PlayOnce("Angelus.str", "jong_mini.str"), {{0, "effect\\EF_Angelus.wav"}}},
    {52,  40,   PlayOneOf(3, "WindHit%d.str")},
    {64,  999,  PlayOnce("ArrowShot.str")},
    {65,  999,  PlayOnce("Invenom.str"),              {{0, "effect\\thief_invenom.wav"}}},
    {66,  999,  PlayOnce("Cure.str", "cure_min.str"), {{0, "effect\\Acolyte_cure.wav"}}},
    {67,  999,  PlayOnce("Provoke.str"),              {{5, "effect\\swordman_provoke.wav"}, {30, "effect\\swordman_provoke.wav"}}},
    {68,  999,  PlayOnce("Mvp.str"),                  {{0, "effect\\st_mvp.wav"}}},
    {69,  9999, PlayOnce("SkidTrap.str"),             {{0, "effect\\hunter_skidtrap.wav"}}},
    {70,  999,  PlayOnce("Brandish.str")},
    {75,  999,  PlayOnce("Gloria.str", "gloria_min.str"), {{0, "effect\\priest_gloria.wav"}}},
    {76,  999,  PlayOnce("Magnificat.str", "magnificat_min.str"), {{0, "effect\\priest_magnificat.wav"}}},
    {77,  999,  PlayOnce("Resurrection.str", "resurrection_min.str"), {{0, "effect\\priest_resurrection.wav"}}},
    {78,  999,  PlayOnce("Recovery.str"),             {{0, "effect\\priest_recovery.wav"}}},
    {83,  999,  PlayOnce("Sanctuary.str"),            {{0, "effect\\priest_sanctuary.wav"}}},
    {84,  999,  PlayOnce("Impositio.str"),            {{60, "effect\\priest_impositio.wav"}}},
    {85,  999,  PlayOnce("LexAeterna.str", "lexaeterna_min.str"), {{15, "effect\\priest_lexaeterna.wav"}}},
    {87,  999,  PlayOnce("LexDivina.str"),            {{0, "effect\\priest_lexdivina.wav"}, {20, "effect\\priest_lexdivina.wav"}, {35, "effect\\priest_lexdivina.wav"}, {60, "effect\\priest_lexdivina.wav"}, {70, "effect\\priest_lexdivina.wav"}}},
    {88,  999,  PlayOnce("Suffragium.str", "suffragium_min.str"), {{0, "effect\\priest_suffragium.wav"}}},
    {91,  9999, PlayOnce("Benedictio.str"),           {{0, "effect\\priest_benedictio.wav"}}},
    {96,  9999, PlayOnce("FirePillar.str"),           {{75, "effect\\wizard_fire_pillar_a.wav"}}},
    {97,  9999, PlayOnce("FirePillarBomb.str"),       {{0, "effect\\wizard_fire_pillar_b.wav"}}},
    {101, 9999, PlayOnce("RepairWeapon.str"),         {{20, "effect\\black_weapon_repair_a.wav"}, {55, "effect\\black_weapon_repair_a.wav"}}},
    {103, 999,  PlayOnce("WeaponPerfection.str", "WeaponPerfection_min.str"), {{0, "effect\\black_weapon_perfection.wav"}}},
    {104, 999,  PlayOnce("MaximizePower.str", "maximize_min.str"), {{0, "effect\\black_maximize_power_circle.wav"}, {40, "effect\\black_maximize_power_sword.wav"}, {47, "effect\\black_maximize_power_sword.wav"}, {65, "effect\\black_maximize_power_sword_bic.wav"}}},
    {106, 9999, PlayOnce("BlastMine.str"),            {{20, "effect\\hunter_blastmine.wav"}}},
    {107, 9999, PlayOnce("Claymore.str"),             {{0, "effect\\hunter_claymoretrap.wav"}}},
    {108, 9999, PlayOnce("Freezing.str"),             {{0, "effect\\hunter_freezingtrap.wav"}}},
    {109, 9999, PlayOneOf(4, "Bubble%d.str")},
    {110, 9999, PlayOnce("GasPush.str")},
    {111, 9999, PlayOnce("Spring.str"),               {{0, "effect\\hunter_springtrap.wav"}}},
    {112, 999,  PlayOnce("Kyrie.str", "kyrie_min.str"), {{0, "effect\\priest_kyrie_eleison_b.wav"}, {15, "effect\\priest_kyrie_eleison_a.wav"}}},
    {113, 9999, PlayOnce("Magnus.str"),               {{0, "effect\\priest_magnus.wav"}}},
    {124, 9999, PlayOnce("VenomDust.str"),            {{0, "effect\\assasin_poisonreact.wav"}}},
    {126, 9999, PlayOnce("PoisonReact_1st.str")},
    {127, 9999, PlayOnce("PoisonReact.str"),          {{0, "effect\\assasin_poisonreact.wav"}}},
    {129, 9999, PlayOnce("VenomSplasher.str"),        {{10, "effect\\assasin_venomsplasher.wav"}}},
    {131, 9999, PlayOnce("AutoCounter.str"),          {{0, "effect\\knight_autocounter.wav"}}},
    {133, 9999, PlayOnce("Freeze.str")},
    {134, 9999, PlayOnce("Freezed.str")},
    {135, 9999, PlayOnce("IceCrash.str")},
    {136, 80,   PlayAndHold("slowp.str")},
    {139, 9999, PlayOnce("SandMan.str")},
    {141, 9999, PlayOneOf(3, "Pneuma%d.str")},
    {143, 999,  PlayOnce("SonicBlow.str")},
    {144, 999,  PlayOnce("Brandish2.str")},
    {146, 999,  PlayOnce("ShockWaveHit.str")},
    {147, 999,  PlayOnce("EarthHit.str")},
    {148, 999,  PlayOnce("Pierce.str")},
    {149, 999,  PlayOnce("Bowling.str")},
    {150, 999,  PlayOnce("SpearStab.str")},
    {151, 999,  PlayOnce("SpearBoomerang.str")},
    {152, 100,  PlayOnce("HolyHit.str")},
    {153, 999,  PlayOnce("Concentration.str"),        {{0, "effect\\ac_concentration.wav"}}},
    {154, 999,  PlayOnce("bs_RefineSuccess.str"),     {{15, "effect\\bs_refinesuccess.wav"}}, kAlways},
    {155, 999,  PlayOnce("bs_RefineFailed.str"),      {{5, "effect\\bs_refinefailed.wav"}}, kAlways},
    {156, 999,  PlayOnce("JobChange.str")},
    {157, 999,  PlayOnce("LevelUP.str")},
    {158, 999,  PlayOnce("JobLvUP.str")},
    {167, 999,  PlayOnce("TamingSuccess.str")},
    {168, 999,  PlayOnce("TamingFailed.str")},
    {169, 9999, PlayOnce("EnergyCoat.str")},
    {181, 9999, PlayOnce("MentalBreak.str")},
    {182, 9999, PlayOnce("magical.str")},
    {186, 9999, PlayOnce("yunta_1.str")},
    {187, 9999, PlayOnce("yunta_2.str")},
    {188, 9999, PlayOnce("yunta_3.str")},
    {189, 9999, PlayOnce("yunta_4.str")},
    {190, 9999, PlayOnce("yunta_5.str")},
    {191, 9999, PlayOnce("homing.str")},
    {192, 9999, PlayOnce("poison.str")},
    {193, 9999, PlayOnce("silence.str")},
    {194, 9999, PlayOnce("stun.str")},
    {195, 9999, PlayOnce("StoneCurse.str")},
    {197, 9999, PlayOnce("sleep.str")},
    {199, 9999, PlayOneOf(3, "Pong%d.str")},
    {204, 100,  PlayOnce("빨간포션.str"),             {{0, "_heal_effect.wav", -80}}},
    {205, 100,  PlayOnce("주홍포션.str"),             {{0, "_heal_effect.wav", -80}}},
    {206, 100,  PlayOnce("노란포션.str"),             {{0, "_heal_effect.wav", -80}}},
    {207, 100,  PlayOnce("하얀포션.str"),             {{0, "_heal_effect.wav", -80}}},
    {208, 100,  PlayOnce("파란포션.str"),             {{0, "effect\\흡기.wav", -80}}},
    {209, 100,  PlayOnce("초록포션.str"),             {{0, "effect\\흡기.wav", -80}}},
    {210, 100,  PlayOnce("fruit.str"),                {{0, "_heal_effect.wav", -80}}},
    {211, 100,  PlayOnce("fruit_.str"),               {{0, "effect\\흡기.wav", -80}}},
    {213, 9999, PlayOnce("Deffender.str")},
    {214, 9999, PlayOnce("Keeping.str")},
    {234, 999,  PlayOnce("spell.str"),                {{0, "effect\\sage_spell breake.wav"}}},
    {235, 999,  PlayOnce("디스펠.str")},
    {255, 999,  PlayOnce("enc_fire.str"),             {{10, "_enemy_hit_wind1.wav", -150}}},
    {256, 999,  PlayOnce("enc_ice.str"),              {{10, "_enemy_hit_wind1.wav", -150}}},
    {257, 999,  PlayOnce("enc_wind.str"),             {{10, "_enemy_hit_wind1.wav", -150}}},
    {258, 999,  PlayOnce("enc_earth.str"),            {{10, "_enemy_hit_wind1.wav", -150}}},
    {268, 300,  PlayOnce("steal_coin.str")},
    {269, 300,  PlayOnce("strip_weapon.str"),         {{6, "effect\\복호격.wav"}}},
    {270, 300,  PlayOnce("strip_shield.str"),         {{6, "effect\\복호격.wav"}}},
    {271, 300,  PlayOnce("strip_armor.str"),          {{6, "effect\\복호격.wav"}}},
    {272, 300,  PlayOnce("strip_helm.str"),           {{6, "effect\\복호격.wav"}}},
    {273, 300,  PlayOnce("연환.str"),                 {{0, "effect\\mon_연환.wav"}}},
    {305, 90,   PlayOnce("p_success.str"),            {{0, "effect\\p_success.wav"}}},
    {306, 90,   PlayOnce("p_failed.str"),             {{0, "effect\\p_failed.wav"}}},
    {311, 300,  PlayOnce("loud.str"),                 {{0, "effect\\고성방가.wav"}}},
    {371, 200,  PlayOnce("angel.str"),                {}, kAlways},
    {372, 200,  PlayOnce("devil.str")},
    {390, 250,  PlayAndHold("melt.str"),              {{0, "effect\\black_overthrust.wav"}}},
    {391, 150,  PlayAndHold("cart.str")},
    {406, 200,  PlayAndHold("소울번.str")},
    {407, 200,  PlayAndHold("사람효과.str")},
    {440, 300,  PlayAndHold("asum.str"),              {{0, "effect\\아숨프티오.wav"}}},
    {569, 60,   PlayOnce("defense.str")},
    {603, 50,   PlayOneOf(3, "FireHit%d.str")},
    {717, 999,  PlayOnce("Angelus.str", "jong_mini.str")},
    {959, 60,   PlayOnce("poison_mist.str")},
    {960, 100,  PlayOnce("eraser_cutter.str")},
    {964, 40,   PlayOnce("lava_slide.str")},
    {965, 100,  PlayOnce("sonic_claw.str")},
    {966, 100,  PlayOnce("tinder.str")},
    {967, 100,  PlayOnce("mid_frenzy.str")},
    {975, 40,   PlayOnce("vash00.str")},
};
// clang-format on

const ClipRow* g_rowsById[1000];

// All clip rows share this one callback, which finds its sounds by the id of the running effect.
// The clip's name couldn't serve as the key: rows 41 and 717 play the same files, but only 41 has
// a sound. The pointer is used unchecked, so this function may only be given to effects whose id
// has been entered in g_rowsById.
void PlayClipOfRow(CVexEffect& fx) { PlayClip(fx, g_rowsById[fx.GetEffectId()]->sounds); }

}  // namespace

// Builds the registered rows from kClips and fills the lookup table in the same pass. Row 30, for
// instance, becomes an effect of 104 ticks with PlayClipOfRow as its callback, and g_rowsById[30]
// points to the row with the thunderstorm sound. A new clip effect therefore needs just a new line
// in kClips.
void RegisterClipEffects() {
    // Static, so the rows outlive this call. The size is taken from kClips, so the array grows
    // along with the table.
    static std::array<EffectRow, std::size(kClips)> effects;
    // Advances once per row of kClips, and both have the same length, so it can't run past the
    // end.
    auto effect = effects.begin();
    // The reference matters: the loop stores the address of `row`, and with a copy that address
    // would be dead after the iteration.
    for (const ClipRow& row : kClips) {
        // Points into kClips itself, which lives as long as the program, so the pointer stays
        // valid for effects launched at any later time.
        g_rowsById[row.id] = &row;
        *effect++ = {row.id, row.duration, row.clip, PlayClipOfRow, row.isAlwaysShown};
    }
    // Comes after the loop, when the rows are complete and the lookup table is ready for the first
    // effect that runs. Particle effects must already be registered by now, since their ids are
    // checked against these rows.
    RegisterRows(effects);
}
