// The click with which windows answer the player's choices.
#pragma once

#include "render/sound_mgr.h"

inline void PlayButtonSound() { PlayWave("버튼소리.wav"); }
