// Tests what the sample's zone server sends to its players, mainly about the actions of other players.
#include "sample/servers/zone/zone.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <list>

#include "platform/listener.h"
#include "sample/content_ids.h"
#include "sample/servers/accounts.h"
#include "shell/packet_lengths.h"
#include "tests/support/test_clock.h"
#include "world/space/packed_cells.h"

namespace {

// The zone, the listener and all clients run in one thread. Enter connects a player over loopback
// and puts them into the zone, SendPacket hands a request to the zone, and StepAndReceive brings
// the replies through the real sockets into each player's received list. A test reads that list to
// learn what a client would see, and uses GetBeing and m_zone to read or set the server's own
// state.
class ZoneTest : public testing::Test {
protected:
    // A player, with the client's end of the connection.
    struct Player {
        Peer peer;
        platform::Socket client;
        // Is null until Enter has logged the player in, so Id must not be called earlier.
        SampleAccount* account = nullptr;
        // Holds one whole packet per element, in order of arrival. Nothing clears it, so
        // HasReceived and Count also see the packets from the player's arrival.
        std::vector<std::vector<std::uint8_t>> received;
        // Is updated only by StepAndReceive, so the end of a connection shows after the next round
        // at the earliest.
        bool isConnected = true;

        std::uint32_t Id() const { return account->id; }
        // Compares all bytes, so the id and every field must match. The parameter can take a chain
        // such as PacketWriter(id).U8(2), because the chained call returns a reference to the
        // writer.
        bool HasReceived(PacketWriter& packet) const {
            const auto bytes = packet.Get();
            return std::ranges::any_of(received, [&](const auto& h) { return std::ranges::equal(h, bytes); });
        }
        // The id is in the first two bytes, with the low byte first: 0x34 0x12 gives 0x34 + 256 *
        // 0x12 = 0x1234.
        auto Count(PacketId id) const {
            return std::ranges::count_if(received, [id](const auto& h) { return h[0] + 256 * h[1] == id; });
        }
    };

    // Port 0 lets the system choose a free port, which Enter then asks the listener for. If
    // opening fails, the ASSERT keeps the test's body from running.
    void SetUp() override { ASSERT_TRUE(m_listener.Open(0)); }

    // Returns when the player is on the map and has received the first packets. Players who
    // entered earlier receive the news of the arrival in the same round. Entering again with the
    // same name uses the same account.
    Player& Enter(const char* account) {
        Player& player = m_players.emplace_back();
        // Both ends belong to this thread, so neither may block while it waits for the other. The
        // first loop polls the client until the listener has a connection, and the second goes on
        // until the client no longer connects.
        player.client.Connect("127.0.0.1", m_listener.Port());
        while (!m_listener.Accept(player.peer.Socket())) player.client.Poll();
        while (player.client.Poll() == platform::Socket::State::Connecting) continue;
        player.account = m_accounts.LogInOrRegister(account, "secret");
        // The actor must exist before the client reports that it has loaded the map, so this call
        // comes before the packet.
        m_zone.Enter(player.peer, *player.account, player.account->characters[0]);
        SendPacket(player, PacketWriter(kAskMapLoaded));
        return player;
    }
    // Handles a packet of this player. Then all players receive what has happened.
    void SendPacket(Player& player, PacketWriter& packet) {
        // The request doesn't travel through the client's socket, so the zone has handled it when
        // this call returns. Only the replies use the connection.
        m_zone.OnPacket(player.peer, packet.Get());
        StepAndReceive();
    }
    // Takes a writer without chained calls, such as PacketWriter(kAskMapLoaded), which is a
    // temporary and can't bind to the other overload's reference. Inside, the named parameter is
    // an lvalue, so this calls the other overload and not itself.
    void SendPacket(Player& player, PacketWriter&& packet) { SendPacket(player, packet); }
    // The zone's step comes first, so that its packets are delivered in the same round.
    void StepAndReceive() {
        m_zone.Step();
        for (Player& player : m_players) StepAndReceive(player);
    }
    // The player must be in the zone, because the result of Find is dereferenced at once. Two
    // Players with the same account get the same actor.
    ZoneActor& GetBeing(const Player& player) { return *m_zone.Find(player.account->id); }
    // The member pointer serves as the predicate, so this finds the first actor whose kind isn't
    // 0. The zone must contain one.
    ZoneActor& FindMonster() { return *std::ranges::find_if(m_zone.GetActors(), &ZoneActor::kind); }

