// The game on a small flat map, with the mouse, the clock and the server's end of the connection in the
// test's hands.
//
//     GameScreen game;
//     CGameActor* monster = game.Add(7, 1002, {12, 10});
//     game.Click(*monster);                                       // a frame for each event
//     EXPECT_EQ(game.Sent(0x437), PacketWriter(0x437)...);        // what the client told the server
//     game.Receive(PacketWriter(0x95).U32(7).FixedText("Ann", 24));  // what the server tells it
//     game.ReadChat();                                            // from here on
//     EXPECT_EQ(game.Told(), "...\n");                            // what the chat told the player
#pragma once

#include "gamemode/game_mode.h"
#include "render/frame_timer.h"
#include "session/neighbours.h"
#include "session/server_clock.h"
#include "shell/packet_lengths.h"
#include "shell/packet_writer.h"
#include "tests/support/server_end.h"
#include "tests/world/actor_scene.h"
#include "ui/chat.h"
#include "ui/mode_messages.h"
#include "world/neighbours.h"
#include "world/objects/player.h"
#include "world/space/packed_cells.h"
#include "world/view/view.h"

// Takes the place of the player's chat.
class ChatLines : public Chat {
public:
    struct Line {
        std::string text;
        std::uint32_t color;
        ChatLineKind kind;
        std::string speaker;
    };
    static inline std::vector<Line> all;
    static inline bool isShown = true;
    void AddLine(const std::string& text, std::uint32_t color, ChatLineKind kind,
                 const std::string& speaker) override {
        all.push_back({text, color, kind, speaker});
    }
    void ShowLines() override { isShown = true; }
};

// The player stands in the middle of 20 by 20 cells and looks south.
class GameScreen {
public:
    static constexpr int kMe = 2000001;
    static constexpr Cell kStart{10, 10};

    GameScreen() {
        SmallMap(10, 10).Write(screen.Folder());
        WriteFigure();
        g_packetIdSequence = {};
        g_greetingPending = false;
        g_session.m_accountId = kMe;
        g_session.m_mapName = "small";
        g_session.SetPlayerPos(kStart.x, kStart.y, 4);
        g_session.m_serverClock.Set(50000);
        g_modeMgr.Leave();
        g_modeMgr.SetFactory(CModeMgr::kGame, [] { return std::make_unique<CGameMode>(); });
        g_modeMgr.Enter(CModeMgr::kGame, "small.rsw");
        screen.runFrame = [this] { Mode().OnUpdate(); };
        Frame();
        m_sent.clear();
        server.Received();
    }
    ~GameScreen() {
        screen.runFrame = nullptr;
        g_modeMgr.Leave();
        SetSessionGame(nullptr);
        SetWorldGame(nullptr);
    }

    CGameMode& Mode() { return *GetGameMode(); }
    CPlayer& Player() { return *GetWorld()->GetPlayer(); }
    void Frame() { screen.Frame(); }
    void Pass(int milliseconds) {
        for (; milliseconds > 0; milliseconds -= 16) Frame();
    }

    Figure* Add(int id, int job, Cell cell) {
        Figure* figure = GetWorld()->AddActor(std::make_unique<Figure>(id, job));
        figure->PlaceOn(cell);
        figure->m_collectPickBox = true;
        Frame();
        return figure;
    }

    // --- The mouse in the world

    void Click(const CRenderObject& object, platform::MouseButton button = platform::MouseButton::Left) {
        screen.Click(object.m_screenX, object.m_screenY - 20, button);
    }
    void Click(const Cell& cell, platform::MouseButton button = platform::MouseButton::Left) {
        const auto [x, y] = PointOf(cell);
        screen.Click(x, y, button);
    }
    std::pair<int, int> PointOf(const Cell& cell) {  // where the cell is seen
        for (int y = 0; y < 480; y += 4) {
            for (int x = 0; x < 640; x += 4) {
                Cell found;
                if (GetView()->PickGroundCell(static_cast<float>(x), static_cast<float>(y), found) &&
                    found == cell)
                    return {x + 2, y + 2};
            }
        }
        ADD_FAILURE() << "cell " << cell.x << ", " << cell.y << " is out of sight";
        return {};
    }

    // --- The server

    void Receive(PacketWriter& packet) {
        server.Send(packet.Get());
        Frame();
    }
    // The oldest packet of that id that the client sent and the test hasn't seen; empty: none.
    std::string Sent(int id) {
        SplitPackets();
        const auto found = std::ranges::find_if(m_sent, [id](const std::string& packet) {
            return static_cast<std::uint8_t>(packet[0]) == (id & 0xff) &&
                   static_cast<std::uint8_t>(packet[1]) == id >> 8;
        });
        if (found == m_sent.end()) return {};
        std::string packet = std::move(*found);
        m_sent.erase(found);
        return packet;
    }
    // All that the test hasn't seen, but for the clock's packets.
    std::string AllSent() {
        constexpr int kClock = 0x360;
        while (!Sent(kClock).empty()) {
        }
        std::string all;
        for (const std::string& packet : std::exchange(m_sent, {})) all += packet;
        return all;
    }
    static std::string Bytes(PacketWriter& packet) {
        const auto bytes = packet.Get();
        return {bytes.begin(), bytes.end()};
    }

    // --- The chat

    static void ReadChat() {
        static ChatLines lines;
        SetChat(&lines);
        ChatLines::all.clear();
    }
    static std::string Told() {  // since the last call, each line with its end
        std::string all;
        for (const auto& line : std::exchange(ChatLines::all, {})) all += line.text + '\n';
        return all;
    }

    UIScreen screen;
    ServerEnd server;

private:
    // What everybody looks like: a plain figure of 20 by 60 pixels that stands on its feet.
    void WriteFigure() {
        constexpr int kWidth = 20, kHeight = 60;
        SpriteSheet sheet{.images = {{kWidth, kHeight, std::vector<std::uint8_t>(kWidth * kHeight, 1)}}};
        sheet.colors[1] = 0xff0000;
        const ActionMotion motion{.clips = {{0, -kHeight / 2, 0, kWidth, kHeight}}};
        screen.Folder().Write("sprite\\몬스터\\figure.spr", WriteSpriteSheet(sheet));
        screen.Folder().Write("sprite\\몬스터\\figure.act", WriteActions({.actions = {104, {motion}}}));
    }
    void SplitPackets() {
        std::string bytes = server.Received();
        while (!bytes.empty()) {
            const auto size =
                ReadPacketSize({reinterpret_cast<const std::uint8_t*>(bytes.data()), bytes.size()});
            ASSERT_TRUE(size && *size > 0 && *size <= bytes.size());
            m_sent.push_back(bytes.substr(0, *size));
            bytes.erase(0, *size);
        }
    }

    std::vector<std::string> m_sent;
};
