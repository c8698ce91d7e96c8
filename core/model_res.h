// 3D models (".rsm"): a tree of nodes, each with its mesh, textures, position and key frames.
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
    std::string parentName;  // Empty for a root.
    RsmNode* parent = nullptr;
    std::vector<RsmNode*> children;

    C3dMesh mesh;
    std::vector<NodeTexture> textures;
    Vec3 position;
    float rotAngle = 0;  // In radians.
    Vec3 rotAxis;
    Vec3 scale{1, 1, 1};
    std::uint8_t alpha = 255;
    PosKeyTrack posTrack;
    RotKeyTrack rotTrack;
};

// A box that covers a part of the space which the model occupies.
struct RsmVolumeBox {
    Vec3 size;  // Half of the length of each edge.
    Vec3 position;
    Vec3 rotation;  // In degrees.
    std::int32_t flag = 0;
};

// All placed objects of a kind share one model, so don't change it after it is loaded. `Load` also runs on
// the thread that loads distant models, so it must be thread-safe.
class C3dModelRes : public CRes {
public:
    CRes* Clone() const override { return new C3dModelRes; }
    bool Load(const char* path) override;
    void Reset() override;

    // Returns the first node with exactly this name, or null.
    const RsmNode* FindNode(std::string_view name) const;
    // The first node is the root.
    const std::vector<std::unique_ptr<RsmNode>>& GetNodes() const { return m_nodes; }

    ModelShade m_shade = kShadeNone;
    // The length of the animation, in the same unit as the times of the keys. At normal speed, the animation
    // advances by 100 of these units per tick.
    std::int32_t m_animLength = 0;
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
