// Everything that the server names by an id and that stands, walks, fights and dies.
#pragma once

#include <optional>

#include "session/character/job_kind.h"
#include "world/actors/actor_data.h"
#include "world/actors/actor_marks.h"
#include "world/actors/actor_states.h"
#include "world/actors/actor_windows.h"
#include "world/effects/after_images.h"
#include "world/objects/able_to_make_effect.h"

class CWorld;
enum StatusId : int;  // session/skills/status_ids.h
struct StatusLook;

// The base of characters, NPCs, monsters, companions and skill units.
class CGameActor : public CAbleToMakeEffect,
                   public ActorIdentity,
                   public ActorWalk,
                   public ActorCombat,
                   public ActorStatus,
                   public ActorGuild,
                   public ActorOrders {
public:
    CGameActor();
    ~CGameActor() override;

    ActorWindows& Windows() { return m_actorWindows; }
    const ActorWindows& Windows() const { return m_actorWindows; }
    ActorMarks& Marks() { return m_marks; }
    const ActorMarks& Marks() const { return m_marks; }

    bool OnProcess() override = 0;
    int Get8Dir(float facing) const override;
    void OnScreenPosChanged() override { m_actorWindows.UpdatePositions(); }
    void UpdateBoundingBox(const ScreenRect& drawn, const BodyPlace& feet) override;
    void SetAction(int action, MotionType motionType = kMotionLoop) override;

    // Starts an effect and hands it what is given of aim and value. False when none started: effects may be
    // switched off.
    bool StartSkillEffect(IdOf<EffectId> effect, const std::optional<EffectTarget>& aim,
                          std::optional<int> value);

    // --- Who it is (actor_identity.cpp)
    int GetJob() const;     // as it is drawn: with mount or costume
    bool IsPlayer() const;  // the player's own character
    bool IsPet() const { return m_head == kPetHead; }
    void SetJob(int job);  // mounts and costumes are stored as their base job
    int GetSpriteJob() const;
    void SetSpriteJob(int job);  // -1: its own sprite again
    void KeepSpriteJobHeight(int height);
    float GetNpcLocationRadius() const;

    // --- How it comes and goes, as the server tells it (actor_spawning.cpp)
    virtual void AppearStanding(const ActorRecord& record, AppearStyle style = kAppearPlain);
    virtual void UpdateStanding(const ActorRecord& record);
    virtual void UpdateWalking(const ActorRecord& record, bool isNew);  // a new one is put where it begins
    // Dies once its last hits have been shown. Companions take their windows along.
    void OnDied();
    void Revive();

    // --- What it does (actor_state.cpp)
    virtual bool ProcessState();  // once a tick; false: it has ended
    virtual void SetState(ActorState state);
    // The action that shows a state in the sprite of a person, and in that of anybody else.
    int GetPersonAction(ActorState state) const;
    static int GetMonsterAction(ActorState state);
    void StartUsePose(int skillId);  // of one who uses that skill
    void StartFadeOut();
    bool ProcessFadeOut();  // false: it has ended
    void UpdateFrozenByBodyState();
    virtual void LeaveCorpse();

    // --- Walking (actor_walk.cpp)
    virtual void Walk(const WalkRecord& walk);
    bool RequestPath(const SubCell& from, const Cell& to, int speed);
    bool IsCatchingUp() const { return m_state == kStateWalk && m_isLate; }  // hurries after its walk
    void AddWalkDistance(const Vec3& from);
    virtual void UpdateWalkFrame();
    virtual void RegisterCell();  // in `g_actorCells`
    virtual void UnregisterCell();
    void PlaceOn(const Cell& cell);          // its middle, on the ground
    void PlaceAt(const GroundPoint& point);  // on the ground
    void SnapToCell(const Cell& cell);       // at once, at the same height
    void SnapToGround();
    // Where the server has it: at once, or by a slide of so many milliseconds a cell, if there is a way.
    void JumpTo(const Cell& to, int slideTime = 0);
    // Towards an actor, the player too; false when there is none.
    bool TurnToActor(int actorId);

    // --- Its look: a sprite for its job. Players' characters dress in layers (`CPc`).
    virtual void LoadBodyRes(int /*job*/, int /*sex*/) {}
    virtual void ReloadAppearance() {}
    virtual void TurnHead(int /*side: 0 ahead, 1 right, 2 left*/) {}
    virtual void ApplyJob(int /*job*/) {}
    virtual int GetWeaponId() const { return -1; }

    // --- Fighting (actor_combat.cpp, actor_hits.cpp, actor_skills.cpp)
    virtual int GetAttackFrame();
    virtual void SetAttackMotionTime(int milliseconds);
    void LaunchMissile(int targetId, float delay);  // of monsters that shoot; the delay in units of 24 ms
    void ProcessAttack(const AttackRecord& attack);
    virtual void ProcessSkillHit(SkillHitRecord hit);
    void ProcessGroundSkill(const GroundSkillRecord& skill);
    // A hit waits until it is due. `total`: of all blows so far, shown beside the single one in that look.
    void QueueHit(HitRecord hit, int total = 0, HitLook totalLook = HitLook::Combo);
    void ProcessCombatLog();    // once a tick: shows the hits that are due
    void MarkHitsAsOutdated();  // those that wait stop it no more

    // --- Its condition (actor_status.cpp, actor_status_icons.cpp)
    // `isLive`: it changes before the player's eyes, with sounds and smoke.
    void SetEffectState(BodyState bodyState, std::uint32_t option, std::uint32_t healthState, bool isLive);
    void ProcessEffectTimers();  // once a tick
    void Sleep(bool on);
    void Petrify(bool on, bool keepsPose = false);  // by something else than its body's state
    void Tint(int red, int green, int blue);
    void Untint() { m_tintActive = false; }
    bool IsImmobilized() const;
    // By the player, be it as a mere shadow; he knows where he is himself.
    bool IsVisibleToPlayer() const;
    bool IsShownAsSilhouette() const;  // black, by a status of the player's
    bool HidesEffect(const EffectRow& row) const override;
    void ShowAura();  // of the highest level
    void EndAura();
    void StopAuraEffects();  // while it can't be seen
    void MarkPartyMember(int accountId);
    void ShowStatus(IdOf<StatusId> status, bool on, int value);
    void LaunchTintedEffect(IdOf<EffectId> effect,
                            const AfterImageTint* tint);  // after-images; null: as they are

    // --- Where its signs are
    int GetHeadY() const;                           // on the screen
    virtual bool HasHpBar() const { return true; }  // when the server tells its points

    // --- Guild and companions (actor_identity.cpp)
    void SetGuild(int guildId, int emblemVersion);  // without a guild nothing changes
    void ClearGuild();
    int GetGuildId() const { return m_guildId; }
    int GetEmblemVersion() const { return m_emblemVersion; }
    virtual bool IsScriptControlled() const {
        return false;
    }  // a companion of the player's that hears his orders

protected:
    // --- From a record; players' characters dress between these.
    void ApplyIdentity(const ActorRecord& record);
    void ApplyPosition(const ActorRecord& record);
    void ApplyWalk(const ActorRecord& record, bool isNew);  // a new one is put where the walk begins
    void ShowArrivalEffect(AppearStyle style);
    static ActorState GetStateOfPose(ActorRecord::Pose pose);
    void StartWalk(const Cell& to, bool isDash = false);  // along the path that was found

    bool CanChangeTo(ActorState state) const;
    void EndMove(ActorState next);
    void FadeToStatusColor();         // once a tick (actor_state.cpp)
    virtual void Transform(bool on);  // by a status that takes the equipment away

    int GetTimeUntilHit(bool isSkill) const;  // milliseconds from now until its weapon meets the target
    int GetWeaponClass() const;

private:
    // actor_spawning.cpp
    void EndDeadPose();

    // actor_state.cpp
    void BeginState(ActorState state, int action);
    void BeginDeath(int action);
    void BeginAttack(int action);
    void BeginStance();
    void PlayStateMotion(ActorState state, int action);
    bool StepState(std::uint32_t serverTick);
    void StepOneShotMotion();
    void StepStand();
    void LetIdlePetTalk();
    bool StepDead();
    bool LeavesCorpse() const;
    void StepSlide();
    void StepCast();
    void StepStance();
    void StepSkillMotion();

    // actor_walk.cpp
    void StepWalk(std::uint32_t serverTick);
    void Arrive(const Cell& cell);

    // actor_combat.cpp
    CGameActor* FindTarget(int targetId, Vec3& aim) const;
    void LaunchHits(CGameActor& target, const AttackRecord& attack, HitRecord hit);
    void Swing(const HitRecord& hit);

    // actor_skills.cpp
    void SendFalconOrMount(int skillId, const Vec3& aim);
    void PlaySkillUse(const SkillHitRecord& hit, CGameActor* target, const Vec3& aim);
    bool QueuePlainSkillHit(CGameActor* target, const SkillHitRecord& hit);
    HitRecord MakeSkillHit(const SkillHitRecord& hit, int delay) const;
    void LaunchSkillHits(CGameActor& target, const SkillHitRecord& hit, int delay);
    void QueueSwing(std::uint32_t due);
    void SlideTo(const Cell& cell);

    // actor_hits.cpp
    void LogHit(const HitRecord& hit) const;
    void TakeHit(const HitRecord& hit);
    void ShowMissOf(CGameActor* attacker, bool isLucky);
    void ReactToHit(const HitRecord& hit, const CGameActor* attacker);
    void ShowHitEffects(const HitRecord& hit, const CGameActor* attacker);
    void ShowHitNumber(const HitRecord& hit, bool isHeal);
    void Flinch(const HitRecord& hit);
    void DieIfNoHitsPending();

    // actor_status.cpp
    void UpdateVisibility(std::uint32_t change, bool isLive);
    void HideAttachments();
    void ShowAttachments();
    void UpdateAttachments(std::uint32_t change);
    void LeaveBodyState(BodyState state);
    void EnterBodyState(bool isLive);
    void ShowHealthStates(std::uint32_t begun, bool isLive);
    std::uint32_t GetStatusColor() const;
    void ApplyStatusColor();

    // actor_status_icons.cpp
    void ShowStatusLook(const StatusLook& look, bool on);
    bool ShowStatusToPlayer(int statusId, bool on);
    void ShowStarFall();
    bool ShowFormStatus(int statusId, bool on, int value);
    void PlayDead(bool on);
    bool ShowPairedEffects(int statusId, bool on);
    void ShowOtherStatus(int statusId, bool on, int value);

    // actor_picking.cpp
    float GetPickPriority() const;

    ActorMarks m_marks{*this};
    ActorWindows m_actorWindows{*this};
};

// An actor of the current world by its id, the player's character too. Null when there is none.
CGameActor* FindActor(int actorId);
CGameActor* FindVisibleActor(int actorId);  // null as well for one that the player can't see

inline bool IsMonster(const CGameActor* actor) { return actor != nullptr && IsMonsterJob(actor->GetJob()); }

// The player aims a skill that helps: under the cursor his like come before monsters.
extern bool g_supportSkillTarget;
