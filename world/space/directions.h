// The angles of the game and the ways between them. Each conversion stands here once.
//
// Seen on the map from above, north up:
//
//   quantity                              unit    zero                grows
//   facing (`m_rotation`)                 degree  south               counterclockwise: 90 east
//   direction in packets                  45      north               counterclockwise: 2 west, 4 south
//   direction of a sprite                 45      towards the viewer  clockwise: 2 left, 4 away, 6 right
//   camera longitude, `Matrix::RotateY`   degree  north               clockwise: 90 east
//   `VectorToAngle` of the effects        degree  east                counterclockwise: 90 north
//   camera latitude                       degree  level               always negative: -65 is steep
//   angle on the screen                   degree  -                   clockwise
//
// Models and effects turn about y by a yaw, which counts as the camera's longitude does. Models turn about
// y, x and z in this order, their volumes about x, y and z, the camera and the sun about x and y.
#pragma once

#include "world/space/cells.h"

float WrapAngle(float degrees);  // into 0 up to 360

// The facing of who looks from the first point to the second.
float GetAngle(float x0, float z0, float x1, float z1);
float FacingToYaw(float facing);  // the yaw that heads the same way

// Facing to the nearest direction of a packet, and back.
int AngleToDir8(float facing);
float Dir8ToAngle(int dir);

// The direction in which a sprite is drawn, 0 to 7. Monsters look in one until the next begins; `nearest` is
// for people, who turn to the next one halfway.
int GetSpriteDir(float facing, float longitude, bool nearest);
