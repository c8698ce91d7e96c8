/*
 * Writes GLSL text for a combination of texture stages, compiles it when it is first needed and
 * keeps the program under the variant's key. Use has to be called first, also after Invalidate,
 * because SetMeshUniforms and SetTextureLayers write to the program that it made current. OpenGL
 * keeps uniforms per program, so each program also remembers values it was last given, and equal
 * ones aren't sent again. A shader that doesn't compile or link ends the process.
 */
#include "platform/gl_shaders.h"

#include <epoxy/gl.h>

#include <cstdio>
#include <cstdlib>
#include <string>

namespace platform {

namespace {

// The common beginning of both vertex shaders. `invariant` gives a surface exactly the same depth with every
// fragment shader. Otherwise, a second layer on it may disappear.
//
// `ToDevice` converts the game's pixels to OpenGL's coordinates. In the game, the centre of a pixel has whole
// coordinates. In OpenGL, it lies half a pixel further. So everything is moved, but by slightly less than
// half a pixel. Otherwise, edges could lie exactly on pixel centres, and the driver would decide which side
// these pixels belong to. The image is stored with its top row first, so y isn't flipped.
constexpr const char* kVertexHead = R"(#version 330 core
layout(location = 1) in vec4 diffuseIn;
out vec4 diffuse;
out float fogFactor;
out vec4 coordinates;
flat out vec2 layers;
invariant gl_Position;
uniform vec2 size;
vec4 ToDevice(vec4 point) {
    return vec4((point.xy + 0.49609375 * point.w) * 2.0 / size - point.w, point.z * 2.0 - point.w, point.w);
}
)";

// These vertices are already in screen pixels, and `position.w` holds the reciprocal of the depth.
// Multiplying by w cancels the device's later division but makes it interpolate with perspective:
// for 0.5, w is 2, x = 100 becomes 200, and the division gives 100 again. The layers arrive as
// bytes in blue and green of the specular colour, and fog in its alpha.
constexpr const char* kScreenVertexShader = R"(
layout(location = 0) in vec4 position;
layout(location = 2) in vec4 specularIn;
layout(location = 3) in vec2 coordinatesIn;
void main() {
    float w = position.w != 0.0 ? 1.0 / position.w : 1.0;  // below 0 it is behind the camera
    diffuse = diffuseIn;
    fogFactor = specularIn.a;
    coordinates = coordinatesIn.xyxy;
    layers = round(specularIn.bg * 255.0);
    gl_Position = ToDevice(vec4(position.xyz, 1.0) * w);
}
)";

// Fog is linear in w: with `fog` = (-0.01, 2), a point at w = 150 gets the factor 0.5. A factor of
// 1 leaves the colour as it is, 0 replaces it by the fog colour.
constexpr const char* kMeshVertexShader = R"(
layout(location = 0) in vec3 position;
layout(location = 3) in vec4 coordinatesIn;
uniform mat4 toScreen;
uniform vec3 tint;
uniform vec2 fog;
uniform vec2 layersIn;
void main() {
    vec4 point = toScreen * vec4(position, 1.0);
    diffuse = vec4(diffuseIn.rgb * tint, diffuseIn.a);
    fogFactor = clamp(fog.x * point.w + fog.y, 0.0, 1.0);
    coordinates = coordinatesIn;
    layers = layersIn;
    gl_Position = ToDevice(point);
}
)";

// Leaves `main` open; WriteFragmentShader appends the stages and the closing brace. Without any
// stage, the diffuse colour is the result.
constexpr const char* kFragmentHead = R"(#version 330 core
in vec4 diffuse;
in float fogFactor;
in vec4 coordinates;
flat in vec2 layers;
uniform sampler2DArray texture0;
uniform sampler2DArray texture1;
uniform float alphaReference;
uniform vec3 fogColor;
out vec4 result;
void main() {
    vec4 current = diffuse;
    vec4 texel;
)";

std::string WriteArgument(StageArg argument) {
    switch (argument) {
        case StageArg::Diffuse: return "diffuse";
        case StageArg::Current: return "current";
        case StageArg::Texture: return "texel";
        // The parentheses are needed because WriteOperation puts `*` or `.a` next to this text.
        case StageArg::InverseTexture: return "(1.0 - texel)";
        case StageArg::TextureAlpha: return "texel.aaaa";
    }
    return "current";
}

