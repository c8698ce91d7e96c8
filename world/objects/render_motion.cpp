// Animates the sprite of an object. An action is an animation in the sprite file, and a motion is one of its
// frames.
#include <algorithm>
#include <string_view>

#include "core/act_res.h"
#include "core/wrapping_time.h"
#include "platform/clock.h"
#include "replay/replay_mgr.h"
#include "world/actors/actor_states.h"
#include "world/objects/render_object.h"

namespace {

std::uint32_t GetEndTimeAfter(int milliseconds) {
    const std::uint32_t end = timeGetTime() + static_cast<std::uint32_t>(milliseconds);
    return end != 0 ? end : 1;  // 0 would mean that there is no end time.
}

}  // namespace

void CRenderObject::SetAction(int action, MotionType motionType) {
    const float replayScale = GetReplayMgr().GetMotionScale();
    CActRes* act = GetActRes();
    // Without an ".act" file, each frame lasts 4 units, which is 96 ms at a replay scale of 1.
    const float delay = (act != nullptr ? act->GetDelay(action) : 4) * replayScale;
    if (delay > 0) m_motionDelay = delay;
    // `StepPlainMotion` divides by the delay, so it gets a lower bound here. The speed factor is
    // applied afterwards and can go below that bound: a delay of 1 and a factor of 0.5 give 12 ms
    // per frame.
    m_motionDelay = std::max(m_motionDelay, replayScale);
    if (m_motionSpeedFactor > 0) m_motionDelay *= m_motionSpeedFactor;

    m_baseAction = m_curAction = action;
    m_curMotion = 0;
    m_motionType = motionType;
    m_motionFinished = false;
    m_motionHoldPasses = 1;
    // The speed factor counts for one action only, so it has to be set before each `SetAction`
    // that needs it.
    m_motionSpeedFactor = 1;
    // A special motion that kept running would overwrite the new action in the next tick.
    StopSpecialMotion();
}

void CRenderObject::SetMotionDelay(float delay) {
    delay *= GetReplayMgr().GetMotionScale();
    if (delay > 0) m_motionDelay = delay;
}

void CRenderObject::ScaleMotionDelay(float factor) {
    // Starts from the delay in the file, not from `m_motionDelay`, so that repeated calls don't
    // multiply their factors.
    if (const CActRes* act = GetActRes()) SetMotionDelay(act->GetDelay(m_baseAction) * factor);
}

float CRenderObject::GetMotionTime() const {
    // The unsigned subtraction stays correct when `timeGetTime` wraps around to 0.
    return static_cast<float>(timeGetTime() - m_motionStartTime) / kMotionUnit;
}

void CRenderObject::PlaySpecialMotion(int action, int first, int last, int holdAction, int holdMotion,
                                      bool isTimed, int milliseconds, bool loops) {
    SpecialMotion motion;
    motion.mode = SpecialMotion::kRange;
    motion.action = action;
    motion.first = motion.motion = first;
    motion.last = last;
    motion.hold = {holdAction, holdMotion};
    motion.isTimed = isTimed;
    motion.loops = loops;
    motion.endTime = isTimed ? GetEndTimeAfter(milliseconds) : 0;
    // The period is the only value kept from the previous special motion, so it can be set before
    // or after the start. It is used as a divisor and must not be 0.
    motion.ticksPerStep = m_special.ticksPerStep;
    m_special = motion;
    m_motionFinished = false;
}

void CRenderObject::PlayMotionSequence(const std::array<MotionStep, 5>& steps, bool isTimed, int milliseconds,
                                       bool loops) {
    SpecialMotion motion;
    motion.mode = SpecialMotion::kSequence;
    motion.steps = steps;
    motion.isTimed = isTimed;
    motion.loops = loops;
    motion.endTime = isTimed ? GetEndTimeAfter(milliseconds) : 0;
    motion.ticksPerStep = m_special.ticksPerStep;
    m_special = motion;
    m_motionFinished = false;
}

// Call this after the special motion was started, because starting one replaces `m_special`. The
// end time only has an effect on a timed motion.
void CRenderObject::SetDelayEnd(int milliseconds) { m_special.endTime = GetEndTimeAfter(milliseconds); }

void CRenderObject::ProcessMotion() {
    UpdateDirAction();
    const CActRes* act = GetActRes();
    if (m_state == kStateArchbishop) {
        m_archbishop.Load("인간족\\몸통\\여\\아크비숍_여2");
        act = m_archbishop.act;
    }
    if (act == nullptr) {  // Ends the motion, because other code may wait for its end.
        StopSpecialMotion();
        m_motionFinished = true;
        return;
    }
    if (!HasSpecialMotion()) {
        StepPlainMotion(*act);
        return;
    }
    if (m_special.mode == SpecialMotion::kSequence)
        StepSequence();
    else
        StepMotionRange();
    // The step may have changed `m_baseAction`, so the direction has to be added again.
    UpdateDirAction();
}

void CRenderObject::UpdateDirAction() { m_curAction = m_baseAction + Get8Dir(m_rotation); }

