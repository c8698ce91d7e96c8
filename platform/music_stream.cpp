/*
 * Plays sound through an OpenAL source with a small set of buffers that are used again and again.
 * `Open` queues the first ones and starts a thread, in which `Run` calls `Refill` about every 50
 * ms to take back played buffers, fill them through `Decode` and queue them again. `Refill` needs
 * `m_lock`, except in `Open`, where the thread doesn't exist yet. The destructor ends the thread
 * before it deletes the source and the buffers.
 */
#include "platform/music_stream.h"

#include <alc.h>

#include <chrono>

#include "platform/sound_buffer.h"

namespace platform {

std::unique_ptr<MusicStream> MusicStream::Open(std::string_view name, float volume, int loops) {
    auto file = std::make_unique<SoundFile>();
    if (!file->Open(name)) return nullptr;
    return Open(std::move(file), volume, loops);
}

std::unique_ptr<MusicStream> MusicStream::Open(std::unique_ptr<SoundReader> sound, float volume, int loops) {
    if (alcGetCurrentContext() == nullptr) return nullptr;
    std::unique_ptr<MusicStream> music(new MusicStream);
    music->m_sound = std::move(sound);
    // Clears an older error, so that the check below sees only that of `alGenSources`.
    alGetError();
    alGenSources(1, &music->m_source);
    if (alGetError() != AL_NO_ERROR) return nullptr;
    alGenBuffers(static_cast<ALsizei>(music->m_buffers.size()), music->m_buffers.data());
    alSourcei(music->m_source, AL_SOURCE_RELATIVE, AL_TRUE);
    alSourcef(music->m_source, AL_GAIN, volume);
    music->m_free.assign(music->m_buffers.begin(), music->m_buffers.end());
    // Room for a tenth of a second: at 44100 Hz in stereo, 4410 * 2 = 8820 samples. Four such
    // buffers last 0.4 seconds, much longer than the wait between refills.
    music->m_part.resize(music->m_sound->Rate() / 10 * music->m_sound->Channels());
    music->m_loops = loops;
    music->Refill();
    music->m_thread = std::thread([stream = music.get()] { stream->Run(); });
    return music;
}

MusicStream::~MusicStream() {
    FadeOutAndStop();
    if (m_thread.joinable()) m_thread.join();
    // `Open` got no source, so there are no buffers either.
    if (m_source == 0) return;
    alSourceStop(m_source);
    alDeleteSources(1, &m_source);
    alDeleteBuffers(static_cast<ALsizei>(m_buffers.size()), m_buffers.data());
}

void MusicStream::FadeOutAndStop() {
    {
        const std::lock_guard lock(m_lock);
        m_stop = true;
    }
    m_wake.notify_one();
}

void MusicStream::Pause(bool pause) {
    const std::lock_guard lock(m_lock);
    if (m_paused == pause) return;
    m_paused = pause;
    // The source has nothing left to play, so only the flag changes.
    if (m_done) return;
    if (pause)
        alSourcePause(m_source);
    else
        alSourcePlay(m_source);
}

void MusicStream::SetVolume(float volume) { alSourcef(m_source, AL_GAIN, volume); }

bool MusicStream::IsDone() const {
    const std::lock_guard lock(m_lock);
    return m_done;
}

std::optional<std::uint32_t> MusicStream::GetPlayPosition() const {
    // Under the lock, no buffer can move from the queue to `m_heardFrames` between the reads.
    // 44100 heard frames and an offset of 2205 at 44100 Hz give 1050 ms.
    const std::lock_guard lock(m_lock);
    ALint state = 0, frames = 0;
    // `frames` counts from the first buffer in the source's queue, even if that buffer was already played.
    alGetSourcei(m_source, AL_SAMPLE_OFFSET, &frames);
    alGetSourcei(m_source, AL_SOURCE_STATE, &state);
    if (state != AL_PLAYING) return std::nullopt;
    return static_cast<std::uint32_t>((m_heardFrames + static_cast<std::uint64_t>(frames)) * 1000 /
                                      static_cast<std::uint64_t>(m_sound->Rate()));
}

void MusicStream::Run() {
    std::unique_lock lock(m_lock);
    while (!m_stop && !m_done) {
        Refill();
        // Releases the lock while waiting, so that `Pause` and the getters get their turn.
        m_wake.wait_for(lock, std::chrono::milliseconds(50), [this] { return m_stop; });
    }
    if (m_done || m_paused) return;
    constexpr int kSteps = 10;
    constexpr auto kStep = std::chrono::milliseconds(12);
    float volume = 0;
    alGetSourcef(m_source, AL_GAIN, &volume);
    // Goes from 90% of the volume down to 0 in 120 ms.
    for (int step = kSteps; step-- > 0; std::this_thread::sleep_for(kStep))
        alSourcef(m_source, AL_GAIN, volume * static_cast<float>(step) / kSteps);
    std::this_thread::sleep_for(4 * kStep);  // Wait until the last step is heard.
    alSourceStop(m_source);
}

void MusicStream::Refill() {
    ALint played = 0;
    alGetSourcei(m_source, AL_BUFFERS_PROCESSED, &played);
    for (; played > 0; --played) {
        ALuint buffer = 0;
        alSourceUnqueueBuffers(m_source, 1, &buffer);
        ALint bytes = 0;
        alGetBufferi(buffer, AL_SIZE, &bytes);
        m_heardFrames += static_cast<std::uint64_t>(bytes) / sizeof(std::int16_t) / 2;
        m_free.push_back(buffer);
    }
    while (!m_free.empty() && !m_ended) {
        const std::size_t samples = Decode();
        if (samples == 0) break;
        const ALuint buffer = m_free.back();
        m_free.pop_back();
        FillBuffer(buffer, std::span(m_part).first(samples), m_sound->Channels(), m_sound->Rate(), false);
        alSourceQueueBuffers(m_source, 1, &buffer);
    }
    // Nothing is queued any more, so the last decoded part was played, too.
    if (m_free.size() == m_buffers.size()) {
        m_done = true;
        return;
    }
    ALint state = 0;
    alGetSourcei(m_source, AL_SOURCE_STATE, &state);
    // Starts the music. Also starts it again if the source has stopped because it ran out of buffers.
    if (state != AL_PLAYING && !m_paused) alSourcePlay(m_source);
}

// Decodes the next part of the music. At the end, it begins again if the music has to be repeated.
std::size_t MusicStream::Decode() {
    std::size_t samples = m_sound->Read(m_part);
    if (samples > 0) return samples;
    if (m_loops != 1 && m_sound->Rewind()) {
        // 3 goes to 2 and then to 1, which allows no further rewind. 0 stays 0 and repeats as long
        // as `Rewind` succeeds.
        if (m_loops > 1) --m_loops;
        samples = m_sound->Read(m_part);
    }
    // A rewound sound that yields nothing also ends the music, even if it should repeat for ever.
    m_ended = samples == 0;
    return samples;
}

}  // namespace platform
