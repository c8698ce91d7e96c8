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
#include "sample/servers/zone/being.h"
#include "sample/servers/zone/fellows.h"
#include "sample/servers/zone/services.h"
#include "shell/packet_words.h"
#include "shell/packet_writer.h"

struct CHARACTER_INFO;
struct SampleAccount;

struct GroundItem {
    int id;
    int itemId;
    int count;
    Place place;
    std::uint32_t goneAt;  // milliseconds
};

class Zone {
public:
    Zone();

    void Enter(Peer& peer, SampleAccount& account, const CHARACTER_INFO& character);
    void Leave(const Peer& peer);
    void OnPacket(const Peer& peer, std::span<const std::uint8_t> packet);
    void Step();  // the time goes on

    Being& Add(Being being);
    Being* Find(int id);
    std::list<Being>& Beings() { return m_beings; }
    std::list<GroundItem>& Items() { return m_items; }
    int NextId() { return ++m_lastId; }

    // To one player, or to all on the being's map. `isForItself`: to its own player, too.
    static void Tell(const Being& player, PacketWriter& packet);
    void TellAround(const Being& being, PacketWriter& packet, bool isForItself = true);
    void TellMap(const std::string& map, PacketWriter& packet);

    std::map<std::uint32_t, std::string> characterNames;  // of all who have been here, by their id
    std::map<int, SampleRoom> rooms;                      // by their id
    Fellows fellows;
    std::map<std::string, Mailbox> mailboxes;  // by their owner's name
    std::list<Auction> auctions;

    std::function<void(const std::string&)> tell = [](const std::string&) {};  // what players do

private:
    std::list<Being> m_beings;  // a being stays where it is in memory
    std::list<GroundItem> m_items;
    int m_lastId = 200000;  // above those of accounts
};

// A packet of a client. The reader stands behind its id and, where it tells one, its length.
struct ZonePacket {
    PacketId id;
    void (*handler)(Zone&, Being& player, ByteReader&);
};
struct ZoneSubject {
    std::span<const ZonePacket> packets{};
    void (*open)(Zone&) = nullptr;            // once
    void (*step)(Zone&) = nullptr;            // every few milliseconds
    void (*arrive)(Zone&, Being&) = nullptr;  // a player has loaded his map
    void (*leave)(Zone&, Being&) = nullptr;   // he has left the game, and is about to vanish
};
// The client has subjects, too, and the journeys are one program with both: no two may share a name.
extern const ZoneSubject kSightSubject;
extern const ZoneSubject kWalksSubject;
extern const ZoneSubject kNumbersSubject;
extern const ZoneSubject kLearningSubject;  // of skills
extern const ZoneSubject kShortcutsSubject;
extern const ZoneSubject kTalkSubject;
extern const ZoneSubject kRoomsSubject;  // to chat in
extern const ZoneSubject kFightsSubject;
extern const ZoneSubject kSpellsSubject;
extern const ZoneSubject kBlessingsSubject;  // blessed, poisoned
extern const ZoneSubject kMonstersSubject;
extern const ZoneSubject kItemsSubject;  // on the ground
extern const ZoneSubject kWaysOutSubject;
extern const ZoneSubject kBagsSubject;
extern const ZoneSubject kNeighbourSubject;
extern const ZoneSubject kResidentsSubject;
extern const ZoneSubject kStoriesSubject;  // that the innkeeper tells
extern const ZoneSubject kErrandsSubject;
extern const ZoneSubject kShopsSubject;    // of the game
extern const ZoneSubject kStorageSubject;  // and carts
extern const ZoneSubject kTradesSubject;
extern const ZoneSubject kStallsSubject;  // of players
extern const ZoneSubject kSmithSubject;
extern const ZoneSubject kMailsSubject;
extern const ZoneSubject kAuctioneerSubject;
extern const ZoneSubject kShopFinderSubject;
extern const ZoneSubject kCompanionsSubject;
extern const ZoneSubject kKeeperSubject;   // of animals
extern const ZoneSubject kAnimalsSubject;  // that are tamed
extern const ZoneSubject kServantsSubject;
extern const ZoneSubject kPartiesSubject;
extern const ZoneSubject kGuildsSubject;
extern const ZoneSubject kGuildPagesSubject;
extern const ZoneSubject kFriendshipsSubject;
extern const ZoneSubject kRecruitsSubject;  // who looks for a party
extern const ZoneSubject kFameSubject;

// --- What subjects ask of each other

Being* FindPlayer(Zone& zone, const std::string& name);   // talk.cpp; also one whom nobody plays
SampleParty* FindParty(Zone& zone, const Being& player);  // parties.cpp
void ShowNames(Zone& zone, const Being& being);           // guilds.cpp: its own, and whom it belongs to
void ShowTo(const Being& player, const Being& being);     // sight.cpp
void ShowToAll(Zone& zone, const Being& being);           // on its map
void TellStatus(Zone& zone, const Being& being);          // poisoned, with a cart
void TellVanished(Zone& zone, const Being& being, Vanishing how);

bool WalkTo(Zone& zone, Being& being, const Cell& cell);  // walks.cpp: false when no way leads there
bool IsSeenToStand(const Being& being);                   // by clients: they see him arrive a little later
void Halt(Zone& zone, Being& being);
void TurnTo(Being& being, const Cell& cell);  // clients see it by what he does there
void MoveTo(Zone& zone, Being& player, const Place& place);
int DistanceBetween(const Cell& a, const Cell& b);
Cell FindCellBeside(Zone& zone, const Place& place);         // where nobody stands yet
Cell FindCellWithoutPlayer(Zone& zone, const Place& place);  // the place itself, or beside who is there

void TellPoints(const Being& player);           // numbers.cpp: what is left of his strength
bool SpendSp(const Being& player, int amount);  // false: he has too little
void Hurt(Zone& zone, Being& attacker, Being& target, int damage);  // fights.cpp
void Die(Zone& zone, Being& being);
void Drop(Zone& zone, const Place& place, int itemId, int count = 1);  // items.cpp
