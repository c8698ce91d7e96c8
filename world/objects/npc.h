// Whatever the server places that isn't a player's character: NPCs, portals, monsters, pets and companions.
#pragma once

#include <memory>

#include "world/objects/game_actor.h"

class CMercenaryAI;

class CNpc : public CGameActor {
public:
    CNpc();
    ~CNpc() override;

    bool OnProcess() override;
    void SendMsg(CGameObject* sender, int message, std::intptr_t p1 = 0, std::intptr_t p2 = 0,
                 std::intptr_t p3 = 0, std::intptr_t p4 = 0) override;
    void Render(const Matrix& view) override;
    void SetState(int state, bool endsSlide = true) override;
    void RegisterCell() override;
    void UnregisterCell() override;
    void LoadBodyRes(int job, int sex) override;
    void ApplyJob(int job) override;
    bool IsFirstAIActive() const override;
    bool IsSecondAIActive() const override;

private:
    std::unique_ptr<CMercenaryAI> m_homunAI, m_mercAI;  // of the player's own companions
};
