// A new player uses skills on a hare, on the ground and on themselves, and is poisoned by a beetle.
#include <gtest/gtest.h>

#include <algorithm>
#include <functional>

#include "platform/clock.h"
#include "session/session.h"
#include "session/skills/skill_book.h"
#include "tests/end_to_end/hunting.h"
#include "tests/end_to_end/player.h"
#include "ui/mode_messages.h"
#include "world/actors/player.h"
#include "world/map/world.h"

namespace {

constexpr int kSpark = 20, kGoodWishes = 34, kFallingStars = 83;
constexpr int kBlessed = 10, kPoisoned = 900;

CPlayer& Me() { return *GetWorld()->GetPlayer(); }
int LevelOf(int skill) { return g_session.m_skillBook.player.LevelOf(skill); }

// Returns whether the actor can be clicked: no window and no other actor may be in front of it.
bool IsClearToClick(const CGameActor& actor) {
    const int x = actor.m_screenX, y = actor.m_screenY;
    if (x < 250 || x > 900 || y < 350 || y > 600) return false;
    return std::ranges::none_of(GetWorld()->GetActors(), [&](const CGameActor* other) {
        return other != &actor && std::abs(other->m_screenX - x) < 40 && std::abs(other->m_screenY - y) < 60;
    });
}
CGameActor* FindTarget() {
    for (CGameActor* actor : GetWorld()->GetActors())
        if (actor->GetJob() == kHare && actor->m_state == kStateStand && IsClearToClick(*actor)) return actor;
    return nullptr;
}

bool UseSkillAt(Player& player, int skill, int x, int y) {
    const SkillInfo chosen = *g_session.m_skillBook.player.Find(skill);
    Ask(kModeUseSkill, chosen, chosen.level, false);
    player.ClickAt(x, y);
    return true;
}

// Repeats an action until it succeeds. The target may run away from the cursor, or another actor may step in
// front of it.
std::function<bool()> RetryUntil(std::function<bool()> act, std::function<bool()> condition) {
    return [=, triesLeft = 8, next = timeGetTime()]() mutable {
        if (condition()) return true;
        const bool isTime = triesLeft > 0 && static_cast<std::int32_t>(timeGetTime() - next) >= 0;
        if (isTime && act()) {
            --triesLeft;
            next = timeGetTime() + 3000;
        }
        return false;
    };
}

PlayTask CastSkills(Player& player) {
    co_await LogIn(player, "newcomer");
    co_await player.WaitUntil(
        [] { return !g_session.m_skillBook.player.IsEmpty() && FindNearestMonster(kHare) != nullptr; });

    for (const int skill : {kSpark, kGoodWishes, kFallingStars}) {
        Ask(kModeRaiseSkill, skill);
        co_await player.WaitUntil([=] { return LevelOf(skill) == 1; });
    }

    const auto atHare = [&] {
        const CGameActor* target = FindTarget();
        if (target != nullptr) return UseSkillAt(player, kSpark, target->m_screenX, target->m_screenY - 10);
        const Vec3 place = FindNearestMonster(kHare)->m_pos;
        const Cell nearest = ConvertToCell(place.x, place.z);
        Ask(kModeWalk, nearest.x, nearest.y);
        return true;
    };
    co_await player.WaitUntil(RetryUntil(atHare, [] { return Me().m_state == kStateCast; }));
    player.TakeScreenshot("50-cast");
    co_await player.WaitUntil([] { return g_session.m_skillBook.delays.contains(kSpark); });
    const std::uint32_t hit = timeGetTime();
    co_await player.WaitUntil([=] { return timeGetTime() - hit > 400; });
    player.TakeScreenshot("51-spark");

    // Kills the hare, because otherwise it would continue to fight.
    co_await player.WaitUntil([] {
        if (!GetWorld()->GetItems().empty()) return true;
        Hunt(kHare);
        return false;
    });

    // Sends the requests directly. A click on the player could hit a hare that stands in front of them.
    const auto atMe = [] {
        const SkillInfo wishes = *g_session.m_skillBook.player.Find(kGoodWishes);
        Ask(kModeUseSkill, wishes, wishes.level, false);
        Ask(kModeSkillOnActor, kGoodWishes, Me().m_gid, wishes.level, false);
        Ask(kModeEndTargeting);
        return true;
    };
    co_await player.WaitUntil(RetryUntil(atMe, [] { return g_session.HasStatusEffect(kBlessed); }));
    player.TakeScreenshot("52-blessed");

    co_await player.WaitUntil([] { return Me().m_state == kStateStand; });
    const auto atGround = [&] { return UseSkillAt(player, kFallingStars, 650, 560); };
    co_await player.WaitUntil(RetryUntil(atGround, [] { return Me().m_state == kStateCast; }));
    player.TakeScreenshot("53-aim");
    co_await player.WaitUntil([] { return g_session.m_skillBook.delays.contains(kFallingStars); });
    const std::uint32_t fall = timeGetTime();
    co_await player.WaitUntil([=] { return timeGetTime() - fall > 500; });
    player.TakeScreenshot("54-stars");

    co_await player.WaitUntil([] {
        Hunt(kBeetle);
        return g_session.HasStatusEffect(kPoisoned);
    });
    player.TakeScreenshot("55-poisoned");
    co_await player.WaitForActions();
}

}  // namespace

TEST(Skills, AreRaisedAndCast) { Player().Play(CastSkills); }
