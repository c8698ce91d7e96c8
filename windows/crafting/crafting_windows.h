#pragma once

// Registers the windows to identify, repair, refine and make items, and to insert cards into them.
void RegisterCraftingWindows();
