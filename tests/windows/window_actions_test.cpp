// What a player can do with mail, auctions, friends, parties, guilds, shops, chats and the game's menu.
#include "tests/windows/window_actions.h"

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
#include "shell/packet_values.h"
#include "ui/chat.h"
#include "ui/window_requests.h"
#include "windows/party/booking_jobs.h"

namespace {

// The tests pass tables of rows to CheckActions, which calls PrepareSession, opens the row's
// window, performs its steps and compares the result. The rows share the global session, guild and
// window manager, so PrepareSession sets up the people, auctions, mails and offers again before
// each row. The ids and names set there come back in the expected requests: a change to the
// prepared data has to be repeated in the rows. Requests are taken away before each step, so a row
// describes just what its last step causes.
constexpr int kMe = 1, kHazel = 7, kHazelsCharacter = 8, kPines = 70, kKnife = 1201;

// Tests the windows of a player who has mails, friends, a party, a guild and a chat room. There are also
// auctions, parties that look for members, and shops.
class WindowActions : public WindowActionTest {
protected:
    // The tables have to be in the folder before LoadItemTables runs. They give item 1201 the text
    // "Knife" and the image "knife", and the steps find the item by either of them.
    WindowActions() {
        screen.Folder().Write("IdNum2ItemDisplayNameTable.txt", "1201#Knife#\r\n");
        screen.Folder().Write("IdNum2ItemResNameTable.txt", "1201#knife#\r\n");
        LoadItemTables();
        // Answers both auction requests at once by filling in the list again and ending the
        // search. Rows that turn several pages thus continue from an answered search. The requests
        // are still there for CheckActions to compare.
        screen.onRequest = [](RequestCall& call) {
            call.Answer(kModeSearchAuction, [](auto&&...) { ListAuctions(); });
            call.Answer(kModeListOwnAuctions, [](auto&&...) { ListAuctions(); });
        };
    }
    // The guild and the job filter are globals outside g_session. They are emptied here so that
    // tests of other fixtures in the same process don't start with this guild or with jobs 3 and 7
    // selected.
    ~WindowActions() override {
        g_guild = {};
        g_seekPartyJobFilter.clear();
    }

