// A texture that is released when the part of the map that uses it is deleted.
#pragma once

#include <memory>

#include "core/res_mgr.h"
#include "render/texture.h"

struct ReleaseTexture {
    void operator()(CTexture* texture) const { texture->Release(); }
};
using MapTexture = std::unique_ptr<CTexture, ReleaseTexture>;

// Loads a texture. If the image is missing or broken, returns the dummy texture. Ground and water are then
// drawn in their plain colour, so that the map has no holes.
inline MapTexture LoadMapTexture(const char* name) {
    if (GetResMgr()->IsExist(name)) {
        MapTexture texture(g_texMgr.AcquireTexture(name, false));
        // A broken image has a size of 1 x 1.
        if (texture->GetWidth() > 1 || texture->GetHeight() > 1) return texture;
    }
    g_dummyTexture.AddRef();
    return MapTexture(&g_dummyTexture);
}

// Scales texture coordinates from 0 to 1 to the image, which may fill only a part of its texture.
inline void ScaleToFilledPart(const CTexture* texture, float& u, float& v) {
    if (texture == nullptr) return;
    const FilledPart filled = texture->GetFilledPart();
    u *= filled.u;
    v *= filled.v;
}
