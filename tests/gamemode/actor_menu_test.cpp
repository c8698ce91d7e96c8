// Tests the menu that a right click on an actor opens: which entries it has, and what each of them does.
#include "session/chat/chat_state.h"
#include "session/companions/companions.h"
#include "session/guild/guild.h"
#include "session/party/party.h"
#include "shell/client_info.h"
#include "shell/packet_values.h"
#include "tests/support/game_screen.h"
#include "ui/frame_window.h"
#include "ui/window_requests.h"
#include "ui/window_types.h"

namespace {

// Both tests right-click one actor, whose id is kAnn, and judge the menu that opens. The first
// rebuilds the guild, party, friends, blocked names and companions for each row of its table and
// compares the menu's texts, order included. The second keeps one game and one actor for all its
// rows, clicks the entries in turn and compares the bytes that the client sends, so a row there
// builds on what earlier rows have set. The state lies in globals such as g_session and g_guild,
// which is why it has to be reset or cleared by hand.
constexpr int kAnn = 8, kMyGuild = 5, kOtherGuild = 6;

// Has the same id and name as the actor, so that adding it to the friends or the party turns the
// actor into a friend or a member.
const PartyMemberInfo kAnnHerself{.accountId = kAnn, .name = "Ann"};

// Undoes whatever a row of the first test can arrange. A new row that changes other state needs
// its reset here, or the change leaks into the rows after it. Changes to the actor itself, such as
// its guild or head, go away with the actor.
void ResetRelations() {
    GetWorld()->RemoveActorById(kAnn);
    GetWorld()->GetPlayer()->m_option = 0;
    g_guild.Edit() = {};
    g_session.m_party = {};
    g_session.m_friends.Clear();
    g_session.m_chat.ignoredNames.clear();
    g_session.m_homun = {};
    g_session.m_mer = {};
    g_session.m_pet = {};
}

// Returns the menu's texts from top to bottom as they are read, or an empty list if no menu
// opened. The monster's row expects that empty list, so a menu left open by the row before it
// would make it fail.
std::vector<std::string> OpenMenu(GameScreen& game, const CGameActor& actor) {
    game.Click(actor, platform::MouseButton::Right);
    UIWindow* menu = g_windowMgr.GetWindow(kMenuWnd);
    return menu == nullptr ? std::vector<std::string>() : game.screen.ReadTexts(menu);
}

// Opens the actor's menu with a right click, and clicks on the entry.
void ChooseMenuEntry(GameScreen& game, const CGameActor& actor, const std::string& entry) {
    // The listener below captures nothing, so it can reach these two variables only because they
    // are static.
    static const std::string* wanted;
    static int y;
    // A static keeps its value between calls, so y is set back to -1, which means that the text
    // hasn't been drawn.
    wanted = &entry, y = -1;
    // Finds the entry by its drawn text, not by its index, so the caller needn't know the order of
    // the menu. If the text is drawn more than once, the last place counts.
    UIWindow::SetTextListener([](const UIWindow&, int, int textY, std::string_view text) {
        if (text == *wanted) y = textY;
    });
    game.Click(actor, platform::MouseButton::Right);
    // Has to come before the assertion, which leaves the function when it fails and would leave
    // the listener set, with a pointer to the caller's string.
    UIWindow::SetTextListener(nullptr);
    ASSERT_GE(y, 0) << "the menu has no entry " << entry;
    // The click lands 5 below the top of the text: an entry drawn at 20 is clicked at 25.
    game.screen.Click(g_windowMgr.GetWindow(kMenuWnd), 10, y + 5);
}

// The test turns this actor into a player of another guild, a homunculus, a mercenary and a pet, one after
// the other. The actor accepts orders, because a homunculus and a mercenary have to.
struct Ann : TestActor {
    Ann() : TestActor(kAnn, 0) {}
    bool IsScriptControlled() const override { return true; }
};

// Opening a one-to-one chat is checked by the name that arrives here, not by a packet.
struct WhisperChat : FakeChat {
    std::string partner;
    void OpenWhisperWindow(const std::string& name, const std::string&) override { partner = name; }
};

// Stands for the window in which an operator enters the minutes of a chat ban. Answers 5 at once.
class BanMinutesWnd : public UIFrameWnd {
    void OnRequest(RequestCall& call) override {
        // The 5 comes back in the last field of the packets that `manner` builds for the two ban
        // entries.
        call.Answer(kEnterBanMinutes, [](TextId, Request<void, int> request) { Ask(request, 5); });
    }
};

}  // namespace

