#include "sample/game/tones.h"

#include <algorithm>
#include <cmath>

#include "core/vector.h"
#include "sample/writers/byte_writer.h"

void Tones::Add(const Tone& tone) {
    constexpr float kAttack = 0.003f;  // without it, a tone begins with a crack
    const auto first = static_cast<std::size_t>(tone.start * kRate);
    const auto count = static_cast<std::size_t>(tone.length * kRate);
    float phase = 0;
    for (std::size_t i = 0; i < count && first + i < m_samples.size(); ++i) {
        const float time = static_cast<float>(i) / kRate, share = time / tone.length;
        phase = std::fmod(phase + 2 * kPi * (tone.from + (tone.to - tone.from) * share) / kRate, 2 * kPi);
        const float volume = tone.volume * std::exp(-time / tone.fade) * std::min(1.0f, time / kAttack) *
                             std::min(1.0f, (1 - share) * 12);
        m_samples[first + i] +=
            volume * (std::sin(phase) + 0.18f * std::sin(2 * phase) + 0.06f * std::sin(3 * phase));
    }
}

std::string Tones::Wave() const {
    constexpr unsigned kPcm = 1, kChannels = 1, kSampleSize = 2;
    const std::size_t size = m_samples.size() * kSampleSize;
    ByteWriter out;
    out.Bytes("RIFF").I32(36 + size).Bytes("WAVEfmt ").I32(16).U16(kPcm).U16(kChannels);
    out.I32(kRate).I32(kRate * kSampleSize).U16(kSampleSize).U16(kSampleSize * 8).Bytes("data").I32(size);
    for (const float sample : m_samples)
        out.Add(static_cast<std::int16_t>(std::lround(std::clamp(sample, -1.0f, 1.0f) * 32000)));
    return out.Done();
}
