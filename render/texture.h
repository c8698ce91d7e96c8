// Textures, and the manager that keeps those of picture files.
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

// How much of a texture's width and height its picture fills, of 1.
struct FilledPart {
    float u = 1, v = 1;
};

class CTexture : public CSurface {
public:
    // clang-format off
    enum Format : int {
        k1555 = 0,  // transparent or not
        k4444 = 1,
        k565  = 2,
        k8888 = 4,
        kScreen = 5,  // transparent or not, in all the colours of the screen
    };
    // clang-format on

    CTexture() = default;  // 1 x 1 without a surface: draws untextured
    // The surface's sides become powers of two within the device's limits. Only what may be drawn smaller
    // than it is needs smaller levels.
    CTexture(int width, int height, int format, bool mayShrink = true);

    // What is larger than the texture is scaled down by leaving out pixels. Magenta becomes transparent, with
    // the colour key black too.
    void Update(int x, int y, int width, int height, const std::uint32_t* pixels, bool colorKey = false,
                int pitch = 0) override;
    // Replaces the surface by an empty one.
    bool CreateSurface(int width, int height, int format);
    // The image in the device's 16-bit palette colours, and nothing in the rest of its cell.
    void PutSprImage(int x, int y, int cellWidth, int cellHeight, const SprImage& image,
                     const std::uint32_t* palette);
    // Copies a part of another surface, stretched to the target's size.
    bool CopyFrom(const CSurface& source, const platform::Rect& from, const platform::Rect& to);

    // Queues a quad on the screen that shows as many texels as it has pixels...
    void DrawTexture(int x, int y, int width, int height, std::uint32_t color = 0xffffffff);
    // ...or the whole picture.
    void DrawTextureUsed(int x, int y, int width, int height);
    void DrawSurface(int x, int y, int width, int height, std::uint32_t color) override {
        DrawTexture(x, y, width, height, color);
    }
    void DrawSurfaceAt(int x, int y, int width, int height) override { DrawTextureUsed(x, y, width, height); }

    // Who keeps a cached texture across frames holds it. These may be called on the loading thread.
    int AddRef();
    int Release();

    int GetPixelFormat() const { return m_format; }
    // The same at any texture detail. Any thread may ask.
    FilledPart GetFilledPart() const { return m_filled; }
    const std::string& GetName() const { return m_name; }

private:
    friend class CTexMgr;
    void SetFilledPart(int pictureWidth, int pictureHeight);
    void DrawPart(int x, int y, int width, int height, float texelsWide, float texelsHigh,
                  std::uint32_t color);

    int m_format = k1555;
    bool m_mayShrink = true;
    bool m_colorKey = false;  // as the last `Update` said
    std::atomic<FilledPart> m_filled{FilledPart{}};
    std::string m_name;  // of its file; empty outside the manager
    std::atomic<int> m_lockCount = 0;
    std::atomic<std::uint32_t> m_lastUse = 0;  // milliseconds
};

// The textures of picture files, by name. Letter case counts. Any thread may ask; only the main thread
// deletes.
class CTexMgr {
public:
    CTexMgr() = default;
    CTexMgr(const CTexMgr&) = delete;
    CTexMgr& operator=(const CTexMgr&) = delete;

    // Never null. A missing file gives a transparent texture of 1 x 1. With the colour key, black is
    // transparent: that is a texture of its own.
    CTexture* GetTexture(const char* name, bool colorKey = false);
    // The same for the loading thread: held before the main one can delete it.
    CTexture* HoldTexture(const char* name, bool colorKey);

    // These belong to the caller.
    std::unique_ptr<CTexture> LoadTexture(const char* name, bool colorKey = false);
    std::unique_ptr<CTexture> CreateTexture(int width, int height, int format);
    // Follows `g_textureDetailDivisor`.
    std::unique_ptr<CTexture> CreateTextureFromBits(int width, int height, const std::uint32_t* pixels,
                                                    int format, bool colorKey = false);

    // Deletes a cached one that nobody holds. On the loading thread it is left to a later purge.
    void ReleaseTexture(CTexture* texture);
    void Purge();      // deletes what nobody holds or used lately
    void ReloadAll();  // after the texture detail or the mip-map option changed
    void Clear();

private:
    const std::thread::id m_mainThread = std::this_thread::get_id();
    std::mutex m_lock;  // of the maps only: never held while the resource manager is called
    using Textures = std::unordered_map<std::string_view, std::unique_ptr<CTexture>>;  // by their own names
    Textures m_textures[2];  // without and with the colour key
};

extern CTexMgr g_texMgr;
extern CTexture g_dummyTexture;  // stands for "no texture"

// The textures of the world's pictures have their sides divided by this: 1, 2 or 4.
extern int g_textureDetailDivisor;

// Lets the resources of `core/` have textures.
void ConnectTextureSource();
