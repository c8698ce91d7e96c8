// Runs commands: those that players type after a "/", and those of keys and buttons.
#pragma once

#include "gamemode/handlers.h"

// Does nothing if the command has no handler.
void ExecuteCommand(CGameMode& mode, int command, const ChatArguments& texts = {});
