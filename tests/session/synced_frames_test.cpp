/*
 * Checks how the frame of a headgear is chosen from the head's frame and the time, and when none
 * is chosen.
 */
#include "session/synced_frames.h"

#include "core/act_res.h"
#include "sample/writers/sprite_writer.h"
#include "tests/support/session_test.h"
#include "tests/support/test_clock.h"

namespace {

class SyncedFrames : public SessionTest {
protected:
    void Load(CActRes& actions, std::size_t motions) {
        ActionFile file{.actions = {std::vector<ActionMotion>(motions)}};
        m_folder.Write("a.act", WriteActions(file));
        ASSERT_TRUE(actions.Load("a.act"));
    }
};

}  // namespace

// The animation of a headgear may have several frames for each frame of the head.
TEST_F(SyncedFrames, KeepStepWithTheSlowerAnimation) {
    const TestClock clock(1200);
    CActRes head, ornament;
    Load(head, 3);
    Load(ornament, 12);
    int frame = -1;
    // Each head frame has 12 / 3 = 4 ornament frames, so head frame 2 covers 8 to 11. The time
    // passed, 1200 - 1000 = 200, picks 10.
    EXPECT_EQ(GetSyncedActFrame(&head, &ornament, 0, 2, 1000, frame), &ornament.GetMotion(0, 10));
    EXPECT_EQ(frame, 10);

    frame = -1;
    EXPECT_EQ(GetSyncedActFrame(&ornament, &head, 0, 2, 1000, frame), nullptr);
    Load(ornament, 10);
    // 10 frames can't be shared out evenly among 3. A refused call leaves `frame` as it was.
    EXPECT_EQ(GetSyncedActFrame(&head, &ornament, 0, 2, 1000, frame), nullptr);
    EXPECT_EQ(GetSyncedActFrame(nullptr, &ornament, 0, 2, 1000, frame), nullptr);
    EXPECT_EQ(frame, -1);
}
