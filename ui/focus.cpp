#include "ui/focus.h"

#include <algorithm>
#include <utility>

#include "platform/window.h"
#include "ui/chat.h"
#include "ui/controls/edit_ctrl.h"
#include "ui/window_mgr.h"

std::vector<UIWindow*> ListFocusableControls(const UIWindow& window) {
    std::vector<UIWindow*> entries;
    for (const auto& child : window.Children()) {
        if (!child->IsShown()) continue;
        if (child->CanGetFocus()) entries.push_back(child.get());
        const std::vector<UIWindow*> below = ListFocusableControls(*child);
        entries.insert(entries.end(), below.begin(), below.end());
    }
    return entries;
}

UIFocus::ServerActionScope::ServerActionScope()
    : m_before(std::exchange(g_windowMgr.Focus().m_isServerAction, true)) {}
UIFocus::ServerActionScope::~ServerActionScope() { g_windowMgr.Focus().m_isServerAction = m_before; }

// --- Who has the focus

UIEditCtrl* UIFocus::GetEntry() const {
    return g_windowMgr.IsVisible(m_window) ? dynamic_cast<UIEditCtrl*>(m_window) : nullptr;
}

bool UIFocus::IsTyping() const {
    const UIEditCtrl* const edit = GetEntry();
    if (edit == nullptr) return false;
    if (edit->IsComposing() || edit->GetTextLength() > 0 || !IsChatInput(*edit)) return true;
    // The player may have typed a part of a line, and then moved to the text box beside it to enter the
    // receiver's name. This still counts as typing.
    return std::ranges::any_of(ListFocusableControls(*edit->Parent()), [](const UIWindow* entry) {
        const auto* const line = dynamic_cast<const UIChatEditCtrl*>(entry);
        return line != nullptr && line->GetTextLength() > 0;
    });
}

bool UIFocus::IsChatInput(const UIEditCtrl& edit) {
    const UIWindow* const chat = g_windowMgr.GetWindow(kNewChatWnd);
    return dynamic_cast<const UIChatEditCtrl*>(&edit) != nullptr ||
           (chat != nullptr && edit.IsDescendantOf(chat));
}

// --- Setting and releasing the focus

void UIFocus::Set(UIWindow* window) {
    if (window == m_window) return;
    if (window != nullptr && m_isServerAction && IsTyping()) {
        m_afterLine = window;
        return;
    }
    const UIWindow* const box = g_windowMgr.GetModal();
    if (window != nullptr && box != nullptr && !window->IsDescendantOf(box)) {
        if (!m_isServerAction || m_afterBox == nullptr) m_afterBox = window;
        return;
    }
    UIWindow* const old = m_window;
    if (old != nullptr) old->OnKillFocus();
    if (m_window != old) return;  // `OnKillFocus` has moved the focus itself.
    m_window = window;
    std::erase(m_before, window);
    if (old != nullptr) m_before.push_back(old);
    UpdateTextInput();
    if (window != nullptr) window->OnSetFocus();
}

void UIFocus::Release(const UIWindow* done) {
    const bool hadFocus = m_window != nullptr && m_window->IsDescendantOf(done);
    if (hadFocus) Set(nullptr);
    std::erase_if(m_before, [&](const UIWindow* entry) { return entry->IsDescendantOf(done); });
    if (hadFocus) RestorePrevious();
}

void UIFocus::RestorePrevious() {
    if (m_window != nullptr) return;
    OnLineSent();
    if (m_window != nullptr) return;
    const auto last = std::find_if(m_before.rbegin(), m_before.rend(), [](const UIWindow* entry) {
        return entry->CanGetFocus() && g_windowMgr.IsVisible(entry);
    });
    if (last != m_before.rend())
        Set(*last);
    else
        GetChat().TakeFocus();
}

bool UIFocus::Step() {
    using platform::IsKeyDown;
    if (!g_windowMgr.IsVisible(m_window)) return false;
    if (IsKeyDown(platform::kKeyAlt) || IsKeyDown(platform::kKeyControl)) return false;
    const std::vector<UIWindow*> entries = ListFocusableControls(*m_window->GetTopLevelWindow());
    const auto current = std::ranges::find(entries, m_window);
    if (current == entries.end() || entries.size() < 2) return false;
    const auto index = static_cast<std::size_t>(current - entries.begin());
    const std::size_t step = IsKeyDown(platform::kKeyShift) ? entries.size() - 1 : 1;
    Set(entries[(index + step) % entries.size()]);
    return true;
}

void UIFocus::OnLineSent() {
    const UIEditCtrl* const entry = GetEntry();
    const bool isDone = entry == nullptr || (entry->GetTextLength() == 0 && !entry->IsComposing());
    if (isDone && m_afterLine != nullptr) Set(std::exchange(m_afterLine, nullptr));
}

void UIFocus::OnWindowClosed(const UIWindow* window) {
    const auto isGone = [&](const UIWindow* entry) {
        return entry != nullptr && entry->IsDescendantOf(window);
    };
    if (isGone(m_afterBox)) m_afterBox = nullptr;
    if (isGone(m_afterLine)) m_afterLine = nullptr;
    std::erase_if(m_before, isGone);
    if (!isGone(m_window)) return;
    m_window = nullptr;
    UpdateTextInput();
}

// --- Modal boxes. If a modal box contains a text box, the text box has taken the focus before `SuspendFor`
// is called. If not, no text box has the focus while the modal box is open.

UIFocus::Suspended UIFocus::SuspendFor(const UIWindow* box) {
    const bool hadFocus = m_window != nullptr && !m_window->IsDescendantOf(box);
    const Suspended suspended{std::exchange(m_isServerAction, false), hadFocus};
    m_afterBox = hadFocus ? m_window : nullptr;
    if (hadFocus) Set(nullptr);
    return suspended;
}

void UIFocus::Resume(Suspended suspended) {
    m_isServerAction = suspended.wasServerAction;
    UIWindow* const next = std::exchange(m_afterBox, nullptr);
    if (m_window == nullptr && next != nullptr) Set(next);
    // The text box that had the focus may have been closed meanwhile.
    if (suspended.hadFocus) RestorePrevious();
}

// --- Input method

void UIFocus::SetMainWindow(platform::Window* window) {
    m_mainWindow = window;
    UpdateTextInput();
}

void UIFocus::UpdateTextInput() {
    platform::CancelComposition();
    g_windowMgr.PostDelete(g_windowMgr.GetWindow(kCandidateWnd));
    if (m_mainWindow != nullptr) m_mainWindow->SetTextInput(dynamic_cast<UIEditCtrl*>(m_window) != nullptr);
}

// Takes the focus away from a hidden text box. Also tells the input method where the text box is, because its
// window may have moved.
void UIFocus::Update() {
    if (m_window != nullptr && !m_window->IsDisplayed()) Release(m_window);
    UIWindow* const typed = GetTypingTarget();
    if (typed != nullptr && typed != m_typed) g_windowMgr.MoveQuestionsAwayFrom(*typed);
    m_typed = typed;
    if (m_mainWindow == nullptr || m_window == nullptr) return;
    int x = 0, y = 0;
    m_window->GetGlobalCoor(x, y);
    m_mainWindow->SetTextInputRect(x, y, m_window->Width(), m_window->Height());
}
