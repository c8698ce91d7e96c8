#include "ui/keys.h"

#include <algorithm>
#include <ranges>

#include "platform/window.h"
#include "replay/replay_mgr.h"
#include "shell/mode_mgr.h"
#include "ui/candidate_window.h"
#include "ui/chat.h"
#include "ui/controls/edit_ctrl.h"
#include "ui/focus.h"
#include "ui/hot_key_editor.h"
#include "ui/presses.h"
#include "ui/window_mgr.h"
#include "ui/window_types.h"

using namespace platform;

namespace {

constexpr int kModifiers[] = {kKeyAlt, kKeyShift, kKeyControl, kKeyTab};

bool IsModifier(int key) { return std::ranges::find(kModifiers, key) != std::end(kModifiers); }

bool IsTextKey(int key) {
    return key == kKeySpace || (key >= '0' && key <= '9') || (key >= 'A' && key <= 'Z') ||
           (key >= kKeyNumpad0 && key <= kKeyDivide) || (key >= kKeySemicolon && key <= kKeyQuote);
}

// --- Which window gets a key

// Returns whether the window may get Enter. These windows don't get it:
// - hidden and minimised windows
// - questions from other players that opened less than half a second ago
// - windows in which the player enters a text, while a text box of another window has the focus
bool AcceptsEnterKey(const UIWindow& window) {
    const auto* const frame = dynamic_cast<const UIFrameWnd*>(&window);
    if (!window.IsShown() || (frame != nullptr && frame->IsMinimized())) return false;
    if (UIPresses::IsUnread(window)) return false;
    return !window.HasTrait(kRecordsTexts) || g_windowMgr.Focus().GetEntry() == nullptr ||
           g_windowMgr.Focus().GetHolder()->IsDescendantOf(&window);
}

UIWindow* FindKeyTarget(UIWindowTrait trait) {
    UIWindow* first = nullptr;
    for (const auto& window : g_windowMgr.Windows()) {
        if (!window->IsShown() || !window->HasTrait(trait)) continue;
        if (trait == kTakesEnter && !AcceptsEnterKey(*window)) continue;
        const auto order = [](const UIWindow& w) { return g_windowMgr.FindRow(w.Id())->keyOrder; };
        if (first == nullptr || order(*window) < order(*first)) first = window.get();
    }
    return first;
}

bool SendKey(UIWindowTrait trait, UIKey key) {
    UIWindow* const window = FindKeyTarget(trait);
    if (window != nullptr) window->OnKeyCommand(key);
    return window != nullptr;
}

// Returns whether another window asks for a text while the player is typing.
bool IsOtherTextRequested() {
    return std::ranges::any_of(g_windowMgr.Windows(), [](const auto& window) {
        return window->IsShown() && window->HasTrait(kTakesEnter) && window->HasTrait(kRecordsTexts) &&
               !g_windowMgr.Focus().GetHolder()->IsDescendantOf(window.get());
    });
}

// Returns the window or text box that gets Enter, or null if the key is for the chat. The order is:
// 1. a window with the trait `kTakesEnter`
// 2. the text box in which the player is typing
// 3. of the windows with an OK button, the one that the player has used last
UIWindow* FindEnterTarget() {
    const UIFocus& focus = g_windowMgr.Focus();
    const auto& windows = g_windowMgr.Windows();
    const UIEditCtrl* const edit = focus.GetEntry();
    const UIWindow* const chat = g_windowMgr.GetWindow(kNewChatWnd);
    const UIWindow* const own = edit == nullptr ? chat : focus.GetHolder()->GetTopLevelWindow();
    const auto liesBelow = [&](const UIWindow* window) {
        const auto isEither = [&](const auto& w) { return w.get() == window || w.get() == own; };
        return std::ranges::find_if(windows, isEither)->get() == window;
    };
    if (focus.IsTyping() && IsOtherTextRequested()) return focus.GetHolder();
    UIWindow* const first = FindKeyTarget(kTakesEnter);
    const bool answersAbove = edit != nullptr && !UIFocus::IsChatInput(*edit) && first != own;
    if (first != nullptr && !(answersAbove && liesBelow(first))) return first;
    if (focus.IsTyping()) return focus.GetHolder();
    // Search for a window with an OK button, from the topmost window down to the window with the focus. If no
    // text box has the focus, search down to the chat. Stop at any other window that the player may be busy
    // with, so that Enter doesn't press a button below it. Windows that are always open (`kIgnoresEscape`)
    // don't count.
    for (auto window = windows.rbegin(); window != windows.rend() && window->get() != own; ++window) {
        const auto* const frame = dynamic_cast<const UIFrameWnd*>(window->get());
        if (frame == nullptr || frame == chat || !AcceptsEnterKey(*frame)) continue;
        if (frame->OkId() != kIdNone && ListFocusableControls(*frame).empty()) return window->get();
        if (chat != nullptr && frame->ShouldDoHitTest() && !frame->HasTrait(kIgnoresEscape)) break;
    }
    return own == chat ? nullptr : focus.GetHolder();
}

// Returns whether another window covers the centre of this area, and the player could change that by bringing
// `window` to the front.
bool IsCentreCovered(const UIWindow& window, const Rect& place) {
    const int x = (place.left + place.right) / 2, y = (place.top + place.bottom) / 2;
    for (const UIWindow* other : std::views::reverse(g_windowMgr.ListByDepth())) {
        if (other == &window) break;
        const bool isInFront = other->IsFrameWnd() && other->IsShown() && other->ShouldDoHitTest();
        const Rect above = other->ScreenRect();
        const bool isThere = x >= above.left && x < above.right && y >= above.top && y < above.bottom;
        if (isInFront && isThere && other->Layer() == window.Layer() && other->Owner() != &window)
            return true;
    }
    return false;
}

// Shows or closes the input method's list of characters.
void ShowCandidates(const Event& event) {
    if (event.candidates.empty())
        g_windowMgr.CloseWindow(kCandidateWnd);
    else if (auto* window = g_windowMgr.MakeWindow<UICandidateWnd>(kCandidateWnd))
        window->ShowFor(g_windowMgr.Focus().GetHolder(), event);
}

}  // namespace

