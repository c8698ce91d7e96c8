// The renderer: whatever wants to be seen queues records; `DrawScene` draws them in a fixed order of passes.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "core/screen_projection.h"
#include "core/vector.h"
#include "platform/graphics.h"
#include "render/frame_pool.h"
#include "render/render_prim.h"
#include "render/sprite_pages.h"

class CBitmapRes;
class CTexture;
struct Ray;

// Which list `CRenderer::AddRP` takes. The blended lists are drawn after the others; within one, what is
// farther comes first, and what is equally far in the order of queueing. From the lowest on the screen:
//   0      solid models, then the ground
//   0x801  what lies on the ground: shadows, marks. In the order of queueing
//   0x101  bodies and things: they write depths, so that what stands behind them is hidden. Where they are
//          translucent, the water and what lies on the ground are seen through them
//   0x103
//   1      what is seen through
//   3
//   5      lights and particles
//   0x203  lights over the world's picture
//   0x201  the windows: nothing hides them
enum RenderFlags : int {
    kRenderOpaque = 0,
    kRenderBlended = 0x1,
    kRenderAdditive = 0x2,  // these need `kRenderBlended` too
    kRenderOwnBlend = 0x4,  // blend factors and mode of the record; in the order of queueing
    kRenderWriteDepth = 0x100,
    kRenderOverlay = 0x200,  // over everything; in the order of queueing
    kRenderGround = 0x800,   // the ground; with `kRenderBlended`, what lies on it
    kRenderWater = 0x1000,  // over what is solid in it, and under all that is blended. Without that flag only
};

class CRenderer {
public:
    CRenderer();
    CRenderer(const CRenderer&) = delete;
    CRenderer& operator=(const CRenderer&) = delete;

    // --- Queueing. What these hand out lives until the end of the next `DrawScene`.
    RenderPrim* AllocRP();      // a quad; its vertices keep what their last user wrote
    RenderPrim* AllocMeshRP();  // a triangle list without vertices
    TLVertex* AllocVertices(int count);
    // Records of one sort key (1 / w) keep the order of queueing, as the layers of a body do. 0 sorts the
    // record by its own vertices.
    void AddRP(RenderPrim* record, int flags, float sortKey = 0);
    void AddRP3(TrianglePrim* triangle, int flags);
    // Where a mesh is drawn in this frame: see `StaticMesh`. The same answer for the same question in a row.
    const platform::MeshPlace* PlaceMesh(const Matrix& toCamera, const Vec3& tint);

    bool DrawScene();  // false when there is no device; the lists are empty afterwards in any case
    void ResetLists();
    // Tells one queued scene from another: the same number, the same picture.
    std::size_t GetSceneHash() const;

    // --- The shared texture that sprite images are packed into. An image is known by its address and that
    // of its palette. Find it first; add it when it is not there (null).
    CTexture* FindSpriteTexture(const SprImage* image, const std::uint32_t* palette, TextureRect& rect) {
        return m_spritePages.Find(image, palette, rect);
    }
    CTexture* AddSpriteTexture(const SprImage* image, const std::uint32_t* palette, TextureRect& rect) {
        return m_spritePages.Add(image, palette, rect);
    }
    void ForgetSpriteTextures(const void* from, const void* to) { m_spritePages.Forget(from, to); }
    void PurgeSpriteTextures() { m_spritePages.Purge(); }    // what was not drawn for a while
    void ReleaseSpriteTextures() { m_spritePages.Clear(); }  // all

    // --- Projection, for the one lens of the game: 15 degrees high, from 10 to 1500 units deep.
    void SetViewport(int width, int height);
    void ProjectPoint(const Vec3& point, const Matrix& view, float& x, float& y, float& rhw) const;
    void ProjectVertex(const Vec3& point, const Matrix& view, TLVertex& vertex) const;
    ScreenProjection GetProjection() const;
    float ScaleToScreen(float size) const { return size * m_projectionX / 7; }
    void GetPickingRay(float x, float y, const Vec3& position, const Matrix& rotation, Ray& ray) const;
    int GetWidth() const { return m_width; }
    int GetHeight() const { return m_height; }
    float GetXScale() const { return m_xScale; }  // against 640 x 480
    float GetYScale() const { return m_yScale; }
    float GetFarSlopeX() const { return m_farSlopeX; }
    float GetFarSlopeY() const { return m_farSlopeY; }

