/*
 * Holds the guild's data in one global object, applies changes to its lists, and tells the guild
 * windows about many of them. Changes to a single member go through ChangeMember, which finds the
 * member, applies the change, counts again and refreshes the windows. Members carry copies of
 * derived values, their share of experience and the title of their rank, which have to be brought
 * up to date when their sources change.
 */
#include "session/guild_info.h"

#include <algorithm>

#include "session/neighbours.h"

CGuildInfo g_guildInfo;

namespace {

void RefreshWindows() { GetSessionWindows().RefreshGuildWindows(); }

}  // namespace

// The member for whom the test holds gets changed, and the windows show it.
template <typename Test, typename Change>
void CGuildInfo::ChangeMember(Test&& test, Change&& change) {
    // Only the first match is changed. Without a match, neither the counts nor the windows are
    // touched.
    const auto found = std::ranges::find_if(m_members, test);
    if (found == m_members.end()) return;
    change(*found);
    CountMembers();
    RefreshWindows();
}

void CGuildInfo::CountMembers() {
    // Until the member list has been opened, the counts keep the values they were given, because
    // the list can't supply them yet.
    if (!m_membersOpened) return;
    m_memberCount = static_cast<int>(m_members.size());
    m_onlineCount = static_cast<int>(
        std::ranges::count_if(m_members, [](const GuildMemberInfo& member) { return member.m_online != 0; }));
}

// Doesn't refresh the windows or compute the share and the title; RefreshMemberList does the
// latter for the whole list.
void CGuildInfo::AddMember(const GuildMemberInfo& member) {
    m_members.push_back(member);
    CountMembers();
}

void CGuildInfo::Reset() {
    // Saved because the assignment below replaces the whole object, and the online count has to
    // survive it.
    const int onlineCount = m_onlineCount;
    *this = {};
    m_onlineCount = onlineCount;
}

bool CGuildInfo::HasMember(std::string_view name) const {
    return (!name.empty() && name == m_masterName) ||
           std::ranges::find(m_members, name, &GuildMemberInfo::m_name) != m_members.end();
}

// Returns whether the member was in the list. A name that matches only the master's isn't enough,
// unlike in HasMember.
bool CGuildInfo::RemoveMemberByName(std::string_view name) {
    const auto found = std::ranges::find(m_members, name, &GuildMemberInfo::m_name);
    if (found == m_members.end()) return false;
    m_members.erase(found);
    CountMembers();
    RefreshWindows();
    return true;
}

void CGuildInfo::RefreshMemberList() {
    // Needs a full pass before the shares are set, since each share depends on everyone's
    // experience: with 50 and 150, the first member gets 25 percent. If nobody has contributed,
    // all shares are 0.
    double total = 0;
    for (const GuildMemberInfo& member : m_members) total += member.m_exp;
    for (GuildMemberInfo& member : m_members) {
        member.m_expShare = total == 0 ? 0 : static_cast<float>(member.m_exp * 100.0 / total);
        member.m_positionTitle = m_positionTitles[member.m_positionId];
    }
}

void CGuildInfo::SetMemberPosition(int accountId, int charId, int positionId) {
    ChangeMember(
        [&](const GuildMemberInfo& member) {
            return member.m_accountId == accountId && member.m_charId == charId;
        },
        [&](GuildMemberInfo& member) {
            member.m_positionId = positionId;
            // The title is a copy, so it has to change together with the id, or the member would
            // show the old rank.
            member.m_positionTitle = m_positionTitles[positionId];
        });
}

// Any value other than 0 counts as online when ChangeMember counts the members again.
void CGuildInfo::SetMemberOnline(int charId, int online) {
    ChangeMember([&](const GuildMemberInfo& member) { return member.m_charId == charId; },
                 [&](GuildMemberInfo& member) { member.m_online = online; });
}

void CGuildInfo::SetMemberState(const GuildMemberState& state) {
    ChangeMember([&](const GuildMemberInfo& member) { return member.m_charId == state.charId; },
                 [&](GuildMemberInfo& member) {
                     member.m_sex = state.sex;
                     member.m_headStyle = state.headStyle;
                     member.m_headPalette = state.headPalette;
                     // Set inside the same change, so one count and one refresh cover appearance
                     // and online state together.
                     member.m_online = state.online;
                 });
}

// Replaces a known rank only. It neither refreshes the windows nor touches the titles stored in
// the members.
void CGuildInfo::UpdatePosition(const GuildPositionInfo& position) {
    const auto found =
        std::ranges::find(m_positions, position.m_positionId, &GuildPositionInfo::m_positionId);
    if (found != m_positions.end()) *found = position;
}

void CGuildInfo::AddExpulsion(const GuildExpulsionInfo& expulsion) {
    m_expulsions.push_back(expulsion);
    RefreshWindows();
}

// Both guild and type must match, so an alliance with a guild stays when a hostility with it is
// removed.
void CGuildInfo::RemoveRelation(int guildId, int type) {
    const auto found = std::ranges::find_if(m_relations, [&](const GuildRelationInfo& relation) {
        return relation.m_guildId == guildId && relation.m_type == type;
    });
    if (found == m_relations.end()) return;
    m_relations.erase(found);
    RefreshWindows();
}

int CGuildInfo::CountRelations(int type) const {
    return static_cast<int>(std::ranges::count(m_relations, type, &GuildRelationInfo::m_type));
}
