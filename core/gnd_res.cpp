// Layout of a ".gnd" file (little-endian):
//   "KVGN", version u8 (1) and u8 (7 or higher), width i32, height i32, zoom f32
//   texture count i32, size of a texture name i32, texture names
//   light map count i32, 12 unused bytes
//   in version 1.7: light maps of 256 bytes each
//   from version 1.8: for each light map four block indexes i32; block count i32, blocks of 40 bytes each
//   surface count i32, surfaces, cubes row by row
#include "core/gnd_res.h"

#include "core/byte_reader.h"

namespace {

constexpr std::size_t kBlockSize = 40;
constexpr int kTexels = 64;

// Reads `count` records of `size` bytes without copying them. Returns false if the file is too short.
bool TakeRecords(ByteReader& in, std::int64_t count, std::size_t size,
                 std::span<const std::uint8_t>& records) {
    if (count < 0 || !in.HasBytesFor(count, size)) return false;
    records = in.Bytes(count * size);
    return true;
}

// Returns a value of a block. A block contains the brightness, or one colour channel, of the 64 texels of a
// light map. Each value is stored in 5 bits, the highest bit first, and stands for 0 to 248.
std::uint8_t UnpackBlockValue(std::span<const std::uint8_t> block, int index) {
    const int bit = index * 5;
    const std::size_t byte = bit / 8;
    const unsigned next = byte + 1 < block.size() ? block[byte + 1] : 0;
    const unsigned pair = static_cast<unsigned>(block[byte]) << 8 | next;
    return static_cast<std::uint8_t>((pair >> (11 - bit % 8) & 31) * 8);
}

}  // namespace

bool CGndRes::Load(const char* path) {
    Reset();
    if (m_file.Open(path)) {
        ByteReader in(m_file.Bytes());
        if (Read(in)) return true;
    }
    Reset();
    return false;
}

void CGndRes::Reset() {
    m_textureNames.clear();
    m_lightmaps = m_lightmapRefs = m_lightmapBlocks = m_surfaces = m_cubes = {};
    m_width = m_height = m_lightmapCount = m_surfaceCount = 0;
    m_file.Close();
}

bool CGndRes::Read(ByteReader& in) {
    if (in.FixedText(4) != "KVGN") return false;
    const std::uint8_t major = in.U8();
    const std::uint8_t minor = in.U8();
    if (major != 1 || minor < 7) return false;
    m_width = in.I32();
    m_height = in.I32();
    m_zoom = in.F32();
    if (m_width < 0 || m_height < 0 || (m_width == 0) != (m_height == 0)) return false;

    const std::int32_t textures = in.I32();
    const std::int32_t nameSize = in.I32();
    if (textures < 0 || (textures > 0 && nameSize <= 0) || !in.HasBytesFor(textures, nameSize)) return false;
    for (std::int32_t i = 0; i < textures; ++i) m_textureNames.push_back(in.FixedText(nameSize));

    if (!ReadLightmaps(in, minor)) return false;
    m_surfaceCount = in.I32();
    return TakeRecords(in, m_surfaceCount, sizeof(GndSurface), m_surfaces) &&
           TakeRecords(in, std::int64_t{m_width} * m_height, sizeof(GndCube), m_cubes);
}

bool CGndRes::ReadLightmaps(ByteReader& in, int minor) {
    m_lightmapCount = in.I32();
    in.Skip(12);
    if (minor == 7) return TakeRecords(in, m_lightmapCount, sizeof(Lightmap), m_lightmaps);
    return TakeRecords(in, m_lightmapCount, sizeof(GndLightmapRef), m_lightmapRefs) &&
           TakeRecords(in, in.I32(), kBlockSize, m_lightmapBlocks);
}

std::string CGndRes::GetTextureName(int index) const {
    return static_cast<std::size_t>(index) < m_textureNames.size() ? m_textureNames[index] : std::string();
}

void CGndRes::GetLightmap(int index, Lightmap& out) const {
    out.fill(0);
    if (index < 0 || index >= m_lightmapCount) return;
    if (!m_lightmaps.empty()) {
        out = Record<Lightmap>(m_lightmaps, index);
        return;
    }
    const auto ref = Record<GndLightmapRef>(m_lightmapRefs, index);
    for (int channel = 0; channel < 4; ++channel) {
        const auto block = static_cast<std::uint32_t>(ref.block[channel]);
        if (block >= m_lightmapBlocks.size() / kBlockSize) continue;
        const auto values = m_lightmapBlocks.subspan(block * kBlockSize, kBlockSize);
        for (int i = 0; i < kTexels; ++i) {
            const int texel = i / 8 + i % 8 * 8;  // Blocks are stored column by column.
            out[channel == 0 ? texel : kTexels + 3 * texel + channel - 1] = UnpackBlockValue(values, i);
        }
    }
}
