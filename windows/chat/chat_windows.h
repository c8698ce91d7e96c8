// Registers the windows of the chat. Also calls `SetChat`, so that the lower layers can use the chat through
// `GetChat`.
#pragma once

void RegisterChatWindows();
