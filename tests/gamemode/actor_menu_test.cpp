// What the menu on somebody offers, by what the player is to him.
#include "session/chat/chat_state.h"
#include "session/companions/companions.h"
#include "session/guild/guild.h"
#include "session/party/party.h"
#include "tests/support/game_screen.h"

namespace {

constexpr int kAnn = 8, kMyGuild = 5, kOtherGuild = 6;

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
        std::vector<TextId> entries;
    } kCases[] = {
        {"a stranger",
         0,
         [](Figure&) {},
         {kTextViewEquipment, kTextAskForTrade, kTextOpenOneToOneChat, kTextAddAsFriend, kTextBlockWhispers}},
        {"seen from hiding",
         0,
         [](Figure&) { GetWorld()->GetPlayer()->m_option = kOptionHidden; },
         {kTextOpenOneToOneChat, kTextAddAsFriend, kTextBlockWhispers}},
        {"a friend",
         0,
         [](Figure&) { g_session.m_friends.Update(kAnnHerself); },
         {kTextViewEquipment, kTextAskForTrade, kTextOpenOneToOneChat, kTextBlockWhispers}},
        {"ignored",
         0,
         [](Figure&) { g_session.m_chat.ignoredNames.emplace_back("Ann"); },
         {kTextViewEquipment, kTextAskForTrade, kTextOpenOneToOneChat, kTextAddAsFriend, kTextAllowWhispers}},
        {"seen by a party's leader",
         0,
         [](Figure&) { g_session.m_party.isLeader = true; },
         {kTextViewEquipment, kTextAskForTrade, kTextInviteToPartyMenu, kTextOpenOneToOneChat,
          kTextAddAsFriend, kTextBlockWhispers}},
        {"of the leader's own party",
         0,
         [](Figure&) {
             g_session.m_party.isLeader = true;
             g_session.m_party.members.Update(kAnnHerself);
         },
         {kTextViewEquipment, kTextAskForTrade, kTextOpenOneToOneChat, kTextAddAsFriend, kTextBlockWhispers}},
        {"without a guild, seen by one who may invite",
         0,
         [](Figure&) { g_guild.Edit().guildId = kMyGuild, g_guild.Edit().mayInvite = true; },
         {kTextViewEquipment, kTextAskForTrade, kTextInviteToGuild, kTextOpenOneToOneChat, kTextAddAsFriend,
          kTextBlockWhispers}},
        {"of another guild, seen by a member",
         0,
         [](Figure& ann) {
             g_guild.Edit().guildId = kMyGuild, g_guild.Edit().mayInvite = true;
             ann.SetGuild(kOtherGuild, 1);
         },
         {kTextViewEquipment, kTextAskForTrade, kTextOpenOneToOneChat, kTextAddAsFriend, kTextBlockWhispers}},
        {"of another guild, seen by the master",
         0,
         [](Figure& ann) {
             g_guild.Edit().guildId = kMyGuild, g_guild.Edit().isMaster = true;
             ann.SetGuild(kOtherGuild, 1);
         },
         {kTextViewEquipment, kTextAskForTrade, kTextAskForAlliance, kTextDeclareHostility,
          kTextOpenOneToOneChat, kTextAddAsFriend, kTextBlockWhispers}},
        {"of the master's own guild",
         0,
         [](Figure& ann) {
             g_guild.Edit().guildId = kMyGuild, g_guild.Edit().isMaster = true;
             ann.SetGuild(kMyGuild, 1);
         },
         {kTextViewEquipment, kTextAskForTrade, kTextOpenOneToOneChat, kTextAddAsFriend, kTextBlockWhispers}},
        {"a monster", 1002, [](Figure&) {}, {}},
        {"the player's homunculus",
         6001,
         [](Figure&) { g_session.m_homun.actorId = kAnn; },
         {kTextViewCompanion, kTextFeedCompanion, kTextStandBy}},
        {"the player's mercenary",
         6017,
         [](Figure&) { g_session.m_mer.actorId = kAnn; },
         {kTextViewCompanion, kTextStandBy}},
        {"the player's pet",
         1002,
         [](Figure& pet) {
             g_session.m_pet.actorId = kAnn;
             pet.m_head = kPetHead;
         },
         {kTextViewPet, kTextFeed, kTextPerform, kTextTakeOffAccessory, kTextReturnToEgg}},
    };
    for (const auto& [who, job, arrange, entries] : kCases) {
        GameScreen game;
        Figure* actor = game.Add(kAnn, job, {12, 10});
        game.Mode().m_names.SetActorName(kAnn, "Ann");
        arrange(*actor);
        std::vector<std::string> expected;
        for (const TextId entry : entries) expected.emplace_back(MsgStr(entry));
        EXPECT_EQ(Offer(game, *actor), expected) << who;
    }
}
