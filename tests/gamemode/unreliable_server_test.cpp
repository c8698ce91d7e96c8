// Tests servers that don't respond, close the connection, or send the player to another map at the worst
// moment.
#include <gtest/gtest.h>

#include "render/texts/text_ids.h"
#include "session/map/map_state.h"
#include "session/session.h"
#include "tests/support/game_screen.h"
#include "ui/keys.h"
#include "ui/message_box.h"

namespace {

std::vector<std::uint8_t> MakeMapProperty(int rules) {
    PacketWriter packet(kTellMapProperty);
    const auto bytes = packet.U16(rules).Get();
    return {bytes.begin(), bytes.end()};
}

void Append(std::vector<std::uint8_t>& stream, const std::vector<std::uint8_t>& packet) {
    stream.insert(stream.end(), packet.begin(), packet.end());
}

}  // namespace

TEST(UnreliableServer, MaySplitPacketsAnywhere) {
    GameScreen game;
    const auto fight = MakeMapProperty(3), peace = MakeMapProperty(4);
    for (const std::uint8_t byte : fight) {
        EXPECT_FALSE(g_session.m_map.isBattle);
        game.server.Send({&byte, 1});
        game.AdvanceTime(50);
    }
    EXPECT_TRUE(g_session.m_map.isBattle);

    // A packet that never arrives completely has no effect.
    game.server.Send({peace.data(), 3});
    game.server.HangUp();
    game.AdvanceTime(200);
    EXPECT_TRUE(g_session.m_map.isBattle);
    EXPECT_FALSE(game.Mode().IsLooping());
    ASSERT_EQ(game.screen.GetMessageBoxTexts().size(), 1u);
    EXPECT_EQ(game.screen.GetMessageBoxTexts()[0], MsgStr(kTextConnectionLost));
}

// After a map change on the same server, the following packets are about the new map. After a change to
// another server, all further packets of the old server are dropped.
TEST(UnreliableServer, MaySendPacketsOfTheNewMapRightAfterAMove) {
    for (const bool isSameServer : {true, false}) {
        GameScreen game;
        platform::Listener other;
        ASSERT_TRUE(other.Open(0));
        PacketWriter move(isSameServer ? kTellMapMove : kTellServerMove);
        move.FixedText("other.gat", 16).U16(4).U16(5);
        if (!isSameServer) move.U32(0x0100007f).U16(other.Port());
        const auto bytes = move.Get();
        std::vector<std::uint8_t> stream(bytes.begin(), bytes.end());
        Append(stream, MakeMapProperty(3));
        game.server.Send(stream);
        game.AdvanceTime(50);
        EXPECT_EQ(g_session.m_mapName, "other");
        EXPECT_FALSE(g_session.m_map.isBattle);
        EXPECT_EQ(game.Mode().IsLooping(), !isSameServer);

        g_session.m_mapName = "small";
        g_modeMgr.Leave();
        g_modeMgr.Enter(CModeMgr::kGame, "small.rsw");
        game.RunFrame();
        EXPECT_EQ(g_session.m_map.isBattle, isSameServer);
    }
}

// A jump in a recording may change the session's map without loading it. So the client must compare the new
// map with the loaded one, which is "small" here.
TEST(UnreliableServer, MapMoveComparesWithTheLoadedMap) {
    for (const std::string map : {"other", "small"}) {
        GameScreen game;
        g_session.m_mapName = "other";
        game.Receive(PacketWriter(kTellMapMove).FixedText(map + ".gat", 16).U16(4).U16(5));
        EXPECT_EQ(g_session.m_mapName, map);
        EXPECT_EQ(game.Mode().IsLooping(), map == "small");
    }
}

// An unknown packet must not discard the client's packets that are still to be sent.
TEST(UnreliableServer, UnknownPacketKeepsQueuedRequests) {
    GameScreen game;
    GetConnection()->SetEarliestSend(timeGetTime() + 100);
    PacketWriter(kAskBlacksmithRanking).Send();
    game.server.Send(std::vector<std::uint8_t>{0x01, 0x80, 4, 0});
    game.AdvanceTime(200);
    EXPECT_FALSE(game.TakeSentPacket(kAskBlacksmithRanking).empty());
    EXPECT_TRUE(game.Mode().IsLooping());
}

TEST(UnreliableServer, DisconnectClosesAnOpenQuestion) {
    GameScreen game;
    int frames = 0;
    std::vector<std::string> shown;
    game.screen.whileModal = [&] {
        shown.push_back(dynamic_cast<const UIMessageBoxWnd*>(g_windowMgr.GetModal())->GetText());
        if (++frames == 2) game.server.HangUp();
        if (shown.back() != "question") g_windowMgr.Keys().OnEnter();
    };
    EXPECT_EQ(g_windowMgr.ErrorMsg("question", kBoxYesNo), kIdCancel);
    game.AdvanceTime(50);
    EXPECT_EQ(shown.back(), MsgStr(kTextConnectionLost));
    EXPECT_FALSE(game.Mode().IsLooping());
}
