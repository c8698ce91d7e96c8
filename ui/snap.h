// Windows that stick together: a dragged one snaps to its neighbours and the screen's edges, windows that
// touch the leader move with it, and what stands below a window follows when its height changes.
#pragma once

#include <map>
#include <vector>

#include "platform/rect.h"

class UIFrameWnd;
class UIWindow;

class CSnapMgr {
public:
    static constexpr int kReach = 10;  // pixels

    void SetLeader(UIFrameWnd* window) { m_leader = window; }  // null: none
    void AddWindow(UIFrameWnd* window);                        // takes part in snapping
    void RemoveWindow(const UIWindow* window);
    void Clear();

    // The rectangle by which others snap to a window; only a shown window has one.
    void StoreRect(const UIWindow* window);
    void RemoveRect(const UIWindow* window);

    void OnDragStart(UIFrameWnd* window);
    // Where the window comes to stand when it is dragged to (x, y).
    void Snap(const UIFrameWnd* window, int& x, int& y) const;
    void OnDragged(UIFrameWnd* window, int dx, int dy);  // since the start of the drag
    void OnDragEnd(UIFrameWnd* window);

    enum Side { kLeft = 0, kTop = 1, kRight = 2, kBottom = 3 };
    // The window grew by (dx, dy) on that side: those that touch it there follow.
    void UpdateWindowSnap(UIWindow* window, int dx, int dy, int side);

private:
    std::vector<UIWindow*> FindGroup(const UIWindow* window) const;

    UIFrameWnd* m_leader = nullptr;
    std::map<const UIWindow*, platform::Rect> m_rects;
    std::vector<UIWindow*> m_windows;
    std::vector<UIWindow*> m_followers;  // of the window that is being dragged
};

extern CSnapMgr g_snapMgr;
