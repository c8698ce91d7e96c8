// A player's character: dressed in layers, from hair to shield.
#pragma once

#include <optional>

#include "world/actors/attach_points.h"
#include "world/actors/game_actor.h"
#include "world/actors/pc_appearance.h"

struct PcClip;
struct PcDrawing;

// The player's own character included (`CPlayer`).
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

    // --- Its look (pc_appearance.cpp)
    void ReloadAppearance() override;
    void ApplyJob(int job) override;
    void SetHeadRes(int head);
    void SetWeaponClass(int weaponClass);
    void SetWeaponItems(int items);
    void SetWeaponAndShield(int items);  // the left one's is a second weapon or the shield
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
    void SetRobe(int robe, bool keeps = false);  // `keeps`: the one it has, for another body
    int GetWeaponId() const override { return m_weapon; }

    int m_honor = 0, m_virtue = 0;
    int m_headDir = 0;  // 0 ahead, 1 right, 2 left: while it stands or sits

protected:
    void Transform(bool on) override;

    // Steps of a tick, which the player's own character takes in its own order
    void LeaveFootprints();
    void EndTick();

    void RenderLayers(const Matrix& view, bool isWeaponGlowing = false);
    void RenderBodyOnly(const Matrix& view);
    void RenderCharacter(const Matrix& view);  // shadow and layers, as far as they are to be seen
    void ApplyAppearance(const ActorRecord& record);

private:
    // pc.cpp
    void ApplyStanding(const ActorRecord& record);
    void ApplyCondition(const ActorRecord& record);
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
    bool IsStowed(int layer) const;  // it isn't in the hands
    const CMotion* GetLayerMotion(int layer, const CActRes& act) const;
    int GetHeadTurn() const;  // the action that shows the head; -1: the current one
    void RenderOneLayer(int layer, int place, PcDrawing& drawing);
    void RenderRobe(bool isInFront, PcDrawing& drawing);
    void RenderSpriteJob(PcDrawing& drawing);
    void UpdateScriptedPose();
    float GetLayerDepth(int layer) const;
    const PcLayer& GetShownLayer(int index);
    LayerShift GetHeadShift(const CMotion& head) const;
    LayerShift GetHeadGearShift(const CActRes& act, const CMotion& motion, const LayerShift& headShift,
                                const CSprClip*& clip) const;
    bool DrawClip(const PcClip& clip, PcDrawing& drawing);  // false: it is off the screen
    const std::uint32_t* GetLayerPalette(int layer, const CSprRes& spr) const;

    // pc_layer_effects.cpp
    void RenderLayerClip(LayerDrawing& layer, int index, const BodyPlace& place) const;
    void RenderCharacterAura(const LayerDrawing& layer, int lift) const;
    void RenderCharacterHalo(const LayerDrawing& layer, const BodyPlace& place, int lift) const;

    // pc_footprints.cpp
    void LeaveFootprint(bool isOfEffect);

    // What scripts say about the current picture. They are asked when it changes, not in every frame.
    struct ScriptedPose {
        struct Picture {
            int job = -1, action = -1, motion = -1, robe = 0;
            bool isTransformed = false;
            friend bool operator==(const Picture&, const Picture&) = default;
        } picture;
        bool isRobeOnTop = true;
        LayerShift body, head;
        std::optional<float> bodyDepth, headDepth;  // 1 / w by which they lie farther back
    };
    ScriptedPose m_scriptedPose;
    std::optional<PcLayer> m_orcHead;           // from the first time on
    int m_trailAction = 0, m_trailMotion = -1;  // whose sound was played last
    int m_footStep = 0;
    Vec3 m_footPos;
};
