// Particle effects, such as auras and smoke. They are a second, smaller system beside the other effects
// (`CVexEffect`).
#pragma once

#include <functional>
#include <map>
#include <memory>
#include <vector>

#include "core/id_of.h"
#include "core/vector.h"

enum EffectId : int;  // session/skills/effect_ids.h

// A particle effect. The classes derived from it are in `effect/particles/`.
class CEffect {
public:
    virtual ~CEffect() = default;
    virtual void Update() = 0;  // Called once per tick, but only near the player.
    virtual void Render() = 0;

    int GetEffectId() const { return m_effectId; }
    const Vec3& GetPos() const { return m_pos; }
    void SetPos(const Vec3& pos) { m_pos = pos; }

private:
    friend class CEffectMgr;
    int m_effectId = 0;
    Vec3 m_pos;
    bool m_isHidden = false;  // Whether the effect is too far from the player to be drawn.
};

// Manages only the particle effects. All other effects are `CVexEffect` objects of the world.
class CEffectMgr {
public:
    using Maker = std::function<std::unique_ptr<CEffect>()>;

    void Register(IdOf<EffectId> effectId, Maker maker);
    // Returns whether there is a particle effect with this id. Usually an id belongs either to a particle
    // effect or to a `CVexEffect`. But each of the ids 44, 200 and 974 belongs to both. For these ids,
    // `CEffectMgr::LaunchEffect` starts the particle effect, and `CAbleToMakeEffect::LaunchEffect` starts the
    // `CVexEffect`. Maps, auras and skills show the particle effect.
    bool IsRegistered(IdOf<EffectId> effectId) const;

    // Starts an effect on an actor, or at `pos` if `ownerId` is 0. If the actor already has an effect with
    // this id, returns the existing effect. Returns null if the id isn't registered.
    CEffect* LaunchEffect(int ownerId, IdOf<EffectId> effectId, const Vec3& pos);
    void RemoveEffect(int ownerId, IdOf<EffectId> effectId);
    bool HasEffect(int ownerId, IdOf<EffectId> effectId) const;

    void Process();  // Call this once per tick.
    void Render();
    void DeletePending();  // Call this after a frame was drawn.
    void DeleteAll();      // Call this when a map is left or entered again.

private:
    // Returns null for owners below 1, because they may have several effects of the same id.
    CEffect* Find(int ownerId, int effectId) const;

    // The effects of each owner, in launch order.
    std::map<int, std::vector<std::unique_ptr<CEffect>>> m_effects;
    std::vector<std::unique_ptr<CEffect>> m_pending;  // Removed effects that wait for `DeletePending`.
    std::map<int, Maker> m_makers;
};

extern CEffectMgr g_effectMgr;
