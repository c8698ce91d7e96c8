// Tabs, resize handles, bars for values, and the boxes that show chat lines.
#include "platform/digest.h"
#include "tests/ui/control_host.h"
#include "ui/chat.h"
#include "ui/controls/bar_graph.h"
#include "ui/controls/chat_list_box.h"
#include "ui/controls/edit_ctrl.h"
#include "ui/controls/resizer.h"
#include "ui/controls/tab.h"
#include "ui/focus.h"

// Tests controls that sit in a host window and report to it, to callbacks or to a chat object.
// Results are read from the controls, from the host's event log, which is emptied when taken, or
// from drawn pixels. Clicks on a control use its own coordinates, but drags and pointer moves use
// those of the screen, so the positions of the host, (20, 20), and of the control are added.
TEST(Tabs, AreChosenRenamedAndDraggedOff) {
    UIScreen screen;
    ControlHost* host = ControlHost::Open(screen, 400, 140);
    auto* column = host->NewChild<UITab>(0, 40, 20, 82);
    column->SetStyle(UITab::kCommands);
    screen.Click(column, 5, 75);
    EXPECT_EQ(column->GetCurTab(), 2);
    EXPECT_EQ(host->TakeEvents(), "tab 2");
    column->Choose(50);
    EXPECT_EQ(column->GetCurTab(), 2);

    auto strip = std::make_unique<UITabControl>();
    std::string done;
    strip->Setup({.tabHeight = 17,
                  .textPadding = 15,
                  .detached = [&] { done += "detached"; },
                  .renamed = [&](int tab, const std::string& name) { done += std::to_string(tab) + name; }});
    strip->Move(30, 10);
    UITabControl* tabs = host->AddChild(std::move(strip));
    for (const char* name : {"전투", "Party messages", "길드"}) tabs->AddTab(name);
    EXPECT_EQ(tabs->Width(), tabs->GetTabX(3));
    screen.Click(tabs, tabs->GetTabX(1) + 8, 8);
    EXPECT_EQ(tabs->GetCurTab(), 1);
    EXPECT_EQ(host->TakeEvents(), "tab 1");
    screen.SaveScreenshot("ctl_tabs");

    screen.DoubleClick(tabs, tabs->GetTabX(1) + 8, 8);
    screen.Type("파티");
    screen.SaveScreenshot("ctl_rename");
    screen.PressKey(platform::kKeyEnter);
    EXPECT_EQ(tabs->GetTabName(1), "파티");
    EXPECT_EQ(std::exchange(done, {}), "1파티");
    screen.RunFrame();
    EXPECT_EQ(g_windowMgr.Focus().GetHolder(), nullptr);

    screen.DoubleClick(tabs, tabs->GetTabX(1) + 8, 8);
    screen.Type("WWWWWWWWWWWWWWWWWWWWWWWW");
    auto* other = host->NewChild<UIEditCtrl>(200, 60, 100, 16);
    // Giving the focus to another control ends the renaming as Enter does, but here the name is
    // refused with a message box.
    screen.Click(other);
    EXPECT_EQ(tabs->GetTabName(1), "파티") << "the tab keeps its name if the new one is too long";
    EXPECT_EQ(screen.GetMessageBoxTexts().size(), 1u);
    EXPECT_EQ(g_windowMgr.Focus().GetHolder(), other);

    host->TakeEvents();
    const int x = 20 + 30 + tabs->GetTabX(2) + 5, y = 20 + 10 + 8;
    screen.Wait(1000);  // Otherwise the next press would count as the second half of a double click.
    // A move of 3 pixels is too short to take the tab off; one of 30 does.
    screen.Drag(x, y, x + 3, y + 3);
    EXPECT_EQ(done, "");
    screen.Wait(1000);
    screen.Drag(x, y, x + 30, y + 30);
    EXPECT_EQ(done, "detached");
    tabs->RemoveTab(2);
    EXPECT_EQ(tabs->GetCurTab(), 0);
}

TEST(ResizeHandle, RequestsSize) {
    struct Case {
        int direction, width, height;
    };
    UIScreen screen;
    ControlHost* host = ControlHost::Open(screen, 200, 100);
    auto* handle = host->NewChild<UIResizer>(100, 50, 16, 16);
    handle->SetBitmap("유저인터페이스\\btn_resize.bmp");
    for (const Case& c : {Case{UIResizer::kBottomRight, 230, 110}, Case{UIResizer::kBottom, 200, 110},
                          Case{UIResizer::kTop, 200, 90}, Case{UIResizer::kLeft, 170, 100}}) {
        handle->SetDirection(c.direction);
        host->TakeEvents();
        // The mouse moves by (30, 10). The right edge adds 30 to the width and the left one takes
        // it off: 200 - 30 = 170. The bottom edge adds 10 to the height and the top one takes it
        // off: 100 - 10 = 90.
        screen.Drag(125, 75, 155, 85);
        EXPECT_TRUE(host->TakeEvents().ends_with("size " + std::to_string(c.direction)));
        EXPECT_EQ(host->width, c.width) << c.direction;
        EXPECT_EQ(host->height, c.height) << c.direction;
    }
}

