// Reads recorded sound: WAV with its compressed forms, MP3 and Ogg.
#pragma once

#include <cstddef>
#include <cstdint>
#include <memory>
#include <span>
#include <string_view>
#include <vector>

namespace platform {

struct SoundData {
    int rate = 0;      // Frames per second.
    int channels = 0;  // 1 or 2. A frame has one sample for each channel.
    std::vector<std::int16_t> samples;

    // In milliseconds.
    std::uint32_t Duration() const {
        const std::uint64_t samplesPerSecond = std::uint64_t{1} * rate * channels;
        return samplesPerSecond == 0 ? 0
                                     : static_cast<std::uint32_t>(samples.size() * 1000 / samplesPerSecond);
    }
};

// Decodes a whole file in memory. Returns false, and an empty `sound`, if it can't be read as sound.
bool DecodeSound(std::span<const std::uint8_t> bytes, SoundData& sound);

// A sound that is decoded bit by bit while it plays.
class SoundReader {
public:
    virtual ~SoundReader() = default;
    virtual int Rate() const = 0;
    virtual int Channels() const = 0;
    // Fills the beginning of `samples` with whole frames. Returns the number of samples, or 0 at the end of
    // the sound.
    virtual std::size_t Read(std::span<std::int16_t> samples) = 0;
    virtual bool Rewind() = 0;
};

// Reads a file below the client folder.
class SoundFile final : public SoundReader {
public:
    SoundFile();
    ~SoundFile() override;

    bool Open(std::string_view name);
    int Rate() const override;
    int Channels() const override;
    std::size_t Read(std::span<std::int16_t> samples) override;
    bool Rewind() override;

private:
    struct Decoder;
    std::unique_ptr<Decoder> m_decoder;
};

}  // namespace platform
