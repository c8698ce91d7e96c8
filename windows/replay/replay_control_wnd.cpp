/*
 * Controls the playback of a recording and shows its progress. In each OnProcess, RefreshTexts
 * copies the play time and the length from the replay manager into two members, which the labels
 * and the bar show. Clicks on the buttons and on the bar arrive in OnCommand: a button's id leads
 * to the request in its table row, and a click on the bar leads to Seek.
 */
#include "windows/replay/replay_control_wnd.h"

#include <algorithm>

#include "core/service.h"
#include "gamemode/game_mode.h"
#include "gamemode/player_state.h"
#include "render/texts/format_text.h"
#include "replay/replay_mgr.h"
#include "shell/mode_mgr.h"
#include "ui/controls/button.h"
#include "ui/controls/static_ctrl.h"
#include "ui/mode_messages.h"
#include "world/map/world.h"

namespace {

constexpr int kIdPlay = 343, kIdPause = 344;
// The position of the play and the pause button. Only one of them is visible.
constexpr int kButtonX = 5, kButtonY = 89;
// The player can only jump forward in recordings of at least this length, in milliseconds.
constexpr int kMinSeekableLength = 300000;
// The player can't jump further than to this position, in thousandths of the recording's length.
constexpr int kMaxSeekPosition = 990;

struct Button {
    int id;
    const char* picture;
    int x, y;
    Request<void> request;
};
// OnCreate makes the buttons from these rows, and OnCommand looks up the request by id, so a plain
// new button needs just a row here.
constexpr Button kButtons[] = {
    {kIdPlay, "replay_start_", kButtonX, kButtonY, kModePlayReplay},
    {kIdPause, "replay_pause_", kButtonX, kButtonY, kModePauseReplay},
    {345, "replay_stop_", 101, 89, kModeRewindReplay},
    {346, "replay_end_", 149, 89, kModeLeaveReplay},
    {347, "replay_speedadd_", 53, 89, kModeReplayFaster},
    {348, "replay_speedmin_", 53, 111, kModeReplaySlower},
};

// The parts aren't padded with zeros: 3725000 gives 3725 seconds and the text "1:2:5".
std::string FormatTime(int milliseconds) {
    const int seconds = milliseconds / 1000;
    return FormatText("%d:%d:%d", seconds / 3600, seconds / 60 % 60, seconds % 60);
}

}  // namespace

void UIReplayBarGraph::OnMouseHover(int x, int) {
    if (*m_maximum <= 0) return;
    const float played = GetRatio();
    const float hovered = static_cast<float>(x) / static_cast<float>(m_width);
    // With a length of 600000, a width of 188 and half of the recording played, the cursor at x =
    // 141 gives 0.75, which is later than 0.5. The text then shows 450000 milliseconds as
    // "0:7:30".
    const bool canSeek = *m_maximum >= kMinSeekableLength && played < hovered;
    const std::string place = canSeek ? FormatTime(static_cast<int>(hovered * static_cast<float>(*m_maximum)))
                              : CanShowKorean() ? "이동불가"
                                                : "can't move there";
    int left = 0, top = -16;
    GetGlobalCoor(left, top);
    g_modeMgr.GetCurrent()->ShowBalloonText(
        FormatText("%.1f %% Pos%s:%s", played * 100, CanShowKorean() ? "☞" : "", place), left, top);
}

void UIReplayBarGraph::OnLBtnUp(int x, int) {
    // Integer arithmetic in thousandths: in a bar with a width of 188, x = 93 gives 93000 / 186 =
    // 500. At the right edge, x = 187 gives 1005, which Seek limits.
    if (*m_maximum >= kMinSeekableLength) Parent()->OnCommand({kIdSeek, x * 1000 / (m_width - 2), this});
}

void UIReplayControlWnd::OnCreate(int, int) {
    for (const Button& button : kButtons) {
        const std::string name = std::string("유저인터페이스\\replay_interface\\") + button.picture;
        UIBitmapButton* const added = AddBitmapButton(this, button.id, button.x, button.y, name);
        // These two are kept because RefreshTexts swaps them later.
        if (button.id == kIdPlay) m_playButton = added;
        if (button.id == kIdPause) m_pauseButton = added;
    }
    // The bar gets pointers to the members, so it follows them without further calls. Both must
    // live as long as the bar.
    NewChild<UIReplayBarGraph>(5, 72, 188, 11)->SetValuePointers(&m_playTime, &m_length);
    const auto addLabel = [this](int y) {
        UIStaticText* const label = NewChild<UIStaticText>(8, y, 188, 14);
        label->SetTextColor(Rgb(100, 100, 200));
        return label;
    };
    m_timeLabel = addLabel(26);
    m_speedLabel = addLabel(40);
    m_placeLabel = addLabel(54);
    RefreshTexts();
}

void UIReplayControlWnd::OnDraw() { DrawBitmap(0, 0, "유저인터페이스\\replay_interface\\replay_base.bmp"); }

void UIReplayControlWnd::OnProcess() {
    RefreshTexts();
    UIFrameWnd::OnProcess();
}

// Also shows either the play or the pause button.
void UIReplayControlWnd::RefreshTexts() {
    // The speed index counts from 1, so index 3 is the normal speed "1". An index outside 1 to 5
    // would read past this table.
    constexpr const char* kSpeeds[] = {"1/4", "1/2", "1", "2", "4"};
    const CReplayMgr& replay = GetReplayMgr();
    m_playTime = static_cast<int>(replay.GetPlayTime());
    m_length = static_cast<int>(replay.GetInfo().length);
    const bool isOnMap = GetWorld() != nullptr && GetWorld()->GetPlayer() != nullptr;
    const auto set = [](UIStaticText* label, const std::string& text) {
        // This runs in every OnProcess, so a label is only set if its text differs.
        if (label->GetText() != text) label->SetText(text);
    };
    set(m_timeLabel, "Elapsed time: " + FormatTime(m_playTime) + " / " + FormatTime(m_length));
    set(m_speedLabel, FormatText("Speed : X %s", kSpeeds[replay.GetSpeedIndex() - 1]));
    set(m_placeLabel, isOnMap ? GetLocationText(*GetGameMode()) : "");
    const bool isPlaying = !replay.IsStopped();
    m_playButton->SetShow(!isPlaying);
    m_pauseButton->SetShow(isPlaying);
}

void UIReplayControlWnd::OnCommand(const UICommand& command) {
    if (command.id == UIReplayBarGraph::kIdSeek) Seek(command.value);
    const bool isOfPair = command.id == kIdPlay || command.id == kIdPause;
    // After a click on one button of the pair, the other one appears under the cursor. Both pass
    // the same place, so a second click within 500 milliseconds is dropped instead of undoing the
    // first.
    if (isOfPair && m_doubleClick.IsSecondClick(kButtonX)) return;
    const auto* button = std::ranges::find(kButtons, command.id, &Button::id);
    if (button != std::end(kButtons)) Ask(button->request);
}

// Jumps to the position that the player has clicked. If it is earlier than the current one, nothing happens,
// because `CReplayMgr::SeekToTime` only goes forward.
void UIReplayControlWnd::Seek(int thousandths) {
    // The product needs 64 bits: 3600000 milliseconds, one hour, times 990 doesn't fit into an
    // int. With a length of 600000, a click at 500 leads to 300000.
    const std::int64_t time = std::int64_t{m_length} * std::clamp(thousandths, 0, kMaxSeekPosition) / 1000;
    GetReplayMgr().SeekToTime(static_cast<std::uint32_t>(time));
}
