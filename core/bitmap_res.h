// Images (".bmp", ".tga", ".jpg") as 32-bit pixels.
#pragma once

#include <cstdint>
#include <span>
#include <vector>

#include "core/res.h"

class CBitmapRes : public CRes {
public:
    CRes* Clone() const override { return new CBitmapRes; }
    bool Load(const char* path) override;
    void Reset() override;
    std::size_t Size() const override { return m_pixels.size() * sizeof m_pixels[0]; }

    // The extension of `name` determines the format. An emblem must be a BMP image of 24 x 24 pixels.
    bool LoadFromMemory(const char* name, std::span<const std::uint8_t> bytes, bool isEmblem = false);

    int GetWidth() const { return m_width; }
    int GetHeight() const { return m_height; }
    std::uint32_t GetColor(int x, int y) const;  // Returns 0x00ff0000 outside the image.
    void Create(int width, int height);          // Creates an opaque white image.

    // Makes a copy in shades of one colour, for windows that draw a tinted image. `type` is 1 for red, 2 for
    // green and 3 for blue; all other numbers mean grey. Returns false if there is a copy already.
    bool MakeTinted(int type);
    void FreeTinted() { m_tinted = {}; }

    // ARGB, top row first. BMP images are opaque; code that uses them makes magenta transparent.
    std::vector<std::uint32_t> m_pixels;
    std::vector<std::uint32_t> m_tinted;
    bool m_hasAlpha = false;  // The file has an alpha channel (TGA).

private:
    bool ReadBmp(std::span<const std::uint8_t> bytes, bool isEmblem);
    bool ReadScrambledBmp(std::span<const std::uint8_t> bytes, bool isEmblem);
    bool ReadTga(std::span<const std::uint8_t> bytes);
    bool ReadJpg(std::span<const std::uint8_t> bytes);

    int m_width = 0;
    int m_height = 0;
};
