// Finds the actor, item or skill unit under the cursor. Skill units are the traps and areas that skills leave
// on the ground. Each object adds its rectangle when it is drawn.
#pragma once

#include <functional>
#include <vector>

// The kind of object to which a box belongs.
enum PickClass : int {
    kPickActor = 0,
    kPickItem = 1,
    kPickSkill = 2,
    kPickPet = 3,
    kPickHomunculus = 4,
};

struct PickBox {
    float left = 0, top = 0, right = 0, bottom = 0;  // In pixels.
    // Of several boxes under the cursor, the one with the greatest depth is picked. The depth is a priority
    // for the kind of object, such as 300 for items, plus 1 / w of the feet. 1 / w is tiny, so it only
    // decides between objects with the same priority: the nearer one is picked.
    double depth = 0;
    int id = 0;
    int kind = 0;  // The job of the actor or skill unit. The same number for all items.
    PickClass objectClass = kPickActor;
    int performance = 0;  // The trick that a pet plays next, see `CGameActor::m_performance`.

    bool Contains(float x, float y) const { return left < x && x < right && top < y && y < bottom; }
    // Enlarges a small box around its centre, so that it is easier to hit.
    void WidenTo(int leastPixels);
};

// A flat list of rectangles, not a tree. It is filled while a frame is drawn, and searched until the next
// frame.
class CActorPickNode {
public:
    void Clear() { m_boxes.clear(); }
    void Insert(const PickBox& box);
    // Returns the box with the greatest `depth` at a point, or null. Of boxes with the same depth, returns
    // the last one. With `counts`, only boxes for which it returns true are considered. The pointer is valid
    // until the next frame.
    const PickBox* FindAt(float x, float y, const std::function<bool(const PickBox&)>& counts = {}) const;
    const PickBox* Find(int id) const;

private:
    std::vector<PickBox> m_boxes;
};

extern CActorPickNode g_actorPickTree;
