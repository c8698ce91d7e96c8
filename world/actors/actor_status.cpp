// What the player sees and hears of an actor's condition. The server sends the condition as three values: the
// body state (such as frozen), the health state (such as poisoned) and the option bits (such as hidden).
#include "core/argb.h"
#include "core/is_among.h"
#include "platform/clock.h"
#include "render/frame_timer.h"
#include "session/account_rights.h"
#include "session/character/job_kind.h"
#include "session/character/jobs.h"
#include "session/map/map_state.h"
#include "session/options.h"
#include "session/party/party.h"
#include "session/session.h"
#include "session/skills/effect_ids.h"
#include "session/skills/status_ids.h"
#include "world/actors/actions.h"
#include "world/actors/game_actor.h"
#include "world/actors/npc_jobs.h"
#include "world/actors/tables/health_and_auras.h"
#include "world/actors/tables/state_motions.h"
#include "world/effects/effect_mgr.h"
#include "world/effects/vex_effect.h"
#include "world/higher_layers.h"
#include "world/map/light.h"
#include "world/map/world.h"

// Stores all three values before showing anything, because the helpers read the members and not
// the arguments. Of the old values, only the differences and `oldBody` remain. `isLive` tells
// whether the change happens now, in view of the player, or is merely the condition of an actor
// that has just been received.
void CGameActor::SetEffectState(BodyState bodyState, std::uint32_t option, std::uint32_t healthState,
                                bool isLive) {
    const BodyState oldBody = std::exchange(m_bodyState, bodyState);
    m_isBodyStateCurrent = true;
    // The changed bits include those that ended. For example, 0110 followed by 0011 gives 0101,
    // and masking that with the new option leaves 0001, the bit that began.
    const std::uint32_t optionChange = std::exchange(m_option, option) ^ option;
    // Only the health bits that began. Poison and curse (3) followed by curse and silence (6)
    // gives 4, which is silence.
    const std::uint32_t newHealth = ~std::exchange(m_healthState, healthState) & healthState;

    if ((optionChange & option & (kOptionSight | kOptionSight2)) != 0) PlaySoundHere("effect\\EF_Sight.wav");
    if ((optionChange & kOptionUnseen) != 0) UpdateVisibility(optionChange, isLive);
    UpdateAttachments(optionChange);
    // The old state is cleaned up before the new one begins, so that its mark or pose doesn't undo
    // what the new one sets.
    if (oldBody != bodyState) {
        LeaveBodyState(oldBody);
        EnterBodyState(isLive);
    }
    UpdateFrozenByBodyState();  // Even if the state is the same, because its end may not have been sent.
    ShowHealthStates(newHealth, isLive);
    // `UpdateFrozenByBodyState` can only freeze the motion, so it is released here, unless
    // `Petrify` still holds the actor.
    if (bodyState == kBodyWell) m_motionFrozen = m_isHeld;
    ApplyStatusColor();
}

// ---- Hidden, cloaked, invisible

void CGameActor::UpdateVisibility(std::uint32_t change, bool isLive) {
    // Puts the aura aside as pending. If the actor can be seen again, `ShowAttachments` below
    // brings it back.
    StopAuraEffects();
    const bool isMine = IsPlayer();
    if ((change & kOptionHidden) != 0 && isLive) {
        Marks().Show(OneShotMark::Smoke);
        if ((m_option & kOptionHidden) == 0 && isMine) GetWorldGame().ClearPendingItemUse();
        if ((m_option & kOptionHidden) != 0 && GetJob() != kNinja) LaunchEffect(kBashEffect);
    }
    // One way of being unseen may end while another goes on. The actor is shown again only when
    // none is left.
    if ((m_option & kOptionUnseen) == 0) {
        m_visible = m_bodyVisible = m_shadowOn = true;
        ShowAttachments();
        return;
    }
    const bool isInvisible = (m_option & kOptionInvisible) != 0;
    const bool isSeen = isInvisible && g_session.HasAccountRight(kInvisibleRight);
    m_bodyVisible = isSeen;
    // A merely hidden actor keeps `m_visible` and loses only `m_bodyVisible`. A cloaked one loses
    // both. An invisible one keeps both for a player with the right to see it.
    m_visible = isSeen || (m_option & (kOptionInvisible | kOptionCloaked)) == 0;
    // Invisibility removes the shadow for everyone. Otherwise the shadow is left alone on the
    // player's own character, and on others if the player is an administrator.
    if (isInvisible || (!isMine && !g_session.HasAccountRight(kAdminRight))) {
        m_shadowOn = false;
        if (!isSeen) StopEffect(kRankMarkerEffect);
    }
    HideAttachments();
}

