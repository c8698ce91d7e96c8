// Tells the player about a failure in a box.
#pragma once

#include <string>

// Shows one of the program's own texts, or the name of a file, and returns when the player closes the box.
// Both are Korean bytes (code page 949), whatever the service. Called on another thread than the main one,
// the text waits and the answer is 0.
int ErrorMsg(const std::string& text, const std::string& caption = "Error");
int ErrorNumber(int number);

// While one lives, the errors of its thread are kept from the player: for code that may do without what
// fails, or tells of it itself.
class HideErrors {
public:
    HideErrors();
    ~HideErrors();
    HideErrors(const HideErrors&) = delete;
    HideErrors& operator=(const HideErrors&) = delete;
    static bool IsActive();  // on this thread
};

// Shows what other threads left: the main thread calls this once a frame.
void ShowDeferredErrors();

// Takes the texts in place of the system's box, as tests do.
using ErrorBox = int (*)(const std::string& text);
void SetErrorBox(ErrorBox box);  // null: the system's box
