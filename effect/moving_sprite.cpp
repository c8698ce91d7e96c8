#include "effect/moving_sprite.h"

#include <algorithm>
#include <cstdlib>
#include <utility>

#include "core/act_res.h"
#include "core/attr_res.h"
#include "core/spr_res.h"
#include "core/text_utils.h"
#include "effect/fx.h"
#include "render/math3d.h"
#include "world/map/world.h"
#include "world/view/sprite_depth.h"
#include "world/view/view.h"

// ---- Steps

namespace {

bool IsTurnDue(const CEffectPrim& prim) { return prim.m_frame % std::max(prim.m_interval, 1) == 0; }

void Drift(CEffectPrim& prim) {
    if (IsTurnDue(prim)) {
        prim.m_interval = 12 + Random(8);
        prim.m_wander = {RandomPercent(5, 5), 0, RandomPercent(5, 5)};
        if (Random(2) == 0) prim.m_wander.x = -prim.m_wander.x;
        if (Random(2) == 0) prim.m_wander.z = -prim.m_wander.z;
    }
    prim.m_disp.x += prim.m_wander.x;
}

void TurnWidely(CEffectPrim& prim) {
    if (!IsTurnDue(prim)) return;
    prim.m_speed = RandomPercent(15, 35);
    prim.m_yaw += static_cast<float>(Random(80) - 40);
    prim.m_pitch += static_cast<float>(Random(80) - 40);
    prim.TurnYX();
    prim.m_interval = 5 + Random(10);
}

void TurnALittle(CEffectPrim& prim) {
    if (!IsTurnDue(prim)) return;
    prim.m_yaw += static_cast<float>(Random(10) - 5);
    prim.m_pitch += static_cast<float>(Random(10) - 5);
    prim.TurnXY();
    prim.m_interval = 5 + Random(15);
}

void Fly(CEffectPrim& prim) {
    if ((prim.m_flags & kSpriteFreeFlight) != 0)
        prim.m_velocity += prim.m_accelVec;
    else if ((prim.m_flags & kSpriteMovesAtOnce) != 0 || prim.m_frame > prim.m_moveDelay)
        prim.m_velocity.Transform({0, 0, prim.m_speed}, prim.m_dirMatrix);
    else
        return;
    prim.m_disp += prim.m_velocity;
    prim.m_spin += prim.m_spinSpeed;
    prim.m_size += prim.m_sizeSpeed;
}

void MoveFrom(CEffectPrim& prim, const Vec3& origin) {
    if (prim.m_frame == prim.m_altFrame) {
        prim.m_velocity = prim.m_altVelocity;
        prim.m_accelVec = prim.m_altAccelVec;
    }
    prim.m_speed += prim.m_accel;
    prim.m_sizeSpeed += prim.m_sizeAccel;
    Fly(prim);
    if ((prim.m_flags & kSpriteDrifts) != 0) Drift(prim);
    if ((prim.m_flags & kSpriteTurnsWidely) != 0) TurnWidely(prim);
    if ((prim.m_flags & kSpriteTurnsALittle) != 0) TurnALittle(prim);
    prim.m_pos = origin + prim.m_disp;
    const CView* view = GetView();
    if ((prim.m_flags & kSpriteFacesCamera) != 0 && view != nullptr)
        prim.m_spin = prim.m_rotation - view->m_longitude;
}

void UpdateMovingSprite(CEffectPrim& prim) {
    MoveSprite(prim);
    StepSprite(prim);
}

void UpdateLocalSprite(CEffectPrim& prim) {
    MoveFrom(prim, prim.m_origin + prim.m_offset);
    StepSprite(prim);
}

// On the way down it turns round at the ground, a third slower.
void Bounce(CEffectPrim& prim) {
    constexpr float kLoss = -1.5f;
    const CWorld* world = GetWorld();
    if (prim.m_lift <= 0 || world == nullptr || world->GetAttr() == nullptr ||
        world->GetAttr()->GetHeight(prim.m_pos.x, prim.m_pos.z) >= prim.m_pos.y)
        return;
    prim.m_lift /= kLoss;
    if (prim.m_bounceSound) prim.PlaySoundHere(FormatString("effect\\EF_Coin%d.wav", Random(3) + 1).c_str());
}

void UpdateBouncingSprite(CEffectPrim& prim) {
    prim.FollowMaster();
    prim.m_speed = std::max(prim.m_speed + prim.m_accel, 0.0f);
    prim.m_lift += prim.m_liftAccel;
    prim.m_velocity.Transform({0, 0, prim.m_speed}, prim.m_dirMatrix);
    prim.m_disp += Vec3{prim.m_velocity.x, prim.m_lift, prim.m_velocity.z};
    prim.m_pos = prim.m_origin + prim.m_disp;
    prim.m_size += prim.m_sizeSpeed;
    Bounce(prim);
    StepSprite(prim);
}

void ApplyRadiusKey(CEffectPrim& prim) {
    const int key = prim.m_keyIndex;
    if (!prim.m_useRadiusKeys || key >= static_cast<int>(prim.m_keyFrames.size()) ||
        prim.m_keyFrames[key] != static_cast<float>(prim.m_frame))
        return;
    prim.m_distSpeed = prim.m_keyValues[key];
    prim.m_distAccel = prim.m_keyValues2[key];
    ++prim.m_keyIndex;
}

void UpdateCirclingSprite(CEffectPrim& prim) {
    prim.m_distSpeed += prim.m_distAccel;
    prim.m_lift += prim.m_liftAccel;
    prim.m_yawSpeed += prim.m_yawAccel;
    prim.m_dist += prim.m_distSpeed;
    prim.m_yaw += prim.m_yawSpeed;
    prim.m_offset.y += prim.m_lift;
    prim.FollowMaster();
    prim.m_spin += prim.m_spinSpeed;
    if (prim.m_frame == prim.m_altFrame) {
        prim.m_lift = prim.m_altSpeed;
        prim.m_liftAccel = prim.m_altAccel;
    }
    ApplyRadiusKey(prim);
    prim.m_dirMatrix.MakeRotateY(DegToRad(static_cast<int>(prim.m_yaw)));
    prim.m_disp.Transform({0, 0, prim.m_dist}, prim.m_dirMatrix);
    prim.m_pos = prim.m_origin + prim.m_disp;
    prim.m_size += prim.m_sizeSpeed;
    prim.m_pitch += prim.m_pitchSpeed;
    StepSprite(prim);
}

void UpdateSpirallingSprite(CEffectPrim& prim) {
    prim.FollowMaster();
    prim.m_speed += prim.m_accel;
    prim.m_pitch += prim.m_pitchSpeed;
    prim.m_pitchSpeed += prim.m_pitchAccel;
    prim.m_lift += prim.m_liftAccel;
    prim.m_velocity.Transform({0, 0, prim.m_speed - prim.m_lift}, prim.m_dirMatrix);
    prim.m_spinMatrix.MakeAxisRotation(prim.m_spinAxis, DegToRad(static_cast<int>(prim.m_spin)));
    prim.m_wander.Transform({0, prim.m_pitch, 0}, prim.m_spinMatrix);
    prim.m_size += prim.m_sizeSpeed;
    prim.m_disp = prim.m_disp - prim.m_velocity;
    prim.m_pos = prim.m_origin + prim.m_disp + prim.m_wander;
    prim.UpdateAlpha();
    prim.StepTrail();
    prim.StepActMotion();
}

}  // namespace

