// Windows that stick together: a dragged one snaps to its neighbours and to the screen's edges, those that
// touch the leader move with it, and what stands below a window follows when its height changes.
#pragma once

#include <vector>

class UIWindow;

class CSnapMgr {
public:
    static constexpr int kReach = 10;  // pixels

    void SetLeader(UIWindow* window) { m_leader = window; }  // null: none
    void AddWindow(UIWindow* window);                        // others snap to it from now on
    void RemoveWindow(const UIWindow* window);
    void Clear();

    void OnDragStart(UIWindow* window);
    void Snap(const UIWindow* window, int& x,
              int& y) const;         // where it comes to stand when dragged to (x, y)
    void OnDragged(int dx, int dy);  // since the start of the drag
    void OnDragEnd() { m_followers.clear(); }

    enum Side { kLeft = 0, kTop = 1, kRight = 2, kBottom = 3 };
    // The window grew by (dx, dy) on that side: those that touched it there follow.
    void UpdateWindowSnap(const UIWindow* window, int dx, int dy, int side);

private:
    UIWindow* m_leader = nullptr;
    std::vector<UIWindow*> m_windows;
    std::vector<UIWindow*> m_followers;  // of the leader while it is dragged
};

extern CSnapMgr g_snapMgr;
