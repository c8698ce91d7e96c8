// The tips of the regional edition for new players. One of them is shown each time the game starts.
#pragma once

#include <string>
#include <vector>

using Tip = std::vector<std::string>;  // The lines of the tip.

// Reads "tips.txt" at the first call. Blank lines separate the tips. The result is empty if there are none.
const std::vector<Tip>& GetTips();

// Whether a tip is shown on the first map after each start. Stored in the player's settings.
bool AreTipsShown();
void SetTipsShown(bool shows);
