// Mail, auctions and the search for shops. In whatever order the server's responses arrive, no item is lost
// or duplicated, and nothing is bought at another price than the player has seen.
#include "session/items/item_list.h"
#include "session/items/item_tables.h"
#include "session/post/auctions.h"
#include "session/session.h"
#include "session/trade/shop_search.h"
#include "shell/packet_values.h"
#include "tests/support/game_screen.h"
#include "tests/windows/item_fixture.h"
#include "ui/controls/edit_ctrl.h"
#include "windows/all_windows.h"
#include "windows/post/auction_wnd.h"
#include "windows/post/mail_list_wnd.h"
#include "windows/post/mail_view_wnd.h"
#include "windows/post/post_controls.h"

namespace {

// These ids must agree with the table of names that the fixture writes, because several tests look
// for "Apple" or "Knife" on the screen.
constexpr int kApple = 501, kKnife = 1201, kCarrot = 502;

// The tests play both sides. They operate the windows through game.screen, take what the client
// has sent with TakeSentPacket, and deliver the server's responses with Receive. TakeSentPacket
// returns the oldest waiting packet with the given id and an empty text when there is none, so a
// loop around it discards old requests before a check.
class Post : public testing::Test {
protected:
    Post() {
        // The file must exist before LoadItemTables reads it.
        game.screen.Folder().Write("IdNum2ItemDisplayNameTable.txt",
                                   "501#Apple#\r\n502#Carrot#\r\n1201#Knife#\r\n");
        LoadItemTables();
        RegisterAllWindows();
        // The first number is the index by which packets name an item: 2 for five apples, 3 for
        // four carrots, 4 for one knife.
        g_session.m_inventory.Add(MakeItem(2, kApple, 5));
        g_session.m_inventory.Add(MakeItem(3, kCarrot, 4, 3));
        g_session.m_inventory.Add(MakeItem(4, kKnife, 1, 5));
        g_session.m_zeny = 5000;
    }
    // DropInto leaves the global drag item set, and it would otherwise last beyond the test.
    ~Post() override { ClearDrag(); }

    // Hands the item to the window directly instead of moving the mouse. The index must be in the
    // inventory, since the result of Find is used unchecked. The count is the number that is
    // dragged, and a window that asks for the number is answered with its suggestion.
    void DropInto(int windowId, int itemIndex, int count) {
        ItemInfo item = *g_session.m_inventory.Find(itemIndex);
        SetDragItem(kDragInventory, item, count);
        g_windowMgr.GetWindow(windowId)->DragAndDrop(0, 0, g_drag);
        const UIWindow* howMany = g_windowMgr.GetWindow(kItemDropCntWnd);
        if (howMany != nullptr && howMany->IsShown())
            // Accepts the suggested number, which is the whole stack.
            game.screen.PressKey(platform::kKeyEnter);
    }
    int Count(int index) { return g_session.m_inventory.CountOf(index); }
    void Receive(PacketWriter& packet) { game.Receive(packet); }
    std::string TakeSentPacket(int id) { return game.TakeSentPacket(id); }
    // Reads a number at a byte offset that counts from the start of the packet, including its
    // two-byte id. In a request to attach something, the index is at 2 and the amount at 4. A
    // packet that is too short fails the test and gives zero instead of reading beyond its end.
    // The bytes are copied because the offset needn't be aligned for T.
    template <typename T>
    static T ReadField(const std::string& packet, std::size_t at) {
        T value{};
        EXPECT_GE(packet.size(), at + sizeof value);
        if (packet.size() >= at + sizeof value) std::memcpy(&value, packet.data() + at, sizeof value);
        return value;
    }

    bool ShowsText(UIWindow* window, const char* text) {
        const auto texts = game.screen.ReadTexts(window);
        return std::ranges::find(texts, text) != texts.end();
    }

    // An item id of 0 means a mail without an attachment. The length of the text is sent in one
    // byte, so the text can't be longer than 255 bytes.
    void ReceiveMail(int id, int itemId, const std::string& text = "Hi") {
        PacketWriter mail(kTellMail);
        mail.U32(id).FixedText("Hello", 40).FixedText("Hazel", 24).Skip(8).U32(1).U16(itemId).Skip(13);
        Receive(mail.U8(text.size()).Text(text));
    }
    // Sends a list with a single auction, of a knife. The price and the price for buying at once
    // appear together in the window, as in "150 / 900".
    void ReceiveAuction(int id, int price, int buyNow) {
        PacketWriter list(kTellAuctions);
        list.U32(1).U32(1).U32(id).FixedText("Hazel", 24).U16(kKnife).U32(5).U16(1).U8(1).Skip(10);
        Receive(list.U32(price).U32(buyNow).Skip(28));
    }

