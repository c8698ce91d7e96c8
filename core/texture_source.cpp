/*
 * Holds the current texture source without owning it; while none is set, callers get
 * `g_noTextures` instead.
 */
#include "core/texture_source.h"

namespace {

NoTextures g_noTextures;
TextureSource* g_textureSource = nullptr;

}  // namespace

void SetTextureSource(TextureSource* source) { g_textureSource = source; }

TextureSource& GetTextureSource() { return g_textureSource != nullptr ? *g_textureSource : g_noTextures; }
