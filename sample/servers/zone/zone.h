// The zone server of the sample game: its maps, the actors on them, and what they do. Each topic (movement,
// fights and so on) has its own file, with a table of the packets that it handles. To add a topic, declare
// its `ZoneHandlers` below and list them in zone.cpp.
#pragma once

#include <functional>
#include <list>
#include <map>
#include <span>
#include <string>

#include "core/byte_reader.h"
#include "sample/servers/peer.h"
#include "sample/servers/zone/services.h"
#include "sample/servers/zone/social_groups.h"
#include "sample/servers/zone/zone_actor.h"
#include "shell/packet_values.h"
#include "shell/packet_writer.h"

struct CHARACTER_INFO;
struct SampleAccount;

struct GroundItem {
    int id;
    int itemId;
    int count;
    MapPosition position;
    std::uint32_t goneAt;  // When the item vanishes, in milliseconds.
};

class Zone {
public:
    Zone();

    void Enter(Peer& peer, SampleAccount& account, const CHARACTER_INFO& character);
    void Leave(const Peer& peer);
    void OnPacket(const Peer& peer, std::span<const std::uint8_t> packet);
    void Step();  // Advances the game. Call this every few milliseconds.

    ZoneActor& Add(ZoneActor actor);
    ZoneActor* Find(int id);
    std::list<ZoneActor>& GetActors() { return m_actors; }
    std::list<GroundItem>& GetGroundItems() { return m_items; }
    int MakeId() { return ++m_lastId; }

    // These send a packet to one player, to everybody on the actor's map, or to everybody on a map. If
    // `isForItself` is false, the actor's own player doesn't get the packet.
    static void Send(const ZoneActor& player, PacketWriter& packet);
    void SendToMapOf(const ZoneActor& actor, PacketWriter& packet, bool isForItself = true);
    void SendToMap(const std::string& map, PacketWriter& packet);

    // The names of all characters that have been online, by the ids of the characters.
    std::map<std::uint32_t, std::string> characterNames;
    std::map<int, SampleRoom> rooms;  // By their ids.
    SocialGroups groups;
    std::map<std::string, Mailbox> mailboxes;  // By the names of their owners.
    std::list<Auction> auctions;

    // Called with a line of text for each thing that players do.
    std::function<void(const std::string&)> logEvent = [](const std::string&) {};

private:
    std::list<ZoneActor> m_actors;  // Stored in a list, because pointers to actors have to stay valid.
    std::list<GroundItem> m_items;
    int m_lastId = 200000;  // Accounts have lower ids, which are also the ids of their players' actors.
};

