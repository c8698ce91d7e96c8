// Sounds that the server makes repeat, at an actor or everywhere.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

struct SoundEmitter {
    std::string wave;
    int actorId = 0;             // 0: at the listener
    std::uint32_t interval = 0;  // milliseconds
    std::uint32_t nextTime = 0;
};

class SoundEmitters {
public:
    void Add(SoundEmitter emitter) { m_emitters.push_back(std::move(emitter)); }
    void RemoveFirst(const std::string& wave);
    void Clear() { m_emitters.clear(); }
    void PlayDue();  // once a frame

private:
    std::vector<SoundEmitter> m_emitters;
};

// A sound at a place of the world, as the player hears it.
void PlayWaveAt(const std::string& wave, float x, float z);
