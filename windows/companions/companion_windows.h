// The windows of the player's pet, homunculus and mercenary, and what skills tell of monsters.
#pragma once

void RegisterCompanionWindows();
