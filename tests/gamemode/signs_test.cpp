// Tests the texts above actors and icons, such as names, room titles and times.
#include "gamemode/hud/status_tooltip.h"
#include "render/texts/text_ids.h"
#include "session/character/player_state.h"
#include "session/chat/chat_state.h"
#include "session/map/map_state.h"
#include "session/options.h"
#include "tests/support/game_screen.h"

namespace {

// Returns the texts of all visible translucent boxes over the world.
std::vector<std::string> ReadNotices(GameScreen& game) {
    // The texts are in the order of the window list, and a box with several lines adds several
    // entries. Tests compare the whole result, so an unexpected second box makes them fail.
    std::vector<std::string> all;
    for (const auto& window : g_windowMgr.Windows()) {
        const bool isNotice = dynamic_cast<UITransBalloonText*>(window.get()) != nullptr;
        // A window can still be in the list when it is hidden or no longer alive. Neither kind
        // counts as visible.
        if (!isNotice || !window->IsShown() || !g_windowMgr.IsAlive(window.get())) continue;
        std::ranges::copy(game.screen.ReadTexts(window.get()), std::back_inserter(all));
    }
    return all;
}

}  // namespace

TEST(Signs, HoveredNameIsRequestedOnceAndShown) {
    GameScreen game;
    const TestActor* monster = game.AddActor(7, 1002, {12, 10});
    // `m_screenY` is at the monster's feet, so the cursor goes 20 pixels higher to be over its
    // body.
    game.screen.MoveMouseTo(monster->m_screenX, monster->m_screenY - 20);
    game.AdvanceTime(64);
    EXPECT_EQ(game.TakeSentPacket(kAskActorName), GameScreen::Bytes(PacketWriter(kAskActorName).U32(7)));
    // The first call took the only request out of the sent packets. A client that asked again in
    // each frame would leave another one here.
    EXPECT_EQ(game.TakeSentPacket(kAskActorName), "");
    // This refers to the live state of the mode, so the checks below see each change without
    // fetching it again.
    const ShownName& name = game.Mode().m_nameDisplay.hovered;
    // There is no balloon, not even an empty one, until the server has sent the name.
    EXPECT_EQ(name.balloon.Get(), nullptr);
    game.Receive(PacketWriter(kTellActorName).U32(7).FixedText("Hopper", 24));
    game.RunFrame();
    ASSERT_NE(name.balloon.Get(), nullptr);
    EXPECT_EQ(name.balloon->GetLine(0), "Hopper");
    // Halving the width drops a fraction, so the middle may be off by one pixel.
    EXPECT_NEAR(name.balloon->X() + name.balloon->Width() / 2, monster->m_screenX, 1)
        << "the name is centred at the monster's feet";
    EXPECT_NEAR(name.balloon->Y(), monster->m_screenY, 30);
    EXPECT_EQ(name.balloon.Get(), g_windowMgr.Windows().front().get()) << "the name is behind all windows";
    game.screen.MoveMouseTo(10, 10);
    game.AdvanceTime(32);
    EXPECT_EQ(name.balloon.Get(), nullptr);
}

TEST(Signs, EnteredRoomTakesItsDataFromItsTitle) {
    GameScreen game;
    const TestActor* owner = game.AddActor(7, 0, {12, 10});
    // The title is longer than the client keeps: of these 70 characters, the first 60 remain.
    const std::string title(70, 't');
    game.Receive(
        PacketWriter(kTellRoomTitle).U32(7).U32(5).U16(20).U16(1).U8(ChatRoomInfo::kPublic).Text(title));
    EXPECT_EQ(owner->Windows().GetRoom().title, title.substr(0, 60));
    const ChatRoomInfo& own = g_session.m_chat.room.info;
    // No title was received for room 6, so the client knows it only from this list of members.
    game.Receive(PacketWriter(kTellRoomMembers).U32(6).U32(1).FixedText("Ann", 24));
    EXPECT_EQ(own.roomId, 6) << "the client accepts a room whose owner isn't visible";
    // The title packet of room 5 contained the numbers 20 and 1. The count of 2 checked below
    // therefore comes from the two entries of this list.
    game.Receive(
        PacketWriter(kTellRoomMembers).U32(5).U32(0).FixedText("Ann", 24).U32(1).FixedText("Bea", 24));
    EXPECT_EQ(own.roomId, 5);
    EXPECT_EQ(own.memberCount, 2);
}