    Zone m_zone;

private:
    static void StepAndReceive(Player& player) {
        if (!player.isConnected) return;
        player.isConnected = player.peer.Poll(0);
        // There is no return after closing: the client still reads once below, so it gets what the
        // server sent before the end.
        if (!player.isConnected) player.peer.Socket().Close();
        std::vector<std::uint8_t> bytes(1 << 16);
        const int size = player.client.Receive(bytes.data(), bytes.size());
        // A negative result becomes an empty buffer, so a round without data adds nothing.
        bytes.resize(std::max(size, 0));
        // Each pass cuts one packet off the front. If 10 bytes arrive with packets of 4 and 6
        // bytes, received gets two elements.
        while (const auto length = ReadPacketSize(bytes)) {
            // A length of 0 would never shorten the buffer, so the loop wouldn't end. A length
            // beyond the received bytes would put the end iterator outside of the buffer.
            if (*length == 0 || *length > bytes.size()) break;
            const auto end = bytes.begin() + static_cast<std::ptrdiff_t>(*length);
            player.received.emplace_back(bytes.begin(), end);
            bytes.erase(bytes.begin(), end);
        }
    }

    platform::Listener m_listener;
    SampleAccounts m_accounts;
    // A list never moves its elements. The references from Enter and the actors' pointers to the
    // peers stay valid when more players enter, which a vector wouldn't guarantee.
    std::list<Player> m_players;
};

}  // namespace

// Both players have the same account and so the same actor. The first client must be told the
// reason before its connection ends, and the actor must then belong to the second connection.
TEST_F(ZoneTest, SecondLoginDisconnectsTheFirst) {
    Player& first = Enter("twins");
    const Player& second = Enter("twins");
    EXPECT_TRUE(first.HasReceived(PacketWriter(kTellDisconnect).U8(2)));
    StepAndReceive();
    EXPECT_FALSE(first.isConnected);
    EXPECT_TRUE(second.isConnected);
    EXPECT_EQ(GetBeing(second).peer, &second.peer);
}

// The equipment and both companions must outlast the time between Leave and the next Enter. The
// second half then ends the mercenary's contract, which must remove only that companion's actor
// and tell the player once.
TEST_F(ZoneTest, RestoresEquipmentAndCompanionsAtTheNextLogin) {
    constexpr int kMercenary = 4, kHomunculus = 3;
    Player& leaver = Enter("leaver");
    const auto& items = GetInventory(GetBeing(leaver)).items;
    const auto shield = std::ranges::find(items, kBuckler, &SampleItem::itemId);
    // The request names the shield by its index in the inventory and not by its item id.
    SendPacket(leaver, PacketWriter(kAskWear).U16(shield->index).U16(32));
    for (const int wish : {kHomunculus, kMercenary})
        SendPacket(leaver, PacketWriter(kAskAnswer).U32(kAnimalKeeper).U8(wish));
    m_zone.Leave(leaver.peer);
    StepAndReceive();

    const Player& back = Enter("leaver");
    // The field holds two numbers of 16 bits. The shield's item id is the upper one, and the lower
    // one is 0.
    EXPECT_TRUE(back.HasReceived(
        PacketWriter(kTellAppearanceV2).U32(back.Id()).U8(kAppearanceWeapon).U32(kBuckler << 16)));
    EXPECT_NE(FindCompanion(m_zone, GetBeing(back), CompanionType::Homunculus), nullptr);
    EXPECT_NE(FindCompanion(m_zone, GetBeing(back), CompanionType::Mercenary), nullptr);

    // The id is read now, because the actor is gone after the contract, while the packet about its
    // end still names it.
    const int mercenary = FindCompanion(m_zone, GetBeing(back), CompanionType::Mercenary)->id;
    // The time 1 has long passed, so the next step ends the contract.
    GetSheet(GetBeing(back)).contractEnd = 1;
    StepAndReceive();
    EXPECT_TRUE(back.HasReceived(PacketWriter(kTellVanish).U32(mercenary).U8(kHasDied)))
        << "the mercenary leaves after the contract";
    EXPECT_EQ(FindCompanion(m_zone, GetBeing(back), CompanionType::Mercenary), nullptr);
    EXPECT_EQ(back.Count(kTellMessage), 1) << "the player gets a message about the end of the contract";
}

