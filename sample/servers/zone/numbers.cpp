// The numbers of a player's character: his strength, his level, what he can carry.
#include "sample/servers/accounts.h"
#include "sample/servers/zone/zone.h"

namespace {

// As the client knows them
enum Value {
    kSpeed = 0,
    kHp = 5,
    kMaxHp = 6,
    kSp = 7,
    kMaxSp = 8,
    kWeight = 24,
    kMaxWeight = 25,
};

void TellNumber(const Being& player, Value value, int number) {
    Zone::Tell(player, PacketWriter(0xb0).U16(value).U32(static_cast<std::uint32_t>(number)));
}

void Arrive(Zone&, Being& player) {
    const CHARACTER_INFO* character = player.account->FindCharacter(player.characterId);
    if (character == nullptr) return;
    constexpr int kCarries = 20000;
    TellNumber(player, kSpeed, player.walk.speed);
    TellNumber(player, kMaxWeight, kCarries);
    TellNumber(player, kWeight, kCarries / 10);
    TellNumber(player, kMaxSp, character->maxSp);
    TellNumber(player, kSp, character->sp);
    TellPoints(player);
    PacketWriter stats(0xbd);
    stats.U16(0);
    for (const std::uint8_t stat : character->stats) stats.U8(stat).U8(2);
    Zone::Tell(player, stats);
}

}  // namespace

void TellPoints(const Being& player) {
    TellNumber(player, kMaxHp, player.fight.maxHp);
    TellNumber(player, kHp, player.fight.hp);
}

constinit const ZoneSubject kNumbersSubject{.arrive = Arrive};
