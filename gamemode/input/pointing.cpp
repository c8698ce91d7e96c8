/*
 * Decides what the thing under the cursor means for the player: which cursor and name are shown,
 * and what a press starts. `PointAt` first deals with cases in which the thing doesn't matter,
 * then `Point` sorts items, skill units and actors to their own functions. These start a wish of
 * the player or send a packet, and return who takes the mouse, which decides whether things behind
 * or the ground still get their turn. The target mode steers all of it, since the same press is a
 * blow without a chosen skill and a target with one.
 */
#include "gamemode/input/pointing.h"

#include "core/is_among.h"
#include "gamemode/game_mode.h"
#include "gamemode/input/attack_rules.h"
#include "gamemode/input/companion_orders.h"
#include "gamemode/input/follow_target.h"
#include "gamemode/names/name_display.h"
#include "gamemode/player_situation.h"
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
#include "ui/mode_messages.h"
#include "ui/presses.h"
#include "ui/window_mgr.h"
#include "world/actors/player.h"
#include "world/map/world.h"
#include "world/objects/skill.h"
#include "world/view/pick.h"

namespace {

// Skill units that can be struck only while everybody fights for his guild.
constexpr int kWarUnits[] = {144, 145, 147, 148, 149, 150, 151, 153, 190, 191, 192, 193, 194, 203,
                             210, 211, 212, 213, 214, 215, 216, 217, 229, 231, 232, 233, 240};

// While the button is held, the cursor may pass over things without ending the walk.
MouseTaker TakenUnlessHeld(const MouseFrame& mouse) {
    return mouse.left == CMouse::kHeld ? kTakenByPasser : kTakenByOther;
}

MouseTaker PointAtItem(CGameMode& mode, const MouseFrame& mouse, const PickBox& item) {
    mode.SetCursorAction(kCursorPickUp);
    // While a skill waits for its target, a press must not send the player off to pick something
    // up.
    if (mouse.IsLeftPressed() && !mode.m_targetMode.IsOn()) GetPlayer().BeginPickUp(item.id);
    return TakenUnlessHeld(mouse);
}

MouseTaker PointAtSkillUnit(CGameMode& mode, const MouseFrame& mouse, const PickBox& unit) {
    const TargetMode& aim = mode.m_targetMode;
    const bool isAimed = aim.kind == TargetMode::kSkillUnit;
    const bool isTarget = CanStrikeUnit(unit.kind);
    // This wider test affects just the cursor. Whether a press does something is decided below by
    // `isTarget` and `isAimed`.
    const bool isStruck = isTarget || (IsGuildWar() && IsAmong(kWarUnits, unit.kind));
    mode.SetCursorAction(isAimed ? kCursorAim : isStruck ? kCursorAttack : kCursorNormal);
    // The skills in this range, both ends included, leave strikeable units alone.
    const bool leavesUnits = aim.skillId >= kFirstUnitSparingSkill && aim.skillId <= kLastUnitSparingSkill;
    // A strikeable unit reacts to a press with or without an aim at units, unless the chosen skill
    // spares it. Other units react only if the skill aims at units.
    if (mouse.IsLeftPressed() && (isTarget ? !leavesUnits : isAimed))
        GetPlayer().BeginSkillOnUnit(unit.id, {aim.skillId, aim.level, aim.isAlwaysAllowed});
    // A unit that takes no presses lets them through to whatever lies behind it.
    return TakesPresses(mode, unit) ? TakenUnlessHeld(mouse) : kTakenByPasser;
}

void BeginTalk(const CGameActor& npc) {
    // Without this permission, a press neither turns the player nor contacts the character.
    if (!g_windowMgr.Presses().MayTell(npc.m_gid)) return;
    GetPlayer().TurnTo(ConvertToCell(npc.m_pos.x, npc.m_pos.z));
    PacketWriter(kAskContact).U32(npc.m_gid).U8(1).Send();
}

MouseTaker PointAtNpc(CGameMode& mode, const MouseFrame& mouse, const CGameActor& npc) {
    mode.SetCursorAction(kCursorTalk);
    // Contact is made only from these states, so a press during a walk or an attack doesn't start
    // a talk.
    if (mouse.IsPressed() && IsAmong({kStateStand, kStateSit, kStateHit}, GetPlayer().m_state))
        BeginTalk(npc);
    return TakenUnlessHeld(mouse);
}

void Attack(CGameMode& mode, const MouseFrame& mouse, int actorId) {
    // The button is usually still down after the press. Without this, the held button would make
    // the player walk after the cursor.
    mode.m_input.walkHoldAllowed = false;
    // With Ctrl or the matching option, the attacks outlast the button. In a guild war they end
    // with it, whatever the key and the option say.
    ActOn(mode, actorId, !IsGuildWar() && (mouse.ctrl || g_session.m_options.isNoCtrl));
}

// Gives true when a companion took it as an order.
bool PressOn(CGameMode& mode, const MouseFrame& mouse, const CGameActor& actor, bool isAttackable) {
    const bool takesOrders = isAttackable || (IsMonster(&actor) && !actor.IsPet()) || IsGuildWar();
    // Companions are asked first. If one takes the order, the player doesn't attack as well.
    if (takesOrders && OrderAgainstActor(mode, mouse, actor)) return true;
    if (mouse.IsLeftPressed() && !mouse.alt && isAttackable) Attack(mode, mouse, actor.m_gid);
    // Shift and the right button follow another player, but not oneself or a monster.
    if (mouse.right == CMouse::kPressed && mouse.shift && IsPlayerJob(actor.GetJob()) && !actor.IsPlayer())
        BeginFollowing(actor.m_gid);
    return false;
}

MouseTaker PointAtActor(CGameMode& mode, const MouseFrame& mouse, const CGameActor& actor) {
    const int job = actor.GetJob();
    if (job == kPortalJob) {
        mode.SetCursorAction(kCursorPortal);
        // The press goes through to the ground, so that the player can walk into the portal.
        return kTakenByPasser;
    }
    if (KindOfJob(job) == JobKind::Npc) return PointAtNpc(mode, mouse, actor);

    const bool isAttackable = IsAttackable(mode, actor);
    const bool isAiming = mode.m_targetMode.AimsAtActor();
    if (isAttackable) {
        mode.SetCursorAction(isAiming ? kCursorOnAim : kCursorAttack);
    } else {
        // The dead don't get the aiming cursor unless `IsAttackable` accepts them.
        mode.SetCursorAction(isAiming && actor.m_state != kStateDead ? kCursorAim : kCursorNormal);
    }
    if (mouse.IsPressed() && PressOn(mode, mouse, actor, isAttackable)) return kTakenByOther;
    if (IsMonster(&actor) && !actor.IsPet()) return TakenUnlessHeld(mouse);
    // An actor that is neither a monster nor attackable, such as a peaceful player, doesn't keep
    // anyone from walking past or behind it.
    return isAttackable ? kTakenByOther : kTakenByNobody;
}

MouseTaker Point(CGameMode& mode, const MouseFrame& mouse, const PickBox& entry) {
    ShowHoverName(mode, entry.id);
    if (entry.objectClass == kPickItem) return PointAtItem(mode, mouse, entry);
    if (entry.objectClass == kPickSkill) return PointAtSkillUnit(mode, mouse, entry);
    // The actor may be gone although its box was found. Then the ground gets the press.
    const CGameActor* actor = FindActor(entry.id);
    return actor == nullptr ? kTakenByNobody : PointAtActor(mode, mouse, *actor);
}

}  // namespace

