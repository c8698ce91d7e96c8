// Effect animations (".str"): layers of one textured quad each, which key frames move, shape and colour.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "core/res.h"
#include "core/texture_source.h"

class ByteReader;

// What a layer shows at one moment, as the file holds it. A delta key's values are added every tick instead.
struct StrValues {
    float x = 0, y = 0;  // of the quad, on a screen of 640 x 480 whose centre is the anchor
    float u = 0, v = 0, uExtent = 0, vExtent = 0;
    float carried[4] = {};
    float cornerX[4] = {};  // from the quad's place; top left, then clockwise
    float cornerY[4] = {};
    float textureFrame = 0;
    std::int32_t textureMode = 0;  // how a delta key changes the texture frame
    float textureStep = 0;
    float angle = 0;                                // 1024 to the full turn
    float red = 0, green = 0, blue = 0, alpha = 0;  // 0 to 255
    std::int32_t sourceBlend = 0;
    std::int32_t destBlend = 0;
    std::int32_t thirdBlend = 0;
};

struct StrKeyFrame {
    std::int32_t frame = 0;  // when the key applies
    std::int32_t type = 0;   // 0: the values as they are; else a delta key
    StrValues values;
};
static_assert(sizeof(StrKeyFrame) == 124);

struct StrLayer {
    std::vector<std::string> textureNames;  // the frames of a flip-book
    std::vector<StrKeyFrame> keys;
    std::vector<EffectTexture> textures;  // loaded when first asked for
};

class CEZeffectRes : public CRes {
public:
    static constexpr int kMaxLayers = 60;
    static constexpr int kMaxTextures = 110;  // a layer

    CRes* Clone() const override { return new CEZeffectRes; }
    bool Load(const char* path) override;
    void Reset() override { m_layers.clear(); }

    int GetLayerCount() const { return static_cast<int>(m_layers.size()); }
    const StrLayer& GetLayer(int index) const { return m_layers[index]; }
    // The dummy texture when the layer has no such frame.
    CTexture* GetLayerTexture(int layer, int index);

private:
    static bool ReadLayer(ByteReader& in, StrLayer& layer);

    std::vector<StrLayer> m_layers;
};