TEST_F(ZoneTest, ActorsDontShareACell) {
    Player &walker = Enter("walker"), &other = Enter("other");
    // The other player stands on the cell where the walker will restart, so the zone must choose a
    // cell beside it, at distance 1.
    GetBeing(other).position = GetBeing(walker).home;
    GetBeing(walker).pose = Pose::IsDead;
    SendPacket(walker, PacketWriter(kAskRestart).U8(0));
    EXPECT_EQ(DistanceBetween(GetBeing(walker).position.cell, GetBeing(other).position.cell), 1);
    // The walker's client hasn't sent kAskMapLoaded since the restart, so this request still
    // refers to the old place.
    SendPacket(walker, PacketWriter(kAskWalk).Bytes(PackCellDir(60, 50, 0)));
    EXPECT_TRUE(GetBeing(walker).walk.path.IsEmpty())
        << "a walk request from before the map change is ignored";

    for (const int wish : {3, 4}) SendPacket(walker, PacketWriter(kAskAnswer).U32(kAnimalKeeper).U8(wish));
    std::vector<Cell> ends;
    for (const CompanionType type : {CompanionType::Homunculus, CompanionType::Mercenary}) {
        const ZoneActor* companion = FindCompanion(m_zone, GetBeing(walker), type);
        SendPacket(walker, PacketWriter(kAskCompanionReturn).U32(companion->id));
        // A companion that still walks is judged by its destination, because its present cell will
        // change. One at rest is judged by the cell where it stands. Both return to the same
        // owner, so they could easily choose the same cell.
        ends.push_back(companion->walk.path.IsEmpty() ? companion->position.cell : companion->walk.to);
    }
    EXPECT_NE(ends[0], ends[1]);
}

// Each of the three whispers is confirmed, but the neighbour answers only the first. If a client
// replied automatically to each answer, the two would otherwise write to each other without end.
TEST_F(ZoneTest, NeighbourDoesntAnswerEachAutoReply) {
    Player& player = Enter("chatty");
    for (int i = 0; i < 3; ++i)
        SendPacket(player, PacketWriter(kAskWhisper).FixedText(kNeighbourName, 24).Text("I am away."));
    EXPECT_EQ(player.Count(kTellWhisperResult), 3);
    EXPECT_EQ(player.Count(kTellWhisper), 1);
}

// For events that have never happened, the server stores the time 0. In these tests, the clock has passed
// half of its range of 32 bits, so 0 looks like a time in the future. The events must still be able to
// happen.
class LateZoneTest : TestClock, public ZoneTest {
protected:
    // The clock starts 65536 ms after half of its range, about 25 days. As a signed number of 32
    // bits, the time since 0 is then -2147418112, so it seems negative. TestClock is the first
    // base, so the clock is set before ZoneTest creates the zone.
    LateZoneTest() : TestClock(0x80010000) {}
};

