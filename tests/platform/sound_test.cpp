/*
 * Plays generated tones through platform::SoundDevice and measures what comes out. Tone makes the
 * samples, Write stores them as a sound file, and Loudness turns captured output into one number
 * per ear. With capture on, sound advances as the test calls CaptureSound, so positions can be
 * counted in frames. Music also needs real pauses, because another thread loads it. The last test
 * runs without capture and waits in real time.
 */
#include "platform/sound.h"

#include <gtest/gtest.h>
#include <sndfile.h>

#include <chrono>
#include <cmath>
#include <functional>
#include <numbers>
#include <thread>

#include "platform/files.h"
#include "platform/sound_file.h"
#include "tests/support/temp_folder.h"

namespace {

constexpr int kRate = 22050;

// Makes a 440 Hz sine wave with a peak of 16000. The channels are interleaved and equal: i /
// channels is the frame, so in stereo the samples 4 and 5 both belong to frame 2.
std::vector<std::int16_t> Tone(double seconds, int channels = 1) {
    std::vector<std::int16_t> samples(static_cast<std::size_t>(seconds * kRate) * channels);
    for (std::size_t i = 0; i < samples.size(); ++i) {
        const double time = static_cast<double>(i / channels) / kRate;
        samples[i] = static_cast<std::int16_t>(16000 * std::sin(2 * std::numbers::pi * 440 * time));
    }
    return samples;
}

// Returns the loudness for the left ear (0) or the right one (1).
double Loudness(const std::vector<std::int16_t>& heard, int ear, int channels = 2) {
    // Takes the root of the mean square. An ear owns only one in `channels` values, so the sum is
    // multiplied by `channels` before it is divided by the full size. A sine wave with a peak of
    // 16000 gives 16000 / sqrt(2), about 11314. `heard` must not be empty, or this divides zero by
    // zero.
    double sum = 0;
    for (std::size_t i = ear; i < heard.size(); i += channels) sum += double{1} * heard[i] * heard[i];
    return std::sqrt(sum * channels / static_cast<double>(heard.size()));
}

class SoundFolder : public testing::Test {
protected:
    void Write(const std::string& name, int format, const std::vector<std::int16_t>& samples,
               int channels = 1) {
        SF_INFO info{};
        info.samplerate = kRate;
        info.channels = channels;
        info.format = format;
        SNDFILE* file = sf_open((m_folder.Path() + "/" + name).c_str(), SFM_WRITE, &info);
        ASSERT_NE(file, nullptr) << name;
        // This call counts single samples, not frames, so the size must be a multiple of the
        // number of channels.
        sf_write_short(file, samples.data(), static_cast<sf_count_t>(samples.size()));
        sf_close(file);
    }
    TempFolder m_folder;
};

// A sound device whose output goes to the test.
class CapturedSound : public SoundFolder {
protected:
    // Capture must be on before the device opens, and TearDown closes the device before it turns
    // capture off. The device gets two voices, on which the test for dropped sounds relies.
    void SetUp() override {
        platform::SetSoundCapture(true);
        m_device = platform::SoundDevice::Open(kRate, 2);
        ASSERT_NE(m_device, nullptr);
    }
    void TearDown() override {
        m_device.reset();
        platform::SetSoundCapture(false);
    }
    std::unique_ptr<platform::SoundDevice> m_device;
    platform::SoundData m_tone{kRate, 1, Tone(1)};
};

}  // namespace

TEST_F(SoundFolder, DecodesEveryFormat) {
    const struct {
        const char* name;
        int format, channels;
    } files[] = {
        {"pcm.wav", SF_FORMAT_WAV | SF_FORMAT_PCM_16, 1},
        {"bytes.wav", SF_FORMAT_WAV | SF_FORMAT_PCM_U8, 2},
        {"ima.wav", SF_FORMAT_WAV | SF_FORMAT_IMA_ADPCM, 1},
        {"ms.wav", SF_FORMAT_WAV | SF_FORMAT_MS_ADPCM, 2},
        {"a.ogg", SF_FORMAT_OGG | SF_FORMAT_VORBIS, 2},
        {"a.mp3", SF_FORMAT_MPEG | SF_FORMAT_MPEG_LAYER_III, 1},
        {"six.wav", SF_FORMAT_WAV | SF_FORMAT_PCM_16, 6},
    };
    // Sound with more than two channels must come out as stereo, so six become two. The length may
    // differ by 3000 frames, about 0.14 seconds, because compressed formats store whole blocks and
    // can add silence.
    for (const auto& f : files) {
        SCOPED_TRACE(f.name);
        Write(f.name, f.format, Tone(1, f.channels), f.channels);
        const auto bytes = platform::ReadWholeFile(f.name);
        ASSERT_TRUE(bytes);
        platform::SoundData sound;
        ASSERT_TRUE(platform::DecodeSound(*bytes, sound));
        EXPECT_EQ(sound.rate, kRate);
        EXPECT_EQ(sound.channels, std::min(f.channels, 2));
        EXPECT_NEAR(static_cast<double>(sound.samples.size()) / sound.channels, kRate, 3000);
        EXPECT_NEAR(Loudness(sound.samples, 0, sound.channels), 16000 / std::numbers::sqrt2, 800);
    }
    // The sample put in here shows that a failed decoding clears old content.
    platform::SoundData sound{kRate, 1, {1}};
    EXPECT_FALSE(platform::DecodeSound(std::vector<std::uint8_t>(100, 'x'), sound));
    EXPECT_TRUE(sound.samples.empty());
    const auto whole = platform::ReadWholeFile("ima.wav");
    for (std::size_t size = 0; size < whole->size(); size += 9)  // A truncated file must do no harm.
        platform::DecodeSound({whole->data(), size}, sound);
}

