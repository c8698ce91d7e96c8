// All actors that aren't players' characters: NPCs, portals, monsters, pets and companions.
#pragma once

#include <memory>

#include "world/actors/game_actor.h"

class CompanionAi;
struct MercenaryLayers;

class CNpc : public CGameActor {
public:
    CNpc();
    ~CNpc() override;

    bool OnProcess() override;
    void Render(const Matrix& view) override;
    void SetState(ActorState state) override;
    void RegisterCell() override;
    void UnregisterCell() override;
    void LoadBodyRes(int job, int sex) override;
    void ApplyJob(int job) override;
    void LeaveCorpse() override;
    bool IsScriptControlled() const override;

private:
    // npc.cpp
    void UpdatePortalLight();
    void RepeatEffect();
    void UpdateIfOwnCompanion();
    void UpdateCompanionTargetMark();
    void UpdateQuestMark();

    // npc_state.cpp
    bool BeginMonsterState(ActorState state);  // Returns false if the state doesn't change.
    bool StopWalking();
    void StartStanding();
    void PlayPetTrick();
    void StartAttack();
    void StartDying();
    bool StartFlinch();
    void BreakIce();

    // npc_drawing.cpp
    void UpdatePickArea(const Matrix& view, float side, float up, float down);
    void RenderCreature(const Matrix& view);

    // npc_mercenary.cpp
    void DressMercenary(int job);
    void RenderMercenary(const Matrix& view);

    std::uint32_t m_lastRepeatTime;  // When an effect source last started its effect, in milliseconds.
    bool m_isPortalLit = false;
    int m_questMarkIcon = 0, m_questMarkColor = 0;
    std::unique_ptr<MercenaryLayers> m_mercenary;  // The layers of a mercenary. Null for all others.
    std::unique_ptr<CompanionAi> m_ai;             // For the player's homunculus or mercenary.
};

// Creates the actor for a job that isn't a player's. It is drawn from a sprite or from a 3D model.
std::unique_ptr<CGameActor> MakeNpc(int job);