// Checks two events that depend on such times: the neighbour's answer to a whisper and the
// recovery of SP.
TEST_F(LateZoneTest, StillWorksAfterWeeks) {
    Player& player = Enter("late");
    CHARACTER_INFO& character = player.account->characters[0];
    character.sp = 1;
    // The step within Enter may already have changed the condition, so it gets its initial values
    // again. The one step within the next SendPacket must then raise SP from 1 to 2.
    GetBeing(player).condition = {};
    SendPacket(player, PacketWriter(kAskWhisper).FixedText(kNeighbourName, 24).Text("I am here."));
    EXPECT_EQ(player.Count(kTellWhisper), 1);
    EXPECT_EQ(character.sp, 2);
}

// One player acts and the other watches. Each part changes something about the first player and
// checks what the second one receives.
TEST_F(ZoneTest, InformsOtherPlayersOfChanges) {
    Player &player = Enter("player"), &other = Enter("other");
    const std::string name = GetBeing(player).name;

    SendPacket(player, PacketWriter(kAskFoundParty).FixedText("Oaks", 24).U8(0).U8(0));
    // Builds the expected packet with the player's names. FixedText returns a reference to the
    // local writer, but the lambda's return type is a value, so the caller gets a copy.
    const auto names = [&](const char* party, const char* guild, const char* position) {
        PacketWriter packet(kTellActorFullName);
        packet.U32(player.Id()).FixedText(name, 24).FixedText(party, 24);
        return packet.FixedText(guild, 24).FixedText(position, 24);
    };
    PacketWriter inParty = names("Oaks", "", ""), alone = names("", "", "");
    EXPECT_TRUE(other.HasReceived(inParty));
    SendPacket(player, PacketWriter(kAskLeaveParty).Skip(0));
    EXPECT_TRUE(other.HasReceived(alone));

    SendPacket(player, PacketWriter(kAskFoundGuild).U32(0).FixedText("Elms", 24));
    SendPacket(other, PacketWriter(kAskFoundGuild).U32(0).FixedText("Firs", 24));
    SendPacket(player, PacketWriter(kAskAlliance).U32(other.Id()));
    SendPacket(other, PacketWriter(kAskAnswerAlliance).U32(player.Id()).U32(1));
    // The id is read before the guild is broken up, because afterwards the player has no guild to
    // look it up from.
    const int elms = FindGuild(m_zone, GetBeing(player))->id;
    SendPacket(player, PacketWriter(kAskBreakUpGuild).FixedText("Elms", 40));
    EXPECT_TRUE(other.HasReceived(PacketWriter(kTellRelationEnded).U32(elms).U32(kAlliance)));

    // The actor is gone after Leave, so the character's id is read here, just as the name was
    // copied at the start. The zone must still be able to name this character when asked.
    const std::uint32_t characterId = GetBeing(player).characterId;
    SendPacket(player, PacketWriter(kAskExchange).U32(other.Id()));
    // The partner leaves between the request and the answer, so the answer refers to a player who
    // is no longer in the zone.
    m_zone.Leave(player.peer);
    SendPacket(other, PacketWriter(kAskAnswerExchange).U8(3));
    EXPECT_TRUE(other.HasReceived(PacketWriter(kTellExchangeAnswerV2).U8(1).U32(0).U16(0)))
        << "the partner has left the game";
    SendPacket(other, PacketWriter(kAskCharacterName).U32(characterId));
    EXPECT_TRUE(other.HasReceived(PacketWriter(kTellCharacterName).U32(characterId).FixedText(name, 24)));
}

