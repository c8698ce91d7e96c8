/*
 * Runs the game mode against a test server, with the test as player and server. The constructor
 * writes the files and fills the session before it enters the mode, because the mode starts from
 * them. Clicks and received packets then go through frames, and what the client sends is split
 * into single packets in m_sent, from which the test takes them.
 */
#include "tests/support/game_screen.h"

#include <algorithm>
#include <memory>
#include <utility>

#include "sample/writers/sprite_writer.h"
#include "session/higher_layers.h"
#include "session/map/server_clock.h"
#include "shell/packet_lengths.h"
#include "world/higher_layers.h"
#include "world/view/view.h"

GameScreen::GameScreen() {
    SmallMap(10, 10).Write(screen.Folder());
    WriteActorSprite();
    g_packetIdSequence = {};
    g_greetingPending = false;
    g_session.m_accountId = kMe;
    g_session.m_mapName = "small";
    g_session.SetPlayerPos(kStart.x, kStart.y, 4);
    g_session.m_serverClock.Set(50000);
    // A mode that an earlier test left open ends before the new factory is set.
    g_modeMgr.Leave();
    g_modeMgr.SetFactory(CModeMgr::kGame, [] { return std::make_unique<CGameMode>(); });
    g_modeMgr.Enter(CModeMgr::kGame, "small.rsw");
    screen.runModeFrame = [this] { Mode().OnUpdate(); };
    RunFrame();
    // Whatever the client sent while it entered the map is dropped, so tests see only the packets
    // that they cause.
    m_sent.clear();
    server.TakeReceived();
}

GameScreen::~GameScreen() {
    // The function refers to this object and its mode, so it is removed before the mode ends.
    screen.runModeFrame = nullptr;
    g_modeMgr.Leave();
    SetSessionGame(nullptr);
    SetWorldGame(nullptr);
}

void GameScreen::AdvanceTime(int milliseconds) {
    // Frames are rounded up: 40 ms runs three.
    for (; milliseconds > 0; milliseconds -= 16) RunFrame();
}

TestActor* GameScreen::AddActor(int id, int job, Cell cell) {
    TestActor* figure = GetWorld()->AddActor(std::make_unique<TestActor>(id, job));
    figure->PlaceOn(cell);
    figure->m_collectPickBox = true;
    RunFrame();
    return figure;
}

void GameScreen::Click(const CRenderObject& object, platform::MouseButton button) {
    // The actors' sprite rises 60 pixels from its cell, so a point 20 pixels above the foot lies
    // on the figure and not at its edge.
    screen.Click(object.m_screenX, object.m_screenY - 20, button);
}

void GameScreen::Click(const Cell& cell, platform::MouseButton button) {
    const auto [x, y] = GetScreenPoint(cell);
    screen.Click(x, y, button);
}

std::pair<int, int> GameScreen::GetScreenPoint(const Cell& cell) {
    // The search tries every fourth pixel, row by row from the top. It returns the middle of the 4
    // x 4 square whose corner hit the cell: a hit at 320, 240 gives 322, 242.
    for (int y = 0; y < 480; y += 4) {
        for (int x = 0; x < 640; x += 4) {
            Cell found;
            if (GetView()->PickGroundCell(static_cast<float>(x), static_cast<float>(y), found) &&
                found == cell)
                return {x + 2, y + 2};
        }
    }
    ADD_FAILURE() << "cell " << cell.x << ", " << cell.y << " isn't visible";
    return {};
}

void GameScreen::Receive(PacketWriter& packet) {
    server.Send(packet.Get());
    RunFrame();
}

std::string GameScreen::TakeSentPacket(int id) {
    SplitPackets();
    const auto found = std::ranges::find_if(m_sent, [id](const std::string& packet) {
        // A packet begins with its id, low byte first: 0x0187 is sent as 0x87, 0x01. The casts are
        // needed because a plain char may be negative from 0x80 on.
        return static_cast<std::uint8_t>(packet[0]) == (id & 0xff) &&
               static_cast<std::uint8_t>(packet[1]) == id >> 8;
    });
    if (found == m_sent.end()) return {};
    std::string packet = std::move(*found);
    m_sent.erase(found);
    return packet;
}

std::string GameScreen::TakeAllSentPackets() {
    // Even if there is no time request, the first call splits the bytes that have arrived, so
    // m_sent is complete below.
    while (!TakeSentPacket(kAskServerTime).empty()) {
    }
    std::string all;
    for (const std::string& packet : std::exchange(m_sent, {})) all += packet;
    return all;
}

std::string GameScreen::Bytes(PacketWriter& packet) {
    const auto bytes = packet.Get();
    return {bytes.begin(), bytes.end()};
}

void GameScreen::CaptureChat() {
    // The chat is static because its address is handed to SetChat and has to stay valid after this
    // function returns.
    static FakeChat chat;
    SetChat(&chat);
    FakeChat::lines.clear();
}

std::string GameScreen::TakeChatLines() {
    std::string all;
    for (const auto& line : std::exchange(FakeChat::lines, {})) all += line.text + '\n';
    return all;
}

void GameScreen::WriteActorSprite() {
    constexpr int kWidth = 20, kHeight = 60;
    SpriteSheet sheet{.images = {{kWidth, kHeight, std::vector<std::uint8_t>(kWidth * kHeight, 1)}}};
    sheet.colors[1] = 0xff0000;
    // The clip's centre is moved up by half its height, 30 pixels, so that its lower edge is at
    // the actor's position.
    const ActionMotion motion{.clips = {{0, -kHeight / 2, 0, kWidth, kHeight}}};
    screen.Folder().Write("sprite\\몬스터\\figure.spr", WriteSpriteSheet(sheet));
    screen.Folder().Write("sprite\\몬스터\\figure.act", WriteActions({.actions = {104, {motion}}}));
}

void GameScreen::SplitPackets() {
    std::string bytes = server.TakeReceived();
    while (!bytes.empty()) {
        const auto size = ReadPacketSize({reinterpret_cast<const std::uint8_t*>(bytes.data()), bytes.size()});
        // The size must be above zero, or erase would remove nothing and the loop would never end.
        // A size beyond the remaining bytes means a packet that is cut off. In both cases the test
        // fails and the remaining bytes are dropped.
        ASSERT_TRUE(size && *size > 0 && *size <= bytes.size());
        m_sent.push_back(bytes.substr(0, *size));
        bytes.erase(0, *size);
    }
}
