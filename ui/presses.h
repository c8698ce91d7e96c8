// What the player's quick presses mean. Windows, the bag and the world ask here, and none of them knows how
// quick that is.
//
// Presses of one button in one place, each within half a second of the one before, are a series. They all
// mean what its first one hit, as long as that is there. Once it has gone
// - another monster, item or NPC takes the next press at once;
// - the ground takes none for half a second, and then the next one, however quickly he goes on;
// - a window that opened over the world, a question of another player and an item that slid into a cell of
//   the bag take none until he has paused for half a second.
// Among windows a press is for the one below the cursor otherwise. A press that aims a skill at the ground or
// at a friend is a whole series: what follows it as quickly takes that for gone.
//
// Nothing answers a question that its reader can't have read: neither keys nor presses in its first half a
// second, and no press where the cursor has rested since the last one meant something else, up to 2 seconds.
#pragma once

#include <cstdint>
#include <optional>
#include <string>

#include "ui/window.h"

namespace platform {
enum class MouseButton;
}

class UIPresses {
public:
    // --- For the mouse among the windows

    enum Taker { kNobody, kWindow, kWorld };

    void Follow();  // once a frame, before its presses
    // Who takes this one; `target` is what lies below the cursor, null the world.
    Taker Press(platform::MouseButton button, UIWindow* target);
    bool IsOnSameWindow() const { return m_isOnSameWindow; }  // the last press, as the one before it

    // --- For windows and keys

    bool IsUnread(const UIWindow& question) const;  // any other window has been read
    // Whether a press on the bag means the item below it; an empty record stands for a free cell.
    bool HitItem(const ItemInfo& item);

    // --- For the world. A press hits what takes it: who lets it pass to the ground isn't hit.

    static constexpr int kGround = 0, kNothing = -1;

    int GetMeant() const;  // by a press now: an actor, an item, a unit of a skill, or one of these
    void Hit(int id) { Set({.id = id}); }
    bool HitGround();       // false: the press meant something else
    bool MayTell(int npc);  // who answers each press hears of one in half a second
    void BeginAnew();       // the next press is the first of a series: he has chosen what it is for
    void Settle() { m_meaning.isOver = true; }  // what the series meant is done

private:
    struct Meaning {
        int id = kNothing;  // in the world
        bool isOver = false;
        bool isWindow = false;
        UIRef<> window{};                                   // null: it is closed
        std::optional<std::pair<int, std::string>> item{};  // of the bag: index and name
        std::optional<std::uint32_t> missedAt{};            // when a press first found it gone
    };

    bool IsSeries() const;
    bool MayAnswer(const UIWindow& question) const;
    bool PassesOn();  // to what lies behind that which has gone
    void Set(Meaning meaning);

    platform::MouseButton m_button{};
    int m_x = 0, m_y = 0;      // of the last press
    std::uint32_t m_time = 0;  // likewise
    bool m_rests = false;      // the cursor has stayed there
    bool m_isSeries = false;   // more may follow
    bool m_isOnSameWindow = false;
    bool m_meantQuestion = false;
    Meaning m_meaning;
    int m_toldNpc = 0;
    std::uint32_t m_toldAt = 0;
};
