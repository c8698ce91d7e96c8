// Actors: everything on the map that the server knows by an id, and that can stand, walk, fight and die.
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

// The base class of characters, NPCs, monsters, companions and skill units (the traps and areas that skills
// leave on the ground).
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

    // Starts an effect on this actor. `aim` is the target of the effect, `value` its level. Returns false if
    // no effect was started, for example because the player has switched effects off.
    bool StartSkillEffect(IdOf<EffectId> effect, const std::optional<EffectTarget>& aim,
                          std::optional<int> value);

    // --- Who the actor is (actor_identity.cpp)
    // Returns the job as it is drawn, with mount or costume. Searches a table, so keep the result if you need
    // it again.
    int GetJob() const;
    bool IsPlayer() const;  // Whether this is the player's own character.
    bool IsPet() const { return m_head == kPetHead; }
    void SetJob(int job);  // If the job includes a mount, this stores the job without it.
    int GetSpriteJob() const;
    void SetSpriteJob(int job);  // -1 restores the actor's own sprite.
    void KeepSpriteJobHeight(int height);
    float GetNpcLocationRadius() const;

    // --- Appearing, changing and dying, as the server sends it (actor_spawning.cpp)
    virtual void AppearStanding(const ActorRecord& record, AppearStyle style = kAppearPlain);
    virtual void UpdateStanding(const ActorRecord& record);
    // If `isNew` is set, the actor first moves to the start of the walk.
    virtual void UpdateWalking(const ActorRecord& record, bool isNew);
    // Call this when the server reports the actor's death. Monsters die only after their last hits have been
    // shown. For the player's companions, this also closes their windows.
    void OnDied();
    void Revive();

    // --- States (actor_state.cpp)
    virtual bool ProcessState();  // Call this once per tick. Returns false when the actor has to be removed.
    virtual void SetState(ActorState state);
    // Return the action (animation) of the sprite that shows a state, see `actions.h`. `GetPersonAction` is
    // for the sprites of players' characters, `GetMonsterAction` for all others.
    int GetPersonAction(ActorState state) const;
    static int GetMonsterAction(ActorState state);
    void StartSkillUsePose(int skillId);
    void StartFadeOut();
    bool ProcessFadeOut();  // Returns false when the actor has faded out.
    void UpdateFrozenByBodyState();
    virtual void LeaveCorpse();

    // --- Walking (actor_walk.cpp)
    virtual void Walk(const WalkRecord& walk);
    bool RequestPath(const SubCell& from, const Cell& to, int speed);
    // Returns whether the actor walks faster, to catch up with the server.
    bool IsCatchingUp() const { return m_state == kStateWalk && m_isLate; }
    void AddWalkDistance(const Vec3& from);
    virtual void UpdateWalkFrame();
    virtual void RegisterCell();  // Marks the actor's cell as occupied in `g_actorCells`.
    virtual void UnregisterCell();
    void PlaceOn(const Cell& cell);          // Puts the actor on the ground at the cell's centre.
    void PlaceAt(const GroundPoint& point);  // Puts the actor on the ground at this point.
    void SnapToCell(const Cell& cell);       // Like `PlaceOn`, but keeps the actor's height.
    void SnapToGround();
    // Moves the actor to where the server has it. With a `slideTime` (in milliseconds per cell) it slides
    // there, if there is a path.
    void JumpOrSlideTo(const Cell& to, int slideTime = 0);
    // Returns false if there is no such actor.
    bool TurnToActor(int actorId);

    // --- Appearance. Most actors have one sprite for their job. Players' characters consist of layers
    // (`CPc`).
    virtual void LoadBodyRes(int /*job*/, int /*sex*/) {}
    virtual void ReloadAppearance() {}
    virtual void TurnHead(int /*side: 0 ahead, 1 right, 2 left*/) {}
    virtual void ApplyJob(int /*job*/) {}
    virtual int GetWeaponId() const { return -1; }

    // --- Fighting (actor_combat.cpp, actor_hits.cpp, actor_skills.cpp)
    virtual int GetAttackFrame();
    virtual void SetAttackMotionTime(int milliseconds);
    // Shows the attack of an actor that attacks from afar: a projectile, or something that breaks out of the
    // ground at the target. Does nothing for actors that aren't in `tables/ranged_monsters.h`. The delay is
    // in units of 24 ms.
    void LaunchMissile(int targetId, float delay);
    void ProcessAttack(const AttackRecord& attack);
    virtual void ProcessSkillHit(SkillHitRecord hit);
    void ProcessGroundSkill(const GroundSkillRecord& skill);
    // Queues a hit until it is due. `total` is the damage of all hits so far. If it isn't 0, the hit is shown
    // with `totalLook`.
    void QueueHit(HitRecord hit, int total = 0, HitLook totalLook = HitLook::Combo);
    void ProcessCombatLog();    // Call this once per tick. Shows the hits that are due.
    void MarkHitsAsOutdated();  // After this, pending hits don't interrupt the actor.

    // --- Condition (actor_status.cpp, actor_status_icons.cpp)
    // Set `isLive` if the actor's condition changes while the player sees the actor. The change then has
    // sounds and smoke. Don't set it for an actor that has just come into view.
    void SetEffectState(BodyState bodyState, std::uint32_t option, std::uint32_t healthState, bool isLive);
    void ProcessEffectTimers();  // Call this once per tick.
    void Sleep(bool on);
    // Turns the actor to stone or back, independently of its body state. The animation of a petrified actor
    // stops. With `keepsPose`, the actor takes a casting pose instead, and keeps it until it does something
    // else.
    void Petrify(bool on, bool keepsPose = false);
    void Tint(int red, int green, int blue);
    void Untint() { m_tintActive = false; }
    // Returns `kBodyWell` if the server hasn't sent the body state since the actor's last map change or
    // revival, because it may have ended the state silently.
    BodyState GetCurrentBodyState() const { return m_isBodyStateCurrent ? m_bodyState : kBodyWell; }
    bool IsImmobilized() const;
    // Returns true even if the player sees only the actor's shadow. Always true for the player's own
    // character.
    bool IsVisibleToPlayer() const;
    // Returns whether the actor is drawn as a black silhouette. Hidden actors are drawn like this while the
    // player has `kSeesShapesStatus`.
    bool IsShownAsSilhouette() const;
    bool HidesEffect(const EffectRow& row) const override;
    void ShowAura();  // Shows the aura of actors that have reached the highest level.
    void EndAura();
    void StopAuraEffects();  // Hides the aura until the actor is visible again.
    void MarkPartyMember(int accountId);
    void ShowStatus(IdOf<StatusId> status, bool on, int value);
    // Starts an effect whose after-images have this colour, or their usual one if `tint` is null.
    void LaunchTintedEffect(IdOf<EffectId> effect, const AfterImageTint* tint);

    // --- For the windows that follow the actor
    int GetHeadY() const;                           // The top of the head on the screen.
    virtual bool HasHpBar() const { return true; }  // Whether the actor can have an HP bar.

    // --- Guild and companions (actor_identity.cpp)
    void SetGuild(int guildId, int emblemVersion);  // Does nothing if `guildId` is below 1.
    void ClearGuild();
    int GetGuildId() const { return m_guildId; }
    int GetEmblemVersion() const { return m_emblemVersion; }
    // Returns whether an AI script leads the actor and accepts the player's orders.
    virtual bool IsScriptControlled() const { return false; }

