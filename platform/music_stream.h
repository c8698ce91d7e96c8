// For platform/ itself: a piece of music that a thread decodes just ahead of what is heard.
#pragma once

#include <al.h>

#include <array>
#include <condition_variable>
#include <memory>
#include <mutex>
#include <optional>
#include <string_view>
#include <thread>
#include <vector>

#include "platform/sound_file.h"

namespace platform {

class MusicStream {
public:
    // Starts to play. Null when the file can't be read, and without a sound device.
    static std::unique_ptr<MusicStream> Open(std::string_view name, float volume, int loops);
    static std::unique_ptr<MusicStream> Open(std::unique_ptr<SoundReader> sound, float volume, int loops);
    ~MusicStream();

    // Sinks into silence and stops, without being waited for: a wave that is cut off in its middle cracks.
    void End();
    void Pause(bool pause);
    void SetVolume(float volume);
    bool IsDone() const;
    std::optional<std::uint32_t> Time()
        const;  // how much was heard, in milliseconds; none while it stands still

private:
    MusicStream() = default;
    void Run();
    void Refill();
    std::size_t Decode();

    std::unique_ptr<SoundReader> m_sound;
    std::vector<std::int16_t> m_part;
    std::vector<ALuint> m_free;  // buffers that wait for sound
    std::array<ALuint, 4> m_buffers{};
    ALuint m_source = 0;

    mutable std::mutex m_lock;  // guards the source's state and what follows
    std::condition_variable m_wake;
    std::uint64_t m_heardFrames = 0;  // of the buffers that are played
    int m_loops = 0;                  // still to play, this one included; 0 for ever
    bool m_ended = false;             // everything is decoded
    bool m_paused = false;
    bool m_done = false;
    bool m_stop = false;
    std::thread m_thread;
};

}  // namespace platform
