// What stands over actors and icons: names, rooms, times.
#include "gamemode/overlays/status_tooltip.h"
#include "session/map_state.h"
#include "session/player_state.h"
#include "tests/support/game_screen.h"

TEST(Signs, NameIsAskedForOnceAndShownUnderTheCursor) {
    GameScreen game;
    const Figure* monster = game.Add(7, 1002, {12, 10});
    game.screen.MoveTo(monster->m_screenX, monster->m_screenY - 20);
    game.Pass(64);
    EXPECT_EQ(game.Sent(0x368), GameScreen::Bytes(PacketWriter(0x368).U32(7)));
    EXPECT_EQ(game.Sent(0x368), "");
    const ShownName& name = game.Mode().m_nameDisplay.hovered;
    EXPECT_EQ(name.balloon.Get(), nullptr);
    game.Receive(PacketWriter(0x95).U32(7).FixedText("Hopper", 24));
    game.Frame();
    ASSERT_NE(name.balloon.Get(), nullptr);
    EXPECT_EQ(name.balloon->GetLine(0), "Hopper");
    game.screen.MoveTo(10, 10);
    game.Pass(32);
    EXPECT_EQ(name.balloon.Get(), nullptr);
}

TEST(Signs, RoomIsEnteredByItsTitle) {
    GameScreen game;
    const Figure* owner = game.Add(7, 0, {12, 10});
    const std::string title(70, 't');
    game.Receive(PacketWriter(0xd7).U32(7).U32(5).U16(20).U16(1).U8(ChatRoomInfo::kPublic).Text(title));
    EXPECT_EQ(owner->m_chatRoom.title, title.substr(0, 60));
    const auto& own = game.Mode().m_chatRooms.own;
    game.Receive(PacketWriter(0xdb).U32(6).U32(1).FixedText("Ann", 24));
    EXPECT_EQ(own.roomId, 6) << "its owner is out of sight";
    game.Receive(PacketWriter(0xdb).U32(5).U32(0).FixedText("Ann", 24).U32(1).FixedText("Bea", 24));
    EXPECT_EQ(own.roomId, 5);
    EXPECT_EQ(own.memberCount, 2);
}

TEST(Signs, CompassMarksPass) {
    GameScreen game;
    for (const int type : {0, 1})
        game.Receive(PacketWriter(0x144).U32(0).U32(type).U32(3).U32(4).U8(type).U32(0x00ff00));
    auto& marks = game.Mode().m_marks.compass;
    EXPECT_EQ(marks[0].color, 0xff00ff00u);
    TestClock::now += 15001;
    DrawCompassMarks(game.Mode());
    EXPECT_TRUE(!marks.contains(0) && marks.contains(1));
    game.Receive(PacketWriter(0x144).U32(0).U32(2).U32(0).U32(0).U8(1).U32(0));
    EXPECT_TRUE(marks.empty());
}

TEST(Signs, TimeThatIsLeft) {
    GameScreen game;
    g_session.m_statusEffects = {{42, TestClock::now + 3725000, 0}, {5, 999999, 0}};
    EXPECT_EQ(GetStatusIconTimeText(12),
              FormatText("1 %s 2 %s 5 %s", MsgStr(1697), MsgStr(1807), MsgStr(1808)));
    EXPECT_EQ(GetStatusIconTimeText(5), "");

    CountdownClock& clock = g_session.m_map.countdown;
    clock = {true, CountdownClock::kFixed, 5000};
    game.screen.Wait(4000);
    EXPECT_TRUE(clock.isOn);
    game.screen.Wait(5000);
    EXPECT_FALSE(clock.isOn);
    clock = {true, CountdownClock::kUntil, TestClock::now + 1000};
    game.screen.Wait(1500);
    EXPECT_FALSE(clock.isOn);
}
