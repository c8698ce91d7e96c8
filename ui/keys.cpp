// The keyboard: what is typed goes to the entry that has the focus, the rest to windows and hot keys.
#include <algorithm>

#include "platform/window.h"
#include "replay/replay_mgr.h"
#include "shell/mode_mgr.h"
#include "ui/candidate_window.h"
#include "ui/chat.h"
#include "ui/controls/edit_ctrl.h"
#include "ui/hot_key_editor.h"
#include "ui/window_mgr.h"

using namespace platform;

namespace {

bool IsModifier(int key) {
    return key == kKeyAlt || key == kKeyShift || key == kKeyControl || key == kKeyTab;
}

// Keys that put a character into an entry.
bool IsTextKey(int key) {
    return key == kKeySpace || (key >= '0' && key <= '9') || (key >= 'A' && key <= 'Z') ||
           (key >= kKeyNumpad0 && key <= kKeyDivide) || (key >= kKeySemicolon && key <= kKeyQuote);
}

}  // namespace

void UIWindowMgr::OnEvent(const Event& event) {
    FollowFocus();
    if (event.type == Event::Type::KeyDown) {
        m_ignoresNextText = false;
        m_isRepeated = event.key != 0 && event.key == m_heldKey;
        m_heldKey = event.key;
        OnKeyDown(event.key);
        return;
    }
    if (event.type == Event::Type::KeyUp && event.key == m_heldKey) {
        m_heldKey = 0;
        m_ignoresNextText = false;  // an input method tells of no further key, only of its text
    }
    if (event.type == Event::Type::Text && m_ignoresNextText) return;
    if (event.type == Event::Type::Candidates) return ShowCandidates(event);
    // What is composed ends where it stands, also when something covers it by now.
    const bool isTyped = event.type == Event::Type::Text || event.type == Event::Type::Composition;
    auto* const edit = isTyped ? GetEntry() : dynamic_cast<UIEditCtrl*>(m_focus);
    if (edit == nullptr || !edit->OnInput(event)) return;
    if (!edit->IsComposing()) PostDelete(GetWindow(kCandidateWnd));
}

void UIWindowMgr::OnKeyDown(int key) {
    // The windows that keys open would lie over the loading picture, and go when the map is there.
    if (GetWindow(kLoadingWnd) != nullptr && m_modal == nullptr) return;
    if (auto* const editor = GetWindow<UIHotKeyEditor>(kHotKeyWnd);
        editor != nullptr && m_modal == nullptr && g_modeMgr.HasGameMode()) {
        m_ignoresNextText = true;
        if (!m_isRepeated) editor->OnHotKeyInput(MakeKeyCombo(key));
        return;
    }
    auto* const edit = GetEntry();
    const bool isTyped = edit != nullptr && IsTextKey(key) && !IsKeyDown(kKeyAlt) && !IsKeyDown(kKeyControl);
    // An open menu comes before the lines that were typed earlier.
    if ((key == kKeyUp || key == kKeyDown) && OnArrowKey(key)) return;
    if (edit != nullptr && edit->OnKey(key)) return;
    m_ignoresNextText = true;  // first: a box that the key opens hears later keys
    if (!isTyped && (OnCommonKey(key) || OnHotKey(key))) return;
    m_ignoresNextText = IsKeyDown(kKeyControl);  // some layouts give Ctrl+V a letter, too
    if (edit != nullptr) edit->OnTypedKey(key);
}

bool UIWindowMgr::OnCommonKey(int key) {
    switch (key) {
        case kKeyEnter:
            if (!m_isRepeated) OnEnterKey();
            return true;
        case kKeyEscape:
            if (!m_isRepeated) OnEscapeKey();
            return true;
        case kKeyTab: return FocusNext() || OnWorldMapKey(kIdMapMonsters);
        case kKeyAlt: return OnWorldMapKey(kIdMapNames);
        case kKeyUp:
        case kKeyDown:
        case kKeyLeft:
        case kKeyRight: return OnArrowKey(key);
        case kKeyDelete:
            return m_focus == nullptr && m_modal == nullptr && !m_isRepeated &&
                   SendKey(kTakesDelete, UIKey::Delete);
        case kKeyPageUp:
        case kKeyPageDown:
            if (OnHotKey(key)) return true;
            for (UIWindow* window : ListWindows()) {
                if (window->IsFrameWnd())
                    window->OnKeyCommand(key == kKeyPageUp ? UIKey::PageUp : UIKey::PageDown);
            }
            return true;
        default: return false;
    }
}

// The world map covers the screen: these keys press its buttons.
bool UIWindowMgr::OnWorldMapKey(int buttonId) {
    UIWindow* map = GetWindow(kVoMapWnd);
    if (map == nullptr || !map->IsShown() || m_modal != nullptr || m_isRepeated) return false;
    map->OnCommand({buttonId});
    return true;
}

UIWindow* UIWindowMgr::FindForKey(UIWindowTrait trait) const {
    UIWindow* first = nullptr;
    for (const auto& window : m_windows) {
        if (!window->IsShown() || !window->HasTrait(trait)) continue;
        if (trait == kTakesEnter && !HearsEnter(*window)) continue;
        if (first == nullptr || window->m_row->keyOrder < first->m_row->keyOrder) first = window.get();
    }
    return first;
}

