// The player's own character, which turns his clicks into walks, attacks and skills.
#pragma once

#include "world/objects/pc.h"

class CPlayer : public CPc {
public:
    CPlayer();
    // Once the world knows it: dresses it from the session and starts what its statuses show.
    void Init();

    bool OnProcess() override;
    void SendMsg(CGameObject* sender, int message, std::intptr_t p1 = 0, std::intptr_t p2 = 0,
                 std::intptr_t p3 = 0, std::intptr_t p4 = 0) override;
    void SetState(int state, bool endsSlide = true) override;
    void RegisterCell() override {}  // others may stand where he does
    void UnregisterCell() override {}
};

// Starts the effects that the player's statuses show anew, after a map entry.
void RelaunchStatusEffects(CGameActor& actor);

// How far a map entry has come: from 2 on the statuses of the map before are shown again.
extern int g_mapEntryCounter;
