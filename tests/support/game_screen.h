// The game on a small flat map, with the mouse, the clock and the server's end of the connection in the
// test's hands.
//
//     GameScreen game;
//     CGameActor* monster = game.AddActor(7, 1002, {12, 10});
//     game.Click(*monster);                                       // a frame for each event
//     EXPECT_EQ(game.TakeSent(kAskAct), PacketWriter(kAskAct)...);        // what the client told the server
//     game.Receive(PacketWriter(kTellActorName).U32(7).FixedText("Ann", 24));  // what the server tells it
//     game.CaptureChat();                                            // from here on
//     EXPECT_EQ(game.TakeChatLines(), "...\n");                            // what the chat told the player
#pragma once

#include "gamemode/game_mode.h"
#include "session/map/server_clock.h"
#include "shell/packet_writer.h"
#include "tests/support/actor_scene.h"
#include "tests/support/test_server.h"
#include "ui/chat.h"
#include "ui/mode_messages.h"
#include "world/actors/player.h"
#include "world/space/packed_cells.h"

// Takes the place of the player's chat.
class FakeChat : public Chat {
public:
    struct Line {
        std::string text;
        TextColor color;
        ChatLineKind kind;
        std::string speaker;
    };
    static inline std::vector<Line> lines;
    static inline bool isShown = true;
    void AddLine(const std::string& text, TextColor color, ChatLineKind kind,
                 const std::string& speaker) override {
        lines.push_back({text, color, kind, speaker});
    }
    void ShowLines() override { isShown = true; }
};

// The player stands in the middle of 20 by 20 cells and looks south.
class GameScreen {
public:
    static constexpr int kMe = 2000001;
    static constexpr Cell kStart{10, 10};

    GameScreen();
    ~GameScreen();

    CGameMode& Mode() { return *GetGameMode(); }
    CPlayer& Player() { return *GetWorld()->GetPlayer(); }
    void RunFrame() { screen.RunFrame(); }
    void AdvanceTime(int milliseconds);

    TestActor* AddActor(int id, int job, Cell cell);

    // --- The mouse in the world

    void Click(const CRenderObject& object, platform::MouseButton button = platform::MouseButton::Left);
    void Click(const Cell& cell, platform::MouseButton button = platform::MouseButton::Left);
    std::pair<int, int> GetScreenPoint(const Cell& cell);  // where the cell is seen

    // --- The server

    void Receive(PacketWriter& packet);
    // The oldest packet of that id that the client sent and the test hasn't seen; empty: none.
    std::string TakeSent(int id);
    // All that the test hasn't seen, but for the clock's packets.
    std::string TakeAllSent();
    static std::string Bytes(PacketWriter& packet);

    // --- The chat

    static void CaptureChat();
    static std::string TakeChatLines();  // since the last call, each line with its end

    UIScreen screen;
    TestServer server;

private:
    // What everybody looks like: a plain figure of 20 by 60 pixels that stands on its feet.
    void WriteActorSprite();
    void SplitPackets();

    std::vector<std::string> m_sent;
};
