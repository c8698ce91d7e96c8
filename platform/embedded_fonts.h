// Fonts that belong to the game. Only this program can draw with them: they aren't installed in the system.
#pragma once

#include <string>
#include <string_view>

namespace platform {

// Loads an embedded font (".eot") from below the client folder. `Font` then knows it by the name `utf8Face`,
// whatever name the file gives it. Returns false if the file is missing or damaged.
bool AddEmbeddedFont(std::string_view name, const std::string& utf8Face);
void RemoveEmbeddedFonts();  // Delete all `Font` objects that use them before you call this.

}  // namespace platform
