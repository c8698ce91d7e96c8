// The base class of all objects that are drawn from a sprite. It has their position, motion, colour, shadow
// and body.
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
    kMotionOnce = 1,  // Shows the last image after one pass.
};

// An angle that is always from 0 to below 360 degrees. Other values are converted when they are assigned. See
// `world/space/directions.h`.
class Facing {
public:
    Facing(float degrees = 0) : m_degrees(WrapAngle(degrees)) {}
    operator float() const { return m_degrees; }
    Facing& operator+=(float degrees) { return *this = m_degrees + degrees; }
    Facing& operator-=(float degrees) { return *this = m_degrees - degrees; }

private:
    float m_degrees;
};

// How statuses and effects change the drawing of a body. An effect that sets a flag also sets the counter of
// that flag in `VisualEffects`.
enum VisualFlags : std::uint32_t {
    kVisualAdditive = 0x1,
    kVisualBlueHalo = 0x2,
    kVisualWeaponGlow = 0x4,  // Only for players' characters.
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
    // This and the next two are only for players' characters.
    kVisualFootprints = 0x8000,
    kVisualRise = 0x10000,
    kVisualFall = 0x20000,
    kVisualRedFlash = 0x40000,
    kVisualGreenHalo = 0x80000,
    kVisualTilt = 0x100000,
};

struct VisualEffects {
    std::uint32_t m_visualFlags = 0;
    // Whether the body was drawn since the flags were last cleared.
    bool m_drawn = true;
    std::uint8_t m_auraPhase = 0, m_echoPhase = 0;
    std::uint8_t m_shrinkStep = 0, m_growStep = 0;
    std::uint8_t m_haloAlpha = 0;
    // How many steps the effects have played: `m_effectPhase` is for footprints, `m_flashStep` for the
    // coloured flashes, and `m_effectCounter` for all others.
    std::uint8_t m_effectPhase = 0;
    std::uint8_t m_flashStep = 0;
    std::int16_t m_effectCounter = 0;
    std::int16_t m_hoverPhase = 0;
    std::uint8_t m_hoverLift = 0;
};

// The counters that are interpolated between two ticks.
struct VisualCounts {
    float halo = 0, flash = 0, effect = 0;
};
VisualCounts Lerp(const VisualCounts& from, const VisualCounts& to, float way);
bool IsJump(const VisualCounts& from, const VisualCounts& to);

// The unit of motion times, in milliseconds.
inline constexpr float kMotionUnit = 24;

// The base of actors, marks, projectiles and effects. Derived classes have to override `OnProcess`, because
// `CRenderObject::OnProcess` ends the object in its first tick.
class CRenderObject : public CGameObject, public VisualEffects {
public:
    CRenderObject();
    ~CRenderObject() override;

    bool OnProcess() override { return false; }
    void Render(const Matrix& view) override;

    // --- Files
    // If a file is missing, nothing is drawn. Load the files by these functions, not while the object is
    // drawn.

    // Loads the ".spr" file and the ".act" file of this name.
    void LoadSprite(const std::string& name);
    // If a file is missing, loads the sprite of an NPC instead.
    void LoadSpriteOrDefault(const std::string& name);
    void CopySprite(CRenderObject& from);
    void SetSprite(CSprRes* spr, CActRes* act);
    void SetSprName(const char* name);
    void SetActName(const char* name);
    // The palette is only used if `m_useOwnPalette` isn't 0.
    void SetPaletteName(const std::string& name);
    CSprRes* GetSprRes();
    CActRes* GetActRes();
    const char* GetActName();  // Returns null if there is none.

    // -1 keeps the value of a channel.
    void SetColor(int alpha, int red, int green, int blue);

