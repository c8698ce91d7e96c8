// Loads the models of a map. Those near the player are loaded before the map is shown. The others are loaded
// on a thread, nearest first, and appear one after another.
#pragma once

#include <atomic>
#include <functional>
#include <memory>
#include <mutex>
#include <thread>
#include <vector>

#include "world/map/light.h"
#include "world/map/model_object.h"

class CQuadTreeNode;
struct RswModel;

class MapModels {
public:
    // `ground` may be null. Otherwise its light maps brighten the models. `ground` and the records that are
    // passed to `Load` must outlive this object.
    MapModels(const C3dGround15* ground, const MapLight& light) : m_ground(ground), m_light(light) {}
    // Waits until the thread has finished its current model.
    ~MapModels();
    MapModels(const MapModels&) = delete;
    MapModels& operator=(const MapModels&) = delete;

    // Loads the models near `start`. Calls `onProgress` whenever the percentage of processed records has
    // changed.
    void Load(const std::vector<RswModel>& records, const Vec3& start,
              const std::function<void(int percent)>& onProgress);
    void StartLoadingFarModels();
    // Adds newly loaded models to `tree`. Call this once per tick.
    void InsertLoadedModels(CQuadTreeNode& tree);

private:
    void LoadFarModels();
    std::unique_ptr<C3dModelObject> CreateModel(const RswModel& record) const;

    const C3dGround15* const m_ground;
    const MapLight m_light;
    std::vector<std::unique_ptr<C3dModelObject>> m_models;  // The models that are in the tree.

    // The models far from the player, nearest first. While the thread runs, only the thread may use this
    // list.
    std::vector<const RswModel*> m_far;
    std::thread m_thread;
    std::atomic<bool> m_stop = false;
    std::mutex m_lock;  // Protects `m_loaded`.
    std::vector<std::unique_ptr<C3dModelObject>> m_loaded;
};
