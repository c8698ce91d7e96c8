// The numbered commands: what players type behind a "/", and what keys and buttons stand for.
#pragma once

#include "gamemode/handlers.h"

// A number that no subject has does nothing.
void ExecuteCommand(CGameMode& mode, int command, const ChatArguments& texts = {});
