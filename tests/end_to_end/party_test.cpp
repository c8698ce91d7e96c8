// A new player founds a party with a neighbour, sees her health and position, and makes her a friend.
#include "session/party/party.h"

#include <gtest/gtest.h>

#include "gamemode/game_mode.h"
#include "session/session.h"
#include "tests/end_to_end/player.h"
#include "ui/mode_messages.h"
#include "ui/window_mgr.h"
#include "world/actors/game_actor.h"

namespace {

// Must match the neighbour's name on the server, because the invitation, the member list and the
// friends are all looked up by it.
constexpr char kNeighbour[] = "Hazel";

PlayTask PlayInParty(Player& player) {
    co_await LogIn(player, "companion");

    // The first Enter opens the chat for typing, and the second one sends the command.
    player.PressKey(platform::kKeyEnter);
    player.Type("/organize Oaks");
    player.PressKey(platform::kKeyEnter);
    co_await player.WaitForWindow(kPartySettingWnd);
    player.Click(kPartySettingWnd, kIdOk);
    co_await player.WaitForWindow(kMessengerGroupWnd);
    Ask(kModeInviteToParty, kNeighbour);
    // Checked in each frame from before she has joined, so each step allows for null. Membership
    // alone isn't enough: her actor needs a health bar, and her account needs a mark for her
    // position.
    co_await player.WaitUntil([] {
        const PartyMemberInfo* hazel = g_session.m_party.members.Find(kNeighbour);
        const CGameActor* actor = hazel == nullptr ? nullptr : FindActor(hazel->accountId);
        return actor != nullptr && actor->Windows().GetHpBar() != nullptr &&
               GetGameMode()->m_marks.party.contains(hazel->accountId);
    });
    player.TakeScreenshot("52-party");

    Ask(kModeAddFriend, kNeighbour);
    co_await player.WaitUntil([] { return g_session.m_friends.Has(kNeighbour); });
    // The friendship is confirmed before the player leaves, so both requests are tested
    // separately.
    Ask(kModeLeaveParty);
    co_await player.WaitUntil([] { return g_session.m_party.members.IsEmpty(); });
    co_await player.WaitForActions();
}

}  // namespace

TEST(Party, IsFoundedInvitedToAndLeft) { Player().Play(PlayInParty); }
