// What the sample's zone server tells its players, above all of what the others do.
#include "sample/servers/zone/zone.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <list>

#include "platform/listener.h"
#include "sample/servers/accounts.h"
#include "sample/things.h"
#include "shell/packet_lengths.h"
#include "tests/support/test_clock.h"
#include "world/space/packed_cells.h"

namespace {

class ZoneTest : public testing::Test {
protected:
    // Somebody who plays, with his client's end of the connection.
    struct Player {
        Peer peer;
        platform::Socket client;
        SampleAccount* account = nullptr;
        std::vector<std::vector<std::uint8_t>> heard;
        bool isConnected = true;

        std::uint32_t Id() const { return account->id; }
        bool Heard(PacketWriter& packet) const {
            const auto bytes = packet.Get();
            return std::ranges::any_of(heard, [&](const auto& h) { return std::ranges::equal(h, bytes); });
        }
        auto Count(PacketId id) const {
            return std::ranges::count_if(heard, [id](const auto& h) { return h[0] + 256 * h[1] == id; });
        }
    };

    void SetUp() override { ASSERT_TRUE(m_listener.Open(0)); }

    Player& Enter(const char* account) {
        Player& player = m_players.emplace_back();
        player.client.Connect("127.0.0.1", m_listener.Port());
        while (!m_listener.Accept(player.peer.Socket())) player.client.Poll();
        while (player.client.Poll() == platform::Socket::State::Connecting) continue;
        player.account = m_accounts.LogIn(account, "secret");
        m_zone.Enter(player.peer, *player.account, player.account->characters[0]);
        Ask(player, PacketWriter(kAskMapLoaded));
        return player;
    }
    // All hear at once what comes of it.
    void Ask(Player& player, PacketWriter& packet) {
        m_zone.OnPacket(player.peer, packet.Get());
        Listen();
    }
    void Ask(Player& player, PacketWriter&& packet) { Ask(player, packet); }
    void Listen() {
        m_zone.Step();
        for (Player& player : m_players) Listen(player);
    }
    Being& Of(const Player& player) { return *m_zone.Find(player.account->id); }
    Being& AnyMonster() { return *std::ranges::find_if(m_zone.Beings(), &Being::kind); }

    Zone m_zone;

private:
    static void Listen(Player& player) {
        if (!player.isConnected) return;
        player.isConnected = player.peer.Poll(0);
        if (!player.isConnected) player.peer.Socket().Close();
        std::vector<std::uint8_t> bytes(1 << 16);
        const int size = player.client.Receive(bytes.data(), bytes.size());
        bytes.resize(std::max(size, 0));
        while (const auto length = ReadPacketSize(bytes)) {
            if (*length == 0 || *length > bytes.size()) break;
            const auto end = bytes.begin() + static_cast<std::ptrdiff_t>(*length);
            player.heard.emplace_back(bytes.begin(), end);
            bytes.erase(bytes.begin(), end);
        }
    }

    platform::Listener m_listener;
    SampleAccounts m_accounts;
    std::list<Player> m_players;
};

}  // namespace

TEST_F(ZoneTest, TellsWhoeverPlaysThatAnotherLogsInWithHisAccount) {
    Player& first = Enter("twins");
    const Player& second = Enter("twins");
    EXPECT_TRUE(first.Heard(PacketWriter(kTellDisconnect).U8(2)));
    Listen();
    EXPECT_FALSE(first.isConnected);
    EXPECT_TRUE(second.isConnected);
    EXPECT_EQ(Of(second).peer, &second.peer);
}

TEST_F(ZoneTest, GivesWhoComesBackWhatHeHadWithHim) {
    constexpr int kMercenary = 4, kHomunculus = 3;
    Player& leaver = Enter("leaver");
    const auto& items = BagOf(Of(leaver)).items;
    const auto shield = std::ranges::find(items, kBuckler, &BagItem::itemId);
    Ask(leaver, PacketWriter(kAskWear).U16(shield->index).U16(32));
    for (const int wish : {kHomunculus, kMercenary})
        Ask(leaver, PacketWriter(kAskAnswer).U32(kKeeper).U8(wish));
    m_zone.Leave(leaver.peer);
    Listen();

    const Player& back = Enter("leaver");
    EXPECT_TRUE(back.Heard(PacketWriter(kTellLookV2).U32(back.Id()).U8(kLookWeapon).U32(kBuckler << 16)));
    EXPECT_NE(FindCompanion(m_zone, Of(back), CompanionType::Homunculus), nullptr);
    EXPECT_NE(FindCompanion(m_zone, Of(back), CompanionType::Mercenary), nullptr);

    const int mercenary = FindCompanion(m_zone, Of(back), CompanionType::Mercenary)->id;
    SheetOf(Of(back)).contractEnd = 1;
    Listen();
    EXPECT_TRUE(back.Heard(PacketWriter(kTellVanish).U32(mercenary).U8(kHasDied))) << "he lets him go";
    EXPECT_EQ(FindCompanion(m_zone, Of(back), CompanionType::Mercenary), nullptr);
    EXPECT_EQ(back.Count(kTellMessage), 1) << "that the contract has ended";
}

