// The sound card: short sounds, plain or placed around the listener, and one piece of music.
#pragma once

#include <cstddef>
#include <cstdint>
#include <memory>
#include <string_view>
#include <vector>

namespace platform {

struct SoundData;

// Where a sound comes from. It does not grow fainter with the distance: that is the caller's rule.
struct SoundPlace {
    float x = 0, y = 0, z = 0;  // around the listener; z is ahead while the listener faces (0, 0, 1)
    float echo = 0;             // its share that the room throws back, from 0 to 1
};

// Volumes go from 0 to 1. Without a sound card everything runs as usual, unheard.
class SoundDevice {
public:
    // `voices` is how many sounds can play at once, music aside. Null when the machine refuses any.
    static std::unique_ptr<SoundDevice> Open(int rate, int voices);
    virtual ~SoundDevice() = default;

    // The sound card that was there is gone, and one can be had again: time to open the device anew. Asked
    // every few seconds, it goes on looking.
    virtual bool HasNewCard() = 0;

    // Both copy the samples. False when no voice is free.
    virtual bool Play(const SoundData& sound, float volume) = 0;
    virtual bool Play(const SoundData& sound, const SoundPlace& place, float volume) = 0;
    virtual void StopAll() = 0;

    virtual void SetListener(float facingX, float facingY, float facingZ) = 0;  // up is (0, 1, 0)
    // The kind of room around the listener, from 0 (plain) to 25. False when rooms can't be had.
    virtual bool SetRoom(int type) = 0;

    // The music of one file below the client folder; `loops` is how often it plays, 0 for ever.
    virtual bool OpenMusic(std::string_view name, float volume, int loops) = 0;
    virtual void CloseMusic() = 0;
    virtual void PauseMusic(bool pause) = 0;
    virtual void SetMusicVolume(float volume) = 0;
    virtual bool IsMusicDone() const = 0;  // open, and played to its end
};

// For tests: a device opened while this is on plays to `HearSound` only, which gives the next frames (a left
// and a right sample each) as fast as it is asked.
void SetSoundCapture(bool on);
std::vector<std::int16_t> HearSound(std::size_t frames);

}  // namespace platform
