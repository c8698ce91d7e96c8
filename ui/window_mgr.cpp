#include "ui/window_mgr.h"

#include <algorithm>
#include <cassert>
#include <ranges>

#include "core/lua_state.h"
#include "platform/clock.h"
#include "render/mouse.h"
#include "render/surface.h"
#include "replay/replay_mgr.h"
#include "session/options.h"
#include "session/session.h"
#include "ui/drag_record.h"
#include "ui/focus.h"
#include "ui/frame_window.h"
#include "ui/keys.h"
#include "ui/layouts.h"
#include "ui/mouse.h"
#include "ui/presses.h"
#include "ui/snap.h"
#include "ui/window_types.h"

// Must be defined before the window manager, because windows use it while they are deleted.
CSnapMgr g_snapMgr;
UIWindowMgr g_windowMgr;

UIWindowMgr::UIWindowMgr()
    : m_layouts(std::make_unique<UILayouts>()),
      m_focus(std::make_unique<UIFocus>()),
      m_mouse(std::make_unique<UIMouse>()),
      m_presses(std::make_unique<UIPresses>()),
      m_keys(std::make_unique<UIKeys>()) {}

UIWindowMgr::~UIWindowMgr() {
    // The focus has a pointer to the program's window, which may already be deleted.
    *m_focus = {};
    m_windows.clear();
    m_pendingDeletions.clear();
}

// --- Rows of windows

void UIWindowMgr::RegisterWindows(UIWindowRows rows) {
    for (const UIWindowRow& row : rows) {
        const UIWindowRow* const known = FindRow(row.id);
        assert((known == nullptr || known == &row) && "another window has that id");
        if (known != nullptr) continue;
        m_rows.push_back(&row);
        if (row.layout != nullptr) m_layouts->Register(*row.layout);
    }
}

void UIWindowMgr::RegisterAliases(std::span<const UIWindowAlias> aliases) {
    for (const UIWindowAlias& alias : aliases) {
        if (FindAlias(alias.id) == nullptr) m_aliases.push_back(&alias);
    }
}

const UIWindowRow* UIWindowMgr::FindRow(int id) const {
    const auto row = std::ranges::find(m_rows, id, &UIWindowRow::id);
    return row == m_rows.end() ? nullptr : *row;
}

const UIWindowAlias* UIWindowMgr::FindAlias(int id) const {
    const auto alias = std::ranges::find(m_aliases, id, &UIWindowAlias::id);
    return alias == m_aliases.end() ? nullptr : *alias;
}

void UIWindowMgr::SetScreenSize(int width, int height) {
    m_screenWidth = width;
    m_screenHeight = height;
}

void UIWindowMgr::Shutdown() {
    m_wallPaper.reset();
    RemoveAllWindows();
    while (!m_pendingDeletions.empty()) RunPendingDeletions();
    *m_focus = {};
    *m_keys = {};
    m_layouts->Save();
}

// --- Opening windows

UIWindow* UIWindowMgr::MakeWindow(int id) {
    if (const UIWindowAlias* alias = FindAlias(id)) return alias->make();
    const UIWindowRow* row = FindRow(id);
    if (row == nullptr || (row->mayOpen != nullptr && !row->mayOpen())) return nullptr;
    if (row->isLuaPlaced) return MakeLuaWindow(id);
    if (UIWindow* open = GetWindow(id)) return Reopen(*row, open);
    return OpenNewWindow(*row);
}

UIWindow* UIWindowMgr::MakeLuaWindow(int id) {
    const UIWindowRow* row = FindRow(id);
    if (row == nullptr) return nullptr;
    if (UIWindow* open = GetWindow(id)) return Reopen(*row, open);
    int x = 0, y = 0, width = 0, height = 0;
    if (g_session.m_lua != nullptr &&
        g_session.m_lua->CallLuaFunc("GetWindowInfo", "d>dddd", id, &x, &y, &width, &height) && width > 0 &&
        height > 0) {
        // The data files give positions for a screen of 1024 x 768. Only the position is scaled, not the
        // size, because bitmaps and texts don't grow with the screen.
        const UIWindowRect rect{std::clamp(x * m_screenWidth / 1024, 0, std::max(0, m_screenWidth - width)),
                                std::clamp(y * m_screenHeight / 768, 0, std::max(0, m_screenHeight - height)),
                                width, height};
        return OpenNewWindow(*row, &rect);
    }
    return OpenNewWindow(*row);
}

