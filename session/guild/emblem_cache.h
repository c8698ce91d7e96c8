// Saves guild emblems from the server as files, so that they don't have to be requested again.
#pragma once

#include <cstdint>
#include <span>
#include <string>
#include <vector>

// Saves an emblem as a file, and deletes the files with older emblems of this guild.
void SaveEmblem(std::span<const std::uint8_t> emblem, int guildId, int version);
// Returns the bytes that the server has sent, or none if there is no such file.
std::vector<std::uint8_t> ReadEmblem(int guildId, int version);
void DeleteCachedEmblems();
// Returns the file of this version of the guild's emblem. Emblems with a version below 1 don't come from the
// server, but from the data files of the game.
std::string GetEmblemFileName(int guildId, int version);
