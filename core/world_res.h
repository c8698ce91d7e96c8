// World files (".rsw"): what a map is made of. Its ground and altitude files, water, light, and the models,
// sounds and effects placed on it.
#pragma once

#include <array>
#include <cstdint>
#include <string>
#include <vector>

#include "core/res.h"
#include "core/vector.h"

class ByteReader;

enum ModelMotion : std::int32_t { kModelStill = 0, kModelMovesOnce = 1, kModelRepeats = 2 };

struct RswModel {
    std::string name;
    std::string modelFile;  // below "model\"
    std::string nodeName;
    Vec3 position, rotation, scale;  // rotation in degrees
    ModelMotion motion = kModelStill;
    std::int32_t blockType = 0;
    float animSpeed = 1;
};

struct RswSound {
    std::string name;
    std::string waveFile;
    Vec3 position;
    float volume = 0;
    std::int32_t width = 0;
    std::int32_t height = 0;
    float range = 0;
    float cycle = 4;  // seconds
};

struct RswEffect {
    std::string name;
    Vec3 position;
    std::int32_t type = 0;
    float emitSpeed = 0;  // the interval between two launches
    std::array<float, 4> param{};
};

// One node of the quadtree that a file brings along.
struct QuadTreeBox {
    Vec3 max, min, halfSize, center;
};

struct RswWater {
    float level = 0;
    std::int32_t type = 0;
    float waveHeight = 1;
    float waveSpeed = 2;
    float wavePitch = 50;
    std::int32_t animSpeed = 3;
};

class C3dWorldRes : public CRes {
public:
    CRes* Clone() const override { return new C3dWorldRes; }
    bool Load(const char* path) override;
    void Reset() override;

    std::string m_groundFile;
    std::string m_attrFile;  // empty in files before version 1.4
    RswWater m_water;
    Vec3 m_lightDir;  // of the sun's light
    Vec3 m_diffuse{1, 1, 1};
    Vec3 m_ambient{0.3f, 0.3f, 0.3f};
    std::array<std::int32_t, 4> m_bounds{-500, 500, -500, 500};

    std::vector<RswModel> m_models;
    std::vector<RswSound> m_sounds;
    std::vector<RswEffect> m_effects;
    // Empty, or a complete tree of five levels below its root: each node, then its four children with all
    // that is below them.
    std::vector<QuadTreeBox> m_quadTree;

private:
    struct File;
    bool ReadHeader(File& file);
    bool ReadObjects(File& file);
    bool ReadQuadTree(File& file);
    static RswModel ReadModel(File& file);
    static RswSound ReadSound(File& file);
    static RswEffect ReadEffect(ByteReader& in);
};

// Told while a world file loads: the weather's light follows the map. May stay unset.
extern void (*g_onSkyLight)(const Vec3& ambient, const Vec3& diffuse);
