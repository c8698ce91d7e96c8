// A drawn object that effects play on.
#pragma once

#include <vector>

#include "core/id_of.h"
#include "world/objects/render_object.h"

class CVexEffect;
enum EffectId : int;  // session/skills/effect_ids.h
struct EffectRow;

// The world owns the effects; this object only knows them, and tells them when it goes.
class CAbleToMakeEffect : public CRenderObject {
public:
    CAbleToMakeEffect() = default;
    ~CAbleToMakeEffect() override;

    // Starts an effect of the catalogue. `offset` is from the object, turned counterclockwise by `angle`
    // degrees. Null when none started: the player has effects switched off, or there is no such id.
    CVexEffect* LaunchEffect(IdOf<EffectId> effectId, const Vec3& offset = {}, float angle = 0);
    CVexEffect* FindEffect(IdOf<EffectId> effectId) const;  // the oldest of the id, or null
    bool HasEffect(IdOf<EffectId> effectId) const { return FindEffect(effectId) != nullptr; }
    bool HoldsEffect(const CVexEffect* effect) const;
    void ReleaseAllEffects();

    // Ends the oldest effect of the id; false when there is none.
    bool StopEffect(IdOf<EffectId> effectId);
    void ClearEffect(IdOf<EffectId> effectId);  // ends them all
    void RestartEffect(IdOf<EffectId> effectId) {
        ClearEffect(effectId);
        LaunchEffect(effectId);
    }
    void ForgetEffect(const CVexEffect* effect);  // it has ended
    void RaiseSpheres(bool areRaised);            // of the elements: they rise and grow
    // An effect that plays on it can't be seen, as its owner can't.
    virtual bool HidesEffect(const EffectRow& /*row*/) const { return false; }

    // While a skill is cast: on who casts it, and on whom it is aimed at.
    void StartCastEffect(IdOf<EffectId> effectId, int ticks);
    void EndCastEffect() { EndEffect(m_castEffect); }
    void StartTargetEffect(IdOf<EffectId> effectId, int ticks);
    void EndTargetEffect() { EndEffect(m_targetEffect); }

private:
    void EndEffect(CVexEffect* effect);

    std::vector<CVexEffect*> m_effectList;  // in launch order
    CVexEffect* m_castEffect = nullptr;
    CVexEffect* m_targetEffect = nullptr;
};
