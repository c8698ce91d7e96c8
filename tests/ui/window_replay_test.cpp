// What a recording stores about the windows, and how a playback restores it.
#include <gtest/gtest.h>

#include "core/byte_reader.h"
#include "core/service.h"
#include "render/texts/text_encoding.h"
#include "session/options.h"
#include "session/session.h"
#include "tests/support/scoped_service.h"
#include "tests/support/test_replay.h"
#include "tests/support/ui_screen.h"
#include "tests/ui/test_windows.h"
#include "ui/controls/edit_ctrl.h"
#include "ui/drag_record.h"
#include "ui/focus.h"
#include "ui/mode_messages.h"
#include "ui/recorded_windows.h"
#include "ui/window_types.h"

namespace {

// Checks that what a recording stores about the windows comes back in a playback. The state of
// open windows and the settings are stored as chunks, which one test reads back after it has
// cleared the originals. Button presses, texts and drags are single events: `TestReplay` hands
// over the bytes of the last one, and the tests compare them or read them again from behind their
// first fields. `StateWnd` keeps its replay data in a plain byte vector, so that a test can set
// and compare it. The other tests cover which windows a playback closes or keeps hidden.
class StateWnd : public UIFrameWnd {
public:
    std::vector<std::uint8_t> GetReplayData() override { return state; }
    void RestoreReplayData(std::span<const std::uint8_t> bytes) override {
        state.assign(bytes.begin(), bytes.end());
    }
    std::vector<std::uint8_t> state;
};

// The option window has no `kIsRecorded`, so it must be missing after the playback, although it
// was open during the recording.
constexpr UIWindowRow kRows[] = {
    {.id = kItemStoreWnd,
     .make = MakeUI<StateWnd>,
     .width = 10,
     .height = 10,
     .x = {},
     .y = {},
     .traits = kIsRecorded},
    {.id = kExchangeWnd,
     .make = MakeUI<StateWnd>,
     .width = 10,
     .height = 10,
     .x = {},
     .y = {},
     .traits = kIsRecorded},
    {.id = kOptionWnd, .make = MakeUI<StateWnd>, .width = 10, .height = 10, .x = {}, .y = {}},
};

}  // namespace

TEST(WindowReplay, RestoresOpenWindows) {
    UIScreen screen;
    g_windowMgr.RegisterWindows(kRows);
    // The exchange window is made after the item store. The check of the order below relies on
    // this.
    for (const UIWindowRow& row : kRows) g_windowMgr.MakeWindow(row.id);
    g_windowMgr.GetWindow<StateWnd>(kItemStoreWnd)->state = {1, 2, 3};
    g_session.m_options.sellsWholeStacks = true;
    const auto windows = GetReplayWindowChunks();
    const auto settings = GetReplaySettingsChunks();
    EXPECT_EQ(windows.size(), 4 * 6u + 3);
    EXPECT_EQ(GetReplayEmptyChunks().size(), 12u);

    // Windows and setting are reset first, so that the values checked below can come only from the
    // bytes.
    g_windowMgr.RemoveAllWindows();
    g_session.m_options.sellsWholeStacks = false;
    std::vector<std::uint8_t> file = windows;
    file.insert(file.end(), settings.begin(), settings.end());
    // The reader returns how many bytes it has used. It stops where the settings begin, so `end`
    // is 27 here and the settings are read from there.
    const int end = ReadReplayWindowChunks(file);
    ASSERT_EQ(end, static_cast<int>(windows.size()));
    EXPECT_EQ(ReadReplaySettingsChunks(std::span(file).subspan(end)), static_cast<int>(settings.size()));
    EXPECT_EQ(g_windowMgr.GetWindow<StateWnd>(kItemStoreWnd)->state, (std::vector<std::uint8_t>{1, 2, 3}));
    EXPECT_EQ(g_windowMgr.Windows().back().get(), g_windowMgr.GetWindow(kExchangeWnd))
        << "the windows have their old order";
    EXPECT_EQ(g_windowMgr.GetWindow(kOptionWnd), nullptr);
    EXPECT_TRUE(g_session.m_options.sellsWholeStacks);
    g_session.m_options.sellsWholeStacks = false;

    EXPECT_EQ(ReadReplayWindowChunks(settings), -1);
    // Cuts the recording at each length from 0 to 26 bytes. The results don't matter; the reader
    // just has to survive incomplete chunks.
    for (std::size_t size = 0; size < windows.size(); ++size)
        ReadReplayWindowChunks(std::span(windows).first(size));
}

