/*
 * Draws with OpenGL into an off-screen picture and copies that to the window. The `Draw` functions
 * only reserve layers for textures and collect batches; `Flush` then uploads texels, vertices and
 * indices and turns each batch into a draw call through `Submit`. Functions that read or change
 * the picture directly call `Flush` first, which keeps the order of the caller's commands. The
 * framebuffer of `m_picture` stays bound between calls, so a device function that binds another
 * one restores it before it returns. `m_state` remembers settings only within one `Flush`, so code
 * that runs before it may call OpenGL directly.
 */
#include "platform/graphics.h"

#include <epoxy/gl.h>

#include <cstddef>

#include "platform/batches.h"
#include "platform/clock.h"
#include "platform/frame_limiter.h"
#include "platform/gl_meshes.h"
#include "platform/gl_shaders.h"
#include "platform/gl_state.h"
#include "platform/gl_textures.h"
#include "platform/sdl_window.h"
#include "platform/software_driver.h"

namespace platform {

namespace {

GLenum BlendFactor(Blend blend) {
    switch (blend) {
        case Blend::Zero: return GL_ZERO;
        case Blend::One: return GL_ONE;
        case Blend::SourceColor: return GL_SRC_COLOR;
        case Blend::InverseSourceColor: return GL_ONE_MINUS_SRC_COLOR;
        case Blend::SourceAlpha: return GL_SRC_ALPHA;
        case Blend::InverseSourceAlpha: return GL_ONE_MINUS_SRC_ALPHA;
        case Blend::TargetAlpha: return GL_DST_ALPHA;
        case Blend::InverseTargetAlpha: return GL_ONE_MINUS_DST_ALPHA;
        case Blend::TargetColor: return GL_DST_COLOR;
        case Blend::InverseTargetColor: return GL_ONE_MINUS_DST_COLOR;
        case Blend::SourceAlphaSaturated: return GL_SRC_ALPHA_SATURATE;
    }
    return GL_ONE;
}

// Returns whether the alpha test makes a difference. It doesn't if transparent texels leave no trace anyway,
// and drawing is faster without it.
bool NeedsAlphaTest(const DrawState& state) {
    // With these factors, a pixel with alpha 0 leaves the target's colour as it is, and without
    // depth writes it leaves no depth either. A reference of 1 rejects only alpha 0, so the test
    // can then be left out. From 2 on it also rejects alpha 1, which would show faintly, so the
    // test stays.
    const bool isInvisible = state.blend && !state.depthWrite && state.source == Blend::SourceAlpha &&
                             (state.target == Blend::InverseSourceAlpha || state.target == Blend::One);
    return state.alphaTest && state.alphaReference > (isInvisible ? 1 : 0);
}

// The slots already say where the device keeps the texels. Without the pointers, two states that
// differ only in their textures compare equal.
DrawState WithoutTextures(DrawState state) {
    state.texture[0] = state.texture[1] = nullptr;
    return state;
}

ShaderVariant VariantOf(const Batch& batch) {
    const DrawState& state = batch.state;
    ShaderVariant variant;
    variant.stage[0] = state.stage[0];
    // Array 0 means that the stage has no texture. The variant's second stage then keeps its
    // default.
    if (batch.textures[1].array != 0) variant.stage[1] = state.stage[1];
    variant.alphaTest = NeedsAlphaTest(state);
    variant.fog = state.fog;
    variant.colorKey = batch.colorKey;
    variant.isMesh = batch.uniforms != nullptr;
    return variant;
}

// An image that the device can draw into. Its top row comes first, which is upside down for the window.
struct RenderTarget {
    GLuint frame = 0, color = 0;
    Size size;

    // Leaves the new framebuffer bound. The constructor of `GlGraphics` relies on this when it
    // attaches the depth buffer.
    void Create(int width, int height) {
        size = {width, height};
        glGenTextures(1, &color);
        glBindTexture(GL_TEXTURE_2D, color);
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAX_LEVEL, 0);
        glTexImage2D(GL_TEXTURE_2D, 0, GL_RGB8, width, height, 0, GL_BGRA, GL_UNSIGNED_INT_8_8_8_8_REV,
                     nullptr);
        glGenFramebuffers(1, &frame);
        glBindFramebuffer(GL_FRAMEBUFFER, frame);
        glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, color, 0);
    }
    // OpenGL ignores the name 0 here, so this also works for an image that was never created.
    void Delete() {
        glDeleteFramebuffers(1, &frame);
        glDeleteTextures(1, &color);
        *this = {};
    }
};

