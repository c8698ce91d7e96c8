// For platform/ itself: where the mixed sound goes.
#pragma once

#include <chrono>
#include <memory>

namespace platform {

// The sound card or, without one, a thread that takes the sound at the speed of a card and drops it. While it
// lives, it is what all sources play to.
class SoundOutput {
public:
    static bool IsReady(std::chrono::milliseconds patience);  // to be opened; false: no sound server answers
    static std::unique_ptr<SoundOutput> Open(int rate);
    virtual ~SoundOutput() = default;
    virtual bool HasNewCard() { return false; }  // in place of one that is gone
};

}  // namespace platform
