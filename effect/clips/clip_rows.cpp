// Effects that are their clip, and sounds at some of its frames.
#include <array>
#include <iterator>

#include "effect/catalogue.h"
#include "effect/fx.h"

namespace {

struct ClipRow {
    int id;
    int duration;  // ticks
    EffectClip clip;
    ClipSound sounds[5]{};
    bool isAlwaysShown = false;  // also while the player has effects switched off
};
constexpr bool kAlways = true;

// clang-format off
constexpr ClipRow kClips[] = {
    {23,  999,  Once("StoneCurse.str")},
    {25,  40,   OneOf(2, "Firewall%d.str")},
    {29,  200,  Once("Lightning.str")},
    {30,  104,  Once("ThunderStorm.str"),         {{0, "effect\\magician_thunderstorm.wav"}}},
    {41,  999,  Once("Angelus.str", "jong_mini.str"), {{0, "effect\\EF_Angelus.wav"}}},
    {52,  40,   OneOf(3, "WindHit%d.str")},
    {64,  999,  Once("ArrowShot.str")},
    {65,  999,  Once("Invenom.str"),              {{0, "effect\\thief_invenom.wav"}}},
    {66,  999,  Once("Cure.str", "cure_min.str"), {{0, "effect\\Acolyte_cure.wav"}}},
    {67,  999,  Once("Provoke.str"),              {{5, "effect\\swordman_provoke.wav"}, {30, "effect\\swordman_provoke.wav"}}},
    {68,  999,  Once("Mvp.str"),                  {{0, "effect\\st_mvp.wav"}}},
    {69,  9999, Once("SkidTrap.str"),             {{0, "effect\\hunter_skidtrap.wav"}}},
    {70,  999,  Once("Brandish.str")},
    {75,  999,  Once("Gloria.str", "gloria_min.str"), {{0, "effect\\priest_gloria.wav"}}},
    {76,  999,  Once("Magnificat.str", "magnificat_min.str"), {{0, "effect\\priest_magnificat.wav"}}},
    {77,  999,  Once("Resurrection.str", "resurrection_min.str"), {{0, "effect\\priest_resurrection.wav"}}},
    {78,  999,  Once("Recovery.str"),             {{0, "effect\\priest_recovery.wav"}}},
    {83,  999,  Once("Sanctuary.str"),            {{0, "effect\\priest_sanctuary.wav"}}},
    {84,  999,  Once("Impositio.str"),            {{60, "effect\\priest_impositio.wav"}}},
    {85,  999,  Once("LexAeterna.str", "lexaeterna_min.str"), {{15, "effect\\priest_lexaeterna.wav"}}},
    {87,  999,  Once("LexDivina.str"),            {{0, "effect\\priest_lexdivina.wav"}, {20, "effect\\priest_lexdivina.wav"}, {35, "effect\\priest_lexdivina.wav"}, {60, "effect\\priest_lexdivina.wav"}, {70, "effect\\priest_lexdivina.wav"}}},
    {88,  999,  Once("Suffragium.str", "suffragium_min.str"), {{0, "effect\\priest_suffragium.wav"}}},
    {91,  9999, Once("Benedictio.str"),           {{0, "effect\\priest_benedictio.wav"}}},
    {96,  9999, Once("FirePillar.str"),           {{75, "effect\\wizard_fire_pillar_a.wav"}}},
    {97,  9999, Once("FirePillarBomb.str"),       {{0, "effect\\wizard_fire_pillar_b.wav"}}},
    {101, 9999, Once("RepairWeapon.str"),         {{20, "effect\\black_weapon_repair_a.wav"}, {55, "effect\\black_weapon_repair_a.wav"}}},
    {103, 999,  Once("WeaponPerfection.str", "WeaponPerfection_min.str"), {{0, "effect\\black_weapon_perfection.wav"}}},
    {104, 999,  Once("MaximizePower.str", "maximize_min.str"), {{0, "effect\\black_maximize_power_circle.wav"}, {40, "effect\\black_maximize_power_sword.wav"}, {47, "effect\\black_maximize_power_sword.wav"}, {65, "effect\\black_maximize_power_sword_bic.wav"}}},
    {106, 9999, Once("BlastMine.str"),            {{20, "effect\\hunter_blastmine.wav"}}},
    {107, 9999, Once("Claymore.str"),             {{0, "effect\\hunter_claymoretrap.wav"}}},
    {108, 9999, Once("Freezing.str"),             {{0, "effect\\hunter_freezingtrap.wav"}}},
    {109, 9999, OneOf(4, "Bubble%d.str")},
    {110, 9999, Once("GasPush.str")},
    {111, 9999, Once("Spring.str"),               {{0, "effect\\hunter_springtrap.wav"}}},
    {112, 999,  Once("Kyrie.str", "kyrie_min.str"), {{0, "effect\\priest_kyrie_eleison_b.wav"}, {15, "effect\\priest_kyrie_eleison_a.wav"}}},
    {113, 9999, Once("Magnus.str"),               {{0, "effect\\priest_magnus.wav"}}},
    {124, 9999, Once("VenomDust.str"),            {{0, "effect\\assasin_poisonreact.wav"}}},
    {126, 9999, Once("PoisonReact_1st.str")},
    {127, 9999, Once("PoisonReact.str"),          {{0, "effect\\assasin_poisonreact.wav"}}},
    {129, 9999, Once("VenomSplasher.str"),        {{10, "effect\\assasin_venomsplasher.wav"}}},
    {131, 9999, Once("AutoCounter.str"),          {{0, "effect\\knight_autocounter.wav"}}},
    {133, 9999, Once("Freeze.str")},
    {134, 9999, Once("Freezed.str")},
    {135, 9999, Once("IceCrash.str")},
    {136, 80,   Lasting("slowp.str")},
    {139, 9999, Once("SandMan.str")},
    {141, 9999, OneOf(3, "Pneuma%d.str")},
    {143, 999,  Once("SonicBlow.str")},
    {144, 999,  Once("Brandish2.str")},
    {146, 999,  Once("ShockWaveHit.str")},
    {147, 999,  Once("EarthHit.str")},
    {148, 999,  Once("Pierce.str")},
    {149, 999,  Once("Bowling.str")},
    {150, 999,  Once("SpearStab.str")},
    {151, 999,  Once("SpearBoomerang.str")},
    {152, 100,  Once("HolyHit.str")},
    {153, 999,  Once("Concentration.str"),        {{0, "effect\\ac_concentration.wav"}}},
    {154, 999,  Once("bs_RefineSuccess.str"),     {{15, "effect\\bs_refinesuccess.wav"}}, kAlways},
    {155, 999,  Once("bs_RefineFailed.str"),      {{5, "effect\\bs_refinefailed.wav"}}, kAlways},
    {156, 999,  Once("JobChange.str")},
    {157, 999,  Once("LevelUP.str")},
    {158, 999,  Once("JobLvUP.str")},
    {167, 999,  Once("TamingSuccess.str")},
    {168, 999,  Once("TamingFailed.str")},
    {169, 9999, Once("EnergyCoat.str")},
    {181, 9999, Once("MentalBreak.str")},
    {182, 9999, Once("magical.str")},
    {186, 9999, Once("yunta_1.str")},
    {187, 9999, Once("yunta_2.str")},
    {188, 9999, Once("yunta_3.str")},
    {189, 9999, Once("yunta_4.str")},
    {190, 9999, Once("yunta_5.str")},
    {191, 9999, Once("homing.str")},
    {192, 9999, Once("poison.str")},
    {193, 9999, Once("silence.str")},
    {194, 9999, Once("stun.str")},
    {195, 9999, Once("StoneCurse.str")},
    {197, 9999, Once("sleep.str")},
    {199, 9999, OneOf(3, "Pong%d.str")},
    {204, 100,  Once("빨간포션.str"),             {{0, "_heal_effect.wav", -80}}},
    {205, 100,  Once("주홍포션.str"),             {{0, "_heal_effect.wav", -80}}},
    {206, 100,  Once("노란포션.str"),             {{0, "_heal_effect.wav", -80}}},
    {207, 100,  Once("하얀포션.str"),             {{0, "_heal_effect.wav", -80}}},
    {208, 100,  Once("파란포션.str"),             {{0, "effect\\흡기.wav", -80}}},
    {209, 100,  Once("초록포션.str"),             {{0, "effect\\흡기.wav", -80}}},
    {210, 100,  Once("fruit.str"),                {{0, "_heal_effect.wav", -80}}},
    {211, 100,  Once("fruit_.str"),               {{0, "effect\\흡기.wav", -80}}},
    {213, 9999, Once("Deffender.str")},
    {214, 9999, Once("Keeping.str")},
    {234, 999,  Once("spell.str"),                {{0, "effect\\sage_spell breake.wav"}}},
    {235, 999,  Once("디스펠.str")},
    {255, 999,  Once("enc_fire.str"),             {{10, "_enemy_hit_wind1.wav", -150}}},
    {256, 999,  Once("enc_ice.str"),              {{10, "_enemy_hit_wind1.wav", -150}}},
    {257, 999,  Once("enc_wind.str"),             {{10, "_enemy_hit_wind1.wav", -150}}},
    {258, 999,  Once("enc_earth.str"),            {{10, "_enemy_hit_wind1.wav", -150}}},
    {268, 300,  Once("steal_coin.str")},
    {269, 300,  Once("strip_weapon.str"),         {{6, "effect\\복호격.wav"}}},
    {270, 300,  Once("strip_shield.str"),         {{6, "effect\\복호격.wav"}}},
    {271, 300,  Once("strip_armor.str"),          {{6, "effect\\복호격.wav"}}},
    {272, 300,  Once("strip_helm.str"),           {{6, "effect\\복호격.wav"}}},
    {273, 300,  Once("연환.str"),                 {{0, "effect\\mon_연환.wav"}}},
    {305, 90,   Once("p_success.str"),            {{0, "effect\\p_success.wav"}}},
    {306, 90,   Once("p_failed.str"),             {{0, "effect\\p_failed.wav"}}},
    {311, 300,  Once("loud.str"),                 {{0, "effect\\고성방가.wav"}}},
    {371, 200,  Once("angel.str"),                {}, kAlways},
    {372, 200,  Once("devil.str")},
    {390, 250,  Lasting("melt.str"),              {{0, "effect\\black_overthrust.wav"}}},
    {391, 150,  Lasting("cart.str")},
    {406, 200,  Lasting("소울번.str")},
    {407, 200,  Lasting("사람효과.str")},
    {440, 300,  Lasting("asum.str"),              {{0, "effect\\아숨프티오.wav"}}},
    {569, 60,   Once("defense.str")},
    {603, 50,   OneOf(3, "FireHit%d.str")},
    {717, 999,  Once("Angelus.str", "jong_mini.str")},
    {959, 60,   Once("poison_mist.str")},
    {960, 100,  Once("eraser_cutter.str")},
    {964, 40,   Once("lava_slide.str")},
    {965, 100,  Once("sonic_claw.str")},
    {966, 100,  Once("tinder.str")},
    {967, 100,  Once("mid_frenzy.str")},
    {975, 40,   Once("vash00.str")},
};
// clang-format on

const ClipRow* g_rowsById[1000];

void PlayRow(CVexEffect& fx) { PlayClip(fx, g_rowsById[fx.GetEffectId()]->sounds); }

}  // namespace

void RegisterPlainClips() {
    static std::array<EffectRow, std::size(kClips)> effects;
    auto effect = effects.begin();
    for (const ClipRow& row : kClips) {
        g_rowsById[row.id] = &row;
        *effect++ = {row.id, row.duration, row.clip, PlayRow, row.isAlwaysShown};
    }
    RegisterRows(effects);
}
