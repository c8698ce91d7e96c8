// Registers the pages of the guild's window, and the windows that ask why the player leaves the guild or
// expels a member.
#pragma once

void RegisterGuildWindows();
