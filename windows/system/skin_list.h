// The drop-down list of the interface's skins.
#pragma once

void OpenSkinList(int x, int y);  // Opens the list at this position on the screen.
