// The drop-down list of the interface's skins. The choice comes back to the window of the owner's id by
// `kUIComboBoxSelected`, which hands it on to `ChooseSkin`.
#pragma once

void OpenSkinList(int ownerId, int x, int y);  // on the screen
void ChooseSkin(int row);
