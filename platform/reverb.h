// The echo of the room around the listener. Only for platform/.
#pragma once

#include <al.h>

namespace platform {

class Reverb {
public:
    Reverb() = default;
    ~Reverb();
    Reverb(const Reverb&) = delete;
    Reverb& operator=(const Reverb&) = delete;

    bool Set(int type);  // Returns false if the type is unknown or the device has no echo.
    // Gives this share of the source's sound an echo.
    void Connect(ALuint source, float share);

private:
    ALuint m_slot = 0;
    ALuint m_effect = 0;
    ALuint m_filter = 0;
};

}  // namespace platform
