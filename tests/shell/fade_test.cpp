// When the player leaves a map, the screen and the music fade out. On the next map, both fade in again.
#include <gtest/gtest.h>

#include <functional>

#include "platform/clock.h"
#include "render/sound_mgr.h"
#include "session/options.h"
#include "session/session.h"
#include "shell/mode.h"
#include "shell/music_fade.h"
#include "tests/support/offscreen_window.h"

namespace {

class WhiteScreenMode : public CMode {
public:
    void OnInit(const char*) override {}
    void OnUpdate() override {
        g_renderer->Clear(true);
        g_3dDevice.Clear(0xffffffff);
        UpdateFade();
        g_renderer->DrawScene();
    }
};

bool WaitUntil(const std::function<bool()>& isSo) {
    for (int i = 0; i < 3000 && !isSo(); ++i) platform::SleepMilliseconds(1);
    return isSo();
}

}  // namespace

TEST(Fade, ScreenAndMusicFadeOutAndInAgain) {
    OffscreenWindow screen;
    const SoundMode usedMode = std::exchange(g_soundMode, kSound2D);
    g_session.m_options.musicVolume = 12;
    g_soundMgr.SetBgmVolume(12);
    for (int stay = 0; stay < 2; ++stay) {
        const std::uint32_t start = timeGetTime();
        // The server may send several map changes at once.
        for (int i = 0; i < 20; ++i) WhiteScreenMode().FadeOut();
        EXPECT_LT(timeGetTime() - start, 3000u);
        EXPECT_EQ(screen.Pixel(5, 5) & 0xff, 0u);
        EXPECT_TRUE(WaitUntil([] { return g_soundMgr.GetBgmVolume() <= 1; }));

        WhiteScreenMode next;
        next.OnUpdate();
        EXPECT_LT(screen.Pixel(5, 5) & 0xff, 0x40u);
        EXPECT_TRUE(WaitUntil([&] {
            next.OnUpdate();
            return screen.Pixel(5, 5) == 0xffffff && g_soundMgr.GetBgmVolume() == 12;
        }));
    }
    EndMusicFade();
    g_soundMode = usedMode;
}