    GameScreen game;
};

}  // namespace

// The response to an attachment names the index but no amount, so the client must match the
// responses to its requests in order.
TEST_F(Post, AttachesOnlyItemsThatServerAccepts) {
    g_windowMgr.MakeWindow<UIMailListWnd>(kMailListWnd)->Compose("Hazel");
    DropInto(kMailListWnd, 2, 3);
    DropInto(kMailListWnd, 2, 1);  // The player changes the number before the first response arrives.
    EXPECT_EQ(ReadField<int>(TakeSentPacket(kAskAttachToMail), 4), 3);
    EXPECT_EQ(ReadField<int>(TakeSentPacket(kAskAttachToMail), 4), 1);
    EXPECT_EQ(Count(2), 5) << "the items stay until the server confirms";
    // Confirms the first request, for three apples: 5 - 3 = 2. Using the newer request here would
    // leave 4.
    Receive(PacketWriter(kTellMailAttached).U16(2).U8(0));
    EXPECT_EQ(Count(2), 2);
    // The server gives the first three apples back.
    Receive(PacketWriter(kTellItemGainedV1).U16(2).U16(3).U16(kApple).U8(1).Skip(14));
    // With the three apples back there are five again. This response belongs to the second
    // request, for one apple, and leaves four.
    Receive(PacketWriter(kTellMailAttached).U16(2).U8(0));
    EXPECT_EQ(Count(2), 4);
    Receive(PacketWriter(kTellMailAttached).U16(2).U8(0));
    EXPECT_EQ(Count(2), 4) << "a response without a request removes nothing";

    DropInto(kMailListWnd, 3, 2);
    DropInto(kMailListWnd, 4, 1);
    // Refuses the carrots while the knife is still waiting for its response. Only the carrots may
    // leave the form, so the knife's count of 1 must remain visible.
    Receive(PacketWriter(kTellMailAttached).U16(3).U8(1));
    UIWindow* const form = g_windowMgr.GetWindow(kMailListWnd);
    EXPECT_TRUE(ShowsText(form, "1")) << "the second item stays when the first is refused";
    g_windowMgr.DeleteWindow(kMailListWnd);
    while (!TakeSentPacket(kAskResetMailItems).empty()) {
    }
    EXPECT_EQ(Count(3), 4);
}

TEST_F(Post, AttachesDisplayedZeny) {
    constexpr int kEnter = 252, kConfirm = 253;
    g_session.m_zeny = 50000000;
    auto* const form = g_windowMgr.MakeWindow<UIMailListWnd>(kMailListWnd);
    form->Compose("Hazel");
    game.screen.Click(kMailListWnd, kEnter);
    game.screen.Type("12345678");
    // Confirms the amount, opens it for editing again and confirms it unchanged. This makes two
    // equal requests before any response has arrived.
    for (const int button : {kConfirm, kEnter, kConfirm}) game.screen.Click(kMailListWnd, button);
    EXPECT_EQ(ReadField<int>(TakeSentPacket(kAskAttachToMail), 4), 12345678);
    EXPECT_EQ(ReadField<int>(TakeSentPacket(kAskAttachToMail), 4), 12345678);
    // Index 0 stands for zeny in this response. The first request is refused and the second
    // accepted, so the amount must be deducted exactly once.
    Receive(PacketWriter(kTellMailAttached).U16(0).U8(1));
    Receive(PacketWriter(kTellMailAttached).U16(0).U8(0));
    EXPECT_TRUE(ShowsText(form, "12,345,678"))
        << "the accepted amount is shown, although the first request was refused";
    EXPECT_EQ(g_session.m_zeny, 50000000 - 12345678);

    // ReadZeny ignores commas and spaces, reads an empty box as 0 and lowers a number that is too
    // large to kMaxZeny. The first pair is written out because it decides the type of the whole
    // list.
    UIEditCtrl entry;
    for (const auto& [text, zeny] :
         {std::pair{"2000000000", kMaxZeny}, {"1 000", 1000}, {"1,500", 1500}, {"", 0}}) {
        entry.SetText(text);
        EXPECT_EQ(ReadZeny(entry), zeny) << text;
    }
}

