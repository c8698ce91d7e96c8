// People who talk, quests and books, with the server's end in the test's hands.
#include "core/text_utils.h"
#include "gamemode/player_situation.h"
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

constexpr int kNpc = 77;

class Talks : public testing::Test {
protected:
    Talks() {
        g_lastNpcAnswerTime = 0;  // each test has a clock of its own
        RegisterAllWindows();
        game.Add(kNpc, 46, {12, 10});
    }
    static bool IsOpen(int id) { return g_windowMgr.GetWindow(id) != nullptr; }
    bool IsRead(int windowId, const std::string& text) {
        const auto texts = game.screen.Texts(g_windowMgr.GetWindow(windowId));
        return std::ranges::find(texts, text) != texts.end();
    }
    void Say(const char* line) { game.Receive(PacketWriter(kTellDialogueLine).U32(kNpc).Text(line)); }
    void Menu(const char* answers) { game.Receive(PacketWriter(kTellAnswers).U32(kNpc).Text(answers)); }
    void Offer(PacketId packetId) { game.Receive(PacketWriter(packetId).U32(kNpc)); }
    std::string Sent(int id) { return game.Sent(id); }
    static std::string Bytes(PacketWriter& packet) { return GameScreen::Bytes(packet); }

    GameScreen game;
};

}  // namespace

TEST_F(Talks, PageByPageToTheEnd) {
    Say("First page");
    Offer(kTellNextButton);
    EXPECT_FALSE(IsWorldFree(game.Mode()));
    game.screen.Key(platform::kKeyEscape);
    EXPECT_TRUE(IsOpen(kSayDialogWnd)) << "the server waits for him";
    game.screen.Wait(1000);
    game.screen.Key(platform::kKeyEnter);
    EXPECT_EQ(Sent(kAskNextPage), Bytes(PacketWriter(kAskNextPage).U32(kNpc)));
    EXPECT_TRUE(IsRead(kSayDialogWnd, "First page"));
    Say("Second page");
    Say("and more");
    EXPECT_FALSE(IsRead(kSayDialogWnd, "First page"));
    EXPECT_TRUE(IsRead(kSayDialogWnd, "Second page") && IsRead(kSayDialogWnd, "and more"));
    Offer(kTellNextButton);
    Offer(kTellNextButton);
    game.screen.Key(platform::kKeyEnter);
    EXPECT_EQ(Sent(kAskNextPage), "") << "a second press so soon was meant for the first button";
    Offer(kTellCloseButton);
    EXPECT_FALSE(IsWorldFree(game.Mode()));
    game.screen.Key(platform::kKeyEscape);
    EXPECT_EQ(Sent(kAskCloseDialogue), Bytes(PacketWriter(kAskCloseDialogue).U32(kNpc)));
    EXPECT_FALSE(IsOpen(kSayDialogWnd) || !IsWorldFree(game.Mode()));
    Offer(kTellCloseButton);
    EXPECT_FALSE(IsOpen(kSayDialogWnd) || !IsWorldFree(game.Mode()));
}

TEST_F(Talks, AnswersKeepTheirNumbers) {
    const std::string answers =
        std::string(":Yes::Helmet") + GetMsgStringRaw(kTextNotEquipped) + ":^nItemID^501 or so:No:";
    const auto open = [&] {
        game.screen.Wait(1000);
        Menu(answers.c_str());
    };
    g_useCharsetCode = true;  // which stands before the texts of this program
    open();
    g_useCharsetCode = false;
    EXPECT_TRUE(IsRead(kChooseWnd, "Yes") && IsRead(kChooseWnd, "No"));
    EXPECT_FALSE(IsRead(kChooseWnd, "^nItemID^501 or so"));
    game.screen.Key(platform::kKeyDown);
    game.screen.Key(platform::kKeyDown);
    game.screen.Key(platform::kKeyEnter);
    EXPECT_EQ(Sent(kAskAnswer), Bytes(PacketWriter(kAskAnswer).U32(kNpc).U8(4)));
    EXPECT_FALSE(IsOpen(kChooseWnd));
    open();
    game.screen.Key(platform::kKeyEscape);
    EXPECT_EQ(Sent(kAskAnswer), Bytes(PacketWriter(kAskAnswer).U32(kNpc).U8(255)));
    EXPECT_FALSE(IsOpen(kChooseWnd) || !IsWorldFree(game.Mode()));
}

