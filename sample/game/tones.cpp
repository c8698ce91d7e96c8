/*
 * Mixes tones into a buffer of samples and turns the result into a wave file. Each call of Add
 * puts one tone on top of what is there, so tones may overlap. ToWaveFile limits the sum only at
 * the end.
 */
#include "sample/game/tones.h"

#include <algorithm>
#include <cmath>

#include "core/vector.h"
#include "sample/writers/sound_writer.h"

void Tones::Add(const Tone& tone) {
    // Without this short rise of the volume, a tone would begin with a click.
    constexpr float kAttack = 0.003f;
    const auto first = static_cast<std::size_t>(tone.start * kRate);
    const auto count = static_cast<std::size_t>(tone.length * kRate);
    // The phase is summed up step by step, so the wave has no jumps while the pitch glides.
    // Wrapping it at a full turn keeps it precise and doesn't disturb the overtones, which are
    // whole multiples.
    float phase = 0;
    for (std::size_t i = 0; i < count && first + i < m_samples.size(); ++i) {
        const float time = static_cast<float>(i) / kRate, share = time / tone.length;
        phase = std::fmod(phase + 2 * kPi * (tone.from + (tone.to - tone.from) * share) / kRate, 2 * kPi);
        // The last factor fades out the final twelfth, so the end doesn't click.
        const float volume = tone.volume * std::exp(-time / tone.fade) * std::min(1.0f, time / kAttack) *
                             std::min(1.0f, (1 - share) * 12);
        m_samples[first + i] +=
            volume * (std::sin(phase) + 0.18f * std::sin(2 * phase) + 0.06f * std::sin(3 * phase));
    }
}

std::string Tones::ToWaveFile() const {
    std::vector<std::int16_t> samples;
    for (const float sample : m_samples)
        samples.push_back(static_cast<std::int16_t>(std::lround(std::clamp(sample, -1.0f, 1.0f) * 32000)));
    return WriteWave(samples, kRate);
}
