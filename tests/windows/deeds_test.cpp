// What a player does with letters, auctions, friends, parties, guilds, shops, talks and the game's menu.
#include "tests/windows/deeds.h"

#include "platform/files.h"
#include "session/chat/chat_state.h"
#include "session/guild/guild.h"
#include "session/items/item_tables.h"
#include "session/options.h"
#include "session/party/party.h"
#include "session/party/party_booking_info.h"
#include "session/post/auctions.h"
#include "session/post/mail.h"
#include "session/session.h"
#include "session/trade/shop_search.h"
#include "shell/packet_words.h"
#include "ui/chat.h"
#include "ui/window_requests.h"
#include "windows/party/booking_jobs.h"

namespace {

// Account and character ids differ, so a request that swaps them doesn't match: removing Hazel has
// to ask for 7 and then 8. kKnife has to stay the number in the item tables that the constructor
// writes.
constexpr int kMe = 1, kHazel = 7, kHazelsCharacter = 8, kPines = 70, kKnife = 1201;

// He has some of everything.
class Deeds : public DeedTest {
protected:
    // The base class has already made the screen here, so its folder is there to write to. The
    // tables are written once for each test, while Fill runs again before each deed.
    Deeds() {
        // A row is the item's number and a text, each ended by "#". The first table has the name
        // that steps press as "Knife", the second the name in Picture("knife").
        screen.Folder().Write("IdNum2ItemDisplayNameTable.txt", "1201#Knife#\r\n");
        screen.Folder().Write("IdNum2ItemResNameTable.txt", "1201#knife#\r\n");
        // Has to follow both writes, or the knife has no name and no picture to press.
        LoadItemTables();
        // This plays the server. Either request gets the same single auction back, whatever was
        // searched for, so the rows can check what was asked but not what a search finds.
        screen.onPost = [](RequestCall& call) {
            call.Answer(kModeSearchAuction, [](auto&&...) { ListAuctions(); });
            call.Answer(kModeListOwnAuctions, [](auto&&...) { ListAuctions(); });
        };
    }
    // Both are globals outside g_session, which MeetPeople and FindOffers fill. Left as they are,
    // they would reach the tests that run afterwards in the same process.
    ~Deeds() override {
        g_guild = {};
        g_seekPartyJobFilter.clear();
    }