TEST_F(Talks, NumbersAndTexts) {
    const auto type = [&](PacketId packetId, const char* text) {
        Offer(packetId);
        game.screen.Key(platform::kKeyEscape);
        game.screen.Type(text);
        game.screen.Key(platform::kKeyEnter);
    };
    constexpr struct {
        const char* typed;
        std::uint32_t number;
    } kNumbers[] = {{"12ab", 12}, {"ab", 0}, {"-3", 0xfffffffd}, {"999999999999", 0x7fffffff}};
    for (const auto& row : kNumbers) {
        type(kTellNumberWanted, row.typed);
        EXPECT_EQ(Sent(kAskEnterNumber), Bytes(PacketWriter(kAskEnterNumber).U32(kNpc).U32(row.number)))
            << row.typed;
    }
    type(kTellTextWanted, "");
    EXPECT_TRUE(IsOpen(kNpcTextEditDialogWnd)) << "he hasn't said anything";
    game.screen.Type("Hazel");
    game.screen.Key(platform::kKeyEnter);
    EXPECT_EQ(Sent(kAskEnterText), Bytes(PacketWriter(kAskEnterText).U32(kNpc).Text("Hazel")));
    EXPECT_FALSE(IsOpen(kNpcEditDialogWnd) || IsOpen(kNpcTextEditDialogWnd));

    constexpr std::uint32_t kGone = kNpc + 1;
    for (const PacketId question : {kTellNumberWanted, kTellTextWanted}) {
        Say("Hello");
        game.Receive(PacketWriter(question).U32(kGone));
        EXPECT_EQ(Sent(kAskCloseDialogue), Bytes(PacketWriter(kAskCloseDialogue).U32(kGone)))
            << "nobody would hear the answer";
        EXPECT_TRUE(IsWorldFree(game.Mode()));
    }
}

// After an answer the new lines are in sight, however long the page has become; who scrolls on stays there.
TEST_F(Talks, GoOnBelowTheAnswer) {
    const auto sayLines = [&](const std::string& line) {
        for (int i = 1; i <= 9; ++i) Say((line + std::to_string(i)).c_str());
    };
    sayLines("Before ");
    Offer(kTellNumberWanted);
    game.screen.Key(platform::kKeyEnter);
    sayLines("After ");
    EXPECT_TRUE(IsRead(kSayDialogWnd, "After 1") && !IsRead(kSayDialogWnd, "After 9"));
    const UIWindow* const talk = g_windowMgr.GetWindow(kSayDialogWnd);
    game.screen.MoveTo(talk->X() + 50, talk->Y() + 50);
    game.screen.Wheel(-3);
    Say("After 10");
    EXPECT_FALSE(IsRead(kSayDialogWnd, "After 1"));
}

TEST_F(Talks, WaysToWarp) {
    const auto offer = [&] {
        PacketWriter packet(kTellWarpPlaces);
        packet.U16(27).FixedText("Random", 16).FixedText("", 16).FixedText("small.rsw", 16);
        game.Receive(packet.FixedText("", 16));
    };
    offer();
    EXPECT_TRUE(IsRead(kChooseWarpWnd, MsgStr(kTextRandomPlace)) &&
                IsRead(kChooseWarpWnd, MsgStr(kTextCancel)));
    game.screen.Key(platform::kKeyDown);
    game.screen.Key(platform::kKeyEnter);
    EXPECT_EQ(Sent(kAskWarp), Bytes(PacketWriter(kAskWarp).U16(27).FixedText("small.rsw", 16)));
    offer();
    game.screen.Key(platform::kKeyEscape);
    EXPECT_EQ(Sent(kAskWarp), Bytes(PacketWriter(kAskWarp).U16(27).FixedText("cancel", 16)));
    EXPECT_FALSE(IsOpen(kChooseWarpWnd));
}

