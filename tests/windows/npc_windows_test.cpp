// Windows for talking with NPCs, for quests and for books. The test plays the server.
#include "core/text_utils.h"
#include "gamemode/player_state.h"
#include "platform/settings.h"
#include "render/fonts.h"
#include "render/texts/text_ids.h"
#include "replay/replay_mgr.h"
#include "sample/writers/picture_writer.h"
#include "sample/writers/sprite_writer.h"
#include "session/items/item_tables.h"
#include "session/npc/quests.h"
#include "session/session.h"
#include "shell/client_info.h"
#include "tests/support/game_screen.h"
#include "ui/controls/resizer.h"
#include "ui/window_requests.h"
#include "windows/all_windows.h"
#include "windows/npc/answers.h"
#include "windows/npc/book_wnd.h"
#include "windows/npc/quest_detail_wnd.h"

namespace {

// Feeds server packets to a running game and checks what the windows show and which packets the
// player's keys and clicks send back. NpcDialogue holds the game and the helpers; Quests and Books
// derive from it and add their tables and files. A typical test receives a request, acts on the
// window that it opens, and compares the sent packet byte by byte. The item and quest tables, the
// replay mode and the time of the last answer are global, so the fixtures or the tests themselves
// reset them.
constexpr int kNpc = 77;

class NpcDialogue : public testing::Test {
protected:
    NpcDialogue() {
        // Each test starts its clock from the beginning. So an answer in an earlier test would seem to be in
        // the future.
        g_lastNpcAnswerTime = 0;
        RegisterAllWindows();
        // Questions for a number or a text need an NPC that is present: the client answers those
        // from an unknown id by ending the dialogue.
        game.AddActor(kNpc, 46, {12, 10});
    }
    static bool IsOpen(int id) { return g_windowMgr.GetWindow(id) != nullptr; }
    // Compares whole texts, not parts of them: a line "After 10" doesn't count as "After 1".
    bool ShowsText(int windowId, const std::string& text) {
        const auto texts = game.screen.ReadTexts(g_windowMgr.GetWindow(windowId));
        return std::ranges::find(texts, text) != texts.end();
    }
    void ReceiveLine(const char* line) { game.Receive(PacketWriter(kTellDialogueLine).U32(kNpc).Text(line)); }
    void ReceiveMenu(const char* answers) {
        game.Receive(PacketWriter(kTellAnswers).U32(kNpc).Text(answers));
    }
    void ReceiveRequest(PacketId packetId) { game.Receive(PacketWriter(packetId).U32(kNpc)); }
    std::string TakeSentPacket(int id) { return game.TakeSentPacket(id); }
    static std::string Bytes(PacketWriter& packet) { return GameScreen::Bytes(packet); }

    GameScreen game;
};

}  // namespace

TEST_F(NpcDialogue, ContinuesPageByPage) {
    ReceiveLine("First page");
    ReceiveRequest(kTellNextButton);
    EXPECT_FALSE(CanActInWorld(game.Mode()));
    game.screen.PressKey(platform::kKeyEscape);
    EXPECT_TRUE(IsOpen(kSayDialogWnd)) << "the dialogue stays open, because the server waits for the player";
    // A page request too soon after the last answer is ignored, so a second has to pass before
    // Enter counts.
    game.screen.Wait(1000);
    game.screen.PressKey(platform::kKeyEnter);
    EXPECT_EQ(TakeSentPacket(kAskNextPage), Bytes(PacketWriter(kAskNextPage).U32(kNpc)));
    // The old page stays until the first line of the next one arrives. That line replaces it, and
    // further lines are added below.
    EXPECT_TRUE(ShowsText(kSayDialogWnd, "First page"));
    ReceiveLine("Second page");
    ReceiveLine("and more");
    EXPECT_FALSE(ShowsText(kSayDialogWnd, "First page"));
    EXPECT_TRUE(ShowsText(kSayDialogWnd, "Second page") && ShowsText(kSayDialogWnd, "and more"));
    ReceiveRequest(kTellNextButton);
    ReceiveRequest(kTellNextButton);
    game.screen.PressKey(platform::kKeyEnter);
    EXPECT_EQ(TakeSentPacket(kAskNextPage), "") << "a second press so soon is ignored";
    ReceiveRequest(kTellCloseButton);
    EXPECT_FALSE(CanActInWorld(game.Mode()));
    game.screen.PressKey(platform::kKeyEscape);
    EXPECT_EQ(TakeSentPacket(kAskCloseDialogue), Bytes(PacketWriter(kAskCloseDialogue).U32(kNpc)));
    EXPECT_FALSE(IsOpen(kSayDialogWnd) || !CanActInWorld(game.Mode()));
    ReceiveRequest(kTellCloseButton);
    EXPECT_FALSE(IsOpen(kSayDialogWnd) || !CanActInWorld(game.Mode()));
}

