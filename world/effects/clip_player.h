// Plays a clip, which is an animation from a ".str" file. In each tick it applies the keys that are due, and
// in each frame it draws the layers.
#pragma once

#include <vector>

#include "core/effect_res.h"
#include "core/vector.h"

class ClipPlayer {
public:
    void Load(const char* name);
    void Restart();

    // Also returns true if no clip is loaded.
    bool HasEnded() const { return !m_file || m_layersDone >= m_layersToFinish; }
    // Advances the clip to the tick `frame`. Returns false once the clip has ended.
    bool Step(int frame);
    // Draws the clip with its centre at the given point of the screen, scaled like an object at `place`.
    void Render(const Vec3& place, float screenX, float screenY, const Matrix& view) const;

private:
    struct LayerState {
        StrValues values;
        // A delta key changes `values` in every tick (see `StrKeyFrame::type`). This is the delta key that
        // the last tick has applied, or null.
        const StrValues* step = nullptr;
        int key = 0;  // The index of the current key, or -1 once the last key was reached.
        bool isDrawn = false;
    };
    bool StepLayer(int index, int frame);
    void RenderLayer(int layer, float screenX, float screenY, float rhw) const;

    ResRef<CEZeffectRes> m_file;
    std::vector<LayerState> m_layers;
    int m_layersDone = 0;
    int m_layersToFinish = 0;
};
