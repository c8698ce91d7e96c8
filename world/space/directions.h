// The angles of the game. All conversions between them are here.
//
// As seen on the map from above, with north at the top:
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
// The yaw, by which models and effects are turned about the y axis, is 0 for north and grows clockwise, like
// the camera's longitude.
//
// Several rotations have to be applied in this order:
//
//   models on the map            y, x, z
//   the volumes of these models  x, y, z
//   the camera and the sun       x, y
#pragma once

#include "world/space/cells.h"

// Converts any angle to the range from 0 to below 360.
float WrapAngle(float degrees);

// Returns the facing of an actor at the first point that looks at the second one.
float GetAngle(float x0, float z0, float x1, float z1);
// Converts a facing to the yaw that turns a model or an effect in the same direction.
float FacingToYaw(float facing);

// Convert a facing to the nearest of the eight directions (0 to 7) that packets contain, and back.
int AngleToDir8(float facing);
float Dir8ToAngle(int dir);

// Returns the direction in which a sprite is drawn, from 0 to 7. For people, set `nearest`: the sprite then
// shows the direction that is nearest to the facing. The sprites of monsters change only when the monster has
// turned all the way to the next direction.
int GetSpriteDir(float facing, float longitude, bool nearest);
