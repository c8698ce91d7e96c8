// Icons that fall on the owner or rain around the player, and the bursts where they land.
#include <algorithm>

#include "core/attr_res.h"
#include "effect/ground_squares.h"
#include "effect/icons/icons.h"
#include "shell/mode_mgr.h"
#include "ui/mode_messages.h"
#include "world/actors/player.h"
#include "world/map/world.h"

// ---- Icons

namespace {

constexpr int kTrailAlphaLoss = 100;  // Trails lose less alpha than usual here, so they are bright.

// `kHeavy` and `kOnPoint` icons shake the camera when they land. A `kOnPoint` icon lands with its point down.
enum Landing { kSoft, kHeavy, kOnPoint };

struct Icon : Billboard {
    int age = 0;
    float height = 0;  // Above the owner.
    Landing landing = kSoft;
};

void Fall(Icon& icon) {
    Turn(icon.turn, -15);
    icon.height -= 3;
}

void FallOnPoint(Icon& icon) {
    constexpr float kNearGround = 60;
    Fall(icon);
    // The icon lands only near the ground and while its point is down. The window of 250 to 280
    // degrees is wider than the 15 degrees that `Fall` turns it by, so the spin can't step over
    // it.
    if (icon.height > kNearGround || icon.turn < 250 || icon.turn > 280) return;
    icon.landing = kHeavy;
    Ask(kModeShakeCamera, kLongShake);
}

// The fall is 3 a tick: a soft icon stops after 24 ticks, having dropped 72, and a heavy one after
// 32, having dropped 96. From a height of 80 or 115 that leaves 8 or 19 above the owner. An icon
// that lands on its point ignores these limits until `FallOnPoint` makes it heavy.
void UpdateFalling(CEffectPrim& prim) {
    constexpr int kFadeInEnd = 10, kSoftLands = 24, kLands = 32;
    auto& icons = prim.Parts<Icon>();
    Icon& icon = icons[0];
    ++icon.age;
    LeaveTrail(icons, icon.age, kTrailAlphaLoss);
    if (icon.age <= kFadeInEnd) icon.alpha += 20;
    if (icon.landing == kOnPoint) {
        FallOnPoint(icon);
    } else if (icon.age > kLands) {
        if (icon.landing == kHeavy && icon.age == kLands + 1) Ask(kModeShakeCamera, kLongShake);
        icon.alpha = std::max(icon.alpha - 5, 0);
        // Returning here skips the new place, so a fading icon stays put even if the owner walks
        // on.
        return;
    } else if (icon.landing == kHeavy || icon.age <= kSoftLands) {
        Fall(icon);
    }
    icon.place = prim.m_pos - Vec3{0, icon.height, 0};
}
constexpr PrimType kFalling{UpdateFalling, DrawFacingSquares<Icon>, true};

}  // namespace

void ShowFallingIcon(CVexEffect& fx, const char* texture, const FallingLook& look) {
    CEffectPrim* prim = LaunchOnOwnerAtFrame(fx, 0, kFalling, {texture});
    if (prim == nullptr) return;
    for (Icon& part : prim->Parts<Icon>()) part.isOn = true;
    Icon& icon = prim->Parts<Icon>()[0];
    icon.radius = look.radius;
    // `Random` divides by its argument, so a spread of 0 must not reach it. `kFallingSpear`, with
    // a spread of 56, starts 115 to 170 high.
    icon.height = static_cast<float>(look.height + (look.spread > 0 ? Random(look.spread) : 0));
    icon.turn = Random(360);
    // `landsOnPoint` must be tested first, since `kFallingSpear` sets `isHeavy` as well.
    icon.landing = look.landsOnPoint ? kOnPoint : look.isHeavy ? kHeavy : kSoft;
    icon.colors = look.rainbow != 0 ? kSquareRainbow : kSquareWhiteLight;
    icon.rainbow = look.rainbow;
}

// ---- Bursts on the ground

namespace {

struct Burst : GroundSquare {
    int age = 0;  // In ticks. Negative: the burst appears later.
    int flares = 0;
};

// Each active tick enlarges the burst by 7 percent, so ten of them nearly double it. Alpha rises
// by `flares` a tick up to age 10 and then falls by 1, so a higher value also makes the burst last
// longer.
void UpdateImpact(CEffectPrim& prim) {
    constexpr int kFadeInEnd = 10;
    Burst& burst = prim.Parts<Burst>()[0];
    if (!AdvanceAge(burst.age)) return;
    burst.radius *= 1.07f;
    if (burst.age <= kFadeInEnd)
        burst.alpha += burst.flares;
    else
        burst.alpha = std::max(burst.alpha - 1, 0);
}
constexpr PrimType kImpact{UpdateImpact, DrawGroundSquares<Burst>, true};

Burst* LaunchImpact(CVexEffect& fx, const char* texture, const ImpactLook& look, int delay) {
    CEffectPrim* prim = LaunchOnOwnerAtFrame(fx, 0, kImpact, {texture});
    if (prim == nullptr) return nullptr;
    Burst& burst = prim->Parts<Burst>()[0];
    burst = {{.color = look.color, .radius = 15, .y = -5}, -delay, look.flares};
    return &burst;
}

}  // namespace

void ShowImpactBurst(CVexEffect& fx, const char* texture, const ImpactLook& look, int delay) {
    LaunchImpact(fx, texture, look, delay);
}

