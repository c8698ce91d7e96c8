#include "sample/writers/font_writer.h"

#include "core/byte_writer.h"

std::string WriteEmbeddedFont(std::string_view trueType) {
    constexpr unsigned kVersion = 0x00020001, kMagic = 0x504c;
    constexpr unsigned kDefaultCharset = 1, kNormalWeight = 400;
    constexpr std::size_t kFixedSize = 82, kTextsSize = 18;
    StringWriter out;
    out.U32(kFixedSize + kTextsSize + trueType.size());
    out.U32(trueType.size());
    out.U32(kVersion).U32(0);  // No flags: the font is neither compressed nor encrypted.
    out.Skip(10);  // The PANOSE numbers, which describe the design of the font. They may all be 0.
    out.U8(kDefaultCharset).U8(0).U32(kNormalWeight).U16(0).U16(kMagic);
    out.Skip(4 * 4 + 2 * 4 + 4 + 4 * 4);  // scripts, code pages, checksum, reserved
    // The lengths of the font's names, and of the list of pages that may use the font. All lengths are 0, and
    // there are two bytes of padding before each one.
    out.Skip(kTextsSize + 2);
    return out.Bytes(trueType).GetBytes();
}
