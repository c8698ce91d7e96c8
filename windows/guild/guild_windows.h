// Registers the pages of the guild's window, and the windows that ask for a reason.
#pragma once

void RegisterGuildWindows();
