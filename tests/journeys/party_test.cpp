// A newcomer forms a party with his neighbour, sees how she is and where, and makes her his friend.
#include "session/party/party.h"

#include <gtest/gtest.h>

#include "gamemode/game_mode.h"
#include "session/session.h"
#include "tests/journeys/player.h"
#include "ui/mode_messages.h"
#include "ui/window_mgr.h"
#include "world/actors/game_actor.h"

namespace {

constexpr char kNeighbour[] = "Hazel";

Journey WithANeighbour(Player& player) {
    co_await LogIn(player, "companion");

    // The command typed between the two Enters brings up the party settings. OK there founds the
    // party with the values as they stand, and the messenger window shows that it exists.
    player.Key(platform::kKeyEnter);
    player.Type("/organize Oaks");
    player.Key(platform::kKeyEnter);
    co_await player.Sees(kPartySettingWnd);
    player.Click(kPartySettingWnd, kIdOk);
    co_await player.Sees(kMessengerGroupWnd);
    Ask(kModeInviteToParty, kNeighbour);
    // Membership alone isn't enough. She must also have an actor on the map, with an HP bar and a
    // party mark, before the picture is taken. Until she joins and is in sight the lookups give
    // null, which counts as not yet.
    co_await player.Until([] {
        const PartyMemberInfo* hazel = g_session.m_party.members.Find(kNeighbour);
        const CGameActor* actor = hazel == nullptr ? nullptr : FindActor(hazel->accountId);
        return actor != nullptr && actor->Signs().HpBar() != nullptr &&
               GetGameMode()->m_marks.party.contains(hazel->accountId);
    });
    player.Photograph("52-party");

    Ask(kModeAddFriend, kNeighbour);
    co_await player.Until([] { return g_session.m_friends.Has(kNeighbour); });
    // He leaves only after the friendship has been seen in the session, so that one wait can't
    // hide a failure of the other.
    Ask(kModeLeaveParty);
    co_await player.Until([] { return g_session.m_party.members.IsEmpty(); });
    co_await player.IsDone();
}

}  // namespace

TEST(Party, WithTheNeighbour) { Player().Play(WithANeighbour); }
