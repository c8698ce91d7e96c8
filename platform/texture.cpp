/*
 * Keeps the texels of a texture in main memory, with optional smaller levels, and records which
 * parts have changed. Colours are passed as ARGB and converted to the texture's format. `SetColor`
 * and `Fill` write only the first level, so `MarkChanged` has to follow: it records the part and
 * computes the smaller levels again. `CopyFrom` does that itself.
 */
#include <algorithm>
#include <cstring>
#include <new>

#include "platform/gl_textures.h"
#include "platform/graphics.h"

namespace platform {

namespace {

int BytesPerTexel(TexelFormat format) { return format == TexelFormat::A8R8G8B8 ? 4 : 2; }

// A texel of two bytes fills the low half of the value on a little-endian processor, and the upper
// half stays 0.
std::uint32_t Load(const std::uint8_t* texel, int size) {
    std::uint32_t value = 0;
    std::memcpy(&value, texel, size);
    return value;
}

// Returns the average of four colours. Transparent ones count only for the alpha.
std::uint32_t AverageColors(const std::uint32_t (&argb)[4]) {
    std::uint32_t alpha = 0, channels[3] = {};
    for (const std::uint32_t color : argb) {
        alpha += color >> 24;
        // Weighted by alpha, so one opaque red texel among three transparent ones stays fully red,
        // while the alpha becomes (255 + 2) / 4 = 64.
        for (int i = 0; i < 3; ++i) channels[i] += (color >> 8 * i & 0xff) * (color >> 24);
    }
    // Without any alpha, the division below would be by zero.
    if (alpha == 0) return 0;
    std::uint32_t mean = (alpha + 2) / 4 << 24;
    for (int i = 0; i < 3; ++i) mean |= (channels[i] + alpha / 2) / alpha << 8 * i;
    return mean;
}

}  // namespace

// Returns the part of the next level that `rect` touches. It rounds outwards, so 3 to 6 becomes 1
// to 3. The limits matter for odd sizes: after a level 5 wide comes one 2 wide, but a right edge
// of 5 would give 3.
Rect Texture::Halved(const Rect& rect, int width, int height) {
    return {rect.left / 2, rect.top / 2, std::min((rect.right + 1) / 2, width),
            std::min((rect.bottom + 1) / 2, height)};
}

Texture::Texture(TexelFormat format, int width, int height, bool mipLevels) : m_format(format) {
    ++s_changes;
    const int texelSize = BytesPerTexel(format);
    m_changed = {{0, 0, width, height}};
    // The first level is made at any size, the others only while both sides are longer than 1. So
    // 16 x 4 is followed by 8 x 2, and no 4 x 1 is made.
    do {
        // The system provides cleared memory, which costs nothing until something is written into it.
        auto* texels = static_cast<std::uint8_t*>(std::calloc(std::size_t{1} * width * height, texelSize));
        if (texels == nullptr) throw std::bad_alloc();
        m_levels.emplace_back(width, height).texels.reset(texels);
        width /= 2;
        height /= 2;
    } while (mipLevels && std::min(width, height) > 1);
}

Texture::~Texture() { TextureUploads::Retire(m_device, m_name); }

std::uint32_t Texture::GetColor(int x, int y) const {
    const int size = BytesPerTexel(m_format);
    return FromTexel(m_format,
                     Load(m_levels[0].texels.get() + (std::size_t{1} * y * Width() + x) * size, size));
}

// The position must lie within the texture, because it isn't checked here.
void Texture::SetColor(int x, int y, std::uint32_t argb) {
    const std::uint32_t texel = ToTexel(m_format, argb);
    const int size = BytesPerTexel(m_format);
    std::memcpy(m_levels[0].texels.get() + (std::size_t{1} * y * Width() + x) * size, &texel, size);
}

void Texture::Fill(const Rect& rect, std::uint32_t argb) {
    const std::uint32_t texel = ToTexel(m_format, argb);
    for (int y = rect.top; y < rect.bottom; ++y) {
        if (BytesPerTexel(m_format) == 4)
            std::fill_n(Row<std::uint32_t>(y, rect.left), rect.Width(), texel);
        else
            std::fill_n(Row<std::uint16_t>(y, rect.left), rect.Width(), static_cast<std::uint16_t>(texel));
    }
}

// An empty part isn't contained, which also keeps `CopyFrom` from dividing by 0.
bool Texture::Contains(const Rect& rect) const {
    return !rect.IsEmpty() && rect.left >= 0 && rect.top >= 0 && rect.right <= Width() &&
           rect.bottom <= Height();
}

bool Texture::CopyFrom(const Texture& source, const Rect& from, const Rect& to) {
    if (!source.Contains(from) || !Contains(to)) return false;
    for (int y = 0; y < to.Height(); ++y) {
        // Takes the nearest texel without blending. From 2 rows to 4, the rows read are 0, 0, 1,
        // 1; from 4 to 2, they are 0 and 2. The formats may differ, because each colour passes
        // through ARGB.
        const int sourceY = from.top + y * from.Height() / to.Height();
        for (int x = 0; x < to.Width(); ++x)
            SetColor(to.left + x, to.top + y,
                     source.GetColor(from.left + x * from.Width() / to.Width(), sourceY));
    }
    MarkChanged(to);
    return true;
}

void Texture::MarkChanged(const Rect& rect) {
    // The part may reach beyond the texture. If nothing of it lies inside, nothing happens.
    Rect part = {std::max(rect.left, 0), std::max(rect.top, 0), std::min(rect.right, Width()),
                 std::min(rect.bottom, Height())};
    if (part.IsEmpty()) return;
    ++s_changes;
    AddChange(part);
    // Each level is computed from the one before, so they must go from large to small. Otherwise,
    // old texels would be averaged.
    for (std::size_t i = 1; i < m_levels.size(); ++i) {
        part = Halved(part, m_levels[i].width, m_levels[i].height);
        Shrink(m_levels[i - 1], m_levels[i], part);
    }
}

// Adds a part that has changed. Parts that are close together are joined, because each one needs a call to
// the driver.
void Texture::AddChange(const Rect& part) {
    constexpr int kCall = 4096;  // Uploading this many texels costs as much as a call.
    const auto area = [](const Rect& rect) { return rect.Width() * rect.Height(); };
    for (Rect& other : m_changed) {
        const Rect both = {std::min(other.left, part.left), std::min(other.top, part.top),
                           std::max(other.right, part.right), std::max(other.bottom, part.bottom)};
        // Two parts of 10 x 10 in opposite corners of a 64 x 64 texture are joined, because 4096
        // isn't more than 100 + 100 + 4096. At 256 x 256 they stay apart, because both together
        // would cover 65536.
        if (area(both) > area(other) + area(part) + kCall) continue;
        other = both;
        return;
    }
    m_changed.push_back(part);
}

void Texture::Shrink(const Level& from, Level& to, const Rect& rect) const {
    const int size = BytesPerTexel(m_format);
    const std::size_t pitch = std::size_t{1} * from.width * size;
    for (int y = rect.top; y < rect.bottom; ++y) {
        // The texel at (x, y) is the average of four, from (2x, 2y) to (2x + 1, 2y + 1). These
        // exist only if `rect` lies within `to`, which `Halved` ensures. The last column or row of
        // an odd size isn't used.
        const std::uint8_t* source = from.texels.get() + 2 * y * pitch + 2 * rect.left * size;
        std::uint8_t* target = to.texels.get() + (std::size_t{1} * y * to.width + rect.left) * size;
        for (int x = rect.left; x < rect.right; ++x, source += 2 * size, target += size) {
            const std::uint32_t argb[4] = {FromTexel(m_format, Load(source, size)),
                                           FromTexel(m_format, Load(source + size, size)),
                                           FromTexel(m_format, Load(source + pitch, size)),
                                           FromTexel(m_format, Load(source + pitch + size, size))};
            const std::uint32_t texel = ToTexel(m_format, AverageColors(argb));
            std::memcpy(target, &texel, size);
        }
    }
}

}  // namespace platform
