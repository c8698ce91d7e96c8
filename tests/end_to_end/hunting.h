// Finds and attacks monsters on the meadow of the sample game, where they move at random.
#pragma once

#include "sample/content_ids.h"

class CGameActor;

// Returns the nearest living monster of this job. On the way to another one, the player could meet aggressive
// monsters.
CGameActor* FindNearestMonster(int job, int otherThan = 0);
// Call this repeatedly until you have what you need, such as a dropped item. A single attack may fail: the
// hare can run away, or the player flinches after a hit.
void Hunt(int job);
