// For platform/ itself: the echo of the room around the listener.
#pragma once

#include <al.h>

namespace platform {

class SoundRoom {
public:
    SoundRoom() = default;
    ~SoundRoom();
    SoundRoom(const SoundRoom&) = delete;
    SoundRoom& operator=(const SoundRoom&) = delete;

    bool Set(int type);  // false for an unknown type, or when the machine makes no echo
    // Sends a share of what a source plays into the room.
    void Connect(ALuint source, float share);

private:
    ALuint m_slot = 0;
    ALuint m_effect = 0;
    ALuint m_filter = 0;
};

}  // namespace platform
