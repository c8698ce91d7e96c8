/*
 * Shows phantoms that hover near their owner: ghosts and bats on a circle or a figure of eight,
 * and a rising angel. Each show function runs every frame and launches the main sprite at frame 0,
 * then paler copies in some later frames. A copy goes through the same motion with its own age, so
 * it trails behind the first sprite. The update functions keep the age, position and alpha in the
 * state of each prim.
 */
#include <algorithm>

#include "core/act_res.h"
#include "effect/billboards.h"
#include "effect/moving_sprite.h"
#include "effect/sprites/sprites.h"
#include "render/math3d.h"
#include "world/view/view.h"

// ---- Ghosts and bats that circle around the position where they appeared

namespace {

struct Flight {
    Flyer kind = kGhost;
    int age = 0;
    // Fixed at launch, so the flyer doesn't follow its owner afterwards.
    Vec3 middle;
    float radius = 16;
    int angle = 0, speed = 1;  // The position on the circle, in degrees, and the speed per tick.
    int bob = 0;               // The phase of the movement up and down.
    float alpha = 0;           // The highest alpha.
};

bool IsFacingLeft(int heading) {
    const CView* view = GetView();
    const int longitude = view != nullptr ? static_cast<int>(view->m_longitude) : 0;
    // `%` keeps the sign in C++, so 360 is added before the second one: -30 becomes 330, which
    // counts as left.
    return ((longitude + heading) % 360 + 360) % 360 >= 180;
}

void UpdateFlyerAction(CEffectPrim& prim, const Flight& flyer) {
    constexpr int kLeft = 6;
    if (flyer.kind == kGhost) {
        prim.m_curAction = IsFacingLeft(flyer.angle) ? kLeft : 0;
    } else {  // A bat switches between two animations at random.
        if (Random(999) == 1) prim.m_curAction = 1;
        if (Random(1001) == 0) prim.m_curAction = 0;
    }
}

void FlyAway(CEffectPrim& prim, Flight& flyer) {
    constexpr int kPaler = 15;
    if (flyer.kind != kBatInEights) {
        // Speeds up by one degree per tick about once per circle: every 360 ticks at speed 1,
        // every 180 at speed 2. The lower bound of 1 prevents a division by zero once the speed
        // exceeds 360.
        if (flyer.age % std::max(360 / flyer.speed, 1) == 0) ++flyer.speed;
        // This compounds: after 1000 ticks the circle is about 7.4 times as wide.
        flyer.radius *= 1.002f;
    }
    // Alpha drops only every 15 ticks. A ghost with alpha 30 is gone after 450 ticks, the leading
    // bat of the eights with 250 after 750.
    if (flyer.age % kPaler == 0)
        prim.m_alpha = std::max(prim.m_alpha - (flyer.kind == kBatInEights ? 5 : 1), 0.0f);
}

void UpdateFlyer(CEffectPrim& prim) {
    constexpr int kFadeInEnd = 250, kFlyAwayStart = 2599;
    constexpr float kBob = 4;
    auto& flyer = prim.GetState<Flight>();
    // The age has to advance on every tick, so its increment comes first in the condition. The age
    // limit keeps this line from undoing the fade in `FlyAway`.
    if (++flyer.age <= kFadeInEnd && prim.m_alpha < flyer.alpha) ++prim.m_alpha;
    if (flyer.age > kFlyAwayStart) FlyAway(prim, flyer);
    Turn(flyer.bob, 3);
    Turn(flyer.angle, flyer.speed);
    const int angle = flyer.angle;
    // For the figure of eight, z runs through its cycle twice while x does so once.
    prim.m_pos =
        flyer.middle + Vec3{CosDeg(angle) * flyer.radius, SinDeg(flyer.bob) * kBob,
                            SinDeg(flyer.kind == kBatInEights ? 2 * angle % 360 : angle) * flyer.radius};
    UpdateFlyerAction(prim, flyer);
    AnimateSpriteAndHold(prim);
}
constexpr PrimType kFlyer{UpdateFlyer, DrawSpriteParticles};

}  // namespace