bool CGameActor::IsVisibleToPlayer() const {
    if ((m_option & kOptionUnseen) == 0 || IsPlayer()) return true;
    // Administrators see the body of an invisible actor, and the shadow of a hidden one.
    return (m_visible && m_bodyVisible) || m_shadowOn || IsShownAsSilhouette();
}

// Needs a status of the player, not of this actor. Invisible players' characters and mercenaries
// are never shown this way.
bool CGameActor::IsShownAsSilhouette() const {
    if ((m_visible && m_bodyVisible) || (m_isPc && (m_option & kOptionInvisible) != 0)) return false;
    return !IsMercenaryJob(GetJob()) && g_session.HasStatusEffect(kSeesShapesStatus);
}

// Lasting effects are hidden together with the body, because they would reveal where the actor is. Short
// effects stay visible, such as the smoke when the actor hides. On the player's own character, only lights
// are hidden. All other effects there are status icons, the weather, and effects that cover the player's
// view.
bool CGameActor::HidesEffect(const EffectRow& row) const {
    constexpr int kOwnLights[] = {kBlueFlamesEffect,  kSpiritSpheresEffect, kHardenedBodyEffect,
                                  kRedFlamesEffect,   kSmallSpheresEffect,  kShiningStarEffect,
                                  kBrownSpheresEffect};
    if ((m_option & kOptionUnseen) == 0) return false;
    // With the right to see invisible actors, the player's own body stays visible while invisible,
    // and so do its lights.
    if (IsPlayer()) return !m_bodyVisible && IsAmong(kOwnLights, row.id);
    return row.IsPermanent() && !IsVisibleToPlayer();
}

void CGameActor::HideAttachments() {
    if (HasCart(m_option)) Marks().Hide(kSlotCart);
    if ((m_option & kOptionFalcon) != 0) Marks().Hide(kSlotFalcon);
    Windows().HideEmblemAndEnemyMark();
}

void CGameActor::ShowAttachments() {
    if (HasCart(m_option)) Marks().Show(kSlotCart);
    if ((m_option & kOptionFalcon) != 0) Marks().Show(kSlotFalcon);
    Windows().ShowEmblem();
    // Side 0 means that the actor belongs to no side, so it is never marked as an enemy.
    if (m_side != 0 && m_side != g_session.m_map.side) Windows().MarkEnemy();
    // `kOptionUnseen` is already clear when `UpdateVisibility` gets here, so `ShowAura` starts the
    // aura instead of postponing it again.
    if (m_auraPending) ShowAura();
}

void CGameActor::UpdateAttachments(std::uint32_t change) {
    if ((change & kOptionCarts) != 0) {
        // Also hides the old cart when one cart bit replaces another, so that the slot is set up
        // anew.
        Marks().Hide(kSlotCart);
        if (HasCart(m_option)) Marks().Show(kSlotCart);
    }
    if ((change & kOptionFalcon) != 0) Marks().Set(kSlotFalcon, (m_option & kOptionFalcon) != 0);
    if ((change & kOptionRider) != 0) {
        if ((m_option & kOptionRider) != 0)
            Marks().ShowMount();
        else
            Marks().Hide(kSlotCart);
    }
    // The drawn job depends on the option bits, so a new mount or costume needs other sprites.
    if ((change & (kOptionMounts | kOptionCostumes)) != 0) ReloadAppearance();
}

// ---- Body state

void CGameActor::LeaveBodyState(BodyState state) {
    switch (state) {
        case kBodyStone: PlaySoundHere("_stone_explosion.wav"); break;
        case kBodyFrozen:
            Marks().Hide(kSlotFreeze);
            Marks().Show(OneShotMark::BreakingIce);
            PlaySoundHere("_frozen_explosion.wav");
            m_motionFrozen = m_isHeld;
            // Marks the interrupted motion as finished, so that a one-shot state such as an attack
            // can return to standing in the next tick.
            m_motionFinished = true;
            break;
        case kBodyStunned: Marks().Hide(kSlotStun); break;
        case kBodyAsleep: Sleep(false); break;
        case kBodyBurning: StopEffect(kBurningSignEffect); return;
        default: return;
    }
    // Reached only after stone, ice, stun or sleep. Burning and the remaining states return
    // earlier and leave the pending item use alone.
    if (IsPlayer()) GetWorldGame().ClearPendingItemUse();
}

