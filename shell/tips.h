// The tips of the service: what a newcomer should know, one a start.
#pragma once

#include <string>
#include <vector>

using Tip = std::vector<std::string>;  // its lines

// Read from "tips.txt" when they are first asked for: a blank line stands between two. Empty: there are none.
const std::vector<Tip>& GetTips();

// Whether one is shown on the first map of each run; the settings keep it.
bool AreTipsShown();
void SetTipsShown(bool shows);
