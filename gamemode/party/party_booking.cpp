// Advertisements of those who look for a party: the player's own, and those that he searches.
#include "gamemode/chat/chat_log.h"
#include "gamemode/game_mode.h"
#include "gamemode/subjects.h"
#include "platform/clock.h"
#include "render/texts/msg_strings.h"
#include "session/character/job_names.h"
#include "session/chat/chat_commands.h"
#include "session/chat/chat_line_kind.h"
#include "session/options.h"
#include "session/party/party_booking_info.h"
#include "session/session.h"
#include "ui/chat.h"
#include "ui/window_mgr.h"
#include "ui/window_requests.h"

namespace {

constexpr std::size_t kEntryBytes = 48;

PartyBookingInfo& Booking() { return g_session.m_partyBooking; }

void ReadJobs(ByteReader& in, std::array<int, 6>& jobs) {
    for (int& job : jobs) job = in.I16();
}

PartyBookingEntry ReadEntry(ByteReader& in) {
    PartyBookingEntry entry;
    entry.bookingId = in.I32();
    entry.charName = in.FixedText(kNameBytes);
    entry.time = in.I32();
    entry.level = in.I16();
    entry.map = in.U16();
    ReadJobs(in, entry.jobs);
    return entry;
}

// --- The player's own

void OnRegistered(CGameMode&, ByteReader& in) {
    enum { kRegistered = 0, kRegisteredBefore = 2 };
    const int result = in.I16();
    if (result != kRegistered) {
        g_windowMgr.ErrorMsg(
            MsgStr(result == kRegisteredBefore ? kTextSearchRegisteredBefore : kTextSearchNotRegistered));
        return;
    }
    Booking().registrationTime = timeGetTime();
    g_windowMgr.MakeWindow(kSeekPartyWnd);
    g_windowMgr.Ask(kSeekPartyMBWnd, kBookingPlaced);
    g_windowMgr.CloseWindow(kSeekPartyMBWnd);
}

void OnWithdrawn(CGameMode&, ByteReader& in) {
    enum { kRefused = 2, kGoneBefore = 3 };
    const int result = in.I16();
    if (result < 0 || result > kGoneBefore) return;
    if (result != kRefused) {
        g_windowMgr.CloseWindow(kJobListWnd);
        g_windowMgr.CloseWindow(kSeekPartyWnd);
    }
    if (result >= kRefused)
        g_windowMgr.ErrorMsg(MsgStr(result == kRefused ? kTextSearchNotRemoved : kTextSearchIsGone));
}

// --- Those of others

// Without entries the end of a search is told, unless it went on from earlier ones.
void OnFound(CGameMode&, ByteReader& in) {
    if (g_windowMgr.GetWindow(kSeekPartyListWnd) == nullptr) return;
    const bool hasMore = in.U8() != 0;
    std::vector<PartyBookingEntry> entries;
    while (in.Left() >= kEntryBytes) entries.push_back(ReadEntry(in));
    PartyBookingInfo& booking = Booking();
    booking.search.End();
    booking.EraseShown(PartyBookingInfo::kMoreEntries);
    const bool foundNothing = entries.empty() && booking.shown.empty();
    booking.OnBookingList(entries, hasMore && !foundNothing);
    if (!booking.isHeld && booking.FlushPending()) booking.shown[PartyBookingInfo::kMoreEntries] = {};
    if (foundNothing) g_windowMgr.ErrorMsg(MsgStr(kTextNoPartySearches));
}

void OnNew(CGameMode&, ByteReader& in) { Booking().OnNewBooking(ReadEntry(in)); }

void OnChanged(CGameMode&, ByteReader& in) {
    const int id = in.I32();
    std::array<int, 6> jobs;
    ReadJobs(in, jobs);
    Booking().SetJobText(id, jobs);
}

void OnGone(CGameMode&, ByteReader& in) { Booking().RemoveBooking(in.I32()); }

// Told in the chat to all who might need one.
void OnNotice(CGameMode&, ByteReader& in) {
    const std::string name = in.FixedText(kNameBytes);
    const int job = in.I32(), level = in.I32();
    const std::string line = FormatMsg(kTextLooksForParty, name, level, GetClassName(job));
    if (g_windowMgr.GetWindow(kChatRoomWnd) != nullptr)
        g_windowMgr.Ask(kChatRoomWnd, kAddRoomLine, line, Rgb(0x22, 0x22, 0x22));
    else if (!g_session.m_options.IsPublicChatHidden())
        GetChat().AddLine(line, kCyanColor, kPublicLine);
    g_chatLog.Append(line);
}

template <int window>
void Open(CGameMode&, const GameCommand&, const ChatArguments&) {
    g_windowMgr.MakeWindow(window);
}

// clang-format off
constexpr GamePacket kPartyBookingPackets[] = {
    {kTellBookingNotice,     OnNotice},
    {kTellBookingRegistered, OnRegistered},
    {kTellBookingsFound,     OnFound},
    {kTellBookingWithdrawn,  OnWithdrawn},
    {kTellNewBooking,        OnNew},
    {kTellBookingChanged,    OnChanged},
    {kTellBookingGone,       OnGone},
};
constexpr GameCommand kPartyBookingCommands[] = {
    {kSlashRecruit, Open<kSeekPartyMBWnd>},
    {kSlashBooking, Open<kSeekPartyListWnd>},
};
// clang-format on

}  // namespace

constinit const GameSubject kPartyBookingSubject{kPartyBookingPackets, {}, kPartyBookingCommands};
