#include "sample/servers/zone/zone.h"

#include <algorithm>

#include "core/text_utils.h"
#include "platform/clock.h"
#include "sample/servers/accounts.h"
#include "sample/servers/zone/bag.h"
#include "shell/packet_lengths.h"
#include "world/space/packed_cells.h"

namespace {

constexpr const ZoneSubject* kSubjects[] = {
    &kSightSubject,     &kWalksSubject,     &kNumbersSubject,    &kTalkSubject,        &kRoomsSubject,
    &kFightsSubject,    &kMonstersSubject,  &kItemsSubject,      &kWaysOutSubject,     &kBagsSubject,
    &kNeighbourSubject, &kResidentsSubject, &kStoriesSubject,    &kErrandsSubject,     &kShopsSubject,
    &kSmithSubject,     &kMailsSubject,     &kAuctioneerSubject, &kShopFinderSubject,  &kStorageSubject,
    &kTradesSubject,    &kStallsSubject,    &kSpellsSubject,     &kBlessingsSubject,   &kLearningSubject,
    &kShortcutsSubject, &kGuildsSubject,    &kGuildPagesSubject, &kCompanionsSubject,  &kKeeperSubject,
    &kAnimalsSubject,   &kServantsSubject,  &kPartiesSubject,    &kFriendshipsSubject, &kRecruitsSubject,
    &kFameSubject,
};
const Place kSavePoint{"meadow", {50, 50}};

Being MakePlayer(Peer& peer, SampleAccount& account, const CHARACTER_INFO& character) {
    Being player;
    player.id = account.id;
    player.name = FieldText(character.name);
    player.place = player.home = kSavePoint;
    player.look = {.job = character.job,
                   .sex = account.id % 2,
                   .head = character.head,
                   .headPalette = character.headPalette,
                   .bodyPalette = character.bodyPalette,
                   .headGear = {character.lowerHeadGear, character.upperHeadGear, character.middleHeadGear}};
    player.fight.hp = player.fight.maxHp = character.maxHp;
    player.peer = &peer;
    player.account = &account;
    player.characterId = character.characterId;
    const std::string map = FieldText(character.map);  // which the client loads
    player.place = {map.substr(0, map.find('.')), SheetOf(player).leftAt.value_or(kSavePoint.cell)};
    player.look.hands = HandsOf(player);
    player.isOnMap = false;
    return player;
}

}  // namespace

Zone::Zone() {
    for (const ZoneSubject* subject : kSubjects) {
        if (subject->open != nullptr) subject->open(*this);
    }
}

// The client is let in with a place on the map, which it loads then. Whoever plays with the same account
// hears why he has to go.
void Zone::Enter(Peer& peer, SampleAccount& account, const CHARACTER_INFO& character) {
    if (const Being* before = Find(account.id)) {
        Peer& last = *before->peer;
        Tell(*before, PacketWriter(kTellDisconnect).U8(kLoggedInAnew));
        last.CloseWhenSent();
        Leave(last);
    }
    Being newcomer = MakePlayer(peer, account, character);
    newcomer.place.cell = FindCellWithoutPlayer(*this, newcomer.place);
    const Being& player = Add(std::move(newcomer));
    characterNames[player.characterId] = player.name;
    const Cell& cell = player.place.cell;
    Tell(player, PacketWriter(kTellZoneEnteredV1)
                     .U32(timeGetTime())
                     .Bytes(PackCellDir(cell.x, cell.y, player.direction)));
    tell("entered the game: " + player.name);
}

void Zone::Leave(const Peer& peer) {
    const auto player = std::ranges::find(m_beings, &peer, &Being::peer);
    if (player == m_beings.end()) return;
    player->peer = nullptr;
    const Place& place = player->pose == Pose::IsDead ? kSavePoint : player->place;
    SheetOf(*player).leftAt = place.cell;
    if (CHARACTER_INFO* character = player->account->FindCharacter(player->characterId))
        SetFieldText(character->map, place.map + ".gat");
    for (const ZoneSubject* subject : kSubjects) {
        if (subject->leave != nullptr) subject->leave(*this, *player);
    }
    TellVanished(*this, *player, kHasLeftGame);
    m_beings.erase(player);
}

void Zone::OnPacket(const Peer& peer, std::span<const std::uint8_t> packet) {
    const auto player = std::ranges::find(m_beings, &peer, &Being::peer);
    if (player == m_beings.end()) return;
    ByteReader in(packet);
    const int id = in.U16();
    for (const ZoneSubject* subject : kSubjects) {
        for (const ZonePacket& row : subject->packets) {
            if (row.id != id) continue;
            if (FindPacketLength(id)->isVariable) in.Skip(2);
            return row.handler(*this, *player, in);
        }
    }
    if (id != kAskMapLoaded) return;
    player->isOnMap = true;
    tell("sees the map " + player->place.map + ": " + player->name);
    for (const ZoneSubject* subject : kSubjects) {
        if (subject->arrive != nullptr) subject->arrive(*this, *player);
    }
    player->knowsGame = true;
}

void Zone::Step() {
    for (const ZoneSubject* subject : kSubjects) {
        if (subject->step != nullptr) subject->step(*this);
    }
}

Being& Zone::Add(Being being) { return m_beings.emplace_back(std::move(being)); }

Being* Zone::Find(int id) {
    const auto being = std::ranges::find(m_beings, id, &Being::id);
    return being == m_beings.end() ? nullptr : &*being;
}

void Zone::Tell(const Being& player, PacketWriter& packet) {
    if (player.peer == nullptr) return;
    const auto bytes = packet.Get();
    player.peer->Send(bytes);
}

void Zone::TellAround(const Being& being, PacketWriter& packet, bool isForItself) {
    for (const Being& player : m_beings) {
        const bool isThere = player.isOnMap && player.place.map == being.place.map;
        if (isThere && (isForItself || &player != &being)) Tell(player, packet);
    }
}

void Zone::TellMap(const std::string& map, PacketWriter& packet) {
    for (const Being& player : m_beings) {
        if (player.isOnMap && player.place.map == map) Tell(player, packet);
    }
}
