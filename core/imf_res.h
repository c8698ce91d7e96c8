// Layer orders (".imf"): which of a character's sprite layers (body, head) is drawn at which place, for every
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

    // The layer drawn at that place, -1 for none. Takes any numbers.
    int GetLayerByPriority(int priority, int action, int frame) const;
    // 0 and (0, 0) outside the file's tables.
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
