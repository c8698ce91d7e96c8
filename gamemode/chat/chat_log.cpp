/*
 * Chooses an unused file name when the log starts and appends lines to that file. An empty
 * `m_file` stands for no log.
 */
#include "gamemode/chat/chat_log.h"

#include "core/text_utils.h"
#include "platform/files.h"
#include "render/texts/text_encoding.h"
#include "session/account_rights.h"
#include "session/options.h"
#include "session/session.h"

ChatLog g_chatLog;

namespace {

constexpr char kFolder[] = "Chat";
constexpr int kMaxFiles = 1000;

std::string FindUnusedFileName() {
    if (!platform::FileOrFolderExists("Chat\\Chat.txt")) return "Chat\\Chat.txt";
    // Tries Chat001.txt to Chat999.txt. If all exist, the empty name leaves the log off.
    for (int i = 1; i < kMaxFiles; ++i) {
        std::string name = FormatString("Chat\\Chat%03d.txt", i);
        if (!platform::FileOrFolderExists(name)) return name;
    }
    return {};
}

}  // namespace

void ChatLog::Start() {
    // The right is checked first, so no folder is created for other accounts.
    if (!g_session.HasAccountRight(kAdminRight) || !platform::CreateFolder(kFolder)) return;
    m_file = FindUnusedFileName();
    // Create the file at once, so that another client doesn't choose the same name.
    if (!m_file.empty()) platform::WriteWholeFile(m_file, "");
}

void ChatLog::Append(std::string_view line) const {
    if (m_file.empty() || !g_session.m_options.savesChat) return;
    platform::AppendToFile(m_file, DecodeCharsetCodes(line) + "\r\n");
}