TEST(WindowReplay, ClosesOnlyWindowsThatTheServerHasOpened) {
    UIScreen screen;
    g_windowMgr.RegisterWindows(kRows);
    const auto openByServer = [] {
        // `byServer` lives until the end of the lambda, so this window counts as opened by the
        // server. Windows made outside such a scope count as opened by the viewer.
        const UIFocus::ServerActionScope byServer;
        g_windowMgr.MakeWindow(kOptionWnd);
    };
    const auto isOpenAfterClosing = [] {
        g_windowMgr.RepeatClosing(kOptionWnd, 0);
        return g_windowMgr.GetWindow(kOptionWnd) != nullptr;
    };
    g_windowMgr.MakeWindow(kOptionWnd);
    EXPECT_TRUE(isOpenAfterClosing()) << "the viewer has opened this window";
    g_windowMgr.DeleteWindow(kOptionWnd);

    openByServer();
    // Two windows now have the same id. The closing must remove the server's one, and `GetWindow`
    // then finds the other.
    const UIWindow* const another = g_windowMgr.MakeAnother<StateWnd>(kOptionWnd);
    EXPECT_TRUE(isOpenAfterClosing());
    EXPECT_EQ(g_windowMgr.GetWindow(kOptionWnd), another) << "the viewer has opened another one beside it";
    g_windowMgr.DeleteWindow(kOptionWnd);

    openByServer();
    // What is remembered about the server's window must end with it. Otherwise the closing would
    // hit the viewer's window that gets the same id below.
    g_windowMgr.RemoveAllWindowsExceptChat();  // The map changes.
    g_windowMgr.MakeWindow(kOptionWnd);
    EXPECT_TRUE(isOpenAfterClosing()) << "the viewer has opened the window again";
    g_windowMgr.DeleteWindow(kOptionWnd);

    openByServer();
    EXPECT_FALSE(isOpenAfterClosing());
}

TEST(WindowReplay, RestoresTextsFromOtherCodePage) {
    UIScreen screen;
    TestReplay recorder;
    recorder.Record();
    auto* window = Open<FrameWnd>(0, 0, 10, 10);
    auto* entry = window->NewChild<UIEditCtrl>(0, 0, 50, 18);
    const ScopedService service(kEuropeanService);
    entry->SetText("\xde");
    // The byte 0xde is Þ in code page 1252 but Ş in 1254. The texts are compared as UTF-8, because
    // an unchanged byte would mean another letter after the code page has changed.
    const std::string typed = TextToUtf8(entry->GetText());
    window->SaveEditTextsToReplay();
    const auto event = recorder.TakeLastEvent();
    ByteReader texts(event);
    texts.Skip(14);
    g_codePage = 1254;
    window->RestoreEditTexts(texts);
    EXPECT_EQ(TextToUtf8(entry->GetText()), typed);
}

