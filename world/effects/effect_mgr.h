// The particle effects: a second, smaller effect system beside the running effects of the catalogue, for
// auras, smoke and the like. One list of effects an owner.
#pragma once

#include <functional>
#include <map>
#include <memory>
#include <vector>

#include "core/id_of.h"
#include "core/vector.h"

enum EffectId : int;  // session/skills/effect_ids.h

// An effect made of particles. `effect/particles/` builds them.
class CEffect {
public:
    virtual ~CEffect() = default;
    virtual void Update() = 0;  // once a logic tick, near the player only
    virtual void Render() = 0;

    int GetEffectId() const { return m_effectId; }
    const Vec3& GetPos() const { return m_pos; }
    void SetPos(const Vec3& pos) { m_pos = pos; }

private:
    friend class CEffectMgr;
    int m_effectId = 0;
    Vec3 m_pos;
    bool m_isHidden = false;  // too far from the player
};

class CEffectMgr {
public:
    using Maker = std::function<std::unique_ptr<CEffect>()>;

    void Register(IdOf<EffectId> effectId, Maker maker);
    // Whether the id is one of these effects. The catalogue has all others, and of 44, 200 and 974 another
    // one each: maps and the auras of the highest level mean those here, whoever launches one on an actor
    // means the catalogue's.
    bool IsRegistered(IdOf<EffectId> effectId) const;

    // Owner 0: none, the effect stays at the place. An owner has one effect of an id: a second launch gives
    // the running one. Null for an id that isn't registered.
    CEffect* LaunchEffect(int ownerId, IdOf<EffectId> effectId, const Vec3& pos);
    void RemoveEffect(int ownerId, IdOf<EffectId> effectId);
    bool HasEffect(int ownerId, IdOf<EffectId> effectId) const;

    void Process();  // once a logic tick
    void Render();
    void DeletePending();  // after a frame was drawn
    void DropAll();        // when a map is left or entered again

private:
    // Null for owners below 1, who may have several of an id.
    CEffect* Find(int ownerId, int effectId) const;

    std::map<int, std::vector<std::unique_ptr<CEffect>>> m_effects;  // by owner, in launch order
    std::vector<std::unique_ptr<CEffect>> m_pending;                 // wait for `DeletePending`
    std::map<int, Maker> m_makers;
};

extern CEffectMgr g_effectMgr;