protected:
    // --- Each of these functions applies a part of a record. `CPc` calls them one by one, because it also
    // has to put on its equipment.
    void ApplyIdentity(const ActorRecord& record);
    void ApplyPosition(const ActorRecord& record);
    // If `isNew` is set, the actor first moves to the start of the walk.
    void ApplyWalk(const ActorRecord& record, bool isNew);
    void ShowArrivalEffect(AppearStyle style);
    static ActorState GetStateOfPose(ActorRecord::Pose pose);
    void StartWalk(const Cell& to, bool isDash = false);  // Walks along `m_path`.

    bool CanChangeToState(ActorState state) const;
    void JumpToEndOfMove(ActorState next);
    void FadeToStatusColor();         // Call this once per tick (actor_state.cpp).
    virtual void Transform(bool on);  // Starts or ends riding, which hides the equipment.

    int GetTimeUntilHit(bool isSkill) const;  // Returns the milliseconds from now until the weapon strikes.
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
    void ShowMissedAttack(CGameActor* attacker, bool isLucky);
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
    bool ShowPlayerStatus(int statusId, bool on);
    void ShowStarFall();
    bool ShowAppearanceStatus(int statusId, bool on, int value);
    void PlayDead(bool on);
    bool ShowPairedEffects(int statusId, bool on);
    void ShowOtherStatus(int statusId, bool on, int value);

    // actor_picking.cpp
    float GetPickPriority() const;

    ActorMarks m_marks{*this};
    ActorWindows m_actorWindows{*this};
};

// Returns the actor of the current world with this id, or null. Also finds the player's own character.
CGameActor* FindActor(int actorId);
CGameActor* FindVisibleActor(int actorId);  // Also returns null if the player can't see the actor.

inline bool IsMonster(const CGameActor* actor) { return actor != nullptr && IsMonsterJob(actor->GetJob()); }

// Whether the player is aiming a skill that helps its target. Players then come before monsters under the
// cursor.
extern bool g_supportSkillTarget;