TEST_F(NpcDialogue, MenuAnswersKeepTheirNumbers) {
    // Colons separate the answers. Empty ones get no number but the hidden one does: Yes is 1, the
    // helmet 2, the item 3 and No 4. Two steps down from Yes therefore lead to No, which is sent
    // as 4.
    const std::string answers =
        std::string(":Yes::Helmet") + GetMsgStringRaw(kTextNotEquipped) + ":^nItemID^501 or so:No:";
    const auto open = [&] {
        game.screen.Wait(1000);
        ReceiveMenu(answers.c_str());
    };
    // The answers contain the client's text for equipment that isn't worn, and the menu hides that answer. It
    // must also do so if the client's own texts begin with a character set code, which the server's texts
    // don't have.
    g_useCharsetCode = true;
    open();
    g_useCharsetCode = false;
    EXPECT_TRUE(ShowsText(kChooseWnd, "Yes") && ShowsText(kChooseWnd, "No"));
    EXPECT_FALSE(ShowsText(kChooseWnd, "^nItemID^501 or so"));
    game.screen.PressKey(platform::kKeyDown);
    game.screen.PressKey(platform::kKeyDown);
    game.screen.PressKey(platform::kKeyEnter);
    EXPECT_EQ(TakeSentPacket(kAskAnswer), Bytes(PacketWriter(kAskAnswer).U32(kNpc).U8(4)));
    EXPECT_FALSE(IsOpen(kChooseWnd));
    open();
    game.screen.PressKey(platform::kKeyEscape);
    // 255 in place of an answer's number means that the player cancelled.
    EXPECT_EQ(TakeSentPacket(kAskAnswer), Bytes(PacketWriter(kAskAnswer).U32(kNpc).U8(255)));
    EXPECT_FALSE(IsOpen(kChooseWnd) || !CanActInWorld(game.Mode()));
}

TEST_F(NpcDialogue, SendsTypedNumbersAndTexts) {
    const auto type = [&](PacketId packetId, const char* text) {
        ReceiveRequest(packetId);
        // Escape must not close these windows: the server waits for an answer, and the text typed
        // next would go nowhere.
        game.screen.PressKey(platform::kKeyEscape);
        game.screen.Type(text);
        game.screen.PressKey(platform::kKeyEnter);
    };
    // Reading stops at the first character that isn't part of a number, so 12ab gives 12 and ab
    // gives 0. A minus sign is accepted, and -3 goes out as its 32-bit two's complement. Numbers
    // that are too large end at the highest signed 32-bit value.
    constexpr struct {
        const char* typed;
        std::uint32_t number;
    } kNumbers[] = {{"12ab", 12}, {"ab", 0}, {"-3", 0xfffffffd}, {"999999999999", 0x7fffffff}};
    for (const auto& row : kNumbers) {
        type(kTellNumberWanted, row.typed);
        EXPECT_EQ(TakeSentPacket(kAskEnterNumber),
                  Bytes(PacketWriter(kAskEnterNumber).U32(kNpc).U32(row.number)))
            << row.typed;
    }
    type(kTellTextWanted, "");
    EXPECT_TRUE(IsOpen(kNpcTextEditDialogWnd)) << "the window stays open, because no text was typed";
    game.screen.Type("Hazel");
    game.screen.PressKey(platform::kKeyEnter);
    EXPECT_EQ(TakeSentPacket(kAskEnterText), Bytes(PacketWriter(kAskEnterText).U32(kNpc).Text("Hazel")));
    EXPECT_FALSE(IsOpen(kNpcEditDialogWnd) || IsOpen(kNpcTextEditDialogWnd));

    constexpr std::uint32_t kGone = kNpc + 1;
    for (const PacketId question : {kTellNumberWanted, kTellTextWanted}) {
        ReceiveLine("Hello");
        game.Receive(PacketWriter(question).U32(kGone));
        EXPECT_EQ(TakeSentPacket(kAskCloseDialogue), Bytes(PacketWriter(kAskCloseDialogue).U32(kGone)))
            << "the dialogue ends, because the NPC is gone";
        EXPECT_TRUE(CanActInWorld(game.Mode()));
    }
}