// Runs after `m_bodyState` has changed. Marks also appear for an actor that has just come into
// view, but the sounds need a live change. The motion itself is stopped afterwards by
// `UpdateFrozenByBodyState`.
void CGameActor::EnterBodyState(bool isLive) {
    switch (m_bodyState) {
        case kBodyStone: m_motionFinished = true; break;
        case kBodyFrozen:
            Marks().Show(kSlotFreeze);
            m_motionFinished = true;
            if (isLive) PlaySoundHere("_stonecurse.wav");
            break;
        case kBodyStunned:
            Marks().Show(kSlotStun);
            if (isLive) PlaySoundHere("_stun.wav");
            break;
        case kBodyAsleep: Sleep(true); break;
        case kBodyBurning: LaunchEffect(kBurningSignEffect); break;
        default: break;
    }
}

// `SetState` remembers only standing and sitting in `m_prevState`. So an actor that fell asleep
// while sitting sits again when it wakes. Calling this twice with true does no harm, because
// `kStateHeld` is never remembered.
void CGameActor::Sleep(bool on) {
    Marks().Set(kSlotSleep, on);
    // If the actor has left `kStateHeld` already, waking up doesn't change its state.
    if (on || m_state == kStateHeld) SetState(on ? kStateHeld : m_prevState);
}

// With `keepsPose`, a casting motion held on one frame stops the actor, so `m_isHeld` stays false.
// To end that pose, the same motion is played for 1 ms and runs out.
void CGameActor::Petrify(bool on, bool keepsPose) {
    // If the actor has already left the pose, there is no pose to end.
    if (keepsPose && (on || HasSpecialMotion())) PlayAndHold(kPersonCasts, 4, 4, on ? kForeverMs : 1);
    m_isPetrified = on;
    m_isHeld = on && !keepsPose;
    // Unlike `UpdateFrozenByBodyState`, this can also release the motion, but not while a body
    // state of stone or ice still holds the actor.
    m_motionFrozen = IsImmobilized();
    ApplyStatusColor();
}

// Stun and sleep aren't included: they show marks, but the sprite's motion goes on.
bool CGameActor::IsImmobilized() const {
    const BodyState bodyState = GetCurrentBodyState();
    return m_isHeld || bodyState == kBodyStone || bodyState == kBodyFrozen;
}

// ---- Health state

void CGameActor::ShowHealthStates(std::uint32_t begun, bool isLive) {
    const bool isMine = IsPlayer();
    // Marks follow the whole state on each call, so ended ones disappear too. Sounds are played
    // only for states that have just begun.
    for (const HealthLook& row : kHealthLooks) {
        const bool isOn = (m_healthState & row.health) != 0;
        if (row.mark) Marks().Set(*row.mark, isOn);
        if (isLive && row.wave != nullptr && (begun & row.health) != 0) PlaySoundHere(row.wave);
        if (!isMine || row.ownEffect == kNoEffect) continue;
        if (!isOn) StopEffect(row.ownEffect);
        // This runs on every update of the condition, so without the check a lasting effect would
        // be started again on top of itself.
        if (isOn && !HasEffect(row.ownEffect)) LaunchEffect(row.ownEffect);
    }
    if (isMine) g_playerBlind = (m_healthState & kHealthBlind) != 0;
}

// ---- The colour for the actor's condition

std::uint32_t CGameActor::GetStatusColor() const {
    // A tint overrides every condition. The colours have no alpha, so callers must supply it.
    if (m_tintActive) return m_tint;
    // The colours of the health state have priority over those of the body state.
    if ((m_healthState & kHealthCurse) != 0) return 0xc83232;
    if ((m_healthState & kHealthHeavyPoison) != 0) return 0xff32ff;
    if ((m_healthState & kHealthPoison) != 0) return 0xff80ff;
    if (m_isPetrified || m_bodyState == kBodyStone) return 0x404040;
    return m_bodyState == kBodyFrozen ? 0x0080ff : m_bodyState == kBodyStoneLike ? 0x808080 : 0xffffff;
}

