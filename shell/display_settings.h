// The player's settings for the size of the window, the level of detail and the sound.
#pragma once

#include "render/sound_mgr.h"

struct DisplaySettings {
    bool isFullScreen = false;
    int width = 1024;
    int height = 768;
    SoundSettings sound;
};

// Reads the player's settings, which are stored under `ClientInfo::registryKey`. If a setting is missing, its
// default is stored there, so that players can find and change it. Also sets the detail flags of sprites and
// textures, `g_lightmapOption`, `g_mipmapOption` and `g_soundMode`.
DisplaySettings ReadDisplaySettings();

// Settings that the player can change during the game. 0 is low, 1 medium and 2 high.
struct DetailSettings {
    int spriteMode = 2;
    int textureMode = 2;
    bool isTrilinear = false;
};
DetailSettings GetDetailSettings();
// Stores the settings, and reloads the sprites and textures that they change.
void SetDetailSettings(const DetailSettings& settings);
