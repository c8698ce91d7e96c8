// Guild emblems that the server sent, kept as files so that they need not be asked for again.
#pragma once

#include <cstdint>
#include <span>
#include <string>
#include <vector>

void SaveEmblem(std::span<const std::uint8_t> emblem, int guildId, int version);  // in place of older ones
std::vector<std::uint8_t> ReadEmblem(int guildId, int version);  // as the server sent it; empty: it didn't
void ForgetEmblems();
std::string GetEmblemFileName(int guildId, int version);  // below 1: of the flag that stands for the guild
