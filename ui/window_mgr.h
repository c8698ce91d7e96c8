// The one owner of all windows: makes them by id, keeps and draws them in order, and runs modal boxes. Who
// takes what is typed, the mouse, the keyboard and the saved places are classes of their own.
//
// Whoever opens a modal box keeps ids, not pointers, across it: the box runs frames, and packets change the
// lists of items, skills, members and windows meanwhile. Read what is needed before, and look it up anew
// after.
#pragma once

#include <cstdint>
#include <memory>
#include <set>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "ui/window.h"
#include "ui/window_ids.h"

class CSurface;
class UIFocus;
class UIFrameWnd;
class UIKeys;
class UILayouts;
class UIMouse;
class UIPresses;
class UIWindowRows;
enum class CursorOver;  // ui/mouse.h
struct DragRecord;
struct UIWindowAlias;
struct UIWindowRect;

enum BoxType : int {
    kBoxOk = 0,
    kBoxOkSecond = 1,  // OK, and a second button (`kIdSecondButton`)
    kBoxYesNo = 2,
};

class UIWindowMgr {
public:
    UIWindowMgr();
    ~UIWindowMgr();

    // ---- Start and end (window_mgr.cpp)

    void RegisterWindows(UIWindowRows rows);  // which outlive the manager
    void RegisterAliases(std::span<const UIWindowAlias> aliases);
    void SetScreenSize(int width, int height);
    int ScreenWidth() const { return m_screenWidth; }
    int ScreenHeight() const { return m_screenHeight; }
    // When the program ends, before resources and textures go: deletes all windows and saves the layout.
    void Shutdown();

    UILayouts& Layouts() { return *m_layouts; }  // the saved places of windows

    // ---- Windows by id (window_mgr.cpp)

    // Null for an id without a row, and when the window may not open now.
    UIWindow* MakeWindow(int id);
    template <typename T>
    T* MakeWindow(int id) {
        return dynamic_cast<T*>(MakeWindow(id));
    }
    UIWindow* MakeLuaWindow(int id);    // its place and size are told by the Lua data files
    UIWindow* GetWindow(int id) const;  // null: not open
    template <typename T>
    T* GetWindow(int id) const {
        return dynamic_cast<T*>(GetWindow(id));
    }
    // For windows of which several may be open: one more, in the place that is given or that of its row, and
    // all of that class, that to which the player has turned last at the end.
    template <typename T>
    T* MakeAnother(int id, const UIWindowRect* place = nullptr) {
        return dynamic_cast<T*>(OpenNewWindow(*FindRow(id), place));
    }
    template <typename T>
    std::vector<T*> GetWindows() const {
        std::vector<T*> found;
        for (const auto& window : m_windows) {
            if (auto* one = dynamic_cast<T*>(window.get())) found.push_back(one);
        }
        return found;
    }
    // For the player's doings: whether one was open. Nothing closes while a modal box is up.
    bool DeleteWindow(int id) { return m_modal == nullptr && CloseWindow(id); }
    // For the server's: the same, box or not.
    bool CloseWindow(int id);
    // The window's answer to a request; the result's zero when it isn't open.
    template <typename Result, typename... Args>
    Result Ask(int id, Request<Result, Args...> request, std::type_identity_t<Args>... args) const {
        UIWindow* window = GetWindow(id);
        return window == nullptr ? Result() : ::Ask(*window, request, std::move(args)...);
    }
    void ToggleWindow(int id) {
        if (!DeleteWindow(id)) MakeWindow(id);
    }
    void SetWindowShow(int id, bool show);  // makes it when it is to be shown
    // Whether the window is open, or was when the map changed.
    bool WasOpen(int id) const { return m_openIds.contains(id); }
    bool BlocksPlayer() const;                 // by an open window with that trait
    std::vector<int> WindowIds() const;        // all that `MakeWindow` can make
    const UIWindowRow* FindRow(int id) const;  // null: there is none

    // ---- The list: that to which the player has turned last stands at the end (window_mgr.cpp)

    template <typename T>
    T* AddWindow(std::unique_ptr<T> window, UILayer layer = UILayer::Windows) {
        T* added = window.get();
        InsertWindow(std::move(window), layer);
        return added;
    }
    void MoveToTop(UIWindow* window);       // of its layer, with those that belong to it above it
    void ActivateWindow(UIWindow* window);  // the same, as the player has pressed on it
    // Closes a top-level window, and those that belong to it. It is out of sight at once, and deleted at the
    // start of the next input pass. Null does nothing: who keeps a window for long keeps a `UIRef`.
    void PostDelete(UIWindow* window);
    bool IsAlive(const UIWindow* window) const;    // a top-level window that is not to be deleted
    bool IsVisible(const UIWindow* window) const;  // it is displayed, and no other window covers all of it
    void MoveQuestionsAwayFrom(const UIWindow& entry);  // those of other players step off it
    void RemoveAllWindowsExceptChat();
    void RemoveAllWindows();
    const std::vector<std::unique_ptr<UIWindow>>& Windows() const { return m_windows; }
    std::vector<UIWindow*> ListByDepth() const;  // as they lie on the screen, bottom first
    const std::vector<UIWindow*>& Opened() const { return m_opened; }  // the one opened last at the end

