// Effects that are a clip, most of them with sounds at some of its frames.
#pragma once

#include <span>

#include "world/effects/vex_effect.h"

// --- The clip of a row

// The effect ends with it.
constexpr EffectClip PlayOnce(const char* name, const char* reduced = nullptr) {
    return {.name = name, .reduced = reduced, .endsEffect = true};
}
// "%d" in the name: one of so many, at random.
constexpr EffectClip PlayOneOf(int variants, const char* name) {
    return {.name = name, .variants = variants, .endsEffect = true};
}
// Its last picture stays until the effect ends.
constexpr EffectClip PlayAndKeep(const char* name) { return {.name = name}; }

// --- Its tick

struct ClipSound {
    int frame = 0;
    const char* wave = nullptr;
    float height = 0;  // from which it comes: y grows downwards
};
// Plays the sounds of this frame and steps the clip. Sounds without a file are none.
void PlayClip(CVexEffect& fx, std::span<const ClipSound> sounds);
inline void PlayClip(CVexEffect& fx, const ClipSound& sound) { PlayClip(fx, {&sound, 1}); }
// Throws the camera about in that frame.
void ShakeCameraAtFrame(const CVexEffect& fx, int frame);
