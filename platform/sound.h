// Plays short sounds, with or without a position around the listener, and one piece of music.
#pragma once

#include <cstddef>
#include <cstdint>
#include <memory>
#include <string_view>
#include <vector>

namespace platform {

struct SoundData;

// The position of a sound. The device doesn't make distant sounds quieter, so the caller has to lower their
// volume.
struct SoundPosition {
    // Relative to the listener. z points ahead if the listener faces (0, 0, 1).
    float x = 0, y = 0, z = 0;
    float echo = 0;  // How much of the sound gets an echo from the room, from 0 to 1.
};

// Volumes are from 0 to 1. Without a sound device, everything works as usual, but nothing is heard.
class SoundDevice {
public:
    // `voices` is the number of sounds that can play at the same time, without the music. Returns null if no
    // device can be opened.
    static std::unique_ptr<SoundDevice> Open(int rate, int voices);
    virtual ~SoundDevice() = default;

    // Returns whether a sound device is available again after the last one was lost or didn't respond. Then
    // open a new `SoundDevice`. Call this every few seconds, because it also continues the search.
    virtual bool ShouldReopen() = 0;

    // These copy the samples, so `sound` may be deleted afterwards. They return false if no voice is free.
    virtual bool Play(const SoundData& sound, float volume) = 0;
    virtual bool Play(const SoundData& sound, const SoundPosition& place, float volume) = 0;
    virtual void StopAll() = 0;

    // Sets the direction in which the listener looks. Up is always (0, 1, 0).
    virtual void SetListener(float facingX, float facingY, float facingZ) = 0;
    // Sets the kind of room around the listener, which gives sounds their echo, from 0 (plain) to 25. Returns
    // false if there is no such kind, or if the device has no echo.
    virtual bool SetReverb(int type) = 0;

    // Plays a music file below the client folder. `loops` is how often it plays, or 0 for ever.
    virtual bool OpenMusic(std::string_view name, float volume, int loops) = 0;
    virtual void CloseMusic() = 0;
    virtual void PauseMusic(bool pause) = 0;
    virtual void SetMusicVolume(float volume) = 0;
    virtual bool IsMusicDone() const = 0;  // Whether music is open and has played to its end.
};

// For tests: a device that is opened while this is on plays nothing aloud. `CaptureSound` then returns the
// next frames (a left and a right sample each), as fast as it is called.
void SetSoundCapture(bool on);
std::vector<std::int16_t> CaptureSound(std::size_t frames);

}  // namespace platform
