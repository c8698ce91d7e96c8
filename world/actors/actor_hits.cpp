// Hits. The target queues them until the weapon visibly strikes. Then it shows the damage, the flinch and the
// knock-back.
#include "core/wrapping_time.h"
#include "platform/clock.h"
#include "render/texts/msg_strings.h"
#include "session/character/hands.h"
#include "session/character/job_kind.h"
#include "session/chat/chat_line_kind.h"
#include "session/companions/companions.h"
#include "session/higher_layers.h"
#include "session/items/item_rules.h"
#include "session/party/party.h"
#include "session/session.h"
#include "session/skills/effect_ids.h"
#include "session/skills/hit_sounds.h"
#include "session/skills/status_ids.h"
#include "ui/chat.h"
#include "world/actors/game_actor.h"
#include "world/actors/msg_effect.h"
#include "world/map/world.h"

namespace {

// The channels run alpha, red, green, blue, so 0xffff0000 is opaque red.
constexpr std::uint32_t kWhiteTint = 0xffffffff, kYellowTint = 0xffffff00, kRedTint = 0xffff0000,
                        kBlueTint = 0xff1e90ff;

// Selects colours. When this is false for an actor, ordinary damage to it is drawn in red, and so
// are its own misses. Portals count as NPCs here.
bool IsMonsterOrNpc(int job) {
    const JobKind kind = GetJobKind(job);
    return kind == JobKind::Monster || kind == JobKind::Npc || kind == JobKind::Portal;
}

bool IsSkillHit(HitLook look) { return look == HitLook::Skill || look == HitLook::SkillMulti; }

}  // namespace

// ---- The queue

void CGameActor::QueueHit(HitRecord hit, int total, HitLook totalLook) {
    // When a monster dies, `OnDied` gives it another id. The record keeps the old id, because the chat line
    // about the hit needs the monster's name, and the name is only known for the old id.
    hit.targetId = m_gid;
    // A total of 0 means that the record keeps its own look. `LaunchHits` passes a total only for
    // several hits: 100 damage in 3 hits gives records of 33 each, with the totals 33, 66 and 99.
    if (total != 0) {
        hit.total = total;
        hit.look = totalLook;
    }
    m_hitQueue.push_back(hit);
}

// Outdated hits stay in the queue and still show their damage when they are due, but they no
// longer make the actor flinch, and an outdated swing is skipped.
void CGameActor::MarkHitsAsOutdated() {
    for (HitRecord& hit : m_hitQueue) hit.isOutdated = true;
}

// The queue isn't sorted by time, so each pass looks at all records. After an erase, the next
// record has moved to index `i`, which is why `i` only advances past hits that aren't due.
void CGameActor::ProcessCombatLog() {
    const std::uint32_t now = timeGetTime();
    // Uses an index, because a hit may add more hits to the queue, which would invalidate iterators.
    for (std::size_t i = 0; i < m_hitQueue.size();) {
        if (!IsTimeReached(m_hitQueue[i].due, now)) {
            ++i;
            continue;
        }
        // Copies the hit and erases it before it is handled. A reference would dangle after the
        // erase, and `DieIfNoHitsPending` must find the queue empty when the last hit is handled.
        const HitRecord hit = m_hitQueue[i];
        m_hitQueue.erase(m_hitQueue.begin() + static_cast<std::ptrdiff_t>(i));
        // Misses (0) and heals (negative) get no chat line.
        if (hit.damage > 0) LogHit(hit);
        if (hit.look == HitLook::Swing)
            Swing(hit);
        else
            TakeHit(hit);
    }
}

// Runs on the target. If the target has a player's job, only hits on the player or on an online
// party member are logged, so the player's own hits on other characters add no line. For other
// targets, the attacker must be the player or an online party member.
void CGameActor::LogHit(const HitRecord& hit) const {
    constexpr TextColor kPartyColor = Rgb(255, 0xc8, 0xc8);
    const auto nameOf = [](int id) {
        const std::string name = GetSessionGame().GetActorName(id);
        return name.empty() ? std::string(MsgStr(kTextUnknownName)) : name;
    };
    if (IsPlayerJob(GetJob())) {
        if (IsPlayer())
            GetChat().AddLine(FormatMsg(kTextHurtsMe, nameOf(hit.attackerId), hit.damage), kGoldColor,
                              kBattleLine);
        else if (g_session.m_party.members.IsOnline(m_gid))
            GetChat().AddLine(FormatMsg(kTextHurtsMember, nameOf(m_gid), nameOf(hit.attackerId), hit.damage),
                              kPartyColor, kPartyBattleLine);
    } else if (IsMe(hit.attackerId)) {
        GetChat().AddLine(FormatMsg(kTextHurtByMe, nameOf(hit.targetId), hit.damage), kGoldColor,
                          kBattleLine);
    } else if (g_session.m_party.members.IsOnline(hit.attackerId)) {
        GetChat().AddLine(
            FormatMsg(kTextHurtByMember, nameOf(hit.attackerId), nameOf(hit.targetId), hit.damage),
            kPartyColor, kPartyBattleLine);
    }
}

