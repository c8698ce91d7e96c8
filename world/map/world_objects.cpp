// The objects of a world. An object may be removed while the world iterates over them, even by its own
// `OnProcess`, or while its `OnProcess` waits for the answer to a modal box. So a removed object leaves a
// null pointer in the list, and is deleted only when no iteration is running any more.
#include <algorithm>
#include <utility>

#include "world/actors/player.h"
#include "world/map/map_models.h"
#include "world/map/world.h"
#include "world/objects/item.h"
#include "world/objects/skill.h"

class CWorld::IterationGuard {
public:
    explicit IterationGuard(CWorld& world) : m_world(world) { ++m_world.m_iterations; }
    ~IterationGuard() {
        if (--m_world.m_iterations == 0) m_world.DeleteRemoved();
    }
    IterationGuard(const IterationGuard&) = delete;
    IterationGuard& operator=(const IterationGuard&) = delete;

private:
    CWorld& m_world;
};

namespace {

template <typename T, typename Id>
T* FindById(const std::vector<T*>& list, Id id, int wanted) {
    const auto found = std::ranges::find(list, wanted, id);
    return found != list.end() ? *found : nullptr;
}

}  // namespace

void CWorld::TakeOwnership(std::unique_ptr<CGameObject> object) {
    m_gameObjectList.push_back(std::move(object));
}

bool CWorld::RemoveObject(const CGameObject* object) {
    if (object == nullptr) return false;
    const auto place = std::ranges::find_if(m_gameObjectList,
                                            [object](const auto& listed) { return listed.get() == object; });
    if (place == m_gameObjectList.end()) return false;
    Remove(*place);
    return true;
}

void CWorld::Remove(std::unique_ptr<CGameObject>& object) {
    const auto isObject = [gone = object.get()](const CGameObject* listed) { return listed == gone; };
    std::erase_if(m_actorList, isObject);
    std::erase_if(m_itemList, isObject);
    std::erase_if(m_skillList, isObject);
    if (isObject(m_player)) m_player = nullptr;
    m_removed.push_back(std::move(object));
    if (m_iterations == 0) DeleteRemoved();
}

// Deleting an object may remove others, so this goes on until none is left.
void CWorld::DeleteRemoved() {
    std::erase(m_gameObjectList, nullptr);
    while (!m_removed.empty()) std::exchange(m_removed, {}).clear();
}

void CWorld::ClearObjects() {
    m_player = nullptr;
    m_actorList.clear();
    m_itemList.clear();
    m_skillList.clear();
    for (auto& object : m_gameObjectList) {
        if (object != nullptr) m_removed.push_back(std::move(object));
    }
    if (m_iterations == 0) DeleteRemoved();
}

CGameActor* CWorld::GetGameActorById(int id) const {
    constexpr int kFadingActorId = -1;
    return id == kFadingActorId ? nullptr : FindById(m_actorList, &CGameActor::m_gid, id);
}
CItem* CWorld::GetItemById(int id) const { return FindById(m_itemList, &CItem::m_objectId, id); }
CSkill* CWorld::GetSkillById(int id) const { return FindById(m_skillList, &CSkill::m_skillObjectId, id); }

bool CWorld::RemoveActorById(int id) { return RemoveObject(GetGameActorById(id)); }
bool CWorld::RemoveItemById(int id) { return RemoveObject(GetItemById(id)); }
bool CWorld::RemoveSkillById(int id) { return RemoveObject(GetSkillById(id)); }
bool CWorld::UnlinkActor(const CGameActor* actor) { return std::erase(m_actorList, actor) != 0; }

void CWorld::Process() {
    if (m_models != nullptr) m_models->InsertLoadedModels(*m_quadTreeRoot);
    const IterationGuard guard(*this);
    // This also visits objects that are added meanwhile.
    for (std::size_t i = 0; i < m_gameObjectList.size(); ++i) {
        if (m_gameObjectList[i] == nullptr || m_gameObjectList[i]->OnProcess()) continue;
        // If the object has removed itself in `OnProcess`, the pointer in the list is null.
        if (m_gameObjectList[i] != nullptr) Remove(m_gameObjectList[i]);
    }
}

void CWorld::RenderObjects(const Matrix& view) {
    const IterationGuard guard(*this);
    for (std::size_t i = 0; i < m_gameObjectList.size(); ++i)
        if (m_gameObjectList[i] != nullptr) m_gameObjectList[i]->Render(view);
}
