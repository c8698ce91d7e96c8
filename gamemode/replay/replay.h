// Recording and playing what happens on a map.
#pragma once

#include <cstdint>
#include <span>
#include <vector>

class CGameMode;

// --- For the game mode

// Plays the recorded packets that are due. Call this instead of polling the connection while a replay is
// played.
void PlayRecordedPackets(CGameMode& mode);
void UpdateReplay();  // Call this once per frame, after the frame's packets were handled.
// Call this when a packet moves the player to another map or place.
void BeginReplayMapChange();
// Call this when the map is loaded. If a playback begins, this restores the recorded state.
void RestoreRecordedWorld(CGameMode& mode);
void ReopenReplayWindows();

// --- Emblems of guilds (emblems.cpp)

// Selects the player's own emblems or those of the replay. Call this once per map, before any actor appears.
void SelectEmblemSource();
void RecordEmblems();  // Call this once per frame.

// --- Packets that are still valid when a recording begins (state_packets.cpp)

void KeepStatePacket(std::span<const std::uint8_t> packet);
// `leavesMap` is false if the player moves within the same map.
void ForgetStatePackets(bool leavesMap);
void RecordStatePackets();

// --- The state of the map in a recording (world_state.cpp). It consists of chunks with these numbers
inline constexpr int kWorldChunks[] = {21, 17, 14, 15, 16, 22};
// The window manager fills these two chunks.
inline constexpr int kWindowsChunk = 18, kWindowSettingsChunk = 19;
std::vector<std::uint8_t> WriteWorldChunk(CGameMode& mode, int chunk);
void ReadWorldChunk(CGameMode& mode, int chunk, std::span<const std::uint8_t> bytes);
