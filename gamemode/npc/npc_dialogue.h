#pragma once

// Ends the conversation with an NPC. The server is informed, because it would otherwise keep the player in
// the conversation forever.
void EndNpcDialogue();