TEST(ActorMenus, HasTheEntriesForEachKindOfActor) {
    // `arrange` is a plain function pointer, so its lambdas capture nothing and reach the session
    // through globals. It gets the actor because some rows also change its guild or its head.
    const struct {
        const char* who;
        int job;
        void (*arrange)(TestActor& actor);
        std::vector<TextId> entries;
    } kCases[] = {
        {"a stranger",
         0,
         [](TestActor&) {},
         {kTextViewEquipment, kTextAskForTrade, kTextOpenOneToOneChat, kTextAddAsFriend, kTextBlockWhispers}},
        {"a stranger, while the player is hidden",
         0,
         [](TestActor&) { GetWorld()->GetPlayer()->m_option = kOptionHidden; },
         {kTextOpenOneToOneChat, kTextAddAsFriend, kTextBlockWhispers}},
        {"a friend",
         0,
         [](TestActor&) { g_session.m_friends.AddOrReplace(kAnnHerself); },
         {kTextViewEquipment, kTextAskForTrade, kTextOpenOneToOneChat, kTextBlockWhispers}},
        {"a character whose whispers are blocked",
         0,
         [](TestActor&) { g_session.m_chat.ignoredNames.emplace_back("Ann"); },
         {kTextViewEquipment, kTextAskForTrade, kTextOpenOneToOneChat, kTextAddAsFriend, kTextAllowWhispers}},
        {"a stranger, while the player leads a party",
         0,
         [](TestActor&) { g_session.m_party.isLeader = true; },
         {kTextViewEquipment, kTextAskForTrade, kTextInviteToPartyMenu, kTextOpenOneToOneChat,
          kTextAddAsFriend, kTextBlockWhispers}},
        {"a member of the party that the player leads",
         0,
         [](TestActor&) {
             // Leading a party adds the invitation in the row above. Here it is gone again,
             // because the actor is already a member.
             g_session.m_party.isLeader = true;
             g_session.m_party.members.AddOrReplace(kAnnHerself);
         },
         {kTextViewEquipment, kTextAskForTrade, kTextOpenOneToOneChat, kTextAddAsFriend, kTextBlockWhispers}},
        {"a character without a guild, while the player may invite to a guild",
         0,
         [](TestActor&) { g_guild.Edit().guildId = kMyGuild, g_guild.Edit().mayInvite = true; },
         {kTextViewEquipment, kTextAskForTrade, kTextInviteToGuild, kTextOpenOneToOneChat, kTextAddAsFriend,
          kTextBlockWhispers}},
        {"a member of another guild, while the player may invite to a guild",
         0,
         [](TestActor& ann) {
             // The right to invite is the same as in the row above, but an actor that has a guild
             // gets no invitation entry.
             g_guild.Edit().guildId = kMyGuild, g_guild.Edit().mayInvite = true;
             ann.SetGuild(kOtherGuild, 1);
         },
         {kTextViewEquipment, kTextAskForTrade, kTextOpenOneToOneChat, kTextAddAsFriend, kTextBlockWhispers}},
        {"a member of another guild, while the player is a guild master",
         0,
         [](TestActor& ann) {
             // A master who may not invite gets the two entries about relations between guilds,
             // and no invitation.
             g_guild.Edit().guildId = kMyGuild, g_guild.Edit().isMaster = true;
             ann.SetGuild(kOtherGuild, 1);
         },
         {kTextViewEquipment, kTextAskForTrade, kTextAskForAlliance, kTextDeclareHostility,
          kTextOpenOneToOneChat, kTextAddAsFriend, kTextBlockWhispers}},
        {"a member of the guild whose master is the player",
         0,
         [](TestActor& ann) {
             // With the same guild id on both sides, the entries for alliance and hostility
             // disappear.
             g_guild.Edit().guildId = kMyGuild, g_guild.Edit().isMaster = true;
             ann.SetGuild(kMyGuild, 1);
         },
         {kTextViewEquipment, kTextAskForTrade, kTextOpenOneToOneChat, kTextAddAsFriend, kTextBlockWhispers}},
        {"a monster", 1002, [](TestActor&) {}, {}},
        {"the player's homunculus",
         6001,
         [](TestActor&) { g_session.m_homun.actorId = kAnn; },
         {kTextViewCompanion, kTextFeedCompanion, kTextStandBy}},
        {"the player's mercenary",
         6017,
         [](TestActor&) { g_session.m_mer.actorId = kAnn; },
         {kTextViewCompanion, kTextStandBy}},
        {"the player's pet",
         1002,
         [](TestActor& pet) {
             // The pet has the same job as the monster above, which has no menu. What tells them
             // apart is the pet's id in the session and the head.
             g_session.m_pet.actorId = kAnn;
             pet.m_head = kPetHead;
         },
         {kTextViewPet, kTextFeed, kTextPerform, kTextTakeOffAccessory, kTextReturnToEgg}},
    };
    GameScreen game;
    for (const auto& [who, job, arrange, entries] : kCases) {
        // The order matters: the reset removes the last row's actor, the new one gets its name,
        // and then `arrange` can change it. The blocked names are plain names, so the actor needs
        // the name "Ann" to match.
        ResetRelations();
        TestActor* actor = game.AddActor(kAnn, job, {12, 10});
        game.Mode().m_names.SetActorName(kAnn, "Ann");
        arrange(*actor);
        std::vector<std::string> expected;
        for (const TextId entry : entries) expected.emplace_back(MsgStr(entry));
        EXPECT_EQ(OpenMenu(game, *actor), expected) << who;
    }
}

