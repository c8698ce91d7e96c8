// The window with the characters of the account: entering the game, deleting a character and renaming it.
#include "platform/clock.h"
#include "render/texts/text_ids.h"
#include "tests/windows/character_fixture.h"
#include "ui/controls/edit_ctrl.h"
#include "ui/focus.h"
#include "windows/login/select_char_wnd.h"

using namespace platform;
using namespace std::string_literals;
using Wnd = UISelectCharWnd;

namespace {

class CharacterSelection : public CharacterWindows {
protected:
    static void Open() { g_windowMgr.MakeWindow(kSelectCharWnd); }
    static bool HasButton(int id) { return FindControl(kSelectCharWnd, id) != nullptr; }
    // The position counts within the visible page, not over all slots: position 0 on the third
    // page is slot 6.
    void ChooseSlot(int position) { Click(kSelectCharWnd, Wnd::kSlot, position); }
};

constexpr std::int32_t kHour = 3600;

}  // namespace

TEST_F(CharacterSelection, GoesThroughThePagesByMouseAndKeyboard) {
    // Seven slots at three per page need three pages, with positions 0 to 8. Only 0 to 6 are
    // usable, so 7 and 8 are the ones without any button.
    g_characterList.totalSlots = 7;
    g_characterList.lastUsableSlot = 6;
    AddCharacter(0, "Linden");
    // The 77 is a value that the window has to show later as text, once this character is
    // selected.
    AddCharacter(5, "Maribel").stats[5] = 77;
    Open();
    EXPECT_TRUE(ShowsText(kSelectCharWnd, "Linden"));
    EXPECT_TRUE(HasButton(kIdOk) && HasButton(Wnd::kReserveDeletion) && HasButton(Wnd::kRename));

    // From the first page, the left arrow key leads to the last one. The last two positions there aren't
    // slots that can be used.
    screen.PressKey(kKeyLeft);
    EXPECT_EQ(g_characterList.selectedSlot, 8);
    EXPECT_FALSE(HasButton(kIdOk) || HasButton(Wnd::kMake));
    ChooseSlot(0);
    // The third page begins at 2 * 3 = 6, which is the last usable slot and still empty, so a
    // character can be made there.
    EXPECT_EQ(g_characterList.selectedSlot, 6);
    EXPECT_TRUE(HasButton(Wnd::kMake));
    Click(kSelectCharWnd, Wnd::kPrevious);
    // Going back moves the selection by one slot, from 6 to 5, and thereby to the second page.
    EXPECT_EQ(g_characterList.selectedSlot, 5);
    UIWindow* const window = g_windowMgr.GetWindow(kSelectCharWnd);
    window->Invalidate();
    const auto texts = screen.ReadTexts(window);
    EXPECT_NE(std::ranges::find(texts, " / 3"), texts.end()) << "the number of pages is shown";
    EXPECT_TRUE(ShowsText(kSelectCharWnd, "Maribel") && ShowsText(kSelectCharWnd, "77"));
    screen.SaveScreenshot("character_selection");

    g_windowMgr.DeleteWindow(kSelectCharWnd);
    Open();
    EXPECT_EQ(g_characterList.selectedSlot, 5) << "the last selected character is selected again";
    // The steps are 6, 7, 8 and then 0: the selection also passes the unusable positions before it
    // wraps round.
    for (int i = 0; i < 4; ++i) screen.PressKey(kKeyRight);
    EXPECT_EQ(g_characterList.selectedSlot, 0);
}

TEST_F(CharacterSelection, EntersTheGameByEnterOrADoubleClick) {
    AddCharacter(0, "Linden");
    AddCharacter(1, "Maribel");
    Open();
    screen.PressKey(kKeyEnter);
    EXPECT_TRUE(HasGoneTo(kStepEnterGame));
    EXPECT_EQ(g_characterList.selectedSlot, 0);
    // Drops the request that Enter caused, so that only the double click can satisfy the next
    // check.
    screen.requests.clear();
    const UIWindow* second = FindControl(kSelectCharWnd, Wnd::kSlot, 1);
    screen.DoubleClick(second, 5, 5);
    EXPECT_TRUE(HasGoneTo(kStepEnterGame));
    EXPECT_EQ(g_characterList.selectedSlot, 1);
}

