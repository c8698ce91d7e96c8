// The running effect: one id of the catalogue, playing on an object. What an id looks like stands in its row
// (`effect/`, a folder a family); here is what all of them share.
#pragma once

#include <array>
#include <cstdint>
#include <memory>
#include <vector>

#include "core/vector.h"
#include "world/effects/str_animation.h"
#include "world/objects/render_object.h"

class CAbleToMakeEffect;
class CVexEffect;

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
const EffectRow* FindEffectRow(int id);
// Adds rows of static storage. Called once a family, at the start of the program.
void RegisterEffectRows(const EffectRow* rows, std::size_t count);

// A shape that an effect has launched and steers. The world owns it; without a master it ends at its next
// tick.
class EffectPart : public CRenderObject {
public:
    virtual void OnMasterGone() = 0;
    virtual void SetMode(int /*mode*/) {}  // see `CAbleToMakeEffect::AimEffects`
};

// `CAbleToMakeEffect::LaunchEffect` makes it; the world owns it, updates it once a logic tick and draws it.
class CVexEffect : public CRenderObject {
public:
    CVexEffect() = default;
    ~CVexEffect() override;

    // `offset` is from the owner, or a target point, as the row reads it.
    void Init(CAbleToMakeEffect* owner, int effectId, const Vec3& offset);
    bool OnProcess() override;
    void Render(const Matrix& view) override;
    void OnOwnerGone() { m_owner = nullptr; }  // ends at its next tick
    bool IsHidden() const;                     // with its owner: then nothing of it is drawn

    int GetEffectId() const { return m_effectId; }
    int GetFrame() const { return m_frame; }
    int GetDuration() const { return m_duration; }
    void SetDuration(int ticks) { m_duration = ticks; }
    void EndAfterThisTick() { m_duration = m_frame + 1; }
    void Rewind() { m_frame = 0; }  // for those that never end by themselves
    void SetLevel(int level);       // 0 to 50
    void SetTint(int tint);         // of after-images: a row of the table in vex_effect.cpp, or:
    static constexpr int kFlickeringTint = -1, kPaleYellowTint = -2;

    // For rows whose duration leaves the end to something else.
    static constexpr int kForever = 99999999;

    // --- What the rows work with. `m_pos` and `m_rotation` are the effect's place and facing.

    // The place that it is aimed at: its owner's, unless whoever started it told another one.
    Vec3 GetTarget() const;
    void SetTarget(const Vec3& place);

    // A sound at the owner in the tick of that frame; the effect goes there.
    void OwnerSound(int frame, const char* wave);
    // Hands a new part to the world and steers it from now on.
    void AddPart(std::unique_ptr<EffectPart> part);
    EffectPart* LastPart() const { return m_parts.empty() ? nullptr : m_parts.back(); }
    const std::vector<EffectPart*>& Parts() const { return m_parts; }
    void ForgetPart(const EffectPart* part);  // it has gone
    void ReleaseParts();                      // all end

    // One step of the clip, which is seen so many pixels above the owner's point on the screen; false once it
    // has ended or there is none.
    bool StepStrAnimation(float above);
    bool StepStrDefault() { return StepStrAnimation(80); }
    std::pair<float, float> GetOwnerOnScreen(const Matrix& view) const;  // in this picture
    void LoadStr(const char* name) { m_clip.Load(name); }
    void RestartStr();

    CAbleToMakeEffect* m_owner = nullptr;
    std::array<float, 4> m_params{};
    float m_ownerAngle = 0;  // the owner's facing at the start; rows may keep a working angle here
    float m_auxAngle = 0;
    int m_state = 0;      // a row's own step counter or flag
    int m_level = 0;      // 0 to 50
    Vec3 m_launchOffset;  // from its owner, or its target: see `GetTarget`
    Vec3 m_auxVec1, m_auxVec2;
    std::uint32_t m_targetId = 0;  // the actor that it is aimed at; 0: none
    struct Tint {
        int red = 255, green = 255, blue = 255;  // -1 and -2 choose a special mode
    } m_tint;                                    // of after-images
    // Replace the colour and blending of all its parts; -1: as they are.
    int m_overrideRed = -1, m_overrideGreen = -1, m_overrideBlue = -1, m_overrideDestBlend = -1;

private:
    int m_effectId = 0;
    int m_frame = 0;
    int m_duration = 0;
    const EffectRow* m_row = nullptr;
    std::vector<EffectPart*> m_parts;  // in launch order; the world owns them
    StrAnimation m_clip;
    float m_clipAbove = 0;  // pixels
    bool m_hasClipEnded = false;
    bool m_hasTarget = false;
};