constexpr int kDefaultRefreshRate = 60;  // In frames per second.
// In microseconds. No display takes this long to show a frame. So if showing one takes longer, the window
// seems to be invisible.
constexpr std::int64_t kLongWait = 100'000;

// Returns the refresh rate of the display that shows the window now.
int GetRefreshRate(SDL_Window* window) {
    const int display = SDL_GetWindowDisplayIndex(window);
    SDL_DisplayMode mode;
    const bool isKnown = display >= 0 && SDL_GetCurrentDisplayMode(display, &mode) == 0;
    return isKnown && mode.refresh_rate > 0 ? mode.refresh_rate : kDefaultRefreshRate;
}

// The context has to be current before the members are built, since `TextureUploads` already calls
// OpenGL in its constructor; `SDL_GL_CreateContext` sees to that. The object owns the context. Its
// destructor deletes the context before the members are destroyed, so their destructors can't rely
// on it.
class GlGraphics : public Graphics {
public:
    GlGraphics(Window& window, SDL_GLContext context)
        : m_window(window),
          m_context(context),
          m_width(window.Width()),
          m_height(window.Height()),
          m_shaders(m_width, m_height),
          m_batches(m_width, m_height) {
        glGetIntegerv(GL_MAX_TEXTURE_SIZE, &m_maxTextureSize);
        CreateVertexLayouts();
        CreateSamplers();
        m_white.SetColor(0, 0, 0xffffffff);
        m_picture.Create(m_width, m_height);
        glGenRenderbuffers(1, &m_depth);
        glBindRenderbuffer(GL_RENDERBUFFER, m_depth);
        glRenderbufferStorage(GL_RENDERBUFFER, GL_DEPTH_COMPONENT24, m_width, m_height);
        glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_DEPTH_ATTACHMENT, GL_RENDERBUFFER, m_depth);
        glViewport(0, 0, m_width, m_height);
        // OpenGL's lowest row holds the top of the picture, so a triangle that looks clockwise
        // counts as counterclockwise here. With clockwise as the front, it is a back face, and
        // those are what OpenGL culls by default. `cullClockwise` depends on this.
        glFrontFace(GL_CW);
        Clear(0xff000000);
    }
    // Also deletes everything that was created in the context.
    ~GlGraphics() override { SDL_GL_DeleteContext(m_context); }

    bool IsComplete() const { return glCheckFramebufferStatus(GL_FRAMEBUFFER) == GL_FRAMEBUFFER_COMPLETE; }

    int Width() const override { return m_width; }
    int Height() const override { return m_height; }
    int MaxTextureSize() const override { return m_maxTextureSize; }

    void Clear(std::uint32_t color) override {
        Flush();
        glClearColor(static_cast<float>(color >> 16 & 0xff) / 255,
                     static_cast<float>(color >> 8 & 0xff) / 255, static_cast<float>(color & 0xff) / 255, 1);
        // `glClear` obeys the depth mask, and the last batch may have switched it off. Setting it
        // without `m_state` does no harm, because `Flush` forgets the remembered state before it
        // submits batches.
        glDepthMask(GL_TRUE);
        glClear(GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT);
    }
    void ClearDepth() override {
        Flush();
        glDepthMask(GL_TRUE);
        glClear(GL_DEPTH_BUFFER_BIT);
    }

    void Draw(const DrawState& state, Primitive type, const ScreenVertex* vertices, int count,
              const std::uint16_t* indices, int indexCount) override {
        const TextureSlots slots = GetTextureSlots(state);
        m_batches.Add(WithoutTextures(state), slots, type, vertices, count, indices, indexCount);
    }
    void Draw(const DrawState& state, const Mesh& mesh, const MeshUniforms& place) override;
    void Flush() override;
    void Blit(Texture& texture, const Rect& from, const Rect& to, bool colorKey) override;

    void WaitForGpu() override {
        Flush();
        glFinish();
    }
    // Needs no flipping, since row 0 of the picture is the top one. The picture has no alpha
    // channel, so OpenGL returns 255 for alpha.
    void ReadPixels(std::vector<std::uint32_t>& pixels) override {
        Flush();
        pixels.resize(std::size_t{1} * m_width * m_height);
        glReadPixels(0, 0, m_width, m_height, GL_BGRA, GL_UNSIGNED_INT_8_8_8_8_REV, pixels.data());
    }
    void WritePixels(const std::vector<std::uint32_t>& pixels) override {
        Flush();
        glActiveTexture(GL_TEXTURE0);
        glBindTexture(GL_TEXTURE_2D, m_picture.color);
        glTexSubImage2D(GL_TEXTURE_2D, 0, 0, 0, m_width, m_height, GL_BGRA, GL_UNSIGNED_INT_8_8_8_8_REV,
                        pixels.data());
    }

    // Keeps only the colours, not the depths. The second image is created on first use, so it
    // costs nothing before that.
    void SaveFrame() override {
        Flush();
        if (m_saved.frame == 0) m_saved.Create(m_width, m_height);
        CopyRenderTarget(m_picture, m_saved);
    }
    void RestoreFrame() override {
        Flush();
        if (m_saved.frame != 0) CopyRenderTarget(m_saved, m_picture);
    }
    void PresentFrame(bool waitForBlank) override;
    void SkipFrame() override { m_frameLimiter.Wait(kDefaultRefreshRate); }

    int GetDrawCallCount() const override { return m_drawCalls; }
    int GetUploadCount() const override { return m_uploads.Count(); }

