// Guild emblems (".ebm"): compressed images of 24 x 24 pixels. The server sends these files, and the game
// stores them unchanged beside the data folder.
#pragma once

#include "core/bitmap_res.h"

class CEmblemRes : public CRes {
public:
    static constexpr int kSize = 24;  // Width and height in pixels.
    // The limit for the size of the file, and for the uncompressed image in it.
    static constexpr std::size_t kMaxBytes = 8192;

    CRes* Clone() const override { return new CEmblemRes; }
    // Loads a damaged emblem as a white image. Fails only if the file is missing.
    bool Load(const char* path) override;
    void Reset() override { m_bitmap.Reset(); }
    // Shows no error, because the server may not have sent the emblem yet.
    void OnLoadError(const char*) override {}

    CBitmapRes m_bitmap;

private:
    friend bool IsEmblem(std::span<const std::uint8_t> bytes);
    bool Uncompress(std::span<const std::uint8_t> bytes);
};

// Returns whether `CEmblemRes` can show these bytes.
bool IsEmblem(std::span<const std::uint8_t> bytes);
// Makes an emblem from a BMP file. Returns nothing if the file is no image of the right size.
std::vector<std::uint8_t> PackEmblem(std::span<const std::uint8_t> picture);

// Returns the image of an emblem file, or null if there is no such file yet.
CBitmapRes* GetEmblemPicture(const char* fileName);
