/*
 * Plays wave files through g_soundMgr with capture switched on and judges the result by the
 * loudness of the samples read back. The fixture writes the files, starts the manager and resets
 * the global options afterwards, because the manager and the options outlive each test. Peak is
 * the common measure: it pulls sound from the capture, so each call also moves playback forward.
 * Effects are compared as ratios of peaks, while music is only checked for sound or silence.
 */
#include "render/sound_mgr.h"

#include <gtest/gtest.h>

#include <algorithm>

#include "core/res_mgr.h"
#include "core/resource_types.h"
#include "platform/clock.h"
#include "platform/sound.h"
#include "sample/writers/sound_writer.h"
#include "tests/support/client_folder.h"

namespace {

constexpr std::uint32_t kRate = 22050;

// Writes a sound file with one second of the loudest square wave.
std::string WavFile() {
    std::vector<std::int16_t> samples;
    // The sign changes every 20 samples, so a period has 40 samples. A block of 500 samples
    // therefore holds several full periods, and its peak doesn't depend on where the block starts.
    for (std::uint32_t i = 0; i < kRate; ++i) samples.push_back(i / 20 % 2 == 0 ? 32767 : -32767);
    return WriteWave(samples, kRate);
}

class SoundMgrTest : public testing::Test {
protected:
    void SetUp() override {
        RegisterResourceTypes();
        for (const char* name : {"data\\wav\\a.wav", "data\\wav\\버튼소리.wav", "bgm\\1.wav", "bgm\\2.wav"})
            ASSERT_TRUE(platform::WriteWholeFile(name, WavFile()));
        // Capture is switched on before Init and off after Shutdown, so it spans the manager's
        // whole life.
        platform::SetSoundCapture(true);
        g_soundMode = kSound2D;
        ASSERT_TRUE(g_soundMgr.Init({}));
    }
    // Tests leave the options changed and may already have shut the manager down, so Shutdown must
    // tolerate a second call.
    void TearDown() override {
        g_soundMgr.Shutdown();
        g_soundMgr.SetEffectVolume(100);
        g_soundMgr.SetBgmVolume(100);
        g_soundMode = kSoundOff;
        g_soundOn = true;
        g_buttonSoundOnly = false;
        GetResMgr()->Clear();
        platform::SetSoundCapture(false);
    }

    // Waits up to a second for silence, because music fades out.
    static bool IsSilentSoon() {
        for (int i = 0; i < 100 && Peak() > 0; ++i) platform::SleepMilliseconds(10);
        // The loop also ends when its time is up, so the peak is measured once more.
        return Peak() == 0;
    }
    // Returns the highest peak of the next samples.
    static double Peak() {
        // The first block is dropped because it may still contain sound from before the last
        // change.
        platform::CaptureSound(500);
        const auto samples = platform::CaptureSound(500);
        const int peak = *std::max_element(samples.begin(), samples.end());
        return peak > 4 ? peak : 0;  // Smaller peaks are noise from rounding.
    }
    // Plays a sound at the distance x on one axis and returns its peak. It then stops the sound
    // and drains what is left, so that the next measurement starts from silence.
    static double PeakOf(const char* name, float x, int maxDistance = 250, int fullVolumeDistance = 40,
                         float factor = 1) {
        PlayWave(name, x, 0, 0, maxDistance, fullVolumeDistance, factor);
        const double peak = Peak();
        g_soundMgr.StopAllSamples();
        platform::CaptureSound(1000);
        return peak;
    }

    TempClientFolder m_folder;
};

}  // namespace

