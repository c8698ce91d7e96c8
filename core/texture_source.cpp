#include "core/texture_source.h"

namespace {

class NoTextures : public TextureSource {
public:
    CTexture* Hold(const char*, bool) override { return nullptr; }
    void GiveBack(CTexture*) override {}
    void Drop(CTexture*) override {}
    CTexture* CreateSpriteTexture(int, int, const PictureView&) override { return nullptr; }
    CTexture* CreateModelTexture(const PictureView&, bool) override { return nullptr; }
    void Delete(CTexture*) override {}
    CTexture* DummyTexture() override { return nullptr; }
};

NoTextures g_noTextures;
TextureSource* g_textureSource = nullptr;

}  // namespace

void SetTextureSource(TextureSource* source) { g_textureSource = source; }

TextureSource& GetTextureSource() { return g_textureSource != nullptr ? *g_textureSource : g_noTextures; }
