// Finds and attacks monsters on the meadow of the sample game, where they move at random.
#pragma once

#include "sample/content_ids.h"

class CGameActor;

// Returns the nearest living monster of the kind `job`, or null if there is none. Ignores the monster with
// the id `otherThan`. Attack the nearest monster, because the player could meet aggressive ones on a longer
// way.
CGameActor* FindNearestMonster(int job, int otherThan = 0);
// Attacks a monster of the kind `job`. Call this repeatedly until you have what you need, such as a dropped
// item. A single attack may fail: the hare can run away, or the player flinches after a hit.
void Hunt(int job);