TEST_F(CharacterSelection, ExplainsWhyCharacterCannotEnterGame) {
    AddCharacter(0, "Linden");
    // The time lies one hour ahead, so this character is waiting for its deletion. That alone
    // keeps it out of the game, as the second Enter below shows.
    AddCharacter(1, "Maribel").deleteTime = static_cast<std::int32_t>(SecondsSince1970()) + kHour;
    BlockedCharacter& blocked = g_characterList.blocked.emplace_back();
    // The number of the character in slot 0. It is 0x000249f0, the same four bytes as in the
    // packets for deletion and renaming.
    blocked.characterId = 150000;
    // The text fills its field completely, without a zero byte at the end.
    SetFieldText(blocked.text, "until the next moon!");
    Open();
    screen.PressKey(kKeyEnter);
    EXPECT_EQ(screen.GetMessageBoxTexts(),
              std::vector{FormatMsg(kTextCharacterBlocked, "until the next moon!")});
    screen.PressKey(kKeyRight);
    screen.PressKey(kKeyEnter);
    EXPECT_FALSE(HasGoneTo(kStepEnterGame));

    g_windowMgr.DeleteWindow(kSelectCharWnd);
    // Two characters are now more than the account has slots for. Then neither of them may enter
    // the game, and renaming isn't offered either.
    g_characterList.totalSlots = 1;
    Open();
    screen.PressKey(kKeyEnter);
    // The message about the blocked character is still in the list, so only the last text is
    // compared.
    EXPECT_EQ(screen.GetMessageBoxTexts().back(), FormatMsg(kTextTooManyCharacters, 1));
    EXPECT_FALSE(HasGoneTo(kStepEnterGame) || HasButton(Wnd::kRename));
}

TEST_F(CharacterSelection, EmptySlotOpensCharacterCreation) {
    AddCharacter(0, "Linden");
    Open();
    ChooseSlot(2);
    EXPECT_FALSE(HasButton(kIdOk) || HasButton(Wnd::kReserveDeletion));
    Click(kSelectCharWnd, Wnd::kMake);
    EXPECT_TRUE(HasGoneTo(kStepMakeCharacter));
    EXPECT_EQ(g_windowMgr.GetWindow(kSelectCharWnd), nullptr);

    // Slot 2 was the last one selected, but it is empty. Opening the window again therefore falls
    // back to slot 0, whereas a slot with a character would be kept.
    Open();
    EXPECT_EQ(g_characterList.selectedSlot, 0)
        << "a slot with a character is selected, so that Enter starts the game";
}

TEST_F(CharacterSelection, DeletesInTwoSteps) {
    const auto now = static_cast<std::int32_t>(SecondsSince1970());
    CHARACTER_INFO& character = AddCharacter(0, "Linden");
    Open();
    Click(kSelectCharWnd, Wnd::kReserveDeletion);
    // Two bytes of command and the character's number 150000, lowest byte first. The suffix s
    // keeps the zero byte at the end, where a plain literal would stop.
    EXPECT_EQ(server.TakeReceived(6), "\x27\x08\xf0\x49\x02\x00"s);

    // Stands in for the server's response: it changes the listed character through the reference
    // and runs a frame, so that the window can adapt its buttons.
    const auto onAnswer = [&](std::int32_t deleteTime) {
        character.deleteTime = deleteTime;
        screen.RunFrame();
    };
    onAnswer(now + kHour);
    // The button is disabled until the waiting time is over.
    Click(kSelectCharWnd, Wnd::kDelete);
    screen.PressKey(kKeyDelete);
    EXPECT_TRUE(screen.GetMessageBoxTexts().empty());
    Click(kSelectCharWnd, Wnd::kCancelDeletion);
    EXPECT_EQ(server.TakeReceived(6), "\x2b\x08\xf0\x49\x02\x00"s);

    // The waiting time ended an hour ago, so the button and the Delete key both work now.
    onAnswer(now - kHour);
    // No is for the click on the button, which therefore deletes nothing. Yes and OK are left for
    // the Delete key.
    screen.answers = {kIdNo, kIdYes, kIdOk};
    Click(kSelectCharWnd, Wnd::kDelete);
    EXPECT_FALSE(HasGoneTo(kStepDeleteCharacter));
    screen.PressKey(kKeyDelete);
    EXPECT_TRUE(HasGoneTo(kStepDeleteCharacter));
    EXPECT_EQ(g_windowMgr.GetWindow(kSelectCharWnd), nullptr);
}

