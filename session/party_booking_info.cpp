/*
 * Keeps the party recruitment entries as display text, split into those in the list and those that
 * wait, and sounds an alarm for new ones. Entries reach `m_shown` through OnBookingList, either
 * from a list or one at a time from OnNewBooking. While `m_isHeld` is set, OnNewBooking stores
 * them in `m_pending` instead, and FlushPending moves them on later. `m_regions` and `m_maps` must
 * be filled beforehand, because FormatEntry rejects an entry whose place it can't find there.
 */
#include "session/party_booking_info.h"

#include <algorithm>

#include "platform/clock.h"
#include "render/msg_strings.h"
#include "render/sound_mgr.h"
#include "session/chat_line_kind.h"
#include "session/neighbours.h"

namespace {

constexpr int kLevelSpan = 15;
constexpr int kMaxLevel = 150;
constexpr int kLastJob = 63;
constexpr int kShownAtOnce = 11;
constexpr std::uint32_t kAlarmColor = 0xFFFF00;

// The region is in the second byte and the place within it in the lowest. For 773, which is 3 *
// 256 + 5, the region is 3 and the place 5.
int RegionOf(int map) { return map >> 8 & 0xFF; }

std::string JobsText(const std::array<int, 6>& jobs) {
    std::string text;
    for (const int job : jobs) {
        if (job < 0 || job > kLastJob) continue;
        if (!text.empty()) text += ',';
        // The texts lie in two separate ranges of message numbers. Job 4 gives message 1715, and
        // job 5 gives 1629.
        text += MsgStr(job + (job <= 4 ? 1711 : 1624));
    }
    return text;
}

}  // namespace

void PartyBookingInfo::SetFilter(int level, int map, int job) {
    m_filterLevel = level;
    m_filterMap = map;
    m_filterJob = job;
    // Setting a filter also makes the alarm obey it. Until then, with the list closed, each new
    // entry can sound the alarm.
    m_filterAlarm = true;
}

bool PartyBookingInfo::MatchesFilter(const PartyBookingEntry& entry) const {
    // Both ends belong to the range, so a filter level of 80 accepts 80 to 95. A filter level
    // below 1 accepts any level.
    if (m_filterLevel >= 1 && (entry.level < m_filterLevel || entry.level > m_filterLevel + kLevelSpan)) {
        return false;
    }
    if (m_filterMap >= 1 && entry.map != m_filterMap) return false;
    return m_filterJob <= 0 || std::ranges::find(entry.jobs, m_filterJob) != entry.jobs.end();
}

bool PartyBookingInfo::FormatEntry(const PartyBookingEntry& entry, PartyBookingText& text) const {
    // Region 3 is at index 2 in `m_regions` but has the key 4 in `m_maps`. Without std::max,
    // region 0 would give -1, which becomes a huge number as a size_t.
    const auto region = static_cast<std::size_t>(std::max(RegionOf(entry.map) - 1, 0));
    const auto place = static_cast<std::size_t>(entry.map & 0xFF);
    const auto maps = m_maps.find(RegionOf(entry.map) + 1);
    if (region >= m_regions.size() || maps == m_maps.end() || place >= maps->second.size()) return false;

    const platform::LocalTime time = platform::ToLocalTime(entry.time);
    // An entry of level 140 is shown as 140~150, not 140~155.
    const int lastLevel = std::min(entry.level + kLevelSpan, kMaxLevel);
    text.time = FormatText(" %02d : %02d ", time.hour, time.minute);
    text.charName = text.author = entry.charName;
    text.levels = FormatText("%02d~%02d", entry.level, lastLevel);
    text.place = m_regions[region] + " " + maps->second[place].name;
    text.jobs = JobsText(entry.jobs);
    return true;
}

void PartyBookingInfo::SetJobText(int bookingId, const std::array<int, 6>& jobs) {
    // The entry may be in the list or still waiting. The first match is changed, and an unknown id
    // is ignored.
    for (auto* entries : {&m_shown, &m_pending}) {
        const auto found = entries->find(bookingId);
        if (found == entries->end()) continue;
        found->second.jobs = JobsText(jobs);
        return;
    }
}

void PartyBookingInfo::OnBookingList(std::span<const PartyBookingEntry> entries, bool held) {
    m_isHeld = held;
    for (const PartyBookingEntry& entry : entries) {
        PartyBookingText text;
        if (FormatEntry(entry, text)) {
            m_shown[entry.bookingId] = std::move(text);
            m_lastId = entry.bookingId;
        }
        // Runs after each entry, so a list without entries moves nothing out of `m_pending`. One
        // pass moves at most 11 entries, and if more are left, the list counts as held again.
        if (!m_isHeld) m_isHeld = FlushPending();
    }
    if (m_isHeld) m_shown[kMoreEntries] = {};
}

bool PartyBookingInfo::FlushPending() {
    for (int moved = 0; !m_pending.empty(); ++moved) {
        if (moved == kShownAtOnce) return true;
        // Takes the entry with the lowest id first. Extracting the node removes it from
        // `m_pending`, so the loop comes to an end.
        const auto first = m_pending.extract(m_pending.begin());
        m_shown[first.key()] = first.mapped();
    }
    return false;
}

void PartyBookingInfo::OnNewBooking(const PartyBookingEntry& entry) {
    SessionWindows& windows = GetSessionWindows();
    if (windows.IsBookingListOpen()) {
        if (!windows.AcceptsBooking(entry)) return;
        if (PartyBookingText text; !m_isHeld) {
            // Going through OnBookingList also updates `m_lastId` and moves waiting entries along.
            // The span refers to `entry` itself, without a copy.
            OnBookingList({&entry, 1}, false);
        } else if (FormatEntry(entry, text)) {
            m_pending[entry.bookingId] = std::move(text);
        }
    } else if (m_filterAlarm && !MatchesFilter(entry)) {
        return;
    }
    // Storing the entry comes before this test, so a silenced alarm doesn't keep it out of the
    // list.
    if (!m_alarmOn) return;
    PlayWave("party_alarm.wav", 0, 0, 0);
    windows.AddChatLine(MsgStr(1753), kAlarmColor, kBookingLine);
}

void PartyBookingInfo::RemoveBooking(int bookingId) {
    m_shown.erase(bookingId);
    m_pending.erase(bookingId);
}

void PartyBookingInfo::ClearEntries() {
    m_shown.clear();
    m_pending.clear();
}

void PartyBookingInfo::Reset() {
    // Marks the list as incomplete, so that new entries wait until OnBookingList reports
    // otherwise.
    m_isHeld = true;
    m_lastId = -1;
    m_registrationTime = 0;
    ClearEntries();
}
