// Creates what is on a map from the start: the player's character, and the effects and sounds of the map
// file.
#include "core/world_res.h"
#include "render/sound_mgr.h"
#include "world/actors/player.h"
#include "world/effects/effect_mgr.h"
#include "world/map/world.h"
#include "world/objects/effect_maker.h"
#include "world/objects/sound_maker.h"

void CWorld::CreatePlayer() {
    m_player = AddObject(std::make_unique<CPlayer>());
    m_player->Init();
}

void CWorld::LoadEffectsAndSounds() {
    for (const RswEffect& effect : m_worldRes->m_effects) {
        if (g_effectMgr.IsRegistered(effect.type))
            g_effectMgr.LaunchEffect(0, effect.type, effect.position);
        else
            AddObject(std::make_unique<CEffectMaker>(effect));
    }
    if (g_soundMode == kSoundOff) return;
    for (const RswSound& sound : m_worldRes->m_sounds) AddObject(std::make_unique<CSoundMaker>(sound));
}
