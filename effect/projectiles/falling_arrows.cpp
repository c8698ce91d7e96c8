// Arrows that rain down on the owner.
#include <cmath>
#include <utility>

#include "core/attr_res.h"
#include "core/text_utils.h"
#include "effect/flat_disc.h"
#include "effect/light_panel.h"
#include "effect/moving_sprite.h"
#include "effect/projectiles/projectiles.h"
#include "world/map/world.h"
#include "world/space/directions.h"

namespace {

// In frames. Arrows are launched at frames 12, 22, 32 and so on.
constexpr int kFirstArrow = 12, kEvery = 10;

// The state of the effect. `place`, `yaw` and `pitch` are those of the newest arrow: sparks start there.
// `hasLanded` is set when an arrow lands, so that a splash appears.
struct ArrowRain {
    Vec3 place;  // Relative to the owner.
    float yaw = 0, pitch = 0;
    bool hasLanded = false;
};

struct Arrow {
    const char* texture;  // If there are several textures, the name contains "%d" for the number.
    int pictures;
    float width, height;
};

// An arrow that has hit the ground stays there for a while.
void UpdateArrow(CEffectPrim& prim) {
    constexpr int kStay = 25;
    UpdatePanel(prim);
    auto& rain = prim.m_master->GetState<ArrowRain>();
    // Each arrow writes here in each of its updates, landed or not, so the value that remains is
    // from the arrow updated last.
    rain.place = prim.m_offset + prim.m_disp;
    const CWorld* world = GetWorld();
    // A speed of 0 marks an arrow that has landed, so the landing is handled once. As y grows
    // downwards, the arrow is in the air as long as the ground's height value is not below its
    // own. Without a world or its height data an arrow does not land.
    if (prim.m_speed == 0 || world == nullptr || world->GetAttr() == nullptr ||
        world->GetAttr()->GetHeight(prim.m_pos.x, prim.m_pos.z) >= prim.m_pos.y)
        return;
    prim.m_speed = 0;
    // Moves the arrow to the point of its life where kStay ticks remain: with a duration of 70, to
    // frame 45.
    prim.m_frame = prim.m_duration - kStay;
    rain.hasLanded = true;
}
constexpr PrimType kArrow{UpdateArrow, DrawCrossedPanels};

// Starts an arrow high up and to the side of the owner, aimed at a random spot close to him. Yaw
// and pitch are also stored in the effect's state, from which LaunchSpark reads them.
void LaunchArrow(CVexEffect& fx, const Arrow& look) {
    constexpr float kHigh = 60;
    CEffectPrim& arrow = LaunchPrim(fx, kArrow);
    arrow.m_duration = 70;
    arrow.m_offset = {static_cast<float>(Random(10) + 25), -kHigh, static_cast<float>(Random(10) + 15)};
    const Vec3 from = arrow.m_offset;
    const auto toZ = static_cast<float>(Random(4) - 2), toX = static_cast<float>(Random(4) - 2);
    auto& rain = fx.GetState<ArrowRain>();
    rain.yaw = arrow.m_yaw = -GetAngle(from.x, from.z, toX, toZ);
    rain.pitch = arrow.m_pitch = GetAngle(-kHigh, std::hypot(from.x, from.z), 0, 0);
    // Has to come after yaw and pitch are set, because the direction is made from them.
    arrow.UpdateDirectionPitchFirst();
    // Must not be 0, which UpdateArrow takes for an arrow that has already landed.
    arrow.m_speed = -2.75f;
    arrow.GetState<LightPanel>() = {.width = {look.width}, .height = {look.height}};
    arrow.m_texFrameTicks = 1;
    arrow.SetTextureSeries(look.texture, 1, look.pictures);
    arrow.FadeOut(20);
}

void LaunchSplash(CVexEffect& fx, const char* texture) {
    constexpr float kSpreads = 1.2f;
    CEffectPrim& ring =
        LaunchFlatDisc(fx, texture, 30, {.radius = {0, kSpreads, kSpreads / 70 * -2}, .width = 10});
    ring.m_offset.y = -2;  // High enough that uneven ground doesn't hide the ring.
    ring.FadeIn(10);
    ring.FadeOut(10);
}

void ShowArrowRain(CVexEffect& fx, const char* wave, const Arrow& look, const char* ring) {
    const int since = fx.GetFrame() - kFirstArrow;
    if (since == 0) PlaySoundAtEffect(fx, kFirstArrow, FormatString(wave, Random(3) + 1).c_str());
    // One arrow for each level: at level 3, `since` is 0, 10 and 20 at the launches, and at 30 the
    // quotient 3 stops them. Level 0 launches none.
    if (since >= 0 && since % kEvery == 0 && since / kEvery < fx.m_level) LaunchArrow(fx, look);
    // Reading the flag also clears it, so a landing gives one splash. Arrows that land between two
    // calls share it.
    if (std::exchange(fx.GetState<ArrowRain>().hasLanded, false)) LaunchSplash(fx, ring);
}

void LaunchSpark(CVexEffect& fx) {
    const auto& rain = fx.GetState<ArrowRain>();
    CEffectPrim& spark = LaunchPrim(fx, kMovingSprite);
    spark.m_duration = Random(24) + 6;
    const auto life = static_cast<float>(spark.m_duration);
    spark.m_yaw = rain.yaw + static_cast<float>(Random(40) - 20);
    spark.m_pitch = rain.pitch + static_cast<float>(Random(20) - 10);
    spark.UpdateDirectionPitchFirst();
    spark.m_offset = rain.place;
    spark.m_speed = RandomHundredths(60, 90);
    // Takes away two thirds of the speed over the spark's life. A speed of 0.75 and a life of 20
    // ticks give -0.025 per tick, which leaves 0.25.
    spark.m_accel = spark.m_speed / life / -1.5f;
    spark.m_size = RandomHundredths(20, 30);
    // Brings the size down to 0 just as the life ends.
    spark.m_sizeSpeed = -spark.m_size / life;
    spark.m_fadeStart = 0;
    spark.SetSprite("이팩트\\particle4");
}

}  // namespace

void ShowIceArrows(CVexEffect& fx) {
    ShowArrowRain(fx, "effect\\EF_IceArrow%d.wav", {"effect\\icearrow.tga", 1, 11.5f, 3.8f},
                  "effect\\ring_blue.tga");
}

void ShowFireArrows(CVexEffect& fx) {
    constexpr int kSparksEvery = 4;
    // Sparks fly before the first arrow exists. Until LaunchArrow replaces the yaw, they use the
    // owner's rotation and start at the owner.
    if (IsAtFrame(fx, 0)) fx.GetState<ArrowRain>().yaw = fx.m_owner->m_rotation;
    if (!IsAtFrame(fx, 0) && IsFrameMultipleOf(fx, kSparksEvery)) LaunchSpark(fx);
    ShowArrowRain(fx, "effect\\EF_FireArrow%d.wav", {"effect\\불화살%d.tga", 6, 14, 3.5f},
                  "effect\\ring_yellow.tga");
}
