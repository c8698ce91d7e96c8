// Who and what an actor, a job or an id belongs to.
#include "session/actor_view.h"
#include "session/job_kind.h"
#include "session/neighbours.h"
#include "session/session.h"

namespace {

bool IsBetween(int value, int first, int last) { return value >= first && value <= last; }

}  // namespace

bool CSession::IsMonsterActor(const ActorView* actor) { return actor && IsMonsterJob(actor->GetJob()); }

bool CSession::IsPlayerJob(int job) { return ::IsPlayerJob(job); }
bool CSession::IsHomunculusJob(int job) {
    const JobKind kind = KindOfJob(job);
    return kind == JobKind::Homunculus || kind == JobKind::Mercenary;
}
bool CSession::IsHomunculus6018To6052(int job) { return IsBetween(job, 6018, 6052); }
bool CSession::IsHomunculusJobA(int job) { return IsBetween(job, 6001, 6016) || IsBetween(job, 6048, 6052); }
bool CSession::IsSkill1285To1287(int skillId) { return IsBetween(skillId, 1285, 1287); }
bool CSession::IsSkill291To303(int skillId) { return IsBetween(skillId, 291, 303); }
bool CSession::IsPlainDamageType(int type) { return type == 0 || type == 4; }

bool CSession::IsMyGuildId(int guildId) {
    return guildId != 0 && guildId == GetSessionGame().PlayerGuildId();
}
bool CSession::IsGuildWarMap() { return GetSessionGame().GuildWarFlag() != 0; }
int CSession::GetWorldFlag100() { return GetSessionGame().WorldFlag100(); }
ActorView* CSession::FindWorldActor(int actorId) { return GetSessionGame().FindActor(actorId); }
