// Writes small movies: a plain colour after the other, and a tone that falls silent with the last of them.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "sample/writers/byte_writer.h"

struct SmallMovie {
    static constexpr int kWidth = 64, kHeight = 32;
    static constexpr int kPicturesASecond = 10, kSoundRate = 8000;

    std::vector<std::uint32_t> colors;  // 0xRRGGBB, one a picture
    bool hasSound = true;

    // An AVI file of plain pixels and samples.
    std::string Write() const {
        const auto count = static_cast<unsigned>(colors.size());
        ByteWriter header, movie;
        header.I32(1000000 / kPicturesASecond).Zeros(8).I32(0x100).I32(count).Zeros(4);
        header.I32(hasSound ? 2 : 1).Zeros(4).I32(kWidth).I32(kHeight).Zeros(16);
        std::string tracks = Chunk("avih", header.Done());

        ByteWriter pixels;
        pixels.I32(40).I32(kWidth).I32(kHeight).U16(1).U16(24).Zeros(24);
        tracks += Track("vids", kPicturesASecond, count, 0, pixels.Done());
        ByteWriter samples;
        samples.U16(1).U16(1).I32(kSoundRate).I32(kSoundRate * 2).U16(2).U16(16);
        if (hasSound) tracks += Track("auds", kSoundRate, count * kPart, 2, samples.Done());

        for (unsigned i = 0; i < count; ++i) {
            ByteWriter picture, sound;
            for (int pixel = 0; pixel < kWidth * kHeight; ++pixel)
                picture.U8(colors[i]).U8(colors[i] >> 8).U8(colors[i] >> 16);
            for (int j = 0; j < kPart; ++j)
                sound.U16(i + 1 == count ? 0 : j / 10 % 2 == 0 ? 16000 : 65536 - 16000);
            movie.Bytes(Chunk("00db", picture.Done()));
            if (hasSound) movie.Bytes(Chunk("01wb", sound.Done()));
        }
        return Chunk("RIFF", "AVI " + Chunk("LIST", "hdrl" + tracks) + Chunk("LIST", "movi" + movie.Done()));
    }

private:
    static constexpr int kPart = kSoundRate / kPicturesASecond;  // samples for each picture

    static std::string Chunk(const std::string& name, const std::string& bytes) {
        ByteWriter chunk;
        return chunk.Bytes(name).I32(bytes.size()).Bytes(bytes).Done();
    }
    static std::string Track(const std::string& kind, int rate, unsigned length, int sampleSize,
                             const std::string& format) {
        ByteWriter track;
        track.Bytes(kind).Zeros(16).I32(1).I32(rate).Zeros(4).I32(length).Zeros(8).I32(sampleSize).Zeros(8);
        return Chunk("LIST", "strl" + Chunk("strh", track.Done()) + Chunk("strf", format));
    }
};