UIWindow* UIWindowMgr::Reopen(const UIWindowRow& row, UIWindow* window) {
    UIWindow* const typed = m_focus->GetTypingTarget();
    const bool comesUp = !window->IsShown();
    MoveToTop(window);
    MarkAsLastOpened(window);
    window->SetShow(true);
    if (row.opened != nullptr) row.opened(*window, false);
    KeepVisible(typed);
    if (comesUp && window->IsQuestion()) PlaceQuestion(static_cast<UIFrameWnd&>(*window));
    return window;
}

std::unique_ptr<UIWindow> UIWindowMgr::BuildWindow(const UIWindowRow& row, const UIWindowRect* place) const {
    const auto onScreen = [this](UICoord x, UICoord y, int width, int height) {
        return UIWindowRect{x.GetPositionOnScreen(m_screenWidth, 640),
                            y.GetPositionOnScreen(m_screenHeight, 480), width, height};
    };
    const WndInfoRow* const layout = row.layout;
    UIWindowRect rect = place != nullptr    ? *place
                        : layout != nullptr ? onScreen(layout->x, layout->y, layout->w, layout->h)
                                            : onScreen(row.x, row.y, row.width, row.height);
    if (row.arrange != nullptr) row.arrange(rect);
    auto window = row.make();
    window->SetId(row.id);
    window->m_row = &row;
    window->Create(rect.width, rect.height);
    window->Move(rect.x, rect.y);
    return window;
}

// What a question from another player should leave visible, if possible. The most important kind comes first.
enum ProtectedKind { kTypedTextBox, kAwaitedAnswer, kOtherQuestion, kNpcDialogue, kProtectedKinds };

static ProtectedKind GetProtectedKind(const UIWindow& window) {
    if (window.IsQuestion()) return kOtherQuestion;
    if (!window.HasTrait(kAwaitsAnswer)) return kProtectedKinds;
    return window.Id() == kSayDialogWnd ? kNpcDialogue : kAwaitedAnswer;
}

UIWindow* UIWindowMgr::OpenNewWindow(const UIWindowRow& row, const UIWindowRect* place) {
    UIWindow* const typed = m_focus->GetTypingTarget();
    UIWindow* window = AddWindow(BuildWindow(row, place), row.layer);
    window->m_isOpenedByServer = m_focus->IsServerAction();
    m_openIds.insert(row.id);
    if (row.owner != UIWindowRow::kNoOwner) window->SetOwner(GetWindow(row.owner));
    // Windows that belong to the new window may already be open. They get their owner now.
    for (UIWindow* other : ListWindows()) {
        if (other->m_row != nullptr && other->m_row->owner == row.id) other->SetOwner(window);
    }
    if (row.layout != nullptr)
        window->UseLayout(*m_layouts->Find(row.layout->name));
    else
        m_layouts->RestorePosition(*window);
    if (row.opened != nullptr) row.opened(*window, true);
    KeepVisible(typed);
    if (window->IsQuestion()) PlaceQuestion(static_cast<UIFrameWnd&>(*window));
    if (GetProtectedKind(*window) == kAwaitedAnswer) MoveQuestionsAwayFrom(*window);
    return window;
}

bool UIWindowMgr::BlocksPlayer() const {
    return std::ranges::any_of(m_windows, [](const auto& window) { return window->HasTrait(kBlocksPlayer); });
}

std::vector<int> UIWindowMgr::WindowIds() const {
    std::vector<int> ids;
    for (const UIWindowRow* row : m_rows) ids.push_back(row->id);
    return ids;
}

UIWindow* UIWindowMgr::GetWindow(int id) const {
    if (const UIWindowAlias* alias = FindAlias(id)) return alias->get();
    const auto window = std::ranges::find(m_windows, id, &UIWindow::Id);
    return window == m_windows.end() ? nullptr : window->get();
}

bool UIWindowMgr::DeleteWindow(int id) {
    return (m_modal == nullptr || GetReplayMgr().IsInPlayback()) && CloseWindow(id);
}

bool UIWindowMgr::CloseWindow(int id) {
    if (const UIWindowAlias* alias = FindAlias(id)) return alias->close();
    UIWindow* const window = GetWindow(id);
    PostDelete(window);
    return window != nullptr;
}

void UIWindowMgr::RepeatClosing(int id, int key) {
    for (UIWindow* window : ListWindows()) {
        if (window->Id() == id && window->GetReplayKey() == key && window->m_isOpenedByServer)
            PostDelete(window);
    }
}