    // ---- The picture (drawing.cpp)

    void Render();
    void SetWallPaper(const CBitmapRes* bitmap);  // null: none
    void DrawWallPaper();

    // ---- Modal boxes (modal.cpp)

    // Shows a box and runs frames until it is answered. Gives the id of the pressed button: `kIdOk`,
    // `kIdYes`, `kIdNo` or `kIdSecondButton`; `kIdOk` when the program ends, `kIdCancel` when another box is
    // up.
    int ErrorMsg(const std::string& text, BoxType type = kBoxOk, std::uint32_t autoCloseMs = 0,
                 const std::string& title = "메시지");
    // The same with any window: it ends with the id that the window gives `SetModalAnswer`.
    int DoModal(std::unique_ptr<UIWindow> window);
    int DoModalEmailBox();
    bool IsModalOpen() const { return m_modal != nullptr; }
    UIWindow* GetModal() const { return m_modal; }
    void SetModalAnswer(int answer) { m_modalAnswer = answer; }

    // ---- Who takes what is typed, the mouse and the keyboard. Include ui/focus.h and so on to use them.

    const UIFocus& Focus() const { return *m_focus; }
    UIFocus& Focus() { return *m_focus; }
    UIMouse& Mouse() { return *m_mouse; }
    UIPresses& Presses() { return *m_presses; }
    UIKeys& Keys() { return *m_keys; }

    CursorOver ProcessInput();                     // once a frame
    UIWindow* FindWindowAt(int& x, int& y) const;  // from the screen to the window, or the control in it
    void UpdateMouseCursor();                      // asks the window under the cursor for its shape
    bool DropOnWindow(int x, int y, const DragRecord& drag);  // false: no window there

    // ---- Drawing anew (drawing.cpp)

    void InvalidateAllWindows();
    void AddUniqueToList(UIWindow* window);  // it waits for a character's name
    void InvalidateQueued();                 // those that wait

private:
    // window_mgr.cpp
    friend class UIWindow;
    void InsertWindow(std::unique_ptr<UIWindow> window, UILayer layer);
    std::vector<UIWindow*> ListWindows() const;  // to walk over while they open and close others
    void NoteOpened(UIWindow* window);
    void Remove(UIWindow* window);  // without what its row does at closing
    std::unique_ptr<UIWindow> BuildWindow(const UIWindowRow& row, const UIWindowRect* place = nullptr) const;
    UIWindow* OpenNewWindow(const UIWindowRow& row, const UIWindowRect* place = nullptr);
    UIWindow* Reopen(const UIWindowRow& row, UIWindow* window);
    const UIWindowAlias* FindAlias(int id) const;
    void RemoveWindows(bool (*stays)(const UIWindow&));
    void DeleteLater(
        std::unique_ptr<UIWindow> window);  // out of sight at once, deleted at the next input pass
    void RunPendingDeletions();
    std::vector<UIFrameWnd*> ListQuestions() const;  // of other players, that are shown
    void PlaceQuestion(UIFrameWnd& question);        // as it comes up: then only the player moves it
    void KeepVisible(UIWindow* typed);               // the entry that had the focus before a window opened
    void OnWindowClosed(const UIWindow* window);     // nothing points to it or what it holds any longer

    std::vector<const UIWindowRow*> m_rows;
    std::vector<const UIWindowAlias*> m_aliases;
    // The parts are held by pointer so that a change in one of their headers doesn't recompile every file
    // that uses windows. They are never null.
    const std::unique_ptr<UILayouts> m_layouts;
    std::vector<std::unique_ptr<UIWindow>> m_windows;
    std::vector<std::unique_ptr<UIWindow>> m_pendingDeletions;
    std::vector<UIWindow*> m_opened;  // the one opened last at the end
    std::set<int> m_openIds;
    std::vector<UIWindow*> m_waitingForName;
    int m_screenWidth = 640, m_screenHeight = 480;
    std::unique_ptr<CSurface> m_wallPaper;
    int m_wallPaperWidth = 0, m_wallPaperHeight = 0;

    const std::unique_ptr<UIFocus> m_focus;
    const std::unique_ptr<UIMouse> m_mouse;
    const std::unique_ptr<UIPresses> m_presses;
    const std::unique_ptr<UIKeys> m_keys;

    UIWindow* m_modal = nullptr;
    int m_modalAnswer = 0;
    int m_modalDepth = 0;
};

extern UIWindowMgr g_windowMgr;
