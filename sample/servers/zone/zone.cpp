/*
 * Keeps the list of actors and passes packets, time and events on to the handlers of each topic.
 * Enter adds a player who isn't on the map yet. Once the client reports that it has loaded the
 * map, OnPacket puts the player there, and from then on the packets for that map reach it. Leave
 * stores where the player was, lets the topics clean up, and removes the actor last. Handlers are
 * called in the order of one table, and all of them work on the same Zone.
 */
#include "sample/servers/zone/zone.h"

#include <algorithm>

#include "core/text_utils.h"
#include "platform/clock.h"
#include "sample/servers/accounts.h"
#include "sample/servers/zone/inventory.h"
#include "shell/packet_lengths.h"
#include "world/space/packed_cells.h"

namespace {

// The order matters: `open`, `step` and the other callbacks run from first to last, and the first
// row with a packet's id gets the packet. A topic that isn't listed here is never called.
constexpr const ZoneHandlers* kAllHandlers[] = {
    &kZoneVisibilityHandlers, &kZoneMovementHandlers,     &kZonePlayerStatHandlers,
    &kZoneChatHandlers,       &kZoneChatRoomHandlers,     &kZoneFightHandlers,
    &kZoneMonsterHandlers,    &kZoneGroundItemHandlers,   &kZoneLeavingHandlers,
    &kZoneInventoryHandlers,  &kZoneNeighbourHandlers,    &kZoneNpcHandlers,
    &kZoneInnkeeperHandlers,  &kZoneQuestHandlers,        &kZoneNpcShopHandlers,
    &kZoneSmithHandlers,      &kZoneMailHandlers,         &kZoneAuctionHandlers,
    &kZoneShopSearchHandlers, &kZoneStorageHandlers,      &kZoneExchangeHandlers,
    &kZonePlayerShopHandlers, &kZoneCastingHandlers,      &kZoneStatusHandlers,
    &kZoneSkillHandlers,      &kZoneShortcutHandlers,     &kZoneGuildHandlers,
    &kZoneGuildPageHandlers,  &kZoneCompanionHandlers,    &kZoneAnimalKeeperHandlers,
    &kZonePetHandlers,        &kZoneServantHandlers,      &kZonePartyHandlers,
    &kZoneFriendHandlers,     &kZonePartyBookingHandlers, &kZoneRankingHandlers,
};
// The home of every player, the cell for whoever has no stored one, and the place where those who
// leave the game dead come back.
const MapPosition kSavePoint{"meadow", {50, 50}};

// The actor takes the account's id, so an account can have only one player in the zone. Health
// starts full, whatever it was when the player left.
ZoneActor MakePlayer(Peer& peer, SampleAccount& account, const CHARACTER_INFO& character) {
    ZoneActor player;
    player.id = account.id;
    player.name = FieldText(character.name);
    player.position = player.home = kSavePoint;
    // The head gear is stored as lower, upper, middle, which is the order in which visibility.cpp
    // writes it to packets.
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
    const std::string map = FieldText(character.map);  // The client is loading this map.
    // "meadow.gat" becomes "meadow", and a name without a dot stays whole. The cell is the one
    // that Leave stored, or that of the save point if there is none.
    player.position = {map.substr(0, map.find('.')), GetSheet(player).leftAt.value_or(kSavePoint.cell)};
    player.look.hands = GetItemsInHands(player);
    player.isOnMap = false;
    return player;
}

}  // namespace

// Runs before anybody can set `logEvent`, so whatever is logged from an `open` is lost.
Zone::Zone() {
    for (const ZoneHandlers* handlers : kAllHandlers) {
        if (handlers->open != nullptr) handlers->open(*this);
    }
}

// Sends the client its position, after which the client loads the map. If somebody already plays with this
// account, that client is told the reason and disconnected.
void Zone::Enter(Peer& peer, SampleAccount& account, const CHARACTER_INFO& character) {
    // Actors made by the server have ids above 200000, so one found by an account's id is a player
    // with a peer. The peer is kept in its own reference, because Leave erases the actor that
    // `before` points to.
    if (const ZoneActor* before = Find(account.id)) {
        Peer& last = *before->peer;
        Send(*before, PacketWriter(kTellDisconnect).U8(kLoggedInAgain));
        last.CloseWhenSent();
        Leave(last);
    }
    // Made after Leave, so that it starts from the cell that Leave has just stored for the same
    // character.
    ZoneActor newcomer = MakePlayer(peer, account, character);
    // Done before Add, or the newcomer would find its own cell taken by itself.
    newcomer.position.cell = FindCellWithoutPlayer(*this, newcomer.position);
    const ZoneActor& player = Add(std::move(newcomer));
    characterNames[player.characterId] = player.name;
    const Cell& cell = player.position.cell;
    Send(player, PacketWriter(kTellZoneEnteredV1)
                     .U32(timeGetTime())
                     .Bytes(PackCellDir(cell.x, cell.y, player.direction)));
    logEvent("entered the game: " + player.name);
}

