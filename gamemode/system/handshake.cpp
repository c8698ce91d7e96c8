// Packets that need no more than an answer, or not even that.
#include "core/error_msg.h"
#include "gamemode/game_mode.h"
#include "gamemode/subjects.h"
#include "shell/client_info.h"
#include "shell/connection.h"
#include "ui/window_mgr.h"

namespace {

// The server asks with one of these ids, alone, whether the client is the one it knows. The answer is an id,
// too: which one is the configuration's to tell.
constexpr int kQuestions = 42;

template <int question>
void OnQuestion(CGameMode&, ByteReader&) {
    const auto& answers = g_clientInfo.handshakeAnswers;
    std::uint16_t answer = kTellQuestion + kQuestions + question;
    if (question < static_cast<int>(answers.size())) answer = answers[question];
    GetConnection()->SendPacket(sizeof answer, &answer);
}

void OnNoEncryption(CGameMode&, ByteReader&) { g_windowMgr.ErrorMsg("No Packet Encryption !!!"); }

constexpr std::uint16_t kIgnored[] = {0x075, 0x076, 0x077, 0x07a, 0x083, 0x084, 0x164, kKeepAlive, 0x1cc,
                                      0x1e0, 0x227, 0x283, 0x845, 0x849, 0x851, 0x853, 0x855};

template <int... question>
constexpr auto MakeRows(std::integer_sequence<int, question...>) {
    std::array<GamePacket, kQuestions + std::size(kIgnored) + 1> rows{
        GamePacket{PacketId{kTellQuestion + question}, 2, OnQuestion<question>}...};
    std::size_t row = kQuestions;
    rows[row++] = {kTellNoEncryption, 2, OnNoEncryption};
    for (const std::uint16_t id : kIgnored) rows[row++] = {PacketId{id}, 2, nullptr};
    return rows;
}
constexpr auto kPackets = MakeRows(std::make_integer_sequence<int, kQuestions>());

}  // namespace

constinit const GameSubject kHandshakeSubject{kPackets, {}, {}};
