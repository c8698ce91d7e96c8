// Simple jointed 3D models: a wooden figure with all its motions, and the flag of guilds. The sample game
// shows them, and tests animate them.
#pragma once

#include "core/granny_model_res.h"

// Returns a figure that is about 14 units high. It stands on the origin and looks along the z axis. The file
// also contains the motion for standing.
GrannyFile MakeFigure();
// Returns the skeleton of the figure, with only the animation of this motion.
GrannyFile MakeFigureMotion(GrannyMotion motion);
// Returns a flag. Its pole stands along the z axis. Its second mesh is the cloth, which the game covers with
// the guild's emblem.
GrannyFile MakeGuildFlag();
