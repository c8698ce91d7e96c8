// The game's menu, the world map, the row of buttons, tips, and the dungeon of the party.
#include "session/character/player_state.h"
#include "session/map/map_tables.h"
#include "session/map/memorial_dungeon.h"
#include "session/party/party.h"
#include "session/skills/status_ids.h"
#include "shell/packet_values.h"
#include "tests/support/game_screen.h"
#include "windows/all_windows.h"
#include "windows/system/esc_option_wnd.h"

namespace {

// The tests drive the client from both ends: packets arrive through Receive, clicks and key
// actions go to the windows, and the results are read from the sent packets, the window manager
// and the drawn screen. The constructor registers the windows so that g_windowMgr can make them by
// number. The steps inside a test build on each other, because the session and the open windows
// keep their state from one step to the next. The world map test needs no packets, so it uses a
// plain UIScreen and registers the windows itself.
struct SystemWindows : GameScreen {
    SystemWindows() { RegisterAllWindows(); }
};

}  // namespace

TEST(EscapeMenu, OffersExitToLivingAndRevivalToDead) {
    SystemWindows game;
    g_windowMgr.MakeWindow(kEscOptionWnd);
    game.RunFrame();
    game.screen.SaveScreenshot("menu");
    game.screen.Click(kEscOptionWnd, UIEscOptionWnd::kToCharacters);
    EXPECT_EQ(game.TakeSentPacket(kAskRestart), GameScreen::Bytes(PacketWriter(kAskRestart).U8(1)));
    EXPECT_EQ(g_windowMgr.GetWindow(kEscOptionWnd), nullptr);

    g_windowMgr.MakeWindow(kEscOptionWnd);
    // The menu is already open when the death arrives, so this covers the change of an open menu,
    // not just the choice of buttons when it is made.
    game.Receive(PacketWriter(kTellVanish).U32(GameScreen::kMe).U8(kHasDied));
    ASSERT_NE(g_windowMgr.GetWindow(kEscOptionWnd), nullptr)
        << "the menu opens again with the choices for a dead player";
    EXPECT_EQ(UIScreen::FindControl(kEscOptionWnd, UIEscOptionWnd::kLeaveGame), nullptr);
    // The two clicks below use up these answers in order. After No the menu must stay open with
    // nothing sent, or the second click would have no button to press.
    game.screen.answers = {kIdNo, kIdYes};
    game.screen.Click(kEscOptionWnd, UIEscOptionWnd::kToSavePoint);
    EXPECT_EQ(game.TakeSentPacket(kAskRestart), "");
    game.screen.Click(kEscOptionWnd, UIEscOptionWnd::kToSavePoint);
    EXPECT_EQ(game.TakeSentPacket(kAskRestart), GameScreen::Bytes(PacketWriter(kAskRestart).U8(0)));
    EXPECT_EQ(g_windowMgr.GetWindow(kEscOptionWnd), nullptr);

    // The player is still dead from the packet above. With this status the menu also has to offer
    // revival on the spot, which sends a packet of its own.
    g_session.m_statusEffects.emplace_back().statusId = kRevivingStatus;
    g_windowMgr.MakeWindow(kEscOptionWnd);
    game.screen.Click(kEscOptionWnd, UIEscOptionWnd::kRevive);
    EXPECT_NE(game.TakeSentPacket(kAskRevive), "") << "the player is revived at the same position";
    EXPECT_EQ(g_windowMgr.GetWindow(kEscOptionWnd), nullptr);
}

TEST(EscapeMenu, LeavesOnlySilentServerWithoutPermission) {
    for (const bool talks : {false, true}) {
        SystemWindows game;
        // If `talks` is false, the server sends nothing after this packet.
        game.Receive(PacketWriter(kTellContactEnded).Skip(0));
        Ask(kModeLeaveGame);
        // One call moves the test clock on by 12 * 500 = 6000. If `hears` is true, a packet
        // arrives before each step, so the server is never silent for longer than 500.
        const auto wait = [&](bool hears) {
            for (int i = 0; i < 12; ++i) {
                if (hears) game.Receive(PacketWriter(kTellContactEnded).Skip(0));
                TestClock::now += 500;
                // Repeated requests don't prolong the waiting time.
                if (!talks) Ask(kModeLeaveGame);
                game.RunFrame();
            }
        };
        // The silent server is quiet for both waits, 12000 in all, and the game ends. The talking
        // one is quiet only for the last 6000, and the game must go on.
        wait(talks);
        // Now the server is silent. That mustn't end the game if the server was still sending packets long
        // after the request to leave.
        wait(false);
        EXPECT_EQ(game.Mode().IsLooping(), talks);
    }
}

