#include "effect/catalogue.h"

void RegisterAllEffects() {
    // The particle effects come first, because `RegisterRows` checks the ids of all other effects against
    // theirs.
    RegisterLevelAuraEffects();
    RegisterSmokeEffects();
    RegisterClipEffects();
    RegisterSpecialClipEffects();
    RegisterSpriteEffects();
    RegisterProjectileEffects();
    RegisterSolidEffects();
    RegisterPanelEffects();
    RegisterAuraEffects();
    RegisterIconEffects();
    RegisterRingEffects();
    RegisterLightEffects();
    RegisterOwnerEffects();
    RegisterCombinedEffects();
}
