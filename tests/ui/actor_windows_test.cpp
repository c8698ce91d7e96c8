// The small windows above actors, and texts that disappear after some time.
#include "ui/actor_windows.h"

#include "core/service.h"
#include "render/fonts.h"
#include "session/chat/chat_room.h"
#include "session/session.h"
#include "session/trade/shop_search.h"
#include "tests/ui/control_host.h"
#include "ui/controls/balloon_text.h"
#include "ui/mode_messages.h"
#include "ui/window_requests.h"
#include "ui/window_types.h"

namespace {

// Makes a window, sizes and places it, and hands it over to the window manager. The returned
// pointer doesn't own it, and the window lives on until the manager deletes it.
template <typename T, typename... Args>
T* Show(int x, int y, int width, int height, Args... args) {
    auto window = std::make_unique<T>(args...);
    window->Create(width, height);
    window->Move(x, y);
    return g_windowMgr.AddWindow(std::move(window), UILayer::Signs);
}

}  // namespace

TEST(ActorWindows, DoubleClickOnSignEntersRoomOrShop) {
    UIScreen screen;
    // Takes the place of the real password window and keeps the room number that the sign passes
    // to it.
    struct PasswordWnd : UIFrameWnd {
        void OnRequest(RequestCall& call) override {
            call.Answer(kEnterRoomPassword, [this](int room) { m_room = room; });
        }
        int m_room = 0;
    };
    static constexpr UIWindowRow kRows[] = {
        {.id = kPasswordWnd, .make = MakeUI<PasswordWnd>, .width = 9, .height = 9, .x = {}, .y = {}}};
    // The sign opens its password window by id, so this row must be registered before the double
    // click on the private room.
    g_windowMgr.RegisterWindows(kRows);

    auto* room = Show<UIChatRoomTitle>(20, 30, 140, 34);
    ChatRoomInfo info{.title = "같이 놀아요! Come and talk with all of us",
                      .memberCount = 3,
                      .memberLimit = 20,
                      .roomId = 7};
    room->SetRoom(info, 0);
    screen.DoubleClick(room, 50, 10);
    // The room is open to everyone, so the request goes out at once, with an empty password.
    // `TakeRequests` also empties the list, which the check for the private room below relies on.
    EXPECT_EQ(screen.TakeRequests(), DescribeRequest(kModeEnterRoom, 7, ""));
    info.type = ChatRoomInfo::kPrivate;
    info.title = "비밀";
    room->SetRoom(info, 0);
    screen.DoubleClick(room, 50, 10);
    // A private room must first ask for the password, so there is no request to enter yet.
    EXPECT_FALSE(screen.HasRequested(kModeEnterRoom));
    const auto* password = g_windowMgr.GetWindow<PasswordWnd>(kPasswordWnd);
    ASSERT_NE(password, nullptr);
    EXPECT_EQ(password->m_room, 7);

    auto* shop = Show<UIMerchantShopTitle>(20, 100, 140, 34, ShopKind::Vending);
    auto* store = Show<UIMerchantShopTitle>(20, 150, 140, 34, ShopKind::BuyingStore);
    for (UIMerchantShopTitle* sign : {shop, store}) {
        // Both signs get the same owner. Thus the two requests can differ only by the kind of the
        // shop.
        sign->SetShop("싸게 팝니다", 0, 2000001);
        screen.DoubleClick(sign, 50, 10);
    }
    EXPECT_EQ(screen.TakeRequests(),
              DescribeRequest(kModeVisitShop, 2000001) + DescribeRequest(kModeVisitBuyingStore, 2000001));
    const std::uint32_t plain = screen.Pixel(shop, 8, 5), plainStore = screen.Pixel(store, 8, 5);
    // The owner matches both signs, but the search marks only the vending shop. The sign of the
    // buying store must keep its pixel.
    g_session.m_storeSearch.ownerKey = 2000001;
    screen.RunFrame();
    EXPECT_NE(screen.Pixel(shop, 8, 5), plain);
    EXPECT_EQ(screen.Pixel(store, 8, 5), plainStore);
    // No frame runs after this reset, so the screenshot still shows the marked sign.
    g_session.m_storeSearch.ownerKey = -1;
    screen.SaveScreenshot("ctl_signs");
}

