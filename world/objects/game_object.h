// The root of everything that lives on a map: actors, items, marks, missiles, effects.
#pragma once

struct Matrix;

// The world owns it (`CWorld::AddObject`), steps it once a logic tick, draws it once a frame, and deletes it
// when its step says so.
class CGameObject {
public:
    CGameObject() = default;
    virtual ~CGameObject() = default;
    CGameObject(const CGameObject&) = delete;
    CGameObject& operator=(const CGameObject&) = delete;

    virtual bool OnProcess() { return true; }  // false: it has ended
    virtual void Render(const Matrix& /*view*/) {}
    // The direction, 0 to 7, in which the camera sees a facing.
    virtual int Get8Dir(float facing) const;
};