    // --- Blend modes and fog
    void SetBlendMode(int mode);  // how the stages combine texture and colour, 0 to 15; others are 0
    void SetFog(bool enable);     // after `g_fogStart` and its neighbours were set

    // --- The frame
    void Clear(bool withColor);  // to black, or the depths only
    void ClearToBackground();
    void SetBackgroundColor(std::uint32_t argb) { m_backgroundColor = argb; }
    void DrawOverlays();
    void ShowFrame(bool wait);
    void SaveFrame();
    void RestoreFrame();
    unsigned GetFrameCount() const { return m_frameCount; }  // another number for each frame

    // The picture drawn so far as 0xffRRGGBB, the top row first. Locking waits until it is drawn; only asking
    // for the pixels reads them, and only `changed` writes them back.
    bool LockBackBuffer();
    std::uint32_t* GetBackBufferPixels();
    void UnlockBackBuffer(bool changed = false);

    // The logo is stamped into the lower right corner; null leaves it out.
    bool SaveScreenshotBmp(const std::string& path, const CBitmapRes* logo);
    bool SaveScreenshotJpeg(const std::string& path, const CBitmapRes* logo);

private:
    struct Keyed {
        float key;  // 1 / w: smaller is farther
        unsigned order;
        RenderPrim* record;
    };
    using Records = std::vector<RenderPrim*>;
    using KeyedRecords = std::vector<Keyed>;

    // The passes
    void SetStageTexture(int stage, CTexture* texture);
    void SetBlend(platform::Blend source, platform::Blend target);
    void SetStageOps(platform::StageOp color, platform::StageOp alpha);
    void SetupFog();
    void SetupFog(platform::MeshPlace& place) const;
    void SetDefaultStages();
    void DrawGround();
    void DrawWaterAndBodies();
    void DrawSolidParts();
    void DrawTranslucentParts();
    void DrawLists();
    void Draw(const RenderPrim& record);
    static void SortByTexture(Records& list);
    static void SortBackToFront(KeyedRecords& list);
    void DrawBackToFront(KeyedRecords& list);
    void DrawInOrder(const KeyedRecords& list);
    void DrawOwnBlend();

    platform::DrawState m_state;  // of the next draw

    FramePool<RenderPrim> m_quadPool{512};
    FramePool<RenderPrim> m_meshPool{1024};
    FramePool<TLVertex> m_vertexPool{10240};
    FramePool<platform::MeshPlace> m_placePool{256};
    const platform::MeshPlace* m_lastPlace = nullptr;

    Records m_opaque, m_ground, m_water, m_onGround, m_ownBlend;
    KeyedRecords m_blendedDepth, m_blended, m_overlay;
    KeyedRecords m_additiveDepth, m_additive, m_additiveOverlay;

    SpritePages m_spritePages;

    // Projection
    int m_width = 0, m_height = 0;
    int m_centerX = 0, m_centerY = 0;
    float m_projectionX = 0, m_projectionY = 0;  // pixels per unit of x / w and y / w
    float m_farSlopeX = 0, m_farSlopeY = 0;
    float m_xScale = 0, m_yScale = 0;

    // Fog
    bool m_fogEnabled = false;

    // The frame
    std::uint32_t m_backgroundColor = 0;
    std::vector<std::uint32_t> m_backBuffer;  // empty until the pixels are asked for
    unsigned m_frameCount = 0;
};

extern CRenderer* g_renderer;  // null before the device made it

// What the lens shows, in units before the camera.
inline constexpr float kNearPlane = 10, kFarPlane = 1500;

// Light maps on the ground: the player's choice.
extern bool g_lightmapOption;

// The effects' part in the end of a frame: they delete what died while records still pointed to it.
extern void (*g_deletePendingEffects)();

// Set by `CRenderer::SetViewport`.
extern float g_spriteScaleBase;                       // of characters on the screen
extern float g_spriteDepthSlope, g_shadowDepthSlope;  // world units a pixel

// The map's fog. Start and end are fractions of the depth from 10 to 1500.
extern std::uint32_t g_fogColor;
extern float g_fogStart, g_fogEnd;

float DepthFromRhw(float rhw);       // z of a vertex from its 1 / w
std::uint32_t FogFactor(float rhw);  // specular of a vertex from its 1 / w