    // --- Position
    float GetDistance(float x, float z) const;
    float GetDistance3d(const Vec3& point) const;
    void SetRotationToward(float x, float z);
    // Gets the position of an actor. If the actor doesn't exist, returns false and a point behind this
    // object, as seen from the player. An object that turns to this point turns its back to the player.
    bool GetActorPos(int actorId, Vec3& position) const;
    // Returns the position at which the current frame shows the object.
    Vec3 GetInterpolatedPos() { return m_drawnPos.Interpolate(m_pos); }
    void SetScreenPos(float x, float y);
    // Call this for an object that isn't drawn in this frame.
    void UpdateScreenPos(const Matrix& view);
    virtual void OnScreenPosChanged() {}
    // Called after the object was drawn. Derived classes store its screen position and make it clickable.
    // `drawn` is the area that it covers, `feet` its position.
    virtual void UpdateBoundingBox(const ScreenRect& /*drawn*/, const BodyPlace& /*feet*/) {}

    // --- Motion (render_motion.cpp)
    // An action is an animation in the sprite file, and a motion is one of its frames. Each action exists for
    // eight directions, with consecutive numbers.
    //
    // `action` is the number for the first direction. `SetAction` doesn't change `m_motionStartTime`. Set
    // that, too, or call `SetState`, if the animation has to start from the beginning.
    virtual void SetAction(int action, MotionType motionType = kMotionLoop);
    virtual void ProcessMotion();  // Call this once per tick.
    // Call this when the direction of the object may have changed.
    void UpdateDirAction();
    // Plays the sounds of the motions that were shown since the last call.
    void ProcessActSound();
    void SetMotionDelay(float delay);
    // Sets the delay to that of the current action, times `factor`.
    void ScaleMotionDelay(float factor);
    // Returns the time since `m_motionStartTime`, in units of 24 ms.
    float GetMotionTime() const;
    // Plays the motions of an action from `first` to `last`, then holds the last one until the time is over.
    void PlayAndHold(int action, int first, int last, int milliseconds) {
        PlaySpecialMotion(action, first, last, action, last, true, milliseconds, false);
    }
    void PlaySpecialMotion(int action, int first, int last, int holdAction, int holdMotion, bool isTimed,
                           int milliseconds, bool loops);
    void PlayMotionSequence(const std::array<MotionStep, 5>& steps, bool isTimed, int milliseconds,
                            bool loops);
    void SetMotionStepPeriod(int ticks) { m_special.ticksPerStep = ticks; }
    // Ends the special motion after this time.
    void SetDelayEnd(int milliseconds);
    void StopSpecialMotion() { m_special.mode = SpecialMotion::kNone; }
    bool HasSpecialMotion() const { return m_special.mode != SpecialMotion::kNone; }

    // --- Drawing (render_body.cpp)
    void RenderShadow(const Matrix& view, float zoom);
    // Pass whether this is a monster: a status of the player can make all monsters look different.
    void RenderBody(const Matrix& view, bool isMonster);

    // --- Drawing a body from several sprites (for derived classes)
    // Returns the position and size of the body on the screen. Also sets `m_screenScale` and `m_shownCounts`.
    BodyPlace ProjectBody(const Matrix& view);
    // Returns the current motion. If the sprite doesn't have the current action, returns one in which the
    // body stands.
    virtual const CMotion& GetMotionToDraw(const CActRes& act) const;
    // Returns false if the layer is outside the screen.
    bool RenderLayer(const BodyPlace& place, const SpriteLayer& layer, SpriteQuad& quad) const;
    static void RenderSprClip(const SpriteQuad& quad, const std::uint32_t* palette, int flags,
                              float sortKey = 0);
    static void ExtendPickRect(ScreenRect& rect, const SpriteQuad& quad);
    const std::uint32_t* GetBodyPalette(const CSprRes& spr) const;

    // --- Effects of `VisualFlags` (layer_effects.cpp)
    void StepVisualPhases();         // Call this once per tick.
    void InterpolateVisualCounts();  // Call this once per frame.
    // Call this before a layer is drawn. May change the layer.
    void RenderLayerEffects(LayerDrawing& layer) const;
    // Call this after a layer was drawn.
    void RenderFlashPasses(const LayerDrawing& layer) const;
    void RenderAura(const LayerDrawing& layer) const;
    void RenderOutline(const LayerDrawing& layer) const;
    void RenderHalo(const LayerDrawing& layer) const;
    void RenderLayerEcho(const LayerDrawing& layer) const;
    void RenderLayerEcho2(LayerDrawing& layer) const;
    void ApplyShrinkGrow(float& scale);
    float GetFigureHeight(const BodyPlace& place);  // In pixels.
    void ApplyBounceSquash(BodyPlace& place);
    void ApplyShake(BodyPlace& place);
    void ApplySpin(BodyPlace& place);
    int GetHoverOffset() const;  // In pixels, upwards.

