// Clips (".str"), which are the animations of effects. Each layer of a clip is a textured quad whose
// position, shape and colour change by key frames.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "core/res.h"
#include "core/texture_source.h"

class ByteReader;

// The values of a key frame, as in the file. A key either sets the state of its layer or is a delta key (see
// `StrKeyFrame::type`): the values of a delta key are changes, which are added to the state in every tick.
struct StrValues {
    // The position of the quad on a screen of 640 x 480 pixels. The clip is drawn so that the centre of this
    // screen lies at the position of the effect.
    float x = 0, y = 0;
    float u = 0, v = 0, uExtent = 0, vExtent = 0;
    float carried[4] = {};
    // The corners relative to the position of the quad: top left, then clockwise.
    float cornerX[4] = {};
    float cornerY[4] = {};
    float textureFrame = 0;
    // Only used in delta keys, whose values are added in every tick: how the shown image changes. 1 adds
    // `textureFrame` to its index. The others use `textureStep`: 2 goes forward up to the last image, 3
    // forward and 4 backward without end, 5 back and forth. With any other number, the image stays.
    std::int32_t textureMode = 0;
    float textureStep = 0;
    float angle = 0;                                // 1024 is a full turn.
    float red = 0, green = 0, blue = 0, alpha = 0;  // 0 to 255
    std::int32_t sourceBlend = 0;
    std::int32_t destBlend = 0;
    std::int32_t thirdBlend = 0;
};

struct StrKeyFrame {
    std::int32_t frame = 0;  // The tick from which on the key applies.
    std::int32_t type = 0;   // 0: the layer takes the values of the key. Otherwise, the key is a delta key.
    StrValues values;
};
static_assert(sizeof(StrKeyFrame) == 124);

struct StrLayer {
    std::vector<std::string> textureNames;  // The images that the layer can show, selected by `textureFrame`.
    std::vector<StrKeyFrame> keys;
    std::vector<EffectTexture> textures;  // Loaded when they are first needed.
};

class CEZeffectRes : public CRes {
public:
    static constexpr int kMaxLayers = 60;
    static constexpr int kMaxTextures = 110;  // Per layer.

    CRes* Clone() const override { return new CEZeffectRes; }
    bool Load(const char* path) override;
    void Reset() override { m_layers.clear(); }

    int GetLayerCount() const { return static_cast<int>(m_layers.size()); }
    const StrLayer& GetLayer(int index) const { return m_layers[index]; }
    // If the layer has no texture with this index, returns the dummy texture, with which only plain colours
    // are drawn.
    CTexture* GetLayerTexture(int layer, int index);

private:
    static bool ReadLayer(ByteReader& in, StrLayer& layer);

    std::vector<StrLayer> m_layers;
};