// A recording brings back what was said and offered; of its answers only those of a dialogue are obeyed.
TEST_F(Talks, Recorded) {
    Say("^ff0000Red\r\n\r\nand blank");
    Menu("Yes:No");
    std::map<int, std::vector<std::uint8_t>> states;
    for (const int id : {kSayDialogWnd, kChooseWnd}) states[id] = g_windowMgr.GetWindow(id)->GetReplayData();
    g_windowMgr.CloseWindow(kSayDialogWnd);
    EXPECT_FALSE(IsOpen(kChooseWnd));
    for (const auto& [id, state] : states) {
        g_windowMgr.MakeWindow(id)->RestoreReplayData(state);
        EXPECT_EQ(g_windowMgr.GetWindow(id)->GetReplayData(), state) << "window " << id;
    }
    EXPECT_TRUE(IsRead(kSayDialogWnd, "Red") && IsRead(kSayDialogWnd, "and blank") &&
                IsRead(kChooseWnd, "No"));

    GetReplayMgr().SetMode(ReplayMode::kPlaying);
    g_windowMgr.GetWindow(kSayDialogWnd)->OnCommand({.id = kIdClose, .recorded = {0, kModeKickAll.number}});
    EXPECT_EQ(game.server.Received(), "");
    GetReplayMgr().SetMode(ReplayMode::kNormal);
}

TEST_F(Talks, PicturesComeFromTheirFolder) {
    const auto write = [&](const std::string& name) {
        game.screen.Folder().Write("texture\\유저인터페이스\\" + name,
                                   WriteBmp({10, 20, std::vector<std::uint32_t>(200, 0xff00ff00)}));
    };
    const auto show = [&](const char* name, int place) {
        game.Receive(PacketWriter(kTellPictureV2).FixedText(name, 64).U8(place));
        game.Frame();
        return g_windowMgr.GetWindow(kIllustWnd);
    };
    write("Illust\\guide.bmp");
    write("secret.bmp");
    Say("Look at me!");
    UIWindow* window = show("..\\secret", 3);
    ASSERT_NE(window, nullptr);
    EXPECT_EQ(g_windowMgr.Windows().back().get(), g_windowMgr.GetWindow(kSayDialogWnd)) << "below the talk";
    EXPECT_NE(window->Width(), 10);
    window = show("guide", 1);
    EXPECT_TRUE(window->Width() == 10 && window->X() == 315 && window->Y() == 460);
    EXPECT_FALSE(window->ShouldDoHitTest());
    g_windowMgr.CloseWindow(kSayDialogWnd);
    show("guide", 4);
    game.screen.Click(kIllustWnd, kIdClose);
    game.Frame();
    EXPECT_FALSE(IsOpen(kIllustWnd));
}

// ---- Quests

namespace {

class Quests : public Talks {
protected:
    static constexpr int kQuest = 7001, kHare = 1063;

    Quests() { g_questDisplayTable[kQuest] = {"Hares", "small", "large", "Hunt them", "Hunt"}; }
    ~Quests() override { g_questDisplayTable.clear(); }

    void Begin(int id, int targets = 1, int state = 1) {
        PacketWriter packet(kTellQuestAdded);
        packet.U32(id).U8(state).U32(0).U32(0).U16(targets);
        for (int i = 0; i < 3; ++i) packet.U32(kHare + i).U16(0).FixedText("Hare", 24);
        game.Receive(packet);
    }
};

}  // namespace

