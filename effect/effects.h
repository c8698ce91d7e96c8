// All effects of the game. Each family stands in a folder of its own.
#pragma once

void StartEffects();  // once, at the start of the program
