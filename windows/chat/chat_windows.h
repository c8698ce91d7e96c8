// Registers the windows of the chat, and the chat itself (`SetChat`).
#pragma once

void RegisterChatWindows();