private:
    void CreateVertexLayouts();
    void CreateSamplers();
    TextureSlots GetTextureSlots(const DrawState& state);
    void Submit(const Batch& batch);
    // Smooths only if the sizes differ, so saving and restoring a frame gives back exactly the
    // same colours.
    void CopyRenderTarget(const RenderTarget& from, const RenderTarget& to) {
        glBindFramebuffer(GL_READ_FRAMEBUFFER, from.frame);
        glBindFramebuffer(GL_DRAW_FRAMEBUFFER, to.frame);
        glBlitFramebuffer(0, 0, from.size.width, from.size.height, 0, 0, to.size.width, to.size.height,
                          GL_COLOR_BUFFER_BIT, from.size == to.size ? GL_NEAREST : GL_LINEAR);
        glBindFramebuffer(GL_FRAMEBUFFER, m_picture.frame);
    }
    const RenderTarget& GetScaledPicture(Size size);

    Window& m_window;
    SDL_GLContext m_context;
    int m_width, m_height;
    int m_maxTextureSize = 0;
    Shaders m_shaders;
    TextureUploads m_uploads;
    RenderTarget m_picture, m_saved;
    RenderTarget m_scaled;  // The finished frame in the size at which the window shows it.
    GLuint m_depth = 0;
    GLuint m_vertexLayout = 0, m_vertexBuffer = 0, m_indexBuffer = 0;
    GLuint m_meshLayout = 0;
    MeshUploads m_meshes;
    Texture m_white{TexelFormat::A8R8G8B8, 1, 1, false};  // Replaces a missing texture.
    std::vector<Texture*> m_used;                         // Textures that were used since the last `Flush`.
    enum Sampler { kSmooth, kSmoothMip, kBorder, kUnsmoothed, kSamplerCount };
    GLuint m_samplers[kSamplerCount] = {};
    // -1 stands for "not set yet", so the first `PresentFrame` always sets the interval.
    int m_swapInterval = -1;
    // Whether the window seems to be invisible, for example on another workspace. Frames then don't wait for
    // the display, because that could take very long.
    bool m_isUnseen = false;
    FrameLimiter m_frameLimiter;

    GlState m_state;
    Batches m_batches;
    int m_drawCalls = 0;
};