// Returns a GLSL expression for all four channels. It has no parentheses around it, so the caller
// has to add them before it selects channels.
std::string WriteOperation(StageOp op, StageArg firstArgument, StageArg secondArgument) {
    const std::string first = WriteArgument(firstArgument), second = WriteArgument(secondArgument);
    switch (op) {
        case StageOp::Disable: return "current";
        case StageOp::First: return first;
        case StageOp::Second: return second;
        case StageOp::Modulate: return first + " * " + second;
        case StageOp::Modulate2x: return first + " * " + second + " * 2.0";
        case StageOp::Add: return first + " + " + second;
        case StageOp::AddSigned: return first + " + " + second + " - 0.5";
        // `mix` gives its second argument the weight of the alpha, hence the swapped order: an
        // alpha of 0.25 takes a quarter of `first` and three quarters of `second`.
        case StageOp::BlendDiffuseAlpha: return "mix(" + second + ", " + first + ", diffuse.a)";
        case StageOp::BlendTextureAlpha: return "mix(" + second + ", " + first + ", texel.a)";
        case StageOp::ModulateAlphaAddColor: return first + " + " + first + ".a * " + second;
    }
    return "current";
}

// Sums and doubled products of values from 0 to 1 can leave that range: 0.8 + 0.7 is 1.5, and
// AddSigned turns 0.1 and 0.2 into -0.2. Plain products and mixes can't.
bool CanLeaveRange(StageOp op) {
    return op == StageOp::Modulate2x || op == StageOp::Add || op == StageOp::AddSigned ||
           op == StageOp::ModulateAlphaAddColor;
}

std::string WriteFragmentShader(const ShaderVariant& variant) {
    std::string text = kFragmentHead;
    for (int i = 0; i < 2; ++i) {
        const StageState& stage = variant.stage[i];
        if (stage.colorOp == StageOp::Disable) break;
        const std::string place = stage.coordinates == 0 ? "coordinates.xy" : "coordinates.zw";
        const std::string layer = i == 0 ? "layers.x" : "layers.y";
        const std::string texture = i == 0 ? "texture0" : "texture1";
        text += "    texel = texture(" + texture + ", vec3(" + place + ", " + layer + "));\n";
        // Tests the texel before the stage combines it, so the diffuse colour has no influence on
        // what is left out.
        if (variant.colorKey) text += "    if (texel.rgb == vec3(1.0, 0.0, 1.0)) discard;\n";
        const std::string color = WriteOperation(stage.colorOp, stage.colorFirst, stage.colorSecond);
        const std::string alpha = WriteOperation(stage.alphaOp, stage.alphaFirst, stage.alphaSecond);
        // Colour and alpha are assigned together, so both expressions still read the `current` of
        // the previous stage. If they are the same, one expression serves all channels.
        text += "    current = " + (color == alpha ? color : "vec4((" + color + ").rgb, (" + alpha + ").a)") +
                ";\n";
        // The next stage, the alpha test and the fog then get values from 0 to 1.
        if (CanLeaveRange(stage.colorOp) || CanLeaveRange(stage.alphaOp))
            text += "    current = clamp(current, 0.0, 1.0);\n";
    }
    if (variant.alphaTest) text += "    if (current.a < alphaReference) discard;\n";
    if (variant.fog) text += "    current.rgb = mix(fogColor, current.rgb, fogFactor);\n";
    return text + "    result = current;\n}\n";
}

// All shaders are made by this program. If one fails, the program or the driver has a bug, and nothing could
// be drawn.
[[noreturn]] void AbortWithLog(const char* log) {
    std::fprintf(stderr, "The 3D device refuses a shader: %s\n", log);
    std::abort();
}

GLuint Compile(GLenum kind, const char* text) {
    const GLuint shader = glCreateShader(kind);
    glShaderSource(shader, 1, &text, nullptr);
    glCompileShader(shader);
    GLint ok = 0;
    glGetShaderiv(shader, GL_COMPILE_STATUS, &ok);
    if (ok == 0) {
        char log[1024] = "";
        glGetShaderInfoLog(shader, sizeof log, nullptr, log);
        AbortWithLog(log);
    }
    return shader;
}

}  // namespace

// Each stage takes 21 bits: 4 for an operation, 3 for an argument, 1 for the coordinates. The four
// flags end up above both stages, from bit 42. Operations must stay below 16 and arguments below
// 8, or fields overlap and different variants share a program.
std::uint64_t ShaderVariant::Key() const {
    std::uint64_t key = alphaTest | fog << 1 | colorKey << 2 | isMesh << 3;
    for (const StageState& s : stage) {
        const std::uint64_t fields =
            static_cast<std::uint64_t>(s.colorOp) | static_cast<std::uint64_t>(s.colorFirst) << 4 |
            static_cast<std::uint64_t>(s.colorSecond) << 7 | static_cast<std::uint64_t>(s.alphaOp) << 10 |
            static_cast<std::uint64_t>(s.alphaFirst) << 14 | static_cast<std::uint64_t>(s.alphaSecond) << 17 |
            static_cast<std::uint64_t>(s.coordinates) << 20;
        key = key << 21 | fields;
    }
    return key;
}