TEST_F(Quests, BeginCountAndEnd) {
    const UIWindow* const levelUp = g_windowMgr.MakeWindow(kNotifyLevelUpWnd);
    Begin(kQuest);
    ASSERT_TRUE(IsOpen(kNotifyQuestWnd));
    EXPECT_EQ(g_windowMgr.GetWindow(kNotifyQuestWnd)->X(), levelUp->X() - 43) << "both can be seen";
    game.screen.Click(kNotifyQuestWnd, UINotifyQuestWnd::kIdQuests);
    EXPECT_TRUE(IsOpen(kQuestWnd) && !IsOpen(kNotifyQuestWnd));
    Begin(kQuest, 1, 0);
    EXPECT_FALSE(IsOpen(kNotifyQuestWnd)) << "he has it already, and it stays where it was";
    game.screen.DoubleClick(g_windowMgr.GetWindow(kQuestWnd), 150, 30);
    ASSERT_TRUE(IsOpen(kQuestDetailWnd));
    const auto count = [&](int quest, int monster, int now) {
        PacketWriter packet(kTellQuestHunted);
        packet.U16(1).U32(quest).U32(monster);
        game.Receive(packet.U16(3).U16(now));
    };
    count(kQuest, kHare, 2);
    count(kQuest, kHare + 1, 5);  // none of its targets
    count(9999, kHare, 5);
    EXPECT_TRUE(IsRead(kQuestDetailWnd, "2") && !IsRead(kQuestDetailWnd, "5"));

    game.screen.RightClick(g_windowMgr.MakeWindow(kQuestWnd), 150, 30);
    EXPECT_EQ(Sent(kAskQuestActive), Bytes(PacketWriter(kAskQuestActive).U32(kQuest).U8(0)));
    EXPECT_TRUE(IsRead(kQuestWnd, "Hares")) << "until the server agrees";
    game.Receive(PacketWriter(kTellQuestActive).U32(kQuest).U8(0));
    EXPECT_FALSE(IsRead(kQuestWnd, "Hares"));
    game.Receive(PacketWriter(kTellQuestRemoved).U32(kQuest));
    EXPECT_EQ(g_session.m_quests.Count(), 0);
}

TEST_F(Quests, ListsAreReplacedAndScrolled) {
    Begin(kQuest, 200);
    EXPECT_EQ(g_session.m_quests.begin()->targetCount, 3);
    PacketWriter list(kTellQuests), missions(kTellQuestHunts);
    list.U32(12);
    for (std::uint32_t id = 1; id <= 12; ++id) list.U32(id).U8(id != 12);
    game.Receive(list);
    ASSERT_EQ(g_session.m_quests.Count(), 12);
    missions.U32(1).U32(2).U32(0).U32(5000).U16(1).U32(kHare).U16(4).FixedText("Hare", 24).Skip(60);
    game.Receive(missions);
    EXPECT_EQ(std::next(g_session.m_quests.begin())->targets[0].count, 4);

    UIWindow* window = g_windowMgr.MakeWindow(kQuestWnd);
    window->OnResizer(UIResizer::kBottomRight, 280, 1000);
    for (int i = 0; i < 9; ++i) window->OnScroll({.steps = 1, .byPages = true});
    EXPECT_TRUE(IsRead(kQuestWnd, "ID=11 , active=1") && !IsRead(kQuestWnd, "ID=12 , active=0"));
    EXPECT_FALSE(IsRead(kQuestWnd, "ID=1 , active=1"));
}

// ---- Books

namespace {

class Books : public Talks {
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

    void Open(int page) { game.Receive(PacketWriter(kTellBook).U32(kBook).U32(page)); }
    bool IsOnPage(int page) { return IsRead(kBookWnd, FormatString("Tales ( %d / 3 )", page)); }
};

}  // namespace

