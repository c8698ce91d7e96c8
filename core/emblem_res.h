// Guild emblems (".ebm"): compressed pictures of 24 x 24 pixels, kept beside the data folder as the server
// sends them.
#pragma once

#include "core/bitmap_res.h"

class CEmblemRes : public CRes {
public:
    static constexpr int kSize = 24;                // pixels, both ways
    static constexpr std::size_t kMaxBytes = 8192;  // of the file, and of the picture in it

    CRes* Clone() const override { return new CEmblemRes; }
    // A damaged emblem loads as a white one; only a missing file fails.
    bool Load(const char* path) override;
    void Reset() override { m_bitmap.Reset(); }
    void OnLoadError(const char*) override {}  // it may still be on its way from the server

    CBitmapRes m_bitmap;

private:
    friend bool IsEmblem(std::span<const std::uint8_t> bytes);
    bool Uncompress(std::span<const std::uint8_t> bytes);
};

// Whether they hold what `CEmblemRes` can show.
bool IsEmblem(std::span<const std::uint8_t> bytes);
// An emblem made of a BMP file; empty when that isn't a picture of the right size.
std::vector<std::uint8_t> PackEmblem(std::span<const std::uint8_t> picture);

// The picture of an emblem's file; null while there is none.
CBitmapRes* GetEmblemPicture(const char* fileName);
