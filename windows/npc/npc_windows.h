#pragma once

// Registers the windows for dialogues with NPCs, quests and books.
void RegisterNpcWindows();
