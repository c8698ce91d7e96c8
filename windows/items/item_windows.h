// The windows for the player's own items: inventory, storage, cart, equipment, and the details of an item.
#pragma once

void RegisterItemWindows();