// The server takes and returns zeny in the order of the requests, and each response takes some time.
TEST_F(Post, AttachesReturnedZenyAgain) {
    // The button beside the amount. It has the same position whether the amount can be edited or not.
    constexpr int kButtonX = 95, kButtonY = 345;
    constexpr int kOwned = 5000;
    // Without travel time, a response arrives in the same call of wait as its request. With 250
    // milliseconds, the player acts while responses are still on their way.
    for (const int travelTime : {0, 250}) {
        SCOPED_TRACE(travelTime);
        // This is the server's own account. The two numbers add up to kOwned at every step,
        // because zeny only moves between them.
        int zeny = kOwned, enclosed = 0;
        // Responses with the time at which they are due. They all travel equally long, so the
        // first one in the queue is also the first one due.
        std::deque<std::pair<std::uint32_t, PacketWriter>> answers;
        const auto answer = [&](const PacketWriter& packet) {
            answers.emplace_back(TestClock::now + travelTime, packet);
        };
        // Plays the server for one step: it handles the waiting requests, moves the clock,
        // delivers the responses that are due and runs a frame. Packets are taken by id, so
        // waiting resets are handled before waiting attachments.
        const auto wait = [&](int milliseconds) {
            while (!TakeSentPacket(kAskResetMailItems).empty()) {
                // There is nothing to return, so the server stays silent. The client can't count
                // on a response to each reset.
                if (enclosed == 0) continue;
                zeny += std::exchange(enclosed, 0);
                answer(PacketWriter(kTellLongPlayerValue).U16(kValueZeny).U32(zeny));
            }
            for (std::string asked; !(asked = TakeSentPacket(kAskAttachToMail)).empty();) {
                const int amount = ReadField<int>(asked, 4);
                EXPECT_LE(amount, zeny) << "no more zeny than the player has";
                // The server takes an amount only while nothing is enclosed. A client that asks
                // for a new amount without returning the old one is refused.
                const bool isDone = enclosed == 0 && amount <= zeny;
                // The inner assignment comes first. For 4000 of 5000 zeny, enclosed becomes 4000
                // and zeny 1000.
                if (isDone) zeny -= enclosed = amount;
                answer(PacketWriter(kTellMailAttached).U16(0).U8(isDone ? 0 : 1));
            }
            TestClock::now += milliseconds;
            for (; !answers.empty() && answers.front().first <= TestClock::now; answers.pop_front())
                game.server.Send(answers.front().second.Get());
            game.RunFrame();
        };
        g_session.m_zeny = kOwned;
        UIMailListWnd* const form = g_windowMgr.MakeWindow<UIMailListWnd>(kMailListWnd);
        form->Compose("Hazel");
        const auto enclose = [&](const char* amount) {
            game.screen.Click(form, kButtonX, kButtonY);
            // Lets the server handle the reset from the click before the new amount is requested.
            wait(0);
            game.screen.Type(amount);
            game.screen.PressKey(platform::kKeyEnter);
        };
        enclose("4000");
        // The pause of 600 is longer than the travel time, so everything has settled before that
        // double click. The pauses of 0 and 100 let the next ones fall between a request and its
        // response. Each double click takes the zeny back and attaches it again.
        for (const int pause : {600, 0, 100}) {
            wait(pause);
            game.screen.DoubleClick(form, kButtonX, kButtonY);
        }
        wait(600);
        EXPECT_TRUE(ShowsText(form, "4,000"));
        // The client's own zeny must agree with the server's account, not just the amount in the
        // form.
        EXPECT_EQ(std::tuple(enclosed, zeny, g_session.m_zeny), std::tuple(4000, 1000, 1000));
        game.screen.Click(form, kButtonX, kButtonY);
        game.screen.DoubleClick(form, 150, kButtonY);
        // More than the player owns. The 4000 that are being returned count again, so the amount
        // is lowered to 5000 and not to 1000.
        game.screen.Type("9000");
        game.screen.PressKey(platform::kKeyEnter);
        wait(600);
        EXPECT_EQ(std::tuple(enclosed, g_session.m_zeny), std::tuple(kOwned, 0));
        // Closing the form must give everything back, or the player would lose the enclosed zeny.
        g_windowMgr.CloseWindow(kMailListWnd);
        wait(600);
        EXPECT_EQ(g_session.m_zeny, kOwned);
    }
}

