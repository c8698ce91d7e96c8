/*
 * Exchanges messages with the process that runs a script. `Start` comes first and sends the names
 * and texts of the scripts. Each `SendRequest` is then followed by `TakeResponse`, which doesn't
 * block outside tests, or by `WaitForResponse`. Both leave it to `Read` to clear the pending
 * request and to turn a message, or the lack of one, into a response.
 */
#include "core/player_script.h"

#include "core/process_message.h"
#include "core/text_utils.h"
#include "platform/clock.h"
#include "platform/files.h"

namespace {

constexpr char kProgram[] = "player_scripts";
constexpr std::uint32_t kTimeout = 10000;  // The longest wait for a response, in milliseconds.

// The scripts of a folder and its subfolders, with their names relative to the client folder. Files beyond
// the limits for size and number are left out.
class ScriptFiles {
public:
    void AddFolder(const std::string& folder) {
        for (const platform::FolderEntry& entry : platform::ListFolder(folder + "\\*")) {
            const std::string name = folder + '/' + entry.name;
            // Folders count too, and the count is shared by the whole recursion: once the limit is
            // passed, the outer calls also stop at their next entry.
            if (++m_entries > kMostEntries) return;
            if (entry.isFolder)
                AddFolder(name);
            else if (m_size + entry.size <= kLargestFolder)
                AddFile(name);
        }
    }
    void AddFile(const std::string& name) {
        platform::InputFile file;
        if (!file.Open(name) || file.Size() > kLargestFile) return;
        std::string text(file.Size(), '\0');
        if (!file.Read(0, text.data(), file.Size())) return;
        m_texts.AddText(name);
        m_texts.AddText(text);
        m_size += text.size();
    }
    const std::string& Bytes() const { return m_texts.GetBytes(); }

private:
    static constexpr int kMostEntries = 1000;
    static constexpr std::size_t kLargestFile = 1 << 20, kLargestFolder = 8 << 20;

    MessageWriter m_texts;
    std::size_t m_size = 0;
    int m_entries = 0;
};

}  // namespace

void PlayerScript::Start(Kind kind, const std::string& folder, const std::string& file) {
    ScriptFiles texts;
    // Added before the folder is searched, so that the limits for number and total size can't
    // leave out the script that runs first.
    texts.AddFile(folder + '/' + file);
    if (kind == Kind::Companion) texts.AddFolder(folder);
    MessageWriter message;
    message.Add(kind);
    message.AddText(folder);
    message.AddText(file);
    message.Add(static_cast<std::uint32_t>(platform::SecondsSince1970() + platform::Milliseconds()));
    // A request to the previous run gets no response any more.
    m_hasPendingRequest = false;
    m_isStarted = m_process.Start(kProgram);
    m_process.Send(message.GetBytes() + texts.Bytes());
}

void PlayerScript::SendRequest(std::string_view question) {
    m_hasPendingRequest = true;
    m_process.Send(question);
}

std::optional<PlayerScript::Response> PlayerScript::TakeResponse() {
    if (!m_hasPendingRequest) return std::nullopt;
    if (platform::HasTestClock()) return WaitForResponse();
    const auto message = m_process.Receive();
    // Without a message, a running process is still at work. If it has ended, `Read` gets the
    // empty message and makes an error of it.
    if (!message && m_process.IsRunning()) return std::nullopt;
    return Read(message);
}

PlayerScript::Response PlayerScript::WaitForResponse() { return Read(m_process.Receive(kTimeout)); }

PlayerScript::Response PlayerScript::Read(const std::optional<std::string>& message) {
    constexpr std::size_t kLongestError = 200;
    m_hasPendingRequest = false;
    // The reason is found before `End` is called below, as it depends on whether the process still
    // runs. It stays the answer if there is no message or its error text can't be read.
    Response answer{GetEndReason(), {}};
    if (message) {
        ByteReader in(message->data(), message->size());
        // Only the copy is cut to 200 bytes. The reader has passed the whole text, so the results
        // still begin at its position.
        std::string error = ReadText(in).substr(0, kLongestError);
        if (in.Ok()) answer = {std::move(error), message->substr(in.Position())};
    }
    // This also applies to errors that the script reported itself. `Start` has to be called before
    // the next request.
    if (!answer.error.empty()) m_process.End();
    return answer;
}

std::string PlayerScript::GetEndReason() const {
    if (!m_isStarted) return FormatString("the program %s is missing beside the game", kProgram);
    // A process that still runs when `WaitForResponse` gives up after 10 seconds is late as well,
    // even if it is within its own time limit.
    const bool isLate = m_process.HasExceededTimeLimit() || m_process.IsRunning();
    return isLate ? "the script takes too long" : "the script has crashed";
}
