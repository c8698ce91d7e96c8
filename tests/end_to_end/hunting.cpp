#include "tests/end_to_end/hunting.h"

#include "platform/clock.h"
#include "world/actors/player.h"
#include "world/map/world.h"

namespace {

bool IsAlive(const CGameActor& actor) {
    return actor.m_gid > 0 && actor.m_state != kStateDead && !actor.IsPet();
}

}  // namespace

CGameActor* FindNearestMonster(int job, int otherThan) {
    const CPlayer* me = GetWorld()->GetPlayer();
    const auto distance = [me](const CGameActor& actor) { return (actor.m_pos - me->m_pos).Length(); };
    CGameActor* nearest = nullptr;
    for (CGameActor* actor : GetWorld()->GetActors()) {
        if (actor->GetJob() != job || !IsAlive(*actor) || actor->m_gid == otherThan) continue;
        if (nearest == nullptr || distance(*actor) < distance(*nearest)) nearest = actor;
    }
    return nearest;
}

void Hunt(int job) {
    static std::uint32_t last = 0;
    static int target = 0;
    // If the last monster has died, the packets about it and its items may still be on their way. So wait
    // before attacking the next one.
    if (timeGetTime() - last < 3000) return;
    const CGameActor* prey = GetWorld()->GetGameActorById(target);
    if (prey == nullptr || prey->GetJob() != job || !IsAlive(*prey)) prey = FindNearestMonster(job);
    if (prey == nullptr) return;
    last = timeGetTime();
    target = prey->m_gid;
    GetWorld()->GetPlayer()->BeginAttacks(target, PlayerIntent::kDone);
}
