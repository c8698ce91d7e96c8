// Effects in which the owner turns around or holds the pose of a kick.
#include "effect/owner/owner.h"
#include "world/actors/actor_states.h"

namespace {

struct TurnSpeed {
    int last;  // The last frame with this speed.
    float degrees;
};
// The kForever row still matches after frame 40, so the speed then stays at 48.
constexpr TurnSpeed kFaster[] = {{15, 12}, {30, 18}, {40, 24}, {CVexEffect::kForever, 48}};
constexpr TurnSpeed kFasterAndSlower[] = {{7, 12},  {15, 18}, {20, 24}, {25, 48},
                                          {32, 24}, {37, 18}, {45, 12}};

// Uses the first row whose `last` the frame hasn't passed, so the rows must be in ascending order.
// In kFasterAndSlower, frame 16 is past 7 and 15 and gets 24 degrees. After frame 45 no row fits
// and the owner isn't turned.
void TurnOwnerAtSpeeds(CVexEffect& fx, std::span<const TurnSpeed> speeds) {
    for (const TurnSpeed& speed : speeds)
        if (fx.GetFrame() <= speed.last) return TurnOwner(fx, speed.degrees);
}

void ShowDance(CVexEffect& fx, bool whileAttacking) {
    fx.PlaySoundAtOwner(0, "effect\\EF_BeginSpell.wav");
    const ActorState state = fx.m_owner->m_state;
    // The speed follows the frame alone: an owner who stands again at frame 35 goes on at 24, not
    // at 12.
    if (state == kStateStand || (whileAttacking && state == kStateAttack)) TurnOwnerAtSpeeds(fx, kFaster);
}

void ShowWhirl(CVexEffect& fx) {
    ShakeCameraAtFrame(fx, 30);
    if (IsWithinFrames(fx, 30, 54)) TurnOwner(fx, 30);
    // The remainder makes the flag flicker: it is added in frames 40 to 44 and left out in 45 to
    // 49.
    if (IsWithinFrames(fx, 30, 50) && fx.GetFrame() % 10 <= 4) AddVisualFlag(fx, kVisualAdditive);
}

void ShowFlyingKick(CVexEffect& fx) {
    constexpr ActorState kKicks{27};
    constexpr int kMotion = 5;
    fx.PlaySoundAtOwner(5, "effect\\T_날라차기.wav");
    PoseOwner(fx, 5, 35, kKicks, kMotion);
}

// clang-format off
constexpr EffectRow kTurns[] = {
    {387, 200, {}, ShowWhirl},
    {457, 100, {}, ShowFlyingKick},
    {501, 100, {}, [](CVexEffect& fx) { ShowDance(fx, false); }},
    {775, 100, {}, [](CVexEffect& fx) { ShowDance(fx, true); }},
    {890, 100, {}, [](CVexEffect& fx) { TurnOwnerAtSpeeds(fx, kFasterAndSlower); }},
};
// clang-format on

}  // namespace

void RegisterTurns() { RegisterRows(kTurns); }
