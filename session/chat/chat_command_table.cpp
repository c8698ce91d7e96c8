// Builds the tables of slash commands: one to find a typed command, and those for the window that lists
// commands.
#include <algorithm>

#include "core/service.h"
#include "render/texts/msg_strings.h"
#include "session/session.h"
#include "session/session_tables.h"
#include "session/tables/chat_command_words.h"

// Clears each list before filling it, so that a repeated call doesn't duplicate entries. The
// server type, service type and message texts must be set before.
void BuildChatCommandTable() {
    SessionTables& tables = g_session.m_tables;
    tables.chatCommands.clear();
    for (const ChatCommandWord& word : kChatCommandWords) {
        if (word.isNotInternational && g_serverType == kInternationalServer) continue;
        tables.chatCommands.push_back({word.word ? word.word : MsgStr(word.text), word.number});
    }
    // `FindChatCommand` needs this order for its binary search. Because the sort is stable, the
    // earlier entry in `kChatCommandWords` wins if two have the same text.
    std::ranges::stable_sort(tables.chatCommands, {}, &ChatCommand::text);

    tables.helpCmdList.clear();
    for (const HelpCommand& command : kHelpCommands)
        tables.helpCmdList.push_back({command.text, command.number});

    tables.altKeyTable.clear();
    tables.altKeyTexts.clear();
    for (const AltKeyLabels& row : kAltKeyLabels) {
        tables.altKeyTable.push_back(
            {g_serviceType == kPortugueseService ? row.portuguese : row.label, row.key});
        tables.altKeyTexts.push_back(std::string("Alt + ") + row.key);
    }
}

int FindChatCommand(std::string_view text) {
    const SessionTables& tables = g_session.m_tables;
    // Finds the first entry that isn't less than the text, which may be a different command, so
    // the text is compared again below.
    const auto found = std::ranges::lower_bound(tables.chatCommands, text, {}, &ChatCommand::text);
    return found != tables.chatCommands.end() && found->text == text ? found->number : kUnknownCommand;
}
