// What all windows in which something changes hands have in common.
#pragma once

#include <cstdint>
#include <functional>
#include <string>

#include "session/session.h"
#include "shell/request.h"
#include "ui/drag_record.h"

class UIWindow;

inline constexpr int kMaxPieces = 30000;  // of one item in a deal

void EndDrag();
bool IsTrading();  // with another player: then no other deal takes anything

struct CountQuestion {
    int recordedAs;             // what recordings call it
    bool isOneAtLeast = false;  // 0 counts as one piece; else it ends the drag
};
// Takes what is dropped on the window: now, or as soon as the player has said how many pieces, which the
// dragged item has then. A window that has gone meanwhile takes nothing.
void AskCountIfNeeded(UIWindow& window, bool isAskedFor, CountQuestion question,
                      const std::function<void()>& take);
// The dragged item as the bag has it now, with as many pieces as are dragged at most. An empty record when it
// has gone: another may have got its index since.
ItemInfo FindDraggedItem(const ItemList& bag);
// Asks the server to bring it from there to another bag.
void MoveDraggedItem(const ItemList& from, Request<void, int, int> request);

// The ammunition that is worn can't be moved: the drag ends, and the player is told.
bool RefuseWornAmmunition();

void ReportRefusal(const std::string& text);  // in the chat, which comes to sight

// "1,200 Zeny", or "1500 -> 1,200 Zeny" where a skill of the player changes the price.
std::string GetPriceText(const ItemInfo& item, const std::string& currency);
std::string FormatMoney(std::int64_t amount);  // beyond the range of an int: its end
