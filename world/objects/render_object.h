// Everything that is drawn from a sprite: where it stands, how it moves, its colour, its shadow and body.
#pragma once

#include <cstdint>
#include <string>

#include "core/res.h"
#include "core/vector.h"
#include "render/draw2d.h"
#include "render/random_per_tick.h"
#include "world/objects/game_object.h"
#include "world/objects/special_motion.h"
#include "world/objects/sprite_quad.h"
#include "world/space/directions.h"
#include "world/view/interpolated.h"

enum ActorState : int;  // world/actors/actor_states.h
class CActRes;
class CPaletteRes;
class CSprRes;
struct CMotion;

inline constexpr std::uint32_t kNoFixedColor = 0xffff0000;

enum MotionType : int {
    kMotionLoop = 0,
    kMotionOnce = 1,  // then holds the last picture
};

// Degrees from 0 up to 360: see `world/space/directions.h`. Whatever is assigned is brought there.
class Facing {
public:
    Facing(float degrees = 0) : m_degrees(WrapAngle(degrees)) {}
    operator float() const { return m_degrees; }
    Facing& operator+=(float degrees) { return *this = m_degrees + degrees; }
    Facing& operator-=(float degrees) { return *this = m_degrees - degrees; }

private:
    float m_degrees;
};

// What statuses and effects do to the layers of a body while it is drawn. Who sets a flag counts its steps.
enum VisualFlags : std::uint32_t {
    kVisualAdditive = 0x1,
    kVisualBlueHalo = 0x2,
    kVisualWeaponGlow = 0x4,  // players' characters only
    kVisualAura = 0x8,
    kVisualShrink = 0x10,
    kVisualSquash = 0x20,
    kVisualSpin = 0x40,
    kVisualBounce = 0x80,
    kVisualWhiteFlash = 0x100,
    kVisualEchoRings = 0x200,
    kVisualGrow = 0x400,
    kVisualOutline = 0x800,
    kVisualEcho = 0x1000,
    kVisualShake = 0x2000,
    kVisualBlueFlash = 0x4000,
    kVisualFootprints = 0x8000,  // these three: players' characters only
    kVisualRise = 0x10000,
    kVisualFall = 0x20000,
    kVisualRedFlash = 0x40000,
    kVisualGreenHalo = 0x80000,
    kVisualTilt = 0x100000,
};

struct VisualEffects {
    std::uint32_t m_visualFlags = 0;
    bool m_drawn = true;  // since the flags were cleared last
    std::uint8_t m_auraPhase = 0, m_echoPhase = 0;
    std::uint8_t m_shrinkStep = 0, m_growStep = 0;
    std::uint8_t m_haloAlpha = 0;
    std::uint8_t m_effectPhase = 0;    // of the effect that leaves footprints
    std::uint8_t m_flashStep = 0;      // of the coloured flashes
    std::int16_t m_effectCounter = 0;  // of all others
    std::int16_t m_hoverPhase = 0;
    std::uint8_t m_hoverLift = 0;
};

// Those of its counters that go on between two ticks.
struct VisualCounts {
    float halo = 0, flash = 0, effect = 0;
};
VisualCounts Lerp(const VisualCounts& from, const VisualCounts& to, float way);
bool IsJump(const VisualCounts& from, const VisualCounts& to);

inline constexpr float kMotionUnit = 24;  // milliseconds: motion times count in these

// Its base for actors, marks and missiles. An object of this very class ends with its first tick.
class CRenderObject : public CGameObject, public VisualEffects {
public:
    CRenderObject();
    ~CRenderObject() override;

    bool OnProcess() override { return false; }
    void Render(const Matrix& view) override;

    // --- Its files. A missing one draws nothing. They are looked up here, not while it is drawn.
    void LoadSprite(const std::string& name);           // both, without extension
    void LoadSpriteOrDefault(const std::string& name);  // an NPC's in place of a missing one
    void CopySprite(CRenderObject& from);
    void SetSprite(CSprRes* spr, CActRes* act);
    void SetSprName(const char* name);
    void SetActName(const char* name);
    void SetPaletteName(const std::string& name);  // drawn with when `m_useOwnPalette` is not 0
    CSprRes* GetSprRes();
    CActRes* GetActRes();
    const char* GetActName();  // null without one

