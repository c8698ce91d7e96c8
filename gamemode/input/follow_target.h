// Lets the player follow another character until the player presses the mouse button. It goes on after a
// change of the map.
#pragma once

class CGameMode;

void BeginFollowing(int actorId);
void UpdateFollowing(CGameMode& mode);  // Call this once per frame.
void OnFollowingArrived();              // Call this when the player has finished a walk.
void StopFollowing();
int GetFollowedActor();  // Returns 0 if the player follows nobody.
