// A player logs in again the next day, and still has the pet, the quest, the party and the cart.
#include <gtest/gtest.h>

#include "gamemode/game_mode.h"
#include "sample/content_ids.h"
#include "session/companions/companions.h"
#include "session/npc/quests.h"
#include "session/party/party.h"
#include "session/session.h"
#include "shell/packet_writer.h"
#include "tests/end_to_end/hunting.h"
#include "tests/end_to_end/player.h"
#include "tests/support/inventory_item.h"
#include "ui/window_mgr.h"
#include "world/actors/game_actor.h"

namespace {

// Rows in the menus of the guide and the innkeeper.
enum { kLendCart = 1, kWork = 3 };

bool IsOpen(int id) { return g_windowMgr.GetWindow(id) != nullptr; }
// The session's data and the world are checked separately, because the pet's data can be there
// before its actor appears.
bool IsPetOut() {
    const PetInfo& pet = g_session.m_pet;
    return pet.job == kHare && FindActor(pet.actorId) != nullptr;
}
// The count is tested first, so `begin()` is read only if there is a member.
bool IsInParty() {
    const MemberList& party = g_session.m_party.members;
    return party.Count() == 1 && party.begin()->isOnline;
}

PlayTask LogInAgain(Player& player) {
    co_await LogIn(player, "homecomer");
    // The hare is used below without a test for null. There is no `co_await` between this wait and
    // that use, so the hare can't vanish in between.
    co_await player.WaitUntil([] { return FindNearestMonster(kHare) != nullptr; });

    PacketWriter(kAskFoundParty).FixedText("Oaks", 24).U8(0).U8(0).Send();
    ChooseNpcAnswer(kGuide, kLendCart);
    PacketWriter(kAskTamePet).U32(FindNearestMonster(kHare)->m_gid).Send();
    // Hatching needs the index of the egg in the inventory, which isn't known until the egg has
    // arrived.
    co_await player.WaitUntil([] { return GetInventoryItem(kEgg).count == 1; });
    const int egg = GetInventoryItem(kEgg).itemIndex;
    PacketWriter(kAskHatchPet).U16(egg).Send();
    ChooseNpcAnswer(kInnkeeper, kWork);
    // The answers to the separate requests may come in different frames, so one condition waits
    // until they hold together.
    co_await player.WaitUntil([] {
        return IsPetOut() && IsInParty() && HasCart(g_session.m_playerOption) && IsOpen(kSayDialogWnd) &&
               g_session.m_quests.Count() == 1;
    });
    player.TakeScreenshot("90-first-evening");
    player.PressKey(platform::kKeyEscape);
    // The dialog must be gone before the next Escape, or that key could close the dialog instead
    // of opening the menu.
    co_await player.WaitUntil([] { return !IsOpen(kSayDialogWnd); });
    g_windowMgr.CloseWindow(kMessengerGroupWnd);

    player.PressKey(platform::kKeyEscape);
    co_await player.WaitForWindow(kEscOptionWnd);
    constexpr int kCharacters = 315;
    player.Click(kEscOptionWnd, kCharacters);
    co_await player.WaitForWindow(kSelectCharWnd);
    player.PressKey(platform::kKeyEnter);
    co_await player.WaitUntil([] { return GetGameMode() != nullptr && GetGameMode()->IsOnMap(); });
    // These are the conditions of the first evening without the dialog. Nothing has been requested
    // again since the player came back.
    co_await player.WaitUntil([] {
        return IsPetOut() && IsInParty() && HasCart(g_session.m_playerOption) &&
               g_session.m_quests.Count() == 1;
    });
    player.TakeScreenshot("91-second-evening");
    // The client quits when the task ends, so the queued screenshot must be taken first.
    co_await player.WaitForActions();
}

}  // namespace

TEST(SecondLogin, RestoresTheStateOfTheFirst) { Player().Play(LogInAgain); }
