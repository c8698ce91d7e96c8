/*
 * Repeats stored sounds at their own intervals, each at the current position of its actor or
 * without a position. PlayDue runs through the list and writes the next due time back into each
 * entry, so the entries hold all the timing state.
 */
#include "gamemode/map/sound_emitters.h"

#include <algorithm>

#include "core/wrapping_time.h"
#include "platform/clock.h"
#include "render/sound_mgr.h"
#include "session/companions/companions.h"
#include "world/actors/player.h"
#include "world/map/world.h"

void PlayWaveAt(const std::string& wave, float x, float z) {
    const Vec3& ear = GetWorld()->GetPlayer()->m_pos;
    PlayWave(wave.c_str(), x - ear.x, 0, z - ear.z);
}

void SoundEmitters::RemoveFirst(const std::string& wave) {
    // If two actors repeat the same wave, only the entry that was added earlier goes.
    const auto emitter = std::ranges::find(m_emitters, wave, &SoundEmitter::wave);
    if (emitter != m_emitters.end()) m_emitters.erase(emitter);
}

void SoundEmitters::PlayDue() {
    const std::uint32_t now = timeGetTime();
    for (SoundEmitter& emitter : m_emitters) {
        if (!IsTimeReached(emitter.nextTime, now)) continue;
        // The interval also restarts while the actor is out of view, so that the rhythm stays the same.
        emitter.nextTime = now + emitter.interval;
        if (emitter.actorId == 0 || IsMe(emitter.actorId)) {
            PlayWave(emitter.wave.c_str());
        } else if (const CGameActor* actor = GetWorld()->GetGameActorById(emitter.actorId)) {
            // If the actor isn't found, nothing plays, but the emitter stays in the list.
            PlayWaveAt(emitter.wave, actor->m_pos.x, actor->m_pos.z);
        }
    }
}
