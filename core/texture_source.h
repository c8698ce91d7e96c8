// Lets resources such as models load and keep their textures. The renderer manages all textures, but this
// layer can't include it.
#pragma once

#include <cstdint>
#include <memory>

class CTexture;

struct PictureView {
    int width = 0;
    int height = 0;
    const std::uint32_t* pixels = nullptr;  // ARGB, top row first
};

// The texture manager implements this. Models also call it on the loading thread.
class TextureSource {
public:
    virtual ~TextureSource() = default;

    // Returns the texture of an image file, from the cache or newly loaded. The texture manager never returns
    // null here. The texture stays valid until `Release`. With `colorKey`, black pixels are transparent.
    virtual CTexture* Acquire(const char* name, bool colorKey) = 0;
    virtual void Release(CTexture* texture) = 0;  // The texture stays in the cache for a while.
    // Releases the texture, and deletes it at once if nobody else holds it.
    virtual void ReleaseAndDelete(CTexture* texture) = 0;

    // Creates a texture with 4 bits per channel, which belongs to the caller. The image is scaled down to the
    // texture's size.
    virtual CTexture* CreateSpriteTexture(int width, int height, const PictureView& picture) = 0;
    // Creates a texture whose size depends on the texture detail setting. It belongs to the caller.
    virtual CTexture* CreateModelTexture(const PictureView& picture, bool hasAlpha) = 0;
    virtual void Delete(CTexture* texture) = 0;

    // Used where there is no texture: only plain colours are drawn with it.
    virtual CTexture* DummyTexture() = 0;

    // Call this when sprite images or palettes in this memory are deleted. The sprite cache identifies them
    // by their addresses, so it would confuse them with new ones in the same memory.
    virtual void ForgetSprites(const void* from, const void* to) = 0;
};

// Returns null for every texture. For tools, and for tests that override only some functions.
class NoTextures : public TextureSource {
public:
    CTexture* Acquire(const char*, bool) override { return nullptr; }
    void Release(CTexture*) override {}
    void ReleaseAndDelete(CTexture*) override {}
    CTexture* CreateSpriteTexture(int, int, const PictureView&) override { return nullptr; }
    CTexture* CreateModelTexture(const PictureView&, bool) override { return nullptr; }
    void Delete(CTexture*) override {}
    CTexture* DummyTexture() override { return nullptr; }
    void ForgetSprites(const void*, const void*) override {}
};

// Without a source, every texture is null.
void SetTextureSource(TextureSource* source);
TextureSource& GetTextureSource();

struct TextureDeleter {
    void operator()(CTexture* texture) const { GetTextureSource().Delete(texture); }
};
struct TextureReleaser {
    void operator()(CTexture* texture) const { GetTextureSource().Release(texture); }
};
struct NodeTextureReleaser {
    void operator()(CTexture* texture) const { GetTextureSource().ReleaseAndDelete(texture); }
};
using OwnedTexture = std::unique_ptr<CTexture, TextureDeleter>;
using EffectTexture = std::unique_ptr<CTexture, TextureReleaser>;
using NodeTexture = std::unique_ptr<CTexture, NodeTextureReleaser>;
