// Letters and pictures before the sky, each ten times over itself: the larger copies make a halo that goes
// first. Of a block: `point[1]` to `[10]` are the copies' alphas, the last one is the innermost; `point[0]`
// is its way to the side.
#include <algorithm>

#include "effect/facing_squares.h"
#include "effect/joined/joined.h"
#include "effect/lights/glints.h"

namespace {

constexpr int kLayers = 10, kFrozen = kInkWord + 1;

struct LayeredLook {
    RgbColor core, halo;
    QuadBlend blend;
    float height;              // above the owner
    float step;                // from copy to copy
    float most, mostStep;      // alpha: of the outermost, and how much more each
    int coreLayers, coreEnds;  // these stay until then
    float haloFades;           // a tick
    float coreGrows, grows;    // while it goes; always
    float shrinks;             // at first
    bool isBold = false;
};
// In the order of `WordStyle`.
constexpr LayeredLook kLooks[] = {
    {{}, {}, kCover, 40, 1, 33, 23, 2, 100, 2, 1.005f, 1, 0},
    {{0, 0, 0}, {0, 0, 0}, kCover, 30, 3, 70, 20, 1, 140, 5, 1.01f, 1, 0.1f},
    {{10, 10, 10}, {10, 10, 10}, kCover, 30, 3, 70, 20, 1, 140, 5, 1.01f, 1, 0.1f, true},
    {{55, 55, 255}, {5, 5, 255}, kAddLight, 30, 3, 70, 20, 1, 100, 5, 1.01f, 1.01f, 0},
};

void StepLayers(PrimShapeBlock& picture, const LayeredLook& look) {
    constexpr int kIsThere = 20, kHasShrunk = 50;
    constexpr float kComes = 13, kGoes = 5;
    const int age = picture.counter;
    for (int layer = 1; layer <= kLayers; ++layer) {
        float& alpha = picture.point[layer];
        if (age < kIsThere) {
            const float most = look.most + look.mostStep * static_cast<float>(layer - 1);
            alpha = std::min(alpha + kComes, most);
        } else if (layer <= kLayers - look.coreLayers) {
            alpha = std::max(alpha - look.haloFades, 0.0f);
        } else if (age > look.coreEnds) {
            alpha = std::max(alpha - kGoes, 0.0f);
            if (alpha > 0) picture.radius *= look.coreGrows;
        }
    }
    picture.radius *= look.grows;
    if (age < kHasShrunk) picture.radius -= look.shrinks;
}

void UpdateLayers(CEffectPrim& prim) {
    for (PrimShapeBlock& picture : prim.m_shape)
        if (picture.kind == 1 && CountBlock(picture)) StepLayers(picture, kLooks[picture.mode]);
}

// To the right on the screen.
Vec3 GetSideways(float way) {
    Vec3 corners[4] = {{way, 0, 0}};
    const CameraAngles camera = GetCameraAngles();
    RotateVectors(corners, camera.yaw, camera.pitch);
    return corners[0];
}

void DrawPicture(const CEffectPrim& prim, const PrimShapeBlock& picture, const Matrix& view) {
    const LayeredLook& look = kLooks[picture.mode];
    Glint glint{.place = GetSideways(picture.point[0]) - Vec3{0, look.height, 0},
                .blend = look.blend,
                .texture = picture.pointDone[0]};
    for (int layer = kLayers; layer > 0; --layer) {
        glint.size = picture.radius + look.step * static_cast<float>(kLayers - layer);
        glint.color = layer == kLayers ? look.core : look.halo;
        glint.alpha = static_cast<int>(picture.point[layer]);
        AddGlint(prim, glint, view);
        if (layer < kLayers || !look.isBold) continue;
        glint.alpha /= 2;
        AddGlint(prim, glint, view);
    }
}

void DrawLayers(CEffectPrim& prim, const Matrix& view) {
    for (const PrimShapeBlock& picture : std::as_const(prim.m_shape))
        if (picture.kind == 1) DrawPicture(prim, picture, view);
}

constexpr PrimType kLayeredPictures{UpdateLayers, DrawLayers, true};

}  // namespace

void SpellWord(CVexEffect& fx, std::initializer_list<const char*> letters, const WordPart& part) {
    constexpr int kBetween = 20;
    CEffectPrim* word = LaunchGlow(fx, 1, kLayeredPictures, letters);
    if (word == nullptr) return;
    for (int i = 0; i < word->TextureCount(); ++i) {
        PrimShapeBlock& letter = word->m_shape[i];
        letter.kind = 1;
        letter.mode = part.style;
        letter.radius = part.radius;
        letter.counter = -part.delay - kBetween * i;
        letter.point[0] = part.left + part.spacing * static_cast<float>(i);
        letter.pointDone[0] = i;
    }
}

void FrozenPicture(CVexEffect& fx, const char* texture) {
    constexpr float kRadius = 24;
    CEffectPrim* prim = LaunchGlow(fx, 0, kLayeredPictures, {texture});
    if (prim == nullptr) return;
    PrimShapeBlock& picture = prim->m_shape[0];
    picture.kind = 1;
    picture.mode = kFrozen;
    picture.radius = kRadius;
}
