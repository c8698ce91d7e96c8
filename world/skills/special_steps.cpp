/*
 * Plays the parts of skills that need calculation: numbers over an actor, poses with a computed
 * length, and effects scattered over several points. The public functions take all they need from
 * one `SkillUse` and keep no state here. What `amount` means differs between them: it can be a
 * healed amount, a level or a casting time. Those that work on a cell get its centre and the
 * height of the ground from `GetAimedPosition`.
 */
#include "world/skills/special_steps.h"

#include <algorithm>
#include <cstdlib>

#include "core/service.h"
#include "render/math3d.h"
#include "render/sound_mgr.h"
#include "render/texts/msg_strings.h"
#include "session/chat/chat_line_kind.h"
#include "session/higher_layers.h"
#include "session/options.h"
#include "session/session.h"
#include "session/skills/effect_ids.h"
#include "ui/chat.h"
#include "world/actors/actions.h"
#include "world/actors/game_actor.h"
#include "world/actors/msg_effect.h"
#include "world/objects/spawn.h"
#include "world/skills/steps.h"

namespace skillsteps {

namespace {

constexpr std::uint32_t kGreenTint = 0xff00ff00, kBlueTint = 0xff0000ff;

void ShowNumber(CGameActor& actor, int number, std::uint32_t tint) {
    actor.Marks().ShowNumber(number, tint, kMarkHealDigit);
}

// Shoots an arrow at `middle`, and one at each cell around `cell`.
void ShootArrows(const Vec3& from, const Vec3& middle, const Cell& cell) {
    constexpr float kDelay = 18;
    constexpr Cell kAround[] = {{1, 0}, {1, 1}, {1, -1}, {-1, 0}, {-1, 1}, {-1, -1}, {0, 1}, {0, -1}};
    SpawnArrowMissile(from, middle, kDelay);
    for (const Cell& way : kAround) {
        // This use exists only to get the position of a cell from `GetAimedPosition`, which reads
        // no other field.
        const SkillUse beside{.cell = {cell.x + way.x, cell.y + way.y}};
        SpawnArrowMissile(from, beside.GetAimedPosition(), kDelay);
    }
}

}  // namespace

// --- Numbers over the target

void ShowHealing(const SkillUse& use) {
    if (use.target == nullptr) return;
    const int amount = use.amount;
    // Each limit belongs to the stronger effect: 199 shows `kHealCylinderEffect`, 200 shows
    // `kSoftHealEffect`, and 4000 shows `kStrongHealEffect`.
    use.target->LaunchEffect(amount < 200    ? kHealCylinderEffect
                             : amount < 2000 ? kSoftHealEffect
                             : amount < 4000 ? kHealEffect
                                             : kStrongHealEffect);
    ShowNumber(*use.target, amount, kGreenTint);
}

void ShowProvocation(const SkillUse& use) {
    // An amount of 0 or less is shown as 1.
    if (use.target != nullptr) ShowNumber(*use.target, std::max(use.amount, 1), kBlueTint);
}

void ShowSpirit(const SkillUse& use) {
    if (use.target == nullptr) return;
    use.target->LaunchEffect(kRefreshEffect);
    ShowNumber(*use.target, use.amount, kBlueTint);
}

void ReportTheft(const SkillUse& use) {
    constexpr TextColor kNoticeColor = Rgb(255, 0xc8, 0xc8);
    if (use.source == nullptr || !use.source->IsPlayer()) return;
    // The name is found by the id, because the target itself may be out of view.
    const std::string name = GetSessionGame().GetActorName(use.targetId);
    GetChat().AddLine(FormatMsg(kTextNameAndNumber, name, use.amount), kNoticeColor, kBattleLine);
}

// --- On the user

// The bar that shows how long the stance lasts is visible only over the player's own character.
void StartGuardStance(const SkillUse& use) {
    constexpr int kTimePerLevel = 400;  // In milliseconds.
    if (use.source == nullptr) return;
    // A level of 5 gives 2000 ms, and a negative amount counts as 0.
    use.source->Windows().ShowCastBar(std::max(use.amount, 0) * kTimePerLevel);
    use.source->SetState(kStateStance);
    // This has to come after `ShowCastBar`, which is called for other actors, too.
    if (!use.source->IsPlayer()) use.source->Windows().HideCastBar();
}

void ShowWindSign(const SkillUse& use) {
    // `GetLevel` stays between 1 and 10, so this needs ten consecutive effect ids: an amount of 3
    // gives the third, and 0 gives the first.
    if (use.source != nullptr) use.source->RestartEffect(kFirstWindSignEffect + use.GetLevel() - 1);
}

void ShowPhantoms(const SkillUse& use) {
    if (use.source != nullptr) use.source->LaunchTintedEffect(kPhantomEffect, &kPaleImages);
}

void RaiseSpheres(const SkillUse& use) {
    if (use.source != nullptr) use.source->RaiseSpheres(true);
}

void HoldPoseUntilCast(const SkillUse& use) {
    constexpr int kLonger = 1000;  // How much longer than the cast the pose lasts, in milliseconds.
    if (use.source == nullptr) return;
    // Here `amount` is the casting time: a cast of 2000 ms holds the pose for 3000 ms.
    use.source->PlayAndHold(kPersonCasts, 0, 0, use.amount + kLonger);
}

void LinkShadows(const SkillUse& use) {
    if (use.source == nullptr || use.targetId == 0) return;
    // Only the target's id is required, so the effect can also start for a target out of view. The
    // user's position then stands in for the missing one.
    const Vec3 place = use.target != nullptr ? use.target->m_pos : use.source->m_pos;
    use.source->StartSkillEffect(kDarkTetherEffect, EffectTarget{place, use.targetId}, {});
}

// --- On the target

void ShowRevival(const SkillUse& use) {
    if (use.target != nullptr && IsPlayerJob(use.target->GetJob()))
        use.target->LaunchEffect(kYellowBandsEffect);
}

void ShowIdentified(const SkillUse& use) {
    if (use.target != nullptr && g_serviceType == kKoreanService) use.target->LaunchEffect(kSlowPoisonEffect);
}

void BurstPoison(const SkillUse& use) {
    constexpr int kWithoutLevel = -1;
    if (use.target != nullptr && use.amount == kWithoutLevel) use.target->LaunchEffect(kVenomSplasherEffect);
}

// --- Around the user, the target or the aimed cell

// Shoots a ray into each tenth of the circle.
void ShootRays(const SkillUse& use) {
    constexpr int kRays = 10, kSector = 36;
    constexpr float kLength = 80;
    if (use.source == nullptr) return;
    for (int i = 0; i < kRays; ++i) {
        // The random part is smaller than a sector, so a ray never leaves its own: with `i` at 3,
        // it points to between 108 and 143 degrees.
        const int degrees = kSector * i + std::rand() % kSector;
        const Vec3 end = use.source->m_pos + Vec3{kLength * SinDeg(degrees), 0, kLength * CosDeg(degrees)};
        use.source->StartSkillEffect(kIceWalkEffect, EffectTarget{end}, {});
    }
}

void ShootArrowsAtTarget(const SkillUse& use) {
    if (use.source == nullptr || use.target == nullptr) return;
    const Vec3& middle = use.target->m_pos;
    // The cell is taken from the target's position rather than from `use.cell`, so the arrows fall
    // around the place where the target is now.
    ShootArrows(use.source->m_pos, middle, ConvertToCell(middle.x, middle.z));
}

void ShootArrowsAtCell(const SkillUse& use) {
    if (use.source != nullptr) ShootArrows(use.source->m_pos, use.source->m_pos, use.cell);
}

void DropPotions(const SkillUse& use) {
    // The amount is used as it is, without the limits of `GetLevel`: up to 5 drops red potions, 6
    // to 9 yellow ones with a sound, and 10 or more white ones.
    const int level = use.amount;
    if (level >= 6 && level <= 9) PlayWave("assulter_attack.wav", 0, -150, 0);
    const int potion = level < 6   ? kFallingRedPotionEffect
                       : level > 9 ? kFallingWhitePotionEffect
                                   : kFallingYellowPotionEffect;
    LaunchDummyEffect(use.GetAimedPosition(), potion, GetGroundLifetime(kFallingYellowPotionEffect));
}

void DropSnow(const SkillUse& use) {
    const bool isSmall = g_serviceType == kKoreanService && g_session.m_options.isMinEffect;
    LaunchDummyEffect(use.GetAimedPosition(), isSmall ? kSmallSnowstormEffect : kSnowstormEffect,
                      GetGroundLifetime(kSnowstormEffect));
}

void FreezeAround(const SkillUse& use) {
    constexpr int kBlizzards = 10;
    if (use.source == nullptr) return;
    // Gives whole numbers from -10 to 10, both included.
    const auto near = [] { return static_cast<float>(std::rand() % 21 - 10); };
    const Vec3 middle = use.GetAimedPosition();
    for (int i = 0; i < kBlizzards; ++i) {
        const Vec3 aim{middle.x + near(), middle.y, middle.z + near()};
        use.source->StartSkillEffect(kBlizzardEffect, EffectTarget{aim}, {});
    }
}

void SpreadCloud(const SkillUse& use) {
    // Both axes use these offsets, which gives 36 effects in a square around the centre, 4 units
    // apart.
    constexpr float kOffsets[] = {-10, -6, -2, 2, 6, 10};
    constexpr int kLife = 400;
    const Vec3 middle = use.GetAimedPosition();
    for (const float z : kOffsets) {
        for (const float x : kOffsets) LaunchDummyEffect(middle + Vec3{x, 0, z}, kSilentBubblesEffect, kLife);
    }
}

}  // namespace skillsteps