// Raising the first skill uses up the only point. The server must still send the next skill again,
// with level 0 and marked as raisable, because the mark depends on the requirement and not on the
// points.
TEST_F(ZoneTest, LastSkillPointUnlocksTheNextSkill) {
    constexpr int kSpark = 20, kStarfall = 83, kCost = 5, kRange = 9, kCanBeRaised = 1;
    Player& player = Enter("student");
    GetSheet(GetBeing(player)).skillPoints = 1;
    SendPacket(player, PacketWriter(kAskRaiseSkill).U16(kSpark));
    EXPECT_TRUE(player.HasReceived(
        PacketWriter(kTellSkillLevel).U16(kStarfall).U16(0).U16(kCost).U16(kRange).U8(kCanBeRaised)))
        << "its requirement is no longer missing, even if there are no points left to learn it";
}

// The mercenary strikes the blow, but the kill must count for its owner, both in the hunt and as
// experience.
TEST_F(ZoneTest, CompanionHuntsForItsOwner) {
    constexpr int kMercenary = 4;
    Player& player = Enter("hunter");
    SendPacket(player, PacketWriter(kAskAnswer).U32(kAnimalKeeper).U8(kMercenary));
    CharacterSheet& sheet = GetSheet(GetBeing(player));
    sheet.hunt.isOn = true;
    auto& actors = m_zone.GetActors();
    // Searches by the job, because FindMonster would return the first monster of whatever sort.
    ZoneActor& hare =
        *std::ranges::find(actors, kHare, [](const ZoneActor& actor) { return actor.look.job; });
    // The damage equals all of the hare's HP, so a single blow kills it.
    ApplyDamage(m_zone, *FindCompanion(m_zone, GetBeing(player), CompanionType::Mercenary), hare,
                hare.fight.hp);
    EXPECT_EQ(sheet.hunt.hunted, 1);
    EXPECT_GT(player.account->characters[0].baseExp, 0);
}

// The guide gets the same wish twice. While the buying store is open, nothing may come of it.
// After the store is closed, the player may open a shop, so the count goes from 0 to 1.
TEST_F(ZoneTest, PlayerCanOpenOnlyOneShop) {
    constexpr int kOpenShop = 2;
    Player& player = Enter("buyer");
    // The player gets a cart, so that a missing one can't be the reason for the refusal.
    GetSheet(GetBeing(player)).hasCart = true;
    PacketWriter store(kAskOpenBuyingStore);
    SendPacket(player, store.U32(10).U8(1).FixedText("Clovers", 80).U16(kClover).U16(1).U32(5));
    SendPacket(player, PacketWriter(kAskAnswer).U32(kGuide).U8(kOpenShop));
    EXPECT_EQ(player.Count(kTellMayOpenShop), 0);
    SendPacket(player, PacketWriter(kAskCloseBuyingStore));
    SendPacket(player, PacketWriter(kAskAnswer).U32(kGuide).U8(kOpenShop));
    EXPECT_EQ(player.Count(kTellMayOpenShop), 1);
}

TEST_F(ZoneTest, PlayerLearnsOfStatusesThatEndWhileAMapLoads) {
    constexpr int kPoisoned = 900, kBlessed = 10;
    Player& player = Enter("patient");
    ZoneActor& patient = GetBeing(player);
    PoisonActor(m_zone, patient);
    BlessActor(m_zone, patient, 1);
    WarpPlayer(m_zone, patient, patient.home);
    // Both statuses now end at the present moment, so the next step ends them. The warp comes
    // first, so this happens before the client reports the new map. Without a packet about it, the
    // client would go on showing them.
    patient.condition.poisonedUntil = patient.condition.blessedUntil = timeGetTime();
    StepAndReceive();
    SendPacket(player, PacketWriter(kAskMapLoaded));
    for (const int status : {kPoisoned, kBlessed})
        EXPECT_TRUE(player.HasReceived(PacketWriter(kTellStatus).U16(status).U32(player.Id()).U8(0)))
            << status;
}

