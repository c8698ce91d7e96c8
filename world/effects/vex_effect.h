// A running effect. This file has what all effects share. What a certain effect looks like is defined by its
// `EffectRow`. The rows are in `effect/`, where each family of effects has a folder.
#pragma once

#include <array>
#include <cstdint>
#include <memory>
#include <optional>
#include <vector>

#include "core/id_of.h"
#include "core/vector.h"
#include "world/effects/clip_player.h"
#include "world/effects/custom_state.h"
#include "world/objects/render_object.h"

class CAbleToMakeEffect;
class CVexEffect;
enum EffectId : int;  // session/skills/effect_ids.h

// A clip (an animation from a ".str" file) that an effect plays.
struct EffectClip {
    // If `variants` isn't 0, the name contains "%d". This stands for the number of the variant, which is
    // chosen at random.
    const char* name = nullptr;
    const char* reduced = nullptr;  // Played instead of `name` if effects are simplified.
    int variants = 0;
    bool endsEffect = false;  // The effect ends with the clip, even before its `duration` is over.
};

// Defines an effect: how long it runs, which clip it plays, and what it does in each tick.
struct EffectRow {
    int id = 0;
    int duration = 0;  // In ticks.
    EffectClip clip{};
    // Called once per tick. `CVexEffect::GetFrame` counts the ticks from 0. If this is null, only the clip
    // plays.
    void (*tick)(CVexEffect&) = nullptr;
    bool isAlwaysShown = false;  // Visible even if the player has switched effects off.

    // In ticks. Effects that last this long or longer stay until something ends them.
    static constexpr int kPermanentDuration = 9999;
    bool IsPermanent() const { return duration >= kPermanentDuration && !clip.endsEffect; }
};

// Returns null if the id has no row. This isn't an error: servers choose ids, and an effect without a row
// just ends at once.
const EffectRow* FindEffectRow(IdOf<EffectId> id);
// Adds rows for `FindEffectRow`. Call this when the program starts. The rows must have static storage.
void RegisterEffectRows(const EffectRow* rows, std::size_t count);

// A visible part that an effect launches and controls, such as a ring. Owned by the world. When its effect
// ends, the part ends in its next tick.
class EffectPart : public CRenderObject {
public:
    virtual void OnMasterGone() = 0;
};

// A running effect. `CAbleToMakeEffect::LaunchEffect` creates it. The world owns it, updates it once per tick
// and draws it. If the function of an `EffectRow` needs data of its own from one tick to the next, `GetState`
// keeps them in the effect.
class CVexEffect : public CRenderObject, public CustomState {
public:
    CVexEffect() = default;
    ~CVexEffect() override;

    void Init(CAbleToMakeEffect* owner, int effectId, const Vec3& offset);
    bool OnProcess() override;
    void Render(const Matrix& view) override;
    void OnOwnerGone() { m_owner = nullptr; }  // The effect ends in its next tick.
    // Returns whether nothing of the effect is drawn, because its owner is hidden or gone.
    bool IsHidden() const;

    int GetEffectId() const { return m_effectId; }
    int GetFrame() const { return m_frame; }
    int GetDuration() const { return m_duration; }
    void SetDuration(int ticks) { m_duration = ticks; }
    void EndAfterThisTick() { m_duration = m_frame + 1; }
    void Rewind() { m_frame = 0; }  // Effects that never end call this before their duration is over.
    void SetLevel(int level);       // From 0 to 50.

    // For `SetDuration`: the effect runs until something ends it.
    static constexpr int kForever = 99999999;

    // --- For the tick functions of `EffectRow`
    // `m_pos` and `m_rotation` are the position and the direction of the effect.

    // Returns the position at which the effect is aimed. Unless `SetTarget` was called, this is the position
    // of the owner.
    Vec3 GetTarget() const;
    void SetTarget(const Vec3& place) { m_target = place; }

    // If the effect is in the tick `frame`, moves the effect to its owner and plays the sound there.
    void PlaySoundAtOwner(int frame, const char* wave);
    // Adds a part to the world. The effect controls it from now on.
    void AddPart(std::unique_ptr<EffectPart> part);
    const std::vector<EffectPart*>& GetParts() const { return m_parts; }
    void ForgetPart(const EffectPart* part);  // Call this when the part has ended.
    void ReleaseParts();                      // Ends all parts.

    // Advances the clip by one tick. The clip is drawn `above` pixels above its owner's position on the
    // screen. Returns false if the clip has ended or there is none.
    bool StepStrAnimation(float above);
    bool StepStrDefault() { return StepStrAnimation(80); }
    // Shows the clip at `place` instead of at its owner.
    void PlaceClip(const Vec3& place) { m_clipPlace = place; }
    // Returns how many pixels above its owner the clip is drawn, or 0 if no clip was played.
    float GetClipHeight() const { return m_clipAbove; }
    void LoadStr(const char* name) { m_clip.Load(name); }
    void RestartStr();

    CAbleToMakeEffect* m_owner = nullptr;
    int m_level = 0;      // From 0 to 50: the strength of the effect, or the number of things that it shows.
    Vec3 m_launchOffset;  // Relative to the owner's position.
    std::uint32_t m_targetId = 0;  // The actor at which the effect is aimed, or 0.
    // The parameters in the map file, if the effect belongs to the map. Each effect uses them in its own way.
    std::array<float, 4> m_params{};

private:
    int m_effectId = 0;
    int m_frame = 0;
    int m_duration = 0;
    const EffectRow* m_row = nullptr;
    std::vector<EffectPart*> m_parts;  // In launch order. Owned by the world.
    ClipPlayer m_clip;
    float m_clipAbove = 0;  // How many pixels above its owner the clip is drawn.
    std::optional<Vec3> m_clipPlace;
    bool m_hasClipEnded = false;
    std::optional<Vec3> m_target;
};
