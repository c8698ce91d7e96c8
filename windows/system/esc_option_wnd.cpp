/*
 * Offers the game menu, whose entries depend on whether the player is alive, dead, or dead but
 * able to revive. `GetChoices` picks the table, `Arrange` derives the height from it and
 * `OnCreate` makes a button for each entry. `OnCommand` finds the pressed button's entry by its id
 * and calls its function.
 */
#include "windows/system/esc_option_wnd.h"

#include <algorithm>
#include <span>

#include "gamemode/player_state.h"
#include "render/texts/msg_strings.h"
#include "session/session.h"
#include "session/skills/status_ids.h"
#include "shell/mode_mgr.h"
#include "shell/packet_values.h"
#include "ui/controls/button.h"
#include "ui/mode_messages.h"
#include "ui/window_mgr.h"

namespace {

constexpr int kStep = 23, kMargin = 5;

void GoToCharacters() {
    g_windowMgr.DeleteWindow(kEscOptionWnd);
    Ask(kModeRestart, kRestartAtCharacters);
}
void LeaveGame() {
    g_windowMgr.DeleteWindow(kEscOptionWnd);
    Ask(kModeLeaveGame);
}
void CloseAndRevive() {
    g_windowMgr.DeleteWindow(kEscOptionWnd);
    Ask(kModeRevive);
}
void GoToSavePoint() {
    if (g_windowMgr.ErrorMsg(MsgStr(kTextAskReturnToSavePoint), kBoxYesNo) != kIdYes) return;
    // The box lets the game run on, so the state from before the question no longer counts.
    if (!IsPlayerDead()) return;  // The server has just revived the player.
    g_windowMgr.DeleteWindow(kEscOptionWnd);
    Ask(kModeRestart, kRestartAtSavePoint);
}

struct Choice {
    const char* picture;  // "esc_01" stands for "esc_01a.bmp", "esc_01b.bmp" and "esc_01c.bmp"
    int id;
    // A plain function pointer, so the lambdas in the tables can't capture anything.
    void (*act)();
};
constexpr Choice kBack{"esc_02", kIdCancel, [] { g_windowMgr.DeleteWindow(kEscOptionWnd); }};
constexpr Choice kSavePoint{"esc_10", UIEscOptionWnd::kToSavePoint, GoToSavePoint};

// clang-format off
constexpr Choice kAlive[] = {
    {"esc_01", UIEscOptionWnd::kToCharacters, GoToCharacters},
    {"esc_06", UIEscOptionWnd::kDetailLevel,  [] { g_windowMgr.ToggleWindow(kDetailLevelWnd); }},
    {"esc_07", UIEscOptionWnd::kSound,        [] { g_windowMgr.ToggleWindow(kOptionWnd); }},
    {"esc_08", UIEscOptionWnd::kKeys,         [] { g_windowMgr.ToggleWindow(kHotKeyWnd); }},
    {"esc_09", UIEscOptionWnd::kLeaveGame,    LeaveGame},
    kBack,
};
constexpr Choice kDead[] = {kSavePoint, kBack};
constexpr Choice kDeadButRevivable[] = {{"esc_05", UIEscOptionWnd::kRevive, CloseAndRevive}, kSavePoint, kBack};
// clang-format on

std::span<const Choice> GetChoices() {
    if (!IsPlayerDead()) return kAlive;
    // The item or the status is enough by itself; the table then has one entry more, at the top.
    if (CanReviveByItem() || g_session.HasStatusEffect(kRevivingStatus)) return kDeadButRevivable;
    return kDead;
}

}  // namespace

void UIEscOptionWnd::Arrange(UIWindowRect& rect) {
    // Six entries for the living take 6 * 23 + 7 = 145 pixels below the title, two for the dead 53
    // and three 76.
    rect.height = kTitleHeight + 7 + kStep * static_cast<int>(GetChoices().size());
}

void UIEscOptionWnd::OnCreate(int, int) {
    int y = kTitleHeight + kMargin;
    for (const Choice& choice : GetChoices()) {
        const std::string base = std::string("유저인터페이스\\") + choice.picture;
        AddBitmapButton(this, choice.id, 29, y, base + "a.bmp", base + "b.bmp", base + "c.bmp");
        y += kStep;
    }
}

void UIEscOptionWnd::OnDraw() { DrawBackground(DrawTitleBar(false, MsgStr(kTextGameMenu))); }

void UIEscOptionWnd::OnCommand(const UICommand& command) {
    // Searches the fixed tables and not `GetChoices`, because the player may have died or revived
    // since the buttons were made. `kDead` can be left out: both its entries are in
    // `kDeadButRevivable`, too.
    for (const std::span<const Choice> choices : {std::span<const Choice>(kAlive), {kDeadButRevivable}}) {
        const auto choice = std::ranges::find(choices, command.id, &Choice::id);
        // Returns at once, because the function may have deleted this window.
        if (choice != choices.end()) return choice->act();
    }
}
