/*
 * Starts a clip effect's sounds on their frames, placed relative to the player, and then steps the
 * clip; a separate helper shakes the camera at one given frame.
 */
#include "effect/clips/clips.h"

#include "render/sound_mgr.h"
#include "shell/mode_mgr.h"
#include "ui/mode_messages.h"
#include "world/actors/player.h"
#include "world/map/world.h"
#include "world/objects/able_to_make_effect.h"

void PlayClip(CVexEffect& fx, std::span<const ClipSound> sounds) {
    const CPlayer* player = FindPlayer();
    for (const ClipSound& sound : sounds) {
        if (sound.wave == nullptr || sound.frame != fx.GetFrame() || player == nullptr) continue;
        const Vec3 way = fx.m_owner->m_pos - player->m_pos;
        PlayWave(sound.wave, way.x, sound.height, way.z);
    }
    // Outside the loop, so effects without sounds are stepped too.
    fx.StepStrDefault();
}

void ShakeCameraAtFrame(const CVexEffect& fx, int frame) {
    if (fx.GetFrame() == frame) Ask(kModeShakeCamera, kLongShake);
}
