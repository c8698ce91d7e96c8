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

// Returns whether an actor with this job has a sprite from the NPC folder and only stands. This is the case
// for all jobs below 1000, even for those of players, because the server may give such a job to an NPC.
inline bool LooksLikeNpc(int job) { return job < 1000; }

// Mercenaries consist of layers and are animated like players' characters.
inline bool IsMercenaryJob(int job) { return GetJobKind(job) == JobKind::Mercenary; }