// The player has 5,000 zeny, and 4,000 of them were sent with the previous mail.
TEST_F(Post, DoesNotAttachSentZenyAgain) {
    constexpr int kSend = 249, kEnter = 252, kConfirm = 253;
    UIMailListWnd* const form = g_windowMgr.MakeWindow<UIMailListWnd>(kMailListWnd);
    // Starts a new mail, confirms the amount and returns what the client really asked for, which
    // can be less than what was typed.
    const auto enclose = [&](const char* amount) {
        form->Compose("Hazel");
        game.screen.Click(kMailListWnd, kEnter);
        game.screen.Type(amount);
        game.screen.Click(kMailListWnd, kConfirm);
        return ReadField<int>(TakeSentPacket(kAskAttachToMail), 4);
    };
    // The response about an attachment has an index before its result, the one about a sent mail
    // has only the result. A result of 0 means success.
    const auto answer = [&](PacketId id) {
        PacketWriter packet(id);
        if (id == kTellMailAttached) packet.U16(0);
        Receive(packet.U8(0));
    };
    // If `isSlow` is set, the mail is sent before the server has taken the zeny.
    for (const bool isSlow : {false, true}) {
        g_session.m_zeny = 5000;
        enclose("4000");
        if (!isSlow) answer(kTellMailAttached);
        game.screen.Click(form, 120, 72);
        game.screen.Type("Hello");
        game.screen.Click(kMailListWnd, kSend);
        if (isSlow) answer(kTellMailAttached);
        if (isSlow) answer(kTellMailSent);
        // The 4000 are gone with the first mail, so 9000 is lowered to 1000. In the slow round
        // both responses have arrived by now. In the other round the server hasn't confirmed yet
        // that the mail was sent, and the client must still not count the 4000 as returned.
        EXPECT_EQ(enclose("9000"), 1000) << isSlow;
        // The remaining responses are delivered so that no request is still open when the next
        // round starts.
        if (!isSlow) answer(kTellMailSent);
        answer(kTellMailAttached);
    }
}

TEST_F(Post, StartsWithEmptyMail) {
    constexpr int kCancel = 251, kEnter = 252, kConfirm = 253;
    auto* const form = g_windowMgr.MakeWindow<UIMailListWnd>(kMailListWnd);
    const auto begin = [&] {
        form->Compose("Hazel");
        return game.screen.ReadTexts(form);
    };
    // The texts of an untouched form, with which the form is compared after the cancelled mail.
    const auto empty = begin();
    for (const int y : {72, 150}) {  // Types into the title and the text.
        game.screen.Click(form, 120, y);
        game.screen.Type("Hello");
    }
    game.screen.Click(kMailListWnd, kEnter);
    game.screen.Type("700");
    game.screen.Click(kMailListWnd, kConfirm);
    DropInto(kMailListWnd, 2, 3);
    // Makes sure that all the fields were really filled. Without this, the comparison at the end
    // would also pass if the typing had failed.
    for (const char* text : {"Hello", "700", "3"}) EXPECT_TRUE(ShowsText(form, text)) << text;
    game.screen.Click(kMailListWnd, kCancel);
    EXPECT_EQ(begin(), empty);
}

TEST_F(Post, KeepsNewMailWhenLastOneIsConfirmed) {
    auto* const form = g_windowMgr.MakeWindow<UIMailListWnd>(kMailListWnd);
    const auto write = [&](const char* title) {
        form->Compose("Hazel");
        game.screen.Click(form, 120, 72);
        game.screen.Type(title);
    };
    constexpr int kSend = 249;
    write("First");
    game.screen.Click(kMailListWnd, kSend);
    const std::string letter = TakeSentPacket(kAskSendMail);
    // This is the size of a mail without any text. The title starts at byte 28, and c_str() ends
    // it at the first zero byte.
    EXPECT_EQ(letter.size(), 69u);
    EXPECT_STREQ(letter.c_str() + 28, "First");
    write("Second");
    game.screen.Click(kMailListWnd, kSend);
    EXPECT_EQ(TakeSentPacket(kAskSendMail), "") << "the first mail wasn't answered yet";
    // The response allows the next mail to be sent. It must clear the first mail without touching
    // the one that is being written.
    Receive(PacketWriter(kTellMailSent).U8(0));
    // Discards earlier resets, so that the check at the end of the test can only see one caused by
    // the knife.
    while (!TakeSentPacket(kAskResetMailItems).empty()) {
    }
    // Hazel replies to the first mail, and the server sends a new list of mails. The second mail must keep
    // its title.
    Receive(PacketWriter(kTellNewMail).U32(9).Skip(64));
    Receive(PacketWriter(kTellMails).U32(0));
    game.screen.Click(kMailListWnd, kSend);
    EXPECT_STREQ(TakeSentPacket(kAskSendMail).c_str() + 28, "Second");
    // The second mail is already on its way when the knife is attached. When the server confirms
    // that mail, the knife isn't in it and must be reclaimed.
    DropInto(kMailListWnd, 4, 1);
    EXPECT_NE(TakeSentPacket(kAskAttachToMail), "");
    Receive(PacketWriter(kTellMailSent).U8(0));
    EXPECT_NE(TakeSentPacket(kAskResetMailItems), "")
        << "the knife was attached too late, so it is taken back";
}

