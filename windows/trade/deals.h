// Shared by all windows in which items are traded, or moved from one list to another.
#pragma once

#include <cstdint>
#include <functional>
#include <string>

#include "session/session.h"
#include "shell/request.h"
#include "ui/drag_record.h"

class UIWindow;

inline constexpr int kMaxPieces = 30000;  // The maximum number of pieces of one item in a deal.

void EndDrag();
// Returns whether a trade with another player is open. Meanwhile, other windows don't accept any items.
bool IsExchangeOpen();

struct CountQuestion {
    int recordedAs;             // How recordings identify this question.
    bool isOneAtLeast = false;  // If true, 0 counts as one piece. Otherwise, 0 cancels the drag.
};
// Call this when something was dropped on the window. `take` is the function that accepts the dropped item.
// If `isAskedFor` is true, the player first enters the number of pieces, which is stored in `g_drag`. `take`
// isn't called if the player cancels, or if the window is closed meanwhile. `isAskedFor` must not depend on
// keys that are held, because recordings don't contain them.
void AskCountIfNeeded(UIWindow& window, bool isAskedFor, CountQuestion question,
                      const std::function<void()>& take);
// Returns the dragged item as it is in `bag` now, with at most as many pieces as are dragged. Returns an
// empty record if the item has gone, even if another item has its index now.
ItemInfo FindDraggedItem(const ItemList& bag);
// Asks the server to move the dragged item out of this list. `request` determines where the item goes.
void MoveDraggedItem(const ItemList& from, Request<void, int, int> request);

// Worn ammunition can't be moved. If the player is dragging it, this ends the drag, tells the player why, and
// returns true.
bool RefuseWornAmmunition();

// Shows the text in the chat, and shows the chat's lines again if the player has hidden them.
void ReportRefusal(const std::string& text);

// Returns "1,200 Zeny", or "1500 -> 1,200 Zeny" if a skill of the player changes the price.
std::string GetPriceText(const ItemInfo& item, const std::string& currency);
std::string FormatMoney(std::int64_t amount);  // Clamps the amount to the range of an int.
