// The root of everything that lives on a map: actors, items, marks, missiles, effects.
#pragma once

#include <cstdint>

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
    // An `ActorMessage`. Arguments are numbers or pointers (`PtrArg`), which are read during the call only.
    // Each class handles its own numbers and hands the others to its base.
    virtual void SendMsg(CGameObject* /*sender*/, int /*message*/, std::intptr_t /*p1*/ = 0,
                         std::intptr_t /*p2*/ = 0, std::intptr_t /*p3*/ = 0, std::intptr_t /*p4*/ = 0) {}
    virtual void Render(const Matrix& /*view*/) {}
    // The direction, 0 to 7, in which the camera sees a facing.
    virtual int Get8Dir(float facing) const;
};
