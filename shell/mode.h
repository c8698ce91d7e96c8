// The base class of the modes of the program: the login and the game. One mode runs at a time. It runs the
// frames, and answers the requests of all other parts of the program (see `Ask` in shell/mode_mgr.h).
#pragma once

#include <array>
#include <cstdint>
#include <span>
#include <string>

#include "render/text_color.h"
#include "shell/connection.h"
#include "shell/request.h"

// Requests that every mode answers. The numbers of the login mode's own requests begin at 10000.
inline constexpr Request<void> kModeQuit{2};  // Ends the mode and the program.
inline constexpr Request<void, std::string /*start of the file name*/> kModeScreenShot{68};

enum CursorAction : int {
    kCursorNormal = 0,
    kCursorClickable = 2,
};

// What a mode needs from the windows.
class ModeWindows {
public:
    virtual ~ModeWindows() = default;
    virtual bool IsModalOpen() const = 0;  // A mode doesn't change its state while a modal window is open.
    // Shows a text near a point, but always completely on the screen. There is only one such text at a time.
    virtual void ShowBalloonText(const std::string& text, int x, int y, TextColor color) = 0;
    virtual void HideBalloonText() = 0;
    // Call once per frame. Hides the text unless `ShowBalloonText` was called recently.
    virtual void UpdateBalloonText() = 0;
    virtual void AddChatLine(const std::string& text, TextColor color) = 0;
};
void SetModeWindows(ModeWindows* windows);  // Null if there are no windows.

class CMode {
public:
    CMode() = default;
    virtual ~CMode() = default;
    CMode(const CMode&) = delete;
    CMode& operator=(const CMode&) = delete;

    virtual int Run();  // Runs frames until `EndLoop` is called or the program ends.
    virtual void OnInit(const char* worldName) = 0;
    virtual void OnExit() {}
    virtual void OnUpdate() = 0;  // Runs one frame. An open modal window calls this, too.
    virtual void OnDraw(int) {}
    // Answers a request that another part of the program has sent with `Ask`.
    virtual void Answer(RequestCall& call);
    virtual void OnChangeState(int) {}

    int State() const { return m_state; }
    void SetNextState(int state) { m_nextState = state; }
    void EndLoop() { m_loop = false; }
    bool IsLooping() const { return m_loop; }

    void FadeOut();  // Fades out the music and the screen within 255 milliseconds.
    // Call once per frame. After a `FadeOut` of this mode or the previous one, fades the screen and the music
    // in again.
    void UpdateFade();
    void DrawCursor();
    void SetCursorAction(int action);
    void TakeScreenShot();  // Call this when the frame is drawn. Saves a screenshot if one was requested.

    void ShowBalloonText(const std::string& text, int x, int y, TextColor color = kWhite);
    void HideBalloonText();
    void UpdateBalloonText();

protected:
    void ApplyPendingState();

    // Copies the connection's next whole packet into `buffer` and returns it. Returns an empty span if there
    // is none, or if another mode is about to take over, because the remaining packets are for that mode.
    using PacketBuffer = std::array<std::uint8_t, CVexConnection::kMaxPacket>;
    std::span<const std::uint8_t> TakeNextPacket(PacketBuffer& buffer);

    int m_state = 0;
    int m_framesInState = 0;
    int m_nextState = -1;  // -1: none
    bool m_loop = true;
    bool m_connected = false;
    int m_cursorCenterX = 0, m_cursorCenterY = 0;
    bool m_screenShotRequested = false;
    std::string m_screenShotText;

private:
    void RequestScreenShot(const std::string& text);

    int m_cursorAction = kCursorNormal;
    std::uint32_t m_cursorStart = 0;
};