TEST(Signs, CompassMarksExpire) {
    GameScreen game;
    // The loop variable is both the id and the type, which makes mark 0 of type 0 and mark 1 of
    // type 1. Only type 0 expires by itself.
    for (const int type : {0, 1})
        game.Receive(PacketWriter(kTellMapMark).U32(0).U32(type).U32(3).U32(4).U8(type).U32(0x00ff00));
    auto& marks = game.Mode().m_marks.compass;
    // The packet's colour 0x00ff00 has no alpha, so the client adds 0xff to make the mark opaque.
    EXPECT_EQ(marks[0].color, 0xff00ff00u);
    // The clock is moved without running frames. The expired mark is then removed by the drawing
    // function called next.
    TestClock::now += 15001;
    DrawCompassMarks(game.Mode());
    EXPECT_TRUE(!marks.contains(0) && marks.contains(1));
    // Type 2 removes the mark with the given id, here 1, which would otherwise stay.
    game.Receive(PacketWriter(kTellMapMark).U32(0).U32(2).U32(0).U32(0).U8(1).U32(0));
    EXPECT_TRUE(marks.empty());
}

TEST(Signs, NoticesAreShownForTwentySeconds) {
    // The text is broken at the space, and the space stays at the end of the first line. That is
    // why the expected line has 61 characters.
    const std::string twoLines = std::string(60, 'a') + ' ' + std::string(30, 'b');
    // The rates packet starts with 130, 50 and 0 for experience, penalty and drops, but the notice
    // lists the drops before the penalty. The 30 belongs to source 2 and appears only in the line
    // about experience.
    const struct {
        PacketWriter packet;
        std::vector<std::string> lines;
    } kCases[] = {
        {PacketWriter(kTellBroadcast).Text("Ann: hello"), {"Ann: hello"}},
        {PacketWriter(kTellBroadcast).Text(twoLines), {std::string(60, 'a') + ' ', std::string(30, 'b')}},
        {PacketWriter(kTellColoredBroadcast).U32(0xff00).U16(0).U16(14).U32(0).Text("hello"), {"hello"}},
        {PacketWriter(kTellRates).U16(130).U16(50).U16(0).U8(2).U16(30).U16(0).U16(0),
         {MsgStr(kTextRateOfExperience) + FormatMsg(kTextRateSources, 130, 0, 0, 0, "", 30),
          MsgStr(kTextRateOfDrops) + FormatMsg(kTextRateSources, 0, 0, 0, 0, "", 0),
          MsgStr(kTextRateOfPenalty) + FormatMsg(kTextRateSources, 50, 0, 0, 0, "", 0)}},
    };
    for (const auto& [packet, lines] : kCases) {
        // Each case gets its own screen, so a notice of the previous case can't be among the
        // texts.
        GameScreen game;
        PacketWriter sent = packet;
        game.Receive(sent);
        EXPECT_EQ(ReadNotices(game), lines);
        game.screen.Wait(19000);
        EXPECT_EQ(ReadNotices(game), lines);
        // Together with the wait above, 20100 ms have passed, just more than the twenty seconds.
        game.screen.Wait(1100);
        EXPECT_EQ(ReadNotices(game), std::vector<std::string>());
    }
}

TEST(Signs, HourlyNoticeCountsFromEachLogin) {
    constexpr std::uint32_t kHour = 3600000;
    GameScreen game;
    for (int login = 0; login < 2; ++login) {
        // The second round starts a new count. Without this line, 7240200 ms would have passed
        // since the first login by the end of the round, which is two hours and not one.
        g_loginTime = timeGetTime();
        game.screen.Wait(20100);  // Until the last notice has disappeared.
        EXPECT_EQ(ReadNotices(game), std::vector<std::string>());
        game.screen.Wait(kHour);
        EXPECT_EQ(ReadNotices(game), std::vector<std::string>{"1 시간이 경과했습니다."});
    }
    // The login time is global and outlives this test, so it is set back for the tests that
    // follow.
    g_loginTime = 0;
}

