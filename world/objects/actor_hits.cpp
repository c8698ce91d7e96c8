// Hits: a target keeps them until the weapon visibly strikes, then shows damage, flinch and knock-back.
#include <algorithm>

#include "platform/clock.h"
#include "render/msg_strings.h"
#include "session/chat_line_kind.h"
#include "session/hit_sounds.h"
#include "session/item_rules.h"
#include "session/job_kind.h"
#include "session/job_rules.h"
#include "session/neighbours.h"
#include "session/party.h"
#include "session/session.h"
#include "ui/chat.h"
#include "world/effects/vex_effect.h"
#include "world/map/world.h"
#include "world/objects/game_actor.h"
#include "world/objects/msg_effect.h"
#include "world/space/moments.h"

namespace {

// Holds the hits on an actor until their moment, then turns each into a chat line, sounds,
// effects, digits and a flinch. QueueHit stores a record in m_hitQueue; ProcessCombatLog takes out
// those that are due and sends each back to the actor under the message kept in the record, which
// leads to TakeHit. TakeHit separates misses from blows and heals, and finally lets an actor die
// whose death was put off until its queue ran empty. Digits are single marks that the world owns
// and the actor lists in m_attachedList.
constexpr std::uint32_t kWhite = 0xffffffff, kYellow = 0xffffff00, kRed = 0xffff0000, kBlue = 0xff1e90ff;

bool IsMonsterOrNpc(int job) {
    const JobKind kind = KindOfJob(job);
    return kind == JobKind::Monster || kind == JobKind::Npc || kind == JobKind::Portal;
}

}  // namespace

// ---- The queue

void CGameActor::QueueHit(int message, HitRecord hit, int total) {
    // Vanish may replace m_gid while hits still wait; LogHit finds the target's name by the id
    // stored here.
    hit.targetId = m_gid;  // once it is dead, it goes by another
    // A total of 0 keeps the message that the record came with. Otherwise the queueing message
    // chooses it: kActorQueueHit130 gives kActorHitTotal, kActorQueueHit133 gives
    // kActorHitTotalOnly and plain kActorQueueHit gives kActorHitCombo.
    if (total != 0) {
        hit.total = total;
        hit.message = message == kActorQueueHit130   ? kActorHitTotal
                      : message == kActorQueueHit133 ? kActorHitTotalOnly
                                                     : kActorHitCombo;
    }
    m_hitQueue.push_back(hit);
}

void CGameActor::ProcessCombatLog() {
    const std::uint32_t now = timeGetTime();
    // A hit may bring others with it.
    for (std::size_t i = 0; i < m_hitQueue.size();) {
        // The queue is in order of arrival, not of due time, so a hit that must wait is passed
        // over and doesn't end the loop.
        if (!HasCome(m_hitQueue[i].due, now)) {
            ++i;
            continue;
        }
        // Copied and erased before it is told: handling it may add to m_hitQueue and move the
        // elements, and DieAfterLastHit must find the queue without it. The index stays, as the
        // next record has slid into this place.
        const HitRecord hit = m_hitQueue[i];
        m_hitQueue.erase(m_hitQueue.begin() + static_cast<std::ptrdiff_t>(i));
        if (hit.damage > 0) LogHit(hit);
        SendMsg(this, hit.message, PtrArg(&hit));
    }
}

// Writes a line if the target is the player or a party member, or if one of them hurts somebody
// who isn't a player's character. Blows on other players' characters leave no line, whoever
// strikes.
void CGameActor::LogHit(const HitRecord& hit) const {
    constexpr int kNobody = 1604, kHurtsMe = 1605, kHurtsParty = 1606, kIHurt = 1607, kPartyHurts = 1608;
    constexpr std::uint32_t kOwnColor = 0xffff, kPartyColor = 0xc8c8ff;
    const auto nameOf = [](int id) {
        const std::string name = GetSessionGame().GetActorName(id);
        return name.empty() ? std::string(MsgStr(kNobody)) : name;
    };
    if (IsPlayerJob(GetJob())) {
        if (IsPlayer())
            GetChat().AddLine(FormatMsg(kHurtsMe, nameOf(hit.attackerId), hit.damage), kOwnColor,
                              kBattleLine);
        else if (g_session.m_party.members.IsOnline(m_gid))
            GetChat().AddLine(FormatMsg(kHurtsParty, nameOf(m_gid), nameOf(hit.attackerId), hit.damage),
                              kPartyColor, kPartyBattleLine);
    } else if (hit.attackerId == g_session.m_accountId) {
        GetChat().AddLine(FormatMsg(kIHurt, nameOf(hit.targetId), hit.damage), kOwnColor, kBattleLine);
    } else if (g_session.m_party.members.IsOnline(hit.attackerId)) {
        GetChat().AddLine(FormatMsg(kPartyHurts, nameOf(hit.attackerId), nameOf(hit.targetId), hit.damage),
                          kPartyColor, kPartyBattleLine);
    }
}

