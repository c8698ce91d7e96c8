/*
 * Applies changes to the guild's lists of members, ranks and relations, and derives counts and
 * shares from them. Entries are found by id or name, and a change for an unknown entry is ignored.
 * Methods that alter the list of members or their online state finish with UpdateMemberCounts,
 * which keeps the counts in step with the list.
 */
#include "session/guild/guild.h"

#include <algorithm>

Versioned<Guild> g_guild;

void Guild::Reset() {
    // The assignment below resets every field, so the value has to be saved before it.
    const int onlineBefore = onlineCount;
    *this = {};
    onlineCount = onlineBefore;
}

void Guild::UpdateMemberCounts() {
    if (!membersOpened) return;
    memberCount = static_cast<int>(members.size());
    onlineCount = static_cast<int>(std::ranges::count(members, true, &GuildMemberInfo::isOnline));
}

void Guild::AddMember(const GuildMemberInfo& member) {
    members.push_back(member);
    UpdateMemberCounts();
}

bool Guild::HasMember(std::string_view memberName) const {
    // While no master is known, masterName is empty, and without the first test an empty name
    // would match it.
    return (!memberName.empty() && memberName == masterName) ||
           std::ranges::find(members, memberName, &GuildMemberInfo::name) != members.end();
}

void Guild::RemoveMember(std::string_view memberName) {
    const auto member = std::ranges::find(members, memberName, &GuildMemberInfo::name);
    if (member == members.end()) return;
    members.erase(member);
    UpdateMemberCounts();
}

// Contributions of 30 and 90 give the first member 25 percent. The sum is a double, so large
// contributions don't overflow an int, and a total of 0 gives 0 instead of a division by zero.
float Guild::GetContributionShare(const GuildMemberInfo& member) const {
    double total = 0;
    for (const GuildMemberInfo& one : members) total += one.exp;
    return total == 0 ? 0 : static_cast<float>(member.exp * 100.0 / total);
}

std::string Guild::GetPositionTitle(int positionId) const {
    const auto title = positionTitles.find(positionId);
    return title == positionTitles.end() ? "" : title->second;
}

void Guild::SetMemberPosition(int accountId, int charId, int positionId) {
    for (GuildMemberInfo& member : members) {
        if (member.accountId == accountId && member.charId == charId) member.positionId = positionId;
    }
}

void Guild::SetMemberOnline(int charId, bool isOnline) {
    const auto member = std::ranges::find(members, charId, &GuildMemberInfo::charId);
    if (member == members.end()) return;
    member->isOnline = isOnline;
    UpdateMemberCounts();
}

void Guild::SetMemberState(const GuildMemberState& state) {
    const auto member = std::ranges::find(members, state.charId, &GuildMemberInfo::charId);
    if (member == members.end()) return;
    member->sex = state.sex;
    member->headStyle = state.headStyle;
    member->headPalette = state.headPalette;
    // Comes last and goes through SetMemberOnline, so that the online count is updated as well.
    SetMemberOnline(state.charId, state.isOnline);
}

void Guild::UpdatePosition(const GuildPositionInfo& position) {
    const auto known = std::ranges::find(positions, position.positionId, &GuildPositionInfo::positionId);
    // Replaces a rank that is in the list but never adds one.
    if (known != positions.end()) *known = position;
}

void Guild::RemoveRelation(int relatedGuild, GuildRelation type) {
    const auto relation = std::ranges::find_if(relations, [&](const GuildRelationInfo& one) {
        return one.guildId == relatedGuild && one.type == type;
    });
    if (relation != relations.end()) relations.erase(relation);
}
