// A frame of 2,000 blended sprite quads through the renderer, and the same quads in one bare OpenGL call.
#include <SDL.h>
#include <benchmark/benchmark.h>
#include <epoxy/gl.h>

#include <vector>

#include "bench/device.h"
#include "render/texture.h"

namespace {

constexpr int kWidth = 1024, kHeight = 768;
constexpr int kSprites = 2000, kSide = 64;

struct Place {
    int x, y;
};

std::vector<Place> Places() {
    std::vector<Place> places;
    for (int i = 0; i < kSprites; ++i)
        places.push_back({i * 7919 % (kWidth - kSide), i * 104729 % (kHeight - kSide)});
    return places;
}

// A disc whose alpha falls towards its edge.
std::vector<std::uint32_t> Disc() {
    std::vector<std::uint32_t> pixels;
    for (int y = 0; y < kSide; ++y) {
        for (int x = 0; x < kSide; ++x) {
            const int distance = (x - 32) * (x - 32) + (y - 32) * (y - 32);
            const int alpha = distance > 1024 ? 0 : 255 - distance / 5;
            pixels.push_back(static_cast<std::uint32_t>(alpha) << 24 | 0x4080c0);
        }
    }
    return pixels;
}

void SpritesThroughRenderer(benchmark::State& state) {
    const Device device(kWidth, kHeight);
    if (g_renderer == nullptr) return state.SkipWithError("no device");
    const auto texture = g_texMgr.CreateTextureFromBits(kSide, kSide, Disc().data(), CTexture::k4444);
    const auto places = Places();
    for (auto _ : state) {
        g_3dDevice.Clear(0xff99ccff);
        for (const Place& place : places) {
            RenderPrim* quad = g_renderer->AllocRP();
            quad->texture = texture.get();
            for (int i = 0; i < 4; ++i) {
                const auto right = static_cast<float>(i % 2), bottom = static_cast<float>(i / 2);
                quad->quad[i] = {static_cast<float>(place.x) + right * kSide,
                                 static_cast<float>(place.y) + bottom * kSide,
                                 0.5f,
                                 0.01f,
                                 0xffffffff,
                                 0xff000000,
                                 right + 0.5f / kSide,
                                 bottom + 0.5f / kSide};
            }
            g_renderer->AddRP(quad, kRenderBlended);
        }
        g_renderer->DrawScene();
        g_3dDevice.GetGraphics()->Wait();
    }
}

GLuint BareProgram() {
    const char* vertex = R"(#version 330 core
layout(location = 0) in vec4 data;
out vec2 uv;
void main() {
    uv = data.zw;
    gl_Position = vec4(data.xy, 0, 1);
})";
    const char* fragment = R"(#version 330 core
in vec2 uv;
uniform sampler2D sprite;
out vec4 color;
void main() { color = texture(sprite, uv); })";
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

void SpritesInOneBareCall(benchmark::State& state) {
    const auto window = OpenWindow(kWidth, kHeight);
    if (window == nullptr) return state.SkipWithError("no window");
    const SDL_GLContext context = SDL_GL_CreateContext(static_cast<SDL_Window*>(window->Handle()));
    GLuint names[3];
    glGenVertexArrays(1, names);
    glBindVertexArray(names[0]);
    std::vector<float> vertices;
    for (const Place& place : Places()) {
        for (const int corner : {0, 1, 2, 2, 1, 3}) {
            const int right = corner % 2, bottom = corner / 2;
            vertices.insert(vertices.end(), {static_cast<float>(place.x + right * kSide) * 2 / kWidth - 1,
                                             1 - static_cast<float>(place.y + bottom * kSide) * 2 / kHeight,
                                             static_cast<float>(right), static_cast<float>(bottom)});
        }
    }
    glGenBuffers(1, names + 1);
    glBindBuffer(GL_ARRAY_BUFFER, names[1]);
    glBufferData(GL_ARRAY_BUFFER, static_cast<GLsizeiptr>(vertices.size() * 4), vertices.data(),
                 GL_STATIC_DRAW);
    glEnableVertexAttribArray(0);
    glVertexAttribPointer(0, 4, GL_FLOAT, GL_FALSE, 0, nullptr);
    glGenTextures(1, names + 2);
    glBindTexture(GL_TEXTURE_2D, names[2]);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
    glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA8, kSide, kSide, 0, GL_BGRA, GL_UNSIGNED_BYTE, Disc().data());
    glUseProgram(BareProgram());
    glEnable(GL_BLEND);
    glBlendFunc(GL_SRC_ALPHA, GL_ONE_MINUS_SRC_ALPHA);
    glViewport(0, 0, kWidth, kHeight);
    for (auto _ : state) {
        glClear(GL_COLOR_BUFFER_BIT);
        glDrawArrays(GL_TRIANGLES, 0, kSprites * 6);
        glFinish();
    }
    SDL_GL_DeleteContext(context);
}

}  // namespace

BENCHMARK(SpritesInOneBareCall)->Unit(benchmark::kMillisecond)->UseRealTime();
BENCHMARK(SpritesThroughRenderer)->Unit(benchmark::kMillisecond)->UseRealTime();
