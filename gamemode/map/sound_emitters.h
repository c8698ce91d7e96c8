// Sounds that the server repeats at an actor or everywhere.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

struct SoundEmitter {
    std::string wave;
    int actorId = 0;             // 0 if the sound is heard everywhere.
    std::uint32_t interval = 0;  // In milliseconds.
    std::uint32_t nextTime = 0;
};

class SoundEmitters {
public:
    void Add(SoundEmitter emitter) { m_emitters.push_back(std::move(emitter)); }
    void RemoveFirst(const std::string& wave);
    void Clear() { m_emitters.clear(); }
    void PlayDue();  // Call this once per frame.

private:
    std::vector<SoundEmitter> m_emitters;
};

// Plays a sound at a position in the world, as the player hears it from there.
void PlayWaveAt(const std::string& wave, float x, float z);
