// The player's skills, and what single ones ask.
#pragma once

void RegisterSkillWindows();
