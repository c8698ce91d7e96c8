// What those skills show when they are used that depend on amounts, on who uses them, or on what runs
// already.
#include <algorithm>
#include <cstdlib>

#include "core/service.h"
#include "gamemode/game_mode.h"
#include "gamemode/skills/skill_use.h"
#include "render/math3d.h"
#include "render/texts/msg_strings.h"
#include "session/character/job_kind.h"
#include "session/chat/chat_line_kind.h"
#include "session/session.h"
#include "session/skills/effect_ids.h"
#include "ui/chat.h"
#include "world/actors/msg_effect.h"
#include "world/actors/player.h"
#include "world/objects/skill.h"

namespace {

using namespace skillsteps;

constexpr std::uint32_t kGreenTint = 0xff00ff00, kBlueTint = 0xff0000ff;

// Taking the array by reference lets callers pass a braced list, whose length becomes `N`.
template <std::size_t N>
void Play(CGameMode& mode, const SkillUse& use, const SkillStep (&steps)[N]) {
    PlaySkillSteps(use.who, steps);
}

void ShowNumber(CGameActor& actor, int number, std::uint32_t tint) {
    actor.Marks().ShowNumber(number, tint, kMarkHealDigit);
}

// ---- Numbers

void Provoke(CGameMode&, const SkillUse& use) {
    // An amount of 0 or less is shown as 1, so a number appears above the target in any case.
    if (use.who.target != nullptr) ShowNumber(*use.who.target, std::max(use.amount, 1), kBlueTint);
}

// The effect grows with the amount: 199 still gets the cylinder, 200 to 1999 the soft effect, 2000
// to 3999 the normal one, and from 4000 on the strong one. The number itself is shown unchanged.
void Heal(CGameMode&, const SkillUse& use) {
    CGameActor* target = use.who.target;
    if (target == nullptr) return;
    const int amount = use.amount;
    target->LaunchEffect(amount < 200    ? kHealCylinderEffect
                         : amount < 2000 ? kSoftHealEffect
                         : amount < 4000 ? kHealEffect
                                         : kStrongHealEffect);
    ShowNumber(*target, amount, kGreenTint);
}

void GiveSpirit(CGameMode&, const SkillUse& use) {
    if (use.who.target == nullptr) return;
    use.who.target->LaunchEffect(kRefreshEffect);
    ShowNumber(*use.who.target, use.amount, kBlueTint);
}

void Steal(CGameMode& mode, const SkillUse& use) {
    constexpr TextColor kNoticeColor = Rgb(255, 0xc8, 0xc8);
    if (use.who.target == nullptr) return;
    // The coins are shown whoever steals, but the line in the chat, with the target's name and the
    // amount, is just for the player's own thefts.
    if (use.sourceId == g_session.m_accountId) {
        const std::string& name = mode.m_names.GetActorName(use.targetId);
        GetChat().AddLine(FormatMsg(kTextNameAndNumber, name, use.amount), kNoticeColor, kBattleLine);
    }
    Play(mode, use, {T(kCoinShowerEffect, kToT), T(kCoinTheftEffect)});
}

// ---- By who they are

void Revive(CGameMode& mode, const SkillUse& use) {
    // The first effect is played without a look at the target. The bands are added if the target
    // is known and has a player's job.
    Play(mode, use, {T(kResurrectionEffect)});
    if (use.who.target != nullptr && IsPlayerJob(use.who.target->GetJob()))
        Play(mode, use, {T(kYellowBandsEffect)});
}

// Only the player sees how long he stands like that.
void Guard(CGameMode&, const SkillUse& use) {
    constexpr int kTimeOfLevel = 400;  // milliseconds
    CGameActor* source = use.who.source;
    if (source == nullptr) return;
    // The amount is the level here, so level 5 gives a bar of 5 * 400 = 2000 milliseconds. A
    // negative amount counts as 0, which keeps the duration from becoming negative.
    source->Signs().ShowCastBar(std::max(use.amount, 0) * kTimeOfLevel);
    source->SetState(kStateStance);
    if (!source->IsPlayer()) source->Signs().HideCastBar();
}

void Identify(CGameMode& mode, const SkillUse& use) {
    if (g_serviceType == kKoreanService) Play(mode, use, {T(kSlowPoisonEffect)});
}

// `use.trap` is the trap at which the skill is aimed. It is null if there is none, and then
// nothing is shown.
void SpringTrap(CGameMode&, const SkillUse& use) {
    if (use.trap != nullptr) use.trap->LaunchEffect(kRemovedTrapEffect);
}

void SendFalconToTrap(CGameMode&, const SkillUse& use) {
    CGameActor* source = use.who.source;
    if (source == nullptr || use.trap == nullptr) return;
    use.trap->LaunchEffect(kSprungTrapEffect);
    // The falcon is sent to the position that the trap has now. It doesn't follow the trap object
    // afterwards, since it gets a place and not the trap.
    source->Marks().SendOut(kSlotFalcon, use.trap->m_pos);
}

void FlyToPlayer(CGameMode&, const SkillUse& use) {
    if (use.who.source == nullptr) return;
    const EffectAim aim{use.who.source->m_pos};
    FindActor(g_session.m_accountId)->StartSkillEffect(kSelfDestructionEffect, aim, {});
}

void ThrowPotion(CGameMode&, const SkillUse& use) {
    LaunchEffectToward(kThrownPotionEffect, use.who.source, use.who.target, use.level);
}

// ---- By what runs already

void Leap(CGameMode& mode, const SkillUse& use) {
    // `kEndOfRunEffect` on the user decides what is shown: with it the fins, without it the
    // running effect. An unknown user counts as one without it.
    const CGameActor* source = use.who.source;
    if (source != nullptr && source->HasEffect(kEndOfRunEffect))
        Play(mode, use, {S(kShootingFinsEffect)});
    else
        Play(mode, use, {OnceS(kRunningEffect)});
}

void BlowWind(CGameMode& mode, const SkillUse& use) {
    if (use.who.source == nullptr) return;
    // The signs of the levels have consecutive ids, so level 1 shows `kFirstWindSignEffect` and
    // level 3 the one two ids later. This relies on `level` starting at 1, because 0 would select
    // the id before the first sign.
    Play(mode, use,
         {Sound("effect\\T_바람방출.wav"), AgainS(kBlueWhirlEffect),
          AgainS(kFirstWindSignEffect + use.level - 1)});
}

void ShakeTarget(CGameMode& mode, const SkillUse& use) {
    // This step comes before the check, so it is played even if the target is unknown. The shaking
    // and the other steps need a target.
    Play(mode, use, {S(kMagnumBreakEffect)});
    if (use.who.target == nullptr) return;
    Play(mode, use, {Shake(), Sound("effect\\mon_맹룡과강.wav"), T(kRingStackEffect), T(kGoldSparksEffect)});
}

void LightUp(CGameMode& mode, const SkillUse& use) {
    CGameActor* target = use.who.target;
    if (target == nullptr) return;
    Play(mode, use, {Sound("effect\\AB_duplelight.wav")});
    // The sound is played at each use, but orbs that are still there are left alone, so that
    // repeated uses don't pile up effects on the target.
    if (!target->HasEffect(kSparkingOrbsEffect)) target->StartSkillEffect(kSparkingOrbsEffect, {}, 2);
}

// ---- More than one place

// One ray into each tenth of the circle.
void ShootRays(CGameMode&, const SkillUse& use) {
    // The two numbers belong together: 10 rays of 36 degrees make up the full 360. If one changes,
    // the other has to change with it, or the rays leave a gap or overlap.
    constexpr int kRays = 10, kSector = 36;
    constexpr float kLength = 80;
    CGameActor* source = use.who.source;
    if (source == nullptr || use.who.target == nullptr) return;
    for (int i = 0; i < kRays; ++i) {
        // The random part stays below one sector, so each ray remains in its own. For `i` = 3, the
        // angle is 108 plus 0 to 35, which is 108 to 143 degrees.
        const int degrees = kSector * i + std::rand() % kSector;
        const Vec3 end = source->m_pos + Vec3{kLength * SinDeg(degrees), 0, kLength * CosDeg(degrees)};
        source->StartSkillEffect(kIceWalkEffect, EffectAim{end}, {});
    }
}

// Ties the user's shadow to his target's.
void JoinShadows(CGameMode& mode, const SkillUse& use) {
    // The sound and the casting effect need just the user. The tether also needs both ids. If the
    // target has an id but its actor isn't known, the tether is aimed at the user's own place and
    // still carries the target's id.
    CGameActor* source = use.who.source;
    if (source == nullptr) return;
    Play(mode, use, {Sound("effect\\shadowform.wav"), S(kDarkCastingEffect)});
    if (use.sourceId == 0 || use.targetId == 0) return;
    const Vec3 place = use.who.target != nullptr ? use.who.target->m_pos : source->m_pos;
    source->StartSkillEffect(kDarkTetherEffect, EffectAim{place, use.targetId}, {});
}

// Connects the ids of skills with the functions above. Several skills can share a function, as
// those that heal do. The first row with a matching id is used, so a second row for the same skill
// would have no effect.
constexpr struct {
    int skillId;
    void (*show)(CGameMode&, const SkillUse&);
} kSpecialUses[] = {
    {9, Provoke},
    {28, Heal},
    {54, Revive},
    {61, Guard},
    {71, Identify},
    {124, SpringTrap},
    {131, SendFalconToTrap},
    {175, FlyToPlayer},
    {211, Steal},
    {231, ThrowPotion},
    {334, Heal},
    {335, GiveSpirit},
    {411, Leap},
    {425, BlowWind},
    {2017, ShakeTarget},
    {2043, Heal},
    {2051, Heal},
    {2054, LightUp},
    {2204, ShootRays},
    {2287, JoinShadows},
    {8001, Heal},
};

}  // namespace

// True means that the skill has a row, not that something was visible: `Heal` without a target
// shows nothing, and the result is still true.
bool ShowSpecialUse(CGameMode& mode, const SkillUse& use) {
    for (const auto& row : kSpecialUses) {
        if (row.skillId != use.skillId) continue;
        row.show(mode, use);
        return true;
    }
    return false;
}
