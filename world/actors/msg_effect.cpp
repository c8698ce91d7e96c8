/*
 * Runs a mark from its start to its end: picks its row in the table of kinds, sets its first
 * position, size and depth, and then moves and animates it tick by tick. `OnProcess` follows the
 * actor before it animates, because some motions compute their place from values that the
 * following has just written. The row's `motion` selects the animation, and its `place` the way of
 * following. When an animation returns false, so does the tick, and the mark has ended. Heights
 * are y coordinates that grow downwards, so a mark rises when its y gets smaller.
 */
#include "world/actors/msg_effect.h"

#include <algorithm>
#include <utility>

#include "core/act_res.h"
#include "core/attr_res.h"
#include "platform/clock.h"
#include "render/math3d.h"
#include "session/companions/companions.h"
#include "shell/mode_mgr.h"
#include "ui/mode_messages.h"
#include "world/actors/game_actor.h"
#include "world/view/view.h"

namespace {

// The result of the search is dereferenced unchecked, so `kMarkRows` needs a row for each kind
// that is passed here.
const MarkRow& GetMarkRow(MarkKind kind) { return *std::ranges::find(kMarkRows, kind, &MarkRow::kind); }

// Returns 1 without an action file, so that callers can still divide by the count.
int CountMotions(CRenderObject& object) {
    const CActRes* act = object.GetActRes();
    return act != nullptr ? act->GetMotionCount(object.m_curAction) : 1;
}

// If the Lua function `GetEmotionAction` returns 1000 for an emotion, the emotion is drawn as a red mark,
// which always shows the frame `kRedPicture`. This frame is mirrored in the sprite file, but the red mark
// must not be. So this function returns a copy that isn't mirrored. The original stays as it is, because
// other marks use it, too.
constexpr int kRedAction = 10, kRedPicture = 15;
CMotion CopyRedPicture(const CActRes* act) {
    if (act == nullptr || act->GetMotionCount(kRedAction) <= kRedPicture) return {};
    CMotion picture = act->GetMotion(kRedAction, kRedPicture);
    // Bit 0 mirrors the clip. It is cleared in the copy's first clip only.
    if (!picture.clips.empty()) picture.clips[0].flags &= ~1u;
    return picture;
}

}  // namespace

CMsgEffect::CMsgEffect(int masterId, MarkKind kind) : m_row(GetMarkRow(kind)), m_masterId(masterId) {
    m_flatDepth = true;
    m_depthLayerBias = -1;
    const bool isOnGround = m_row.place == MarkPlace::Cart || m_row.place == MarkPlace::Mount;
    if (isOnGround || m_row.place == MarkPlace::Falcon) {
        m_flatDepth = false;
        m_depthLayerBias = 0;
        m_shadowOn = isOnGround;
        m_shadowZoom = kind == kMarkWolf ? 2 : 1;
    }
    if (kind == kMarkRedEmotion) SetColor(127, 255, 0, 0);
    if (kind == kMarkCurse) SetColor(127, -1, -1, -1);
    // These kinds override the depth that was chosen above, so this has to come last.
    if (kind == kMarkIce || kind == kMarkPuff || kind == kMarkCurse) {
        m_flatDepth = false;
        m_depthLayerBias = 5;
    }
}

CMsgEffect::~CMsgEffect() {
    if (m_master != nullptr) m_master->Marks().Detach(this);
}

// ---- Starting

void CMsgEffect::Start(const Vec3& position, int action) {
    constexpr int kLoopsInRed = 1000;
    m_visible = true;
    m_motionStartTime = timeGetTime();
    // A red emotion has no end of its own: `PlayOnce` sees `m_hangsLow` and keeps returning true.
    // The sprite must be loaded before, because the picture is copied from its action file.
    if (action == kLoopsInRed) {
        SetAction(kRedAction, kMotionLoop);
        m_redPicture = CopyRedPicture(GetActRes());
        m_hangsLow = true;
        m_color = 0xffff0000;
    } else {
        SetAction(action, kMotionOnce);
    }
    StartAt(position);
}