// After the player's answer, the dialogue scrolls to the first new line, however long the page is. If the
// player scrolls further, the dialogue stays there.
TEST_F(NpcDialogue, ScrollsToFirstNewLine) {
    const auto sayLines = [&](const std::string& line) {
        for (int i = 1; i <= 9; ++i) ReceiveLine((line + std::to_string(i)).c_str());
    };
    sayLines("Before ");
    ReceiveRequest(kTellNumberWanted);
    // Sending the number marks the end of what the player has read, so the lines that follow count
    // as new.
    game.screen.PressKey(platform::kKeyEnter);
    sayLines("After ");
    EXPECT_TRUE(ShowsText(kSayDialogWnd, "After 1") && !ShowsText(kSayDialogWnd, "After 9"));
    const UIWindow* const talk = g_windowMgr.GetWindow(kSayDialogWnd);
    game.screen.MoveMouseTo(talk->X() + 50, talk->Y() + 50);
    game.screen.TurnWheel(-3);
    // A new line must not pull the view back to the first new one once the player has scrolled on.
    ReceiveLine("After 10");
    EXPECT_FALSE(ShowsText(kSayDialogWnd, "After 1"));
}

TEST_F(NpcDialogue, OffersWarpDestinations) {
    const auto offer = [&] {
        PacketWriter packet(kTellWarpPlaces);
        // The packet has four places of 16 bytes. The empty ones are left out of the menu, so one
        // step down from the first leads to small.rsw.
        packet.U16(27).FixedText("Random", 16).FixedText("", 16).FixedText("small.rsw", 16);
        game.Receive(packet.FixedText("", 16));
    };
    offer();
    EXPECT_TRUE(ShowsText(kChooseWarpWnd, MsgStr(kTextRandomPlace)) &&
                ShowsText(kChooseWarpWnd, MsgStr(kTextCancel)));
    game.screen.PressKey(platform::kKeyDown);
    game.screen.PressKey(platform::kKeyEnter);
    EXPECT_EQ(TakeSentPacket(kAskWarp), Bytes(PacketWriter(kAskWarp).U16(27).FixedText("small.rsw", 16)));
    offer();
    game.screen.PressKey(platform::kKeyEscape);
    // Cancelling is sent like a destination, with the word cancel in the place of its name, so the
    // server gets an answer either way.
    EXPECT_EQ(TakeSentPacket(kAskWarp), Bytes(PacketWriter(kAskWarp).U16(27).FixedText("cancel", 16)));
    EXPECT_FALSE(IsOpen(kChooseWarpWnd));
}

// A recording restores the text and the menu of a dialogue. While it is played, recorded clicks can only
// continue or close the dialogue. Any other request that a damaged recording names is ignored.
TEST_F(NpcDialogue, IsRestoredFromRecording) {
    ReceiveLine("^ff0000Red\r\n\r\nand blank");
    ReceiveMenu("Yes:No");
    std::map<int, std::vector<std::uint8_t>> states;
    for (const int id : {kSayDialogWnd, kChooseWnd}) states[id] = g_windowMgr.GetWindow(id)->GetReplayData();
    // The menu belongs to the dialogue and closes with it, so both windows have to be made anew
    // below.
    g_windowMgr.CloseWindow(kSayDialogWnd);
    EXPECT_FALSE(IsOpen(kChooseWnd));
    for (const auto& [id, state] : states) {
        g_windowMgr.MakeWindow(id)->RestoreReplayData(state);
        EXPECT_EQ(g_windowMgr.GetWindow(id)->GetReplayData(), state) << "window " << id;
    }
    EXPECT_TRUE(ShowsText(kSayDialogWnd, "Red") && ShowsText(kSayDialogWnd, "and blank") &&
                ShowsText(kChooseWnd, "No"));

    GetReplayMgr().SetMode(ReplayMode::kPlaying);
    // The recorded close command carries the number of a request. Here it is one that neither
    // continues nor closes a dialogue, so the server must receive nothing.
    g_windowMgr.GetWindow(kSayDialogWnd)->OnCommand({.id = kIdClose, .recorded = {0, kModeKickAll.number}});
    EXPECT_EQ(game.server.TakeReceived(), "");
    // The mode is global and would still be set to playing in later tests.
    GetReplayMgr().SetMode(ReplayMode::kNormal);
}

