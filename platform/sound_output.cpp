#include "platform/sound_output.h"

#define AL_ALEXT_PROTOTYPES
#include <alc.h>
#include <alext.h>

#include <atomic>
#include <chrono>
#include <future>
#include <thread>
#include <utility>
#include <vector>

#include "platform/sound.h"

namespace platform {
namespace {

bool g_isCaptureOn = false;
ALCdevice* g_captureDevice = nullptr;

bool g_hadDevice = false;

// The system's sound device, which the next `SoundOutput` will use. A separate thread opens it, because
// opening takes half a minute if the sound server hangs. Until then, every other call of OpenAL may have to
// wait, too.
std::shared_future<ALCdevice*> g_nextDevice;

bool WaitForDevice(std::chrono::milliseconds timeout) {
    if (!g_nextDevice.valid()) {
        std::packaged_task<ALCdevice*()> ask([] { return alcOpenDevice(nullptr); });
        g_nextDevice = ask.get_future().share();
        std::thread(std::move(ask)).detach();
    }
    return g_nextDevice.wait_for(timeout) == std::future_status::ready;
}

bool FindDevice() {
    using namespace std::chrono_literals;
    if (!WaitForDevice(0s)) return false;
    const bool isThere = g_nextDevice.get() != nullptr;
    if (!isThere) g_nextDevice = {};  // The next call tries again.
    return isThere;
}

// Closes a device that was opened but never used. OpenAL shuts down when the program ends, and would crash a
// thread that is still opening a device. So this waits a moment for that thread. If the sound server hangs,
// the program ends without waiting any longer.
struct PendingDeviceCloser {
    ~PendingDeviceCloser() {
        using namespace std::chrono_literals;
        if (!g_nextDevice.valid() || g_nextDevice.wait_for(300ms) != std::future_status::ready) return;
        if (g_nextDevice.get() != nullptr) alcCloseDevice(g_nextDevice.get());
    }
} g_pendingDeviceCloser;

std::vector<std::int16_t> Render(ALCdevice* device, std::size_t frames) {
    std::vector<std::int16_t> samples(frames * 2);
    alcRenderSamplesSOFT(device, samples.data(), static_cast<ALCsizei>(frames));
    return samples;
}

class DeviceOutput : public SoundOutput {
public:
    ~DeviceOutput() override {
        alcMakeContextCurrent(nullptr);
        if (m_context != nullptr) alcDestroyContext(m_context);
        if (m_device != nullptr) alcCloseDevice(m_device);
    }

protected:
    bool OpenLoopback(int rate) {
        const ALCint attributes[] = {
            ALC_FREQUENCY,  rate, ALC_FORMAT_CHANNELS_SOFT, ALC_STEREO_SOFT, ALC_FORMAT_TYPE_SOFT,
            ALC_SHORT_SOFT, 0};
        return Start(alcLoopbackOpenDeviceSOFT(nullptr), attributes);
    }
    ALCdevice* Device() const { return m_device; }
    bool Start(ALCdevice* device, const ALCint* attributes) {
        m_device = device;
        if (m_device != nullptr) m_context = alcCreateContext(m_device, attributes);
        return m_context != nullptr && alcMakeContextCurrent(m_context) == ALC_TRUE;
    }

private:
    ALCdevice* m_device = nullptr;
    ALCcontext* m_context = nullptr;
};

class SpeakerOutput final : public DeviceOutput {
public:
    bool Open(int rate) {
        const ALCint attributes[] = {ALC_FREQUENCY, rate, 0};
        const bool isOpen = Start(std::exchange(g_nextDevice, {}).get(), attributes);
        g_hadDevice = g_hadDevice || isOpen;
        return isOpen;
    }
    bool ShouldReopen() override {
        ALCint isConnected = ALC_TRUE;
        if (alcIsExtensionPresent(Device(), "ALC_EXT_disconnect") == ALC_TRUE)
            alcGetIntegerv(Device(), ALC_CONNECTED, 1, &isConnected);
        return isConnected == ALC_FALSE && FindDevice();
    }
};

class CaptureOutput final : public DeviceOutput {
public:
    ~CaptureOutput() override { g_captureDevice = nullptr; }
    bool Open(int rate) {
        if (!OpenLoopback(rate)) return false;
        g_captureDevice = Device();
        return true;
    }
};

// Takes the sound at its usual speed and drops it. Even if nobody hears them, sounds have to end and music
// has to go on.
class SilentOutput final : public DeviceOutput {
public:
    ~SilentOutput() override {
        m_stop = true;
        if (m_thread.joinable()) m_thread.join();
    }
    bool Open(int rate) {
        if (!OpenLoopback(rate)) return false;
        m_thread = std::thread([this, rate] { Run(rate); });
        return true;
    }
    bool ShouldReopen() override { return g_hadDevice && FindDevice(); }

private:
    void Run(int rate) {
        using namespace std::chrono_literals;
        constexpr auto kStep = 20ms;
        for (auto next = std::chrono::steady_clock::now(); !m_stop; next += kStep) {
            std::this_thread::sleep_until(next);
            Render(Device(), static_cast<std::size_t>(rate) / 50);
        }
    }

    std::atomic<bool> m_stop = false;
    std::thread m_thread;
};

}  // namespace

bool SoundOutput::IsReady(std::chrono::milliseconds timeout) {
    return g_isCaptureOn || WaitForDevice(timeout);
}

std::unique_ptr<SoundOutput> SoundOutput::Open(int rate) {
    if (g_isCaptureOn) {
        auto capture = std::make_unique<CaptureOutput>();
        return capture->Open(rate) ? std::move(capture) : nullptr;
    }
    auto card = std::make_unique<SpeakerOutput>();
    if (card->Open(rate)) return card;
    card.reset();
    auto unheard = std::make_unique<SilentOutput>();
    return unheard->Open(rate) ? std::move(unheard) : nullptr;
}

void SetSoundCapture(bool on) { g_isCaptureOn = on; }

std::vector<std::int16_t> CaptureSound(std::size_t frames) {
    return g_captureDevice == nullptr ? std::vector<std::int16_t>(frames * 2)
                                      : Render(g_captureDevice, frames);
}

}  // namespace platform
