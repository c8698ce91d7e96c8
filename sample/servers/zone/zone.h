// The zone server of the sample game: its maps, who is on them, and what they do. Each subject ("walks",
// "fights") has a file of its own, with a table of the packets that it answers. A new one is declared at the
// end of this header and listed in zone.cpp.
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
    std::uint32_t goneAt;  // milliseconds
};

class Zone {
public:
    Zone();

    void Enter(Peer& peer, SampleAccount& account, const CHARACTER_INFO& character);
    void Leave(const Peer& peer);
    void OnPacket(const Peer& peer, std::span<const std::uint8_t> packet);
    void Step();  // the time goes on

    ZoneActor& Add(ZoneActor actor);
    ZoneActor* Find(int id);
    std::list<ZoneActor>& GetActors() { return m_actors; }
    std::list<GroundItem>& GetGroundItems() { return m_items; }
    int MakeId() { return ++m_lastId; }

    // To one player, or to all on the actor's map. `isForItself`: to its own player, too.
    static void Send(const ZoneActor& player, PacketWriter& packet);
    void SendToMapOf(const ZoneActor& actor, PacketWriter& packet, bool isForItself = true);
    void SendToMap(const std::string& map, PacketWriter& packet);

    std::map<std::uint32_t, std::string> characterNames;  // of all who have been here, by their id
    std::map<int, SampleRoom> rooms;                      // by their id
    SocialGroups groups;
    std::map<std::string, Mailbox> mailboxes;  // by their owner's name
    std::list<Auction> auctions;

    std::function<void(const std::string&)> logEvent = [](const std::string&) {};  // what players do

private:
    std::list<ZoneActor> m_actors;  // an actor stays where it is in memory
    std::list<GroundItem> m_items;
    int m_lastId = 200000;  // above those of accounts
};

// A packet of a client. The reader stands behind its id and, where it tells one, its length.
struct ZonePacket {
    PacketId id;
    void (*handler)(Zone&, ZoneActor& player, ByteReader&);
};
struct ZoneHandlers {
    std::span<const ZonePacket> packets{};
    void (*open)(Zone&) = nullptr;                     // once
    void (*step)(Zone&) = nullptr;                     // every few milliseconds
    void (*onMapLoaded)(Zone&, ZoneActor&) = nullptr;  // a player has loaded his map
    void (*onLeaveGame)(Zone&, ZoneActor&) = nullptr;  // he has left the game, and is about to vanish
};
// The client has subjects, too, and the journeys are one program with both: no two may share a name.
extern const ZoneHandlers kZoneVisibilityHandlers;
extern const ZoneHandlers kZoneMovementHandlers;
extern const ZoneHandlers kZonePlayerStatHandlers;
extern const ZoneHandlers kZoneSkillHandlers;  // of skills
extern const ZoneHandlers kZoneShortcutHandlers;
extern const ZoneHandlers kZoneChatHandlers;
extern const ZoneHandlers kZoneChatRoomHandlers;  // to chat in
extern const ZoneHandlers kZoneFightHandlers;
extern const ZoneHandlers kZoneCastingHandlers;
extern const ZoneHandlers kZoneStatusHandlers;  // blessed, poisoned
extern const ZoneHandlers kZoneMonsterHandlers;
extern const ZoneHandlers kZoneGroundItemHandlers;  // on the ground
extern const ZoneHandlers kZoneLeavingHandlers;
extern const ZoneHandlers kZoneInventoryHandlers;
extern const ZoneHandlers kZoneNeighbourHandlers;
extern const ZoneHandlers kZoneNpcHandlers;
extern const ZoneHandlers kZoneInnkeeperHandlers;  // that the innkeeper tells
extern const ZoneHandlers kZoneQuestHandlers;
extern const ZoneHandlers kZoneNpcShopHandlers;  // of the game
extern const ZoneHandlers kZoneStorageHandlers;  // and carts
extern const ZoneHandlers kZoneExchangeHandlers;
extern const ZoneHandlers kZonePlayerShopHandlers;  // of players
extern const ZoneHandlers kZoneSmithHandlers;
extern const ZoneHandlers kZoneMailHandlers;
extern const ZoneHandlers kZoneAuctionHandlers;
extern const ZoneHandlers kZoneShopSearchHandlers;
extern const ZoneHandlers kZoneCompanionHandlers;
extern const ZoneHandlers kZoneAnimalKeeperHandlers;  // of animals
extern const ZoneHandlers kZonePetHandlers;           // that are tamed
extern const ZoneHandlers kZoneServantHandlers;
extern const ZoneHandlers kZonePartyHandlers;
extern const ZoneHandlers kZoneGuildHandlers;
extern const ZoneHandlers kZoneGuildPageHandlers;
extern const ZoneHandlers kZoneFriendHandlers;
extern const ZoneHandlers kZonePartyBookingHandlers;  // who looks for a party
extern const ZoneHandlers kZoneRankingHandlers;

// --- What subjects ask of each other

ZoneActor* FindPlayer(Zone& zone, const std::string& name);   // chat.cpp; also one whom nobody plays
SampleParty* FindParty(Zone& zone, const ZoneActor& player);  // parties.cpp
void SendNamesToMap(Zone& zone, const ZoneActor& actor);      // guilds.cpp: its own, and whom it belongs to
void SendActorTo(const ZoneActor& player, const ZoneActor& actor);  // visibility.cpp
void SendActorToMap(Zone& zone, const ZoneActor& actor);            // on its map
void SendActorStatus(Zone& zone, const ZoneActor& actor);           // poisoned, with a cart
void SendVanished(Zone& zone, const ZoneActor& actor, VanishReason how);

bool WalkTo(Zone& zone, ZoneActor& actor, const Cell& cell);  // movement.cpp: false when no way leads there
bool IsStandingOnClients(const ZoneActor& actor);  // by clients: they see him arrive a little later
void StopWalking(Zone& zone, ZoneActor& actor);
void TurnTo(ZoneActor& actor, const Cell& cell);  // clients see it by what he does there
void WarpPlayer(Zone& zone, ZoneActor& player, const MapPosition& position);
int DistanceBetween(const Cell& a, const Cell& b);
Cell FindFreeCellBeside(Zone& zone, const MapPosition& position);  // where nobody stands yet
Cell FindCellWithoutPlayer(Zone& zone,
                           const MapPosition& position);  // the place itself, or beside who is there

void SendHp(const ZoneActor& player);               // player_stats.cpp: what is left of his strength
bool SpendSp(const ZoneActor& player, int amount);  // false: he has too little
void ApplyDamage(Zone& zone, ZoneActor& attacker, ZoneActor& target, int damage);  // fights.cpp
void KillActor(Zone& zone, ZoneActor& actor);
void DropItem(Zone& zone, const MapPosition& position, int itemId, int count = 1);  // ground_items.cpp