// A mail can be deleted only when the server has confirmed that its attachment was taken. That
// response carries a result but no mail id, so the client must know which mail it had asked about.
TEST_F(Post, DoesNotDeleteMailWithAttachment) {
    constexpr int kDelete = 250;
    // Otherwise the chat window would cover the mail.
    game.CaptureChat();
    ReceiveMail(1, kApple);
    UIWindow* const mail = g_windowMgr.GetWindow(kMailViewWnd);
    ASSERT_NE(mail, nullptr);
    EXPECT_EQ(mail->X() + mail->Width(), 640) << "the whole mail is visible on the smallest screen";
    // This position is the attachment. The click asks the server for the items of mail 1.
    game.screen.Click(mail, 200, 340);
    EXPECT_EQ(ReadField<int>(TakeSentPacket(kAskMailItems), 2), 1);
    Receive(PacketWriter(kTellMailItemsTaken).U8(2));  // The inventory is full.
    game.screen.Click(kMailViewWnd, kDelete);
    EXPECT_EQ(TakeSentPacket(kAskDeleteMail), "");
    game.screen.Click(mail, 200, 340);
    ReceiveMail(2, kKnife);  // The second mail opens before the response about the first one arrives.
    // The pointer from the first mail is used again, so the second mail must open in the same
    // window.
    game.screen.Click(mail, 200, 340);
    Receive(PacketWriter(kTellMailItemsTaken).U8(0));  // This is the response about the first mail.
    game.screen.Click(kMailViewWnd, kDelete);
    EXPECT_EQ(TakeSentPacket(kAskDeleteMail), "");
    Receive(PacketWriter(kTellMailItemsTaken).U8(0));
    // Now the second response has arrived and the knife is taken. Mail 2 may be deleted.
    game.screen.Click(kMailViewWnd, kDelete);
    EXPECT_EQ(ReadField<int>(TakeSentPacket(kAskDeleteMail), 2), 2);
}

TEST_F(Post, RequestsAttachmentOnce) {
    constexpr int kDelete = 250, kTimeout = 15020;
    game.CaptureChat();
    ReceiveMail(1, kApple);
    // Uses a double click, so that the two clicks could cause two requests, and counts those that
    // were sent.
    const auto countAsked = [&] {
        game.screen.DoubleClick(g_windowMgr.GetWindow(kMailViewWnd), 200, 340);
        int count = 0;
        while (!TakeSentPacket(kAskMailItems).empty()) ++count;
        return count;
    };
    EXPECT_EQ(countAsked(), 1);
    Receive(PacketWriter(kTellMailItemsTaken).U8(2));
    EXPECT_EQ(countAsked(), 1) << "the player can try again after a refusal";
    // The request from the line before has no response yet, so further clicks send nothing.
    EXPECT_EQ(countAsked(), 0);
    game.screen.Wait(kTimeout);
    EXPECT_EQ(countAsked(), 1) << "the player can try again after the timeout";
    // Lets the unanswered request about the first mail expire. If it still counted, the response
    // below would be matched to the first mail, and the second couldn't be deleted.
    game.screen.Wait(kTimeout);
    ReceiveMail(2, kKnife);
    EXPECT_EQ(countAsked(), 1);
    Receive(PacketWriter(kTellMailItemsTaken).U8(0));
    game.screen.Click(kMailViewWnd, kDelete);
    EXPECT_NE(TakeSentPacket(kAskDeleteMail), "") << "the response belongs to the second mail";
}

