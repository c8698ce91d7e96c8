// The mind of the player's homunculus or mercenary: a script from the player's folder, which he may replace.
// Its function "AI" runs every moment, looks at the world and gives orders through the functions here. One
// that fails is stopped until the companion appears anew.
#pragma once

#include <cstdint>
#include <set>
#include <string>

#include "core/lua_sandbox.h"
#include "world/neighbours.h"

class CMercenaryAI : public CompanionMind {
public:
    explicit CMercenaryAI(AiKind kind);

    void OnProcess(CGameActor& companion) override;
    bool IsActive() const override { return m_lua.IsOpen(); }

private:
    struct FunctionRow {
        const char* name;
        void (CMercenaryAI::*run)(LuaCall&);
    };

    // companion_ai.cpp
    void Load();
    void RegisterFunctions();
    bool IsBusy(CGameActor& companion);
    bool IsResting(CGameActor& companion);
    void Report();
    void TraceAI(LuaCall& call);

    // companion_senses.cpp
    void GetActors(LuaCall& call);
    void GetTick(LuaCall& call);
    void GetV(LuaCall& call);
    void IsMonster(LuaCall& call);
    void GetMsg(LuaCall& call);
    void GetResMsg(LuaCall& call);
    void GivePosition(LuaCall& call, const CGameActor* actor) const;
    void GiveSkillRange(LuaCall& call) const;
    void GivePoints(LuaCall& call, int value, int actorId) const;

    // companion_acts.cpp
    void MoveToOwner(LuaCall& call);
    void Move(LuaCall& call);
    void Attack(LuaCall& call);
    void SkillObject(LuaCall& call);
    void SkillGround(LuaCall& call);

    bool IsNew(int companionId, int order);  // `order`: a packet or a skill

    // Scripts may speak for the player's other companion, too. Null: it isn't his, or not in sight.
    static CGameActor* FindCompanion(int actorId);
    static bool IsAtLeisure(const CGameActor& companion);  // it can use a skill
    bool IsLed(int actorId) const;                         // the one that this script leads
    int GetCompanionId() const;

    const AiKind m_kind;
    LuaSandbox m_lua{"AI"};
    bool m_isLoaded = false;                          // whether it has been tried
    bool m_isThinking = false;                        // the script runs
    std::uint32_t m_waitStart = 0, m_waitLength = 0;  // of a pause, milliseconds; a start of 0: there is none
    std::uint32_t m_lastAiCall = 0, m_lastAttack = 0;
    std::set<std::pair<int, int>> m_orders;  // of this thought: companion, order
    std::string m_lastTrace;
};