    void SetColor(int alpha, int red, int green, int blue);  // -1 keeps a part of it

    // --- Its place
    float GetDistance(float x, float z) const;
    float GetDistance3d(const Vec3& point) const;
    void SetRotationToward(float x, float z);
    // Where an actor is. False when there is none: the point on the other side of this object, seen from the
    // player.
    bool GetActorPos(int actorId, Vec3& position) const;
    Vec3 GetInterpolatedPos() { return m_drawnPos.Interpolate(m_pos); }  // where this picture shows it
    void SetScreenPos(float x, float y);
    void UpdateScreenPos(const Matrix& view);  // for one that isn't drawn
    virtual void OnScreenPosChanged() {}
    // It was drawn there. `feet`: its place on the screen.
    virtual void UpdateBoundingBox(const ScreenRect& /*drawn*/, const BodyPlace& /*feet*/) {}

    // --- Its motion (render_motion.cpp). An action has eight directions: its number is the first one's.
    // Starts with the next change of state.
    virtual void SetAction(int action, MotionType motionType = kMotionLoop);
    virtual void ProcessMotion();  // once a tick
    void UpdateDirAction();        // its direction may have changed
    void ProcessActSound();        // the sounds of the motions shown since the last call
    void SetMotionDelay(float delay);
    void ScaleMotionDelay(float factor);  // of the action's own delay
    float GetMotionTime() const;          // since `m_motionStartTime`
    // Plays the motions of an action from the first to the last one, then holds the last one until the time
    // is over.
    void PlayAndHold(int action, int first, int last, int milliseconds) {
        PlaySpecialMotion(action, first, last, action, last, true, milliseconds, false);
    }
    void PlaySpecialMotion(int action, int first, int last, int holdAction, int holdMotion, bool isTimed,
                           int milliseconds, bool loops);
    void PlayMotionSequence(const std::array<MotionStep, 5>& steps, bool isTimed, int milliseconds,
                            bool loops);
    void SetMotionStepPeriod(int ticks) { m_special.ticksPerStep = ticks; }
    void SetDelayEnd(int milliseconds);  // the special motion ends then
    void StopSpecialMotion() { m_special.mode = SpecialMotion::kNone; }
    bool HasSpecialMotion() const { return m_special.mode != SpecialMotion::kNone; }

    // --- Its drawing (render_body.cpp)
    void RenderShadow(const Matrix& view, float zoom);
    void RenderBody(const Matrix& view, bool isMonster);  // monsters may look like others to the player

    // Steps of the drawing, for classes that put their bodies together themselves.
    BodyPlace PlaceBody(const Matrix& view);  // sets `m_screenScale` and `m_shownCounts`
    // The current one. Sprites of others may lack an action: then he stands.
    virtual const CMotion& GetShownMotion(const CActRes& act) const;
    // False when the layer is off the screen.
    bool RenderLayer(const BodyPlace& place, const SpriteLayer& layer, SpriteQuad& quad) const;
    static void RenderSprClip(const SpriteQuad& quad, const std::uint32_t* palette, int flags,
                              float sortKey = 0);
    static void ExtendPickRect(ScreenRect& rect, const SpriteQuad& quad);
    const std::uint32_t* GetBodyPalette(const CSprRes& spr) const;

    // --- What `VisualFlags` do (layer_effects.cpp)
    void StepVisualPhases();                                  // once a tick
    void UpdateShownCounts();                                 // once a picture
    void RenderLayerEffects(LayerDrawing& layer) const;       // before a layer is drawn; may change it
    void RenderFlashPasses(const LayerDrawing& layer) const;  // afterwards
    void RenderAura(const LayerDrawing& layer) const;
    void RenderOutline(const LayerDrawing& layer) const;
    void RenderHalo(const LayerDrawing& layer) const;
    void RenderLayerEcho(const LayerDrawing& layer) const;
    void RenderLayerEcho2(LayerDrawing& layer) const;
    void ApplyShrinkGrow(float& scale);
    float GetFigureHeight(const BodyPlace& place);  // pixels
    void ApplyBounceSquash(BodyPlace& place);
    void ApplyShake(BodyPlace& place);
    void ApplySpin(BodyPlace& place);
    int GetHoverOffset() const;  // pixels upwards

