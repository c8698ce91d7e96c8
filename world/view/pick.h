// What lies under the cursor: every actor, item and skill object that is drawn leaves its rectangle here.
#pragma once

#include <functional>
#include <vector>

// Who put a box here.
enum PickClass : int {
    kPickActor = 0,
    kPickItem = 1,
    kPickSkill = 2,
    kPickPet = 3,
    kPickHomunculus = 4,
};

struct PickBox {
    float left = 0, top = 0, right = 0, bottom = 0;  // pixels
    double depth = 0;                                // 1 / w of the feet, and a margin of its kind
    int id = 0;
    int kind = 0;  // the job
    PickClass objectClass = kPickActor;
    int performance = 0;  // of a pet

    bool Contains(float x, float y) const { return left < x && x < right && top < y && y < bottom; }
    // Makes a small box easier to hit: it grows round its middle.
    void WidenTo(int leastPixels);
};

// Filled while a frame is drawn, searched until the next one.
class CActorPickNode {
public:
    void Clear() { m_boxes.clear(); }
    void Insert(const PickBox& box);
    // The one with the greatest depth, of equals the last, as the picture shows it; null when there is none.
    // It lives until the next frame. `counts`: only among those for which it gives true.
    const PickBox* FindAt(float x, float y, const std::function<bool(const PickBox&)>& counts = {}) const;
    const PickBox* Find(int id) const;

private:
    std::vector<PickBox> m_boxes;
};

extern CActorPickNode g_actorPickTree;
