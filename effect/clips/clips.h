// Functions for effects that play a clip, which is an animation from a `.str` file. Most of them play sounds,
// too.
#pragma once

#include <span>

#include "world/effects/vex_effect.h"

// --- The clip of a row

// The effect ends with the clip.
constexpr EffectClip PlayOnce(const char* name, const char* reduced = nullptr) {
    return {.name = name, .reduced = reduced, .endsEffect = true};
}
// Plays one of several clips, randomly chosen. The name contains "%d" for the number of the clip.
constexpr EffectClip PlayOneOf(int variants, const char* name) {
    return {.name = name, .variants = variants, .endsEffect = true};
}
// The clip's last image stays until the effect ends.
constexpr EffectClip PlayAndHold(const char* name) { return {.name = name}; }

// --- The tick function of a row

struct ClipSound {
    int frame = 0;
    const char* wave = nullptr;
    float height = 0;  // The y of the sound's position. y grows downwards.
};
// Plays the sounds of the current frame and steps the clip. Sounds without a file are skipped.
void PlayClip(CVexEffect& fx, std::span<const ClipSound> sounds);
inline void PlayClip(CVexEffect& fx, const ClipSound& sound) { PlayClip(fx, {&sound, 1}); }
void ShakeCameraAtFrame(const CVexEffect& fx, int frame);
