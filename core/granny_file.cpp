/*
 * Parses a model file from memory in one pass and checks it on the way. `ReadGrannyFile` reads the
 * four lists in file order through `ReadList`, which calls one reader function per entry and stops
 * at the first that fails. References between the parts of a mesh are checked once the mesh is
 * read, and the parents of bones at the very end. If the result isn't `kOk`, `file` may be partly
 * filled.
 */
#include "core/granny_file.h"

#include <algorithm>

#include "core/byte_reader.h"

namespace {

constexpr std::uint32_t kGrannyVersion = 1;

std::string ReadString(ByteReader& in) {
    const auto bytes = in.Bytes(in.U16());
    return {bytes.begin(), bytes.end()};
}

// Reads a count, and then this number of entries. `minSize` is the smallest size of an entry in bytes.
template <typename T, typename ReadEntry>
bool ReadList(ByteReader& in, std::size_t minSize, std::vector<T>& list, ReadEntry&& readEntry) {
    const std::uint32_t count = in.U32();
    // Checked before the list is resized, so that a damaged count can't demand far more memory
    // than the file could fill.
    if (!in.HasBytesFor(count, minSize)) return false;
    list.resize(count);
    // The entry readers may return true even if the data ran out, so `Ok` is asked after each of
    // them.
    return std::ranges::all_of(list, [&](T& entry) { return readEntry(in, entry) && in.Ok(); });
}

bool ReadName(ByteReader& in, std::string& name) {
    name = ReadString(in);
    return true;
}

bool ReadTexture(ByteReader& in, GrannyTexture& texture) {
    texture.name = ReadString(in);
    texture.type = in.U32();
    texture.imageCount = in.U32();
    texture.hasAlpha = in.U8() != 0;
    texture.width = in.U16();
    texture.height = in.U16();
    const std::size_t size = std::size_t{4} * texture.width * texture.height;
    if (!in.HasBytesFor(texture.imageCount, size)) return false;
    // Without the test for `size`, images without pixels would pass the check above with any
    // count, and the loop could run billions of times for nothing.
    for (std::uint32_t i = 0; i < texture.imageCount && size > 0; ++i) {
        const auto image = in.Bytes(size);
        // Only the first image is kept. The others are still read, so that the next texture starts
        // at the right place.
        if (i == 0) texture.pixels.assign(image.begin(), image.end());
    }
    return true;
}

bool ReadBone(ByteReader& in, GrannyBone& bone) {
    bone.name = ReadString(in);
    bone.parent = in.I32();
    bone.rest = in.Get<GrannyTransform>();
    return true;
}

// Returns whether the mesh refers only to vertices and bones that exist.
bool IsValidMesh(const GrannyMesh& mesh) {
    const auto isVertex = [&](std::uint16_t index) { return index < mesh.vertices.size(); };
    const auto isBound = [&](const GrannyWeights& weights) {
        // All four bone numbers must exist, even those whose weight is 0.
        return std::ranges::all_of(weights.bone,
                                   [&](std::uint8_t bone) { return bone < mesh.boneNames.size(); });
    };
    // A rigid mesh needs a bone name as well, because it follows its first bone. Any other mesh
    // needs exactly one set of weights per vertex.
    return !mesh.boneNames.empty() && (mesh.IsRigid() || mesh.weights.size() == mesh.vertices.size()) &&
           std::ranges::all_of(mesh.indices, isVertex) && std::ranges::all_of(mesh.weights, isBound);
}

bool ReadMesh(ByteReader& in, GrannyMesh& mesh) {
    mesh.name = ReadString(in);
    if (!ReadList(in, 2, mesh.boneNames, ReadName) || !ReadList(in, 2, mesh.materials, ReadName))
        return false;
    mesh.firstMaterial = in.I32();
    return in.Records(in.U32(), mesh.vertices) && in.Records(in.U32(), mesh.weights) &&
           in.Records(in.U32(), mesh.indices) && IsValidMesh(mesh);
}

bool ReadTrack(ByteReader& in, GrannyTrack& track) {
    track.boneName = ReadString(in);
    return in.Records(in.U32(), track.keys);
}

bool ReadAnimation(ByteReader& in, GrannyAnimation& animation) {
    animation.name = ReadString(in);
    animation.duration = in.F32();
    // A duration of zero or less is refused, and so is NaN, for which the comparison is false.
    return animation.duration > 0 && ReadList(in, 6, animation.tracks, ReadTrack);
}

}  // namespace

int FindGrannyBone(const GrannySkeleton& skeleton, const std::string& name) {
    const auto bone = std::ranges::find(skeleton, name, &GrannyBone::name);
    return bone != skeleton.end() ? static_cast<int>(bone - skeleton.begin()) : -1;
}

GrannyReadResult ReadGrannyFile(std::span<const std::uint8_t> bytes, GrannyFile& file) {
    ByteReader in(bytes);
    if (in.FixedText(4) != kGrannyMagic || in.U32() != kGrannyVersion) return GrannyReadResult::kOtherFormat;
    // The numbers are the sizes of entries whose texts and lists are empty. A bone, for example,
    // takes 2 bytes for the length of its name, 4 for the parent and 28 for the transform, which
    // makes 34.
    const bool isRead =
        ReadList(in, 15, file.textures, ReadTexture) && ReadList(in, 34, file.skeleton, ReadBone) &&
        ReadList(in, 26, file.meshes, ReadMesh) && ReadList(in, 10, file.animations, ReadAnimation);
    if (!isRead) return GrannyReadResult::kDamaged;
    for (std::size_t i = 0; i < file.skeleton.size(); ++i) {
        const int parent = file.skeleton[i].parent;
        // A parent must come before its bone: bone 2 may have -1, 0 or 1. This rules out cycles,
        // and lets code that goes through the list in order handle each parent first.
        if (parent < -1 || parent >= static_cast<int>(i)) return GrannyReadResult::kDamaged;
    }
    return GrannyReadResult::kOk;
}
