// Registers the windows for the party, friends and the party search, and the questions of other players.
#pragma once

void RegisterPartyWindows();