    // The same item serves as the auctioned item, the shop's offer and the mail's attachment, so
    // the text "Knife" and the image "knife" work as click targets in all three places.
    static ItemInfo MakeKnife() {
        ItemInfo item;
        item.itemIndex = 1;
        item.SetItemId(kKnife);
        item.count = 1;
        item.identified = true;
        return item;
    }
    // Serves both as prepared data and as the answer to requests. Auction 7 is the number that the
    // bid, cancel and end requests have to contain. The bids in the rows, 500 and 600, lie between
    // the current price of 100 and the price of 900 for buying at once.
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
        // Page 3 is the highest page that a row asks for: it presses Next twice, starting from
        // page 1.
        house.pages = 3;
    }
    // The player is Ann, who leads the party, is the guild's master and owns the chat room, so the
    // rows can use the commands of these roles. Hazel is a friend and a guild member under the
    // same ids, whereas Rowan is in the party without being a friend.
    static void MeetPeople() {
        g_session.SetCharName("Ann");
        g_session.m_accountId = kMe;
        g_session.m_friends.AddOrReplace(
            {.accountId = kHazel, .charId = kHazelsCharacter, .name = "Hazel", .isOnline = true});
        Party& party = g_session.m_party;
        party.name = "Oaks";
        party.isLeader = true;
        party.members.AddOrReplace(
            {.accountId = kMe, .name = "Ann", .role = PartyRole::Leader, .isOnline = true});
        party.members.AddOrReplace({.accountId = 3, .name = "Rowan", .isOnline = true});
        Guild& guild = g_guild.Edit();
        // Runs before each row, so the guild starts empty. Otherwise a notice that an earlier row
        // has set, such as "Harvest", could remain, and AddMember would work on a guild that
        // already contains Hazel.
        guild = {};
        guild.guildId = 9;
        guild.isMaster = true;
        guild.relations = {{kPines, kHostility, "Pines"}};
        // Hazel holds position 2, "Friend". The row for the member window selects "Deputy"
        // instead, so there is a changed position to send.
        guild.positionTitles = {{1, "Deputy"}, {2, "Friend"}};
        guild.AddMember({.accountId = kHazel, .charId = kHazelsCharacter, .name = "Hazel", .positionId = 2});
        ChatRoom& room = g_session.m_chat.room;
        room.info = {.title = "Apples", .memberLimit = 5};
        room.members = {{"Ann", kRoomOwner}, {"Birch"}};
    }
    // Prepares one party offer by Birch and one shop that sells a knife. The shop's keys 5 and 6
    // return in the request that locates it.
    static void FindOffers() {
        PartyBookingInfo& booking = g_session.m_partyBooking;
        booking.anyRegion = {"Anywhere", {{"Everywhere", kBlack}}};
        booking.regions = {"North", "South"};
        // The keys are the region's index plus 2: "North" has index 0 and its maps are under 2,
        // "South" has index 1 and its map is under 3. A new region needs its maps under the next
        // key.
        booking.maps = {{2, {{"Moor", kBlack}, {"Hill", kBlack}}}, {3, {{"Coast", kBlack}}}};
        booking.shown[4].author = booking.shown[4].charName = "Birch";
        // This entry stands for the row with the "more_info" image. A double click on it requests
        // further offers after lastId, which is why the expected request ends with 4.
        booking.shown[PartyBookingInfo::kMoreEntries] = {};
        booking.lastId = 4;
        // Jobs 3 and 7 take the first two of six places, and -1 marks a free place. Clicking job 3
        // again in the row with "btn_rewrite" frees its place without moving job 7, which gives
        // -1, 7, -1, -1, -1, -1.
        SetSeekPartyJobFilter({3, 7, -1, -1, -1, -1});
        SearchStoreItemInfo found;
        found.ownerKey = 5;
        found.entryKey = 6;
        found.shopName = "Birch's knives";
        found.item = MakeKnife();
        g_session.m_storeSearch.results = {found};
    }
    // ResetSession has to come first, since everything after it writes into the session that it
    // resets. The values set here are the starting point for rows that check whether a click has
    // changed something.
    void PrepareSession() override {
        ResetSession();
        MeetPeople();
        ListAuctions();
        FindOffers();
        // Enough for the larger of the two bids in the auction rows, which is 600.
        g_session.m_zeny = 5000;
        // The row for kTextChatModeKey expects this option to be on after one click, so it has to
        // start switched off.
        g_session.m_options.canHideChatInput = false;
        g_session.m_chat.tabsOn[0].name = "All";
        // With all kinds of lines switched on, the tab can show the messages that rows expect in
        // expectedChatLine. The row for kTextShowWhispers also needs whispers to be on, because
        // its click turns them off.
        g_session.m_chat.tabsOn[0].shows.fill(true);
        // Eight mails are enough for a second page: "Letter 8" is expected after Next, and "Letter
        // 7" after going back.
        for (int id = 1; id <= 8; ++id)
            g_session.m_mail.list.push_back({.mailId = id,
                                             .title = "Letter " + std::to_string(id),
                                             .sender = "Sender " + std::to_string(id)});
        // Mail 5 has an attachment, so deleting it is refused with a chat message. The row that
        // expects the delete request removes the attachment in afterOpening first.
        g_session.m_mail.open.mailId = 5;
        g_session.m_mail.open.sender = "Hazel";
        g_session.m_mail.open.item = MakeKnife();
    }
};

}  // namespace

