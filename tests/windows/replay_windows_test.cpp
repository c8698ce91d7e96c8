// The windows for recording and playing, and what recordings keep of other windows.
#include "core/byte_writer.h"
#include "core/tagged_record.h"
#include "core/text_utils.h"
#include "gamemode/handler_tables.h"
#include "replay/client_event.h"
#include "replay/replay_file_list.h"
#include "replay/replay_mgr.h"
#include "replay/session_state.h"
#include "session/companions/companions.h"
#include "session/items/cart.h"
#include "session/items/item_list.h"
#include "session/skills/shortcuts.h"
#include "session/skills/skill_book.h"
#include "session/trade/shops.h"
#include "shell/packet_values.h"
#include "tests/support/game_screen.h"
#include "tests/support/map_recorder.h"
#include "tests/support/test_replay.h"
#include "tests/support/ui_screen.h"
#include "tests/windows/item_fixture.h"
#include "ui/controls/balloon_text.h"
#include "ui/controls/check_box.h"
#include "ui/drag_record.h"
#include "ui/mode_messages.h"
#include "windows/all_windows.h"

// Drives the recorder window, the list of recordings and the playback control with simulated
// clicks, then checks that a playback rebuilds what the player saw. The tests build a screen or a
// game first, then register the windows, and only then make windows, receive packets or ask the
// game mode for something. Windows, session data and the replay manager are global, so the checks
// read them there. The largest part is a table of cases: each one is set up, recorded, and played
// twice, and the texts of the windows and the session bytes must be the same as after the recorded
// actions.
TEST(Recorder, OptionsDependOnEachOther) {
    UIScreen screen;
    RegisterAllWindows();
    TestReplay replay;
    g_windowMgr.MakeWindow(kReplayRECControlWnd);
    constexpr int kOpenOptions = 365, kCloseOptions = 366;
    screen.Click(kReplayRECControlWnd, kOpenOptions);
    screen.SaveScreenshot("recorder-options");
    // The visible check boxes in their order. The one for the guild is hidden.
    enum { kBasic, kEquip, kItem, kSkill, kParty, kChat, kShortcut, kAll, kNames, kTakenNames };
    // The check boxes share one control id, so the position among the visible ones tells them
    // apart. This position isn't the index of the option: kAll is box 7, but "all" is the last of
    // the 9 options, index 8, because the hidden box is not counted here.
    const auto click = [&](int box) { screen.Click(kReplayRECControlWnd, kIdCheckBox, box); };
    // Gives one digit for each option from index 0 up to and including kReplayAll, so the last
    // digit is the option for "all".
    const auto chosen = [] {
        std::string options;
        for (int i = 0; i <= kReplayAll; ++i)
            options += static_cast<char>('0' + GetReplayMgr().GetRecordOptions()[i]);
        return options;
    };
    // Switching off one option also switches off "all": index 2 and index 8 become 0, and the
    // others stay 1.
    click(kItem);
    EXPECT_EQ(chosen(), "110111110");
    // The other options depend on the basic one, so switching it off clears them too.
    click(kBasic);
    EXPECT_EQ(chosen(), "000000000");
    // The dependency also works the other way: choosing equipment while everything is off brings
    // back the basic option, which gives 11 at the start.
    click(kEquip);
    EXPECT_EQ(chosen(), "110000000");
    click(kAll);
    EXPECT_EQ(chosen(), "111111111");
    const bool isNamed = GetReplayFileList().m_isNamedByUser;
    click(kNames);
    EXPECT_EQ(GetReplayFileList().m_isNamedByUser, !isNamed);
    // The click above has toggled this value, whatever it was. The steps below need a recording
    // that the user names, so it is set directly.
    GetReplayFileList().m_isNamedByUser = true;
    // Two clicks are expected to give false and then true. The option therefore has to be on at
    // first, and is on again after the loop.
    for (const bool isRefused : {false, true}) {
        click(kTakenNames);
        EXPECT_EQ(GetReplayFileList().m_refusesTakenNames, isRefused);
    }
    screen.Click(kReplayRECControlWnd, kCloseOptions);

    // A recording needs a name. Here it doesn't start with a name either, because this test has no game that
    // could create the file.
    constexpr int kStart = 362, kNameAndStart = 364, kStop = 363;
    // With names given by the user, this button only leads to the entry of a name. The second
    // button then tries to start with the name still empty, which must cause exactly one message
    // and no request.
    screen.Click(kReplayRECControlWnd, kStart);
    screen.Click(kReplayRECControlWnd, kNameAndStart);
    EXPECT_EQ(screen.GetMessageBoxTexts().size(), 1u);
    EXPECT_FALSE(screen.HasRequested(kModeStartRecording));
    // The text goes to the name's edit box, which must still be ready for input after the message
    // about the empty name.
    screen.Type("evening");
    screen.Click(kReplayRECControlWnd, kNameAndStart);
    EXPECT_TRUE(screen.HasRequested(kModeStartRecording));
    EXPECT_EQ(UIScreen::FindControl(kReplayRECControlWnd, kStop), nullptr)
        << "there is no stop button, because the recording didn't start";
    screen.PressKey(platform::kKeyEscape);
    EXPECT_NE(UIScreen::FindControl(kReplayRECControlWnd, kStart), nullptr) << "Escape cancels the name";
}

