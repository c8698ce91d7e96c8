// Requests about parties: to found one, invite, leave, expel, or change how the party shares experience and
// items. Also invitations from others.
#include <utility>

#include "gamemode/game_mode.h"
#include "gamemode/handler_tables.h"
#include "gamemode/requests.h"
#include "render/texts/coded_texts.h"
#include "render/texts/msg_strings.h"
#include "render/texts/text_encoding.h"
#include "session/chat/chat_line_kind.h"
#include "session/party/party.h"
#include "session/session.h"
#include "shell/packet_values.h"
#include "shell/packet_writer.h"
#include "ui/chat.h"
#include "ui/mode_messages.h"
#include "ui/window_mgr.h"
#include "ui/window_requests.h"

namespace {

// Returns false if the server would truncate the name, and tells the player so.
bool CheckNameLength(const std::string& name) {
    // Counts bytes, not characters. With a field of 24 bytes, a name of 23 passes and one of 24 is
    // rejected.
    if (name.size() < kNameBytes) return true;
    g_windowMgr.ErrorMsg(MsgStr(kTextNameTooLong));
    return false;
}

// --- Requests

// Opens the window in which the player chooses how the party shares items. The request is sent after that.
void Create(CGameMode&, const std::string& name) {
    // A player who is already in a party gets no message; the request simply ends.
    if (!g_session.m_party.members.IsEmpty()) return;
    if (!IsReadableByAll(name)) {
        g_windowMgr.ErrorMsg(MsgStr(kTextNameCannotBeUsed));
        return;
    }
    if (!CheckNameLength(name)) return;
    g_windowMgr.CloseWindow(kPartySettingWnd);
    g_windowMgr.MakeWindow(kPartySettingWnd);
    // Stored only after all checks have passed, so a rejected name can't reach SendNewParty.
    g_session.m_party.newName = name;
}

// Founds the party whose name `Create` has stored. The player can also open the window with the settings
// without founding a party. Then there is no name, and nothing is sent.
void SendNewParty(CGameMode&, bool isPickupFree, bool sharesItems) {
    // Takes the name and leaves an empty one behind. Confirming the settings a second time
    // therefore doesn't send the request again.
    const std::string name = std::exchange(g_session.m_party.newName, {});
    if (name.empty()) return;
    PacketWriter(kAskFoundParty).FixedText(name, kNameBytes).U8(isPickupFree).U8(sharesItems).Send();
}

void Invite(CGameMode&, const std::string& name) {
    // If the name is too long, CheckNameLength has already told the player, so nothing is left to
    // do.
    if (CheckNameLength(name)) PacketWriter(kAskInviteToParty).FixedText(name, kNameBytes).Send();
}

void AnswerInvitation(CGameMode&, int party, bool joins) {
    // Opens the window at once, without waiting for the server to confirm. A refusal sends the
    // packet alone.
    if (joins) g_windowMgr.MakeWindow(kMessengerGroupWnd);
    PacketWriter(kAskAnswerParty).U32(party).U8(joins).Send();
}

void ExpelMember(CGameMode&, const std::string& name) {
    // The packet needs the account as well, but the caller knows only the name, so the member list
    // supplies it. If the name is not in the list or the player doesn't lead the party, nothing is
    // sent and no message appears.
    const PartyMemberInfo* member = g_session.m_party.members.Find(name);
    if (g_session.m_party.isLeader && member != nullptr)
        PacketWriter(kAskExpelFromParty).U32(member->accountId).FixedText(name, kNameBytes).Send();
}

// Sends all three settings together, so the caller must also pass those that haven't changed. The
// message for sharing experience uses the first version of the packet, which has the one value
// only.
void SetOptions(CGameMode&, ExperienceShare experience, bool isPickupFree, bool sharesItems) {
    PacketWriter(kAskChangePartyOptionsV2).U32(experience).U8(isPickupFree).U8(sharesItems).Send();
}

// --- Responses

void OnPartyCreated(CGameMode&, ByteReader& in) {
    switch (in.U8()) {
        case kIsFounded:
            Report(MsgStr(kTextPartyCreated), kCyanColor);
            g_windowMgr.MakeWindow(kMessengerGroupWnd);
            break;
        case kIsNotFounded: Report(MsgStr(kTextPartyNotCreated), kRefusalColor); break;
        case kCannotFoundNow: Report(MsgStr(kTextCannotCreateParty), kRefusalColor); break;
        case 3: Report(MsgStr(kTextNoPartyOnThisMap), kRefusalColor); break;
        default: break;
    }
}

// The two versions of the packet differ only in the size of the result: one byte, or four when
// `isLong` is true.
template <bool isLong>
void OnInvitationAnswer(CGameMode&, ByteReader& in) {
    constexpr CodedText kTexts[] = {{kInvitedCannotJoin, kTextCannotJoinParty},
                                    {kInvitationRefused, kTextPartyInvitationRefused},
                                    {kInvitationAccepted, kTextPartyInvitationAccepted},
                                    {kPartyOrGuildIsFull, kTextPartyFull},
                                    {4, kTextCannotJoinPartyNow},
                                    {5, kTextCannotJoinThisParty},
                                    {kInvitedNotThere, kTextCharacterNotAvailable},
                                    {kInvitedNotOnMap, kTextCannotJoinPartyOnMap},
                                    {9, kTextCannotJoinPartyAtAll}};
    const std::string name = in.FixedText(kNameBytes);
    const int result = isLong ? in.I32() : in.U8();
    const TextId text = FindTextForCode(kTexts, result);
    // Results that the table doesn't list are passed over silently.
    if (text == kNoText) return;
    // Of these texts, only the one for kInvitedNotOnMap is filled in with the name; the others are
    // shown as they are.
    Report(result == kInvitedNotOnMap ? FormatMsg(text, name) : MsgStr(text),
           result == kInvitationAccepted ? kCyanColor : kRefusalColor);
}

// Handles both versions of the invitation. The window receives the party's id because
// AnswerInvitation has to send it back.
void OnInvitation(CGameMode&, ByteReader& in) {
    const int partyId = in.I32();
    const std::string name = in.FixedText(kNameBytes);
    if (UIWindow* question = g_windowMgr.MakeWindow(kJoinPartyAcceptWnd))
        Ask(*question, kShowProposal, partyId, name);
}

// --- How the party shares experience and items

void ReportSetting(TextId topic, const std::string& value) {
    Report(FormatText("%s - %s : %s", MsgStr(kTextPartySettingsTitle), MsgStr(topic), value), kGoldColor,
           kPartySettingLine);
}

// Values other than 0 and 1 print nothing here, which is why the callers deal with
// kExpCantBeShared themselves. For item pickup, 0 gives kTextExpAlone and 1 gives
// kTextPickupShared.
void ReportSetting(TextId topic, int value, TextId textOf0, TextId textOf1) {
    const TextId line = value == 0 ? textOf0 : value == 1 ? textOf1 : kNoText;
    if (line != kNoText) ReportSetting(topic, MsgStr(line));
}

void OnExperienceMode(CGameMode&, ByteReader& in) {
    // Stores the mode in the party and keeps a copy for the two reports below.
    const ExperienceShare mode = g_session.m_party.expShare = ExperienceShare{in.I32()};
    ReportSetting(kTextExperience, mode, kTextExpAlone, kTextExpShared);
    if (mode == kExpCantBeShared) Report(MsgStr(kTextCannotShareExp), kGoldColor, kPartySettingLine);
}

void OnPartySettings(CGameMode&, ByteReader& in) {
    Party& party = g_session.m_party;
    party.expShare = ExperienceShare{in.I32()};
    // The raw numbers are kept for the reports, while the party stores only whether they are 0. A
    // 2, for instance, would set the flag but print no line.
    const int pickup = in.U8(), sharing = in.U8();
    party.isPickupFree = pickup != 0;
    party.sharesItems = sharing != 0;
    ReportSetting(kTextExperience, party.expShare, kTextExpAlone, kTextExpShared);
    // Adds the reason in brackets to the text for unshared experience, all within one line of the
    // settings.
    if (party.expShare == kExpCantBeShared)
        ReportSetting(kTextExperience,
                      FormatText("%s(%s)", MsgStr(kTextExpAlone), MsgStr(kTextExpNotShareable)));
    ReportSetting(kTextItemPickup, pickup, kTextExpAlone, kTextPickupShared);
    ReportSetting(kTextItemSharing, sharing, kTextExpAlone, kTextExpShared);
}

// clang-format off
constexpr GamePacket kPartyRequestsPackets[] = {
    {kTellPartyFounded,      OnPartyCreated},
    {kTellPartyAnswerV1,     OnInvitationAnswer<false>},
    {kTellPartyAnswerV2,     OnInvitationAnswer<true>},
    {kTellPartyInvitationV1, OnInvitation},
    {kTellPartyInvitationV2, OnInvitation},
    {kTellPartyOptionsV1,    OnExperienceMode},
    {kTellPartyOptionsV2,    OnPartySettings},
};
// Where no function of this file is named, the request is just a packet, empty or with one number.
// Handing over the leadership changes nothing locally: the role moves when the server reports the
// new leader.
constexpr GameMessage kPartyRequestsMessages[] = {
    On<kModeCreateParty, Create>,
    On<kModeCreatePartyWithOptions, SendNewParty>,
    On<kModeInviteToParty, Invite>,
    On<kModeAnswerParty, AnswerInvitation>,
    On<kModeLeaveParty, SendEmptyPacket<kAskLeaveParty>>,
    On<kModeExpelFromParty, ExpelMember>,
    On<kModeShareExperience, SendU32<kAskChangePartyOptionsV1>>,
    On<kModeReportHeadShakes, SendEmptyPacket<kAskHeadShaken>>,
    On<kModePartyOptions, SetOptions>,
    On<kModeChangePartyLeader, SendU32<kAskHandOverParty>>,
};
// clang-format on

}  // namespace

// `constinit` makes the compiler reject the table unless it can be initialised at compile time, so
// it is ready before any code runs.
constinit const GameHandlers kPartyRequestsHandlers{kPartyRequestsPackets, kPartyRequestsMessages, {}};
