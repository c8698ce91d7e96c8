/*
 * Launches the elements of effects, plays their sounds, changes how their owner looks and moves,
 * and registers tables of effects. The launch functions build on each other:
 * `LaunchOnOwnerAtFrame` calls `LaunchGlowingPrim` in one frame, and this sets up the element that
 * `LaunchPrim` has handed to the effect. Functions that take frame numbers compare them with the
 * current frame and remember nothing, so they miss a frame in which they aren't called. The
 * owner's colour and flags are shared: another effect on the same owner can write them in the same
 * tick.
 */
#include "effect/effect_helpers.h"

#include <cassert>

#include "core/is_among.h"
#include "render/frame_timer.h"
#include "render/renderer.h"
#include "render/sound_mgr.h"
#include "session/skills/effect_ids.h"
#include "world/actors/player.h"
#include "world/effects/effect_mgr.h"
#include "world/map/world.h"
#include "world/space/directions.h"
#include "world/view/view.h"

// ---- Elements

CEffectPrim& LaunchPrim(CVexEffect& fx, const PrimType& type, const Vec3& offset) {
    auto prim = std::make_unique<CEffectPrim>(type, fx, offset);
    // Taken before the move, which leaves `prim` empty. The effect owns the element from then on,
    // so callers must not delete it.
    CEffectPrim& launched = *prim;
    fx.AddPart(std::move(prim));
    return launched;
}

CEffectPrim& LaunchGlowingPrim(CVexEffect& fx, const PrimType& type,
                               std::initializer_list<const char*> textures) {
    CEffectPrim& light = LaunchPrim(fx, type);
    light.SetTextures(textures);
    light.m_renderFlags = kRenderBlended | kRenderOwnBlend;
    // A copy: changing the effect's duration later doesn't reach elements already launched.
    light.m_duration = fx.GetDuration();
    return light;
}

CEffectPrim* LaunchOnOwnerAtFrame(CVexEffect& fx, int frame, const PrimType& type,
                                  std::initializer_list<const char*> textures) {
    FollowOwner(fx);
    return IsAtFrame(fx, frame) ? &LaunchGlowingPrim(fx, type, textures) : nullptr;
}

// ---- Directions

int GetHeadingToTarget(const CVexEffect& fx) {
    const Vec3 way = fx.GetTarget() - fx.m_pos;
    return VectorToAngle(way.x, way.z);
}

// ---- Sounds

void PlaySoundAtEffect(const CVexEffect& fx, int frame, const char* wave, float height) {
    const CPlayer* player = FindPlayer();
    if (fx.GetFrame() != frame || player == nullptr) return;
    // Only x and z come from the two positions. `height` replaces the difference in y.
    const Vec3 way = fx.m_pos - player->m_pos;
    PlayWave(wave, way.x, height, way.z);
}

void PlaySoundAtListener(const CVexEffect& fx, int frame, const char* wave) {
    if (fx.GetFrame() == frame) PlayWave(wave);
}

// ---- The owner

bool AddVisualFlag(CVexEffect& fx, VisualFlags state) {
    // Must be read before the next line sets the flag.
    const bool isNew = (fx.m_owner->m_visualFlags & state) == 0;
    fx.m_owner->m_visualFlags |= state;
    return isNew;
}

RgbColor RandomColor() {
    constexpr int kColors = 255;
    return {Random(kColors), Random(kColors), Random(kColors)};
}

void FlashOwner(CVexEffect& fx, int first, int last, const RgbColor& color, bool isGlowing) {
    if (!IsWithinFrames(fx, first, last)) return;
    if (isGlowing) AddVisualFlag(fx, kVisualAura);
    // Even frames get the colour and additive drawing, odd frames the default colour.
    const bool isBright = IsFrameMultipleOf(fx, 2);
    if (isBright) AddVisualFlag(fx, kVisualAdditive);
    TintOwner(fx, isBright ? color : RgbColor{});
}

void GlowOwner(CVexEffect& fx, int first, int last, const RgbColor& color) {
    if (!IsWithinFrames(fx, first, last)) return;
    AddVisualFlag(fx, kVisualAdditive);
    TintOwner(fx, color);
}

void TurnOwner(CVexEffect& fx, float degrees) {
    fx.m_owner->m_rotation = WrapAngle(fx.m_owner->m_rotation + degrees);
}

CGameActor* GetOwnerActor(const CVexEffect& fx) { return dynamic_cast<CGameActor*>(fx.m_owner); }

void PoseOwner(CVexEffect& fx, int first, int last, ActorState state, int motion) {
    constexpr int kAction = 96;
    CGameActor* actor = GetOwnerActor(fx);
    // A dead owner keeps its state and its pose.
    if (actor == nullptr || actor->m_state == kStateDead) return;
    if (IsAtFrame(fx, first)) {
        actor->m_state = state;
        actor->PlayAndHold(kAction, motion, motion, (last - first) * kTickTime);
    }
    // Ends the pose only if the state is still the one set above, so a change made by other code
    // in the meantime survives.
    if (IsAtFrame(fx, last) && actor->m_state == state) actor->m_state = kStateAttack;
}

// ---- Rows

void RegisterRows(std::span<const EffectRow> rows) {
    // Each of these ids belongs to two effects: a particle effect, which `CEffectMgr::LaunchEffect` starts,
    // and an `EffectRow`, which `CAbleToMakeEffect::LaunchEffect` starts.
    [[maybe_unused]] constexpr int kTwoEffects[] = {44, kAuraRingsEffect, 974};
    for (const EffectRow& row : rows) {
        // Registering the same row again is allowed, which is why addresses are compared. `row`
        // must stay a reference for this, and because its address is registered below.
        assert((FindEffectRow(row.id) == nullptr || FindEffectRow(row.id) == &row) &&
               "another effect has that id");
        assert((!g_effectMgr.IsRegistered(row.id) || IsAmong(kTwoEffects, row.id)) &&
               "the effect manager has an effect of that id");
        RegisterEffectRows(&row, 1);
    }
}
