// Runs commands: those that players type after a "/", and those of keys and buttons.
#pragma once

#include "gamemode/handlers.h"

// Does nothing if no topic has this command.
void ExecuteCommand(CGameMode& mode, int command, const ChatArguments& texts = {});
