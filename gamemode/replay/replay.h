// The stay on a map in recordings: how it gets in, and how it comes out again.
#pragma once

#include <cstdint>
#include <span>
#include <vector>

class CGameMode;

// ---- For the game mode
// Takes the place of the connection while a replay plays.
void PlayRecordedPackets(CGameMode& mode);
void UpdateReplay();  // once a frame, after its packets
// A packet leads to another place: the clock runs on, the windows of the replay go with the others.
void BeginReplayMapChange();
// The world is there: what was recorded of it fills it, or the recording goes on.
void RestoreRecordedWorld(CGameMode& mode);
void ReopenReplayWindows();
// Guilds' emblems (emblems.cpp).
void SelectEmblemSource();  // once a map, before anybody is there: the player's own, or those of the replay
void RecordEmblems();       // once a frame
// What the server tells and still holds when a recording begins (lasting_news.cpp).
void KeepStatePacket(std::span<const std::uint8_t> packet);
void ForgetStatePackets(bool leavesMap);  // else another place of it
void RecordStatePackets();

// ---- What a recording keeps of the map (world_state.cpp), by the numbers of its chunks
inline constexpr int kWorldChunks[] = {21, 17, 14, 15, 16, 22};
inline constexpr int kWindowsChunk = 18, kWindowSettingsChunk = 19;  // these two the window manager fills
std::vector<std::uint8_t> WriteWorldChunk(CGameMode& mode, int chunk);
void ReadWorldChunk(CGameMode& mode, int chunk, std::span<const std::uint8_t> bytes);