bool UIWindowMgr::SendKey(UIWindowTrait trait, UIKey key) {
    UIWindow* const window = FindForKey(trait);
    if (window != nullptr) window->OnKeyCommand(key);
    return window != nullptr;
}

bool UIWindowMgr::OnArrowKey(int key) {
    if (m_modal != nullptr) return false;
    const UIEditCtrl* const edit = GetEntry();
    const bool movesCaret = edit != nullptr && edit->GetTextLength() > 0;
    if (movesCaret && (key == kKeyLeft || key == kKeyRight)) return false;
    constexpr UIKey kKeys[] = {UIKey::Left, UIKey::Up, UIKey::Right, UIKey::Down};
    return SendKey(kTakesArrows, kKeys[key - kKeyLeft]);
}

// --- Enter

void UIWindowMgr::OnEnterKey() {
    if (m_modal != nullptr) {
        m_modal->OnKeyCommand(UIKey::Enter);
        return;
    }
    if (GetReplayMgr().IsPlaying()) return;
    if (UIWindow* const window = FindForEnter()) {
        if (window->HasTrait(kRecordsTexts)) window->SaveEditTextsToReplay();
        window->OnKeyCommand(UIKey::Enter);
        return;
    }
    const UIWindow* const chat = GetWindow(kNewChatWnd);
    if (chat == nullptr || IsInSight(chat)) GetChat().ToggleInput();
}

// Not while it is minimised or hasn't been read yet. Who types elsewhere doesn't mean its entries.
bool UIWindowMgr::HearsEnter(const UIWindow& window) const {
    const auto* const frame = dynamic_cast<const UIFrameWnd*>(&window);
    if (!window.IsShown() || IsTooNew(window) || (frame != nullptr && frame->IsMinimized())) return false;
    return !window.HasTrait(kRecordsTexts) || GetEntry() == nullptr || m_focus->IsDescendantOf(&window);
}

// Who gets Enter: first a window whose row claims the key, then the entry in which the player types, then the
// topmost question that can be answered with OK. Null: only the chat is left.
UIWindow* UIWindowMgr::FindForEnter() const {
    const UIEditCtrl* const edit = GetEntry();
    const UIWindow* const chat = GetWindow(kNewChatWnd);
    const UIWindow* const own = edit == nullptr ? chat : m_focus->TopWindow();
    const auto liesBelow = [&](const UIWindow* window) {
        const auto isEither = [&](const auto& w) { return w.get() == window || w.get() == own; };
        return std::ranges::find_if(m_windows, isEither)->get() == window;
    };
    UIWindow* const first = FindForKey(kTakesEnter);
    const bool answersAbove = edit != nullptr && !IsTalkLine(*edit) && first != own;
    if (first != nullptr && !(answersAbove && liesBelow(first))) return first;
    if (IsTyping()) return m_focus;
    // What lies under the chat, or under a window that he opened since, waits until he turns to it again.
    for (auto window = m_windows.rbegin(); window != m_windows.rend() && window->get() != own; ++window) {
        const auto* const frame = dynamic_cast<const UIFrameWnd*>(window->get());
        if (frame == nullptr || frame == chat || !HearsEnter(*frame)) continue;
        if (frame->OkId() != kIdNone && !HasEntries(*frame)) return window->get();
        if (chat != nullptr && frame->ShouldDoHitTest() && !frame->HasTrait(kIgnoresEscape)) break;
    }
    return own == chat ? nullptr : m_focus;
}

UIWindowMgr::KeyKind UIWindowMgr::MakeKeyCombo(int key) {
    m_comboKey = key;
    m_comboModifier = 0;
    for (const int modifier : {kKeyAlt, kKeyShift, kKeyControl, kKeyTab}) {
        if (modifier == key || !IsKeyDown(modifier)) continue;
        m_comboModifier = modifier;
        break;
    }
    // Of two modifiers the later one is the key.
    const bool isSwapped =
        (m_comboKey == kKeyAlt && (m_comboModifier == kKeyControl || m_comboModifier == kKeyShift)) ||
        (m_comboKey == kKeyControl && (m_comboModifier == kKeyTab || m_comboModifier == kKeyShift));
    if (isSwapped) std::swap(m_comboKey, m_comboModifier);

    if (key == kKeyEscape) return kKeyEscapeKind;
    if (key == 0) return kKeyIgnored;
    if (IsModifier(m_comboKey) && m_comboModifier == 0) return kKeyModifierAlone;
    const bool isTabCombo =
        (m_comboKey == kKeyTab && m_comboModifier != kKeyControl) ||
        (m_comboModifier == kKeyTab && (m_comboKey == kKeyAlt || m_comboKey == kKeyShift));
    return isTabCombo ? kKeyNotBindable : kKeyCombo;
}

void UIWindowMgr::ShowCandidates(const Event& event) {
    if (event.candidates.empty())
        PostDelete(GetWindow(kCandidateWnd));
    else if (auto* window = MakeWindow<UICandidateWnd>(kCandidateWnd))
        window->ShowFor(m_focus, event);
}
