// Models of jointed 3D characters (".gr2"): skeletons, the meshes on them, textures and animations.
//
// Layout of the file (little-endian). A text is a 16-bit length and its bytes. Each list begins with a 32-bit
// count.
//   "KV3A", version u32 (1)
//   textures:   name text, type u32 (0: a colour map), image count u32, has alpha u8, width u16, height u16;
//               then for each image width * height pixels (red, green, blue, alpha), top row first
//   bones:      name text, parent i32 (before this bone; -1: none), position 3 f32, rotation 4 f32 (w last)
//   meshes:     name text;
//               bone names: text
//               materials: texture name text (empty: none)
//               first material i32 (the index of the material whose texture the mesh uses)
//               vertices: position 3 f32, normal 3 f32, texture coordinates 2 f32
//               weights, one for each vertex (a rigid mesh has none): 4 u8 bone numbers, 4 u8 weights
//               indices: u16, three for each triangle
//   animations: name text, duration f32 (seconds);
//               tracks: bone name text, keys: time f32, position 3 f32, rotation 4 f32
// Bones are relative to their parents. Vertices are in the space of the model, with all bones at rest.
#pragma once

#include <array>
#include <cstdint>
#include <span>
#include <string>
#include <vector>

#include "core/vector.h"

inline constexpr char kGrannyMagic[] = "KV3A";

struct GrannyTransform {
    Vec3 position;
    Quaternion rotation;
};

struct GrannyTexture {
    std::string name;
    std::uint32_t type = 0;  // 0: a colour map
    std::uint32_t imageCount = 1;
    bool hasAlpha = false;
    int width = 0;
    int height = 0;
    std::vector<std::uint8_t> pixels{};  // Of the first image: red, green, blue, alpha.
};

struct GrannyBone {
    std::string name;
    int parent = -1;
    GrannyTransform rest;
};
using GrannySkeleton = std::vector<GrannyBone>;
int FindGrannyBone(const GrannySkeleton& skeleton, const std::string& name);  // Returns -1 if there is none.

struct GrannyVertex {
    Vec3 position;
    Vec3 normal;
    float u = 0;
    float v = 0;
};
static_assert(sizeof(GrannyVertex) == 32);

struct GrannyWeights {
    std::array<std::uint8_t, 4> bone{};  // Indexes in the bone names of the mesh.
    std::array<std::uint8_t, 4> weight{255};
};

struct GrannyMesh {
    std::string name;
    std::vector<std::string> boneNames{};
    std::vector<std::string> materials{};
    int firstMaterial = 0;
    std::vector<GrannyVertex> vertices{};
    std::vector<GrannyWeights> weights{};  // Empty for a rigid mesh, which follows its first bone.
    std::vector<std::uint16_t> indices{};

    bool IsRigid() const { return weights.empty(); }
};

struct GrannyKey {
    float time = 0;  // In seconds, in ascending order.
    GrannyTransform transform;
};

struct GrannyTrack {
    std::string boneName;
    std::vector<GrannyKey> keys;
};

struct GrannyAnimation {
    std::string name;
    float duration = 0;  // In seconds.
    std::vector<GrannyTrack> tracks;
};

struct GrannyFile {
    std::vector<GrannyTexture> textures;
    GrannySkeleton skeleton;
    std::vector<GrannyMesh> meshes;
    std::vector<GrannyAnimation> animations;
};

enum class GrannyReadResult { kOk, kOtherFormat, kDamaged };
GrannyReadResult ReadGrannyFile(std::span<const std::uint8_t> bytes, GrannyFile& file);
