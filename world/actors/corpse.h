// What is left of a monster: its last picture, until it has faded away.
#pragma once

#include "world/objects/render_object.h"

// The alpha of who is solid until the last part of his time, in which he fades away.
int GetFadingAlpha(float timeLeft, float fadeTime);

class CCorpse : public CRenderObject {
public:
    explicit CCorpse(CRenderObject& dead);

    bool OnProcess() override;
};
