// Runs one mode at a time and starts the next when it ends.
#pragma once

#include <functional>
#include <memory>
#include <string>

#include "shell/mode.h"

class CGameMode;
class CLoginMode;

class CModeMgr {
public:
    enum Type { kLogin = 0, kGame = 1 };
    using Factory = std::function<std::unique_ptr<CMode>()>;

    // Sets the function that creates a mode. The layers that contain the modes call this.
    void SetFactory(Type type, Factory factory);
    bool CanRun(Type type) const { return m_factories[type] != nullptr; }

    // Runs one mode after the other. Returns when the program is to end.
    void Run(Type type, const char* worldName);

    // `Run` calls these before and after the frames of a mode. `Enter` returns false if there is no factory
    // for the mode.
    bool Enter(Type type, const char* worldName);
    void Leave();

    // Ends the current mode after the current frame. `Run` then starts the mode that is given here.
    void Switch(int type, const char* worldName);
    void Quit();

    CMode* GetCurrent() const { return m_current.get(); }
    bool HasGameMode() const { return m_current != nullptr && m_type == kGame; }
    bool HasLoginMode() const { return m_current != nullptr && m_type == kLogin; }
    // These return null if the current mode is of the other type. They are templates because only the higher
    // layers know the classes.
    template <typename Mode = CGameMode>
    Mode* GetGameMode() const {
        return HasGameMode() ? static_cast<Mode*>(m_current.get()) : nullptr;
    }
    template <typename Mode = CLoginMode>
    Mode* GetLoginMode() const {
        return HasLoginMode() ? static_cast<Mode*>(m_current.get()) : nullptr;
    }

    void Answer(RequestCall& call);  // Lets the current mode answer a request. `Ask` calls this.

private:
    Factory m_factories[2];
    std::unique_ptr<CMode> m_current;
    Type m_type = kLogin;
    Type m_nextType = kLogin;
    std::string m_worldName;
    bool m_running = false;
};

extern CModeMgr g_modeMgr;

// Sends a request to the current mode and returns the answer. If nobody answers, returns zero or an empty
// value.
template <typename Result, typename... Args>
Result Ask(Request<Result, Args...> request, std::type_identity_t<Args>... args) {
    RequestCall call(request, std::move(args)...);
    g_modeMgr.Answer(call);
    return call.ResultOf(request);
}

// Flags for the whole program.
extern bool g_quitRequested;    // The window was closed, so the program ends.
extern bool g_appActive;        // The window has the keyboard focus.
extern bool g_isWindowVisible;  // The window is neither minimised nor hidden, so it is worth drawing frames.
extern bool g_deviceLost;       // All windows of the game must be redrawn before the next frame.
extern int g_startState;        // The first state of the login mode.

// `PumpWindowMessages` handles all waiting events of the window, by calling the function that
// `SetMessagePump` has set. `SetMessagePump` returns the previous function.
using MessagePump = void (*)();
void PumpWindowMessages();
MessagePump SetMessagePump(MessagePump pump);
