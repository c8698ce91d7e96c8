// Simple jointed models: a wooden figure with all its motions, and the guild flag. The sample game shows them
// and tests animate them.
#pragma once

#include "core/granny_model_res.h"

// About 14 units high, standing on its origin and facing high z; it stands about of its own accord.
GrannyFile MakeFigure();
// The figure's skeleton with the one animation of a motion.
GrannyFile MakeFigureMotion(GrannyMotion motion);
// A pole along z, and as its second mesh the cloth that the game covers with the guild's emblem.
GrannyFile MakeGuildFlag();
