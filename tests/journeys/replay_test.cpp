// An evening is recorded: a walk, a meal, the door of the inn. Then the player chooses it from the list and
// sees it again.
#include <gtest/gtest.h>

#include "gamemode/game_mode.h"
#include "platform/files.h"
#include "replay/replay_mgr.h"
#include "sample/things.h"
#include "session/session.h"
#include "shell/login_messages.h"
#include "shell/mode_mgr.h"
#include "tests/journeys/player.h"
#include "tests/support/held_items.h"
#include "ui/mode_messages.h"
#include "ui/window_mgr.h"
#include "world/actors/player.h"
#include "world/map/world.h"

namespace {

// Controls of two windows: these three belong to the recorder, the four below to the window that
// steers the replay.
constexpr int kStartButton = 362, kStopButton = 363, kNameButton = 364;
constexpr int kPlay = 343, kStop = 345, kLeave = 346, kFaster = 347;

int Tonics() { return HeldItem(kTonic).count; }
// This is also asked while the client goes from login to game or from map to map. A missing game
// mode then means no, and the map's name counts only once he is on the map.
bool IsOn(const char* map) {
    return GetGameMode() != nullptr && GetGameMode()->IsOnMap() && g_session.m_mapName == map;
}
// The ground is spanned by x and z, so these two give the cell. The world and its player must
// exist.
Cell PlayerCell() {
    const Vec3& place = GetWorld()->GetPlayer()->m_pos;
    return ConvertToCell(place.x, place.z);
}
void WalkTo(int x, int y) { GetWorld()->GetPlayer()->WalkTo({x, y}); }

Journey WatchesAgain(Player& player) {
    co_await LogIn(player, "newcomer");
    // The bag is filled some time after the map appears. Five tonics are the state that the replay
    // must begin with again.
    co_await player.Until([] { return Tonics() == 5; });
    const Cell start = PlayerCell();

    g_windowMgr.MakeWindow(kReplayRECControlWnd);
    player.Photograph("90-recorder");
    player.Click(kReplayRECControlWnd, kStartButton);
    co_await player.IsDone();
    player.Type("evening");
    player.Photograph("91-name");
    player.Click(kReplayRECControlWnd, kNameButton);
    // What he does before the recording runs wouldn't be in the file, so the meal has to wait for
    // it.
    co_await player.Until([] { return GetReplayMgr().IsRecording(); });
    player.Photograph("92-recording");
    Ask(kModeUseItem, HeldItem(kTonic).itemIndex);
    // The fall from 5 to 4 is the mark by which the replay is measured below.
    co_await player.Until([] { return Tonics() == 4; });
    // The way to this cell ends at the door: the next wait is for the map behind it.
    WalkTo(41, 53);
    co_await player.Until([] { return IsOn("room"); });
    co_await player.Sees(kReplayRECControlWnd);
    player.Click(kReplayRECControlWnd, kStopButton);
    // The file bears the name typed above, and it is looked for only after the stop button was
    // clicked.
    co_await player.Until([] { return platform::FileOrFolderExists("Replay\\evening.rrf"); });

    // The state is set before the switch, so that the login mode begins with the replays and not
    // with its usual first window.
    g_startState = kStateReplays;
    g_modeMgr.Switch(CModeMgr::kLogin, "login.rsw");
    co_await player.Sees(kNoticeConfirmWnd);
    player.Photograph("93-notice");
    player.Key(platform::kKeyEnter);
    co_await player.Sees(kSelectReplayDataWnd);
    player.Photograph("93-chooser");
    player.Key(platform::kKeyEnter);
    co_await player.Until([] { return IsOn("meadow") && g_windowMgr.GetWindow(kReplayControlWnd); });
    // The replay has to restore the beginning, not the end: the first cell and 5 tonics, although
    // 4 were left when the recording stopped.
    EXPECT_EQ(PlayerCell(), start);
    EXPECT_EQ(Tonics(), 5);
    EXPECT_FALSE(GetWorld()->GetActors().empty());
    player.Photograph("94-before");
    player.Click(kReplayControlWnd, kPlay);
    player.Click(kReplayControlWnd, kFaster);
    // Nobody eats or walks here. The tonic and then the change of map can come only from the
    // recording.
    co_await player.Until([] { return Tonics() == 4; });
    player.Photograph("95-playing");
    co_await player.Until([] { return IsOn("room"); });
    co_await player.Until([] { return GetReplayMgr().IsStopped(); });
    player.Photograph("96-end");
    player.Click(kReplayControlWnd, kStop);  // and once more, from its beginning
    co_await player.Until([] { return IsOn("meadow") && g_windowMgr.GetWindow(kReplayControlWnd); });
    // The last round ended with 4 tonics in the room, so 5 on the meadow show that everything was
    // set back.
    EXPECT_EQ(Tonics(), 5);
    player.Click(kReplayControlWnd, kLeave);
    co_await player.Sees(kSelectReplayDataWnd);
    Ask(kLoginLeaveReplays);
    co_await player.Sees(kLoginWnd);
}

}  // namespace

TEST(Replay, ShowsTheEveningAgain) { Player().Play(WatchesAgain); }
