#pragma once

// Ends what somebody says or asks. He hears of it, or he would hold the player for ever.
void EndNpcDialogue();
