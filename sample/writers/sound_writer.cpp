/*
 * Builds a WAV file in memory from 16-bit samples.
 */
#include "sample/writers/sound_writer.h"

#include "core/byte_writer.h"

std::string WriteWave(const std::vector<std::int16_t>& samples, int rate) {
    constexpr unsigned kPcm = 1, kChannels = 1, kSampleSize = 2;
    const std::size_t size = samples.size() * kSampleSize;
    StringWriter out;
    // The RIFF size omits its own first 8 bytes, so 36 of the 44 header bytes count.
    out.Bytes("RIFF").U32(36 + size).Bytes("WAVEfmt ").U32(16).U16(kPcm).U16(kChannels);
    out.U32(rate).U32(rate * kSampleSize).U16(kSampleSize).U16(kSampleSize * 8).Bytes("data").U32(size);
    return out.Records(samples).GetBytes();
}
