// The innkeeper tells a story with questions for the player, lends the player a book, and has a quest.
#include <gtest/gtest.h>

#include <algorithm>

#include "gamemode/game_mode.h"
#include "gamemode/player_state.h"
#include "platform/clock.h"
#include "sample/content_ids.h"
#include "session/npc/quests.h"
#include "session/session.h"
#include "shell/packet_writer.h"
#include "tests/end_to_end/hunting.h"
#include "tests/end_to_end/player.h"
#include "tests/support/inventory_item.h"
#include "ui/mode_messages.h"
#include "ui/window_mgr.h"
#include "windows/npc/answers.h"
#include "world/actors/player.h"
#include "world/map/world.h"

namespace {

// Id of the button in the dialogue window that moves the conversation on.
constexpr int kNext = 162;
// Rows in the menu of the innkeeper.
enum Answer { kStory = 1, kWork, kReadBook };

bool IsOpen(int id) { return g_windowMgr.GetWindow(id) != nullptr; }
// Returns whether the button exists and the client accepts a click on it. Shortly after an answer to an NPC,
// the client ignores further answers.
bool CanPressButton(int window, int button) {
    // Only direct children of the window are searched, so a button nested deeper would not be
    // found. At 16 ms a frame, the limit of 300 ms passes after 19 frames (304 ms).
    const UIWindow* asking = g_windowMgr.GetWindow(window);
    return asking != nullptr && timeGetTime() - g_lastNpcAnswerTime > 300 &&
           std::ranges::any_of(asking->Children(), [=](const auto& child) { return child->Id() == button; });
}

// Returns -1 while the player has no quest, so a fresh quest with 0 kills differs from none at
// all. Only the first target of the first quest is read, and that quest must have one.
int GetHuntedCount() {
    return g_session.m_quests.Count() == 0 ? -1 : g_session.m_quests.begin()->targets[0].count;
}

void TalkToInnkeeper() { PacketWriter(kAskContact).U32(kInnkeeper).U8(1).Send(); }
// Presses Down once for each row and then confirms, so kReadBook (3) gives three presses. The keys
// are only queued here.
void ChooseRow(Player& player, int row) {
    for (; row > 0; --row) player.PressKey(platform::kKeyDown);
    player.PressKey(platform::kKeyEnter);
}

PlayTask VisitInnkeeper(Player& player) {
    co_await LogIn(player, "newcomer");
    // LogIn doesn't wait for monsters, and the hunt below needs a hare.
    co_await player.WaitUntil([] { return FindNearestMonster(kHare) != nullptr; });

    TalkToInnkeeper();
    co_await player.WaitUntil([] { return CanPressButton(kChooseWnd, kIdOk); });
    player.TakeScreenshot("60-innkeeper");
    ChooseRow(player, kStory);
    co_await player.WaitUntil([] { return CanPressButton(kSayDialogWnd, kNext); });
    player.Click(kSayDialogWnd, kNext);
    co_await player.WaitUntil([] { return CanPressButton(kChooseWnd, kIdOk); });
    player.TakeScreenshot("61-story");
    // This row belongs to the menu inside the story, not to Answer.
    ChooseRow(player, 1);
    co_await player.WaitForWindow(kNpcEditDialogWnd);
    player.Type("12");
    player.PressKey(platform::kKeyEnter);
    co_await player.WaitForWindow(kNpcTextEditDialogWnd);
    player.Type("Basil");
    player.TakeScreenshot("62-name");
    player.PressKey(platform::kKeyEnter);
    co_await player.WaitUntil([] { return CanPressButton(kSayDialogWnd, kNext); });
    player.TakeScreenshot("63-end");
    player.PressKey(platform::kKeyEscape);
    // The conversation must be over before the innkeeper is asked again.
    co_await player.WaitUntil([] { return CanActInWorld(*GetGameMode()); });

    TalkToInnkeeper();
    co_await player.WaitUntil([] { return CanPressButton(kChooseWnd, kIdOk); });
    ChooseRow(player, kReadBook);
    co_await player.WaitForWindow(kBookWnd);
    player.TakeScreenshot("64-book");
    player.PressKey(platform::kKeyEscape);
    co_await player.WaitUntil([] { return !IsOpen(kBookWnd); });

    TalkToInnkeeper();
    co_await player.WaitUntil([] { return CanPressButton(kChooseWnd, kIdOk); });
    ChooseRow(player, kWork);
    co_await player.WaitUntil([] { return CanPressButton(kSayDialogWnd, kNext); });
    player.TakeScreenshot("65-quest");
    co_await player.WaitForWindow(kNotifyQuestWnd);
    player.PressKey(platform::kKeyEnter);
    // Each pass waits for one exact count, first 1 and then 2, so both kills have to be seen one
    // after the other.
    for (int count = 1; count <= 2; ++count) {
        co_await player.WaitUntil([=] {
            // The condition also acts: it runs in each waiting frame, so the attack is repeated
            // until the count changes. It pauses while a dialogue is open.
            if (!IsOpen(kSayDialogWnd)) Hunt(kHare);
            return GetHuntedCount() == count;
        });
    }
    player.TakeScreenshot("66-hunted");
    // Ends the attack, because the walk below is only requested while the player stands.
    GetWorld()->GetPlayer()->EndAction();
    co_await player.WaitUntil([] {
        constexpr Cell kPath{50, 50};
        const CPlayer& me = *GetWorld()->GetPlayer();
        // Asks again whenever the player stands elsewhere, so an interrupted walk continues.
        if (me.m_state == kStateStand) Ask(kModeWalk, kPath.x, kPath.y);
        return ConvertToCell(me.m_pos.x, me.m_pos.z) == kPath;
    });
    TalkToInnkeeper();
    co_await player.WaitUntil([] { return CanPressButton(kChooseWnd, kIdOk); });
    ChooseRow(player, kWork);
    // The quest must be gone (-1) and exactly one book must be in the inventory.
    co_await player.WaitUntil([] { return GetHuntedCount() < 0 && GetInventoryItem(kBook).count == 1; });
    co_await player.WaitForActions();
}

}  // namespace

TEST(Inn, OffersDialogueAQuestAndABook) { Player().Play(VisitInnkeeper); }
