// Plays a piece of music. A thread decodes it shortly before it is heard. Only for platform/.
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
    // Starts to play. Returns null if the file can't be read or no sound device is open.
    static std::unique_ptr<MusicStream> Open(std::string_view name, float volume, int loops);
    static std::unique_ptr<MusicStream> Open(std::unique_ptr<SoundReader> sound, float volume, int loops);
    ~MusicStream();

    // Fades out quickly and then stops. Returns at once. Without the fading, a crack would be heard.
    void FadeOutAndStop();
    void Pause(bool pause);
    void SetVolume(float volume);
    bool IsDone() const;
    // Returns how much was heard, in milliseconds. Returns nothing while no music plays.
    std::optional<std::uint32_t> GetPlayPosition() const;

private:
    MusicStream() = default;
    void Run();
    void Refill();
    std::size_t Decode();

    std::unique_ptr<SoundReader> m_sound;
    std::vector<std::int16_t> m_part;
    std::vector<ALuint> m_free;  // Buffers that have to be filled.
    std::array<ALuint, 4> m_buffers{};
    ALuint m_source = 0;

    mutable std::mutex m_lock;  // Protects the source's state and the fields below.
    std::condition_variable m_wake;
    std::uint64_t m_heardFrames = 0;  // Frames in the buffers that were played completely.
    int m_loops = 0;                  // How often the music still plays, including this time. 0 for ever.
    bool m_ended = false;             // Everything is decoded.
    bool m_paused = false;
    bool m_done = false;
    bool m_stop = false;
    std::thread m_thread;
};

}  // namespace platform
