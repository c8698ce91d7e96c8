/*
 * Finds the camera-relative direction with `Get8DirRound`, passing false for its flag.
 */
#include "world/objects/game_object.h"

#include "world/view/view.h"

int CGameObject::Get8Dir(float facing) const { return Get8DirRound(facing, false); }