// "Start" and "Stop" are at the same position, and so are "Play" and "Pause". A double click must count as
// one click.
TEST(Recorder, CountsDoubleClickAsOneClick) {
    GameScreen game;
    RegisterAllWindows();
    MapRecorder mapRecorder;
    const UIWindow* recorder = g_windowMgr.MakeWindow(kReplayRECControlWnd);
    // One point serves for both buttons: the first double click there must start the recording,
    // the second must stop it.
    constexpr int kX = 120, kY = 15;
    // If both clicks counted, the second one would hit "Stop" and the recording would already be
    // over at the next check.
    game.screen.DoubleClick(recorder, kX, kY);
    EXPECT_TRUE(GetReplayMgr().IsRecording());
    game.AdvanceTime(1000);
    const auto texts = game.screen.ReadTexts(g_windowMgr.GetWindow(kReplayRECControlWnd));
    EXPECT_TRUE(std::ranges::find(texts, "000:00:01") != texts.end())
        << "the length of the recording is shown";
    // Here a second click that counted would hit "Start" again. The mode would then not be normal,
    // so the mode is checked as well as the number of files.
    game.screen.DoubleClick(recorder, kX, kY);
    EXPECT_EQ(GetReplayMgr().GetMode(), ReplayMode::kNormal);
    EXPECT_EQ(platform::ListFolder("Replay\\*").size(), 1u);

    mapRecorder.Play(*platform::ReadWholeFile(GetReplayFileList().GetFile()));
    // The playback must be paused first, so that the double click meets "Play". If it counted
    // twice, the playback would be paused again at the end.
    Ask(kModePauseReplay);
    game.RunFrame();
    game.screen.DoubleClick(g_windowMgr.GetWindow(kReplayControlWnd), 10, 95);
    EXPECT_EQ(GetReplayMgr().GetMode(), ReplayMode::kPlaying);
}

TEST(Recorder, ListDescribesEachRecording) {
    GameScreen game;
    RegisterAllWindows();
    MapRecorder mapRecorder;
    mapRecorder.Start();
    // These 3000 ms are the play time that the list must show as 00: 00: 03.
    game.AdvanceTime(3000);
    platform::WriteWholeFile("Replay\\a.rrf", mapRecorder.Stop());
    // Three bytes are too short for a recording. The list must still offer the file and cope with
    // its selection.
    platform::WriteWholeFile("Replay\\b.rrf", std::vector<std::uint8_t>{1, 2, 3});
    GetReplayMgr().SetMode(ReplayMode::kNormal);
    UIWindow* const list = g_windowMgr.MakeWindow(kSelectReplayDataWnd);
    // Reads the window again for each question, because the texts change with the selected row.
    const auto tells = [&](const char* text) {
        const auto texts = game.screen.ReadTexts(list);
        return std::ranges::find(texts, text) != texts.end();
    };
    EXPECT_TRUE(tells("Play Time: 00: 00: 03"));
    constexpr int kTop = 127, kRowHeight = 18;
    // The click is at y = 127 + 2 * 18 + 5 = 168, 5 pixels below the upper edge of a row, so a
    // small shift of the list doesn't move it to another row.
    game.screen.Click(list, 50, kTop + 2 * kRowHeight + 5);
    EXPECT_TRUE(tells("No Replay File.")) << "the last recording is damaged";
}

