// The loaded map: its ground, altitudes and models, and every object that lives on it.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "core/vector.h"
#include "world/map/light.h"

class C3dAttr;
class C3dGround15;
class C3dModelObject;
class C3dWorldRes;
class CGameActor;
class CGameObject;
class CItem;
class CPlayer;
class CQuadTreeNode;
class CSkill;
class MapModels;

// The results of `CWorld::TestPoint`.
enum PointPlace : int {
    kPointFree = 0,
    kPointInGround = 1,
    kPointInModel = 2,
    kPointOnCellType1 = 3,  // The cell types 2 to 5 have the values 4 to 7.
};

// The map on which the player is, and its objects. The game mode creates a world for it, loads it, calls
// `Process` once per tick, and clears it. Main thread only. `GetWorld` returns the newest world as long as it
// exists.
class CWorld {
public:
    CWorld();
    ~CWorld();
    CWorld(const CWorld&) = delete;
    CWorld& operator=(const CWorld&) = delete;

    // --- The map
    // Loads a world file, such as "meadow.rsw". When this returns, the models near the player's start cell
    // are loaded. The others appear later. If the map can't be used, shows one message that names it and
    // returns false. The caller then has to go back to the login.
    bool LoadWorld(const std::string& name);
    // Removes the map and its objects. May have to wait until the loading thread has finished a model.
    void Clear();

    // These return null before the map is loaded.
    C3dGround15* GetGround() const { return m_ground.get(); }
    C3dAttr* GetAttr() const { return m_attr.get(); }
    CQuadTreeNode* GetQuadTree() const { return m_quadTreeRoot.get(); }

    // --- Objects
    // The world owns all objects, and updates and draws them in the order in which they were added. A removed
    // object can't be found any more, but is deleted only after the tick, because it may be the one that
    // called the function.
    template <typename T>
    T* AddObject(std::unique_ptr<T> object) {
        T* added = object.get();
        TakeOwnership(std::move(object));
        return added;
    }
    // These objects can also be found by their ids.
    template <typename T>
    T* AddActor(std::unique_ptr<T> actor) {
        m_actorList.push_back(actor.get());
        return AddObject(std::move(actor));
    }
    template <typename T>
    T* AddItem(std::unique_ptr<T> item) {
        m_itemList.push_back(item.get());
        return AddObject(std::move(item));
    }
    template <typename T>
    T* AddSkill(std::unique_ptr<T> skill) {
        m_skillList.push_back(skill.get());
        return AddObject(std::move(skill));
    }

    // The player's character isn't in any of the lists below.
    CPlayer* GetPlayer() const { return m_player; }
    const std::vector<CGameActor*>& GetActors() const { return m_actorList; }
    const std::vector<CItem*>& GetItems() const { return m_itemList; }
    const std::vector<CSkill*>& GetSkills() const { return m_skillList; }

    // Return null if there is no such object.
    CGameActor* GetGameActorById(int id) const;
    CItem* GetItemById(int id) const;
    CSkill* GetSkillById(int id) const;

    // Return false if there is no such object.
    bool RemoveActorById(int id);
    bool RemoveItemById(int id);
    bool RemoveSkillById(int id);
    // `object` may already be deleted, because the pointer is only compared.
    bool RemoveObject(const CGameObject* object);
    // The actor stays in the world, but can't be found by its id any more.
    bool UnlinkActor(const CGameActor* actor);

    void Process();                          // Runs one tick of all objects.
    void RenderObjects(const Matrix& view);  // Queues all objects for the current frame.

    // Call these three functions, in this order, when the player jumps to a distant position on the same map.
    void ClearObjects();
    void CreatePlayer();
    // Adds the effects and sounds of the map file.
    void LoadEffectsAndSounds();

    // --- Collisions of points with the ground and the models
    PointPlace TestPoint(const Vec3& point) const;
    // Like `TestPoint`, but ignores the type of the cell.
    PointPlace TestPointGround(const Vec3& point) const;
    void PushOutOfModels(Vec3& point) const;
    // Returns the y of the surface on which an object at `point` can stand: the ground, or the top of a
    // model.
    float GetHeightWithModels(const Vec3& point) const;

    // Which kinds of fights between players the server allows on this map.
    bool m_isDuel = false;
    bool m_isGuildWar = false;
    bool m_isTeamFight = false;
    bool m_isPartyFight = false;  // Companions treat all players outside the party as enemies.

private:
    // While an instance exists, removed objects leave a null pointer in the list, so that all other objects
    // keep their indexes.
    class IterationGuard;

    // Returns null, or a message about what is wrong with the map.
    const char* LoadMapFiles(const std::string& name);
    void LoadModels(bool areOnLitGround);
    template <typename Visit>
    // Calls `visit` for the obstacles near the point until it returns true.
    void VisitVolumes(const Vec3& point, Visit&& visit) const;

    void TakeOwnership(std::unique_ptr<CGameObject> object);
    // `object` must be an element of `m_gameObjectList`.
    void Remove(std::unique_ptr<CGameObject>& object);
    void DeleteRemoved();

    // These two files are read again for each map instead of being taken from the cache. Packets change the
    // cells in `m_attr`, so a new map must not begin with changed cells. And reading `m_worldRes` also sets
    // the light of the sky.
    std::unique_ptr<C3dWorldRes> m_worldRes;
    std::unique_ptr<C3dAttr> m_attr;
    MapLight m_light;
    std::unique_ptr<C3dGround15> m_ground;
    std::unique_ptr<CQuadTreeNode> m_quadTreeRoot;
    std::unique_ptr<MapModels> m_models;

    std::vector<std::unique_ptr<CGameObject>> m_gameObjectList;
    // Deleted when no iteration over the objects is running.
    std::vector<std::unique_ptr<CGameObject>> m_removed;
    // The number of iterations that are running. A modal box that opens during a tick runs frames, so one
    // iteration can begin inside another.
    int m_iterations = 0;
    std::vector<CGameActor*> m_actorList;
    std::vector<CItem*> m_itemList;
    std::vector<CSkill*> m_skillList;
    CPlayer* m_player = nullptr;
};

CWorld* GetWorld();     // Returns null outside the game.
CPlayer* FindPlayer();  // Returns null if there is no world or it has no player.
inline bool IsGuildWar() { return GetWorld() != nullptr && GetWorld()->m_isGuildWar; }