void SpiralTowards(CEffectPrim& prim, const Vec3& place, float lift, int angle) {
    const auto life = static_cast<float>(prim.m_duration);
    prim.SetRotationToward(place.x, place.z);
    prim.m_yaw = -prim.m_rotation;
    prim.m_dirMatrix.MakeRotateY(DegToRad(static_cast<int>(prim.m_yaw)));
    prim.m_spinAxis.Transform({0, 0, 1}, prim.m_dirMatrix);
    prim.m_spin = static_cast<float>(angle);
    prim.m_lift = lift;
    prim.m_liftAccel = prim.m_lift / life * -2;
    prim.m_pitchSpeed = -2;
    prim.m_pitchAccel = prim.m_pitchSpeed / life * -2;
}

void MoveSprite(CEffectPrim& prim) {
    prim.FollowMaster();
    MoveFrom(prim, prim.m_origin);
    if ((prim.m_flags & kSpriteEndsAtTarget) != 0 && prim.HasReachedTarget()) prim.End();
}

void StepSprite(CEffectPrim& prim) {
    prim.UpdateAlpha();
    prim.StepTrail();
    if (!prim.StepActMotion()) prim.End();
}

// ---- Drawing

SpritePlace PlaceSprite(const Vec3& place, const Matrix& view, float size) {
    Vec3 seen;
    seen.Transform(place, view);
    SpritePlace result{.depth = seen.z};
    float rhw;
    g_renderer->ProjectPoint(place, view, result.x, result.y, rhw);
    result.scale = g_renderer->ScaleToScreen(rhw) * size;
    return result;
}