TEST_F(CharacterSelection, RenamesOnce) {
    AddCharacter(0, "Linden");
    AddCharacter(1, "Maribel");
    Open();
    Click(kSelectCharWnd, Wnd::kRename);
    // The click on the rename button has to give the focus to the text box with the old name.
    // Otherwise the keys below would go elsewhere.
    auto* edit = dynamic_cast<UIEditCtrl*>(g_windowMgr.Focus().GetHolder());
    ASSERT_NE(edit, nullptr);
    EXPECT_EQ(edit->GetText(), "Linden");
    screen.SaveScreenshot("rename");
    // This moves only the caret, and not the character selection behind the window.
    screen.PressKey(kKeyLeft);
    screen.Type("_");
    screen.PressKey(kKeyEnter);
    // The packet has 2 + 4 + 4 + 24 = 34 bytes. The name is in a field of fixed size, so the 7
    // characters of "Linde_n" are followed by 17 zero bytes. The caret was one place before the
    // end, hence the underscore before the last letter.
    EXPECT_EQ(server.TakeReceived(34),
              "\x8d\x02\xfb\x84\x1e\x00\xf0\x49\x02\x00"s + "Linde_n" + std::string(24 - 7, '\0'));
    EXPECT_EQ(g_windowMgr.GetWindow(kChangeNameWnd), nullptr);

    screen.PressKey(kKeyRight);  // The server's response arrives while another character is selected.
    ApplyRename();
    screen.RunFrame();
    // The button belongs to the second character, which has not been renamed. The new name must go
    // to the character that the request was for, not to the one selected now.
    EXPECT_TRUE(HasButton(Wnd::kRename));
    screen.PressKey(kKeyLeft);
    EXPECT_TRUE(ShowsText(kSelectCharWnd, "Linde_n"));
    EXPECT_FALSE(HasButton(Wnd::kRename));
}

TEST_F(CharacterSelection, ShowsPaidTime) {
    // Answers only the request for the paid time. The window has to show the returned text
    // unchanged.
    screen.onRequest = [](RequestCall& call) { call.Answer(kLoginGetPremiumTime, [] { return "3 days"s; }); };
    Open();
    Click(kSelectCharWnd, Wnd::kCharge);
    EXPECT_EQ(screen.GetMessageBoxTexts(), std::vector{"3 days"s});
}

TEST_F(CharacterSelection, OffersSecondPasswordIfThereIsNone) {
    AddCharacter(0, "Linden");
    Open();
    EXPECT_FALSE(HasButton(Wnd::kUsePassword));
    g_windowMgr.DeleteWindow(kSelectCharWnd);
    // The button depends on this state: it was missing before, and it is there when the window is
    // made again with the state Unused.
    g_secondPwState = SecondPasswordState::Unused;
    Open();
    Click(kSelectCharWnd, Wnd::kUsePassword);
    EXPECT_EQ(server.TakeReceived(6), "\xc5\x08\xfb\x84\x1e\x00"s);
    g_secondPwState = SecondPasswordState::ToMake;
    const UIWindow* keypad = g_windowMgr.MakeWindow(kSecondPasswordEditWnd);
    screen.Click(g_windowMgr.GetWindow(kSelectCharWnd), 1, 1);
    // The last window in the list is the topmost one. A click on the window behind must not bring
    // that one in front of the keypad.
    EXPECT_EQ(g_windowMgr.Windows().back().get(), keypad);
    screen.PressKey(kKeyEnter);
    EXPECT_FALSE(HasGoneTo(kStepEnterGame)) << "the keypad has to be answered first";
}
