// The windows for the player's skills, and for questions that single skills ask.
#pragma once

void RegisterSkillWindows();