TEST(ReplayControl, SeeksForwardInLongRecordings) {
    GameScreen game;
    UIScreen& screen = game.screen;
    RegisterAllWindows();
    TestReplay replay;
    // Ten minutes in milliseconds. One percent of it is 6000 ms, so the tolerance of 3000 ms below
    // is half a percent.
    constexpr std::uint32_t kLength = 600000;
    replay.Record();
    // The wait is 16 ms shorter than the length that the assertion below demands. That check comes
    // first because the other expected times are computed from kLength.
    screen.Wait(kLength - 16);
    replay.Play();
    GetReplayMgr().ResetPlayback();
    ASSERT_EQ(GetReplayMgr().GetInfo().length, kLength);
    UIWindow* window = g_windowMgr.MakeWindow(kReplayControlWnd);
    screen.RunFrame();
    // Clicks x pixels from the left end of the bar, which begins 5 pixels inside the window, and
    // returns the play time after one more frame.
    const auto seek = [&](int x) {
        screen.Click(window, 5 + x, 77);
        screen.RunFrame();
        return GetReplayMgr().GetPlayTime();
    };
    EXPECT_NEAR(seek(93), kLength / 2, 3000);
    // Only moves the mouse, so reading the tool tip doesn't change the play time. The tool tip
    // window must exist as soon as the mouse is there, since the result of GetWindow is used
    // without a check.
    const auto readAt = [&](int x) {
        screen.MoveMouseTo(window->X() + 5 + x, window->Y() + 77);
        return g_windowMgr.GetWindow<UIBalloonText>(kBalloonTextWnd)->GetLine(0);
    };
    // 7:30 is 450 s, which is 75 percent of the 600 s.
    EXPECT_NE(readAt(141).find(":0:7:30"), std::string::npos)
        << "the tool tip shows the time to which a click leads";
    EXPECT_NE(readAt(20).find("이동불가"), std::string::npos) << "the playback can't go back";
    // A click to the left of the current position must leave the time where the first click has
    // put it, near 300000 ms.
    EXPECT_NEAR(seek(20), kLength / 2, 3000);
    // The right end leads to 99 percent, 600000 / 100 * 99 = 594000 ms, and not to the end itself,
    // so a bit of the recording is left to play.
    EXPECT_NEAR(seek(187), kLength / 100 * 99, 16);
}

namespace {

// The names with "Index" are positions in the inventory, and kApple, kKnife, kEgg and kOre are
// item ids. kHazel and kNpc are ids of actors.
constexpr int kApple = 501, kAppleIndex = 2, kKnife = 1201, kKnifeIndex = 3, kEgg = 9001, kEggIndex = 7,
              kOre = 990, kOreIndex = 8, kHazel = 100000, kNpc = 77, kSkill = 28;

// A player who records the game and then watches the recording.
struct RecordedScenario {
    RecordedScenario() {
        RegisterAllWindows();
        // The table of names must be in the folder before LoadItemTables reads it. The ore isn't
        // in it, so a case that uses kOre works without a display name from here.
        game.screen.Folder().Write("IdNum2ItemDisplayNameTable.txt",
                                   "501#Apple#\r\n1201#Knife#\r\n9001#Egg#\r\n");
        LoadItemTables();
        g_session.m_inventory.Assign({MakeItem(kAppleIndex, kApple, 5), MakeItem(kKnifeIndex, kKnife, 1, 5)});
        game.screen.Wait(5000);
    }
    // The dragged item is not a member of this object. Without clearing it, a drag that a case
    // leaves behind would reach into the next case.
    ~RecordedScenario() { ClearDrag(); }

    // Drops an item at the centre of a window. If the game is expected to ask for the number of pieces,
    // `count` is the answer.
    void Drop(DragSource source, const ItemInfo& item, int windowId, const char* count = nullptr) {
        SetDragItem(source, item, item.count);
        Drop(windowId);
        if (count == nullptr) return;
        game.screen.Type(count);
        game.screen.PressKey(platform::kKeyEnter);
    }
    void Drop(int windowId) {
        UIWindow* const window = g_windowMgr.GetWindow(windowId);
        // A failed assertion leaves only this function. The caller goes on and may still type its
        // count, so look at the first failure of a case.
        ASSERT_NE(window, nullptr) << windowId;
        // The release is given as a point on the screen. If another window covered the centre,
        // that window would get the item.
        g_windowMgr.MoveToTop(window);
        Ask(kModeDragReleased, window->X() + window->Width() / 2, window->Y() + window->Height() / 2);
        game.RunFrame();
    }
    // Sends a packet with the id of the NPC, followed by the text if there is one. The packets for
    // the buttons "Next" and "Close" have no text.
    void Say(PacketId id, const char* line = nullptr) {
        PacketWriter packet(id);
        packet.U32(kNpc);
        if (line != nullptr) packet.Text(line);
        game.Receive(packet);
    }
    // Presses Enter a second after the page has come, so that the page and the answer have
    // different times in the recording.
    void Answer() {
        game.screen.Wait(1000);
        game.screen.PressKey(platform::kKeyEnter);
    }

    // Returns the ids and texts of these windows. Hidden windows are left out.
    std::vector<std::string> Read(const std::vector<int>& windows) {
        std::vector<std::string> all;
        for (const int id : windows) {
            UIWindow* const window = g_windowMgr.GetWindow(id);
            if (window == nullptr || !window->IsShown()) continue;
            all.push_back(std::to_string(id));
            std::ranges::copy(game.screen.ReadTexts(window), std::back_inserter(all));
        }
        return all;
    }

