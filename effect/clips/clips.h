// Functions for effects that play a clip, which is an animation from a `.str` file. Most of them play sounds,
// too.
#pragma once

#include <span>

#include "world/effects/vex_effect.h"

// --- Values for `EffectRow::clip`: the clip of an effect, and how it is played

// Plays the clip once. The effect ends when the clip ends.
constexpr EffectClip PlayOnce(const char* name, const char* reduced = nullptr) {
    return {.name = name, .reduced = reduced, .endsEffect = true};
}
// Plays one of several clips, randomly chosen. The name contains "%d" for the number of the clip.
constexpr EffectClip PlayOneOf(int variants, const char* name) {
    return {.name = name, .variants = variants, .endsEffect = true};
}
// Plays the clip once. Its last image stays until the effect ends.
constexpr EffectClip PlayAndHold(const char* name) { return {.name = name}; }

// --- Functions to call in `EffectRow::tick`

struct ClipSound {
    int frame = 0;
    const char* wave = nullptr;
    float height = 0;  // The y of the sound's position, relative to the listener. y grows downwards.
};
// Plays the sounds of the current frame and steps the clip. Sounds without a file are skipped.
void PlayClip(CVexEffect& fx, std::span<const ClipSound> sounds);
inline void PlayClip(CVexEffect& fx, const ClipSound& sound) { PlayClip(fx, {&sound, 1}); }
void ShakeCameraAtFrame(const CVexEffect& fx, int frame);
