// A texture that the map holds for as long as it stands.
#pragma once

#include <memory>

#include "render/texture.h"

struct ReleaseTexture {
    void operator()(CTexture* texture) const { texture->Release(); }
};
using MapTexture = std::unique_ptr<CTexture, ReleaseTexture>;

inline MapTexture HoldMapTexture(const char* name) { return MapTexture(g_texMgr.HoldTexture(name, false)); }