void Shaders::Use(const ShaderVariant& variant, int alphaReference, std::uint32_t fogColor) {
    // Elements of an unordered_map keep their address when it grows, so `m_current` may point to
    // one.
    const auto [place, isNew] = m_programs.try_emplace(variant.Key());
    Program& program = place->second;
    if (isNew) program = Build(variant);
    if (m_current != &program) {
        glUseProgram(program.name);
        m_current = &program;
        // The new program has its own mesh uniforms, so they must be set again even for the same
        // mesh.
        m_meshUniforms = nullptr;
    }
    if (program.alphaReference != alphaReference) {
        program.alphaReference = alphaReference;
        // Half a step lower, so that rounding can't reject an equal alpha: for 128 the limit is
        // 127.5 / 255, which 128 passes and 127 doesn't.
        glUniform1f(program.alphaReferencePlace, (static_cast<float>(alphaReference) - 0.5f) / 255);
    }
    if (program.fogColor != fogColor) {
        program.fogColor = fogColor;
        glUniform3f(program.fogColorPlace, static_cast<float>(fogColor >> 16 & 0xff) / 255,
                    static_cast<float>(fogColor >> 8 & 0xff) / 255,
                    static_cast<float>(fogColor & 0xff) / 255);
    }
}

void Shaders::SetMeshUniforms(const MeshUniforms& place) {
    // Compares the address, not the contents. Values changed in place aren't sent while the same
    // program stays current.
    if (m_meshUniforms == &place) return;
    m_meshUniforms = &place;
    glUniformMatrix4fv(m_current->toScreenPlace, 1, GL_FALSE, place.toScreen[0]);
    glUniform3fv(m_current->tintPlace, 1, place.tint);
    glUniform2fv(m_current->fogPlace, 1, place.fog);
}

void Shaders::SetTextureLayers(std::uint32_t first, std::uint32_t second) {
    // `first` has to be below 256 to keep the two apart: layers 3 and 2 give 515. A new program
    // starts with 0, which is also what OpenGL gives its uniforms.
    const std::uint32_t layers = first | second << 8;
    if (m_current->layers == layers) return;
    m_current->layers = layers;
    glUniform2f(m_current->layersPlace, static_cast<float>(first), static_cast<float>(second));
}

Shaders::Program Shaders::Build(const ShaderVariant& variant) const {
    const std::string vertexText =
        std::string(kVertexHead) + (variant.isMesh ? kMeshVertexShader : kScreenVertexShader);
    const GLuint vertexShader = Compile(GL_VERTEX_SHADER, vertexText.c_str());
    const GLuint fragmentShader = Compile(GL_FRAGMENT_SHADER, WriteFragmentShader(variant).c_str());
    Program program;
    program.name = glCreateProgram();
    glAttachShader(program.name, vertexShader);
    glAttachShader(program.name, fragmentShader);
    glLinkProgram(program.name);
    // OpenGL keeps attached shaders until the program itself is deleted.
    glDeleteShader(vertexShader);
    glDeleteShader(fragmentShader);
    GLint ok = 0;
    glGetProgramiv(program.name, GL_LINK_STATUS, &ok);
    if (ok == 0) AbortWithLog("its parts do not fit together");

    // glUniform calls write to the selected program, so it has to be selected before its constant
    // values are set.
    glUseProgram(program.name);
    glUniform2f(glGetUniformLocation(program.name, "size"), static_cast<float>(m_width),
                static_cast<float>(m_height));
    glUniform1i(glGetUniformLocation(program.name, "texture0"), 0);
    glUniform1i(glGetUniformLocation(program.name, "texture1"), 1);
    // A uniform that the program lacks or doesn't use gets the location -1, and OpenGL ignores
    // writes to it. So Use needs no check for variants without alpha test or fog.
    program.alphaReferencePlace = glGetUniformLocation(program.name, "alphaReference");
    program.fogColorPlace = glGetUniformLocation(program.name, "fogColor");
    program.toScreenPlace = glGetUniformLocation(program.name, "toScreen");
    program.tintPlace = glGetUniformLocation(program.name, "tint");
    program.fogPlace = glGetUniformLocation(program.name, "fog");
    program.layersPlace = glGetUniformLocation(program.name, "layersIn");
    return program;
}

}  // namespace platform
