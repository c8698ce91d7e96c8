// The 3D device. It draws triangles that are already in screen space, and meshes that it transforms to the
// screen itself.
//
// Everything is drawn into one image of the window's size, which keeps its content until something is drawn
// over it. The window gets a copy of the image.
//
// A pixel's centre has whole coordinates, plus 1/256. So a quad from 10 to 14 covers the pixels 10, 11, 12
// and 13, and no edge with whole coordinates runs exactly through a centre.
#pragma once

#include <atomic>
#include <cstdint>
#include <cstdlib>
#include <memory>
#include <string>
#include <vector>

#include "platform/mesh.h"
#include "platform/rect.h"
#include "platform/texels.h"

namespace platform {

class Window;

// An image in memory, the top row first. The device has its own copy, which it updates when it next draws
// with the texture. So any thread may create, fill and delete textures, and reading texels costs nothing.
class Texture {
public:
    Texture(TexelFormat format, int width, int height, bool mipLevels);
    ~Texture();
    Texture(const Texture&) = delete;
    Texture& operator=(const Texture&) = delete;

    TexelFormat Format() const { return m_format; }
    int Width() const { return m_levels[0].width; }
    int Height() const { return m_levels[0].height; }

    // Returns the texels of a row from column `x` on. `T` has to be as large as a texel: 16 or 32 bits.
    template <typename T>
    T* Row(int y, int x = 0) {
        return reinterpret_cast<T*>(m_levels[0].texels.get()) + std::size_t{1} * y * Width() + x;
    }
    template <typename T>
    const T* Row(int y, int x = 0) const {
        return const_cast<Texture*>(this)->Row<T>(y, x);
    }
    std::uint32_t GetColor(int x, int y) const;  // ARGB
    void SetColor(int x, int y, std::uint32_t argb);
    void Fill(const Rect& rect, std::uint32_t argb);
    bool Contains(const Rect& rect) const;  // False also for an empty rectangle.

    // Call this after you have written texels. Also updates the smaller mip levels.
    void MarkChanged(const Rect& rect);
    // Returns a number that changes whenever any texture is created or changed.
    static std::uint32_t GetChangeCount() { return s_changes; }
    // Call this after you have created a large texture that you fill part by part. The device then uploads
    // only the parts for which you call `MarkChanged` later.
    void ForgetChanges() { m_changed.clear(); }

    // Copies a part of another texture, scaled without smoothing. Returns false if one of the parts is empty
    // or outside its texture.
    bool CopyFrom(const Texture& source, const Rect& from, const Rect& to);

private:
    friend class TextureUploads;
    struct FreeTexels {
        void operator()(std::uint8_t* texels) const { std::free(texels); }
    };
    struct Level {
        int width = 0, height = 0;
        std::unique_ptr<std::uint8_t[], FreeTexels> texels;
    };
    // Returns the same part in the next smaller mip level, which is `width` x `height` texels large.
    static Rect Halved(const Rect& rect, int width, int height);
    void AddChange(const Rect& part);
    void Shrink(const Level& from, Level& to, const Rect& rect) const;

    static inline std::atomic<std::uint32_t> s_changes = 0;

