#include "windows/party/party_setting_wnd.h"

#include "render/texts/msg_strings.h"
#include "session/party/party.h"
#include "session/session.h"
#include "shell/mode_mgr.h"
#include "ui/chat.h"
#include "ui/controls/check_box.h"
#include "ui/mode_messages.h"
#include "ui/window_mgr.h"

namespace {

constexpr int kTall = 245, kShort = 180;

struct PartyRule {
    int top;  // The y of this row in a window with all three rows.
    TextId title;
    TextId labels[2];
};
constexpr PartyRule kRows[] = {{22, kTextExperience, {kTextExpAlone, kTextExpShared}},
                               {87, kTextItemPickup, {kTextFinderKeeps, kTextPickupShared}},
                               {152, kTextItemSharing, {kTextItemsIndividual, kTextItemsShared}}};
constexpr int kMissingRow = 65;  // If the first row is missing, the others are higher up by so many pixels.

bool IsInParty() { return !g_session.m_party.members.IsEmpty(); }
bool MayChange() { return !IsInParty() || g_session.m_party.isLeader; }

std::array<int, 3> GetSessionOptions() {
    const Party& party = g_session.m_party;
    return {party.expShare, party.isPickupFree, party.sharesItems};
}

}  // namespace

void UIPartySettingWnd::Arrange(UIWindowRect& rect) { rect.height = IsInParty() ? kTall : kShort; }

// The height depends on the party, so only the position is restored from the saved layout.
void UIPartySettingWnd::UseLayout(WndInfo& layout) {
    layout.w = m_width;
    layout.h = layout.expandedHeight = m_height;
    UIFrameWnd::UseLayout(layout);
}

void UIPartySettingWnd::OnCreate(int width, int height) {
    constexpr int kButtonHeight = 17;
    const bool hasExperience = height == kTall;
    m_isDraggedByTitleOnly = true;
    // An old name must not be used for a new party. When the player founds one, its name is set right after
    // this window has opened.
    g_session.m_party.newName.clear();
    for (int option = hasExperience ? 0 : 1; option < kOptions; ++option) {
        const int top = kRows[option].top - (hasExperience ? 0 : kMissingRow);
        for (int i = 0; i < 2; ++i) {
            UIRadioBtn*& button = m_buttons[option][i];
            button = NewChild<UIRadioBtn>(20, top + 20 + 20 * i, width - 22, kButtonHeight);
            button->SetText(MsgStr(kRows[option].labels[i]));
        }
    }
    OnProcess();
    if (m_values[0] == kExpCantBeShared) m_values[0] = 0;
    UpdateRadioButtons();
    AddOkAndCancel(92);
    AddCloseButton("Alt+P");
}

void UIPartySettingWnd::OnDraw() {
    DrawBackground(DrawTitleBar(true, MsgStr(kTextPartySettingsTitle)));
    DrawButtonBar(2);
    for (int option = HasExperienceRow() ? 0 : 1; option < kOptions; ++option)
        DrawStringInWidth(10, kRows[option].top - (HasExperienceRow() ? 0 : kMissingRow), m_width - 12,
                          MsgStr(kRows[option].title));
}

// Keeps what the player has selected until the party's settings change.
void UIPartySettingWnd::OnProcess() {
    if (HasExperienceRow() != IsInParty()) return g_windowMgr.PostDelete(this);
    for (auto& option : m_buttons) {
        for (UIRadioBtn* button : option) {
            if (button != nullptr) button->SetDisabled(!MayChange());
        }
    }
    if (!m_shown.UpdateIfChanged(GetSessionOptions())) return;
    m_values = GetSessionOptions();
    UpdateRadioButtons();
}

void UIPartySettingWnd::UpdateRadioButtons() {
    for (int option = 0; option < kOptions; ++option) {
        for (int i = 0; i < 2; ++i) {
            if (UIRadioBtn* button = m_buttons[option][i]) button->SetChosen(m_values[option] == i);
        }
    }
}

void UIPartySettingWnd::Choose(const UIWindow* button) {
    if (!MayChange()) {  // The player may have handed over the lead while the window was open.
        Report(MsgStr(kTextOnlyLeaderChangesSettings), Rgb(0x64, 255, 255));
        return;
    }
    for (int option = 0; option < kOptions; ++option) {
        for (int i = 0; i < 2; ++i) {
            if (m_buttons[option][i] == button && button != nullptr) m_values[option] = i;
        }
    }
    UpdateRadioButtons();
}

void UIPartySettingWnd::Confirm() const {
    if (!IsInParty())
        Ask(kModeCreatePartyWithOptions, m_values[1] != 0, m_values[2] != 0);
    else if (g_session.m_party.isLeader && m_values != GetSessionOptions())
        Ask(kModePartyOptions, ExperienceShare{m_values[0]}, m_values[1] != 0, m_values[2] != 0);
}

void UIPartySettingWnd::OnCommand(const UICommand& command) {
    if (command.id == kIdRadioButton) return Choose(command.control);
    if (command.id != kIdOk && command.id != kIdCancel) return UIFrameWnd::OnCommand(command);
    g_windowMgr.PostDelete(this);
    if (command.id == kIdOk) Confirm();
}