TEST_F(NpcDialogue, ShowsOnlyImagesOfItsFolder) {
    const auto write = [&](const std::string& name) {
        game.screen.Folder().Write("texture\\유저인터페이스\\" + name,
                                   WriteBmp({10, 20, std::vector<std::uint32_t>(200, 0xff00ff00)}));
    };
    const auto show = [&](const char* name, int place) {
        game.Receive(PacketWriter(kTellPictureV2).FixedText(name, 64).U8(place));
        game.RunFrame();
        return g_windowMgr.GetWindow(kIllustWnd);
    };
    write("Illust\\guide.bmp");
    write("secret.bmp");
    ReceiveLine("Look at me!");
    // Seen from the folder Illust, this path leads to secret.bmp, which exists and is 10 wide. The
    // window's other width shows that the file wasn't loaded.
    UIWindow* window = show("..\\secret", 3);
    ASSERT_NE(window, nullptr);
    EXPECT_EQ(g_windowMgr.Windows().back().get(), g_windowMgr.GetWindow(kSayDialogWnd))
        << "the picture is behind the dialogue";
    EXPECT_NE(window->Width(), 10);
    window = show("guide", 1);
    // Place 1 is the middle of the bottom edge: on a screen of 640 by 480, (640 - 10) / 2 = 315
    // and 480 - 20 = 460.
    EXPECT_TRUE(window->Width() == 10 && window->X() == 315 && window->Y() == 460);
    EXPECT_FALSE(window->ShouldDoHitTest());
    g_windowMgr.CloseWindow(kSayDialogWnd);
    show("guide", 4);
    game.screen.Click(kIllustWnd, kIdClose);
    game.RunFrame();
    EXPECT_FALSE(IsOpen(kIllustWnd));
}

// --- Quests

namespace {

class Quests : public NpcDialogue {
protected:
    static constexpr int kQuest = 7001, kHare = 1063;

    Quests() { g_questDisplayTable[kQuest] = {"Hares", "small", "large", "Hunt them", "Hunt"}; }
    ~Quests() override { g_questDisplayTable.clear(); }

    void ReceiveQuest(int id, int targets = 1, int state = 1) {
        PacketWriter packet(kTellQuestAdded);
        packet.U32(id).U8(state).U32(0).U32(0).U16(targets);
        // Writes three targets whatever the count says, so a test can announce fewer or more than
        // the packet holds.
        for (int i = 0; i < 3; ++i) packet.U32(kHare + i).U16(0).FixedText("Hare", 24);
        game.Receive(packet);
    }
};

}  // namespace

TEST_F(Quests, ShowStartProgressAndEnd) {
    const UIWindow* const levelUp = g_windowMgr.MakeWindow(kNotifyLevelUpWnd);
    ReceiveQuest(kQuest);
    ASSERT_TRUE(IsOpen(kNotifyQuestWnd));
    EXPECT_EQ(g_windowMgr.GetWindow(kNotifyQuestWnd)->X(), levelUp->X() - 43)
        << "the notice is beside the other one";
    game.screen.Click(kNotifyQuestWnd, UINotifyQuestWnd::kIdQuests);
    EXPECT_TRUE(IsOpen(kQuestWnd) && !IsOpen(kNotifyQuestWnd));
    ReceiveQuest(kQuest, 1, 0);
    EXPECT_FALSE(IsOpen(kNotifyQuestWnd)) << "a quest that the player already has isn't announced";
    game.screen.DoubleClick(g_windowMgr.GetWindow(kQuestWnd), 150, 30);
    ASSERT_TRUE(IsOpen(kQuestDetailWnd));
    const auto count = [&](int quest, int monster, int now) {
        PacketWriter packet(kTellQuestHunted);
        // One entry: the quest, the monster, 3 to hunt, and how many are done. Both the quest and
        // the monster must match, so the two fives below leave no trace.
        packet.U16(1).U32(quest).U32(monster);
        game.Receive(packet.U16(3).U16(now));
    };
    count(kQuest, kHare, 2);
    // This monster isn't a target of the quest.
    count(kQuest, kHare + 1, 5);
    count(9999, kHare, 5);
    EXPECT_TRUE(ShowsText(kQuestDetailWnd, "2") && !ShowsText(kQuestDetailWnd, "5"));

    game.screen.RightClick(g_windowMgr.MakeWindow(kQuestWnd), 150, 30);
    EXPECT_EQ(TakeSentPacket(kAskQuestActive), Bytes(PacketWriter(kAskQuestActive).U32(kQuest).U8(0)));
    EXPECT_TRUE(ShowsText(kQuestWnd, "Hares")) << "the quest stays active until the server responds";
    game.Receive(PacketWriter(kTellQuestActive).U32(kQuest).U8(0));
    EXPECT_FALSE(ShowsText(kQuestWnd, "Hares"));
    game.Receive(PacketWriter(kTellQuestRemoved).U32(kQuest));
    EXPECT_EQ(g_session.m_quests.Count(), 0);
}

