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
#include "shell/mode_mgr.h"
#include "ui/drag_record.h"
#include "ui/frame_window.h"
#include "ui/snap.h"

CSnapMgr g_snapMgr;  // windows leave it when they are deleted: it must outlive their manager
UIWindowMgr g_windowMgr;

UIWindowMgr::UIWindowMgr() = default;

UIWindowMgr::~UIWindowMgr() {
    m_focus = {};  // what is typed may be gone by now
    m_windows.clear();
    m_buried.clear();
}

// --- Rows

void UIWindowMgr::RegisterWindows(UIWindowRows rows) {
    for (const UIWindowRow& row : rows) {
        const UIWindowRow* const known = FindRow(row.id);
        assert((known == nullptr || known == &row) && "another window has that id");
        if (known != nullptr) continue;
        m_rows.push_back(&row);
        if (row.layout != nullptr) m_layouts.Register(*row.layout);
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

void UIWindowMgr::End() {
    m_wallPaper.reset();
    RemoveAllWindows();
    while (!m_buried.empty()) DeleteBuried();
    m_focus = {};
    m_keys = {};
    m_layouts.Save();
}

// --- Windows by id

UIWindow* UIWindowMgr::MakeWindow(int id) {
    if (const UIWindowAlias* alias = FindAlias(id)) return alias->make();
    const UIWindowRow* row = FindRow(id);
    if (row == nullptr || (row->mayOpen != nullptr && !row->mayOpen())) return nullptr;
    if (row->isLuaPlaced) return MakeLuaWindow(id);
    if (UIWindow* open = GetWindow(id)) return Reopen(*row, open);
    return OpenRow(*row);
}

UIWindow* UIWindowMgr::MakeLuaWindow(int id) {
    const UIWindowRow* row = FindRow(id);
    if (row == nullptr) return nullptr;
    if (UIWindow* open = GetWindow(id)) return Reopen(*row, open);
    int x = 0, y = 0, width = 0, height = 0;
    if (g_session.m_lua != nullptr &&
        g_session.m_lua->CallLuaFunc("GetWindowInfo", "d>dddd", id, &x, &y, &width, &height) && width > 0 &&
        height > 0) {
        // The data files place it on a screen of 1024 x 768. Only the place is scaled, not the size: pictures
        // and texts in the window don't grow with the screen.
        const UIWindowRect rect{std::clamp(x * m_screenWidth / 1024, 0, std::max(0, m_screenWidth - width)),
                                std::clamp(y * m_screenHeight / 768, 0, std::max(0, m_screenHeight - height)),
                                width, height};
        return OpenRow(*row, &rect);
    }
    return OpenRow(*row);
}

UIWindow* UIWindowMgr::Reopen(const UIWindowRow& row, UIWindow* window) {
    UIWindow* const guarded = m_focus.GetGuarded();
    const bool wasSeen = window->IsShown() && !IsPartlyHidden(*window, *window);
    MoveToTop(window);
    NoteOpened(window);
    window->SetShow(true);
    if (row.opened != nullptr) row.opened(*window, false);
    KeepInSight(*window, guarded, !wasSeen);
    return window;
}

std::unique_ptr<UIWindow> UIWindowMgr::BuildRow(const UIWindowRow& row, const UIWindowRect* place) const {
    const auto onScreen = [this](UICoord x, UICoord y, int width, int height) {
        return UIWindowRect{x.On(m_screenWidth, 640), y.On(m_screenHeight, 480), width, height};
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

UIWindow* UIWindowMgr::OpenRow(const UIWindowRow& row, const UIWindowRect* place) {
    UIWindow* const guarded = m_focus.GetGuarded();
    UIWindow* window = AddWindow(BuildRow(row, place));
    m_openIds.insert(row.id);
    if (row.owner != UIWindowRow::kNoOwner) window->SetOwner(GetWindow(row.owner));
    for (UIWindow* other : ListWindows()) {  // those that came before their owner
        if (other->m_row != nullptr && other->m_row->owner == row.id) other->SetOwner(window);
    }
    if (row.layout != nullptr)
        window->UseLayout(*m_layouts.Find(row.layout->name));
    else
        m_layouts.PutBack(*window);
    if (row.opened != nullptr) row.opened(*window, true);
    KeepInSight(*window, guarded, true);
    return window;
}

bool UIWindowMgr::HoldsPlayer() const {
    return std::ranges::any_of(m_windows, [](const auto& window) { return window->HasTrait(kHoldsPlayer); });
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

bool UIWindowMgr::CloseWindow(int id) {
    if (const UIWindowAlias* alias = FindAlias(id)) return alias->close();
    UIWindow* const window = GetWindow(id);
    PostDelete(window);
    return window != nullptr;
}

void UIWindowMgr::SetWindowShow(int id, bool show) {
    const CReplayMgr& replay = GetReplayMgr();
    if (replay.IsPlaying() && show) {
        if (id == kNewChatWnd && !replay.HasOption(kReplayChat)) return;
        if (id == kShortCutWnd && !replay.HasOption(kReplayShortcut)) return;
    }
    if (id == kShortCutWnd) {
        g_session.m_options.showsShortcutBars = show;
        SetWindowShow(kQuickSlotWnd, show);
    }
    UIWindow* window = GetWindow(id);
    // The shortcut bars exist even while they are hidden: their keys still work.
    if (window == nullptr && (show || id == kShortCutWnd)) window = MakeWindow(id);
    if (window == nullptr) return;
    if (show && !window->IsShown()) NoteOpened(window);
    window->SetShow(show);
}

// --- The list

void UIWindowMgr::TakeWindow(std::unique_ptr<UIWindow> window, bool onTop) {
    UIWindow* const added = window.get();
    m_windows.insert(onTop ? m_windows.end() : m_windows.begin(), std::move(window));
    if (!onTop) return;
    NoteOpened(added);
    KeepOnTop(added);
}

std::vector<UIWindow*> UIWindowMgr::ListWindows() const {
    std::vector<UIWindow*> windows;
    windows.reserve(m_windows.size());
    for (const auto& window : m_windows) windows.push_back(window.get());
    return windows;
}

void UIWindowMgr::NoteOpened(UIWindow* window) {
    std::erase(m_opened, window);
    m_opened.push_back(window);
    window->m_openedAt = timeGetTime();
}

void UIWindowMgr::TurnTo(UIWindow* window) {
    MoveToTop(window);
    if (!window->HasTrait(kAsksSuddenly)) return;
    std::erase(m_opened, window);
    m_opened.push_back(window);
}

void UIWindowMgr::Raise(UIWindow* window) {
    const auto it = std::ranges::find(m_windows, window, &std::unique_ptr<UIWindow>::get);
    if (it != m_windows.end()) std::rotate(it, it + 1, m_windows.end());
}

void UIWindowMgr::MoveToTop(UIWindow* window) {
    Raise(window);
    for (UIWindow* other : ListWindows()) {
        if (other->m_owner == window) MoveToTop(other);
    }
    KeepOnTop(window);
}

// Only hints, which no click can reach, may lie over a modal box. No window hides the buttons of a playback.
void UIWindowMgr::KeepOnTop(const UIWindow* added) {
    if (added == m_modal) return;
    if (added->IsFrameWnd()) Raise(GetWindow(kReplayControlWnd));
    if (m_modal != nullptr && added->ShouldDoHitTest()) MoveToTop(m_modal);
}

bool UIWindowMgr::IsAlive(const UIWindow* window) const {
    return std::ranges::any_of(m_windows, [&](const auto& w) { return w.get() == window; });
}

// Whether nothing of the window would be seen below the other one.
static bool Covers(const UIWindow& other, const UIWindow& window) {
    if (!other.IsFrameWnd() || !other.IsShown() || !other.ShouldDoHitTest()) return false;
    int left = 0, top = 0;
    window.GetGlobalCoor(left, top);
    return other.X() <= left && other.Y() <= top && other.X() + other.Width() >= left + window.Width() &&
           other.Y() + other.Height() >= top + window.Height();
}

bool UIWindowMgr::IsInSight(const UIWindow* window) const {
    if (window == nullptr || !window->IsDisplayed()) return false;
    for (auto above = m_windows.rbegin(); above != m_windows.rend(); ++above) {
        if (window->IsDescendantOf(above->get())) break;
        if (Covers(**above, *window)) return false;
    }
    return true;
}

static bool Overlap(const UIWindow& one, const UIWindow& other) {
    return one.X() < other.X() + other.Width() && other.X() < one.X() + one.Width() &&
           one.Y() < other.Y() + other.Height() && other.Y() < one.Y() + one.Height();
}

std::vector<UIFrameWnd*> UIWindowMgr::ListQuestions() const {
    auto questions = GetWindows<UIFrameWnd>();
    std::erase_if(questions, [](const UIWindow* w) { return !w->IsShown() || !w->HasTrait(kAsksSuddenly); });
    return questions;
}

// What is clicked next isn't meant for a question that comes up.
static void StepFromCursor(UIFrameWnd& question) {
    constexpr int kRoom = 8;  // pixels
    const int x = g_mouse.X() - question.X(), y = g_mouse.Y() - question.Y();
    const bool isNear =
        x > -kRoom && x < question.Width() + kRoom && y > -kRoom && y < question.Height() + kRoom;
    if (!isNear) return;
    const int right = g_mouse.X() + kRoom, left = g_mouse.X() - kRoom - question.Width();
    question.Move(right + question.Width() <= g_windowMgr.ScreenWidth() ? right : left, question.Y());
}

// A question that comes up, or that would cover the entry, stands beside that, the cursor and all other
// questions; without room for it, only beside the cursor. Gives whether it had to move.
bool UIWindowMgr::StandBeside(const UIWindow* entry, UIFrameWnd& question, bool comesUp) const {
    const auto isInTheWay = [&](const UIWindow* other) {
        if (other->IsFrameWnd()) return Overlap(question, *other);
        return !other->IsDescendantOf(&question) && Covers(question, *other);
    };
    if (!comesUp && (entry == nullptr || !isInTheWay(entry))) return false;
    std::vector<const UIWindow*> others;
    if (entry != nullptr) others.push_back(entry);
    for (const UIWindow* other : ListQuestions())
        if (other != &question) others.push_back(other);

    const int x = question.X(), y = question.Y();
    std::vector<int> places{y};
    for (const UIWindow* other : others) {
        int left = 0, top = 0;
        other->GetGlobalCoor(left, top);
        places.insert(places.end(), {top + other->Height(), top - question.Height()});
    }
    std::erase_if(places,
                  [&](int top) { return top != y && (top < 0 || top + question.Height() > m_screenHeight); });
    places.push_back(y);
    for (const int place : places) {
        question.Move(x, place);
        StepFromCursor(question);
        if (std::ranges::none_of(others, isInTheWay)) break;
    }
    const bool hasMoved = question.X() != x || question.Y() != y;
    if (hasMoved) question.StandAside();
    return hasMoved;
}

bool UIWindowMgr::IsPartlyHidden(const UIWindow& question, const UIWindow& opened) const {
    for (auto above = m_windows.rbegin(); above->get() != &question; ++above) {
        const UIWindow& other = **above;
        const bool covers = other.IsFrameWnd() && other.IsShown() && other.ShouldDoHitTest();
        if (covers && &other != &opened && Overlap(other, question)) return true;
    }
    return false;
}

// A window that opens over a question opens below it, and leaves it no place on the entry that it brings.
void UIWindowMgr::KeepQuestionsAbove(UIWindow& opened) {
    const bool isList = opened.Id() == kMenuWnd || opened.Id() == kComboBoxWnd;  // open for a moment
    if (!opened.IsFrameWnd() || opened.HasTrait(kAsksSuddenly) || isList) return;
    const UIWindow* entry = m_focus.GetHolder();
    if (entry != nullptr && !entry->IsDescendantOf(&opened)) entry = nullptr;
    for (UIFrameWnd* question : ListQuestions()) {
        if (!Overlap(*question, opened)) continue;
        const bool wasSeen = !IsPartlyHidden(*question, opened);
        MoveToTop(question);
        if (!StandBeside(entry, *question, !wasSeen) && wasSeen) continue;
        NoteOpened(question);  // he sees it anew
        NoteOpened(&opened);   // Enter and Escape are still for this one
    }
}

// Neither the entry in which the player types nor what other players ask him disappears behind a window that
// the server opens. A question that would lie on the entry, or on another question, stands beside it.
void UIWindowMgr::KeepInSight(UIWindow& opened, UIWindow* guarded, bool comesUp) {
    KeepQuestionsAbove(opened);
    if (!m_focus.IsByServer()) return;
    if (guarded == nullptr || guarded != m_focus.GetHolder()) guarded = m_focus.GetGuarded();
    if (guarded != nullptr && !IsInSight(guarded)) MoveToTop(guarded->TopWindow());
    const std::vector<UIFrameWnd*> questions = ListQuestions();
    const auto raise = [this](UIWindow* question) {
        MoveToTop(question);
        NoteOpened(question);  // he sees it anew
    };
    for (UIFrameWnd* question : std::views::reverse(questions)) {  // the one that has opened first
        const bool isNew = question == &opened ? comesUp : !IsInSight(question);
        if (StandBeside(guarded, *question, isNew)) raise(question);
    }
    for (UIFrameWnd* question : questions) {
        if (!IsInSight(question)) raise(question);
    }
}

void UIWindowMgr::PostDelete(UIWindow* window) {
    if (window == nullptr || !IsAlive(window)) return;
    const UIWindowRow* const row = window->m_row;
    std::vector<UIWindow*> owned = ListWindows();
    std::erase_if(owned, [&](const UIWindow* other) { return other->m_owner != window; });
    if (window->HasTrait(kAsksSuddenly)) {
        for (UIWindow* other : ListQuestions()) {  // nobody has read what lay below it
            if (other != window && Overlap(*other, *window)) NoteOpened(other);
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
    // `StoreInfo` may have changed the list.
    const auto it = std::ranges::find(m_windows, window, &std::unique_ptr<UIWindow>::get);
    if (it == m_windows.end()) return;
    auto removed = std::move(*it);
    m_windows.erase(it);
    Bury(std::move(removed));
}

void UIWindowMgr::Bury(std::unique_ptr<UIWindow> window) {
    const bool hadFocus = m_focus.GetHolder() != nullptr && m_focus.GetHolder()->IsDescendantOf(window.get());
    window->TellDestroyed();
    Forget(window.get());
    m_buried.push_back(std::move(window));
    if (hadFocus) m_focus.FindNext();
}

void UIWindowMgr::DeleteBuried() {
    // Any window older than a modal box may have opened it, and be at work further up: it stays until the box
    // is gone.
    const auto due =
        std::ranges::partition(m_buried, [&](const auto& w) { return w->m_modalDepth < m_modalDepth; });
    // Out of the list first: a window that is deleted may close others.
    const std::vector<std::unique_ptr<UIWindow>> deleted(std::make_move_iterator(due.begin()),
                                                         std::make_move_iterator(due.end()));
    m_buried.erase(due.begin(), due.end());
}

void UIWindowMgr::Forget(const UIWindow* window) {
    const auto forget = [&](auto*& pointer) {
        if (pointer != nullptr && pointer->IsDescendantOf(window)) pointer = nullptr;
    };
    forget(m_modal);
    m_mouse.Forget(window);
    m_focus.Forget(window);
    for (const auto& other : m_windows) forget(other->m_owner);
    std::erase(m_opened, window);
    std::erase(m_waitingForName, window);
    g_snapMgr.Forget(window);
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

// --- The mouse

CursorOver UIWindowMgr::ProcessInput() {
    DeleteBuried();
    m_focus.Follow();
    return m_mouse.Process();
}

UIWindow* UIWindowMgr::FindWindowAt(int& x, int& y) const {
    for (auto window = m_windows.rbegin(); window != m_windows.rend(); ++window) {
        if (m_modal != nullptr && window->get() != m_modal) continue;
        int localX = x - (*window)->X();
        int localY = y - (*window)->Y();
        if (UIWindow* found = (*window)->FindWindowAt(localX, localY)) {
            x = localX;
            y = localY;
            return found;
        }
    }
    return nullptr;
}

void UIWindowMgr::UpdateMouseCursor() {
    int x = g_mouse.X(), y = g_mouse.Y();
    if (m_mouse.GetCapture() != nullptr) return;
    if (UIWindow* target = FindWindowAt(x, y)) target->OnMouseShape(x, y);
}

bool UIWindowMgr::DropOnWindow(int x, int y, const DragRecord& drag) {
    int localX = x, localY = y;
    UIWindow* const target = FindWindowAt(localX, localY);
    if (target == nullptr) return false;
    const DragRecord dropped = drag;  // the game mode clears its own when the drag ends
    UIWindow* const window = target->TopWindow();
    window->SaveItemEventToReplay(x - window->X(), y - window->Y(), dropped, window->Id());
    target->DragAndDrop(localX, localY, dropped);
    return true;
}
