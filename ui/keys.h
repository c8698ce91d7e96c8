// Passes keys on: typed text goes to the text box with the focus, other keys to windows and hot keys.
#pragma once

enum class UIKey;
namespace platform {
struct Event;
}

// A key and the modifier that is held with it. Only one modifier is supported.
struct KeyCombo {
    enum Kind { kEscape, kIgnored, kModifierAlone, kNotBindable, kBindable };

    Kind kind = kIgnored;
    int key = 0, modifier = 0;

    bool operator==(const KeyCombo&) const = default;
};

class UIKeys {
public:
    void OnEvent(const platform::Event& event);  // Call this for every event of the program's window.
    void OnEnter();
    // Runs the function of a hot key by its number. For example, 102 opens or closes the inventory. Returns
    // false if no function has this number.
    static bool RunHotKeyBehavior(int behavior);

private:
    void OnKeyDown(int key);
    bool OnCommonKey(int key);
    bool OnWorldMapKey(int buttonId) const;
    static bool OnArrowKey(int key);
    bool OnHotKey(int key) const;  // Defined in hot_keys.cpp.
    static void OnEscape();        // Defined in escape.cpp.

    // Whether the next text event comes from a key that has already done something else.
    bool m_ignoresNextText = false;
    int m_heldKey = 0;  // The key that was pressed last, or 0 if it was released.
    // Whether the current event is the automatic repetition of a held key. Keys that open, close or confirm
    // something ignore it.
    bool m_isRepeated = false;
};

KeyCombo ReadKeyCombo(int key);
