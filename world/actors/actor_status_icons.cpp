// What an actor shows when a status begins or ends. A status is a buff or debuff that has an icon.
#include <algorithm>

#include "render/distortion.h"
#include "render/sound_mgr.h"
#include "session/character/job_kind.h"
#include "session/session.h"
#include "session/skills/effect_ids.h"
#include "session/skills/skill_book.h"
#include "session/skills/skill_ids.h"
#include "session/skills/status_ids.h"
#include "session/tables/riding_jobs.h"
#include "world/actors/game_actor.h"
#include "world/actors/tables/status_looks.h"
#include "world/effects/vex_effect.h"

void CGameActor::ShowStatus(IdOf<StatusId> status, bool on, int value) {
    const int statusId = status;
    const StatusLook* look = FindStatusLook(statusId);
    if (look != nullptr && look->when != StatusLook::kInCode) {
        ShowStatusLook(*look, on);
        return;
    }
    const auto text = std::ranges::find(kStatusTexts, statusId, &StatusText::statusId);
    if (text != std::end(kStatusTexts)) {
        Windows().Say(text->text);
        LaunchEffect(kRisingSliversEffect);
        return;
    }
    if (ShowPlayerStatus(statusId, on) || ShowAppearanceStatus(statusId, on, value) ||
        ShowPairedEffects(statusId, on))
        return;
    ShowOtherStatus(statusId, on, value);
}

void CGameActor::ShowStatusLook(const StatusLook& look, bool on) {
    for (const int effect : {look.effects.first, look.effects.second}) {
        if (effect == kNoEffect) continue;
        const bool begins = on && look.when != StatusLook::kOnlyEnds;
        if (look.when == StatusLook::kOnce ? !on || HasEffect(effect)
                                           : !on && look.when == StatusLook::kOnlyBegins)
            continue;
        StopAllInstances(effect);
        if (begins) LaunchTintedEffect(effect, look.tint);
    }
}

void CGameActor::LaunchTintedEffect(IdOf<EffectId> effect, const AfterImageTint* tint) {
    CVexEffect* launched = LaunchEffect(effect);
    if (launched != nullptr && tint != nullptr) launched->GetState<AfterImageTint>() = *tint;
}

// Shows a status that is mainly for the player's own character. Returns false if this isn't such a status.
bool CGameActor::ShowPlayerStatus(int statusId, bool on) {
    constexpr int kLongWave = 10000;
    switch (statusId) {
        case kHallucinationStatus:
            if (IsPlayer() && on) g_screenDistortion.Start(ScreenDistortion::kWave, kLongWave);
            if (IsPlayer() && !on) g_screenDistortion.Stop();
            return true;
        case kTornViewStatus:
            if (IsPlayer()) g_screenDistortion.Start(ScreenDistortion::kTearAside, 1);
            return true;
        case kEclipseStatus:
            if (!on) StopAllInstances(kOutlineEffect);
            return true;
        case kStarFallStatus:
            if (IsPlayer()) ShowStarFall();
            return true;
        default: return false;
    }
}

// Starts the effect that belongs to the player's level in `kStarGazingSkill`.
void CGameActor::ShowStarFall() {
    constexpr int kBeforeFirst = kFirstStarFallEffect - 1;
    const int level = g_session.m_skillBook.player.LevelOf(kStarGazingSkill);
    if (level < 1 || level > 10 || HasEffect(kBeforeFirst + level)) return;
    LaunchEffect(kBeforeFirst + level);
    LaunchEffect(kDarkRingsEffect);
    PlayWave("effect\\_blind.wav", 0, -100, 0);
}

// Shows a status that changes the pose, the colour or the sprite. Returns false if this isn't such a status.
bool CGameActor::ShowAppearanceStatus(int statusId, bool on, int value) {
    switch (statusId) {
        case kPlaysDeadStatus: PlayDead(on); return true;
        case kFirstPetrifiedStatus:
        case kLastPetrifiedStatus: Petrify(on); return true;
        case kLullabyStatus: Sleep(on); return true;
        case kRidingStatus: Transform(on); return true;
        case kTransformedStatus:
        case kOtherTransformedStatus:
            SetSpriteJob(on ? value : -1);
            if (!on && m_state == kStateDead) SetAction(GetPersonAction(kStateDead), kMotionOnce);
            return true;
        default: return false;
    }
}

