/*
 * Sorts a typed line into whisper, emotion or command. `SendTypedLine` deals with the first two
 * itself and returns a value only for the rest, which the caller can give to `PostCommand`.
 */
#include "windows/social/typed_line.h"

#include "core/service.h"
#include "render/msg_strings.h"
#include "session/session.h"
#include "shell/mode_mgr.h"
#include "ui/edit_ctrl.h"
#include "ui/mode_messages.h"
#include "ui/window_mgr.h"

bool IsRefusedLine(const std::string& line) {
    constexpr std::uint32_t kRed = 0x0000ff;
    if (g_serviceType != 1 || CSession::IsAsciiText(line)) return false;
    g_windowMgr.AddChatLine(MsgStr(190), kRed);
    return true;
}

std::optional<TypedCommand> SendTypedLine(UIChatEditCtrl& entry, const std::string& partner) {
    const std::string line = entry.GetText();
    g_windowMgr.SetFocusEdit(&entry);
    if (line.empty()) return {};
    // Comes before the refusal, so that a refused line can be fetched back and corrected.
    entry.AddHistory();
    if (IsRefusedLine(line)) return {};
    if (!partner.empty() && !line.starts_with('/')) {
        g_windowMgr.SetChatInput(line);
        Ask(kModeWhisper, partner, false);
        return {};
    }
    if (g_session.ReqEmotionByMsgStr(line.c_str())) return {};
    TypedCommand command;
    const int rest = g_session.ParseChatCommand(line.c_str(), command.number, command.arguments);
    // For "/x hello" and a `rest` of 3, "hello" becomes the input; -1 leaves the input as it was.
    if (rest != -1) g_windowMgr.SetChatInput(line.substr(static_cast<std::size_t>(rest)));
    return command;
}

void PostCommand(const TypedCommand& command) { Ask(kModeCommand, command.number, command.arguments); }
