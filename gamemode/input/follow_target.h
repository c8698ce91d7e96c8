// Lets the player follow another character until the player presses the mouse button. The player also
// continues to follow on the next map.
#pragma once

class CGameMode;

void BeginFollowing(int actorId);
void UpdateFollowing(CGameMode& mode);  // Call this once per frame.
void OnFollowingArrived();              // Call this when the player has finished a walk.
void StopFollowing();
int GetFollowedActor();  // Returns 0 if the player follows nobody.
