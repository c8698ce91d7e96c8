// The one owner of all windows: makes them by id, hands them the mouse and the keyboard, draws them in order,
// runs modal boxes, and keeps their places over a restart.
//
// Whoever opens a modal box keeps ids, not pointers, across it: the box runs frames, and packets change the
// lists of items, skills, members and windows meanwhile. Read what is needed before, and look it up anew
// after.
#pragma once

#include <cstdint>
#include <list>
#include <map>
#include <memory>
#include <set>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "ui/window.h"
#include "ui/window_types.h"

class CSurface;
class UIEditCtrl;
class UIFrameWnd;
struct HotKeyInfo;
namespace platform {
struct Event;
class Window;
}  // namespace platform

enum BoxType : int {
    kBoxOk = 0,
    kBoxOkSecond = 1,  // OK, and a second button (`kIdSecondButton`)
    kBoxYesNo = 2,
};

// What the cursor was over when the windows had their input.
enum class CursorOver { World, Window, ClearWindow };  // the last lets the world see the click, too

class UIWindowMgr {
public:
    UIWindowMgr();
    ~UIWindowMgr();

    // ---- Start and end (window_mgr.cpp, layouts.cpp, focus.cpp)

    void RegisterWindows(UIWindowRows rows);  // which outlive the manager
    void RegisterAliases(std::span<const UIWindowAlias> aliases);
    void RegisterLayouts(std::span<const WndInfoRow> rows);
    void SetScreenSize(int width, int height);
    int ScreenWidth() const { return m_screenWidth; }
    int ScreenHeight() const { return m_screenHeight; }
    // The program's window: its text input is on while an entry has the focus. Null: there is none.
    void SetMainWindow(platform::Window* window);
    // When the program ends, before resources and textures go: deletes all windows and saves the layout.
    void End();