void ShowThunderBalls(CVexEffect& fx, const char* texture, int delay) {
    Burst* burst = LaunchImpact(fx, texture, {{.color = {55, 55, 255}}}, delay);
    if (burst == nullptr) return;
    burst->radius = 13;
    burst->y = static_cast<float>(-5 - Random(6));
}

// ---- A spark that comes down on the owner

namespace {

struct Spark : Billboard {
    int age = 0;
    float top = 0;  // The height above the owner from which the spark falls.
};

// The spark sinks by 1 a tick, so `top` is both its height and its falling time. With 50, it is 30
// above the owner at age 20, stops at age 50 and then loses 10 alpha a tick.
void UpdateThunder(CEffectPrim& prim) {
    constexpr int kFadeInEnd = 10;
    auto& sparks = prim.Parts<Spark>();
    Spark& spark = sparks[0];
    ++spark.age;
    LeaveTrail(sparks, spark.age, kTrailAlphaLoss);
    if (spark.age <= kFadeInEnd) spark.alpha += 20;
    if (spark.age >= static_cast<int>(spark.top)) {
        spark.alpha = std::max(spark.alpha - 10, 0);
        return;
    }
    Turn(spark.turn, -15);
    spark.place = prim.m_pos - Vec3{0, spark.top - static_cast<float>(spark.age), 0};
}
constexpr PrimType kThunder{UpdateThunder, DrawFacingSquares<Spark>, true};

}  // namespace

void ShowThunderColumn(CVexEffect& fx) {
    constexpr float kHeight = 50;
    CEffectPrim* prim = LaunchOnOwnerAtFrame(fx, 0, kThunder, {"effect\\썬더스톰파티클.tga"});
    if (prim == nullptr) return;
    for (Spark& part : prim->Parts<Spark>()) part.isOn = true;
    Spark& spark = prim->Parts<Spark>()[0];
    spark.radius = 1;
    spark.top = fx.m_params[0] > 1 ? fx.m_params[0] : kHeight;
    spark.turn = Random(360);
    spark.colors = kSquareBlueLight;
}

// ---- Showers

namespace {

struct DriftingIcon : Billboard {
    int age = 0;
    Swing east, north;
};

// Alpha gains 5 in each of the first 49 ticks, which makes 245, and loses 5 a tick at the end;
// with a duration of 200 that starts at age 151. The sway is added to the place, which isn't reset
// from `prim.m_pos`, so the icons don't follow the player.
void UpdateShower(CEffectPrim& prim) {
    constexpr int kFadeInEnd = 50, kFadeOutTicks = 50;
    constexpr float kSway = 0.1f;
    for (DriftingIcon& icon : prim.Parts<DriftingIcon>()) {
        ++icon.age;
        if (icon.age < kFadeInEnd) icon.alpha += 5;
        if (icon.age > prim.m_duration - kFadeOutTicks) icon.alpha -= 5;
        UpdateSwing(icon.east);
        UpdateSwing(icon.north);
        icon.place.x += kSway * icon.east.GetSine();
        icon.place.z += kSway * icon.north.GetSine();
        Turn(icon.pulse, 1.0f);
        Turn(icon.turn, 1);
    }
}
constexpr PrimType kShower{UpdateShower, DrawFacingSquares<DriftingIcon>};

void PlaceInShower(DriftingIcon& icon, const Vec3& middle) {
    constexpr int kFar = 80;
    const auto anyAngle = [] { return static_cast<float>(Random(360)); };
    icon.isOn = true;
    icon.place = middle + Vec3{static_cast<float>(Random(2 * kFar) - kFar), 0,
                               static_cast<float>(Random(2 * kFar) - kFar)};
    // Needs x and z from above. Where the map gives a height, it replaces that of `middle`, so
    // that the icons fit the terrain.
    if (const C3dAttr* ground = GetWorld()->GetAttr(); ground != nullptr)
        icon.place.y = ground->GetHeight(icon.place.x, icon.place.z);
    // Up is negative: the icon starts 5 to 70 above that height.
    icon.place.y -= static_cast<float>(5 + Random(66));
    icon.east = {anyAngle(), anyAngle()};
    icon.north = {anyAngle(), anyAngle()};
    icon.pulse = anyAngle();
    icon.radius = 3 + 0.1f * static_cast<float>(Random(11));
    icon.turn = Random(360);
    icon.colors = kSquareWhiteLight;
}

}  // namespace

void ShowIconShower(CVexEffect& fx, std::initializer_list<const char*> textures) {
    constexpr int kSwarms = 80;
    const CPlayer* player = GetWorld()->GetPlayer();
    // Runs in each call, before the frame check, so the effect's own position keeps following the
    // player.
    fx.m_pos = player != nullptr ? player->m_pos : fx.m_owner->m_pos;
    if (!IsAtFrame(fx, 0)) return;
    for (int i = 0; i < kSwarms; ++i) {
        CEffectPrim& swarm = LaunchGlowingPrim(fx, kShower);
        // Picked once per swarm, so its icons share an image. The list must not be empty, or
        // `Random` would divide by 0.
        swarm.SetTexture(textures.begin()[Random(static_cast<int>(textures.size()))]);
        for (DriftingIcon& icon : swarm.Parts<DriftingIcon>()) PlaceInShower(icon, fx.m_pos);
    }
}
