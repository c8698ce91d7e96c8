/*
 * Chooses the cursor's shape for the object under it and turns presses there into pick-ups, talks,
 * attacks, skills, following or orders to companions. HandleMouseOver first deals with the cases
 * in which the object doesn't matter, then passes the entry on by its class. The result tells the
 * caller whether the mouse is used up for this frame or may still make the player walk. Attacks
 * and skills on actors, whether from the world or from a window, meet in AttackOrAimAt, which
 * starts them on the player.
 */
#include "gamemode/input/mouse_over.h"

#include "core/is_among.h"
#include "gamemode/game_mode.h"
#include "gamemode/input/attack_rules.h"
#include "gamemode/input/companion_orders.h"
#include "gamemode/input/follow_target.h"
#include "gamemode/names/name_display.h"
#include "gamemode/player_state.h"
#include "render/texts/msg_strings.h"
#include "session/character/job_kind.h"
#include "session/character/player_rules.h"
#include "session/character/player_state.h"
#include "session/companions/companions.h"
#include "session/options.h"
#include "session/session.h"
#include "session/skills/skill_ids.h"
#include "shell/packet_writer.h"
#include "ui/chat.h"
#include "ui/presses.h"
#include "ui/window_mgr.h"
#include "world/actors/player.h"
#include "world/map/world.h"
#include "world/objects/skill.h"
#include "world/view/pick.h"

namespace {

// The kinds of skill units (effects that skills leave on the ground) over which the cursor also shows an
// attack during a guild war.
constexpr int kWarUnits[] = {144, 145, 147, 148, 149, 150, 151, 153, 190, 191, 192, 193, 194, 203,
                             210, 211, 212, 213, 214, 215, 216, 217, 229, 231, 232, 233, 240};

// While the button is held, the cursor may pass over objects without ending the walk.
MouseUse GetMouseUseOverObject(const MouseFrame& mouse) {
    return mouse.left == CMouse::kHeld ? kMouseUsedExceptForWalks : kMouseUsed;
}

MouseUse HandleMouseOverItem(CGameMode& mode, const MouseFrame& mouse, const PickBox& item) {
    mode.SetCursorAction(kCursorPickUp);
    // While the player is choosing a target, a press doesn't pick up the item.
    if (mouse.IsLeftPressed() && !mode.m_targetMode.IsOn()) GetPlayer().BeginPickUp(item.id);
    return GetMouseUseOverObject(mouse);
}

MouseUse HandleMouseOverSkillUnit(CGameMode& mode, const MouseFrame& mouse, const PickBox& unit) {
    const TargetMode& aim = mode.m_targetMode;
    const bool isAimed = aim.kind == TargetMode::kSkillUnit;
    const bool isTarget = IsAttackableUnit(unit.kind);
    // `isStruck` affects only the cursor. The war units look like targets, but a press on them
    // does nothing unless a skill for units is chosen.
    const bool isStruck = isTarget || (IsGuildWar() && IsAmong(kWarUnits, unit.kind));
    mode.SetCursorAction(isAimed ? kCursorAim : isStruck ? kCursorAttack : kCursorNormal);
    const bool leavesUnits = aim.skillId >= kFirstUnitSparingSkill && aim.skillId <= kLastUnitSparingSkill;
    // An attackable unit can be pressed without choosing a skill for units first, unless the
    // chosen skill is one of those that spare units. Other units need such a skill.
    if (mouse.IsLeftPressed() && (isTarget ? !leavesUnits : isAimed))
        GetPlayer().BeginSkillOnUnit(unit.id, {aim.skillId, aim.level, aim.isAlwaysAllowed});
    return IsClickable(mode, unit) ? GetMouseUseOverObject(mouse) : kMouseUsedExceptForWalks;
}

void BeginTalk(const CGameActor& npc) {
    // If the windows refuse the press, the player neither turns nor contacts the NPC.
    if (!g_windowMgr.Presses().AcceptsPressOnNpc(npc.m_gid)) return;
    GetPlayer().TurnTo(ConvertToCell(npc.m_pos.x, npc.m_pos.z));
    PacketWriter(kAskContact).U32(npc.m_gid).U8(1).Send();
}

MouseUse HandleMouseOverNpc(CGameMode& mode, const MouseFrame& mouse, const CGameActor& npc) {
    mode.SetCursorAction(kCursorTalk);
    // Either button starts the talk, but only in these three states. In others the press is still
    // used up and has no effect.
    if (mouse.IsPressed() && IsAmong({kStateStand, kStateSit, kStateHit}, GetPlayer().m_state))
        BeginTalk(npc);
    return GetMouseUseOverObject(mouse);
}

void Attack(CGameMode& mode, const MouseFrame& mouse, int actorId) {
    // Without this, holding the button after the attack would also make the player walk.
    mode.m_input.walkHoldAllowed = false;
    // The attack goes on after the button is released only with Ctrl or the matching option, and
    // never during a guild war.
    AttackOrAimAt(mode, actorId, !IsGuildWar() && (mouse.ctrl || g_session.m_options.isNoCtrl));
}

// Returns true if the press was an order to a companion.
bool HandlePressOnActor(CGameMode& mode, const MouseFrame& mouse, const CGameActor& actor,
                        bool isAttackable) {
    // Monsters take orders even when the player can't attack them. Shift normally makes a monster
    // unattackable, but with Alt it also queues an order, which would otherwise be lost.
    const bool takesOrders = isAttackable || (IsMonster(&actor) && !actor.IsPet()) || IsGuildWar();
    if (takesOrders && GiveOrderOnActor(mode, mouse, actor)) return true;
    // A left press with Alt is meant for the mercenary, so it doesn't attack even if no companion
    // took the order.
    if (mouse.IsLeftPressed() && !mouse.alt && isAttackable) Attack(mode, mouse, actor.m_gid);
    // Only the first press of a double click counts here, so following doesn't begin twice.
    if (mouse.right == CMouse::kPressed && mouse.shift && IsPlayerJob(actor.GetJob()) && !actor.IsPlayer())
        BeginFollowing(actor.m_gid);
    return false;
}

MouseUse HandleMouseOverActor(CGameMode& mode, const MouseFrame& mouse, const CGameActor& actor) {
    const int job = actor.GetJob();
    if (job == kPortalJob) {
        mode.SetCursorAction(kCursorPortal);
        return kMouseUsedExceptForWalks;
    }
    if (GetJobKind(job) == JobKind::Npc) return HandleMouseOverNpc(mode, mouse, actor);

    const bool isAttackable = IsAttackable(mode, actor);
    const bool isAiming = mode.m_targetMode.AimsAtActor();
    if (isAttackable) {
        mode.SetCursorAction(isAiming ? kCursorAimOnTarget : kCursorAttack);
    } else {
        mode.SetCursorAction(isAiming && actor.m_state != kStateDead ? kCursorAim : kCursorNormal);
    }
    if (mouse.IsPressed() && HandlePressOnActor(mode, mouse, actor, isAttackable)) return kMouseUsed;
    // A monster uses the mouse even if it can't be attacked, but a held button may go on walking
    // past it. Other attackable actors block the walk too, and the rest let the press through to
    // whatever is behind them.
    if (IsMonster(&actor) && !actor.IsPet()) return GetMouseUseOverObject(mouse);
    return isAttackable ? kMouseUsed : kMouseUnused;
}

MouseUse HandleMouseOverEntry(CGameMode& mode, const MouseFrame& mouse, const PickBox& entry) {
    ShowHoverName(mode, entry.id);
    if (entry.objectClass == kPickItem) return HandleMouseOverItem(mode, mouse, entry);
    if (entry.objectClass == kPickSkill) return HandleMouseOverSkillUnit(mode, mouse, entry);
    const CGameActor* actor = FindActor(entry.id);
    return actor == nullptr ? kMouseUnused : HandleMouseOverActor(mode, mouse, *actor);
}

}  // namespace

