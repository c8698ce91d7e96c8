// Layout of a ".spr" file (little-endian):
//   "SP", version u16, number of palette images u16
//   from version 0x200: number of true-colour images u16
//   the images
//   from version 0x101: the palette, in the last 1024 bytes
#include "core/spr_res.h"

#include "core/argb.h"
#include "core/byte_reader.h"
#include "core/error_msg.h"
#include "core/file.h"

// Both options are applied during loading. Images in memory keep their size until they are loaded
// again.
bool g_halfSprWidth = false;
bool g_halfSprHeight = false;

namespace {

// "SP" as a little-endian number: "S" is 0x53 and "P" is 0x50.
constexpr std::uint16_t kSpriteMagic = 0x5053;
constexpr std::size_t kPaletteBytes = 1024;

}  // namespace

bool CSprRes::Load(const char* path) {
    Reset();
    CFile file;
    if (!file.Open(path)) return false;
    ByteReader in(file.Bytes());
    const std::uint16_t magic = in.U16();
    const std::uint16_t version = in.U16();
    if (magic != kSpriteMagic) {
        ErrorMsg("Illegal File Format");
        ErrorMsg(path);
        return false;
    }
    if (version > 0x201) {
        ErrorMsg("Unsupported Version. Content may be corrupted");
        return false;
    }

    auto images = file.Bytes().subspan(in.Position());
    m_palette = {};
    // The palette is cut off before the images are read, so a damaged image can't take its bytes
    // for pixels.
    if (version >= 0x101) {
        if (images.size() < kPaletteBytes) return false;
        ConvertPalette(m_palette.data(), images.last(kPaletteBytes).data(),
                       static_cast<int>(m_palette.size()));
        images = images.first(images.size() - kPaletteBytes);
    }
    ByteReader body(images);
    if (Read(body, version)) return true;
    // Some images may already be filled. A failed load has to leave the object empty.
    Reset();
    return false;
}

// The texture source is told the address ranges of the palette images and the palette. This must
// come before the images are cleared, while their addresses still belong to them. The textures of
// true-colour images go with the images.
void CSprRes::Reset() {
    if (const auto& images = m_images[kPaletteImage]; !images.empty()) {
        GetTextureSource().ForgetSprites(images.data(), images.data() + images.size());
        GetTextureSource().ForgetSprites(&m_palette, &m_palette + 1);
    }
    for (auto& images : m_images) images.clear();
}

bool CSprRes::Read(ByteReader& in, int version) {
    const std::uint16_t paletteImages = in.U16();
    const std::uint16_t trueColorImages = version >= 0x200 ? in.U16() : 0;
    // An image takes at least four bytes, for its width and height. Without this check, a damaged
    // header could request up to 131070 images that the file doesn't contain.
    if (!in.HasBytesFor(paletteImages + trueColorImages, 4)) return false;

    std::size_t missingPixels = 0;  // In all images together.
    m_images[kPaletteImage].resize(paletteImages);
    for (SprImage& image : m_images[kPaletteImage]) {
        if (!ReadPaletteImage(in, version, image, missingPixels)) return false;
    }
    m_images[kTrueColorImage].resize(trueColorImages);
    for (SprImage& image : m_images[kTrueColorImage]) {
        if (!ReadTrueColorImage(in, image)) return false;
    }
    return in.Ok();
}

bool CSprRes::ReadPaletteImage(ByteReader& in, int version, SprImage& image, std::size_t& missingPixels) {
    image.width = in.U16();
    image.height = in.U16();
    // Widened before multiplying, because 65535 * 65535 doesn't fit in an int.
    const std::size_t pixels = std::size_t{image.width} * image.height;
    const bool isCoded = version >= 0x201;
    // From version 0x201, the pixels are run-length coded and preceded by their length in bytes.
    // Older files have one plain byte per pixel, so 40 x 30 pixels take 1200 bytes.
    const auto bytes = in.Bytes(isCoded ? in.U16() : pixels);
    if (!in.Ok()) return false;

    std::vector<std::uint8_t> data(bytes.begin(), bytes.end());
    if (isCoded && !CompleteRle(data, pixels, missingPixels)) return false;
    if (!g_halfSprWidth && !g_halfSprHeight) {
        // The data is kept run-length coded for all versions, so its users needn't know the
        // version.
        image.data = isCoded ? std::move(data) : EncodeRle(data);
        return true;
    }
    // Halving needs plain pixels, so coded data is decoded first and encoded again afterwards.
    if (isCoded) data = DecodeRle(data, image.width, image.height);
    image.data = EncodeRle(HalveImage(data, image.width, image.height, g_halfSprWidth, g_halfSprHeight));
    // Must come last, because the steps above need the full width and height.
    ApplyHalfSizeOptions(image);
    return true;
}

// Reads pixels of four bytes (alpha, blue, green, red), the bottom row first.
bool CSprRes::ReadTrueColorImage(ByteReader& in, SprImage& image) {
    image.width = in.U16();
    image.height = in.U16();
    const std::size_t width = image.width;
    const std::size_t height = image.height;
    const auto bytes = in.Bytes(width * height * 4);
    if (!in.Ok()) return false;

    std::vector<std::uint32_t> pixels(width * height);
    const std::uint8_t* from = bytes.data();
    // Fills the buffer from its last row to its first, which turns the picture upright. Without
    // pixels, start and end are equal, and the loop is skipped.
    for (std::uint32_t* row = pixels.data() + pixels.size(); row != pixels.data();) {
        row -= width;
        for (std::size_t x = 0; x < width; ++x, from += 4) row[x] = Argb(from[0], from[3], from[2], from[1]);
    }
    // Keeps the full size of the pixels, while the texture gets the halved one: with both options,
    // a picture of 65 x 40 goes into a texture of 32 x 20.
    const PictureView picture{image.width, image.height, pixels.data()};
    ApplyHalfSizeOptions(image);
    // Halving turns a size of 1 into 0. Such an image has no texture.
    if (image.width > 0 && image.height > 0) {
        image.texture.reset(GetTextureSource().CreateSpriteTexture(image.width, image.height, picture));
    }
    return true;
}

// The options are stored with each image, because the globals may change while it is in memory.
// Odd sizes are rounded down.
void CSprRes::ApplyHalfSizeOptions(SprImage& image) {
    image.isWidthHalved = g_halfSprWidth;
    image.isHeightHalved = g_halfSprHeight;
    if (g_halfSprWidth) image.width /= 2;
    if (g_halfSprHeight) image.height /= 2;
}

const SprImage* CSprRes::GetImage(SprImageKind kind, int index) const {
    if (kind < kPaletteImage || kind > kTrueColorImage) return nullptr;
    const auto& images = m_images[kind];
    // A negative index becomes a huge unsigned number, so one comparison rejects it too.
    return static_cast<std::size_t>(index) < images.size() ? &images[index] : nullptr;
}

// `kind` is used as an index and must be kPaletteImage or kTrueColorImage.
int CSprRes::GetImageCount(SprImageKind kind) const { return static_cast<int>(m_images[kind].size()); }
