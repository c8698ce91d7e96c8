// Sets the functions of the world that lower layers call.
#pragma once

void RegisterWorldCallbacks();  // Call this once, when the program starts.