TEST(Signs, StatusIconHasATooltip) {
    GameScreen game;
    // These functions stand in for the client's own scripts. A description ends at its first empty
    // line, here the fourth, and the `%s` in the second line is replaced by the remaining time.
    game.screen.RunLua(R"(
        function GetEFSTImgFileName(status) return "icon" .. status .. ".tga" end
        function GetTimeLimitInfo(status) return 1, 2 end
        function GetStateIconDescript(status, line)
            local lines = { "Status " .. status, "Time: %s", "It hurts" }
            return lines[line] or "", 255, 255, 255
        end)");
    const std::string unit = std::string(" ") + MsgStr(kTextSeconds);
    g_session.m_options.isStateInfoOn = true;
    // Both statuses end in 60 seconds, but some milliseconds pass before the text is read.
    // Fractions of a second are dropped, so the tool tip says 59, and 49 after ten more seconds.
    g_session.m_statusEffects = {{7, TestClock::now + 60000, 0}, {8, TestClock::now + 60000, 0}};
    game.screen.MoveMouseTo(610, 175);
    EXPECT_EQ(ReadNotices(game), (std::vector<std::string>{"Status 7", "Time: 59" + unit, "It hurts"}));
    game.screen.MoveMouseTo(610, 210);
    game.screen.Wait(10000);
    EXPECT_EQ(ReadNotices(game), (std::vector<std::string>{"Status 8", "Time: 49" + unit, "It hurts"}));
    EXPECT_EQ(game.Mode().m_statusTooltip.window->Y(), 206)
        << "the tool tip is beside the icon of the status";
    // Status 8 takes the place of status 7 while the cursor stays at the height of the second
    // icon.
    game.Receive(PacketWriter(kTellStatus).U16(7).U32(GameScreen::kMe).U8(0));
    EXPECT_EQ(ReadNotices(game), std::vector<std::string>()) << "the icon has moved up, away from the cursor";
    game.screen.MoveMouseTo(300, 100);
    EXPECT_EQ(ReadNotices(game), std::vector<std::string>());

    // On a screen of this height, a column has 16 icons.
    g_windowMgr.SetScreenSize(640, 728);
    g_session.m_statusEffects.clear();
    for (int status = 1; status <= 17; ++status)
        g_session.m_statusEffects.push_back({status, TimedStatus::kNoEnd, 0});
    // The cursor is at the height of the first icon but one column further left, where the
    // seventeenth status is.
    game.screen.MoveMouseTo(565, 175);
    EXPECT_EQ(ReadNotices(game).front(), "Status 17") << "the tool tip is that of the second column's icon";
}

TEST(Signs, RemainingTimeOfStatusesAndClocks) {
    GameScreen game;
    // 3725000 ms are 3600000 + 2 * 60000 + 5 * 1000, so the text has one hour, two minutes and
    // five seconds. The value 999999 stands for a status without an end and gives no text.
    g_session.m_statusEffects = {{42, TestClock::now + 3725000, 0}, {5, 999999, 0}};
    // The argument is 12 although the list contains 42, so it isn't simply compared with the
    // status ids in the list.
    EXPECT_EQ(GetStatusIconTimeText(12),
              FormatText("1 %s 2 %s 5 %s", MsgStr(kTextHour), MsgStr(kTextMinutes), MsgStr(kTextSeconds)));
    EXPECT_EQ(GetStatusIconTimeText(5), "");

    CountdownClock& clock = g_session.m_map.countdown;
    // The third value is a plain number here, and the fourth is the current time. The `kCountDown`
    // clock below gets the moment of its end as the third value instead.
    clock = {true, CountdownClock::kFixed, 5000, TestClock::now};
    game.screen.Wait(4000);
    EXPECT_TRUE(clock.isOn);
    game.screen.Wait(5000);
    EXPECT_FALSE(clock.isOn);
    clock = {true, CountdownClock::kCountDown, TestClock::now + 1000};
    // The end was set 1000 ms ahead, so the clock has to switch itself off during this wait.
    game.screen.Wait(1500);
    EXPECT_FALSE(clock.isOn);
}