void UIKeys::OnEvent(const Event& event) {
    UIFocus& focus = g_windowMgr.Focus();
    focus.Update();
    if (event.type == Event::Type::KeyDown) {
        m_ignoresNextText = false;
        m_isRepeated = event.key != 0 && event.key == m_heldKey;
        m_heldKey = event.key;
        OnKeyDown(event.key);
        return;
    }
    if (event.type == Event::Type::KeyUp && event.key == m_heldKey) {
        m_heldKey = 0;
        // An input method may send further text without another key event, and that text must not be ignored.
        m_ignoresNextText = false;
    }
    if (event.type == Event::Type::Text && m_ignoresNextText) return;
    if (event.type == Event::Type::Candidates) return ShowCandidates(event);
    // Typed text only goes to a visible text box. Other events go to the text box with the focus even if
    // another window covers it. For example, when the player clicks or leaves the program, the text box has
    // to insert the uncommitted text of the input method.
    const bool isTyped = event.type == Event::Type::Text || event.type == Event::Type::Composition;
    auto* const edit = isTyped ? focus.GetEntry() : dynamic_cast<UIEditCtrl*>(focus.GetHolder());
    if (edit == nullptr || !edit->OnInput(event)) return;
    if (!edit->IsComposing()) g_windowMgr.CloseWindow(kCandidateWnd);
}

void UIKeys::OnKeyDown(int key) {
    // Ignore keys while a map is loading. The windows that they open would cover the loading screen, and
    // would be closed when the map appears.
    if (g_windowMgr.GetWindow(kLoadingWnd) != nullptr && !g_windowMgr.IsModalOpen()) return;
    // While the client waits for a server, Enter and Escape do nothing. Only a click on "Cancel" ends the
    // waiting.
    const bool closesWindows = key == kKeyEnter || key == kKeyEscape;
    if (closesWindows && g_windowMgr.GetWindow(kWaitWnd) != nullptr && !g_windowMgr.IsModalOpen()) return;
    if (auto* const editor = dynamic_cast<UIHotKeyEditor*>(g_windowMgr.Focus().GetHolder());
        g_windowMgr.IsVisible(editor) && !g_windowMgr.IsModalOpen() && g_modeMgr.HasGameMode()) {
        m_ignoresNextText = true;
        if (!m_isRepeated) editor->OnHotKeyInput(ReadKeyCombo(key));
        return;
    }
    auto* const edit = g_windowMgr.Focus().GetEntry();
    const bool isTyped = edit != nullptr && IsTextKey(key) && !IsKeyDown(kKeyAlt) && !IsKeyDown(kKeyControl);
    // Open menus get the up and down keys first. Only then do these keys bring back earlier chat lines.
    if ((key == kKeyUp || key == kKeyDown) && OnArrowKey(key)) return;
    if (edit != nullptr && edit->OnKey(key)) return;
    // Set this before the key is handled: the key may open a modal box, which receives further keys before
    // the call returns.
    m_ignoresNextText = true;
    if (!isTyped && (OnCommonKey(key) || OnHotKey(key))) return;
    // Some keyboard layouts also send a letter for combinations such as Ctrl+V, which must be ignored.
    // Letters that are typed with the right Alt key (AltGr) are kept, because that key isn't reported as Alt.
    m_ignoresNextText = IsKeyDown(kKeyControl) || IsKeyDown(kKeyAlt);
    if (edit != nullptr) edit->OnEditingKey(key);
}

