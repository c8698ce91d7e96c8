// An element of a running effect: a spark, a ring, a beam or an image on the screen. All types of elements
// share the fields of `CEffectPrim`; a `PrimType` says how one type moves and looks.
#pragma once

#include <array>
#include <cstdint>
#include <initializer_list>
#include <string>
#include <vector>

#include "core/vector.h"
#include "effect/interpolated_quads.h"
#include "render/frame_timer.h"
#include "world/effects/custom_state.h"
#include "world/effects/vex_effect.h"
#include "world/map/map_texture.h"

class CEffectPrim;
enum RingPreset : int;

struct RgbColor {
    int red = 255, green = 255, blue = 255;  // Each from 0 to 255.
};

// How a type of element moves and looks.
struct PrimType {
    void (*update)(CEffectPrim&) = nullptr;               // Called once per tick. It may call `End`.
    void (*draw)(CEffectPrim&, const Matrix&) = nullptr;  // Called once per frame, with the camera's matrix.
    bool isAttached = false;  // If true, `m_pos` is set to the effect's position before each update.
};

// One of the copies that form the trail of an element: see `StepTrail`.
struct PrimParticle {
    Vec3 pos;
    float size = 0;
    float alpha = 0;
    std::uint32_t argb = 0;
};
inline PrimParticle Lerp(const PrimParticle& from, const PrimParticle& to, float way) {
    return {Lerp(from.pos, to.pos, way), from.size + (to.size - from.size) * way, to.alpha,
            Lerp(ArgbColor{from.argb}, ArgbColor{to.argb}, way).argb};
}
inline bool IsJump(const PrimParticle& from, const PrimParticle& to) { return IsJump(from.pos, to.pos); }

// A new speed and acceleration, which an element or an `AnimatedValue` gets in the given frame of the
// element's life. -1: never.
struct SpeedChange {
    int frame = -1;
    float speed = 0, accel = 0;
};

// A number that changes in each tick: a width, a radius, an angle.
struct AnimatedValue {
    float now = 0;
    float speed = 0, accel = 0;  // In each tick, `accel` is added to `speed`, and `speed` to `now`.
    SpeedChange later{};

    void Step(int frame) {
        if (frame == later.frame) {
            speed = later.speed;
            accel = later.accel;
        }
        speed += accel;
        now += speed;
    }
    // Returns `now` interpolated for the current frame.
    float GetDrawnValue() const { return now - speed * GetFrameTiming().behind; }
};

// One element of a running effect: a spark, a ring, a beam or an image on the screen. "Prim" stands for
// primitive. `LaunchPrim` (`effect/effect_helpers.h`) creates it. The world owns it and updates it once per
// tick. It ends with its effect, after `m_duration`, or when its type calls `End`. Angles are in degrees and
// times in ticks; y grows downwards. Fields that only one type needs are in a struct beside that type:
// `prim.GetState<Disc>()`.
class CEffectPrim : public EffectPart, public CustomState {
public:
    CEffectPrim(const PrimType& type, CVexEffect& master, const Vec3& offset);
    ~CEffectPrim() override;

    bool OnProcess() override;
    void Render(const Matrix& view) override;
    void OnMasterGone() override { m_master = nullptr; }
    void End() { m_hasEnded = true; }  // The element ends after this tick.

    // --- Setup by the code that launches the element
    void SetTexture(const char* name) { SetTextures({name}); }
    void SetTextures(std::initializer_list<const char*> names);
    // Loads numbered textures. `pattern` contains a placeholder for the number, such as "%02d".
    void SetTextureSeries(const char* pattern, int first, int last, int step = 1);
    // Loads the sprite and its animations, and calls `InitParticles`. The name has no extension.
    void SetSprite(const std::string& name);
    void SetColor(const RgbColor& color) { m_red = color.red, m_green = color.green, m_blue = color.blue; }
    // Fades in up to `m_alphaMax`. Set `m_alphaMax` first.
    void FadeIn(int ticks);
    // Fades out at the end of the element's life. Set `m_duration` first.
    void FadeOut(int ticks) { m_fadeStart = m_duration - ticks; }
    void UpdateDirectionPitchFirst();  // Computes `m_dirMatrix` from pitch, then yaw.
    void UpdateDirectionYawFirst();    // Computes `m_dirMatrix` from yaw, then pitch.
    // Sets the offset from the effect. `way` is relative to the element's direction.
    void SetOffsetInDirection(const Vec3& way) { m_offset.Transform(way, m_dirMatrix); }
    void InitParticles();  // Gives all copies of the trail the element's current values.

