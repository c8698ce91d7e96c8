// Layout of a ".rsm" file (little-endian):
//   "KVSM", version u8 (1) and u8 (0 to 5), length of the animation i32, shading i32
//   from version 1.4: alpha u8
//   16 unused bytes
//   texture count i32, texture names of 40 bytes each
//   name of the main node, 40 bytes
//   node count i32, nodes
//   before version 1.5: position keys of the main node
//   from version 1.2: box count i32, boxes
#include "core/model_res.h"

#include <algorithm>

#include "core/byte_reader.h"
#include "core/error_msg.h"
#include "core/file.h"
#include "core/node_tree.h"

namespace {

// The size of a node whose lists are all empty: two names (80), the texture count (4), the matrix
// (48), position, rotation and scale (40), and the counts of vertices, texture vertices, faces and
// rotation keys (16).
constexpr std::size_t kMinNodeSize = 188;
constexpr float kSolidMargin = 3;

// Reads the count of a list. Returns false if the rest of the file can't hold as many entries.
bool ReadCount(ByteReader& in, std::size_t entrySize, std::size_t& count) {
    const std::int32_t value = in.I32();
    count = value;
    // Callers resize their lists only after this check, so a damaged count can't request far more
    // memory than the file justifies. A negative value has become a huge `count` by now, so
    // callers must stop on false.
    return value >= 0 && in.HasBytesFor(value, entrySize);
}

void ReadTexVertices(ByteReader& in, bool hasColors, std::vector<TexVertex>& vertices) {
    for (TexVertex& vertex : vertices) {
        // Without colours in the file, the vertex keeps its default, opaque white.
        if (hasColors) vertex.color = in.U32();
        vertex.u = in.F32();
        vertex.v = in.F32();
    }
}

}  // namespace

struct C3dModelRes::File {
    ByteReader in;
    int minor;
    std::vector<std::string> textureNames{};
};

bool C3dModelRes::Load(const char* path) {
    Reset();
    CFile source;
    if (!source.Open(path)) return false;
    ByteReader in(source.Bytes());
    if (in.FixedText(4) != "KVSM") {
        ErrorMsg("잘못된 포맷의 모델파일임.");
        return false;
    }
    const std::uint8_t major = in.U8();
    const std::uint8_t minor = in.U8();
    if (major != 1 || minor > 5) {
        ErrorMsg("지원되지 않는 버젼입니다. 내용물이 깨져있을 수 있습니다");
        return false;
    }
    // `file` gets its own copy of the reader, which continues right after the version bytes.
    File file{in, minor};
    if (Read(file)) return true;
    // Drops the nodes and boxes read before the error, so a failed load leaves no partial model.
    Reset();
    return false;
}

void C3dModelRes::Reset() {
    m_nodes.clear();
    m_boxes.clear();
}

bool C3dModelRes::Read(File& file) {
    ByteReader& in = file.in;
    m_animLength = in.I32();
    m_shade = ModelShade{in.I32()};
    // Must be read before the nodes, because ReadNode copies it into each of them.
    m_alpha = file.minor >= 4 ? in.U8() : 255;
    in.Skip(16);
    std::size_t count = 0;
    if (!ReadCount(in, kNodeNameSize, count)) return false;
    for (; count > 0; --count) file.textureNames.push_back(in.FixedText(kNodeNameSize));
    const std::string mainNode = in.FixedText(kNodeNameSize);

    if (!ReadCount(in, kMinNodeSize, count)) return false;
    for (; count > 0; --count) {
        if (!ReadNode(file)) return false;
    }
    // Older files store position keys once, after all nodes. They are read even if the main node
    // doesn't exist, because the boxes follow them.
    if (file.minor < 5) {
        PosKeyTrack track;
        if (!track.Read(in)) return false;
        if (auto* main = const_cast<RsmNode*>(FindNode(mainNode))) main->posTrack = std::move(track);
    }
    LinkNodes(m_nodes);
    // A file may end after the nodes. It then has no boxes and is still valid.
    return in.AtEnd() || ReadBoxes(in, file.minor);
}

