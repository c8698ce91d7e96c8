// Drawing orders (".imf"): in which order the layers of a character's sprite (body, head) are drawn in each
// frame.
#pragma once

#include <vector>

#include "core/res.h"
#include "platform/rect.h"

class ByteReader;

class CImfRes : public CRes {
public:
    static constexpr int kMaxLayers = 15;

    CRes* Clone() const override { return new CImfRes; }
    bool Load(const char* path) override;
    void Reset() override { m_layers.clear(); }

    // Returns the layer that has this position in the drawing order. Returns -1 if there is none, or if one
    // of the numbers is out of range.
    int GetLayerByPriority(int priority, int action, int frame) const;
    // Return 0 and (0, 0) if the file has no such layer, action or frame.
    int GetPriority(int layer, int action, int frame) const;
    platform::Point GetClipOffset(int layer, int action, int frame) const;

private:
    struct Frame {
        int priority = 0;
        platform::Point offset;
    };
    using Action = std::vector<Frame>;
    using Layer = std::vector<Action>;

    const Frame* FindFrame(int layer, int action, int frame) const;
    static bool ReadLayer(ByteReader& in, Layer& layer);

    std::vector<Layer> m_layers;
};
