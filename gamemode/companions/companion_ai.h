// The mind of the player's homunculus or mercenary: a script from the player's folder, which he may replace.
// It thinks in a process of its own: every moment it is told what can be seen of the world, and its function
// "AI" answers with what it does. No frame waits for that. One that fails is stopped until the companion
// appears anew.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "core/player_script.h"
#include "gamemode/companions/companion_messages.h"
#include "world/higher_layers.h"
#include "world/space/cells.h"

class CMercenaryAI : public CompanionAi {
public:
    explicit CMercenaryAI(AiKind kind);

    void OnProcess(CGameActor& companion) override;
    bool IsActive() const override { return m_script.IsRunning(); }

private:
    using Numbers = CompanionAction::Numbers;

    // companion_ai.cpp
    void Load();
    void StartScriptRun();
    void ApplyScriptAnswer();
    void PerformAction(const CompanionAction& act);
    bool IsBusy(CGameActor& companion);
    bool UpdateRest(CGameActor& companion);
    void ReportError(const std::string& error);
    void TraceAI(const std::string& text);
    // Scripts may speak for the player's other companion, too. Null: it isn't his, or not in sight.
    static CGameActor* FindCompanion(int actorId);
    static bool CanUseSkill(const CGameActor& companion);  // it can use a skill
    bool IsControlledCompanion(int actorId) const;         // the one that this script leads
    int GetCompanionId() const;

    // companion_snapshot.cpp
    WorldSnapshot MakeSnapshot() const;
    ActorSnapshot DescribeActor(const CGameActor& actor) const;
    Cell GetSeenCell(const CGameActor& actor) const;
    std::vector<CompanionSkill> GetSkills() const;
    bool CouldUseSkill(int companionId) const;
    void ConsumeCommand(int companionId, bool isNext);

    // companion_actions.cpp
    void MoveToOwner(const Numbers& numbers);
    void Move(const Numbers& numbers);
    void Attack(const Numbers& numbers);
    void SkillObject(const Numbers& numbers);
    void SkillGround(const Numbers& numbers);

    bool AcceptIfNew(int order, const Numbers& numbers);  // `order`: a packet or a skill

    const AiKind m_kind;
    PlayerScript m_script;
    std::vector<CommandedCompanion> m_told;           // what the script knows of them in its thought
    bool m_isLoaded = false;                          // whether it has been tried
    bool m_isActing = false;                          // an answer is being carried out
    std::uint32_t m_waitStart = 0, m_waitLength = 0;  // of a pause, milliseconds; a start of 0: there is none
    std::uint32_t m_lastAiCall = 0, m_lastAttack = 0;
    std::vector<std::pair<int, Numbers>> m_orders;  // that this thought has sent
    std::string m_lastTrace, m_newTraces;
};
