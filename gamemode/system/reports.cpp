/*
 * Scrolls the chat to its last lines before adding one.
 */
#include "gamemode/system/reports.h"

#include "ui/chat.h"

void Report(const std::string& text, std::uint32_t color, ChatLineKind kind) {
    GetChat().ShowLines();
    GetChat().AddLine(text, color, kind);
}
