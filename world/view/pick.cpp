/*
 * Keeps the rectangles of drawn objects in the order of insertion and searches them linearly by id
 * or by point.
 */
#include "world/view/pick.h"

#include <algorithm>
#include <ranges>

CActorPickNode g_actorPickTree;

namespace {

void Widen(float& low, float& high, int least) {
    const int size = static_cast<int>(high - low);
    if (size >= least) return;
    // Half of the missing size goes to each side: a width of 10 with a least of 16 grows by 3 left
    // and right.
    const auto margin = static_cast<float>((least - size) / 2);
    low -= margin;
    high += margin;
}

}  // namespace

void PickBox::WidenTo(int leastPixels) {
    Widen(left, right, leastPixels);
    Widen(top, bottom, leastPixels);
}

void CActorPickNode::Insert(const PickBox& box) { m_boxes.push_back(box); }

const PickBox* CActorPickNode::Find(int id) const {
    const auto found = std::ranges::find(m_boxes, id, &PickBox::id);
    // Points into the vector, so a later Insert or Clear can invalidate it.
    return found == m_boxes.end() ? nullptr : &*found;
}

const PickBox* CActorPickNode::FindAt(float x, float y,
                                      const std::function<bool(const PickBox&)>& counts) const {
    const PickBox* found = nullptr;
    double nearest = 0;
    for (const PickBox& box : std::views::reverse(m_boxes)) {
        // Going backwards and rejecting equal depths lets the last inserted box win a tie. Boxes
        // need a depth above 0 to be found.
        if (!box.Contains(x, y) || box.depth <= nearest || (counts && !counts(box))) continue;
        nearest = box.depth;
        found = &box;
    }
    return found;
}