TEST_F(Quests, ListsAreReplacedAndScrolled) {
    ReceiveQuest(kQuest, 200);
    // The count is limited to three; without that, the announced 200 would lead beyond the targets
    // that the packet holds.
    EXPECT_EQ(g_session.m_quests.begin()->targetCount, 3);
    PacketWriter list(kTellQuests), missions(kTellQuestHunts);
    list.U32(12);
    // Quest 12 alone is inactive. The list replaces what the player had, so quest 7001 is gone and
    // 12 remain, not 13.
    for (std::uint32_t id = 1; id <= 12; ++id) list.U32(id).U8(id != 12);
    game.Receive(list);
    ASSERT_EQ(g_session.m_quests.Count(), 12);
    // The skipped 60 bytes are the two unused targets, each with 4 bytes of id, 2 of count and 24
    // of name.
    missions.U32(1).U32(2).U32(0).U32(5000).U16(1).U32(kHare).U16(4).FixedText("Hare", 24).Skip(60);
    game.Receive(missions);
    EXPECT_EQ(std::next(g_session.m_quests.begin())->targets[0].count, 4);

    UIWindow* window = g_windowMgr.MakeWindow(kQuestWnd);
    window->OnResizerDragged(UIResizer::kBottomRight, 280, 1000);
    // Nine pages are enough to reach the end of the list, which is quest 11, the last active one.
    // These quests have no entry in the display table, so they are listed by their number.
    for (int i = 0; i < 9; ++i) window->OnScroll({.steps = 1, .byPages = true});
    EXPECT_TRUE(ShowsText(kQuestWnd, "ID=11 , active=1") && !ShowsText(kQuestWnd, "ID=12 , active=0"));
    EXPECT_FALSE(ShowsText(kQuestWnd, "ID=1 , active=1"));
}

// --- Books

namespace {

// Writes a book of 39 lines, of which the second is empty. The first line of the file takes no
// room on the page, and a page holds 19 lines: 39 = 2 * 19 + 1 gives three pages. The stored
// settings are removed beforehand, so that the first opening finds no bookmark from an earlier
// test.
class Books : public NpcDialogue {
protected:
    static constexpr int kBook = 4060;

    Books() {
        platform::UserSettings().RemoveKey(g_clientInfo.registryKey);
        GetOrAddItemTableEntry(kBook).identified.name = "Tales";
        std::string text = "%ff8000\r\n";
        for (int line = 1; line <= 39; ++line)
            text += line == 2 ? "\r\n" : "^112233Line " + std::to_string(line) + "\r\n";
        game.screen.Folder().Write("book\\4060.txt", text);
    }
    ~Books() override { g_itemTable.clear(); }

    // Page 0 stands for the bookmark, or for the first page if there is none.
    void Open(int page) { game.Receive(PacketWriter(kTellBook).U32(kBook).U32(page)); }
    bool IsOnPage(int page) { return ShowsText(kBookWnd, FormatString("Tales ( %d / 3 )", page)); }
};

}  // namespace

TEST_F(Books, PagesAndBookmark) {
    Open(0);
    EXPECT_TRUE(IsOnPage(1) && ShowsText(kBookWnd, "Line 19") && !ShowsText(kBookWnd, "Line 20"));
    game.screen.PressKey(platform::kKeyLeft);
    EXPECT_TRUE(IsOnPage(1));
    for (int i = 0; i < 5; ++i) game.screen.PressKey(platform::kKeyRight);
    EXPECT_TRUE(IsOnPage(3) && ShowsText(kBookWnd, "Line 39"));
    constexpr int kPrevious = 298, kNext = 299;
    game.screen.Click(kBookWnd, kPrevious);
    EXPECT_TRUE(IsOnPage(2));
    game.screen.Click(kBookWnd, kNext);
    game.screen.PressKey(platform::kKeyEscape);
    EXPECT_FALSE(IsOpen(kBookWnd));
    Open(0);
    EXPECT_TRUE(IsOnPage(3)) << "the book opens on the page where it was closed";
    game.screen.Click(kBookWnd, kIdClose);
    // Page 4 doesn't exist, and the book falls back to page 1 instead of to the bookmark on page
    // 3.
    Open(4);
    EXPECT_TRUE(IsOnPage(1));
}

