/*
 * Writes small generated movies into a temporary folder, opens them with platform::Movie and
 * checks which frame is shown when. The tests move TestClock by hand, so the frame times are exact
 * and nothing has to wait. With a sound device, the captured sound drives the movie instead of the
 * clock. Other tests check that damaged files and very large frames are refused with a null
 * pointer.
 */
#include "platform/movie.h"

#include <gtest/gtest.h>

#include <algorithm>

#include "platform/graphics.h"
#include "platform/sound.h"
#include "tests/support/small_movie.h"
#include "tests/support/temp_folder.h"
#include "tests/support/test_clock.h"

namespace {

constexpr std::uint32_t kRed = 0xff0000, kGreen = 0x00ff00, kBlue = 0x0000ff;

class MovieTest : public testing::Test {
protected:
    std::unique_ptr<platform::Movie> Open(const std::string& bytes) {
        platform::WriteWholeFile("movie.bik", bytes);
        return platform::Movie::Open("movie.bik", 1);
    }
    // The mask drops the top byte, so the result compares directly with the colours above.
    static std::uint32_t Color(platform::Movie& movie) {
        return movie.GetFrameTexture().GetColor(9, 9) & 0xffffff;
    }

    TempFolder m_folder;
    TestClock m_clock{5000};
};

}  // namespace

TEST_F(MovieTest, ShowsEachFrameAtItsTime) {
    const auto movie = Open(SmallMovie{{kRed, kGreen, kBlue}}.Write());
    ASSERT_NE(movie, nullptr);
    // Each frame lasts 100 ms: red is still there at 99, green starts at 100, and blue ends just
    // before 300.
    for (const auto& [time, color] : {std::pair{0u, kRed}, {99, kRed}, {100, kGreen}, {299, kBlue}}) {
        TestClock::now = 5000 + time;
        EXPECT_TRUE(movie->Step()) << time;
        EXPECT_EQ(Color(*movie), color) << time;
    }
    TestClock::now = 5300;
    EXPECT_FALSE(movie->Step());
    EXPECT_EQ(Color(*movie), kBlue) << "the last frame stays";

    // The rectangle holds edges, not a size. The picture is twice as wide as high, so 640 x 480
    // leaves room for 640 x 320, with (480 - 320) / 2 = 80 free rows above and below.
    EXPECT_EQ(movie->GetFittedRect(640, 480), (platform::Rect{0, 80, 640, 400}));
    EXPECT_EQ(movie->GetFittedRect(640, 100), (platform::Rect{220, 0, 420, 100}));
}

// Compressed frames take few bytes, even if they claim to be very large.
TEST_F(MovieTest, RefusesHugeFrames) {
    const auto packed = [](int side) {
        // The frames are written uncompressed, but the header is changed below to say that they are
        // run-length encoded. Their bytes are valid in that format, too.
        std::string bytes = SmallMovie{{0x010000, 0x010000}, false}.Write();
        // Skips the chunk's tag and its length, four bytes each, to reach the bitmap header. Width
        // is at 4, height at 8, depth at 14 and compression at 16. The loop replaces the two low
        // bytes, low byte first: 4000 becomes a0 0f.
        const std::size_t format = bytes.find("strf") + 8;
        constexpr int kDepth = 8, kRunLengths = 1;
        for (const auto& [at, value] : {std::pair{4, side}, {8, side}, {14, kDepth}, {16, kRunLengths}})
            bytes[format + at] = static_cast<char>(value),
                           bytes[format + at + 1] = static_cast<char>(value >> 8);
        return bytes;
    };
    // The limit lies between 16 million pixels (4000 x 4000) and 17.64 million (4200 x 4200).
    EXPECT_NE(Open(packed(4000)), nullptr);
    EXPECT_EQ(Open(packed(4200)), nullptr);
}

TEST_F(MovieTest, FollowsItsSound) {
    platform::SetSoundCapture(true);
    {
        // Capture has to be on before the device opens. The inner block destroys the movie first
        // and then the device, both before capture is turned off.
        const auto device = platform::SoundDevice::Open(SmallMovie::kSoundRate, 1);
        const auto movie = Open(SmallMovie{{kRed, kGreen, kBlue, kRed, kBlue}}.Write());
        ASSERT_NE(movie, nullptr);
        TestClock::now += 250;  // No sound was played yet, so the movie stays at its first frame.
        EXPECT_TRUE(movie->Step());
        EXPECT_EQ(Color(*movie), kRed);
        // A quarter of a second of sound takes the movie to 250 ms, which is inside the third
        // frame.
        const auto heard = platform::CaptureSound(SmallMovie::kSoundRate / 4);
        EXPECT_GT(*std::ranges::max_element(heard), 5000);
        EXPECT_TRUE(movie->Step());
        EXPECT_EQ(Color(*movie), kBlue);
    }
    platform::SetSoundCapture(false);
}

TEST_F(MovieTest, RefusesWhatItCantDecode) {
    EXPECT_EQ(platform::Movie::Open("missing.bik", 1), nullptr);
    const std::string whole = SmallMovie{{kRed, kGreen}}.Write();
    for (const std::string& bytes : {std::string(), std::string("BIKi"), whole.substr(0, 300)})
        EXPECT_EQ(Open(bytes), nullptr) << bytes.size();
    const auto movie = Open(whole.substr(0, whole.size() - 2000));
    ASSERT_NE(movie, nullptr) << "a truncated movie plays up to its end";
    EXPECT_TRUE(movie->Step());
}
