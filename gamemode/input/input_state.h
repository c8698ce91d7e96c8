// What the player's mouse has begun in the world.
#pragma once

#include <cstdint>
#include <cstdlib>
#include <optional>

#include "render/mouse.h"
#include "session/pending_request.h"
#include "world/space/cells.h"

// The shapes of the cursor over the world, beside those of `CursorAction`: actions of its sprite.
inline constexpr int kCursorTalk = 1;
inline constexpr int kCursorTurnCamera = 4;
inline constexpr int kCursorAttack = 5;
inline constexpr int kCursorPortal = 7;
inline constexpr int kCursorPickUp = 9;
inline constexpr int kCursorAim = 10;
inline constexpr int kCursorAimOnTarget = 11;  // over somebody whom the skill can hit

// What the next click is for: the player has chosen a skill, or an item that works like one.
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
    bool isAlwaysAllowed = false;  // even in a form that forbids skills

    bool IsOn() const { return kind != kNone; }
    bool AimsAtActor() const { return kind == kActor || kind == kActorOrSelf; }
};

// Those that an item starts, not a skill
enum TargetingItem : int {
    kTargetTaming = 10000,
    kTargetMarriage = 20000,
    kTargetAdoption = 20001,
    kTargetCollecting = 40000,
};

struct InputState {
    std::uint32_t pressedAt = 0;     // when the left button went down
    std::uint32_t lastStepTime = 0;  // when it last led the player somewhere
    std::optional<Cell> ledTo;       // where, since it went down
    int cursorX = 0, cursorY = 0;    // in the last frame
    int pressX = 0, pressY = 0;      // where the right button went down
    bool turnsCamera = false;        // that was in the world, and it is still down
    bool isCameraClick = false;      // that was no order, and the cursor has stayed there

    // The button that is down began no attack and gave no order: so it is on the next map, too.
    static inline bool walkHoldAllowed = true;
    PendingRequest<Repeat::IsFree>
        contact;  // a portal or the way out was asked for: no walks until the answer
    std::uint32_t lastWindowRefresh = 0, lastEmblemRequest = 0;
};

// The mouse and the keys of one frame. A box that a click opens runs frames of its own, so they are read
// once.
struct MouseFrame {
    int x = 0, y = 0;
    CMouse::ButtonState left = CMouse::kUp, right = CMouse::kUp;
    int wheel = 0;
    bool shift = false, ctrl = false, alt = false;

    // A hand that clicks trembles.
    bool IsAt(int pressX, int pressY) const {
        constexpr int kTremble = 3;  // pixels
        return std::abs(x - pressX) <= kTremble && std::abs(y - pressY) <= kTremble;
    }
    // The second press of a quick pair counts as any other.
    bool IsLeftPressed() const { return left == CMouse::kPressed || left == CMouse::kPressedAgain; }
    bool IsRightPressed() const { return right == CMouse::kPressed || right == CMouse::kPressedAgain; }
    bool IsPressed() const { return IsLeftPressed() || IsRightPressed(); }
};

// Who has taken the mouse so far in this frame.
enum MouseTaker : int {
    kTakenByNobody = 0,
    kTakenByOther = 1,         // a window, or what the cursor points at
    kTakenExceptForWalks = 2,  // something that leaves a walk free
};
