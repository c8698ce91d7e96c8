#include "effect/catalogue.h"
#include "effect/owner/owner.h"

void RegisterOwner() {
    RegisterBodyStates();
    RegisterTints();
    RegisterTurns();
    RegisterAfterImages();
    RegisterCues();
    RegisterSilent();
}
