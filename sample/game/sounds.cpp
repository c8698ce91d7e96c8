// The sounds, made of plain tones.
#include <utility>

#include "sample/game/game_files.h"
#include "sample/game/parts.h"
#include "sample/game/tones.h"

void AddSounds(GameFiles& files) {
    // A drop of water on wood.
    Tones button(0.12f);
    button.Add({0, 0.07f, 1250, 720, 0.5f, 0.02f});
    button.Add({0.004f, 0.05f, 2500, 1900, 0.16f, 0.012f});
    files.Add("wav\\버튼소리.wav", button.Wave());

    Tones alarm(0.9f);
    for (const auto& [start, pitch] :
         {std::pair{0.0f, 784.0f}, std::pair{0.14f, 1046.5f}, std::pair{0.28f, 1318.5f}})
        alarm.Add({start, 0.6f, pitch, pitch, 0.3f, 0.18f});
    files.Add("wav\\party_alarm.wav", alarm.Wave());
}
