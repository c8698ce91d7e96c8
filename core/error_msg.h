// Tells the player about a failure in a box captioned "Error".
#pragma once

#include <string>

// Shows the text (in the service's code page) and returns when the player closes the box. Called on another
// thread than the main one, or while `DeferErrors` holds, the text waits and the answer is 0.
int ErrorMsg(const std::string& text);
int ErrorNumber(int number);

// While one lives on this thread, its errors wait: for code that holds a lock. On the main thread its end
// shows them.
class DeferErrors {
public:
    DeferErrors();
    ~DeferErrors();
    DeferErrors(const DeferErrors&) = delete;
    DeferErrors& operator=(const DeferErrors&) = delete;
};

// Shows what other threads left: the main thread calls this once a frame.
void ShowDeferredErrors();

// What shows the box: the shell puts its own here once it has a window, and a test collects the texts.
using ErrorBox = int (*)(const std::string& text);
void SetErrorBox(ErrorBox box);  // null: the system's box