TEST_F(Books, PagesAndBookmark) {
    Open(0);
    EXPECT_TRUE(IsOnPage(1) && IsRead(kBookWnd, "Line 19") && !IsRead(kBookWnd, "Line 20"));
    game.screen.Key(platform::kKeyLeft);
    EXPECT_TRUE(IsOnPage(1));
    for (int i = 0; i < 5; ++i) game.screen.Key(platform::kKeyRight);
    EXPECT_TRUE(IsOnPage(3) && IsRead(kBookWnd, "Line 39"));
    constexpr int kPrevious = 298, kNext = 299;
    game.screen.Click(kBookWnd, kPrevious);
    EXPECT_TRUE(IsOnPage(2));
    game.screen.Click(kBookWnd, kNext);
    game.screen.Key(platform::kKeyEscape);
    EXPECT_FALSE(IsOpen(kBookWnd));
    Open(0);
    EXPECT_TRUE(IsOnPage(3)) << "where he closed it";
    game.screen.Click(kBookWnd, kIdClose);
    Open(4);
    EXPECT_TRUE(IsOnPage(1));
}

TEST_F(Books, ReadAloud) {
    constexpr bool kAloud = true;
    auto* const book = g_windowMgr.MakeWindow<UIBookWnd>(kBookWnd);
    book->Open("4060", kAloud);
    const auto isHeard = [&](const char* line) {
        return std::ranges::any_of(g_windowMgr.Windows(), [&](const auto& window) {
            const auto texts = game.screen.Texts(window.get());
            return window->Id() != kNewChatWnd && std::ranges::find(texts, line) != texts.end();
        });
    };
    game.Frame();
    EXPECT_TRUE(!book->IsShown() && isHeard("Line 1"));
    game.screen.Wait(4100);
    EXPECT_TRUE(isHeard("Line 3")) << "nobody hears an empty line";
    for (int i = 0; i < 40 && IsOpen(kBookWnd); ++i) game.screen.Wait(4100);
    EXPECT_FALSE(IsOpen(kBookWnd) || isHeard("Line 39"));
    g_windowMgr.MakeWindow<UIBookWnd>(kBookWnd)->Open("4060", kAloud);
    game.screen.Key(platform::kKeyEscape);
    EXPECT_FALSE(IsOpen(kBookWnd));
}

// ---- Machines

TEST_F(Talks, MachinesStopAtTheServersWord) {
    constexpr struct {
        int window;
        const char* picture;
        PacketId request, answer;
    } kMachines[] = {{kCollectionSystemWnd, "collection_slotmachine", kAskCollect, kTellCollected},
                     {kPetTamingDeceiveWnd, "SlotMachine", kAskTamePet, kTellPetTamed}};
    constexpr int kFrames = 8, kEscaped = 3, kStep = 10;
    constexpr std::uint32_t kRed = 0xff0000;
    SpriteSheet sheet{.images = {{4, 4, std::vector<std::uint8_t>(16, 1)}}};
    sheet.colors[1] = kRed;
    std::vector<ActionMotion> frames;  // the further along, the further right
    for (int i = 0; i < kFrames; ++i) frames.push_back({.clips = {{kStep * i, 0, 0, 4, 4}}});
    for (const auto& row : kMachines) {
        SCOPED_TRACE(row.picture);
        const std::string name = std::string("sprite\\") + row.picture;
        game.screen.Folder().Write(name + ".spr", WriteSpriteSheet(sheet));
        game.screen.Folder().Write(name + ".act", WriteActions({.actions = {2, frames}}));
        UIWindow* machine = g_windowMgr.MakeWindow(row.window);
        Ask(*machine, kTurnFor, kNpc);
        game.screen.Click(machine);
        EXPECT_EQ(Sent(row.request), Bytes(PacketWriter(row.request).U32(kNpc)));
        game.screen.Click(machine);
        EXPECT_EQ(Sent(row.request), "");
        game.Pass(4000);
        EXPECT_TRUE(IsOpen(row.window)) << "nobody knows yet";
        game.Receive(PacketWriter(row.answer).U8(0));
        game.Pass(2000);
        ASSERT_TRUE(IsOpen(row.window));
        EXPECT_EQ(game.screen.Pixel(machine, machine->Width() / 2 + kStep * kEscaped, machine->Height() / 2),
                  kRed);
        game.Pass(1000);
        EXPECT_FALSE(IsOpen(row.window));
    }
}