// ---- Hits that are due

void CGameActor::TakeHit(const HitRecord& hit) {
    if (IsSkillHit(hit.look))
        m_fixedColor = hit.secondEffect == kTintingHitEffect    ? 0xff042ba4
                       : hit.secondEffect == kDarkHitRingEffect ? 0xff505050
                                                                : kNoFixedColor;
    // Must be settled before `Flinch`, which may place the actor there. Without a knock-back, the
    // destination becomes the actor's own position, so that an old destination can't pull it away.
    // An actor that is catching up goes to the end of its walk instead.
    if (hit.KnocksBack())
        m_knockDest = ConvertToWorld(hit.knockBack);
    else if (m_state != kStateHit)  // In `kStateHit`, the actor keeps sliding after an earlier hit.
        m_knockDest = IsCatchingUp() ? ConvertToWorld(m_destCell) : GroundPoint{m_pos.x, m_pos.z};

    // The attacker may have gone since the hit was queued, so this can be null.
    CGameActor* attacker = FindActor(hit.attackerId);
    const bool isDodged = hit.look == HitLook::LuckyDodge;
    // A lucky dodge counts as a miss even if the record carries damage.
    if (hit.damage == 0 || isDodged) {
        ShowMissedAttack(attacker, isDodged);
    } else {
        // Negative damage is healing only if its number is shown. With a hidden number it is
        // treated as an ordinary hit, and the actor flinches.
        const bool isHeal = hit.damage < 0 && !hit.hidesNumber;
        ReactToHit(hit, attacker);
        ShowHitEffects(hit, attacker);
        ShowHitNumber(hit, isHeal);
        if (!isHeal) Flinch(hit);
    }
    // Also needed after a miss, since a miss can be the last pending hit that a reported death is
    // waiting for.
    DieIfNoHitsPending();
}

// Runs on the target, but the miss appears over the attacker. Only the lucky dodge is shown over
// the target. Without an attacker, an ordinary miss shows nothing.
void CGameActor::ShowMissedAttack(CGameActor* attacker, bool isLucky) {
    if (isLucky) {
        Marks().Show(OneShotMark::LuckyDodge);
    } else if (attacker != nullptr && !IsMonsterOrNpc(attacker->GetJob())) {
        attacker->Marks().ShowMiss(kRedTint);
    } else if (attacker != nullptr) {
        const bool isGuarded =
            g_session.HasStatusEffect(kKyrieEleisonStatus) || g_session.HasStatusEffect(kGuardedStatus);
        // The session's status effects are those of the player, so they say nothing about other
        // targets.
        if (IsPlayer() && isGuarded)
            LaunchEffect(kGuardEffect);
        else
            attacker->Marks().ShowMiss(kWhiteTint);
    }
}

void CGameActor::ReactToHit(const HitRecord& hit, const CGameActor* attacker) {
    if (IsMe(hit.attackerId)) m_lastPlayerDamage = hit.hidesNumber ? 0 : std::abs(hit.damage);
    m_lastHitTime = timeGetTime();
    // A hit on oneself neither colours the actor nor plays a sound.
    m_useFixedColor = !hit.hitsItself;
    if (!m_useFixedColor) return;
    // The first match decides: skill hits sound the same for all targets, characters sound
    // according to their own job, and other targets according to the attacker's weapon.
    if (IsSkillHit(hit.look))
        PlaySoundHere(GetWeaponHitSound(-1).c_str());
    else if (IsPlayerJob(GetJob()))
        PlaySoundHere(GetJobHitSound(GetJob()).c_str());
    else
        PlaySoundHere(GetWeaponHitSound(attacker != nullptr ? attacker->GetWeaponClass() : -1).c_str());
}

