/*
 * Runs the animation of a slot machine from the first turn until the window closes. `OnProcess` is
 * the clock: it calls `Step` when a frame's time is over, and deletes the window once the result
 * has been shown long enough. A click switches to the stopping animation and sends the request.
 * The response reaches `StopAt`, which sets the frame at which `Step` ends the animation.
 */
#include "windows/companions/slot_machine_wnd.h"

#include <string>

#include "core/act_res.h"
#include "core/res_mgr.h"
#include "core/spr_res.h"
#include "platform/clock.h"
#include "replay/replay_mgr.h"
#include "shell/mode_mgr.h"
#include "ui/mode_messages.h"
#include "ui/window_mgr.h"
#include "ui/window_requests.h"

namespace {

constexpr std::uint32_t kResultTime = 2000;  // How long the result is shown, in milliseconds.
constexpr UISlotMachineWnd::Kind kTaming{"SlotMachine", kModeTamePet, 15, 105, 7};
constexpr UISlotMachineWnd::Kind kCollecting{"collection_slotmachine", kModeCollect, 15, 200, -1};

}  // namespace

UIPetTamingDeceiveWnd::UIPetTamingDeceiveWnd() : UISlotMachineWnd(kTaming) {}
CUICollectionSystemWnd::CUICollectionSystemWnd() : UISlotMachineWnd(kCollecting) {}

// `m_kind` is a reference, so `kind` must outlive the window. The constants above do.
UISlotMachineWnd::UISlotMachineWnd(const Kind& kind)
    : m_kind(kind),
      m_sprite(GetResMgr()->Get<CSprRes>((std::string(kind.picture) + ".spr").c_str())),
      m_act(GetResMgr()->Get<CActRes>((std::string(kind.picture) + ".act").c_str())),
      m_lastTime(timeGetTime()) {}

void UISlotMachineWnd::OnRequest(RequestCall& call) {
    call.Answer(kStartSlotMachine, [this](int target) { m_target = target; });
    call.Answer(kStopSlotMachine, this, &UISlotMachineWnd::StopAt);
}

void UISlotMachineWnd::StopAt(int picture) {
    // Usually, the player's click has already started this animation. While a recording is played, clicks are
    // ignored, so the animation starts here.
    m_action = kStopping;
    m_resultFrame = picture;
    m_frame = 0;
    m_isStopped = false;
    m_lastTime = timeGetTime();
}

void UISlotMachineWnd::OnLBtnDown(int, int) {
    // Only one request is sent: clicks are ignored while it is waiting and after the result is
    // known.
    const bool isAnswered = m_resultFrame >= 0;
    if (isAnswered || m_request.IsWaiting() || GetReplayMgr().IsInPlayback()) return;
    m_action = kStopping;
    m_request.Begin();
    Ask(m_kind.request, m_target);
}

void UISlotMachineWnd::OnProcess() {
    // The subtraction is unsigned, so it stays correct when the clock wraps around to 0.
    const std::uint32_t passed = timeGetTime() - m_lastTime;
    if (m_isStopped) {
        if (passed > kResultTime) g_windowMgr.PostDelete(this);
    } else if (passed > (m_resultFrame < 0 ? m_kind.turningTime : m_kind.stoppingTime)) {
        Step();
    }
}

void UISlotMachineWnd::Step() {
    m_lastTime = timeGetTime();
    const bool isWaiting = m_action == kStopping && m_resultFrame < 0 && m_frame == m_kind.waitingFrame;
    if (isWaiting || m_act == nullptr) return;
    // The frame advances before it is compared. After `StopAt` has set it to 0, a result of 0 is
    // therefore reached only after a full round. While the result is -1, no frame matches it.
    m_frame = (m_frame + 1) % m_act->GetMotionCount(m_action);
    m_isStopped = m_frame == m_resultFrame;
    Invalidate();
}

void UISlotMachineWnd::OnDraw() {
    ClearAll(kTransparentFill);
    if (m_act == nullptr) return;
    for (const CSprClip& clip : m_act->GetMotion(m_action, m_frame).clips)
        DrawActorSprite(static_cast<float>(m_width) / 2, static_cast<float>(m_height) / 2, m_sprite, clip, 1);
}
