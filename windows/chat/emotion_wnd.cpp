/*
 * Edits ten chat lines, each beside the name of its key. OnCreate fills the fields from the
 * session's shortcut texts, and SaveShortcuts writes them back to the session and the user
 * settings. The index in m_lines is the same slot in all these places and in the key bindings.
 * Another window can put a text into the focused line with SetFocusedText.
 */
#include "windows/chat/emotion_wnd.h"

#include "platform/settings.h"
#include "render/texts/msg_strings.h"
#include "render/texts/text_encoding.h"
#include "session/chat/chat_state.h"
#include "session/hot_keys.h"
#include "session/session.h"
#include "session/session_config.h"
#include "ui/controls/button.h"
#include "ui/controls/edit_ctrl.h"
#include "ui/controls/static_ctrl.h"
#include "ui/focus.h"
#include "ui/window_mgr.h"

namespace {

constexpr int kIdEmotions = 227;
constexpr int kShortcutPage = 2;  // The page of the key bindings that contains Alt+0 to Alt+9.

std::string GetKeyName(int slot) {
    // The first slot belongs to the digit 1 and the last to 0: slot 9 gives (9 + 1) % 10 = 0.
    const std::string usual = "Alt + " + std::to_string((slot + 1) % 10);
    const HotKeyInfo key = GetHotKey(kShortcutPage, slot);
    // The usual name is used if the binding has no key code or no name.
    return key.keyCode != 0 && !key.command.empty() ? key.command : usual;
}

}  // namespace

void UIEmotionWnd::OnCreate(int width, int height) {
    m_isDraggedByTitleOnly = true;
    for (int i = 0; i < static_cast<int>(m_lines.size()); ++i) {
        const int y = 23 + 21 * i;
        m_lines[i] = NewChild<UIEditCtrl>(83, y - 3, 270, 16);
        m_lines[i]->SetMaxLength(50, AddCharsetCodeIfNeeded);
        m_lines[i]->SetBackColor(Rgb(232, 232, 232));
        m_lines[i]->SetText(g_session.m_chat.shortcutTexts[i]);
        NewChild<UIStaticText>(20, y, 62, 16)->SetText(GetKeyName(i));
    }
    AddCloseButton("Alt+M");
    AddBitmapButton(this, kIdEmotions, width - 50, height - 21, "유저인터페이스\\btn_view");
    // Gives SetFocusedText a line to write to from the start, since it changes nothing while no
    // line has the focus.
    g_windowMgr.Focus().Set(m_lines[0]);
}

void UIEmotionWnd::OnDraw() {
    DrawBackground(DrawTitleBar(false, MsgStr(kTextShortcutList)));
    DrawButtonBar(2);
}

void UIEmotionWnd::SetFocusedText(const std::string& text) {
    for (UIEditCtrl* line : m_lines) {
        if (line->HasFocus()) line->SetText(text);
    }
}

// Saves the ten texts. If the player has emptied a line, its key still sends the old text until the game is
// started again. After that, the key sends its default text.
void UIEmotionWnd::SaveShortcuts() const {
    const std::string key = g_sessionConfig.registryKey + "\\ShortCutList";
    for (std::size_t i = 0; i < m_lines.size(); ++i) {
        const std::string text = m_lines[i]->GetText();
        // The slots are saved under the names "0" to "9". The charset code goes only into the
        // saved text, not into the session's copy below.
        platform::UserSettings().SetText(key, std::to_string(i), AddCharsetCodeIfNeeded(text));
        if (!text.empty()) g_session.m_chat.shortcutTexts[i] = text;
    }
}

void UIEmotionWnd::StoreInfo() {
    UIFrameWnd::StoreInfo();
    SaveShortcuts();
}

void UIEmotionWnd::OnCommand(const UICommand& command) {
    if (command.id == kIdEmotions) return g_windowMgr.ToggleWindow(kEmotionListWnd);
    UIFrameWnd::OnCommand(command);
}

void UIEmotionWnd::OnKeyCommand(UIKey key) {
    if (key == UIKey::Enter) SaveShortcuts();
}
