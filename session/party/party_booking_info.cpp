/*
 * Turns recruitment entries from the server into text for the booking list and decides which new
 * ones sound the alarm. OnBookingList formats entries into `shown`. OnNewBooking passes an entry
 * on to it while the list is complete, but puts it into `pending` while `isHeld` is set, and
 * FlushPending later moves such entries over in batches. FormatEntry takes the names of places
 * from `regions` and `maps`, so it rejects entries until LoadMapList has filled them.
 */
#include "session/party/party_booking_info.h"

#include <algorithm>

#include "platform/clock.h"
#include "render/sound_mgr.h"
#include "render/texts/msg_strings.h"
#include "session/character/level_caps.h"
#include "session/chat/chat_line_kind.h"
#include "session/higher_layers.h"

namespace {

constexpr int kLevelSpan = 15;
constexpr int kLastJob = 63;
constexpr int kShownAtOnce = 11;
constexpr TextColor kAlarmColor = Rgb(0, 255, 255);

std::string FormatJobs(const std::array<int, 6>& jobs) {
    std::string text;
    for (const int job : jobs) {
        // Unused places hold -1 and are skipped, as are numbers above 63. The comma depends on the
        // text so far, so a skipped job leaves no stray comma.
        if (job < 0 || job > kLastJob) continue;
        if (!text.empty()) text += ',';
        text += GetBookingJobName(job);
    }
    return text;
}

}  // namespace

const char* GetBookingJobName(int job) {
    constexpr int kFirstJob = 5;  // Smaller numbers are roles.
    // Job 4 is the last role and job 5 the first job text. The number isn't checked here, so
    // callers have to pass a valid one.
    return MsgStr(job < kFirstJob ? kTextBookingFirstRole + job : kTextBookingFirstJob + (job - kFirstJob));
}

void PartyBookingInfo::SetFilter(int level, int map, int job) {
    filterLevel = level;
    filterMap = map;
    filterJob = job;
    filtersAlarm = true;
}

// A criterion below 1 is switched off, and the others must all match. A filter level of 50 accepts
// entries from 50 to 65.
bool PartyBookingInfo::MatchesFilter(const PartyBookingEntry& entry) const {
    if (filterLevel >= 1 && (entry.level < filterLevel || entry.level > filterLevel + kLevelSpan)) {
        return false;
    }
    if (filterMap >= 1 && entry.map != filterMap) return false;
    return filterJob <= 0 || std::ranges::find(entry.jobs, filterJob) != entry.jobs.end();
}

bool PartyBookingInfo::FormatEntry(const PartyBookingEntry& entry, PartyBookingText& text) const {
    const BookingPlace place = UnpackBookingPlace(entry.map);
    // `regions` is indexed from 0, but the keys of `maps` begin at 2. A packed 259 is region 1,
    // map 3, and leads to regions[0] and maps[2]. For region 0, std::max avoids a negative index,
    // and the entry is rejected because `maps` has no key 1.
    const auto region = static_cast<std::size_t>(std::max(place.region - 1, 0));
    const auto map = static_cast<std::size_t>(place.map);
    const auto found = maps.find(place.region + 1);
    if (region >= regions.size() || found == maps.end() || map >= found->second.size()) return false;

    const platform::LocalTime time = platform::ToLocalTime(entry.time);
    const int lastLevel = std::min(entry.level + kLevelSpan, kMaxBaseLevel);
    text.time = FormatText(" %02d : %02d ", time.hour, time.minute);
    text.charName = text.author = entry.charName;
    text.levels = FormatText("%02d~%02d", entry.level, lastLevel);
    text.place = regions[region] + " " + found->second[map].name;
    text.jobs = FormatJobs(entry.jobs);
    return true;
}

void PartyBookingInfo::SetJobText(int bookingId, const std::array<int, 6>& jobs) {
    for (auto* entries : {&shown, &pending}) {
        const auto found = entries->find(bookingId);
        if (found == entries->end()) continue;
        found->second.jobs = FormatJobs(jobs);
        return;
    }
}

void PartyBookingInfo::OnBookingList(std::span<const PartyBookingEntry> entries, bool held) {
    isHeld = held;
    for (const PartyBookingEntry& entry : entries) {
        PartyBookingText text;
        if (FormatEntry(entry, text)) {
            shown[entry.bookingId] = std::move(text);
            // Only entries that could be formatted move `lastId` on.
            lastId = entry.bookingId;
        }
        // Once the server has no more entries, the waiting ones may follow. If a batch leaves some
        // behind, `isHeld` is set again and the flushing stops.
        if (!isHeld) isHeld = FlushPending();
    }
    // The largest int as the key keeps this empty entry at the end of the sorted map.
    if (isHeld) shown[kMoreEntries] = {};
}

bool PartyBookingInfo::FlushPending() {
    for (int moved = 0; !pending.empty(); ++moved) {
        // The test comes before the move, so 11 waiting entries are all moved and give false,
        // while 12 leave one behind and give true.
        if (moved == kShownAtOnce) return true;
        const auto first = pending.extract(pending.begin());
        shown[first.key()] = first.mapped();
    }
    return false;
}

void PartyBookingInfo::OnNewBooking(const PartyBookingEntry& entry) {
    SessionWindows& windows = GetSessionWindows();
    // With the list open, the search in the window decides and the alarm filter plays no part.
    // With the list closed, the entry isn't stored and can only sound the alarm.
    if (windows.IsBookingListOpen()) {
        if (!windows.MatchesBookingSearch(entry)) return;
        if (PartyBookingText text; !isHeld) {
            OnBookingList({&entry, 1}, false);
        } else if (FormatEntry(entry, text)) {
            pending[entry.bookingId] = std::move(text);
        }
    } else if (filtersAlarm && !MatchesFilter(entry)) {
        return;
    }
    if (!isAlarmOn) return;
    PlayWave("party_alarm.wav");
    windows.AddChatLine(MsgStr(kTextNewPartySearch), kAlarmColor, kBookingLine);
}

void PartyBookingInfo::RemoveBooking(int bookingId) {
    shown.erase(bookingId);
    pending.erase(bookingId);
}

void PartyBookingInfo::ClearEntries() {
    shown.clear();
    pending.clear();
}

void PartyBookingInfo::Reset() {
    // Until the first list arrives, new entries have to wait in `pending`. The filter and the
    // alarm setting survive a reset.
    isHeld = true;
    lastId = -1;
    registrationTime = 0;
    ClearEntries();
}
