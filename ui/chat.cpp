/*
 * Hands out the registered chat, or a shared do-nothing object while none is set, so callers need
 * no null check.
 */
#include "ui/chat.h"

namespace {

Chat* s_chat = nullptr;

}  // namespace

Chat& GetChat() {
    static Chat nobody;
    return s_chat != nullptr ? *s_chat : nobody;
}

void SetChat(Chat* chat) { s_chat = chat; }

void Report(const std::string& text, TextColor color, ChatLineKind kind, const std::string& speaker) {
    GetChat().ShowLines();
    GetChat().AddLine(text, color, kind, speaker);
}