void CRenderObject::StepPlainMotion(const CActRes& act) {
    const int count = act.GetMotionCount(m_curAction);
    if (m_motionFinished || m_motionFrozen) {
        // A stopped object can still turn or get another sprite, whose action may have fewer
        // frames.
        m_curMotion = std::min(m_curMotion, count - 1);
        return;
    }
    // The frame follows from the elapsed time, so slow ticks skip frames instead of slowing the
    // animation. With a delay of 4 and 6 frames, 720 ms are 30 units, 7.5 pictures and 1.25
    // passes: a loop shows frame 1, while `kMotionOnce` stays on frame 5.
    const float pictures = GetMotionTime() / m_motionDelay;
    const float passes = pictures / static_cast<float>(count);
    // After a very long time, the float is too inexact to tell one image from the next, but the result is
    // still a valid index.
    m_curMotion = static_cast<int>(static_cast<std::int64_t>(pictures) % count);
    if (m_motionType != kMotionOnce) return;
    if (passes >= 1) m_curMotion = count - 1;
    if (passes >= m_motionHoldPasses) m_motionFinished = true;
}

// --- Special motions, which replace the normal animation of an action (see `SpecialMotion`)

void CRenderObject::ApplyMotionStep(const MotionStep& step) {
    m_baseAction = step.action;
    m_curMotion = step.motion;
}

// Ends the special motion when its end time is reached. A motion without an end time ends after its last
// frame. Returns whether the special motion was ended.
bool CRenderObject::EndSpecialMotionIfDue() {
    if (m_special.isFinished && m_special.endTime == 0) {
        StopSpecialMotion();
        m_motionType = kMotionOnce;
        return true;
    }
    // A motion that isn't timed doesn't advance either: it shows its first step until it is
    // stopped or replaced.
    if (!m_special.isTimed || m_special.endTime == 0) return false;
    if (!IsTimeReached(m_special.endTime, timeGetTime())) return false;
    m_special.endTime = 0;
    StopSpecialMotion();
    m_motionType = kMotionOnce;
    // With this flag set, `StepPlainMotion` leaves the frame as it is, so the object keeps its
    // last pose until the next `SetAction`.
    m_motionFinished = true;
    return true;
}

void CRenderObject::StepSequence() {
    constexpr int kLastStep = 4;
    // Shows the current step before advancing, so a step that is reached in this tick becomes
    // visible in the next one.
    ApplyMotionStep(m_special.steps[m_special.isFinished ? kLastStep : m_special.step]);
    if (EndSpecialMotionIfDue() || !m_special.isTimed || m_special.isFinished) return;
    // The order of the conditions matters: `step` only advances on every `ticksPerStep`-th tick,
    // and the lines below run only once it has passed the last step.
    if (++m_special.ticks % m_special.ticksPerStep != 0 || ++m_special.step <= kLastStep) return;
    m_special.step = m_special.loops ? 0 : kLastStep;
    m_special.isFinished = !m_special.loops;
}

void CRenderObject::StepMotionRange() {
    SpecialMotion& special = m_special;
    ApplyMotionStep(special.isFinished ? special.hold : MotionStep{special.action, special.motion});
    if (EndSpecialMotionIfDue() || !special.isTimed || special.isFinished) return;
    if (++special.ticks % special.ticksPerStep != 0) return;

    // A loop with hold action 0 has no pose to hold, so `hold.motion` serves as a flag for
    // stepping back and should start at 0. The range 2 to 4 shows 2, 3, 4, 3, 2, 3, 4. A longer
    // range jumps down from its last frame: 0 to 5 continues with 1, 0, 1.
    const bool swings = special.loops && special.hold.action == 0;
    if (swings && special.hold.motion != 0) {  // Steps back by one after reaching the last motion.
        --special.motion;
        special.hold.motion = 0;
        return;
    }
    if (++special.motion <= special.last) return;
    if (!special.loops) {
        special.motion = special.last;
        special.isFinished = true;
        return;
    }
    special.motion = special.first + (swings ? 1 : 0);
    if (swings) special.hold.motion = 1;
}

// --- Sounds

void CRenderObject::ProcessActSound() {
    // A frame usually lasts several ticks, but its sound must be played only once.
    if (m_curMotion == m_soundMotion && m_baseAction == m_soundAction) return;
    if (const CActRes* act = GetActRes()) {
        const int last = m_baseAction == m_soundAction ? m_soundMotion : 0;
        const int count = act->GetMotionCount(m_curAction);
        // Also plays the sounds of frames that were skipped since the last call: from 2 to 5,
        // those of 3, 4 and 5.
        if (m_curMotion >= last) {
            PlayMotionSounds(*act, last + 1, m_curMotion);
        } else {
            // The animation has started again. With 6 frames, going from 4 to 1 plays the sounds
            // of 5, then of 0 and 1. The minimum keeps the range valid if the action now has fewer
            // frames.
            PlayMotionSounds(*act, std::min(last, count - 1) + 1, count - 1);
            PlayMotionSounds(*act, 0, m_curMotion);
        }
    }
    m_soundMotion = m_curMotion;
    m_soundAction = m_baseAction;
}

void CRenderObject::PlayMotionSounds(const CActRes& act, int first, int last) const {
    for (int motion = first; motion <= last; ++motion) {
        const int event = act.GetMotion(m_curAction, motion).eventId;
        if (event == -1) continue;
        const char* name = act.GetEventName(event);
        // Events whose name doesn't contain ".wav" aren't sounds and are skipped.
        if (std::string_view(name).find(".wav") != std::string_view::npos) PlaySoundHere(name);
    }
}
