// Saves guild emblems from the server as files, so that they don't have to be requested again.
#pragma once

#include <cstdint>
#include <span>
#include <string>
#include <vector>

// Replaces older emblems of this guild.
void SaveEmblem(std::span<const std::uint8_t> emblem, int guildId, int version);
// Returns the bytes that the server has sent, or none if there is no such file.
std::vector<std::uint8_t> ReadEmblem(int guildId, int version);
void DeleteCachedEmblems();
// If the version is below 1, returns the file of a flag from the game's data.
std::string GetEmblemFileName(int guildId, int version);