    // --- Steps that the update functions of several element types (`PrimType`) share
    void StepSpeed();                      // Applies `m_accel` and `m_later` to `m_speed`.
    Vec3 GetVectorAhead(float way) const;  // Returns a vector of this length in the element's direction.
    void MoveAhead(float way);
    // Applies the alpha keys, the fades and the limits of `m_alpha`, and computes `m_argb`.
    void UpdateAlpha();
    // Switches to the next texture when it is due. Returns false after the last one, unless they loop.
    bool StepTexture();
    // Moves each copy of the trail to the position of the copy before it, and makes it paler and smaller.
    void StepTrail();
    // Switches to the next image of the sprite's animation when it is due. Returns false after the last one,
    // unless the animation loops.
    bool StepActMotion();
    void FollowMaster() { m_origin = m_master->m_pos + m_offset; }
    // Returns whether the element is within 3 units of the effect's target, measured on the ground.
    bool HasReachedTarget() const;

    CTexture* GetTexture(int i) const;  // Null if there is no texture `i`.
    int GetTextureCount() const { return static_cast<int>(m_textures.size()); }

    CVexEffect* m_master;  // Null if the effect has ended. Then the element ends at its next tick.

    // --- Lifetime
    int m_frame = 0;  // Ticks since the element started.
    int m_duration = 100;

    // --- Colour
    int m_red = 255, m_green = 255, m_blue = 255;
    RingPreset m_ringColor{};  // Rings use this instead of the fields above: see `GetRingColor`.
    float m_alpha = 254, m_alphaSpeed = 0;
    float m_alphaMax = 254;
    // If true, the alpha rises and falls between 0 and `m_alphaMax` until the element fades out.
    bool m_alphaTurns = false;
    struct AlphaKey {
        int frame;
        float alpha, max;
    };
    // Sets the alpha and its upper limit in the given frames.
    std::vector<AlphaKey> m_alphaKeys;
    // The element fades out from this frame until its end. -1: never.
    int m_fadeStart = -1;
    std::uint32_t m_argb = 0xffffffff;  // The current colour and alpha. Computed by `UpdateAlpha`.
    // Returns `m_argb` interpolated for the current frame.
    std::uint32_t GetDrawnColor() { return m_drawnColor.Interpolate({m_argb}).argb; }

    // --- Textures and sprites
    int m_texFrameTicks = 4;  // How many ticks each texture, or each image of a sprite's animation, is shown.
    bool m_loop = true;
    bool m_hasClipColors = false;  // If true, the sprite keeps the colours of its file, so it doesn't fade.
    int m_renderFlags = kRenderBlended;

    // --- Position: for most types, `m_pos` is `m_origin` + `m_disp`
    Vec3 m_offset;  // Relative to the effect. For images on the screen, in pixels.
    Vec3 m_origin, m_disp;
    float m_speed = 0, m_accel = 0;  // Along the element's direction.
    SpeedChange m_later;

    // --- Direction
    Matrix m_dirMatrix;  // The element moves along the matrix's third row.
    float m_yaw = 0, m_yawSpeed = 0;
    float m_pitch = 0;
    float m_spin = 0, m_spinSpeed = 0;
    // Returns `m_spin` interpolated for the current frame.
    float GetDrawnSpin() const { return m_spin - m_spinSpeed * GetFrameTiming().behind; }

    float m_size = 1, m_sizeSpeed = 0;

    // Returns the parts of an element that consists of several equal ones, such as the rings of a stack.
    template <typename Part, std::size_t kCount = 4>
    std::array<Part, kCount>& Parts() {
        return GetState<std::array<Part, kCount>>();
    }

    // --- Trail: see `StepTrail`
    int m_particleCount = 1;  // At most 50.
    std::vector<PrimParticle> m_particles;
    PrimParticle GetDrawnParticle(std::size_t number);  // Interpolated for the current frame.

    mutable InterpolatedQuads m_quads;  // The quads that the element's type draws.

private:
    std::uint32_t PackColor(float alpha) const;

    const PrimType& m_type;
    bool m_masterFading = false;
    bool m_hasEnded = false;
    Interpolated<ArgbColor> m_drawnColor;
    std::vector<Interpolated<PrimParticle>> m_drawnParticles;
    std::vector<MapTexture> m_textures;
};
