// Uses the skill that the player has chosen, or waits until the player clicks its target.
#include <algorithm>

#include "gamemode/game_mode.h"
#include "gamemode/handler_tables.h"
#include "gamemode/skills/skill_requests.h"
#include "replay/replay_mgr.h"
#include "session/companions/companions.h"
#include "session/session.h"
#include "session/skills/skill_info.h"
#include "session/skills/skill_owner.h"
#include "ui/mode_messages.h"
#include "ui/presses.h"
#include "ui/window_mgr.h"
#include "world/actors/game_actor.h"

namespace {

constexpr struct {
    SkillType type;
    TargetMode::Kind kind;
} kTargetKinds[] = {
    {kSkillAtActor, TargetMode::kActor},     {kSkillAtCell, TargetMode::kCell},
    {kSkillAtNothing, TargetMode::kNothing}, {kSkillAtActorOrSelf, TargetMode::kActorOrSelf},
    {kSkillAtTrap, TargetMode::kSkillUnit},
};

// Takes the level from `skill` and not from the list of the player's own skills, because scrolls and guilds
// grant skills that aren't in that list.
int ChooseLevel(const SkillInfo& skill, int wanted) {
    const bool isChosen = wanted > 0 && IsLevelUseSkill(skill.id);
    return isChosen ? std::min(wanted, skill.level) : skill.level;
}

void StartTargeting(CGameMode& mode, TargetMode::Kind kind, const SkillInfo& skill, int level,
                    bool isAlwaysAllowed) {
    if (g_windowMgr.GetWindow(kCollectionSystemWnd) != nullptr ||
        g_windowMgr.GetWindow(kMerchantItemMyShopWnd) != nullptr)
        return;
    mode.m_targetMode = {.kind = kind,
                         .skillId = skill.id,
                         .range = skill.range,
                         .level = ChooseLevel(skill, level),
                         .highestLevel = skill.level,
                         .isAlwaysAllowed = isAlwaysAllowed};
    g_supportSkillTarget = IsSupportSkill(skill.id);
    g_windowMgr.Presses().EndSeries();
}

void EndTargeting(CGameMode& mode) {
    mode.m_targetMode = {};
    g_supportSkillTarget = false;
}

int GetSkillUserId(int skillId) {
    if (IsHomunculusSkill(skillId)) return g_session.m_homun.actorId;
    return IsMercenarySkill(skillId) ? g_session.m_mer.actorId : g_session.m_accountId;
}

void UseSkill(CGameMode& mode, const SkillInfo& skill, int level, bool isAlwaysAllowed) {
    if (GetReplayMgr().IsInPlayback()) return;
    if (!isAlwaysAllowed && IsSkillForbidden(skill.id)) {
        ReportSkillForbidden();
        return;
    }
    if (skill.type == kSkillAtSelf) {
        const int chosen = level > 0 ? std::min(level, skill.level) : skill.level;
        Ask(kModeSkillOnActor, skill.id, GetSkillUserId(skill.id), chosen, isAlwaysAllowed);
        EndTargeting(mode);
        return;
    }
    for (const auto& row : kTargetKinds)
        if (row.type == skill.type) StartTargeting(mode, row.kind, skill, level, isAlwaysAllowed);
}

// --- The level that is shown beside the cursor

template <int sign>
void ChangeTargetingLevel(CGameMode& mode, int steps) {
    TargetMode& aim = mode.m_targetMode;
    if (aim.IsOn() && aim.highestLevel > 0 && IsLevelUseSkill(aim.skillId))
        aim.level = std::clamp(aim.level + sign * steps, 1, aim.highestLevel);
}

// --- Prompts of the server for items that need a target

template <int item, int range>
void PromptForTarget(CGameMode& mode, ByteReader&) {
    if (GetReplayMgr().IsInPlayback()) return;
    mode.m_targetMode = {.kind = TargetMode::kActor, .skillId = item, .range = range};
    g_supportSkillTarget = item == kTargetMarriage || item == kTargetAdoption;
}

// The player has to click a monster to tame, a partner to marry, a child to adopt, or a monster to collect.
constexpr GamePacketHandler OnTargetPrompt = PromptForTarget<kTargetTaming, 5>;
constexpr GamePacketHandler OnTargetPrompt2 = PromptForTarget<kTargetMarriage, 5>;
constexpr GamePacketHandler OnTargetPrompt3 = PromptForTarget<kTargetAdoption, 5>;
constexpr GamePacketHandler OnTargetPrompt4 = PromptForTarget<kTargetCollecting, 1>;

// clang-format off
constexpr GamePacket kTargetingPackets[] = {
    {kTellChoosePet,       OnTargetPrompt},
    {kTellChoosePartner,   OnTargetPrompt2},
    {kTellChooseChild,     OnTargetPrompt3},
    {kTellChooseCollected, OnTargetPrompt4},
};

constexpr GameMessage kTargetingMessages[] = {
    On<kModeEndTargeting, EndTargeting>,
    On<kModeRaiseTargetingLevel, ChangeTargetingLevel<1>>,
    On<kModeLowerTargetingLevel, ChangeTargetingLevel<-1>>,
    On<kModeUseSkill, UseSkill>,
};
// clang-format on

}  // namespace

constinit const GameHandlers kTargetingHandlers{kTargetingPackets, kTargetingMessages, {}};
