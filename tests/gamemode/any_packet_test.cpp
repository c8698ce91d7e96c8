// No packet may crash the client. This test fills each packet that the game handles with random bytes.
#include <csignal>
#include <cstdio>
#include <memory>
#include <random>

#include "gamemode/handler_tables.h"
#include "shell/packet_lengths.h"
#include "tests/support/game_screen.h"
#include "tests/support/random_packet.h"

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
    // Each repetition of the test, and each seed of a shuffled run, gives other random bytes.
    static unsigned repeat = 7;
    std::minstd_rand random{repeat++ + 1000u * testing::UnitTest::GetInstance()->random_seed()};
    constexpr int kIds[] = {GameScreen::kMe, 7, 8, 9};  // The last one is an item.
    auto game = OpenMap();
    for (int n = 0; const int id : GamePacketIds()) {
        if (n++ % kParts != GetParam()) continue;
        g_packetId = id;
        const PacketLength* row = FindPacketLength(id);
        ASSERT_NE(row, nullptr) << "packet " << id << " has no length";
        const auto least = static_cast<std::size_t>(row->length);
        for (const std::size_t size :
             {least, least, least, least + 1, least + 40, least + 200, least / 2 + 1}) {
            const int actor = kIds[random() % std::size(kIds)];
            DispatchPacket(game->Mode(), MakeRandomPacket(id, std::max<std::size_t>(size, 2), actor, random));
            if (game->Mode().IsLooping()) continue;
            game.reset();
            game = OpenMap();
        }
        game->RunFrame();
    }
}