void GlGraphics::CreateVertexLayouts() {
    // The vertex layout records the buffer that is bound to `GL_ARRAY_BUFFER` during this call, so
    // the right layout and buffer have to be bound first. Bytes are normalized: 255 arrives in the
    // shader as 1.
    const auto add = [](GLuint place, GLint size, GLenum type, std::size_t offset, std::size_t step) {
        glEnableVertexAttribArray(place);
        glVertexAttribPointer(place, size, type, type == GL_UNSIGNED_BYTE, static_cast<GLsizei>(step),
                              reinterpret_cast<const void*>(offset));
    };
    glGenVertexArrays(1, &m_meshLayout);
    glBindVertexArray(m_meshLayout);
    glBindBuffer(GL_ARRAY_BUFFER, m_meshes.Buffer());
    add(Shaders::kPosition, 3, GL_FLOAT, offsetof(MeshVertex, x), sizeof(MeshVertex));
    add(Shaders::kDiffuse, GL_BGRA, GL_UNSIGNED_BYTE, offsetof(MeshVertex, diffuse), sizeof(MeshVertex));
    add(Shaders::kCoordinates, 4, GL_FLOAT, offsetof(MeshVertex, u), sizeof(MeshVertex));

    glGenVertexArrays(1, &m_vertexLayout);
    glBindVertexArray(m_vertexLayout);
    glGenBuffers(1, &m_vertexBuffer);
    glGenBuffers(1, &m_indexBuffer);
    glBindBuffer(GL_ARRAY_BUFFER, m_vertexBuffer);
    // Unlike the array buffer, this binding belongs to the vertex layout. So `m_vertexLayout` has
    // to be bound here, and again in `Flush` before the indices are sent.
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, m_indexBuffer);
    add(Shaders::kPosition, 4, GL_FLOAT, offsetof(ScreenVertex, x), sizeof(ScreenVertex));
    add(Shaders::kDiffuse, GL_BGRA, GL_UNSIGNED_BYTE, offsetof(ScreenVertex, diffuse), sizeof(ScreenVertex));
    add(Shaders::kSpecular, GL_BGRA, GL_UNSIGNED_BYTE, offsetof(ScreenVertex, specular),
        sizeof(ScreenVertex));
    add(Shaders::kCoordinates, 2, GL_FLOAT, offsetof(ScreenVertex, u), sizeof(ScreenVertex));
}

void GlGraphics::CreateSamplers() {
    glGenSamplers(kSamplerCount, m_samplers);
    for (int i = 0; i < kSamplerCount; ++i) {
        const GLint filter = i == kUnsmoothed ? GL_NEAREST : GL_LINEAR;
        const GLint wrap = i == kBorder ? GL_CLAMP_TO_BORDER : GL_CLAMP_TO_EDGE;
        glSamplerParameteri(m_samplers[i], GL_TEXTURE_MAG_FILTER, filter);
        glSamplerParameteri(m_samplers[i], GL_TEXTURE_MIN_FILTER,
                            i == kSmoothMip ? GL_LINEAR_MIPMAP_LINEAR : filter);
        glSamplerParameteri(m_samplers[i], GL_TEXTURE_WRAP_S, wrap);
        glSamplerParameteri(m_samplers[i], GL_TEXTURE_WRAP_T, wrap);
    }
    // The second stage thus reads black outside its texture, which changes nothing where it is
    // added and gives black where it is multiplied.
    const float opaqueBlack[4] = {0, 0, 0, 1};
    glSamplerParameterfv(m_samplers[kBorder], GL_TEXTURE_BORDER_COLOR, opaqueBlack);
}

void GlGraphics::Draw(const DrawState& state, const Mesh& mesh, const MeshUniforms& place) {
    if (mesh.Size() == 0) return;
    // The new buffer doesn't hold the meshes of waiting batches, so these have to be drawn before
    // it replaces the old one.
    if (!m_meshes.HasRoom(mesh)) {
        Flush();
        m_meshes.ReplaceBuffer(mesh);
    }
    const TextureSlots slots = GetTextureSlots(state);
    m_batches.AddMesh(WithoutTextures(state), slots, place, m_meshes.Upload(mesh), mesh.Size());
}

void GlGraphics::Blit(Texture& texture, const Rect& from, const Rect& to, bool colorKey) {
    if (from.IsEmpty() || to.IsEmpty()) return;
    const auto width = static_cast<float>(texture.Width()), height = static_cast<float>(texture.Height());
    const float stepX = static_cast<float>(from.Width()) / static_cast<float>(to.Width());
    const float stepY = static_cast<float>(from.Height()) / static_cast<float>(to.Height());
    ScreenVertex corners[4];
    for (int i = 0; i < 4; ++i) {
        const bool right = (i & 1) != 0, bottom = (i & 2) != 0;
        corners[i].x = static_cast<float>(right ? to.right : to.left);
        corners[i].y = static_cast<float>(bottom ? to.bottom : to.top);
        corners[i].rhw = 1;
        // Pixel centres have whole coordinates, so half a step moves the sample to the middle of
        // the source area that a pixel covers. If 2 texels become 4 pixels, the step is 0.5 and
        // the samples lie at about 0.25, 0.75, 1.25 and 1.75, which are texels 0, 0, 1 and 1.
        corners[i].u = (static_cast<float>(right ? from.right : from.left) + stepX / 2) / width;
        corners[i].v = (static_cast<float>(bottom ? from.bottom : from.top) + stepY / 2) / height;
    }
    DrawState state;
    state.texture[0] = &texture;
    state.stage[0] = {StageOp::First, StageArg::Texture, StageArg::Current,
                      StageOp::First, StageArg::Texture, StageArg::Current};
    state.depthTest = state.depthWrite = false;
    Flush();  // So that the blit gets a batch of its own.
    Draw(state, Primitive::TriangleStrip, corners, 4, nullptr, 0);
    // `Flush` has emptied the list, so the last batch is the one from this `Draw`. The flags
    // aren't part of `DrawState` and have to be set before the second `Flush` submits the batch.
    Batch& batch = m_batches.GetBatches().back();
    batch.isBlit = true;
    batch.colorKey = colorKey;
    Flush();
}

