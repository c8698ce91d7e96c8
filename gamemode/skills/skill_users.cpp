/*
 * Shows that somebody uses a skill, either with an animation from the monsters' table or with a
 * shout above the user. `AnnounceSkillUse` chooses between the two by whether the user is a
 * monster, and callers can also use both parts directly. The number that goes with a shout is an
 * actor's id for two skills, and `ShoutsTargetName` and `GetShout` have to agree on which ones
 * these are.
 */
#include "gamemode/skills/skill_users.h"

#include <algorithm>

#include "core/service.h"
#include "gamemode/game_mode.h"
#include "platform/clock.h"
#include "render/texts/msg_strings.h"
#include "session/character/job_names.h"
#include "session/companions/monster_tables.h"
#include "session/skills/skill_ids.h"
#include "session/skills/skill_info.h"
#include "world/actors/game_actor.h"

namespace {

constexpr int kSilentSkills[] = {318, 326, 389, 492, 2290, 2342};

std::string GetShout(const CGameMode& mode, int skillId, int value) {
    switch (skillId) {
        case kGiveHealthSkill:
        case kGiveSpiritSkill:
            return mode.m_names.GetActorName(value) + " !!  " + MsgStr(kTextTakeMyStrength);
        case kCallPartnerSkill: {
            const char* const heart = g_serviceType == kKoreanService ? " \xa2\xbd" : "";
            return mode.m_partnerName + " !!  " + GetSkillName(skillId) + heart;
        }
        default: return GetSkillName(skillId) + " !!";
    }
}

}  // namespace

bool ShoutsTargetName(int skillId) { return skillId == kGiveHealthSkill || skillId == kGiveSpiritSkill; }

bool PlayMonsterSkillAnimation(CGameActor& monster, int skillId) {
    int action = -1, loopType = 0;
    GetMonsterSkillInfo(GetClassName(monster.GetJob()), skillId, action, loopType);
    if (action < 1) return false;  // The table counts the monster's animations from 1.
    // An action takes up eight numbers, so the table's 3 becomes (3 - 1) * 8 = 16.
    monster.SetAction((action - 1) * 8, loopType == 0 ? kMotionOnce : kMotionLoop);
    monster.m_motionStartTime = timeGetTime();
    return true;
}

void ShoutSkill(CGameMode& mode, int skillId, CGameActor* user, int value) {
    const bool isSilent = std::ranges::find(kSilentSkills, skillId) != std::end(kSilentSkills);
    if (user == nullptr || skillId < 0 || value < 0 || isSilent) return;
    user->Windows().Say(GetShout(mode, skillId, value));
}

// A monster without an animation for the skill shows nothing, because the result is ignored and
// there is no shout instead.
void AnnounceSkillUse(CGameMode& mode, int skillId, CGameActor* user, int value) {
    if (user != nullptr && IsMonster(user))
        PlayMonsterSkillAnimation(*user, skillId);
    else
        ShoutSkill(mode, skillId, user, value);
}
