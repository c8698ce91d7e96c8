// The renderer. Everything visible is queued here as records. `DrawScene` then draws them in a fixed order.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "core/screen_projection.h"
#include "core/vector.h"
#include "platform/graphics.h"
#include "render/frame_pool.h"
#include "render/render_prim.h"
#include "render/sprite_atlas.h"

class CBitmapRes;
class CTexture;
struct Ray;

// The flags select the list to which `CRenderer::AddRP` adds a record. The lists are drawn in this order, so
// later lists cover earlier ones:
//   kRenderOpaque  solid models
//   kRenderGround  the ground
//   kRenderWater   the water
// Lists for records with `kRenderBlended`, by their other flags:
//   kRenderGround                       what lies on the ground: shadows, marks
//   kRenderWriteDepth                   characters and items. They hide what is behind them, but the water
//                                       and the shadows can be seen through their translucent parts
//   kRenderWriteDepth, kRenderAdditive  light that writes depths, too
//   (none)                              translucent things
//   kRenderAdditive                     light
//   kRenderOwnBlend                     lights and particles with blend factors of their own
//   kRenderOverlay, kRenderAdditive     lights over the world
//   kRenderOverlay                      the windows
// Records with `kRenderBlended` are sorted by depth, the farthest first. What lies on the ground, records
// with `kRenderOwnBlend` and the windows are drawn in the order in which they were added.
enum RenderFlags : int {
    kRenderOpaque = 0,
    kRenderBlended = 0x1,
    // Adds the colours to those behind them. Like the next three flags, this one needs `kRenderBlended`, too.
    kRenderAdditive = 0x2,
    kRenderOwnBlend = 0x4,  // Uses the blend factors and the blend mode of the record.
    kRenderWriteDepth = 0x100,
    kRenderOverlay = 0x200,  // Over everything else.
    kRenderGround = 0x800,   // The ground itself. With `kRenderBlended`, what lies on it.
    kRenderWater = 0x1000,   // The water. Can't be combined with `kRenderBlended`.
};

class CRenderer {
public:
    CRenderer();
    CRenderer(const CRenderer&) = delete;
    CRenderer& operator=(const CRenderer&) = delete;

    // --- Queueing. The returned objects are valid until the end of the next `DrawScene`.
    RenderPrim* AllocRP();      // A quad. Its vertices still contain the values of their last use.
    RenderPrim* AllocMeshRP();  // A triangle list without vertices.
    TLVertex* AllocVertices(int count);
    // `sortKey` is 1 / w. Records with the same key are drawn in the order in which they were added, for
    // example the layers of a body. With 0, the record is sorted by its own vertices.
    void AddRP(RenderPrim* record, int flags, float sortKey = 0);
    void AddRP3(TrianglePrim* triangle, int flags);
    // Returns the values with which the graphics card draws a mesh in this frame. Use `StaticMesh` instead of
    // calling this. Consecutive calls with the same arguments return the same object.
    const platform::MeshUniforms* GetMeshUniforms(const Matrix& toCamera, const Vec3& tint);

    bool DrawScene();  // Returns false if there is no device. The lists are empty afterwards in any case.
    void ResetLists();
    // Returns a hash of all queued records. Two scenes with the same hash look the same.
    std::size_t GetSceneHash() const;

    // --- Sprite images. They are packed into one large texture. An image is identified by its address and
    // the address of its palette. Call `FindSpriteTexture` first, and `AddSpriteTexture` if that returns
    // null.
    CTexture* FindSpriteTexture(const SprImage* image, const std::uint32_t* palette, TextureRect& rect) {
        return m_spriteAtlas.Find(image, palette, rect);
    }
    CTexture* AddSpriteTexture(const SprImage* image, const std::uint32_t* palette, TextureRect& rect) {
        return m_spriteAtlas.Add(image, palette, rect);
    }
    void ForgetSpriteTextures(const void* from, const void* to) {
        m_spriteAtlas.RemoveImagesInMemoryRange(from, to);
    }
    void PurgeSpriteTextures() { m_spriteAtlas.Purge(); }    // Frees what was not drawn for a while.
    void ReleaseSpriteTextures() { m_spriteAtlas.Clear(); }  // Frees everything.

    // --- Perspective. There is only one: the view is 15 degrees high, and reaches from 10 to 1500 units.
    void SetViewport(int width, int height);
    void ProjectPoint(const Vec3& point, const Matrix& view, float& x, float& y, float& rhw) const;
    void ProjectVertex(const Vec3& point, const Matrix& view, TLVertex& vertex) const;
    ScreenProjection GetProjection() const;
    float ScaleToScreen(float size) const { return size * m_projectionX / 7; }
    void GetPickingRay(float x, float y, const Vec3& position, const Matrix& rotation, Ray& ray) const;
    int GetWidth() const { return m_width; }
    int GetHeight() const { return m_height; }
    // The width of the frame divided by 640, and its height divided by 480.
    float GetXScale() const { return m_xScale; }
    float GetYScale() const { return m_yScale; }
    float GetFarSlopeX() const { return m_farSlopeX; }
    float GetFarSlopeY() const { return m_farSlopeY; }