void UIWindowMgr::SetWindowShow(int id, bool show) {
    const CReplayMgr& replay = GetReplayMgr();
    if (replay.IsInPlayback()) {
        if (id == kNewChatWnd && show && !replay.HasOption(kReplayChat)) return;
        // Hiding the shortcut bars would also hide them in the player's next game.
        if (id == kShortCutWnd && !replay.HasOption(kReplayShortcut)) return;
    }
    if (id == kShortCutWnd) {
        g_session.m_options.showsShortcutBars = show;
        SetWindowShow(kQuickSlotWnd, show);
    }
    UIWindow* window = GetWindow(id);
    // The shortcut bars also exist while they are hidden, so that their keys work.
    if (window == nullptr && (show || id == kShortCutWnd)) window = MakeWindow(id);
    if (window == nullptr) return;
    if (show && !window->IsShown()) MarkAsLastOpened(window);
    window->SetShow(show);
}

// --- The list of windows

void UIWindowMgr::InsertWindow(std::unique_ptr<UIWindow> window, UILayer layer) {
    const bool isSign = layer == UILayer::Signs;
    window->SetLayer(layer);
    if (!isSign) MarkAsLastOpened(window.get());
    m_windows.insert(isSign ? m_windows.begin() : m_windows.end(), std::move(window));
}

std::vector<UIWindow*> UIWindowMgr::ListWindows() const {
    std::vector<UIWindow*> windows;
    windows.reserve(m_windows.size());
    for (const auto& window : m_windows) windows.push_back(window.get());
    return windows;
}

void UIWindowMgr::MarkAsLastOpened(UIWindow* window) {
    std::erase(m_opened, window);
    m_opened.push_back(window);
    window->m_openedAt = timeGetTime();
}

void UIWindowMgr::ActivateWindow(UIWindow* window) {
    MoveToTop(window);
    // Escape closes the last window in `m_opened`. If that is a question, Escape refuses it. But the player
    // is now using this window, and not the questions that were opened after it. So the questions are moved
    // before this window, and Escape closes this window first. If this window is a question itself, it
    // becomes the last one.
    const auto isLeft = [window](const UIWindow* other) {
        const bool asks = other->IsQuestion() || other->HasTrait(kAwaitsAnswer);
        return other != window && (asks || window->IsQuestion());
    };
    std::stable_partition(std::ranges::find(m_opened, window), m_opened.end(), isLeft);
}

void UIWindowMgr::MoveToTop(UIWindow* window) {
    const auto it = std::ranges::find(m_windows, window, &std::unique_ptr<UIWindow>::get);
    if (it != m_windows.end()) std::rotate(it, it + 1, m_windows.end());
    for (UIWindow* other : ListWindows()) {
        if (other->m_owner == window) MoveToTop(other);
    }
}

std::vector<UIWindow*> UIWindowMgr::ListByDepth() const {
    std::vector<UIWindow*> windows = ListWindows();
    std::ranges::stable_sort(windows, {}, &UIWindow::Layer);
    return windows;
}

bool UIWindowMgr::IsAlive(const UIWindow* window) const {
    return std::ranges::any_of(m_windows, [&](const auto& w) { return w.get() == window; });
}

// Returns whether `other` covers the whole window. Questions of other players don't count, because they move
// away instead.
static bool Covers(const UIWindow& other, const UIWindow& window) {
    if (!other.IsFrameWnd() || !other.IsShown() || !other.ShouldDoHitTest() || other.IsQuestion())
        return false;
    const platform::Rect above = other.ScreenRect(), below = window.ScreenRect();
    return above.left <= below.left && above.top <= below.top && above.right >= below.right &&
           above.bottom >= below.bottom;
}

bool UIWindowMgr::IsVisible(const UIWindow* window) const {
    if (window == nullptr || !window->IsDisplayed()) return false;
    const std::vector<UIWindow*> windows = ListByDepth();
    for (const UIWindow* above : std::views::reverse(windows)) {
        if (window->IsDescendantOf(above)) break;
        if (Covers(*above, *window)) return false;
    }
    return true;
}

// A window that the server opens must not cover the text box in which the player is typing.
void UIWindowMgr::KeepVisible(UIWindow* typed) {
    const bool isStillTyped = typed != nullptr && typed == m_focus->GetHolder();
    if (isStillTyped && m_focus->IsServerAction() && !IsVisible(typed)) MoveToTop(typed->GetTopLevelWindow());
}

