// Party recruitment: the entries from the server as the booking windows show them, the player's filter, and
// the alarm for new entries.
#pragma once

#include <array>
#include <cstdint>
#include <limits>
#include <map>
#include <span>
#include <string>
#include <vector>

#include "render/text_color.h"
#include "session/pending_request.h"

// Returns the name of a job or role that parties look for. `job` is its number in packets.
const char* GetBookingJobName(int job);

// The map for which a party is recruited: the number of its region, and its index there. Packets combine them
// in one number.
struct BookingPlace {
    int region = 0, map = 0;
};
constexpr int PackBookingPlace(const BookingPlace& place) { return place.region << 8 | place.map; }
constexpr BookingPlace UnpackBookingPlace(int packed) { return {packed >> 8 & 0xff, packed & 0xff}; }

struct PartyBookingEntry {
    int bookingId = 0;
    std::string charName;
    int time = 0;  // When the entry was made, in seconds since 1970.
    int level = 0;
    int map = 0;  // A packed `BookingPlace`.
    std::array<int, 6> jobs{-1, -1, -1, -1, -1, -1};
};

struct PartyBookingText {
    std::string time;
    std::string charName;
    std::string levels;
    std::string place;
    std::string jobs;
    std::string author;

    bool operator==(const PartyBookingText&) const = default;
};

struct PartyBookingMap {
    std::string name;
    TextColor color;
};

struct PartyBookingRegion {
    std::string name;
    std::vector<PartyBookingMap> maps;
};

struct PartyBookingInfo {
    // The id of an empty entry at the end of the list. It shows that there are more entries.
    static constexpr int kMoreEntries = std::numeric_limits<int>::max();

    std::uint32_t registrationTime = 0;  // When the server accepted the player's own entry, by `timeGetTime`.
    int advertisedLevel = 0;             // The level in the player's own entry.
    bool isAlarmOn = true;
    // Whether only entries that match the filter sound the alarm. `SetFilter` sets this to true.
    bool filtersAlarm = false;
    PartyBookingRegion anyRegion;  // The first region in the data files. It stands for all regions.
    std::vector<std::string> regions;
    std::map<int, std::vector<PartyBookingMap>> maps;  // By region number, which begins at 2.
    std::map<int, PartyBookingText> shown;             // The entries in the list, by booking id.
    // New entries that aren't in the list yet, while `isHeld` is set.
    std::map<int, PartyBookingText> pending;
    bool isHeld = true;  // Whether there are more entries than those in the list.
    int lastId = -1;     // The last entry from the server. The next request continues behind it.
    PendingRequest<Repeat::IsFree> search;
    int filterLevel = -1;
    int filterMap = -1;
    int filterJob = -1;

    void LoadMapList();
    void SetFilter(int level, int map, int job);
    bool MatchesFilter(const PartyBookingEntry& entry) const;
    // Returns false if the region or the map is unknown. Such entries aren't shown.
    bool FormatEntry(const PartyBookingEntry& entry, PartyBookingText& text) const;
    void SetJobText(int bookingId, const std::array<int, 6>& jobs);
    void OnBookingList(std::span<const PartyBookingEntry> entries, bool held);
    void OnNewBooking(const PartyBookingEntry& entry);
    void RemoveBooking(int bookingId);
    int EraseShown(int bookingId) { return static_cast<int>(shown.erase(bookingId)); }
    // Moves up to eleven pending entries into the list. Returns true if more are left.
    bool FlushPending();
    void ClearEntries();
    void Reset();
};