TEST(WindowReplay, RecordsButtonsTextsAndDrags) {
    UIScreen screen;
    auto* window = Open<FrameWnd>(0, 0, 10, 10);
    // This does nothing, because there is no recording yet.
    window->SaveButtonEventToReplay(kIdOk);
    TestReplay recorder;
    recorder.Record();
    window->SetId(33);
    window->SaveButtonEventToReplay(kIdOk, -2);
    // The bytes contain their own number, 26, the window's id, 33, and the value -2 as 0xfe 0xff
    // 0xff 0xff, with the lowest byte first.
    EXPECT_EQ(recorder.TakeLastEvent(),
              (std::vector<std::uint8_t>{0xae, 0x08, 0x84, 0x03, 26,   0, 33, 0, 0, 0, 128, 0, 0,
                                         0,    0xfe, 0xff, 0xff, 0xff, 0, 0,  0, 0, 0, 0,   0, 0}));
    auto* first = window->NewChild<UIEditCtrl>(0, 0, 50, 18);
    auto* second = window->NewChild<UIEditCtrl>(0, 0, 50, 18);
    for (UIEditCtrl* edit : {first, second}) edit->SetMaxLength(20);
    first->SetText("Mira");
    window->SaveEditTextsToReplay();
    // The texts change after the recording. Restoring must bring back "Mira" and also empty the
    // second text box, because that one was empty when it was recorded.
    first->SetText("");
    second->SetText("old");
    const auto event = recorder.TakeLastEvent();
    ByteReader texts(event);
    texts.Skip(14);
    window->RestoreEditTexts(texts);
    EXPECT_EQ(first->GetText() + "|" + second->GetText(), "Mira|");
    window->SaveTextEventToReplay(5, std::string(200, 'x'));
    EXPECT_EQ(recorder.TakeLastEvent().size(), 114u);

    DragRecord drag;
    drag.source = kDragStorage;
    drag.slot = 3;
    drag.item.index = 12;
    drag.item.itemName = "501";
    drag.item.cards = {4001, 0, 0, -5};
    drag.item.identified = true;
    drag.iconName = "apple.spr";
    drag.isEntry = true;
    window->SaveItemEventToReplay(10, 20, drag, 8);
    const auto dragged = recorder.TakeLastEvent();
    ByteReader in(dragged);
    in.Skip(18);
    const DragRecord read = ReadDragRecord(in);
    // The reader must stop exactly at the end: no byte is left over, and none was missing.
    EXPECT_TRUE(in.AtEnd() && in.Ok());
    EXPECT_EQ(read.source, kDragStorage);
    EXPECT_EQ(read.slot, 3);
    EXPECT_EQ(read.item.index, 12);
    EXPECT_EQ(read.item.itemName, "501");
    EXPECT_EQ(read.item.cards, drag.item.cards);
    EXPECT_EQ(read.iconName, "apple.spr");
    EXPECT_TRUE(read.item.identified && read.isEntry);

    // A recorded drop contains the position in the window, even if the item was dropped on a control in it.
    window->Resize(100, 100);
    window->Move(200, 100);
    // The window is at 200, 100, so this control covers 250 to 269 and 150 to 169. The drop at
    // 255, 160 hits it, but the stored position is 55, 60, counted from the window's corner.
    window->NewChild<PlainWnd>(50, 50, 20, 20);
    EXPECT_FALSE(g_windowMgr.DropOnWindow(10, 10, drag));
    EXPECT_TRUE(g_windowMgr.DropOnWindow(255, 160, drag));
    const auto drop = recorder.TakeLastEvent();
    ASSERT_EQ(drop.size(), 372u);
    EXPECT_EQ(drop[6], 33);
    EXPECT_EQ(drop[10], 55);
    EXPECT_EQ(drop[14], 60);
    EXPECT_TRUE(screen.HasRequested(kModeEndDrag)) << "the drag ends, although no window accepted the item";
}

TEST(WindowReplay, KeepsUnrecordedChatHidden) {
    UIScreen screen;
    TestReplay replay;
    auto* chat = Open<FrameWnd>(0, 0, 10, 10, kWhite, kIdOk);
    chat->SetId(kNewChatWnd);
    replay.PlayWithoutOption(kReplayChat);
    g_windowMgr.SetWindowShow(kNewChatWnd, false);
    g_windowMgr.SetWindowShow(kNewChatWnd, true);
    EXPECT_FALSE(chat->IsShown());
    screen.PressKey(platform::kKeyEnter);
    EXPECT_TRUE(chat->HasNoEvents());
}

TEST(WindowReplay, KeepsOptionOfUnrecordedShortcutBars) {
    UIScreen screen;
    TestReplay replay;
    replay.PlayWithoutOption(kReplayShortcut);
    g_session.m_options.showsShortcutBars = true;
    // Hiding the bars for the playback must not change the option, which belongs to the player.
    g_windowMgr.SetWindowShow(kShortCutWnd, false);
    EXPECT_TRUE(g_session.m_options.showsShortcutBars)
        << "the bars are still there in the player's next game";
}
