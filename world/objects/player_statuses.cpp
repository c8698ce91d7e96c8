// What the player's statuses show again after a map entry.
#include <algorithm>

#include "session/player_state.h"
#include "session/session.h"
#include "shell/client_info.h"
#include "world/objects/player.h"
#include "world/weather/weather.h"

namespace {

// Ties a status to one effect that is launched again. A status with two effects has two rows, such
// as 165 with 418 and 544. A row without a tint passes 0.
struct LastingEffect {
    int statusId;
    int effect;
    int tint = 0;
};

// clang-format off
constexpr LastingEffect kLastingEffects[] = {
    {  2, 166, 130}, { 25, 166, 128}, { 31, 166, 169}, { 68, 166, 250}, { 86, 203},      { 87, 254},
    { 97, 655},      {103, 474},      {105, 369},      {107, 368},      {110, 375},      {113, 382},
    {123, 394},      {149, 424},      {153, 419},      {161, 166, 130}, {165, 418},      {165, 544},
    {166, 418},      {166, 544},      {167, 418},      {167, 544},      {188, 166, 128}, {207, 617, 617},
    {232, 418},      {232, 544},      {235, 254},      {263, 586},      {266, 673},      {328, 788},
    {330, 755},      {334, 792, 792}, {351, 789},      {360, 744},      {379, 744},      {394, 809},
    {437, 940},      {445, 925, 925}, {464, 368},      {473, 375},
};

// These show the same as when they began.
constexpr int kBeginAnew[] = {339, 350, 422, 613, 648, 649};
// clang-format on

constexpr int kFirstSphere = 735, kLastSphere = 738;

bool HasSpheres(CGameActor& actor) {
    for (int effect = kFirstSphere; effect <= kLastSphere; ++effect)
        if (actor.HasEffect(effect)) return true;
    return false;
}

// Maps the values 0 to 3 to the effects 735 to 738. Any other value shows nothing.
void ShowSphere(CGameActor& actor, int value) {
    if (value >= 0 && value <= kLastSphere - kFirstSphere)
        actor.StartSkillEffect(kFirstSphere + value, EffectAim{{1, 0, 0}}, {});
}

void Relaunch(CGameActor& actor, const TimedStatus& status, bool hasSpheres) {
    const int id = status.statusId;
    for (const LastingEffect& row : kLastingEffects) {
        if (row.statusId != id) continue;
        // Several statuses share effect 166. If 2 and 25 are both in the list, the later one
        // clears the effect and launches it with its own tint, so the order of the list decides
        // which tint stays.
        actor.ClearEffect(row.effect);
        actor.LaunchTinted(row.effect, row.tint);
    }
    const bool isReserved = g_session.GetCharName() == g_clientInfo.reservedName;
    if (std::ranges::find(kBeginAnew, id) != std::end(kBeginAnew) || (id == 152 && !isReserved))
        actor.SendMsg(&actor, kActorStatusIcon, id, 1, status.value);
    // `RelaunchStatusEffects` ends the darkness before its loop, so it comes back only if one of
    // these statuses is still in the list.
    if (id == 149 || id == 160) g_weather.SetDark();
    if (id >= 363 && id <= 367 && !hasSpheres) ShowSphere(actor, status.value);
}

}  // namespace

void RelaunchStatusEffects(CGameActor& actor) {
    g_weather.ClearDark();
    const bool hasSpheres = HasSpheres(actor);  // from an earlier call: each status has one of its own
    // Loops over a copy, so that the loop stays valid even if a launch or a message changes the
    // list.
    for (const TimedStatus& status : std::vector(g_session.m_statusEffects))
        Relaunch(actor, status, hasSpheres);
    const int job = g_session.GetMountedJob();
    // The aura needs exactly the highest level, which is 150 for these two groups of jobs and 99
    // for the others.
    const int highestLevel = IsJob4054To4112(job) || CSession::IsJob4190To4193(job) ? 150 : 99;
    if (g_session.m_status.baseLevel == highestLevel) actor.SendMsg(&actor, kActorAura);
}