bool LayOutClip(const CSprRes& spr, const CSprClip& clip, const SpritePlace& place, float angle,
                SpriteQuad& quad) {
    constexpr float kBefore = 0.0001f;  // what it touches
    quad.image = spr.GetImage(clip.imageKind, clip.imageIndex);
    if (quad.image == nullptr) return false;
    const float scaleX = place.scale * clip.scaleX, scaleY = place.scale * clip.scaleY;
    quad.left = place.x + static_cast<float>(clip.x) * scaleX;
    quad.right = place.x + static_cast<float>(clip.x + quad.image->DrawnWidth()) * scaleX;
    quad.top = place.y + static_cast<float>(clip.y) * scaleY;
    quad.bottom = place.y + static_cast<float>(clip.y + quad.image->DrawnHeight()) * scaleY;
    if (quad.top >= static_cast<float>(g_renderer->GetHeight()) || quad.bottom <= 0 ||
        quad.left >= static_cast<float>(g_renderer->GetWidth()) || quad.right <= 0)
        return false;
    if (clip.IsMirrored()) std::swap(quad.left, quad.right);
    quad.rhwTop = CalcSpriteRhw(quad.top, place.y, place.depth) + kBefore;
    quad.rhwBottom = CalcSpriteRhw(quad.bottom, place.y, place.depth) + kBefore;
    quad.angle = static_cast<float>(clip.angle) + angle;
    quad.color = static_cast<std::uint32_t>(clip.alpha << 24 | clip.red << 16 | clip.green << 8 | clip.blue);
    return true;
}

void DrawSpriteParticles(CEffectPrim& prim, const Matrix& view) {
    const CActRes* act = prim.GetActRes();
    const CSprRes* spr = prim.GetSprRes();
    if (act == nullptr || spr == nullptr) return;
    const CMotion& motion = act->GetMotion(prim.m_curAction, prim.m_curMotion);
    for (const PrimParticle& particle : prim.m_particles) {
        const SpritePlace place = PlaceSprite(particle.pos, view, particle.size);
        for (const CSprClip& clip : motion.clips) {
            SpriteQuad quad;
            if (!LayOutClip(*spr, clip, place, prim.m_spin, quad)) continue;
            if ((prim.m_flags & kSpriteOwnColors) == 0) quad.color = particle.argb;
            CRenderObject::RenderSprClip(quad, spr->GetPalette().data(), prim.m_renderFlags);
        }
    }
}

constinit const PrimType kMovingSprite{UpdateMovingSprite, DrawSpriteParticles};
constinit const PrimType kLocalSprite{UpdateLocalSprite, DrawSpriteParticles};
constinit const PrimType kBouncingSprite{UpdateBouncingSprite, DrawSpriteParticles};
constinit const PrimType kCirclingSprite{UpdateCirclingSprite, DrawSpriteParticles};
constinit const PrimType kSpirallingSprite{UpdateSpirallingSprite, DrawSpriteParticles};
