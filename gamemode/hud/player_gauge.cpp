// Shows the player's HP and SP below the character.
#include "gamemode/game_mode.h"
#include "gamemode/handler_tables.h"
#include "gamemode/hud/hud.h"
#include "session/session.h"
#include "ui/mode_messages.h"
#include "ui/window_mgr.h"
#include "world/actors/player.h"
#include "world/map/world.h"

namespace {

void TogglePlayerGauge(CGameMode& mode) {
    if (mode.m_playerGauge) {
        g_windowMgr.PostDelete(mode.m_playerGauge);
        mode.m_playerGauge = {};
        return;
    }
    auto gauge = std::make_unique<UIPlayerGage>();
    // The gauge receives the addresses of the session's values, not copies of them.
    gauge->SetHp(&g_session.m_hp, &g_session.m_maxHp);
    gauge->SetSp(&g_session.m_sp, &g_session.m_maxSp);
    gauge->Create(60, 9);
    mode.m_playerGauge = g_windowMgr.AddWindow(std::move(gauge), UILayer::Signs);
    // Without this, a new gauge would stay at its initial position until the next regular call.
    PlacePlayerGauge(mode);
}

constexpr GameMessage kPlayerGaugeMessages[] = {On<kModeTogglePlayerGauge, TogglePlayerGauge>};

}  // namespace

constinit const GameHandlers kPlayerGaugeHandlers{{}, kPlayerGaugeMessages, {}};

void PlacePlayerGauge(CGameMode& mode) {
    if (!mode.m_playerGauge) return;
    const CPlayer& player = *GetWorld()->GetPlayer();
    // The distance grows with the screen height and the character's scale: at a height of 960 it
    // is 24 pixels, and 12 if the scale is 0.5.
    const int below = g_windowMgr.ScreenHeight() * 12 / 480;
    // 30 is half the width of 60 that was passed to `Create`, which centres the gauge.
    mode.m_playerGauge->Move(
        player.m_screenX - 30,
        player.m_screenY + static_cast<int>(static_cast<float>(below) * player.m_screenScale));
}