// A click on a sender opens the form with that name as the recipient, so the rows needn't type
// one. The row that sends a mail enters a title but no body, and the request then has a single
// zero byte as its last value. It is built with std::string(1, '\0') because a string made from
// the literal would end before that byte.
TEST_F(WindowActions, WithMail) {
    // The backgrounds of the list and of the form. Both have tabs on the left.
    const Step kGround = ClickBitmap("maillist1_bg"), kForm = ClickBitmap("maillist2_bg");
    // The horizontal offset of the tabs within both backgrounds. At height 80 in the list a click
    // opens the form, and at height 20 in the form it leads back to the list.
    constexpr int kTab = 5;
    CheckActions({
        {kMailListWnd, {"Letter 3"}, DescribeRequest(kModeOpenMail, 3)},
        {.window = kMailListWnd, .steps = {kTextNext}, .shows = "Letter 8"},
        {.window = kMailListWnd, .steps = {kTextNext, kTextPrevious}, .shows = "Letter 7"},
        {kMailListWnd,
         {"Sender 2", TextBoxAfter(kTextMailTitle), TypeText("Thanks"), ClickBitmap("send")},
         DescribeRequest(kModeSendMail, "Sender 2", "Thanks", std::string(1, '\0'))},
        {.window = kMailListWnd, .steps = {"Sender 2", ClickBitmap("cancel2")}, .shows = "Letter 1"},
        {.window = kMailListWnd, .steps = {WithOffset(kGround, kTab, 80)}, .shows = MsgStr(kTextWriteMail)},
        {.window = kMailListWnd, .steps = {"Sender 2", WithOffset(kForm, kTab, 20)}, .shows = "Letter 1"},
        {.window = kMailListWnd,
         .steps = {"Sender 2", ClickBitmap("send")},
         .expectedChatLine = MsgStr(kTextAskMailTitle)},
        {.window = kMailViewWnd,
         .steps = {ClickBitmap("del")},
         .expectedChatLine = MsgStr(kTextMailStillHasAttachment)},
        {.window = kMailViewWnd, .steps = {RightClickOn(ClickBitmap("knife"))}, .opens = kItemCollectionWnd},
        {kMailViewWnd, {ClickBitmap("knife")}, DescribeRequest(kModeTakeMailItems, 5)},
        {.window = kMailViewWnd,
         .steps = {ClickBitmap("del")},
         .requests = DescribeRequest(kModeDeleteMail, 5),
         .afterOpening = [] { g_session.m_mail.open.item = {}; }},
        {kMailViewWnd, {ClickBitmap("return")}, DescribeRequest(kModeReturnMail, 5, "Hazel")},
        {.window = kMailViewWnd, .steps = {ClickBitmap("remail")}, .opens = kMailListWnd, .shows = "Hazel"},
    });
}

TEST_F(WindowActions, InTheAuctionHouse) {
    // Builds the expected search request. The typed word is sent either as a name or as a number,
    // depending on the criterion: "Knife" is sent with number 0, while "12" under
    // kTextAuctionNumber is sent as the number 12.
    const auto search = [](AuctionSearch by, int number, const char* name, int page) {
        return DescribeRequest(kModeSearchAuction, by, number, name, page);
    };
    // Choosing another criterion leaves the running search alone until the player searches, so
    // Next still goes from page 2 to page 3. Cancelling an auction causes two requests in one
    // step, first the cancellation and then a new list of the player's own sales. Their
    // descriptions are joined in that order.
    CheckActions({
        {kAuctionWnd, {kTextWeapons}, search(kAuctionedWeapons, 0, "", 1)},
        {kAuctionWnd, {kTextAuctionCards}, search(kAuctionedCards, 0, "", 1)},
        {kAuctionWnd, {kTextNext}, search({}, 0, "", 2)},
        {kAuctionWnd, {kTextNext, kTextPrevious}, search({}, 0, "", 1)},
        // The choice of another search criterion doesn't change the list.
        {kAuctionWnd, {kTextNext, kTextAuctionNumber, kTextNext}, search({}, 0, "", 3)},
        {kAuctionWnd,
         {TextBoxAfter(kTextAuctionNumber), TypeText("Knife"), kTextSearch},
         search(kAuctionsByName, 0, "Knife", 1)},
        {kAuctionWnd,
         {kTextAuctionNumber, TextBoxAfter(kTextAuctionNumber), TypeText("12"), kTextSearch},
         search(kAuctionsByNumber, 12, "", 1)},
        {kAuctionWnd,
         {RightClickOn("Knife"), ClickBitmap("auction_menu"), TypeText("500"), ClickBitmap("ok")},
         DescribeRequest(kModeBid, 7, 500)},
        {.window = kAuctionWnd, .steps = {RightClickOn(ClickBitmap("knife"))}, .opens = kItemCollectionWnd},
        {.window = kAuctionWnd,
         .steps = {ClickBitmap("auction_add"), ClickBitmap("add")},
         .expectedChatLine = MsgStr(kTextNothingToAuction)},
        {.window = kAuctionWnd,
         .steps = {RightClickOn("Knife"), kTextAuction},
         .isDone = [] { return g_windowMgr.GetWindow(kImgMenuWnd) == nullptr; }},
        {kAuctionWnd,
         {ClickBitmap("auction_sell"), "Knife", ClickBitmap("cancel")},
         DescribeRequest(kModeCancelAuction, 7) + DescribeRequest(kModeListOwnAuctions, kOwnSales)},
        {kAuctionWnd,
         {ClickBitmap("auction_sell"), "Knife", ClickBitmap("finish"), ClickBitmap("ok")},
         DescribeRequest(kModeEndAuction, 7)},
        {kAuctionWnd,
         {ClickBitmap("auction_buy"), "Knife", ClickBitmap("buy"), TypeText("600"), ClickBitmap("ok")},
         DescribeRequest(kModeBid, 7, 600)},
    });
}

