// The sounds of fights and of the user interface, made of simple tones.
#include <utility>

#include "sample/game/game_files.h"
#include "sample/game/parts.h"
#include "sample/game/tones.h"

namespace {

// Adds the sounds of a fight: hits, the swish of a weapon, and the clothes or the armour that is hit.
void AddFightSounds(GameFiles& files) {
    struct FightSound {
        const char* name;
        float pitch, swish;  // In Hz. 0: the sound has no such part.
    };
    constexpr FightSound kFightSounds[] = {
        {"_hit_fist1", 210, 0},   {"_hit_fist2", 185, 0},     {"_hit_fist3", 235, 0},
        {"_hit_fist4", 165, 0},   {"_hit_sword", 440, 1500},  {"_hit_rod", 300, 800},
        {"_hit_mace", 190, 700},  {"_attack_sword", 0, 1500}, {"_attack_rod", 0, 900},
        {"_attack_mace", 0, 800}, {"player_clothes", 130, 0}, {"player_wooden_male", 160, 0},
        {"player_metal", 600, 0},
    };
    for (const FightSound& sound : kFightSounds) {
        Tones tones(0.3f);
        if (sound.swish != 0) tones.Add({0, 0.12f, sound.swish, sound.swish / 3, 0.12f, 0.05f});
        if (sound.pitch != 0) {
            tones.Add({0.03f, 0.2f, sound.pitch, sound.pitch / 3, 0.5f, 0.04f});
            tones.Add({0.03f, 0.05f, sound.pitch * 3.7f, sound.pitch, 0.2f, 0.012f});
        }
        files.Add(std::string("wav\\") + sound.name + ".wav", tones.ToWaveFile());
    }
}

}  // namespace

void AddSounds(GameFiles& files) {
    AddFightSounds(files);
    // Sounds like a drop of water on wood.
    Tones button(0.12f);
    button.Add({0, 0.07f, 1250, 720, 0.5f, 0.02f});
    button.Add({0.004f, 0.05f, 2500, 1900, 0.16f, 0.012f});
    files.Add("wav\\버튼소리.wav", button.ToWaveFile());

    Tones alarm(0.9f);
    for (const auto& [start, pitch] :
         {std::pair{0.0f, 784.0f}, std::pair{0.14f, 1046.5f}, std::pair{0.28f, 1318.5f}})
        alarm.Add({start, 0.6f, pitch, pitch, 0.3f, 0.18f});
    files.Add("wav\\party_alarm.wav", alarm.ToWaveFile());

    Tones level(1.6f);
    float start = 0;
    for (const float pitch : {523.3f, 659.3f, 784.0f, 1046.5f}) {
        level.Add({start, 1, pitch, pitch, 0.25f, 0.3f});
        start += 0.11f;
    }
    files.Add("wav\\levelup.wav", level.ToWaveFile());
}
