// The windows about the player's own items: the bag, what he wears, what an item is.
#pragma once

void RegisterItemWindows();