// ---- A hit that is due

void CGameActor::TakeHit(int message, const HitRecord& hit) {
    if (message == kActorHitSkill || message == kActorHitSkillMulti)
        m_fixedColor = hit.secondEffect == 198   ? 0xff042ba4
                       : hit.secondEffect == 184 ? 0xff505050
                                                 : kNoFixedColor;
    // Both coordinates must be set to count as a knock-back. Without one the destination becomes
    // the present place, so that none is left from an earlier hit.
    const bool isKnocked = hit.knockBack.x != kNoKnockBack && hit.knockBack.y != kNoKnockBack;
    m_knockDest = isKnocked ? ConvertToWorld(hit.knockBack) : GroundPoint{m_pos.x, m_pos.z};

    CGameActor* attacker = FindActor(hit.attackerId);
    // A lucky dodge counts as a miss whatever damage the record holds.
    if (hit.damage == 0 || message == kActorHitLucky) {
        ShowMissOf(attacker, message == kActorHitLucky);
    } else {
        // Negative damage is a heal, but kNoNumber only marks a hit without digits: it still
        // sounds and flinches, and ShowHitNumber leaves it out.
        const bool isHeal = hit.damage < 0 && hit.damage != kNoNumber;
        FeelBlow(message, hit, attacker);
        ShowHitEffects(hit, attacker);
        ShowHitNumber(message, hit, isHeal);
        if (!isHeal) Flinch(message, hit.motionFactor);
    }
    // Called after misses too, since the last waiting record may be one.
    DieAfterLastHit();
}

// The miss balloon goes to the attacker, the lucky mark to the target. If the attacker is no
// longer found, a plain miss shows nothing.
void CGameActor::ShowMissOf(CGameActor* attacker, bool isLucky) {
    if (isLucky) {
        SendMsg(this, kActorLuckyMark);
    } else if (attacker != nullptr && !IsMonsterOrNpc(attacker->GetJob())) {
        attacker->SendMsg(this, kActorMiss, kRed);
    } else if (attacker != nullptr) {
        const bool isGuarded = g_session.HasStatusEffect(19) || g_session.HasStatusEffect(104);
        if (IsPlayer() && isGuarded)
            SendMsg(this, kActorEffect336);
        else
            attacker->SendMsg(this, kActorMiss, kWhite);
    }
}

void CGameActor::FeelBlow(int message, const HitRecord& hit, const CGameActor* attacker) {
    // For the player's own hits the size is kept without its sign, so a heal of -50 gives 50. A
    // hit by anyone else resets the count that ShowMiss raises.
    if (hit.attackerId == g_session.m_accountId)
        m_lastPlayerDamage = hit.damage == kNoNumber ? 0 : std::abs(hit.damage);
    else
        m_balloonCount = 0;
    m_createTime = timeGetTime();  // its colour flashes from now on
    m_useFixedColor = hit.secondEffect != HitRecord::kHitItself;
    // A hit whose second effect is kHitItself gets neither the fixed colour nor a sound.
    if (!m_useFixedColor) return;
    if (message == kActorHitSkill || message == kActorHitSkillMulti)
        PlaySoundHere(GetWeaponHitSound(-1).c_str());
    else if (IsPlayerJob(GetJob()))
        PlaySoundHere(GetJobHitSound(GetJob()).c_str());
    else
        PlaySoundHere(GetWeaponHitSound(attacker != nullptr ? attacker->GetWeaponClass() : -1).c_str());
}

int CGameActor::GetWeaponClass() const {
    constexpr int kLastClass = 1000;
    int weapon = GetWeaponId();
    // Numbers up to 1000 are classes already; greater ones are items whose class must be looked
    // up. For jobs with two weapons only the low 16 bits count: 0x04b504b1 becomes 0x04b1, item
    // 1201.
    if (weapon <= kLastClass) return weapon;
    if (HasTwoWeapons(GetJob())) weapon &= 0xffff;
    return ::GetWeaponClass(weapon);
}

