// Controls the player's homunculus or mercenary by an AI script, which players may replace with their own.
// The script runs in a separate process, and the game doesn't wait for it. For each run, the game sends what
// the companion can see, and the script's function "AI" returns the companion's actions. A script that fails
// is stopped until the companion appears again.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "core/player_script.h"
#include "gamemode/companions/companion_messages.h"
#include "world/higher_layers.h"
#include "world/space/cells.h"

// Despite its name, this class also runs the AI script of a homunculus.
class CMercenaryAI : public CompanionAi {
public:
    explicit CMercenaryAI(AiKind kind);

    void OnProcess(CGameActor& companion) override;
    bool IsActive() const override { return m_script.IsRunning(); }

private:
    using Numbers = CompanionAction::Numbers;

    // --- In companion_ai.cpp
    void Load();
    void StartScriptRun();
    void ApplyScriptAnswer();
    void PerformAction(const CompanionAction& act);
    bool IsBusy(CGameActor& companion);
    bool UpdateRestingPose(CGameActor& companion);
    void ReportError(const std::string& error);
    void TraceAI(const std::string& text);
    // Scripts may command the player's other companion, too. Returns null if the actor isn't one of the two,
    // or isn't in view.
    static CGameActor* FindCompanion(int actorId);
    // A companion can use a skill while it stands, walks or recoils from a hit.
    static bool CanUseSkill(const CGameActor& companion);
    bool IsControlledCompanion(int actorId) const;
    int GetCompanionId() const;

    // --- In companion_snapshot.cpp
    WorldSnapshot MakeSnapshot() const;
    ActorSnapshot DescribeActor(const CGameActor& actor) const;
    Cell GetCellForScript(const CGameActor& actor) const;
    std::vector<CompanionSkill> GetSkills() const;
    bool CouldUseSkillInSnapshot(int companionId) const;
    void ConsumeCommand(int companionId, bool isNext);

    // --- In companion_actions.cpp
    void MoveToOwner(const Numbers& numbers);
    void Move(const Numbers& numbers);
    void Attack(const Numbers& numbers);
    void SkillObject(const Numbers& numbers);
    void SkillGround(const Numbers& numbers);

    // Returns false if the companion must not send this order, because the script repeats it or has given too
    // many. `order` is the id of the order's packet, or of the skill.
    bool AcceptIfNew(int order, const Numbers& numbers);

    const AiKind m_kind;
    PlayerScript m_script;
    // What the script was told about the player's companions in its current run.
    std::vector<CommandedCompanion> m_sentCompanions;
    bool m_isLoaded = false;  // Whether loading was tried, even if it failed.
    bool m_isActing = false;  // True while the script's actions are carried out.
    // When the homunculus began to rest after a meal (0 if it isn't resting), and how long the rest takes. In
    // milliseconds.
    std::uint32_t m_waitStart = 0, m_waitLength = 0;
    std::uint32_t m_lastAiCall = 0, m_lastAttack = 0;
    std::vector<std::pair<int, Numbers>> m_orders;  // The orders sent in this run of the script.
    std::string m_lastTrace, m_newTraces;
};
