// An object on which effects play.
#pragma once

#include <vector>

#include "core/id_of.h"
#include "world/objects/render_object.h"

class CVexEffect;
enum EffectId : int;  // session/skills/effect_ids.h
struct EffectRow;

// The effects are owned by the world. This object only refers to them, and ends them when it is deleted.
class CAbleToMakeEffect : public CRenderObject {
public:
    CAbleToMakeEffect() = default;
    ~CAbleToMakeEffect() override;

    // Starts a `CVexEffect` on this object. `offset` is relative to the object, and is turned
    // counterclockwise by `angle` degrees. Returns null if no effect was started, for example because the
    // player has switched effects off.
    CVexEffect* LaunchEffect(IdOf<EffectId> effectId, const Vec3& offset = {}, float angle = 0);
    // Returns the oldest effect with this id, or null.
    CVexEffect* FindEffect(IdOf<EffectId> effectId) const;
    bool HasEffect(IdOf<EffectId> effectId) const { return FindEffect(effectId) != nullptr; }
    bool HoldsEffect(const CVexEffect* effect) const;
    void ReleaseAllEffects();

    // Ends the oldest effect with this id. Returns false if there is none.
    bool StopEffect(IdOf<EffectId> effectId);
    void StopAllInstances(IdOf<EffectId> effectId);  // Ends all effects with this id.
    void RestartEffect(IdOf<EffectId> effectId) {
        StopAllInstances(effectId);
        LaunchEffect(effectId);
    }
    void ForgetEffect(const CVexEffect* effect);  // Call this when the effect has ended.
    // Makes the elemental spheres around the object rise and grow, or stops that.
    void RaiseSpheres(bool areRaised);
    // Returns whether the effect is hidden together with this object.
    virtual bool HidesEffect(const EffectRow& /*row*/) const { return false; }

    // These show that a skill is being cast: the cast effect on its user, the target effect on its target.
    void StartCastEffect(IdOf<EffectId> effectId, int ticks);
    void EndCastEffect() { EndEffect(m_castEffect); }
    void StartTargetEffect(IdOf<EffectId> effectId, int ticks);
    void EndTargetEffect() { EndEffect(m_targetEffect); }

private:
    void EndEffect(CVexEffect* effect);

    std::vector<CVexEffect*> m_effectList;  // In launch order.
    CVexEffect* m_castEffect = nullptr;
    CVexEffect* m_targetEffect = nullptr;
};