// Of 3 apples that weigh 20 each, the buyer takes 2. One stays in the cart, whose weight falls
// from 60 to 20, and the seller's client must learn this although only the buyer has acted.
TEST_F(ZoneTest, SellerGetsTheNewCartWeight) {
    constexpr int kAppleWeight = 20;
    Player &seller = Enter("seller"), &buyer = Enter("buyer");
    GetSheet(GetBeing(seller)).hasCart = true;
    // The item's index in the cart identifies it in both the seller's and the buyer's request.
    const int index = GetCart(GetBeing(seller)).Add(kApple, 3).index;
    SendPacket(seller, PacketWriter(kAskOpenShop).FixedText("Apples", 80).U8(1).U16(index).U16(3).U32(5));
    SendPacket(buyer, PacketWriter(kAskBuyFromShop).U32(seller.Id()).U32(0).U16(2).U16(index));
    PacketWriter counts(kTellCartCounts);
    EXPECT_TRUE(seller.HasReceived(counts.U16(1).U16(100).U32(kAppleWeight).U32(80000)));
}

TEST_F(ZoneTest, OverweightPlayerCantAttack) {
    constexpr int kTooMuch = 307;
    Player& player = Enter("porter");
    // This many swords take the player over the weight limit. They are added on the server
    // directly, without any packets.
    for (int i = 0; i < 40; ++i) GetInventory(GetBeing(player)).Add(kSword, 1);
    SendPacket(player, PacketWriter(kAskAct).U32(FindMonster().id).U8(7));
    EXPECT_TRUE(player.HasReceived(PacketWriter(kTellMessage).U16(kTooMuch)));
    // A refused attack must not leave a target behind, or the player could begin to attack in a
    // later step.
    EXPECT_EQ(GetBeing(player).fight.targetId, 0);
}

// The parts build on each other: the poses, positions and targets that one part leaves are the
// start of the next, so their order matters.
TEST_F(ZoneTest, FightersDoWhatTheirClientsShow) {
    constexpr int kMending = 21, kSpark = 20, kNotYet = 4;
    Player& player = Enter("fighter");
    ZoneActor &fighter = GetBeing(player), &monster = FindMonster();
    // The monster stands 3 cells away and the attack range is 1, so the first attack must be
    // refused as out of reach.
    monster.position = {fighter.position.map, {fighter.position.cell.x + 3, fighter.position.cell.y}};
    EXPECT_TRUE(player.HasReceived(PacketWriter(kTellAttackRange).U16(1)));

    SendPacket(player, PacketWriter(kAskAct).U32(monster.id).U8(kAttackOn));
    EXPECT_EQ(player.Count(kTellOutOfReach), 1);
    // The refused request has set no target, so the test sets one, which sitting down must then
    // clear.
    fighter.fight.targetId = monster.id;
    SendPacket(player, PacketWriter(kAskAct).U32(0).U8(kSitDown));
    EXPECT_EQ(fighter.fight.targetId, 0);
    // The fighter still sits because of the last request, so the hit has a pose to change.
    ApplyDamage(m_zone, monster, fighter, 1);
    EXPECT_EQ(fighter.pose, Pose::Stands) << "a hit makes a sitting player stand up";

    ASSERT_TRUE(WalkTo(m_zone, monster, {fighter.position.cell.x + 1, fighter.position.cell.y}));
    // No step has run since the monster began to walk, so its path isn't empty yet and only the
    // hit can clear it.
    AttackWithSkill(m_zone, fighter, {.skillId = kSpark, .level = 1, .targetId = monster.id, .cell = {}});
    EXPECT_TRUE(monster.walk.path.IsEmpty()) << "a hit stops the monster";

    GetSheet(fighter).skills = {{kMending, 1}, {kSpark, 1}};
    fighter.fight.targetId = monster.id;
    // The second skill follows at once, before the player may use another one, so it's refused.
    // Neither the healing nor the refusal may clear the target.
    for (const int skill : {kMending, kSpark})
        SendPacket(player, PacketWriter(kAskSkillOnActor).U16(1).U16(skill).U32(player.Id()));
    EXPECT_EQ(fighter.fight.targetId, monster.id) << "the player continues the attack after healing";
    EXPECT_TRUE(player.HasReceived(PacketWriter(kTellSkillFailed).U16(kSpark).U32(0).U8(0).U8(kNotYet)));
    SendPacket(player, PacketWriter(kAskAct).U32(0).U8(kSitDown));
    EXPECT_EQ(fighter.spell.skillId, 0)
        << "no spell is pending, because its pose would make the player stand";

    fighter.pose = Pose::Stands;
    // The spell is due at once, but its target dies before the step that would cast it. The spell
    // must notice this, or the monster's death would be announced twice.
    fighter.spell = {.skillId = kSpark, .level = 1, .targetId = monster.id, .cell = {}, .due = timeGetTime()};
    KillActor(m_zone, monster);
    StepAndReceive();
    EXPECT_EQ(player.Count(kTellVanish), 1) << "the dead monster can't die again";
}

