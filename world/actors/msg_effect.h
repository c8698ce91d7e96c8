// A small sprite that is attached to an actor: emotions, status marks, carts, falcons, mounts, damage digits.
#pragma once

#include "core/act_res.h"
#include "world/actors/tables/mark_kinds.h"
#include "world/objects/able_to_make_effect.h"

class CGameActor;

class CMsgEffect : public CAbleToMakeEffect {
public:
    CMsgEffect(int masterId, MarkKind kind);
    ~CMsgEffect() override;                        // Detaches the mark from its actor.
    void Start(const Vec3& position, int action);  // Plays an action (animation) of the loaded sprite.
    void StartDigit(const Vec3& position, int digit, int xShift);

    void Attach(CGameActor& master);  // Called by `ActorMarks::Attach`.
    void OnMasterGone();
    void SendToAttack(const Vec3& target);  // Sends a falcon or a mount to attack.
    void End() { m_ended = true; }          // Removes the mark in its next tick.

    bool OnProcess() override;
    void Render(const Matrix& view) override;
    MarkKind GetMarkKind() const { return m_row.kind; }

private:
    const CMotion& GetMotionToDraw(const CActRes& act) const override;
    void StartAt(Vec3 position);
    bool IsPermanent() const;  // Returns whether the mark stays until it is removed.

    // Shows the next step of the animation. Returns false when the mark has ended.
    bool Animate(float time);
    bool PlayOnce(float time, float speed);
    bool Bounce(float time);
    bool Rise(float time);
    bool FlashGuard(float time);
    void StepFalcon();
    void StepMount();

    // Following the actor (msg_effect_following.cpp)
    void FollowMaster();
    void FollowAsCart();
    void FollowAsFalcon();
    void FollowAsMount();
    float GetDistanceToMaster() const;
    void MoveToDistanceFromMaster(float distance);
    void FaceMaster(float height);

    static constexpr float kFalconHeight = 25;  // The height above the ground at which a falcon glides.

    const MarkRow& m_row;
    int m_masterId = 0;
    CGameActor* m_master = nullptr;  // The actor to which the mark is attached, or null.
    bool m_ended = false;
    bool m_hangsLow = false;
    CMotion m_redPicture;  // For an emotion that is drawn as a red mark: the only frame that it shows.

    // For a falcon or a mount that attacks: its movement per tick. For a damage digit or a label: the x and z
    // of the actor.
    Vec3 m_moveStep;
    bool m_moving = false;  // Whether a falcon or a mount is attacking.
    int m_stepCount = 0;    // The ticks since the attack or the current frame of the animation began.
    bool m_nearMaster = true;
    float m_pathLength = 0;
    float m_driftX = 0, m_driftZ = 0;  // The sideways movement of a falling digit.
    float m_lift = 0;
    float m_baseHeight = 1, m_baseZoom = 1;
    Interpolated<Zoom> m_drawnSize;
};
