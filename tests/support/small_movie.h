// Writes small movies for tests. Each frame has one plain colour, and a tone sounds until the last frame,
// which is silent.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "core/byte_writer.h"

// Builds an AVI file in memory. `Write` first collects the main header and a track for the
// picture, plus one for the sound if `hasSound` is set. Then it adds a picture chunk and, with
// sound, a sound chunk for each frame in turn. `Chunk` puts a name and a length before its bytes,
// so inner chunks must be complete before the lists around them are made.
struct SmallMovie {
    static constexpr int kWidth = 64, kHeight = 32;
    static constexpr int kFramesPerSecond = 10, kSoundRate = 8000;

    std::vector<std::uint32_t> colors;  // The colour of each frame, as 0xRRGGBB.
    bool hasSound = true;

    // Returns the bytes of an uncompressed AVI file.
    std::string Write() const {
        const auto count = static_cast<unsigned>(colors.size());
        StringWriter header, movie;
        header.U32(1000000 / kFramesPerSecond).Skip(8).U32(0x100).U32(count).Skip(4);
        header.U32(hasSound ? 2 : 1).Skip(4).U32(kWidth).U32(kHeight).Skip(16);
        std::string tracks = Chunk("avih", header.GetBytes());

        StringWriter pixels;
        pixels.U32(40).U32(kWidth).U32(kHeight).U16(1).U16(24).Skip(24);
        tracks += Track("vids", kFramesPerSecond, count, 0, pixels.GetBytes());
        StringWriter samples;
        samples.U16(1).U16(1).U32(kSoundRate).U32(kSoundRate * 2).U16(2).U16(16);
        if (hasSound) tracks += Track("auds", kSoundRate, count * kSamplesPerFrame, 2, samples.GetBytes());

        for (unsigned i = 0; i < count; ++i) {
            StringWriter picture, sound;
            // Pixels are stored as blue, green, red. AVI rows fill a multiple of 4 bytes: 64 * 3 =
            // 192 needs no padding, but another width may.
            for (int pixel = 0; pixel < kWidth * kHeight; ++pixel)
                picture.U8(colors[i]).U8(colors[i] >> 8).U8(colors[i] >> 16);
            // The sign changes every 10 samples, so a period has 20 samples, which is 400 Hz at
            // 8000 samples per second. 65536 - 16000 is -16000 in 16 bits.
            for (int j = 0; j < kSamplesPerFrame; ++j)
                sound.U16(i + 1 == count ? 0 : j / 10 % 2 == 0 ? 16000 : 65536 - 16000);
            movie.Bytes(Chunk("00db", picture.GetBytes()));
            if (hasSound) movie.Bytes(Chunk("01wb", sound.GetBytes()));
        }
        return Chunk("RIFF",
                     "AVI " + Chunk("LIST", "hdrl" + tracks) + Chunk("LIST", "movi" + movie.GetBytes()));
    }

private:
    static constexpr int kSamplesPerFrame = kSoundRate / kFramesPerSecond;

    // No pad byte is added, which RIFF requires after an odd length. The chunks made here all have
    // even lengths.
    static std::string Chunk(const std::string& name, const std::string& bytes) {
        StringWriter chunk;
        return chunk.Bytes(name).U32(bytes.size()).Bytes(bytes).GetBytes();
    }
    static std::string Track(const std::string& kind, int rate, unsigned length, int sampleSize,
                             const std::string& format) {
        StringWriter track;
        track.Bytes(kind).Skip(16).U32(1).U32(rate).Skip(4).U32(length).Skip(8).U32(sampleSize).Skip(8);
        return Chunk("LIST", "strl" + Chunk("strh", track.GetBytes()) + Chunk("strf", format));
    }
};
