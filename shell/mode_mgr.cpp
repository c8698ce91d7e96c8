/*
 * Creates a mode through its factory, runs it until its loop ends, destroys it and goes on with
 * the type in `m_nextType`. `Switch` and `Quit` only set fields and ask the current mode to end
 * its loop, so the mode isn't destroyed while its own code still runs. If a mode ends without
 * either call, the same type starts again.
 */
#include "shell/mode_mgr.h"

#include <utility>

CModeMgr g_modeMgr;
bool g_quitRequested = false;
bool g_appActive = true;
bool g_isWindowVisible = true;
bool g_deviceLost = false;
int g_startState = 3;

namespace {
MessagePump g_pump = nullptr;
}

MessagePump SetMessagePump(MessagePump pump) { return std::exchange(g_pump, pump); }

void PumpWindowMessages() {
    if (g_pump != nullptr) g_pump();
}

void CModeMgr::SetFactory(Type type, Factory factory) { m_factories[type] = std::move(factory); }

void CModeMgr::Run(Type type, const char* worldName) {
    m_running = true;
    m_nextType = type;
    m_worldName = worldName;
    while (m_running && !g_quitRequested) {
        // A copy, because the new mode may already call `Switch` while it starts, and that overwrites
        // `m_worldName`.
        const std::string world = m_worldName;
        if (!Enter(m_nextType, world.c_str())) break;
        m_current->Run();
        Leave();
    }
}

bool CModeMgr::Enter(Type type, const char* worldName) {
    m_type = type;
    m_current = m_factories[type] ? m_factories[type]() : nullptr;
    // `m_current` is set before `OnInit`, so requests that the mode sends while it starts reach
    // the mode itself.
    if (m_current != nullptr) m_current->OnInit(worldName);
    return m_current != nullptr;
}

void CModeMgr::Leave() {
    m_current->OnExit();
    m_current.reset();
}

void CModeMgr::Switch(int type, const char* worldName) {
    // Each type other than `kGame` becomes `kLogin`, which keeps the index into `m_factories`
    // valid.
    m_nextType = type == kGame ? kGame : kLogin;
    m_worldName = worldName;
    if (m_current != nullptr) m_current->EndLoop();
}

void CModeMgr::Quit() {
    m_running = false;
    if (m_current != nullptr) m_current->EndLoop();
}

void CModeMgr::Answer(RequestCall& call) {
    if (m_current != nullptr) m_current->Answer(call);
}