void CMsgEffect::StartAt(Vec3 position) {
    // Keeps the raised height in `m_baseHeight`, because the motions compute y from it anew in
    // each tick instead of adding up steps. With a height of 12, a mark at y = 100 starts at 88. A
    // zoom of 0 leaves the size as it is.
    const auto begin = [&](float height, int bias, float zoom = 0) {
        position.y -= height;
        m_pos = position;
        m_baseHeight = position.y;
        m_depthLayerBias = bias;
        if (zoom != 0) m_zoom = m_baseZoom = zoom;
    };
    switch (m_row.kind) {
        case kMarkCart:
        case kMarkWolf:
        case kMarkSmallWolf: break;  // `Attach` sets the position of these marks.
        case kMarkPuff: m_pos = position; break;
        case kMarkUnseen:
        case kMarkUnseenHigh:
            m_curMotion = 1;
            m_visible = false;
            break;
        case kMarkMissBalloon: begin(12, -5, 5); break;
        case kMarkCriticalLabel:
        case kMarkTotalLabel:
            begin(12, -5, 3);
            m_curMotion = 1;
            m_color = 0xffaaaaaa;
            break;
        case kMarkGuard: begin(2, -5, 1); break;
        default: m_pos = {position.x, position.y - 20, position.z};
    }
}

void CMsgEffect::StartDigit(const Vec3& position, int digit, int xShift) {
    if (m_row.motion != MarkMotion::Bounces && m_row.motion != MarkMotion::Rises) return;
    SetSprName("이팩트\\숫자.spr");
    SetActName("이팩트\\숫자.act");
    m_baseAction = m_curAction = 0;
    // The frames 0 to 9 show the digits. A number outside this range is shown as 0.
    m_curMotion = digit >= 0 && digit <= 9 ? digit : 0;
    m_pos = {position.x, position.y - (m_row.kind == kMarkTotalDigit ? 27 : 12), position.z};
    m_baseHeight = m_pos.y;
    m_visible = true;
    m_zoom = m_baseZoom = 5;
    m_xShift = xShift;
    m_depthLayerBias = -2;
    m_motionStartTime = timeGetTime();
}

// ---- The actor to which the mark is attached

void CMsgEffect::Attach(CGameActor& master) {
    constexpr float kBehind = 5;
    m_master = &master;
    if (m_row.kind == kMarkPuff) m_pos = master.m_pos;
    if (m_row.place != MarkPlace::Cart && m_row.place != MarkPlace::Falcon && m_row.place != MarkPlace::Mount)
        return;
    // The mark starts 5 units from the actor: at (0, +5) in x and z if it faces 0 degrees, at (-5,
    // 0) if it faces 90. A cart trails at the same distance, so it rests until the actor moves
    // away.
    const int facing = static_cast<int>(master.m_rotation);
    m_pos.x = master.m_pos.x - kBehind * SinDeg(facing);
    m_pos.z = master.m_pos.z + kBehind * CosDeg(facing);
}

void CMsgEffect::OnMasterGone() {
    m_master = nullptr;
    // A mark that outlives its actor stays where it is, because `FollowMaster` does nothing
    // without a master.
    if (!m_row.outlivesMaster) End();
}

void CMsgEffect::SendToAttack(const Vec3& target) {
    if (m_row.motion != MarkMotion::Falcon && m_row.motion != MarkMotion::Mount) return;
    // A tenth of the way per tick. A target 30 units away gives steps of 3. A mount takes at most
    // 8 of them, so it stops short of the target.
    m_moveStep = (target - m_pos) * 0.1f;
    m_moving = true;
    if (m_row.motion == MarkMotion::Falcon)
        m_nearMaster = false;
    else
        m_stepCount = 0;
}

bool CMsgEffect::IsPermanent() const {
    switch (m_row.motion) {
        case MarkMotion::Still:
        case MarkMotion::Loop:
        case MarkMotion::Falcon:
        case MarkMotion::Mount: return true;
        default: return false;
    }
}

const CMotion& CMsgEffect::GetMotionToDraw(const CActRes& act) const {
    const bool isRed = m_curMotion == kRedPicture && !m_redPicture.clips.empty();
    return isRed ? m_redPicture : CRenderObject::GetMotionToDraw(act);
}

// Permanent marks are hidden together with their actor, because they would reveal where it is.
void CMsgEffect::Render(const Matrix& view) {
    if (IsPermanent() && m_master != nullptr && !m_master->IsVisibleToPlayer()) return;
    // The interpolated size is only for drawing. The tick's own value is put back afterwards,
    // because `Bounce` and `Rise` continue from it.
    const float zoom = std::exchange(m_zoom, m_drawnSize.Interpolate({m_zoom}).factor);
    CRenderObject::Render(view);
    m_zoom = zoom;
}

