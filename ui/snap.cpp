/*
 * Calculates where dragged windows snap, and moves the windows that touch them. A drag begins with
 * `OnDragStart`, which collects the followers if the window is the leader. `Snap` then corrects
 * the position, `OnDragged` moves the followers, and `OnDragEnd` saves and forgets them.
 * `UpdateWindowSnap` works without this state and handles a window that has changed its size.
 * Shown frame windows are listed anew when they are needed.
 */
#include "ui/snap.h"

#include <algorithm>
#include <cstdlib>
#include <utility>

#include "platform/rect.h"
#include "session/options.h"
#include "session/session.h"
#include "ui/frame_window.h"
#include "ui/window_mgr.h"

namespace {

// The ends don't belong to the ranges: 0 to 10 and 10 to 20 don't overlap. So windows that meet
// only at a corner don't touch.
bool Overlap(int start1, int end1, int start2, int end2) { return start1 < end2 && start2 < end1; }

bool Touch(const platform::Rect& a, const platform::Rect& b) {
    const bool isBeside =
        (a.right == b.left || b.right == a.left) && Overlap(a.top, a.bottom, b.top, b.bottom);
    const bool isAbove =
        (a.bottom == b.top || b.bottom == a.top) && Overlap(a.left, a.right, b.left, b.right);
    return isBeside || isAbove;
}

bool Contains(const std::vector<UIFrameWnd*>& windows, const UIWindow* window) {
    return std::ranges::find(windows, window) != windows.end();
}

std::vector<UIFrameWnd*> ListShownFrames() {
    std::vector<UIFrameWnd*> frames;
    for (const auto& window : g_windowMgr.Windows()) {
        auto* const frame = dynamic_cast<UIFrameWnd*>(window.get());
        if (frame != nullptr && frame->IsShown()) frames.push_back(frame);
    }
    return frames;
}

// Finds the shortest distance from an edge of the window to an edge to which it may snap.
struct NearestEdge {
    // Starts just out of reach, at 11, so that the result is 0 if no edge is nearer.
    int distance = CSnapMgr::kReach + 1;  // In pixels. Negative to the left or up.

    void ConsiderEdges(int from, int to) {
        // At equal distances, the edge that was considered first wins.
        if (std::abs(to - from) < std::abs(distance)) distance = to - from;
    }
    int GetSnapDistance() const { return std::abs(distance) <= CSnapMgr::kReach ? distance : 0; }
};

}  // namespace

// The manager holds plain pointers, so it has to forget a closed window, even in the middle of a
// drag.
void CSnapMgr::OnWindowClosed(const UIWindow* window) {
    std::erase(m_followers, window);
    if (m_leader == window) m_leader = nullptr;
}

void CSnapMgr::OnDragStart(UIFrameWnd* window) {
    // If the window isn't the leader, the list stays empty, and `OnDragged` and `OnDragEnd` move
    // and save nothing.
    m_followers.clear();
    m_haveMoved = false;
    if (window != m_leader) return;
    // Collect all windows that touch the leader directly, or through other windows between them.
    const std::vector<UIFrameWnd*> frames = ListShownFrames();
    std::vector<UIFrameWnd*> group{window};
    // The group grows during the loop, so windows added here are searched for neighbours, too. An
    // index stays valid when the vector reallocates, unlike an iterator.
    for (std::size_t i = 0; i < group.size(); ++i) {
        for (UIFrameWnd* other : frames) {
            if (!Contains(group, other) && Touch(group[i]->ScreenRect(), other->ScreenRect()))
                group.push_back(other);
        }
    }
    m_followers.assign(group.begin() + 1, group.end());
    // `OnDragged` gets distances from the start of the drag, so each follower needs the position
    // that it has now.
    for (UIWindow* follower : m_followers) follower->SaveDragOrigin();
}

void CSnapMgr::Snap(const UIWindow* window, int& x, int& y) const {
    const int right = x + window->Width();
    const int bottom = y + window->Height();
    NearestEdge nearestX, nearestY;
    // The screen's edges count even if the option for windows is off. With x = 7 the distance is
    // -7, and the window moves to 0.
    nearestX.ConsiderEdges(x, 0);
    nearestX.ConsiderEdges(right, g_windowMgr.ScreenWidth());
    nearestY.ConsiderEdges(y, 0);
    nearestY.ConsiderEdges(bottom, g_windowMgr.ScreenHeight());
    const std::vector<UIFrameWnd*> frames =
        g_session.m_options.snapsWindows ? ListShownFrames() : std::vector<UIFrameWnd*>();
    for (const UIWindow* other : frames) {
        // Followers move along with the window, so their edges would hold it where it is.
        if (other == window || Contains(m_followers, other)) continue;
        const platform::Rect rect = other->ScreenRect();
        // Only windows at about the same height count for x. The range is wider by the reach, so
        // that a window which is slightly above or below can still be lined up with.
        if (Overlap(y - kReach, bottom + kReach, rect.top, rect.bottom)) {
            for (const int edge : {rect.left, rect.right}) {
                nearestX.ConsiderEdges(x, edge);
                nearestX.ConsiderEdges(right, edge);
            }
        }
        if (Overlap(x - kReach, right + kReach, rect.left, rect.right)) {
            for (const int edge : {rect.top, rect.bottom}) {
                nearestY.ConsiderEdges(y, edge);
                nearestY.ConsiderEdges(bottom, edge);
            }
        }
    }
    x += nearestX.GetSnapDistance();
    y += nearestY.GetSnapDistance();
}

void CSnapMgr::OnDragged(int dx, int dy) {
    m_haveMoved = true;
    for (UIWindow* follower : m_followers) follower->MoveByDragDelta(dx, dy);
}

void CSnapMgr::OnDragEnd() {
    // Empties the list first. After a click without movement, there are no new positions to save.
    for (UIFrameWnd* follower : std::exchange(m_followers, {})) {
        if (m_haveMoved) follower->SavePosition();
    }
}

void CSnapMgr::UpdateWindowSnap(const UIWindow* window, int dx, int dy, Side side) {
    if (side != kBottom && side != kRight) return;
    const platform::Rect now = window->ScreenRect();
    // The rectangles where the moved windows were before. Windows that touched them there have to move, too.
    std::vector<platform::Rect> changed{{now.left, now.top, now.right - dx, now.bottom - dy}};
    std::vector<UIFrameWnd*> moved;
    const std::vector<UIFrameWnd*> frames = ListShownFrames();
    for (std::size_t i = 0; i < changed.size(); ++i) {
        const platform::Rect edge = changed[i];
        for (UIFrameWnd* other : frames) {
            if (other == window || Contains(moved, other)) continue;
            const platform::Rect rect = other->ScreenRect();
            const bool follows =
                side == kBottom
                    ? rect.top == edge.bottom && Overlap(rect.left, rect.right, edge.left, edge.right)
                    : rect.left == edge.right && Overlap(rect.top, rect.bottom, edge.top, edge.bottom);
            if (!follows) continue;
            moved.push_back(other);
            // The rectangle from before the move is searched in turn, so a whole stack of windows
            // follows. `changed[0]` is the window itself, and therefore `moved[i]` belongs to
            // `changed[i + 1]`.
            changed.push_back(rect);
        }
    }
    // Start from the window's old position, because moving another window may already have moved this one.
    for (std::size_t i = 0; i < moved.size(); ++i)
        moved[i]->Move(changed[i + 1].left + dx, changed[i + 1].top + dy);
}
