// The jobs of NPCs that need special treatment, such as portals, areas and flags.
#pragma once

#include "session/character/job_kind.h"

enum NpcJob : int {
    kEffectSourceJob = 104,  // Starts its effect again and again.
    kAreaJob = 111,          // An invisible area that can be clicked.
    kUnseenJob = 139,
    kLivelyNpcJob = 565,  // Is animated like a monster.
    kGuildFlagJob = 722,
};

inline bool HasNoSprite(int job) {
    return job == kPortalJob || job == kEffectSourceJob || job == kAreaJob || job == kUnseenJob;
}

// Returns whether an actor of the class `CNpc` is drawn and behaves like an NPC, not like a monster or a
// companion. This depends only on the number of the job: an NPC may even have the job of a player's
// character.
inline bool LooksLikeNpc(int job) { return job < 1000; }

// Mercenaries consist of layers and are animated like players' characters.
inline bool IsMercenaryJob(int job) { return GetJobKind(job) == JobKind::Mercenary; }