    // --- Blend modes and fog
    void SetBlendMode(int mode);  // The index in `g_blendStages`, from 0 to 15. Other numbers count as 0.
    void SetFog(bool enable);     // The fog is described by `g_fogStart`, `g_fogEnd` and `g_fogColor`.

    // --- The frame
    void Clear(bool withColor);  // Clears the frame to black, or only the depths.
    void ClearToBackground();
    void SetBackgroundColor(std::uint32_t argb) { m_backgroundColor = argb; }
    void DrawOverlays();
    void ShowFrame(bool wait);
    void SaveFrame();
    void RestoreFrame();
    unsigned GetFrameCount() const { return m_frameCount; }  // Changes with every frame.

    // These give access to the frame as it is drawn so far. The pixels are 0xffRRGGBB, the top row first.
    // `LockBackBuffer` only waits until everything is drawn. The pixels are read by `GetBackBufferPixels`,
    // and written back if `changed` is true.
    bool LockBackBuffer();
    std::uint32_t* GetBackBufferPixels();
    void UnlockBackBuffer(bool changed = false);

    // These save the frame as an image file. If `logo` isn't null, it is drawn in the lower right corner.
    bool SaveScreenshotBmp(const std::string& path, const CBitmapRes* logo);
    bool SaveScreenshotJpeg(const std::string& path, const CBitmapRes* logo);

private:
    struct Keyed {
        float key;  // 1 / w: a smaller key is farther away.
        unsigned order;
        RenderPrim* record;
    };
    using Records = std::vector<RenderPrim*>;
    using KeyedRecords = std::vector<Keyed>;

    // --- Drawing
    void SetStageTexture(int stage, CTexture* texture);
    void SetBlend(platform::Blend source, platform::Blend target);
    void SetStageOps(platform::StageOp color, platform::StageOp alpha);
    void SetupFog();
    void SetupFog(platform::MeshUniforms& place) const;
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
    void DrawWithOwnBlendModes();

    platform::DrawState m_state;  // The settings for the next draw.

    FramePool<RenderPrim> m_quadPool{512};
    FramePool<RenderPrim> m_meshPool{1024};
    FramePool<TLVertex> m_vertexPool{10240};
    FramePool<platform::MeshUniforms> m_meshUniformsPool{256};
    const platform::MeshUniforms* m_lastMeshUniforms = nullptr;

    Records m_opaque, m_ground, m_water, m_onGround, m_ownBlend;
    KeyedRecords m_blendedDepth, m_blended, m_overlay;
    KeyedRecords m_additiveDepth, m_additive, m_additiveOverlay;

    SpriteAtlas m_spriteAtlas;

    // --- Perspective
    int m_width = 0, m_height = 0;
    int m_centerX = 0, m_centerY = 0;
    float m_projectionX = 0, m_projectionY = 0;  // In pixels per unit of x / w and y / w.
    float m_farSlopeX = 0, m_farSlopeY = 0;
    float m_xScale = 0, m_yScale = 0;

    // --- Fog
    bool m_fogEnabled = false;

    // --- The frame
    std::uint32_t m_backgroundColor = 0;
    std::vector<std::uint32_t> m_backBuffer;  // Empty until `GetBackBufferPixels` is called.
    unsigned m_frameCount = 0;
};

extern CRenderer* g_renderer;  // Null until the device has created the renderer.

// Only what lies between these distances from the camera is visible. In world units.
inline constexpr float kNearPlane = 10, kFarPlane = 1500;

// The player's option for light maps on the ground.
extern bool g_lightmapOption;

// Deletes the effects that have ended. The renderer calls this after it has drawn a frame, because queued
// records point to these effects until then. Set by the effects.
extern void (*g_deletePendingEffects)();

extern float g_spriteScaleBase;  // The scale of characters on the screen. Set by `CRenderer::SetViewport`.
// Sprites stand upright on the screen, but the camera looks down at them. So the depth of a sprite changes
// from each row of the screen to the next by `g_spriteDepthSlope`, in world units. `g_shadowDepthSlope` is
// the same for things that lie on the ground. The camera sets these when it moves.
extern float g_spriteDepthSlope, g_shadowDepthSlope;

// The map's fog. Start and end are fractions of the depth from 10 to 1500.
extern std::uint32_t g_fogColor;
extern float g_fogStart, g_fogEnd;

float DepthFromRhw(float rhw);       // Returns the `z` of a vertex from its 1 / w.
std::uint32_t FogFactor(float rhw);  // Returns the `specular` of a vertex from its 1 / w.
