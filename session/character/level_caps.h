// The highest levels that a job can reach.
#pragma once

#include "session/character/job_kind.h"
#include "session/character/jobs.h"

inline constexpr int kMaxBaseLevel = 150;  // The highest base level that any job can reach.

inline int GetBaseLevelCap(int job) { return CanReachLevel150(job) ? kMaxBaseLevel : 99; }

inline int GetJobLevelCap(int job) {
    if (IsSuperNovice(job) && !IsLateSuperNovice(job)) return 99;
    if ((job >= kLordKnight && job <= kMountedPaladin) || job == kGunslinger || job == kNinja) return 70;
    return job == kNovice || job == kHighNovice || job == kBaby ? 10 : 50;
}
