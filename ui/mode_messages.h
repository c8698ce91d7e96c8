// What windows post to the game mode.
#pragma once

enum GameModeMessage : int {
    kModePublicChat = 6,
    kModeWhisper = 11,  // name
    kModeEndDrag = 18,
    kModeMenuChosen = 24,  // ordinal of the entry
    kModeRestart = 25,     // 0: at the save point, 1: back to the characters
    kModeCommand = 42,     // number, three texts (ChatArguments*)
    kModeEnterRoom = 45,   // chat room, password
    kModePartyChat = 66,
    kModeVisitShop = 84,  // owner
    kModeLeaveGame = 88,
    kModeGuildChat = 129,
    kModeRevive = 251,
    kModeVisitBuyingStore = 268,  // owner
};
