// Texts that fill a text box completely arrive as they were typed, whatever characters they contain and
// whatever code page the receiver has.
#include "core/service.h"
#include "platform/encoding.h"
#include "platform/files.h"
#include "render/texts/text_encoding.h"
#include "session/chat/chat_state.h"
#include "session/guild/guild.h"
#include "session/session.h"
#include "tests/support/game_screen.h"
#include "tests/support/scoped_service.h"
#include "ui/controls/chat_list_box.h"
#include "ui/controls/edit_ctrl.h"
#include "ui/focus.h"
#include "windows/all_windows.h"
#include "windows/chat/chat_tabs.h"
#include "windows/guild/guild_notice_wnd.h"
#include "windows/post/mail_list_wnd.h"

namespace {

// Types texts into the text boxes of windows, sends them with a click and compares the bytes in
// the packet with what the boxes held. kRows tells which window sends which packet and where its
// texts lie, and kLetters gives the characters and the service. The boxes are read with the code
// page of the sender, the packet mostly with the Turkish one. Two further tests cover texts saved
// to files and the space that the lines of the guild notice share.
constexpr int kSendMail = 249;

struct Field {
    // The index of the text box in its window.
    std::size_t entry;
    // The byte of the packet where the text begins. It is read up to the first zero byte, so a
    // text without one would run on into the next field.
    std::size_t offset;
    // True for the name of a player. The server only compares its bytes. Other texts are shown to players
    // with other code pages, so the test reads them with the Turkish one.
    bool isName = false;
};
struct Row {
    int window, button;
    PacketId packet;
    std::vector<Field> fields;
};
const Row kRows[] = {
    {kGuildLeaveReasonDescWnd, kIdOk, kAskLeaveGuild, {{0, 14}}},
    {kGuildNoticeWnd, UIGuildNoticeWnd::kIdSend, kAskChangeGuildNotice, {{0, 6}, {1, 66}}},
    {kChatRoomMakeWnd, kIdOk, kAskOpenRoom, {{0, 15}}},
    {kMailListWnd, kSendMail, kAskSendMail, {{0, 4, true}, {1, 28}, {2, 69}}},
    {kTalkboxTrapInputWnd, kIdOk, kAskSkillOnCellWithText, {{0, 10}}},
};

// The letter in most fills the box, then last is tried once. A wide letter can leave a gap that is
// too small for another of its kind but still takes a narrow one, for example 가 with two bytes and
// then a with one.
struct Letters {
    int service;
    std::u8string most, last;
};
const Letters kLetters[] = {
    {kKoreanService, u8"a", u8"가"},  {kKoreanService, u8"가", u8"a"},   {kEuropeanService, u8"ð", u8"Ж"},
    {kEuropeanService, u8"Ж", u8"ð"}, {kEuropeanService, u8"가", u8"ð"},
};

// Leaves the focus on the box, so a letter typed afterwards goes there too. Callers read back what
// the box has kept and don't count on 250 letters.
void FillTextBox(UIEditCtrl* entry, const std::u8string& letter) {
    g_windowMgr.Focus().Set(entry);
    for (int i = 0; i < 250; ++i) TypeLetters(letter);
}

// Code page 1254 has no ð: the byte 0xF0, which is ð in Windows-1252, means ğ there.
void UseTurkishCodePage() {
    if (g_serviceType == kEuropeanService) g_codePage = 1254;
}

// Collects the direct children that are text boxes, in the order of the window, which is what
// Field::entry counts. The window still owns them, so the pointers end with it.
std::vector<UIEditCtrl*> GetTextBoxes(const UIWindow& window) {
    std::vector<UIEditCtrl*> entries;
    for (const auto& child : window.Children())
        if (auto* entry = dynamic_cast<UIEditCtrl*>(child.get())) entries.push_back(entry);
    return entries;
}

}  // namespace

TEST(SentTexts, ArriveAsTheyWereTyped) {
    for (const Letters& letters : kLetters) {
        GameScreen game;
        RegisterAllWindows();
        g_guild.Edit().isMaster = true;
        for (const Row& row : kRows) {
            const ScopedService service(letters.service);
            SCOPED_TRACE(std::to_string(row.window) + " " + Bytes(letters.most));
            UIWindow* const window = g_windowMgr.MakeWindow(row.window);
            if (auto* mail = dynamic_cast<UIMailListWnd*>(window)) mail->Compose("");
            const auto entries = GetTextBoxes(*window);
            for (const Field& field : row.fields) {
                FillTextBox(entries[field.entry], letters.most);
                TypeLetters(letters.last);
            }
            g_windowMgr.Focus().Set(nullptr);
            // The boxes are read before the click, which may close the window and destroy them,
            // and before the code page changes.
            std::vector<std::string> typed;
            for (const Field& field : row.fields)
                typed.push_back(TextToUtf8(entries[field.entry]->GetText()));
            game.RunFrame();
            game.screen.Click(static_cast<WindowId>(row.window), row.button);
            const std::string packet = game.TakeSentPacket(row.packet);
            ASSERT_NE(packet, "");
            for (std::size_t i = 0; i < typed.size(); ++i) {
                // The change lasts for the rest of the row, so a name must come before the other
                // texts in kRows, as it does for the mail.
                if (!row.fields[i].isName) UseTurkishCodePage();
                const std::string sent = packet.c_str() + row.fields[i].offset;
                EXPECT_EQ(TextToUtf8(sent), typed[i]);
            }
        }
    }
}

