// The windows about the player's own items: the bag, the storage, the cart, what he wears, what an
// item is.
#pragma once

void RegisterItemWindows();