TEST(WorldMap, MarksWhereThePartyIs) {
    UIScreen screen;
    RegisterAllWindows();
    screen.Folder().Write("mapPosTable.txt",
                          "1@\r\n0#small.rsw#560#430#720#590#\r\n0#other.rsw#800#430#900#590#\r\n");
    ASSERT_TRUE(LoadWorldMap());
    // The map window asks the mode where the player is. The answer has the same form as the names
    // in the table, so the player is on the first map.
    screen.onRequest = [](RequestCall& call) { call.Answer(kModeGetWorldFile, [] { return "small.rsw"; }); };
    g_session.SetCharName("Ann");
    UIWindow* map = g_windowMgr.MakeWindow(kVoMapWnd);
    const auto shows = [&](const char* text) {
        const auto texts = screen.ReadTexts(map);
        return std::ranges::find(texts, text) != texts.end();
    };
    EXPECT_TRUE(shows("small"));
    // A map is named only while the player or a party member is on it. This name appears further
    // down, once Bob is there.
    EXPECT_FALSE(shows("other"));
    constexpr std::uint32_t kStar = 0xf08080;
    const auto picture = screen.ReadPixels();
    // The search is limited to the map, because the player's name beside it has the same colour.
    const auto onMap = picture.begin() + 235 * 640 + 280;
    // The first map spans 560 to 720 in the table, which is 280 to 360 at half size. The count
    // covers these 80 pixels of row 235.
    EXPECT_NE(std::count(onMap, onMap + 80, kStar), 0) << "the map has the player's mark";
    EXPECT_NE(screen.Pixel(300, 280), screen.Pixel(100, 280)) << "the player's map is highlighted";

    // Members' maps end in .gat but the table's in .rsw, so they must match without the ending.
    // Cid's map isn't in the table at all, and Ann is the player, who is listed as a member too.
    for (const auto& [name, where, id] :
         {std::tuple{"Ann", "small.gat", 1}, {"Bob", "other.gat", 2}, {"Cid", "nowhere.gat", 3}}) {
        g_session.m_party.members.AddOrReplace({.accountId = id, .name = name, .mapName = where});
    }
    screen.RunFrame();
    EXPECT_TRUE(shows("other"));
    // The second map spans 800 to 900 in the table, so at half size its middle is x = 425.
    // Pointing there shows who is on it.
    screen.MoveMouseTo(425, 240);
    EXPECT_TRUE(shows("Bob"));
    screen.SaveScreenshot("world");
    screen.Click(kVoMapWnd, kIdMapMonsters);
    EXPECT_FALSE(shows("small")) << "the picture of the monsters replaces the map names";
}

TEST(MemorialDungeon, WindowReopensOnNextMap) {
    SystemWindows game;
    // There is no dungeon yet, so the window refuses to open.
    EXPECT_EQ(g_windowMgr.MakeWindow(kMemorialDunWnd), nullptr);
    game.Receive(PacketWriter(kTellDungeonQueued).FixedText("Deep cave", 61).U16(12));
    UIWindow* window = g_windowMgr.GetWindow(kMemorialDunWnd);
    ASSERT_NE(window, nullptr);
    window->Move(50, 60);
    game.screen.SaveScreenshot("dungeon");
    // Reports whether the window is open after a change of map. Pointers to the window from before
    // the move mustn't be used afterwards.
    const auto isOpenAfterMove = [&game] {
        game.Receive(PacketWriter(kTellMapMove).FixedText("small.gat", 16).U16(5).U16(5));
        return g_windowMgr.GetWindow(kMemorialDunWnd) != nullptr;
    };
    EXPECT_TRUE(isOpenAfterMove());
    game.screen.Click(kMemorialDunWnd, kIdClose);
    EXPECT_TRUE(isOpenAfterMove()) << "the close button hides the window only on this map";
    // The window is open again after the last move, so this toggle closes it.
    g_windowMgr.ToggleWindow(kMemorialDunWnd);
    EXPECT_FALSE(isOpenAfterMove()) << "the hot key hides the window on later maps, too";
    window = g_windowMgr.MakeWindow(kMemorialDunWnd);
    ASSERT_NE(window, nullptr);
    // The place from the Move above outlives the windows that were closed in between.
    EXPECT_EQ(window->X(), 50);
    // Closed first, so that only the packet below can be what opens it.
    game.screen.Click(kMemorialDunWnd, kIdClose);
    game.Receive(PacketWriter(kTellDungeonOpened).FixedText("Deep cave", 61).U32(1000).U32(2000));
    EXPECT_NE(g_windowMgr.GetWindow(kMemorialDunWnd), nullptr) << "the window opens when the dungeon opens";
    game.Receive(PacketWriter(kTellDungeonEnded).U32(1).U32(0));
    EXPECT_EQ(g_windowMgr.GetWindow(kMemorialDunWnd), nullptr);
    EXPECT_EQ(g_windowMgr.MakeWindow(kMemorialDunWnd), nullptr)
        << "the window can't open after the dungeon has ended";
}