TEST(SentTexts, AreSavedForOtherCodePages) {
    GameScreen game;
    const ScopedService service(kEuropeanService);
    RegisterAllWindows();
    // Saved as plain Windows-1252 bytes, this name would read as Şórğur in code page 1254.
    const std::string typed = Bytes(u8"Þórður"), text = TextFromUtf8(typed);
    GetTextBoxes(*g_windowMgr.MakeWindow(kEmotionWnd))[0]->SetText(text);
    // SetText has only changed the box, so closing the window must store the text for
    // LoadChatShortcuts below.
    g_windowMgr.CloseWindow(kEmotionWnd);
    g_session.m_chat.tabsOn[0].name = text;
    SaveChatTabs();
    UIChatHisBox log;
    log.Create(300, 100);
    log.AddChatLine(AddCharsetCode(text), kBlack);
    ASSERT_TRUE(log.SaveToFile("log.txt"));
    const auto read = [](const char* file) {
        const auto bytes = platform::ReadWholeFile(file);
        return bytes ? std::string(bytes->begin(), bytes->end()) : "";
    };

    UseTurkishCodePage();
    LoadChatShortcuts();
    EXPECT_EQ(TextToUtf8(g_session.m_chat.shortcutTexts[0]), typed);
    // With the old tab gone, the name can come only from the saved file, which is run next.
    g_session.m_chat.tabsOn.clear();
    game.screen.RunLua(read("data\\ChatWndInfo_U.lua") +
                       "SetSubChatWndList('On', ChatSubWnd_1.TabName, 0, 0, 9, 9)");
    EXPECT_EQ(TextToUtf8(g_session.m_chat.tabsOn[0].name), typed);
    EXPECT_EQ(read("log.txt"), typed + "\r\n") << "the log can be read in a text editor";
}

// The lines travel as one text at byte 66, joined by spaces, so they have a common limit. Box 5 is
// filled before box 3, so box 3 may take only what its neighbours on both sides leave.
TEST(SentTexts, NoticeLinesShareOneField) {
    GameScreen game;
    const ScopedService service(kEuropeanService);
    RegisterAllWindows();
    g_guild.Edit().isMaster = true;
    const auto entries = GetTextBoxes(*g_windowMgr.MakeWindow(kGuildNoticeWnd));
    g_windowMgr.Focus().Set(entries[1]);
    for (int i = 0; i < 50; ++i) TypeLetters(u8"é");
    g_windowMgr.Focus().Set(entries[5]);
    for (int i = 0; i < 30; ++i) TypeLetters(u8"Ж");
    FillTextBox(entries[3], u8"ü");
    FillTextBox(entries[9], u8"a");
    g_windowMgr.Focus().Set(entries[0]);
    game.RunFrame();
    g_windowMgr.Focus().Set(nullptr);
    game.RunFrame();
    game.screen.Click(kGuildNoticeWnd, UIGuildNoticeWnd::kIdSend);
    const std::string packet = game.TakeSentPacket(kAskChangeGuildNotice);
    ASSERT_NE(packet, "");
    std::string typed;
    for (const int line : {1, 3, 5}) typed += (line == 1 ? "" : " ") + TextToUtf8(entries[line]->GetText());
    EXPECT_EQ(TextToUtf8(packet.c_str() + 66), typed);
    EXPECT_EQ(entries[9]->GetText(), "") << "the lines above are full, so no text is left for this one";

    // The sent text becomes the notice of the guild. Splitting it into lines and joining them
    // again must give the same text.
    g_guild.Edit().notice = packet.c_str() + 66;
    g_windowMgr.CloseWindow(kGuildNoticeWnd);
    game.RunFrame();
    UIWindow* const again = g_windowMgr.MakeWindow(kGuildNoticeWnd);
    for (const int id : {UIGuildNoticeWnd::kIdTitle, UIGuildNoticeWnd::kIdText}) again->OnCommand({id});
    game.screen.Click(kGuildNoticeWnd, UIGuildNoticeWnd::kIdSend);
    EXPECT_EQ(TextToUtf8(game.TakeSentPacket(kAskChangeGuildNotice).substr(66)),
              TextToUtf8(packet.substr(66)))
        << "the notice stays the same when it is sent again";
}