TEST_F(ZoneTest, LetsNobodyStandWhereAnotherDoes) {
    Player &walker = Enter("walker"), &other = Enter("other");
    Of(other).place = Of(walker).home;
    Of(walker).pose = Pose::IsDead;
    Ask(walker, PacketWriter(kAskRestart).U8(0));
    EXPECT_EQ(DistanceBetween(Of(walker).place.cell, Of(other).place.cell), 1);
    Ask(walker, PacketWriter(kAskWalk).Bytes(PackCellDir(60, 50, 0)));
    EXPECT_TRUE(Of(walker).walk.path.IsEmpty()) << "he clicked on the map before";

    for (const int wish : {3, 4}) Ask(walker, PacketWriter(kAskAnswer).U32(kKeeper).U8(wish));
    std::vector<Cell> ends;
    for (const CompanionType type : {CompanionType::Homunculus, CompanionType::Mercenary}) {
        const Being* companion = FindCompanion(m_zone, Of(walker), type);
        Ask(walker, PacketWriter(kAskCompanionReturn).U32(companion->id));
        ends.push_back(companion->walk.path.IsEmpty() ? companion->place.cell : companion->walk.to);
    }
    EXPECT_NE(ends[0], ends[1]);
}

TEST_F(ZoneTest, LetsTheNeighbourAnswerAnAnswerOnlyOnceInAWhile) {
    Player& player = Enter("chatty");
    for (int i = 0; i < 3; ++i)
        Ask(player, PacketWriter(kAskWhisper).FixedText(kNeighbourName, 24).Text("I am away."));
    EXPECT_EQ(player.Count(kTellWhisperResult), 3);
    EXPECT_EQ(player.Count(kTellWhisper), 1);
}

// In the upper half of its range the clock's 0 lies ahead: what has never happened yet is due all the same.
class LateZoneTest : TestClock, public ZoneTest {
protected:
    LateZoneTest() : TestClock(0x80010000) {}
};

TEST_F(LateZoneTest, IsAliveForWhoEntersAfterWeeks) {
    Player& player = Enter("late");
    CHARACTER_INFO& character = player.account->characters[0];
    character.sp = 1;
    Of(player).condition = {};
    Ask(player, PacketWriter(kAskWhisper).FixedText(kNeighbourName, 24).Text("I am here."));
    EXPECT_EQ(player.Count(kTellWhisper), 1);
    EXPECT_EQ(character.sp, 2);
}

TEST_F(ZoneTest, TellsWhatOthersDo) {
    Player &player = Enter("player"), &other = Enter("other");
    const std::string name = Of(player).name;

    Ask(player, PacketWriter(kAskFoundParty).FixedText("Oaks", 24).U8(0).U8(0));
    const auto names = [&](const char* party, const char* guild, const char* position) {
        PacketWriter packet(kTellActorFullName);
        packet.U32(player.Id()).FixedText(name, 24).FixedText(party, 24);
        return packet.FixedText(guild, 24).FixedText(position, 24);
    };
    PacketWriter inParty = names("Oaks", "", ""), alone = names("", "", "");
    EXPECT_TRUE(other.Heard(inParty));
    Ask(player, PacketWriter(kAskLeaveParty).Skip(0));
    EXPECT_TRUE(other.Heard(alone));

    Ask(player, PacketWriter(kAskFoundGuild).U32(0).FixedText("Elms", 24));
    Ask(other, PacketWriter(kAskFoundGuild).U32(0).FixedText("Firs", 24));
    Ask(player, PacketWriter(kAskAlliance).U32(other.Id()));
    Ask(other, PacketWriter(kAskAnswerAlliance).U32(player.Id()).U32(1));
    const int elms = FindGuild(m_zone, Of(player))->id;
    Ask(player, PacketWriter(kAskBreakUpGuild).FixedText("Elms", 40));
    EXPECT_TRUE(other.Heard(PacketWriter(kTellRelationEnded).U32(elms).U32(kAlliance)));

    const std::uint32_t characterId = Of(player).characterId;
    Ask(player, PacketWriter(kAskExchange).U32(other.Id()));
    m_zone.Leave(player.peer);
    Ask(other, PacketWriter(kAskAnswerExchange).U8(3));
    EXPECT_TRUE(other.Heard(PacketWriter(kTellExchangeAnswerV2).U8(1).U32(0).U16(0))) << "he has gone";
    Ask(other, PacketWriter(kAskCharacterName).U32(characterId));
    EXPECT_TRUE(other.Heard(PacketWriter(kTellCharacterName).U32(characterId).FixedText(name, 24)));
}

