// Writes 3D models: those of maps (".rsm"), and jointed ones (".gr2").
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
    std::vector<std::int32_t> textures{0};  // Indexes in the textures of the model.
    Matrix offset{};                        // The reader of the file transforms the vertices by this matrix.
    Vec3 position{};
    float rotAngle = 0;  // In radians.
    Vec3 rotAxis{};
    Vec3 scale{1, 1, 1};
    std::vector<Vec3> vertices{};
    std::vector<TexVertex> texVertices{};
    std::vector<RsmFace> faces{};
    std::vector<RotKey> rotKeys{};
    std::vector<PosKey> posKeys{};  // Before version 1.5, only the main node may have these keys.
};

struct ModelFile {
    std::vector<std::string> textures{};  // Relative to "texture\".
    std::string mainNode{};
    std::vector<ModelNode> nodes{};
    std::vector<RsmVolumeBox> boxes{};
    ModelShade shade = kShadeSmooth;
    int animLength = 0;
    int alpha = 255;
    int minor = 5;  // The version of the file is 1.`minor`.
};
std::string WriteModel(const ModelFile& file);

std::string WriteGrannyFile(const GrannyFile& file);
