// The running effect: one id of the catalogue, playing on an object. What an id looks like stands in its row
// (`effect/`, a folder a family); here is what all of them share.
#pragma once

#include <array>
#include <cstdint>
#include <memory>
#include <optional>
#include <vector>

#include "core/id_of.h"
#include "core/vector.h"
#include "world/effects/own_state.h"
#include "world/effects/str_animation.h"
#include "world/objects/render_object.h"

class CAbleToMakeEffect;
class CVexEffect;
enum EffectId : int;  // session/skills/effect_ids.h

// A key-frame animation (".str") that an effect plays.
struct EffectClip {
    const char* name = nullptr;     // "%d" in it: one of `variants`, at random
    const char* reduced = nullptr;  // instead, while the player wants few effects
    int variants = 0;
    bool endsEffect = false;  // the effect ends with the clip, not only with its duration
};

// One id of the catalogue.
struct EffectRow {
    int id = 0;
    int duration = 0;  // ticks
    EffectClip clip{};
    // Once a tick; `CVexEffect::Frame()` counts from 0. Null: the clip alone plays.
    void (*tick)(CVexEffect&) = nullptr;
    bool isAlwaysShown = false;  // also while the player has effects switched off

    static constexpr int kLasting = 9999;  // ticks: it stays until it is ended
    bool Lasts() const { return duration >= kLasting && !clip.endsEffect; }
};

// The row of an id; null for one that doesn't exist: servers choose ids, so such an effect ends silently.
const EffectRow* FindEffectRow(IdOf<EffectId> id);
// Adds rows of static storage. Called once a family, at the start of the program.
void RegisterEffectRows(const EffectRow* rows, std::size_t count);

// A shape that an effect has launched and steers. The world owns it; without a master it ends at its next
// tick.
class EffectPart : public CRenderObject {
public:
    virtual void OnMasterGone() = 0;
};

// `CAbleToMakeEffect::LaunchEffect` makes it; the world owns it, updates it once a logic tick and draws it.
// What only one row knows of its effect is a `State` of that row's own.
class CVexEffect : public CRenderObject, public OwnState {
public:
    CVexEffect() = default;
    ~CVexEffect() override;

    void Init(CAbleToMakeEffect* owner, int effectId, const Vec3& offset);
    bool OnProcess() override;
    void Render(const Matrix& view) override;
    void OnOwnerGone() { m_owner = nullptr; }  // ends at its next tick
    bool IsHidden() const;                     // with its owner, or without one: nothing of it is drawn

    int GetEffectId() const { return m_effectId; }
    int GetFrame() const { return m_frame; }
    int GetDuration() const { return m_duration; }
    void SetDuration(int ticks) { m_duration = ticks; }
    void EndAfterThisTick() { m_duration = m_frame + 1; }
    void Rewind() { m_frame = 0; }  // for those that never end by themselves
    void SetLevel(int level);       // 0 to 50

    // For rows whose duration leaves the end to something else.
    static constexpr int kForever = 99999999;

    // --- What the rows work with. `m_pos` and `m_rotation` are the effect's place and facing.

    // The place that it is aimed at: its owner's, unless whoever started it told another one.
    Vec3 GetTarget() const;
    void SetTarget(const Vec3& place) { m_target = place; }

    // A sound at the owner in the tick of that frame; the effect goes there.
    void OwnerSound(int frame, const char* wave);
    // Hands a new part to the world and steers it from now on.
    void AddPart(std::unique_ptr<EffectPart> part);
    const std::vector<EffectPart*>& Parts() const { return m_parts; }
    void ForgetPart(const EffectPart* part);  // it has gone
    void ReleaseParts();                      // all end

    // One step of the clip, which is seen so many pixels above the owner's point on the screen; false once it
    // has ended or there is none.
    bool StepStrAnimation(float above);
    bool StepStrDefault() { return StepStrAnimation(80); }
    void PlaceClip(const Vec3& place) { m_clipPlace = place; }  // there, not at its owner
    float ClipAbove() const { return m_clipAbove; }             // so many pixels; 0 without one
    void LoadStr(const char* name) { m_clip.Load(name); }
    void RestartStr();

    CAbleToMakeEffect* m_owner = nullptr;
    int m_level = 0;                  // 0 to 50: how strong it is, or how many are shown
    Vec3 m_launchOffset;              // from its owner
    std::uint32_t m_targetId = 0;     // the actor that it is aimed at; 0: none
    std::array<float, 4> m_params{};  // of one that belongs to the map, as its file has them for this row

private:
    int m_effectId = 0;
    int m_frame = 0;
    int m_duration = 0;
    const EffectRow* m_row = nullptr;
    std::vector<EffectPart*> m_parts;  // in launch order; the world owns them
    StrAnimation m_clip;
    float m_clipAbove = 0;  // pixels
    std::optional<Vec3> m_clipPlace;
    bool m_hasClipEnded = false;
    std::optional<Vec3> m_target;
};
