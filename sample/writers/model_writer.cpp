/*
 * Writes two unrelated formats for 3D models. WriteModel() writes those of maps, where names fill
 * fields of fixed size and the minor version decides which fields exist and where the position
 * keys go. WriteGrannyFile() writes jointed models, which consist of nested lists: AddList() calls
 * a function for each entry, and that function may write further lists. Fields carry no tags in
 * either format, so their order is the format.
 */
#include "sample/writers/model_writer.h"

#include "core/byte_writer.h"

namespace {

// `isOld` stands for version 1.1, whose texture vertices have no colour and whose faces have no
// smoothing group.
void AddMesh(StringWriter& out, const ModelNode& node, bool isOld) {
    out.U32(node.vertices.size()).Records(node.vertices).U32(node.texVertices.size());
    for (const TexVertex& vertex : node.texVertices) {
        if (!isOld) out.Add(vertex.color);
        out.F32(vertex.u).F32(vertex.v);
    }
    out.U32(node.faces.size());
    for (const RsmFace& face : node.faces) {
        out.Add(face.vertex).Add(face.texVertex).U16(face.texture).U16(0).U32(face.twoSided);
        if (!isOld) out.U32(face.smoothGroup);
    }
}

void AddPosKeys(StringWriter& out, const std::vector<PosKey>& keys) {
    out.U32(keys.size());
    // Each key is followed by an extra field of 0, so the keys can't be written in one go with
    // Records().
    for (const PosKey& key : keys) out.Add(key).U32(0);
}

void AddNode(StringWriter& out, const ModelNode& node, int minor) {
    out.FixedText(node.name, 40).FixedText(node.parent, 40).U32(node.textures.size()).Records(node.textures);
    out.Add(node.offset).Add(node.position).F32(node.rotAngle).Add(node.rotAxis).Add(node.scale);
    AddMesh(out, node, minor == 1);
    out.U32(node.rotKeys.size()).Records(node.rotKeys);
    // From version 1.5 on, each node carries its own position keys. For earlier versions,
    // WriteModel() writes a single list after all nodes.
    if (minor >= 5) AddPosKeys(out, node.posKeys);
}

// In jointed models, each text and each list begins with its length.
void AddText(StringWriter& out, const std::string& text) { out.U16(text.size()).Bytes(text); }

template <typename T, typename AddEntry>
void AddList(StringWriter& out, const std::vector<T>& list, AddEntry&& addEntry) {
    // `addEntry` gets the writer and one entry. An empty list is just the count 0.
    out.U32(list.size());
    for (const T& entry : list) addEntry(out, entry);
}

template <typename T>
void AddRecords(StringWriter& out, const std::vector<T>& list) {
    // Copies the entries as they lie in memory, so it suits only plain structs and numbers. Lists
    // whose entries hold texts or other lists need AddList().
    out.U32(list.size()).Records(list);
}

void AddTexture(StringWriter& out, const GrannyTexture& texture) {
    AddText(out, texture.name);
    out.U32(texture.type).U32(texture.imageCount).U8(texture.hasAlpha).U16(texture.width).U16(texture.height);
    // The same pixels are repeated for each image, so that the data matches the count written
    // above.
    for (std::uint32_t i = 0; i < texture.imageCount; ++i) out.Records(texture.pixels);
}

void AddBone(StringWriter& out, const GrannyBone& bone) {
    AddText(out, bone.name);
    // The -1 of a root becomes 0xffffffff.
    out.U32(bone.parent).Add(bone.rest);
}

void AddGrannyMesh(StringWriter& out, const GrannyMesh& mesh) {
    AddText(out, mesh.name);
    AddList(out, mesh.boneNames, AddText);
    AddList(out, mesh.materials, AddText);
    out.U32(mesh.firstMaterial);
    AddRecords(out, mesh.vertices);
    // Meshes that follow a single bone may have no weights. The count 0 is still written, to keep
    // the later fields in place.
    AddRecords(out, mesh.weights);
    AddRecords(out, mesh.indices);
}

void AddAnimation(StringWriter& out, const GrannyAnimation& animation) {
    AddText(out, animation.name);
    out.F32(animation.duration);
    AddList(out, animation.tracks, [](StringWriter& to, const GrannyTrack& track) {
        AddText(to, track.boneName);
        AddRecords(to, track.keys);
    });
}

}  // namespace

std::string WriteModel(const ModelFile& file) {
    StringWriter out;
    out.Bytes("KVSM").U8(1).U8(file.minor).U32(file.animLength).U32(file.shade);
    if (file.minor >= 4) out.U8(file.alpha);
    out.Skip(16).U32(file.textures.size());
    for (const std::string& name : file.textures) out.FixedText(name, 40);
    out.FixedText(file.mainNode, 40).U32(file.nodes.size());
    for (const ModelNode& node : file.nodes) AddNode(out, node, file.minor);
    // These versions have room for the position keys of one node only. Those of the main node are
    // taken, and those of other nodes are left out. If no node has the main node's name, the list
    // is empty but its count is still written.
    if (file.minor < 5) {
        std::vector<PosKey> keys;
        for (const ModelNode& node : file.nodes) {
            if (node.name == file.mainNode) keys = node.posKeys;
        }
        AddPosKeys(out, keys);
    }
    out.U32(file.boxes.size());
    for (const RsmVolumeBox& box : file.boxes) {
        out.Add(box.size).Add(box.position).Add(box.rotation);
        // The flag exists only from version 1.3 on, so a box is one field shorter before that.
        if (file.minor >= 3) out.U32(box.flag);
    }
    return out.GetBytes();
}

std::string WriteGrannyFile(const GrannyFile& file) {
    StringWriter out;
    out.Bytes(kGrannyMagic).U32(1);
    // Bones refer to their parents by index, so the skeleton keeps its order here.
    AddList(out, file.textures, AddTexture);
    AddList(out, file.skeleton, AddBone);
    AddList(out, file.meshes, AddGrannyMesh);
    AddList(out, file.animations, AddAnimation);
    return out.GetBytes();
}
