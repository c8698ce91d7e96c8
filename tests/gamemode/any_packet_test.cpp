// No packet may crash the client. This test fills each packet that the game handles with random bytes.
#include <csignal>
#include <cstdio>
#include <memory>
#include <random>

#include "gamemode/handler_tables.h"
#include "shell/packet_lengths.h"
#include "tests/support/game_screen.h"

// Comes from the sanitizers. Null in builds without them.
extern "C" __attribute__((weak)) void __sanitizer_set_death_callback(void (*)());

namespace {

int g_packetId = 0;

void PrintPacketId() { std::fprintf(stderr, "It was packet 0x%03x.\n", g_packetId); }

void PrintPacketIdOnCrash() {
    if (__sanitizer_set_death_callback != nullptr) __sanitizer_set_death_callback(PrintPacketId);
    for (const int signal : {SIGSEGV, SIGABRT, SIGFPE}) {
        if (__sanitizer_set_death_callback != nullptr && signal != SIGABRT) continue;
        std::signal(signal, [](int number) {
            PrintPacketId();
            std::signal(number, SIG_DFL);
            std::raise(number);
        });
    }
}

class RandomPackets {
public:
    std::vector<std::uint8_t> Make(int id, std::size_t size) {
        std::vector<std::uint8_t> packet(size);
        // Small numbers reach more code than large ones, because they are valid ids and types.
        const int limit = m_random() % 2 == 0 ? 256 : 4;
        for (std::uint8_t& byte : packet) byte = static_cast<std::uint8_t>(m_random() % limit);
        Put(packet, 0, id);
        if (FindPacketLength(id)->isVariable) Put(packet, 2, static_cast<int>(size));
        constexpr int kAddress = 22;
        if (id == kTellServerMove && size > kAddress + 4) {
            constexpr std::uint8_t kThisMachine[] = {127, 0, 0, 1};
            std::ranges::copy(kThisMachine, packet.begin() + kAddress);
        }
        // Most packets refer to an actor or item that exists.
        constexpr int kIds[] = {GameScreen::kMe, 7, 8, 9};
        for (const std::size_t at : {2u, 4u, 5u}) {
            if (m_random() % 2 != 0 || (at == 2 && FindPacketLength(id)->isVariable)) continue;
            Put(packet, at, kIds[m_random() % std::size(kIds)]);
            Put(packet, at + 2, kIds[0] >> 16 * (m_random() % 2));
            break;
        }
        return packet;
    }

private:
    static void Put(std::vector<std::uint8_t>& packet, std::size_t at, int value) {
        if (at + 2 > packet.size()) return;
        packet[at] = static_cast<std::uint8_t>(value);
        packet[at + 1] = static_cast<std::uint8_t>(value >> 8);
    }
    // Each repetition of the test, and each seed of a shuffled run, gives other random bytes.
    static inline unsigned g_repeat = 7;
    std::minstd_rand m_random{g_repeat++ + 1000u * testing::UnitTest::GetInstance()->random_seed()};
};

std::unique_ptr<GameScreen> OpenMap() {
    auto game = std::make_unique<GameScreen>();
    game->AddActor(7, 1002, {12, 10});
    game->Receive(PacketWriter(kTellArrivingV6).U8(0).U32(8).Skip(55).Text("Ann"));
    game->Receive(PacketWriter(kTellItemLies).U32(9).U16(540).U8(1).U16(9).U16(9).U16(1).Skip(2));
    return game;
}

}  // namespace

// The test is split into parts, which can run in parallel.
class AnyPacket : public testing::TestWithParam<int> {};
constexpr int kParts = 4;
INSTANTIATE_TEST_SUITE_P(Part, AnyPacket, testing::Range(0, kParts));

TEST_P(AnyPacket, WithRandomBytesDoesntCrash) {
    PrintPacketIdOnCrash();
    RandomPackets junk;
    auto game = OpenMap();
    for (int n = 0; const int id : GamePacketIds()) {
        if (n++ % kParts != GetParam()) continue;
        g_packetId = id;
        const PacketLength* row = FindPacketLength(id);
        ASSERT_NE(row, nullptr) << "packet " << id << " has no length";
        const auto least = static_cast<std::size_t>(row->length);
        for (const std::size_t size :
             {least, least, least, least + 1, least + 40, least + 200, least / 2 + 1}) {
            DispatchPacket(game->Mode(), junk.Make(id, std::max<std::size_t>(size, 2)));
            if (game->Mode().IsLooping()) continue;
            game.reset();
            game = OpenMap();
        }
        game->RunFrame();
    }
}
