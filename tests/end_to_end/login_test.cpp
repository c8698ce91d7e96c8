// A new player's way from the first window of the login to the map.
#include <gtest/gtest.h>

#include <cstring>

#include "gamemode/game_mode.h"
#include "platform/clock.h"
#include "shell/character_list.h"
#include "tests/end_to_end/player.h"
#include "ui/window_ids.h"
#include "ui/window_mgr.h"
#include "windows/login/make_char_wnd.h"
#include "windows/login/second_password_wnd.h"
#include "windows/login/select_char_wnd.h"
#include "world/map/world.h"

namespace {

// Position of the first slot within the selection window, and the distance from one slot to the
// next. Position 2 is clicked at x = 90 + 2 * 163 = 416.
constexpr int kSlotX = 90, kSlotY = 100, kSlotWidth = 163;

// From the second login on, the account name is already filled in, and the password has the focus.
void TypePassword(Player& player, const std::string& password) {
    player.Type(password);
    player.PressKey(platform::kKeyEnter);
}

// Needs an empty name field with the focus, as at the first login of a client. Tab then moves on
// to the password.
void TypeNameAndPassword(Player& player, const std::string& name, const std::string& password) {
    player.Type(name);
    player.PressKey(platform::kKeyTab);
    TypePassword(player, password);
}

void ClickSlot(Player& player, int position) {
    player.Click(kSelectCharWnd, kSlotX + position * kSlotWidth, kSlotY);
}

// Looks through slots 0 to 8 and skips the empty ones. The whole name must match, including upper
// and lower case.
bool HasCharacter(const char* name) {
    for (int slot = 0; slot < 9; ++slot) {
        const CHARACTER_INFO* character = g_characterList.FindCharacterInSlot(slot);
        if (character != nullptr && std::strcmp(character->name, name) == 0) return true;
    }
    return false;
}

PlayTask PlayNewCharacter(Player& player) {
    co_await player.WaitForWindow(kLoginWnd);
    player.TakeScreenshot("1-login");
    TypeNameAndPassword(player, "newcomer", "secret");

    co_await player.WaitForWindow(kSelectServerWnd);
    player.TakeScreenshot("2-servers");
    player.PressKey(platform::kKeyEnter);

    co_await player.WaitForWindow(kSelectCharWnd);
    player.TakeScreenshot("3-characters");
    // Confirming this slot leads to the window for a new character, so it must be empty in the
    // sample account.
    ClickSlot(player, 2);
    player.PressKey(platform::kKeyEnter);

    co_await player.WaitForWindow(kMakeCharWnd);
    player.Type("Fresh");
    player.Click(kMakeCharWnd, UIMakeCharWnd::kNextHairStyle);
    player.Click(kMakeCharWnd, UIMakeCharWnd::kHairColor);
    player.TakeScreenshot("4-new");
    player.PressKey(platform::kKeyEnter);

    // The window alone proves little, because it was open before. The new name in the list shows
    // that the character was made.
    co_await player.WaitUntil([] { return g_windowMgr.GetWindow(kSelectCharWnd) && HasCharacter("Fresh"); });
    player.TakeScreenshot("5-made");
    player.PressKey(platform::kKeyEnter);
    co_await player.WaitForWindow(kLoadingWnd);
    // The game mode may not exist yet while the map loads, so it is checked for null in each
    // frame.
    co_await player.WaitUntil([] { return GetGameMode() != nullptr && GetGameMode()->IsOnMap(); });
    // Actors can arrive later than the map, and the picture should show them.
    co_await player.WaitUntil([] { return !GetWorld()->GetActors().empty(); });
    player.TakeScreenshot("6-meadow");
}

// Renames the character in the first slot, deletes it and then sets a second password. The order
// matters: the deletion looks for the new name, and slot 0 must be occupied until then.
PlayTask UseCharacterButtons(Player& player) {
    co_await player.WaitForWindow(kLoginWnd);
    TypeNameAndPassword(player, "gardener", "secret");
    co_await player.WaitForWindow(kSelectServerWnd);
    player.PressKey(platform::kKeyEnter);

    co_await player.WaitForWindow(kSelectCharWnd);
    player.Click(kSelectCharWnd, UISelectCharWnd::kRename);
    co_await player.WaitForWindow(kChangeNameWnd);
    player.TakeScreenshot("7-rename");
    // Empties the field if it holds at most 24 characters. Otherwise the new name would be added
    // to what is left.
    for (int i = 0; i < 24; ++i) player.PressKey(platform::kKeyBackspace);
    player.Type("Willow");
    player.PressKey(platform::kKeyEnter);
    co_await player.WaitUntil([] { return g_windowMgr.IsModalOpen(); });
    player.TakeScreenshot("8-rename-asked");
    player.AnswerMessageBox(kIdYes);
    // The question was a modal window too, so only the words tell that the result has arrived.
    co_await player.WaitForMessageBox("has been changed");
    player.AnswerMessageBox(kIdOk);
    co_await player.WaitUntil([] { return HasCharacter("Willow"); });

    co_await player.WaitForWindow(kSelectCharWnd);
    player.Click(kSelectCharWnd, UISelectCharWnd::kReserveDeletion);
    // A time other than zero means that the deletion is reserved.
    co_await player.WaitUntil([] { return g_characterList.FindCharacterInSlot(0)->deleteTime != 0; });
    player.TakeScreenshot("9-to-be-deleted");
    // The servers use a deletion delay of 0, so this wait is short. The comparison is strict: a
    // time of 1000 has passed only from second 1001 on.
    co_await player.WaitUntil(
        [] { return g_characterList.FindCharacterInSlot(0)->deleteTime < platform::SecondsSince1970(); });
    player.Click(kSelectCharWnd, UISelectCharWnd::kDelete);
    co_await player.WaitUntil([] { return g_windowMgr.IsModalOpen(); });
    player.TakeScreenshot("10-delete");
    player.AnswerMessageBox(kIdYes);
    // The queued click on Yes is sent before this condition is first checked, so the wait is for
    // the box that follows the question.
    co_await player.WaitUntil([] { return g_windowMgr.IsModalOpen(); });
    player.TakeScreenshot("11-address");
    player.Type("a@b.c");
    player.PressKey(platform::kKeyEnter);
    co_await player.WaitUntil(
        [] { return g_windowMgr.GetWindow(kSelectCharWnd) && !HasCharacter("Willow"); });

    player.Click(kSelectCharWnd, UISelectCharWnd::kUsePassword);
    co_await player.WaitForWindow(kSecondPasswordEditWnd);
    player.TakeScreenshot("12-keypad");
    // The password 1234 is entered twice. The first entry ends with the button for the next step,
    // the second one with OK.
    for (int entry = 0; entry < 2; ++entry) {
        for (int digit = 1; digit <= 4; ++digit) {
            player.Click(kSecondPasswordEditWnd, UISecondPasswordInputWnd::kDigit + digit);
            // Click looks up where a button is when it is called, not when the mouse event is
            // sent. So each digit is looked up only after the click before it was sent.
            co_await player.WaitForActions();
        }
        player.TakeScreenshot("13-keypad-" + std::to_string(entry));
        player.Click(kSecondPasswordEditWnd, entry == 0 ? UISecondPasswordInputWnd::kNext : int{kIdOk});
        co_await player.WaitForActions();
    }
    co_await player.WaitForMessageBox("");
    player.TakeScreenshot("14-password-made");
    player.AnswerMessageBox(kIdOk);
    co_await player.WaitForWindow(kSelectCharWnd);
}

// Goes through cancelling, a wrong password, a name that is taken and lost servers, and recovers
// after each of the first three. The servers stop last, because nothing after that can be
// answered.
PlayTask HandleRefusals(Player& player) {
    co_await player.WaitForWindow(kLoginWnd);
    TypeNameAndPassword(player, "gardener", "secret");
    co_await player.WaitForWindow(kSelectServerWnd);
    player.Click(kSelectServerWnd, int{kIdCancel});
    co_await player.WaitForWindow(kLoginWnd);
    TypePassword(player, "wrong one");
    co_await player.WaitForMessageBox("");
    player.TakeScreenshot("20-wrong-password");
    player.AnswerMessageBox(kIdOk);
    co_await player.WaitForWindow(kLoginWnd);
    TypePassword(player, "secret");
    co_await player.WaitForWindow(kSelectServerWnd);
    player.PressKey(platform::kKeyEnter);

    co_await player.WaitForWindow(kSelectCharWnd);
    // Keeps its own copy of the name, which doesn't depend on the list during the waits below.
    const std::string taken = g_characterList.FindCharacterInSlot(0)->name;
    ClickSlot(player, 2);
    player.PressKey(platform::kKeyEnter);
    co_await player.WaitForWindow(kMakeCharWnd);
    player.Type(taken);
    player.PressKey(platform::kKeyEnter);
    co_await player.WaitForMessageBox("");
    player.TakeScreenshot("21-name-taken");
    player.AnswerMessageBox(kIdOk);
    // The refusal must be closed before the servers stop, so that the next box is a new one.
    co_await player.WaitUntil([] { return !g_windowMgr.IsModalOpen(); });

    player.StopServers();
    co_await player.WaitForMessageBox("");
    player.TakeScreenshot("22-lost");
    player.AnswerMessageBox(kIdOk);
    co_await player.WaitForWindow(kLoginWnd);
    TypePassword(player, "secret");
    // With the servers stopped, the login gets no answer, and the client stays at the waiting
    // window.
    co_await player.WaitForWindow(kWaitWnd);
    player.TakeScreenshot("23-no-server");
}

}  // namespace

// Each test creates its own player with its own folder and servers, so the tests don't depend on
// each other's accounts.
TEST(Login, LeadsToTheGame) { Player().Play(PlayNewCharacter); }
TEST(Login, RenamesDeletesAndLocks) { Player().Play(UseCharacterButtons); }
TEST(Login, SurvivesRefusals) { Player().Play(HandleRefusals); }