bool IsClickable(const CGameMode& mode, const PickBox& box) {
    return box.objectClass != kPickSkill || IsAttackableUnit(box.kind) ||
           mode.m_targetMode.kind == TargetMode::kSkillUnit;
}

// Also tells the player why the attack is refused, so call it only when an action is really being
// tried. A maximum weight of 0 or less counts as not too heavy.
bool IsTooHeavyToFight() {
    const PlayerStatus& status = g_session.m_status;
    if (status.maxWeight <= 0 || GetLoad(status) < kTooHeavyLoad) return false;
    Report(MsgStr(kTextTooLoadedToAttack), kRefusalColor);
    return true;
}

void AttackOrAimAt(CGameMode& mode, int actorId, bool keepsAttacking) {
    const TargetMode& aim = mode.m_targetMode;
    // Taming and collecting aren't attacks, so an overloaded player may still do them.
    const bool isCatching = aim.skillId == kTargetTaming || aim.skillId == kTargetCollecting;
    if (!isCatching && IsTooHeavyToFight()) return;
    CPlayer& player = GetPlayer();
    if (!aim.IsOn()) {
        // `kButtonReleased` ties the attack to the left button. HandleMouseOver looks for this
        // value to keep the attack cursor while the button is held.
        player.BeginAttacks(actorId, keepsAttacking ? PlayerIntent::kDone : PlayerIntent::kButtonReleased);
    } else if (aim.AimsAtActor()) {
        player.BeginSkillOnActor(actorId, {aim.skillId, aim.level, aim.isAlwaysAllowed});
    }
}

void TargetFromWindow(CGameMode& mode, int actorId) {
    const TargetMode& aim = mode.m_targetMode;
    if (mode.m_playerDead || !aim.AimsAtActor()) return;
    // The player is a valid target only for skills that can also be used on oneself.
    if (IsMe(actorId) && aim.kind != TargetMode::kActorOrSelf) return;
    AttackOrAimAt(mode, actorId, false);
}

MouseUse HandleMouseOver(CGameMode& mode, const MouseFrame& mouse, const PickBox* entry) {
    // A skill aimed at the ground needs the cell under the cursor, so objects standing there must
    // not catch the press.
    if (mode.m_targetMode.kind == TargetMode::kCell || g_windowMgr.GetWindow(kCollectionSystemWnd) != nullptr)
        return kMouseUnused;
    const PlayerIntent& intent = GetPlayer().GetIntent();
    if (mouse.left == CMouse::kHeld && intent.IsAttack() && intent.until == PlayerIntent::kButtonReleased) {
        // The cursor keeps this shape until the button is released, even when the cursor has left the target.
        mode.SetCursorAction(kCursorAttack);
        return kMouseUsed;
    }
    return entry == nullptr ? kMouseUnused : HandleMouseOverEntry(mode, mouse, *entry);
}
