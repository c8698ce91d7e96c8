/*
 * Moves, spins, grows and fades a textured quad in screen pixels. On each tick
 * `UpdateScreenPicture` changes size and spin first, then position, colours and alpha, and ends
 * the prim when `StepTexture` returns false. A draw uses the `m_pos` that the last tick left
 * behind: it turns the corners, shifts them there and hands them to `AddScreenQuad`. The status
 * type wraps both functions and adds a strip that shows the time left.
 */
#include "effect/screen_picture.h"

#include <algorithm>
#include <optional>

#include "effect/fx.h"
#include "render/math3d.h"
#include "session/status_icons.h"

// ---- A tick

namespace {

bool Has(const CEffectPrim& prim, ScreenFlags flag) { return (prim.m_flags & flag) != 0; }

// Accelerations go into the speeds before the speeds are used: a width speed of 2 with an
// acceleration of -0.5 widens the image by 1.5 on the first tick, then by 1.
void Grow(CEffectPrim& prim) {
    prim.m_speed += prim.m_accel;
    prim.m_spinSpeed += prim.m_spinAccel;
    prim.m_widthSpeed += prim.m_widthAccel;
    prim.m_heightSpeed += prim.m_heightAccel;
    // The test stands between the two steps, so the size is already still on the tick when
    // `m_frame` reaches `m_interval`. The spin goes on. `Move` uses the same field as the period
    // of the wobble.
    if (Has(prim, kScreenStopsGrowing) && prim.m_frame >= prim.m_interval)
        prim.m_widthSpeed = prim.m_heightSpeed = prim.m_widthAccel = prim.m_heightAccel = 0;
    prim.m_spin += prim.m_spinSpeed;
    prim.m_width += prim.m_widthSpeed;
    prim.m_height += prim.m_heightSpeed;
}

// `m_disp` collects the way travelled, while `m_pos` is built anew from the anchor, so the image
// follows a moving clip. Screen y grows downwards, hence the minus: yaw 0 moves up.
void Move(CEffectPrim& prim) {
    const int yaw = static_cast<int>(prim.m_yaw);
    prim.m_disp.x += SinDeg(yaw) * prim.m_speed;
    prim.m_disp.y -= CosDeg(yaw) * prim.m_speed;
    const CVexEffect& effect = *prim.m_master;
    const Vec3 anchor =
        Has(prim, kScreenIsFixed) ? Vec3{} : Vec3{effect.m_strScreenX, effect.m_strScreenY, 0};
    prim.m_pos = anchor + prim.m_offset + prim.m_disp;
    // The frame number must be a multiple of the interval, so the wait is often shorter than the
    // interval: if frame 10 draws 13, the next change comes at frame 13. `std::max` prevents a
    // division by zero.
    if (!Has(prim, kScreenWobbles) || prim.m_frame % std::max(prim.m_interval, 1) != 0) return;
    prim.m_yaw += static_cast<float>(Random(16) - 8);
    prim.m_interval = 10 + Random(10);
}

void StepColors(CEffectPrim& prim) {
    const auto step = [](int& channel, int speed) { channel = std::clamp(channel + speed, 0, 255); };
    step(prim.m_red, prim.m_redSpeed);
    step(prim.m_green, prim.m_greenSpeed);
    step(prim.m_blue, prim.m_blueSpeed);
}

}  // namespace

void UpdateScreenPicture(CEffectPrim& prim) {
    prim.TakeAlternates();
    Grow(prim);
    Move(prim);
    StepColors(prim);
    prim.UpdateAlpha();
    if (!prim.StepTexture()) prim.End();
}

// ---- Drawing

void TurnOnScreen(int degrees, float& x, float& y) {
    const float sine = SinDeg(degrees), cosine = CosDeg(degrees), fromX = x;
    x = fromX * cosine - y * sine;
    y = fromX * sine + y * cosine;
}

// The strip order makes the triangles 0, 1, 3 and 1, 3, 2. `FitToPicture` changes the copies in
// the record, not the caller's corners.
RenderPrim* AddScreenQuad(const ScreenCorner (&corners)[4], std::uint32_t argb, CTexture* texture) {
    constexpr float kDepth = 0.000001f, kRhw = 0.999999f;
    constexpr int kStripOrder[] = {0, 1, 3, 2};
    RenderPrim* record = g_renderer->AllocRP();
    for (int i = 0; i < 4; ++i) {
        const ScreenCorner& corner = corners[kStripOrder[i]];
        record->quad[i] = {corner.x, corner.y, kDepth, kRhw, argb, 0xff000000, corner.u, corner.v};
        FitToPicture(texture, record->quad[i].u, record->quad[i].v);
    }
    record->texture = texture;
    g_renderer->AddRP(record, kRenderBlended);
    return record;
}

namespace {

void DrawScreenPicture(CEffectPrim& prim, const Matrix&) {
    const float w = prim.m_width, h = prim.m_height;
    const float top = Has(prim, kScreenStands) ? -2 * h : -h, bottom = Has(prim, kScreenStands) ? 0 : h;
    ScreenCorner corners[] = {{-w, top, 0, 0}, {w, top, 1, 0}, {w, bottom, 1, 1}, {-w, bottom, 0, 1}};
    // The corners are turned while they are still relative to the pivot; after the shift they
    // would circle the corner of the screen. For a standing image the pivot is its lower edge.
    for (ScreenCorner& corner : corners) {
        TurnOnScreen(static_cast<int>(prim.m_spin), corner.x, corner.y);
        corner.x += prim.m_pos.x;
        corner.y += prim.m_pos.y;
    }
    AddScreenQuad(corners, prim.m_argb, prim.Texture(prim.m_curMotion));
}

// ---- The time of a status

// A strip beside the picture: full for two minutes and more, then it sinks.
void DrawStatusPicture(CEffectPrim& prim, const Matrix& view) {
    constexpr std::uint32_t kFrame = 0x993333ff, kFill = 0x99ffffff;
    constexpr int kFull = 120, kSecondsAPixel = 4, kLeast = 1, kMost = 31;
    DrawScreenPicture(prim, view);
    const std::optional<int> seconds = GetStatusSecondsLeft(prim.m_mode);
    if (!seconds) return;
    const float right = prim.m_pos.x + prim.m_width;
    const float top = prim.m_pos.y - prim.m_height, bottom = prim.m_pos.y + prim.m_height;
    const auto strip = [&](float from, float to, float upper, float lower, std::uint32_t color) {
        AddScreenQuad({{right + from, upper, 0, 0},
                       {right + to, upper, 1, 0},
                       {right + to, lower, 1, 1},
                       {right + from, lower, 0, 1}},
                      color, prim.Texture(1));
    };
    strip(3, 7, top, bottom, kFrame);
    // One pixel goes every four seconds. With 60 seconds left, (120 - 60) / 4 = 15 pixels are
    // gone; with 200 left, -20 is raised to 1, which keeps the frame visible above the fill.
    const int gone = std::clamp((kFull - *seconds) / kSecondsAPixel, kLeast, kMost);
    strip(4, 6, top + static_cast<float>(gone), bottom - 1, kFill);
}

void UpdateStatusPicture(CEffectPrim& prim) {
    UpdateScreenPicture(prim);
    // This must follow the update, which may have advanced the picture number.
    prim.m_curMotion = 0;  // the second picture is that of the strip
}

}  // namespace

constinit const PrimType kScreenPicture{UpdateScreenPicture, DrawScreenPicture};
constinit const PrimType kStatusPicture{UpdateStatusPicture, DrawStatusPicture};