void CGameActor::ShowHitEffects(const HitRecord& hit, const CGameActor* attacker) {
    if (hit.firstEffect > 0) StartSkillEffect(hit.firstEffect, {}, 1);
    // Tested first, so that this value turns the target and is not started as an effect.
    if (hit.secondEffect == HitRecord::kTurnsTarget) {
        m_rotation += 90;
    } else if (hit.secondEffect > 0) {
        std::optional<EffectAim> aim;
        if (attacker != nullptr && (hit.secondEffect == 216 || hit.secondEffect == 217))
            aim = {attacker->m_pos, attacker->m_gid};
        StartSkillEffect(hit.secondEffect, aim, 1);
    }
}

void CGameActor::ShowHitNumber(int message, const HitRecord& hit, bool isHeal) {
    if (hit.damage == kNoNumber) return;
    // A blue hit overrides the colour of each number shown for it, totals included.
    const auto show = [&](int value, int kind, std::uint32_t color) {
        SendMsg(this, kActorShowNumber, value, hit.isBlue ? kBlue : color, kind);
    };
    if (isHeal) {
        show(-hit.damage, kMarkHealDigit, kWhite);
    } else if (message == kActorHitCritical) {
        show(hit.damage, kMarkCriticalDigit, kYellow);
        SendMsg(this, kActorCriticalMark);
    } else if (!IsMonsterOrNpc(GetJob())) {
        // Chosen before the totals are looked at: a combo on a player's character shows just the
        // single blow, in red.
        show(hit.damage, kMarkDigit, kRed);
    } else if (message == kActorHitTotal || message == kActorHitTotalOnly) {
        show(hit.total, kMarkTotalDigit, kWhite);
        if (message == kActorHitTotal) SendMsg(this, kActorTotalMark);
    } else if (message == kActorHitCombo) {
        show(hit.damage, kMarkComboDigit, kWhite);
        show(hit.total, kMarkTotalDigit, kYellow);
    } else {
        show(hit.damage, kMarkDigit, kWhite);
    }
}

void CGameActor::Flinch(int message, float factor) {
    const bool isPc = IsPlayerJob(GetJob());
    if (m_state == kStateDead || message == kActorHitNoFlinch || (isPc && m_state == kStateAttack)) return;
    SetState(kStateHit);
    // A factor above 1 becomes passes to hold the motion; up to 1 it sets the delay. With
    // m_motionDelay at 4, a factor of 0.5 gives 2 for a player's character and 0.5 for others.
    if (factor > 1)
        m_motionHoldPasses = factor;
    else
        SetMotionDelay(isPc ? factor * m_motionDelay : factor);
}

// The server had told its death before all blows were seen.
void CGameActor::DieAfterLastHit() {
    // Vanish sets the flag. ProcessCombatLog has already taken the present hit out, so an empty
    // queue means that it was the last.
    if (m_dieAfterHits && m_hitQueue.empty()) SendMsg(this, kActorDie);
}

// ---- Damage numbers

void CGameActor::ShowDamageNumber(int value, std::uint32_t color, int kind) {
    constexpr int kSeesAllNumbers = 7, kGreatest = 999999, kDigitWidth = 8;
    CWorld* world = GetWorld();
    if (world == nullptr || value == kNoNumber) return;
    const bool isHidden = world->m_isGuildWar || world->m_isTeamFight;
    if (isHidden && !g_session.HasAccountRight(kSeesAllNumbers)) return;
    // Must come before the new digits are made, or they would be removed with the old ones.
    if (kind == kMarkTotalDigit) RemoveTotals(*world);

    const std::string digits = std::to_string(std::clamp(value, 0, kGreatest));
    // Digits are placed from the last to the first, centred on the actor: three of them get the
    // offsets 8, 0 and -8.
    int x = static_cast<int>(digits.size()) * (kDigitWidth / 2) - kDigitWidth / 2;
    for (auto digit = digits.rbegin(); digit != digits.rend(); ++digit, x -= kDigitWidth) {
        CMsgEffect* mark = world->AddObject(std::make_unique<CMsgEffect>());
        mark->m_color = color;
        mark->SendMsg(this, kMarkKind, m_gid, kind);
        mark->SendMsg(this, kMarkStartDigit, PtrArg(&m_pos), *digit - '0', x);
        if (kind == kMarkTotalDigit) mark->m_zoom = 0.5f;
        Attach(mark);
    }
}

// The one before gives way to the new one.
void CGameActor::RemoveTotals(CWorld& world) {
    // A copy, because OnAttachedEnded erases from m_attachedList during the loop.
    const std::vector<CMsgEffect*> marks = m_attachedList;
    for (CMsgEffect* mark : marks) {
        if (mark->GetMarkKind() != kMarkTotalDigit) continue;
        // The actor forgets the mark before the world removes it, so no pointer to it stays
        // behind.
        OnAttachedEnded(mark);
        world.RemoveObject(mark);
    }
}
