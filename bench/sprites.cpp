// Measures drawing many sprites or lights with the renderer, and compares it with one plain OpenGL call for
// the same quads.
#include <SDL.h>
#include <benchmark/benchmark.h>
#include <epoxy/gl.h>

#include <vector>

#include "bench/device.h"
#include "core/spr_res.h"
#include "render/draw2d.h"
#include "render/texture.h"

namespace {

constexpr int kWidth = 1024, kHeight = 768;

struct Scene {
    int quads, width, height;  // The number of quads, and the size of each in pixels.
    int flags;
    int layers;  // How many quads form one body. They share its position and depth.
    platform::Blend target;
};
constexpr Scene kCrowd = {
    300 * 6, 40, 90, kRenderBlended | kRenderWriteDepth, 6, platform::Blend::InverseSourceAlpha};
constexpr Scene kEffects = {5000, 24, 24, kRenderBlended | kRenderOwnBlend, 1, platform::Blend::One};

constexpr int kImages = 200;

struct SpritePosition {
    float x, y;
    float rhw;
};

// Returns the positions from far to near, as the renderer sorts them.
std::vector<SpritePosition> GetSpritePositions(const Scene& scene) {
    std::vector<SpritePosition> places;
    for (int i = 0; i < scene.quads; ++i) {
        const int body = i / scene.layers;
        places.push_back({static_cast<float>(body * 7919 % (kWidth - scene.width)),
                          static_cast<float>(body * 104729 % (kHeight - scene.height)),
                          1 / (400 - static_cast<float>(body) * 0.02f)});
    }
    return places;
}

// Returns an image of a disc on a transparent background.
SprImage MakeDisc(const Scene& scene, std::uint8_t color) {
    std::vector<std::uint8_t> pixels;
    for (int y = 0; y < scene.height; ++y) {
        for (int x = 0; x < scene.width; ++x) {
            const int dx = 2 * x - scene.width, dy = 2 * y - scene.height;
            const bool isInside =
                dx * dx * scene.height * scene.height + dy * dy * scene.width * scene.width <
                scene.width * scene.width * scene.height * scene.height;
            pixels.push_back(isInside ? color : 0);
        }
    }
    SprImage image;
    image.width = static_cast<std::uint16_t>(scene.width);
    image.height = static_cast<std::uint16_t>(scene.height);
    image.data = CSprRes::EncodeRle(pixels);
    return image;
}

void DrawWithRenderer(benchmark::State& state, const Scene& scene) {
    const Device device(kWidth, kHeight);
    if (g_renderer == nullptr) return state.SkipWithError("no device");
    Palette palette;
    for (std::uint32_t i = 0; i < palette.size(); ++i) palette[i] = 0x8000 | i * 97 % 0x8000;
    std::vector<SprImage> images;
    for (int i = 0; i < kImages; ++i) images.push_back(MakeDisc(scene, static_cast<std::uint8_t>(i + 1)));
    const auto places = GetSpritePositions(scene);
    const auto draw = [&] {
        g_3dDevice.Clear(0xff99ccff);
        for (int i = 0; i < scene.quads; ++i) {
            const SpritePosition& place = places[i];
            TextureRect part;
            RenderPrim* quad = g_renderer->AllocRP();
            quad->texture = GetSpriteTexture(images[i % images.size()], palette.data(), part);
            quad->sourceBlend = platform::Blend::SourceAlpha;
            quad->targetBlend = scene.target;
            for (int k = 0; k < 4; ++k) {
                const bool right = k % 2 != 0, bottom = k / 2 != 0;
                quad->quad[k] = {place.x + static_cast<float>(right ? scene.width : 0),
                                 place.y + static_cast<float>(bottom ? scene.height : 0),
                                 DepthFromRhw(place.rhw),
                                 place.rhw,
                                 0xffffffff,
                                 0xff000000,
                                 right ? part.right : part.left,
                                 bottom ? part.bottom : part.top};
            }
            g_renderer->AddRP(quad, scene.flags, place.rhw);
        }
        g_renderer->DrawScene();
        g_3dDevice.GetGraphics()->WaitForGpu();
    };
    draw();  // The first frame also packs the images into textures, so it isn't measured.
    for (auto _ : state) draw();
}

GLuint MakeShaderProgram() {
    const char* vertex = R"(#version 330 core
layout(location = 0) in vec3 position;
layout(location = 1) in vec2 coordinates;
out vec2 uv;
void main() {
    uv = coordinates;
    gl_Position = vec4(position, 1);
})";
    const char* fragment = R"(#version 330 core
in vec2 uv;
uniform sampler2D sprite;
out vec4 color;
void main() {
    color = texture(sprite, uv);
    if (color.a < 0.002) discard;
})";
    const GLuint program = glCreateProgram();
    for (const auto& [kind, text] :
         {std::pair{GL_VERTEX_SHADER, vertex}, std::pair{GL_FRAGMENT_SHADER, fragment}}) {
        const GLuint shader = glCreateShader(kind);
        glShaderSource(shader, 1, &text, nullptr);
        glCompileShader(shader);
        glAttachShader(program, shader);
    }
    glLinkProgram(program);
    return program;
}

// One texture contains all images, each in a cell of this size.
constexpr int kCellWidth = 64, kCellHeight = 128, kColumns = 16;
constexpr int kBareWidth = kColumns * kCellWidth, kBareHeight = 2048;

