// The highest levels that a job can reach.
#pragma once

#include "session/job_kind.h"

inline int GetBaseLevelCap(int job) { return ReachesLevel150(job) ? 150 : 99; }

inline int GetJobLevelCap(int job) {
    if (IsSuperNovice(job) && !IsLateSuperNovice(job)) return 99;
    if ((job >= 4008 && job <= 4022) || job == 24 || job == 25) return 70;
    return job == 0 || job == 4001 || job == 4023 ? 10 : 50;
}
