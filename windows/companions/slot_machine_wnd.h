// Slot machines that show whether a monster is caught. A machine turns until the player clicks it. Then it
// asks the server, whose response contains the frame at which the machine stops. After that, the window
// closes by itself.
#pragma once

#include "core/res.h"
#include "session/pending_request.h"
#include "shell/request.h"
#include "ui/frame_window.h"

class CActRes;
class CSprRes;

class UISlotMachineWnd : public UIFrameWnd {
public:
    struct Kind {
        const char* picture;         // The name of the sprite.
        Request<void, int> request;  // Asks the server whether the monster is caught.
        // How long each frame is shown while the machine turns, and while it comes to a stop, in
        // milliseconds.
        std::uint32_t turningTime, stoppingTime;
        // The frame at which the machine waits for the server's response. If -1, it keeps turning.
        int waitingFrame;
    };
    explicit UISlotMachineWnd(const Kind& kind);

    void OnProcess() override;
    void OnDraw() override;
    void OnLBtnDown(int x, int y) override;
    void OnRequest(RequestCall& call) override;

private:
    enum Action { kTurning = 0, kStopping = 1 };
    void StopAt(int picture);
    void Step();  // Shows the next frame, unless the machine waits for the server's response.

    const Kind& m_kind;
    ResRef<CSprRes> m_sprite;
    ResRef<CActRes> m_act;
    int m_target = -1;
    Action m_action = kTurning;
    int m_frame = 0;
    int m_resultFrame = -1;  // -1 until the server has responded.
    PendingRequest<Repeat::IsFree> m_request;
    bool m_isStopped = false;
    // When the last frame began or the machine stopped, in milliseconds.
    std::uint32_t m_lastTime = 0;
};

class UIPetTamingDeceiveWnd : public UISlotMachineWnd {
public:
    UIPetTamingDeceiveWnd();
};

class CUICollectionSystemWnd : public UISlotMachineWnd {
public:
    CUICollectionSystemWnd();
};
