/*
 * Checks the list of party bookings: how entries become text, which ones pass the player's filter,
 * and how new ones reach the list or the chat. The region and map names come from Lua, so the
 * fixture runs its script before it calls LoadMapList. While the list is held, new entries wait in
 * `pending` until FlushPending moves them to `shown`.
 */
#include "platform/clock.h"
#include "render/texts/msg_strings.h"
#include "session/party/party_booking_info.h"
#include "tests/support/session_test.h"

namespace {

// The high byte of `map` is the region and the low byte the map, both one less than their numbers
// in Lua. So 0x0200 is region 3, map 1: "South c".
PartyBookingEntry Entry(int id, int level = 120, int map = 0x0200) {
    PartyBookingEntry entry;
    entry.bookingId = id;
    entry.charName = "Mira";
    entry.level = level;
    entry.map = map;
    return entry;
}

class PartyBooking : public SessionTest {
protected:
    PartyBooking() {
        LoadMsgStringTable();
        RunLua(
            "map_list = {}\n"
            "local regions = {[2] = 'North', [3] = 'South'}\n"
            "local maps = {[2] = {'a', 'b'}, [3] = {'c', 'd', 'e', 'f'}}\n"
            "function queryRegionInfo(r) return r, regions[r] end\n"
            "function queryMapInfo(r, m) return r, m, maps[r][m], 1, 2, 3 end\n");
        Info().LoadMapList();
    }
    static PartyBookingInfo& Info() { return g_session.m_partyBooking; }

    // The session asks the test these two questions in place of the booking window.
    bool IsBookingListOpen() override { return m_isOpen; }
    bool MatchesBookingSearch(const PartyBookingEntry& entry) override { return entry.level > 50; }

    bool m_isOpen = false;
};

}  // namespace

TEST_F(PartyBooking, FormatsEntries) {
    ASSERT_EQ(Info().regions, (std::vector<std::string>{"North", "South"}));
    EXPECT_EQ(Info().maps[3][0].color, Rgb(1, 2, 3));

    PartyBookingEntry entry = Entry(1, 120, 0x0203);
    entry.jobs = {-1, 3, 7, -1, -1, -1};
    // Built from local time, so that the expected text is the same in every time zone.
    entry.time = static_cast<int>(
        platform::FromLocalTime({.year = 2024, .month = 5, .day = 4, .hour = 7, .minute = 5}));
    PartyBookingText text;
    ASSERT_TRUE(Info().FormatEntry(entry, text));
    EXPECT_EQ(text.time, " 07 : 05 ");
    // The range covers 15 levels above the entry's own, but ends at 150: level 136 gives 150 and
    // not 151.
    EXPECT_EQ(text.levels, "120~135");
    EXPECT_EQ(text.place, "South f");
    // Job slots with -1 are empty and leave no comma behind.
    EXPECT_EQ(text.jobs, std::string(MsgStr(kTextSupporter)) + "," + MsgStr(kTextBookingArcher));
    ASSERT_TRUE(Info().FormatEntry(Entry(1, 136), text));
    EXPECT_EQ(text.levels, "136~150");
    // Region byte 0 means region 1 in Lua, which has no name. Map byte 4 means a fifth map, but
    // South has four. Region byte 9 is unknown too.
    for (const int map : {0x0003, 0x0204, 0x0900}) EXPECT_FALSE(Info().FormatEntry(Entry(1, 9, map), text));
}

TEST_F(PartyBooking, FilterChecksLevelMapAndJob) {
    PartyBookingEntry entry = Entry(1);
    // The job is in the last slot, so the filter has to look through all six.
    entry.jobs[5] = 4;
    const auto passes = [&](int level, int map, int job) {
        Info().SetFilter(level, map, job);
        return Info().MatchesFilter(entry);
    };
    // Both -1 and 0 switch a condition off. Level 105 still passes, because its range reaches 120;
    // with 104 it ends at 119.
    EXPECT_TRUE(passes(-1, -1, -1) && passes(0, 0, 0) && passes(120, 0x0200, 4) && passes(105, 0, 0));
    EXPECT_FALSE(passes(121, 0, 0) || passes(104, 0, 0) || passes(0, 0x0201, 0) || passes(0, 0, 5));
}

TEST_F(PartyBooking, HeldListAddsElevenEntriesAtATime) {
    const PartyBookingEntry first[] = {Entry(1), Entry(2, 1, 0x0900)};
    Info().OnBookingList(first, true);
    // Entry 1, and the row that stands for further entries. Entry 2 has an unknown map, so it isn't shown.
    EXPECT_EQ(Info().shown.size(), 2u);
    EXPECT_EQ(Info().shown.rbegin()->first, PartyBookingInfo::kMoreEntries);

    m_isOpen = true;
    for (int id = 10; id < 22; ++id) Info().OnNewBooking(Entry(id));
    Info().OnNewBooking(Entry(30, 5));  // This entry doesn't match the filter.
    EXPECT_EQ(m_chat.size(), 12u);
    EXPECT_EQ(Info().pending.size(), 12u);
    // The result tells whether entries are still waiting. Of the 12, the first call moves 11 and
    // the second the last one.
    EXPECT_TRUE(Info().FlushPending());
    EXPECT_EQ(Info().pending.size(), 1u);
    EXPECT_FALSE(Info().FlushPending());
    // Entry 1, the row for further entries, and the 12 new ones.
    EXPECT_EQ(Info().shown.size(), 14u);

    // If there are more entries than the list shows, it ends with an empty row. This row must not replace an
    // entry.
    for (int id = 40; id < 52; ++id) Info().OnNewBooking(Entry(id));
    // Entry 39 comes directly before the ids 40 to 51. A row numbered one past it would land on
    // entry 40.
    const PartyBookingEntry last[] = {Entry(39)};
    Info().OnBookingList(last, false);
    EXPECT_TRUE(Info().isHeld);
    EXPECT_EQ(Info().shown[40].charName, "Mira");

    Info().SetJobText(10, {4, -1, -1, -1, -1, -1});
    EXPECT_EQ(Info().shown[10].jobs, MsgStr(kTextAnyRoleLast));
    Info().RemoveBooking(10);
    EXPECT_FALSE(Info().shown.contains(10));
    Info().Reset();
    // Reset empties the list but keeps it held.
    EXPECT_TRUE(Info().shown.empty() && Info().isHeld);
}

TEST_F(PartyBooking, ClosedListReportsNewEntriesInTheChat) {
    Info().OnNewBooking(Entry(1));
    EXPECT_EQ(m_chat, std::vector<std::string>{MsgStr(kTextNewPartySearch)});
    // A filter level of 10 reaches up to 25, so this entry of level 120 isn't reported.
    Info().SetFilter(10, 0, 0);
    Info().OnNewBooking(Entry(1));
    // Without the filter the entry would be reported, so now only the switched-off alarm keeps the
    // chat quiet.
    Info().filtersAlarm = Info().isAlarmOn = false;
    Info().OnNewBooking(Entry(1));
    EXPECT_EQ(m_chat.size(), 1u);
}