TEST_F(CapturedSound, PlaysAtItsVolumeAndPosition) {
    m_device->SetListener(0, 0, 1);
    // Without a place, the sound plays equally on both sides. The first 2000 frames are skipped so
    // that the start of the sound isn't measured, and 2000 more are taken after StopAll so that
    // its end doesn't reach the next measurement. The tone has 22050 frames, so it lasts through
    // the 6000 used here.
    const auto play = [this](std::optional<platform::SoundPosition> place, float volume) {
        EXPECT_TRUE(place ? m_device->Play(m_tone, *place, volume) : m_device->Play(m_tone, volume));
        platform::CaptureSound(2000);
        const auto heard = platform::CaptureSound(4000);
        m_device->StopAll();
        platform::CaptureSound(2000);
        return std::pair(Loudness(heard, 0), Loudness(heard, 1));
    };
    const auto [left, right] = play({}, 1);
    EXPECT_GT(left, 5000);
    EXPECT_NEAR(left, right, 50);
    // Volume scales the samples linearly: a quarter of the volume gives a quarter of the loudness.
    EXPECT_NEAR(play({}, 0.25f).first, left / 4, 50);

    // The listener looks along the third axis, so a sound on the positive first axis is on the
    // right.
    const auto beside = play(platform::SoundPosition{50, 0, 0}, 1);
    EXPECT_GT(beside.second, beside.first * 2);
    const auto ahead = play(platform::SoundPosition{0, 0, 50}, 1);
    EXPECT_NEAR(ahead.first, ahead.second, 50);
    m_device->SetListener(1, 0, 0);  // The listener turns to the right, so the sound is on the left now.
    const auto turned = play(platform::SoundPosition{0, 0, 50}, 1);
    EXPECT_GT(turned.first, turned.second * 2);
}

// A sound that stops in the middle of a wave ends with a cracking noise.
TEST_F(CapturedSound, EndsWithoutACrack) {
    Write("a.ogg", SF_FORMAT_OGG | SF_FORMAT_VORBIS, Tone(1, 2), 2);
    const auto largestStep = [](const std::vector<std::int16_t>& heard) {
        int largest = 0;
        // The output is stereo, so i - 2 is the previous sample of the same ear.
        for (std::size_t i = 2; i < heard.size(); ++i)
            largest = std::max(largest, std::abs(heard[i] - heard[i - 2]));
        return largest;
    };
    for (const bool isMusic : {false, true}) {
        SCOPED_TRACE(isMusic);
        EXPECT_TRUE(isMusic ? m_device->OpenMusic("a.ogg", 1, 1) : m_device->Play(m_tone, 1));
        const int usual = largestStep(platform::CaptureSound(1000));
        // At full level, a 440 Hz wave changes by at most about 16000 * 2 * pi * 440 / 22050 =
        // 2006 per frame. A cut at its peak would be a step of 16000, eight times as much.
        EXPECT_GT(usual, 1000);
        isMusic ? m_device->CloseMusic() : m_device->StopAll();
        std::vector<std::int16_t> last;
        // Collects half a second in pieces of 10 ms. Music gets real time between the pieces, so
        // that its thread can work on the ending. The pieces are joined before they are measured,
        // so a step from one piece to the next counts too.
        for (int i = 0; i < 50; ++i) {
            const auto next = platform::CaptureSound(kRate / 100);
            last.insert(last.end(), next.begin(), next.end());
            std::this_thread::sleep_for(std::chrono::milliseconds(isMusic ? 10 : 0));
        }
        EXPECT_LE(largestStep(last), usual * 1.2);
        EXPECT_LT(Loudness(platform::CaptureSound(1000), 0), 2);
    }
}

