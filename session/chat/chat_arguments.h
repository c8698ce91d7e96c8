// The arguments that the player has typed behind a command.
#pragma once

#include <array>
#include <string>

using ChatArguments = std::array<std::string, 3>;
