// A small sprite that hangs on an actor: emotions, status marks, carts, falcons, mounts, digits of damage.
#pragma once

#include "core/act_res.h"
#include "world/actors/tables/mark_kinds.h"
#include "world/objects/able_to_make_effect.h"

class CGameActor;

class CMsgEffect : public CAbleToMakeEffect {
public:
    CMsgEffect(int masterId, MarkKind kind);
    ~CMsgEffect() override;                        // tells its master
    void Start(const Vec3& position, int action);  // of the sprite that it has
    void StartDigit(const Vec3& position, int digit, int xShift);

    void Attach(CGameActor& master);  // called by his marks: see `ActorMarks`
    void OnMasterGone();
    void MoveTo(const Vec3& target);  // falcons and mounts only
    void End() { m_ended = true; }    // with its next tick

    bool OnProcess() override;
    void Render(const Matrix& view) override;
    MarkKind GetMarkKind() const { return m_row.kind; }

private:
    const CMotion& GetShownMotion(const CActRes& act) const override;
    void StartAt(Vec3 position);
    bool IsPermanent() const;  // it doesn't end by itself

    // What it shows; false: it has ended.
    bool Animate(float time);
    bool PlayOnce(float time, float speed);
    bool Bounce(float time);
    bool Rise(float time);
    bool FlashGuard(float time);
    void StepFalcon();
    void StepMount();

    // Where it is (msg_effect_following.cpp)
    void FollowMaster();
    void FollowAsCart();
    void FollowAsFalcon();
    void FollowAsMount();
    float DistanceToMaster() const;
    void MoveToDistance(float distance);
    void FaceMaster(float height);

    static constexpr float kFalconHeight = 25;  // above the ground, while it glides

    const MarkRow& m_row;
    int m_masterId = 0;
    CGameActor* m_master = nullptr;  // takes it along
    bool m_ended = false;
    bool m_hangsLow = false;
    CMotion m_redPicture;  // of a red one

    Vec3 m_moveStep;        // a tick's way where it was sent; of digits: their master's place
    bool m_moving = false;  // where it was sent
    int m_stepCount = 0;    // ticks
    bool m_nearMaster = true;
    float m_pathLength = 0;
    float m_driftX = 0, m_driftZ = 0;  // of a falling digit
    float m_lift = 0;
    float m_baseHeight = 1, m_baseZoom = 1;
    Interpolated<Zoom> m_drawnSize;
};
