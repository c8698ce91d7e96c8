// How large the picture is and how much detail it has, as the player set it.
#pragma once

#include "render/sound_mgr.h"

struct DisplaySettings {
    bool isFullScreen = false;
    int width = 1024;
    int height = 768;
    SoundSettings sound;
};

// Reads the values of the client's key. What is missing gets its default and is written there, for the player
// to find and change. Also sets the detail flags of sprites and textures, `g_lightmapOption`,
// `g_mipmapOption` and `g_soundMode`.
DisplaySettings ReadDisplaySettings();

// What the player may change while he plays: 0 is low, 1 middle, 2 high.
struct DetailSettings {
    int spriteMode = 2;
    int textureMode = 2;
    bool isTrilinear = false;
};
DetailSettings GetDetailSettings();
// Keeps them, and loads anew what they change.
void SetDetailSettings(const DetailSettings& settings);
