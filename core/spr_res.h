// Sprite sheets (".spr"): images and their palette. An image either uses the palette or has true colours. The
// action file (".act") of a sprite tells which images are drawn, and where.
#pragma once

#include <cstdint>
#include <vector>

#include "core/palette.h"
#include "core/res.h"
#include "core/texture_source.h"

class ByteReader;

// The detail setting can halve the width or the height of all sprite images to save memory. Images that are
// already loaded keep their size.
extern bool g_halfSprWidth;
extern bool g_halfSprHeight;

enum SprImageKind : int { kPaletteImage = 0, kTrueColorImage = 1 };

struct SprImage {
    std::uint16_t width = 0;  // The stored width, after halving.
    std::uint16_t height = 0;
    bool isWidthHalved = false;
    bool isHeightHalved = false;
    OwnedTexture texture;  // Only for true-colour images.
    // Only for palette images: the colour indexes from the top left on. The byte after a 0 is the number of
    // transparent pixels that the two bytes stand for (0 means one). The data always covers width * height
    // pixels.
    std::vector<std::uint8_t> data;

    int DrawnWidth() const { return isWidthHalved ? 2 * width : width; }
    int DrawnHeight() const { return isHeightHalved ? 2 * height : height; }
};

class CSprRes : public CRes {
public:
    ~CSprRes() override { CSprRes::Reset(); }
    CRes* Clone() const override { return new CSprRes; }
    bool Load(const char* path) override;
    void Reset() override;

    const Palette& GetPalette() const { return m_palette; }
    // Returns null if there is no such image. The address stays valid while the sheet is loaded.
    const SprImage* GetImage(SprImageKind kind, int index) const;
    int GetImageCount(SprImageKind kind) const;

    // Decode and encode the run-length code of `SprImage::data`.
    static std::vector<std::uint8_t> DecodeRle(const std::vector<std::uint8_t>& code, int width, int height);
    static std::vector<std::uint8_t> EncodeRle(const std::vector<std::uint8_t>& indexes);
    // Keeps only every second column, every second row, or both.
    static std::vector<std::uint8_t> HalveImage(const std::vector<std::uint8_t>& indexes, int width,
                                                int height, bool halveWidth, bool halveHeight);

private:
    bool Read(ByteReader& in, int version);
    static bool ReadPaletteImage(ByteReader& in, int version, SprImage& image, std::size_t& missingPixels);
    static bool ReadTrueColorImage(ByteReader& in, SprImage& image);
    static bool CompleteRle(std::vector<std::uint8_t>& code, std::size_t pixels, std::size_t& missingPixels);
    static void ApplyHalfSizeOptions(SprImage& image);

    Palette m_palette{};
    std::vector<SprImage> m_images[2];
};