// ---- A tick

bool CMsgEffect::OnProcess() {
    if (m_ended) return false;
    FollowMaster();
    if (m_row.hasSounds) ProcessActSound();
    return Animate(GetMotionTime());
}

bool CMsgEffect::Animate(float time) {
    switch (m_row.motion) {
        // The speed is in frames per unit of time. With a delay of 4, time 10 shows frame 2. Quick
        // marks ignore the delay of the sprite.
        case MarkMotion::Once: return PlayOnce(time, 1 / m_motionDelay);
        case MarkMotion::Quick: return PlayOnce(time, 1.2f);
        case MarkMotion::Loop:
            m_curMotion = static_cast<int>(time / m_motionDelay) % CountMotions(*this);
            break;
        case MarkMotion::Label:
            m_curAction = m_baseAction;
            m_pos.y = m_baseHeight - 0.54f * time;
            m_zoom = 1;
            // At time 80, the last one shown, the label is about 43 units higher and its alpha is
            // down to 10.
            SetColor(std::max(static_cast<int>(250 - 3 * time), 0), -1, -1, -1);
            return time <= 80;
        case MarkMotion::Bounces: return Bounce(time);
        case MarkMotion::Rises: return Rise(time);
        case MarkMotion::Guard: return FlashGuard(time);
        case MarkMotion::Falcon: StepFalcon(); break;
        case MarkMotion::Mount: StepMount(); break;
        default: break;
    }
    return true;
}

bool CMsgEffect::PlayOnce(float time, float speed) {
    if (m_row.kind == kMarkEmotion && m_hangsLow) {
        m_curMotion = kRedPicture;
        SetColor(255, 250, 80, 80);
        return true;
    }
    const int count = CountMotions(*this);
    m_curMotion = static_cast<int>(time * speed) % count;
    // Ends when all frames have been shown. At a speed of 1.2, six frames are over at time 5. The
    // remainder above keeps the frame valid even in this last call.
    if (time * speed < static_cast<float>(count)) return true;
    if (m_row.kind == kMarkEmotion && IsMe(m_masterId)) Ask(kModeEmotionEnded);
    return false;
}

// Throws a digit or a label up, and lets it fall behind the actor.
bool CMsgEffect::Bounce(float time) {
    m_curAction = m_baseAction;
    const bool isFar = m_row.kind == kMarkDigit || m_row.kind == kMarkComboDigit;
    const bool isLabel = m_row.kind == kMarkCriticalLabel;
    // The direction is chosen once, while the drift is still 0, so the mark keeps its course if
    // the actor turns. At 100 degrees the quarter is 1, and both drifts are negative. Without a
    // master the drift stays 0.
    if (m_driftX == 0 && m_master != nullptr) {
        const int quarter = static_cast<int>(m_master->m_rotation) / 90;
        const float drift = isFar ? 0.8f : 0.5f;
        m_driftX = quarter < 2 ? -drift : drift;
        m_driftZ = quarter == 0 || quarter == 3 ? drift : -drift;
    }
    m_pos.x = m_moveStep.x + m_driftX * (time / 3 + 3);
    m_pos.z = m_moveStep.z + m_driftZ * (time / 3 + 3);
    // A parabola: the mark starts 8 below its base height, is highest at time 30 (22 above it), is
    // back at 8 below at time 60, and has fallen to about 31 below at time 70, not counting
    // `m_lift`.
    m_pos.y = m_baseHeight + 8 - time * (2 - time / 30) + m_lift;
    m_lift = 4.0f / 3;  // From its second tick on, the mark flies slightly lower.

    const float least = isFar ? 1.2f : isLabel ? 1.0f : 1.3f;
    // The size shrinks evenly from its base and then stays at `least`. A digit that starts at 5
    // reaches 1.2 shortly before time 16.
    if (m_zoom > least) m_zoom = m_baseZoom - 0.24f * (isLabel ? 0.6f : 1.0f) * time;
    m_zoom = std::max(m_zoom, least);
    if (isLabel) {
        const int count = CountMotions(*this);
        // Advances by half a frame per unit of time, and stays on the last frame once that has
        // been reached.
        if (m_curMotion < count - 1) m_curMotion = static_cast<int>(0.5f * time) % count;
    }
    const float alpha = isLabel ? 255 - 3.45f * time : 250 - 3.4f * time;
    SetColor(std::max(static_cast<int>(alpha), 0), -1, -1, -1);
    return time <= 70;
}

