// What the player is doing in the world with the mouse, and which target they are choosing.
#pragma once

#include <cstdint>
#include <cstdlib>
#include <optional>

#include "render/mouse.h"
#include "session/pending_request.h"
#include "world/space/cells.h"

// Shapes of the cursor over the world, in addition to those of `CursorAction`. Each number selects an
// animation in the cursor's sprite file.
inline constexpr int kCursorTalk = 1;
inline constexpr int kCursorTurnCamera = 4;
inline constexpr int kCursorAttack = 5;
inline constexpr int kCursorPortal = 7;
inline constexpr int kCursorPickUp = 9;
inline constexpr int kCursorAim = 10;
inline constexpr int kCursorAimOnTarget = 11;  // Over an actor that the skill can hit.

// The target that the player has to click next, after choosing a skill or an item that works like one.
struct TargetMode {
    enum Kind {
        kNone = 0,
        kCell = 1,
        kActor = 2,
        kNothing = 3,
        kActorOrSelf = 4,
        kSkillUnit = 5,
    };
    Kind kind = kNone;
    int skillId = 0;
    int range = 0;
    int level = 0;
    int highestLevel = 0;
    // Whether the skill may be used even while the player's character is transformed, which forbids other
    // skills.
    bool isAlwaysAllowed = false;

    bool IsOn() const { return kind != kNone; }
    bool AimsAtActor() const { return kind == kActor || kind == kActorOrSelf; }
};

// Values of `skillId` for targets that don't belong to a skill.
enum TargetingItem : int {
    kTargetTaming = 10000,
    kTargetMarriage = 20000,
    kTargetAdoption = 20001,
    kTargetCollecting = 40000,
};

struct InputState {
    std::uint32_t pressedAt = 0;          // When the left button was pressed.
    std::uint32_t lastStepTime = 0;       // When the left button last made the player walk.
    std::optional<Cell> lastDestination;  // The last destination since the left button was pressed.
    int cursorX = 0, cursorY = 0;         // In the last frame.
    int pressX = 0, pressY = 0;           // Where the right button was pressed.
    bool turnsCamera = false;  // Whether the right button was pressed in the world and is still held.
    // Whether the right button was last pressed without Alt, and the cursor hasn't moved since. Then a second
    // press resets the camera.
    bool isCameraClick = false;

    // Whether the player walks while the left button is held. False if the press began an attack or gave an
    // order. Static, because the button may still be held on the next map.
    static inline bool walkHoldAllowed = true;
    // Begins when the connection is lost. For the next five seconds, clicks on the ground don't make the
    // player walk.
    PendingRequest<Repeat::IsFree> walkBlock;
    std::uint32_t lastWindowRefresh = 0, lastEmblemRequest = 0;
};

// The state of the mouse and the modifier keys at the beginning of a frame. Use this instead of `g_mouse`
// while you handle a click: the click may open a modal box, and `g_mouse` changes while that box is open.
struct MouseFrame {
    int x = 0, y = 0;
    CMouse::ButtonState left = CMouse::kUp, right = CMouse::kUp;
    int wheel = 0;  // How far the wheel was turned, in notches. Positive away from the player.
    bool shift = false, ctrl = false, alt = false;

    // Allows for small movements of the hand during a click.
    bool IsAt(int pressX, int pressY) const {
        constexpr int kClickTolerance = 3;  // In pixels.
        return std::abs(x - pressX) <= kClickTolerance && std::abs(y - pressY) <= kClickTolerance;
    }
    // The second press of a double click counts as a press, too.
    bool IsLeftPressed() const { return left == CMouse::kPressed || left == CMouse::kPressedAgain; }
    bool IsRightPressed() const { return right == CMouse::kPressed || right == CMouse::kPressedAgain; }
    bool IsPressed() const { return IsLeftPressed() || IsRightPressed(); }
};

// Whether a window or an object has already used the mouse in this frame.
enum MouseUse : int {
    kMouseUnused = 0,
    kMouseUsed = 1,                // By a window, or by the object under the cursor.
    kMouseUsedExceptForWalks = 2,  // By an object that doesn't keep the player from walking.
};
