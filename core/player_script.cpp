#include "core/player_script.h"

#include "core/letter.h"
#include "core/text_utils.h"
#include "platform/clock.h"
#include "platform/files.h"

namespace {

constexpr char kProgram[] = "player_scripts";
constexpr std::uint32_t kLongestWait = 10000;  // In milliseconds.

// The scripts of a folder and its subfolders, with their names relative to the client folder. Very large
// files, and very many files, are left out.
class ScriptTexts {
public:
    void AddFolder(const std::string& folder) {
        for (const platform::FolderEntry& entry : platform::ListFolder(folder + "\\*")) {
            const std::string name = folder + '/' + entry.name;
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
    const std::string& Bytes() const { return m_texts.Done(); }

private:
    static constexpr int kMostEntries = 1000;
    static constexpr std::size_t kLargestFile = 1 << 20, kLargestFolder = 8 << 20;

    LetterWriter m_texts;
    std::size_t m_size = 0;
    int m_entries = 0;
};

}  // namespace

void PlayerScript::Start(Kind kind, const std::string& folder, const std::string& file) {
    ScriptTexts texts;
    texts.AddFile(folder + '/' + file);
    if (kind == Kind::Companion) texts.AddFolder(folder);
    LetterWriter letter;
    letter.Add(kind);
    letter.AddText(folder);
    letter.AddText(file);
    letter.Add(static_cast<std::uint32_t>(platform::SecondsSince1970() + platform::Milliseconds()));
    m_isAsked = false;
    m_isStarted = m_process.Start(kProgram);
    m_process.Send(letter.Done() + texts.Bytes());
}

void PlayerScript::Ask(std::string_view question) {
    m_isAsked = true;
    m_process.Send(question);
}

std::optional<PlayerScript::Answer> PlayerScript::TakeAnswer() {
    if (!m_isAsked) return std::nullopt;
    if (platform::HasTestClock()) return WaitForAnswer();
    const auto letter = m_process.Receive();
    if (!letter && m_process.IsRunning()) return std::nullopt;
    return Read(letter);
}

PlayerScript::Answer PlayerScript::WaitForAnswer() { return Read(m_process.Receive(kLongestWait)); }

PlayerScript::Answer PlayerScript::Read(const std::optional<std::string>& letter) {
    constexpr std::size_t kLongestError = 200;
    m_isAsked = false;
    Answer answer{WhyItEnded(), {}};
    if (letter) {
        ByteReader in(letter->data(), letter->size());
        std::string error = ReadText(in).substr(0, kLongestError);
        if (in.Ok()) answer = {std::move(error), letter->substr(in.Position())};
    }
    if (!answer.error.empty()) m_process.End();
    return answer;
}

std::string PlayerScript::WhyItEnded() const {
    if (!m_isStarted) return FormatString("the program %s is missing beside the game", kProgram);
    const bool isLate = m_process.HasUsedUpItsTime() || m_process.IsRunning();
    return isLate ? "the script takes too long" : "the script has crashed";
}
