// World files (".rsw") describe a map: its ground and altitude files, water, light, and the models, sounds
// and effects placed on it.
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
    std::string modelFile;  // Relative to "model\".
    std::string nodeName;
    Vec3 position, rotation, scale;  // The rotation is in degrees.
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
    // In seconds, from one start of the sound to the next. 0: the sound repeats without a pause.
    float cycle = 4;
};

struct RswEffect {
    std::string name;
    Vec3 position;
    std::int32_t type = 0;
    float emitInterval = 0;  // The number of ticks from one launch of the effect to the next.
    std::array<float, 4> param{};
};

// A node of the quadtree that a file may contain.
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
    std::string m_attrFile;  // Empty before version 1.4 of the file.
    RswWater m_water;
    Vec3 m_lightDir;  // The direction of the sunlight.
    Vec3 m_diffuse{1, 1, 1};
    Vec3 m_ambient{0.3f, 0.3f, 0.3f};
    std::array<std::int32_t, 4> m_bounds{-500, 500, -500, 500};

    std::vector<RswModel> m_models;
    std::vector<RswSound> m_sounds;
    std::vector<RswEffect> m_effects;
    // Empty, or a complete tree with five levels below its root. Each node is followed by its first child
    // with everything below that, then by the second child, and so on.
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

// Called with the light of the map when a world file has been loaded. The weather starts from this light and
// darkens it. May be null.
extern void (*g_onSkyLight)(const Vec3& ambient, const Vec3& diffuse);
