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

    // What creates a mode of that type: the floors that hold the modes put it here.
    void SetFactory(Type type, Factory factory);
    bool CanRun(Type type) const { return m_factories[type] != nullptr; }

    // Runs modes until one quits. Returns when the program is to end.
    void Run(Type type, const char* worldName);

    // What `Run` does around the frames of each mode. False: nothing creates such a mode.
    bool Enter(Type type, const char* worldName);
    void Leave();

    // Ends the current mode after its frame and names the next one.
    void Switch(int type, const char* worldName);
    void Quit();

    CMode* GetCurrent() const { return m_current.get(); }
    bool HasGameMode() const { return m_current != nullptr && m_type == kGame; }
    bool HasLoginMode() const { return m_current != nullptr && m_type == kLogin; }
    // Null while the other mode runs. (Templates, since only the floors above know the classes.)
    template <typename Mode = CGameMode>
    Mode* GetGameMode() const {
        return HasGameMode() ? static_cast<Mode*>(m_current.get()) : nullptr;
    }
    template <typename Mode = CLoginMode>
    Mode* GetLoginMode() const {
        return HasLoginMode() ? static_cast<Mode*>(m_current.get()) : nullptr;
    }

    void Answer(RequestCall& call);  // by the current mode: see `Ask`

private:
    Factory m_factories[2];
    std::unique_ptr<CMode> m_current;
    Type m_type = kLogin;
    Type m_nextType = kLogin;
    std::string m_worldName;
    bool m_running = false;
};

extern CModeMgr g_modeMgr;

// Asks the current mode. The result is its type's zero when nobody answers.
template <typename Result, typename... Args>
Result Ask(Request<Result, Args...> request, std::type_identity_t<Args>... args) {
    RequestCall call(request, std::move(args)...);
    g_modeMgr.Answer(call);
    return call.ResultOf(request);
}

// Process flags.
extern bool g_quitRequested;  // the window asks to end the program
extern bool g_appActive;      // the window has the keyboard
extern bool g_windowSeen;     // it is neither minimised nor hidden: pictures are worth drawing
extern bool g_deviceLost;     // surfaces must be restored before the next picture
extern int g_startState;      // the login mode's first state

// Handles all waiting events of the window. The client sets what does it; the former pump is given back.
using MessagePump = void (*)();
void PumpWindowMessages();
MessagePump SetMessagePump(MessagePump pump);
