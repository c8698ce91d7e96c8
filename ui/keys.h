// The keyboard among the windows: what is typed goes to the entry that has the focus, the rest to windows and
// hot keys.
#pragma once

enum class UIKey;
namespace platform {
struct Event;
}

// A key, and the one modifier that is held with it.
struct KeyCombo {
    enum Kind { kEscape, kIgnored, kModifierAlone, kNotBindable, kBindable };

    Kind kind = kIgnored;
    int key = 0, modifier = 0;

    bool operator==(const KeyCombo&) const = default;
};

class UIKeys {
public:
    void OnEvent(const platform::Event& event);  // every one of the program's window
    void OnEnter();
    static bool RunHotKeyBehavior(int behavior);  // false: no such behaviour

private:
    void OnKeyDown(int key);
    bool OnCommonKey(int key);
    bool OnWorldMapKey(int buttonId) const;
    static bool OnArrowKey(int key);
    bool OnHotKey(int key) const;  // hot_keys.cpp
    static void OnEscape();        // escape.cpp

    bool m_ignoresNextText = false;  // it belongs to a key that did something else
    int m_heldKey = 0;               // the one pressed last, until it is released
    bool m_isRepeated = false;       // the key goes on by itself: what opens, closes or confirms waits
};

KeyCombo ReadKeyCombo(int key);