int CGameActor::GetWeaponClass() const {
    const int weapon = GetWeaponId();
    // The weapon id is either a weapon class already or both hands packed into one number, of
    // which the right hand counts. The `::` is needed because this method hides the free function
    // of the same name.
    return IsWeaponClass(weapon) ? weapon : ::GetWeaponClass(UnpackHands(weapon).right);
}

void CGameActor::ShowHitEffects(const HitRecord& hit, const CGameActor* attacker) {
    if (hit.firstEffect != kNoEffect) StartSkillEffect(hit.firstEffect, {}, 1);
    if (hit.turnsTarget) m_rotation += 90;
    if (hit.secondEffect != kNoEffect) {
        // Only the two stream effects get the attacker's position and id. If the attacker has
        // gone, they start without a target.
        std::optional<EffectTarget> aim;
        if (attacker != nullptr &&
            (hit.secondEffect == kRedStreamsEffect || hit.secondEffect == kBlueStreamsEffect))
            aim = {attacker->m_pos, attacker->m_gid};
        StartSkillEffect(hit.secondEffect, aim, 1);
    }
}

// The order of the cases matters: a critical hit is yellow on any target, and a character that is
// hit never shows totals, only the damage of the single hit. `isBlue` overrides the colour in
// every case.
void CGameActor::ShowHitNumber(const HitRecord& hit, bool isHeal) {
    if (hit.hidesNumber) return;
    const auto show = [&](int value, MarkKind kind, std::uint32_t color) {
        Marks().ShowNumber(value, hit.isBlue ? kBlueTint : color, kind);
    };
    if (isHeal) {
        // Heals are stored as negative damage. Without the change of sign, `ShowNumber` would
        // clamp them to 0.
        show(-hit.damage, kMarkHealDigit, kWhiteTint);
    } else if (hit.look == HitLook::Critical) {
        show(hit.damage, kMarkCriticalDigit, kYellowTint);
        Marks().Show(OneShotMark::Critical);
    } else if (!IsMonsterOrNpc(GetJob())) {
        show(hit.damage, kMarkDigit, kRedTint);
    } else if (hit.look == HitLook::Total || hit.look == HitLook::TotalOnly) {
        show(hit.total, kMarkTotalDigit, kWhiteTint);
        if (hit.look == HitLook::Total) Marks().Show(OneShotMark::Total);
    } else if (hit.look == HitLook::Combo) {
        // A combo shows two numbers: this hit's damage, and above all the running total, which
        // replaces the previous total.
        show(hit.damage, kMarkComboDigit, kWhiteTint);
        show(hit.total, kMarkTotalDigit, kYellowTint);
    } else {
        show(hit.damage, kMarkDigit, kWhiteTint);
    }
}

void CGameActor::Flinch(const HitRecord& hit) {
    const float factor = hit.motionFactor;
    const bool isPc = IsPlayerJob(GetJob());
    // A character that is attacking isn't interrupted by a hit, unless the hit knocks it back.
    const bool holdsOut = hit.look == HitLook::NoFlinch || (isPc && m_state == kStateAttack);
    // A player's character dies at once, even if some hits haven't been shown yet. These hits can only move
    // the body.
    if (m_state == kStateDead) {
        if (!hit.isOutdated) PlaceAt(m_knockDest);
        return;
    }
    if (holdsOut && !hit.KnocksBack()) return;
    if (hit.isOutdated) {
        // Of the outdated hits, only a knock-back still moves the actor, and only while it sits.
        // It stays seated.
        if (hit.KnocksBack() && m_state == kStateSit) PlaceAt(m_knockDest);
        return;
    }
    SetState(kStateHit);
    // If the actor's current pose can't be interrupted, the actor is moved without a flinch.
    if (m_state != kStateHit && hit.KnocksBack()) return PlaceAt(m_knockDest);
    // The factor is the damage motion relative to the usual one. Above 1, it goes into the hold
    // instead of the delay. Otherwise it shortens the animation: at 0.5, a character with a delay
    // of 4 gets 2, while any other actor gets 0.5 itself.
    if (factor > 1)
        m_motionHoldPasses = factor;
    else
        SetMotionDelay(isPc ? factor * m_motionDelay : factor);
}

// Lets the actor die if the server has reported its death and this was the last pending hit.
void CGameActor::DieIfNoHitsPending() {
    if (m_dieAfterHits && m_hitQueue.empty()) SetState(kStateDead);
}
