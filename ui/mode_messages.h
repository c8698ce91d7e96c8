// What this floor posts to the game mode.
#pragma once

enum GameModeMessage : int {
    kModePublicChat = 6,
    kModeWhisper = 11,  // name
    kModeEndDrag = 18,
    kModeCommand = 42,  // number, three texts (ChatArguments*)
    kModePartyChat = 66,
    kModeGuildChat = 129,
};
