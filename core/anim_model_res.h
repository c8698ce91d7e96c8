// Models that are animated by their vertices (".rsx"): each node stores all its vertices again for every
// frame.
#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "core/mesh.h"
#include "core/res.h"
#include "core/texture_source.h"

class ByteReader;

struct RsxFrame {
    std::vector<Vec3> vertices;
    // Empty in all frames but the first if the node's `sharedTexVertices` is set.
    std::vector<TexVertex> texVertices;
};

struct RsxNode {
    std::string name;
    std::string parentName;
    RsxNode* parent = nullptr;
    std::vector<RsxNode*> children;

    std::vector<RsxFrame> frames;
    bool sharedTexVertices = false;  // Whether all frames use the texture vertices of the first one.
    std::vector<RsmFace> faces;
    std::vector<NodeTexture> textures;
};

class C3dAnimModelRes : public CRes {
public:
    CRes* Clone() const override { return new C3dAnimModelRes; }
    bool Load(const char* path) override;
    void Reset() override { m_nodes.clear(); }

    ModelShade m_shade = kShadeSmooth;
    std::int32_t m_frameCount = 0;
    std::vector<std::unique_ptr<RsxNode>> m_nodes;

private:
    struct File;
    bool Read(File& file);
    bool ReadNode(File& file);
};
