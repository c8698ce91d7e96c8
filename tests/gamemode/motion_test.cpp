// Movement must look smooth at every frame rate, and chat balloons must stay above their actors.
#include <cmath>

#include "tests/support/game_screen.h"
#include "world/actors/npc.h"
#include "world/view/view.h"

namespace {

// Draws a frame after this time.
void DrawAfter(GameScreen& game, int milliseconds) {
    TestClock::now += static_cast<std::uint32_t>(milliseconds);
    game.Mode().OnUpdate();
}

// The player walks ten cells to the east.
void BeginWalk(GameScreen& game) {
    game.Player().PlaceOn({5, 10});
    // The camera starts at rest above the player. Otherwise it would still be catching up, and the
    // ground would scroll for another reason than the walk.
    GetView()->JumpToTargets();
    game.Receive(PacketWriter(kTellPlayerWalk)
                     .U32(g_session.m_serverClock.Now())
                     .Bytes(PackCellPair({5, 10}, {15, 10})));
}

struct Point {
    float x = 0, y = 0;
};
// Uses the view of the last drawn frame, so the result is outdated after the next one. `rhw` is
// needed for the call but isn't used.
Point ProjectToScreen(const Vec3& place) {
    Point point;
    float rhw;
    g_renderer->ProjectPoint(place, GetView()->m_viewMatrix, point.x, point.y, rhw);
    return point;
}

}  // namespace

TEST(Motion, GroundScrollsEvenlyAtEveryFrameRate) {
    // Frame times are whole milliseconds, so a rate needs a mix: 8 + 8 + 9 = 25 for three frames
    // at 120 per second. The last row is uneven on purpose.
    const std::vector<int> kLengths[] = {
        {33, 33, 34},              // 30 frames per second.
        {17, 17, 16},              // 60 frames per second.
        {13, 13, 14},              // 75 frames per second.
        {8, 8, 9},                 // 120 frames per second.
        {7, 7, 7, 7, 7, 7, 7, 6},  // 144 frames per second.
        {8, 40, 16, 11, 33, 9, 25},
    };
    for (const auto& lengths : kLengths) {
        SCOPED_TRACE(lengths[0]);
        GameScreen game;
        BeginWalk(game);
        // Follows a fixed point of the world. The camera goes east with the player, so the point
        // moves to the left and `lastX - x` is positive.
        float lastX = ProjectToScreen({}).x, lastSpeed = 0;
        int pictures = 0;
        while (game.Player().m_state == kStateWalk) {
            const int length = lengths[pictures++ % lengths.size()];
            DrawAfter(game, length);
            const float x = ProjectToScreen({}).x, speed = (lastX - x) / static_cast<float>(length);
            const int cell = ConvertToCell(game.Player().m_pos.x, game.Player().m_pos.z).x;
            // Checks only cells 7 to 13, because the camera may speed up and slow down near the
            // ends of the walk.
            if (cell > 6 && cell < 14) {
                EXPECT_GT(speed, 0) << "frame " << pictures;
                // Dividing the larger by the smaller catches both a jump and a stop: from 0.10 to
                // 0.14 pixels per millisecond gives 1.4 and fails.
                EXPECT_LT(std::max(speed, lastSpeed) / std::min(speed, lastSpeed), 1.3f)
                    << "frame " << pictures;
            }
            lastX = x;
            lastSpeed = speed;
        }
    }
}

TEST(Motion, ChatBalloonStaysAboveItsSpeaker) {
    constexpr int kVoice = 7, kInnkeeper = 60;
    GameScreen game;
    CGameActor* unseen = GetWorld()->AddActor(MakeNpc(kInnkeeper));
    // This speaker is cloaked, but its balloon must still follow its position.
    unseen->AppearStanding({.id = kVoice, .job = kInnkeeper, .cell = {10, 10}, .option = kOptionCloaked});
    BeginWalk(game);
    for (CGameActor* speaker : {FindActor(kVoice), FindActor(GameScreen::kMe)})
        speaker->Windows().Say("hello");
    for (int picture = 0; picture < 60; ++picture) {
        // Turning the camera moves the standing speaker across the screen too, so its balloon has
        // to be placed anew.
        if (picture == 20) GetView()->AddTargetLongitude(90);
        // The frames last 7, 12 and 17 milliseconds in turn.
        DrawAfter(game, 7 + picture % 3 * 5);
        for (CGameActor* speaker : {FindActor(kVoice), FindActor(GameScreen::kMe)}) {
            const UIWindow* balloon = speaker->Windows().GetBalloon();
            // Compares the balloon's middle with the actor's position between cells. One pixel is
            // allowed for rounding.
            EXPECT_NEAR(balloon->X() + balloon->Width() / 2, ProjectToScreen(speaker->GetInterpolatedPos()).x,
                        1)
                << "frame " << picture << " of " << speaker->m_gid;
        }
    }
}