TEST_F(Post, ShowsWholeMail) {
    const std::string text(50, 'i');
    // ShowsText compares whole texts, so the fifty letters must appear uncut and in one line.
    ReceiveMail(1, 0, text);
    EXPECT_TRUE(ShowsText(g_windowMgr.GetWindow(kMailViewWnd), text.c_str()));
}

TEST(MailText, IsDecodedFromBothFormats) {
    // One format has a length byte before the text, and in the two-line example byte 0x23
    // separates the lines, which are joined with a line break. The literals with "cut" and "ab"
    // are split because c, a and b are hexadecimal digits and would otherwise become part of the
    // escape. The zero byte needs an explicit length, or its string would be empty like the next
    // case.
    const std::pair<std::string, std::string> cases[] = {
        {"\x05Hello", "Hello"},
        {"\x02Hi\x23\x05there", "Hi\r\nthere"},
        {std::string("\0", 1), ""},
        {"", ""},
        {"\x07"
         "cut",
         "cut"},  // The length is greater than the number of bytes that follow.
        {"\x30\x02"
         "ab",
         "ab"},  // A length that isn't valid.
    };
    for (const auto& [bytes, text] : cases) EXPECT_EQ(DecodeMailText(bytes), text);
    // The length byte 0xfa is 250 and matches the bytes that follow, so the length is valid. The
    // result is still limited to 211 characters.
    const std::string longest = std::string(1, '\xfa') + std::string(250, 'x');
    EXPECT_EQ(DecodeMailText(longest).size(), 211u);
}

TEST_F(Post, BuysAuctionAtDisplayedPrice) {
    Receive(PacketWriter(kTellAuctionWindow).U32(0));
    ReceiveAuction(7, 100, 900);
    g_windowMgr.GetWindow<UIAuctionWnd>(kAuctionWnd)->AskPlayer(UIAuctionWnd::kBuyAtOnce, 7);
    // Another list arrives while the question is open. The player must still buy the auction that the
    // question names, at its price.
    ReceiveAuction(8, 5000, 9000);
    // Auction 7 is no longer in the list when the player agrees. Its id and the price of 900 must
    // have been kept when the question was opened.
    game.screen.Click(kAuctionMsgWnd, kIdOk);
    const std::string bid = TakeSentPacket(kAskBid);
    EXPECT_EQ(ReadField<int>(bid, 2), 7);
    EXPECT_EQ(ReadField<int>(bid, 6), 900);
}

TEST_F(Post, RefreshesAuctionsAfterBidAndSale) {
    constexpr std::uint32_t kBidAccepted = 6, kSold = 0;
    constexpr int kSales = 257;
    Receive(PacketWriter(kTellAuctionWindow).U32(0));
    UIWindow* const house = g_windowMgr.GetWindow(kAuctionWnd);
    ReceiveAuction(7, 100, 900);
    game.screen.RunFrame();
    EXPECT_TRUE(ShowsText(house, "Knife"));
    // Discards the requests from opening the window, so that the next one can only come from the
    // accepted bid.
    while (!TakeSentPacket(kAskSearchAuctions).empty()) {
    }
    Receive(PacketWriter(kTellAuctionResult).U8(kBidAccepted));
    game.screen.RunFrame();
    EXPECT_NE(TakeSentPacket(kAskSearchAuctions), "");
    // A second frame shows that the refresh is requested once and not in every frame.
    game.screen.RunFrame();
    EXPECT_EQ(TakeSentPacket(kAskSearchAuctions), "") << "the list is requested only once";
    ReceiveAuction(7, 150, 900);
    game.screen.RunFrame();
    EXPECT_TRUE(ShowsText(house, "150 / 900"));
    // On this tab the list of the player's own auctions is the visible one, so a sale must request
    // that list and not the search.
    game.screen.Click(kAuctionWnd, kSales);
    EXPECT_NE(TakeSentPacket(kAskOwnAuctions), "");
    Receive(PacketWriter(kAskEndAuction).U16(kSold).Skip(2));
    game.screen.RunFrame();
    EXPECT_NE(TakeSentPacket(kAskOwnAuctions), "");
}

