// Lets the processor draw the game if the graphics card can't.
#pragma once

#include <string>
#include <vector>

namespace platform {

// Call this when the program starts, with its command line, to allow `RestartWithSoftwareDriver`.
void AllowSoftwareDriver(const std::vector<std::string>& options);

// Call this if the graphics driver lacks OpenGL 3.3. Starts the program anew with the driver that draws on
// the processor, because a running program keeps its driver. Does nothing if that isn't allowed, or if the
// program uses this driver already.
void RestartWithSoftwareDriver();

// Call this before starting another program that draws, so that it uses the graphics card again.
void ForgetSoftwareDriver();

}  // namespace platform
