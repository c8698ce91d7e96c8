// What the statuses with icons show on an actor, as they begin and as they end.
#include <algorithm>

#include "render/distortion.h"
#include "render/sound_mgr.h"
#include "session/character/job_kind.h"
#include "session/session.h"
#include "session/skills/skill_book.h"
#include "session/tables/riding_jobs.h"
#include "world/actors/game_actor.h"
#include "world/actors/tables/status_looks.h"
#include "world/effects/spheres.h"
#include "world/effects/vex_effect.h"
#include "world/weather/weather.h"

namespace {

void SetDark(bool isDark) {
    if (isDark)
        g_weather.SetDark();
    else
        g_weather.ClearDark();
}

}  // namespace

void CGameActor::ShowStatus(int statusId, bool on, int value) {
    const auto look = std::ranges::find(kStatusLooks, statusId, &StatusLook::statusId);
    if (look != std::end(kStatusLooks) && look->when != StatusLook::kInCode) {
        ShowStatusLook(*look, on);
        return;
    }
    const auto word = std::ranges::find(kStatusWords, statusId, &StatusWord::statusId);
    if (word != std::end(kStatusWords)) {
        Signs().Say(word->word);
        LaunchEffect(456);
        return;
    }
    if (ShowOwnStatus(statusId, on) || ShowFormStatus(statusId, on, value) || ShowPairedEffects(statusId, on))
        return;
    ShowSpecialStatus(statusId, on, value);
}

void CGameActor::ShowStatusLook(const StatusLook& look, bool on) {
    for (const int effect : look.effects) {
        if (effect == 0) continue;
        const bool begins = on && look.when != StatusLook::kOnlyEnds;
        if (look.when == StatusLook::kOnce ? !on || HasEffect(effect)
                                           : !on && look.when == StatusLook::kOnlyBegins)
            continue;
        ClearEffect(effect);
        if (begins) LaunchTinted(effect, look.tint);
    }
}

void CGameActor::LaunchTinted(int effect, const AfterImageTint* tint) {
    CVexEffect* launched = LaunchEffect(effect);
    if (launched != nullptr && tint != nullptr) launched->State<AfterImageTint>() = *tint;
}

// Those that only the player himself sees.
bool CGameActor::ShowOwnStatus(int statusId, bool on) {
    constexpr int kLongWave = 10000;
    switch (statusId) {
        case 34:
            if (IsPlayer() && on) g_screenDistortion.Start(ScreenDistortion::kWave, kLongWave);
            if (IsPlayer() && !on) g_screenDistortion.Stop();
            return true;
        case 264:
            if (IsPlayer()) g_screenDistortion.Start(ScreenDistortion::kTearAside, 1);
            return true;
        case 149:
            if (!on) ClearEffect(424);
            [[fallthrough]];
        case 160:
            if (IsPlayer()) SetDark(on);
            return true;
        case 152:
            if (IsPlayer()) ShowStarFall();
            return true;
        default: return false;
    }
}

// By the level of a skill of the player's.
void CGameActor::ShowStarFall() {
    constexpr int kSkill = 441, kBeforeFirst = 474;
    const int level = g_session.m_skillBook.player.LevelOf(kSkill);
    if (level < 1 || level > 10 || HasEffect(kBeforeFirst + level)) return;
    LaunchEffect(kBeforeFirst + level);
    LaunchEffect(487);
    PlayWave("effect\\_blind.wav", 0, -100, 0);
}

// Those that change its pose, colour or sprite.
bool CGameActor::ShowFormStatus(int statusId, bool on, int value) {
    switch (statusId) {
        case 29: PlayDead(on); return true;
        case 416:
        case 417: Petrify(on); return true;
        case 435: Sleep(on); return true;
        case 613: Transform(on); return true;
        case 621:
        case 651:
            SetSpriteJob(on ? value : -1);
            if (!on && m_state == kStateDead) SetAction(GetPersonAction(kStateDead), kMotionOnce);
            return true;
        default: return false;
    }
}

void CGameActor::PlayDead(bool on) {
    if (m_state == kStateDead) return;                 // he has died meanwhile
    if (m_state == kStateWalk) SetState(kStateStand);  // nobody glides on while he lies there
    m_stateLocked = on;
    if (on) {
        SetAction(GetSpriteJob() > 0 ? GetMonsterAction(kStateDead) : GetPersonAction(kStateDead),
                  kMotionOnce);
    } else {
        RiseFromDead();
        SetState(kStateStand);
    }
    m_motionFrozen = on;
}

void CGameActor::Transform(bool on) {
    m_transformed = on;
    if (!on) m_job = GetJobOfRider(m_job);  // some servers tell the job as it is drawn
    ApplyJob(GetJob());
}

// Those with two effects, of which one ends the other or follows it.
bool CGameActor::ShowPairedEffects(int statusId, bool on) {
    switch (statusId) {
        case 97:
            if (on && !HasEffect(655)) LaunchEffect(655);
            while (!on && StopEffect(655)) LaunchEffect(656);
            return true;
        case 121:
            StopEffect(395);
            ClearEffect(396);
            if (on) LaunchEffect(396);
            return true;
        case 133:
            if (StopEffect(442)) LaunchEffect(443);
            return true;
        case 134:
            PlaySoundHere("effect\\T_벽튕김.wav");
            LaunchEffect(426);
            StopEffect(442);
            return true;
        case 394:
            while (StopEffect(809)) StopEffect(819);
            if (on) LaunchEffect(809);
            return true;
        default: return false;
    }
}

// All others that the table can't tell
void CGameActor::ShowSpecialStatus(int statusId, bool on, int value) {
    switch (statusId) {
        case 86:
            ClearEffect(203);
            ClearEffect(kAfterImage);
            if (!on) break;
            LaunchEffect(203);
            LaunchTinted(kAfterImage, &kFlickeringImages);
            break;
        case 339:
            if (on && (value < 1 || value > 10)) break;
            for (int effect = 758; effect <= 767; ++effect) StopEffect(effect);
            if (on) LaunchEffect(757 + value);
            break;
        case 350:
            ClearEffect(833);
            if (on) StartSkillEffect(833, {}, 2);
            break;
        case 422:
            ClearEffect(823);
            if (!on) break;
            PlayWave("effect\\manhole.wav", 0, 0, 0);
            if (!IsMonsterJob(GetJob())) LaunchEffect(823);
            break;
        case 445:
            if (!IsPlayerJob(GetJob())) break;
            ClearEffect(925);
            if (on) LaunchTinted(925, &kPaleImages);
            break;
        default:  // one of the spheres that are left
            if (on || statusId < 363 || statusId > 367) break;
            for (int effect = kFirstSphere; effect <= kLastSphere; ++effect)
                if (StopEffect(effect)) break;
    }
}