    // Layout records are loaded once after all rows are registered, and saved when the program ends.
    void LoadLayout();
    void SaveLayout();
    void SetDefaultLayout();
    WndInfo* GetLayout(std::string_view name);  // null: no such record
    void KeepPlace(const UIWindow& window);     // of one without a record, which the player has moved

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
    // all of that class, bottom first.
    template <typename T>
    T* MakeAnother(int id, const UIWindowRect* place = nullptr) {
        return dynamic_cast<T*>(OpenRow(*FindRow(id), place));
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
    bool HoldsPlayer() const;            // by an open window with that trait
    std::vector<int> WindowIds() const;  // all that `MakeWindow` can make

    // ---- The list, bottom first (window_mgr.cpp)

    template <typename T>
    T* AddWindow(std::unique_ptr<T> window) {
        T* added = window.get();
        TakeWindow(std::move(window), true);
        return added;
    }
    template <typename T>
    T* AddWindowBottom(std::unique_ptr<T> window) {  // under all others
        T* added = window.get();
        TakeWindow(std::move(window), false);
        return added;
    }
    void MoveToTop(UIWindow* window);  // with those that belong to it above it
    // Closes a top-level window, and those that belong to it. It is out of sight at once, and deleted at the
    // start of the next input pass. Null does nothing: who keeps a window for long keeps a `UIRef`.
    void PostDelete(UIWindow* window);
    bool IsAlive(const UIWindow* window) const;  // a top-level window that is not to be deleted
    void RemoveAllWindowsExceptChat();
    void RemoveAllWindows();
    const std::vector<std::unique_ptr<UIWindow>>& Windows() const { return m_windows; }

    // ---- Each frame (input.cpp, drawing.cpp)

    CursorOver ProcessInput();  // what began in a window stays there until the button is up
    bool IsWheelUsed() const { return m_isWheelUsed; }  // by a window, in the last input pass
    void Render();
    void SetWallPaper(const CBitmapRes* bitmap);  // null: none
    void DrawWallPaper();
    void UpdateMouseCursor();  // asks the window under the cursor for its shape
    bool DropOnWindow(int x, int y, const DragRecord& drag);  // false: no window there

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

    // ---- Focus (focus.cpp)

    // Who takes what is typed; null: nobody. While another window covers it, it keeps the focus but gets
    // nothing: keys go to the windows that are in sight.
    void SetFocusEdit(UIWindow* window);
    UIWindow* GetFocusEdit() const { return m_focus; }
    // The player is done with an entry, or with all of a window: whoever had the focus before gets it, at
    // last the chat. What closes or is hidden does this by itself.
    void GiveBackFocus(const UIWindow* done);

    // What happens while one of these lives is the server's doing. No window that opens then takes the focus
    // from an entry in which the player types, or covers it.
    class ByServer {
    public:
        ByServer();
        ~ByServer();
        ByServer(const ByServer&) = delete;
        ByServer& operator=(const ByServer&) = delete;

    private:
        bool m_before;
    };

    // ---- Capture (input.cpp)

    void SetCapture(UIWindow* window) { m_capture = window; }  // gets all of the mouse until it is released
    UIWindow* GetCapture() const { return m_capture; }
    void ReleaseCapture() { m_capture = nullptr; }
    UIWindow* GetHovered() const { return m_hovered; }

    // ---- The keyboard (keys.cpp, hot_keys.cpp)

    // Every event of the program's window: typed text and keys go where they belong.
    void OnEvent(const platform::Event& event);
    void OnKeyDown(int key);
    enum KeyKind {
        kKeyEscapeKind = 0,
        kKeyIgnored = 1,
        kKeyModifierAlone = 2,
        kKeyNotBindable = 3,
        kKeyCombo = 4
    };
    // Keeps the key and the one modifier that is held with it, and tells what kind of input they are.
    KeyKind MakeKeyCombo(int key);
    int GetComboKey() const { return m_comboKey; }
    int GetComboModifier() const { return m_comboModifier; }
    void OnEnterKey();
    bool RunHotKeyBehavior(int behavior);  // false: no such behaviour

    // ---- Drawing anew (drawing.cpp)

    void InvalidateAllWindows();
    void AddUniqueToList(UIWindow* window);  // it waits for a character's name
    void InvalidateQueued();                 // those that wait

    // ---- The settings file (saved_slots.cpp)

    void LoadShortcutItems();
    void SaveShortcutItems();
    void LoadSkillUseLevels();
    void SaveSkillUseLevels();

    // ---- Replay (replay_state.cpp)

    std::vector<std::uint8_t> GetReplayWindowChunks();
    std::vector<std::uint8_t> GetReplaySettingsChunks();
    std::vector<std::uint8_t> GetReplayEmptyChunks();
    // Each gives the position after its list, or -1 when the bytes hold no such list.
    int ReadReplayWindowChunks(std::span<const std::uint8_t> bytes);
    int ReadReplaySettingsChunks(std::span<const std::uint8_t> bytes);

private:
    // window_mgr.cpp
    friend class UIWindow;
    void TakeWindow(std::unique_ptr<UIWindow> window, bool onTop);
    std::vector<UIWindow*> ListWindows() const;  // to walk over while they open and close others
    void NoteOpened(UIWindow* window);
    void Raise(UIWindow* window);
    void Remove(UIWindow* window);  // without what its row does at closing
    std::unique_ptr<UIWindow> BuildRow(const UIWindowRow& row, const UIWindowRect* place = nullptr) const;
    void PutBack(UIWindow& window) const;  // where `KeepPlace` saw it (layouts.cpp)
    UIWindow* OpenRow(const UIWindowRow& row, const UIWindowRect* place = nullptr);
    UIWindow* Reopen(const UIWindowRow& row, UIWindow* window);
    const UIWindowRow* FindRow(int id) const;
    const UIWindowAlias* FindAlias(int id) const;
    void RemoveWindows(bool (*stays)(const UIWindow&));
    void Bury(std::unique_ptr<UIWindow> window);  // out of sight at once, deleted at the next input pass
    void DeleteBuried();
    void KeepOnTop(const UIWindow* added);
    void Forget(const UIWindow* window);  // nothing points to it or what it holds any longer

    // input.cpp
    UIWindow* FindWindowAt(int& x, int& y) const;  // from the screen to the window
    UIWindow* FindTarget(int& x, int& y) const;    // the same, or the one that has captured the mouse
    void TellMouse(UIWindow* target, int x, int y);
    bool IsSameClick(UIWindow* top);
    static bool IsTooNew(const UIWindow& window);  // what is pressed now wasn't meant for it
    void PressLeft(UIWindow* target, int x, int y, bool isDouble);
    void PressRight(UIWindow& target, int x, int y, bool isDouble);
    bool IsMeantFor(const UIWindow& target) const;  // the left button's release
    void MoveMouse(UIWindow* target, int x, int y, bool isButtonDown);
    void LetGo();  // of what is held, as if the button came up beside it

    // focus.cpp
    static bool IsDisplayed(const UIWindow& window);
    bool IsInSight(const UIWindow* window) const;
    UIEditCtrl* GetEntry() const;  // that takes what is typed now
    bool IsTyping() const;
    bool IsTalkLine(const UIEditCtrl& edit) const;
    static bool HasEntries(const UIWindow& window);
    UIWindow* GetGuarded() const;  // the entry that what opens now must not cover
    void Uncover(UIWindow* guarded);
    void FocusLast();
    bool FocusNext();
    void StartInput();  // for the window that has got the focus, or for none
    void FollowFocus();

    // keys.cpp
    UIWindow* FindForKey(UIWindowTrait trait) const;
    UIWindow* FindForEnter() const;
    bool HearsEnter(const UIWindow& window) const;
    bool SendKey(UIWindowTrait trait, UIKey key);
    bool OnArrowKey(int key);
    bool OnCommonKey(int key);
    bool OnWorldMapKey(int buttonId);
    bool OnHotKey(int key);                             // hot_keys.cpp
    void ShowCandidates(const platform::Event& event);  // the input method's list

    // escape.cpp
    void OnEscapeKey();
    bool CloseLastWindow();
    bool Leave(UIWindow& window);

    std::vector<const UIWindowRow*> m_rows;
    std::vector<const UIWindowAlias*> m_aliases;
    std::list<WndInfo> m_layouts;                 // windows keep pointers into it
    std::map<int, std::pair<int, int>> m_places;  // of windows without a record, by id

    std::vector<std::unique_ptr<UIWindow>> m_windows;
    std::vector<std::unique_ptr<UIWindow>> m_buried;
    std::vector<UIWindow*> m_opened;  // the one opened last at the end
    std::set<int> m_openIds;
    std::vector<UIWindow*> m_waitingForName;
    int m_screenWidth = 640, m_screenHeight = 480;
    platform::Window* m_mainWindow = nullptr;
    std::unique_ptr<CSurface> m_wallPaper;
    int m_wallPaperWidth = 0, m_wallPaperHeight = 0;

    UIWindow* m_focus = nullptr;
    std::vector<UIWindow*> m_hadFocus;  // before, the last one at the end
    bool m_isByServer = false;
    UIWindow* m_capture = nullptr;
    UIWindow* m_hovered = nullptr;
    UIWindow* m_pressed = nullptr;  // where the left button went down
    bool m_beganInWindow = false;   // that was in a window, which may have gone
    UIWindow* m_rightPressed = nullptr;
    UIWindow* m_clicked = nullptr;     // the top-level window of the last press
    int m_clickX = 0, m_clickY = 0;    // where that was, on the screen
    UIWindow* m_listOpener = nullptr;  // what was pressed to open the drop-down list
    int m_lastX = -1, m_lastY = -1;
    bool m_isWheelUsed = false;

    UIWindow* m_modal = nullptr;
    UIWindow* m_focusBefore = nullptr;  // gets the focus back after the modal box
    int m_modalAnswer = 0;
    int m_modalDepth = 0;

    int m_comboKey = 0, m_comboModifier = 0;
    bool m_ignoresNextText = false;  // it belongs to a key that did something else
    int m_heldKey = 0;               // the one pressed last, until it is released
    bool m_isRepeated = false;       // the key goes on by itself: what opens, closes or confirms waits
};

extern UIWindowMgr g_windowMgr;
