/*
 * Scrolls a chat history by the page keys, and saves it to a text file without overwriting an
 * older one.
 */
#include "windows/chat/chat_logs.h"

#include "core/text_utils.h"
#include "platform/files.h"
#include "render/texts/file_names.h"
#include "ui/chat.h"
#include "ui/controls/chat_list_box.h"

namespace {

std::string FindUnusedPath(const ChatLogKind& kind, const std::string& name) {
    const std::string base = std::string(kind.folder) + "\\" + kind.prefix + ToFileName(name);
    std::string path = base + ".txt";
    // The first try has no number. With the separator "_", a taken "name.txt" leads to
    // "name_001.txt", then "name_002.txt".
    for (int i = 1; platform::FileOrFolderExists(path); ++i)
        path = base + kind.separator + FormatString("%03d.txt", i);
    return path;
}

}  // namespace

void ScrollByPageKey(UIChatHisBox& box, UIKey key) {
    if (key == UIKey::PageUp) box.OnScroll({.steps = -1, .byPages = true});
    if (key == UIKey::PageDown) box.OnScroll({.steps = 1, .byPages = true});
}

void SaveChatLog(const UIChatHisBox& box, const ChatLogKind& kind, const std::string& name) {
    const std::string path = FindUnusedPath(kind, name);
    // If the folder can't be created, `&&` skips the save and the failure is reported.
    const bool isSaved = platform::CreateFolder(kind.folder) &&
                         (kind.hasDigest ? box.SaveToFileWithHash(path) : box.SaveToFile(path));
    // `path` doesn't contain the client's folder, which is added for the message only.
    const std::string folder = platform::NameFromUtf8(platform::ClientFolder());
    Report(FileNameToText(folder + "\\" + path) + (isSaved ? " is Saved." : " could not be saved."),
           isSaved ? kGreen : kRefusalColor);
}
