// Letters and images above the owner, each drawn several times over itself so that it has a halo.
#include <algorithm>

#include "effect/billboards.h"
#include "effect/combined/combined.h"
#include "effect/lights/glints.h"

namespace {

constexpr int kLayers = 10;
// Both growth factors are 1.01, so the radius grows by about 2% per tick while the core fades, and
// by 1% otherwise.
constexpr LayeredLook kIce{{55, 55, 255}, {5, 5, 255}, kAddLight, 30, 3, 70, 20, 1, 100, 5, 1.01f, 1.01f, 0};

struct LayeredImage {
    bool isOn = false;
    LayeredLook look{};
    int age = 0;  // In ticks. Negative: the image appears later.
    int texture = 0;
    float radius = 0;
    float aside = 0;                      // To the right of the owner.
    std::array<float, kLayers> alphas{};  // From the innermost copy to the outermost.
};

// An image passes through three stages. Before age 20, its copies fade in. From then on the halo
// fades, while the core waits until its age exceeds `coreEnds`.
void UpdateLayerAlphas(LayeredImage& picture) {
    constexpr int kIsThere = 20, kHasShrunk = 50;
    constexpr float kFadeInStep = 13, kFadeOutStep = 5;
    const LayeredLook& look = picture.look;
    const int age = picture.age;
    for (int layer = 0; layer < kLayers; ++layer) {
        float& alpha = picture.alphas[layer];
        if (age < kIsThere) {
            // The limit rises towards the centre. With `kDarkWord`, the outermost copy stops at 70
            // and the innermost at 70 + 9 * 20 = 250.
            const float most = look.most + look.mostStep * static_cast<float>(kLayers - 1 - layer);
            alpha = std::min(alpha + kFadeInStep, most);
        } else if (layer >= look.coreLayers) {
            alpha = std::max(alpha - look.haloFades, 0.0f);
        } else if (age > look.coreEnds) {
            alpha = std::max(alpha - kFadeOutStep, 0.0f);
            // The copies share one radius, so this applies once for each core copy that is still
            // visible. With the two core copies of `kSoulWord`, the radius grows by 1.005 twice
            // per tick.
            if (alpha > 0) picture.radius *= look.coreGrows;
        }
    }
    picture.radius *= look.grows;
    if (age < kHasShrunk) picture.radius -= look.shrinks;
}

void UpdateLayers(CEffectPrim& prim) {
    for (LayeredImage& picture : prim.Parts<LayeredImage>())
        if (picture.isOn && AdvanceAge(picture.age)) UpdateLayerAlphas(picture);
}

// Turns an offset along x with the camera, so that letters stand side by side on the screen from
// any viewing direction. `RotateVectors` gets four corners; the other three stay zero and are
// ignored.
Vec3 GetVectorToScreenRight(float way) {
    Vec3 corners[4] = {{way, 0, 0}};
    const CameraAngles camera = GetCameraAngles();
    RotateVectors(corners, camera.yaw, camera.pitch);
    return corners[0];
}

void DrawLayeredImage(const CEffectPrim& prim, const LayeredImage& picture, const Matrix& view) {
    const LayeredLook& look = picture.look;
    Glint glint{.place = GetVectorToScreenRight(picture.aside) - Vec3{0, look.height, 0},
                .blend = look.blend,
                .texture = picture.texture};
    for (int layer = 0; layer < kLayers; ++layer) {
        // With `kInkWord` and a radius of 24, the sizes run from 24 to 24 + 9 * 3 = 51.
        glint.size = picture.radius + look.step * static_cast<float>(layer);
        glint.color = layer == 0 ? look.core : look.halo;
        glint.alpha = static_cast<int>(picture.alphas[layer]);
        AddGlint(prim, glint, view);
        // Only a bold look goes on from here, and only for the innermost copy, which is drawn
        // again at half its alpha.
        if (layer > 0 || !look.isBold) continue;
        glint.alpha /= 2;
        AddGlint(prim, glint, view);
    }
}

void DrawLayers(CEffectPrim& prim, const Matrix& view) {
    for (const LayeredImage& picture : prim.Parts<LayeredImage>())
        if (picture.isOn) DrawLayeredImage(prim, picture, view);
}

constexpr PrimType kLayeredImages{UpdateLayers, DrawLayers, true};

}  // namespace

void ShowWord(CVexEffect& fx, std::initializer_list<const char*> letters, const WordPart& part) {
    constexpr int kBetween = 20;
    CEffectPrim* word = LaunchOnOwnerAtFrame(fx, 1, kLayeredImages, letters);
    // Null in all frames but 1, so the letters are set up once although the row calls this in each
    // tick.
    if (word == nullptr) return;
    for (int i = 0; i < word->GetTextureCount(); ++i)
        word->Parts<LayeredImage>()[i] = {.isOn = true,
                                          .look = part.look,
                                          .age = -part.delay - kBetween * i,
                                          .texture = i,
                                          .radius = part.radius,
                                          .aside = part.firstLetterX + part.spacing * static_cast<float>(i)};
}

void ShowFrozenImage(CVexEffect& fx, const char* texture) {
    constexpr float kRadius = 24;
    if (CEffectPrim* prim = LaunchOnOwnerAtFrame(fx, 0, kLayeredImages, {texture}))
        prim->Parts<LayeredImage>()[0] = {.isOn = true, .look = kIce, .radius = kRadius};
}
