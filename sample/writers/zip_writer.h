// Writes ".zip" archives, such as the player's skins.
#pragma once

#include <string>
#include <vector>

struct ZipMember {
    std::string name{};  // with "/" between folders; one that ends with "/" is a folder
    std::string bytes{};
    bool isDeflated = true;
};
std::string WriteZip(const std::vector<ZipMember>& members);
