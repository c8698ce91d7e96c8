// Owns all windows: creates them by id, keeps them in order, draws them, and runs modal boxes. The focus, the
// mouse, the keyboard and the saved positions have their own classes.
//
// A modal box runs frames while it is open, and packets may change all lists of items, skills, members and
// windows meanwhile. So don't keep pointers while a box is open. Keep ids, and search for the objects again
// afterwards.
#pragma once

#include <cstdint>
#include <memory>
#include <set>
#include <span>
#include <string>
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
    kBoxOkSecond = 1,  // OK, and a second button (`kIdSecondButton`).
    kBoxYesNo = 2,
};

class UIWindowMgr {
public:
    UIWindowMgr();
    ~UIWindowMgr();

    // ---- Start and end (window_mgr.cpp)

    // Each row describes a window (see `UIWindowRow`). The rows must exist as long as the manager.
    void RegisterWindows(UIWindowRows rows);
    void RegisterAliases(std::span<const UIWindowAlias> aliases);
    void SetScreenSize(int width, int height);
    int ScreenWidth() const { return m_screenWidth; }
    int ScreenHeight() const { return m_screenHeight; }
    // Deletes all windows and saves their positions. Call this when the program ends, before resources and
    // textures are freed.
    void Shutdown();

    UILayouts& Layouts() { return *m_layouts; }  // The saved positions and sizes of windows.

    // ---- Opening and closing windows by id (window_mgr.cpp)

    // Opens a window, or shows it and brings it to the front if it is open. Returns null if there is no row
    // with this id, or if the window can't be opened now.
    UIWindow* MakeWindow(int id);
    template <typename T>
    T* MakeWindow(int id) {
        return dynamic_cast<T*>(MakeWindow(id));
    }
    UIWindow* MakeLuaWindow(int id);    // Takes the position and size from the Lua data files.
    UIWindow* GetWindow(int id) const;  // Returns null if the window isn't open.
    template <typename T>
    T* GetWindow(int id) const {
        return dynamic_cast<T*>(GetWindow(id));
    }
    // Opens one more window with this id, even if others are open. Without `place`, the position in its row
    // is used.
    template <typename T>
    T* MakeAnother(int id, const UIWindowRect* place = nullptr) {
        return dynamic_cast<T*>(OpenNewWindow(*FindRow(id), place));
    }
    // Returns all windows of this class. The one that the player has used last is at the end.
    template <typename T>
    std::vector<T*> GetWindows() const {
        std::vector<T*> found;
        for (const auto& window : m_windows) {
            if (auto* one = dynamic_cast<T*>(window.get())) found.push_back(one);
        }
        return found;
    }
    // Closes a window because of something that the player has done. Does nothing while a modal box is open,
    // except in a playback: there, a box stays open longer than it did for the recorded player. Returns
    // whether the window was open.
    bool DeleteWindow(int id);
    // Closes a window because of something that the server has sent, even while a modal box is open. Returns
    // whether the window was open.
    bool CloseWindow(int id);
    // Closes a window in a playback, because the recorded player has closed it (see `PostDelete`). Windows
    // that the viewer has opened stay open. `key` is the window's `GetReplayKey`.
    void RepeatClosing(int id, int key);
    // Sends a request to a window, and returns the result. If the window isn't open, the result is 0 or
    // empty.
    template <typename Result, typename... Args>
    Result Ask(int id, RequestTo<UIWindow, Result, Args...> request,
               std::type_identity_t<Args>... args) const {
        UIWindow* window = GetWindow(id);
        return window == nullptr ? Result() : ::Ask(*window, request, std::move(args)...);
    }
    void ToggleWindow(int id) {
        if (!DeleteWindow(id)) MakeWindow(id);
    }
    void SetWindowShow(int id, bool show);  // Opens the window first if it has to be shown.
    // Returns whether the window is open, or was closed only by a change of the map.
    bool WasOpen(int id) const { return m_openIds.contains(id); }
    bool BlocksPlayer() const;           // Returns whether an open window has the trait `kBlocksPlayer`.
    std::vector<int> WindowIds() const;  // Returns the ids of all windows that `MakeWindow` can open.
    const UIWindowRow* FindRow(int id) const;  // Returns null if there is no row with this id.

    // ---- The list of windows. The one that the player has used last is at the end (window_mgr.cpp)