void UploadQuads(const Scene& scene) {
    std::vector<float> vertices;
    int image = 0;
    for (const SpritePosition& place : GetSpritePositions(scene)) {
        const int column = image % kColumns, row = image / kColumns;
        image = (image + 1) % kImages;
        for (const int corner : {0, 1, 2, 2, 1, 3}) {
            const auto right = static_cast<float>(corner % 2), bottom = static_cast<float>(corner / 2);
            vertices.insert(
                vertices.end(),
                {(place.x + right * static_cast<float>(scene.width)) * 2 / kWidth - 1,
                 1 - (place.y + bottom * static_cast<float>(scene.height)) * 2 / kHeight,
                 DepthFromRhw(place.rhw) * 2 - 1,
                 (static_cast<float>(column * kCellWidth) + right * static_cast<float>(scene.width)) /
                     kBareWidth,
                 (static_cast<float>(row * kCellHeight) + bottom * static_cast<float>(scene.height)) /
                     kBareHeight});
        }
    }
    GLuint names[2];
    glGenVertexArrays(1, names);
    glBindVertexArray(names[0]);
    glGenBuffers(1, names + 1);
    glBindBuffer(GL_ARRAY_BUFFER, names[1]);
    glBufferData(GL_ARRAY_BUFFER, static_cast<GLsizeiptr>(vertices.size() * 4), vertices.data(),
                 GL_STATIC_DRAW);
    glEnableVertexAttribArray(0);
    glEnableVertexAttribArray(1);
    glVertexAttribPointer(0, 3, GL_FLOAT, GL_FALSE, 20, nullptr);
    glVertexAttribPointer(1, 2, GL_FLOAT, GL_FALSE, 20, reinterpret_cast<const void*>(12));
}

void UploadTexture(const Scene& scene) {
    const auto disc = CSprRes::DecodeRle(MakeDisc(scene, 1).data, scene.width, scene.height);
    std::vector<std::uint32_t> pixels(kBareWidth * kBareHeight);
    for (int i = 0; i < kBareWidth * kBareHeight; ++i) {
        const int x = i % kBareWidth % kCellWidth, y = i / kBareWidth % kCellHeight;
        const bool isImage = x < scene.width && y < scene.height;
        if (isImage && disc[y * scene.width + x] != 0) pixels[i] = 0xff4080c0;
    }
    GLuint name = 0;
    glGenTextures(1, &name);
    glBindTexture(GL_TEXTURE_2D, name);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
    glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA8, kBareWidth, kBareHeight, 0, GL_BGRA, GL_UNSIGNED_BYTE,
                 pixels.data());
}

// Creates a framebuffer with a depth buffer, because the window itself may have none.
void BindFramebuffer() {
    GLuint frame = 0, buffers[2];
    glGenFramebuffers(1, &frame);
    glBindFramebuffer(GL_FRAMEBUFFER, frame);
    glGenRenderbuffers(2, buffers);
    glBindRenderbuffer(GL_RENDERBUFFER, buffers[0]);
    glRenderbufferStorage(GL_RENDERBUFFER, GL_RGB8, kWidth, kHeight);
    glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_RENDERBUFFER, buffers[0]);
    glBindRenderbuffer(GL_RENDERBUFFER, buffers[1]);
    glRenderbufferStorage(GL_RENDERBUFFER, GL_DEPTH_COMPONENT24, kWidth, kHeight);
    glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_DEPTH_ATTACHMENT, GL_RENDERBUFFER, buffers[1]);
}

void DrawWithOneCall(benchmark::State& state, const Scene& scene) {
    const auto window = OpenWindow(kWidth, kHeight);
    if (window == nullptr) return state.SkipWithError("no window");
    const SDL_GLContext context = SDL_GL_CreateContext(static_cast<SDL_Window*>(window->Handle()));
    BindFramebuffer();
    UploadQuads(scene);
    UploadTexture(scene);
    glUseProgram(MakeShaderProgram());
    glEnable(GL_DEPTH_TEST);
    glDepthFunc(GL_LEQUAL);
    glEnable(GL_BLEND);
    glBlendFunc(GL_SRC_ALPHA, scene.target == platform::Blend::One ? GL_ONE : GL_ONE_MINUS_SRC_ALPHA);
    glViewport(0, 0, kWidth, kHeight);
    const auto draw = [&] {
        glDepthMask(GL_TRUE);
        glClear(GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT);
        glDepthMask((scene.flags & kRenderWriteDepth) != 0 ? GL_TRUE : GL_FALSE);
        glDrawArrays(GL_TRIANGLES, 0, scene.quads * 6);
        glFinish();
    };
    draw();
    for (auto _ : state) draw();
    SDL_GL_DeleteContext(context);
}

}  // namespace

BENCHMARK_CAPTURE(DrawWithOneCall, Crowd, kCrowd)->Unit(benchmark::kMillisecond)->UseRealTime();
BENCHMARK_CAPTURE(DrawWithRenderer, Crowd, kCrowd)->Unit(benchmark::kMillisecond)->UseRealTime();
BENCHMARK_CAPTURE(DrawWithOneCall, Effects, kEffects)->Unit(benchmark::kMillisecond)->UseRealTime();
BENCHMARK_CAPTURE(DrawWithRenderer, Effects, kEffects)->Unit(benchmark::kMillisecond)->UseRealTime();
