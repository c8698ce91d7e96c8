// A new player tames a hare, hatches it from its egg, feeds it and puts it back. Then a homunculus and a
// mercenary follow the player and fight, controlled by their AI scripts.
#include "session/companions/companions.h"

#include <gtest/gtest.h>

#include <algorithm>

#include "gamemode/game_mode.h"
#include "platform/clock.h"
#include "sample/content_ids.h"
#include "session/map/map_tables.h"
#include "session/session.h"
#include "tests/end_to_end/hunting.h"
#include "tests/end_to_end/player.h"
#include "tests/support/inventory_item.h"
#include "ui/mode_messages.h"
#include "ui/window_mgr.h"
#include "world/actors/player.h"
#include "world/map/world.h"
#include "world/space/cells.h"

namespace {

// AskKeeper passes these values on unchanged as the answer to kAnimalKeeper, so they have to match
// the answers that this NPC accepts.
enum Choice { kTame = 1, kOpenEgg = 2, kHomunculus = 3, kMercenary = 4 };

void AskKeeper(Choice choice) { ChooseNpcAnswer(kAnimalKeeper, choice); }

CPlayer& Me() { return *GetWorld()->GetPlayer(); }
// This can be polled during a map change. The checks run from left to right, so a missing game
// mode or a map that isn't entered yet gives false before the world file is read.
bool IsOnMap(const std::string& map) {
    const CGameMode* mode = GetGameMode();
    return mode != nullptr && mode->IsOnMap() && mode->GetWorldFile() == ToWorldFileName(map);
}
bool IsOpen(int id) { return g_windowMgr.GetWindow(id) != nullptr; }
ItemInfo GetEgg() { return GetInventoryItem(kEgg); }

// Counts a diagonal step as one cell: with the actor at (10, 10) and the player at (13, 8), the
// result is max(3, 2) = 3.
int GetDistance(const CGameActor& actor) {
    const Cell a = ConvertToCell(actor.m_pos.x, actor.m_pos.z), b = ConvertToCell(Me().m_pos.x, Me().m_pos.z);
    return std::max(std::abs(a.x - b.x), std::abs(a.y - b.y));
}

// Waits for a hare as well as for the apples, because both tests use the result of
// FindNearestMonster(kHare) without checking it for null.
PlayTask EnterMeadow(Player& player, const char* name) {
    co_await LogIn(player, name);
    co_await player.WaitUntil([] {
        return IsOnMap("meadow") && GetInventoryItem(kApple).count == 12 &&
               FindNearestMonster(kHare) != nullptr;
    });
}

PlayTask TameAndFeedPet(Player& player) {
    co_await EnterMeadow(player, "tamer");

    AskKeeper(kTame);
    // The keeper's answer switches the targeting mode on. The next line reads the skill id from
    // that mode, so it must not run earlier.
    co_await player.WaitUntil([] { return GetGameMode()->m_targetMode.IsOn(); });
    Ask(kModeSkillOnActor, GetGameMode()->m_targetMode.skillId, FindNearestMonster(kHare)->m_gid, 0, false);
    Ask(kModeEndTargeting);
    co_await player.WaitForWindow(kPetTamingDeceiveWnd);
    player.Click(kPetTamingDeceiveWnd, 90, 120);
    co_await player.WaitUntil([] { return GetEgg().count == 1 && !IsOpen(kPetTamingDeceiveWnd); });

    AskKeeper(kOpenEgg);
    co_await player.WaitForWindow(kPetEggListWnd);
    player.TakeScreenshot("80-egg");
    player.DoubleClick(kPetEggListWnd, 60, 50);
    // A reference and not a copy, so that the conditions below see each change to the actor id,
    // the job and the hunger.
    const PetInfo& pet = g_session.m_pet;
    co_await player.WaitUntil([&pet] { return FindActor(pet.actorId) != nullptr && pet.job == kHare; });
    EXPECT_TRUE(FindActor(pet.actorId)->IsPet()) << FindActor(pet.actorId)->m_objectType;

    g_windowMgr.MakeWindow(kPetInfoWnd);
    // Copied by value before feeding, because pet.hunger itself changes and the old value is
    // needed for the comparison.
    const int hunger = pet.hunger;
    Ask(kModePetMenu, kPetFeed);
    co_await player.WaitUntil([&] { return pet.hunger > hunger; });
    player.TakeScreenshot("81-pet");
    Ask(kModePetMenu, kPetPerform);
    co_await player.WaitUntil([&pet] { return FindActor(pet.actorId)->m_baseAction >= 40; });
    player.TakeScreenshot("82-trick");
    constexpr int kCommand = 212, kIntoEgg = 3;
    player.Click(kPetInfoWnd, kCommand);
    co_await player.WaitForWindow(kComboBoxWnd);
    player.TakeScreenshot("83-commands");
    // Clicks the middle of a row that is 16 pixels high. Rows count from 0, so row 3 gives y = 16
    // * 3 + 8 = 56.
    player.Click(kComboBoxWnd, 20, 16 * kIntoEgg + 8);
    // A job of -1 means that there is no pet any more. Asking the keeper again then shows that the
    // egg can be offered for hatching a second time.
    co_await player.WaitUntil([&pet] { return pet.job == -1 && !IsOpen(kPetInfoWnd); });
    AskKeeper(kOpenEgg);
    co_await player.WaitForWindow(kPetEggListWnd);
    co_await player.WaitForActions();
}

// Returns a cell that nobody can walk on, such as a tree or water.
Cell FindObstacle(const Cell& from) {
    // Searches only towards larger x, one column at a time: from (10, 10) it tries x = 16 with y
    // from 4 to 16, then x = 17 with y from 3 to 17. The loop ends only at a blocked cell, so the
    // map needs one on that side. Starting at 6 keeps the obstacle well beyond the 3 cells that
    // count as near the player.
    for (int distance = 6;; ++distance)
        for (int side = -distance; side <= distance; ++side)
            if (IsCellBlocked(from.x + distance, from.y + side)) return {from.x + distance, from.y + side};
}

// Sends a companion to a tree, where it has to stay until the player walks on.
PlayTask SendIntoObstacle(Player& player, int companion) {
    constexpr int kMove = 1;
    const Cell me = ConvertToCell(Me().m_pos.x, Me().m_pos.z), tree = FindObstacle(me);
    FindActor(companion)->m_order = {kMove, {tree.x, tree.y}};
    // Captures the id and looks the actor up at each poll, so no pointer to it is kept between
    // frames.
    const auto isAway = [=] { return GetDistance(*FindActor(companion)) > 3; };
    // Distance alone would already be enough while the companion is still walking. Standing as
    // well means that it has gone as far as it can.
    co_await player.WaitUntil([=] { return isAway() && FindActor(companion)->m_state == kStateStand; });
    // Gives the companion three seconds in which it could wrongly return to the player. The check
    // after the wait would notice that.
    const std::uint32_t later = timeGetTime() + 3000;
    co_await player.WaitUntil([=] { return timeGetTime() > later; });
    EXPECT_TRUE(isAway());
    // The tree lies towards larger x, so this walk leads away from it. A tree 6 cells away is then
    // 10 cells away, and the companion has to come back by itself to end the wait.
    Me().WalkTo({me.x - 4, me.y});
    co_await player.WaitUntil([=] { return Me().m_state == kStateStand && !isAway(); });
}

PlayTask UseHomunculusAndMercenary(Player& player) {
    co_await EnterMeadow(player, "summoner");

    AskKeeper(kHomunculus);
    AskKeeper(kMercenary);
    // References, because the ids are filled in only after the keeper has answered. The conditions
    // that capture them read the current id at each poll.
    const int& homunculus = g_session.m_homun.actorId;
    const int& mercenary = g_session.m_mer.actorId;
    co_await player.WaitUntil([&] {
        const CGameActor *first = FindActor(homunculus), *second = FindActor(mercenary);
        return first != nullptr && first->IsScriptControlled() && second != nullptr &&
               second->IsScriptControlled();
    });
    g_windowMgr.MakeWindow(kHomunInfoWnd);
    g_windowMgr.MakeWindow(kMerInfoWnd)->Move(600, 400);
    co_await player.WaitForActions();
    player.TakeScreenshot("84-servants");

    const Cell start = ConvertToCell(Me().m_pos.x, Me().m_pos.z);
    Me().WalkTo({start.x + 8, start.y - 4});
    // Without this wait the next one could end at once, while the player still stands at the start
    // with both companions nearby.
    co_await player.WaitUntil([=] { return ConvertToCell(Me().m_pos.x, Me().m_pos.z) != start; });
    co_await player.WaitUntil([&] {
        return Me().m_state == kStateStand && GetDistance(*FindActor(homunculus)) <= 3 &&
               GetDistance(*FindActor(mercenary)) <= 3;
    });

    co_await SendIntoObstacle(player, homunculus);
    constexpr int kAttack = 3;
    // The companions attack two different hares. If they attacked the same one, it could be dead before the
    // second companion reaches it.
    const int hare = FindNearestMonster(kHare)->m_gid;
    // The attack order carries its target in the fifth parameter, while the move order above uses
    // the first two for the cell.
    FindActor(homunculus)->m_order = {kAttack, {0, 0, 0, 0, hare}};
    FindActor(mercenary)->m_order = {kAttack, {0, 0, 0, 0, FindNearestMonster(kHare, hare)->m_gid}};
    co_await player.WaitUntil([&] { return FindActor(homunculus)->m_state == kStateAttack; });
    player.TakeScreenshot("85-fight");
    // A killed hare either still lies there in the dead state or has already been removed, so both
    // count.
    co_await player.WaitUntil([=] {
        const CGameActor* hunted = FindActor(hare);
        return hunted == nullptr || hunted->m_state == kStateDead;
    });

    // Lowers only the value in the session, so that any hunger above 0 reported after feeding ends
    // the wait.
    g_session.m_homun.hunger = 0;
    Ask(kModeHomunculusMenu, kHomunculusFeed);
    co_await player.WaitUntil([] { return g_session.m_homun.hunger > 0; });
    g_windowMgr.CloseWindow(kHomunInfoWnd);
    g_windowMgr.MakeWindow(kMerSkillListWnd);
    UIWindow* skills = g_windowMgr.MakeWindow(kHomunSkillListWnd);
    skills->Move(20, 200);
    player.TakeScreenshot("86-skills");
    player.Click(kHomunSkillListWnd, 100, 30);
    // Sets the session's HP and the value to compare with to 1, so that any healing is visible.
    const int hp = g_session.m_hp = 1;
    player.Click(kHomunSkillListWnd, kIdOk);
    co_await player.WaitUntil([=] { return g_session.m_hp > hp; });  // The homunculus heals the player.

    constexpr Cell kDoor{41, 53};
    // The condition also acts: whenever the player stands still on the meadow, it sends them to
    // the door again. During the map change IsOnMap is false, so Me() isn't called then.
    co_await player.WaitUntil([=] {
        if (IsOnMap("meadow") && Me().m_state == kStateStand) Ask(kModeWalk, kDoor.x, kDoor.y);
        return IsOnMap("room");
    });
    // The map can be ready before the companions have appeared on it, so their actors are awaited
    // again.
    co_await player.WaitUntil([&] {
        const CGameActor *first = FindActor(homunculus), *second = FindActor(mercenary);
        return first != nullptr && first->IsScriptControlled() && second != nullptr &&
               second->IsScriptControlled();
    });
    player.TakeScreenshot("87-indoors");
    co_await player.WaitForActions();
}

}  // namespace

TEST(Companions, PetIsTamedFedAndGoesBackIntoItsEgg) { Player().Play(TameAndFeedPet); }
TEST(Companions, HomunculusAndMercenaryFollowAndFight) { Player().Play(UseHomunculusAndMercenary); }
