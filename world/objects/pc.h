// A player's character: dressed in layers, from hair to shield.
#pragma once

#include "world/objects/game_actor.h"

// Messages set its look, condition and state, OnProcess moves them on once a tick, and Render
// draws from what they left. RenderLayers stacks the layers, unless the sprite of another job
// stands in for all of them.
class CPc : public CGameActor {
public:
    CPc();
    ~CPc() override;

    // Returns the result of ProcessState, but only after the sounds and the job marker are done.
    bool OnProcess() override;
    void SendMsg(CGameObject* sender, int message, std::intptr_t p1 = 0, std::intptr_t p2 = 0,
                 std::intptr_t p3 = 0, std::intptr_t p4 = 0) override;
    // A hidden character may still be drawn as a black shape if the player has the status for it.
    void Render(const Matrix& view) override;
    bool ProcessState() override;
    void SetState(int state, bool endsSlide = true) override;

    void ApplyJob(int job) override;
    void SetLook(const ActorRecord& look) override;
    void SetLookEx(const ActorRecord& look) override;
    void SetHeadRes(int head) override;
    void SetWeaponRes(int weaponClass) override;
    void SetWeaponResEx(int items) override;
    void SetAccessory1Res(int accessory) override;
    void SetAccessory2Res(int accessory) override;
    void SetAccessory3Res(int accessory) override;
    void SetShieldRes(int shield) override;
    void SetShoes(int shoes) override;
    void SetImfName() override;
    void SetHeadPaletteName() override;
    void SetBodyPaletteName() override;
    void SetBodyPalette(int palette) override;
    void SetHeadPalette(int palette) override;
    void SetRobe(int robe, bool keeps = false) override;
    void SetHonor(int honour) override;
    // Goes through SetHonor, so the emotion for a negative honour follows here, too.
    void SetHonorVirtue(int honour, int virtue) override;
    int GetWeaponId() const override;
    void SetAttackMotionTime(int milliseconds) override;
};
