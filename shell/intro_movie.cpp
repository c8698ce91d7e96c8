/*
 * Plays the movie in a loop that keeps the caller waiting: each turn handles the window's
 * messages, advances the movie and draws a frame. `g_movie` tells all functions whether a movie is
 * playing. `OnEvent` doesn't end the movie itself but sets `g_isEndAsked`, which the loop in
 * `Play` reads before it releases the movie.
 */
#include "shell/intro_movie.h"

#include <cstdio>
#include <memory>

#include "platform/files.h"
#include "platform/graphics.h"
#include "platform/movie.h"
#include "platform/settings.h"
#include "platform/window.h"
#include "render/device.h"
#include "render/sound_mgr.h"
#include "session/options.h"
#include "session/session.h"
#include "shell/client_info.h"
#include "shell/mode_mgr.h"

namespace {

constexpr char kFile[] = "openning.bik";
constexpr char kSeenSetting[] = "INTROSEEN";

std::unique_ptr<platform::Movie> g_movie;  // Null while no movie is playing.
bool g_isEndAsked = false;

bool HasSeenIntro() {
    return platform::UserSettings().GetNumber(g_clientInfo.registryKey, kSeenSetting) == 1u;
}

bool IsSkipEvent(const platform::Event& event) {
    if (event.type == platform::Event::Type::MouseUp) return true;
    return event.type == platform::Event::Type::KeyUp &&
           (event.key == platform::kKeyEscape || event.key == platform::kKeyEnter ||
            event.key == platform::kKeySpace);
}

float GetMusicGain() {
    // The gain is a fraction of `kMaxVolume`, so half that volume gives 0.5. With the music off,
    // it is 0.
    return g_session.m_options.isBgmOn ? static_cast<float>(g_session.m_options.musicVolume) / kMaxVolume : 0;
}

}  // namespace

bool CIntroMovie::Exists() { return platform::FileOrFolderExists(kFile); }

void CIntroMovie::Play(bool skipsSeen) {
    // The loop below handles window messages, which may lead to another call of `Play`. The check
    // of `g_movie` keeps such a call from replacing the movie that is playing.
    if (!Exists() || g_movie != nullptr || (skipsSeen && HasSeenIntro())) return;
    if (g_session.m_options.isBgmOn) g_soundMgr.PauseBgm(true);
    g_isEndAsked = false;
    g_movie = platform::Movie::Open(kFile, GetMusicGain());
    if (g_movie == nullptr) {
        std::fprintf(stderr, "The movie %s can't be played.\n", kFile);
    } else {
        // Stored as soon as the movie opens, so a movie that the player breaks off counts as seen,
        // but one that can't be played doesn't.
        platform::UserSettings().SetNumber(g_clientInfo.registryKey, kSeenSetting, 1);
    }
    while (g_movie != nullptr) {
        PumpWindowMessages();
        // After the reset, `DrawFrame` runs once more without a movie, so the screen is left black
        // and not with the last picture.
        if (g_quitRequested || g_isEndAsked || !g_movie->Step()) g_movie.reset();
        DrawFrame();
    }
    if (g_session.m_options.isBgmOn) g_soundMgr.PauseBgm(false);
}

// The movie ends when a key or a mouse button is released, not when it is pressed. Otherwise the next window
// would get the release.
bool CIntroMovie::OnEvent(const platform::Event& event) {
    using Type = platform::Event::Type;
    if (g_movie == nullptr) return false;
    // Once set, the flag stays set, so later events that arrive before the loop reads it can't
    // undo the player's wish.
    g_isEndAsked = g_isEndAsked || IsSkipEvent(event);
    switch (event.type) {
        case Type::MouseDown:
        case Type::MouseUp:
        case Type::Wheel:
        case Type::KeyDown:
        case Type::KeyUp:
        case Type::Text: return true;
        default: return false;
    }
}

void CIntroMovie::DrawFrame() {
    g_3dDevice.Clear(0xff000000);
    if (g_movie != nullptr) {
        const platform::Rect place = g_movie->GetFittedRect(g_3dDevice.GetWidth(), g_3dDevice.GetHeight());
        platform::DrawState state;
        state.texture[0] = &g_movie->GetFrameTexture();
        state.stage[0].colorOp = platform::StageOp::First;
        state.depthTest = state.depthWrite = false;
        platform::ScreenVertex corners[4];
        // The corners run top left, top right, bottom left, bottom right, the order in which a
        // strip forms a rectangle. A place from 0 to 1024 gets x from -0.5 to 1023.5.
        for (int i = 0; i < 4; ++i) {
            const bool isRight = i % 2 != 0, isLow = i / 2 != 0;
            constexpr float kToEdge = 0.5f;  // The distance from the centre of a pixel to its edge.
            corners[i].x = static_cast<float>(isRight ? place.right : place.left) - kToEdge;
            corners[i].y = static_cast<float>(isLow ? place.bottom : place.top) - kToEdge;
            corners[i].rhw = 1;
            corners[i].u = isRight;
            corners[i].v = isLow;
        }
        g_3dDevice.GetGraphics()->Draw(state, platform::Primitive::TriangleStrip, corners, 4);
    }
    g_3dDevice.ShowFrame(true);
}
