// Writes images: textures, window images and guild emblems.
#pragma once

#include <array>
#include <cstdint>
#include <string>
#include <vector>

struct Picture {
    int width = 0;
    int height = 0;
    std::vector<std::uint32_t> pixels{};  // 0xAARRGGBB, top row first
};

std::string WriteBmp(const Picture& picture);           // 24 bits
std::string WriteScrambledBmp(const Picture& picture);  // 24 bits
std::string WriteTga(const Picture& picture);           // 32 bits with alpha
std::string WriteJpg(const Picture& picture);
std::string WriteEmblem(const std::string& bmp);  // `bmp` holds an image of 24 x 24 pixels.

struct IndexedPicture {
    int width = 0;
    int height = 0;
    std::vector<std::uint8_t> pixels{};       // colour indexes, top row first
    std::array<std::uint32_t, 256> colors{};  // 0xRRGGBB
};
std::string WriteIndexedBmp(const IndexedPicture& picture);
std::string WriteScrambledIndexedBmp(const IndexedPicture& picture);