// Does nothing for a peer without a player, such as one that Enter has already removed.
void Zone::Leave(const Peer& peer) {
    const auto player = std::ranges::find(m_actors, &peer, &ZoneActor::peer);
    if (player == m_actors.end()) return;
    // From here on, Send drops packets to this player, so the handlers below can send to whole
    // groups or maps without a check.
    player->peer = nullptr;
    const MapPosition& position = player->pose == Pose::IsDead ? kSavePoint : player->position;
    GetSheet(*player).leftAt = position.cell;
    if (CHARACTER_INFO* character = player->account->FindCharacter(player->characterId))
        SetFieldText(character->map, position.map + ".gat");
    // The actor has to stay in the list until these handlers and SendVanished are done, since they
    // get a reference to it.
    for (const ZoneHandlers* handlers : kAllHandlers) {
        if (handlers->onLeaveGame != nullptr) handlers->onLeaveGame(*this, *player);
    }
    SendVanished(*this, *player, kHasLeftGame);
    m_actors.erase(player);
}

// Ignores peers without a player, and packets that no table lists.
void Zone::OnPacket(const Peer& peer, std::span<const std::uint8_t> packet) {
    const auto player = std::ranges::find(m_actors, &peer, &ZoneActor::peer);
    if (player == m_actors.end()) return;
    ByteReader in(packet);
    const int id = in.U16();
    for (const ZoneHandlers* handlers : kAllHandlers) {
        for (const ZonePacket& row : handlers->packets) {
            if (row.id != id) continue;
            // Packets of variable length carry it in two bytes behind the id. Each id in a table
            // needs a known length, because the result is used without a check for null.
            if (FindPacketLength(id)->isVariable) in.Skip(2);
            return row.handler(*this, *player, in);
        }
    }
    // Handled here because it concerns all topics. No table may list this id, or the return above
    // would keep the player off the map.
    if (id != kAskMapLoaded) return;
    // Set before the callbacks, so that what they send to the whole map reaches this player too.
    player->isOnMap = true;
    logEvent("sees the map " + player->position.map + ": " + player->name);
    for (const ZoneHandlers* handlers : kAllHandlers) {
        if (handlers->onMapLoaded != nullptr) handlers->onMapLoaded(*this, *player);
    }
    // Set after the callbacks, so that they can tell the first map from later ones.
    player->hasLoadedFirstMap = true;
}

void Zone::Step() {
    for (const ZoneHandlers* handlers : kAllHandlers) {
        if (handlers->step != nullptr) handlers->step(*this);
    }
}

// The reference stays valid until Leave or a handler erases this actor, however many others are
// added or removed.
ZoneActor& Zone::Add(ZoneActor actor) { return m_actors.emplace_back(std::move(actor)); }

// Returns null if no actor has this id.
ZoneActor* Zone::Find(int id) {
    const auto actor = std::ranges::find(m_actors, id, &ZoneActor::id);
    return actor == m_actors.end() ? nullptr : &*actor;
}

// Actors that the server controls have no peer, so callers can loop over all actors without
// sorting them out.
void Zone::Send(const ZoneActor& player, PacketWriter& packet) {
    if (player.peer == nullptr) return;
    const auto bytes = packet.Get();
    player.peer->Send(bytes);
}

void Zone::SendToMapOf(const ZoneActor& actor, PacketWriter& packet, bool isForItself) {
    for (const ZoneActor& player : m_actors) {
        // Players whose clients are still loading the map are left out. They are shown the actors
        // there once they have loaded it.
        const bool isThere = player.isOnMap && player.position.map == actor.position.map;
        if (isThere && (isForItself || &player != &actor)) Send(player, packet);
    }
}

void Zone::SendToMap(const std::string& map, PacketWriter& packet) {
    for (const ZoneActor& player : m_actors) {
        if (player.isOnMap && player.position.map == map) Send(player, packet);
    }
}
