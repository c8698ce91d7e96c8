/*
 * Puts the global session, guild, options, volumes and random numbers back to fixed values, so
 * that a test doesn't depend on those before it. It also runs a Lua script in the session.
 */
#include "tests/support/fresh_session.h"

#include <gtest/gtest.h>

#include <cstdlib>
#include <memory>

#include "core/lua_state.h"
#include "render/device.h"
#include "render/frame_timer.h"
#include "render/renderer.h"
#include "render/sound_mgr.h"
#include "render/texture.h"
#include "session/camera_settings.h"
#include "session/guild/guild.h"
#include "session/lua_callbacks.h"

void ResetSession() {
    // The session is rebuilt at the same address. Pointers to its former members, such as its Lua
    // state, are invalid afterwards.
    std::destroy_at(&g_session);
    std::construct_at(&g_session);
    g_guild = {};
    // These options are global variables outside the session.
    g_soundOn = true;
    g_buttonSoundOnly = g_isFixedCamera = g_mipmapOption = false;
    g_lightmapOption = g_fixedStep = true;
    g_textureDetailDivisor = 1;
    constexpr int kUsualVolume = 100;
    g_soundMgr.SetBgmVolume(kUsualVolume);
    g_soundMgr.SetEffectVolume(kUsualVolume);
    g_soundMgr.Set3dVolume(kUsualVolume);
    std::srand(1);  // Each test gets the same random numbers, whatever ran before it.
}

void RunSessionLua(TempClientFolder& folder, std::string_view script) {
    folder.Write("test.lua", script);
    // The state is opened with the session's callbacks before the script runs. RunFile gets the
    // name without ".lua".
    g_session.m_lua->Open(g_session.m_luaCallbacks.get());
    EXPECT_TRUE(g_session.m_lua->RunFile("test"));
}