    static ItemInfo MakeKnife() {
        ItemInfo item;
        item.itemIndex = 1;
        item.SetItemId(kKnife);
        item.count = 1;
        item.identified = true;
        return item;
    }
    // Runs in two places: in Fill, for what the house shows at first, and as the answer to a
    // posted search. As an answer it also has to end the search that is under way.
    static void ListAuctions() {
        AuctionState& house = g_session.m_auction;
        AuctionItemInfo auction;
        auction.auctionId = 7;
        auction.seller = "Hazel";
        auction.item = MakeKnife();
        auction.currentPrice = 100;
        auction.buyNowPrice = 900;
        house.list.Edit() = {auction};
        house.searching.End();
        // Three pages leave room to press Next twice, from page 1 to 2 and on to 3, as one of the
        // auction rows does.
        house.pages = 3;
    }
    // Ann is the player. She leads the party, is master of the guild and owns the room, as the
    // rows that end a relation, expel someone or hand over the room need. Hazel is a friend and in
    // the guild, Rowan is only in the party, and Birch is only in the room.
    static void MeetPeople() {
        g_session.SetCharName("Ann");
        // The same account id as that of Ann in the party below, which is what ties that member to
        // the player.
        g_session.m_accountId = kMe;
        g_session.m_friends.Update(
            {.accountId = kHazel, .charId = kHazelsCharacter, .name = "Hazel", .isOnline = true});
        Party& party = g_session.m_party;
        party.name = "Oaks";
        party.isLeader = true;
        party.members.Update({.accountId = kMe, .name = "Ann", .role = PartyRole::Leader, .isOnline = true});
        // Rowan isn't among the friends, so a row can still add him as one.
        party.members.Update({.accountId = 3, .name = "Rowan", .isOnline = true});
        Guild& guild = g_guild.Edit();
        // The guild outlives the session. Without this, Hazel would be added again before each
        // deed, and the notice "Harvest" that one row sets would still be there for the next.
        guild = {};
        guild.guildId = 9;
        guild.isMaster = true;
        guild.relations = {{kPines, kHostility, "Pines"}};
        // Hazel starts as "Friend", position 2. The row that picks "Deputy" therefore makes a real
        // change that can be sent.
        guild.positionTitles = {{1, "Deputy"}, {2, "Friend"}};
        guild.AddMember({.accountId = kHazel, .charId = kHazelsCharacter, .name = "Hazel", .positionId = 2});
        ChatRoom& room = g_session.m_chat.room;
        // The row that renames the room expects a limit of 5 in its request, so the form has to
        // take over what the player doesn't touch.
        room.info = {.title = "Apples", .memberLimit = 5};
        room.members = {{"Ann", kRoomOwner}, {"Birch"}};
    }
    static void FindOffers() {
        PartyBookingInfo& booking = g_session.m_partyBooking;
        booking.anyRegion = {"Anywhere", {{"Everywhere", kBlack}}};
        booking.regions = {"North", "South"};
        // The keys are one higher than the region's number in a request: the maps of North are
        // under 2, while a search in North asks for region 1.
        booking.maps = {{2, {{"Moor", kBlack}, {"Hill", kBlack}}}, {3, {{"Coast", kBlack}}}};
        booking.shown[4].author = booking.shown[4].charName = "Birch";
        // This entry has no offer of its own. It is the one with the picture "more_info", and
        // pressing that twice asks for more, with lastId, here 4, as the last number of the
        // request.
        booking.shown[PartyBookingInfo::kMoreEntries] = {};
        booking.lastId = 4;
        // There are six places, and -1 is an empty one. Pressing job 3 while rewriting the offer
        // empties its place and moves nothing up, so {3, 7, -1, ...} becomes {-1, 7, -1, ...}.
        SetSeekPartyJobFilter({3, 7, -1, -1, -1, -1});
        SearchStoreItemInfo found;
        // The two keys come back unchanged in the request that locates the shop, as 5u and 6u, so
        // they differ from each other.
        found.ownerKey = 5;
        found.entryKey = 6;
        found.shopName = "Birch's knives";
        found.item = MakeKnife();
        g_session.m_storeSearch.results = {found};
    }
    // Try calls this before each deed, so no deed depends on what an earlier one took, deleted or
    // switched. RenewSession has to come first, since the rest writes into the new session.
    void Fill() override {
        RenewSession();
        MeetPeople();
        ListAuctions();
        FindOffers();
        // More than the bids of 500 and 600 that the auction rows make.
        g_session.m_zeny = 5000;
        // The last row of the game's menu expects this to become true, so it has to start as
        // false.
        g_session.m_options.canHideChatInput = false;
        g_session.m_chat.tabsOn[0].name = "All";
        // With every kind of line on, the chat can show what the `tells` rows look for, and
        // pressing kTextShowWhispers turns whispers from on to off.
        g_session.m_chat.tabsOn[0].shows.fill(true);
        // Eight letters need a second page. Letter 8 is read after Next, and Letter 7 after going
        // back to the first page.
        for (int id = 1; id <= 8; ++id)
            g_session.m_mail.list.push_back({.mailId = id,
                                             .title = "Letter " + std::to_string(id),
                                             .sender = "Sender " + std::to_string(id)});
        g_session.m_mail.open.mailId = 5;
        g_session.m_mail.open.sender = "Hazel";
        // An open letter with an item can't be deleted, and the chat says so. The row that does
        // delete it takes the item out first, in `meanwhile`.
        g_session.m_mail.open.item = MakeKnife();
    }
};

}  // namespace

