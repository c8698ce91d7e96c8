/*
 * Keeps the graphics and sound options in the user's settings and applies them to the renderer's
 * globals. `ReadDisplaySettings` loads them without reloading any sprites or textures, while
 * `SetDetailSettings` stores a change and reloads what it affects. All values lie under
 * `ClientInfo::registryKey`, so `ReadClientInfo` has to run first if the configuration file names
 * another key.
 */
#include "shell/display_settings.h"

#include <algorithm>

#include "core/spr_res.h"
#include "platform/settings.h"
#include "render/device.h"
#include "render/renderer.h"
#include "render/texture.h"
#include "session/character/common_sprites.h"
#include "shell/client_info.h"

namespace {

constexpr char kSpriteMode[] = "SPRITEMODE", kTextureMode[] = "TEXTUREMODE", kTrilinear[] = "TRILINEARFILTER";

void ApplySpriteMode(int spriteMode) {
    // Mode 0 halves both width and height, mode 1 only the height, and other modes neither.
    g_halfSprWidth = spriteMode == 0;
    g_halfSprHeight = spriteMode == 0 || spriteMode == 1;
}

void ApplyTextureMode(int textureMode) {
    // Mode 0 divides by 4, mode 1 by 2, and any other by 1.
    g_textureDetailDivisor = textureMode == 0 ? 4 : textureMode == 1 ? 2 : 1;
}

}  // namespace

DetailSettings GetDetailSettings() {
    const auto level = [](const char* name) {
        const auto kept = platform::UserSettings().GetNumber(g_clientInfo.registryKey, name);
        // A stored 7 is reported as 2, and so is a missing value.
        return kept ? std::clamp(static_cast<int>(*kept), 0, 2) : 2;
    };
    return {level(kSpriteMode), level(kTextureMode), g_mipmapOption};
}

void SetDetailSettings(const DetailSettings& settings) {
    const auto keep = [](const char* name, int value) {
        platform::UserSettings().SetNumber(g_clientInfo.registryKey, name, value);
    };
    keep(kSpriteMode, settings.spriteMode);
    keep(kTextureMode, settings.textureMode);
    keep(kTrilinear, settings.isTrilinear);
    // Remembers the old flags, because reloading is only needed if they change.
    const std::pair halved(g_halfSprWidth, g_halfSprHeight);
    ApplySpriteMode(settings.spriteMode);
    if (halved != std::pair(g_halfSprWidth, g_halfSprHeight)) ReloadSprites();
    const int divisor = g_textureDetailDivisor;
    ApplyTextureMode(settings.textureMode);
    if (settings.isTrilinear == g_mipmapOption && divisor == g_textureDetailDivisor) return;
    // Must be set before the textures are reloaded, so that they are loaded with the new option.
    g_mipmapOption = settings.isTrilinear;
    g_texMgr.ReloadAll();
}

DisplaySettings ReadDisplaySettings() {
    const auto number = [](const char* name, int missing) {
        platform::Settings& settings = platform::UserSettings();
        if (const auto kept = settings.GetNumber(g_clientInfo.registryKey, name))
            return static_cast<int>(*kept);
        // Writes the default back, so after the first run every option read here has an entry.
        settings.SetNumber(g_clientInfo.registryKey, name, missing);
        return missing;
    };
    ApplySpriteMode(number(kSpriteMode, 2));
    ApplyTextureMode(number(kTextureMode, 2));
    g_mipmapOption = number(kTrilinear, 0) != 0;
    g_lightmapOption = number("ISLIGHTMAP", 1) != 0;
    g_soundMode = SoundMode{number("SOUNDMODE", kSound2D)};

    DisplaySettings settings;
    settings.isFullScreen = number("ISFULLSCREENMODE", 0) != 0;
    // Limits only the value in use: a stored width of 100 gives 640, but the entry stays 100.
    settings.width = std::clamp(number("WIDTH", settings.width), 640, 7680);
    settings.height = std::clamp(number("HEIGHT", settings.height), 480, 4320);
    settings.sound.digitalRateType = number("DIGITALRATETYPE", 0);
    settings.sound.numSampleType = number("NUMSAMPLETYPE", 2);
    return settings;
}
