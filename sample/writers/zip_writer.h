// Writes ".zip" archives, such as the player's skins.
#pragma once

#include <string>
#include <vector>

struct ZipMember {
    std::string name{};  // Folders are separated by "/". A name that ends with "/" is a folder.
    std::string bytes{};
    bool isDeflated = true;
};
std::string WriteZip(const std::vector<ZipMember>& members);
