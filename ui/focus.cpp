// Who takes what is typed. An entry that is done gives the focus back to the one that it took it from, at
// last to the chat's line; and nothing that the server opens takes it from a player who types.
#include <algorithm>
#include <utility>

#include "platform/window.h"
#include "ui/chat.h"
#include "ui/controls/edit_ctrl.h"
#include "ui/window_mgr.h"

namespace {

// Finds the entries below a window in the order of their creation.
void CollectEntries(const UIWindow& window, std::vector<UIWindow*>& entries) {
    for (const auto& child : window.Children()) {
        if (!child->IsShown() || !child->IsInsideParent()) continue;
        if (child->CanGetFocus()) entries.push_back(child.get());
        CollectEntries(*child, entries);
    }
}

}  // namespace

UIWindowMgr::ByServer::ByServer() : m_before(std::exchange(g_windowMgr.m_isByServer, true)) {}
UIWindowMgr::ByServer::~ByServer() { g_windowMgr.m_isByServer = m_before; }

// --- Whose it is

// A minimised window hides its entries, and others move theirs out of themselves.
bool UIWindowMgr::IsDisplayed(const UIWindow& window) {
    for (const UIWindow* w = &window; w != nullptr; w = w->Parent()) {
        if (!w->IsShown() || !w->IsInsideParent()) return false;
    }
    return true;
}

bool UIWindowMgr::IsInSight(const UIWindow* window) const {
    if (window == nullptr || !IsDisplayed(*window)) return false;
    int left = 0, top = 0;
    window->GetGlobalCoor(left, top);
    const int right = left + window->Width(), bottom = top + window->Height();
    while (window->Parent() != nullptr) window = window->Parent();
    // Whatever lies above it, from the top down.
    for (auto above = m_windows.rbegin(); above != m_windows.rend() && above->get() != window; ++above) {
        const UIWindow& w = **above;
        const bool covers = w.IsFrameWnd() && w.IsShown() && w.ShouldDoHitTest() && w.X() <= left &&
                            w.Y() <= top && w.X() + w.Width() >= right && w.Y() + w.Height() >= bottom;
        if (covers) return false;
    }
    return true;
}

UIEditCtrl* UIWindowMgr::GetEntry() const {
    return IsInSight(m_focus) ? dynamic_cast<UIEditCtrl*>(m_focus) : nullptr;
}

// The lines of the chat and of talks have the focus while nobody types: what is empty there belongs to
// nobody.
bool UIWindowMgr::IsTyping() const {
    const UIEditCtrl* const edit = GetEntry();
    if (edit == nullptr) return false;
    return edit->IsComposing() || edit->GetTextLength() > 0 || !IsTalkLine(*edit);
}

bool UIWindowMgr::IsTalkLine(const UIEditCtrl& edit) const {
    const UIWindow* const chat = GetWindow(kNewChatWnd);
    return dynamic_cast<const UIChatEditCtrl*>(&edit) != nullptr ||
           (chat != nullptr && edit.IsDescendantOf(chat));
}

bool UIWindowMgr::HasEntries(const UIWindow& window) {
    std::vector<UIWindow*> entries;
    CollectEntries(window, entries);
    return !entries.empty();
}

UIWindow* UIWindowMgr::GetGuarded() const { return m_isByServer && IsTyping() ? m_focus : nullptr; }

void UIWindowMgr::Uncover(UIWindow* guarded) {
    if (guarded != nullptr && guarded == m_focus && !IsInSight(guarded)) MoveToTop(guarded->TopWindow());
}

// --- Taking it and giving it back

void UIWindowMgr::SetFocusEdit(UIWindow* window) {
    if (window == m_focus || (window != nullptr && m_isByServer && IsTyping())) return;
    if (window != nullptr && m_modal != nullptr && !window->IsDescendantOf(m_modal)) {
        if (!m_isByServer || m_focusBefore == nullptr) m_focusBefore = window;
        return;
    }
    UIWindow* const old = m_focus;
    if (old != nullptr) old->OnKillFocus();
    if (m_focus != old) return;  // it gave the focus away itself
    m_focus = window;
    std::erase(m_hadFocus, window);
    if (old != nullptr) m_hadFocus.push_back(old);
    StartInput();
    if (window != nullptr) window->OnSetFocus();
}

void UIWindowMgr::GiveBackFocus(const UIWindow* done) {
    const bool hadFocus = m_focus != nullptr && m_focus->IsDescendantOf(done);
    if (hadFocus) SetFocusEdit(nullptr);
    std::erase_if(m_hadFocus, [&](const UIWindow* entry) { return entry->IsDescendantOf(done); });
    if (hadFocus && m_focus == nullptr) FocusLast();
}

void UIWindowMgr::FocusLast() {
    const auto last = std::find_if(m_hadFocus.rbegin(), m_hadFocus.rend(), [this](const UIWindow* entry) {
        return entry->CanGetFocus() && IsInSight(entry);
    });
    if (last != m_hadFocus.rend())
        SetFocusEdit(*last);
    else
        GetChat().TakeFocus();
}

bool UIWindowMgr::FocusNext() {
    using platform::IsKeyDown;
    if (!IsInSight(m_focus) || IsKeyDown(platform::kKeyAlt) || IsKeyDown(platform::kKeyControl)) return false;
    std::vector<UIWindow*> entries;
    CollectEntries(*m_focus->TopWindow(), entries);
    const auto current = std::ranges::find(entries, m_focus);
    if (current == entries.end() || entries.size() < 2) return false;
    const auto index = static_cast<std::size_t>(current - entries.begin());
    const std::size_t step = IsKeyDown(platform::kKeyShift) ? entries.size() - 1 : 1;
    SetFocusEdit(entries[(index + step) % entries.size()]);
    return true;
}

// --- The input method

void UIWindowMgr::SetMainWindow(platform::Window* window) {
    m_mainWindow = window;
    StartInput();
}

void UIWindowMgr::StartInput() {
    platform::CancelComposition();
    PostDelete(GetWindow(kCandidateWnd));
    if (m_mainWindow == nullptr) return;
    m_mainWindow->SetTextInput(m_focus != nullptr);
}

// Before each event and each frame. What has been hidden takes nothing any longer; the input method shows its
// list beside the entry, which may have moved with its window.
void UIWindowMgr::FollowFocus() {
    if (m_focus != nullptr && !IsDisplayed(*m_focus)) GiveBackFocus(m_focus);
    if (m_mainWindow == nullptr || m_focus == nullptr) return;
    int x = 0, y = 0;
    m_focus->GetGlobalCoor(x, y);
    m_mainWindow->SetTextInputPlace(x, y, m_focus->Width(), m_focus->Height());
}