// Try drops earlier posts before each step, so `asked` holds only what the last step posts, and a
// row without `asked` doesn't check posts at all. The letter sent without a body carries a single
// zero byte, written as std::string(1, '\0') because a plain "\0" would turn into an empty string.
TEST_F(Deeds, WithLetters) {
    // The tabs are pressed by their place in the background: 5 across and 80 down on the list
    // opens the form, 5 across and 20 down on the form goes back to the list.
    const Step kGround = Picture("maillist1_bg"), kForm = Picture("maillist2_bg");  // with tabs on the left
    constexpr int kTab = 5;
    Try({
        {kMailListWnd, {"Letter 3"}, Asked(kModeOpenMail, 3)},
        {.window = kMailListWnd, .steps = {kTextNext}, .shows = "Letter 8"},
        {.window = kMailListWnd, .steps = {kTextNext, kTextPrevious}, .shows = "Letter 7"},
        {kMailListWnd,
         {"Sender 2", Behind(kTextMailTitle), Typed("Thanks"), Picture("send")},
         Asked(kModeSendMail, "Sender 2", "Thanks", std::string(1, '\0'))},
        {.window = kMailListWnd, .steps = {"Sender 2", Picture("cancel2")}, .shows = "Letter 1"},
        {.window = kMailListWnd, .steps = {At(kGround, kTab, 80)}, .shows = MsgStr(kTextWriteMail)},
        {.window = kMailListWnd, .steps = {"Sender 2", At(kForm, kTab, 20)}, .shows = "Letter 1"},
        {.window = kMailListWnd, .steps = {"Sender 2", Picture("send")}, .tells = MsgStr(kTextAskMailTitle)},
        {.window = kMailViewWnd, .steps = {Picture("del")}, .tells = MsgStr(kTextMailStillHasAttachment)},
        {.window = kMailViewWnd, .steps = {Right(Picture("knife"))}, .opens = kItemCollectionWnd},
        {kMailViewWnd, {Picture("knife")}, Asked(kModeTakeMailItems, 5)},
        {.window = kMailViewWnd,
         .steps = {Picture("del")},
         .asked = Asked(kModeDeleteMail, 5),
         .meanwhile = [] { g_session.m_mail.open.item = {}; }},
        {kMailViewWnd, {Picture("return")}, Asked(kModeReturnMail, 5, "Hazel")},
        {.window = kMailViewWnd, .steps = {Picture("remail")}, .opens = kMailListWnd, .shows = "Hazel"},
    });
}

// Choosing what to search by doesn't start a search. After Next, the choice of the number and Next
// again, the request is still the old search, now for page 3. A new search or another category
// starts at page 1. Cancelling a sale posts two requests in one step, so the row joins both texts
// in the order in which they are sent.
TEST_F(Deeds, InTheAuctionHouse) {
    // Builds the expected request. A search by category leaves the number 0 and the name empty,
    // and `{}` for `by` is the search that the window starts with.
    const auto search = [](AuctionSearch by, int number, const char* name, int page) {
        return Asked(kModeSearchAuction, by, number, name, page);
    };
    Try({
        {kAuctionWnd, {kTextWeapons}, search(kAuctionedWeapons, 0, "", 1)},
        {kAuctionWnd, {kTextAuctionCards}, search(kAuctionedCards, 0, "", 1)},
        {kAuctionWnd, {kTextNext}, search({}, 0, "", 2)},
        {kAuctionWnd, {kTextNext, kTextPrevious}, search({}, 0, "", 1)},
        // The list still stands there.
        {kAuctionWnd, {kTextNext, kTextAuctionNumber, kTextNext}, search({}, 0, "", 3)},
        {kAuctionWnd,
         {Behind(kTextAuctionNumber), Typed("Knife"), kTextSearch},
         search(kAuctionsByName, 0, "Knife", 1)},
        {kAuctionWnd,
         {kTextAuctionNumber, Behind(kTextAuctionNumber), Typed("12"), kTextSearch},
         search(kAuctionsByNumber, 12, "", 1)},
        {kAuctionWnd,
         {Right("Knife"), Picture("auction_menu"), Typed("500"), Picture("ok")},
         Asked(kModeBid, 7, 500)},
        {.window = kAuctionWnd, .steps = {Right(Picture("knife"))}, .opens = kItemCollectionWnd},
        {.window = kAuctionWnd,
         .steps = {Picture("auction_add"), Picture("add")},
         .tells = MsgStr(kTextNothingToAuction)},
        {.window = kAuctionWnd,
         .steps = {Right("Knife"), kTextAuction},
         .isDone = [] { return g_windowMgr.GetWindow(kImgMenuWnd) == nullptr; }},
        {kAuctionWnd,
         {Picture("auction_sell"), "Knife", Picture("cancel")},
         Asked(kModeCancelAuction, 7) + Asked(kModeListOwnAuctions, kOwnSales)},
        {kAuctionWnd,
         {Picture("auction_sell"), "Knife", Picture("finish"), Picture("ok")},
         Asked(kModeEndAuction, 7)},
        {kAuctionWnd,
         {Picture("auction_buy"), "Knife", Picture("buy"), Typed("600"), Picture("ok")},
         Asked(kModeBid, 7, 600)},
    });
}

