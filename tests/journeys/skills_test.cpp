// A newcomer's first skills on the meadow: at a hare, at the ground, for himself; and a beetle that poisons
// him.
#include <gtest/gtest.h>

#include <algorithm>

#include "gamemode/game_mode.h"
#include "platform/clock.h"
#include "session/player_state.h"
#include "session/session.h"
#include "tests/journeys/player.h"
#include "ui/mode_messages.h"
#include "world/map/world.h"
#include "world/objects/player.h"

namespace {

constexpr int kSpark = 20, kGoodWishes = 34, kFallingStars = 83;
constexpr int kHare = 1063, kBeetle = 1064;
constexpr int kKeepsAttacking = 0;
constexpr int kBlessed = 10, kPoisoned = 900;

// Gives the first living actor of that job, or null. The dead stay in the list for a while, so
// they are passed over.
CGameActor* Find(int job) {
    const auto& actors = GetWorld()->GetActors();
    const auto found = std::ranges::find_if(actors, [job](const CGameActor* actor) {
        return actor->GetJob() == job && actor->m_gid > 0 && actor->m_state != kStateDead;
    });
    return found == actors.end() ? nullptr : *found;
}

CPlayer& Me() { return *GetWorld()->GetPlayer(); }
int LevelOf(int skill) { return g_session.GetSkillInfoById(skill).m_level; }

// Far from windows, and from others who might stand before it.
bool IsInTheOpen(const CGameActor& actor) {
    // The actor must be in the part of the screen from 250 to 900 across and 350 to 600 down.
    const int x = actor.m_screenX, y = actor.m_screenY;
    if (x < 250 || x > 900 || y < 350 || y > 600) return false;
    // Another actor is in the way only if it is near in both directions. One 30 pixels to the side
    // and 50 below blocks the click; 30 to the side and 70 below doesn't.
    return std::ranges::none_of(GetWorld()->GetActors(), [&](const CGameActor* other) {
        return other != &actor && std::abs(other->m_screenX - x) < 40 && std::abs(other->m_screenY - y) < 60;
    });
}
CGameActor* FindTarget() {
    // Only a hare that stands still will do, since a running one is elsewhere by the time the
    // click arrives.
    for (CGameActor* actor : GetWorld()->GetActors())
        if (actor->GetJob() == kHare && actor->m_state == kStateStand && IsInTheOpen(*actor)) return actor;
    return nullptr;
}

void Choose(int skill) {
    // The message carries a pointer to this local copy, which lives until SendMsg returns.
    const SkillInfo chosen = g_session.GetSkillInfoById(skill);
    GetGameMode()->SendMsg(kModeUseSkill, PtrArg(&chosen), chosen.m_level);
}

Journey ThroughHisSkills(Player& player) {
    co_await LogIn(player, "newcomer");
    co_await player.Until([] { return !g_session.m_skills.empty() && Find(kHare) != nullptr; });

    // Each skill must have reached level 1 before the next is raised, and Choose later casts it at
    // the level found in the session.
    for (const int skill : {kSpark, kGoodWishes, kFallingStars}) {
        GetGameMode()->SendMsg(kModeRaiseSkill, skill);
        co_await player.Until([=] { return LevelOf(skill) == 1; });
    }

    int hare = 0;
    // Each round picks a hare anew, chooses the skill again and clicks. After 3000 ms without a
    // cast, about 188 frames of 16 ms, it starts over.
    while (Me().m_state != kStateCast) {  // a hare may run away from under the cursor
        co_await player.Until([] { return FindTarget() != nullptr; });
        const CGameActor* target = FindTarget();
        // The id is kept and not the pointer, because the actor may be gone after the next wait.
        hare = target->m_gid;
        Choose(kSpark);
        player.ClickAt(target->m_screenX, target->m_screenY - 10);
        const std::uint32_t aimed = timeGetTime();
        co_await player.Until([=] { return Me().m_state == kStateCast || timeGetTime() - aimed > 3000; });
    }
    player.Photograph("50-cast");
    // The skill's delay begins when the cast is over, so its entry is the sign that the spark has
    // been let go.
    co_await player.Until([] { return g_session.m_skillDelays.contains(kSpark); });
    const std::uint32_t hit = timeGetTime();
    // A little later the effect can be seen: more than 400 ms are 26 frames of 16 ms.
    co_await player.Until([=] { return timeGetTime() - hit > 400; });
    player.Photograph("51-spark");

    // It would fight back until one of them is dead.
    Me().SendMsg(nullptr, kPlayerAttack, hare, kKeepsAttacking);
    // The hare is looked up by its id in each frame. If it is no longer there it counts as dead,
    // since its body may vanish between two looks.
    co_await player.Until([=] {
        const CGameActor* left = GetWorld()->GetGameActorById(hare);
        return left == nullptr || left->m_state == kStateDead;
    });

    Choose(kGoodWishes);
    // The click goes 40 pixels above his own point on the screen, onto his figure.
    player.ClickAt(Me().m_screenX, Me().m_screenY - 40);
    co_await player.Until([] { return g_session.HasStatusEffect(kBlessed); });
    player.Photograph("52-blessed");

    // The next wait looks for the casting state. If he were still in it from the last skill, that
    // wait would end too early.
    co_await player.Until([] { return Me().m_state == kStateStand; });
    Choose(kFallingStars);
    // This skill is aimed at the ground, so a fixed place on the screen will do and no actor has
    // to be found.
    player.ClickAt(650, 560);
    co_await player.Until([] { return Me().m_state == kStateCast; });
    player.Photograph("53-aim");
    co_await player.Until([] { return g_session.m_skillDelays.contains(kFallingStars); });
    const std::uint32_t fall = timeGetTime();
    co_await player.Until([=] { return timeGetTime() - fall > 500; });
    player.Photograph("54-stars");

    // He attacks the beetle so that it fights back, as its poison is what is wanted. It must be on
    // the map, for its id is read without a check.
    Me().SendMsg(nullptr, kPlayerAttack, Find(kBeetle)->m_gid, kKeepsAttacking);
    co_await player.Until([] { return g_session.HasStatusEffect(kPoisoned); });
    player.Photograph("55-poisoned");
    co_await player.IsDone();
}

}  // namespace

TEST(Skills, OfANewcomerAreCastAndSeen) { Player().Play(ThroughHisSkills); }
