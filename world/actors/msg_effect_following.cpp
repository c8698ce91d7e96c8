// How marks follow the actors to which they are attached.
#include "core/act_res.h"
#include "core/attr_res.h"
#include "world/actors/actions.h"
#include "world/actors/game_actor.h"
#include "world/actors/msg_effect.h"
#include "world/view/view.h"

// Needs a master, like the other helpers here. `FollowMaster` checks this before it calls them.
float CMsgEffect::GetDistanceToMaster() const { return m_master->GetDistance(m_pos.x, m_pos.z); }

void CMsgEffect::FollowMaster() {
    if (m_master == nullptr) return;
    const Vec3& place = m_master->m_pos;
    // Only marks that are usually above the head (height 20) can hang lower.
    const bool hangsLow = m_hangsLow && m_row.height == 20;
    switch (m_row.place) {
        case MarkPlace::Over:
            m_pos = {place.x + m_row.x, place.y - (hangsLow ? 10 : m_row.height), place.z};
            break;
        case MarkPlace::Column:
            // Leaves y alone, because the animation computes it from the base height. The actor's
            // x and z are also kept in `m_moveStep`, from where `Bounce` measures its drift.
            m_moveStep.x = m_pos.x = place.x;
            m_moveStep.z = m_pos.z = place.z;
            break;
        case MarkPlace::Behind: {
            m_pos = {place.x, place.y - m_row.height, place.z};
            m_rotation = m_master->m_rotation;
            const int direction = Get8Dir(m_rotation);
            m_curAction = m_baseAction + direction;
            // The bias changes its sign with the direction, so that the mark changes its place in
            // the drawing order when the actor turns.
            m_depthLayerBias = direction >= 2 && direction <= 5 ? 3 : -3;
            break;
        }
        case MarkPlace::OverSprite:
            m_pos = {place.x, place.y - static_cast<float>(m_master->m_spriteJobHeight) - m_row.height,
                     place.z};
            break;
        case MarkPlace::Cart: FollowAsCart(); break;
        case MarkPlace::Falcon:
            // During an attack `StepFalcon` moves the falcon, and following would pull it back. A
            // mount is handled even then, because `FollowAsMount` also selects its attack action.
            if (!m_moving) FollowAsFalcon();
            break;
        case MarkPlace::Mount: FollowAsMount(); break;
        default: break;
    }
}

// Moves the mark straight towards its master or away from it, until it has this distance.
void CMsgEffect::MoveToDistanceFromMaster(float distance) {
    const Vec3 before = m_pos;
    float x = m_pos.x - m_master->m_pos.x, z = m_pos.z - m_master->m_pos.z;
    // Only the direction from the master is kept. A mark 8 units away that must be at 5 moves by
    // 3, and `m_pathLength` grows by 3.
    NormalizeVector2(x, z);
    m_pos.x = m_master->m_pos.x + x * distance;
    m_pos.z = m_master->m_pos.z + z * distance;
    m_pathLength += GetDistance(before.x, before.z);
}

void CMsgEffect::FaceMaster(float height) {
    SetRotationToward(m_master->m_pos.x, m_master->m_pos.z);
    // Reads the ground at the new x and z, so this has to follow the movement.
    m_pos.y = GetMapGrid().GetHeight(m_pos.x, m_pos.z) - height;
}

void CMsgEffect::FollowAsCart() {
    constexpr float kTrail = 5, kPicturesAUnit = 0.23f * 4;
    m_curAction = m_baseAction + Get8DirRound(m_rotation, true);
    if (GetDistanceToMaster() > kTrail) {
        MoveToDistanceFromMaster(kTrail);
        // The frame depends on the path covered and not on the time, so the wheels stand still
        // when the cart does. A path of 20 with a delay of 4 gives 4.6, which is frame 4.
        if (const CActRes* act = GetActRes())
            m_curMotion = static_cast<int>(m_pathLength * kPicturesAUnit / m_motionDelay) %
                          act->GetMotionCount(m_curAction);
    }
    FaceMaster(0);
}

void CMsgEffect::FollowAsFalcon() {
    constexpr float kHome = 25;
    const float distance = GetDistanceToMaster();
    m_curAction = m_baseAction + Get8DirRound(m_rotation, true);
    if (!m_nearMaster) {
        // On its way back the falcon covers a 25th of the remaining distance per tick, so it slows
        // down as it approaches. Within 25 units it counts as near, and its frames advance again.
        MoveToDistanceFromMaster(distance * 24 / 25);
        m_curMotion = 8;
        m_nearMaster = distance <= kHome;
    } else if (distance > 12) {
        MoveToDistanceFromMaster(distance - 1);
    } else if (distance > 3) {
        MoveToDistanceFromMaster(distance * 19 / 20);
    }
    FaceMaster(kFalconHeight);
}

void CMsgEffect::FollowAsMount() {
    constexpr float kFar = 15;
    const float distance = GetDistanceToMaster();
    const int direction = Get8DirRound(m_rotation, true);
    const ActorState state = m_master->m_state;
    // The old action stays if no case applies: while the master walks and the distance is between
    // 14 and 15. So the mount doesn't flicker between walking and standing.
    int action = m_curAction;
    if (m_moving) {
        // `FaceMaster` keeps the mount turned to its master, so an attack needs the opposite
        // direction: 6 becomes 2.
        action = m_baseAction + (direction + 4) % 8 + kMonsterStrikes;
    } else if (distance > kFar) {
        // Approaches by 0.7 per tick, but no nearer than 14.9, which is just inside `kFar`. From
        // 15.5 it goes to 14.9, not to 14.8.
        MoveToDistanceFromMaster(distance - 0.7f > kFar ? distance - 0.7f : 14.9f);
        action = m_baseAction + direction +
                 (state == kStateStand && distance < 16 ? kMonsterStands : kMonsterWalks);
    } else if (state == kStateHit) {
        action = m_baseAction + direction + kMonsterIsHit;
    } else if (state == kStateDead) {
        action = m_baseAction + direction + kMonsterIsDead;
    } else if (state == kStateStand || distance <= 14) {
        action = m_baseAction + direction;
    }
    m_curAction = action;
    FaceMaster(0);
}