// Follows one item from the drop to the request. What is sent must be the item and the prices that
// the form displays.
TEST_F(Post, AuctionsOnlyDisplayedItem) {
    constexpr int kFormTab = 256, kAdd = 262;
    UIWindow* const house = g_windowMgr.MakeWindow(kAuctionWnd);
    game.screen.Click(kAuctionWnd, kFormTab);
    DropInto(kAuctionWnd, 2, 1);
    EXPECT_EQ(TakeSentPacket(kAskAuctionItem), "") << "an apple can't be auctioned";
    DropInto(kAuctionWnd, 4, 1);
    EXPECT_EQ(ReadField<std::uint16_t>(TakeSentPacket(kAskAuctionItem), 2), 4);
    // The double click selects what is already in the box, so that the typed text replaces it.
    const auto type = [&](int x, const char* text) {
        game.screen.DoubleClick(house, x, 88);
        game.screen.Type(text);
    };
    type(170, "20000000");
    // Above the limit: the duration is lowered to 48, which is the number in the packet.
    type(430, "99");
    game.screen.RunFrame();
    EXPECT_TRUE(ShowsText(house, "576,000")) << "the fee is shown";
    game.screen.Click(kAuctionWnd, kAdd);
    const std::string auction = TakeSentPacket(kAskStartAuction);
    EXPECT_EQ(ReadField<int>(auction, 2), 20000000);
    // No price for buying at once was typed. It is sent as one zeny more than the first price,
    // 20000000 + 1.
    EXPECT_EQ(ReadField<int>(auction, 6), 20000001);
    EXPECT_EQ(ReadField<std::uint16_t>(auction, 10), 48);
    // Bids and new auctions are answered with the same packet. These results concern bids, so none
    // of them may end the wait for the new auction.
    for (int answer = kAuctionHasBids; answer <= kAuctionBidTooLow; ++answer)
        Receive(PacketWriter(kTellAuctionResult).U8(answer));
    game.screen.Click(kAuctionWnd, kAdd);
    EXPECT_EQ(TakeSentPacket(kAskStartAuction), "")
        << "the responses were about bids, so the auction is still pending";
    // Discards earlier requests, so that the last check sees only the one from closing the window.
    while (!TakeSentPacket(kAskAuctionKind).empty()) {
    }
    g_windowMgr.DeleteWindow(kAuctionWnd);
    EXPECT_NE(TakeSentPacket(kAskAuctionKind), "") << "an item that wasn't auctioned is taken back";
}

// Any result other than 0 must count as a refusal. The unknown 99 makes sure that a result the
// client has no case for doesn't leave the item in the form.
TEST_F(Post, RemovesItemsThatServerRefuses) {
    constexpr int kFormTab = 256, kUnknown = 99;
    for (const int reason : {1, kUnknown}) {
        UIMailListWnd* const form = g_windowMgr.MakeWindow<UIMailListWnd>(kMailListWnd);
        form->Compose("Hazel");
        DropInto(kMailListWnd, 2, 3);
        EXPECT_TRUE(ShowsText(form, "3"));
        Receive(PacketWriter(kTellMailAttached).U16(2).U8(reason));
        EXPECT_FALSE(ShowsText(form, "3")) << reason;
        g_windowMgr.DeleteWindow(kMailListWnd);

        g_windowMgr.MakeWindow(kAuctionWnd);
        game.screen.Click(kAuctionWnd, kFormTab);
        DropInto(kAuctionWnd, 4, 1);
        EXPECT_EQ(g_session.m_auction.item->itemIndex, 4);
        Receive(PacketWriter(kTellAuctionItem).U16(4).U8(reason));
        // Index 0 means that no item is in the auction form any more.
        EXPECT_EQ(g_session.m_auction.item->itemIndex, 0) << reason;
        g_windowMgr.DeleteWindow(kAuctionWnd);
    }
}

