/*
 * Moves, turns and draws a flat picture on the screen, placed relative to the projected position
 * of the effect's owner. `UpdateScreenImage` advances the motion and size on each tick.
 * `DrawScreenImage` then builds four corners around the origin, `TransformToScreen` spins and
 * shifts them, and `AddScreenQuad` queues them for the renderer.
 */
#include "effect/screen_image.h"

#include "effect/effect_helpers.h"
#include "render/math3d.h"

// ---- Update

namespace {

void Move(CEffectPrim& prim) {
    const int yaw = static_cast<int>(prim.m_yaw);
    // A yaw of 0 moves the picture up, since y grows downwards on the screen, and 90 moves it to
    // the right.
    prim.m_disp.x += SinDeg(yaw) * prim.m_speed;
    prim.m_disp.y -= CosDeg(yaw) * prim.m_speed;
    prim.m_pos = prim.m_offset + prim.m_disp;
}

// An interval of 0 turns swerving off. Otherwise a new interval is drawn after each swerve, and
// its next multiple counts: with 13 drawn in frame 12, the next swerve comes one frame later.
void Swerve(CEffectPrim& prim, int& every) {
    if (every == 0 || prim.m_frame % every != 0) return;
    prim.m_yaw += static_cast<float>(Random(16) - 8);
    every = 10 + Random(10);
}

}  // namespace

void UpdateScreenImage(CEffectPrim& prim) {
    auto& picture = prim.GetState<ScreenImage>();
    prim.StepSpeed();
    prim.m_spinSpeed += picture.spinAccel;
    prim.m_spin += prim.m_spinSpeed;
    picture.width.Step(prim.m_frame);
    picture.height.Step(prim.m_frame);
    Move(prim);
    Swerve(prim, picture.swervesEvery);
    prim.UpdateAlpha();
    if (!prim.StepTexture()) prim.End();
}

// ---- Drawing

ScreenCorner GetCentreOnScreen(CEffectPrim& prim, const Matrix& view) {
    float x, y, rhw;
    g_renderer->ProjectPoint(prim.m_master->m_owner->GetInterpolatedPos(), view, x, y, rhw);
    const Vec3 way = prim.GetInterpolatedPos();
    return {x + way.x, y + way.y - prim.m_master->GetClipHeight()};
}

void TransformToScreen(CEffectPrim& prim, const Matrix& view, ScreenCorner (&corners)[4]) {
    const int degrees = static_cast<int>(prim.GetDrawnSpin());
    const float sine = SinDeg(degrees), cosine = CosDeg(degrees);
    const ScreenCorner middle = GetCentreOnScreen(prim, view);
    for (auto& [x, y, u, v] : corners) {
        // Both results need the old x, which the next line overwrites.
        const float fromX = x;
        x = middle.x + fromX * cosine - y * sine;
        y = middle.y + fromX * sine + y * cosine;
    }
}

RenderPrim* AddScreenQuad(const ScreenCorner (&corners)[4], std::uint32_t argb, CTexture* texture) {
    constexpr float kDepth = 0.000001f, kRhw = 0.999999f;
    // The corners run around the outline, but a triangle strip needs them in zigzag order.
    constexpr int kStripOrder[] = {0, 1, 3, 2};
    RenderPrim* record = g_renderer->AllocRP();
    for (int i = 0; i < 4; ++i) {
        const ScreenCorner& corner = corners[kStripOrder[i]];
        record->quad[i] = {corner.x, corner.y, kDepth, kRhw, argb, 0xff000000, corner.u, corner.v};
        ScaleToFilledPart(texture, record->quad[i].u, record->quad[i].v);
    }
    record->texture = texture;
    g_renderer->AddRP(record, kRenderBlended);
    return record;
}

namespace {

void DrawScreenImage(CEffectPrim& prim, const Matrix& view) {
    const auto& picture = prim.GetState<ScreenImage>();
    const float w = picture.width.GetDrawnValue(), h = picture.height.GetDrawnValue();
    // A standing picture has its lower edge on the origin, so it also spins about that edge's
    // middle. With h = 10 it spans -20 to 0, otherwise -10 to 10.
    const float top = picture.stands ? -2 * h : -h, bottom = picture.stands ? 0 : h;
    ScreenCorner corners[] = {{-w, top, 0, 0}, {w, top, 1, 0}, {w, bottom, 1, 1}, {-w, bottom, 0, 1}};
    TransformToScreen(prim, view, corners);
    AddScreenQuad(corners, prim.GetDrawnColor(), prim.GetTexture(prim.m_curMotion));
}

}  // namespace

// `constinit` guarantees that this is set before any dynamic initialization runs.
constinit const PrimType kScreenImage{UpdateScreenImage, DrawScreenImage};
