// Writes an image file, so that a developer can look at what a test has drawn.
#pragma once

#include <zlib.h>

#include <cstdint>
#include <cstdio>
#include <string>
#include <vector>

// `pixels` are 0xRRGGBB, with the top row first. `path` may be outside the client folder.
inline void SavePng(const std::string& path, int width, int height,
                    const std::vector<std::uint32_t>& pixels) {
    const auto number = [](std::uint32_t value) {
        std::string bytes;
        for (int shift = 24; shift >= 0; shift -= 8) bytes += static_cast<char>(value >> shift);
        return bytes;
    };
    std::string rows;
    for (int y = 0; y < height; ++y) {
        rows += '\0';  // Each row begins with its filter type: none.
        for (int x = 0; x < width; ++x) rows += number(pixels[std::size_t{1} * y * width + x]).substr(1);
    }
    uLongf size = compressBound(rows.size());
    std::string packed(size, '\0');
    compress(reinterpret_cast<Bytef*>(packed.data()), &size, reinterpret_cast<const Bytef*>(rows.data()),
             rows.size());
    packed.resize(size);

    std::FILE* file = std::fopen(path.c_str(), "wb");
    if (file == nullptr) return;
    std::fwrite("\x89PNG\r\n\x1a\n", 1, 8, file);
    const auto chunk = [&](const std::string& kind, const std::string& data) {
        const std::string body = kind + data;
        const auto crc = crc32(0, reinterpret_cast<const Bytef*>(body.data()), body.size());
        const std::string whole =
            number(static_cast<std::uint32_t>(data.size())) + body + number(static_cast<std::uint32_t>(crc));
        std::fwrite(whole.data(), 1, whole.size(), file);
    };
    chunk("IHDR", number(width) + number(height) + std::string("\x08\x02\0\0\0", 5));
    chunk("IDAT", packed);
    chunk("IEND", {});
    std::fclose(file);
}
