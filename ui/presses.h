// Decides which window, item or actor a quick series of presses is meant for, so that the player hits nothing
// by accident. Windows, the inventory and the world all ask this class, and so the rules and times are only
// here.
//
// A series consists of presses with the same button at the same position, each less than half a second after
// the one before.
//
// In the world:
// - All presses of a series are meant for the actor or item that the first one has hit, as long as it exists.
// - When it is gone, another monster, item or NPC at this position gets the next press at once.
// - The ground gets no press until half a second after the first press that found the target gone, even if
//   the player goes on pressing.
// - A window that has opened there meanwhile gets no press of the series.
// - After a skill was used on a target, the ground ignores presses for half a second, too.
//
// In windows:
// - Each press goes to the window under the cursor. If the window has closed, the world ignores presses for
//   half a second.
// - In the inventory, all presses of a series are meant for the item that the first one has hit.
// - The window for the materials of a product opens with its OK below the cursor. This OK does nothing in the
//   first half second, unless the player has already added a material.
//
// Questions from other players:
// - A question ignores everything in its first half second, and presses of a series that began elsewhere.
// - If a series began on a question, other windows ignore its presses for half a second. So the player
//   doesn't click what appears when the question is answered.
#pragma once

#include <cstdint>
#include <optional>
#include <string>

#include "ui/window_ref.h"

namespace platform {
enum class MouseButton;
}
struct ItemInfo;

class UIPresses {
public:
    // --- Functions for `UIMouse`

    enum Receiver { kNobody, kWindow, kWorld };

    void Update();  // Call this once per frame, before `RegisterPress`.
    // Decides who gets this press. `target` is the window under the cursor, or null for the world.
    Receiver RegisterPress(platform::MouseButton button, UIWindow* target);
    // Returns whether the last two presses were on the same window.
    bool IsOnSameWindow() const { return m_isOnSameWindow; }

    // --- Functions for windows, and for the keys that answer or close them (Enter and Escape)

    // Returns whether the window opened less than half a second ago.
    static bool IsJustOpened(const UIWindow& window);
    // Returns whether this is a question from another player that opened less than half a second ago, so that
    // the player can't have read it yet.
    static bool IsUnread(const UIWindow& question);
    // Returns whether a press in the inventory is meant for this item. It isn't if the series of presses
    // began on another item. Pass an empty item for a free cell.
    bool AcceptsPressOnItem(const ItemInfo& item);

    // --- Functions for clicks in the world. The target of a press is the actor or item that has reacted to
    // it. If none has reacted, the target is the ground.

    static constexpr int kGround = 0, kNothing = -1;

    // Returns what a press at this position is meant for now: the id of an actor, of an item, or of something
    // that a skill has put on the ground. Returns `kGround` for the ground. Returns `kNothing` if the earlier
    // presses don't decide it, for example because the last one was too long ago.
    int GetWorldTarget() const;
    void SetWorldTarget(int id);
    bool AcceptsPressOnGround();  // Returns false if the press was meant for something else.
    // The ground ignores presses for half a second. Call this after a skill was aimed.
    void BlockGroundBriefly() { m_series.targetGoneAt = m_time; }
    // Returns true at most once per half second for the same NPC, so that a quick series of clicks talks to
    // it only once.
    bool AcceptsPressOnNpc(int npc);
    // Ends the current series of quick presses (see the top of this file), so that the next press can hit
    // another target. Call this when the player begins to aim a skill.
    void EndSeries() { m_isCursorStill = false; }

private:
    struct Series {
        int id = kNothing;            // The target in the world.
        bool isAmongWindows = false;  // Whether the last press was on a window.
        // Whether the window of the last press was a question from another player.
        bool isForQuestion = false;
        UIRef<> window{};  // The window of the last press. Null if it was closed.
        // The index and name of the item in the inventory that the first press of the series has hit.
        std::optional<std::pair<int, std::string>> item{};
        // The time of the first press after the target had disappeared.
        std::optional<std::uint32_t> targetGoneAt{};
    };

    // Returns whether half a second has passed since the first press that found its target gone.
    bool HasPauseEnded();

    // The last press. `m_time` is the time of the system's event, which can't be compared with the clock.
    // `m_handledAt` is the time on the clock when the press was handled.
    platform::MouseButton m_button{};
    int m_x = 0, m_y = 0;
    std::uint32_t m_time = 0, m_handledAt = 0;
    bool m_isCursorStill = false;  // Whether the cursor hasn't moved since the last press.
    bool m_isOnSameWindow = false;

    Series m_series;
    int m_lastNpc = 0;
    std::uint32_t m_lastNpcTime = 0;
};
