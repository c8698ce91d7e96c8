// The members of the player's party: where they are, their health, and who leads the party. Members in view
// have an HP bar and, where players fight, a mark. Members on the same map are marked on the minimap.
#include "gamemode/game_mode.h"
#include "gamemode/handler_tables.h"
#include "render/texts/msg_strings.h"
#include "session/chat/chat_line_kind.h"
#include "session/companions/companions.h"
#include "session/map/map_tables.h"
#include "session/map/memorial_dungeon.h"
#include "session/party/party.h"
#include "session/session.h"
#include "session/skills/effect_ids.h"
#include "shell/packet_values.h"
#include "ui/chat.h"
#include "ui/mode_messages.h"
#include "ui/window_mgr.h"
#include "world/actors/game_actor.h"
#include "world/map/world.h"

namespace {

// --- Marks on the minimap

void MarkMember(CGameMode& mode, int account, int x, int y) {
    // A position can arrive for an account that is not in the member list. Without this check it
    // would leave a mark that belongs to nobody.
    if (g_session.m_party.members.Has(account)) mode.m_marks.party[account] = {x, y};
}
void UnmarkAll(CGameMode& mode) { mode.m_marks.party.clear(); }

// Removes the mark of a member who isn't on this map.
void UnmarkIfAbsent(CGameMode& mode, int account) {
    const PartyMemberInfo* member = g_session.m_party.members.Find(account);
    // An account that is no longer in the list counts as absent, just like a member who is offline
    // or on another map. The comparison works because the handlers pass the map names through
    // GetRswName before they store them.
    const bool isHere = member != nullptr && member->isOnline && member->mapName == mode.GetWorldFile();
    if (!isHere && !IsMe(account)) mode.m_marks.party.erase(account);
}

// Doesn't set the mark itself but sends a message, which the table below leads to MarkMember.
void OnMemberPosition(CGameMode&, ByteReader& in) {
    const int account = in.I32(), x = in.I16(), y = in.I16();
    Ask(kModeMarkPartyMember, account, x, y);
}

// Serves packets that differ only in the bytes between the account and the position: 26 for the
// one with names, none for the guild's. `request` selects which kind of mark is set. The player's
// own position is dropped.
template <auto request, std::size_t skipped>
void OnOtherMemberPosition(CGameMode&, ByteReader& in) {
    const int account = in.I32();
    in.Skip(skipped);
    const int x = in.I16(), y = in.I16();
    if (!IsMe(account)) Ask(request, account, x, y);
}

// --- New members

void AddMember(PartyMemberInfo member) {
    // Taken out first, because `member` is moved into the list before the actor is looked up.
    const int account = member.accountId;
    // The name is compared, not the account, since one account can have several characters in the
    // party. This only ever sets the flag; OnLeader can also clear it.
    if (member.role == PartyRole::Leader && member.name == g_session.GetCharName())
        g_session.m_party.isLeader = true;
    g_session.m_party.members.AddOrReplace(std::move(member));
    if (CGameActor* actor = FindActor(account)) actor->MarkPartyMember(account);
}

void OnMemberList(CGameMode& mode, ByteReader& in) {
    // Account 4, name 24, map 16, role 1 and online state 1 make 46 bytes. A shorter rest at the
    // end is ignored.
    constexpr std::size_t kEntryBytes = 46;
    // The packet holds the complete list, so the old membership goes before the first entry is
    // added.
    g_session.m_party.ClearMembership();
    g_session.m_party.name = in.FixedText(kNameBytes);
    while (in.BytesLeft() >= kEntryBytes) {
        PartyMemberInfo member;
        member.accountId = in.I32();
        member.name = in.FixedText(kNameBytes);
        member.mapName = GetRswName(in.FixedText(kMapBytes));
        member.role = static_cast<PartyRole>(in.U8());
        member.isOnline = in.U8() == 0;
        AddMember(std::move(member));
    }
    // Runs after the whole list is read, so that the lookup by account sees all the members.
    for (const PartyMemberInfo& member : g_session.m_party.members) UnmarkIfAbsent(mode, member.accountId);
}

// The second version of the packet has two more bytes with the party's options. With the first
// version the stored options stay as they are.
template <bool hasOptions>
void OnMember(CGameMode& mode, ByteReader& in) {
    PartyMemberInfo member;
    member.accountId = in.I32();
    // Takes four bytes here, but a single one in the entries of OnMemberList.
    member.role = static_cast<PartyRole>(in.I32());
    in.Skip(4);
    member.isOnline = in.U8() == 0;
    g_session.m_party.name = in.FixedText(kNameBytes);
    member.name = in.FixedText(kNameBytes);
    member.mapName = GetRswName(in.FixedText(kMapBytes));
    if (hasOptions) {
        g_session.m_party.isPickupFree = in.U8() != 0;
        g_session.m_party.sharesItems = in.U8() != 0;
    }
    AddMember(member);
    UnmarkIfAbsent(mode, member.accountId);
}

// --- Members who leave

void ClearMemberMarks(int account) {
    // The health is kept apart from the actor, so it is erased even when the member is out of
    // view. The bar and the marker exist only on an actor.
    g_session.m_party.health.erase(account);
    CGameActor* actor = FindActor(account);
    if (actor == nullptr) return;
    actor->Windows().HideHpBar();
    actor->StopEffect(kPartyMarkerEffect);
}

void OnPlayerLeftParty(CGameMode&) {
    // Must come before ClearMembership, which empties the list that this loop goes through.
    for (const PartyMemberInfo& member : g_session.m_party.members) ClearMemberMarks(member.accountId);
    g_session.m_party.ClearMembership();
    Report(MsgStr(kTextLeftParty), kCyanColor);
    g_windowMgr.CloseWindow(kPartySettingWnd);
    Ask(kModeUnmarkParty);
    g_windowMgr.CloseWindow(kMemorialDunWnd);
    g_session.m_memorialDungeon.name.clear();
}

void OnMemberLeft(CGameMode& mode, ByteReader& in) {
    const int account = in.I32();
    const std::string name = in.FixedText(kNameBytes);
    const int result = in.U8();
    // The member stays in the party, so nothing changes except for the message.
    if (result == kMayNotGo || result == kCannotBeExpelled) {
        Report(MsgStr(result == kMayNotGo ? kTextCannotLeaveParty : kTextCannotExpelMember), kRefusalColor);
        return;
    }
    // Compared by name, because another character of the player's account may be the one who left.
    if (name == g_session.GetCharName()) {
        OnPlayerLeftParty(mode);
    } else if (result == kHasGone || result == kIsExpelled) {
        // Removed by name for the same reason: removing by account could hit the wrong character.
        // The lookups by account that follow then find the character who remains, if there is one.
        g_session.m_party.members.Remove(name);
        UnmarkIfAbsent(mode, account);
        // The same account is still in the party with another character, so its marks stay.
        if (g_session.m_party.members.IsOnline(account)) return;
    }
    ClearMemberMarks(account);
}

// --- Health and leadership

void ShowHpBar(int account, int hp, int maxHp) {
    // Stored even if the member is out of view. Only the bar needs an actor.
    g_session.m_party.health[account] = {hp, maxHp};
    if (CGameActor* actor = FindActor(account)) actor->Windows().ShowHpBar(hp, maxHp);
}

// The older packet has health in 16 bits, the one for OnHp in 32. Both skip the player's own
// companions, so that these don't enter the party's health table.
void OnShortHp(CGameMode&, ByteReader& in) {
    const int account = in.I32(), hp = in.I16(), maxHp = in.I16();
    if (!IsMyMercenary(account)) ShowHpBar(account, hp, maxHp);
}
void OnHp(CGameMode&, ByteReader& in) {
    const int account = in.I32(), hp = in.I32(), maxHp = in.I32();
    if (!IsMyServant(account)) ShowHpBar(account, hp, maxHp);
}

void OnLeader(CGameMode&, ByteReader& in) {
    in.Skip(4);  // The former leader.
    Party& party = g_session.m_party;
    const PartyMemberInfo* leader = party.members.Find(in.I32());
    // A leader who is not in the list changes nothing: the former one keeps the role, and no line
    // appears.
    if (leader == nullptr) return;
    party.members.SetLeader(leader->name);
    // Assigned either way, so the player also loses the leadership here when it passes to somebody
    // else.
    party.isLeader = leader->name == g_session.GetCharName();
    Report(FormatMsg(kTextNewPartyLeader, leader->name), kGoldColor, kPartySettingLine);
}

// clang-format off
constexpr GamePacket kPartyMembersPackets[] = {
    {kTellPartyMembers,              OnMemberList},
    {kTellPartyMemberV1,             OnMember<false>},
    {kTellPartyMemberV2,             OnMember<true>},
    {kTellPartyMemberLeft,           OnMemberLeft},
    {kTellPartyMemberHealthV1,       OnShortHp},
    {kTellPartyMemberHealthV2,       OnHp},
    {kTellPartyMemberPosition,       OnMemberPosition},
    {kTellPartyMemberPositionByName, OnOtherMemberPosition<kModeMarkPartyMember, 26>},
    {kTellGuildMemberPlace,          OnOtherMemberPosition<kModeMarkGuildMember, 0>},
    {kTellPartyLeader,               OnLeader},
};
constexpr GameMessage kPartyMembersMessages[] = {
    On<kModeMarkPartyMember, MarkMember>,
    On<kModeUnmarkParty, UnmarkAll>,
};
// clang-format on

}  // namespace

constinit const GameHandlers kPartyMembersHandlers{kPartyMembersPackets, kPartyMembersMessages, {}};
