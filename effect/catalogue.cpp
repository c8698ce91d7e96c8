#include "effect/catalogue.h"

void RegisterAllEffects() {
    // Level auras and smoke are particle effects, which the effect manager runs. They are registered first,
    // because `RegisterRows` checks that no other effect has the id of a particle effect.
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
