// Party bookings. With a booking, players advertise that they look for a party. Others can search the
// bookings. There is always a booking of the neighbour, a player controlled by the server.
#include <algorithm>

#include "platform/clock.h"
#include "sample/servers/accounts.h"
#include "sample/servers/zone/zone.h"

namespace {

// Keeps one list of bookings for the whole zone, in which each entry is found by its booking
// number and also holds the player's id. The packet handlers add, search, change and withdraw
// entries, and look up a player's own entry by that id. News of a booking goes to all players on a
// map, while answers go to the asking player alone. `Open` adds the neighbour's booking, and
// `Step` clears bookings whose player the zone no longer finds.
constexpr int kAnywhere = 0, kAnyJob = -1, kLevelSpan = 15;

auto& GetBookings(Zone& zone) { return zone.groups.bookings; }

// Goes through all entries, because the key is the booking number and not the player's id. Callers
// must compare the result with `end()` before they use it.
auto FindOwnBooking(Zone& zone, const ZoneActor& player) {
    auto& bookings = GetBookings(zone);
    return std::ranges::find_if(bookings, [&](const auto& entry) { return entry.second.id == player.id; });
}

void SendToAllPlayers(Zone& zone, PacketWriter& packet) {
    for (const ZoneActor& player : zone.GetActors()) {
        if (player.isOnMap) Zone::Send(player, packet);
    }
}

PacketWriter& WriteBooking(PacketWriter& packet, int number, const SampleBooking& booking) {
    packet.U32(number).FixedText(booking.name, kNameBytes).U32(booking.time);
    packet.U16(booking.level).U16(booking.map);
    for (const int job : booking.jobs) packet.U16(job);
    return packet;
}

// Reads as many jobs as the array holds, so the packet must always bring the full number. They are
// signed, so that -1 can stand for an unused entry.
void ReadJobs(ByteReader& in, SampleBooking& booking) {
    for (int& job : booking.jobs) job = in.I16();
}

void RegisterBooking(Zone& zone, ZoneActor& player, ByteReader& in) {
    // A player has at most one booking. `FindOwnBooking` returns just the first match, so a second
    // one could not be changed or withdrawn.
    if (FindOwnBooking(zone, player) != GetBookings(zone).end())
        return Zone::Send(player, PacketWriter(kTellBookingRegistered).U16(kBookingRefused));
    SampleBooking booking{
        .id = player.id, .name = player.name, .time = static_cast<int>(platform::SecondsSince1970())};
    booking.level = in.U16();
    booking.map = in.U16();
    ReadJobs(in, booking);
    const int number = zone.MakeId();
    GetBookings(zone)[number] = booking;
    Zone::Send(player, PacketWriter(kTellBookingRegistered).U16(kBookingDone));
    PacketWriter update(kTellNewBooking);
    SendToAllPlayers(zone, WriteBooking(update, number, booking));
}

void SearchBookings(Zone& zone, ZoneActor& player, ByteReader& in) {
    // The fields are read in the order of the packet, so these declarations must not be
    // rearranged. `job` is signed because -1 asks for any job.
    const int level = in.U16(), map = in.U16(), job = in.I16(), after = in.I32();
    std::size_t wanted = in.U16();
    PacketWriter found(kTellBookingsFound);
    std::vector<std::pair<int, SampleBooking>> matches;
    for (const auto& [number, booking] : GetBookings(zone)) {
        // Level 0 matches all bookings. Otherwise the range starts at the level asked for: 20
        // finds levels 20 to 35.
        const bool isLevel = level == 0 || (booking.level >= level && booking.level <= level + kLevelSpan);
        const bool isJob = job == kAnyJob || std::ranges::find(booking.jobs, job) != booking.jobs.end();
        // Only numbers above `after` count, so a client can continue a search behind the last
        // booking that it has received.
        if (number > after && isLevel && isJob && (map == kAnywhere || map == booking.map))
            matches.emplace_back(number, booking);
    }
    // Tells the client whether more bookings match than it wants. This must come before the loop,
    // which counts `wanted` down. With 12 matches and 10 wanted, the flag is 1 and ten bookings
    // follow.
    found.U8(matches.size() > wanted);
    for (const auto& [number, booking] : matches) {
        if (wanted-- == 0) break;
        WriteBooking(found, number, booking);
    }
    Zone::Send(player, found);
}

void WithdrawBooking(Zone& zone, ZoneActor& player, ByteReader&) {
    const auto own = FindOwnBooking(zone, player);
    const bool isThere = own != GetBookings(zone).end();
    Zone::Send(player, PacketWriter(kTellBookingWithdrawn).U16(isThere ? kBookingDone : kBookingGoneBefore));
    if (!isThere) return;
    // The number is read from the entry, so this packet must be made before the entry is erased.
    SendToAllPlayers(zone, PacketWriter(kTellBookingGone).U32(own->first));
    GetBookings(zone).erase(own);
}

void ChangeJobs(Zone& zone, ZoneActor& player, ByteReader& in) {
    const auto own = FindOwnBooking(zone, player);
    if (own == GetBookings(zone).end()) return;
    ReadJobs(in, own->second);
    PacketWriter update(kTellBookingChanged);
    update.U32(own->first);
    for (const int job : own->second.jobs) update.U16(job);
    SendToAllPlayers(zone, update);
}

void Open(Zone& zone) {
    const ZoneActor* neighbour = FindPlayer(zone, kNeighbourName);
    if (neighbour == nullptr) return;
    // Needs the neighbour to be in the zone already; otherwise the function has returned without a
    // booking. A search for job 1 or 5 finds this entry, and so does one for any job.
    GetBookings(zone)[zone.MakeId()] = {.id = neighbour->id,
                                        .name = neighbour->name,
                                        .time = static_cast<int>(platform::SecondsSince1970()),
                                        .jobs = {1, 5, -1, -1, -1, -1}};
}

// Removes the booking of a player who has left the game.
void Step(Zone& zone) {
    for (const auto& [number, booking] : GetBookings(zone)) {
        if (zone.Find(booking.id) != nullptr) continue;
        SendToAllPlayers(zone, PacketWriter(kTellBookingGone).U32(number));
        GetBookings(zone).erase(number);
        // Erasing has ended the life of the entry that the loop stands on, so the loop must not go
        // on. If several players have left, each step removes one booking.
        return;
    }
}

constexpr ZonePacket kPackets[] = {{kAskRegisterBooking, RegisterBooking},
                                   {kAskSearchBookings, SearchBookings},
                                   {kAskWithdrawBooking, WithdrawBooking},
                                   {kAskChangeBooking, ChangeJobs}};

}  // namespace

constinit const ZoneHandlers kZonePartyBookingHandlers{.packets = kPackets, .open = Open, .step = Step};
