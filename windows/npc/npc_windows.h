#pragma once

// People who talk, quests and books.
void RegisterNpcWindows();
