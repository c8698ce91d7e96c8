// What is left of a monster: its last picture, until it has faded away.
#pragma once

#include "world/objects/render_object.h"

class CCorpse : public CRenderObject {
public:
    explicit CCorpse(CRenderObject& dead);

    bool OnProcess() override;
};
