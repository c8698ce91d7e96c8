// The direction in which an actor is drawn, and the rectangle in which the cursor finds it.
#include <algorithm>

#include "platform/window.h"
#include "session/character/job_kind.h"
#include "world/actors/actions.h"
#include "world/actors/game_actor.h"
#include "world/actors/player.h"
#include "world/map/world.h"
#include "world/view/pick.h"
#include "world/view/view.h"

bool g_supportSkillTarget = false;

int CGameActor::Get8Dir(float facing) const {
    const int job = GetJob();
    const bool isPlain =
        m_baseAction == kPersonStands || m_baseAction == kPersonWalks || m_baseAction == kPersonSits;
    // There are eight directions in which a sprite can be drawn. With `nearest`, the sprite shows the one
    // nearest to the actor's facing. This is for characters and mercenaries that stand, walk or sit, and for
    // standing NPCs. All others, such as monsters, show the next direction only when they have turned all the
    // way to it.
    const bool nearest = IsPlayerJob(job)                  ? isPlain
                         : GetJobKind(job) == JobKind::Npc ? m_baseAction == kPersonStands
                                                           : isPlain && CountsAsMercenary(job);
    return Get8DirRound(facing, nearest);
}

namespace {

// If several actors are under the cursor, the one with the highest priority is found. Usually monsters come
// before players. Shift reverses this, and so does aiming a skill that helps its target.
struct PickPriorities {
    float player, npc, monster, pet;
};
constexpr PickPriorities kMonstersFirst{100, 200, 400, 50}, kPlayersFirst{400, 100, 200, 50};

}  // namespace

float CGameActor::GetPickPriority() const {
    const bool monstersFirst = platform::IsKeyDown(platform::kKeyShift) == g_supportSkillTarget;
    const PickPriorities& margins = monstersFirst ? kMonstersFirst : kPlayersFirst;
    // In a guild war, the members of other guilds are enemies. So their priority is high while monsters come
    // first, and low while players come first.
    const bool isEnemy = IsGuildWar() && !IsPlayersGuild(m_guildId);
    switch (GetJobKind(GetJob())) {
        case JobKind::Person:
            return isEnemy ? kMonstersFirst.player + kPlayersFirst.player - margins.player : margins.player;
        case JobKind::Portal:
        case JobKind::Npc: return margins.npc;
        case JobKind::Monster: return IsPet() ? margins.pet : margins.monster;
        case JobKind::Homunculus:
        case JobKind::Mercenary: return 200;
        case JobKind::Unknown: break;
    }
    return 0;
}

void CGameActor::UpdateBoundingBox(const ScreenRect& drawn, const BodyPlace& feet) {
    constexpr float kLeastSize = 40;  // The minimum width and height, in pixels of a screen that is 640 wide.
    SetScreenPos(feet.x, feet.y);
    if (!m_collectPickBox) return;
    PickBox box;
    box.left = std::min(drawn.left, drawn.right);
    box.right = std::max(drawn.left, drawn.right);
    box.top = drawn.top;
    box.bottom = drawn.bottom;
    box.depth = double{feet.rhw} + GetPickPriority();
    box.id = m_gid;
    box.kind = GetJob();
    const bool isCompanion =
        IsCompanionJob(box.kind) || m_objectType == kTypeMercenary || m_objectType == kTypeCompanion;
    box.objectClass = IsPet() && IsMonsterJob(box.kind) ? kPickPet
                      : isCompanion                     ? kPickHomunculus
                                                        : kPickActor;
    box.performance = m_performance;
    box.WidenTo(static_cast<int>(kLeastSize * g_renderer->GetXScale()));
    g_actorPickTree.Insert(box);
}
