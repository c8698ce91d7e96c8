// The destination of the mixed sound. Only for platform/.
#pragma once

#include <chrono>
#include <memory>

namespace platform {

// The sound device or, if there is none, a thread that takes the sound at its usual speed and drops it. All
// sources play to it as long as it exists.
class SoundOutput {
public:
    // Returns whether `Open` can be called now. Returns false if the sound server doesn't respond in time.
    static bool IsReady(std::chrono::milliseconds timeout);
    static std::unique_ptr<SoundOutput> Open(int rate);
    virtual ~SoundOutput() = default;
    // Returns whether the device was lost and another one is available.
    virtual bool ShouldReopen() { return false; }
};

}  // namespace platform
