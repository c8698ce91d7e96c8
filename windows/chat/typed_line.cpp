/*
 * Decides what becomes of a line from a chat text box: it is refused, whispered, shown as an
 * emotion, or parsed into a command for the caller. SubmitCommandLine takes the shorter way for
 * ready-made lines and skips the language check and the history.
 */
#include "windows/chat/typed_line.h"

#include "core/service.h"
#include "render/texts/msg_strings.h"
#include "session/chat/chat_commands.h"
#include "session/chat/typed_texts.h"
#include "shell/mode_mgr.h"
#include "ui/chat.h"
#include "ui/controls/edit_ctrl.h"
#include "ui/focus.h"
#include "ui/mode_messages.h"
#include "ui/window_mgr.h"

bool RejectNonEnglishLine(const std::string& line) {
    if (g_serviceType != kEnglishService || IsAsciiText(line)) return false;
    Report(MsgStr(kTextOnlyEnglish), kRefusalColor);
    return true;
}

std::optional<TypedCommand> ProcessTypedLine(UIChatEditCtrl& entry, const std::string& partner) {
    const std::string line = entry.GetText();
    g_windowMgr.Focus().Set(&entry);
    if (line.empty()) return {};
    // The line was copied above, before the box is emptied. A line that is refused below is in the
    // history already.
    entry.AddHistory();
    if (RejectNonEnglishLine(line)) return {};
    if (!partner.empty() && !line.starts_with('/')) {
        Ask(kModeWhisper, partner, line, false);
        return {};
    }
    // With a partner, only lines that begin with "/" get this far.
    if (RequestEmotionByWord(line.c_str())) return {};
    return ParseChatCommand(line);
}

void SubmitCommand(const TypedCommand& command) { Ask(kModeCommand, command.number, command.arguments); }

void SubmitCommandLine(const std::string& line) {
    if (!RequestEmotionByWord(line.c_str())) SubmitCommand(ParseChatCommand(line));
}
