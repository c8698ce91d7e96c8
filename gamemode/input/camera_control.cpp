/*
 * Moves the camera's target distance, latitude and longitude by what the mouse did in one frame,
 * mostly within limits that come from the map's settings. TurnCamera handles the right button: a
 * press records its position and state in the mode's InputState, and later frames with the button
 * held use the cursor's movement since the last frame. It reads the last cursor position but
 * doesn't update it, so the caller has to do that afterwards. WheelCamera handles zoom and tilt by
 * wheel, and a message table lets other code shake the view.
 */
#include "gamemode/input/camera_control.h"

#include <algorithm>
#include <cmath>
#include <cstdlib>

#include "gamemode/game_mode.h"
#include "gamemode/handler_tables.h"
#include "render/sound_mgr.h"
#include "replay/replay_mgr.h"
#include "session/account_rights.h"
#include "session/camera_settings.h"
#include "session/character/jobs.h"
#include "session/options.h"
#include "session/session.h"
#include "session/skills/effect_ids.h"
#include "session/skills/skill_book.h"
#include "session/skills/skill_ids.h"
#include "ui/mode_messages.h"
#include "ui/window_mgr.h"
#include "ui/window_requests.h"
#include "world/actors/player.h"
#include "world/map/world.h"
#include "world/view/view.h"

namespace {

constexpr float kLowLatitude = -70, kResetLatitude = -50;
constexpr float kWheelTilt = 5, kWheelZoom = 24.3f;
constexpr int kFarZoomJob = kStarGladiator;
// Slots of the first shortcut bar. If the player has switched quick spells on, the wheel and the right button
// use the skills or items in these slots.
constexpr int kWheelUpSlot = 7, kWheelDownSlot = 6, kRightClickSlot = 8;

// The camera can only be tilted down near the ground while Ctrl is held and the camera is close to the
// player.
float LimitLatitude(const MapSettings& map, float latitude, bool mayBeLow) {
    if (map.viewPoint) {
        // The two limits of a view point may come in either order, but std::clamp needs the lower
        // one first.
        const auto [low, high] = std::minmax(map.viewPoint->latitudeMin, map.viewPoint->latitudeMax);
        return std::clamp(latitude, static_cast<float>(low), static_cast<float>(high));
    }
    const float range = map.LatitudeRange(), middle = MapSettings::kMiddleLatitude;
    // `isLow` chooses the value to which the range is added for the upper limit. With a range of
    // 15, for example, the latitude normally ends at -70 + 15 = -55.
    const bool isLow = mayBeLow && GetView()->m_targetDistance <= kMaxOutdoorViewDistance;
    // Indoors, the upper limit can be below the lower one. Then the upper limit counts.
    return std::min(std::max(latitude, middle - range), (isLow ? middle : kLowLatitude) + range);
}

float LimitDistance(const MapSettings& map, float distance) {
    if (map.viewPoint) {
        const int least = map.viewPoint->distanceMin;
        // A negative range counts as 0, so the upper limit never falls below the lower one and the
        // distance is then fixed at `least`.
        return std::clamp(distance, static_cast<float>(least),
                          static_cast<float>(least + std::max(map.viewPoint->distanceRange, 0)));
    }
    return std::clamp(distance, kMinViewDistance, map.MaxDistance());
}

// Angles wrap around: -10 and 350 degrees are the same.
float LimitLongitude(float longitude, float low, float high) {
    const float middle = (low + high) / 2, reach = std::abs(high - low) / 2;
    // The remainder is the shortest way round from the middle. With limits of -20 and 20, a
    // longitude of 350 becomes -10 and is kept, while 200 becomes -160 and is limited to -20.
    return middle + std::clamp(std::remainder(longitude - middle, 360.0f), -reach, reach);
}

// Two pixels turn the camera by one degree. Outdoors the turn is free, and indoors it stays within
// 20 degrees of the map's fixed longitude unless the account has the right to pass that limit.
void TurnLongitude(const MapSettings& map, int pixels) {
    CView& view = *GetView();
    float longitude = view.m_targetLongitude + static_cast<float>(pixels) / 2;
    if (map.viewPoint) {
        longitude = LimitLongitude(longitude, static_cast<float>(map.viewPoint->longitudeMin),
                                   static_cast<float>(map.viewPoint->longitudeMax));
    } else if (!map.isOutdoor && !g_session.HasAccountRight(kCameraAngleRight)) {
        longitude = LimitLongitude(longitude, map.fixedLongitude - 20, map.fixedLongitude + 20);
    }
    view.m_targetLongitude = longitude;
    // The listener has to turn with the camera, or sounds would seem to come from the wrong side.
    g_soundMgr.SetListenerAngle(longitude);
}

void OnRightButtonPressed(CGameMode& mode, const MouseFrame& mouse) {
    InputState& input = mode.m_input;
    input.pressX = mouse.x;
    input.pressY = mouse.y;
    // This state is set before the check for a replay, so the camera can be turned during playback
    // too.
    input.turnsCamera = true;
    input.isCameraClick = !mouse.alt;
    // In a replay, the menu and the dragged item belong to the recorded player.
    if (GetReplayMgr().IsInPlayback()) return;
    g_windowMgr.DeleteWindow(kMenuWnd);
    Ask(kModeEndDrag);
    Ask(kModeEndTargeting);
    if (g_session.m_options.isQuickSpell && !mouse.alt)
        g_windowMgr.Ask(kShortCutWnd, kUseSlot, kRightClickSlot);
}

void ResetCameraOnDoubleClick(const MapSettings& map, const MouseFrame& mouse) {
    CView& view = *GetView();
    if (map.viewPoint) return;
    if (mouse.ctrl) view.m_targetDistance = 300;
    if (mouse.shift) view.m_targetLatitude = kResetLatitude;
    // Indoors, 0 could lie outside the range around the fixed longitude. With quick spells on,
    // each right press uses a slot, so two quick presses must not turn the view as well.
    if (!mouse.ctrl && !mouse.shift && map.isOutdoor && !g_session.m_options.isQuickSpell) {
        view.m_targetLongitude = 0;
        g_soundMgr.SetListenerAngle(0);
    }
}

// Star gladiators can zoom out farther while they sit, unless they have learnt `kStarGazingSkill`.
bool CanZoomFarOut(const MapSettings& map) {
    const CPlayer& player = *GetWorld()->GetPlayer();
    return !map.viewPoint && g_session.m_skillBook.player.LevelOf(kStarGazingSkill) == 0 &&
           g_session.GetMountedJob() == kFarZoomJob && player.m_state == kStateSit &&
           !player.HasEffect(kDarkVeilEffect);
}

// --- Camera shake

void ShakeCamera(CGameMode&, int milliseconds) {
    GetView()->StartShake(milliseconds, {.at = 1, .distance = 0.24f, .latitude = 0.2f});
}

void SetCameraShake(CGameMode&, float at, float distance, float latitude) {
    GetView()->SetShakeParams({at, distance, latitude});
}

constexpr GameMessage kCameraMessages[] = {On<kModeShakeCamera, ShakeCamera>,
                                           On<kModeSetCameraShake, SetCameraShake>};

}  // namespace