// The window opens on the party, so rows about Hazel press kTextFriend first, while those about
// Rowan don't. The row with the note changes the service once the window is open, and Try sets it
// back after the deed.
TEST_F(Deeds, WithFriendsAndTheParty) {
    // Shows a change only as long as a new session starts with the option on.
    const auto opensOwn = [] { return !g_session.m_options.opensWhispers; };
    Try({
        {kMessengerGroupWnd,
         {kTextFriend, Right("Hazel"), kTextDelete},
         Asked(kModeRemoveFriend, kHazel, kHazelsCharacter)},
        {kMessengerGroupWnd,
         {kTextFriend, "Hazel", kTextDelete},
         Asked(kModeRemoveFriend, kHazel, kHazelsCharacter)},
        {kMessengerGroupWnd,
         {kTextFriend, Right("Hazel"), FormatMsg(kTextInviteToParty, "Hazel")},
         Asked(kModeInviteToParty, "Hazel")},
        {.window = kMessengerGroupWnd,
         .steps = {kTextFriend, Right("Hazel"), kTextOpenOneToOneChat},
         .shows = "With  Hazel"},
        {.window = kMessengerGroupWnd, .steps = {kTextFriend, Twice("Hazel")}, .shows = "With  Hazel"},
        {.window = kMessengerGroupWnd, .steps = {"Rowan", kTextOneToOneChat}, .shows = "With  Rowan"},
        {.window = kMessengerGroupWnd,
         .steps = {"Rowan", kTextSendNote},
         .opens = kMailListWnd,
         .meanwhile = [] { g_serviceType = kEnglishService; }},
        {kMessengerGroupWnd, {Right("Ann"), kTextLeaveParty}, Asked(kModeLeaveParty)},
        {.window = kMessengerGroupWnd,
         .steps = {kTextFriend, kTextFriendSettings, kTextOpenWhispers},
         .isDone = opensOwn},
    });
}

