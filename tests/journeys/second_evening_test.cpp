// A player comes back the next day: his pet, his errand, his party and his cart have waited for him.
#include <gtest/gtest.h>

#include "gamemode/game_mode.h"
#include "sample/things.h"
#include "session/companions/companions.h"
#include "session/npc/quests.h"
#include "session/party/party.h"
#include "session/session.h"
#include "shell/packet_writer.h"
#include "tests/journeys/hunting.h"
#include "tests/journeys/player.h"
#include "tests/support/held_items.h"
#include "ui/window_mgr.h"
#include "world/actors/game_actor.h"

namespace {

// These are positions in two different menus, the first in the guide's and the other in the
// innkeeper's.
enum { kLendCart = 1, kWork = 3 };  // what he chooses of their offers

bool IsOpen(int id) { return g_windowMgr.GetWindow(id) != nullptr; }
// The session may know of the pet before it can be seen, so its actor must be on the map as well.
bool IsPetOut() {
    const PetInfo& pet = g_session.m_pet;
    return pet.job == kHare && FindActor(pet.actorId) != nullptr;
}
// He founds the party alone, so the one member is himself. The count is checked first, since an
// empty list has no first member to look at.
bool IsInParty() {
    const MemberList& party = g_session.m_party.members;
    return party.Count() == 1 && party.begin()->isOnline;
}

Journey OnTwoEvenings(Player& player) {
    co_await LogIn(player, "homecomer");
    // The packet that tames the hare reads its id without a check, so one must be in sight by
    // then.
    co_await player.Until([] { return FindNearest(kHare) != nullptr; });

    // The requests go straight to the servers, without the windows that usually send them. The
    // name takes a field of 24 bytes, whatever its length.
    PacketWriter(kAskFoundParty).FixedText("Oaks", 24).U8(0).U8(0).Send();
    ChooseFrom(kGuide, kLendCart);
    PacketWriter(kAskTamePet).U32(FindNearest(kHare)->m_gid).Send();
    // Hatching names the egg by its index in the bag, which is known only when the egg has
    // arrived.
    co_await player.Until([] { return HeldItem(kEgg).count == 1; });
    const int egg = HeldItem(kEgg).itemIndex;
    PacketWriter(kAskHatchPet).U16(egg).Send();
    ChooseFrom(kInnkeeper, kWork);
    // The answers may come in any order, so one wait covers them all. The dialog is part of it
    // because it has to be closed next.
    co_await player.Until([] {
        return IsPetOut() && IsInParty() && HasCart(g_session.m_playerOption) && IsOpen(kSayDialogWnd) &&
               g_session.m_quests.Count() == 1;
    });
    player.Photograph("90-first-evening");
    player.Key(platform::kKeyEscape);
    // The same key closes the dialog and opens the menu. If the dialog were still there, the next
    // Escape would go to it.
    co_await player.Until([] { return !IsOpen(kSayDialogWnd); });
    g_windowMgr.CloseWindow(kMessengerGroupWnd);

    player.Key(platform::kKeyEscape);
    co_await player.Sees(kEscOptionWnd);
    constexpr int kCharacters = 315;
    player.Click(kEscOptionWnd, kCharacters);
    co_await player.Sees(kSelectCharWnd);
    player.Key(platform::kKeyEnter);
    co_await player.Until([] { return GetGameMode() != nullptr && GetGameMode()->IsOnMap(); });
    // Nothing is asked for a second time, so pet, party, cart and errand must have outlasted the
    // way through the character list. Only the dialog is missing from the conditions of the first
    // evening.
    co_await player.Until([] {
        return IsPetOut() && IsInParty() && HasCart(g_session.m_playerOption) &&
               g_session.m_quests.Count() == 1;
    });
    player.Photograph("91-second-evening");
    co_await player.IsDone();
}

}  // namespace

TEST(SecondEvening, FindsAllThatTheFirstBrought) { Player().Play(OnTwoEvenings); }