bool CMsgEffect::Rise(float time) {
    m_curAction = m_baseAction;
    // Only the digits and the label of a total use this. They keep their alpha until time 90 and
    // then lose 8 per unit, so a digit still has 10 at time 120.
    const int faded = time > 90 ? static_cast<int>((time - 90) * 8) : 0;
    switch (m_row.kind) {
        case kMarkTotalDigit:
            m_pos.y = m_baseHeight - 0.1f * time;
            m_zoom = std::min(m_zoom + 0.18f * time, 3.0f);
            SetColor(std::max(250 - faded, 0), -1, -1, -1);
            break;
        case kMarkTotalLabel:
            // `StartAt` has raised the label by 12. These 15 more bring it to 27, the height at
            // which `StartDigit` puts the digits of the total.
            m_pos.y = m_baseHeight - 0.1f * time - 15;
            m_curMotion = 0;
            m_zoom = std::min(m_zoom + 0.15f * time, 2.0f);
            SetColor(std::max(210 - faded, 0), 150, 150, 255);
            break;
        default:
            m_pos.y = m_baseHeight - 0.18f * time;
            m_zoom = std::max(m_baseZoom - 0.24f * time, 1.0f);
            SetColor(std::max(static_cast<int>(250 - 2 * time), 0), -1, -1, -1);
    }
    return time <= 120;
}

bool CMsgEffect::FlashGuard(float time) {
    m_curAction = m_baseAction;
    // The frame tells whether the flash has just begun. It moves on by one per tick, regardless of
    // the time, and stops at the last one.
    if (m_curMotion == 0) PlaySoundHere("effect\\kyrie_guard.wav");
    m_curMotion = std::min(m_curMotion + 1, CountMotions(*this) - 1);
    m_zoom = m_baseZoom = 1.2f;
    SetColor(250, -1, -1, -1);
    return time <= 10;
}

// ---- Falcons and mounts

// When the falcon is sent to attack, it swoops down and up again, turned away from its master, and glides
// back.
void CMsgEffect::StepFalcon() {
    constexpr int kDives = 10, kClimbs = 25, kTurnsBack = 35;  // In ticks.
    if (m_stepCount > kTurnsBack) m_moving = false;
    if (m_moving && m_master != nullptr) {
        SetRotationToward(m_master->m_pos.x, m_master->m_pos.z);
        // Turning by half a circle makes the falcon look away from its master. The actions from 8
        // on are its eight flying directions.
        m_rotation -= 180;
        m_curAction = Get8DirRound(m_rotation, true) + 8;
        m_curMotion = 0;
        m_pos.x += m_moveStep.x;
        m_pos.z += m_moveStep.z;
        // Must happen once per attack, hence the test for equality. A dive of 2 per tick becomes a
        // climb of 3.8. Between the dive and the climb the falcon flies level.
        if (m_stepCount == kClimbs) m_moveStep.y *= -1.9f;
        if (m_stepCount <= kDives || m_stepCount >= kClimbs) m_pos.y += m_moveStep.y;
        if (m_stepCount >= kClimbs)
            m_pos.y = std::max(m_pos.y, GetMapGrid().GetHeight(m_pos.x, m_pos.z) - kFalconHeight);
        ++m_stepCount;
        return;
    }
    // At least 1, because a delay below 1 would give a division by zero.
    const int period = std::max(static_cast<int>(m_motionDelay), 1);
    if (m_stepCount % period == 0) {
        if (m_nearMaster) ++m_curMotion;
        m_stepCount = 0;
    }
    if (m_curMotion >= CountMotions(*this)) m_curMotion = 0;
    ++m_stepCount;
}

void CMsgEffect::StepMount() {
    constexpr int kStepsOfItsWay = 8;
    const int count = CountMotions(*this);
    m_curMotion = static_cast<int>(static_cast<float>(m_stepCount) / m_motionDelay) % count;
    if (m_moving) {
        // The attack lasts until the last frame. With 6 frames and a delay of 4 that is step 20,
        // long after the mount has stopped moving.
        if (m_curMotion >= count - 1) m_moving = false;
        if (m_stepCount < kStepsOfItsWay) m_pos += m_moveStep;
    }
    ++m_stepCount;
}
