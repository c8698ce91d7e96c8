// Writes 3D models: those of the map, and the jointed ones of characters.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "core/granny_file.h"
#include "core/key_tracks.h"
#include "core/mesh.h"
#include "core/model_res.h"

struct ModelNode {
    std::string name{};
    std::string parent{};
    std::vector<std::int32_t> textures{0};  // in the model's textures
    Matrix offset{};                        // moves the vertices when the file is read
    Vec3 position{};
    float rotAngle = 0;  // radians
    Vec3 rotAxis{};
    Vec3 scale{1, 1, 1};
    std::vector<Vec3> vertices{};
    std::vector<TexVertex> texVertices{};
    std::vector<RsmFace> faces{};
    std::vector<RotKey> rotKeys{};
    std::vector<PosKey> posKeys{};  // before version 1.5 only the main node may have some
};

struct ModelFile {
    std::vector<std::string> textures{};  // below "texture\"
    std::string mainNode{};
    std::vector<ModelNode> nodes{};
    std::vector<RsmVolumeBox> boxes{};
    ModelShade shade = kShadeSmooth;
    int animLength = 0;
    int alpha = 255;
    int minor = 5;  // of version 1
};
std::string WriteModel(const ModelFile& file);

std::string WriteGrannyFile(const GrannyFile& file);
