// The game on a small flat map. The test controls the mouse and the clock, and is the server at the other end
// of the connection.
//
//     GameScreen game;
//     CGameActor* monster = game.AddActor(7, 1002, {12, 10});
//     game.Click(*monster);                                   // Runs a frame for each event.
//     EXPECT_EQ(game.TakeSentPacket(kAskAct), ...);           // What the client sent to the server.
//     game.Receive(PacketWriter(kTellActorName).U32(7)...);   // The server sends a packet.
//     game.CaptureChat();                                     // Collects chat lines from here on.
//     EXPECT_EQ(game.TakeChatLines(), "...\n");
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

// Replaces the player's chat and collects its lines.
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

// The player stands in the centre of a map of 20 x 20 cells and looks south.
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
    // Returns a point on the screen where the cell is visible, in pixels.
    std::pair<int, int> GetScreenPoint(const Cell& cell);

    // --- The server

    void Receive(PacketWriter& packet);
    // Returns the oldest packet with this id that the client has sent and that the test hasn't taken yet. The
    // string is empty if there is none.
    std::string TakeSentPacket(int id);
    // Returns all sent packets that the test hasn't taken yet, except the client's requests for the server's
    // time.
    std::string TakeAllSentPackets();
    static std::string Bytes(PacketWriter& packet);

    // --- The chat

    static void CaptureChat();
    // Returns the chat lines since the last call, each with a line break at its end.
    static std::string TakeChatLines();

    UIScreen screen;
    TestServer server;

private:
    // Writes the sprite of all actors: a red rectangle of 20 x 60 pixels that stands on the actor's cell.
    void WriteActorSprite();
    void SplitPackets();

    std::vector<std::string> m_sent;
};