    Vec3 m_pos;
    Facing m_rotation;
    int m_baseAction = 0;  // The first of the eight directions of the action.
    int m_curAction = 0;   // `m_baseAction` plus the direction in which the object is drawn, from 0 to 7.
    int m_curMotion = 0;
    MotionType m_motionType = kMotionLoop;
    float m_motionDelay = 1;  // The duration of each motion, in units of 24 ms.
    // For `kMotionOnce`: how long the motion lasts. 1 is the time in which all images are shown once. If the
    // value is larger, the last image stays visible for the rest of the time.
    float m_motionHoldPasses = 1;
    float m_motionSpeedFactor = 1;  // Scales `m_motionDelay` of the next action.
    // Scales the duration of the next attack of actors that are drawn from 3D models.
    float m_attackMotionFactor = 1;
    std::uint32_t m_motionStartTime;  // In milliseconds.
    bool m_motionFinished = false;
    bool m_motionFrozen = false;
    SpecialMotion m_special;

    ActorState m_state{};      // Only used by actors.
    ActorState m_prevState{};  // The last state in which the actor stood or sat.

    float m_zoom = 1;  // Scales the sprite and its shadow.
    float m_shadowZoom = 1;
    float m_screenScale = 1;             // The scale at which the object was last drawn.
    int m_screenX = 0, m_screenY = 0;    // The position of the feet.
    int m_xShift = 0;                    // Moves the sprite to the right, in pixels of the sprite.
    int m_angleAdd = 0;                  // Turns the sprite clockwise on the screen, in degrees.
    std::uint32_t m_color = 0xffffffff;  // ARGB
    // Replaces the colours of the layers while `m_useFixedColor` is true.
    std::uint32_t m_fixedColor = kNoFixedColor;
    bool m_useFixedColor = false;

    int m_depthLayerBias = 0;
    bool m_altDepthSlope = false;  // The sprite lies on the ground.
    // The sprite is drawn in front of the world.
    bool m_flatDepth = false;

    bool m_visible = true;
    bool m_bodyVisible = true;
    bool m_shadowOn = false;
    bool m_collectPickBox = false;  // The object can be clicked.
    bool m_isPc = false;

    VisualCounts m_shownCounts;  // The interpolated counters for the current frame.
    RandomPerTick m_random;      // For visual effects that tremble.

    // The number of the palette. 0 uses the palette of the sprite.
    int m_useOwnPalette = 0;
    std::string m_paletteName;  // The file of the palette, or empty.
    int m_npcJob = 0;           // The job if the object looks like an NPC, otherwise 0.

    // Plays a sound at the object's position, so that its loudness depends on the distance to the player.
    void PlaySoundHere(const char* wave) const;

private:
    Interpolated<Vec3> m_drawnPos;
    Interpolated<Zoom> m_drawnGrowth;  // The size that visual effects give the body.
    Interpolated<VisualCounts> m_drawnCounts;

    struct Sprite {
        // Loads the two files with this name, but only on the first call.
        void Load(const std::string& name);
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
    void RenderEnlargedCopy(const LayerDrawing& layer, float growth, std::uint32_t color) const;
    std::uint32_t GetLayerColor(const CSprClip& clip, const Vec3& light) const;

    Sprite m_sprite;
    ResRef<CPaletteRes> m_paletteRes;
    // Used instead of the object's own motions in the state `kStateArchbishop`.
    Sprite m_archbishop;
    // The motion whose sounds were played last.
    int m_soundAction = 0, m_soundMotion = 0;
    Sprite m_shadow;  // Loaded when the shadow is first drawn.
    // The sprite of all monsters while a status of the player makes them look different.
    Sprite m_disguise;
};
