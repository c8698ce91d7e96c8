/*
 * Converts between zlib-compressed emblem files and bitmaps. `Uncompress` does the decoding for
 * both `Load` and `IsEmblem`, while `PackEmblem` goes the other way and tries the picture as a
 * bitmap before it compresses it.
 */
#include "core/emblem_res.h"

#include <zlib.h>

#include "core/file.h"
#include "core/res_mgr.h"

bool CEmblemRes::Load(const char* path) {
    CFile file;
    if (!file.Open(path)) return false;
    if (!Uncompress(file.Bytes())) m_bitmap.Create(kSize, kSize);
    return true;
}

bool CEmblemRes::Uncompress(std::span<const std::uint8_t> bytes) {
    if (bytes.size() > kMaxBytes) return false;
    std::vector<std::uint8_t> picture(kMaxBytes);
    uLongf size = picture.size();
    // `uncompress` fails if the image needs more than the buffer. An image of exactly 8192 bytes
    // is refused too, so 8191 is the largest size, as in `PackEmblem`.
    if (uncompress(picture.data(), &size, bytes.data(), bytes.size()) != Z_OK || size == kMaxBytes)
        return false;
    return m_bitmap.LoadFromMemory("_emblem.bmp", std::span(picture).first(size), true);
}

bool IsEmblem(std::span<const std::uint8_t> bytes) { return CEmblemRes().Uncompress(bytes); }

std::vector<std::uint8_t> PackEmblem(std::span<const std::uint8_t> picture) {
    if (picture.size() >= CEmblemRes::kMaxBytes || !CBitmapRes().LoadFromMemory("_emblem.bmp", picture, true))
        return {};
    // `compressBound` gives the worst case. `compress` then sets `size` to the real length.
    uLongf size = compressBound(picture.size());
    std::vector<std::uint8_t> packed(size);
    if (compress(packed.data(), &size, picture.data(), picture.size()) != Z_OK) return {};
    packed.resize(size);
    return packed;
}

CBitmapRes* GetEmblemPicture(const char* fileName) {
    auto* emblem = GetResMgr()->GetIfExists<CEmblemRes>(fileName);
    return emblem != nullptr ? &emblem->m_bitmap : nullptr;
}
