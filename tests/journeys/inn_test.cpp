// An evening at the inn: the innkeeper tells a story that the player has a say in, lends him her book, and
// has work for him.
#include <gtest/gtest.h>

#include <algorithm>

#include "gamemode/game_mode.h"
#include "gamemode/player_situation.h"
#include "platform/clock.h"
#include "sample/things.h"
#include "session/npc/quests.h"
#include "session/session.h"
#include "shell/packet_writer.h"
#include "tests/journeys/hunting.h"
#include "tests/journeys/player.h"
#include "tests/support/held_items.h"
#include "ui/mode_messages.h"
#include "ui/window_mgr.h"
#include "windows/npc/answers.h"
#include "world/actors/player.h"
#include "world/map/world.h"

namespace {

// Has the player contact the innkeeper four times: for her story, for her book, for work and for
// its reward. The contact goes out as a packet, while the answers are given by keys and clicks.
// Before each answer the journey waits for IsAsked or for the window in question, since input that
// comes too early would miss it. How far the work has got is read from the session's quests
// through Hunted.
constexpr int kNext = 162;
// Each value is also the number of presses of the down key that Choose makes, so the rows count
// from 1 and must keep the order of her menu.
enum Answer { kStory = 1, kWork, kReadBook };  // rows of her menu

bool IsOpen(int id) { return g_windowMgr.GetWindow(id) != nullptr; }
// A second answer right after the last would count as a slip.
bool IsAsked(int window, int button) {
    const UIWindow* asking = g_windowMgr.GetWindow(window);
    // An open window isn't enough, as the button that takes the answer has to be in it, too.
    return asking != nullptr && timeGetTime() - g_lastNpcAnswerTime > 300 &&
           std::ranges::any_of(asking->Children(), [=](const auto& child) { return child->Id() == button; });
}

// -1 stands for no quest at all, to tell it from a quest with nothing hunted yet. Only the first
// target of the first quest counts.
int Hunted() { return g_session.m_quests.Count() == 0 ? -1 : g_session.m_quests.begin()->targets[0].count; }

void Meet() { PacketWriter(kAskContact).U32(kInnkeeper).U8(1).Send(); }
void Choose(Player& player, int row) {
    for (; row > 0; --row) player.Key(platform::kKeyDown);
    player.Key(platform::kKeyEnter);
}

Journey AtTheInn(Player& player) {
    co_await LogIn(player, "newcomer");
    co_await player.Until([] { return FindNearest(kHare) != nullptr; });

    Meet();
    co_await player.Until([] { return IsAsked(kChooseWnd, kIdOk); });
    player.Photograph("60-innkeeper");
    Choose(player, kStory);
    co_await player.Until([] { return IsAsked(kSayDialogWnd, kNext); });
    player.Click(kSayDialogWnd, kNext);
    co_await player.Until([] { return IsAsked(kChooseWnd, kIdOk); });
    player.Photograph("61-story");
    Choose(player, 1);
    co_await player.Sees(kNpcEditDialogWnd);
    player.Type("12");
    player.Key(platform::kKeyEnter);
    co_await player.Sees(kNpcTextEditDialogWnd);
    player.Type("Basil");
    player.Photograph("62-name");
    player.Key(platform::kKeyEnter);
    co_await player.Until([] { return IsAsked(kSayDialogWnd, kNext); });
    player.Photograph("63-end");
    player.Key(platform::kKeyEscape);
    co_await player.Until([] { return IsWorldFree(*GetGameMode()); });

    Meet();
    co_await player.Until([] { return IsAsked(kChooseWnd, kIdOk); });
    Choose(player, kReadBook);
    co_await player.Sees(kBookWnd);
    player.Photograph("64-book");
    player.Key(platform::kKeyEscape);
    co_await player.Until([] { return !IsOpen(kBookWnd); });

    Meet();
    co_await player.Until([] { return IsAsked(kChooseWnd, kIdOk); });
    Choose(player, kWork);
    co_await player.Until([] { return IsAsked(kSayDialogWnd, kNext); });
    player.Photograph("65-quest");
    co_await player.Sees(kNotifyQuestWnd);
    player.Key(platform::kKeyEnter);
    for (int count = 1; count <= 2; ++count) {
        co_await player.Until([=] {
            // He leaves the hares alone while her dialog is open. The wait is for exactly 1, then
            // exactly 2, so each hare has to be counted singly.
            if (!IsOpen(kSayDialogWnd)) Hunt(kHare);
            return Hunted() == count;
        });
    }
    player.Photograph("66-hunted");
    // Stops the hunt; the walk below is asked for only when he stands still.
    GetWorld()->GetPlayer()->EndAction();
    co_await player.Until([] {
        constexpr Cell kPath{50, 50};
        const CPlayer& me = *GetWorld()->GetPlayer();
        // Asked again whenever he stands, which makes up for a walk that ended short of the cell.
        if (me.m_state == kStateStand) Ask(kModeWalk, kPath.x, kPath.y);
        return ConvertToCell(me.m_pos.x, me.m_pos.z) == kPath;
    });
    Meet();
    co_await player.Until([] { return IsAsked(kChooseWnd, kIdOk); });
    Choose(player, kWork);
    // The quest has to be gone, which turns Hunted to -1, and a single book must be in his hands.
    co_await player.Until([] { return Hunted() < 0 && HeldItem(kBook).count == 1; });
    co_await player.IsDone();
}

}  // namespace

TEST(Inn, StoriesWorkAndABook) { Player().Play(AtTheInn); }
