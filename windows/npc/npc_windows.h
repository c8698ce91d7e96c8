#pragma once

// People who talk, quests, books, and what single skills ask.
void RegisterNpcWindows();
