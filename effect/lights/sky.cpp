// Clouds, fog and stars around the player's character, even if the effect has another owner. Most maps with
// these effects float in the sky, so most clouds are below the map.
#include "core/attr_res.h"
#include "core/table_checks.h"
#include "effect/billboards.h"
#include "effect/lights/glints.h"
#include "effect/lights/lights.h"
#include "world/actors/player.h"
#include "world/map/world.h"

namespace {

struct SkyLook {
    SkyKind kind;
    float height;    // y in the world. For fog, relative to the ground.
    int heights;     // Each cloud is lower than `height` by a random distance of less than `heights`.
    bool isFarther;  // If true, no cloud is close to the player.
    SquareColors colors;
    // Clouds fade in for `fadeInTicks` ticks, by `fadeInStep` alpha per tick.
    int fadeInTicks = 80, fadeInStep = 3;
    float driftX = 0.05f, driftZ = 0.05f;
};

// The brightest alpha follows from the last two fade values: the step is added while the age is
// below `fadeInTicks`, so kClouds reaches 79 * 3 = 237 and kFog 169 * 1 = 169.
constexpr SkyLook kSkyLooks[] = {
    {kCloudsBelowTower, -125, 10, false, kSquareWhite, 80, 2},
    {kClouds, 40, 10, true, kSquareWhite},
    {kCloudsAtFeet, 0, 10, false, kSquareWhite, 80, 2},
    {kFog, -24, 5, false, kSquareSkin, 170, 1, 0.015f, 0.015f},
    {kDrivenClouds, 40, 10, true, kSquareWhite, 80, 3, 0.2f},
    {kDarkRedClouds, 20, 10, false, kSquareDarkRed, 80, 2, 0.035f, 0.035f},
    {kBlackClouds, 40, 10, true, kSquareBlack},
    {kRoseClouds, 40, 10, true, kSquareRose},
    {kStars, 80, 10, true, kSquareFlickering},
};
// The motes use their kind as an index into the table, so a row must stand at the position of its
// kind.
static_assert(IsIndexedBy(kSkyLooks, &SkyLook::kind));

struct SkyMote : Billboard {
    SkyKind kind = kClouds;
    int age = 0, life = 0;
    Swing driftX, driftZ;
};

// Clouds of the kind `kCloudsBelowTower` are hidden until the player has climbed above them.
bool IsHidden(const CEffectPrim& prim, SkyKind kind) {
    // y falls with height, so a player at -100 is still below this limit and the clouds stay
    // hidden.
    constexpr float kTower = -152;
    return kind == kCloudsBelowTower && prim.m_pos.y > kTower;
}

float GetRandomDistance(bool isFarther) {
    // Without `isFarther` the result lies between -150 and 149. With it, the distance is 25 to 224
    // on either side. x and z are drawn separately, so such clouds keep at least 25 away on both
    // axes.
    constexpr int kFar = 150, kNearest = 25, kWidth = 200;
    if (!isFarther) return static_cast<float>(Random(2 * kFar) - kFar);
    const int way = kNearest + Random(kWidth);
    return static_cast<float>(Random(2) == 0 ? -way : way);
}

void PlaceMote(const CEffectPrim& prim, SkyMote& mote) {
    constexpr int kLeastHidden = 300;
    const SkyLook& look = kSkyLooks[mote.kind];
    mote.alpha = 0;
    // A hidden mote starts past its fade-in and so stays invisible. Once its age exceeds its life
    // of 300 to 499, UpdateSky places it again and the height is tested anew, after 200 ticks at
    // the latest.
    mote.age = IsHidden(prim, mote.kind) ? kLeastHidden : 0;
    mote.place.x = prim.m_pos.x + GetRandomDistance(look.isFarther);
    mote.place.z = prim.m_pos.z + GetRandomDistance(look.isFarther);
    mote.place.y = look.height + static_cast<float>(Random(look.heights));
    const C3dAttr* ground = GetWorld()->GetAttr();
    // Needs the new x and z, so it has to come after them. Fog ends up 19 to 24 units above the
    // ground at that spot.
    if (mote.kind == kFog && ground != nullptr) mote.place.y += ground->GetHeight(mote.place.x, mote.place.z);
}

void UpdateSky(CEffectPrim& prim) {
    constexpr int kPictureTicks = 14;
    for (SkyMote& mote : prim.Parts<SkyMote>()) {
        const SkyLook& look = kSkyLooks[mote.kind];
        ++mote.age;
        // Stars flicker by moving on to the next picture every 14 ticks and starting over after
        // the last.
        if (mote.kind == kStars && mote.age % kPictureTicks == 0)
            mote.texture = (mote.texture + 1) % prim.GetTextureCount();
        if (mote.age < look.fadeInTicks && !IsHidden(prim, mote.kind)) mote.alpha += look.fadeInStep;
        // An old mote loses 1 alpha per tick and, once invisible, starts again near the
        // primitive's current position. This is how the sky keeps up with a player who walks away.
        if (mote.age > mote.life && --mote.alpha <= 0) PlaceMote(prim, mote);
        UpdateSwing(mote.driftX);
        UpdateSwing(mote.driftZ);
        const float x = mote.driftX.GetSine();
        // The absolute value lets driven clouds move towards positive x only. Other kinds sway
        // back and forth.
        mote.place.x += look.driftX * (mote.kind == kDrivenClouds ? std::abs(x) : x);
        mote.place.z += look.driftZ * mote.driftZ.GetSine();
        Turn(mote.pulse, 1.0f);
    }
}

constexpr PrimType kSkyMotes{UpdateSky, DrawFacingSquares<SkyMote>, true};

void SetSkyTextures(CEffectPrim& motes, SkyKind kind) {
    constexpr const char* kFogs[] = {"effect\\fog1.tga", "effect\\fog2.tga", "effect\\fog3.tga"};
    constexpr const char* kCloudPictures[] = {"effect\\cloud4.tga", "effect\\cloud1.tga",
                                              "effect\\cloud2.tga"};
    // Stars need the whole series, because UpdateSky steps through it. Other kinds get one random
    // picture for all the motes of a primitive.
    if (kind == kStars)
        motes.SetTextureSeries("effect\\star%02d.bmp", 1, 6);
    else
        motes.SetTexture((kind == kFog ? kFogs : kCloudPictures)[Random(3)]);
}

void LaunchSkyMotes(CVexEffect& fx, SkyKind kind) {
    constexpr int kLeastLife = 300, kLives = 200;
    CEffectPrim& motes = LaunchGlowingPrim(fx, kSkyMotes);
    SetSkyTextures(motes, kind);
    const float size = kind == kFog ? 35 : 30;
    for (SkyMote& mote : motes.Parts<SkyMote>()) {
        mote.isOn = true;
        mote.kind = kind;
        mote.colors = kSkyLooks[kind].colors;
        mote.turn = kUpright;
        mote.life = kLeastLife + Random(kLives);
        mote.radius = size + static_cast<float>(Random(kind == kFog ? 10 : 20));
        mote.driftX = MakeRandomSwing();
        mote.driftZ = MakeRandomSwing();
        mote.pulse = static_cast<float>(Random(360));
        // Comes last, because PlaceMote looks up the height and distance by the kind set above.
        PlaceMote(motes, mote);
    }
}

}  // namespace

void FollowPlayer(CVexEffect& fx) {
    // Without a player, the effect keeps the position it had.
    if (const CPlayer* player = GetWorld()->GetPlayer()) fx.m_pos = player->m_pos;
}

void ShowSky(CVexEffect& fx, SkyKind kind, int count) {
    // The position must be set before the launches below, which place their motes around it.
    FollowPlayer(fx);
    RestartAtEnd(fx);
    if (!IsAtFrame(fx, 0)) return;
    for (int i = 0; i < count; ++i) LaunchSkyMotes(fx, kind);
}
