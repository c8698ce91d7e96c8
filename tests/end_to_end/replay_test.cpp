// A player records a short game: they answer the guide, drink a tonic, walk, and go through the door of the
// inn. Then they choose the recording from the list and watch it.
#include <gtest/gtest.h>

#include "gamemode/game_mode.h"
#include "platform/files.h"
#include "replay/replay_mgr.h"
#include "sample/content_ids.h"
#include "session/session.h"
#include "shell/login_messages.h"
#include "shell/mode_mgr.h"
#include "shell/packet_writer.h"
#include "tests/end_to_end/player.h"
#include "tests/support/inventory_item.h"
#include "ui/mode_messages.h"
#include "ui/window_mgr.h"
#include "windows/npc/answers.h"
#include "world/actors/player.h"
#include "world/map/world.h"

namespace {

constexpr int kStartButton = 362, kStopButton = 363, kNameButton = 364;
constexpr int kPlay = 343, kStop = 345, kLeave = 346, kFaster = 347;

int CountTonics() { return GetInventoryItem(kTonic).count; }
bool IsOnMap(const char* map) {
    return GetGameMode() != nullptr && GetGameMode()->IsOnMap() && g_session.m_mapName == map;
}
Cell GetPlayerCell() {
    const Vec3& place = GetWorld()->GetPlayer()->m_pos;
    return ConvertToCell(place.x, place.z);
}
void WalkTo(int x, int y) { GetWorld()->GetPlayer()->WalkTo({x, y}); }

PlayTask RecordAndWatch(Player& player) {
    co_await LogIn(player, "newcomer");
    co_await player.WaitUntil([] { return CountTonics() == 5; });
    const Cell start = GetPlayerCell();

    PacketWriter(kAskContact).U32(kGuide).U8(1).Send();
    co_await player.WaitForWindow(kChooseWnd);
    // The guide refuses to let the player open a shop, because the player has no cart. After any other
    // answer, his reply would close the menu, also if the playback ignored the answer.
    player.PressKey(platform::kKeyDown);
    g_windowMgr.MakeWindow(kReplayRECControlWnd);
    player.TakeScreenshot("90-recorder");
    player.Click(kReplayRECControlWnd, kStartButton);
    co_await player.WaitForActions();
    player.Type("evening");
    player.TakeScreenshot("91-name");
    player.Click(kReplayRECControlWnd, kNameButton);
    co_await player.WaitUntil([] { return GetReplayMgr().IsRecording(); });
    player.TakeScreenshot("92-recording");
    g_windowMgr.GetWindow(kChooseWnd)->OnCommand({.id = kIdOk});
    co_await player.WaitUntil([] { return g_windowMgr.GetWindow(kChooseWnd) == nullptr; });
    Ask(kModeUseItem, GetInventoryItem(kTonic).itemIndex);
    co_await player.WaitUntil([] { return CountTonics() == 4; });
    WalkTo(41, 53);
    co_await player.WaitUntil([] { return IsOnMap("room"); });
    co_await player.WaitForWindow(kReplayRECControlWnd);
    player.Click(kReplayRECControlWnd, kStopButton);
    co_await player.WaitUntil([] { return platform::FileOrFolderExists("Replay\\evening.rrf"); });

    g_lastNpcAnswerTime = 0;  // As in a client that has just been started.
    g_startState = kStateReplays;
    g_modeMgr.Switch(CModeMgr::kLogin, "login.rsw");
    co_await player.WaitForWindow(kNoticeConfirmWnd);
    player.TakeScreenshot("93-notice");
    player.PressKey(platform::kKeyEnter);
    co_await player.WaitForWindow(kSelectReplayDataWnd);
    player.TakeScreenshot("93-chooser");
    player.PressKey(platform::kKeyEnter);
    co_await player.WaitUntil([] { return IsOnMap("meadow") && g_windowMgr.GetWindow(kReplayControlWnd); });
    EXPECT_EQ(GetPlayerCell(), start);
    EXPECT_EQ(CountTonics(), 5);
    EXPECT_FALSE(GetWorld()->GetActors().empty());
    player.TakeScreenshot("94-before");
    player.Click(kReplayControlWnd, kPlay);
    player.Click(kReplayControlWnd, kFaster);
    co_await player.WaitUntil([] { return CountTonics() == 4; });
    EXPECT_EQ(g_windowMgr.GetWindow(kChooseWnd), nullptr) << "the player has answered at once";
    player.TakeScreenshot("95-playing");
    co_await player.WaitUntil([] { return IsOnMap("room"); });
    co_await player.WaitUntil([] { return GetReplayMgr().IsStopped(); });
    player.TakeScreenshot("96-end");
    // Starts again from the beginning.
    player.Click(kReplayControlWnd, kStop);
    co_await player.WaitUntil([] { return IsOnMap("meadow") && g_windowMgr.GetWindow(kReplayControlWnd); });
    EXPECT_EQ(CountTonics(), 5);
    player.Click(kReplayControlWnd, kLeave);
    co_await player.WaitForWindow(kSelectReplayDataWnd);
    Ask(kLoginLeaveReplays);
    co_await player.WaitForWindow(kLoginWnd);
}

}  // namespace

TEST(Replay, ShowsTheRecordedGame) { Player().Play(RecordAndWatch); }