TEST_F(Post, SearchesShopsOnlyForValidPrices) {
    struct Case {
        const char *lowest, *highest;
        bool isSent;
    };
    // An empty box sets no limit. A lowest price above the highest one, a number with a leading
    // zero and a negative number are refused in the window, before anything is sent.
    constexpr Case kCases[] = {{"", "", true},        {"100", "", true},   {"100", "200", true},
                               {"300", "200", false}, {"0100", "", false}, {"", "-5", false}};
    constexpr int kFind = 309;
    for (const Case& c : kCases) {
        SCOPED_TRACE(std::string(c.lowest) + " to " + c.highest);
        Receive(PacketWriter(kTellShopSearch).U16(0).U8(5));
        UIWindow* const search = g_windowMgr.GetWindow(kSearchStoreInfoWnd);
        // The three boxes are the name, the lowest price and the highest price. The name is the
        // same in all cases, so the prices alone decide.
        for (const auto& [x, text] : {std::pair{110, "Knife"}, {290, c.lowest}, {370, c.highest}}) {
            game.screen.Click(search, x, 44);
            game.screen.Type(text);
        }
        game.screen.Click(kSearchStoreInfoWnd, kFind);
        EXPECT_EQ(!TakeSentPacket(kAskSearchShops).empty(), c.isSent);
        // A new window can't search either until the server has responded.
        g_windowMgr.DeleteWindow(kSearchStoreInfoWnd);
        EXPECT_NE(TakeSentPacket(kAskEndShopSearch), "");
        // The wait is kept in the session and therefore outlives the window. It exists only if a
        // search was really sent.
        EXPECT_EQ(g_session.m_storeSearch.searching.IsWaiting(), c.isSent);
        // The refusal ends the wait. Without it, the next case couldn't search.
        Receive(PacketWriter(kTellShopSearchRefused).U8(0));
    }
}

TEST_F(Post, HighlightsShopUnderCursor) {
    constexpr int kRowTop = 125, kRowHeight = 25, kItemX = 200;
    constexpr std::uint32_t kLit = 0xcadffb;
    Receive(PacketWriter(kTellShopSearch).U16(0).U8(5));
    PacketWriter found(kTellShopsFound);
    found.U8(1).U8(0).U8(5);
    // Each shop takes 106 bytes: 88 that don't matter here, the item id and 16 more.
    for (const int id : {kApple, kKnife}) found.Skip(88).U16(id).Skip(16);
    Receive(found);
    UIWindow* const search = g_windowMgr.GetWindow(kSearchStoreInfoWnd);
    // Samples one pixel near the left edge and close to the top of the first row, away from the
    // item at kItemX.
    const auto isLit = [&] { return game.screen.Pixel(search, 8, kRowTop + 3) == kLit; };
    game.screen.MoveMouseTo(search->X() + kItemX, search->Y() + kRowTop + 12);
    game.RunFrame();
    EXPECT_TRUE(isLit());
    const UIWindow* const tip = g_windowMgr.GetWindow(kBalloonTextWnd);
    ASSERT_NE(tip, nullptr);
    EXPECT_GE(tip->Y(), search->Y() + kRowTop) << "the tool tip doesn't cover the row above";
    // Together with the check above, this keeps the whole tool tip inside the row of 25 pixels.
    EXPECT_LE(tip->Y() + tip->Height(), search->Y() + kRowTop + kRowHeight);
    game.screen.PressMouseButton();
    game.RunFrame();
    EXPECT_TRUE(isLit()) << "the row stays marked while the window is dragged";
    game.screen.ReleaseMouseButton();
    EXPECT_TRUE(isLit());
    // This is above the first row, so the mark must disappear.
    game.screen.MoveMouseTo(search->X() + kItemX, search->Y() + 5);
    EXPECT_FALSE(isLit());
}

TEST_F(Post, ReturnsToLoadedShopsWhileWaiting) {
    constexpr int kPrevious = 260, kNext = 261, kPageRows = 10;
    Receive(PacketWriter(kTellShopSearch).U16(0).U8(5));
    PacketWriter found(kTellShopsFound);
    found.U8(1).U8(1).U8(5);
    // Ten shops fill exactly one page. The next page has no loaded rows, so going there needs a
    // request.
    for (int i = 0; i < kPageRows; ++i) found.Skip(88).U16(kApple).Skip(16);
    Receive(found);
    UIWindow* const search = g_windowMgr.GetWindow(kSearchStoreInfoWnd);
    game.screen.Click(kSearchStoreInfoWnd, kNext);
    EXPECT_NE(TakeSentPacket(kAskMoreShops), "");
    // The page that is still loading is empty and doesn't keep the rows of the page before.
    EXPECT_FALSE(ShowsText(search, "Apple"));
    // Going back uses the shops that were already received, without waiting for the pending
    // response.
    game.screen.Click(kSearchStoreInfoWnd, kPrevious);
    EXPECT_TRUE(ShowsText(search, "Apple"));
    game.screen.Click(kSearchStoreInfoWnd, kNext);
    EXPECT_EQ(TakeSentPacket(kAskMoreShops), "") << "the request isn't repeated while it is pending";
}