bool TakesPresses(const CGameMode& mode, const PickBox& box) {
    return box.objectClass != kPickSkill || CanStrikeUnit(box.kind) ||
           mode.m_targetMode.kind == TargetMode::kSkillUnit;
}

bool IsTooHeavyToFight() {
    const PlayerStatus& status = g_session.m_status;
    // Without a positive maximum there is no share to compute, so the player counts as light
    // enough.
    if (status.maxWeight <= 0 || GetLoad(status) < kTooHeavyLoad) return false;
    Report(MsgStr(kTextTooLoadedToAttack), kRefusalColor);
    return true;
}

void ActOn(CGameMode& mode, int actorId, bool keepsAttacking) {
    const TargetMode& aim = mode.m_targetMode;
    // Taming and collecting aren't fighting, so a heavy load doesn't prevent them.
    const bool isCatching = aim.skillId == kTargetTaming || aim.skillId == kTargetCollecting;
    if (!isCatching && IsTooHeavyToFight()) return;
    CPlayer& player = GetPlayer();
    if (!aim.IsOn()) {
        // The wish ends either by itself or when the button is released. `PointAt` looks for the
        // second kind while the button is held.
        player.BeginAttacks(actorId, keepsAttacking ? Wish::kDone : Wish::kLetGo);
    } else if (aim.AimsAtActor()) {
        // A skill that aims at cells or units does nothing here, and no attack takes its place.
        player.BeginSkillOnActor(actorId, {aim.skillId, aim.level, aim.isAlwaysAllowed});
    }
}

void TargetFromWindow(CGameMode& mode, int actorId) {
    const TargetMode& aim = mode.m_targetMode;
    if (mode.m_playerDead || !aim.AimsAtActor()) return;
    // A click on one's own entry counts only for skills that may be used on oneself.
    if (IsMe(actorId) && aim.kind != TargetMode::kActorOrSelf) return;
    ActOn(mode, actorId, false);
}

MouseTaker PointAt(CGameMode& mode, const MouseFrame& mouse, const PickBox* entry) {
    // A skill for a cell must reach the ground even if something stands there, so the thing is
    // passed over.
    if (mode.m_targetMode.kind == TargetMode::kCell || g_windowMgr.GetWindow(kCollectionSystemWnd) != nullptr)
        return kTakenByNobody;
    const Wish& wish = GetPlayer().GetWish();
    // This comes before the test for null. The target may move away from the cursor during a held
    // attack, and the bare ground would otherwise take the mouse.
    if (mouse.left == CMouse::kHeld && wish.IsAttack() && wish.until == Wish::kLetGo) {
        mode.SetCursorAction(kCursorAttack);  // wherever it is by now
        return kTakenByOther;
    }
    return entry == nullptr ? kTakenByNobody : Point(mode, mouse, *entry);
}
