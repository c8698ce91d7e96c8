// A player's character. It is drawn in layers, such as body, head, headgear and weapon.
#pragma once

#include <optional>

#include "world/actors/attach_points.h"
#include "world/actors/game_actor.h"
#include "world/actors/pc_appearance.h"

struct PcClip;
struct PcDrawing;

// Also the base class of the player's own character (`CPlayer`).
class CPc : public CGameActor, public PcAppearance, public PcSprites {
public:
    CPc();
    ~CPc() override;

    bool OnProcess() override;
    void Render(const Matrix& view) override;
    bool ProcessState() override;
    void SetState(ActorState state) override;

    void AppearStanding(const ActorRecord& record, AppearStyle style = kAppearPlain) override;
    void UpdateStanding(const ActorRecord& record) override;
    void UpdateWalking(const ActorRecord& record, bool isNew) override;
    void TurnHead(int side) override;

    void SetHonor(int honour);
    void SetHonorVirtue(int honour, int virtue);
    void SetAttackMotionTime(int milliseconds) override;

    // --- Appearance (pc_appearance.cpp)
    void ReloadAppearance() override;
    void ApplyJob(int job) override;
    void SetHeadRes(int head);
    void SetWeaponClass(int weaponClass);
    void SetWeaponItems(int items);
    // `items` are those in both hands, packed into one number by `PackHands`. The left hand holds a second
    // weapon or the shield.
    void SetWeaponAndShield(int items);
    void SetAccessory1Res(int accessory);
    void SetAccessory2Res(int accessory);
    void SetAccessory3Res(int accessory);
    void SetShieldRes(int shield);
    void SetShoes(int shoes) { m_shoes = shoes; }
    void SetImfName();
    void SetHeadPaletteName();
    void SetBodyPaletteName();
    void SetBodyPalette(int palette);
    void SetHeadPalette(int palette);
    // Loads the files of the robe. With `keeps`, the character keeps its current robe, and `robe` is ignored.
    // Use that when the body has changed, because each body has its own files for a robe.
    void SetRobe(int robe, bool keeps = false);
    int GetWeaponId() const override { return m_weapon; }

    int m_honor = 0, m_virtue = 0;
    int m_headDir = 0;  // 0 looks ahead, 1 to the right, 2 to the left. Only while standing or sitting.

protected:
    void Transform(bool on) override;

    // Steps of a tick. `CPlayer` calls them in a different order.
    void LeaveFootprints();
    void ProcessSoundsAndMarks();

    void RenderLayers(const Matrix& view, bool isWeaponGlowing = false);
    void RenderBodyOnly(const Matrix& view);
    void RenderCharacter(const Matrix& view);  // Draws the shadow and the layers, if they are visible.
    void ApplyAppearance(const ActorRecord& record);

private:
    // pc.cpp
    void ApplyStanding(const ActorRecord& record);
    void ApplyStatusAndGuild(const ActorRecord& record);
    void ProcessTrailSound();

    // pc_state.cpp
    int GetStateAction(ActorState state) const;
    void StartStanding(ActorState before);
    void StartAttack(ActorState state);
    void StartSkillMotion(int action);

    // pc_appearance.cpp
    void SetLayer(int layer, const std::string& act, const std::string& spr);
    void SetWeaponFiles(const WeaponFiles& files);
    void SetAccessory(int layer, int accessory);

    // pc_drawing.cpp
    void BeginDrawing(const Matrix& view, PcDrawing& drawing);
    void EndDrawing(PcDrawing& drawing);
    // Returns whether the layer is a weapon or a shield that isn't drawn now.
    bool IsHiddenWeaponLayer(int layer) const;
    const CMotion* GetLayerMotion(int layer, const CActRes& act) const;
    // Returns the action from which the head is drawn, or -1 for the current one.
    int GetTurnedHeadAction() const;
    void RenderOneLayer(int layer, int place, PcDrawing& drawing);
    void RenderRobe(bool isInFront, PcDrawing& drawing);
    void RenderSpriteJob(PcDrawing& drawing);
    void UpdateScriptedPose();
    float GetLayerDepth(int layer) const;
    const PcLayer& GetLayerToDraw(int index);
    LayerShift GetHeadShift(const CMotion& head) const;
    LayerShift GetHeadGearShift(const CActRes& act, const CMotion& motion, const LayerShift& headShift,
                                const CSprClip*& clip) const;
    bool DrawClip(const PcClip& clip, PcDrawing& drawing);  // Returns false if the image is off the screen.
    const std::uint32_t* GetLayerPalette(int layer, const CSprRes& spr) const;

    // pc_layer_effects.cpp
    void RenderLayerClip(LayerDrawing& layer, int index, const BodyPlace& place) const;
    void RenderCharacterAura(const LayerDrawing& layer, int lift) const;
    void RenderCharacterHalo(const LayerDrawing& layer, const BodyPlace& place, int lift) const;

    // pc_footprints.cpp
    void LeaveFootprint(bool isOfEffect);

    // What the Lua scripts of the game's data return for the current frame of the animation. The scripts are
    // called when this frame changes, not each time the character is drawn.
    struct ScriptedPose {
        struct Picture {
            int job = -1, action = -1, motion = -1, robe = 0;
            bool isTransformed = false;
            friend bool operator==(const Picture&, const Picture&) = default;
        } picture;
        bool isRobeOnTop = true;
        LayerShift body, head;
        // How much farther from the camera the body and the head lie, as a difference of 1 / w (w is the
        // distance from the camera).
        std::optional<float> bodyDepth, headDepth;
    };
    ScriptedPose m_scriptedPose;
    // The orc's head that replaces the character's own head while `kOptionOrcHead` is set. Loaded when it is
    // first needed.
    std::optional<PcLayer> m_orcHead;
    // The frame of the character's animation for which the sound of the weapon's trail was played last.
    int m_trailAction = 0, m_trailMotion = -1;
    int m_footStep = 0;
    Vec3 m_footPos;
};