TEST_F(WindowActions, WithFriendsAndTheParty) {
    // The click in the friend settings has to switch the option off, so the row is done when
    // opensWhispers is false.
    const auto opensOwn = [] { return !g_session.m_options.opensWhispers; };
    // Rows that begin with "Rowan" or "Ann" use the party list, which the window shows at first;
    // the others switch to the friends. The row for kTextSendNote changes the service type after
    // the window has opened, and CheckActions sets it back to kKoreanService after the row.
    CheckActions({
        {kMessengerGroupWnd,
         {kTextFriend, RightClickOn("Hazel"), kTextDelete},
         DescribeRequest(kModeRemoveFriend, kHazel, kHazelsCharacter)},
        {kMessengerGroupWnd,
         {kTextFriend, "Hazel", kTextDelete},
         DescribeRequest(kModeRemoveFriend, kHazel, kHazelsCharacter)},
        {kMessengerGroupWnd,
         {kTextFriend, RightClickOn("Hazel"), FormatMsg(kTextInviteToParty, "Hazel")},
         DescribeRequest(kModeInviteToParty, "Hazel")},
        {.window = kMessengerGroupWnd,
         .steps = {kTextFriend, RightClickOn("Hazel"), kTextOpenOneToOneChat},
         .shows = "With  Hazel"},
        {.window = kMessengerGroupWnd,
         .steps = {kTextFriend, DoubleClickOn("Hazel")},
         .shows = "With  Hazel"},
        {.window = kMessengerGroupWnd, .steps = {"Rowan", kTextOneToOneChat}, .shows = "With  Rowan"},
        {.window = kMessengerGroupWnd,
         .steps = {"Rowan", kTextSendNote},
         .opens = kMailListWnd,
         .afterOpening = [] { g_serviceType = kEnglishService; }},
        {kMessengerGroupWnd, {RightClickOn("Ann"), kTextLeaveParty}, DescribeRequest(kModeLeaveParty)},
        {.window = kMessengerGroupWnd,
         .steps = {kTextFriend, kTextFriendSettings, kTextOpenWhispers},
         .isDone = opensOwn},
    });
}

TEST_F(WindowActions, InThePartySearch) {
    // A place combines the region's index plus 1 in the upper byte with the map's index in the
    // lower byte. "Hill" is the second map of the first region: 1 * 256 + 1 = 257. "Coast" is the
    // first map of the second region: 2 * 256 + 0 = 512.
    constexpr int kHill = 1 << 8 | 1, kCoast = 2 << 8;
    using Jobs = std::array<int, 6>;
    // Returns whether the window would list a party of this level, with the filter that the player has set.
    const auto takes = [](int level) {
        PartyBookingEntry offer;
        offer.level = level;
        // The window itself answers, using the level typed into it, so it has to be open. That
        // holds because CheckActions calls isDone before it removes the windows. After typing 50,
        // the window accepts levels 50 to 65 and refuses 49 and 66.
        return g_windowMgr.Ask(kSeekPartyListWnd, kAcceptsBooking, offer);
    };
    // A select box is opened by clicking its current text, so the steps name the old choice before
    // the new one: "Anywhere" then "North", "Moor" then "Hill". Choosing "South" needs no further
    // click for the map, because "Coast" is the first one there.
    CheckActions({
        {kSeekPartyListWnd,
         {TextBoxAfter("LEVEL"), TypeText("50"), "Anywhere", "North", "Moor", "Hill",
          ClickBitmap("btn_find")},
         DescribeRequest(kModeSearchBookings, 50, kHill, -1, 0),
         -1,
         MsgStr(kTextSearchLabel) + std::string(" Level: 50 Map: North Hill")},
        {kSeekPartyListWnd,
         {DoubleClickOn(ClickBitmap("more_info"))},
         DescribeRequest(kModeSearchBookings, 0, 0, -1, 4)},
        {.window = kSeekPartyListWnd, .steps = {DoubleClickOn("Birch")}, .shows = "With  Birch"},
        {.window = kSeekPartyListWnd, .steps = {"Birch", ClickBitmap("direct_chat")}, .shows = "With  Birch"},
        {.window = kSeekPartyListWnd,
         .steps = {kTextAlertMe},
         .isDone = [] { return !g_session.m_partyBooking.isAlarmOn; }},
        {.window = kSeekPartyListWnd,
         .steps = {ClickBitmap("btn_help")},
         .shows = "Ask kindly.",
         .afterOpening =
             [this] { screen.RunLua("function GetPartyBookingHelp() return 'Ask kindly.' end"); }},
        {.window = kSeekPartyListWnd, .steps = {kTextRegister}, .opens = kSeekPartyMBWnd},
        {.window = kSeekPartyListWnd,
         .steps = {TextBoxAfter("LEVEL"), TypeText("50")},
         .isDone = [takes] { return takes(50) && takes(65) && !takes(49) && !takes(66); }},
        {kSeekPartyMBWnd,
         {TextBoxAfter("LEVEL"), TypeText("50"), "North", "South", kTextRoles, kTextFirstJobs,
          GetBookingJobName(6), ClickBitmap("btn_ok")},
         DescribeRequest(kModeRegisterBooking, 50, kCoast, Jobs{6, -1, -1, -1, -1, -1})},
        {kSeekPartyWnd, {ClickBitmap("btn_cancel")}, DescribeRequest(kModeWithdrawBooking)},
        {.window = kSeekPartyWnd,
         .steps = {ClickBitmap("sys_mini_off")},
         .shows = "01:02:0",
         .isDone = [] { return g_windowMgr.GetWindow(kSeekPartyWnd)->Height() < 60; },
         .afterOpening =
             [] {
                 // In milliseconds: 3720 seconds are one hour and two minutes, shown as "01:02:0"
                 // and one more digit. The expected text leaves out that last digit, so up to nine
                 // seconds may pass before the window is read.
                 constexpr std::uint32_t kWaited = 3720000;
                 g_session.m_partyBooking.registrationTime = TestClock::now - kWaited;
             }},
        {kSeekPartyWnd,
         {ClickBitmap("btn_rewrite"), GetBookingJobName(3), ClickBitmap("btn_ok")},
         DescribeRequest(kModeChangeBooking, Jobs{-1, 7, -1, -1, -1, -1})},
    });
}