// A packet from a client, and its handler. The reader begins behind the packet's id, and behind its length if
// it has one.
struct ZonePacket {
    PacketId id;
    void (*handler)(Zone&, ZoneActor& player, ByteReader&);
};
struct ZoneHandlers {
    std::span<const ZonePacket> packets{};
    void (*open)(Zone&) = nullptr;                     // Called once at the start.
    void (*step)(Zone&) = nullptr;                     // Called every few milliseconds.
    void (*onMapLoaded)(Zone&, ZoneActor&) = nullptr;  // Called when a player's client has loaded a map.
    // Called when a player leaves the game, before the actor vanishes.
    void (*onLeaveGame)(Zone&, ZoneActor&) = nullptr;
};
// The prefix `kZone` keeps these names apart from the client's, such as `kPartyBookingHandlers`. The
// end-to-end tests link the client and the servers into one program.
extern const ZoneHandlers kZoneVisibilityHandlers;
extern const ZoneHandlers kZoneMovementHandlers;
extern const ZoneHandlers kZonePlayerStatHandlers;
extern const ZoneHandlers kZoneSkillHandlers;
extern const ZoneHandlers kZoneShortcutHandlers;
extern const ZoneHandlers kZoneChatHandlers;
extern const ZoneHandlers kZoneChatRoomHandlers;
extern const ZoneHandlers kZoneFightHandlers;
extern const ZoneHandlers kZoneCastingHandlers;
extern const ZoneHandlers kZoneStatusHandlers;
extern const ZoneHandlers kZoneMonsterHandlers;
extern const ZoneHandlers kZoneGroundItemHandlers;
extern const ZoneHandlers kZoneLeavingHandlers;
extern const ZoneHandlers kZoneInventoryHandlers;
extern const ZoneHandlers kZoneNeighbourHandlers;
extern const ZoneHandlers kZoneNpcHandlers;
extern const ZoneHandlers kZoneInnkeeperHandlers;
extern const ZoneHandlers kZoneQuestHandlers;
extern const ZoneHandlers kZoneNpcShopHandlers;
extern const ZoneHandlers kZoneStorageHandlers;
extern const ZoneHandlers kZoneExchangeHandlers;
extern const ZoneHandlers kZonePlayerShopHandlers;
extern const ZoneHandlers kZoneSmithHandlers;
extern const ZoneHandlers kZoneMailHandlers;
extern const ZoneHandlers kZoneAuctionHandlers;
extern const ZoneHandlers kZoneShopSearchHandlers;
extern const ZoneHandlers kZoneCompanionHandlers;
extern const ZoneHandlers kZoneAnimalKeeperHandlers;
extern const ZoneHandlers kZonePetHandlers;
extern const ZoneHandlers kZoneServantHandlers;
extern const ZoneHandlers kZonePartyHandlers;
extern const ZoneHandlers kZoneGuildHandlers;
extern const ZoneHandlers kZoneGuildPageHandlers;
extern const ZoneHandlers kZoneFriendHandlers;
extern const ZoneHandlers kZonePartyBookingHandlers;
extern const ZoneHandlers kZoneRankingHandlers;

// --- Functions that several files of this folder use

// Defined in chat.cpp. Also finds players controlled by the server.
ZoneActor* FindPlayer(Zone& zone, const std::string& name);
// Defined in parties.cpp. Returns null if the player is in no party.
SampleParty* FindParty(Zone& zone, const ZoneActor& player);
// Defined in guilds.cpp. Sends the actor's name and those of its party and guild.
void SendNamesToMap(Zone& zone, const ZoneActor& actor);
void SendActorTo(const ZoneActor& player, const ZoneActor& actor);  // Defined in visibility.cpp.
void SendActorToMap(Zone& zone, const ZoneActor& actor);  // Shows the actor to everybody on its map.
// Sends whether the actor is poisoned and has a cart.
void SendActorStatus(Zone& zone, const ZoneActor& actor);
void SendVanished(Zone& zone, const ZoneActor& actor, VanishReason how);

// Defined in movement.cpp. Returns false if no path leads to the cell.
bool WalkTo(Zone& zone, ZoneActor& actor, const Cell& cell);
// Returns whether clients, too, show the actor standing. They show an arrival a little later than the server.
bool HasStoppedForClients(const ZoneActor& actor);
void StopWalking(Zone& zone, ZoneActor& actor);
// Sends no packet, because clients turn the actor by themselves when it attacks or casts.
void TurnTo(ZoneActor& actor, const Cell& cell);
void WarpPlayer(Zone& zone, ZoneActor& player, const MapPosition& position);
int DistanceBetween(const Cell& a, const Cell& b);
// Returns a free cell around `position`, or `position` itself if there is none.
Cell FindFreeCellBeside(Zone& zone, const MapPosition& position);
// Returns `position` itself, or a free cell beside it if a player stands there.
Cell FindCellWithoutPlayer(Zone& zone, const MapPosition& position);

void SendHp(const ZoneActor& player);               // Defined in player_stats.cpp.
bool SpendSp(const ZoneActor& player, int amount);  // Returns false if the player has too little SP.
void ApplyDamage(Zone& zone, ZoneActor& attacker, ZoneActor& target, int damage);  // Defined in fights.cpp.
void KillActor(Zone& zone, ZoneActor& actor);
// Defined in ground_items.cpp.
void DropItem(Zone& zone, const MapPosition& position, int itemId, int count = 1);
