/*
 * Keeps the running particle effects in one list per owner and takes them through launch, ticks,
 * drawing and deletion. `LaunchEffect` creates them with the makers that were registered before.
 * `Process` updates them, and `Render` moves them to their owners and draws them. Effects that are
 * removed singly or lose their owner wait in `m_pending` until `DeletePending` destroys them.
 */
#include "world/effects/effect_mgr.h"

#include <algorithm>
#include <iterator>

#include "world/actors/player.h"
#include "world/map/world.h"

CEffectMgr g_effectMgr;

namespace {

// Returns whether the owner exists. Owner 0 stands for an effect without an owner, which always goes on.
bool IsOwnerPresent(int ownerId) { return ownerId == 0 || FindActor(ownerId) != nullptr; }

bool IsFarFromPlayer(const Vec3& place) {
    constexpr float kVisibleDistance = 200;
    const CPlayer* player = FindPlayer();
    return player != nullptr && player->GetDistance(place.x, place.z) > kVisibleDistance;
}

}  // namespace

void CEffectMgr::Register(IdOf<EffectId> effectId, Maker maker) { m_makers[effectId] = std::move(maker); }

bool CEffectMgr::IsRegistered(IdOf<EffectId> effectId) const { return m_makers.contains(effectId); }

CEffect* CEffectMgr::Find(int ownerId, int effectId) const {
    const auto owner = m_effects.find(ownerId);
    // Owner 0 never matches, so `RemoveEffect` and `HasEffect` don't find its effects, which stay
    // until `DeleteAll`.
    if (ownerId <= 0 || owner == m_effects.end()) return nullptr;
    const auto effect = std::ranges::find(owner->second, effectId, &CEffect::GetEffectId);
    return effect != owner->second.end() ? effect->get() : nullptr;
}

CEffect* CEffectMgr::LaunchEffect(int ownerId, IdOf<EffectId> effectId, const Vec3& pos) {
    if (CEffect* running = Find(ownerId, effectId)) return running;
    const auto maker = m_makers.find(effectId);
    if (maker == m_makers.end()) return nullptr;
    std::unique_ptr<CEffect> effect = maker->second();
    // If the owner isn't found, the effect starts at `pos`, but the next `Process` takes it out
    // again unless the actor exists by then.
    const CGameActor* owner = ownerId != 0 ? FindActor(ownerId) : nullptr;
    effect->m_pos = owner != nullptr ? owner->m_pos : pos;
    effect->m_effectId = effectId;
    return m_effects[ownerId].emplace_back(std::move(effect)).get();
}

void CEffectMgr::Process() {
    for (auto entry = m_effects.begin(); entry != m_effects.end();) {
        std::vector<std::unique_ptr<CEffect>>& effects = entry->second;
        if (!IsOwnerPresent(entry->first)) {
            std::ranges::move(effects, std::back_inserter(m_pending));
            effects.clear();
        }
        if (effects.empty()) {
            entry = m_effects.erase(entry);
            continue;
        }
        // Uses an index, because an effect may launch others in its `Update`, which adds them to `effects`.
        for (std::size_t i = 0; i < effects.size(); ++i) {
            // A launch may move the pointers in `effects`, but not the effect itself, so this
            // pointer remains valid. It also survives `RemoveEffect`, which only hands the effect
            // to `m_pending`.
            CEffect* effect = effects[i].get();
            effect->m_isHidden = IsFarFromPlayer(effect->m_pos);
            if (!effect->m_isHidden) effect->Update();
        }
        ++entry;
    }
}

void CEffectMgr::Render() {
    for (const auto& [ownerId, effects] : m_effects) {
        CGameActor* owner = ownerId != 0 ? FindActor(ownerId) : nullptr;
        if (ownerId != 0 && owner == nullptr) continue;
        for (const auto& effect : effects) {
            // Also done for hidden effects, because `Process` measures the distance from `m_pos`.
            // Otherwise an effect whose owner comes near again would stay hidden.
            if (owner != nullptr) effect->m_pos = owner->GetInterpolatedPos();
            if (!effect->m_isHidden) effect->Render();
        }
    }
}

// The effect is deleted only after the current frame has been drawn, because the frame may still need it.
void CEffectMgr::RemoveEffect(int ownerId, IdOf<EffectId> effectId) {
    const CEffect* effect = Find(ownerId, effectId);
    if (effect == nullptr) return;
    auto& effects = m_effects[ownerId];
    const auto place = std::ranges::find(effects, effect, &std::unique_ptr<CEffect>::get);
    m_pending.push_back(std::move(*place));
    // The list may now be empty, but its entry stays until `Process` erases it. Erasing it here
    // would break the loop in `Process` if an effect removes itself in its `Update`.
    effects.erase(place);
}

bool CEffectMgr::HasEffect(int ownerId, IdOf<EffectId> effectId) const {
    return Find(ownerId, effectId) != nullptr;
}

void CEffectMgr::DeletePending() { m_pending.clear(); }

void CEffectMgr::DeleteAll() {
    m_effects.clear();
    m_pending.clear();
}
