// Packets that only need a response, and packets that are ignored.
#include "core/error_msg.h"
#include "gamemode/game_mode.h"
#include "gamemode/handler_tables.h"
#include "shell/client_info.h"
#include "shell/connection.h"
#include "ui/window_mgr.h"

namespace {

// The server checks whether it knows this client by sending one of 42 packet ids, without any fields. The
// first of these ids is `kTellQuestion`. The response is an id, too, which the client's configuration
// defines.
constexpr int kQuestions = 42;

void OnQuestion(CGameMode&, ByteReader& in) {
    in.Seek(0);
    const std::size_t question = in.U16() - kTellQuestion;
    const auto& answers = g_clientInfo.handshakeAnswers;
    std::uint16_t answer = static_cast<std::uint16_t>(kTellQuestion + kQuestions + question);
    if (question < answers.size()) answer = answers[question];
    GetConnection()->SendPacket(sizeof answer, &answer);
}

void OnNoEncryption(CGameMode&, ByteReader&) { g_windowMgr.ErrorMsg("No Packet Encryption !!!"); }

constexpr std::uint16_t kIgnored[] = {0x075, 0x076, 0x077, 0x07a, 0x083, 0x084, 0x164, kKeepAlive, 0x1cc,
                                      0x1e0, 0x227, 0x283, 0x845, 0x849, 0x851, 0x853, 0x855};

constexpr auto kHandshakePackets = [] {
    std::array<GamePacket, kQuestions + std::size(kIgnored) + 1> rows{};
    auto row = rows.begin();
    for (int question = 0; question < kQuestions; ++question)
        *row++ = {PacketId(kTellQuestion + question), OnQuestion};
    for (const std::uint16_t id : kIgnored) *row++ = {PacketId(id), nullptr};
    *row = {kTellNoEncryption, OnNoEncryption};
    return rows;
}();

}  // namespace

constinit const GameHandlers kHandshakeHandlers{kHandshakePackets, {}, {}};