// The row without steps checks just what the window shows after its notice has been set. In the
// shop search, the typed word "Knife" has to become item id 1201 through the display names, since
// the request contains ids instead of text.
TEST_F(WindowActions, InTheGuildAndInShops) {
    CheckActions({
        {kGuildInfoManageWnd,
         {RightClickOn("Pines"), kTextDelete},
         DescribeRequest(kModeEndRelation, kPines, kHostility)},
        {.window = kGuildWnd, .steps = {TextId{kTextGuildInfo + 5}}, .opens = kGuildNoticeWnd},
        {.window = kGuildNoticeWnd,
         .steps = {},
         .shows = "Harvest",
         .afterOpening = [] { g_guild.Edit().notice = "Harvest"; }},
        {.window = kGuildMemberManageWnd,
         .steps = {ClickBitmap("txtbox_btn_a"), "Deputy", ClickBitmap("btn_ok")},
         .isDone = [this] { return screen.HasRequested(kModeSendMemberPositions); }},
        {.window = kSearchStoreInfoWnd, .steps = {RightClickOn("Knife")}, .opens = kItemCollectionWnd},
        {kSearchStoreInfoWnd,
         {DoubleClickOn("Birch's knives")},
         DescribeRequest(kModeLocateShop, 5u, 6u, kKnife)},
        {kSearchStoreInfoWnd,
         {kTextBuying, TextBoxAfter(kTextSelling), TypeText("Knife"), ClickBitmap("btn_find")},
         DescribeRequest(kModeSearchShops, true, 0, 0, {kKnife}, {})},
    });
}

