// The guild's window with its pages, and the questions for a reason.
#pragma once

void RegisterGuildWindows();