TEST(ActorWindows, WrappedTitlesKeepCharacterSet) {
    UIScreen screen;
    // This flag is global, so it is switched off again at the end for the tests that follow.
    g_useCharsetCode = true;
    auto* shop = Show<UIMerchantShopTitle>(20, 100, 140, 34, ShopKind::Vending);
    // The 70 bytes have no space to break at and need two lines. The prefix stands only at the
    // start of the title, so the second line has it only if wrapping repeats it.
    shop->SetShop("|cc" + std::string(70, '\xe6'), 0, 2000001);
    const std::vector<std::string> lines = screen.ReadTexts(shop);
    EXPECT_EQ(lines.size(), 2u);
    for (const std::string& line : lines) EXPECT_TRUE(line.starts_with("|cc")) << line;
    g_useCharsetCode = false;
}

TEST(ActorWindows, GaugesAndMarks) {
    UIScreen screen;
    auto* other = Show<UIPcGage>(20, 20, 60, 5);
    other->SetHp(30, 100);
    int hp = 80, maxHp = 100, sp = 20, maxSp = 40;
    auto* own = Show<UIPlayerGage>(20, 40, 60, 9);
    // The gauge keeps pointers to these variables. Below, `hp` changes without a call to the
    // gauge, which must notice it in the next frame.
    own->SetHp(&hp, &maxHp);
    own->SetSp(&sp, &maxSp);
    auto* cast = Show<UIRechargeGage>(20, 60, 60, 6);
    cast->SetValue(500, 2000);
    screen.RunFrame();
    // At 80 of 100, the bar covers about 48 of its 60 pixels, so x = 40 is filled. At 10 of 100,
    // it ends near x = 6 and the pixel changes.
    const std::uint32_t full = screen.Pixel(own, 40, 2);
    hp = 10;
    screen.RunFrame();
    EXPECT_NE(screen.Pixel(own, 40, 2), full);

    auto* word = g_windowMgr.AddWindow(std::make_unique<UIWordDisplayWnd>());
    word->FitToText();
    word->Move(280, 180);
    screen.RunFrame();
    screen.SaveScreenshot("ctl_actor_gauges");
}

TEST(Balloons, GrowWithTheirText) {
    UIScreen screen;
    auto* balloon = Show<UITransBalloonText>(20, 20, 8, 8);
    balloon->SetText("안녕하세요. 반갑습니다. 오늘은 날씨가 좋네요!", 35);
    EXPECT_EQ(balloon->GetLineCount(), 2);
    // These are the measures at the initial text size. They are compared after the size has gone
    // up to 20 and back to 12, which must give the same width again.
    const int width = balloon->Width(), height = balloon->Height();
    balloon->SetText("");
    EXPECT_EQ(balloon->GetLineCount(), 2) << "an empty text is ignored";
    balloon->SetTextSize(20);
    EXPECT_GT(balloon->Height(), height);
    balloon->SetTextSize(12);
    EXPECT_EQ(balloon->Width(), width);
    balloon->AddColoredText("^ff8080third", Rgb(0x80, 255, 0x80));
    balloon->SetLine(0, "first");
    balloon->SetLine(9, "none");
    EXPECT_EQ(balloon->GetLine(0) + balloon->GetLine(9), "first");
    balloon->SetTextSize(48);
    // At size 48, 70 wide letters would need far more than the 640 pixels of the screen, so the
    // balloon has to limit its width.
    balloon->SetText(std::string(70, 'W'), 72);
    EXPECT_LE(balloon->Width(), g_windowMgr.ScreenWidth());

    auto* name = Show<UINameBalloonText>(20, 90, 8, 8);
    name->SetColors(kWhite, kBlack);
    name->SetNameLines({"홍길동", "우리 파티", "Guild", "마스터"}, false);
    auto* npc = Show<UINameBalloonText>(150, 90, 8, 8);
    // With `true`, only the first of the four lines is shown.
    npc->SetNameLines({"Keeper", "x", "y", "z"}, true);
    EXPECT_EQ(npc->GetLineCount(), 1);
    auto* vertical = Show<UIVerticalNameBalloonText>(250, 30, 8, 8);
    vertical->SetNameLines({"홍길동", "", "Guild", ""}, false);
    EXPECT_GT(vertical->Height(), vertical->Width());
    screen.RunFrame();
    screen.SaveScreenshot("ctl_balloons");
    // The same balloon is reused, so the two heights differ only by their text.
    const auto heightOf = [&](const std::string& thai) {
        vertical->SetNameLines({thai, "", "", ""}, false);
        return vertical->Height();
    };
    g_codePage = 874;
    // Three bytes must be as high as the first one alone. If each byte took a line, the balloon
    // would be taller.
    EXPECT_EQ(heightOf("\xb7\xd5\xe8"), heightOf("\xb7")) << "accents don't get a line of their own";
    // The code page is global too. 949 is the Korean one, which the other tests expect.
    g_codePage = 949;
}
