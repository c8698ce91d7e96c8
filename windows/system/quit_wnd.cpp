/*
 * Builds three windows from tables that give each button its picture, id, height and action. The
 * constructors select a table, OnCreate makes a button from each entry, and OnCommand looks up the
 * clicked id in the same table. The actions only send a request to the current mode.
 */
#include "windows/system/quit_wnd.h"

#include <algorithm>
#include <string>

#include "shell/mode_mgr.h"
#include "shell/packet_values.h"
#include "ui/controls/button.h"
#include "ui/mode_messages.h"
#include "ui/window_mgr.h"

namespace {

void RestartAtSavePoint() { Ask(kModeRestart, kRestartAtSavePoint); }
void RestartAtCharacters() { Ask(kModeRestart, kRestartAtCharacters); }
void Leave() { Ask(kModeLeaveGame); }
void Revive() { Ask(kModeRevive); }

constexpr int kIdLeave = 165;
constexpr int kIdCharacters = 196;

constexpr char kBox[] = "유저인터페이스\\win_msgbox.bmp";
constexpr char kTallBox[] = "유저인터페이스\\win_msgbox1.bmp";

// clang-format off
constexpr QuitChoice kQuitChoices[] = {
    {"esc_01", 164,           30,  RestartAtCharacters},
    {"esc_03", kIdLeave,      61,  Leave},
    {"esc_02", kIdCancel,     96},
};
// An id is only unique within its table: 164 leads to the characters in the table above, but to
// the save point here.
constexpr QuitChoice kRestartChoices[] = {
    {"esc_04", 164,           22,  RestartAtSavePoint},
    {"esc_01", kIdCharacters, 45,  RestartAtCharacters},
    {"esc_03", 195,           68,  Leave},
    {"esc_02", kIdCancel,     96},
};
constexpr QuitChoice kRebirthChoices[] = {
    {"esc_05", 297,           22,  Revive},
    {"esc_04", 164,           45,  RestartAtSavePoint},
    {"esc_01", kIdCharacters, 68,  RestartAtCharacters},
    {"esc_03", 195,           91,  Leave},
    {"esc_02", kIdCancel,     119},
};
// clang-format on

}  // namespace

UIQuitWnd::UIQuitWnd() : UIQuitWnd(kIdLeave, kBox, kQuitChoices) {}
UIRestartWnd::UIRestartWnd() : UIQuitWnd(kIdCharacters, kBox, kRestartChoices) {}
UIRebirthWnd::UIRebirthWnd() : UIQuitWnd(kIdCharacters, kTallBox, kRebirthChoices) {}

// The window keeps only a view of the choices, so the table must outlive it. The tables above are
// constants that exist for the whole run.
UIQuitWnd::UIQuitWnd(int okId, const char* background, std::span<const QuitChoice> choices)
    : m_background(background), m_choices(choices) {
    m_okId = okId;
}

void UIQuitWnd::OnCreate(int, int) {
    for (const QuitChoice& choice : m_choices) {
        const std::string base = std::string("유저인터페이스\\") + choice.picture;
        AddBitmapButton(this, choice.id, 29, choice.y, base + "a.bmp", base + "b.bmp", base + "c.bmp");
    }
}

void UIQuitWnd::OnDraw() { DrawBitmap(0, 0, m_background); }

void UIQuitWnd::OnCommand(const UICommand& command) {
    const auto choice = std::ranges::find(m_choices, command.id, &QuitChoice::id);
    // Ids that are not in the table are ignored and don't reach the base class.
    if (choice == m_choices.end()) return;
    // The window is closed before the action runs. `choice` stays valid because it points into the
    // constant table, not into the window. Cancel has no action, so it only closes.
    g_windowMgr.DeleteWindow(Id());
    if (choice->act != nullptr) choice->act();
}
