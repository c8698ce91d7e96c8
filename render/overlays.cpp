/*
 * Draws the overlays on top of the finished frame and then distorts the whole picture if an effect
 * is active. `DrawOverlays` sets the order, while the age rating and the score board decide for
 * themselves whether they appear. The fading of the age rating is kept between frames and advances
 * by the ticks that `GetFrameTiming` reports as due.
 */
#include "render/overlays.h"

#include <algorithm>

#include "core/act_res.h"
#include "core/argb.h"
#include "core/res_mgr.h"
#include "core/service.h"
#include "core/spr_res.h"
#include "platform/clock.h"
#include "render/distortion.h"
#include "render/draw2d.h"
#include "render/frame_timer.h"
#include "render/renderer.h"
#include "render/texture.h"

int g_teamScoreA = -1;
int g_teamScoreB = -1;
OverlayState g_overlays;

namespace {

AgeRatingNotice g_ageRatingNotice;

void DrawPicture(const char* name, const ScreenRect& rect, std::uint32_t argb) {
    DrawQuad2D(rect, 0, kScreenDepth, argb, g_texMgr.GetTexture(name));
}

void DrawAgeRatingNotice(float width) {
    if (g_serviceType != kKoreanService) return;
    const platform::LocalTime now = platform::Now();
    const int alpha = g_ageRatingNotice.Step(now.minute, now.second, GetFrameTiming().due);
    if (alpha == 0) return;
    DrawPicture("유저인터페이스\\T_GameGrade.tga", {width - 343, 45, width - 140, 160},
                Argb(alpha, 255, 255, 255));
}

void DrawTime(int height) {
    const auto* act = GetResMgr()->Get<CActRes>("이팩트\\TimeFont.act");
    const auto* spr = GetResMgr()->Get<CSprRes>("이팩트\\TimeFont.spr");
    const auto scale = static_cast<float>(height / 700);
    DrawActFrame(100, 100, act, spr, 0, 0, scale / 2);
    DrawActFrame(100, 200, act, spr, 1, 0, scale);
}

// Draws the last two digits of a score, or only the last one.
void DrawScore(int score, bool twoDigits, float x, float y) {
    const auto* act = GetResMgr()->Get<CActRes>("이팩트\\RankFont.act");
    const auto* spr = GetResMgr()->Get<CSprRes>("이팩트\\RankFont.spr");
    if (!twoDigits) {
        DrawActFrame(x, y, act, spr, score % 10, 0);
        return;
    }
    // A score of 137 shows 7 here and 3 to the left of it.
    DrawActFrame(x + 32, y, act, spr, score % 10, 0);
    DrawActFrame(x, y, act, spr, score / 10 % 10, 0);
}

void DrawScoreBoard(float width) {
    if (g_teamScoreA < 0 || g_teamScoreB < 0) return;
    constexpr std::uint32_t kColor = 0xcdffffff;
    DrawPicture("effect\\사자(A).bmp", {width - 280, 26, width - 232, 74}, kColor);
    DrawPicture("effect\\독수리(B).bmp", {width - 280, 84, width - 232, 132}, kColor);
    // One score above 9 gives both two digits, so that the columns line up: 12 and 5 appear as 12
    // and 05.
    const bool twoDigits = g_teamScoreA > 9 || g_teamScoreB > 9;
    DrawScore(g_teamScoreA, twoDigits, width - 207, 50);
    DrawScore(g_teamScoreB, twoDigits, width - 207, 108);
}

}  // namespace

// The notice starts only if a call falls into the first second of an hour; a game started at
// second 5 waits for the next hour. Its alpha then rises to 220, which takes 220 ticks or about
// 3.5 seconds, and stays there until second 10. `kFadingIn` covers both the rise and the wait.
int AgeRatingNotice::Step(int minute, int second, int steps) {
    const bool isShowTime = minute == 0 && second <= 9;
    if (m_state == kIdle && minute == 0 && second == 0) {
        m_state = kFadingIn;
        m_alpha = 0;
    } else if (m_state == kFadingIn && !isShowTime) {
        m_state = kFadingOut;
    }
    if (m_state == kFadingIn) m_alpha = std::min(m_alpha + steps, 220);
    // The subtraction happens only while fading out. Several ticks at once can pass 0, for example
    // 2 - 3 = -1, so the test is not for 0 alone.
    if (m_state == kFadingOut && (m_alpha -= steps) <= 0) m_state = kIdle;
    return m_state == kIdle ? 0 : m_alpha;
}

void CRenderer::DrawOverlays() {
    const auto width = static_cast<float>(m_width);
    DrawAgeRatingNotice(width);
    if (g_overlays.showTime) DrawTime(m_height);
    if (g_overlays.isTeamMap) DrawScoreBoard(width);
    DrawScene();  // Draws the overlays at once, so that the distortion below affects them, too.
    // `LockBackBuffer` comes last because it waits for the GPU, which frames without distortion
    // should not pay for.
    if (g_overlays.screenEffects && g_screenDistortion.IsActive() && LockBackBuffer()) {
        g_screenDistortion.Apply(GetBackBufferPixels(), m_width, m_height, GetFrameTiming().due);
        // The pixels are a copy of the frame, and `true` writes them back.
        UnlockBackBuffer(true);
    }
}