// `constinit` guarantees that the table is initialized before any code runs, so other files can
// use it during their own start-up.
constinit const GameHandlers kCameraHandlers{{}, kCameraMessages, {}};

bool TurnCamera(CGameMode& mode, const MouseFrame& mouse, bool isOverWindow) {
    InputState& input = mode.m_input;
    const MapSettings& map = mode.m_mapSettings;
    // This comes before the press is handled, so a second press more than 3 pixels away doesn't
    // count as a double click.
    if (!mouse.IsAt(input.pressX, input.pressY)) input.isCameraClick = false;
    if (mouse.IsRightPressed() && !isOverWindow) {
        // Read this before OnRightButtonPressed, which overwrites `isCameraClick` for the new
        // press.
        const bool isSecond = mouse.right == CMouse::kPressedAgain && input.isCameraClick;
        if (isSecond && !mouse.alt) ResetCameraOnDoubleClick(map, mouse);
        OnRightButtonPressed(mode, mouse);
    }
    if (mouse.right != CMouse::kHeld) {
        // In the frame of the press, OnRightButtonPressed may just have set the flag, so only a
        // button that is neither pressed nor held clears it.
        if (!mouse.IsRightPressed()) input.turnsCamera = false;
        return false;
    }
    if (!input.turnsCamera || mouse.alt) return false;
    CView& view = *GetView();
    // Screen rows are counted downwards, so this is negative when the cursor moves up: 10 pixels
    // up give -5, which adds 5 to the distance or the latitude below.
    const float up = static_cast<float>(mouse.y - input.cursorY) / 2;
    if (mouse.ctrl) {
        const float distance = view.m_targetDistance - up;
        const bool isFree = !map.viewPoint && g_session.HasAccountRight(kCameraDistanceRight);
        view.m_targetDistance = isFree ? distance : LimitDistance(map, distance);
    }
    // The distance has to be changed first, because LimitLatitude reads it to decide how low the
    // camera may go. Without Shift, a drag with Ctrl zooms and turns at once.
    if (mouse.shift) {
        view.m_targetLatitude = LimitLatitude(map, view.m_targetLatitude - up, mouse.ctrl);
    } else {
        mode.SetCursorAction(kCursorTurnCamera);
        TurnLongitude(map, mouse.x - input.cursorX);
    }
    return true;
}

void WheelCamera(CGameMode& mode, const MouseFrame& mouse) {
    if (mouse.wheel == 0 || mode.m_targetMode.IsOn()) return;
    const MapSettings& map = mode.m_mapSettings;
    CView& view = *GetView();
    const auto notches = static_cast<float>(mouse.wheel);
    // The tilt comes before the quick spells, so it still works when the wheel is set to use
    // slots.
    if (mouse.shift) {
        view.m_targetLatitude = LimitLatitude(map, view.m_targetLatitude + notches * kWheelTilt, mouse.ctrl);
        return;
    }
    if (g_session.m_options.isWheelQuickSpell && !GetReplayMgr().IsInPlayback()) {
        g_windowMgr.Ask(kShortCutWnd, kUseSlot, mouse.wheel > 0 ? kWheelUpSlot : kWheelDownSlot);
        return;
    }
    const float distance = view.m_targetDistance + notches * kWheelZoom;
    if (!CanZoomFarOut(map)) {
        view.m_targetDistance = LimitDistance(map, distance);
        return;
    }
    const float usual = map.MaxDistance();
    view.m_targetDistance = std::clamp(distance, kMinViewDistance, 3 * usual);
    // Beyond the usual distance the camera must look down more steeply: a latitude of -40 becomes
    // -50, while -60 stays.
    if (view.m_targetDistance > usual)
        view.m_targetLatitude = std::min(view.m_targetLatitude, kResetLatitude);
}
