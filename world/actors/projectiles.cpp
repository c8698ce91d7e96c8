/*
 * Shows two kinds of sprite, one that flies from a start to an end position and one that plays in
 * place where the target was. Both choose their sprite by job from a table with a default name,
 * and stay hidden until their start delay is over. The flight is worked out once, in the first
 * tick after the delay, and later ticks derive the position from the elapsed time. `OnProcess`
 * returns true until the flight time has passed or the last frame is over.
 */
#include "world/actors/projectiles.h"

#include <algorithm>
#include <string>

#include "core/act_res.h"
#include "world/view/view.h"

namespace {

constexpr float kLaunchHeight = 10;

struct JobSprite {
    int job;
    const char* name;
};

// clang-format off
constexpr JobSprite kArrows[] = {
    {1410, "PEACH_TREE_BULLET"}, {1550, "PEACH_TREE_BULLET"},
    {1412, "GINSENG_BULLET"},    {1531, "GINSENG_BULLET"},
    {1495, "STONE_SHOOTER_BULLET"},
    {1498, "WOOTAN_SHOOTER_BULLET"},
    {1500, "PARASITE_BULLET"},   {1555, "PARASITE_BULLET"},
    {1664, "CANON_BULLET"},      {1665, "CANON_BULLET_1"}, {1666, "CANON_BULLET_2"}, {1667, "CANON_BULLET_3"},
    {1688, "LADY_TANEE_BULLET"}, {2021, "LADY_TANEE_BULLET"},
    {1865, "RAGGED_ZOMBIE_BULLET"},
};

constexpr JobSprite kGroundStrikes[] = {
    {1068, "hydra_atk"},
    {1704, "tha_odium_ef"},     {1709, "tha_odium_ef"},
    {1781, "drosera_bullet"},
    {1884, "MAVKA_BULLET"},     {1886, "MAVKA_BULLET"},
    {1957, "ENTWEIHEN_BULLET"}, {1958, "ENTWEIHEN_BULLET"}, {1959, "ENTWEIHEN_BULLET"}, {1960, "ENTWEIHEN_BULLET"},
    {1961, "ENTWEIHEN_BULLET"},
    {1988, "NEPENTHES_BULLET"},
};
// clang-format on

template <std::size_t N>
std::string GetSpritePath(const JobSprite (&table)[N], int job, const char* other) {
    // The first row with the job counts. A job without a row gets `other`, so job 0 always leads
    // to the default sprite.
    const auto row = std::ranges::find(table, job, &JobSprite::job);
    return std::string("몬스터\\") + (row != std::end(table) ? row->name : other);
}

// Smaller y values are higher up, so the height is subtracted: a y of 3 becomes -7.
Vec3 AddLaunchHeight(const Vec3& place) { return {place.x, place.y - kLaunchHeight, place.z}; }

}  // namespace

CArrowEffect::CArrowEffect(const Vec3& from, int targetId, float delay, int job)
    : m_startPos(AddLaunchHeight(from)), m_startDelay(delay), m_targetActorId(targetId) {
    m_pos = m_startPos;
    m_visible = false;
    GetActorPos(targetId, m_endPos);
    LoadSprite(GetSpritePath(kArrows, job, "skel_archer_arrow"));
}

CArrowEffect::CArrowEffect(const Vec3& from, const Vec3& to, float delay)
    : m_startPos(AddLaunchHeight(from)), m_endPos(AddLaunchHeight(to)), m_startDelay(delay) {
    m_pos = m_startPos;
    m_visible = false;
    LoadSprite(GetSpritePath(kArrows, 0, "skel_archer_arrow"));
}

// Starts the flight. Its duration is the same for all long distances, and shorter for short distances.
void CArrowEffect::StartFlight() {
    constexpr float kLongTime = 8, kLongWay = 40;
    m_visible = true;
    // The target may have moved during the delay, so its position is read again. If the lookup
    // fails, the position from the constructor stays. After this the arrow doesn't follow the
    // target.
    if (Vec3 target; m_targetActorId != 0 && GetActorPos(m_targetActorId, target)) m_endPos = target;
    m_endPos = AddLaunchHeight(m_endPos);
    const float distance = GetDistance3d(m_endPos);
    if (distance == 0) return;  // The target has the same position as the shooter, so there is no flight.
    // A distance of 20 takes 4 and one of 40 takes 8, both at speed 5. A distance of 80 also takes
    // 8, at speed 10.
    m_flightTime = kLongTime * std::min(distance / kLongWay, 1.0f);
    m_velocity = (m_endPos - m_pos) * (1 / m_flightTime);
    SetRotationToward(m_endPos.x, m_endPos.z);
}

bool CArrowEffect::OnProcess() {
    constexpr int kHeldTicks = 8;  // How long the first frame is shown.
    const float time = GetMotionTime() - m_startDelay;
    if (time < 0) return true;
    // `m_visible` also tells whether the flight has started, so nothing else may set it earlier.
    if (!m_visible) StartFlight();
    m_curAction = m_baseAction;
    const CActRes* act = GetActRes();
    if (++m_tickCount > kHeldTicks && act != nullptr)
        m_curMotion = std::min(m_curMotion + 1, act->GetMotionCount(m_curAction) - 1);
    m_angleAdd = GetCameraAngle(m_rotation);
    m_pos = m_startPos + m_velocity * time;
    return time <= m_flightTime;
}

CMandraAttackEffect::CMandraAttackEffect(int targetId, float delay, int job) : m_startDelay(delay) {
    constexpr int kHydra = 1068;
    GetActorPos(targetId, m_pos);
    LoadSprite(GetSpritePath(kGroundStrikes, job, "mandragora_atk"));
    const CActRes* act = GetActRes();
    // Needs the sprite loaded above. Without its data, the delay is 2.
    SetMotionDelay(job == kHydra || act == nullptr ? 2 : act->GetDelay(0));
}

bool CMandraAttackEffect::OnProcess() {
    const float time = GetMotionTime() - m_startDelay;
    m_visible = time >= 0;
    if (!m_visible) return true;
    const CActRes* act = GetActRes();
    const int count = act != nullptr ? act->GetMotionCount(m_curAction) : 1;
    // With a delay of 2 and 3 frames, time 5 gives frame 2. Time 6 gives 3, which is past the end,
    // so the last frame stays and the effect ends.
    m_curMotion = static_cast<int>(time / m_motionDelay);
    if (m_curMotion < count) return true;
    m_curMotion = count - 1;
    return false;
}
