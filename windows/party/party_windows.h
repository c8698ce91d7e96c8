// The windows of party, friends and party booking, and the questions of other players.
#pragma once

void RegisterPartyWindows();
