// The 3D device: textures, triangles that are already in screen space, and meshes that it brings there.
//
// Everything is drawn into one picture of the window's size that stays until it is drawn over; `Show` brings
// it to the window. Pixel centres lie at whole numbers (in truth a 256th above them, so that no edge lies on
// one): a quad from 10 to 14 covers the pixels 10, 11, 12 and 13.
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

// An image in memory, top row first. The device keeps a copy of it and brings that up to date when it next
// draws with the texture, so any thread may make, fill and delete one, and reading texels costs nothing.
class Texture {
public:
    Texture(TexelFormat format, int width, int height, bool mipLevels);
    ~Texture();
    Texture(const Texture&) = delete;
    Texture& operator=(const Texture&) = delete;

    TexelFormat Format() const { return m_format; }
    int Width() const { return m_levels[0].width; }
    int Height() const { return m_levels[0].height; }

    // The row from `x` on. `T` is 16 or 32 bits wide, as the format is.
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
    bool Contains(const Rect& rect) const;  // and it is not empty

    void MarkChanged(const Rect& rect);  // after each writing; also renews the smaller levels
    // Another number whenever any texture was made or changed.
    static std::uint32_t Changes() { return s_changes; }
    // The device takes only what is marked from now on. For large textures of which just those parts are
    // shown.
    void ForgetChanges() { m_changed.clear(); }

    // Copies a part of another texture, stretched without smoothing. False when either part is empty or lies
    // outside.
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
    static Rect Halved(const Rect& rect, int width, int height);  // in the next level, of that size
    void AddChange(const Rect& part);
    void Shrink(const Level& from, Level& to, const Rect& rect) const;

    static inline std::atomic<std::uint32_t> s_changes = 0;

    TexelFormat m_format;
    std::vector<Level> m_levels;
    std::vector<Rect> m_changed;  // what the device doesn't know yet
    std::uint32_t m_name = 0;     // of the device's copy; 0 while there is none
    std::uint32_t m_device = 0;   // which device made it
};

struct ScreenVertex {
    float x = 0, y = 0;                   // pixels
    float z = 0;                          // 0 near, 1 far
    float rhw = 0;                        // 1 / w
    std::uint32_t diffuse = 0;            // ARGB
    std::uint32_t specular = 0xff000000;  // its alpha: 255 no fog, 0 nothing but fog
    float u = 0, v = 0;
};

enum class Primitive : std::uint32_t { TriangleList = 4, TriangleStrip = 5 };

// clang-format off
enum class Blend : std::uint32_t {
    Zero = 1, One = 2, SourceColor = 3, InverseSourceColor = 4, SourceAlpha = 5, InverseSourceAlpha = 6,
    TargetAlpha = 7, InverseTargetAlpha = 8, TargetColor = 9, InverseTargetColor = 10,
    SourceAlphaSaturated = 11,
};

// How a stage makes a colour, or an alpha, of two arguments.
enum class StageOp : std::uint8_t {
    Disable, First, Second, Modulate, Modulate2x, Add, AddSigned, BlendDiffuseAlpha, BlendTextureAlpha,
    ModulateAlphaAddColor,  // first + alpha of first * second
};
enum class StageArg : std::uint8_t { Diffuse, Current, Texture, InverseTexture, TextureAlpha };
// clang-format on

struct StageState {
    StageOp colorOp = StageOp::Disable;
    StageArg colorFirst = StageArg::Texture, colorSecond = StageArg::Current;
    StageOp alphaOp = StageOp::Disable;
    StageArg alphaFirst = StageArg::Texture, alphaSecond = StageArg::Current;
    std::uint8_t coordinates = 0;  // which pair of the vertex
    bool operator==(const StageState&) const = default;
};

// All that a draw depends on besides its vertices. A first stage without a texture sees white; a second one
// without a texture changes nothing.
struct DrawState {
    Texture* texture[2] = {};
    StageState stage[2];
    bool blend = false;
    Blend source = Blend::One, target = Blend::Zero;
    bool alphaTest = false;  // draws only what has at least the reference's alpha
    std::uint8_t alphaReference = 0;
    bool depthTest = true, depthWrite = true;
    bool onlyNearer = false;  // than what is there: a second drawing leaves out what the first has drawn
    bool cullClockwise = false;
    bool mipFilter = false;  // of the first stage
    bool fog = false;
    std::uint32_t fogColor = 0;
    bool operator==(const DrawState&) const = default;
};

// Main thread only.
class Graphics {
public:
    // Null, with the reason, when the machine gives no fitting device.
    static std::unique_ptr<Graphics> Create(Window& window, std::string* error = nullptr);
    virtual ~Graphics() = default;

    virtual int Width() const = 0;
    virtual int Height() const = 0;
    virtual int MaxTextureSize() const = 0;

    virtual void Clear(std::uint32_t color) = 0;  // and the depths
    virtual void ClearDepth() = 0;

    // Collects triangles: `Flush` gives the picture of drawing them in this order, in as few draws as it can.
    // Textures must live until then. Everything else below and above flushes first.
    virtual void Draw(const DrawState& state, Primitive type, const ScreenVertex* vertices, int count,
                      const std::uint16_t* indices = nullptr, int indexCount = 0) = 0;
    // Draws a mesh from the device's own copy; neighbours of one state and place are sent as one. Mesh and
    // place must live until `Flush`.
    virtual void Draw(const DrawState& state, const Mesh& mesh, const MeshPlace& place) = 0;
    virtual void Flush() = 0;

    // Copies a part of a texture into the picture, stretched without smoothing; with the colour key, magenta
    // texels are left out.
    virtual void Blit(Texture& texture, const Rect& from, const Rect& to, bool colorKey) = 0;

    virtual void Wait() = 0;  // until everything is drawn
    // The picture as 0xffRRGGBB, the top row first.
    virtual void ReadPixels(std::vector<std::uint32_t>& pixels) = 0;
    virtual void WritePixels(const std::vector<std::uint32_t>& pixels) = 0;

    virtual void SaveFrame() = 0;
    virtual void RestoreFrame() = 0;  // nothing before the first `SaveFrame`

    // Waiting for the display's next picture gives 60 a second at most, also without a display.
    virtual void Show(bool waitForBlank) = 0;
    virtual void Skip() = 0;  // shows nothing new, but takes as long

    // How many draws went to the driver since the device was made, and how often it got a texture or a part
    // of one.
    virtual int DrawCalls() const = 0;
    virtual int Uploads() const = 0;
};

}  // namespace platform
