// Advertisements of players who look for a party: the player's own, and those of others that the player
// searches.
#include "gamemode/chat/chat_log.h"
#include "gamemode/game_mode.h"
#include "gamemode/handler_tables.h"
#include "gamemode/requests.h"
#include "platform/clock.h"
#include "render/texts/msg_strings.h"
#include "session/character/job_names.h"
#include "session/chat/chat_commands.h"
#include "session/chat/chat_line_kind.h"
#include "session/options.h"
#include "session/party/party_booking_info.h"
#include "session/session.h"
#include "shell/packet_values.h"
#include "shell/packet_writer.h"
#include "ui/chat.h"
#include "ui/mode_messages.h"
#include "ui/window_mgr.h"
#include "ui/window_requests.h"

namespace {

// The size of what ReadEntry takes: id 4, name 24, time 4, level 2, map 2, and six jobs of 2 bytes
// each, together 48. It must change along with ReadEntry, or the loop in OnBookingsFound would
// stop too early or read past the last entry.
constexpr std::size_t kEntryBytes = 48;

PartyBookingInfo& GetBooking() { return g_session.m_partyBooking; }

// Reads exactly six jobs of 16 bits, 12 bytes in all. The requests below write their jobs in the
// same form.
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

// --- The player's own advertisement

void RegisterBooking(CGameMode&, int level, int map, const std::array<int, 6>& jobs) {
    // Nothing is stored or opened here. That waits for the server's response in
    // OnBookingRegistered.
    PacketWriter packet(kAskRegisterBooking);
    packet.U16(level).U16(map);
    for (const int job : jobs) packet.U16(job);
    packet.Send();
}

// Sends the jobs alone: the level and the map of an advertisement stay as they were registered.
void ChangeJobs(CGameMode&, const std::array<int, 6>& jobs) {
    PacketWriter packet(kAskChangeBooking);
    for (const int job : jobs) packet.U16(job);
    packet.Send();
}

void OnBookingRegistered(CGameMode&, ByteReader& in) {
    const int result = in.I16();
    if (result != kBookingDone) {
        g_windowMgr.ErrorMsg(
            MsgStr(result == kBookingRefused ? kTextSearchRegisteredBefore : kTextSearchNotRegistered));
        return;
    }
    // The client's own clock at the moment of the response, not a time from the server.
    GetBooking().registrationTime = timeGetTime();
    g_windowMgr.MakeWindow(kSeekPartyWnd);
    // The request must come before the closing, while the window is still there to receive it.
    g_windowMgr.Ask(kSeekPartyMBWnd, kBookingPlaced);
    g_windowMgr.CloseWindow(kSeekPartyMBWnd);
}

void OnBookingWithdrawn(CGameMode&, ByteReader& in) {
    const int result = in.I16();
    // Results outside the known range are ignored entirely, without a message and without closing
    // a window.
    if (result < 0 || result > kBookingGoneBefore) return;
    // Everything but a refusal means that the advertisement no longer exists, so its windows
    // close. Results below kBookingRefused do so silently. kBookingGoneBefore closes them too, and
    // also brings a message.
    if (result != kBookingRefused) {
        g_windowMgr.CloseWindow(kJobListWnd);
        g_windowMgr.CloseWindow(kSeekPartyWnd);
    }
    if (result >= kBookingRefused)
        g_windowMgr.ErrorMsg(MsgStr(result == kBookingRefused ? kTextSearchNotRemoved : kTextSearchIsGone));
}

// --- Advertisements of others

void SearchBookings(CGameMode&, int level, int map, int job, int after) {
    constexpr int kWanted = 10;
    PacketWriter(kAskSearchBookings).U16(level).U16(map).U16(job).U32(after).U16(kWanted).Send();
}

// If nothing was found, the player gets a message, except when the search continued an earlier list.
void OnBookingsFound(CGameMode&, ByteReader& in) {
    // The player may have closed the list before the response came. Then the packet is dropped
    // unread.
    if (g_windowMgr.GetWindow(kSeekPartyListWnd) == nullptr) return;
    const bool hasMore = in.U8() != 0;
    std::vector<PartyBookingEntry> entries;
    while (in.BytesLeft() >= kEntryBytes) entries.push_back(ReadEntry(in));
    PartyBookingInfo& booking = GetBooking();
    booking.search.End();
    // The row under kMoreEntries is no real advertisement. It has to go before the next line tests
    // whether `shown` is empty, or a list with nothing but this row would count as a result.
    booking.EraseShown(PartyBookingInfo::kMoreEntries);
    // Two conditions, because a continued search may bring no entries while ten earlier ones are
    // still on display. That is the end of the list, not a failed search.
    const bool foundNothing = entries.empty() && booking.shown.empty();
    booking.OnBookingList(entries, hasMore && !foundNothing);
    // While the list is held, the new entries aren't flushed into it. Otherwise the row for more
    // entries is put back if FlushPending returns true.
    if (!booking.isHeld && booking.FlushPending()) booking.shown[PartyBookingInfo::kMoreEntries] = {};
    if (foundNothing) g_windowMgr.ErrorMsg(MsgStr(kTextNoPartySearches));
}

void OnBookingAdded(CGameMode&, ByteReader& in) { GetBooking().OnNewBooking(ReadEntry(in)); }

// Carries just the id and the six jobs, so the rest of the stored entry is kept.
void OnBookingChanged(CGameMode&, ByteReader& in) {
    const int id = in.I32();
    std::array<int, 6> jobs;
    ReadJobs(in, jobs);
    GetBooking().SetJobText(id, jobs);
}

void OnBookingRemoved(CGameMode&, ByteReader& in) { GetBooking().RemoveBooking(in.I32()); }

// Another player is looking for a party. Shows this as a line in the chat.
void OnBookingNotice(CGameMode&, ByteReader& in) {
    const std::string name = in.FixedText(kNameBytes);
    // The packet has the job before the level, but the text takes the level first.
    const int job = in.I32(), level = in.I32();
    const std::string line = FormatMsg(kTextLooksForParty, name, level, GetClassName(job));
    // An open chat room gets the line instead of the public chat, and the option that hides public
    // chat doesn't apply to it.
    if (g_windowMgr.GetWindow(kChatRoomWnd) != nullptr)
        g_windowMgr.Ask(kChatRoomWnd, kAddRoomLine, line, Rgb(0x22, 0x22, 0x22));
    else if (!g_session.m_options.IsPublicChatHidden())
        GetChat().AddLine(line, kCyanColor, kPublicLine);
    // The log gets the line even if the option has kept it out of the chat.
    g_chatLog.Append(line);
}

// The window is a template argument because the command table holds plain functions with a fixed
// signature, which leaves no parameter for it.
template <int window>
void Open(CGameMode&, const GameCommand&, const ChatArguments&) {
    g_windowMgr.MakeWindow(window);
}

// clang-format off
constexpr GamePacket kPartyBookingPackets[] = {
    {kTellBookingNotice,     OnBookingNotice},
    {kTellBookingRegistered, OnBookingRegistered},
    {kTellBookingsFound,     OnBookingsFound},
    {kTellBookingWithdrawn,  OnBookingWithdrawn},
    {kTellNewBooking,        OnBookingAdded},
    {kTellBookingChanged,    OnBookingChanged},
    {kTellBookingGone,       OnBookingRemoved},
};
constexpr GameMessage kPartyBookingMessages[] = {
    On<kModeRegisterBooking, RegisterBooking>,
    On<kModeChangeBooking, ChangeJobs>,
    On<kModeWithdrawBooking, SendEmptyPacket<kAskWithdrawBooking>>,
    On<kModeSearchBookings, SearchBookings>,
};
constexpr GameCommand kPartyBookingCommands[] = {
    {kSlashRecruit, Open<kSeekPartyMBWnd>},
    {kSlashBooking, Open<kSeekPartyListWnd>},
};
// clang-format on

}  // namespace

constinit const GameHandlers kPartyBookingHandlers{kPartyBookingPackets, kPartyBookingMessages,
                                                   kPartyBookingCommands};