TEST(ActorMenus, EachEntryDoesItsAction) {
    GameScreen game;
    WhisperChat talks;
    SetChat(&talks);
    // Gives the two ban entries a window that answers at once, so their packets go out without any
    // typing.
    static constexpr UIWindowRow kMinutes[] = {{kBanMinutesWnd, MakeUI<BanMinutesWnd>, 10, 10, {}, {}}};
    g_windowMgr.RegisterWindows(kMinutes);
    // GameScreen::AddActor can't supply this subclass, so the test places the actor itself and
    // runs a frame before the first click.
    TestActor* const ann = GetWorld()->AddActor(std::make_unique<Ann>());
    ann->PlaceOn({12, 10});
    ann->m_collectPickBox = true;
    game.RunFrame();
    game.Mode().m_names.SetActorName(kAnn, "Ann");
    // Returns as the last field of the packets that `guilds` builds.
    g_session.m_charId = 3;
    // These two rights bring the entries for inviting to the party and to the guild into the menu.
    g_session.m_party.isLeader = true;
    g_guild.Edit().guildId = kMyGuild, g_guild.Edit().mayInvite = true;
    const auto manner = [](MannerChange change) {
        return PacketWriter(kAskChangeManner).U32(kAnn).U8(change).U16(5);
    };
    const auto name = [](PacketId id) { return PacketWriter(id).FixedText("Ann", 24); };
    const auto guilds = [](PacketId id) { return PacketWriter(id).U32(kAnn).U32(GameScreen::kMe).U32(3); };
    // The player's own guild id stays as set above, so the two differ: 5 against 6.
    const auto isOfOtherGuild = [&] { g_guild.Edit().isMaster = true, ann->SetGuild(kOtherGuild, 1); };
    const auto isOperator = [] { g_clientInfo.adminAids = g_clientInfo.yellowAids = {GameScreen::kMe}; };
    const auto isHomunculus = [&] {
        ann->SetJob(6001), g_session.m_homun.actorId = kAnn, g_session.m_homun.isPresent = true;
    };
    // Forgets the homunculus first, because the same actor id would otherwise name two companions.
    // `isPet` does the same with the mercenary.
    const auto isMercenary = [&] {
        g_session.m_homun = {};
        ann->SetJob(6017), g_session.m_mer.actorId = kAnn, g_session.m_mer.isPresent = true;
    };
    const auto isPet = [&] {
        g_session.m_mer = {};
        ann->SetJob(1002), ann->m_head = kPetHead, g_session.m_pet.actorId = kAnn;
    };
    // `before` runs ahead of its own row, and its effect lasts. The row for hostility, for
    // example, has none and relies on the foreign guild from the row for the alliance. Moving a
    // row can therefore take its entry out of the menu.
    const struct {
        std::string entry;
        PacketWriter sent;
        std::function<void()> before{};
    } kCases[] = {
        {MsgStr(kTextViewEquipment), PacketWriter(kAskEquipmentOfOther).U32(kAnn)},
        {MsgStr(kTextAskForTrade), PacketWriter(kAskExchange).U32(kAnn)},
        {MsgStr(kTextInviteToPartyMenu), name(kAskInviteToParty)},
        {MsgStr(kTextAddAsFriend), name(kAskAddFriend)},
        {MsgStr(kTextBlockWhispers), name(kAskIgnore).U8(0)},
        {MsgStr(kTextAllowWhispers), name(kAskIgnore).U8(1), [] { g_session.m_chat.ignoredNames = {"Ann"}; }},
        {MsgStr(kTextInviteToGuild), guilds(kAskInviteToGuild)},
        {MsgStr(kTextAskForAlliance), guilds(kAskAlliance), isOfOtherGuild},
        {MsgStr(kTextDeclareHostility), PacketWriter(kAskHostility).U32(kAnn)},
        {FormatMsg(kTextDisconnectPlayer, "Ann"), PacketWriter(kAskKick).U32(kAnn), isOperator},
        {MsgStr(kTextAdminRequest), PacketWriter(kAskPlayerAsOperator).U32(kAnn)},
        {MsgStr(kTextShortenBan), manner(kChatBanLifted)},
        {MsgStr(kTextLengthenBan), manner(kChatBanImposed)},
        {MsgStr(kTextViewCompanion), PacketWriter(kAskHomunculusMenu).U16(0).U8(0), isHomunculus},
        {MsgStr(kTextFeedCompanion), PacketWriter(kAskHomunculusMenu).U16(0).U8(1)},
        {MsgStr(kTextViewCompanion), PacketWriter(kAskMercenaryMenu).U8(1), isMercenary},
        {MsgStr(kTextViewPet), PacketWriter(kAskPetMenu).U8(0), isPet},
        {MsgStr(kTextFeed), PacketWriter(kAskPetMenu).U8(1)},
        {MsgStr(kTextPerform), PacketWriter(kAskPetMenu).U8(2)},
        {MsgStr(kTextTakeOffAccessory), PacketWriter(kAskPetMenu).U8(4)},
        {MsgStr(kTextReturnToEgg), PacketWriter(kAskPetMenu).U8(3)},
    };
    ChooseMenuEntry(game, *ann, MsgStr(kTextOpenOneToOneChat));
    EXPECT_EQ(talks.partner, "Ann");
    for (const auto& [entry, sent, before] : kCases) {
        // The frame lets the game work with the changed state before the menu opens.
        if (before) before(), game.RunFrame();
        // Drops what was sent so far, so that the comparison sees just the packets that follow the
        // click. An extra packet fails the row as well.
        game.TakeAllSentPackets();
        ChooseMenuEntry(game, *ann, entry);
        PacketWriter expected = sent;
        EXPECT_EQ(game.TakeAllSentPackets(), GameScreen::Bytes(expected)) << entry;
    }
    // These lists are global and would otherwise leave the player an operator in later tests.
    g_clientInfo.adminAids.clear(), g_clientInfo.yellowAids.clear();
    // Standing by is an order to the actor itself, so the test looks at the order and not at a
    // packet.
    for (const std::function<void()>& isCompanion :
         {std::function(isHomunculus), std::function(isMercenary)}) {
        constexpr int kStandsBy = 9;
        isCompanion();
        // Without this, the mercenary could pass with the order that the homunculus got.
        ann->m_order = {};
        ChooseMenuEntry(game, *ann, MsgStr(kTextStandBy));
        EXPECT_EQ(ann->m_order.command, kStandsBy);
    }
    // `talks` ends with this test, so the global pointer to it has to go first.
    SetChat(nullptr);
}