TEST_F(Deeds, ToFindAParty) {
    // A place is the region's number times 256 plus the map's index. Hill is the second map of
    // region 1, so 256 + 1 = 257. Coast is the first map of region 2, so 512 + 0 = 512.
    constexpr int kHill = 1 << 8 | 1, kCoast = 2 << 8;
    using Jobs = std::array<int, 6>;
    // Asks the open window itself whether it would take the offer. With 50 typed, it takes levels
    // from 50 to 65, so the row tries both ends and the level just beyond each.
    const auto takes = [](int level) {  // an offer that comes while the list is open
        PartyBookingEntry offer;
        offer.level = level;
        return g_windowMgr.Ask(kSeekPartyListWnd, kAcceptsBooking, offer);
    };
    Try({
        {kSeekPartyListWnd,
         {Behind("LEVEL"), Typed("50"), "Anywhere", "North", "Moor", "Hill", Picture("btn_find")},
         Asked(kModeSearchBookings, 50, kHill, -1, 0),
         -1,
         MsgStr(kTextSearchLabel) + std::string(" Level: 50 Map: North Hill")},
        {kSeekPartyListWnd, {Twice(Picture("more_info"))}, Asked(kModeSearchBookings, 0, 0, -1, 4)},
        {.window = kSeekPartyListWnd, .steps = {Twice("Birch")}, .shows = "With  Birch"},
        {.window = kSeekPartyListWnd, .steps = {"Birch", Picture("direct_chat")}, .shows = "With  Birch"},
        {.window = kSeekPartyListWnd,
         .steps = {kTextAlertMe},
         .isDone = [] { return !g_session.m_partyBooking.isAlarmOn; }},
        {.window = kSeekPartyListWnd,
         .steps = {Picture("btn_help")},
         .shows = "Ask kindly.",
         .meanwhile = [this] { screen.RunLua("function GetPartyBookingHelp() return 'Ask kindly.' end"); }},
        {.window = kSeekPartyListWnd, .steps = {kTextRegister}, .opens = kSeekPartyMBWnd},
        {.window = kSeekPartyListWnd,
         .steps = {Behind("LEVEL"), Typed("50")},
         .isDone = [takes] { return takes(50) && takes(65) && !takes(49) && !takes(66); }},
        {kSeekPartyMBWnd,
         {Behind("LEVEL"), Typed("50"), "North", "South", kTextRoles, kTextFirstJobs, GetBookingJobName(6),
          Picture("btn_ok")},
         Asked(kModeRegisterBooking, 50, kCoast, Jobs{6, -1, -1, -1, -1, -1})},
        {kSeekPartyWnd, {Picture("btn_cancel")}, Asked(kModeWithdrawBooking)},
        {.window = kSeekPartyWnd,
         .steps = {Picture("sys_mini_off")},
         .shows = "01:02:0",
         .isDone = [] { return g_windowMgr.GetWindow(kSeekPartyWnd)->Height() < 60; },
         .meanwhile =
             [] {
                 // In milliseconds: 3720 seconds are one hour and two minutes. The row looks for
                 // "01:02:0" without the last digit, so it still holds if up to nine more seconds
                 // go by.
                 constexpr std::uint32_t kWaited = 3720000;
                 // Moves the registration into the past instead of moving the clock on, so nothing
                 // else on the screen ages.
                 g_session.m_partyBooking.registrationTime = TestClock::now - kWaited;
             }},
        {kSeekPartyWnd,
         {Picture("btn_rewrite"), GetBookingJobName(3), Picture("btn_ok")},
         Asked(kModeChangeBooking, Jobs{-1, 7, -1, -1, -1, -1})},
    });
}

// The notice is set while its window is already open, and with no steps at all, so that row checks
// that the window follows the change. In the shop search the player types a name, but the request
// carries the item's number, 1201.
TEST_F(Deeds, InTheGuildAndInShops) {
    Try({
        {kGuildInfoManageWnd, {Right("Pines"), kTextDelete}, Asked(kModeEndRelation, kPines, kHostility)},
        {.window = kGuildWnd, .steps = {TextId{kTextGuildInfo + 5}}, .opens = kGuildNoticeWnd},
        {.window = kGuildNoticeWnd,
         .steps = {},
         .shows = "Harvest",
         .meanwhile = [] { g_guild.Edit().notice = "Harvest"; }},
        {.window = kGuildMemberManageWnd,
         .steps = {Picture("txtbox_btn_a"), "Deputy", Picture("btn_ok")},
         .isDone = [this] { return screen.Posted(kModeSendMemberPositions); }},
        {.window = kSearchStoreInfoWnd, .steps = {Right("Knife")}, .opens = kItemCollectionWnd},
        {kSearchStoreInfoWnd, {Twice("Birch's knives")}, Asked(kModeLocateShop, 5u, 6u, kKnife)},
        {kSearchStoreInfoWnd,
         {kTextBuying, Behind(kTextSelling), Typed("Knife"), Picture("btn_find")},
         Asked(kModeSearchShops, true, 0, 0, {kKnife}, {})},
    });
}

