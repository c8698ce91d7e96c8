// Draws the player's rank among the players on the map, and a clock in the upper centre of the screen: either
// the clock that the server has started, or the time for which the player has been in first place.
#include <algorithm>

#include "core/act_res.h"
#include "core/res_mgr.h"
#include "core/spr_res.h"
#include "core/text_utils.h"
#include "core/wrapping_time.h"
#include "gamemode/game_mode.h"
#include "gamemode/hud/hud.h"
#include "platform/clock.h"
#include "render/draw2d.h"
#include "session/higher_layers.h"
#include "session/map/map_state.h"
#include "session/session.h"
#include "world/actors/player.h"
#include "world/map/world.h"

namespace {

constexpr int kMaxPlayers = 9999;
constexpr int kSeparatorGlyph = 10;
constexpr int kRankDigitWidth = 25;
// How long a clock that stands still is shown. In milliseconds, like the next two.
constexpr std::uint32_t kFixedClockTime = 5000;
constexpr std::uint32_t kTimeAttackTime = 3000;
constexpr std::uint32_t kTimeAttackMotion = 50;

// A sprite with the digits 0 to 9, and a separator as number 10.
struct Glyphs {
    explicit Glyphs(const std::string& name)
        : act(GetResMgr()->Get<CActRes>(("이팩트\\" + name + ".act").c_str())),
          spr(GetResMgr()->Get<CSprRes>(("이팩트\\" + name + ".spr").c_str())) {}
    void Draw(int x, int y, int action, int motion) const {
        DrawActFrame(static_cast<float>(x), static_cast<float>(y), act, spr, action, motion);
    }

    const CActRes* act;
    const CSprRes* spr;
};

void DrawRankNumber(const Glyphs& glyphs, int number, int right, int y) {
    for (int x = right; number > 0; number /= 10, x -= kRankDigitWidth) glyphs.Draw(x, y, number % 10, 0);
}

// Returns the time as "05", "01:05", "01:01:05" or "01:01:01:05".
std::string FormatTime(int seconds) {
    const int minutes = seconds / 60, hours = minutes / 60, days = std::min(hours / 24, 99);
    std::string text = FormatString("%02d", seconds % 60);
    if (minutes > 0) text = FormatString("%02d:", minutes % 60) + text;
    if (hours > 0) text = FormatString("%02d:", hours % 24) + text;
    if (days > 0) text = FormatString("%02d:", days) + text;
    return text;
}

void DrawTime(const std::string& text) {
    constexpr int kWidth = 40, kTop = 40;
    const Glyphs glyphs("TimeFont");
    int x = g_renderer->GetWidth() / 2 - static_cast<int>(text.size()) * kWidth / 2;
    for (const char c : text) {
        glyphs.Draw(x, kTop, 0, c == ':' ? kSeparatorGlyph : c - '0');
        x += kWidth;
    }
}

// Plays the "TimeAttack" animation, but only once per run of the program.
void DrawTimeAttack() {
    constexpr int kTop = 120;
    static const std::uint32_t start = timeGetTime();
    const Glyphs picture("TimeAttack");
    const auto motion = static_cast<int>((timeGetTime() - start) / kTimeAttackMotion);
    if (picture.act == nullptr || picture.spr == nullptr || motion >= picture.act->GetMotionCount(0)) return;
    const CSprClip& clip = picture.act->GetMotion(0, 0).GetClip(0);
    const SprImage* image = picture.spr->GetImage(clip.imageKind, clip.imageIndex);
    const int width = image == nullptr ? 0 : image->DrawnWidth();
    picture.Draw((g_renderer->GetWidth() - width) / 2, kTop, 0, motion);
}

// Hides this clock while a countdown runs, because both have the same position.
void DrawFirstPlaceTimer() {
    const std::uint32_t passed = GetSessionGame().GetGameTime() - g_session.m_map.firstPlaceTime;
    if (!g_session.m_map.countdown.isOn) DrawTime(FormatTime(static_cast<int>(passed / 1000)));
    if (passed < kTimeAttackTime) DrawTimeAttack();
}

}  // namespace

void DrawRank(CGameMode&) {
    if (!GetWorld()->m_isDuel && !g_session.m_map.showsRank) return;
    const CPlayer& player = *GetWorld()->GetPlayer();
    if (player.m_rank <= 0 || player.m_rankedCount <= 0) return;
    const int width = g_renderer->GetWidth(), height = g_renderer->GetHeight();
    const int count = std::min(player.m_rankedCount, kMaxPlayers);
    const Glyphs glyphs("RankFont");
    const int digits = static_cast<int>(std::to_string(count).size());
    const int separator = width - 80 - kRankDigitWidth * std::max(digits - 2, 0);
    DrawRankNumber(glyphs, count, separator + kRankDigitWidth * digits, height - 30);
    glyphs.Draw(separator, height - 40, kSeparatorGlyph, 0);
    DrawRankNumber(glyphs, player.m_rank, separator - kRankDigitWidth, height - 50);
    if (player.m_rankedCount > 1 && player.m_rank == 1) DrawFirstPlaceTimer();
}

void DrawCountdown(CGameMode&) {
    CountdownClock& clock = g_session.m_map.countdown;
    if (!clock.isOn) return;
    const std::uint32_t now = GetSessionGame().GetGameTime();
    std::int32_t milliseconds = 0;
    switch (clock.kind) {
        case CountdownClock::kFixed:
            milliseconds = static_cast<std::int32_t>(clock.value);
            clock.isOn = now - clock.receivedAt < kFixedClockTime;
            break;
        case CountdownClock::kCountUp: milliseconds = MillisecondsBetween(clock.value, now); break;
        case CountdownClock::kCountDown:
        case CountdownClock::kCountDownSeconds:
            milliseconds = MillisecondsBetween(now, clock.value);
            clock.isOn = milliseconds > 0;
    }
    if (!clock.isOn) return;
    const int seconds = std::max(milliseconds, 0) / 1000;
    DrawTime(clock.kind == CountdownClock::kCountDownSeconds ? FormatString("%02d", seconds)
                                                             : FormatTime(seconds));
}
