// Starts, runs and ends the whole program.
#pragma once

#include <string>
#include <vector>

namespace platform {
class Window;
}

class CClient {
public:
    // Takes the command line: "-t:TOKEN" (the launcher's login token), "/account:FILE" (the configuration
    // file, instead of "clientinfo.xml"), "pc" (a flag that is passed on to the account server), and "Replay"
    // to watch recordings. The path of a recording may follow "Replay". If the client can't start, tells the
    // player why and returns false.
    bool Start(const std::vector<std::string>& arguments);
    void Run();  // Returns when the player quits.
    void Shutdown();

    platform::Window* GetWindow() const;  // Returns null before `Start`.

private:
    bool StartDevice();
    void StartWindows();
    void SetUpModes();

    bool m_isStarted = false;
    bool m_hasOptions = false;  // Whether the options have been read. Until then they mustn't be saved.
};

// --- The program's window and its events (main_window.cpp)
bool CreateMainWindow(int width, int height, bool isFullScreen);
void DestroyMainWindow();
// Stores the window's position in the options. The next start opens the window there.
void SaveMainWindowPosition();
platform::Window* GetMainWindow();
