/*
 * Registers the effects on owners, one group after the other.
 */
#include "effect/catalogue.h"
#include "effect/owner/owner.h"

void RegisterOwnerEffects() {
    RegisterBodyStates();
    RegisterTints();
    RegisterTurns();
    RegisterAfterImages();
    RegisterClipsAndSounds();
    RegisterInvisibleEffects();
}
