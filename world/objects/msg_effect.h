// A small sprite that hangs on an actor: emotions, status marks, carts, falcons, mounts, digits of damage.
#pragma once

#include "world/objects/able_to_make_effect.h"

// The kinds that `kMarkKind` sets. `CreateSpriteEffect` (spawn.h) counts its sprites by other numbers.
enum MarkKind : int {
    kMarkEmotion = 1,
    kMarkMissBalloon = 13,
    kMarkDigit = 14,  // bounces
    kMarkCriticalDigit = 16,
    kMarkComboDigit = 21,  // of the single blow
    kMarkTotalDigit = 22,  // of all blows together
    kMarkHealDigit = 114,  // rises
};

class CMsgEffect : public CAbleToMakeEffect {
public:
    CMsgEffect();
    ~CMsgEffect() override;  // tells its master

    bool OnProcess() override;
    // `kMarkKind`, then `kMarkStart` or `kMarkStartDigit`, then `kActorAttach` from the master.
    void SendMsg(CGameObject* sender, int message, std::intptr_t p1 = 0, std::intptr_t p2 = 0,
                 std::intptr_t p3 = 0, std::intptr_t p4 = 0) override;

    int GetMarkKind() const { return m_markKind; }

private:
    int m_markKind = 0;
};
