#include "gamemode/actors/lasting_effects.h"

#include "session/character/job_kind.h"
#include "session/session.h"
#include "world/actors/actions.h"
#include "world/actors/game_actor.h"

namespace {

enum StatusBit : std::uint32_t {
    kSphere = 1u << 0,  // these three exclude each other
    kSphere2 = 1u << 1,
    kSphere3 = 1u << 2,
    kPetrified = 1u << 5,
    kStar = 1u << 14,
};
constexpr std::uint32_t kSpheres = kSphere | kSphere2 | kSphere3;
constexpr int kSphereEffect = 166, kStarEffect = 617;

struct LastingEffect {
    std::uint32_t bit;
    int effect;
    int endEffect = 0;  // begins when it ends
};

// Characters only gain effects here; those end by themselves or by other packets.
constexpr LastingEffect kOfCharacters[] = {
    {1u << 3, 203},  {1u << 4, 254},  {1u << 12, 418}, {1u << 12, 544}, {1u << 13, 419},
    {1u << 15, 424}, {1u << 17, 586}, {1u << 16, 655}, {1u << 6, 474},  {1u << 8, 382},
    {1u << 7, 368},  {1u << 9, 394},  {1u << 10, 396},
};
constexpr LastingEffect kLastOfCharacters{1u << 11, 375};
constexpr LastingEffect kOfOthers[] = {
    {1u << 1, 420, 540}, {1u << 2, 427}, {1u << 4, 254}, {1u << 16, 655, 656}, {1u << 15, 667},
};

void Start(CGameActor& actor, int effect) {
    if (!actor.HasEffect(effect)) actor.LaunchEffect(effect);
}

void ShowSphere(CGameActor& actor, std::uint32_t status) {
    if (actor.HasEffect(kSphereEffect)) return;
    actor.LaunchTinted(kSphereEffect, (status & kSphere) != 0    ? &kYellowImages
                                      : (status & kSphere2) != 0 ? &kRoseImages
                                                                 : &kBlueImages);
}

void ApplyToCharacter(CGameActor& actor, std::uint32_t status) {
    if ((status & kSpheres) != 0)
        ShowSphere(actor, status);
    else if ((status & kStar) != 0)
        Start(actor, kStarEffect);
    for (const LastingEffect& row : kOfCharacters) {
        if ((status & row.bit) != 0) Start(actor, row.effect);
    }
    if ((status & kPetrified) != 0) {
        const bool holdsPose = IsMonkJob(actor.GetJob());
        if (holdsPose) actor.PlaySpecialMotion(kPersonCasts, 4, 4, kPersonCasts, 4, true, 99999999, false);
        actor.Petrify(true, !holdsPose);
    }
    if ((status & kLastOfCharacters.bit) != 0) Start(actor, kLastOfCharacters.effect);
}

void ApplyToOther(CGameActor& actor, std::uint32_t status) {
    if ((status & kPetrified) != 0) actor.Petrify(true);
    for (const LastingEffect& row : kOfOthers) {
        if ((status & row.bit) != 0) {
            Start(actor, row.effect);
            continue;
        }
        while (actor.StopEffect(row.effect)) {
            if (row.endEffect != 0) actor.LaunchEffect(row.endEffect);
        }
    }
}

bool HasAura(int level, int job) { return level == 150 || (level == 99 && !ReachesLevel150(job)); }

}  // namespace

void ApplyActorStatus(int actorId, std::uint32_t option, int level, int status) {
    CGameActor* actor = FindActor(actorId);
    if (actor == nullptr) return;
    const int job = actor->GetJob();
    if (!HasAura(level, job))
        actor->EndAura();
    else if ((option & kOptionInvisible) == 0)
        actor->ShowAura();
    // Of one who hides they can't be seen until he shows himself: `HidesEffect`.
    if (IsPlayerJob(job))
        ApplyToCharacter(*actor, static_cast<std::uint32_t>(status));
    else
        ApplyToOther(*actor, static_cast<std::uint32_t>(status));
}
