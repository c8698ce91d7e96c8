// Copies samples into the buffers of OpenAL. Only for platform/.
#pragma once

#include <al.h>

#include <cstdint>
#include <span>
#include <vector>

namespace platform {

// A sound with a position needs one channel, because two can't come from the same place. All other sounds get
// two channels, because a single one would be quieter.
inline void FillBuffer(ALuint buffer, std::span<const std::int16_t> samples, int channels, int rate,
                       bool isPlaced) {
    std::vector<std::int16_t> changed;
    if (isPlaced && channels == 2) {
        for (std::size_t i = 0; i + 1 < samples.size(); i += 2)
            changed.push_back(static_cast<std::int16_t>((samples[i] + samples[i + 1]) / 2));
        samples = changed;
    } else if (!isPlaced && channels == 1) {
        changed.reserve(samples.size() * 2);
        for (const std::int16_t sample : samples) changed.insert(changed.end(), 2, sample);
        samples = changed;
    }
    alBufferData(buffer, isPlaced ? AL_FORMAT_MONO16 : AL_FORMAT_STEREO16, samples.data(),
                 static_cast<ALsizei>(samples.size_bytes()), rate);
}

}  // namespace platform
