/*
 * Draws the team scores and the hourly age rating into an offscreen window and checks single
 * pixels of the result. The images are written into a temporary client folder, in plain colours
 * that tell which digit or sign was drawn at a place. Service type, scores, overlay settings and
 * loaded textures are global, so the score test resets them at its end. The notice depends on the
 * time of day, which the test moves forward with its own clock.
 */
#include "render/overlays.h"

#include <gtest/gtest.h>

#include "core/res_mgr.h"
#include "core/resource_types.h"
#include "core/service.h"
#include "render/distortion.h"
#include "render/texture.h"
#include "sample/writers/sprite_writer.h"
#include "tests/support/client_folder.h"
#include "tests/support/offscreen_window.h"
#include "tests/support/test_clock.h"

namespace {

// The red part grows by 0x18 = 24 per digit, much more than the tolerance of 8 in the comparison.
// Digit 7 gives 0xc000ff. Even digit 0 differs from the black background.
std::uint32_t DigitColor(int digit) { return static_cast<std::uint32_t>(0x18 * (digit + 1)) << 16 | 0xff; }

// Writes a sprite with the ten digits. Each one is a square of its own colour.
void WriteDigits(TempClientFolder& folder) {
    SpriteSheet sheet;
    ActionFile actions;
    for (int digit = 0; digit < 10; ++digit) {
        // Palette index 0 stays unused, so each digit has the index one above it.
        sheet.colors[digit + 1] = DigitColor(digit);
        sheet.images.push_back({8, 8, std::vector<std::uint8_t>(64, static_cast<std::uint8_t>(digit + 1))});
        // The number of the action is the digit that it shows.
        actions.actions.push_back({{{{.image = digit, .width = 8, .height = 8}}}});
    }
    folder.Write("sprite\\이팩트\\RankFont.spr", WriteSpriteSheet(sheet));
    folder.Write("sprite\\이팩트\\RankFont.act", WriteActions(actions));
}

}  // namespace

TEST(ScoreBoard, ShowsBothTeams) {
    TempClientFolder folder;
    RegisterResourceTypes();
    WriteDigits(folder);
    const Picture icon{4, 4, std::vector<std::uint32_t>(16, 0xff00ff00)};
    folder.Write("texture\\effect\\사자(A).bmp", WriteBmp(icon));
    folder.Write("texture\\effect\\독수리(B).bmp", WriteBmp(icon));
    OffscreenWindow screen(640, 480);
    // Only the Korean edition shows the age rating each hour, which would cover a part of the frame.
    g_serviceType = kEnglishService;
    g_overlays.isTeamMap = true;

    // Draws one frame and returns five pixels: both digits of the first team, both digits of the
    // second one and the sign. The digits are 32 pixels apart and the rows 58.
    const auto draw = [&screen](int scoreA, int scoreB) {
        g_teamScoreA = scoreA;
        g_teamScoreB = scoreB;
        g_renderer->Clear(true);
        g_renderer->DrawOverlays();
        const auto picture = screen.ReadPixels();
        std::vector<std::uint32_t> pixels;
        for (const int y : {50, 108}) {
            for (const int x : {640 - 207, 640 - 207 + 32}) pixels.push_back(picture[y * 640 + x]);
        }
        pixels.push_back(picture[50 * 640 + 640 - 256]);  // The sign of the first team.
        return pixels;
    };
    const auto expect = [](const std::vector<std::uint32_t>& pixels, std::vector<std::uint32_t> expected) {
        for (std::size_t i = 0; i < expected.size(); ++i)
            EXPECT_TRUE(AreColorsSimilar(pixels[i], expected[i], 8)) << i << ": " << std::hex << pixels[i];
    };
    // Both scores get as many places as the longer one needs, so 7 is shown as 07 beside 12.
    expect(draw(7, 12), {DigitColor(0), DigitColor(7), DigitColor(1), DigitColor(2), 0x00cd00});
    // With two scores below ten, the second place stays empty.
    expect(draw(7, 3), {DigitColor(7), 0, DigitColor(3), 0, 0x00cd00});
    // There are at most two places, so 107 is shown as 07.
    expect(draw(107, 3), {DigitColor(0), DigitColor(7), DigitColor(0), DigitColor(3), 0x00cd00});
    // One negative score hides the whole board, including the sign.
    expect(draw(-1, 3), {0, 0, 0, 0, 0});
    // A missing image would be reported here, even if the checked pixels happened to be right.
    EXPECT_TRUE(TempClientFolder::Errors().empty());

    // Everything that is drawn over the frame must be distorted with it.
    g_overlays.screenEffects = true;
    g_screenDistortion = {};
    g_screenDistortion.Start(ScreenDistortion::kTear, 1);
    for (int i = 0; i < 4; ++i) draw(7, 3);
    draw(7, 3);
    EXPECT_TRUE(AreColorsSimilar(screen.Pixel(640 - 207, 42), DigitColor(7), 8))
        << "row 50 is repeated in the rows above it";
    g_screenDistortion.Stop();

    g_overlays = {};
    g_teamScoreA = g_teamScoreB = -1;
    g_serviceType = kKoreanService;
    // The images came from the temporary folder, and later tests must not find them in the caches.
    g_texMgr.Clear();
    GetResMgr()->Clear();
}

// In the Korean edition, the age rating of the game is shown at each full hour.
TEST(AgeRatingNotice, ComesAndGoesWithTheHour) {
    TempClientFolder folder;
    RegisterResourceTypes();
    folder.Write("texture\\유저인터페이스\\T_GameGrade.tga",
                 WriteTga({4, 4, std::vector<std::uint32_t>(16, 0xffffffff)}));
    OffscreenWindow screen(640, 480);
    const TestClock clock{0};
    const platform::LocalTime now = platform::Now();
    // At 14:59:30, this is 30 seconds, or 30000 ms. It is at least 1000, so the moment one second
    // before the hour doesn't become negative.
    const int untilHour = (3600 - now.minute * 60 - now.second) * 1000;
    // The order matters. The notice begins only at the full hour, so it is visible after 9 seconds
    // because the moment 0 came before.
    constexpr struct {
        int seconds;  // The time since the full hour.
        bool isSeen;
    } kMoments[] = {{-1, false}, {0, true}, {9, true}, {10, false}, {1800, false}, {3600, true}};
    for (const auto& [seconds, isSeen] : kMoments) {
        TestClock::now = static_cast<std::uint32_t>(untilHour + seconds * 1000);
        constexpr int kFading = 250;  // In frames.
        // The notice fades by one step per frame, not by time. Its highest alpha is 220, so 250
        // frames at the same moment are enough to complete a fade in either direction.
        for (int i = 0; i < kFading; ++i) {
            g_renderer->Clear(true);
            g_renderer->DrawOverlays();
        }
        EXPECT_EQ(screen.Pixel(640 - 240, 100) != 0, isSeen) << seconds;
    }
    g_texMgr.Clear();
}
