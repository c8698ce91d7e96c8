// Tells from a job id what kind of actor it is: a player, a monster, an NPC, a companion ...
#pragma once

#include "session/character/jobs.h"

inline constexpr int kPortalJob = 45;

enum class JobKind {
    Unknown,  // Ids that no data file uses.
    // The jobs of players' characters. Mercenaries can have such a job, too, and then look like a player's
    // character.
    Person,
    Portal,
    Npc,
    Monster,  // Includes pets.
    Homunculus,
    Mercenary,
};

constexpr JobKind GetJobKind(int job) {
    if (job < 28) return JobKind::Person;
    if (job < kPortalJob) return JobKind::Unknown;
    if (job == kPortalJob) return JobKind::Portal;
    if (job < 1000) return JobKind::Npc;
    if (job > 1000 && job < 4000) return JobKind::Monster;
    if (job > 4000 && job < 6000) return JobKind::Person;
    if (job >= kFirstArcherMercenary && job <= kLastMercenary) return JobKind::Mercenary;
    return job >= kFirstHomunculus && job <= kLastHomunculus ? JobKind::Homunculus : JobKind::Unknown;
}

constexpr bool IsMonsterJob(int job) { return GetJobKind(job) == JobKind::Monster; }
constexpr bool IsPlayerJob(int job) { return GetJobKind(job) == JobKind::Person; }
constexpr bool IsCompanionJob(int job) {
    return GetJobKind(job) == JobKind::Homunculus || GetJobKind(job) == JobKind::Mercenary;
}
constexpr bool IsLateHomunculusJob(int job) { return job >= kFirstLateHomunculus && job <= kLastHomunculus; }
// Returns true for all mercenaries except `kFirstArcherMercenary`, and for the homunculi from
// `kFirstLateHomunculus` on. The game treats these alike when it chooses the direction in which they are
// drawn, when somebody uses a support skill on them, and when it describes them to AI scripts.
constexpr bool CountsAsMercenary(int job) { return job > kFirstArcherMercenary && job <= kLastHomunculus; }
// Guardians (1285 to 1287) show the emblem of the guild that they defend.
constexpr bool CanShowGuildEmblem(int job) { return IsPlayerJob(job) || (job >= 1285 && job <= 1287); }

constexpr bool IsThirdJob(int job) { return job >= kRuneKnight && job <= kBabyMechanicInMachine; }
constexpr bool IsLateSuperNovice(int job) { return job >= kLateSuperNovice && job <= kRidingLateSuperBaby; }
constexpr bool IsSuperNovice(int job) {
    return job == kSuperNovice || job == kSuperBaby || job == kRidingSuperNovice || job == kRidingSuperBaby ||
           IsLateSuperNovice(job);
}
constexpr bool FightsByKicks(int job) { return job >= kTaekwonBoy && job <= kFloatingStarGladiator; }
constexpr bool FloatsInTheAir(int job) { return job == kFloatingStarGladiator; }
constexpr bool IsTaekwonJob(int job) { return FightsByKicks(job) || job == kSoulLinker; }
constexpr bool IsUndeadJob(int job) { return job >= kSeolhwa && job <= kDarkCollector; }
// All other jobs end at base level 99.
constexpr bool CanReachLevel150(int job) { return IsThirdJob(job) || IsLateSuperNovice(job); }
constexpr bool IsMonkJob(int job) {
    return job == kMonk || job == kChampion || job == kBabyMonk || job == kSura || job == kRebornSura;
}