void GlGraphics::Flush() {
    m_uploads.DeleteRetired();
    // Has to come before `Invalidate`, because uploads bind textures without telling `m_state`.
    for (Texture* texture : m_used) m_uploads.Update(*texture);
    m_used.clear();
    if (m_batches.GetBatches().empty()) return;
    m_state.Invalidate();
    m_shaders.Invalidate();
    m_state.BindVertexLayout(m_vertexLayout);
    m_state.BindSampler(1, m_samplers[kBorder]);
    const auto send = [](GLenum target, const auto& items) {
        glBufferData(target, static_cast<GLsizeiptr>(items.size() * sizeof items[0]), items.data(),
                     GL_STREAM_DRAW);
    };
    if (const auto& indices = m_batches.SortIndices(); !indices.empty()) {
        glBindBuffer(GL_ARRAY_BUFFER, m_vertexBuffer);
        send(GL_ARRAY_BUFFER, m_batches.Vertices());
        send(GL_ELEMENT_ARRAY_BUFFER, indices);
    }
    for (const Batch& batch : m_batches.GetBatches()) Submit(batch);
    m_batches.Clear();
}

// Returns where the device keeps the textures of both stages. The texels are uploaded later, when `Flush`
// begins.
TextureSlots GlGraphics::GetTextureSlots(const DrawState& state) {
    TextureSlots slots;
    // A disabled stage ends the chain, so the second stage counts only if the first is active. A
    // slot left at array 0 tells `VariantOf` and `Submit` that the stage has no texture.
    for (int i = 0; i < 2 && state.stage[i].colorOp != StageOp::Disable; ++i) {
        Texture* texture = state.texture[i] != nullptr ? state.texture[i] : i == 0 ? &m_white : nullptr;
        if (texture == nullptr) break;
        slots[i] = m_uploads.GetSlot(*texture);
        // This catches only repeats in a row. A texture that is listed twice does no harm: the
        // second `Update` finds no changes and returns.
        if (m_used.empty() || m_used.back() != texture) m_used.push_back(texture);
    }
    return slots;
}

void GlGraphics::Submit(const Batch& batch) {
    const DrawState& state = batch.state;
    const ShaderVariant variant = VariantOf(batch);
    for (GLuint i = 0; i < 2; ++i) {
        if (batch.textures[i].array != 0) m_state.BindTextures(i, batch.textures[i].array);
    }
    m_state.BindSampler(0, m_samplers[batch.isBlit ? kUnsmoothed : state.mipFilter ? kSmoothMip : kSmooth]);
    // Values that the variant doesn't use are passed as 0, so that batches that differ only in
    // them ask for the same settings.
    m_shaders.Use(variant, variant.alphaTest ? state.alphaReference : 0,
                  state.fog ? state.fogColor & 0xffffff : 0);
    m_state.Enable(GL_BLEND, state.blend);
    if (state.blend) m_state.SetBlend(BlendFactor(state.source), BlendFactor(state.target));
    m_state.Enable(GL_DEPTH_TEST, state.depthTest);  // Without the depth test, no depths are written either.
    m_state.SetDepthWrite(state.depthWrite);
    m_state.SetDepthTest(state.onlyNearer ? GL_LESS : GL_LEQUAL);
    m_state.Enable(GL_CULL_FACE, state.cullClockwise);
    if (batch.uniforms != nullptr) {
        m_shaders.SetMeshUniforms(*batch.uniforms);
        m_shaders.SetTextureLayers(batch.textures[0].layer, batch.textures[1].layer);
        m_state.BindVertexLayout(m_meshLayout);
        // `batch.count` is the number of meshes here, but the number of indices in the other
        // branch.
        glMultiDrawArrays(GL_TRIANGLES, m_batches.MeshFirsts(batch), m_batches.MeshCounts(batch),
                          static_cast<GLsizei>(batch.count));
    } else {
        m_state.BindVertexLayout(m_vertexLayout);
        // OpenGL wants the start in bytes: index 300 begins at 300 * 4 = 1200.
        const auto offset = std::size_t{batch.first} * sizeof(std::uint32_t);
        glDrawElements(GL_TRIANGLES, static_cast<GLsizei>(batch.count), GL_UNSIGNED_INT,
                       reinterpret_cast<const void*>(offset));
    }
    ++m_drawCalls;
}

