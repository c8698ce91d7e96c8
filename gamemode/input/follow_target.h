// The player walks after another one until he is told otherwise. He goes on doing so on the next map.
#pragma once

class CGameMode;

void BeginFollowing(int actorId);
void UpdateFollowing(CGameMode& mode);  // once a frame
void OnFollowingArrived();              // the player has come to where he went
void StopFollowing();
int GetFollowedActor();  // 0: nobody