    Vec3 m_pos;
    Facing m_rotation;
    int m_baseAction = 0;  // without direction
    int m_curAction = 0;   // as drawn
    int m_curMotion = 0;
    MotionType m_motionType = kMotionLoop;
    float m_motionDelay = 1;          // of one motion
    float m_motionHoldPasses = 1;     // after so many, a motion that plays once has finished
    float m_motionSpeedFactor = 1;    // of the next action only
    float m_attackMotionFactor = 1;   // of actors drawn from 3D models
    std::uint32_t m_motionStartTime;  // milliseconds
    bool m_motionFinished = false;
    bool m_motionFrozen = false;
    SpecialMotion m_special;

    ActorState m_state{};      // of actors only
    ActorState m_prevState{};  // the last one in which it stood or sat

    float m_zoom = 1;  // of the sprite and its shadow
    float m_shadowZoom = 1;
    float m_screenScale = 1;                     // as drawn last
    int m_screenX = 0, m_screenY = 0;            // of the feet
    int m_xShift = 0;                            // pixels of the sprite
    int m_angleAdd = 0;                          // degrees on the screen
    std::uint32_t m_color = 0xffffffff;          // ARGB
    std::uint32_t m_fixedColor = kNoFixedColor;  // replaces the layers' colours while `m_useFixedColor`
    bool m_useFixedColor = false;

    int m_depthLayerBias = 0;
    bool m_altDepthSlope = false;  // it lies on the ground
    bool m_flatDepth = false;      // in front of the world, in the order of its layers

    bool m_visible = true;
    bool m_bodyVisible = true;
    bool m_shadowOn = false;
    bool m_collectPickBox = false;  // it can be pointed at
    bool m_isPc = false;

    VisualCounts m_shownCounts;  // by this picture
    RandomPerTick m_lots;        // for what it draws

    int m_useOwnPalette = 0;    // number of the palette; 0: that of the sprite
    std::string m_paletteName;  // see `SetPaletteName`
    int m_npcJob = 0;           // of an NPC drawn from the NPCs' folder

    void PlaySoundHere(const char* wave) const;  // as the player hears it from where he is

private:
    Interpolated<Vec3> m_drawnPos;
    Interpolated<Zoom> m_drawnGrowth;  // by effects
    Interpolated<VisualCounts> m_drawnCounts;

    struct Sprite {
        void Load(const std::string& name);  // the two files of that name; once
        bool isLoaded = false;
        ResRef<CSprRes> spr;
        ResRef<CActRes> act;
    };
    void StepSequence();
    void StepMotionRange();
    bool EndSpecialMotionIfDue();
    void StepPlainMotion(const CActRes& act);
    void ApplyMotionStep(const MotionStep& step);
    void PlayMotionSounds(const CActRes& act, int first, int last) const;
    void LoadDisguise();
    bool RenderClip(const BodyPlace& place, const CSprRes& spr, int index, LayerDrawing& layer);
    void SetLayerDepth(const BodyPlace& place, const SpriteLayer& layer, SpriteQuad& quad) const;
    void RenderRing(const LayerDrawing& layer, float growth, std::uint32_t color) const;
    std::uint32_t GetLayerColor(const CSprClip& clip, const Vec3& light) const;

    Sprite m_sprite;
    ResRef<CPaletteRes> m_paletteRes;
    Sprite m_archbishop;                       // moves in place of its own actions in that state
    int m_soundAction = 0, m_soundMotion = 0;  // whose sounds have been played
    Sprite m_shadow;                           // held from the first one drawn on
    Sprite m_disguise;                         // as the player sees monsters while he is disguised
};
