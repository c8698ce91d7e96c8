/*
 * Turns image files into 32-bit pixels and keeps an optional tinted copy beside them. Loading from
 * disk passes the bytes on to the loader from memory, which clears the object, picks a reader by
 * the extension and clears again on failure. Pixel lookups use the untinted image, and the copy
 * lasts until it is freed or the object is reset.
 */
#include "core/bitmap_res.h"

#include <algorithm>
#include <string>

#include "core/argb.h"
#include "core/error_msg.h"
#include "core/file.h"
#include "platform/jpeg.h"
#include "platform/letter_case.h"

namespace {

constexpr std::uint32_t kOpaque = 0xff000000;
constexpr std::uint32_t kOutside = 0x00ff0000;
constexpr std::uint32_t kMagenta = 0x00ff00ff;
constexpr std::uint32_t kTransparentGrey = 0x000a0a0a;

std::uint32_t Tinted(std::uint32_t pixel, int type) {
    // Magenta stays as it is, whatever its alpha, so that code which treats it as transparent
    // still finds it in the copy.
    if ((pixel & ~kOpaque) == kMagenta) return pixel;
    const std::uint32_t sum = (pixel >> 16 & 0xff) + (pixel >> 8 & 0xff) + (pixel & 0xff);
    // The average is raised to at least 100, so dark pixels become mid-grey. For type 1,
    // 0xff306090 has the sum 288 and the average 96, which becomes 100; the result is 0xffc86464.
    const std::uint32_t grey = std::max(sum / 3, 100u);
    const std::uint32_t red = type == 1 ? 200 : grey;
    const std::uint32_t green = type == 2 ? 200 : grey;
    const std::uint32_t blue = type == 3 ? 200 : grey;
    return Argb(pixel >> 24, red, green, blue);
}

}  // namespace

bool CBitmapRes::Load(const char* path) {
    CFile file;
    return path != nullptr && file.Open(path) && LoadFromMemory(path, file.Bytes());
}

void CBitmapRes::Reset() {
    m_pixels = {};
    m_tinted = {};
    m_width = m_height = 0;
    m_hasAlpha = false;
}

bool CBitmapRes::LoadFromMemory(const char* name, std::span<const std::uint8_t> bytes, bool isEmblem) {
    Reset();
    const std::string_view text = name;
    // Only the text after the last dot counts. `name` must not be null.
    const std::size_t dot = text.rfind('.');
    if (dot == std::string_view::npos) return false;

    const std::string extension = platform::Lowered(text.substr(dot + 1));
    bool isRead = false;
    if (extension == "bmp") {
        isRead = ReadBmp(bytes, isEmblem);
    } else if (extension == "tga") {
        isRead = ReadTga(bytes);
    } else if (extension == "jpg") {
        isRead = ReadJpg(bytes);
    } else {
        ErrorMsg("Unsupport fileformat!");
    }
    // A reader may have set the size or some pixels before it failed, so these are dropped.
    if (!isRead) Reset();
    return isRead;
}

// JPEG has no transparency, so pixels that are almost magenta become transparent.
bool CBitmapRes::ReadJpg(std::span<const std::uint8_t> bytes) {
    platform::JpegPicture picture;
    if (!platform::DecodeJpeg(bytes, picture)) return false;
    m_width = picture.width;
    m_height = picture.height;
    m_pixels.reserve(picture.pixels.size() / 3);
    // The bytes come as blue, green, red. The bound skips an incomplete triple at the end.
    for (std::size_t i = 0; i + 2 < picture.pixels.size(); i += 3) {
        const std::uint32_t blue = picture.pixels[i];
        const std::uint32_t green = picture.pixels[i + 1];
        const std::uint32_t red = picture.pixels[i + 2];
        // Lossy compression shifts colours slightly, hence the tolerance: red 254, green 3, blue
        // 255 becomes transparent, but green 4 stays opaque. `m_hasAlpha` remains false even so.
        const bool isMagenta = red >= 254 && green <= 3 && blue >= 254;
        m_pixels.push_back(isMagenta ? kTransparentGrey : Argb(255, red, green, blue));
    }
    return true;
}

std::uint32_t CBitmapRes::GetColor(int x, int y) const {
    const bool isInside = x >= 0 && x < m_width && y >= 0 && y < m_height;
    return isInside ? m_pixels[static_cast<std::size_t>(y) * m_width + x] : kOutside;
}

void CBitmapRes::Create(int width, int height) {
    Reset();
    m_width = width;
    m_height = height;
    // The cast widens before the multiplication, so the product isn't computed as int.
    m_pixels.assign(static_cast<std::size_t>(width) * height, 0xffffffff);
}

bool CBitmapRes::MakeTinted(int type) {
    // An existing copy is kept even if `type` differs; call `FreeTinted` first to change the
    // colour. An empty image also gives false.
    if (m_pixels.empty() || !m_tinted.empty()) return false;
    m_tinted.resize(m_pixels.size());
    std::transform(m_pixels.begin(), m_pixels.end(), m_tinted.begin(),
                   [type](std::uint32_t pixel) { return Tinted(pixel, type); });
    return true;
}
