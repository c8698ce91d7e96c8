// Textures, and a cache for the textures of image files.
#pragma once

#include <atomic>
#include <cstdint>
#include <memory>
#include <mutex>
#include <string>
#include <string_view>
#include <thread>
#include <unordered_map>

#include "render/surface.h"

struct SprImage;

// Which part of a texture's width and height its image fills, from 0 to 1.
struct FilledPart {
    float u = 1, v = 1;
};

class CTexture : public CSurface {
public:
    // clang-format off
    enum Format : int {
        k1555 = 0,  // 1 bit of alpha.
        k4444 = 1,
        k565  = 2,
        k8888 = 4,
        kScreen = 5,  // 1 bit of alpha, and 8 bits for each colour.
    };
    // clang-format on

    CTexture() = default;  // An empty texture of 1 x 1. Anything that is drawn with it is untextured.
    // Rounds both sides up to powers of two, within the limits of the device. Pass false for `mayShrink` if
    // the texture is never drawn smaller than it is. Then it needs no mip levels.
    CTexture(int width, int height, int format, bool mayShrink = true);

    // If the image is larger than the texture, pixels are left out. Magenta becomes transparent, and with
    // `colorKey` also black.
    void Update(int x, int y, int width, int height, const std::uint32_t* pixels, bool colorKey = false,
                int pitch = 0) override;
    // Replaces the surface by an empty one.
    bool CreateSurface(int width, int height, int format);
    // Writes a sprite image in the 16-bit colours of its palette, and clears the rest of its cell.
    void PutSprImage(int x, int y, int cellWidth, int cellHeight, const SprImage& image,
                     const std::uint32_t* palette);
    // Copies a part of another surface, scaled to the size of `to`.
    bool CopyFrom(const CSurface& source, const platform::Rect& from, const platform::Rect& to);

    // Draws on the screen at the texture's own scale: as many texels as pixels.
    void DrawTexture(int x, int y, int width, int height, std::uint32_t color = 0xffffffff);
    // Draws the whole image on the screen, scaled to this size.
    void DrawTextureUsed(int x, int y, int width, int height);
    void DrawSurface(int x, int y, int width, int height, std::uint32_t color) override {
        DrawTexture(x, y, width, height, color);
    }
    void DrawSurfaceAt(int x, int y, int width, int height) override { DrawTextureUsed(x, y, width, height); }

    // Call `AddRef` to keep a cached texture for longer than a frame, and `Release` afterwards. The loading
    // thread may call them, too.
    int AddRef();
    int Release();

    int GetPixelFormat() const { return m_format; }
    // Doesn't depend on the texture detail. Any thread may call this.
    FilledPart GetFilledPart() const { return m_filled; }
    const std::string& GetName() const { return m_name; }

private:
    friend class CTexMgr;
    void SetFilledPart(int pictureWidth, int pictureHeight);
    void DrawPart(int x, int y, int width, int height, float texelsWide, float texelsHigh,
                  std::uint32_t color);

    int m_format = k1555;
    bool m_mayShrink = true;
    bool m_colorKey = false;  // As in the last call of `Update`.
    std::atomic<FilledPart> m_filled{FilledPart{}};
    std::string m_name;  // The name of the image file. Empty if the texture isn't in the cache.
    std::atomic<int> m_lockCount = 0;
    std::atomic<std::uint32_t> m_lastUse = 0;  // In milliseconds.
};

// Caches the textures of image files by their names, in which upper and lower case differ. Any thread may use
// the cache, but only the main thread deletes textures.
class CTexMgr {
public:
    CTexMgr() = default;
    CTexMgr(const CTexMgr&) = delete;
    CTexMgr& operator=(const CTexMgr&) = delete;

    // Never returns null. If the file is missing, the texture is transparent and has a size of 1 x 1. With
    // `colorKey`, black is transparent. A file can be in the cache both with and without it.
    CTexture* GetTexture(const char* name, bool colorKey = false);
    // Does the same and calls `AddRef`. For the loading thread, because the main thread could delete the
    // texture otherwise.
    CTexture* AcquireTexture(const char* name, bool colorKey);

    // The textures belong to the caller and aren't cached.
    std::unique_ptr<CTexture> LoadTexture(const char* name, bool colorKey = false);
    std::unique_ptr<CTexture> CreateTexture(int width, int height, int format);
    // Makes the texture smaller according to `g_textureDetailDivisor`.
    std::unique_ptr<CTexture> CreateTextureFromBits(int width, int height, const std::uint32_t* pixels,
                                                    int format, bool colorKey = false);

    // Deletes a cached texture if nobody holds it. On the loading thread it does nothing, and a later `Purge`
    // deletes the texture.
    void ReleaseTexture(CTexture* texture);
    void Purge();      // Deletes textures that nobody holds or has used lately.
    void ReloadAll();  // Call this after the texture detail or the mip-map option has changed.
    void Clear();

private:
    const std::thread::id m_mainThread = std::this_thread::get_id();
    std::mutex m_lock;  // Guards only the maps. Never locked while the resource manager is called.
    // The keys point to the textures' own names.
    using Textures = std::unordered_map<std::string_view, std::unique_ptr<CTexture>>;
    Textures m_textures[2];  // Without and with the colour key.
};

extern CTexMgr g_texMgr;
extern CTexture g_dummyTexture;  // Used where there is no texture: only plain colours are drawn with it.

// The texture detail: 1, 2 or 4. The sides of the textures in the world are divided by it.
extern int g_textureDetailDivisor;

// Lets the sprites and models in `core/` create and load textures.
void ConnectTextureSource();
