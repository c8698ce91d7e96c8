#include "sample/writers/sound_writer.h"

#include "sample/writers/byte_writer.h"

std::string WriteWave(const std::vector<std::int16_t>& samples, int rate) {
    constexpr unsigned kPcm = 1, kChannels = 1, kSampleSize = 2;
    const std::size_t size = samples.size() * kSampleSize;
    ByteWriter out;
    out.Bytes("RIFF").I32(36 + size).Bytes("WAVEfmt ").I32(16).U16(kPcm).U16(kChannels);
    out.I32(rate).I32(rate * kSampleSize).U16(kSampleSize).U16(kSampleSize * 8).Bytes("data").I32(size);
    return out.Records(samples).Done();
}