TEST_F(WindowActions, InWhispersAndChatRooms) {
    // Returns a check that runs later, after the steps. Capturing the bare pointer works because
    // the rows pass string literals, which exist as long as the program runs.
    const auto isSaved = [](const char* file) {
        return [file] { return platform::FileOrFolderExists(file); };
    };
    // A double click on "Rowan" opens the whisper window, whose title "With  Rowan" is the target
    // of the next right click. Saved files are named after the partner or the room's title. When
    // the room's settings change, the member limit of 5 comes from the prepared room, as the row
    // types a new title only.
    CheckActions({
        {kMessengerGroupWnd,
         {DoubleClickOn("Rowan"), RightClickOn("With  Rowan"), kTextAddAsFriend},
         DescribeRequest(kModeAddFriend, "Rowan")},
        {.window = kMessengerGroupWnd,
         .steps = {DoubleClickOn("Rowan"), RightClickOn("With  Rowan"), kTextSaveChat},
         .isDone = isSaved("Whisper\\Rowan.txt")},
        {kMessengerGroupWnd,
         {DoubleClickOn("Rowan"), TypeText("Hello\n")},
         DescribeRequest(kModeWhisper, "Rowan", "Hello", false)},
        {kChatRoomWnd,
         {RightClickOn("Birch"), kTextExpelFromRoom},
         DescribeRequest(kModeExpelFromRoom, "Birch")},
        {kChatRoomWnd,
         {RightClickOn("Birch"), kTextHandOverRoom},
         DescribeRequest(kModeSetRoomRole, "Birch", kRoomOwner)},
        {kChatRoomWnd, {RightClickOn("Birch"), kTextAddAsFriend}, DescribeRequest(kModeAddFriend, "Birch")},
        {kChatRoomWnd,
         {RightClickOn("Birch"), kTextChangeRoomSettings, TypeText("Pears"), ClickBitmap("btn_ok")},
         DescribeRequest(kModeChangeRoom, {.title = "Pears", .memberLimit = 5})},
        {.window = kChatRoomWnd,
         .steps = {RightClickOn("Birch"), kTextChangeRoomSettings},
         .shows = "Apples"},
        {.window = kChatRoomWnd,
         .steps = {RightClickOn(WithOffset("Birch", 0, 30)), kTextSaveChat},  // Clicks beside the names.
         .isDone = isSaved("Chat\\Apples.txt")},
        {.window = kAutoMessageWnd,
         .steps = {TypeText("Later"), ClickBitmap("btn_ok")},
         .isDone = [] { return g_session.m_chat.autoReplyText == "Later"; }},
    });
}

TEST_F(WindowActions, InTheChat) {
    // Has to run after PrepareSession, which resets the session, so the rows pass it as
    // afterOpening. The name is then in the list that "dialog_btn0" opens.
    const auto hear = [] { GetChat().AddWhisperTarget("Hazel"); };
    // With 40 emotions the window has to show two pages, so "2 / 2" appears after one click on
    // Next. Text typed into the emotion window goes to the first shortcut.
    CheckActions({
        {.window = kNewChatWnd,
         .steps = {ClickBitmap("dialog_btn0"), "Hazel", TypeText("Hello\n")},
         .requests = DescribeRequest(kModeWhisper, "Hazel", "Hello", false),
         .afterOpening = hear},
        {.window = kNewChatWnd,
         .steps = {ClickBitmap("sys_base_off"), kTextSendToParty},
         .isDone = [] { return g_session.m_chat.target == kToParty; }},
        {.window = kNewChatWnd,
         .steps = {ClickBitmap("battle_option2_a"), kTextShowWhispers},
         .isDone = [] { return !g_session.m_chat.tabsOn[0].shows[kWhisperLine]; }},
        {.window = kEmotionWnd,
         .steps = {ClickBitmap("btn_view"), kTextNext},
         .shows = "2 / 2",
         .afterOpening = [this] { screen.RunLua("function GetEmotionOrderListSize() return 40 end"); }},
        {.window = kEmotionWnd,
         .steps = {TypeText("Hello\n")},
         .isDone = [] { return g_session.m_chat.shortcutTexts[0] == "Hello"; }},
    });
}

// The bitmaps name the menu's buttons in their pressed or unpressed look, so a renamed image
// breaks these rows although the button still works.
TEST_F(WindowActions, InTheGamesMenu) {
    CheckActions({
        {kEscOptionWnd, {ClickBitmap("esc_09a")}, DescribeRequest(kModeLeaveGame)},
        {kEscOptionWnd, {ClickBitmap("esc_01a")}, DescribeRequest(kModeRestart, kRestartAtCharacters)},
        {.window = kEscOptionWnd, .steps = {ClickBitmap("esc_06a")}, .opens = kDetailLevelWnd},
        {.window = kEscOptionWnd, .steps = {ClickBitmap("esc_07a")}, .opens = kOptionWnd},
        {.window = kEscOptionWnd, .steps = {ClickBitmap("esc_08a")}, .opens = kHotKeyWnd},
        {.window = kHotKeyWnd,
         .steps = {kTextChatModeKey},
         .isDone = [] { return g_session.m_options.canHideChatInput; }},
    });
}
