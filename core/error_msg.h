// Shows errors to the player in a message box.
#pragma once

#include <string>

// Shows an error message in a box, and returns when the player closes the box. Both arguments are in code
// page 949, like file names, even if the game's other texts have another code page. On other threads than the
// main one, returns 0 at once, and `ShowDeferredErrors` shows the message later.
int ErrorMsg(const std::string& text, const std::string& caption = "Error");
// Shows an error box that holds only this number.
int ErrorNumber(int number);

// While such an object exists, errors on its thread aren't shown. Use it where a failure doesn't matter, or
// where the caller reports it.
class HideErrors {
public:
    HideErrors();
    ~HideErrors();
    HideErrors(const HideErrors&) = delete;
    HideErrors& operator=(const HideErrors&) = delete;
    static bool IsActive();  // Returns whether errors are hidden on this thread.
};

// Shows the errors of other threads. The main thread calls this once per frame.
void ShowDeferredErrors();

// Receives the texts instead of the system's message box. Used by tests.
using ErrorBox = int (*)(const std::string& text);
void SetErrorBox(ErrorBox box);  // Null restores the system's message box.
