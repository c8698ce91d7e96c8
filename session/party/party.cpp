/*
 * Looks up and changes the players in a MemberList. Adding and removing a player end in
 * OnMembersChanged, which colours everybody anew by their place and takes a new revision. Changes
 * of role or online state, and the assignment of a whole list, take a new revision but leave the
 * colours alone.
 */
#include "session/party/party.h"

#include <algorithm>
#include <iterator>
#include <utility>

#include "session/revision.h"

namespace {

std::uint32_t GetMemberColor(std::ptrdiff_t place) {
    constexpr std::uint32_t kColors[] = {
        0xFF0A3278, 0xFF007878, 0xFF000000, 0xFF780000, 0xFF007800, 0xFF787800, 0xFF780078, 0xFF783200,
        0xFF787878, 0xFF000078, 0xFF003232, 0xFF320000, 0xFF003200, 0xFF323200, 0xFF320032, 0xFF780000,
    };
    constexpr std::uint32_t kOfOthers = 0xFF323232;
    // Places 0 to 15 have their own entry in the table. From place 16 on, all players share one
    // colour.
    return place < std::ssize(kColors) ? kColors[place] : kOfOthers;
}

}  // namespace

const PartyMemberInfo* MemberList::Find(int accountId) const {
    const PartyMemberInfo* found = nullptr;
    for (const PartyMemberInfo& member : m_members) {
        const bool isBetter = found == nullptr || (member.isOnline && !found->isOnline);
        // The search goes on after a match, because a later character of the account may be
        // online. If the first is offline and the second online, the second is returned. If none
        // is online, it is the first.
        if (member.accountId == accountId && isBetter) found = &member;
    }
    return found;
}

const PartyMemberInfo* MemberList::Find(std::string_view name) const {
    const auto member = std::ranges::find(m_members, name, &PartyMemberInfo::name);
    return member == m_members.end() ? nullptr : &*member;
}

bool MemberList::IsOnline(int accountId) const {
    const PartyMemberInfo* member = Find(accountId);
    return member != nullptr && member->isOnline;
}

void MemberList::AddOrReplace(PartyMemberInfo member) {
    const auto known = std::ranges::find(m_members, member.name, &PartyMemberInfo::name);
    // A replaced player keeps their place in the list and thus the colour, whatever `color` the
    // new data contains.
    if (known == m_members.end())
        m_members.push_back(std::move(member));
    else
        *known = std::move(member);
    OnMembersChanged();
}

void MemberList::OnMembersChanged() {
    std::ptrdiff_t place = 0;
    // If the player at place 1 is removed, the one at place 2 moves up and takes over that colour.
    for (PartyMemberInfo& member : m_members) member.color = GetMemberColor(place++);
    m_revision = NextRevision();
}

void MemberList::SetLeader(std::string_view name) {
    // If nobody has this name, the list ends up without a leader.
    for (PartyMemberInfo& member : m_members)
        member.role = member.name == name ? PartyRole::Leader : PartyRole::Member;
    m_revision = NextRevision();
}

const PartyMemberInfo* MemberList::SetOnline(int accountId, int charId, bool isOnline) {
    const auto member = std::ranges::find_if(m_members, [&](const PartyMemberInfo& one) {
        return one.accountId == accountId && one.charId == charId;
    });
    // A report that changes nothing returns here, before the revision changes, so windows aren't
    // redrawn for it.
    if (member == m_members.end() || member->isOnline == isOnline) return nullptr;
    member->isOnline = isOnline;
    m_revision = NextRevision();
    return &*member;
}

void MemberList::Remove(std::string_view name) {
    const auto isGone = [name](const PartyMemberInfo& member) { return member.name == name; };
    if (std::erase_if(m_members, isGone) != 0) OnMembersChanged();
}

void MemberList::RemoveCharacter(int charId) {
    const auto isGone = [charId](const PartyMemberInfo& member) { return member.charId == charId; };
    if (std::erase_if(m_members, isGone) != 0) OnMembersChanged();
}

void MemberList::Assign(std::list<PartyMemberInfo> members) {
    m_members = std::move(members);
    m_revision = NextRevision();
}
