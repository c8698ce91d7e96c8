// The loaded map: its ground, altitudes and models, and every object that lives on it.
#pragma once

#include <cstdint>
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

// What lies at a point: see `CWorld::TestPoint`.
enum PointPlace : int {
    kPointFree = 0,
    kPointInGround = 1,
    kPointInModel = 2,
    kPointOnCellType1 = 3,  // and so on to 7 for type 5
};

// One stay on one map. The game mode makes it, loads it, lets it step once a logic tick, and clears it. Main
// thread only. The newest world is the current one, from its construction to its end: see `GetWorld`.
class CWorld {
public:
    CWorld();
    ~CWorld();
    CWorld(const CWorld&) = delete;
    CWorld& operator=(const CWorld&) = delete;

    // --- The map
    // Takes the name of a world file ("meadow.rsw"). The models near the player's start cell are there
    // afterwards, the others come in during the next ticks. False, after one box that names the map, when it
    // can't be played: the caller then goes back to the login.
    bool LoadWorld(const std::string& name);
    // Leaves the map. Waits for one model at most.
    void Clear();

    C3dGround15* GetGround() const { return m_ground.get(); }  // these are null before the map is loaded
    C3dAttr* GetAttr() const { return m_attr.get(); }
    CQuadTreeNode* GetQuadTree() const { return m_quadTreeRoot.get(); }

    // --- Its objects. The world owns them all, and steps and draws them in the order in which they came.
    // What goes is no longer found at once, but lives until the tick is over: it may be the one that asked.
    template <typename T>
    T* AddObject(std::unique_ptr<T> object) {
        T* added = object.get();
        Own(std::move(object));
        return added;
    }
    // These are found by their id, too.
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

    CPlayer* GetPlayer() const { return m_player; }  // he is in none of the lists below
    const std::vector<CGameActor*>& GetActors() const { return m_actorList; }
    const std::vector<CItem*>& GetItems() const { return m_itemList; }
    const std::vector<CSkill*>& GetSkills() const { return m_skillList; }

    // Null when there is none.
    CGameActor* GetGameActorById(int id) const;
    CItem* GetItemById(int id) const;
    CSkill* GetSkillById(int id) const;

    // False when there is none.
    bool RemoveActorById(int id);
    bool RemoveItemById(int id);
    bool RemoveSkillById(int id);
    bool RemoveObject(const CGameObject* object);  // compares only: it may be gone already
    bool UnlinkActor(const CGameActor* actor);     // stays an object, but is no longer found by its id

    void Process();                          // one logic tick of all objects
    void RenderObjects(const Matrix& view);  // queues them all for this frame

    // A move to another place on the same map calls these three, in this order.
    void ClearObjects();
    void CreatePlayer();
    void LoadEffectsAndSounds();  // those that belong to the map

    // --- Points against the ground and the models
    PointPlace TestPoint(const Vec3& point) const;
    PointPlace TestPointGround(const Vec3& point) const;  // the same whatever the type of the cell
    void PushOutOfModels(Vec3& point) const;
    float GetHeightWithModels(const Vec3& point) const;  // of what one stands on there

    // Who may fight whom there, as the server tells. The world itself doesn't use them.
    bool m_isDuel = false;
    bool m_isGuildWar = false;
    bool m_isTeamFight = false;
    bool m_isPartyFight = false;  // companions attack who isn't of the party

private:
    // While one lives, objects that go leave a gap in the list.
    class Walk;

    const char* LoadParts(const std::string& name);  // null, or what is wrong with the map
    void LoadModels(bool areOnLitGround);
    template <typename Visit>
    void VisitVolumes(const Vec3& point, Visit&& visit) const;  // of the models there, until it answers true

    void Own(std::unique_ptr<CGameObject> object);
    void Remove(std::unique_ptr<CGameObject>& object);  // one of the list
    void DeleteRemoved();

    // Its own, not those of the cache: packets change cells, and reading a world file sets the sky's light.
    std::unique_ptr<C3dWorldRes> m_worldRes;
    std::unique_ptr<C3dAttr> m_attr;
    MapLight m_light;
    std::unique_ptr<C3dGround15> m_ground;
    std::unique_ptr<CQuadTreeNode> m_quadTreeRoot;
    std::unique_ptr<MapModels> m_models;

    std::vector<std::unique_ptr<CGameObject>> m_gameObjectList;
    std::vector<std::unique_ptr<CGameObject>> m_removed;  // until no walk is under way
    int m_walks = 0;  // a box inside a tick runs frames, so one can begin within another
    std::vector<CGameActor*> m_actorList;
    std::vector<CItem*> m_itemList;
    std::vector<CSkill*> m_skillList;
    CPlayer* m_player = nullptr;
};

CWorld* GetWorld();     // null outside the game
CPlayer* FindPlayer();  // of the current world; null when it has none
inline bool IsGuildWar() { return GetWorld() != nullptr && GetWorld()->m_isGuildWar; }
