/*
 * Plays short sounds through a set of OpenAL sources made in advance, and one piece of music
 * beside them. `SoundDevice::Open` opens the output before it adds voices, because sources can
 * only be made once the output's context is current. To play a sound, a voice is found, filled
 * with a copy of the samples, set up and started. If the sound server hasn't answered within two
 * seconds, the caller gets a device that refuses sounds and music, and whose `ShouldReopen` tells
 * when to try again.
 */
#include "platform/sound.h"

#include <al.h>
#include <alc.h>
#include <alext.h>

#include <algorithm>

#include "platform/music_stream.h"
#include "platform/reverb.h"
#include "platform/sound_buffer.h"
#include "platform/sound_file.h"
#include "platform/sound_output.h"

namespace platform {
namespace {

// Plays one sound at a time. The buffer holds a copy, so the sound itself may be deleted meanwhile.
struct Voice {
    ALuint source = 0;
    ALuint buffer = 0;
    // The sound continues silently, because a crack would be heard if it stopped abruptly.
    bool isSilenced = false;

    // A source that has never played counts as free, and so does one that has ended. A silenced
    // voice that still runs doesn't.
    bool IsFree() const {
        ALint state = 0;
        alGetSourcei(source, AL_SOURCE_STATE, &state);
        return state != AL_PLAYING;
    }
    void Load(const SoundData& sound, bool isPlaced) {
        // OpenAL doesn't refill a buffer that is attached to a source, nor detach one from a
        // source that plays. So the source is stopped, then emptied, and gets its buffer back once
        // that is filled.
        alSourceStop(source);
        alSourcei(source, AL_BUFFER, 0);
        FillBuffer(buffer, sound.samples, sound.channels, sound.rate, isPlaced);
        alSourcei(source, AL_BUFFER, static_cast<ALint>(buffer));
        // If this stayed set, `FindVoice` could cut off the new sound.
        isSilenced = false;
    }
};

class OpenAlDevice final : public SoundDevice {
public:
    explicit OpenAlDevice(std::unique_ptr<SoundOutput> output) : m_output(std::move(output)) {}
    ~OpenAlDevice() override {
        // A source has to go before its buffer, because OpenAL doesn't delete a buffer in use.
        // This runs before the members are destroyed, so the context still exists.
        for (const Voice& voice : m_voices) {
            alDeleteSources(1, &voice.source);
            alDeleteBuffers(1, &voice.buffer);
        }
    }

    void AddVoices(int count) {
        // Clears an older error, which would look like a failure of the first source.
        alGetError();
        for (int i = 0; i < count; ++i) {
            Voice voice;
            alGenSources(1, &voice.source);
            if (alGetError() != AL_NO_ERROR) return;  // The device has no more voices.
            alGenBuffers(1, &voice.buffer);
            // With a factor of 0, distance has no effect on the volume.
            alSourcef(voice.source, AL_ROLLOFF_FACTOR, 0);
            m_voices.push_back(voice);
        }
    }

    bool ShouldReopen() override { return m_output->ShouldReopen(); }
    bool Play(const SoundData& sound, float volume) override { return Start(sound, volume, AL_FALSE, {}); }
    bool Play(const SoundData& sound, const SoundPosition& place, float volume) override {
        return Start(sound, volume, AL_TRUE, place);
    }
    // The voices run on unheard until they end or `FindVoice` takes one. `Start` sets the volume
    // anew, so they don't stay mute. Music isn't affected.
    void StopAll() override {
        for (Voice& voice : m_voices) {
            alSourcef(voice.source, AL_GAIN, 0);
            voice.isSilenced = true;
        }
    }

    // In the game, z points ahead of the listener. In OpenAL, it points behind.
    void SetListener(float facingX, float facingY, float facingZ) override {
        // The first three numbers are the direction, the others point up. Facing (0, 0, 1) in the
        // game becomes (0, 0, -1).
        const float orientation[] = {facingX, facingY, -facingZ, 0, 1, 0};
        alListenerfv(AL_ORIENTATION, orientation);
    }
    bool SetReverb(int type) override { return m_reverb.Set(type); }

    bool OpenMusic(std::string_view name, float volume, int loops) override {
        // The old piece is closed first, so no music is open if the new one fails.
        CloseMusic();
        m_music = MusicStream::Open(name, volume, loops);
        return m_music != nullptr;
    }
    void CloseMusic() override {
        if (m_music) m_music->FadeOutAndStop();
        // Keeps the piece alive while it fades, and leaves `m_music` null, so that the other
        // methods no longer reach it. Only one piece is kept: the next call destroys it.
        m_endingMusic = std::move(m_music);
    }
    void PauseMusic(bool pause) override {
        if (m_music) m_music->Pause(pause);
    }
    void SetMusicVolume(float volume) override {
        if (m_music) m_music->SetVolume(volume);
    }
    bool IsMusicDone() const override { return m_music && m_music->IsDone(); }

private:
    bool Start(const SoundData& sound, float volume, ALint placed, const SoundPosition& place) {
        if (sound.samples.empty()) return false;
        Voice* const voice = FindVoice();
        if (voice == nullptr) return false;
        voice->Load(sound, placed == AL_TRUE);
        // Everything is set before the start, or the sound would begin with the volume, place and
        // echo of the voice's last one.
        alSourcef(voice->source, AL_GAIN, volume);
        alSourcei(voice->source, AL_SOURCE_SPATIALIZE_SOFT, placed);
        alSource3f(voice->source, AL_POSITION, place.x, place.y, -place.z);
        m_reverb.Connect(voice->source, place.echo);
        alSourcePlay(voice->source);
        return true;
    }
    // Prefers a voice that has ended to one that is silenced but still runs. If all of them play
    // and none is silenced, the result is null and the new sound is dropped.
    Voice* FindVoice() {
        auto voice = std::ranges::find_if(m_voices, &Voice::IsFree);
        if (voice == m_voices.end()) voice = std::ranges::find_if(m_voices, &Voice::isSilenced);
        return voice == m_voices.end() ? nullptr : &*voice;
    }

    // Members are destroyed in reverse order, so the output is closed last.
    std::unique_ptr<SoundOutput> m_output;
    Reverb m_reverb;
    std::vector<Voice> m_voices;
    std::unique_ptr<MusicStream> m_music, m_endingMusic;
};

// Used while the sound server doesn't respond. Each call of OpenAL would wait for the server.
class UnavailableDevice final : public SoundDevice {
public:
    // Asks without waiting. This is also true if the search ended without a device, because `Open`
    // can then use the silent output.
    bool ShouldReopen() override { return SoundOutput::IsReady({}); }
    bool Play(const SoundData&, float) override { return false; }
    bool Play(const SoundData&, const SoundPosition&, float) override { return false; }
    void StopAll() override {}
    void SetListener(float, float, float) override {}
    bool SetReverb(int) override { return false; }
    bool OpenMusic(std::string_view, float, int) override { return false; }
    void CloseMusic() override {}
    void PauseMusic(bool) override {}
    void SetMusicVolume(float) override {}
    bool IsMusicDone() const override { return false; }
};

}  // namespace

std::unique_ptr<SoundDevice> SoundDevice::Open(int rate, int voices) {
    constexpr std::chrono::seconds kTimeout{2};
    // Opening the output waits for the search to end, so it isn't tried while the server hangs.
    if (!SoundOutput::IsReady(kTimeout)) return std::make_unique<UnavailableDevice>();
    auto output = SoundOutput::Open(rate);
    if (!output) return nullptr;
    auto device = std::make_unique<OpenAlDevice>(std::move(output));
    device->AddVoices(voices);
    return device;
}

}  // namespace platform
