// Fonts of the game's own: this program draws with them, the system doesn't know them.
#pragma once

#include <string>
#include <string_view>

namespace platform {

// Takes an embedded font (".eot") below the client folder. A `Font` then finds it by `utf8Face`, whatever it
// calls itself. False when the file is missing or damaged.
bool AddEmbeddedFont(std::string_view name, const std::string& utf8Face);
void RemoveEmbeddedFonts();  // no `Font` may draw with them any more

}  // namespace platform
