// What runs at a time: the login or the game. A mode owns the frame loop; everything else asks the
// current one for what it needs: see `Ask`.
#pragma once

#include <array>
#include <cstdint>
#include <span>
#include <string>

#include "render/text_color.h"
#include "shell/connection.h"
#include "shell/request.h"

// What every mode answers. The login mode's own requests begin at 10000.
inline constexpr Request<void> kModeQuit{2};  // the program, too
inline constexpr Request<void, std::string /*leads the picture's file name*/> kModeScreenShot{68};

enum CursorAction : int {
    kCursorNormal = 0,
    kCursorClickable = 2,
};

// What a mode asks of the windows.
class ModeWindows {
public:
    virtual ~ModeWindows() = default;
    virtual bool IsModalOpen() const = 0;  // a pending state change waits for it
    // One floating text near a point, kept on the screen. Colour 0xAARRGGBB; -1 is white.
    virtual void ShowBalloonText(const std::string& text, int x, int y, TextColor color) = 0;
    virtual void HideBalloonText() = 0;
    virtual void UpdateBalloonText() = 0;  // once a frame: the text goes when nothing asked for it lately
    virtual void AddChatLine(const std::string& text, TextColor color) = 0;
};
void SetModeWindows(ModeWindows* windows);  // null: none are there

class CMode {
public:
    CMode() = default;
    virtual ~CMode() = default;
    CMode(const CMode&) = delete;
    CMode& operator=(const CMode&) = delete;

    virtual int Run();  // frames until the loop flag is cleared or the program ends
    virtual void OnInit(const char* worldName) = 0;
    virtual void OnExit() {}
    virtual void OnUpdate() = 0;  // one frame; a modal box runs it too
    virtual void OnDraw(int) {}
    virtual void Answer(RequestCall& call);  // see `Ask`
    virtual void OnChangeState(int) {}

    int State() const { return m_state; }
    void SetNextState(int state) { m_nextState = state; }
    void EndLoop() { m_loop = false; }
    bool IsLooping() const { return m_loop; }

    void FadeOut();  // music and screen, over 255 ms
    // Once a frame. After a `FadeOut`, of this mode or of the one before, it brings picture and music back.
    void UpdateFade();
    void DrawCursor();
    void SetCursorAction(int action);
    void TakeScreenShot();  // when one was asked for; after the frame was drawn

    void ShowBalloonText(const std::string& text, int x, int y, TextColor color = kWhite);
    void HideBalloonText();
    void UpdateBalloonText();

protected:
    void ApplyPendingState();

    // The connection's next whole packet, copied into `buffer`. Empty when none is there, and once another
    // mode is to take over: what follows is for that one.
    using PacketBuffer = std::array<std::uint8_t, CVexConnection::kMaxPacket>;
    std::span<const std::uint8_t> NextPacket(PacketBuffer& buffer);

    int m_state = 0;
    int m_framesInState = 0;
    int m_nextState = -1;  // -1: none
    bool m_loop = true;
    bool m_connected = false;
    int m_cursorCenterX = 0, m_cursorCenterY = 0;
    bool m_screenShotRequested = false;
    std::string m_screenShotText;

private:
    void AskForScreenShot(const std::string& text);

    int m_cursorAction = kCursorNormal;
    std::uint32_t m_cursorStart = 0;
};