    // Must stay before mapRecorder: members are constructed in this order and destroyed in the
    // reverse one, so the game exists for as long as the recorder does.
    GameScreen game;
    MapRecorder mapRecorder;
};

// Returns all session data that recordings contain, with a line for each field. A line begins with the
// numbers of the chunk and the field, and then has the bytes: "8.4510 1 0 ff".
std::vector<std::string> ReadSession() {
    std::vector<std::string> all;
    for (const int chunk : kSessionChunks) {
        const auto bytes = WriteSessionChunk(chunk);
        ByteReader in(bytes);
        // Ends as soon as no further record can be read from the chunk.
        while (const auto record = ReadTaggedRecord(in)) {
            // The reference is only good until the next emplace_back, which may move the strings.
            // It is therefore taken anew for each record.
            std::string& line = all.emplace_back(FormatString("%d.%d", chunk, record->tag));
            for (const std::uint8_t byte : record->payload) line += FormatString(" %x", byte);
        }
    }
    return all;
}

}  // namespace

// At the end of the playback, the windows look as they did for the player, whether the viewer watches the
// whole recording or jumps to its end.
TEST(Recording, RestoresContentOfWindows) {
    const struct {
        const char* what;
        // Prepares what exists when the recording starts. Its effects are not among the recorded
        // actions, so a playback can only get them from the state kept at the start. These are
        // plain function pointers, so the lambdas can't capture anything and get their game
        // through the parameter.
        void (*before)(RecordedScenario&);
        // Runs while the recorder is on. It is empty in the cases that only test the state from
        // the start.
        void (*recorded)(RecordedScenario&);
        // The windows whose texts are compared. Windows that should be closed at the end belong
        // here too, because one that the playback leaves open adds its id.
        std::vector<int> windows;
    } kCases[] = {
        {"the player chooses items to sell to an NPC, and takes some back",
         [](RecordedScenario&) {},
         [](RecordedScenario& scenario) {
             PacketWriter wanted(kTellWantedItems);
             scenario.game.Receive(wanted.U16(kAppleIndex).U32(10).U32(12).U16(kKnifeIndex).U32(90).U32(90));
             // Of the 5 apples, 4 go to the sold items and 1 comes back, so 3 are left there. Each
             // drop takes the first item of a list, which must not be empty at that moment.
             scenario.Drop(kDragNpcShop, *g_session.m_npcShop.offered.begin(), kItemSellWnd, "4");
             scenario.Drop(kDragNpcSell, *g_session.m_npcShop.sold.begin(), kItemShopWnd, "1");
             // The check box switches off the question for the number of pieces.
             scenario.game.screen.Click(kItemShopWnd, kIdCheckBox);
             // Without the question, no count is typed from here on. If the box didn't work, the
             // question would stay open and the next drop would meet a different state.
             scenario.Drop(kDragNpcSell, *g_session.m_npcShop.sold.begin(), kItemShopWnd);
             scenario.Drop(kDragNpcShop, *g_session.m_npcShop.offered.begin(), kItemSellWnd);
         },
         {kItemShopWnd, kItemSellWnd, kItemDropCntWnd}},
        {"the player chooses the goods for a shop",
         [](RecordedScenario&) {
             // The goods come from the cart, so it must be filled before the packet that opens the
             // windows for the shop.
             g_session.m_cart.items.Assign({MakeItem(1, kApple, 20), MakeItem(2, kKnife, 1, 5)});
         },
         [](RecordedScenario& scenario) {
             scenario.game.Receive(PacketWriter(kTellMayOpenShop).U16(3));
             // 15 of the 20 apples are set up and 2 are taken back, which leaves 13 in the shop
             // and 7 in the cart's window.
             scenario.Drop(kDragCartMirror, *g_session.m_ownShop.goods.begin(), kMerchantShopMakeWnd, "15");
             scenario.Drop(kDragShopSetup, *g_session.m_ownShop.setUp.begin(), kMerchantMirrorItemWnd, "2");
         },
         {kMerchantShopMakeWnd, kMerchantMirrorItemWnd, kItemDropCntWnd}},
        {"the player chooses an egg to hatch",
         [](RecordedScenario&) { g_session.m_inventory.Add(MakeItem(7, kEgg)); },
         [](RecordedScenario& scenario) {
             scenario.game.Receive(PacketWriter(kTellEggs).U16(7));
             // The click on the row chooses the egg, and OK then applies to the chosen row. The
             // order can't be swapped.
             scenario.game.screen.Click(g_windowMgr.GetWindow(kPetEggListWnd), 60, 50);
             scenario.game.screen.Click(kPetEggListWnd, kIdOk);
         },
         {kPetEggListWnd}},
        {"the player returns the pet to its egg",
         [](RecordedScenario& scenario) {
             g_session.m_inventory.Add(MakeItem(7, kEgg));
             scenario.game.AddActor(kHazel, 1002, {8, 8});
             g_session.m_pet.eggIndex = 7;
             scenario.game.Receive(PacketWriter(kTellPetValue).U8(0).U32(kHazel).U32(0));
         },
         [](RecordedScenario& scenario) {
             // The player's choice in the menu is no packet from the server. The only packet here
             // says that the pet's actor is gone, so the return to the egg has to be recorded in
             // another way.
             Ask(kModePetMenu, kPetIntoEgg);
             scenario.game.Receive(PacketWriter(kTellVanish).U32(kHazel).U8(kHasLeftSight));
         },
         {kPetInfoWnd}},
        {"the player attaches apples and zeny to a mail, and closes the mail windows",
         [](RecordedScenario&) { g_session.m_zeny = 900; },
         [](RecordedScenario& scenario) {
             scenario.game.Receive(PacketWriter(kTellMailWindow).U32(0));
             // The 91 bytes stand for the rest of the mail without content. The case with the mail
             // that was already open fills the same length: 40 + 24 + 27.
             scenario.game.Receive(PacketWriter(kTellMail).U32(5).Skip(91));
             // Index 0 means zeny and not an item, so 300 is the amount. The answer of the server
             // names the index but not the count, so the counts 2 and 300 can't come from that
             // packet.
             for (const auto& [index, count] : {std::pair{kAppleIndex, 2}, {0, 300}}) {
                 Ask(kModeAttachToMail, index, count);
                 scenario.game.Receive(PacketWriter(kTellMailAttached).U16(index).U8(0));
             }
             scenario.game.screen.PressKey(platform::kKeyEscape);
             scenario.game.screen.Click(kMailListWnd, kIdClose);
         },
         {kMailListWnd, kMailViewWnd}},
        {"the player closes an NPC's picture",
         [](RecordedScenario&) {},
         [](RecordedScenario& scenario) {
             scenario.game.Receive(PacketWriter(kTellPictureV2).FixedText("guide", 64).U8(4));
             scenario.game.AdvanceTime(100);
             scenario.game.screen.Click(kIllustWnd, kIdClose);
             scenario.game.AdvanceTime(100);
         },
         {kIllustWnd}},
        {"a mail was already open",
         [](RecordedScenario& scenario) {
             scenario.game.Receive(PacketWriter(kTellMailWindow).U32(0));
             PacketWriter letters(kTellMails);
             letters.U32(2);
             // Each letter in the list has an id, a title of 40 bytes, a byte, a sender of 24
             // bytes and a number. The count of 2 sent above must match the loop.
             for (const int id : {5, 6})
                 letters.U32(id)
                     .FixedText("Letter " + std::to_string(id), 40)
                     .U8(0)
                     .FixedText("Ann", 24)
                     .U32(9);
             scenario.game.Receive(letters);
             scenario.game.Receive(
                 PacketWriter(kTellMail).U32(5).FixedText("Letter 5", 40).FixedText("Ann", 24).Skip(27));
             // Letter 6 is deleted before the recording starts, so the kept state must be the list
             // as it is now and not the list as it was received.
             scenario.game.Receive(PacketWriter(kTellMailDeleted).U32(6).U16(0));
         },
         [](RecordedScenario&) {},
         {kMailListWnd, kMailViewWnd}},
        {"the auction window was already open",
         [](RecordedScenario& scenario) {
             scenario.game.Receive(PacketWriter(kTellAuctionWindow).U32(0));
             PacketWriter auctions(kTellAuctions);
             auctions.U32(1).U32(1).U32(7).FixedText("Ann", 24).U16(kApple).U32(0).U16(3).Skip(11);
             scenario.game.Receive(auctions.U32(100).U32(900).FixedText("Bob", 24).U32(9));
         },
         [](RecordedScenario&) {},
         {kAuctionWnd}},
        {"the player closes the auction window",
         [](RecordedScenario&) {},
         [](RecordedScenario& scenario) {
             scenario.game.Receive(PacketWriter(kTellAuctionWindow).U32(0));
             scenario.game.screen.Click(kAuctionWnd, kIdClose);
         },
         {kAuctionWnd}},
        {"the player closes windows that the server has opened",
         [](RecordedScenario& scenario) {
             // This window is opened before the recording and closed during it, while the two
             // others are both opened and closed during it. The playback must close all three.
             scenario.game.Receive(
                 PacketWriter(kTellDungeonOpened).FixedText("Deep cave", 61).U32(1000).U32(0));
         },
         [](RecordedScenario& scenario) {
             scenario.game.Receive(PacketWriter(kTellEquipmentOfOtherV1).FixedText("Hazel", 24).Skip(15));
             scenario.game.Receive(PacketWriter(kTellPartyFounded).U8(0));
             for (const int window : {kMessengerGroupWnd, kOtherEquipWnd, kMemorialDunWnd})
                 scenario.game.screen.Click(WindowId{window}, kIdClose);
             // The second request comes while the first is still unanswered, and only one Cancel
             // follows.
             for (const int guild : {5, 6})
                 scenario.game.Receive(PacketWriter(kTellAllianceAsked).U32(guild).FixedText("Oaks", 24));
             scenario.game.screen.Click(kAllyGuildAcceptWnd, kIdCancel);
         },
         {kMemorialDunWnd, kOtherEquipWnd, kMessengerGroupWnd, kAllyGuildAcceptWnd}},
        {"the player closes one of two conversations",
         [](RecordedScenario&) {},
         [](RecordedScenario& scenario) {
             // The names differ only in upper and lower case and must still give two
             // conversations. Closing one must not close the other in the playback.
             for (const char* name : {"Ann", "ANN"})
                 scenario.game.Receive(PacketWriter(kTellWhisper).FixedText(name, 24).U32(0).Text("Hello"));
             scenario.game.screen.Click(kWhisperWnd, kIdClose);
         },
         {kWhisperWnd}},
        {"the player tries again to tame a pet while the last result is still shown",
         [](RecordedScenario&) {},
         [](RecordedScenario& scenario) {
             // The second attempt comes after 200 ms, while the window of the first is still
             // there, so the playback has to handle a repeated request for the same window.
             for (int i = 0; i < 2; ++i) {
                 Ask(kModeSkillOnActor, kTargetTaming, kHazel, 0, false);
                 scenario.game.screen.Wait(200);
             }
         },
         {kPetTamingDeceiveWnd}},
        {"the player closes a list while a message is still shown in the playback",
         [](RecordedScenario&) {},
         [](RecordedScenario& scenario) {
             scenario.game.Receive(PacketWriter(kTellArrowMaterials).U16(kKnife));
             PacketWriter nothing(kTellRefinable);  // An empty list, which causes a message.
             scenario.game.Receive(nothing);
             // No time is added between the message and this click. In the playback the message is
             // therefore still open when the closing of the list is due, and the closing must not
             // get lost.
             scenario.game.screen.Click(kMakingArrowListWnd, kIdCancel);
         },
         {kMakingArrowListWnd}},
        {"the player can't open a shop because of an open chat room",
         [](RecordedScenario&) { g_session.m_cart.items.Assign({MakeItem(1, kApple, 20)}); },
         [](RecordedScenario& scenario) {
             scenario.game.Receive(PacketWriter(kTellMayOpenShop).U16(3));
             // The window for making a chat room is enough to prevent the shop, so OK must not be
             // replayed as if the shop had opened.
             g_windowMgr.MakeWindow(kChatRoomMakeWnd);
             scenario.game.screen.Click(kMerchantShopMakeWnd, kIdOk);
         },
         {kMerchantShopMakeWnd, kMerchantMirrorItemWnd}},
        {"the player had already chosen goods in a shop",
         [](RecordedScenario& scenario) {
             scenario.game.AddActor(kHazel, 0, {12, 10});
             scenario.game.Receive(PacketWriter(kTellShopGoodsV1)
                                       .U32(kHazel)
                                       .U32(10)
                                       .U16(4)
                                       .U16(9)
                                       .U8(0)
                                       .U16(kApple)
                                       .U8(1)
                                       .Skip(10));
             // The chosen goods are put into the session directly, without a drag. The index 9 is
             // the one in the packet above, so the 3 apples belong to the goods on offer.
             g_session.m_visitedShop.picked.Add(MakeItem(9, kApple, 3));
         },
         [](RecordedScenario&) {},
         {kMerchantItemShopWnd, kMerchantItemPurchaseWnd}},
        {"the player finishes a dialogue",
         [](RecordedScenario& scenario) { scenario.game.AddActor(kNpc, 46, {12, 10}); },
         [](RecordedScenario& scenario) {
             scenario.Say(kTellDialogueLine, "First page");
             scenario.Say(kTellNextButton);
             scenario.Answer();
             scenario.Say(kTellDialogueLine, "Second page");
             scenario.Say(kTellCloseButton);
             scenario.Answer();
         },
         {kSayDialogWnd}},
        {"the player reads the third page of a dialogue",
         [](RecordedScenario& scenario) { scenario.game.AddActor(kNpc, 46, {12, 10}); },
         [](RecordedScenario& scenario) {
             // Between the pages, the player presses Enter, which is not a packet. A playback that
             // looked at packets alone wouldn't know when a page is left.
             for (const char* line : {"First page", "Second page"}) {
                 scenario.Say(kTellDialogueLine, line);
                 scenario.Say(kTellNextButton);
                 scenario.Answer();
             }
             scenario.Say(kTellDialogueLine, "Third page");
         },
         {kSayDialogWnd}},
        {"another player enters the player's chat room",
         [](RecordedScenario& scenario) {
             const ChatRoomInfo room{.title = "Apples", .memberLimit = 5};
             // The title and the limit are in the player's own request, and the answer has only
             // one byte. As this happens before the recording, they must come from the state at
             // its start.
             Ask(kModeMakeRoom, room);
             scenario.game.Receive(PacketWriter(kTellRoomOpened).U8(0));
         },
         [](RecordedScenario& scenario) {
             scenario.game.Receive(PacketWriter(kTellRoomEntered).U16(2).FixedText("Hazel", 24));
         },
         {kChatRoomWnd}},
        {"the player offers items and zeny in a trade that was already open",
         [](RecordedScenario& scenario) {
             g_session.m_zeny = 900;
             g_session.m_inventory.Add(MakeItem(kEggIndex, kEgg, 9));
             scenario.game.Receive(PacketWriter(kTellExchangeAnswerV2).U8(3).U32(kHazel).U16(12));
         },
         [](RecordedScenario& scenario) {
             // Plays the server's part: an offer is confirmed with its index and a 0. The packet
             // has no count, so the 3 apples and 7 eggs must be recorded in another way.
             const auto accept = [&](int index) {
                 scenario.game.Receive(PacketWriter(kTellExchangeAdded).U16(index).U8(0));
             };
             for (const auto& [index, count] : {std::pair{kAppleIndex, "3"}, {kEggIndex, "7"}}) {
                 scenario.Drop(kDragInventory, *g_session.m_inventory.Find(index), kExchangeWnd, count);
                 accept(index);
             }
             scenario.game.screen.DoubleClick(g_windowMgr.GetWindow(kExchangeWnd), 190, 338);
             scenario.game.screen.Type("300");
             scenario.game.screen.Click(kExchangeWnd, kIdOk);
             // Index 0 is the zeny again, as with the mail: it confirms the 300 typed above, out
             // of 900.
             accept(0);
             scenario.game.Receive(PacketWriter(kTellExchangeLocked).U8(kOwnSide));
         },
         {kExchangeWnd, kItemDropCntWnd}},
        {"the player has items converted, and cancels adding more of them",
         [](RecordedScenario&) { g_session.m_inventory.Add(MakeItem(kOreIndex, kOre, 4, 3)); },
         [](RecordedScenario& scenario) {
             scenario.game.Receive(PacketWriter(kTellConversions).U32(1));
             scenario.Drop(kDragNpcShop, *g_session.m_npcShop.offered.begin(), kItemSellWnd2, "2");
             // No count is given, so the question stays open until Escape cancels it. The 2 pieces
             // from the first drop must remain.
             scenario.Drop(kDragNpcShop, *g_session.m_npcShop.offered.begin(), kItemSellWnd2);
             scenario.game.screen.PressKey(platform::kKeyEscape);
             // OK asks for a confirmation in a message box. The answer must be ready before the
             // click, because the click doesn't return until the box is closed.
             scenario.game.screen.answers = {kIdYes};
             scenario.game.screen.Click(kItemSellWnd2, kIdOk);
         },
         {kItemShopWnd2, kItemSellWnd2, kItemDropCntWnd}},
        {"the player gets a second party invitation",
         [](RecordedScenario& scenario) {
             // The invitation with the number 5 is still open when the recording starts, and the
             // one with 6 comes during it. The playback must end with the same window as the
             // player had.
             scenario.game.Receive(PacketWriter(kTellPartyInvitationV2).U32(5).FixedText("Oaks", 24));
         },
         [](RecordedScenario& scenario) {
             scenario.game.Receive(PacketWriter(kTellPartyInvitationV2).U32(6).FixedText("Elms", 24));
         },
         {kJoinPartyAcceptWnd}},
        {"the player drags a skill out of the shortcut bar",
         [](RecordedScenario&) {
             for (const int id : {kSkill, kSkill + 1}) {
                 SkillInfo skill;
                 skill.type = kSkillAtActor;
                 skill.id = id;
                 skill.level = skill.spCost = 4;
                 g_session.m_skillBook.player.Add(skill);
             }
             // Two shortcuts are set and only the first is dragged away, so the case also shows
             // that the second one stays.
             g_session.m_shortcuts.Set(0, {1, kSkill, 4});
             g_session.m_shortcuts.Set(1, {1, kSkill + 1, 4});
         },
         [](RecordedScenario&) {
             g_windowMgr.MakeWindow(kShortCutWnd);
             SetDragEntry(kDragShortcut, kSkill, "skill", 4, 0);
             // The point is meant to be away from the bar, since letting go there is what removes
             // the shortcut.
             Ask(kModeDragReleased, 320, 240);
         },
         {kShortCutWnd}},
    };
    for (const auto& [what, before, recorded, windows] : kCases) {
        SCOPED_TRACE(what);
        RecordedScenario scenario;
        before(scenario);
        scenario.mapRecorder.Start();
        recorded(scenario);
        // Must be read before anything else happens: the playbacks below replace both the windows
        // and the session data.
        const auto seen = scenario.Read(windows), had = ReadSession();
        // Leaves some time after the last action, so that it isn't at the very end of the
        // recording.
        scenario.game.screen.Wait(400);
        const auto recording = scenario.mapRecorder.Stop();
        // In a playback, message boxes close by themselves after 3 seconds, so the clock must go on.
        scenario.game.screen.whileModal = [] { TestClock::now += 16; };
        // Both playbacks use the same scenario, so the second also shows that Play clears what the
        // first has left behind.
        for (const bool jumps : {false, true}) {
            scenario.mapRecorder.Play(recording);
            // Jumping to the end must apply everything in between. PlayToEnd still follows, for
            // what is left to play after the jump.
            if (jumps) GetReplayMgr().SeekToTime(GetReplayMgr().GetInfo().length);
            scenario.mapRecorder.PlayToEnd(scenario.game.screen);
            EXPECT_EQ(scenario.Read(windows), seen) << (jumps ? "jumped" : "watched");
            // Finds differences that no window shows, such as a wrong count behind a window that
            // is closed.
            EXPECT_EQ(ReadSession(), had) << (jumps ? "jumped" : "watched");
        }
    }
}