TEST_F(SoundMgrTest, SoundsGrowFainterWithTheDistance) {
    for (const SoundMode mode : {kSound2D, kSound3D}) {
        g_soundMode = mode;
        // The reference is taken anew for each mode, so the two modes needn't be equally loud.
        const double full = PeakOf("a.wav", 30);
        EXPECT_GT(full, 10000);
        // Beyond the distance of full volume, the volume falls in inverse proportion: 40 / 80 =
        // 0.5. The factor 0.5 in the next check halves it again to 0.25.
        EXPECT_NEAR(PeakOf("a.wav", 80) / full, 0.5, 0.02);
        EXPECT_NEAR(PeakOf("a.wav", 80, 250, 40, 0.5f) / full, 0.25, 0.02);
        // The maximum distance itself already counts as too far.
        EXPECT_EQ(PeakOf("a.wav", 80, 80), 0) << "the sound is too far away";
        // The factor 9 would give 900, but the volume stops at 127, and 127 / 100 = 1.27.
        EXPECT_NEAR(PeakOf("a.wav", 10, 250, 40, 9) / full, 1.27, 0.02) << "the volume is limited";
        g_soundMgr.SetEffectVolume(50);
        g_soundMgr.Set3dVolume(50);
        EXPECT_NEAR(PeakOf("a.wav", 30) / full, 0.5, 0.02);
        g_soundMgr.SetEffectVolume(100);
        // TearDown doesn't reset this volume, and the next mode needs it for its reference.
        g_soundMgr.Set3dVolume(100);
    }
}

TEST_F(SoundMgrTest, TheOptionsSilenceSounds) {
    const char* button = "버튼소리.wav";
    g_buttonSoundOnly = true;
    EXPECT_EQ(PeakOf("a.wav", 0), 0);
    EXPECT_GT(PeakOf(button, 0), 0);
    g_soundOn = false;
    EXPECT_EQ(PeakOf(button, 0), 0);
    // Sound is switched on again, so that only the mode can cause the silence below.
    g_soundOn = true;
    g_soundMode = kSoundOff;
    EXPECT_EQ(PeakOf(button, 0), 0);
}

TEST_F(SoundMgrTest, SameMusicIsntRestarted) {
    const auto play = [](const char* name) {
        // The 1 plays the music once; the 0 used further down repeats it.
        g_soundMgr.PlayBgm(name, 1);
        return Peak() > 0;
    };
    EXPECT_TRUE(play("bgm\\1.wav"));
    g_soundMgr.SetBgmVolume(-5);
    EXPECT_EQ(g_soundMgr.GetBgmVolume(), 0);
    Peak();  // The new volume needs a moment to take effect, so the first samples are skipped.
    EXPECT_EQ(Peak(), 0);
    g_soundMgr.SetBgmVolume(200);
    EXPECT_EQ(g_soundMgr.GetBgmVolume(), 127);

    // Consumes the whole second of music. The end may be noticed a little later, hence the
    // polling.
    platform::CaptureSound(kRate);
    for (int i = 0; i < 100 && !g_soundMgr.IsBgmDone(); ++i) {
        platform::SleepMilliseconds(10);
        platform::CaptureSound(kRate / 10);
    }
    EXPECT_TRUE(g_soundMgr.IsBgmDone());
    EXPECT_FALSE(play("bgm\\1.wav")) << "the same music doesn't start again";
    g_soundMgr.PlayBgm("bgm\\1.wav", 0);
    EXPECT_GT(Peak(), 0) << "the same music starts again if it has to repeat from now on";
    EXPECT_TRUE(play("bgm\\2.wav"));
    g_soundMgr.StopBgm();
    EXPECT_TRUE(IsSilentSoon());
    EXPECT_TRUE(play("bgm\\2.wav")) << "stopped music starts again";
    // A missing file still ends the music that was playing, but it doesn't count as music that is
    // done.
    g_soundMgr.PlayBgm("bgm\\missing.mp3", 1);
    EXPECT_TRUE(IsSilentSoon());
    EXPECT_FALSE(g_soundMgr.IsBgmDone());
}

TEST_F(SoundMgrTest, ReportsAMissingSound) {
    PlayWave("missing.wav");
    const auto& errors = TempClientFolder::Errors();
    ASSERT_EQ(errors.size(), 1u);
    EXPECT_EQ(errors[0], "ResourceError : Can't find file missing.wav\n");
    g_soundMgr.Shutdown();
    EXPECT_EQ(PeakOf("a.wav", 0), 0) << "without a device, nothing is played";
}
