// Layout of a ".rsx" file (little-endian):
//   4 ignored bytes, version u8 and u8
//   from version 1.2: 16 unused bytes; in version 1.3: 4 more
//   shading i32, frame count i32, 20 unused bytes
//   texture count i32, texture names of 40 bytes each
//   name of the main node, 40 bytes
//   node count i32, nodes; there is a marker before and after each node
#include "core/anim_model_res.h"

#include <algorithm>

#include "core/byte_reader.h"
#include "core/error_msg.h"
#include "core/file.h"
#include "core/node_tree.h"

namespace {

constexpr std::int32_t kMarker = 0x12345678;

bool ReadMarker(ByteReader& in) {
    if (in.I32() == kMarker) return true;
    ErrorMsg("data corrupt");
    return false;
}

}  // namespace

struct C3dAnimModelRes::File {
    ByteReader in;
    std::vector<std::string> textureNames{};
};

bool C3dAnimModelRes::Load(const char* path) {
    Reset();
    CFile source;
    if (!source.Open(path)) return false;
    File file{ByteReader(source.Bytes())};
    if (Read(file)) return true;
    Reset();
    return false;
}

bool C3dAnimModelRes::Read(File& file) {
    ByteReader& in = file.in;
    in.Skip(4);
    const std::uint8_t major = in.U8();
    const std::uint8_t minor = in.U8();
    if (major == 1 && minor >= 2) in.Skip(16);
    if (major == 1 && minor == 3) in.Skip(4);
    m_shade = ModelShade{in.I32()};
    m_frameCount = in.I32();
    in.Skip(20);

    const std::int32_t textures = in.I32();
    if (textures < 0 || !in.HasBytesFor(textures, kNodeNameSize)) return false;
    for (std::int32_t i = 0; i < textures; ++i) file.textureNames.push_back(in.FixedText(kNodeNameSize));
    in.Skip(kNodeNameSize);

    const std::int32_t nodes = in.I32();
    if (nodes < 0 || !in.Ok()) return false;
    for (std::int32_t i = 0; i < nodes; ++i) {
        if (!ReadMarker(in) || !ReadNode(file) || !ReadMarker(in)) return false;
    }
    LinkNodes(m_nodes);
    return true;
}

bool C3dAnimModelRes::ReadNode(File& file) {
    ByteReader& in = file.in;
    auto node = std::make_unique<RsxNode>();
    node->name = in.FixedText(kNodeNameSize);
    node->parentName = in.FixedText(kNodeNameSize);
    const std::int32_t textures = in.I32();
    if (textures < 0 || !in.HasBytesFor(textures, 4)) return false;
    for (std::int32_t i = 0; i < textures; ++i) {
        const std::uint32_t texture = in.U32();
        if (texture >= file.textureNames.size()) return false;
        node->textures.emplace_back(GetTextureSource().Acquire(file.textureNames[texture].c_str(), false));
    }

    const std::int32_t vertices = in.I32();
    // The frames of a node without vertices are left out. They take no bytes in the file, so even a small
    // damaged file could claim billions of them.
    if (vertices > 0 && (m_frameCount < 0 || !in.HasBytesFor(m_frameCount, sizeof(Vec3)))) return false;
    node->frames.resize(vertices > 0 ? m_frameCount : 0);
    for (RsxFrame& frame : node->frames) {
        if (!in.Records(vertices, frame.vertices)) return false;
    }

    const std::int32_t texVertices = in.I32();
    node->sharedTexVertices = in.I32() != 0;
    if (texVertices < 0) return false;
    const std::size_t lists = node->sharedTexVertices ? 1 : std::max(m_frameCount, 0);
    const std::size_t kept = std::min(lists, node->frames.size());
    for (std::size_t i = 0; i < kept; ++i) {
        if (!in.Records(texVertices, node->frames[i].texVertices)) return false;
    }
    in.Skip((lists - kept) * texVertices * sizeof(TexVertex));
    if (!in.Records(in.I32(), node->faces)) return false;
    DropBrokenFaces(node->faces, std::max(vertices, 0), texVertices, node->textures.size());
    m_nodes.push_back(std::move(node));
    return true;
}
