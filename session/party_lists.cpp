// The party and the friends.
#include <algorithm>
#include <iterator>

#include "render/msg_strings.h"
#include "session/neighbours.h"
#include "session/session.h"

namespace {

using MemberList = std::list<PartyMemberInfo>;

// Indexed by a member's position in the list. Positions from 16 on get `kOtherColor`.
constexpr std::uint32_t kPartyColors[] = {
    0xFF0A3278, 0xFF007878, 0xFF000000, 0xFF780000, 0xFF007800, 0xFF787800, 0xFF780078, 0xFF783200,
    0xFF787878, 0xFF000078, 0xFF003232, 0xFF320000, 0xFF003200, 0xFF323200, 0xFF320032, 0xFF780000,
};
constexpr std::uint32_t kOtherColor = 0xFF323232;

// Returns a copy of the first match, so callers can't change the list through it. Without a match
// they get a default record, whose `m_isValid` is 0.
template <typename Field>
PartyMemberInfo CopyBy(const MemberList& list, Field PartyMemberInfo::*field, const auto& value) {
    const auto found = std::ranges::find(list, value, field);
    return found == list.end() ? PartyMemberInfo{} : *found;
}

// The range is checked first, because std::next must not walk past the end of the list.
PartyMemberInfo CopyAt(const MemberList& list, int n) {
    if (n < 0 || static_cast<std::size_t>(n) >= list.size()) return {};
    return *std::next(list.begin(), n);
}

// Finds the member by name and replaces the whole record, so the caller must fill in each field
// that should survive, such as the role. A known member keeps his place in the list, and a new one
// goes to the end.
void Update(MemberList& list, PartyMemberInfo member) {
    const auto found = std::ranges::find(list, member.m_name, &PartyMemberInfo::m_name);
    // This also works for a new member: the distance to the end is the size of the list, which is
    // the position he is about to get. In a list of three he gets the colour of position 3.
    member.m_color = CSession::GetPartyColor(static_cast<int>(std::distance(list.begin(), found)));
    if (found == list.end()) {
        list.push_back(std::move(member));
    } else {
        *found = std::move(member);
    }
}

}  // namespace

std::uint32_t CSession::GetPartyColor(int position) {
    return position >= 0 && position < std::ssize(kPartyColors) ? kPartyColors[position] : kOtherColor;
}

void CSession::UpdatePartyMember(PartyMemberInfo member) {
    // The name is converted before it is stored, so look-ups return the result of GetRswName and
    // not the name that the caller passed. Friends don't go through this step.
    member.m_mapName = GetRswName(member.m_mapName);
    Update(m_partyList, std::move(member));
}

// The colour is stored in each record, so the members behind the erased one keep theirs until
// their next update. An unknown name changes nothing.
void CSession::RemovePartyMember(std::string_view name) {
    const auto found = std::ranges::find(m_partyList, name, &PartyMemberInfo::m_name);
    if (found != m_partyList.end()) m_partyList.erase(found);
}

void CSession::ClearParty() {
    m_partyList.clear();
    m_isPartyLeader = 0;
    m_partyName.clear();
}

int CSession::GetPartyMemberCount() const { return static_cast<int>(m_partyList.size()); }

PartyMemberInfo CSession::GetPartyMemberAt(int n) const { return CopyAt(m_partyList, n); }

PartyMemberInfo CSession::GetPartyMemberByName(std::string_view name) const {
    return CopyBy(m_partyList, &PartyMemberInfo::m_name, name);
}

PartyMemberInfo CSession::GetPartyMemberById(int accountId) const {
    return CopyBy(m_partyList, &PartyMemberInfo::m_accountId, accountId);
}

// Gives 0 for an unknown name, because that is the account ID of the empty record.
int CSession::GetPartyMemberIdByName(std::string_view name) const {
    return GetPartyMemberByName(name).m_accountId;
}

void CSession::SetPartyMemberRole(int accountId, int role) {
    const auto found = std::ranges::find(m_partyList, accountId, &PartyMemberInfo::m_accountId);
    if (found != m_partyList.end()) found->m_role = role;
}

// With `onlineOnly`, a member who is in the list but off line counts as no member.
bool CSession::IsPartyMemberId(int accountId, bool onlineOnly) const {
    const auto found = std::ranges::find(m_partyList, accountId, &PartyMemberInfo::m_accountId);
    return found != m_partyList.end() && (!onlineOnly || found->m_offline == 0);
}

void CSession::UpdateFriend(PartyMemberInfo member) { Update(m_friendList, std::move(member)); }

// Friends are removed by character ID, although UpdateFriend recognises them by name. Returns
// false if nobody has this ID.
bool CSession::RemoveFriendById(int charId) {
    const auto found = std::ranges::find(m_friendList, charId, &PartyMemberInfo::m_charId);
    if (found == m_friendList.end()) return false;
    m_friendList.erase(found);
    return true;
}

void CSession::ClearFriends() { m_friendList.clear(); }

int CSession::GetFriendCount() const { return static_cast<int>(m_friendList.size()); }

PartyMemberInfo CSession::GetFriendAt(int n) const { return CopyAt(m_friendList, n); }

bool CSession::IsFriendName(std::string_view name) const {
    return std::ranges::find(m_friendList, name, &PartyMemberInfo::m_name) != m_friendList.end();
}

// Both IDs have to match, since two records could share an account ID. Returns true only if the
// state has really changed, so a repeated message for the same state adds no second line to the
// chat.
bool CSession::SetFriendOnline(int accountId, int charId, bool online) {
    const auto found = std::ranges::find_if(m_friendList, [&](const PartyMemberInfo& member) {
        return member.m_accountId == accountId && member.m_charId == charId;
    });
    // The record stores the opposite of the parameter: 0 means on line.
    const int offline = online ? 0 : 1;
    if (found == m_friendList.end() || found->m_offline == offline) return false;
    found->m_offline = offline;
    if (m_isFriendLoginNotice) {
        GetSessionWindows().AddChatLine(FormatMsg(online ? 1042 : 1041, found->m_name), 0xFFFF00);
    }
    return true;
}

void CSession::GreetFriends(const char* text) {
    // A null text is replaced by a default one, because a std::string can't be built from a null
    // pointer.
    const std::string greeting = std::string("(Hi) ") + (text ? text : "*^_^*");
    // Goes to each friend in the list, whether `m_offline` is set or not.
    for (const PartyMemberInfo& member : m_friendList) {
        GetSessionGame().GreetByWhisper(member.m_name, greeting);
    }
}
