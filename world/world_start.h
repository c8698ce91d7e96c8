// Connects the world with the floors below it: what they ask for is in place from then on.
#pragma once

void StartWorld();  // once, at the start of the program