TEST_F(CapturedSound, MonoIsAsLoudAsStereo) {
    // The sound lasts 0.2 seconds, or 4410 frames. The measurement ends at frame 3000, while it
    // still plays, and the last capture takes 11025 frames more, so it is over before the next
    // call.
    const auto hear = [this](int channels, const std::function<bool(const platform::SoundData&)>& play) {
        EXPECT_TRUE(play({kRate, channels, Tone(0.2, channels)}));
        platform::CaptureSound(1000);
        const double loudness = Loudness(platform::CaptureSound(2000), 0);
        platform::CaptureSound(kRate / 2);
        return loudness;
    };
    const auto plain = [this](const platform::SoundData& sound) { return m_device->Play(sound, 1); };
    const auto ahead = [this](const platform::SoundData& sound) {
        return m_device->Play(sound, platform::SoundPosition{0, 0, 30}, 1);
    };
    EXPECT_NEAR(hear(1, plain) / hear(2, plain), 1, 0.02);
    EXPECT_NEAR(hear(1, ahead) / hear(2, ahead), 1, 0.02);
}

TEST_F(CapturedSound, OnlyAnEchoOutlivesItsSound) {
    // A preset that doesn't exist is refused.
    EXPECT_FALSE(m_device->SetReverb(99));
    ASSERT_TRUE(m_device->SetReverb(8));  // The echo of a cave.
    for (const float echo : {0.0f, 1.0f}) {
        ASSERT_TRUE(m_device->Play(m_tone, platform::SoundPosition{0, 0, 1, echo}, 1));
        // Goes 2000 frames past the end of the tone, so what is heard afterwards can only be its
        // echo.
        platform::CaptureSound(kRate + 2000);
        EXPECT_EQ(Loudness(platform::CaptureSound(2000), 0) > 10, echo > 0);
    }
}

TEST_F(CapturedSound, DropsSoundsWithoutAFreeVoice) {
    EXPECT_TRUE(m_device->Play(m_tone, 1));
    EXPECT_TRUE(m_device->Play(m_tone, 1));
    EXPECT_FALSE(m_device->Play(m_tone, 1));
    platform::CaptureSound(kRate + 2000);
    EXPECT_TRUE(m_device->Play(m_tone, 1)) << "the first two sounds have ended, so there is a free voice";
    EXPECT_FALSE(m_device->Play({}, 1)) << "an empty sound can't be played";
}

TEST_F(CapturedSound, RepeatsMusicAsOftenAsRequested) {
    Write("a.ogg", SF_FORMAT_OGG | SF_FORMAT_VORBIS, Tone(0.5, 2), 2);
    EXPECT_FALSE(m_device->OpenMusic("missing.mp3", 1, 1));
    // Music that couldn't be opened doesn't count as done. The same holds after CloseMusic below.
    EXPECT_FALSE(m_device->IsMusicDone());
    ASSERT_TRUE(m_device->OpenMusic("a.ogg", 1, 3));

    // Returns the loudness of the next tenth of a second. Waits first, because another thread has to load
    // this part of the music.
    const auto hear = [] {
        std::this_thread::sleep_for(std::chrono::milliseconds(60));
        return Loudness(platform::CaptureSound(kRate / 10), 0);
    };
    EXPECT_GT(hear(), 3000);
    m_device->PauseMusic(true);
    // This tenth may still hold the end of the sound from before the pause, so only the next one
    // is measured.
    hear();
    EXPECT_LT(hear(), 10);
    m_device->PauseMusic(false);
    m_device->SetMusicVolume(0);
    hear();
    EXPECT_LT(hear(), 10);
    m_device->SetMusicVolume(1);
    // Three tenths of the music have passed already: one was heard before the pause, and two ran
    // at volume 0. The paused ones don't count. Three rounds of 0.5 seconds make 15 tenths in all.
    int tenths = 3;
    while (!m_device->IsMusicDone() && tenths < 40) tenths += hear() > 1000;
    EXPECT_NEAR(tenths, 15, 2);
    m_device->CloseMusic();
    EXPECT_FALSE(m_device->IsMusicDone());
}

TEST(Sound, EndsWithoutASoundCard) {
    // The device has a single voice, so a second Play succeeds only after the first sound has
    // ended.
    const auto device = platform::SoundDevice::Open(kRate, 1);
    ASSERT_NE(device, nullptr) << "the device also works without a sound card";
    const platform::SoundData blip{kRate, 1, Tone(0.05)};
    ASSERT_TRUE(device->Play(blip, 0));
    bool isFree = false;
    // Tries for up to two seconds, although the sound lasts only 0.05. The voice becomes free only
    // if the device lets time pass on its own, as nobody captures here.
    for (int i = 0; i < 100 && !isFree; ++i) {
        std::this_thread::sleep_for(std::chrono::milliseconds(20));
        isFree = device->Play(blip, 0);
    }
    EXPECT_TRUE(isFree);
}
