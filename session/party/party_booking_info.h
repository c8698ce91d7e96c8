// Party recruitment: the entries that the server sent, as the booking windows show them, the player's filter,
// and the alarm that tells of a new entry while the list is closed.
#pragma once

#include <array>
#include <cstdint>
#include <limits>
#include <map>
#include <span>
#include <string>
#include <vector>

#include "render/text_color.h"
#include "session/awaited.h"

// Of the jobs and roles that parties look for, as servers number them.
const char* GetBookingJobName(int job);

// A map that a party is recruited for: the number of its region, and its index there. Packets have both in
// one number.
struct BookingPlace {
    int region = 0, map = 0;
};
constexpr int PackBookingPlace(const BookingPlace& place) { return place.region << 8 | place.map; }
constexpr BookingPlace UnpackBookingPlace(int packed) { return {packed >> 8 & 0xff, packed & 0xff}; }

struct PartyBookingEntry {
    int bookingId = 0;
    std::string charName;
    int time = 0;  // seconds since 1970
    int level = 0;
    int map = 0;  // a packed `BookingPlace`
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
    // The id of the empty entry behind all others that stands for more of them.
    static constexpr int kMoreEntries = std::numeric_limits<int>::max();

    std::uint32_t registrationTime = 0;  // by the clock, when the server accepted the player's own entry
    int advertisedLevel = 0;             // of the player's own entry
    bool isAlarmOn = true;
    bool filtersAlarm = false;     // once there is a filter, only entries that pass it sound the alarm
    PartyBookingRegion anyRegion;  // the first one, which stands for all
    std::vector<std::string> regions;
    std::map<int, std::vector<PartyBookingMap>> maps;  // by region number, from 2 on
    std::map<int, PartyBookingText> shown;             // by booking id
    std::map<int, PartyBookingText> pending;           // new ones, held back while the list is held
    bool isHeld = true;                                // there are more entries than those shown
    int lastId = -1;                                   // where the server goes on when it is asked for more
    Awaited<Repeat::IsFree> search;
    int filterLevel = -1;
    int filterMap = -1;
    int filterJob = -1;

    void LoadMapList();
    void SetFilter(int level, int map, int job);
    bool MatchesFilter(const PartyBookingEntry& entry) const;
    // False when the region or the map is unknown: such an entry is not shown.
    bool FormatEntry(const PartyBookingEntry& entry, PartyBookingText& text) const;
    void SetJobText(int bookingId, const std::array<int, 6>& jobs);
    void OnBookingList(std::span<const PartyBookingEntry> entries, bool held);
    void OnNewBooking(const PartyBookingEntry& entry);
    void RemoveBooking(int bookingId);
    int EraseShown(int bookingId) { return static_cast<int>(shown.erase(bookingId)); }
    // Shows up to eleven of the entries held back; true when more remain.
    bool FlushPending();
    void ClearEntries();
    void Reset();
};
