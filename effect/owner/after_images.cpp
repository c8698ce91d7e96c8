// Effects that let a character leave copies of itself behind: after-images of quick moves, and
// hallucinations. Only player characters (`CPc`) leave copies. Other owners are only tinted.
#include "world/effects/after_images.h"

#include "core/is_among.h"
#include "effect/owner/owner.h"
#include "world/actors/blur_pc.h"
#include "world/map/world.h"

namespace {

constexpr int kDuration = 9999, kLastFrame = 9998;

template <typename Copy>
Copy* LeaveAfterImage(CVexEffect& fx) {
    const auto* pc = dynamic_cast<const CPc*>(fx.m_owner);
    return pc != nullptr ? GetWorld()->AddObject(std::make_unique<Copy>(*pc)) : nullptr;
}

template <typename Copy>
void LeaveTintedAfterImage(CVexEffect& fx, const RgbColor& tint) {
    if (Copy* copy = LeaveAfterImage<Copy>(fx)) copy->SetTint(tint.red, tint.green, tint.blue);
}

RgbColor GetTint(CVexEffect& fx) {
    const auto& tint = fx.GetState<AfterImageTint>();
    return {tint.red, tint.green, tint.blue};
}

// If another effect tints the owner, too, gives the owner the average of both colours and returns true. The
// owner then also leaves a copy of itself in this colour if `isDue` is set. If no other effect tints the
// owner, returns false and changes nothing.
template <typename Copy>
bool ApplySharedTint(CVexEffect& fx, bool isDue) {
    const CGameActor* actor = GetOwnerActor(fx);
    if (actor == nullptr || !actor->m_tintActive) return false;
    const auto mix = [&](int shift, int part) {
        return (static_cast<int>(actor->m_tint >> shift & 0xff) + part) / 2;
    };
    const RgbColor own = GetTint(fx);
    const RgbColor tint{mix(16, own.red), mix(8, own.green), mix(0, own.blue)};
    TintOwner(fx, tint);
    if (!isDue) return true;
    if (Copy* copy = LeaveAfterImage<Copy>(fx)) copy->SetColor(-1, tint.red, tint.green, tint.blue);
    return true;
}

struct Trail {
    int interval;  // Ticks between two copies.
    // The effect's duration also serves as a switch: if it is set to exactly this number, the owner leaves a
    // copy in every tick.
    int denseTrailDuration;
};

template <typename Copy>
void ShowHallucinations(CVexEffect& fx, const Trail& trail) {
    if (IsAtFrame(fx, kLastFrame)) fx.Rewind();
    const bool isDue = IsFrameMultipleOf(fx, trail.interval);
    if (ApplySharedTint<Copy>(fx, isDue)) return;
    TintOwner(fx, GetTint(fx));
    if (isDue || fx.GetDuration() == trail.denseTrailDuration) LeaveTintedAfterImage<Copy>(fx, GetTint(fx));
}

bool IsResting(int state) {
    constexpr int kResting[] = {kStateStand, kStateSit, kStateHeld, kStateReady, kStateStance};
    return IsAmong(kResting, state);
}

void ShowQuickMove(CVexEffect& fx) {
    constexpr int kInterval = 5, kDenseTrailDuration = 30;
    if (IsAtFrame(fx, kLastFrame)) fx.Rewind();
    const bool isDue = IsFrameMultipleOf(fx, kInterval);
    if (ApplySharedTint<CBlurPC>(fx, isDue)) return;
    if (fx.GetState<AfterImageTint>().flickers) {
        const bool isWhite = Random(14) == 0;
        return TintOwner(fx, isWhite ? RgbColor{250, 250, 250} : RgbColor{250, 200, 200});
    }
    TintOwner(fx, GetTint(fx));
    if (fx.GetDuration() == kDenseTrailDuration || (isDue && !IsResting(fx.m_owner->m_state)))
        LeaveTintedAfterImage<CBlurPC>(fx, GetTint(fx));
}

void ShowColoredTrail(CVexEffect& fx, const RgbColor& color, int interval) {
    TintOwner(fx, color);
    if (IsAtFrame(fx, kLastFrame)) fx.Rewind();
    if (IsFrameMultipleOf(fx, interval)) LeaveTintedAfterImage<CBlurPC>(fx, color);
}

// clang-format off
constexpr EffectRow kAfterImages[] = {
    {166, kDuration, {}, ShowQuickMove},
    {617, kDuration, {}, [](CVexEffect& fx) { ShowColoredTrail(fx, {155, 155, 255}, 20); }},
    {752, kDuration, {}, [](CVexEffect& fx) { ShowColoredTrail(fx, {225, 225, 255}, 10); }},
    {792, kDuration, {}, [](CVexEffect& fx) { ShowHallucinations<CHalluPC>(fx, {20, 41}); }},
    {824, kDuration, {}, [](CVexEffect& fx) { ShowHallucinations<CHalluPC>(fx, {kDuration, 0}); }},
    {925, kDuration, {}, [](CVexEffect& fx) { ShowHallucinations<CHalluPC2>(fx, {5, 30}); }},
};
// clang-format on

}  // namespace

void RegisterAfterImages() { RegisterRows(kAfterImages); }
