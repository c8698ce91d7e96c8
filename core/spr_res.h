// Sprite sheets (".spr"): the images that an action file places, in two kinds, and the sheet's colours.
#pragma once

#include <cstdint>
#include <vector>

#include "core/palette.h"
#include "core/res.h"
#include "core/texture_source.h"

class ByteReader;

// Half width or height of every image saves memory: the detail setting chooses, and what is loaded keeps the
// size it was loaded with.
extern bool g_halfSprWidth;
extern bool g_halfSprHeight;

enum SprImageKind : int { kPaletteImage = 0, kTrueColorImage = 1 };

struct SprImage {
    std::uint16_t width = 0;  // as stored: already halved
    std::uint16_t height = 0;
    bool isWidthHalved = false;
    bool isHeightHalved = false;
    OwnedTexture texture;  // of a true-colour image; a palette image has none
    // Of a palette image: its colour indexes from the top left on, where 0 is followed by a count and stands
    // for that many transparent pixels (0 counts as one). Always covers width * height pixels.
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
    // Null when there is no such image. Its address stays the same while the sheet is loaded.
    const SprImage* GetImage(SprImageKind kind, int index) const;
    int GetImageCount(SprImageKind kind) const;

    // The run-length code of palette images.
    static std::vector<std::uint8_t> DecodeRle(const std::vector<std::uint8_t>& code, int width, int height);
    static std::vector<std::uint8_t> EncodeRle(const std::vector<std::uint8_t>& indexes);
    // Every second column, row, or both.
    static std::vector<std::uint8_t> HalveImage(const std::vector<std::uint8_t>& indexes, int width,
                                                int height, bool halveWidth, bool halveHeight);

private:
    bool Read(ByteReader& in, int version);
    static bool ReadPaletteImage(ByteReader& in, int version, SprImage& image);
    static bool ReadTrueColorImage(ByteReader& in, SprImage& image);
    static bool CompleteRle(std::vector<std::uint8_t>& code, std::size_t pixels);
    static void NoteHalving(SprImage& image);

    Palette m_palette{};
    std::vector<SprImage> m_images[2];
};