TEST(Gauges, FollowTheirValues) {
    UIScreen screen;
    ControlHost* host = ControlHost::Open(screen, 300, 100);
    auto* loading = host->NewChild<UIBarGraph2>(10, 10, 240, 15);
    loading->SetValue(50);
    int exp = 0, maximum = 0;
    auto* bar = host->NewChild<UIBarGraph4>(10, 40, 100, 9);
    // The bar gets pointers and follows later changes of the values without another call, so both
    // variables must live as long as it is drawn.
    bar->SetValuePointers(&exp, &maximum);
    auto* hp = host->NewChild<UIBarGraphPlayerHp>(10, 60, 100, 9);
    hp->SetValuePointers(&exp, &maximum);
    screen.RunFrame();
    const std::uint32_t empty = screen.Pixel(bar, 5, 4);
    exp = 10, maximum = 100;
    screen.RunFrame();
    const std::uint32_t low = screen.Pixel(bar, 5, 4);
    EXPECT_NE(low, empty);
    EXPECT_EQ(low, screen.Pixel(hp, 5, 4)) << "a low value has the same warning colour in both bars";
    bar->SetWarning(false);
    bar->Invalidate();
    screen.RunFrame();
    EXPECT_NE(screen.Pixel(bar, 5, 4), low);
    // 60 of 100 fills a bar 100 wide up to about x = 60, between the two pixels checked.
    exp = 60;
    screen.RunFrame();
    EXPECT_NE(screen.Pixel(bar, 50, 4), empty);
    EXPECT_EQ(screen.Pixel(bar, 70, 4), empty);
    screen.MoveMouseTo(60, 64);
    screen.RunFrame();
    screen.SaveScreenshot("ctl_gauges");
}

TEST(ChatHistory, KeepsScrollPositionAndNewestLines) {
    UIScreen screen;
    ControlHost* host = ControlHost::Open(screen, 300, 160);
    auto* box = host->NewChild<UIChatHisBox>(10, 10, 200, 70);
    for (int i = 0; i < 300; ++i) {
        const std::string line = "line " + std::to_string(i);
        box->PushLine(line, kBlack, "Kim");
        box->AddLine(line, i % 2 == 0 ? kBlack : kRed, i == 299 ? "Kim" : "");
    }
    // Of the 300 lines from AddLine the newest 240 stay, so the first is 300 - 240 = 60. Five rows
    // fit, so the last scroll position is 235. Lines from PushLine aren't counted here.
    EXPECT_EQ(box->GetItemCount(), 240);
    EXPECT_EQ(box->GetLines().front().text, "line 60");
    EXPECT_EQ(box->GetFirstRow(), 235) << "the list scrolls to the newest line";
    box->OnScroll({.steps = -1, .byPages = true});
    // Keeps the text, not the row: the full list drops its oldest line for the new one, so the
    // same line then has a lower index.
    const std::string top = box->GetLines()[box->GetFirstRow()].text;
    box->AddLine("new", kBlack);
    EXPECT_EQ(box->GetLines()[box->GetFirstRow()].text, top)
        << "the list doesn't scroll while the player reads older lines";
    box->SetFirstRow(box->GetItemCount());
    screen.RunFrame();
    screen.SaveScreenshot("ctl_history");

    struct Partner : Chat {
        Partner() { SetChat(this); }
        ~Partner() override { SetChat(nullptr); }
        void SetWhisperTarget(const std::string& chosen) override { name = chosen; }
        std::string name;
    } partner;
    screen.DoubleClick(box, 20, 50);
    EXPECT_EQ(partner.name, "Kim");
    screen.Drag(100, 60, 110, 70);
    EXPECT_EQ(host->X(), 30) << "dragging the lines moves the window";

    box->ResizeAndRewrap(60, 70);
    EXPECT_EQ(box->GetLines().back().text, "299") << "the text is wrapped for the new width";
    auto* copy = host->NewChild<UIChatHisBox2>(220, 10, 70, 70);
    copy->CopyLinesFrom(*box);
    EXPECT_EQ(copy->GetItemCount(), 240);
    copy->ClearItems();
    copy->AddChatLine("가나다라마 바사아자차카타파하", kRed);
    // The text has one space, so more than two lines show that long words are broken too.
    EXPECT_GT(copy->GetItemCount(), 2);
}

TEST(ChatHistory, SavedLogEndsWithItsHash) {
    UIScreen screen;
    ControlHost* host = ControlHost::Open(screen, 300, 160);
    auto* box = host->NewChild<UIChatHisBox>(10, 10, 200, 70);
    box->AddLine("안녕", kBlack);
    box->AddLine("bye", kBlack);
    ASSERT_TRUE(box->SaveToFileWithHash("Report\\log.txt"));
    const auto bytes = platform::ReadWholeFile("Report\\log.txt");
    ASSERT_TRUE(bytes.has_value());
    const std::string text(bytes->begin(), bytes->end());
    const std::string lines = "안녕\r\nbye\r\n";
    // The 10 characters are "Key value:". The 28 are seven digits for each of the four 32-bit
    // words in a 16-byte hash; six wouldn't do, because 36^6 is less than 2^32.
    ASSERT_EQ(text.size(), lines.size() + 10 + 28);
    EXPECT_TRUE(text.starts_with(lines + "Key value:"));
    // After the text, there are the first 32 bits of its hash as seven digits of base 36, beginning with the
    // lowest.
    const auto digest = platform::Md5(lines);
    std::uint32_t word = 0;
    // The first byte is the lowest: bytes 90 01 50 98 would give 0x98500190.
    for (int i = 3; i >= 0; --i) word = word << 8 | digest[i];
    std::uint32_t read = 0;
    for (int i = 6; i >= 0; --i) {
        const char c = text[lines.size() + 10 + i];
        read = read * 36 + static_cast<std::uint32_t>(c <= '9' ? c - '0' : c - 'A' + 10);
    }
    EXPECT_EQ(read, word);
    // Compares with a known MD5 value, because the check above would also pass if the same wrong
    // hash were used on both sides.
    EXPECT_EQ(platform::Md5("abc")[0], 0x90);
    EXPECT_TRUE(box->SaveToFile("Chat\\log.txt"));
    EXPECT_FALSE(box->SaveToFile("..\\..\\log.txt"));
}