// The server knows of an arrival before the clients have shown it. An attack right afterwards must
// wait for 100 ms, and the clients must get the cell in which the player acts. The test clock
// stands still unless the test moves it.
TEST_F(LateZoneTest, ActionsAfterArrivalWaitForTheClient) {
    constexpr int kClientDelay = 100;
    Player& player = Enter("runner");
    ZoneActor &runner = GetBeing(player), &monster = FindMonster();
    // Walks to a cell nearby and moves the clock by 1 ms per round. It ends with the step in which
    // the path becomes empty, so no time has passed since the arrival. A failed ASSERT leaves only
    // this lambda and not the test.
    const auto arrive = [&] {
        ASSERT_TRUE(WalkTo(m_zone, runner, FindFreeCellBeside(m_zone, runner.position)));
        // The leading :: is needed because LateZoneTest inherits TestClock privately. Without it,
        // the name would be looked up in the base class, where a derived test may not use it.
        for (; !runner.walk.path.IsEmpty(); StepAndReceive()) ++::TestClock::now;
    };
    arrive();
    SendPacket(player, PacketWriter(kAskAct).U32(0).U8(kSitDown));
    EXPECT_EQ(player.Count(kTellStop), 1) << "the clients get the cell in which the player sits";

    runner.pose = Pose::Stands;
    arrive();
    // The monster stops and is put beside the runner, so the attack is within reach and only the
    // delay can hold it back.
    monster.walk = {};
    monster.position = {runner.position.map, FindFreeCellBeside(m_zone, runner.position)};
    SendPacket(player, PacketWriter(kAskAct).U32(monster.id).U8(kAttackOn));
    // A click always means at least one attack, even if the button is released at once.
    SendPacket(player, PacketWriter(kAskStopAttack));
    EXPECT_EQ(monster.fight.hp, monster.fight.maxHp)
        << "the attack waits until the clients show the player's arrival";
    ::TestClock::now += kClientDelay;
    StepAndReceive();
    EXPECT_LT(monster.fight.hp, monster.fight.maxHp);
    // The request to stop came before the blow. It must not cancel that blow, but it must prevent
    // any further one.
    EXPECT_EQ(runner.fight.targetId, 0);
    EXPECT_EQ(player.Count(kTellStop), 2) << "all clients get the position from which the player attacks";
}

TEST_F(ZoneTest, DeathCancelsATrade) {
    constexpr int kYes = 3;
    Player &first = Enter("first"), &second = Enter("second");
    const auto ask = [&](Player& who, const Player& whom) {
        SendPacket(who, PacketWriter(kAskExchange).U32(whom.Id()));
    };
    // Each player asks the other, and then both agree. This must lead to a single trade, with one
    // answer for each client.
    ask(first, second);
    ask(second, first);
    for (Player* player : {&first, &second}) SendPacket(*player, PacketWriter(kAskAnswerExchange).U8(kYes));
    EXPECT_EQ(GetBeing(first).exchange.partnerId, GetBeing(second).id);
    for (const Player* player : {&first, &second}) EXPECT_EQ(player->Count(kTellExchangeAnswerV2), 1);

    // Only one of the two dies, but the trade must end on both sides, with one notice for each
    // client.
    KillActor(m_zone, GetBeing(second));
    StepAndReceive();
    for (const Player* player : {&first, &second}) {
        EXPECT_EQ(player->Count(kTellExchangeCancelled), 1);
        EXPECT_EQ(GetBeing(*player).exchange.partnerId, 0);
    }
    ask(first, second);
    EXPECT_EQ(second.Count(kTellExchangeAskedV2), 1) << "a dead player can't trade";
}

