// What fills the sky around the player, whoever it belongs to: clouds, fog, stars. Most maps with a sky float
// in it, so most of it is below them.
#include <algorithm>

#include "core/attr_res.h"
#include "effect/facing_squares.h"
#include "effect/lights/glints.h"
#include "effect/lights/lights.h"
#include "render/math3d.h"
#include "world/map/world.h"
#include "world/objects/player.h"

namespace {

// Of an element, `m_subCounter` is the `SkyKind`; of a block, `startAngle` its life in ticks, and two pairs
// of `point` from 0 on tell where it drifts.
struct SkyLook {
    float height;  // y in the world; of fog, from the ground
    int heights;
    bool isFarther;  // none is right above the player
    SquareColors colors;
    int comesFor = 80, comesBy = 3;  // ticks, alpha a tick
    float driftX = 0.05f, driftZ = 0.05f;
};

constexpr SkyLook kLooks[] = {
    {-125, 10, false, kSquareWhite, 80, 2},                  // kCloudsBelowTower
    {40, 10, true, kSquareWhite},                            // kClouds
    {0, 10, false, kSquareWhite, 80, 2},                     // kCloudsAtFeet
    {-24, 5, false, kSquareSkin, 170, 1, 0.015f, 0.015f},    // kFog
    {40, 10, true, kSquareWhite, 80, 3, 0.2f},               // kDrivenClouds
    {20, 10, false, kSquareDarkRed, 80, 2, 0.035f, 0.035f},  // kDarkRedClouds
    {40, 10, true, kSquareBlack},                            // kBlackClouds
    {40, 10, true, kSquareRose},                             // kRoseClouds
    {80, 10, true, kSquareFlickering},                       // kStars
};

bool IsHidden(const CEffectPrim& prim) {  // until the player has climbed above them
    constexpr float kTower = -152;
    return prim.m_subCounter == kCloudsBelowTower && prim.m_pos.y > kTower;
}

float Aside(bool isFarther) {
    constexpr int kFar = 150, kNearest = 25, kWidth = 200;
    if (!isFarther) return static_cast<float>(Random(2 * kFar) - kFar);
    const int way = kNearest + Random(kWidth);
    return static_cast<float>(Random(2) == 0 ? -way : way);
}

void PlaceMote(const CEffectPrim& prim, PrimShapeBlock& block) {
    constexpr int kLeastHidden = 300;
    const SkyLook& look = kLooks[prim.m_subCounter];
    block.alpha = 0;
    block.counter = IsHidden(prim) ? kLeastHidden : 0;
    block.vecA.x = prim.m_pos.x + Aside(look.isFarther);
    block.vecA.z = prim.m_pos.z + Aside(look.isFarther);
    block.vecA.y = look.height + static_cast<float>(Random(look.heights));
    const C3dAttr* ground = GetWorld()->GetAttr();
    if (prim.m_subCounter == kFog && ground != nullptr)
        block.vecA.y += ground->GetHeight(block.vecA.x, block.vecA.z);
}

void UpdateSky(CEffectPrim& prim) {
    constexpr int kPictureTicks = 14;
    const SkyLook& look = kLooks[prim.m_subCounter];
    for (PrimShapeBlock& block : prim.m_shape) {
        ++block.counter;
        if (look.colors == kSquareFlickering && block.counter % kPictureTicks == 0)
            block.pointDone[0] = (block.pointDone[0] + 1) % prim.TextureCount();
        if (block.counter < look.comesFor && !IsHidden(prim)) block.alpha += look.comesBy;
        if (block.counter > block.startAngle && --block.alpha <= 0) PlaceMote(prim, block);
        Wander(block, 0);
        Wander(block, 2);
        const float x = SinDeg(static_cast<int>(block.point[0]));
        block.vecA.x += look.driftX * (prim.m_subCounter == kDrivenClouds ? std::abs(x) : x);
        block.vecA.z += look.driftZ * SinDeg(static_cast<int>(block.point[2]));
        Turn(block.point[8], 1.0f);
    }
}

constexpr PrimType kSkyMotes{UpdateSky, DrawBlockQuads, true};

void SetPictures(CEffectPrim& motes, SkyKind kind) {
    constexpr const char* kFogs[] = {"effect\\fog1.tga", "effect\\fog2.tga", "effect\\fog3.tga"};
    constexpr const char* kCloudPictures[] = {"effect\\cloud4.tga", "effect\\cloud1.tga",
                                              "effect\\cloud2.tga"};
    if (kind == kStars)
        motes.SetTextureSeries("effect\\star%02d.bmp", 1, 6);
    else
        motes.SetTexture((kind == kFog ? kFogs : kCloudPictures)[Random(3)]);
}

void LaunchMotes(CVexEffect& fx, SkyKind kind) {
    constexpr int kLeastLife = 300, kLives = 200;
    CEffectPrim& motes = LaunchLight(fx, kSkyMotes);
    motes.m_subCounter = kind;
    SetPictures(motes, kind);
    const float size = kind == kFog ? 35 : 30;
    for (PrimShapeBlock& block : motes.m_shape) {
        block.kind = 1;
        block.arc = kUpright;
        block.startAngle = kLeastLife + Random(kLives);
        block.radius = size + static_cast<float>(Random(kind == kFog ? 10 : 20));
        for (int i : {0, 1, 2, 3, 8}) block.point[i] = static_cast<float>(Random(360));
        block.pointDone[2] = kLooks[kind].colors;
        PlaceMote(motes, block);
    }
}

}  // namespace

void FollowPlayer(CVexEffect& fx) {
    if (const CPlayer* player = GetWorld()->GetPlayer()) fx.m_pos = player->m_pos;
}

void Sky(CVexEffect& fx, SkyKind kind, int count) {
    FollowPlayer(fx);
    BeginAgainAtEnd(fx);
    if (!IsAt(fx, 0)) return;
    for (int i = 0; i < count; ++i) LaunchMotes(fx, kind);
}