TEST_F(ZoneTest, TellsWhatIsLeftInTheCartOfWhoeverSells) {
    constexpr int kAppleWeight = 20;
    Player &seller = Enter("seller"), &buyer = Enter("buyer");
    SheetOf(Of(seller)).hasCart = true;
    const int index = CartOf(Of(seller)).Add(kApple, 3).index;
    Ask(seller, PacketWriter(kAskOpenShop).FixedText("Apples", 80).U8(1).U16(index).U16(3).U32(5));
    Ask(buyer, PacketWriter(kAskBuyFromShop).U32(seller.Id()).U32(0).U16(2).U16(index));
    PacketWriter counts(kTellCartCounts);
    EXPECT_TRUE(seller.Heard(counts.U16(1).U16(100).U32(kAppleWeight).U32(80000)));
}

TEST_F(ZoneTest, LetsNobodyFightWhoCarriesTooMuch) {
    constexpr int kTooMuch = 307;
    Player& player = Enter("porter");
    for (int i = 0; i < 40; ++i) BagOf(Of(player)).Add(kSword, 1);
    Ask(player, PacketWriter(kAskAct).U32(AnyMonster().id).U8(7));
    EXPECT_TRUE(player.Heard(PacketWriter(kTellMessage).U16(kTooMuch)));
    EXPECT_EQ(Of(player).fight.targetId, 0);
}

TEST_F(ZoneTest, HoldsTrueOfFightersWhatTheirClientsShow) {
    constexpr int kMending = 21, kSpark = 20, kNotYet = 4;
    Player& player = Enter("fighter");
    Being &fighter = Of(player), &monster = AnyMonster();
    monster.place = {fighter.place.map, {fighter.place.cell.x + 3, fighter.place.cell.y}};
    EXPECT_TRUE(player.Heard(PacketWriter(kTellAttackRange).U16(1)));

    Ask(player, PacketWriter(kAskAct).U32(monster.id).U8(kAttackOn));
    EXPECT_EQ(player.Count(kTellOutOfReach), 1);
    fighter.fight.targetId = monster.id;
    Ask(player, PacketWriter(kAskAct).U32(0).U8(kSitDown));
    EXPECT_EQ(fighter.fight.targetId, 0);
    Hurt(m_zone, monster, fighter, 1);
    EXPECT_EQ(fighter.pose, Pose::Stands) << "all see him flinch";

    ASSERT_TRUE(WalkTo(m_zone, monster, {fighter.place.cell.x + 1, fighter.place.cell.y}));
    StrikeBySkill(m_zone, fighter, {.skillId = kSpark, .level = 1, .targetId = monster.id, .cell = {}});
    EXPECT_TRUE(monster.walk.path.IsEmpty()) << "so does the monster";

    SheetOf(fighter).skills = {{kMending, 1}, {kSpark, 1}};
    fighter.fight.targetId = monster.id;
    for (const int skill : {kMending, kSpark})
        Ask(player, PacketWriter(kAskSkillOnActor).U16(1).U16(skill).U32(player.Id()));
    EXPECT_EQ(fighter.fight.targetId, monster.id) << "he fights on when he has mended himself";
    EXPECT_TRUE(player.Heard(PacketWriter(kTellSkillFailed).U16(kSpark).U32(0).U8(0).U8(kNotYet)));
    Ask(player, PacketWriter(kAskAct).U32(0).U8(kSitDown));
    EXPECT_EQ(fighter.spell.skillId, 0) << "its motion would make him stand";

    fighter.pose = Pose::Stands;
    fighter.spell = {.skillId = kSpark, .level = 1, .targetId = monster.id, .cell = {}, .due = timeGetTime()};
    Die(m_zone, monster);
    Listen();
    EXPECT_EQ(player.Count(kTellVanish), 1) << "nobody dies twice";
}

