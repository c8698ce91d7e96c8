#include "shell/music_fade.h"

#include <algorithm>
#include <atomic>
#include <thread>

#include "platform/clock.h"
#include "render/sound_mgr.h"

namespace {

constexpr std::uint32_t kStepTime = 10;

class MusicFadeThread {
public:
    ~MusicFadeThread() { End(); }

    // Runs `fade` on a new thread. If another fade is still running, ends it first. In this case, the second
    // argument of `fade` is true, and the new fade continues from the current volume.
    template <typename Fade>
    void Start(Fade fade) {
        const bool takesOver = End();
        m_cancel = m_isDone = false;
        m_thread = std::thread([this, fade, takesOver] {
            fade(m_cancel, takesOver);
            m_isDone = !m_cancel;
        });
    }
    bool End() {  // Returns whether a fade was still running.
        m_cancel = true;
        if (m_thread.joinable()) m_thread.join();
        return !m_isDone.exchange(true);
    }

private:
    std::atomic<bool> m_cancel = false, m_isDone = true;
    std::thread m_thread;
} g_musicFade;

}  // namespace

void FadeMusicIn(int volume) {
    if (g_soundMode == kSoundOff) return;
    g_musicFade.Start([volume](const std::atomic<bool>& cancel, bool takesOver) {
        g_soundMgr.PauseBgm(false);
        for (int step = takesOver ? std::min(g_soundMgr.GetBgmVolume(), volume) : 0;
             step <= volume && !cancel; ++step) {
            g_soundMgr.SetBgmVolume(step);
            platform::SleepMilliseconds(kStepTime);
        }
    });
}

void FadeMusicOut() {
    if (g_soundMode == kSoundOff) return;
    g_musicFade.Start([](const std::atomic<bool>& cancel, bool) {
        for (int step = g_soundMgr.GetBgmVolume(); step > 0 && !cancel; --step) {
            g_soundMgr.SetBgmVolume(step);
            platform::SleepMilliseconds(kStepTime);
        }
        if (!cancel) g_soundMgr.PauseBgm(true);
    });
}

void EndMusicFade() { g_musicFade.End(); }
