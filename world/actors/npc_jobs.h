// The jobs of NPCs that are something else than people and animals.
#pragma once

#include "session/character/job_kind.h"

enum NpcJob : int {
    kEffectSourceJob = 104,  // plays its effect again and again
    kAreaJob = 111,          // can only be pointed at
    kUnseenJob = 139,
    kLivelyNpcJob = 565,  // moves as monsters do
    kGuildFlagJob = 722,
};

inline bool HasNoSprite(int job) {
    return job == kPortalJob || job == kEffectSourceJob || job == kAreaJob || job == kUnseenJob;
}

// By the number alone, as an NPC may also have the job of a player: its pictures and its ways are an NPC's.
inline bool LooksLikeNpc(int job) { return job < 1000; }

// They are dressed as characters are, and move like them.
inline bool IsMercenaryJob(int job) { return GetJobKind(job) == JobKind::Mercenary; }
