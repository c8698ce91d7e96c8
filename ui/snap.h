// Windows that stick together. A dragged one snaps to the screen's edges and, where the player wants it, to
// other windows; those that touch the leader move with it; and what stands below a window follows when its
// height changes. All frame windows that are shown take part: none has to report its place.
#pragma once

#include <vector>

class UIFrameWnd;
class UIWindow;

class CSnapMgr {
public:
    static constexpr int kReach = 10;  // pixels

    void SetLeader(UIWindow* window) { m_leader = window; }  // null: none
    void OnWindowClosed(const UIWindow* window);

    // A frame window calls these while it is dragged.
    void OnDragStart(UIFrameWnd* window);
    void Snap(const UIWindow* window, int& x, int& y) const;  // where it comes to stand when dragged there
    void OnDragged(int dx, int dy);                           // since the start of the drag
    void OnDragEnd();                                         // they keep their new places

    enum Side { kLeft = 0, kTop = 1, kRight = 2, kBottom = 3 };
    // The window grew by (dx, dy) on that side: those that touched it there follow.
    static void UpdateWindowSnap(const UIWindow* window, int dx, int dy, Side side);

private:
    UIWindow* m_leader = nullptr;
    std::vector<UIFrameWnd*> m_followers;  // of the leader while it is dragged
    bool m_haveMoved = false;
};

extern CSnapMgr g_snapMgr;
