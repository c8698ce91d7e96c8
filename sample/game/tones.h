// Builds sounds from tones that begin suddenly and fade away, as if they were struck.
#pragma once

#include <string>
#include <vector>

struct Tone {
    float start, length;  // In seconds.
    float from, to;       // In Hz. The pitch glides from one to the other.
    float volume;
    float fade;  // The seconds until about a third of the volume is left.
};

class Tones {
public:
    static constexpr int kRate = 22050;

    explicit Tones(float seconds) : m_samples(static_cast<std::size_t>(seconds * kRate)) {}

    void Add(const Tone& tone);

    const std::vector<float>& Samples() const { return m_samples; }
    std::string ToWaveFile() const;

private:
    std::vector<float> m_samples;
};