// Returns the finished frame in another size. OpenGL can't scale while it copies to a window with several
// samples per pixel, and players can set drivers to create such windows.
const RenderTarget& GlGraphics::GetScaledPicture(Size size) {
    if (size == m_picture.size) return m_picture;
    if (size != m_scaled.size) {
        m_scaled.Delete();
        m_scaled.Create(size.width, size.height);
    }
    CopyRenderTarget(m_picture, m_scaled);
    return m_scaled;
}

void GlGraphics::PresentFrame(bool waitForBlank) {
    Flush();
    auto* window = static_cast<SDL_Window*>(m_window.Handle());
    const bool hasKeyboard = (SDL_GetWindowFlags(window) & SDL_WINDOW_INPUT_FOCUS) != 0;
    m_isUnseen = m_isUnseen && !hasKeyboard;
    if (const int interval = waitForBlank && !m_isUnseen ? 1 : 0; m_swapInterval != interval) {
        SDL_GL_SetSwapInterval(interval);
        m_swapInterval = interval;
    }
    Size size;
    SDL_GL_GetDrawableSize(window, &size.width, &size.height);
    const Rect area = FitPicture({m_width, m_height}, size);
    // `GetScaledPicture` may leave `m_picture` bound for reading, so its result has to be bound
    // after it returns.
    glBindFramebuffer(GL_READ_FRAMEBUFFER, GetScaledPicture({area.Width(), area.Height()}).frame);
    // If the window is invisible, some drivers already wait when something is drawn into it.
    const std::int64_t start = Microseconds();
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, 0);
    // The content of the window's back buffer is undefined after a swap, so the borders have to be
    // painted again in each frame.
    if (area.Width() != size.width || area.Height() != size.height) {
        glClearColor(0, 0, 0, 1);
        glClear(GL_COLOR_BUFFER_BIT);
    }
    // Turns the picture over, as the window's rows count from the bottom. In a window 1080 high
    // with the picture from 100 to 980, the target runs from 980 down to 100. Both areas have the
    // same size, so nothing is scaled.
    glBlitFramebuffer(0, 0, area.Width(), area.Height(), area.left, size.height - area.top, area.right,
                      size.height - area.bottom, GL_COLOR_BUFFER_BIT, GL_NEAREST);
    m_window.Present();
    // A slow frame counts only without the keyboard focus. From then on the swap interval is 0,
    // until a later call finds that the window has the focus again.
    m_isUnseen = m_isUnseen || (!hasKeyboard && Microseconds() - start > kLongWait);
    glBindFramebuffer(GL_FRAMEBUFFER, m_picture.frame);
    // Also limits the rate while the swap interval is 0 for an unseen window, when nothing else
    // would slow the frames down.
    if (waitForBlank) m_frameLimiter.Wait(GetRefreshRate(window));
}

}  // namespace

std::unique_ptr<Graphics> Graphics::Create(Window& window, std::string* error) {
    const auto fail = [&](const char* reason) -> std::unique_ptr<Graphics> {
        if (error != nullptr) *error = reason;
        return nullptr;
    };
    const SDL_GLContext context = SDL_GL_CreateContext(static_cast<SDL_Window*>(window.Handle()));
    // `epoxy_gl_version` needs a current context, so the null check comes first. 33 means OpenGL
    // 3.3.
    if (context == nullptr || epoxy_gl_version() < 33) {
        RestartWithSoftwareDriver();
        SDL_GL_DeleteContext(context);
        return fail(kNeedsOpenGl);
    }
    auto graphics = std::make_unique<GlGraphics>(window, context);
    // `graphics` owns the context by now, so returning null here also deletes it.
    if (!graphics->IsComplete()) return fail("the device can't make a picture of this size");
    return graphics;
}

}  // namespace platform
