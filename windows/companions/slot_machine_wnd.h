// Machines that decide whether a monster is caught. They turn until the player presses them, which asks the
// server; its answer tells the picture on which they stop, and then they go by themselves.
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
        const char* picture;                  // sprite
        Request<void, int> request;           // asks whether it is caught
        std::uint32_t turningTime, slowTime;  // milliseconds a picture
        int waitsAt;                          // the picture on which it waits for the answer; -1: it turns on
    };
    explicit UISlotMachineWnd(const Kind& kind);

    void OnProcess() override;
    void OnDraw() override;
    void OnLBtnDown(int x, int y) override;
    void OnRequest(RequestCall& call) override;

private:
    enum Action { kTurning = 0, kStopping = 1 };
    void StopAt(int picture);
    void Step();

    const Kind& m_kind;
    ResRef<CSprRes> m_sprite;
    ResRef<CActRes> m_act;
    int m_target = -1;
    Action m_action = kTurning;
    int m_frame = 0;
    int m_resultFrame = -1;  // -1: the server hasn't answered
    PendingRequest<Repeat::IsFree> m_request;
    bool m_isStopped = false;
    std::uint32_t m_lastTime = 0;  // of the last step
};

class UIPetTamingDeceiveWnd : public UISlotMachineWnd {
public:
    UIPetTamingDeceiveWnd();
};

class CUICollectionSystemWnd : public UISlotMachineWnd {
public:
    CUICollectionSystemWnd();
};
