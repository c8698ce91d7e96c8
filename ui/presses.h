// What the player's quick presses mean. Windows, the bag and the world ask here, and none of them knows how
// quick that is.
//
// Presses of one button in one place, each within half a second of the one before, are a series. Once
// something in the world has taken one, they all mean that, as long as it is there. After that
// - another monster, item or NPC takes the next press at once;
// - the ground takes none for half a second, and then the next one, however quickly he goes on;
// - no window that has opened there meanwhile takes any.
// Where a skill has been aimed, the ground takes none for half a second either.
//
// Among windows each press is for the one below the cursor, and where none is left, the world takes none for
// half a second. In the bag a series means the item that its first press found. Another player's question is
// answered by no press of a series that began elsewhere, and by nothing in its first half a second. A series
// that began on it means nothing else for half a second: until then, what comes up once the question is
// answered isn't pressed.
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
    // --- For the mouse among the windows

    enum Receiver { kNobody, kWindow, kWorld };

    void Update();  // once a frame, before its presses
    // Who takes this one; `target` is what lies below the cursor, null the world.
    Receiver RegisterPress(platform::MouseButton button, UIWindow* target);
    bool IsOnSameWindow() const { return m_isOnSameWindow; }  // the last press, as the one before it

    // --- For windows and keys

    static bool IsJustOpened(const UIWindow& window);  // in its first half a second
    static bool IsUnread(const UIWindow& question);    // any other window has been read
    // Whether a press on the bag means the item below it; an empty record stands for a free cell.
    bool AcceptsPressOnItem(const ItemInfo& item);

    // --- For the world. A press hits what takes it: who lets it pass to the ground isn't hit.

    static constexpr int kGround = 0, kNothing = -1;

    int GetWorldTarget() const;  // by a press now: an actor, an item, a unit of a skill, or one of these
    void SetWorldTarget(int id);
    bool AcceptsPressOnGround();  // false: the press meant something else
    // For half a second: a skill was aimed there.
    void BlockGroundBriefly() { m_series.missedAt = m_time; }
    bool AcceptsPressOnNpc(int npc);  // who answers each press hears of one in half a second
    void StartNewSeries() {
        m_rests = false;
    }  // the next press is the first of a series: he has chosen its aim

private:
    struct Series {
        int id = kNothing;                                  // what it means in the world
        bool isAmongWindows = false;                        // one of them took its last press
        bool isForQuestion = false;                         // of another player
        UIRef<> window{};                                   // null: it is closed
        std::optional<std::pair<int, std::string>> item{};  // of the bag: index and name
        std::optional<std::uint32_t> missedAt{};            // when a press first found nothing left
    };

    bool HasPauseEnded();  // to what lies behind that which has gone

    // Of the last press. When the button went down is the event's own time, which is no time of the clock.
    platform::MouseButton m_button{};
    int m_x = 0, m_y = 0;
    std::uint32_t m_time = 0, m_readAt = 0;
    bool m_rests = false;  // the cursor has stayed there
    bool m_isOnSameWindow = false;

    Series m_series;
    int m_toldNpc = 0;
    std::uint32_t m_toldAt = 0;
};
