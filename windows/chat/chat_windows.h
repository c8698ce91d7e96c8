// The windows in which players talk.
#pragma once

void RegisterChatWindows();
