// Lets windows stick together. A dragged window snaps to the edges of the screen, and also to other windows
// if the player's options say so. One window is the leader (the basic information window): when it is
// dragged, the windows that touch it move along. When a window's height changes, the windows below it follow.
// This works for all visible frame windows without registering them.
#pragma once

#include <vector>

class UIFrameWnd;
class UIWindow;

class CSnapMgr {
public:
    static constexpr int kReach = 10;  // The distance from which windows snap, in pixels.

    // Sets the leader: when this window is dragged, the windows that touch it move along. Null if there is
    // none.
    void SetLeader(UIWindow* window) { m_leader = window; }
    void OnWindowClosed(const UIWindow* window);

    // A frame window calls these functions while it is dragged.
    void OnDragStart(UIFrameWnd* window);
    // Changes the position to which the window is dragged, if there is an edge near it.
    void Snap(const UIWindow* window, int& x, int& y) const;
    void OnDragged(int dx, int dy);  // Takes the distance from the start of the drag.
    void OnDragEnd();                // Saves the new positions of the followers.

    enum Side { kLeft = 0, kTop = 1, kRight = 2, kBottom = 3 };
    // Call this after the window has grown by (dx, dy) on this side. The windows that touched it there move
    // along.
    static void UpdateWindowSnap(const UIWindow* window, int dx, int dy, Side side);

private:
    UIWindow* m_leader = nullptr;
    std::vector<UIFrameWnd*> m_followers;  // The windows that are dragged together with the leader.
    bool m_haveMoved = false;
};

extern CSnapMgr g_snapMgr;
