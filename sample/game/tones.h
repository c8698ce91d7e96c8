// Sound made of tones that are struck and fade away.
#pragma once

#include <string>
#include <vector>

struct Tone {
    float start, length;  // seconds
    float from, to;       // Hz: the pitch glides
    float volume;
    float fade;  // seconds until a third of it is left
};

class Tones {
public:
    static constexpr int kRate = 22050;

    explicit Tones(float seconds) : m_samples(static_cast<std::size_t>(seconds * kRate)) {}

    void Add(const Tone& tone);

    const std::vector<float>& Samples() const { return m_samples; }
    std::string ToWaveFile() const;  // as a WAV file

private:
    std::vector<float> m_samples;
};
