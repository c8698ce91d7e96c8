// The window with the news of the last patch: what it shows, and how it remembers what the player has read.
#include "platform/files.h"
#include "platform/window.h"
#include "tests/windows/window_fixture.h"
#include "ui/controls/edit_ctrl.h"
#include "ui/controls/static_ctrl.h"
#include "ui/focus.h"
#include "windows/login/notice_wnd.h"

using namespace platform;

namespace {

// Writes a notice to disk, opens the window as after a new start and compares the lines in its
// labels. Two things decide whether and where it opens: the static s_wasShown, which Open resets,
// and the byte that closing leaves in notice_read.txt. That byte is the line at which to go on
// reading, or 255 once everything has been seen. A changed notice starts from the top again.
class Notice : public LoginWindows {
protected:
    static void Write(const std::string& text) { WriteWholeFile("notice_patch.txt", text); }
    static std::string MakeLines(int count, const std::string& word = "line") {
        std::string text;
        for (int i = 0; i < count; ++i) text += word + " " + std::to_string(i) + "\r\n";
        return text;
    }
    // Returns -1 if the file is missing or empty, which no saved byte can equal.
    static int ReadSavedPosition() {
        const auto bytes = ReadWholeFile("notice_read.txt");
        return bytes && !bytes->empty() ? bytes->front() : -1;
    }

    // Opens the window as if the game had been started again.
    UIWindow* Open() {
        UINoticeWnd::s_wasShown = false;
        UIWindow* window = g_windowMgr.MakeWindow(kNoticeWnd);
        screen.RunFrame();
        return window;
    }
    void Close() { screen.PressKey(kKeyEnter); }

    // Returns the visible lines from top to bottom.
    static std::vector<std::string> GetShownLines() {
        std::vector<std::string> lines;
        for (const auto& child : g_windowMgr.GetWindow(kNoticeWnd)->Children()) {
            const auto* label = dynamic_cast<const UIStaticText*>(child.get());
            if (label != nullptr && !label->GetText().empty()) lines.push_back(label->GetText());
        }
        return lines;
    }
};

}  // namespace

TEST_F(Notice, ContinuesAtSavedLineUntilAllIsRead) {
    Write(MakeLines(30));
    ASSERT_NE(Open(), nullptr);
    EXPECT_EQ(GetShownLines().front(), "line 0");
    EXPECT_EQ(GetShownLines().size(), 19u);
    screen.SaveScreenshot("notice");
    Close();
    EXPECT_EQ(ReadSavedPosition(), 11);

    ASSERT_NE(Open(), nullptr);
    EXPECT_EQ(GetShownLines().front(), "line 11");
    EXPECT_EQ(GetShownLines().back(), "line 29");
    Close();
    EXPECT_EQ(ReadSavedPosition(), 255);
    EXPECT_EQ(Open(), nullptr);

    Write("News!\n" + MakeLines(30));
    ASSERT_NE(Open(), nullptr);
    EXPECT_EQ(GetShownLines().front(), "News!");
}

TEST_F(Notice, ShortNoticeIsReadAtOnce) {
    Write(MakeLines(18));
    ASSERT_NE(Open(), nullptr);
    Close();
    EXPECT_EQ(Open(), nullptr);

    // A ^ on a line of its own starts a new page, so closing the window on the first page doesn't
    // count as having read everything.
    Write(MakeLines(2) + "^\nsecond page");
    ASSERT_NE(Open(), nullptr);
    Close();
    EXPECT_NE(Open(), nullptr) << "the player hasn't seen the second page";
}

TEST_F(Notice, OpensOncePerStartAndSavesLineInLongTexts) {
    Write(MakeLines(400));
    Open()->OnScroll({300});
    Close();
    // The position is one byte and 255 means that all is read, so 254 is the highest line that can
    // be saved, although the window was scrolled further down.
    EXPECT_EQ(ReadSavedPosition(), 254);
    // Nothing opens in spite of the unread rest, because s_wasShown is still set.
    EXPECT_EQ(g_windowMgr.MakeWindow(kNoticeWnd), nullptr);
    Open();
    EXPECT_EQ(GetShownLines().front(), "line 254");
}

TEST_F(Notice, IsReadPageByPage) {
    Write(MakeLines(22, "first") + "^\n" + MakeLines(2, "second") + "last");
    UIWindow* window = Open();
    screen.MoveMouseTo(300, 200);
    screen.TurnWheel(-1);
    // The page has 22 lines, so with 19 in view the top line can't go beyond 22 - 19 = 3.
    EXPECT_EQ(GetShownLines().front(), "first 3");
    EXPECT_EQ(GetShownLines().back(), "first 21");
    screen.TurnWheel(1);
    EXPECT_EQ(GetShownLines().front(), "first 0");
    screen.Click(window, 300, 384);  // Goes to the next page.
    EXPECT_EQ(GetShownLines(), (std::vector<std::string>{"second 0", "second 1", "last"}));
    screen.Click(window, 300, 384);  // There is no third page.
    EXPECT_EQ(GetShownLines().front(), "second 0");
    screen.Click(window, 250, 384);  // Goes back to the first page.
    EXPECT_EQ(GetShownLines().front(), "first 0");
}

TEST_F(Notice, DoesNotSplitPageInsideCharacter) {
    g_codePage = 932;
    // The Japanese character "ta", whose second byte equals "^".
    Write("\x83\x5e\n^\nlast");
    Open();
    EXPECT_EQ(GetShownLines(), std::vector<std::string>{"\x83\x5e"});
    // The code page is global and would stay Japanese for later tests.
    g_codePage = 949;
}

TEST_F(Notice, WithoutAFileNothingOpens) {
    EXPECT_EQ(Open(), nullptr);
    // The first attempt to open the window leaves a file behind, and the second must cope with
    // that file as well.
    EXPECT_TRUE(FileOrFolderExists("notice_patch.txt"));
    EXPECT_EQ(Open(), nullptr);
}

TEST_F(Notice, ReturnsFocusToLogin) {
    UIWindow* login = g_windowMgr.MakeWindow(kLoginWnd);
    Write("News!");
    ASSERT_NE(Open(), nullptr);
    Close();
    // No click comes before the typing, so the focus must have gone back by itself.
    screen.Type("player");
    const auto* edit = dynamic_cast<UIEditCtrl*>(g_windowMgr.Focus().GetHolder());
    ASSERT_NE(edit, nullptr);
    EXPECT_TRUE(edit->IsDescendantOf(login));
    EXPECT_EQ(edit->GetText(), "player");
}
