// The player's own character, which turns his clicks into walks, attacks and skills.
#pragma once

#include "session/awaited.h"
#include "world/actors/pc.h"

class CItem;
class CSkill;

enum PlayerActionMode : int {
    kActNone = 0,
    kActAttack = 1,  // walks to where the target goes
    kActPickUp = 2,
    kActSkillOnActor = 3,
    kActSkillOnCell = 4,
    kActChase = 5,  // attacks one that is faster: walks to where it is
    kActSkillOnUnit = 6,
};

inline constexpr Cell kNoCell{-1, -1};

// What the player wants done. It goes on until it is done, its target is gone, or he wants something else.
struct PlayerAction {
    enum Repeat { kKeepAttacking = 0, kWhileHeld = 1, kOnceMore = 2 };
    static constexpr int kAttackInterval = 1200;  // milliseconds

    PlayerActionMode m_actionMode = kActNone;
    int m_actionTarget = 0;  // an actor, an item on the ground or a unit of a skill
    Repeat m_attackRepeatState = kKeepAttacking;
    bool m_attackSent = false;
    int m_attackCount = 0;
    SkillAim m_skill;
    Cell m_groundCell;               // of a skill on the ground
    Cell m_reqCell = kNoCell;        // where it walks to meanwhile
    std::uint32_t m_lastActionTime;  // milliseconds: the last attack
    std::uint32_t m_lastChaseTime;   // the last walk towards the target
};

// Walks are asked of the server, one at a time.
struct PlayerWalk {
    Awaited m_walkRequest{1000};
    bool m_deferredWalk = false;  // wanted during a blow or while he sits: begins afterwards
    Cell m_deferredCell = kNoCell;
    bool m_isNearGoal = false;
};

class CPlayer : public CPc, public PlayerAction, public PlayerWalk {
public:
    CPlayer();
    // Once the world knows it: dresses it from the session and starts what its statuses show.
    void Init();

    // --- What the player wants. What he does already, a hidden or sitting body, or who can't be found may
    // keep him from it.
    void WalkTo(const Cell& cell);
    void TurnTo(const Cell& cell);  // first the head alone, then the body
    void StandUp();
    void SitDown();
    void BeginAttacks(int actorId, Repeat repeat);
    void BeginChase(int actorId);  // of one who is too far away
    void EndAttacks();             // the button was let go
    void BeginPickUp(int itemId);  // an item on the ground
    void BeginSkillOnActor(int actorId, const SkillAim& skill);
    void BeginSkillOnCell(const Cell& cell, const SkillAim& skill);
    void BeginSkillOnUnit(int unitId, const SkillAim& skill);
    void EndAction();

    bool OnProcess() override;
    void Walk(const WalkRecord& walk) override;
    void SetState(ActorState state) override;
    void RegisterCell() override {}  // others may stand where he does
    void UnregisterCell() override {}

    int m_rank = 0, m_rankedCount = 0;  // among the players of a ranking

private:
    Cell GetCell() const { return ConvertToCell(m_pos.x, m_pos.z); }

    // player.cpp
    void RequestWalk(const Cell& cell);
    void LookAhead();
    bool IsFree() const;  // to do more than look round
    bool MayRest() const { return (m_option & kOptionHidden) == 0; }
    bool MayCast(int skillId, bool isOnActor) const;
    void BeginAction(PlayerActionMode mode, int target);
    void RequestAttack(bool goesOn);
    void CastOnTarget();
    void CastOnCell();

    // player_actions.cpp
    void ProcessAction();
    void PickUp();
    void UseSkillOnActor();
    void UseSkillOnCell();
    void UseSkillOnUnit();
    void AttackTarget();
    void Chase(const CGameActor& target);
    bool IsReadyToAct() const;
    bool Reaches(float distance, int range) const;
    Cell GetApproachCell(const GroundPoint& goal, int range) const;
    void Approach(const Cell& cell, const Cell& walkTo);
    static float GetTargetDistance(const CGameActor& target, float distance);
    Cell OffsetCellByTarget(const CGameActor& target, const Cell& cell) const;
};

bool IsOfPlayersGuild(int guildId);

// Starts the effects that the player's statuses show anew, after a map entry.
void RelaunchStatusEffects(CGameActor& actor);