bool UIKeys::OnCommonKey(int key) {
    switch (key) {
        case kKeyEnter:
            if (!m_isRepeated) OnEnter();
            return true;
        case kKeyEscape:
            if (!m_isRepeated) OnEscape();
            return true;
        case kKeyTab: return g_windowMgr.Focus().Step() || OnWorldMapKey(kIdMapMonsters);
        case kKeyAlt: return OnWorldMapKey(kIdMapNames);
        case kKeyUp:
        case kKeyDown:
        case kKeyLeft:
        case kKeyRight: return OnArrowKey(key);
        case kKeyDelete:
            return g_windowMgr.Focus().GetEntry() == nullptr && !g_windowMgr.IsModalOpen() && !m_isRepeated &&
                   SendKey(kTakesDelete, UIKey::Delete);
        case kKeyPageUp:
        case kKeyPageDown:
            if (OnHotKey(key)) return true;
            for (UIWindow* window : g_windowMgr.GetWindows<UIWindow>()) {
                if (window->IsFrameWnd())
                    window->OnKeyCommand(key == kKeyPageUp ? UIKey::PageUp : UIKey::PageDown);
            }
            return true;
        default: return false;
    }
}

// Presses a button of the world map, if it is open.
bool UIKeys::OnWorldMapKey(int buttonId) const {
    UIWindow* map = g_windowMgr.GetWindow(kVoMapWnd);
    if (map == nullptr || !map->IsShown() || g_windowMgr.IsModalOpen() || m_isRepeated) return false;
    map->OnCommand({buttonId});
    return true;
}

bool UIKeys::OnArrowKey(int key) {
    if (g_windowMgr.IsModalOpen()) return false;
    const UIEditCtrl* const edit = g_windowMgr.Focus().GetEntry();
    const bool movesCaret = edit != nullptr && edit->GetTextLength() > 0;
    if (movesCaret && (key == kKeyLeft || key == kKeyRight)) return false;
    constexpr UIKey kKeys[] = {UIKey::Left, UIKey::Up, UIKey::Right, UIKey::Down};
    return SendKey(kTakesArrows, kKeys[key - kKeyLeft]);
}

// --- Enter key

void UIKeys::OnEnter() {
    if (UIWindow* const box = g_windowMgr.GetModal()) return box->OnKeyCommand(UIKey::Enter);
    if (GetReplayMgr().IsInPlayback()) return;
    if (UIWindow* const window = FindEnterTarget()) {
        // If the window that would get Enter is covered, only bring it to the front. The player should see a
        // question before answering it, and a text before sending it.
        const UIWindow* const entry = g_windowMgr.Focus().GetHolder();
        const bool isTypedInto = entry != nullptr && entry->IsDescendantOf(window) &&
                                 (entry == window || !IsCentreCovered(*window, entry->ScreenRect()));
        if (!isTypedInto && IsCentreCovered(*window, window->ScreenRect()))
            return g_windowMgr.ActivateWindow(window);
        if (window->HasTrait(kRecordsTexts)) window->SaveEditTextsToReplay();
        window->OnKeyCommand(UIKey::Enter);
        g_windowMgr.Focus().OnLineSent();
        return;
    }
    const UIWindow* const chat = g_windowMgr.GetWindow(kNewChatWnd);
    if (chat == nullptr || g_windowMgr.IsVisible(chat)) GetChat().ToggleInput();
}

KeyCombo ReadKeyCombo(int key) {
    const auto held = std::ranges::find_if(kModifiers, [key](int m) { return m != key && IsKeyDown(m); });
    int modifier = held == std::end(kModifiers) ? 0 : *held;
    const int pressed = key;
    // Two modifiers count as the same combination in whichever order they were pressed.
    const bool isSwapped = (key == kKeyAlt && (modifier == kKeyControl || modifier == kKeyShift)) ||
                           (key == kKeyControl && (modifier == kKeyTab || modifier == kKeyShift));
    if (isSwapped) std::swap(key, modifier);

    const auto combo = [&](KeyCombo::Kind kind) { return KeyCombo{kind, key, modifier}; };
    if (pressed == kKeyEscape) return combo(KeyCombo::kEscape);
    if (pressed == 0) return combo(KeyCombo::kIgnored);
    if (IsModifier(key) && modifier == 0) return combo(KeyCombo::kModifierAlone);
    const bool isTabCombo = (key == kKeyTab && modifier != kKeyControl) ||
                            (modifier == kKeyTab && (key == kKeyAlt || key == kKeyShift));
    return combo(isTabCombo ? KeyCombo::kNotBindable : KeyCombo::kBindable);
}
