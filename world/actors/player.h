// The player's own character, which turns his clicks into walks, attacks and skills.
#pragma once

#include <cstdint>
#include <optional>

#include "session/pending_request.h"
#include "world/actors/pc.h"

class CItem;
class CSkill;

inline constexpr Cell kNoCell{-1, -1};

// What the player wants now. It is one thing: it goes on until it is done or its target is gone, and whatever
// he wants next takes its place whole.
struct PlayerIntent {
    enum Kind {
        kNothing,
        kWalk,
        kAttack,  // walks to where the target goes
        kChase,   // attacks one that is faster: walks to where it is
        kPickUp,
        kSkillOnActor,
        kSkillOnCell,
        kSkillOnUnit,
    };
    enum Until { kDone, kButtonReleased, kNextAttack };  // `kButtonReleased`: as long as the button is held

    Kind kind = kNothing;
    Until until = kDone;
    int target = 0;       // an actor, an item on the ground or a unit of a skill
    Cell cell = kNoCell;  // of a walk, or of a skill on the ground
    AimedSkill skill{};

    // --- How far it has come
    Cell approach = kNoCell;                      // where it walks to meanwhile
    std::optional<std::uint32_t> lastApproach{};  // when he last looked for a way, in milliseconds
    int attackCount = 0;                          // that were asked for
    bool isAttackSent = false, isWalkAsked = false;

    bool IsAttack() const { return kind == kAttack || kind == kChase; }
    bool IsWalkTo(const Cell& to) const { return kind == kWalk && cell == to; }
};

// Walks are asked of the server, one at a time.
struct PlayerWalk {
    PendingRequest<Repeat::IsFree> m_walkRequest{1000};
    Cell m_askedCell = kNoCell;                // by the newest request
    std::optional<std::uint32_t> m_lastAsked;  // milliseconds
    bool m_isNearGoal = false;
};

class CPlayer : public CPc, public PlayerWalk {
public:
    CPlayer();
    // Once the world knows it: dresses it from the session and starts what its statuses show.
    void Init();

    // --- What the player wants. What he does already, a hidden or sitting body, or who can't be found may
    // keep him from it.
    void WalkTo(const Cell& cell, PlayerIntent::Until until = PlayerIntent::kDone);
    void TurnTo(const Cell& cell);  // first the head alone, then the body
    void StandUp();
    void SitDown();
    void BeginAttacks(int actorId, PlayerIntent::Until until);
    void OnTargetOutOfReach(int actorId);  // for his blow
    void OnButtonReleased();               // of the button
    void BeginPickUp(int itemId);          // an item on the ground
    void BeginSkillOnActor(int actorId, const AimedSkill& skill);
    void BeginSkillOnCell(const Cell& cell, const AimedSkill& skill);
    void BeginSkillOnUnit(int unitId, const AimedSkill& skill);
    void Stop();       // on his own wish
    void EndAction();  // and the fight that he is in
    const PlayerIntent& GetIntent() const { return m_intent; }
    int GetAttackTarget() const;    // whom he attacks, or the server has him strike on and on; 0: nobody
    bool CanStartNextWalk() const;  // he stands, or is about to, and wants nothing else
    Cell GetGoal() const;           // where he is going, or stands

    bool OnProcess() override;
    void Walk(const WalkRecord& walk) override;
    void SetState(ActorState state) override;
    void RegisterCell() override {}  // others may stand where he does
    void UnregisterCell() override {}

    int m_rank = 0, m_rankedCount = 0;  // among the players of a ranking

private:
    Cell GetCell() const { return ConvertToCell(m_pos.x, m_pos.z); }

    // player.cpp
    void RequestIntendedWalk();
    void RequestWalk(const Cell& cell);
    bool IsNearGoal() const;
    void CheckNearGoal();
    bool IsBusy() const;           // walks begin afterwards
    bool IsIncapacitated() const;  // the server ignores what he asks for
    bool CanStartAction() const;   // to do more than look round
    bool CanSitOrStandUp() const { return (m_option & kOptionHidden) == 0; }
    bool CanUseSkill(int skillId, bool isOnActor) const;
    void RequestAttack(int targetId, bool goesOn);
    void CastOnTarget();
    void CastOnCell();
    // True also when it never was.
    static bool HasPassed(const std::optional<std::uint32_t>& since, std::uint32_t milliseconds);

    // player_actions.cpp
    void ProcessAction();
    void ClearIntent() { m_intent = {}; }
    void PickUp();
    void UseSkillOnActor();
    void UseSkillOnCell();
    void UseSkillOnUnit();
    void AttackTarget();
    void Chase(const CGameActor& target);
    bool IsReadyToAct() const;
    bool IsCloseEnough(float distance, int range) const;
    bool Approach(const GroundPoint& goal, int range, const Cell& away = {});
    Cell FindCellInRange(const GroundPoint& goal, int range) const;
    void GoTo(const Cell& cell, const Cell& walkTo);
    static float GetTargetDistance(const CGameActor& target, float distance);
    Cell GetOffsetBeside(const CGameActor& target) const;

    PlayerIntent m_intent;
    // The last attack that he began and hasn't left since. The server goes on with it by itself while he uses
    // a skill, and may tell later that the other is out of reach.
    PlayerIntent m_ongoingAttack;
    std::optional<std::uint32_t> m_lastAttackRequest;  // that was asked for
};

bool IsPlayersGuild(int guildId);

// Starts the effects that the player's statuses show anew, after a map entry.
void RelaunchStatusEffects(CGameActor& actor);
