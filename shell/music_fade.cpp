#include "shell/music_fade.h"

#include <atomic>
#include <thread>

#include "platform/clock.h"
#include "render/sound_mgr.h"

namespace {

constexpr std::uint32_t kStepTime = 10;

class MusicFadeThread {
public:
    ~MusicFadeThread() { End(); }

    // A new fade takes over from one that still runs, at the volume that it reached.
    template <typename Fade>
    void Start(Fade fade) {
        End();
        m_cancel = false;
        m_thread = std::thread([this, fade] { fade(m_cancel); });
    }
    void End() {
        m_cancel = true;
        if (m_thread.joinable()) m_thread.join();
    }

private:
    std::atomic<bool> m_cancel = false;
    std::thread m_thread;
} g_musicFade;

}  // namespace

void FadeMusicIn(int volume) {
    if (g_soundMode == kSoundOff) return;
    g_musicFade.Start([volume](const std::atomic<bool>& cancel) {
        g_soundMgr.PauseBgm(false);
        for (int step = 0; step <= volume && !cancel; ++step) {
            g_soundMgr.SetBgmVolume(step);
            platform::SleepMilliseconds(kStepTime);
        }
    });
}

void FadeMusicOut() {
    if (g_soundMode == kSoundOff) return;
    g_musicFade.Start([](const std::atomic<bool>& cancel) {
        for (int step = g_soundMgr.GetBgmVolume(); step > 0 && !cancel; --step) {
            g_soundMgr.SetBgmVolume(step);
            platform::SleepMilliseconds(kStepTime);
        }
        g_soundMgr.PauseBgm(true);
    });
}

void EndMusicFade() { g_musicFade.End(); }