TEST_F(LateZoneTest, LetsWhoHasJustArrivedActWhereHisClientShowsHim) {
    constexpr int kSeenLater = 100;
    Player& player = Enter("runner");
    Being &runner = Of(player), &monster = AnyMonster();
    const auto arrive = [&] {
        ASSERT_TRUE(WalkTo(m_zone, runner, FindCellBeside(m_zone, runner.place)));
        for (; !runner.walk.path.IsEmpty(); Listen()) ++::TestClock::now;
    };
    arrive();
    Ask(player, PacketWriter(kAskAct).U32(0).U8(kSitDown));
    EXPECT_EQ(player.Count(kTellStop), 1) << "his client has him sit a step earlier";

    runner.pose = Pose::Stands;
    arrive();
    monster.walk = {};
    monster.place = {runner.place.map, FindCellBeside(m_zone, runner.place)};
    Ask(player, PacketWriter(kAskAct).U32(monster.id).U8(kAttackOn));
    Ask(player, PacketWriter(kAskStopAttack));  // a click, however long, is for one blow at least
    EXPECT_EQ(monster.fight.hp, monster.fight.maxHp) << "he is still seen on his way";
    ::TestClock::now += kSeenLater;
    Listen();
    EXPECT_LT(monster.fight.hp, monster.fight.maxHp);
    EXPECT_EQ(runner.fight.targetId, 0);
    EXPECT_EQ(player.Count(kTellStop), 2) << "the line may have stalled, and have him strike a step earlier";
}

TEST_F(ZoneTest, LetsOnlyThoseTradeWhoCanMeet) {
    constexpr int kYes = 3;
    Player &first = Enter("first"), &second = Enter("second");
    const auto ask = [&](Player& who, const Player& whom) {
        Ask(who, PacketWriter(kAskExchange).U32(whom.Id()));
    };
    ask(first, second);
    ask(second, first);
    for (Player* player : {&first, &second}) Ask(*player, PacketWriter(kAskAnswerExchange).U8(kYes));
    EXPECT_EQ(Of(first).exchange.partnerId, Of(second).id);
    for (const Player* player : {&first, &second}) EXPECT_EQ(player->Count(kTellExchangeAnswerV2), 1);

    Die(m_zone, Of(second));
    Listen();
    for (const Player* player : {&first, &second}) {
        EXPECT_EQ(player->Count(kTellExchangeCancelled), 1);
        EXPECT_EQ(Of(*player).exchange.partnerId, 0);
    }
    ask(first, second);
    EXPECT_EQ(second.Count(kTellExchangeAskedV2), 1) << "the dead don't trade";
}

TEST_F(ZoneTest, TellsWhoIsRefusedWhyAndOthersWhatConcernsThem) {
    Player &player = Enter("player"), &other = Enter("other");
    const std::string name = Of(player).name, othersName = Of(other).name;

    Ask(player, PacketWriter(kAskOpenRoom).U16(5).U8(1).FixedText("", 8).Text("Old"));
    Ask(player, PacketWriter(kAskChangeRoom).U16(5).U8(1).FixedText("", 8).Text("New"));
    EXPECT_EQ(player.Count(kTellRoomTitle), 2) << "it hangs over his own head, too";

    Ask(player, PacketWriter(kAskFoundParty).FixedText("Oaks", 24).U8(0).U8(0));
    const int party = FindParty(m_zone, Of(player))->id;
    Ask(player, PacketWriter(kAskLeaveParty).Skip(0));
    Ask(other, PacketWriter(kAskAnswerParty).U32(party).U8(1));
    EXPECT_TRUE(other.Heard(PacketWriter(kTellPartyAnswerV2).FixedText(othersName, 24).U32(0)));
    Ask(other, PacketWriter(kAskAnswerGuild).U32(party).U32(1));
    EXPECT_TRUE(other.Heard(PacketWriter(kTellGuildAnswer).U8(0))) << "nor is there such a guild";

    Ask(player, PacketWriter(kAskFoundGuild).U32(0).FixedText("Elms", 24));
    const int guild = FindGuild(m_zone, Of(player))->id;
    Ask(player, PacketWriter(kAskChangeGuildNotice).U32(guild).FixedText("Welcome", 60).FixedText("!", 120));
    Ask(other, PacketWriter(kAskAnswerGuild).U32(guild).U32(1));
    Ask(other, PacketWriter(kAskMapLoaded));
    EXPECT_EQ(other.Count(kTellGuildNotice), 1) << "when he joins, and not at each door";
    other.account->characters[0].baseLevel = 24;
    Listen();
    Ask(other, PacketWriter(kAskGuildPage).U32(0));
    constexpr std::size_t kAverageLevel = 18;  // in the guild's record, behind which come its relations
    EXPECT_EQ(other.heard.end()[-2][kAverageLevel], 12);

    m_zone.Leave(player.peer);
    Ask(other, PacketWriter(kAskSendMail).FixedText(name, 24).FixedText("Hello", 40).U8(1).Text("!"));
    EXPECT_TRUE(other.Heard(PacketWriter(kTellMailSent).U8(0))) << "he reads it when he comes back";
}
