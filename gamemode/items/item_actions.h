// What the game remembers about the player's actions with items until the next request or response.
#pragma once

#include <array>
#include <cstdint>

#include "session/items/crafting_records.h"
#include "session/items/item_info.h"
#include "session/pending_request.h"

struct ItemActions {
    static constexpr std::uint32_t kPause = 2000;  // In milliseconds, between two requests of the same kind.

    // Call this when the server has answered. The next request needn't wait then.
    void AllowNextAction(std::uint32_t now) { lastActTime = now - kPause; }

    // The times begin with a value that allows a request at once, even if the clock has just started at 0.
    std::uint32_t lastActTime = 0u - kPause;  // When something was dropped or put on.
    std::uint32_t lastTakeOffTime = 0u - kPause;
    int cardIndex = 0;   // The card that will be put into another item.
    RepairEntry repair;  // The item that is being repaired.

    PendingRequest<Repeat::CostsPlayer> petMeal, homunculusMeal;

    // The materials of the last item that the player made. They have left the inventory already, whether or
    // not the server reports their removal. They come back if the item couldn't be made.
    std::array<ItemInfo, 3> usedUp;
    std::uint32_t madeTime = 0;  // When the server reported the result.
    PendingRequest<Repeat::CostsPlayer> making;
};

class CGameMode;
// Puts the materials back into the inventory if the server hasn't answered the request to make an item. Call
// this when the server has refused a skill, because that may be the skill that makes the item.
void ReturnUsedMaterials(CGameMode& mode);
// Call this once per frame. Puts the materials back if the server doesn't respond.
void CancelMakingAfterTimeout(CGameMode& mode);
