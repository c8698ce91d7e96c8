// What the server tells of a map ends with the stay there: on the next one it tells only what there is.
#pragma once

void ResetMapProperties();

bool AreRanksShown();  // of who fights there: in a duel, and where the rules ask for it
