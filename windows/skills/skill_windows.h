// The windows for the player's skills, and for the questions that certain skills ask.
#pragma once

void RegisterSkillWindows();
