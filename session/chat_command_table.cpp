// The slash commands by their texts, and what the list of commands shows of them.
#include <algorithm>

#include "core/service.h"
#include "render/msg_strings.h"
#include "session/session.h"
#include "session/session_tables.h"
#include "session/tables/chat_command_words.h"

namespace {

constexpr int kPortugueseService = 12;

}  // namespace

// Clears each list before filling it, so calling this again leaves no duplicates.
void CSession::BuildChatCommandTable() {
    m_tables.m_chatCommands.clear();
    for (const ChatCommandWord& word : kChatCommandWords) {
        if (word.isNotOnServer3 && g_serverType == 3) continue;
        // A word without a fixed text takes it from the message table.
        m_tables.m_chatCommands.push_back({word.text ? word.text : MsgStr(word.message), word.number});
    }
    // FindChatCommand needs this order for its binary search. The stable sort keeps equal texts in
    // table order, so the first of them is the one found.
    std::ranges::stable_sort(m_tables.m_chatCommands, {}, &ChatCommand::text);

    m_tables.m_helpCmdList.clear();
    for (const HelpCommand& command : kHelpCommands)
        m_tables.m_helpCmdList.push_back({command.text, command.number});

    m_tables.m_altKeyTable.clear();
    m_tables.m_altKeyTexts.clear();
    // Fills both lists in step: the same index means the same key in each.
    for (const AltKeyLabels& row : kAltKeyLabels) {
        m_tables.m_altKeyTable.push_back(
            {g_serviceType == kPortugueseService ? row.portuguese : row.label, row.key});
        m_tables.m_altKeyTexts.push_back(std::string("Alt + ") + row.key);
    }
}

int CSession::FindChatCommand(std::string_view text) const {
    // Finds the first text that isn't less than the typed one, so it still has to be compared.
    // Upper and lower case differ here.
    const auto found = std::ranges::lower_bound(m_tables.m_chatCommands, text, {}, &ChatCommand::text);
    return found != m_tables.m_chatCommands.end() && found->text == text ? found->number : kUnknownCommand;
}
