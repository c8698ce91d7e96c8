// Monsters of the sample's meadow, which go where they like, and how a player in a journey hunts them.
#pragma once

#include "sample/content_ids.h"

class CGameActor;

// The nearest that is alive: on the way to another he might meet what attacks by itself.
CGameActor* FindNearestMonster(int job, int otherThan = 0);
// To be called again and again, until what is hunted for is there: a hare may run away, a blow may come to
// nothing while the player flinches.
void Hunt(int job);