// --- Questions of other players

static int GetSharedArea(const platform::Rect& one, const platform::Rect& other) {
    const int width = std::min(one.right, other.right) - std::max(one.left, other.left);
    const int height = std::min(one.bottom, other.bottom) - std::max(one.top, other.top);
    return std::max(width, 0) * std::max(height, 0);
}
static bool Overlap(const platform::Rect& one, const platform::Rect& other) {
    return GetSharedArea(one, other) > 0;
}

std::vector<UIFrameWnd*> UIWindowMgr::ListQuestions() const {
    auto questions = GetWindows<UIFrameWnd>();
    std::erase_if(questions, [](const UIWindow* w) { return !w->IsShown() || !w->IsQuestion(); });
    return questions;
}

// Moves the rectangle away from the cursor. Otherwise the player's next click could answer a question that
// has just appeared.
static platform::Rect MoveBesideCursor(const platform::Rect& place) {
    constexpr int kRoom = 8;  // The distance that the question keeps from the cursor, in pixels.
    const int left = g_mouse.X() - kRoom, right = g_mouse.X() + kRoom;
    if (!Overlap(place, {left, g_mouse.Y() - kRoom, right, g_mouse.Y() + kRoom})) return place;
    const int x = right + place.Width() <= g_windowMgr.ScreenWidth() ? right : left - place.Width();
    return {x, place.top, x + place.Width(), place.bottom};
}

// Moves the question to where it covers least. Questions are always above other windows, so the player
// couldn't bring the covered ones to the front.
void UIWindowMgr::PlaceQuestion(UIFrameWnd& question) {
    std::vector<std::pair<ProtectedKind, platform::Rect>> taken;
    if (const UIWindow* const entry = m_focus->GetTypingTarget())
        taken.emplace_back(kTypedTextBox, entry->ScreenRect());
    for (const UIWindow* other : GetWindows<UIFrameWnd>()) {
        const ProtectedKind what = GetProtectedKind(*other);
        if (other != &question && other->IsShown() && what != kProtectedKinds)
            taken.emplace_back(what, other->ScreenRect());
    }
    const platform::Rect start = question.ScreenRect();
    const int width = start.Width(), height = start.Height();
    const int right = m_screenWidth - width, bottom = m_screenHeight - height;
    std::vector<int> columns{start.left, 0, right}, rows{start.top};
    for (const auto& [what, other] : taken) {
        columns.insert(columns.end(), {other.right, other.left - width});
        rows.insert(rows.end(), {other.bottom, other.top - height});
    }
    rows.insert(rows.end(), {0, bottom});
    std::vector<platform::Rect> places{MoveBesideCursor(start)};
    for (const int x : columns) {
        for (const int y : rows) {
            const bool isOnScreen = x >= 0 && x <= right && y >= 0 && y <= bottom;
            if (isOnScreen) places.push_back(MoveBesideCursor({x, y, x + width, y + height}));
        }
    }
    const auto getHidden = [&](const platform::Rect& place) {
        std::array<int, kProtectedKinds> areas{};
        for (const auto& [what, other] : taken) areas[what] += GetSharedArea(place, other);
        return areas;
    };
    const platform::Rect place = *std::ranges::min_element(places, {}, getHidden);
    if (place == start) return;
    question.Move(place.left, place.top);
    question.SetPositionTemporary();
    question.m_openedAt = timeGetTime();  // The player has to find and read the question again.
}

void UIWindowMgr::MoveQuestionsAwayFrom(const UIWindow& entry) {
    for (UIFrameWnd* question : ListQuestions()) {
        if (Overlap(question->ScreenRect(), entry.ScreenRect())) PlaceQuestion(*question);
    }
}

// --- Closing windows

void UIWindowMgr::PostDelete(UIWindow* window) {
    if (window == nullptr || !IsAlive(window)) return;
    const UIWindowRow* const row = window->m_row;
    // Records that the player has closed the window. In a playback, the server's packets open it again, but
    // nothing else would close it.
    if (row != nullptr && !row->RecordsButtons() && !m_focus->IsServerAction())
        window->SaveButtonEventToReplay(kIdClose, window->GetReplayKey());
    std::vector<UIWindow*> owned = ListWindows();
    std::erase_if(owned, [&](const UIWindow* other) { return other->m_owner != window; });
    if (window->IsQuestion()) {
        // The player couldn't read the questions that this one was covering, so they count as just opened.
        for (UIWindow* other : ListQuestions()) {
            if (other != window && Overlap(other->ScreenRect(), window->ScreenRect()))
                MarkAsLastOpened(other);
        }
    }
    Remove(window);
    for (UIWindow* other : owned) PostDelete(other);
    if (row == nullptr) return;
    m_openIds.erase(row->id);
    if (row->closed != nullptr) row->closed();
}

