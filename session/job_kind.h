// What somebody is by the number of his job.
#pragma once

inline constexpr int kPortalJob = 45;

enum class JobKind {
    Nobody,  // no data file names these
    Person,  // dressed in layers, as players' characters are
    Portal,
    Npc,
    Monster,  // pets, too
    Homunculus,
    Mercenary,
};

constexpr JobKind KindOfJob(int job) {
    if (job < 28) return JobKind::Person;
    if (job < kPortalJob) return JobKind::Nobody;
    if (job == kPortalJob) return JobKind::Portal;
    if (job < 1000) return JobKind::Npc;
    if (job > 1000 && job < 4000) return JobKind::Monster;
    if (job > 4000 && job < 6000) return JobKind::Person;
    if (job >= 6017 && job <= 6046) return JobKind::Mercenary;
    return job >= 6001 && job <= 6052 ? JobKind::Homunculus : JobKind::Nobody;
}

constexpr bool IsMonsterJob(int job) { return KindOfJob(job) == JobKind::Monster; }
