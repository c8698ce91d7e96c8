// What the player does with his items, as far as the next request depends on it.
#pragma once

#include <array>
#include <cstdint>

#include "session/items/item_info.h"
#include "session/items/workshop_records.h"
#include "session/pending_request.h"

struct ItemActions {
    static constexpr std::uint32_t kPause = 2000;  // milliseconds between requests of a kind

    // The server has answered: the next request needn't wait.
    void AllowNextAction(std::uint32_t now) { lastActTime = now - kPause; }

    // At first long enough ago, even right after the start of the program, where its clock begins.
    std::uint32_t lastActTime = 0u - kPause;      // something was dropped or put on
    std::uint32_t lastTakeOffTime = 0u - kPause;  // something was taken off
    int cardIndex = 0;                            // the card that is to be put into another item
    RepairEntry repair;                           // what is being repaired

    PendingRequest<Repeat::CostsPlayer> petMeal, homunculusMeal;

    // Pieces that went into the last thing he made. They have left the bag already, whether the server tells
    // of that or not, and come back when nothing came of it.
    std::array<ItemInfo, 3> usedUp;
    std::uint32_t madeTime = 0;  // when the server told of it
    PendingRequest<Repeat::CostsPlayer> making;
};

class CGameMode;
void ReturnUsedMaterials(CGameMode& mode);       // the server has refused to make it
void CancelMakingAfterTimeout(CGameMode& mode);  // once a frame: it may never answer
