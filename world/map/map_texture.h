// A texture that the map holds for as long as it stands.
#pragma once

#include <memory>

#include "core/res_mgr.h"
#include "render/texture.h"

struct ReleaseTexture {
    void operator()(CTexture* texture) const { texture->Release(); }
};
using MapTexture = std::unique_ptr<CTexture, ReleaseTexture>;

// What lacks its picture is drawn in its plain colour: ground and water without it would be holes.
inline MapTexture HoldMapTexture(const char* name) {
    if (GetResMgr()->IsExist(name)) {
        MapTexture texture(g_texMgr.HoldTexture(name, false));
        if (texture->GetWidth() > 1 || texture->GetHeight() > 1) return texture;  // it could be read
    }
    g_dummyTexture.AddRef();
    return MapTexture(&g_dummyTexture);
}

// Coordinates of 0 to 1 cover the picture, which may fill only a part of its texture.
inline void FitToPicture(const CTexture* texture, float& u, float& v) {
    if (texture == nullptr) return;
    const FilledPart filled = texture->GetFilledPart();
    u *= filled.u;
    v *= filled.v;
}
