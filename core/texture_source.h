// What resources ask of textures, which belong to the renderer. Here a texture is only handed on.
#pragma once

#include <cstdint>
#include <memory>

class CTexture;

struct PictureView {
    int width = 0;
    int height = 0;
    const std::uint32_t* pixels = nullptr;  // ARGB, top row first
};

// The texture manager fulfils this. Models ask it from the loading thread too.
class TextureSource {
public:
    virtual ~TextureSource() = default;

    // The texture of a picture file, from the cache or loaded anew, never null; it stays alive until it is
    // given back. With `colorKey`, black pixels are transparent.
    virtual CTexture* Hold(const char* name, bool colorKey) = 0;
    virtual void GiveBack(CTexture* texture) = 0;  // it stays in the cache for a while
    virtual void Drop(CTexture* texture) = 0;      // given back, and deleted when nobody else holds it

    // A texture of 4 bits a channel that belongs to the caller; the picture is scaled down to its size.
    virtual CTexture* CreateSpriteTexture(int width, int height, const PictureView& picture) = 0;
    // One that follows the texture-detail setting, with or without alpha.
    virtual CTexture* CreateModelTexture(const PictureView& picture, bool hasAlpha) = 0;
    virtual void Delete(CTexture* texture) = 0;

    virtual CTexture* DummyTexture() = 0;  // stands for "no texture"

    // Sprite images and palettes lay in this memory, and what is drawn of them is known by its address.
    virtual void ForgetSprites(const void* from, const void* to) = 0;
};

// Every texture is null: for tools, and for tests that care for a part of this.
class NoTextures : public TextureSource {
public:
    CTexture* Hold(const char*, bool) override { return nullptr; }
    void GiveBack(CTexture*) override {}
    void Drop(CTexture*) override {}
    CTexture* CreateSpriteTexture(int, int, const PictureView&) override { return nullptr; }
    CTexture* CreateModelTexture(const PictureView&, bool) override { return nullptr; }
    void Delete(CTexture*) override {}
    CTexture* DummyTexture() override { return nullptr; }
    void ForgetSprites(const void*, const void*) override {}
};

// Without a source there are no textures.
void SetTextureSource(TextureSource* source);
TextureSource& GetTextureSource();

struct DeleteTexture {
    void operator()(CTexture* texture) const { GetTextureSource().Delete(texture); }
};
struct GiveBackTexture {
    void operator()(CTexture* texture) const { GetTextureSource().GiveBack(texture); }
};
struct DropTexture {
    void operator()(CTexture* texture) const { GetTextureSource().Drop(texture); }
};
using OwnedTexture = std::unique_ptr<CTexture, DeleteTexture>;
using EffectTexture = std::unique_ptr<CTexture, GiveBackTexture>;
using NodeTexture = std::unique_ptr<CTexture, DropTexture>;
