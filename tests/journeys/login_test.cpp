// The road from the first screen to the zone server, as a newcomer walks it.
#include <gtest/gtest.h>

#include <cstring>

#include "gamemode/game_mode.h"
#include "platform/clock.h"
#include "shell/character_list.h"
#include "tests/journeys/player.h"
#include "ui/window_ids.h"
#include "ui/window_mgr.h"
#include "windows/login/make_char_wnd.h"
#include "windows/login/second_password_wnd.h"
#include "windows/login/select_char_wnd.h"
#include "world/map/world.h"

namespace {

// Plays three journeys through the screens before the game: one makes a character and enters the
// map, one renames, deletes and sets a second password, and one runs into refusals and a lost
// server. Each step gives keys or clicks and then suspends until the next window, box or change in
// g_characterList is there. Keys name no window, so they must not be sent before the right one has
// come up. Messages have to be answered before the journey can go on to the screen behind them.
constexpr int kSlotX = 90, kSlotY = 100, kSlotWidth = 163;

// Behind his name, which stands there from the second time on.
void GivePassword(Player& player, const std::string& password) {
    player.Type(password);
    player.Key(platform::kKeyEnter);
}

// For the first visit only, when the name is still empty and has the focus; Tab then leads to the
// password. On later visits GivePassword alone is enough, as a second name would be added to the
// one that stands there.
void GiveName(Player& player, const std::string& name, const std::string& password) {
    player.Type(name);
    player.Key(platform::kKeyTab);
    GivePassword(player, password);
}

void ClickSlot(Player& player, int position) {
    // The slots lie side by side at equal steps, so position 2 is clicked at x = 90 + 2 * 163 =
    // 416.
    player.Click(kSelectCharWnd, kSlotX + position * kSlotWidth, kSlotY);
}

bool HasCharacter(const char* name) {
    for (int slot = 0; slot < 9; ++slot) {
        // An empty slot gives null and is passed over. The name has to match exactly, capitals
        // included.
        const CHARACTER_INFO* character = g_characterList.FindSlot(slot);
        if (character != nullptr && std::strcmp(character->name, name) == 0) return true;
    }
    return false;
}

Journey FromTheFirstScreenToTheGame(Player& player) {
    co_await player.Sees(kLoginWnd);
    player.Photograph("1-login");
    GiveName(player, "newcomer", "secret");

    co_await player.Sees(kSelectServerWnd);
    player.Photograph("2-servers");
    player.Key(platform::kKeyEnter);

    co_await player.Sees(kSelectCharWnd);
    player.Photograph("3-characters");
    ClickSlot(player, 2);
    player.Key(platform::kKeyEnter);

    co_await player.Sees(kMakeCharWnd);
    player.Type("Fresh");
    player.Click(kMakeCharWnd, UIMakeCharWnd::kNextHairStyle);
    player.Click(kMakeCharWnd, UIMakeCharWnd::kHairColor);
    player.Photograph("4-new");
    player.Key(platform::kKeyEnter);

    // Both are needed: the list must hold the new character, and the window must be back to take
    // the Enter that starts the game.
    co_await player.Until([] { return g_windowMgr.GetWindow(kSelectCharWnd) && HasCharacter("Fresh"); });
    player.Photograph("5-made");
    player.Key(platform::kKeyEnter);
    co_await player.Sees(kLoadingWnd);
    player.Photograph("6-loading");
    // The game mode doesn't exist until the loading has got far enough, so it is checked for null
    // before it is asked.
    co_await player.Until([] { return GetGameMode() != nullptr && GetGameMode()->IsOnMap(); });
    co_await player.Until([] { return !GetWorld()->GetActors().empty(); });
    player.Photograph("6-meadow");
}

Journey ThroughTheCharactersButtons(Player& player) {
    co_await player.Sees(kLoginWnd);
    GiveName(player, "gardener", "secret");
    co_await player.Sees(kSelectServerWnd);
    player.Key(platform::kKeyEnter);

    co_await player.Sees(kSelectCharWnd);
    player.Click(kSelectCharWnd, UISelectCharWnd::kRename);
    co_await player.Sees(kChangeNameWnd);
    player.Photograph("7-rename");
    // The field starts with the old name in it. 24 presses empty it for any name up to that
    // length; what was left over would stand before the new one.
    for (int i = 0; i < 24; ++i) player.Key(platform::kKeyBackspace);
    player.Type("Willow");
    player.Key(platform::kKeyEnter);
    co_await player.Until([] { return g_windowMgr.IsModalOpen(); });
    player.Photograph("8-rename-asked");
    player.AnswerBox(kIdYes);
    co_await player.IsTold("has been changed");
    player.AnswerBox(kIdOk);
    co_await player.Until([] { return HasCharacter("Willow"); });

    co_await player.Sees(kSelectCharWnd);
    player.Click(kSelectCharWnd, UISelectCharWnd::kReserveDeletion);
    // 0 means that no deletion is reserved. The character in slot 0 must exist through all of
    // this, as the slot is read without a check.
    co_await player.Until([] { return g_characterList.FindSlot(0)->deleteTime != 0; });
    player.Photograph("9-to-be-deleted");
    // deleteTime is a moment in seconds since 1970, and the delete button is clicked only once
    // that moment has passed.
    co_await player.Until(
        [] { return g_characterList.FindSlot(0)->deleteTime < platform::SecondsSince1970(); });
    player.Click(kSelectCharWnd, UISelectCharWnd::kDelete);
    co_await player.Until([] { return g_windowMgr.IsModalOpen(); });
    player.Photograph("10-delete");
    player.AnswerBox(kIdYes);
    co_await player.Until([] { return g_windowMgr.IsModalOpen(); });
    player.Photograph("11-address");
    player.Type("a@b.c");
    player.Key(platform::kKeyEnter);
    // That the name is gone from every slot tells that the deletion went through; the window must
    // be back for the next click.
    co_await player.Until([] { return g_windowMgr.GetWindow(kSelectCharWnd) && !HasCharacter("Willow"); });

    player.Click(kSelectCharWnd, UISelectCharWnd::kUsePassword);
    co_await player.Sees(kSecondPasswordEditWnd);
    player.Photograph("12-keypad");
    // The same four digits are entered twice, the second time to confirm. The first round ends
    // with kNext, the second with the OK button.
    for (int entry = 0; entry < 2; ++entry) {
        for (int digit = 1; digit <= 4; ++digit) {
            // The keys of the pad have consecutive ids, so digit 3 is the button kDigit + 3.
            // Waiting after each click lets one digit be taken in before the next.
            player.Click(kSecondPasswordEditWnd, UISecondPasswordInputWnd::kDigit + digit);
            co_await player.IsDone();
        }
        player.Photograph("13-keypad-" + std::to_string(entry));
        player.Click(kSecondPasswordEditWnd, entry == 0 ? UISecondPasswordInputWnd::kNext : int{kIdOk});
        co_await player.IsDone();
    }
    co_await player.IsTold("");
    player.Photograph("14-password-made");
    player.AnswerBox(kIdOk);
    co_await player.Sees(kSelectCharWnd);
}

Journey PastWhatTheServersRefuse(Player& player) {
    co_await player.Sees(kLoginWnd);
    GiveName(player, "gardener", "secret");
    co_await player.Sees(kSelectServerWnd);
    player.Click(kSelectServerWnd, int{kIdCancel});
    co_await player.Sees(kLoginWnd);
    // After the way back from the server list the name is still there, so only a password is typed
    // here and in the tries that follow.
    GivePassword(player, "wrong one");
    co_await player.IsTold("");
    player.Photograph("20-wrong-password");
    player.AnswerBox(kIdOk);
    co_await player.Sees(kLoginWnd);
    GivePassword(player, "secret");
    co_await player.Sees(kSelectServerWnd);
    player.Key(platform::kKeyEnter);

    co_await player.Sees(kSelectCharWnd);
    // Copied out of the list into a string of its own, so it stays the same whatever becomes of
    // the list. Any name in use would do to be refused.
    const std::string taken = g_characterList.FindSlot(0)->name;
    ClickSlot(player, 2);
    player.Key(platform::kKeyEnter);
    co_await player.Sees(kMakeCharWnd);
    player.Type(taken);
    player.Key(platform::kKeyEnter);
    co_await player.IsTold("");
    player.Photograph("21-name-taken");
    player.AnswerBox(kIdOk);
    // The box about the name must be gone first, or the next IsTold might be met by it and not by
    // the lost connection.
    co_await player.Until([] { return !g_windowMgr.IsModalOpen(); });

    player.LoseServers();
    co_await player.IsTold("");
    player.Photograph("22-lost");
    player.AnswerBox(kIdOk);
    co_await player.Sees(kLoginWnd);
    // The servers are still away, so this login can't succeed, and the journey ends at the window
    // that waits for them.
    GivePassword(player, "secret");
    co_await player.Sees(kWaitWnd);
    player.Photograph("23-no-server");
}

}  // namespace

TEST(Login, LeadsToTheGame) { Player().Play(FromTheFirstScreenToTheGame); }
TEST(Login, RenamesDeletesAndLocks) { Player().Play(ThroughTheCharactersButtons); }
TEST(Login, SurvivesRefusals) { Player().Play(PastWhatTheServersRefuse); }