void CGameActor::PlayDead(bool on) {
    if (m_state == kStateDead) return;                 // The actor has died meanwhile.
    if (m_state == kStateWalk) SetState(kStateStand);  // Otherwise it would glide on while it lies there.
    m_stateLocked = on;
    if (on) {
        SetAction(GetSpriteJob() > 0 ? GetMonsterAction(kStateDead) : GetPersonAction(kStateDead),
                  kMotionOnce);
    } else {
        EndDeadPose();
        SetState(kStateStand);
    }
    m_motionFrozen = on;
}

void CGameActor::Transform(bool on) {
    m_transformed = on;
    // Some servers send the job of the riding sprite as the actor's job, so the real job is restored.
    if (!on) m_job = GetJobFromRidingSprite(m_job);
    ApplyJob(GetJob());
}

// Shows a status for which one effect has to end when another one starts. Returns false if this isn't such a
// status.
bool CGameActor::ShowPairedEffects(int statusId, bool on) {
    switch (statusId) {
        case kGreenHaloStatus:
            if (on && !HasEffect(kGreenHaloEffect)) LaunchEffect(kGreenHaloEffect);
            while (!on && StopEffect(kGreenHaloEffect)) LaunchEffect(kFadingGreenHaloEffect);
            return true;
        case kChangedSoulStatus:
            StopEffect(kSoulTetherEffect);
            StopAllInstances(kPinkGlowEffect);
            if (on) LaunchEffect(kPinkGlowEffect);
            return true;
        case kRunningStatus:
            if (StopEffect(kRunningEffect)) LaunchEffect(kEndOfRunEffect);
            return true;
        case kRunIntoWallStatus:
            PlaySoundHere("effect\\T_벽튕김.wav");
            LaunchEffect(kShakingBodyEffect);
            StopEffect(kRunningEffect);
            return true;
        case kShadowFormStatus:
            while (StopEffect(kBlackCloakEffect)) StopEffect(kDarkTetherEffect);
            if (on) LaunchEffect(kBlackCloakEffect);
            return true;
        default: return false;
    }
}

// Shows the remaining statuses that need more than a row of `kStatusLooks`.
void CGameActor::ShowOtherStatus(int statusId, bool on, int value) {
    switch (statusId) {
        case kFuryStatus:
            StopAllInstances(kBlueFlamesEffect);
            StopAllInstances(kAfterImagesEffect);
            if (!on) break;
            LaunchEffect(kBlueFlamesEffect);
            LaunchTintedEffect(kAfterImagesEffect, &kFlickeringImages);
            break;
        case kSpinCounterStatus:
            if (on && (value < 1 || value > 10)) break;
            for (int effect = kFirstSpinCounterEffect; effect <= kLastSpinCounterEffect; ++effect)
                StopEffect(effect);
            if (on) LaunchEffect(kFirstSpinCounterEffect + value - 1);
            break;
        case kSparkingOrbsStatus:
            StopAllInstances(kSparkingOrbsEffect);
            if (on) StartSkillEffect(kSparkingOrbsEffect, {}, 2);
            break;
        case kManholeStatus:
            StopAllInstances(kTiltEffect);
            if (!on) break;
            PlayWave("effect\\manhole.wav");
            if (!IsMonsterJob(GetJob())) LaunchEffect(kTiltEffect);
            break;
        case kStrikingStatus:
            if (!IsPlayerJob(GetJob())) break;
            StopAllInstances(kPalePhantomsEffect);
            if (on) LaunchTintedEffect(kPalePhantomsEffect, &kPaleImages);
            break;
        default:  // When the status of a sphere ends, one sphere disappears.
            if (on || statusId < kFirstSphereStatus || statusId > kLastSphereStatus) break;
            for (int effect = kFirstSphereEffect; effect <= kLastSphereEffect; ++effect)
                if (StopEffect(effect)) break;
    }
}
