#include "gamemode/input/companion_orders.h"

#include "gamemode/game_mode.h"
#include "session/companions/companions.h"
#include "session/session.h"
#include "session/skills/skill_owner.h"
#include "world/actors/game_actor.h"

namespace {

enum Order : int {
    kOrderMove = 1,
    kOrderAttack = 3,
    kOrderSkillOnActor = 7,
    kOrderSkillOnCell = 8,
    kOrderStandBy = 9,
};

// Makes an order in the form that the companion's script reads.
AiCommand MakeOrder(int order, const Cell& cell, int skillLevel, int skillId, int targetId) {
    return {order, {cell.x, cell.y, skillLevel, skillId, targetId}};
}

struct Companion {
    CGameActor* actor;  // Null if the companion isn't there or its script isn't running.
    CompanionOrder& order;
    bool isPressed;  // Whether the mouse button for orders to this companion was pressed.
};

Companion GetHomunculus(const MouseFrame& mouse) {
    HomunInfo& homun = g_session.m_homun;
    CGameActor* actor = homun.isPresent ? FindActor(homun.actorId) : nullptr;
    if (actor != nullptr && !actor->IsScriptControlled()) actor = nullptr;
    return {actor, homun.order, mouse.IsRightPressed()};
}

Companion GetMercenary(const MouseFrame& mouse) {
    MerInfo& mer = g_session.m_mer;
    CGameActor* actor = mer.isPresent ? FindActor(mer.actorId) : nullptr;
    if (actor != nullptr && !actor->IsScriptControlled()) actor = nullptr;
    return {actor, mer.order, mouse.IsLeftPressed()};
}

// The first press marks the target, and the second one orders the attack. With Shift one press is enough, and
// the order waits until the current one is done.
void OrderAttack(CGameMode& mode, const Companion& companion, int targetId, bool waits) {
    const AiCommand attack = MakeOrder(kOrderAttack, {}, 0, 0, targetId);
    CompanionOrder& order = companion.order;
    if (waits) {
        companion.actor->m_nextOrder = attack;
    } else if (order.hasTarget && order.targetId == targetId) {
        companion.actor->m_order = attack;
        order.hasTarget = false;
        order.targetId = 0;
    } else {
        order.hasTarget = true;
        order.targetId = targetId;
        mode.SetCursorAction(kCursorAimOnTarget);
    }
}

void OrderMove(const Companion& companion, const Cell& cell, bool waits) {
    const AiCommand move = MakeOrder(kOrderMove, cell, 0, 0, 0);
    if (waits) {
        companion.actor->m_nextOrder = move;
        return;
    }
    companion.actor->m_order = move;
    companion.order = {.x = cell.x, .y = cell.y, .hasMove = true};
}

// Returns the companion whose skill the player has chosen. Its `actor` is null if there is none.
Companion GetSkillUser(const CGameMode& mode, const MouseFrame& mouse) {
    const int skillId = mode.m_targetMode.IsOn() ? mode.m_targetMode.skillId : 0;
    Companion user = IsHomunculusSkill(skillId) ? GetHomunculus(mouse) : GetMercenary(mouse);
    if (!IsCompanionSkill(skillId)) user.actor = nullptr;
    return user;
}

// Keeps the player from walking while the button that gave an order is still held. Always returns true.
bool BlockWalkUntilRelease(CGameMode& mode, const MouseFrame& mouse) {
    if (mouse.IsLeftPressed()) mode.m_input.walkHoldAllowed = false;
    return true;
}

}  // namespace

bool GiveOrderOnActor(CGameMode& mode, const MouseFrame& mouse, const CGameActor& actor) {
    const TargetMode& aim = mode.m_targetMode;
    const Companion user = GetSkillUser(mode, mouse);
    if (user.actor != nullptr && mouse.IsLeftPressed() && !mouse.alt) {
        user.actor->m_order = MakeOrder(kOrderSkillOnActor, {}, aim.level, aim.skillId, actor.m_gid);
        return BlockWalkUntilRelease(mode, mouse);
    }
    if (!mouse.alt || aim.AimsAtActor()) return false;
    for (const Companion& companion : {GetHomunculus(mouse), GetMercenary(mouse)}) {
        if (companion.actor == nullptr || !companion.isPressed || companion.actor == &actor) continue;
        OrderAttack(mode, companion, actor.m_gid, mouse.shift);
        return BlockWalkUntilRelease(mode, mouse);
    }
    return false;
}

bool GiveOrderOnCell(CGameMode& mode, const MouseFrame& mouse, const Cell& cell) {
    const TargetMode& aim = mode.m_targetMode;
    const Companion user = GetSkillUser(mode, mouse);
    if (user.actor != nullptr && aim.kind == TargetMode::kCell && mouse.IsLeftPressed()) {
        user.actor->m_order = MakeOrder(kOrderSkillOnCell, cell, aim.level, aim.skillId, 0);
        return BlockWalkUntilRelease(mode, mouse);
    }
    if (!mouse.alt) return false;
    for (const Companion& companion : {GetHomunculus(mouse), GetMercenary(mouse)}) {
        if (companion.actor == nullptr || !companion.isPressed) continue;
        OrderMove(companion, cell, mouse.shift);
        return BlockWalkUntilRelease(mode, mouse);
    }
    return false;
}

void ClearOrdersOnPress(const MouseFrame& mouse) {
    if (mouse.alt) return;
    if (mouse.IsRightPressed()) g_session.m_homun.order = {};
    if (mouse.IsLeftPressed()) g_session.m_mer.order = {};
}

void OrderStandBy(AiKind kind) {
    const Companion companion = kind == kAiHomunculus ? GetHomunculus({}) : GetMercenary({});
    if (companion.actor != nullptr) companion.actor->m_order = {.command = kOrderStandBy};
}
