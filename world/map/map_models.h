// The models that belong to a map. The near ones are there before it is shown; the others are loaded on a
// thread of their own, nearest first, and come in with the ticks.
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
    // `ground` and the records must outlive it. Without a ground its light doesn't shine on the models.
    MapModels(const C3dGround15* ground, const MapLight& light) : m_ground(ground), m_light(light) {}
    ~MapModels();  // waits for one model at most
    MapModels(const MapModels&) = delete;
    MapModels& operator=(const MapModels&) = delete;

    // The near ones. Tells each new percentage of the records that it has come past.
    void Load(const std::vector<RswModel>& records, const Vec3& start,
              const std::function<void(int percent)>& onProgress);
    void StartLoadingFar();
    // Puts what has come since the last call into the tree.
    void HandOver(CQuadTreeNode& tree);

private:
    void LoadFar();
    std::unique_ptr<C3dModelObject> Make(const RswModel& record) const;

    const C3dGround15* const m_ground;
    const MapLight m_light;
    std::vector<std::unique_ptr<C3dModelObject>> m_models;  // in the tree

    std::vector<const RswModel*> m_far;  // of the thread while it runs
    std::thread m_thread;
    std::atomic<bool> m_stop = false;
    std::mutex m_lock;  // of what comes from the thread
    std::vector<std::unique_ptr<C3dModelObject>> m_loaded;
};