void UIWindowMgr::Remove(UIWindow* window) {
    window->StoreInfo();
    // Search only now, because `StoreInfo` may have changed the list.
    const auto it = std::ranges::find(m_windows, window, &std::unique_ptr<UIWindow>::get);
    if (it == m_windows.end()) return;
    auto removed = std::move(*it);
    m_windows.erase(it);
    DeleteLater(std::move(removed));
}

void UIWindowMgr::DeleteLater(std::unique_ptr<UIWindow> window) {
    const bool hadFocus =
        m_focus->GetHolder() != nullptr && m_focus->GetHolder()->IsDescendantOf(window.get());
    window->NotifyDestroyed();
    OnWindowClosed(window.get());
    m_pendingDeletions.push_back(std::move(window));
    if (hadFocus) m_focus->RestorePrevious();
}

void UIWindowMgr::RunPendingDeletions() {
    // If a window has opened a modal box, one of the window's functions is still running. So windows that are
    // older than the box aren't deleted before the box is closed.
    const auto due = std::ranges::partition(m_pendingDeletions,
                                            [&](const auto& w) { return w->m_modalDepth < m_modalDepth; });
    // Remove the windows from the list before they are deleted, because their destructors may close other
    // windows.
    const std::vector<std::unique_ptr<UIWindow>> deleted(std::make_move_iterator(due.begin()),
                                                         std::make_move_iterator(due.end()));
    m_pendingDeletions.erase(due.begin(), due.end());
}

void UIWindowMgr::OnWindowClosed(const UIWindow* window) {
    const auto forget = [&](auto*& pointer) {
        if (pointer != nullptr && pointer->IsDescendantOf(window)) pointer = nullptr;
    };
    forget(m_modal);
    m_mouse->OnWindowClosed(window);
    m_focus->OnWindowClosed(window);
    for (const auto& other : m_windows) forget(other->m_owner);
    std::erase(m_opened, window);
    std::erase(m_waitingForName, window);
    g_snapMgr.OnWindowClosed(window);
}

void UIWindowMgr::RemoveWindows(bool (*stays)(const UIWindow&)) {
    for (UIWindow* window : ListWindows()) {
        if (IsAlive(window) && !stays(*window)) Remove(window);
    }
}

void UIWindowMgr::RemoveAllWindowsExceptChat() {
    RemoveWindows([](const UIWindow& window) { return window.HasTrait(kStaysOnMapChange); });
}

void UIWindowMgr::RemoveAllWindows() {
    RemoveWindows([](const UIWindow&) { return false; });
    m_openIds.clear();
}

// --- Mouse

CursorOver UIWindowMgr::ProcessInput() {
    RunPendingDeletions();
    m_focus->Update();
    return m_mouse->Process();
}

UIWindow* UIWindowMgr::FindWindowAt(int& x, int& y) const {
    const std::vector<UIWindow*> windows = ListByDepth();
    for (UIWindow* window : std::views::reverse(windows)) {
        if (m_modal != nullptr && window != m_modal) continue;
        int localX = x - window->X();
        int localY = y - window->Y();
        if (UIWindow* found = window->FindWindowAt(localX, localY)) {
            x = localX;
            y = localY;
            return found;
        }
    }
    return nullptr;
}

void UIWindowMgr::UpdateMouseCursor() {
    int x = g_mouse.X(), y = g_mouse.Y();
    if (m_mouse->GetCapture() != nullptr) return;
    if (UIWindow* target = FindWindowAt(x, y)) target->OnMouseShape(x, y);
}

bool UIWindowMgr::DropOnWindow(int x, int y, const DragRecord& drag) {
    int localX = x, localY = y;
    UIWindow* const target = FindWindowAt(localX, localY);
    if (target == nullptr) return false;
    const DragRecord dropped = drag;  // A copy, because the game mode clears its record when the drag ends.
    UIWindow* const window = target->GetTopLevelWindow();
    window->SaveItemEventToReplay(x - window->X(), y - window->Y(), dropped, window->Id());
    target->DragAndDrop(localX, localY, dropped);
    return true;
}
