// Who looks for a party, and who looks for them. The neighbour always does.
#include <algorithm>

#include "platform/clock.h"
#include "sample/servers/accounts.h"
#include "sample/servers/zone/zone.h"

namespace {

// Keeps a board of recruits in the zone, where each entry is stored under its number. `Register`
// lets a player have one entry, which is found by the player's id, while the news about an entry
// refers to its number. `Register`, `ChangeJobs` and `Withdraw` change the board and tell the
// players who are on a map, and `Search` only reads it. `Step` clears entries whose writer is no
// longer in the zone.
constexpr int kAnywhere = 0, kAnyJob = -1, kLevelSpan = 15;

auto& RecruitsOf(Zone& zone) { return zone.fellows.recruits; }

auto FindOwn(Zone& zone, const Being& player) {
    auto& recruits = RecruitsOf(zone);
    return std::ranges::find_if(recruits, [&](const auto& entry) { return entry.second.id == player.id; });
}

void TellEverybody(Zone& zone, PacketWriter& packet) {
    for (const Being& player : zone.Beings()) {
        if (player.isOnMap) Zone::Tell(player, packet);
    }
}

PacketWriter& Describe(PacketWriter& packet, int number, const Recruit& recruit) {
    packet.U32(number).FixedText(recruit.name, kNameBytes).U32(recruit.time);
    packet.U16(recruit.level).U16(recruit.map);
    for (const int job : recruit.jobs) packet.U16(job);
    return packet;
}

void ReadJobs(ByteReader& in, Recruit& recruit) {
    // Read as signed, so that -1 stays -1, the value that `Open` puts in the neighbour's spare
    // slots.
    for (int& job : recruit.jobs) job = in.I16();
}

void Register(Zone& zone, Being& player, ByteReader& in) {
    if (FindOwn(zone, player) != RecruitsOf(zone).end())
        return Zone::Tell(player, PacketWriter(kTellBookingRegistered).U16(kBookingRefused));
    Recruit recruit{
        .id = player.id, .name = player.name, .time = static_cast<int>(platform::SecondsSince1970())};
    recruit.level = in.U16();
    recruit.map = in.U16();
    ReadJobs(in, recruit);
    const int number = zone.NextId();
    RecruitsOf(zone)[number] = recruit;
    Zone::Tell(player, PacketWriter(kTellBookingRegistered).U16(kBookingDone));
    PacketWriter news(kTellNewBooking);
    TellEverybody(zone, Describe(news, number, recruit));
}

void Search(Zone& zone, Being& player, ByteReader& in) {
    const int level = in.U16(), map = in.U16(), job = in.I16(), after = in.I32();
    std::size_t wanted = in.U16();
    PacketWriter found(kTellBookingsFound);
    std::vector<std::pair<int, Recruit>> matches;
    for (const auto& [number, recruit] : RecruitsOf(zone)) {
        // Level 0 matches any level. Otherwise the entry may be up to 15 levels above the wanted
        // one: 50 finds 50 to 65, but not 49.
        const bool isLevel = level == 0 || (recruit.level >= level && recruit.level <= level + kLevelSpan);
        const bool isJob = job == kAnyJob || std::ranges::find(recruit.jobs, job) != recruit.jobs.end();
        // `after` serves to ask for a next page: entries up to and including that number are left
        // out.
        if (number > after && isLevel && isJob && (map == kAnywhere || map == recruit.map))
            matches.emplace_back(number, recruit);
    }
    // This flag goes ahead of the entries, so the matches have to be gathered first. It is 1 if
    // there are more than were asked for: with five matches and `wanted` at 3, the flag is 1 and
    // three entries follow.
    found.U8(matches.size() > wanted);
    for (const auto& [number, recruit] : matches) {
        if (wanted-- == 0) break;
        Describe(found, number, recruit);
    }
    Zone::Tell(player, found);
}

void Withdraw(Zone& zone, Being& player, ByteReader&) {
    const auto own = FindOwn(zone, player);
    const bool isThere = own != RecruitsOf(zone).end();
    Zone::Tell(player, PacketWriter(kTellBookingWithdrawn).U16(isThere ? kBookingDone : kBookingGoneBefore));
    if (!isThere) return;
    // The number is read through `own`, so the entry can be erased only after the news.
    TellEverybody(zone, PacketWriter(kTellBookingGone).U32(own->first));
    RecruitsOf(zone).erase(own);
}

void ChangeJobs(Zone& zone, Being& player, ByteReader& in) {
    const auto own = FindOwn(zone, player);
    if (own == RecruitsOf(zone).end()) return;
    ReadJobs(in, own->second);
    PacketWriter news(kTellBookingChanged);
    news.U32(own->first);
    for (const int job : own->second.jobs) news.U16(job);
    TellEverybody(zone, news);
}

// The neighbour has to be in the zone before this runs, or he gets no entry. The entry sets no
// level and no map, so these keep the defaults of `Recruit`.
void Open(Zone& zone) {
    const Being* neighbour = FindPlayer(zone, kNeighbourName);
    if (neighbour == nullptr) return;
    RecruitsOf(zone)[zone.NextId()] = {.id = neighbour->id,
                                       .name = neighbour->name,
                                       .time = static_cast<int>(platform::SecondsSince1970()),
                                       .jobs = {1, 5, -1, -1, -1, -1}};
}

// An entry goes with who wrote it.
void Step(Zone& zone) {
    for (const auto& [number, recruit] : RecruitsOf(zone)) {
        if (zone.Find(recruit.id) != nullptr) continue;
        TellEverybody(zone, PacketWriter(kTellBookingGone).U32(number));
        // The loop can't go on after its current entry is erased, so the step ends here. If two
        // writers leave at once, the second entry goes at the next step.
        RecruitsOf(zone).erase(number);
        return;
    }
}

constexpr ZonePacket kRecruitsPackets[] = {{kAskRegisterBooking, Register},
                                           {kAskSearchBookings, Search},
                                           {kAskWithdrawBooking, Withdraw},
                                           {kAskChangeBooking, ChangeJobs}};

}  // namespace

constinit const ZoneSubject kRecruitsSubject{.packets = kRecruitsPackets, .open = Open, .step = Step};
