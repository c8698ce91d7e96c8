/*
 * Fills the palette from the first 1024 bytes of a file, and makes the texture source forget the
 * palette's address when it is destroyed.
 */
#include "core/palette_res.h"

#include "core/byte_reader.h"
#include "core/file.h"
#include "core/texture_source.h"

CPaletteRes::~CPaletteRes() { GetTextureSource().ForgetSprites(&m_palette, &m_palette + 1); }

bool CPaletteRes::Load(const char* path) {
    CFile file;
    if (!file.Open(path)) return false;
    ByteReader in(file.Bytes());
    const auto entries = in.Bytes(m_palette.size() * 4);
    // A shorter file fails here, before `m_palette` is changed.
    if (!in.Ok()) return false;
    ConvertPalette(m_palette.data(), entries.data(), static_cast<int>(m_palette.size()));
    return true;
}