void ShowFlyers(CVexEffect& fx, Flyer kind) {
    constexpr int kCopies = 10;  // Each copy follows the one before it and is paler.
    FollowOwner(fx);
    const int frame = fx.GetFrame();
    // One flyer per frame for ten frames. All start at angle 0, so each is one tick behind the one
    // before it.
    if (frame >= kCopies) return;
    CEffectPrim& prim = LaunchPrim(fx, kFlyer);
    prim.m_duration = fx.GetDuration();
    prim.m_size = 1.5f;
    prim.m_alpha = 0;
    prim.m_texFrameTicks = 2;
    prim.m_renderFlags |= kRenderOverlay;
    const bool isInEights = kind == kBatInEights;
    // Alphas fall from 30 to 3 in steps of 3, but the first bat of the eights gets 250 and stands
    // out from its copies.
    prim.GetState<Flight>() = {
        .kind = kind,
        .middle = fx.m_pos,
        .speed = isInEights ? 2 : 1,
        .alpha = isInEights && frame == 0 ? 250 : static_cast<float>((kCopies - frame) * 3)};
    prim.SetSprite(kind == kGhost ? "이팩트\\유령" : "이팩트\\박쥐");
}

// ---- An angel that appears with wings and feathers, rises and disappears

namespace {

struct Ascent {
    AngelPart part{};
    int age = 0;
    int delay = 0;  // How many ticks later a copy started. 0: the angel itself.
};

// Copies stay paler than the angel itself.
void StepAngelAlpha(CEffectPrim& prim, const AngelPart& look, int delay, int age) {
    constexpr int kFadeInEnd = 50, kPale = 40;
    // A copy launched at frame 3 reaches at most 37, the one at frame 18 at most 22.
    const auto most = static_cast<float>(delay > 0 ? kPale - delay : look.most);
    const int fadeInStep = delay > 0 ? 1 : look.fadeInStep;
    // Fading in ends before fading out can begin, even if `fadeOutStart` is below 50.
    if (age < std::min(kFadeInEnd, look.fadeOutStart) && prim.m_alpha < most)
        prim.m_alpha = std::min(prim.m_alpha + static_cast<float>(fadeInStep), most);
    const int fadeOutStep = delay > 0 ? std::min(look.fadeOutStep, 3) : look.fadeOutStep;
    if (age > look.fadeOutStart)
        prim.m_alpha = std::max(prim.m_alpha - static_cast<float>(fadeOutStep), 0.0f);
}

void UpdateAngel(CEffectPrim& prim) {
    constexpr int kStill = 30;
    auto& ascent = prim.GetState<Ascent>();
    const AngelPart& look = ascent.part;
    const int age = ++ascent.age;
    prim.m_pos.y -= 0.1f;
    StepAngelAlpha(prim, look, ascent.delay, age);
    const CActRes* act = prim.GetActRes();
    const int motions = act != nullptr ? act->GetMotionCount(prim.m_curAction) : 1;
    // The first motion is held for 30 ticks. After that the sprite advances every `motionTicks`,
    // which must not be 0, and stops at the last motion it is allowed or has.
    if (age > kStill && age % look.motionTicks == 0)
        prim.m_curMotion = std::min({prim.m_curMotion + 1, look.lastMotion, motions - 1});
    prim.StepTrail();
}
constexpr PrimType kAngel{UpdateAngel, DrawSpriteParticles};

}  // namespace

void ShowAngel(CVexEffect& fx, const AngelPart& part) {
    constexpr int kLastCopy = 18, kBetween = 3;
    FollowOwner(fx);
    const int frame = fx.GetFrame();
    // The angel comes at frame 0; copies, if wanted, follow at frames 3, 6, 9, 12, 15 and 18.
    if (frame != 0 && !(part.leavesCopies && frame <= kLastCopy && IsFrameMultipleOf(fx, kBetween))) return;
    CEffectPrim& prim = LaunchPrim(fx, kAngel);
    prim.m_duration = fx.GetDuration();
    prim.m_pos.y -= part.height;
    prim.m_alpha = 0;
    // The frame doubles as the delay, so the angel itself gets 0.
    prim.GetState<Ascent>() = {.part = part, .delay = frame};
    prim.m_renderFlags = kRenderBlended | (part.isSolid ? kRenderOverlay : kRenderOwnBlend);
    prim.SetSprite(part.sprite);
}
