// The sounds of skills: a few short tunes of simple tones. Each one serves for all spells of its kind.
#include <initializer_list>
#include <string>

#include "sample/game/game_files.h"
#include "sample/game/parts.h"
#include "sample/game/tones.h"

namespace {

Tones MakeChime() {  // For blessings.
    Tones tones(1.2f);
    float start = 0;
    for (const float pitch : {784.0f, 987.8f, 1174.7f, 1568.0f}) {
        tones.Add({start, 0.9f, pitch, pitch, 0.2f, 0.25f});
        start += 0.07f;
    }
    return tones;
}

// Three tones that fall steeply: a long, deep one from 120 to 38 Hz for the body, and two shorter,
// higher and quieter ones for the crack at the start.
Tones MakeBoom() {  // For fire and explosions.
    Tones tones(0.8f);
    tones.Add({0, 0.7f, 120, 38, 0.7f, 0.16f});
    tones.Add({0, 0.3f, 310, 60, 0.35f, 0.06f});
    tones.Add({0.02f, 0.2f, 1700, 240, 0.16f, 0.04f});
    return tones;
}

// Two tones slide upwards almost together. The second is higher, quieter and 0.03 later, which
// makes the sound less like a single whistle.
Tones MakeWhoosh() {  // For wind and blades.
    Tones tones(0.45f);
    tones.Add({0, 0.4f, 480, 1700, 0.2f, 0.14f});
    tones.Add({0.03f, 0.35f, 730, 2300, 0.12f, 0.1f});
    return tones;
}

// The pitches aren't whole multiples of the lowest: 1013 / 640 is about 1.58 and 1711 / 640 about
// 2.67. Such a mixture sounds like struck metal, while whole multiples would blend into one note.
// All four start at once and sink by 2%.
Tones MakeClank() {  // For metal.
    Tones tones(0.6f);
    for (const float pitch : {640.0f, 1013.0f, 1711.0f, 2380.0f})
        tones.Add({0, 0.55f, pitch, pitch * 0.98f, 0.17f, 0.1f});
    return tones;
}

// Each bubble slides up to 1.9 times its pitch, for example from 260 to 494 Hz. The pitches go up
// and down in no regular order, and each tone overlaps the next by 0.02.
Tones MakeGurgle() {  // For water and poison.
    Tones tones(0.7f);
    float start = 0;
    for (const float pitch : {260.0f, 330.0f, 210.0f, 390.0f, 300.0f}) {
        tones.Add({start, 0.12f, pitch, pitch * 1.9f, 0.35f, 0.05f});
        start += 0.1f;
    }
    return tones;
}

// Six high notes follow each other every 0.06 and sink by 6% each, the first from 2093 to about
// 1967 Hz. The last one ends at 0.3 + 0.35 = 0.65.
Tones MakeShiver() {  // For ice and thunder.
    Tones tones(0.9f);
    float start = 0;
    for (const float pitch : {2093.0f, 1760.0f, 2349.0f, 1568.0f, 1976.0f, 1318.0f}) {
        tones.Add({start, 0.35f, pitch, pitch * 0.94f, 0.16f, 0.07f});
        start += 0.06f;
    }
    return tones;
}

// The three low tones climb a whole octave together, as their pitch doubles. A faint fourth one
// joins at 0.3, at three times the highest of the starting pitches.
Tones MakeRise() {  // For the beginning of a spell.
    Tones tones(0.9f);
    for (const float pitch : {196.0f, 294.0f, 392.0f}) tones.Add({0, 0.85f, pitch, pitch * 2, 0.16f, 0.3f});
    tones.Add({0.3f, 0.5f, 1176, 1568, 0.08f, 0.2f});
    return tones;
}

// The second note is lower and sinks further. It begins at 0.24, before the first one ends at
// 0.35, so there is no pause between them.
Tones MakeSigh() {  // For spells that fail or weaken somebody.
    Tones tones(0.8f);
    tones.Add({0, 0.35f, 392, 370, 0.35f, 0.2f});
    tones.Add({0.24f, 0.5f, 311, 247, 0.35f, 0.25f});
    return tones;
}

// Each row joins a function with the files that get its sound. The names have no folder "wav" and
// no ending, because AddSpellSounds adds both. The lists live as long as this table, which has
// static storage, so the loop can read them safely at any later time. To give a file another
// sound, move its name to another row instead of repeating it.
const struct {
    Tones (*make)();
    std::initializer_list<const char*> names;
} kSounds[] = {
    {MakeRise, {"effect\\EF_BeginSpell", "effect\\EF_ReadyPortal"}},
    {MakeChime,
     {"_heal_effect",
      "effect\\Acolyte_cure",
      "effect\\EF_Angelus",
      "effect\\EF_Blessing",
      "effect\\EF_IncAgiDex",
      "effect\\EF_IncAgility",
      "effect\\EF_Portal",
      "effect\\EF_Signum",
      "effect\\EF_Teleportation",
      "effect\\ac_concentration",
      "effect\\bs_refinesuccess",
      "effect\\cru_holy cross",
      "effect\\p_success",
      "effect\\priest_benedictio",
      "effect\\priest_gloria",
      "effect\\priest_impositio",
      "effect\\priest_kyrie_eleison_a",
      "effect\\priest_kyrie_eleison_b",
      "effect\\priest_magnificat",
      "effect\\priest_magnus",
      "effect\\priest_recovery",
      "effect\\priest_resurrection",
      "effect\\priest_sanctuary",
      "effect\\priest_suffragium",
      "effect\\st_mvp",
      "effect\\아숨프티오",
      "effect\\흡기",
      "effect\\EF_Sight"}},
    {MakeBoom,
     {"effect\\EF_Bash",
      "effect\\EF_FireArrow1",
      "effect\\EF_FireArrow2",
      "effect\\EF_FireArrow3",
      "effect\\EF_FireBall",
      "effect\\EF_MagnumBreak",
      "effect\\ef_firehit",
      "effect\\EF_FireWall",
      "effect\\hunter_blastmine",
      "effect\\hunter_claymoretrap",
      "effect\\wizard_fire_pillar_a",
      "effect\\wizard_fire_pillar_b",
      "effect\\wizard_meteo",
      "effect\\wizard_meteor",
      "effect\\화염진",
      "_enemy_hit_fire1",
      "_enemy_hit_fire2",
      "_stone_explosion",
      "effect\\REVERBERATION",
      "effect\\S워머"}},
    {MakeWhoosh,
     {"effect\\ef_hit2", "effect\\EF_hit3", "effect\\EF_hit4", "effect\\EF_hit5", "effect\\EF_hit6",
      "_enemy_hit_wind1", "_enemy_hit_wind2", "effect\\knight_twohandquicken", "effect\\복호격",
      "effect\\mon_연환", "effect\\hunter_springtrap", "effect\\hunter_skidtrap", "effect\\T_벽튕김",
      "_attack_bow", "_attack_spear", "_attack_axe", "assulter_attack"}},
    {MakeClank,
     {"effect\\black_maximize_power_circle", "effect\\black_maximize_power_sword",
      "effect\\black_maximize_power_sword_bic", "effect\\black_overthrust", "effect\\black_weapon_perfection",
      "effect\\black_weapon_repair_a", "effect\\knight_autocounter", "effect\\kyrie_guard",
      "effect\\G가시나무덫", "_hit_axe", "_hit_spear", "_hit_arrow", "_hit_권총", "_hit_라이플"}},
    {MakeGurgle,
     {"_poison", "effect\\EF_Aqua", "effect\\EF_PoisonAttack", "effect\\assasin_poisonreact",
      "effect\\assasin_venomsplasher", "effect\\thief_invenom", "effect\\wizard_quagmire",
      "effect\\rainstorm", "effect\\manhole"}},
    {MakeShiver,
     {"effect\\EF_FrostDiver", "effect\\EF_FrostDiver2", "effect\\EF_IceArrow1", "effect\\EF_IceArrow2",
      "effect\\EF_IceArrow3", "effect\\EF_LightBolt1", "effect\\EF_LightBolt3", "effect\\EF_SoulStrike",
      "effect\\EF_ThunderStorm", "effect\\magician_thunderstorm", "effect\\hunter_freezingtrap",
      "effect\\sage_spell breake", "effect\\priest_lexaeterna", "effect\\priest_lexdivina",
      "effect\\S스펠피스트", "_frozen_explosion", "effect\\wl_jackfrost", "effect\\POEMOFNETHERWORLD"}},
    {MakeSigh,
     {"effect\\EF_DecAgility", "effect\\EF_StoneCurse", "effect\\bs_refinefailed", "effect\\p_failed",
      "effect\\swordman_provoke", "effect\\고성방가", "_stonecurse", "_stun", "effect\\_blind"}},
};

}  // namespace

void AddSpellSounds(GameFiles& files) {
    for (const auto& sound : kSounds) {
        // The sound is made once for a row and its bytes serve for all the names.
        // "effect\\EF_Bash", for example, becomes the file EF_Bash.wav in the folder wav\\effect.
        const std::string bytes = sound.make().ToWaveFile();
        for (const char* name : sound.names) files.Add("wav\\" + std::string(name) + ".wav", bytes);
    }
    // The ordinary hit has four numbered files with the same sound, so a loop builds their names
    // instead of the table.
    Tones hitTones(0.25f);
    hitTones.Add({0, 0.2f, 240, 90, 0.6f, 0.05f});
    for (int i = 1; i <= 4; ++i)
        files.Add("wav\\_enemy_hit_normal" + std::to_string(i) + ".wav", hitTones.ToWaveFile());
}