// Keeps the alpha, so that fading in or out isn't interrupted. For example, 0x44ffffff becomes
// 0x44ff80ff when the actor is poisoned.
void CGameActor::ApplyStatusColor() { m_color = (m_color & 0xff000000) | GetStatusColor(); }

void CGameActor::Tint(int red, int green, int blue) {
    m_tintActive = true;
    m_tint = Argb(0, red, green, blue);
    ApplyStatusColor();
}

// ---- Repeated effects, and the aura

void CGameActor::ProcessEffectTimers() {
    constexpr int kStartsAtOnce = 36000;
    StepVisualPhases();
    if (m_drawn) {
        m_visualFlags = 0;
        m_drawn = false;
    }
    if (m_option == 0) {
        // Without option bits the timer stays high, so that a sight effect needn't wait for its
        // duration when its bit is set.
        m_effectTimer = kStartsAtOnce;
        return;
    }
    constexpr struct {
        std::uint32_t option;
        int effect;
    } kSights[] = {{kOptionSight, kCirclingFireEffect}, {kOptionSight2, kCirclingSparksEffect}};
    // Both sights are compared with this copy. Otherwise, restarting the first would reset the
    // timer and hold back the second.
    const int elapsed = m_effectTimer;
    for (const auto& sight : kSights) {
        if ((m_option & sight.option) == 0) continue;
        const EffectRow* row = FindEffectRow(sight.effect);
        if (row == nullptr || elapsed < row->duration) continue;
        // The increment below makes this 1, so an effect with a duration of 100 starts again 100
        // calls later.
        m_effectTimer = 0;
        StartSkillEffect(sight.effect, {}, static_cast<int>(timeGetTime() / kTickTime % 10) + 1);
    }
    ++m_effectTimer;
}

void CGameActor::ShowAura() {
    if ((m_option & kOptionUnseen) != 0) {
        // An aura would reveal an unseen actor, so it is only noted here, and `ShowAttachments`
        // starts it later.
        m_auraPending = true;
        return;
    }
    m_auraShown = true;
    const int job = GetJob();
    const bool isLate = CanReachLevel150(job);
    for (const JobAura& row : kJobAuras) {
        // The first row that fits the job is used and ends the search, so the order of the table
        // matters. Late rows are skipped for jobs that can't reach level 150.
        if (job < row.firstJob || job > row.lastJob || (row.isLate && !isLate)) continue;
        // The option for auras controls only the full effect. The other effect of the row is shown
        // either way.
        if (g_session.m_options.isAuraOn && row.fullEffect != kNoEffect)
            g_effectMgr.LaunchEffect(m_gid, row.fullEffect, m_pos);
        if (row.effect != kNoEffect) g_effectMgr.LaunchEffect(m_gid, row.effect, m_pos);
        break;
    }
}

void CGameActor::EndAura() {
    m_auraShown = m_auraPending = false;
    for (const int effect :
         {kAuraRingsEffect, kPaleOrbsEffect, kFrostOrbsEffect, kBubblingRingsEffect, kSpreadingWavesEffect})
        g_effectMgr.RemoveEffect(m_gid, effect);
}

void CGameActor::StopAuraEffects() {
    // Must be read before `EndAura` clears both flags. It is stored as pending afterwards, so an
    // actor that had no aura doesn't get one when it reappears.
    const bool hasAura = m_auraShown || m_auraPending;
    for (const int effect : {kAuraShockEffect, kAuraBubblesEffect, kAuraHalosEffect, kAuraRingsEffect,
                             kOtherAuraRingsEffect, kOtherAuraHaloEffect, kBlueAuraMotesEffect,
                             kBlueAuraMotesEffect, kAuraHaloEffect, kAuraMotesEffect, kAuraMotesEffect})
        StopEffect(effect);
    EndAura();
    m_auraPending = hasAura;
}

void CGameActor::MarkPartyMember(int accountId) {
    const CWorld* world = GetWorld();
    const bool isFight = world != nullptr && (world->m_isDuel || world->m_isGuildWar);
    // Outside a duel or guild war, or without a world, the marker is removed even from party
    // members. Repeated calls don't start a second marker.
    if (!isFight || !g_session.m_party.members.Has(accountId))
        StopEffect(kPartyMarkerEffect);
    else if (!HasEffect(kPartyMarkerEffect))
        LaunchEffect(kPartyMarkerEffect);
}