TEST_F(Books, ReadAloud) {
    constexpr bool kAloud = true;
    auto* const book = g_windowMgr.MakeWindow<UIBookWnd>(kBookWnd);
    book->Open("4060", kAloud);
    const auto isHeard = [&](const char* line) {
        // The lines appear outside the book's own window, which is hidden, so the other windows
        // are searched. The chat doesn't count.
        return std::ranges::any_of(g_windowMgr.Windows(), [&](const auto& window) {
            const auto texts = game.screen.ReadTexts(window.get());
            return window->Id() != kNewChatWnd && std::ranges::find(texts, line) != texts.end();
        });
    };
    game.RunFrame();
    EXPECT_TRUE(!book->IsShown() && isHeard("Line 1"));
    // A line lasts about four seconds, so each wait of 4100 milliseconds moves on by one.
    game.screen.Wait(4100);
    EXPECT_TRUE(isHeard("Line 3")) << "empty lines are skipped";
    // 38 lines aren't empty, so 40 waits are enough; the book closes by itself after the last.
    for (int i = 0; i < 40 && IsOpen(kBookWnd); ++i) game.screen.Wait(4100);
    EXPECT_FALSE(IsOpen(kBookWnd) || isHeard("Line 39"));
    g_windowMgr.MakeWindow<UIBookWnd>(kBookWnd)->Open("4060", kAloud);
    game.screen.PressKey(platform::kKeyEscape);
    EXPECT_FALSE(IsOpen(kBookWnd));
}

// --- Slot machines

TEST_F(NpcDialogue, SlotMachinesStopAtServersResult) {
    constexpr struct {
        int window;
        const char* picture;
        PacketId request, answer;
    } kMachines[] = {{kCollectionSystemWnd, "collection_slotmachine", kAskCollect, kTellCollected},
                     {kPetTamingDeceiveWnd, "SlotMachine", kAskTamePet, kTellPetTamed}};
    // Frame 3 is where the machine stops for the server's result 0. The image moves 10 pixels per
    // frame, so it is then 3 * 10 = 30 to the right of the middle.
    constexpr int kFrames = 8, kEscaped = 3, kStep = 10;
    constexpr std::uint32_t kRed = 0xff0000;
    SpriteSheet sheet{.images = {{4, 4, std::vector<std::uint8_t>(16, 1)}}};
    sheet.colors[1] = kRed;
    // From frame to frame, the image moves to the right.
    std::vector<ActionMotion> frames;
    for (int i = 0; i < kFrames; ++i) frames.push_back({.clips = {{kStep * i, 0, 0, 4, 4}}});
    for (const auto& row : kMachines) {
        SCOPED_TRACE(row.picture);
        const std::string name = std::string("sprite\\") + row.picture;
        game.screen.Folder().Write(name + ".spr", WriteSpriteSheet(sheet));
        game.screen.Folder().Write(name + ".act", WriteActions({.actions = {2, frames}}));
        UIWindow* machine = g_windowMgr.MakeWindow(row.window);
        Ask(*machine, kStartSlotMachine, kNpc);
        game.screen.Click(machine);
        EXPECT_EQ(TakeSentPacket(row.request), Bytes(PacketWriter(row.request).U32(kNpc)));
        // The first click has already asked the server; a second must not ask again while the
        // machine runs.
        game.screen.Click(machine);
        EXPECT_EQ(TakeSentPacket(row.request), "");
        game.AdvanceTime(4000);
        EXPECT_TRUE(IsOpen(row.window)) << "the window stays open until the server sends the result";
        game.Receive(PacketWriter(row.answer).U8(0));
        // Two seconds after the result, the machine has stopped but is still open, so its picture
        // can be checked. One more second closes it.
        game.AdvanceTime(2000);
        ASSERT_TRUE(IsOpen(row.window));
        EXPECT_EQ(game.screen.Pixel(machine, machine->Width() / 2 + kStep * kEscaped, machine->Height() / 2),
                  kRed);
        game.AdvanceTime(1000);
        EXPECT_FALSE(IsOpen(row.window));
    }
}
