// An element of a running effect: a spark, a ring, a beam, a picture on the screen. What it is stands in its
// type; all types share the fields below.
#pragma once

#include <array>
#include <cstdint>
#include <initializer_list>
#include <string>
#include <vector>

#include "core/vector.h"
#include "effect/ticked_quads.h"
#include "render/frame_timer.h"
#include "world/effects/own_state.h"
#include "world/effects/vex_effect.h"
#include "world/map/map_texture.h"

class CEffectPrim;
enum RingPreset : int;

struct RgbColor {
    int red = 255, green = 255, blue = 255;  // 0 to 255
};

// How a kind of element moves and looks.
struct PrimType {
    void (*update)(CEffectPrim&) = nullptr;               // once a tick; may call `End`
    void (*draw)(CEffectPrim&, const Matrix&) = nullptr;  // once a frame, with the camera's matrix
    bool isAttached = false;                              // `m_pos` is that of its effect before each update
};

// One of the copies of an element that draws a trail: see `StepTrail`.
struct PrimParticle {
    Vec3 pos;
    float size = 0;
    float alpha = 0;
    std::uint32_t argb = 0;
};
inline PrimParticle Between(const PrimParticle& from, const PrimParticle& to, float way) {
    return {Between(from.pos, to.pos, way), from.size + (to.size - from.size) * way, to.alpha,
            Between(ArgbColor{from.argb}, ArgbColor{to.argb}, way).argb};
}
inline bool IsJump(const PrimParticle& from, const PrimParticle& to) { return IsJump(from.pos, to.pos); }

// The speed that something has from that frame of the element's life on.
struct LaterSpeed {
    int frame = -1;
    float speed = 0, accel = 0;
};

// A number that changes by itself: a width, a radius, an angle.
struct Changing {
    float now = 0;
    float speed = 0, accel = 0;  // what a tick adds to it, and to its speed
    LaterSpeed later{};

    void Step(int frame) {
        if (frame == later.frame) {
            speed = later.speed;
            accel = later.accel;
        }
        speed += accel;
        now += speed;
    }
    float Shown() const { return now - speed * GetPictureTime().behind; }  // by this picture
};

// `Launch` (`effect/fx.h`) makes it. The world owns it and steps it once a tick; it ends with its effect,
// with `m_duration`, or when its type says so. Angles are degrees, times ticks; y grows downwards. What only
// its type knows of it is a `State` of the type's own: `prim.State<Torrent>()`.
class CEffectPrim : public EffectPart, public OwnState {
public:
    CEffectPrim(const PrimType& type, CVexEffect& master, const Vec3& offset);
    ~CEffectPrim() override;

    bool OnProcess() override;
    void Render(const Matrix& view) override;
    void OnMasterGone() override { m_master = nullptr; }
    void End() { m_hasEnded = true; }  // after this tick

    // --- For those who launch it
    void SetTexture(const char* name) { SetTextures({name}); }
    void SetTextures(std::initializer_list<const char*> names);
    void SetTextureSeries(const char* pattern, int first, int last, int step = 1);  // "%02d" is the number
    void SetSprite(const std::string& name);  // both files, without extension; then `InitParticles`
    void SetColor(const RgbColor& color) { m_red = color.red, m_green = color.green, m_blue = color.blue; }
    void FadeIn(int ticks);                                        // up to `m_alphaMax`, which comes first
    void FadeOut(int ticks) { m_fadeStart = m_duration - ticks; }  // at its end; `m_duration` comes first
    void TurnXY();                                                 // `m_dirMatrix` by pitch, then yaw
    void TurnYX();                                                 // by yaw, then pitch
    void StartAlong(const Vec3& way) { m_offset.Transform(way, m_dirMatrix); }  // as far along its direction
    void InitParticles();  // the copies begin as the element is now

    // --- Steps that types share
    void StepSpeed();             // by `m_accel` and `m_later`
    Vec3 Along(float way) const;  // so far along its direction
    void Advance(float way);
    void UpdateAlpha();    // keys, fades and the bounds of `m_alpha`; makes `m_argb`
    bool StepTexture();    // the next picture when it is due; false when the last one was shown
    void StepTrail();      // each copy takes the place of the one before it, paler and smaller
    bool StepActMotion();  // the next motion of its sprite; false when the last one was shown
    void FollowMaster() { m_origin = m_master->m_pos + m_offset; }
    bool HasReachedTarget() const;  // within 3 units on the ground

    CTexture* Texture(int i) const;  // null beyond the last one
    int TextureCount() const { return static_cast<int>(m_textures.size()); }

    CVexEffect* m_master;  // null: it ends at its next tick

    // --- Life
    int m_frame = 0;  // ticks since its start
    int m_duration = 100;

    // --- Colour
    int m_red = 255, m_green = 255, m_blue = 255;
    RingPreset m_ringColor{};  // of rings instead: see `GetRingColor`
    float m_alpha = 254, m_alphaSpeed = 0;
    float m_alphaMax = 254;
    bool m_alphaTurns = false;  // at its bounds, so it goes up and down until it fades
    struct AlphaKey {
        int frame;
        float alpha, max;
    };
    std::vector<AlphaKey> m_alphaKeys;  // what the alpha and its upper bound become then
    int m_fadeStart = -1;               // when it begins to fade until its end; -1: never
    std::uint32_t m_argb = 0xffffffff;  // of all these; see `UpdateAlpha`
    std::uint32_t GetDrawnColor() { return m_drawnColor.Show({m_argb}).argb; }  // by this picture

    // --- Pictures
    int m_texFrameTicks = 4;  // of one picture or motion
    bool m_loop = true;
    bool m_hasClipColors = false;  // of a sprite, which doesn't fade then
    int m_renderFlags = kRenderBlended;

    // --- Place: `m_pos` is `m_origin` + `m_disp` for most
    Vec3 m_offset;  // from the effect; pixels for pictures on the screen
    Vec3 m_origin, m_disp;
    float m_speed = 0, m_accel = 0;  // along its direction
    LaterSpeed m_later;

    // --- Direction
    Matrix m_dirMatrix;  // it moves along the third row
    float m_yaw = 0, m_yawSpeed = 0;
    float m_pitch = 0;
    float m_spin = 0, m_spinSpeed = 0;
    float DrawnSpin() const { return m_spin - m_spinSpeed * GetPictureTime().behind; }  // by this picture

    float m_size = 1, m_sizeSpeed = 0;

    // A state that is the parts of a type: stripes of a bundle, rings of a stack.
    template <typename Part, std::size_t kCount = 4>
    std::array<Part, kCount>& Parts() {
        return State<std::array<Part, kCount>>();
    }

    // --- Copies: see `StepTrail`
    int m_particleCount = 1;  // at most 50
    std::vector<PrimParticle> m_particles;
    PrimParticle GetDrawnParticle(std::size_t number);  // as this picture shows it

    mutable TickedQuads m_quads;  // what its type draws of it

private:
    std::uint32_t PackColor(float alpha) const;

    const PrimType& m_type;
    bool m_masterFading = false;
    bool m_hasEnded = false;
    Ticked<ArgbColor> m_drawnColor;
    std::vector<Ticked<PrimParticle>> m_drawnParticles;
    std::vector<MapTexture> m_textures;
};
