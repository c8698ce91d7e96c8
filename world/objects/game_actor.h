// Everything that the server names by an id and that stands, walks, fights and dies.
#pragma once

#include "session/actor_view.h"
#include "world/objects/able_to_make_effect.h"
#include "world/objects/actor_messages.h"
#include "world/objects/actor_parts.h"
#include "world/objects/actor_words.h"

// The base of characters, NPCs, monsters, companions and skill units. Its messages (`ActorMessage`) are the
// way in for packets, the game mode and effects; actor_messages.cpp shows which operation each leads to.
class CGameActor : public CAbleToMakeEffect,
                   public ActorView,
                   public ActorIdentity,
                   public ActorWalk,
                   public ActorCombat,
                   public ActorStatus,
                   public ActorMarks,
                   public ActorSigns,
                   public ActorGuild,
                   public ActorOrders {
public:
    CGameActor();
    ~CGameActor() override;

    bool OnProcess() override = 0;
    void SendMsg(CGameObject* sender, int message, std::intptr_t p1 = 0, std::intptr_t p2 = 0,
                 std::intptr_t p3 = 0, std::intptr_t p4 = 0) override;
    int Get8Dir(float facing) const override;
    void UpdateBoundingBox(const ScreenRect& drawn, const BodyPlace& feet) override;
    void SetAction(int action, int motionType = kMotionLoop) override;

    // --- As the session sees it
    int GetActorId() const override { return m_gid; }
    int GetJob() const override;  // as it is drawn: with mount or costume
    Vec3 GetPosition() const override { return m_pos; }
    bool HasEffect(int effect) const override { return CAbleToMakeEffect::HasEffect(effect); }
    bool StartSkillEffect(int effect, const std::optional<EffectAim>& aim, std::optional<int> value) override;

    // --- Who it is (actor_identity.cpp)
    bool IsPlayer() const;  // the player's own character
    bool IsPet() const { return m_head == kPetHead; }
    static int MapRidingJob(int job, std::uint32_t option);  // a job with the mount of its option bits
    static bool IsPcJob(int job);
    void SetJob(int job);  // mounts and costumes are stored as their base job
    int GetSpriteJob() const;
    void SetSpriteJob(int job);  // -1: its own sprite again
    void KeepSpriteJobHeight(int height);
    float GetNpcLocationRadius() const;

    // --- What it does (actor_state.cpp)
    virtual bool ProcessState();  // once a tick; false: it has ended
    // An `ActorState`. `endsSlide`: one that a blow knocks away is put where the slide leads.
    virtual void SetState(int state, bool endsSlide = true);
    // The action of a state, of the actor's own sprite and of a job's that replaces it.
    int GetActionBase(int state) const;
    static int GetPcActionBase(int state);
    void StartFadeOut();
    bool ProcessFadeOut();  // false: it has ended
    void UpdateFrozenByBodyState();
    virtual void LeaveCorpse();

    // --- Walking (actor_walk.cpp)
    bool RequestPath(const CellSpot& from, const Cell& to, int speed);
    void AddWalkDistance(const Vec3& from);
    virtual void UpdateWalkFrame();
    virtual void RegisterCell();  // the game mode knows which cells are taken
    virtual void UnregisterCell();
    void PlaceOn(const Cell& cell);          // its middle, on the ground
    void PlaceAt(const GroundPoint& point);  // on the ground
    // Towards an actor, the player too; false when there is none.
    bool TurnToActor(int actorId);

    // --- Its look. Players' characters dress in layers; others have a sprite for their job.
    virtual void LoadBodyRes(int /*job*/, int /*sex*/) {}
    virtual void ApplyJob(int /*job*/) {}
    virtual void SetLook(const ActorRecord&) {}
    virtual void SetLookEx(const ActorRecord&) {}  // with the items of both hands
    virtual void SetHeadRes(int /*head*/) {}
    virtual void SetWeaponRes(int /*weaponClass*/) {}
    virtual void SetWeaponResEx(int /*items*/) {}
    virtual void SetAccessory1Res(int) {}  // lower
    virtual void SetAccessory2Res(int) {}  // upper
    virtual void SetAccessory3Res(int) {}  // middle
    virtual void SetShieldRes(int) {}
    virtual void SetShoes(int) {}
    virtual void SetImfName() {}
    virtual void SetHeadPaletteName() {}
    virtual void SetBodyPaletteName() {}
    virtual void SetBodyPalette(int) {}
    virtual void SetHeadPalette(int) {}
    virtual void SetRobe(int /*robe*/, bool /*keeps*/ = false) {}
    virtual void SetHonor(int) {}
    virtual void SetHonorVirtue(int /*honour*/, int /*virtue*/) {}
    virtual int GetWeaponId() const { return -1; }

    // --- Fighting (actor_combat.cpp, actor_hits.cpp, actor_skills.cpp)
    virtual int GetAttackFrame();
    virtual void SetAttackMotionTime(int milliseconds);
    void LaunchMissile(int targetId, float delay);  // of monsters that shoot; the delay in 24 ms
    void ProcessAttack(const AttackRecord& attack);
    void ProcessSkillHit(const SkillHitRecord& hit);
    void ProcessGroundSkill(const GroundSkillRecord& skill);
    void ProcessCombatLog();  // once a tick: shows the hits that are due
    void ShowDamageNumber(int value, std::uint32_t color, int kind);

    // --- Its condition (actor_status.cpp, actor_status_icons.cpp)
    // `isLive`: it changes before the player's eyes, with sounds and smoke.
    void SetEffectState(int bodyState, std::uint32_t option, std::uint32_t healthState, bool isLive);
    void ProcessEffectTimers();  // once a tick
    void StopAuraEffects();
    void MarkPartyMember(int accountId);
    void ShowStatus(int statusId, int on, int value);

    // --- What hangs on it and over it (actor_marks.cpp, actor_signs.cpp)
    void Attach(CMsgEffect* mark);
    void AttachTo(MarkSlot slot, int spriteKind);  // nothing while the slot is taken
    void Detach(MarkSlot slot);
    void ClearAttachedSlot(const CGameObject* mark);
    void ProcessChatBalloon();  // once a tick: moves all signs along
    void ShowGuildEmblem();     // where it is to be seen
    void ShowWord();            // the title of the other side
    void ReleaseAttachments();

    // --- Guild and companions (actor_identity.cpp)
    void SetGuild(int guildId, int emblemVersion);
    int GetGuildId() const { return m_guildId; }
    int GetEmblemVersion() const { return m_emblemVersion; }
    // Null for another kind than `AiKind`.
    AiCommand* GetAiCommand(int kind);
    void SetAiCommand(const AiCommand& command, int kind);
    AiCommand* GetAiReservedCommand(int kind);
    void SetAiReservedCommand(const AiCommand& command, int kind);
    virtual bool IsFirstAIActive() const { return false; }   // the script of the player's homunculus runs
    virtual bool IsSecondAIActive() const { return false; }  // of his mercenary
};

// An actor of the current world by its id, the player's character too. Null when there is none.
CGameActor* FindActor(int actorId);
