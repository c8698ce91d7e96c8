// The base class of everything that lives on a map: actors, items, marks, projectiles and effects.
#pragma once

struct Matrix;

// Owned by the world (`CWorld::AddObject`). The world calls `OnProcess` once per tick and `Render` once per
// frame.
class CGameObject {
public:
    CGameObject() = default;
    virtual ~CGameObject() = default;
    CGameObject(const CGameObject&) = delete;
    CGameObject& operator=(const CGameObject&) = delete;

    virtual bool OnProcess() { return true; }  // Returns false if the object has to be deleted.
    virtual void Render(const Matrix& /*view*/) {}
    // Returns the direction, from 0 to 7, in which the camera sees an object with this facing.
    virtual int Get8Dir(float facing) const;
};