bool C3dModelRes::ReadNode(File& file) {
    ByteReader& in = file.in;
    auto node = std::make_unique<RsmNode>();
    node->alpha = m_alpha;
    node->name = in.FixedText(kNodeNameSize);
    node->parentName = in.FixedText(kNodeNameSize);
    std::size_t textures = 0;
    if (!ReadCount(in, 4, textures)) return false;
    // Faces index this list of the node, not the list of the file. If a node lists 3 and 0,
    // texture 1 of its faces is the file's texture 0. An index outside the file's list rejects the
    // whole model.
    for (std::size_t i = 0; i < textures; ++i) {
        const std::uint32_t texture = in.U32();
        if (texture >= file.textureNames.size()) return false;
        node->textures.emplace_back(GetTextureSource().Acquire(file.textureNames[texture].c_str(), false));
    }
    // Only ReadMesh uses this matrix. It is applied to the vertices once and isn't kept in the
    // node.
    const auto offset = in.Get<Matrix>();
    node->position = in.Get<Vec3>();
    node->rotAngle = in.F32();
    node->rotAxis = in.Get<Vec3>();
    node->scale = in.Get<Vec3>();
    if (!ReadMesh(file, offset, textures, node->mesh) || !node->rotTrack.Read(in)) return false;
    if (file.minor >= 5 && !node->posTrack.Read(in)) return false;
    m_nodes.push_back(std::move(node));
    return true;
}

bool C3dModelRes::ReadMesh(File& file, const Matrix& offset, std::size_t textureCount, C3dMesh& mesh) {
    ByteReader& in = file.in;
    const bool isOld = file.minor == 1;  // This version has no colours and no smoothing groups.
    std::size_t count = 0;
    if (!ReadCount(in, sizeof(Vec3), count)) return false;
    mesh.vertices.resize(count);
    for (Vec3& vertex : mesh.vertices) vertex.Transform(in.Get<Vec3>(), offset);

    if (!ReadCount(in, isOld ? 8 : 12, count)) return false;
    mesh.texVertices.resize(count);
    ReadTexVertices(in, !isOld, mesh.texVertices);

    const std::size_t faceSize = isOld ? 20 : sizeof(RsmFace);
    if (!ReadCount(in, faceSize, count)) return false;
    mesh.faces.resize(count);
    // In version 1.1 a face ends before `smoothGroup`, which stays 0. All faces of the mesh then
    // belong to one group and are smoothed together.
    for (RsmFace& face : mesh.faces) in.Copy(&face, faceSize);
    // The order of these steps matters: this one can change texture indexes, so sorting comes
    // after it, and the normals come last because they are stored by the final face index.
    DropBrokenFaces(mesh.faces, mesh.vertices.size(), mesh.texVertices.size(), textureCount);
    std::stable_sort(mesh.faces.begin(), mesh.faces.end(),
                     [](const RsmFace& a, const RsmFace& b) { return a.texture < b.texture; });
    ComputeSmoothNormals(mesh);
    return true;
}

bool C3dModelRes::ReadBoxes(ByteReader& in, int minor) {
    if (minor < 2) return true;
    std::size_t count = 0;
    // Three vectors of 12 bytes make 36. From version 1.3, a flag of 4 bytes follows them.
    if (!ReadCount(in, minor == 2 ? 36 : 40, count)) return false;
    m_boxes.resize(count);
    for (RsmVolumeBox& box : m_boxes) {
        box.size = in.Get<Vec3>();
        box.position = in.Get<Vec3>();
        box.rotation = in.Get<Vec3>();
        // Boxes of version 1.2 keep flag 0 but don't get the margin below.
        if (minor == 2) continue;
        box.flag = in.I32();
        // The size is half an edge, so the box grows by 3 on each side in x and z: (10, 5, 10)
        // becomes (13, 5, 13).
        if (box.flag == 0) box.size += {kSolidMargin, 0, kSolidMargin};
    }
    return true;
}

const RsmNode* C3dModelRes::FindNode(std::string_view name) const {
    for (const auto& node : m_nodes) {
        // The model owns the node, so the pointer is valid only until the next Reset or Load.
        if (node->name == name) return node.get();
    }
    return nullptr;
}