    TexelFormat m_format;
    std::vector<Level> m_levels;
    std::vector<Rect> m_changed;  // Parts that the device still has to upload.
    std::uint32_t m_name = 0;     // Name of the device's copy. 0 if there is none.
    std::uint32_t m_device = 0;   // Number of the device that has the copy.
};

struct ScreenVertex {
    float x = 0, y = 0;         // In pixels.
    float z = 0;                // From 0 (near) to 1 (far).
    float rhw = 0;              // 1 / w
    std::uint32_t diffuse = 0;  // ARGB
    // Only alpha is used, for the fog: 255 is no fog, 0 is nothing but fog.
    std::uint32_t specular = 0xff000000;
    float u = 0, v = 0;
};

enum class Primitive : std::uint32_t { TriangleList = 4, TriangleStrip = 5 };

// clang-format off
enum class Blend : std::uint32_t {
    Zero = 1, One = 2, SourceColor = 3, InverseSourceColor = 4, SourceAlpha = 5, InverseSourceAlpha = 6,
    TargetAlpha = 7, InverseTargetAlpha = 8, TargetColor = 9, InverseTargetColor = 10,
    SourceAlphaSaturated = 11,
};

// How a texture stage combines its two arguments. Colour and alpha each have an operation of their own.
enum class StageOp : std::uint8_t {
    Disable, First, Second, Modulate, Modulate2x, Add, AddSigned, BlendDiffuseAlpha, BlendTextureAlpha,
    ModulateAlphaAddColor,  // first + (alpha of first) * second
};
enum class StageArg : std::uint8_t { Diffuse, Current, Texture, InverseTexture, TextureAlpha };
// clang-format on

struct StageState {
    StageOp colorOp = StageOp::Disable;
    StageArg colorFirst = StageArg::Texture, colorSecond = StageArg::Current;
    StageOp alphaOp = StageOp::Disable;
    StageArg alphaFirst = StageArg::Texture, alphaSecond = StageArg::Current;
    std::uint8_t coordinates = 0;  // 0 for `u` and `v` of the vertex, 1 for `u2` and `v2`.
    bool operator==(const StageState&) const = default;
};

// All settings of a draw. A first stage without a texture uses a white one. A second stage without a texture
// has no effect.
struct DrawState {
    Texture* texture[2] = {};
    StageState stage[2];
    bool blend = false;
    Blend source = Blend::One, target = Blend::Zero;
    bool alphaTest = false;  // Draws only pixels whose alpha is at least `alphaReference`.
    std::uint8_t alphaReference = 0;
    bool depthTest = true, depthWrite = true;
    // Draws only pixels that are nearer than what is already there. So a second pass leaves out what the
    // first one has drawn.
    bool onlyNearer = false;
    bool cullClockwise = false;
    bool mipFilter = false;  // Whether the first stage's texture uses its mip levels.
    bool fog = false;
    std::uint32_t fogColor = 0;
    bool operator==(const DrawState&) const = default;
};

// Main thread only.
class Graphics {
public:
    // Returns null, and the reason in `error`, if the machine has no suitable device.
    static std::unique_ptr<Graphics> Create(Window& window, std::string* error = nullptr);
    virtual ~Graphics() = default;

    virtual int Width() const = 0;
    virtual int Height() const = 0;
    virtual int MaxTextureSize() const = 0;

    virtual void Clear(std::uint32_t color) = 0;  // Also clears the depths.
    virtual void ClearDepth() = 0;

    // Collects triangles. `Flush` draws them with as few draw calls as possible, and the result is the same
    // as if they were drawn in this order. The textures have to exist until then. All functions that read or
    // change the image call `Flush` first.
    virtual void Draw(const DrawState& state, Primitive type, const ScreenVertex* vertices, int count,
                      const std::uint16_t* indices = nullptr, int indexCount = 0) = 0;
    // Draws a mesh from the device's own copy. Meshes that follow each other with the same state and the same
    // `place` become one draw call. The mesh and `place` have to exist until `Flush`.
    virtual void Draw(const DrawState& state, const Mesh& mesh, const MeshUniforms& place) = 0;
    virtual void Flush() = 0;

    // Copies a part of a texture into the image, scaled without smoothing. With `colorKey`, magenta texels
    // are left out.
    virtual void Blit(Texture& texture, const Rect& from, const Rect& to, bool colorKey) = 0;

    virtual void WaitForGpu() = 0;  // Waits until the device has drawn everything.
    // The pixels are 0xffRRGGBB, the top row first.
    virtual void ReadPixels(std::vector<std::uint32_t>& pixels) = 0;
    virtual void WritePixels(const std::vector<std::uint32_t>& pixels) = 0;

    virtual void SaveFrame() = 0;
    virtual void RestoreFrame() = 0;  // Does nothing before the first `SaveFrame`.

    // Shows the image in the window. With `waitForBlank`, it waits for the display, so that there are no more
    // frames per second than the display can show (60 if that is unknown).
    virtual void PresentFrame(bool waitForBlank) = 0;
    virtual void SkipFrame() = 0;  // Shows nothing, but waits as long as a frame takes at 60 per second.

    // The number of draw calls, and how often a texture or a part of one was uploaded. These numbers count
    // from the creation of the device.
    virtual int GetDrawCallCount() const = 0;
    virtual int GetUploadCount() const = 0;
};

}  // namespace platform
