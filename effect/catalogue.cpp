#include "effect/catalogue.h"

void StartEffects() {
    RegisterPlainClips();
    RegisterSpecialClips();
    RegisterSprites();
    RegisterMissiles();
    RegisterSolids();
    RegisterPanels();
    RegisterAuras();
    RegisterIcons();
    RegisterRings();
    RegisterLights();
    RegisterOwner();
    RegisterLevelAuras();
    RegisterSmoke();
    RegisterPotions();
    RegisterJoined();
}
