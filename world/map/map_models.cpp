/*
 * Creates the models of a map: those near the start at once, the others later, on a thread where
 * possible. Finished models gather in `m_loaded`, until `InsertLoadedModels` moves them on into
 * the quadtree. `Load` must come first, because it fills the list of far models and uses
 * `m_loaded` without the lock.
 */
#include "world/map/map_models.h"

#include <algorithm>
#include <system_error>
#include <utility>

#include "core/error_msg.h"
#include "core/world_res.h"
#include "platform/clock.h"
#include "world/map/quadtree.h"

MapModels::~MapModels() {
    // The flag is checked between models, so the join waits for one model at most.
    m_stop = true;
    if (m_thread.joinable()) m_thread.join();
}

std::unique_ptr<C3dModelObject> MapModels::CreateModel(const RswModel& record) const {
    const HideErrors hide;  // Some maps lack some of their models. That must not show an error message.
    return C3dModelObject::Create(record, m_light, m_ground);
}

void MapModels::Load(const std::vector<RswModel>& records, const Vec3& start,
                     const std::function<void(int)>& onProgress) {
    constexpr float kNear = 200;
    const auto distance = [&start](const RswModel* record) { return (record->position - start).Length(); };
    int lastPercent = -1;
    for (std::size_t i = 0; i < records.size(); ++i) {
        const int percent = static_cast<int>(100 * (i + 1) / records.size());
        if (percent != std::exchange(lastPercent, percent)) onProgress(percent);
        // `m_far` points into `records`, so the caller must keep that list unchanged until the far
        // models are loaded.
        if (distance(&records[i]) > kNear)
            m_far.push_back(&records[i]);
        else if (auto model = CreateModel(records[i]))
            m_loaded.push_back(std::move(model));
    }
    std::ranges::stable_sort(m_far, {}, distance);
}

void MapModels::StartLoadingFarModels() {
    // Tests need the same models in the same frame of every run, so no thread is used.
    if (platform::HasTestClock()) return LoadFarModels();
    try {
        m_thread = std::thread([this] { LoadFarModels(); });
    } catch (const std::system_error&) {  // The system can't start another thread.
        LoadFarModels();
    }
}

void MapModels::LoadFarModels() {
    for (const RswModel* record : m_far) {
        if (m_stop) return;
        // The model is created before the lock is taken, so `InsertLoadedModels` need not wait for
        // it.
        auto model = CreateModel(*record);
        if (model == nullptr) continue;
        const std::lock_guard guard(m_lock);
        m_loaded.push_back(std::move(model));
    }
}

void MapModels::InsertLoadedModels(CQuadTreeNode& tree) {
    std::vector<std::unique_ptr<C3dModelObject>> loaded;
    {
        const std::lock_guard guard(m_lock);
        loaded.swap(m_loaded);
    }
    for (auto& model : loaded) {
        // The tree gets a plain pointer. `m_models` owns the model, and moving the owner does not
        // change its address.
        tree.InsertModel(model.get());
        m_models.push_back(std::move(model));
    }
}
