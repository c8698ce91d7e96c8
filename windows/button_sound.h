// The sound of a click. Windows play it when the player has chosen something.
#pragma once

#include "render/sound_mgr.h"

inline void PlayButtonSound() { PlayWave("버튼소리.wav"); }
