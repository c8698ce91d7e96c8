// Machines that decide whether a monster is caught. They turn until the player presses them, which asks the
// server; its answer tells the picture on which they stop, and then they go by themselves. The mode gives
// them `kUISetAnswer`: 0 with the monster, else the picture.
#pragma once

#include "core/res.h"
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
    std::intptr_t SendMsg(UIWindow* sender, int message, std::intptr_t a = 0, std::intptr_t b = 0,
                          std::intptr_t c = 0, std::intptr_t d = 0) override;

private:
    enum Action { kTurning = 0, kStopping = 1 };
    void Step();

    const Kind& m_kind;
    ResRef<CSprRes> m_sprite;
    ResRef<CActRes> m_act;
    int m_target = -1;
    int m_action = kTurning;
    int m_frame = 0;
    int m_resultFrame = -1;  // -1: the server hasn't answered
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