TEST_F(Deeds, InTalksAndRooms) {
    // Gives back a check that runs only after the steps, when the file should be there. It keeps
    // just the pointer, so pass a string literal. Files stay between deeds, so each row needs a
    // file name of its own.
    const auto isSaved = [](const char* file) {
        return [file] { return platform::FileOrFolderExists(file); };
    };
    // A line break at the end of a typed text sends it and isn't part of the message. The menu of
    // a talk opens from its title, "With  Rowan", which has two spaces.
    Try({
        {kMessengerGroupWnd,
         {Twice("Rowan"), Right("With  Rowan"), kTextAddAsFriend},
         Asked(kModeAddFriend, "Rowan")},
        {.window = kMessengerGroupWnd,
         .steps = {Twice("Rowan"), Right("With  Rowan"), kTextSaveChat},
         .isDone = isSaved("Whisper\\Rowan.txt")},
        {kMessengerGroupWnd,
         {Twice("Rowan"), Typed("Hello\n")},
         Asked(kModeWhisper, "Rowan", "Hello", false)},
        {kChatRoomWnd, {Right("Birch"), kTextExpelFromRoom}, Asked(kModeExpelFromRoom, "Birch")},
        {kChatRoomWnd, {Right("Birch"), kTextHandOverRoom}, Asked(kModeSetRoomRole, "Birch", kRoomOwner)},
        {kChatRoomWnd, {Right("Birch"), kTextAddAsFriend}, Asked(kModeAddFriend, "Birch")},
        {kChatRoomWnd,
         {Right("Birch"), kTextChangeRoomSettings, Typed("Pears"), Picture("btn_ok")},
         Asked(kModeChangeRoom, {.title = "Pears", .memberLimit = 5})},
        {.window = kChatRoomWnd, .steps = {Right("Birch"), kTextChangeRoomSettings}, .shows = "Apples"},
        {.window = kChatRoomWnd,
         .steps = {Right(At("Birch", 0, 30)), kTextSaveChat},  // beside the names
         .isDone = isSaved("Chat\\Apples.txt")},
        {.window = kAutoMessageWnd,
         .steps = {Typed("Later"), Picture("btn_ok")},
         .isDone = [] { return g_session.m_chat.autoReplyText == "Later"; }},
    });
}

TEST_F(Deeds, InTheChat) {
    // Puts Hazel among the partners that the chat offers, so that her name is there to be pressed
    // after the button.
    const auto hear = [] { GetChat().OfferPartner("Hazel"); };
    // The Lua function reports 40 emotions, which fill two pages, hence "2 / 2" after Next.
    Try({
        {.window = kNewChatWnd,
         .steps = {Picture("dialog_btn0"), "Hazel", Typed("Hello\n")},
         .asked = Asked(kModeWhisper, "Hazel", "Hello", false),
         .meanwhile = hear},
        {.window = kNewChatWnd,
         .steps = {Picture("sys_base_off"), kTextSendToParty},
         .isDone = [] { return g_session.m_chat.target == kToParty; }},
        {.window = kNewChatWnd,
         .steps = {Picture("battle_option2_a"), kTextShowWhispers},
         .isDone = [] { return !g_session.m_chat.tabsOn[0].shows[kWhisperLine]; }},
        {.window = kEmotionWnd,
         .steps = {Picture("btn_view"), kTextNext},
         .shows = "2 / 2",
         .meanwhile = [this] { screen.RunLua("function GetEmotionOrderListSize() return 40 end"); }},
        {.window = kEmotionWnd,
         .steps = {Typed("Hello\n")},
         .isDone = [] { return g_session.m_chat.shortcutTexts[0] == "Hello"; }},
    });
}

TEST_F(Deeds, InTheGamesMenu) {
    // The first two rows end in a request, the next three only open another window, and the last
    // changes an option that Fill has switched off.
    Try({
        {kEscOptionWnd, {Picture("esc_09a")}, Asked(kModeLeaveGame)},
        {kEscOptionWnd, {Picture("esc_01a")}, Asked(kModeRestart, kRestartAtCharacters)},
        {.window = kEscOptionWnd, .steps = {Picture("esc_06a")}, .opens = kDetailLevelWnd},
        {.window = kEscOptionWnd, .steps = {Picture("esc_07a")}, .opens = kOptionWnd},
        {.window = kEscOptionWnd, .steps = {Picture("esc_08a")}, .opens = kHotKeyWnd},
        {.window = kHotKeyWnd,
         .steps = {kTextChatModeKey},
         .isDone = [] { return g_session.m_options.canHideChatInput; }},
    });
}
