// A key-frame animation (".str") as it plays: each tick applies the keys that are due, each frame draws the
// layers.
#pragma once

#include <vector>

#include "core/effect_res.h"
#include "core/vector.h"

class StrAnimation {
public:
    void Load(const char* name);
    void Restart();

    bool HasEnded() const { return !m_file || m_layersDone >= m_layersToFinish; }  // or there is none
    bool Step(int frame);                                                          // false once it has ended
    // Its middle is on that point of the screen; it is as large as things are at that place.
    void Render(const Vec3& place, float screenX, float screenY, const Matrix& view) const;

private:
    struct LayerState {
        StrValues values;
        const StrValues* step = nullptr;  // what the last tick has added to them
        int key = 0;                      // -1: past the last one
        bool isDrawn = false;
    };
    bool StepLayer(int index, int frame);
    void RenderLayer(int layer, float screenX, float screenY, float rhw) const;

    ResRef<CEZeffectRes> m_file;
    std::vector<LayerState> m_layers;
    int m_layersDone = 0;
    int m_layersToFinish = 0;
};
