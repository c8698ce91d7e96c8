// What the menu on somebody offers, by what the player is to him.
#include "session/chat_state.h"
#include "session/companions.h"
#include "session/guild.h"
#include "session/party.h"
#include "tests/support/game_screen.h"

namespace {

constexpr int kAnn = 8, kMyGuild = 5, kOtherGuild = 6;
constexpr int kEquipment = 1360, kTrade = 391, kInvite = 392, kGuildInvite = 382, kAlly = 399, kOppose = 403,
              kWhisper = 360, kBefriend = 358, kListen = 316, kIgnore = 315;

const PartyMemberInfo kAnnHerself{.accountId = kAnn, .name = "Ann"};

std::vector<std::string> Offer(GameScreen& game, const CGameActor& actor) {
    game.Click(actor, platform::MouseButton::Right);
    UIWindow* menu = g_windowMgr.GetWindow(kMenuWnd);
    return menu == nullptr ? std::vector<std::string>() : game.screen.Texts(menu);
}

}  // namespace

TEST(ActorMenus, OfferWhatThePlayerMayDo) {
    const struct {
        const char* who;
        int job;
        void (*arrange)(Figure& actor);
        std::vector<int> entries;  // numbers of messages
    } kCases[] = {
        {"a stranger", 0, [](Figure&) {}, {kEquipment, kTrade, kWhisper, kBefriend, kIgnore}},
        {"seen from hiding",
         0,
         [](Figure&) { GetWorld()->GetPlayer()->m_option = kOptionHidden; },
         {kWhisper, kBefriend, kIgnore}},
        {"a friend",
         0,
         [](Figure&) { g_session.m_friends.Update(kAnnHerself); },
         {kEquipment, kTrade, kWhisper, kIgnore}},
        {"ignored",
         0,
         [](Figure&) { g_session.m_chat.ignoredNames.emplace_back("Ann"); },
         {kEquipment, kTrade, kWhisper, kBefriend, kListen}},
        {"seen by a party's leader",
         0,
         [](Figure&) { g_session.m_party.isLeader = true; },
         {kEquipment, kTrade, kInvite, kWhisper, kBefriend, kIgnore}},
        {"of the leader's own party",
         0,
         [](Figure&) {
             g_session.m_party.isLeader = true;
             g_session.m_party.members.Update(kAnnHerself);
         },
         {kEquipment, kTrade, kWhisper, kBefriend, kIgnore}},
        {"without a guild, seen by one who may invite",
         0,
         [](Figure&) { g_guild.Edit().guildId = kMyGuild, g_guild.Edit().mayInvite = true; },
         {kEquipment, kTrade, kGuildInvite, kWhisper, kBefriend, kIgnore}},
        {"of another guild, seen by a member",
         0,
         [](Figure& ann) {
             g_guild.Edit().guildId = kMyGuild, g_guild.Edit().mayInvite = true;
             ann.SetGuild(kOtherGuild, 1);
         },
         {kEquipment, kTrade, kWhisper, kBefriend, kIgnore}},
        {"of another guild, seen by the master",
         0,
         [](Figure& ann) {
             g_guild.Edit().guildId = kMyGuild, g_guild.Edit().isMaster = true;
             ann.SetGuild(kOtherGuild, 1);
         },
         {kEquipment, kTrade, kAlly, kOppose, kWhisper, kBefriend, kIgnore}},
        {"of the master's own guild",
         0,
         [](Figure& ann) {
             g_guild.Edit().guildId = kMyGuild, g_guild.Edit().isMaster = true;
             ann.SetGuild(kMyGuild, 1);
         },
         {kEquipment, kTrade, kWhisper, kBefriend, kIgnore}},
        {"a monster", 1002, [](Figure&) {}, {}},
        {"the player's homunculus",
         6001,
         [](Figure&) { g_session.m_homun.actorId = kAnn; },
         {1112, 1113, 1114}},
        {"the player's mercenary", 6017, [](Figure&) { g_session.m_mer.actorId = kAnn; }, {1112, 1114}},
        {"the player's pet",
         1002,
         [](Figure& pet) {
             g_session.m_pet.actorId = kAnn;
             pet.m_head = kPetHead;
         },
         {596, 592, 593, 595, 594}},
    };
    for (const auto& [who, job, arrange, entries] : kCases) {
        GameScreen game;
        Figure* actor = game.Add(kAnn, job, {12, 10});
        game.Mode().m_names.SetActorName(kAnn, "Ann");
        arrange(*actor);
        std::vector<std::string> expected;
        for (const int entry : entries) expected.emplace_back(MsgStr(entry));
        EXPECT_EQ(Offer(game, *actor), expected) << who;
    }
}