TEST_F(ZoneTest, SendsRefusalsAndNotices) {
    Player &player = Enter("player"), &other = Enter("other");
    // The names are copied, because one of them is still needed after its player has left.
    const std::string name = GetBeing(player).name, othersName = GetBeing(other).name;

    SendPacket(player, PacketWriter(kAskOpenRoom).U16(5).U8(1).FixedText("", 8).Text("Old"));
    SendPacket(player, PacketWriter(kAskChangeRoom).U16(5).U8(1).FixedText("", 8).Text("New"));
    EXPECT_EQ(player.Count(kTellRoomTitle), 2) << "the owner sees the room's title, too";

    SendPacket(player, PacketWriter(kAskFoundParty).FixedText("Oaks", 24).U8(0).U8(0));
    // The id is read while the party exists. Its only member then leaves, so the other player
    // accepts an invitation to a party that is gone.
    const int party = FindParty(m_zone, GetBeing(player))->id;
    SendPacket(player, PacketWriter(kAskLeaveParty).Skip(0));
    SendPacket(other, PacketWriter(kAskAnswerParty).U32(party).U8(1));
    EXPECT_TRUE(other.HasReceived(PacketWriter(kTellPartyAnswerV2).FixedText(othersName, 24).U32(0)));
    // No guild has been founded yet, so the party's id can't belong to one.
    SendPacket(other, PacketWriter(kAskAnswerGuild).U32(party).U32(1));
    EXPECT_TRUE(other.HasReceived(PacketWriter(kTellGuildAnswer).U8(0))) << "there is no guild with this id";

    SendPacket(player, PacketWriter(kAskFoundGuild).U32(0).FixedText("Elms", 24));
    const int guild = FindGuild(m_zone, GetBeing(player))->id;
    SendPacket(player,
               PacketWriter(kAskChangeGuildNotice).U32(guild).FixedText("Welcome", 60).FixedText("!", 120));
    SendPacket(other, PacketWriter(kAskAnswerGuild).U32(guild).U32(1));
    // Joining has already brought the notice. A further report of a loaded map must not bring it
    // again.
    SendPacket(other, PacketWriter(kAskMapLoaded));
    EXPECT_EQ(other.Count(kTellGuildNotice), 1) << "the notice is sent once, and not on every map";
    // With a founder of level 1, the average is (1 + 24) / 2 = 12 in whole numbers, which fits
    // into the single byte that is checked below.
    other.account->characters[0].baseLevel = 24;
    StepAndReceive();
    SendPacket(other, PacketWriter(kAskGuildPage).U32(0));
    // The byte offset of the average level in the packet with the guild's record. That packet is the last but
    // one, because the packet with the guild's relations follows it.
    constexpr std::size_t kAverageLevel = 18;
    EXPECT_EQ(other.received.end()[-2][kAverageLevel], 12);

    m_zone.Leave(player.peer);
    // The receiver has no actor in the zone now, so the server must find the character by name
    // alone.
    SendPacket(other, PacketWriter(kAskSendMail).FixedText(name, 24).FixedText("Hello", 40).U8(1).Text("!"));
    EXPECT_TRUE(other.HasReceived(PacketWriter(kTellMailSent).U8(0)))
        << "the mail waits until its receiver returns";
}