TEST(Recording, ClosesWindowsThatStayOpenOnTheNextMap) {
    RecordedScenario scenario;
    // This happens without a recording: the packet alone opens the window.
    scenario.game.Receive(PacketWriter(kTellDungeonQueued).FixedText("Deep cave", 61).U16(12));
    g_modeMgr.Leave();
    g_modeMgr.Enter(CModeMgr::kGame, "small.rsw");
    // Without this check, the last one would also pass if the change of the map had already
    // removed the window.
    ASSERT_NE(g_windowMgr.GetWindow(kMemorialDunWnd), nullptr);
    g_windowMgr.RepeatClosing(kMemorialDunWnd, 0);
    EXPECT_EQ(g_windowMgr.GetWindow(kMemorialDunWnd), nullptr);
}

// A recording also contains requests that the player's windows have sent, with numbers as their arguments.
// The file may be forged, and some requests expect a pointer. So only the request for taming a pet is
// replayed.
TEST(ClientEvents, ReplayOnlyPetTaming) {
    GameScreen game;
    RegisterAllWindows();
    constexpr int kActor = 8, kTaming = 10000;
    // Builds the packet of an event. The length counts the three 16-bit numbers and 4 bytes for
    // each value, so four values give 6 + 4 * 4 = 22.
    const auto event = [](int kind, std::initializer_list<int> values) {
        ByteWriter bytes;
        bytes.U16(ClientEvent::kPacketId).U16(kind).U16(6 + 4 * values.size()).Records(values);
        return bytes.GetBytes();
    };
    TestReplay replay;
    replay.Record();
    Ask(kModeSkillOnActor, kTaming, kActor, 0, false);
    ASSERT_NE(g_windowMgr.GetWindow(kPetTamingDeceiveWnd), nullptr);
    game.AdvanceTime(100);
    replay.Play();
    // The window from the recorded request is still open. It must go, or the check below would
    // find it and prove nothing.
    g_windowMgr.DeleteWindow(kPetTamingDeceiveWnd);
    GetReplayMgr().ResetPlayback();
    GetReplayMgr().SetMode(ReplayMode::kPlaying);
    // The request was recorded at the very start, before the 100 ms, so 50 ms of playback are
    // enough to reach it.
    game.AdvanceTime(50);
    EXPECT_NE(g_windowMgr.GetWindow(kPetTamingDeceiveWnd), nullptr);
    // Removed once more, so that a window found at the end could only come from the event below.
    g_windowMgr.DeleteWindow(kPetTamingDeceiveWnd);

    // A request other than taming, with a plain number where some requests expect a pointer. It
    // must be dropped before 0x1234 is used as an address.
    DispatchPacket(game.Mode(), event(ClientEvent::kRequest, {kModeWhisper.number, 0x1234, 0, 0}));
    EXPECT_EQ(g_windowMgr.GetWindow(kPetTamingDeceiveWnd), nullptr);
}
