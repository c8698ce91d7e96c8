// What remains of a dead monster: its last frame, until it has faded out.
#pragma once

#include "world/objects/render_object.h"

// Returns the alpha (0 to 255) of something that fades out during the last `fadeTime` of its life. Both times
// have the same unit.
int GetFadingAlpha(float timeLeft, float fadeTime);

class CCorpse : public CRenderObject {
public:
    explicit CCorpse(CRenderObject& dead);

    bool OnProcess() override;
};
