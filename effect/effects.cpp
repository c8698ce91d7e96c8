/*
 * Starts the effects by registering the plain clips, then the special ones.
 */
#include "effect/effects.h"

#include "effect/clips/clips.h"

void StartEffects() {
    RegisterPlainClips();
    RegisterSpecialClips();
}
