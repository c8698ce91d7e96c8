// The whole client: what starts and ends it, in order.
#pragma once

#include <string>
#include <vector>

namespace platform {
class Window;
}

class CClient {
public:
    // Command line: "-t:TOKEN" (the launcher's login token), "/account:FILE" (in place of "clientinfo.xml"),
    // "pc". False when the client can't start; the player was told why.
    bool Start(const std::vector<std::string>& arguments);
    void Run();  // until the player quits
    void End();

    platform::Window* Window() const;  // null before `Start`

private:
    bool StartDevice();
    void StartWindows();
    void ChooseFirstState();

    bool m_isStarted = false;
    bool m_hasOptions = false;  // they were read: only then may they be saved
};

// The program's window and what happens in it (main_window.cpp).
bool CreateMainWindow(int width, int height, bool isFullScreen);
void DestroyMainWindow();
void KeepMainWindowPlace();  // in the options: the next start opens it there
platform::Window* GetMainWindow();
