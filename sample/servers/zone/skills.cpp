// The skills that players can learn, and the levels that they have reached.
#include <algorithm>

#include "sample/servers/accounts.h"
#include "sample/servers/zone/zone.h"

namespace {

// clang-format off
constexpr SkillKind kKinds[] = {
    {1,  kSkillPassive,       9,  0, 0, 0},           // basics
    {21, kSkillAtSelf,        1,  4, 1, 0},           // mending
    {20, kSkillAtActor,       5,  3, 9, 0},           // spark
    {34, kSkillAtActorOrSelf, 5,  2, 9, 0},           // good wishes
    {83, kSkillAtCell,        3,  5, 9, 0, {20, 1}},  // falling stars
    {12, kSkillPassive,       10, 0, 0, 1},           // sword training
    {15, kSkillAtActor,       10, 6, 2, 1, {12, 1}},  // strong blow
};
// clang-format on

// Returns the value for `SkillInfo::isUpgradable`. It doesn't depend on the skill points, which clients check
// on their own. Clients list the requirements of a new skill as missing if it isn't upgradable.
bool IsUpgradable(const ZoneActor& player, const SkillKind& kind) {
    return GetSkillLevel(player, kind.id) < kind.maxLevel &&
           (kind.need.skillId == 0 || GetSkillLevel(player, kind.need.skillId) >= kind.need.level);
}

bool IsSkillOfJob(const ZoneActor& player, const SkillKind& kind) {
    return kind.job == 0 || kind.job == player.look.job;
}

void OnMapLoaded(Zone&, ZoneActor& player) {
    PacketWriter list(kTellSkills);
    for (const SkillKind& kind : kKinds) {
        if (!IsSkillOfJob(player, kind)) continue;
        const int level = GetSkillLevel(player, kind.id);
        list.U16(kind.id).U32(kind.type).U16(level).U16(GetSkillCost(kind, level));
        list.U16(kind.range).Skip(kNameBytes).U8(IsUpgradable(player, kind));
    }
    Zone::Send(player, list);
}

// Sends all skills, not only those with a new level. A new level can also change which other skills the
// player may raise.
void SendSkillLevels(const ZoneActor& player) {
    for (const SkillKind& kind : kKinds) {
        if (!IsSkillOfJob(player, kind)) continue;
        const int level = GetSkillLevel(player, kind.id);
        PacketWriter skill(kTellSkillLevel);
        skill.U16(kind.id).U16(level).U16(GetSkillCost(kind, level)).U16(kind.range);
        Zone::Send(player, skill.U8(IsUpgradable(player, kind)));
    }
}

void RaiseSkill(Zone& zone, ZoneActor& player, ByteReader& in) {
    const int id = in.U16();
    if (id >= kFirstGuildSkill) return RaiseGuildSkill(zone, player, id);
    const SkillKind* kind = FindSkillKind(id);
    int& points = GetSheet(player).skillPoints;
    if (kind == nullptr || !IsSkillOfJob(player, *kind) || !IsUpgradable(player, *kind) || points == 0)
        return;
    --points;
    ++GetSheet(player).skills[kind->id];
    SendSkillPoints(player);
}

constexpr ZonePacket kPackets[] = {{kAskRaiseSkill, RaiseSkill}};

}  // namespace

const SkillKind* FindSkillKind(int skillId) {
    const auto kind = std::ranges::find(kKinds, skillId, &SkillKind::id);
    return kind == std::end(kKinds) ? nullptr : &*kind;
}

int GetSkillLevel(const ZoneActor& player, int skillId) {
    const auto& skills = GetSheet(player).skills;
    const auto skill = skills.find(skillId);
    return skill == skills.end() ? 0 : skill->second;
}

int GetSkillCost(const SkillKind& kind, int level) {
    return kind.cost == 0 ? 0 : kind.cost + std::max(level - 1, 0) / 2;
}

void SendSkillPoints(const ZoneActor& player) {
    Zone::Send(player,
               PacketWriter(kTellPlayerValue).U16(kValueSkillPoints).U32(GetSheet(player).skillPoints));
    SendSkillLevels(player);
}

constinit const ZoneHandlers kZoneSkillHandlers{.packets = kPackets, .onMapLoaded = OnMapLoaded};