    template <typename T>
    T* AddWindow(std::unique_ptr<T> window, UILayer layer = UILayer::Windows) {
        T* added = window.get();
        InsertWindow(std::move(window), layer);
        return added;
    }
    // Moves the window to the top of its layer, and the windows that it owns above it.
    void MoveToTop(UIWindow* window);
    // Call this when the player begins to use a window, for example by clicking it. Moves the window to the
    // top. The next Escape then closes this window, and not a question that was opened after it.
    void ActivateWindow(UIWindow* window);
    // Closes a window without a parent, and the windows that it owns. It disappears at once, and is deleted
    // at the start of the next `ProcessInput`. Does nothing if `window` is null. To keep a pointer to a
    // window that may be closed, use `UIRef`.
    void PostDelete(UIWindow* window);
    // Returns whether this is a window without a parent that hasn't been closed.
    bool IsAlive(const UIWindow* window) const;
    // Returns whether the window is displayed, and no other window covers it completely.
    bool IsVisible(const UIWindow* window) const;
    // Moves questions from other players away from this window or text box.
    void MoveQuestionsAwayFrom(const UIWindow& entry);
    void RemoveAllWindowsExceptChat();
    void RemoveAllWindows();
    const std::vector<std::unique_ptr<UIWindow>>& Windows() const { return m_windows; }
    // Returns the windows in the order in which they are drawn, the lowest first.
    std::vector<UIWindow*> ListByDepth() const;
    // The windows in the order in which they were opened. Escape closes the last one.
    const std::vector<UIWindow*>& ListByOpeningTime() const { return m_opened; }

    // ---- Drawing (drawing.cpp)

    void Render();
    void SetWallPaper(const CBitmapRes* bitmap);  // Null removes the wallpaper.
    void DrawWallPaper();

    // ---- Modal boxes (modal.cpp)

    // Shows any message or question, not only errors, and runs frames until the player answers. Returns the
    // id of the clicked button: `kIdOk`, `kIdYes`, `kIdNo` or `kIdSecondButton`. Returns `kIdOk` if the
    // program ends. Returns `kIdCancel` if another modal box is open, or if the mode ends before an answer.
    int ErrorMsg(const std::string& text, BoxType type = kBoxOk, std::uint32_t autoCloseMs = 0,
                 const std::string& title = "메시지");
    // Runs any window as a modal box. Returns the id that the window passes to `SetModalAnswer`.
    int DoModal(std::unique_ptr<UIWindow> window);
    int DoModalEmailBox();
    bool IsModalOpen() const { return m_modal != nullptr; }
    UIWindow* GetModal() const { return m_modal; }
    void SetModalAnswer(int answer) { m_modalAnswer = answer; }

    // ---- Input. To use these objects, include their headers (ui/focus.h, ui/mouse.h, ui/presses.h,
    // ui/keys.h).

    const UIFocus& Focus() const { return *m_focus; }
    UIFocus& Focus() { return *m_focus; }
    UIMouse& Mouse() { return *m_mouse; }
    UIPresses& Presses() { return *m_presses; }
    UIKeys& Keys() { return *m_keys; }

    CursorOver ProcessInput();  // Call this once per frame.
    // Returns the window or control at this position of the screen. Converts x and y to a position in it.
    UIWindow* FindWindowAt(int& x, int& y) const;
    void UpdateMouseCursor();  // Lets the window under the cursor set the cursor's shape.
    // Returns false if there is no window at this position.
    bool DropOnWindow(int x, int y, const DragRecord& drag);

    // ---- Redrawing (drawing.cpp)

    void InvalidateAllWindows();
    // Redraws the window as soon as a character's name that it waits for is known.
    void AddUniqueToList(UIWindow* window);
    void InvalidateQueued();  // Redraws the windows that wait for a character's name.

private:
    friend class UIWindow;
    void InsertWindow(std::unique_ptr<UIWindow> window, UILayer layer);
    // Returns a copy of the list. Use it in loops that open or close windows.
    std::vector<UIWindow*> ListWindows() const;
    void MarkAsLastOpened(UIWindow* window);
    void Remove(UIWindow* window);  // Closes the window without calling `UIWindowRow::closed`.
    std::unique_ptr<UIWindow> BuildWindow(const UIWindowRow& row, const UIWindowRect* place = nullptr) const;
    UIWindow* OpenNewWindow(const UIWindowRow& row, const UIWindowRect* place = nullptr);
    UIWindow* Reopen(const UIWindowRow& row, UIWindow* window);
    const UIWindowAlias* FindAlias(int id) const;
    void RemoveWindows(bool (*stays)(const UIWindow&));
    // Hides the window at once, and deletes it in the next `ProcessInput`.
    void DeleteLater(std::unique_ptr<UIWindow> window);
    void RunPendingDeletions();
    std::vector<UIFrameWnd*> ListQuestions() const;  // Returns the visible questions from other players.
    // Moves a question to where it covers least. Called when the question appears, and when it would cover
    // the text box in which the player begins to type, or a new window that waits for an answer.
    void PlaceQuestion(UIFrameWnd& question);
    // Keeps the text box in which the player was typing visible when the server opens a window.
    void KeepVisible(UIWindow* typed);
    void OnWindowClosed(const UIWindow* window);  // Removes all pointers to this window and its children.

    std::vector<const UIWindowRow*> m_rows;
    std::vector<const UIWindowAlias*> m_aliases;
    // These are pointers so that a change in one of the headers doesn't recompile every file that uses
    // windows. They are never null.
    const std::unique_ptr<UILayouts> m_layouts;
    std::vector<std::unique_ptr<UIWindow>> m_windows;
    std::vector<std::unique_ptr<UIWindow>> m_pendingDeletions;
    std::vector<UIWindow*> m_opened;  // The window that was opened last is at the end.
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
