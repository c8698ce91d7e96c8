#include "effect/catalogue.h"

void StartEffects() {
    RegisterLevelAuras();  // first those of the effect manager: `RegisterRows` knows their ids
    RegisterSmoke();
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
    RegisterJoined();
}
