// Registers the windows for the player's pet, homunculus and mercenary, for the information about a monster,
// and for catching monsters.
#pragma once

void RegisterCompanionWindows();
