// 3D models (".rsm"): a tree of nodes, each with its mesh, textures, place and key frames.
#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "core/key_tracks.h"
#include "core/mesh.h"
#include "core/res.h"
#include "core/texture_source.h"

class ByteReader;

struct RsmNode {
    std::string name;
    std::string parentName;  // empty for a root
    RsmNode* parent = nullptr;
    std::vector<RsmNode*> children;

    C3dMesh mesh;
    std::vector<NodeTexture> textures;
    Vec3 position;
    float rotAngle = 0;  // radians
    Vec3 rotAxis;
    Vec3 scale{1, 1, 1};
    std::uint8_t alpha = 255;
    PosKeyTrack posTrack;
    RotKeyTrack rotTrack;
};

// Space that a model takes: nobody walks into it.
struct RsmVolumeBox {
    Vec3 size;  // half sizes
    Vec3 position;
    Vec3 rotation;  // degrees
    std::int32_t flag = 0;
};

// Read-only once loaded: all placed instances share it. Loads on the loading thread too.
class C3dModelRes : public CRes {
public:
    CRes* Clone() const override { return new C3dModelRes; }
    bool Load(const char* path) override;
    void Reset() override;

    // The first node of exactly that name, or null.
    const RsmNode* FindNode(std::string_view name) const;
    // The first is the root.
    const std::vector<std::unique_ptr<RsmNode>>& GetNodes() const { return m_nodes; }

    ModelShade m_shade = kShadeNone;
    std::int32_t m_animLength = 0;  // in the time of the keys
    std::uint8_t m_alpha = 255;
    std::vector<RsmVolumeBox> m_boxes;

private:
    struct File;
    bool Read(File& file);
    bool ReadNode(File& file);
    static bool ReadMesh(File& file, const Matrix& offset, std::size_t textureCount, C3dMesh& mesh);
    bool ReadBoxes(ByteReader& in, int minor);

    std::vector<std::unique_ptr<RsmNode>> m_nodes;
};
