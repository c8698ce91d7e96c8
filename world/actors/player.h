// The player's own character. It turns the player's clicks into walks, attacks and skills.
#pragma once

#include <cstdint>
#include <optional>

#include "session/pending_request.h"
#include "world/actors/pc.h"

class CItem;
class CSkill;

inline constexpr Cell kNoCell{-1, -1};

// What the player wants to do now. It lasts until it is done or its target is gone. The next intent replaces
// it completely.
struct PlayerIntent {
    enum Kind {
        kNothing,
        kWalk,
        kAttack,  // Attacks, and walks to where the target is going.
        kChase,   // For slow targets. Like `kAttack`, but walks to where the target is now.
        kPickUp,
        kSkillOnActor,
        kSkillOnCell,
        kSkillOnUnit,
    };
    // How long the intent lasts. `kButtonReleased`: until the mouse button is released. `kNextAttack`: until
    // one more attack has been made.
    enum Until { kDone, kButtonReleased, kNextAttack };

    Kind kind = kNothing;
    Until until = kDone;
    int target = 0;       // An actor, an item on the ground or a skill unit.
    Cell cell = kNoCell;  // The destination of a walk or of a skill.
    AimedSkill skill{};

    // --- Progress
    Cell approach = kNoCell;                      // The cell to which the character walks to get near enough.
    std::optional<std::uint32_t> lastApproach{};  // When a path was last searched, in milliseconds.
    int attackCount = 0;                          // The number of requested attacks.
    bool isAttackSent = false, isWalkAsked = false;

    bool IsAttack() const { return kind == kAttack || kind == kChase; }
    bool IsWalkTo(const Cell& to) const { return kind == kWalk && cell == to; }
};

// Walks are requested from the server, one at a time.
struct PlayerWalk {
    PendingRequest<Repeat::IsFree> m_walkRequest{1000};
    Cell m_askedCell = kNoCell;                // The destination in the latest request.
    std::optional<std::uint32_t> m_lastAsked;  // When the latest request was sent, in milliseconds.
    bool m_isNearGoal = false;
};

class CPlayer : public CPc, public PlayerWalk {
public:
    CPlayer();
    // Call this when the character has been added to the world. Puts on the equipment and starts the effects
    // of the character's statuses.
    void Init();

    // --- What the player wants. A walk waits until the character isn't busy any more. The other functions do
    // nothing if the character can't do that now, for example because it hides.
    void WalkTo(const Cell& cell, PlayerIntent::Until until = PlayerIntent::kDone);
    void TurnTo(const Cell& cell);  // Turns the head first, and then the body.
    void StandUp();
    void SitDown();
    void BeginAttacks(int actorId, PlayerIntent::Until until);
    // Call this when the server has refused an attack because the target is too far away.
    void OnTargetOutOfReach(int actorId);
    void OnButtonReleased();  // Ends a walk or attacks that last as long as the button is held.
    void BeginPickUp(int itemId);
    void BeginSkillOnActor(int actorId, const AimedSkill& skill);
    void BeginSkillOnCell(const Cell& cell, const AimedSkill& skill);
    void BeginSkillOnUnit(int unitId, const AimedSkill& skill);
    void Stop();       // Like `EndAction`, but also stops the attack on the server.
    void EndAction();  // Forgets the intent and the attack.
    const PlayerIntent& GetIntent() const { return m_intent; }
    int GetAttackTarget() const;    // Returns 0 if there is no attack.
    bool CanStartNextWalk() const;  // Whether the character stands (or soon will) and has nothing else to do.
    Cell GetGoal() const;           // The destination of the current walk, or the current cell.

    bool OnProcess() override;
    void Walk(const WalkRecord& walk) override;
    void SetState(ActorState state) override;
    void RegisterCell() override {}  // The player's character never marks its cell as occupied.
    void UnregisterCell() override {}

    int m_rank = 0, m_rankedCount = 0;  // The rank on a map with a ranking, and the number of players in it.

private:
    Cell GetCell() const { return ConvertToCell(m_pos.x, m_pos.z); }

    // player.cpp
    void RequestIntendedWalk();
    void RequestWalk(const Cell& cell);
    bool IsNearGoal() const;
    void NotifyWhenNearGoal();
    bool IsBusy() const;           // Whether a walk has to wait until the current action ends.
    bool IsIncapacitated() const;  // Whether the server ignores the character's requests, as during sleep.
    bool CanStartAction() const;   // Whether the character neither sits nor hides.
    bool CanSitOrStandUp() const { return (m_option & kOptionHidden) == 0; }
    bool CanUseSkill(int skillId, bool isOnActor) const;
    void RequestAttack(int targetId, bool goesOn);
    void CastOnTarget();
    void CastOnCell();
    // Returns whether more than `milliseconds` have passed since `since`. Also true if `since` is empty.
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
    // The last attack that hasn't been ended. The server continues it by itself while the character uses a
    // skill, and may report later that the target is out of reach.
    PlayerIntent m_ongoingAttack;
    std::optional<std::uint32_t> m_lastAttackRequest;  // When the last attack was requested, in milliseconds.
};

bool IsPlayersGuild(int guildId);

// Starts the effects of the player's statuses again after a map change.
void RelaunchStatusEffects(CGameActor& actor);
